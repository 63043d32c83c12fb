#include "dispatch/answers/account_answers.h"

#include "account/account_data.h"
#include "account/changes.h"
#include "foundation/above.h"
#include "foundation/debug_output.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/stamina_mgr.h"
#include "net/above.h"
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
#include "services/ad_brix_mgr.h"
#include "services/data_analysis_helper.h"
#include "tables/message_boxes.h"
#include "ui/above.h"
#include "ui/feature.h"
#include "ui/hint_mgr.h"
#include "ui/notices/notice_receiver.h"

namespace {

void RiseTo(uint32_t level) {
  Feature("SummonerLevelUp").Call("Init");
  Player().RoleInfo->level = level;
  DataAnalysisHelper::UserLevel(level);
  Player().UpdataMaxStamina();
  Feature("TaskMgr").Call("UpdateDailyTaskData", false);
  if (Feature tutorial("TutorialMgr"); tutorial.Is("CheckInTutorial")) tutorial.Call("UpdateCurStepData");
}

}  // namespace

void AccountAnswers::OnKickOutNtf(const Protocol::KickoutNotify& notice) {
  DebugOutput::Log("OnKickOutNtf");
  ClientSocketMgr::Instance()->OnServerKickOutCloseConnection(notice.reason);
  // The box that follows only says that the line is gone.
  if (auto row = MessageBoxStaticDataSingleton::Instance()->GetStaticData(ClientSocketMgr::BoxOf(notice.reason)))
    HintMgr::Instance()->ShowDebug(LanguageText(row->m_strContent));
}

void AccountAnswers::TimeSyncRes(const Protocol::TimeRes& answer) {
  TimeMgr::Instance()->SyncTimeRes(answer.serverTime, answer.timeZone);
}

void AccountAnswers::ChangeNameRes(const Protocol::ChangeNameRes& answer) {
  DebugOutput::LogError("改名错误码:" + std::to_string(answer.error_no));
  AboveNet().hide_waiting();
  if (answer.error_no != 0)
    return HintMgr::Instance()->ShowDebug(LanguageText("changenameres" + std::to_string(answer.error_no)));
  Player().ItemOperate(answer.sub_items);
  Player().RoleInfo->name = answer.new_name;
  Feature("UI_ProfilePanel").Call("RefreshName");
  Feature("UI_ChangeNamePanel").Call("DestroyCanvas");
  AccountChanged().name();
}

void AccountAnswers::RebackCodeRes(const Protocol::RebackCodeRes& answer) {
  Feature("RebackActivityMgr").Call("ShowActivityPlayerPanel", std::string(answer.regressCode), answer.count);
}

void AccountAnswers::OnRankStarUpdateNtf(const Protocol::RankStarUpdateNotify& notice) {
  Player().RoleInfo->rankLevel = notice.grade;
  Player().RoleInfo->starNum = notice.star;
}

// The lobby and the currency bar listen to the change themselves.
void AccountAnswers::OnStatisticsUpdateNtf(const Protocol::StatisticsUpdateNotify& notice) {
  Player().UpdateDBStatisticsInfo(notice.st);
  Feature drawings("ChangeDrawingMgr"), recharge("BuyDiamondMgr");
  if (notice.st->type == Protocol::BackGround && drawings.Part("rootCanvas")) drawings.Call("ChangeDrawingRes");
  if (recharge.Part("rootCanvas")) recharge.Call("Refresh", false);
  if (notice.st->type == Protocol::Magic_Book_Knowledge) Feature("MagicBookMgr").Call("RefreshKnowledge");
}

void AccountAnswers::OnLeadBoardRes(const Protocol::LeaderboardRes& answer) {
  AboveNet().hide_waiting();
  if (answer.type == 1) {
    Player().rankPlayers = answer.players;
    Feature("LeadBoardMgr").Open("Show", true, 1);
  } else if (answer.type == 2) {
    Feature("BalanceGameMgr").Call("OnLeadBoardRes", answer);
  }
}

void AccountAnswers::StaminaUpdateNtf(const Protocol::StaminaUpdateNotify& notice) {
  StaminaMgr::Instance()->StaminaUpdateNtf(notice.stamina, Player().maxStamina, notice.nextStaminaTime);
}

void AccountAnswers::HeroFsUpdateNtf(const Protocol::HeroFsUpdateNotify& notice) {
  Player().HeroOperate(notice.opHeros);
}

void AccountAnswers::AnnounceNtf(const Protocol::AnnounceNotify& notice) {
  AccountData::announceInfoList.clear();
  AccountData::advertisementInfoList.clear();
  for (const auto& info : notice.accounceInfos)
    (info->type == 1 ? AccountData::announceInfoList : AccountData::advertisementInfoList).push_back(info);
}

void AccountAnswers::UpdateLotteryStatsNtf(const Protocol::UpdateLotteryStatsNtf& notice) {
  if (notice.roleId == Player().RoleInfo->roleId) Player().RoleInfo->lotteryStats = notice.lotteryStats;
}

void AccountAnswers::DailyBatteinfoNtf(const Protocol::UpdateDailyBattleInfoNotify& notice) {
  AboveNet().hide_waiting();
  Player().RoleInfo->dailyBattleInfo = notice.dailyBattleInfo;
}

void AccountAnswers::IdentityNtf(const Protocol::IdentifyInfoExNotify& notice) {
  AboveNet().hide_waiting();
  DebugOutput::Log("IdentityNtf...");
  Player().RoleInfo->identifyInfoEx = notice.info;
}

void AccountAnswers::MagicBookUpdateNtf(const Protocol::MagicBookInfoNotify& notice) {
  AboveNet().hide_waiting();
  DebugOutput::Log("魔法书新增");
  Feature("MagicBookMgr").Call("HandleBookNtf", notice.op_magic);
}

void AccountAnswers::MagicPageUpdateNtf(const Protocol::MagicBookInfoPageNotify& notice) {
  AboveNet().hide_waiting();
  DebugOutput::Log("魔法页新增");
  Feature("MagicBookMgr").Call("HandlePageNtf", notice.page_info);
}

void AccountAnswers::GMNoticeNotify(const Protocol::GMNoticeNotify& notice) {
  NoticeReceiver::Instance()->OnReceiveGMMsg(notice);
}

void AccountAnswers::OnReviveCoinRes(const Protocol::UseReviveCoinRes& answer) {
  AboveNet().hide_waiting();
  if (answer.errorCode != 0) return DebugOutput::Log("ReviveCoinError" + std::to_string(answer.errorCode));
  Feature presenter("MsgProcess_ReviveNtf");
  if (!presenter) return;
  presenter.Call("OnUseReviveCoinRes", answer);
  Feature("InfiniteBattleLogicStatic").Call("DestoryPanel", "CountDown");
}

void AccountAnswers::GmNotify(const Protocol::OperateNotify& notice) {
  DebugOutput::Log(Protocol::Print(notice) + "gmtest-----");
  Player().ItemOperate(notice.opItems);
  Player().HeroOperate(notice.opHeros);
}

void AccountAnswers::PlayerExpUpdateNotify(const Protocol::PlayerExpUpdateNotify& notice) {
  AboveNet().hide_waiting();
  if (notice.isLevelUp) AdBrixMgr::ReachLevel(notice.currentLevel);
  Feature("BattleResultMgr").Call("ExpUpdateNotify", notice);
  // In a battle its result screen applies the change.
  if (Ask(FeaturesAbove().has_lobby) && Player().RoleInfo) {
    if (notice.isLevelUp) RiseTo(notice.currentLevel);
    Player().RoleInfo->experience = notice.currentExp;
    if (notice.isLevelUp) AccountChanged().level();
  }
  Feature("SweepNewMgr").Call("RefreshPlayerExpSlider");
}

MEMBERS(AccountAnswers, void, OnKickOutNtf, TimeSyncRes, ChangeNameRes, RebackCodeRes, OnRankStarUpdateNtf,
        OnStatisticsUpdateNtf, OnLeadBoardRes, StaminaUpdateNtf, HeroFsUpdateNtf, AnnounceNtf, UpdateLotteryStatsNtf,
        DailyBatteinfoNtf, IdentityNtf, MagicBookUpdateNtf, MagicPageUpdateNtf, GMNoticeNotify, OnReviveCoinRes,
        GmNotify, PlayerExpUpdateNotify)
