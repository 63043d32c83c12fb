#include "dispatch/answers/account_answers.h"

#include "account/account_data.h"
#include "account/changes.h"
#include "engine/log.h"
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
#include "net/protocol/shop.h"
#include "services/ad_brix_mgr.h"
#include "services/data_analysis_helper.h"
#include "ui/above.h"
#include "ui/hint_mgr.h"
#include "ui/notices/notice_receiver.h"

namespace {

AccountData& Player() { return *AccountData::Instance(); }

}  // namespace

void AccountAnswers::OnKickOutNtf(const Protocol::KickoutNotify& notice) {
  DebugOutput::Log("OnKickOutNtf");
  ClientSocketMgr::Instance()->OnServerKickOutCloseConnection(notice.reason);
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
  AccountChanged().name();
}

void AccountAnswers::RebackCodeRes(const Protocol::RebackCodeRes&) { PENDING("RebackActivityMgr"); }

void AccountAnswers::OnRankStarUpdateNtf(const Protocol::RankStarUpdateNotify& notice) {
  Player().RoleInfo->rankLevel = notice.grade;
  Player().RoleInfo->starNum = notice.star;
}

// Screens that show a statistic listen to its change.
void AccountAnswers::OnStatisticsUpdateNtf(const Protocol::StatisticsUpdateNotify& notice) {
  Player().UpdateDBStatisticsInfo(notice.st);
}

void AccountAnswers::OnLeadBoardRes(const Protocol::LeaderboardRes& answer) {
  AboveNet().hide_waiting();
  if (answer.type == 1) {
    Player().rankPlayers = answer.players;
    PENDING("LeadBoardMgr");
  } else if (answer.type == 2) {
    PENDING("BalanceGameMgr");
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

void AccountAnswers::MagicBookUpdateNtf(const Protocol::MagicBookInfoNotify&) {
  AboveNet().hide_waiting();
  DebugOutput::Log("魔法书新增");
  PENDING("MagicBookMgr");
}

void AccountAnswers::MagicPageUpdateNtf(const Protocol::MagicBookInfoPageNotify&) {
  AboveNet().hide_waiting();
  DebugOutput::Log("魔法页新增");
  PENDING("MagicBookMgr");
}

void AccountAnswers::GMNoticeNotify(const Protocol::GMNoticeNotify& notice) {
  NoticeReceiver::Instance()->OnReceiveGMMsg(notice);
}

void AccountAnswers::OnReviveCoinRes(const Protocol::UseReviveCoinRes& answer) {
  AboveNet().hide_waiting();
  if (answer.errorCode != 0) return DebugOutput::Log("ReviveCoinError" + std::to_string(answer.errorCode));
  PENDING("MsgProcess_ReviveNtf");
}

void AccountAnswers::GmNotify(const Protocol::OperateNotify& notice) {
  DebugOutput::Log("gmtest-----");
  Player().ItemOperate(notice.opItems);
  Player().HeroOperate(notice.opHeros);
}

void AccountAnswers::PlayerExpUpdateNotify(const Protocol::PlayerExpUpdateNotify& notice) {
  AboveNet().hide_waiting();
  if (notice.isLevelUp) AdBrixMgr::ReachLevel(notice.currentLevel);
  PENDING("BattleResultMgr::ExpUpdateNotify");
  // In a battle its result screen applies the change.
  if (!Ask(FeaturesAbove().has_lobby) || !Player().RoleInfo) return;
  if (notice.isLevelUp) {
    Player().RoleInfo->level = notice.currentLevel;
    DataAnalysisHelper::UserLevel(notice.currentLevel);
    Player().UpdataMaxStamina();
    AccountChanged().level();
  }
  Player().RoleInfo->experience = notice.currentExp;
}

MEMBERS(AccountAnswers, void, OnKickOutNtf, TimeSyncRes, ChangeNameRes, RebackCodeRes, OnRankStarUpdateNtf,
        OnStatisticsUpdateNtf, OnLeadBoardRes, StaminaUpdateNtf, HeroFsUpdateNtf, AnnounceNtf, UpdateLotteryStatsNtf,
        DailyBatteinfoNtf, IdentityNtf, MagicBookUpdateNtf, MagicPageUpdateNtf, GMNoticeNotify, OnReviveCoinRes,
        GmNotify, PlayerExpUpdateNotify)
