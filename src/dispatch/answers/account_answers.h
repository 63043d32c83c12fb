// Notifications and answers that concern the account as a whole rather than one screen.
#pragma once

#include "net/protocol/forward.h"

// Static handlers for account messages, so callers need no object. Each takes its message by
// constant reference and returns nothing; what it achieves shows only in the account, the screens
// and the managers it calls. Forward declarations are enough here because messages are only named
// as references. A source that reads their fields has to include the full protocol headers itself,
// such as the one for login or for items.
struct AccountAnswers {
  static void OnKickOutNtf(const Protocol::KickoutNotify& notice);
  static void TimeSyncRes(const Protocol::TimeRes& answer);
  static void ChangeNameRes(const Protocol::ChangeNameRes& answer);
  static void RebackCodeRes(const Protocol::RebackCodeRes& answer);
  static void OnRankStarUpdateNtf(const Protocol::RankStarUpdateNotify& notice);
  static void OnStatisticsUpdateNtf(const Protocol::StatisticsUpdateNotify& notice);
  static void OnLeadBoardRes(const Protocol::LeaderboardRes& answer);
  static void StaminaUpdateNtf(const Protocol::StaminaUpdateNotify& notice);
  static void HeroFsUpdateNtf(const Protocol::HeroFsUpdateNotify& notice);
  static void AnnounceNtf(const Protocol::AnnounceNotify& notice);
  static void UpdateLotteryStatsNtf(const Protocol::UpdateLotteryStatsNtf& notice);
  static void DailyBatteinfoNtf(const Protocol::UpdateDailyBattleInfoNotify& notice);
  static void IdentityNtf(const Protocol::IdentifyInfoExNotify& notice);
  static void MagicBookUpdateNtf(const Protocol::MagicBookInfoNotify& notice);
  static void MagicPageUpdateNtf(const Protocol::MagicBookInfoPageNotify& notice);
  static void GMNoticeNotify(const Protocol::GMNoticeNotify& notice);
  static void OnReviveCoinRes(const Protocol::UseReviveCoinRes& answer);
  static void GmNotify(const Protocol::OperateNotify& notice);
  static void PlayerExpUpdateNotify(const Protocol::PlayerExpUpdateNotify& notice);
};
