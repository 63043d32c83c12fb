// Notifications and answers that concern the account as a whole rather than one screen.
#include "account/account_data.h"
#include "account/changes.h"
#include "account/gains.h"
#include "battle/results/battle_result_mgr.h"
#include "battle/results/summoner_level_up.h"
#include "dispatch/routes.h"
#include "features/activities/returning/reback_activity_mgr.h"
#include "features/growth/magicbook/magic_book_mgr.h"
#include "features/growth/profile/common_panel.h"
#include "features/growth/profile/profile_panel.h"
#include "features/heroes/skins/change_drawing.h"
#include "features/notices/notice_receiver.h"
#include "features/pve/sweep/sweep_new_mgr.h"
#include "features/pvp/balance/balance_game_mgr.h"
#include "features/pvp/leaderboards/lead_board_mgr.h"
#include "features/shop/recharge/buy_diamond_mgr.h"
#include "features/tasks/task_mgr.h"
#include "features/tutorial/tutorial_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/stamina_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "net/client_socket_mgr.h"
#include "net/protocol/activity.h"
#include "net/protocol/garden.h"
#include "net/protocol/hero.h"
#include "net/protocol/item.h"
#include "net/protocol/login.h"
#include "net/protocol/match.h"
#include "net/protocol/mode.h"
#include "net/protocol/profile.h"
#include "net/protocol/recharge.h"
#include "net/protocol/schema.h"
#include "net/protocol/shop.h"
#include "net/protocol/statistics.h"
#include "services/ad_brix_mgr.h"
#include "services/data_analysis_helper.h"
#include "tables/message_boxes.h"
#include "ui/hint_mgr.h"

namespace AccountAnswers {
namespace {

// Handles account-wide messages: most of the work is writing what the server sent into Player()
// and then bringing open screens up to date. The route table at the end ties each packet to its
// handler. A refused answer returns before the account is touched. State is stored first and
// screens or listeners are told afterwards, since many of those calls carry no values. Screens
// whose Instance() may be null are tested and skipped, so the account changes whether or not they
// are open.
void RiseTo(uint32_t level) {
  // Runs while RoleInfo->level still holds the old level; the next line overwrites it.
  SummonerLevelUp::Instance()->Init();
  Player().RoleInfo->level = level;
  DataAnalysisHelper::UserLevel(level);
  // Follows the storing of the level, so whatever this reads from RoleInfo is already the new
  // value.
  Player().UpdataMaxStamina();
  if (auto tasks = TaskMgr::Instance()) tasks->UpdateDailyTaskData(false);
  // Step data is refreshed only while a tutorial is under way; the manager may also be absent.
  if (auto tutorials = TutorialMgr::Instance(); tutorials && tutorials->CheckInTutorial())
    tutorials->UpdateCurStepData();
}

}  // namespace

// The connection is closed with the server's reason first. The same reason then picks the message
// row through BoxOf; a reason without a row closes the connection but shows no hint.
void OnKickOutNtf(const Protocol::KickoutNotify& notice) {
  DebugOutput::Log("OnKickOutNtf");
  ClientSocketMgr::Instance()->OnServerKickOutCloseConnection(notice.reason);
  // The box that follows only says that the line is gone.
  if (auto row = MessageBoxStaticDataSingleton::Instance()->GetStaticData(ClientSocketMgr::BoxOf(notice.reason)))
    ShowHint(row->m_strContent);
}

void TimeSyncRes(const Protocol::TimeRes& answer) {
  TimeMgr::Instance()->SyncTimeRes(answer.serverTime, answer.timeZone);
}

void ChangeNameRes(const Protocol::ChangeNameRes& answer) {
  DebugOutput::Log("改名错误码:" + std::to_string(answer.error_no));
  if (Refusal refusal{answer})
    return refusal.IfLost(&CommonPanel::LoadChangeNameCanvas, false).Hint("changenameres{0}");
  // What the new name costs comes as sub_items and is booked through Gains like any other change
  // of items.
  Gains().Add(answer.sub_items).Apply();
  Player().RoleInfo->name = answer.new_name;
  if (auto screens = CommonPanel::Instance()) {
    // The panel can exist without its profile canvas, so that is tested separately; the name
    // canvas is closed in both cases.
    if (screens->mProfileCanvas) screens->mProfileCanvas->RefreshName();
    screens->LoadChangeNameCanvas(false);
  }
  // Raised last, so that listeners find the new name in RoleInfo.
  AccountChanged().name();
}

// Code and count go straight to the panel and are not kept: if the screen is gone, the answer has
// no effect. A refusal is silent here.
void RebackCodeRes(const Protocol::RebackCodeRes& answer) {
  if (Refusal{answer}) return;
  if (auto recall = RebackActivityMgr::Instance())
    recall->ShowActivityPlayerPanel(answer.regressCode, int32_t(answer.count));
}

// Grade and stars are full values, not differences, so the same notice twice leaves the same rank.
void OnRankStarUpdateNtf(const Protocol::RankStarUpdateNotify& notice) {
  Player().RoleInfo->rankLevel = notice.grade;
  Player().RoleInfo->starNum = notice.star;
}

// The lobby and the currency bar listen to the change themselves.
void OnStatisticsUpdateNtf(const Protocol::StatisticsUpdateNotify& notice) {
  // Must come before the screens below, whose refresh calls are not given the new statistic.
  Player().UpdateDBStatisticsInfo(notice.st);
  // Only the BackGround statistic concerns the drawing chooser, while the recharge screen
  // refreshes for every type.
  if (auto chooser = ChangeDrawingMgr::Instance(); chooser && notice.st->type == Protocol::BackGround)
    chooser->ChangeDrawingRes();
  if (auto recharge = BuyDiamondMgr::Instance()) recharge->Refresh(false);
}

// Type 1 is kept in Player().rankPlayers even when the board is closed. Type 2 is only handed to
// the balance screen and lost without it. Other types are ignored.
void OnLeadBoardRes(const Protocol::LeaderboardRes& answer) {
  if (answer.type == 1) {
    Player().rankPlayers = answer.players;
    if (auto board = LeadBoardMgr::Instance()) board->Show(true, LeadBoardMgr::kWorld);
  } else if (answer.type == 2) {
    if (auto balance = BalanceGameMgr::Instance()) balance->OnLeadBoardRes(answer);
  }
}

// The notice brings the current stamina and the next time, but no upper limit; that is taken from
// Player().maxStamina.
void StaminaUpdateNtf(const Protocol::StaminaUpdateNotify& notice) {
  StaminaMgr::Instance()->StaminaUpdateNtf(notice.stamina, Player().maxStamina, notice.nextStaminaTime);
}

void HeroFsUpdateNtf(const Protocol::HeroFsUpdateNotify& notice) { Player().HeroOperate(notice.opHeros); }

void AnnounceNtf(const Protocol::AnnounceNotify& notice) {
  // Both lists are replaced as a whole; without the clearing, a second notice would append its
  // entries to those of the first.
  AccountData::announceInfoList.clear();
  AccountData::advertisementInfoList.clear();
  // Type 1 is an announcement, every other type lands among the advertisements. Types 1, 2, 1 give
  // two announcements and one advertisement, in the order received.
  for (const auto& info : notice.accounceInfos)
    (info->type == 1 ? AccountData::announceInfoList : AccountData::advertisementInfoList).push_back(info);
}

void UpdateLotteryStatsNtf(const Protocol::UpdateLotteryStatsNtf& notice) {
  // The notice names its role, and one for another role is dropped.
  if (notice.roleId == Player().RoleInfo->roleId) Player().RoleInfo->lotteryStats = notice.lotteryStats;
}

void DailyBatteinfoNtf(const Protocol::UpdateDailyBattleInfoNotify& notice) {
  Player().RoleInfo->dailyBattleInfo = notice.dailyBattleInfo;
}

void IdentityNtf(const Protocol::IdentifyInfoExNotify& notice) {
  DebugOutput::Log("IdentityNtf...");
  Player().RoleInfo->identifyInfoEx = notice.info;
}

void MagicBookUpdateNtf(const Protocol::MagicBookInfoNotify& notice) {
  DebugOutput::Log("魔法书新增");
  // The book is optional in the message; without it nothing but the log line happens.
  if (notice.op_magic) MagicBookMgr::Instance()->HandleBookNtf(*notice.op_magic);
}

void MagicPageUpdateNtf(const Protocol::MagicBookInfoPageNotify& notice) {
  DebugOutput::Log("魔法页新增");
  if (notice.page_info) MagicBookMgr::Instance()->HandlePageNtf(*notice.page_info);
}

void GMNoticeNotify(const Protocol::GMNoticeNotify& notice) { NoticeReceiver::Instance()->OnReceiveGMMsg(notice); }

void GmNotify(const Protocol::OperateNotify& notice) {
  DebugOutput::Log(Protocol::Print(notice) + "gmtest-----");
  // Items and heroes are collected into one Gains and applied together.
  Gains().Add(notice.opItems).Add(notice.opHeros).Apply();
}

// Takes the counted reference instead of a plain one, because the battle results are handed the
// message itself and not just its fields.
void PlayerExpUpdateNotify(Ref<Protocol::PlayerExpUpdateNotify> kept) {
  const Protocol::PlayerExpUpdateNotify& notice = *kept;
  if (notice.isLevelUp) AdBrixMgr::ReachLevel(notice.currentLevel);
  // The battle results get the notice before the account changes, and also when the lobby part
  // below is skipped.
  BattleResultMgr::Instance()->ExpUpdateNotify(kept);
  // In a battle its result screen applies the change.
  if (!UI_LobbyEvent::IsNull() && Player().RoleInfo) {
    // Level, then experience, then the event: a rise to level 10 with 40 experience stores 10,
    // then 40, and only then calls level(), so listeners never see the new level beside the old
    // experience.
    if (notice.isLevelUp) RiseTo(notice.currentLevel);
    Player().RoleInfo->experience = notice.currentExp;
    if (notice.isLevelUp) AccountChanged().level();
  }
  // Outside the lobby condition, so an open sweep screen is refreshed in either case.
  if (auto sweep = SweepNewMgr::Instance()) sweep->ShowPlayer();
}

// Each row gives the packet, where it is handled, whether it ends a wait, and the handler. A
// packet that needs no action still has a row, with Ignore.
const RouteTable<"AccountAnswers"> kRoutes = {
    ROUTE(PID_TIME_RES, Global, KeepsWait, TimeSyncRes),
    ROUTE(PID_LEADERBOARD_RES, Global, EndsWait, OnLeadBoardRes),
    ROUTE(PID_CHANGE_NAME_RES, Global, EndsWait, ChangeNameRes),
    ROUTE(PID_REBACK_CODE_RES, Global, KeepsWait, RebackCodeRes),
    ROUTE(PID_RANK_STAR_UPDATE_NTF, Global, KeepsWait, OnRankStarUpdateNtf),
    ROUTE(PID_STATISTICS_UPDATE_NTF, Global, KeepsWait, OnStatisticsUpdateNtf),
    ROUTE(PID_STAMINA_UPDATE_NTF, Global, KeepsWait, StaminaUpdateNtf),
    ROUTE(PID_KICKOUT_NTF, Global, KeepsWait, OnKickOutNtf),
    ROUTE(PID_UPDATE_DAILYBATTLEINFO_NTF, Global, EndsWait, DailyBatteinfoNtf),
    ROUTE(PID_ANNOUNCE_NOTIFY, Global, KeepsWait, AnnounceNtf),
    ROUTE(PID_HERO_FS_UPDATE_NTF, Global, KeepsWait, HeroFsUpdateNtf),
    ROUTE(PID_UPDATE_LOTTERY_STATS_NTF, Global, KeepsWait, UpdateLotteryStatsNtf),
    ROUTE(PID_GM_NOTICE_NTF, Global, KeepsWait, GMNoticeNotify),
    ROUTE(PID_IDENTIFYINFOEX_NTF, Global, EndsWait, IdentityNtf),
    ROUTE(PID_UP_MAGIC_BOOK_NTF, Global, EndsWait, MagicBookUpdateNtf),
    ROUTE(PID_UP_MAGIC_BOOK_PAGE_NTF, Global, EndsWait, MagicPageUpdateNtf),
    ROUTE(PID_PLAYER_EXP_UPDATE_NTF, Lobby, EndsWait, PlayerExpUpdateNotify),
    ROUTE(PID_OPERATE_NTF, Lobby, KeepsWait, GmNotify),
    ROUTE(PID_LB_RANK_NTF, Global, KeepsWait, Ignore),
};

}  // namespace AccountAnswers
