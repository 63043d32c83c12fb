/*
 * Decides the dots of the reward and notice panels, each from its activity row and one further
 * test: a claim check, a sign-in flag, a statistic of the player or a saved preference.
 * SetHitVisible runs the test again and hands the result to ShowHit, so the same call lights a dot
 * and puts it out. The server welfare and monthly sign-in managers stop there; the others go on to
 * call SetLobbyActivityHint.
 */
#include "features/activities/hints/reward_hints.h"

#include "account/account_data.h"
#include "engine/preferences.h"
#include "features/activities/rewards/start_server_welfare_panel.h"
#include "net/protocol/statistics.h"

namespace {

constexpr int32_t kSignsOfAWeek = 7;

// The role id comes first so that each role keeps its own mark: role 42 with "FamilyActivity"
// gives "42FamilyActivity".
std::string SeenKey(const char* activity) { return std::to_string(Player().RoleInfo->roleId) + activity; }

}  // namespace

void ServerWelfareHintMgr::SetHitVisible() { SetStartServerHint(); }
bool ServerWelfareHintMgr::CheckHasHint() { return IsLive(cfg) && CheckIfHaveAward(); }
bool ServerWelfareHintMgr::CheckIfHaveAward() { return StartServerWelfarePanel::CheckIfHaveAward(); }
// The last claim ends the activity, and must still put the dot out.
void ServerWelfareHintMgr::SetStartServerHint() { ShowHit(cfg, CheckHasHint()); }
void ServerWelfareHintMgr::ResetStartServeHint() { SetStartServerHint(); }

void MonthSignHintMgr::SetHitVisible() { SetDailySignVisible(); }
bool MonthSignHintMgr::CheckHasHint() { return IsLive(cfg) && Player().canSignToday; }
void MonthSignHintMgr::SetDailySignVisible() { ShowHit(cfg, CheckHasHint()); }

void DailySignHintMgr::SetHitVisible() { SetDailySignVisible(); }
// Reads this manager's own flag, where the monthly sign-in reads the player's. The flag starts as
// false, so there is no dot until it has been set.
bool DailySignHintMgr::CheckHasHint() { return IsLive(cfg) && canSignToday; }
int32_t DailySignHintMgr::signCount() const { return Player().GetDBStaticValue(Protocol::ActivitySignCount); }
// Six signs give false, seven or more give true.
bool DailySignHintMgr::isSignOver() const { return signCount() >= kSignsOfAWeek; }

void DailySignHintMgr::SetDailySignVisible() {
  ShowHit(cfg, CheckHasHint());
  SetLobbyActivityHint();
}

void LoginRewardHintMgr::SetHitVisible() { SetDailySignVisible(); }

bool LoginRewardHintMgr::CheckHasHint() {
  // Only the value 1 puts the dot out; 0 and all other values keep it while the activity is live.
  return IsLive(cfg) && Player().GetDBStaticValue(Protocol::Daily_SevenDayLoginAward) != 1;
}

void LoginRewardHintMgr::SetDailySignVisible() {
  ShowHit(cfg, CheckHasHint());
  SetLobbyActivityHint();
}

void LevelRewardHintMgr::SetHitVisible() { SetLevelHindVisible(); }
bool LevelRewardHintMgr::CheckHasHint() { return IsLive(cfg) && CheckHaveLvlAwards(); }
bool LevelRewardHintMgr::CheckHaveLvlAwards() { return HasLevelAward(); }

void LevelRewardHintMgr::SetLevelHindVisible() {
  ShowHit(cfg, CheckHasHint());
  SetLobbyActivityHint();
}

bool FamilyHintMgr::CheckHasHint() { return false; }
// The key's presence decides, not the number stored under it.
bool FamilyHintMgr::isShow() const { return !Preferences().Has(SeenKey("FamilyActivity")); }

void FamilyHintMgr::SetHitVisible() {
  // Tests isShow directly, because CheckHasHint is false here even while the tab needs its dot.
  ShowHit(cfg, IsLive(cfg) && isShow());
  SetLobbyActivityHint();
}

void FamilyHintMgr::SetClickState() {
  // Must be stored before the dot is recomputed, or isShow would still be true and the dot would
  // stay.
  Preferences().SetInt(SeenKey("FamilyActivity"), 1);
  SetHitVisible();
}

bool LimitedNoticeHintMgr::CheckHasHint() { return IsLive(cfg) && isShow(); }
bool LimitedNoticeHintMgr::isShow() const { return false; }

void LimitedNoticeHintMgr::SetHitVisible() {
  ShowHit(cfg, CheckHasHint());
  SetLobbyActivityHint();
}

void LimitedNoticeHintMgr::SetClickState() {
  Preferences().SetInt(SeenKey("LimitedNotice"), 1);
  SetHitVisible();
}

MEMBERS(ServerWelfareHintMgr, void, cfg, SetHitVisible, CheckHasHint, CheckIfHaveAward, SetStartServerHint,
        ResetStartServeHint)
MEMBERS(MonthSignHintMgr, void, cfg, SetHitVisible, CheckHasHint, SetDailySignVisible)
MEMBERS(DailySignHintMgr, void, cfg, canSignToday, SetHitVisible, CheckHasHint, SetDailySignVisible, signCount,
        isSignOver)
MEMBERS(LoginRewardHintMgr, void, cfg, SetHitVisible, CheckHasHint, SetDailySignVisible)
MEMBERS(LevelRewardHintMgr, void, cfg, SetHitVisible, CheckHasHint, CheckHaveLvlAwards, SetLevelHindVisible)
MEMBERS(FamilyHintMgr, void, cfg, SetHitVisible, CheckHasHint, isShow, SetClickState)
MEMBERS(LimitedNoticeHintMgr, void, cfg, SetHitVisible, CheckHasHint, isShow, SetClickState)
