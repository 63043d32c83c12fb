// The garden, its identify room and the smithy. The answers change the state whether or not a screen is open. A refusal
// is never shown.
#include "account/account_data.h"
#include "account/gains.h"
#include "account/math_helper.h"
#include "dispatch/routes.h"
#include "features/garden/black_smith_mgr.h"
#include "features/garden/garden_mgr.h"
#include "features/situation.h"
#include "foundation/debug_output.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/garden.h"
#include "services/data_analysis_helper.h"
#include "tables/tutorials.h"

namespace GardenAnswers {
namespace {

// Replaces an entry and never adds one: a null record or a position past the end leaves the list
// untouched. Callers rely on this when they pass an optional record, or an index from the answer
// less one.
template <class T>
void Store(List<Ref<T>>& list, size_t position, const Ref<T>& record) {
  if (record && position < list.size()) list[position] = record;
}

// The building's record, or null for one that the garden doesn't have.
Ref<Protocol::MillItem> FindMill(uint32_t building) {
  // Buildings count from 1 and the list from 0, so building 1 is items[0]. Building 0 wraps round
  // to 4294967295 in unsigned arithmetic, fails the size check and gives null.
  const auto& garden = Player().gardenInfo;
  return garden && building - 1 < garden->items.size() ? garden->items[building - 1] : nullptr;
}

// Takes a position that counts from 0, unlike FindMill, so callers subtract 1 from the building's
// id.
void StoreMill(size_t position, const Ref<Protocol::MillItem>& mill) {
  if (const auto& garden = Player().gardenInfo) Store(garden->items, position, mill);
}

// Holes count from 1 as well: index 2 replaces holes[1], while index 0 wraps round and is ignored
// by Store. An unknown building changes nothing.
void StoreHole(uint32_t building, uint32_t index, const Ref<Protocol::MillHole>& hole) {
  if (const auto mill = FindMill(building)) Store(mill->holes, index - 1, hole);
}

void Redraw() {
  if (auto garden = GardenMgr::Instance()) garden->Redraw();
}

// Shared by the building's and the smithy's speed-up, once the account has been brought up to
// date.
void RedrawAfterSpeedUp() {
  if (auto garden = GardenMgr::Instance()) garden->HideSpeedMessage();
  Redraw();
}

// Called on every refused speed-up, lost or not, for buildings and smithy alike.
void FreeTickets() {
  if (auto garden = GardenMgr::Instance()) garden->OnSpeedRefused();
}

// The garden is redrawn before the award goes on show, so the window appears over the new state.
void ShowIdentified(const Gains& gains) {
  Redraw();
  if (auto garden = GardenMgr::Instance()) garden->HandleAwardRes(gains);
}

// Each start, and the first of the day.
void ReportStart(const Protocol::MillStartRes& answer) {
  using Analysis = DataAnalysisHelper;
  // Judged by the last start's time in the answer: a start counts as the day's first if that time
  // isn't on the same day.
  const bool is_first = !MathHelper::JudgeSameDay(answer.lastStartTime);
  auto report = [is_first](auto each, auto first) {
    each();
    if (is_first) first();
  };
  // A first start of the day in MillId_Dust reports Research_Total and Research_Enter; a second
  // one reports only Research_Total. There is no default, so a building that isn't listed reports
  // nothing.
  switch (answer.millId) {
    case Protocol::MillId_Point:
      return report(Analysis::Spring_Total, Analysis::Spring_Enter);
    case Protocol::MillId_Dust:
      return report(Analysis::Research_Total, Analysis::Research_Enter);
    case Protocol::MillId_Food:
      return report(Analysis::Cooking_Total, Analysis::Cooking_Enter);
    case Protocol::MillId_Hunt:
      return report(Analysis::Hunt_Total, Analysis::Hunt_Enter);
    case Protocol::MillId_Mine:
      return report(Analysis::Mine_Total, Analysis::Mine_Enter);
    case Protocol::MillId_Explore:
      return report(Analysis::Explore_Total, Analysis::Explore_Enter);
  }
}

}  // namespace

// Buildings.

void OnGardenInfoRes(const Protocol::MillInfoRes& answer) {
  const auto garden = GardenMgr::Instance();
  // The garden screen, if there is one, is told of the refusal, and the stored state stays as it
  // was. The void() only gives both arms of the conditional the same type.
  if (Refusal{answer}) return garden ? garden->OnStateRefused() : void();
  // Stored before the lobby's red point and the garden screen are updated, since both follow the
  // account.
  Player().gardenInfo = answer.info;
  if (auto lobby = UI_LobbyEvent::Instance()) lobby->UpdateGardenRedpoint();
  if (garden) garden->OnStateCame();
}

// Every building sells places for workers but the bakery.
void OnGardenUnlockRes(const Protocol::MillOpenSlotRes& answer) {
  if (Refusal{answer}) return;
  Gains().Add(answer.delItems).Apply();
  // The count goes up here by one, from 2 to 3 for instance, and isn't copied from the answer. The
  // comparison relies on the order of the ids: a building above MillId_Explore pays its items but
  // gets no place.
  if (const auto mill = FindMill(answer.millId); mill && answer.millId <= Protocol::MillId_Explore) ++mill->holeCnt;
  Redraw();
}

void OngardenUpgradeRes(const Protocol::MillUpgradeRes& answer) {
  if (Refusal{answer}) return;
  // The record carries its own building id, which is turned into a list position here. Without a
  // record the costs are still taken, but no building changes.
  if (answer.item) StoreMill(answer.item->millId - 1, answer.item);
  Gains().Add(answer.delItems).Apply();
  // OnUpgradeRes is called only for a finished upgrade; one that isn't complete shows up through
  // the redraw alone.
  if (auto garden = GardenMgr::Instance(); garden && answer.isComplete && answer.item)
    garden->OnUpgradeRes(Protocol::MillId(answer.item->millId), answer.item->millLv);
  Redraw();
}

void OnGardenRefreshRes(const Protocol::MillRefreshRes& answer) {
  if (Refusal refusal{answer}) return refusal.Log("error:");
  // The answer is always stored as the mine, whatever building its record names. A null record
  // leaves the old one, and the diamonds are still paid.
  StoreMill(Protocol::MillId_Mine - 1, answer.item);
  Gains().PayDiamond(answer.costDiamond).Apply();
  Redraw();
}

void OnGardenStartRes(const Protocol::MillStartRes& answer) {
  if (Refusal{answer}) return;
  Gains().Add(answer.delItems).Apply();
  // The hole brings its own index, so it is tested before the index is read. It is stored before
  // the garden is told of the start, so the screen finds the new work in the account.
  if (answer.hole) StoreHole(answer.millId, answer.hole->index, answer.hole);
  if (auto garden = GardenMgr::Instance()) garden->OnGardenStartRes(Protocol::MillId(answer.millId));
  ReportStart(answer);
  TellTutorial(eTutorialStep::GardenExplore, 0);
}

// The client never asks for it.
void OnGardenCancelRes() { DebugOutput::LogError("OnGardenCancelRes: work can't be cancelled"); }

void OnGardenAwarkRes(const Protocol::MillAwardRes& answer) {
  if (Refusal{answer}) return;
  // The index comes from the answer here and not from the hole, so the hole may be null; Store
  // then keeps the old one.
  StoreHole(answer.millId, answer.holeIndex, answer.hole);
  const Gains gains = Gains().Add(answer.addItems).Add(answer.currencys).Apply();
  // The emptied place is drawn first, and the award is shown after it.
  Redraw();
  if (auto garden = GardenMgr::Instance()) garden->HandleAwardRes(gains);
  TellTutorial(eTutorialStep::GardenPray, 0);
}

void OnMillSpeedRes(const Protocol::SpeedUpMillHoleRes& answer) {
  if (Refusal refusal{answer}) {
    // Done for every refusal, while HideSpeedMessage is only for a lost answer.
    FreeTickets();
    refusal.IfLost(&GardenMgr::HideSpeedMessage).Log("error:");
    return DebugOutput::Log("speed");
  }
  Gains().Add(answer.costItems).Apply();
  // The hole is replaced before the redraw, which would otherwise still show the old one.
  StoreHole(answer.millId, answer.holeIndex, answer.hole);
  RedrawAfterSpeedUp();
}

// The smithy.

void OnSmithInfoRes(const Protocol::EquipComposeInfoRes& answer) { Player().equipItem = answer.item; }

void OnSmithStartRes(const Protocol::EquipComposeStartRes& answer) {
  if (Refusal refusal{answer}) {
    refusal.Log("error:");
    return DebugOutput::Log("start");
  }
  // Stored before the animation starts, so the smithy already finds the new work in the account.
  Player().equipItem = answer.composeItem;
  Gains().Add(answer.items).Apply();
  if (auto smithy = BlackSmithMgr::Instance()) smithy->StartWorkAnim();
  DataAnalysisHelper::Forge_Total();
}

void OnSmithCompRes(const Protocol::EquipComposeCompleteRes& answer) {
  if (Refusal refusal{answer}) return refusal.Log("error:");
  // The equipment may be missing from the answer. The smithy's state is still replaced then, but
  // nothing is added and the closing animation doesn't run.
  if (answer.equip) Player().AddEquipment(answer.equip);
  Player().equipItem = answer.composeItem;
  if (auto smithy = BlackSmithMgr::Instance(); smithy && answer.equip) smithy->EndWorkAnim(answer.equip);
}

void OnSmithSpeedRes(const Protocol::SpeedUpEquipComposeRes& answer) {
  if (Refusal refusal{answer}) {
    FreeTickets();
    return refusal.IfLost(&GardenMgr::HideSpeedMessage).Log("error:");
  }
  // The work is replaced and the cost taken before the shared redraw.
  Player().equipItem = answer.composeItem;
  Gains().Add(answer.costItems).Apply();
  RedrawAfterSpeedUp();
}

// The identify room. Its queue comes by notification, before these.

void OnGardenCheckRes(const Protocol::IdentifyItemRes& answer) {
  if (Refusal refusal{answer}) return refusal.Log("error:");
  Gains().Add(answer.subItem).Apply();
  Redraw();
  DataAnalysisHelper::Identify_Total();
}

void OnGardenCheckAwardRes(const Protocol::IdentifyAwardRes& answer) {
  if (Refusal refusal{answer}) return refusal.Log("error:");
  // What is gained and what is used up go into one Gains, and the same object is then shown.
  const Gains gains = Gains().Add(answer.addItems).Add(answer.subItem).Apply();
  // Clears the claimed item before ShowIdentified redraws, or the room would be drawn with it
  // still waiting. The reference is const, but the record behind it can be changed.
  if (const auto& garden = Player().gardenInfo; garden && garden->identifyInfo) garden->identifyInfo->identifyId = 0;
  ShowIdentified(gains);
}

void OnGardenCheckSpeedRes(const Protocol::SpeedUpIdentifyRes& answer) {
  if (Refusal refusal{answer}) return refusal.Log("error:");
  if (auto garden = GardenMgr::Instance()) garden->HideSpeedMessage();
  // Items and costs are settled in one step, and the redraw follows before the award is shown.
  ShowIdentified(Gains().Add(answer.addItems).PayGold(answer.subGold).Add(answer.subItems).Apply());
  // Reported only after a speed-up that went through; refusals have returned above.
  DataAnalysisHelper::GoldPurchaseEvent(answer.subGold, "speedup");
}

void OnGardenBuyIdentityRes(const Protocol::BuyIdentifySlotRes& answer) {
  if (Refusal refusal{answer}) return refusal.Log("error:");
  // Only the payment is applied here; the room itself comes by the notification.
  Gains().Add(answer.subPoints).Apply();
  Redraw();
}

// The cancel answer alone has KeepsWait: the client never asks for it, so no waiting is its to
// end.
const RouteTable<"GardenAnswers"> kRoutes = {
    ROUTE(PID_MILL_INFO_RES, Lobby, EndsWait, OnGardenInfoRes),
    ROUTE(PID_MILL_OPEN_SLOT_RES, Lobby, EndsWait, OnGardenUnlockRes),
    ROUTE(PID_MILL_UPGRADE_RES, Lobby, EndsWait, OngardenUpgradeRes),
    ROUTE(PID_MILL_REFRESH_RES, Lobby, EndsWait, OnGardenRefreshRes),
    ROUTE(PID_MILL_START_RES, Lobby, EndsWait, OnGardenStartRes),
    ROUTE(PID_MILL_CANCEL_RES, Lobby, KeepsWait, OnGardenCancelRes),
    ROUTE(PID_MILL_AWARD_RES, Lobby, EndsWait, OnGardenAwarkRes),
    ROUTE(PID_SPEED_UP_MILL_HOLE_RES, Lobby, EndsWait, OnMillSpeedRes),
    ROUTE(PID_EQUIP_COMPOSE_INFO_RES, Lobby, EndsWait, OnSmithInfoRes),
    ROUTE(PID_EQUIP_COMPOSE_START_RES, Lobby, EndsWait, OnSmithStartRes),
    ROUTE(PID_EQUIP_COMPOSE_COMPLETE_RES, Lobby, EndsWait, OnSmithCompRes),
    ROUTE(PID_SPEED_UP_EQUIP_COMPOSE_RES, Lobby, EndsWait, OnSmithSpeedRes),
    ROUTE(PID_IDENTIFY_ITEM_RES, Lobby, EndsWait, OnGardenCheckRes),
    ROUTE(PID_IDENTIFY_AWARD_RES, Lobby, EndsWait, OnGardenCheckAwardRes),
    ROUTE(PID_SPEEDUP_IDENTIFY_RES, Lobby, EndsWait, OnGardenCheckSpeedRes),
    ROUTE(PID_BUY_IDENTIFY_SLOT_RES, Lobby, EndsWait, OnGardenBuyIdentityRes),
};

}  // namespace GardenAnswers
