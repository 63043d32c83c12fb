/*
 * Shows the bakery in one of three states and sends the requests to start and to collect a bake.
 * PreShow derives the state from the end time in the mill's first hole, so the screen keeps no
 * progress of its own. While a bake runs, a timer calls PreShow again at its end, which moves the
 * screen on.
 */
#include "features/garden/baker_mgr.h"

#include "account/account_data.h"
#include "dispatch/requests/garden_requests.h"
#include "engine/preferences.h"
#include "features/activities/hub/operation_activity_mgr.h"
#include "features/garden/garden_state.h"
#include "features/garden/time_move.h"
#include "foundation/debug_output.h"
#include "net/protocol/garden.h"
#include "tables/activities.h"
#include "tables/garden.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"

namespace {

constexpr int32_t kCallEvent = 2, kOverHint = 80;

}  // namespace

void BakerMgr::Awake() {
  SetInstance(this, false);
  // The start and collect requests name their mill by this, so it must be set before either is
  // sent.
  millid = Protocol::MillId_Bakery;
}

void BakerMgr::Init() {
  SetShown(mask_obj, GetFirstEnter());
  PreShow(true);
}

// Asking also marks the visit: the first call for a role and account returns true, and later ones
// false. Call it once per greeting, as Init does.
bool BakerMgr::GetFirstEnter() {
  const std::string key = Format("{0}_{1}_bake_first", Player().RoleInfo->roleId, Player().RoleInfo->accountId);
  DebugOutput::Log(Format("{0} {1}", key, Preferences().GetInt(key)));
  if (Preferences().GetInt(key) == 1) return false;
  Preferences().SetInt(key, 1);
  return true;
}

void BakerMgr::ShowHeld() { SetText(gardenicon_txt, ToText(GardenPoints())); }

void BakerMgr::PreShow(bool show) {
  object()->SetActive(show);
  if (!show) return;
  ShowHeld();
  SetText(work_txt, ToText(info().CostCount));
  const auto hole = HoleOf(*netInfo(), 0);
  // An end time of 0 means that no bake was started; otherwise the time tells a running bake from
  // a finished one.
  switch (StateOfWork(hole->endTime != 0, hole->endTime)) {
    case WorkState::Working:
      ShowToggle(State::working);
      // GetOrAdd reuses the timer on the text's object, so repeated redraws don't pile up timers.
      return resttime_txt->object()->GetOrAdd<TimeMove>()->StartTimer(SecondsUntil(hole->endTime), TimeMove::Clock(),
                                                                      [this] { PreShow(true); });
    case WorkState::Complete:
      return ShowToggle(State::acquire);
    default:
      return ShowToggle(State::work);
  }
}

// The state's number is the index into both lists, so their order must match the enum: working is
// 1 and shows working_obj and meiyu_working. A new state needs a place in each.
void BakerMgr::ShowToggle(State index) {
  ShowOne(List<Live<Object>>{work_obj, working_obj, acquire_obj}, size_t(index));
  ShowOne(List<Live<Object>>{meiyu_rest, meiyu_working, meiyu_finish}, size_t(index));
}

void BakerMgr::WorkClick() {
  // Having exactly the price is enough.
  if (GardenPoints() < info().CostCount) return ShowHint("GardenNoPoint");
  GardenRequests::SendWorkReq(millid, 0, 1, info().m_uiType);
}

// The argument is ignored, so a click on the head and OnCollectClick send the same request.
void BakerMgr::ClickWorkFinishHead(Object*) { GardenRequests::SendCompleteReq(millid, 1); }
void BakerMgr::OnCollectClick() { ClickWorkFinishHead(acquire_obj); }

void BakerMgr::GotoJieziCall() {
  auto call = OperationActivityStaticDataSingleton::Instance()->GetOperationCfg(OperationActivityType::LimitActivity,
                                                                                kCallEvent, false);
  // An event that has no row or isn't running gives a hint instead of opening the hub.
  if (!call || !call->isRunning()) return HintMgr::Instance()->ShowClientLangDebug(kOverHint);
  OperationActivityMgr::Instance()->OpenByID(uint32_t(call->id));
}

MEMBERS(BakerMgr, GardenItemBase, acquire_obj, work_obj, working_obj, meiyu_rest, meiyu_working, meiyu_finish, mask_obj,
        work_txt, resttime_txt, gardenicon_txt, WorkClick, OnCollectClick, GotoJieziCall, GetFirstEnter, Awake,
        ShowToggle)
