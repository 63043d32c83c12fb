/*
 * Keeps the dots that depend on the time. For stamina and time online, PassTime checks again and
 * updates the panel if there is one. For the jigsaw, CheckIfHavePuzzle asks the server,
 * CheckJigsawInfo takes in the state, and a timer on the hub is set for the end of the task. The
 * stamina and jigsaw flags are stored, so their CheckHasHint reports what the last check found,
 * not the present moment.
 */
#include "features/activities/hints/timed_hints.h"

#include "dispatch/requests/activity_requests.h"
#include "features/activities/hub/operation_activity_mgr.h"
#include "features/activities/rewards/get_stamina_panel.h"
#include "features/activities/rewards/time_bonus_panel.h"
#include "foundation/time_mgr.h"
#include "net/protocol/activity.h"
#include "tables/stamina_claims.h"

void StaminaHintMgr::SetHitVisible() { CheckHasStaminaGet(); }
bool StaminaHintMgr::CheckHasHint() { return IsLive(cfg) && hasStaminaGet; }
void StaminaHintMgr::SetStaminaGetHint() { ShowHit(cfg, CheckHasHint()); }
// Looks again instead of clearing the dot: if a missed gift was bought, that of the open window still waits.
void StaminaHintMgr::ResetStaminaGetHint() { CheckHasStaminaGet(); }

void StaminaHintMgr::CheckHasStaminaGet() {
  // One gift in an open window is enough. The flag has to be set before SetStaminaGetHint, which
  // reads it through CheckHasHint.
  hasStaminaGet = std::ranges::any_of(GetStaminaStaticDataSingleton::Instance()->GetDataList(),
                                      [](auto gift) { return WindowOf(*gift) == StaminaWindow::Open; });
  SetLobbyActivityHint();
  SetStaminaGetHint();
}

void StaminaHintMgr::PassTime(uint64_t) {
  // The panel's items are updated in the same pass as the dot, so both follow the same clock.
  if (auto panel = GetStaminaPanel::Instance()) panel->UpdateItemState();
  CheckHasStaminaGet();
}

ScrollJigsawHintMgr::ScrollJigsawHintMgr() = default;
ScrollJigsawHintMgr::~ScrollJigsawHintMgr() = default;

void ScrollJigsawHintMgr::SetHitVisible() { SetPuzzleVisible(); }
bool ScrollJigsawHintMgr::CheckHasHint() { return IsLive(cfg) && hasJigsawRewards && isJigsawHave; }

void ScrollJigsawHintMgr::SetPuzzleVisible() {
  if (auto hub = OperationActivityMgr::Instance()) hub->ZeroUpdate();
  ShowHit(cfg, hasJigsawRewards);
}

bool ScrollJigsawHintMgr::CheckIfHavePuzzle() {
  // Cleared before the early return, so that an activity that isn't live leaves false behind and
  // not the result of an earlier call.
  isJigsawHave = false;
  if (!IsLive(cfg)) return false;
  isJigsawHave = IsPuzzleRunning();
  // A live row alone isn't enough: with no puzzle running, the hub is told to close the jigsaw and
  // the server isn't asked.
  if (isJigsawHave)
    ActivityRequests::JigsawInfoReq();
  else if (auto hub = OperationActivityMgr::Instance())
    hub->ForceClose(OperationActivityType::ScrollJigsaw, 0);
  return isJigsawHave;
}

void ScrollJigsawHintMgr::CheckJigsawInfo(Ref<Protocol::JigsawInfo> info) {
  // A null state changes nothing, so the last known one stays, along with its timer and its dot.
  if (!info) return;
  // Comes first because the timer and the reward test both read jigsawInfo, not the argument.
  jigsawInfo = std::move(info);
  CheckNeedUpdateJigsawInfo();
  hasJigsawRewards = HasJigsawReward(*jigsawInfo);
  ShowHit(cfg, hasJigsawRewards);
  SetLobbyActivityHint();
}

void ScrollJigsawHintMgr::CheckNeedUpdateJigsawInfo() {
  auto hub = OperationActivityMgr::Instance();
  if (!hub || !jigsawInfo) return;
  // The earlier timer is dropped first, so that repeated answers don't pile up calls and a changed
  // end time replaces the old one.
  hub->CancelInvoke(&OperationActivityMgr::ZeroUpdate);
  const uint64_t now = TimeMgr::Instance()->GetCurrentServerTime(), end = jigsawInfo->taskEndTime;
  // Both times are unsigned, so they are compared before subtracting. An end of 1000 at time 940
  // gives a delay of 60; an end of 940 at time 1000 would wrap to a huge number, and sets no timer
  // instead.
  if (end >= now) hub->Invoke(&OperationActivityMgr::ZeroUpdate, float(end - now));
}

FifteenSignHintMgr::FifteenSignHintMgr() { CheckHaveFifteenSign(); }
bool FifteenSignHintMgr::CheckHasHint() { return IsLive(cfg) && CheckHaveLvlAwards(); }
bool FifteenSignHintMgr::CheckHaveLvlAwards() { return HasLevelAward(); }
void FifteenSignHintMgr::ResetTimeAwardHint() { CheckHasOnlineAward(); }
int32_t FifteenSignHintMgr::MaxOnlineTime() const { return online.maxOnlineTime; }
int32_t FifteenSignHintMgr::CurOnlineTime() const { return online.curOnlineTime; }

void FifteenSignHintMgr::SetHitVisible() {
  CheckHaveFifteenSign();
  SetTimeBonusHint();
}

void FifteenSignHintMgr::SetTimeBonusHint() {
  ShowHit(cfg, IsLive(cfg));
  SetLobbyActivityHint();
}

void FifteenSignHintMgr::CheckHaveFifteenSign() {
  fifteenSignsHave = IsFifteenSignRunning();
  fifteenSignsRewards = HasFifteenSignReward();
}

void FifteenSignHintMgr::CheckHasOnlineAward() {
  online.Recount();
  SetTimeBonusHint();
}

void FifteenSignHintMgr::PassTime(uint64_t) {
  // Stops recounting only once the maximum has been passed. With a maximum of 60, a count of 60
  // still goes on and 61 returns, so the pass after reaching the maximum isn't lost.
  if (online.curOnlineTime > online.maxOnlineTime) return;
  CheckHasOnlineAward();
  if (auto panel = TimeBonusPanel::Instance()) panel->UpdateOnlineShow();
}

MEMBERS(StaminaHintMgr, void, cfg, hasStaminaGet, SetHitVisible, CheckHasHint, CheckHasStaminaGet, SetStaminaGetHint,
        ResetStaminaGetHint, PassTime)
MEMBERS(ScrollJigsawHintMgr, void, cfg, jigsawInfo, hasJigsawRewards, isJigsawHave, SetHitVisible, CheckHasHint,
        SetPuzzleVisible, CheckIfHavePuzzle, CheckJigsawInfo, CheckNeedUpdateJigsawInfo)
MEMBERS(FifteenSignHintMgr, void, cfg, haveGcs, fifteenSignsHave, fifteenSignsRewards, SetHitVisible, CheckHasHint,
        SetTimeBonusHint, CheckHaveFifteenSign, CheckHaveLvlAwards, CheckHasOnlineAward, PassTime, ResetTimeAwardHint,
        MaxOnlineTime, CurOnlineTime)
