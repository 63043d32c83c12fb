/*
 * Handles the clicks that the buildings share and turns them into requests for the building in
 * millid. Nothing is changed here when a request is sent; the screen is drawn again from the
 * garden's state once OnWorkRes or Redraw is called. Purchases go through a message box, whose
 * callbacks copy what they need because they run later.
 */
#include "features/garden/garden_item_base.h"

#include "dispatch/requests/garden_requests.h"
#include "features/garden/garden_canvas.h"
#include "features/garden/garden_mgr.h"
#include "features/garden/garden_state.h"
#include "features/garden/select_hero_ui.h"
#include "features/garden/speed_message_ui.h"
#include "features/garden/work_unit.h"
#include "net/protocol/garden.h"
#include "tables/garden.h"
#include "ui/hint_mgr.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr uint32_t kMostHoles = 4;
constexpr int32_t kPlaceBox = 644, kWorkerBox = 645, kUpgradeBox = 647;

}  // namespace

// Brings the root screen back and refreshes it before this room is hidden.
void GardenRoom::OnBackClick() {
  GardenMgr& garden = *GardenMgr::Instance();
  garden.CurActiveMill = GardenMgr::kRoot;
  garden.ShowRootCanvas(true);
  garden.gardenCanvas->PreShow();
  PreShow(false);
}

// Does nothing by default; rooms that show things from the bag override it.
void GardenRoom::ShowHeld() {}
void GardenRoom::ShowPoints() { GardenMgr::Instance()->gardenCanvas->ShowTipGardenCount(); }

// Without this test a redraw would open a closed room, as PreShow(true) activates the object in
// the rooms that override it so.
void GardenRoom::Redraw() {
  if (object()->IsActiveSelf()) PreShow(true);
}

// Looked up on each call, so millid has to be set before any of these three is used.
const GardenEventData& GardenItemBase::info() const { return GardenRow(millid); }
Ref<Protocol::MillItem> GardenItemBase::netInfo() const { return MillOf(millid); }
std::string GardenItemBase::WorkTimeNow() const { return WorkTime(info(), netInfo()->millLv); }

void GardenItemBase::WorkStartClick(Object* obj) {
  const WorkUnit& unit = *obj->FindAbove<WorkUnit>();
  if (selectUI) selectUI->PreShow(unit.m_uiIndex, unit.type, unit.time);
}

void GardenItemBase::WorkAccelerClick(Object* obj) {
  const uint32_t hole = obj->FindAbove<WorkUnit>()->m_uiIndex;
  // The hole is read now and copied along with the building, since the ticket arrives only when
  // the player has picked one.
  GardenMgr::Instance()->gardenCanvas->speedMessage->show(
      [building = millid, hole](uint32_t ticket) { GardenRequests::SendMillSpeedReq(building, hole, ticket); });
}

void GardenItemBase::ClickWorkFinishHead(Object* obj) { obj->FindAbove<WorkUnit>()->CompleteReq(); }

void GardenItemBase::UnLockClick() {
  if (netInfo()->holeCnt >= kMostHoles) return ShowHint("MineSlotMax");
  OfferHole(kWorkerBox);
}

// The same offer as UnLockClick with another text in the box, but with 4 holes it stays silent
// instead of giving a hint.
void GardenItemBase::UnLockSort() {
  if (netInfo()->holeCnt < kMostHoles) OfferHole(kPlaceBox);
}

void GardenItemBase::OfferHole(int32_t box) {
  // A building with one hole reads entry 0, the price of its second. The points are also read
  // here, so confirming compares the amount held when the box opened.
  const uint32_t price = EntryAt(info().m_SlotPoint, netInfo()->holeCnt - 1), points = GardenPoints();
  auto buy = [building = millid, price, points] {
    if (points < price) return ShowHint("GardenNoPoint");
    GardenRequests::SendUnlockReq(building, Protocol::MillOpenSlot_Point);
  };
  MessageBoxMgr::Instance()->Show(box, buy, nullptr, std::to_string(price));
}

// Levels count from 1, so level 1 reads entry 0, whose first number is the price. Unlike the offer
// of a hole, too few points stop this before the box appears.
void GardenItemBase::LevelUpClick() {
  const auto price = uint32_t(EntryAt(info().LVup, netInfo()->millLv - 1).first);
  if (GardenPoints() < price) return ShowHint("GardenNoPoint");
  MessageBoxMgr::Instance()->Show(
      kUpgradeBox, [building = millid] { GardenRequests::SendUpgradeReq(building, false); }, nullptr,
      std::to_string(price));
}

// The same request as in LevelUpClick, with true to complete the upgrade instead of starting it.
void GardenItemBase::FinishLevelClick() { GardenRequests::SendUpgradeReq(millid, true); }
void GardenItemBase::OnWorkRes() { PreShow(true); }

MEMBERS(GardenRoom, Component, Init, PreShow, OnBackClick, ShowPoints)
MEMBERS(GardenItemBase, GardenRoom, millid, selectUI, WorkStartClick, WorkAccelerClick, ClickWorkFinishHead,
        UnLockClick, UnLockSort, LevelUpClick, FinishLevelClick, OnWorkRes)
