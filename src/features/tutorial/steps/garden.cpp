// The steps in the garden. Each begins in the lobby and ends by leaving the garden.
#include "net/protocol/garden.h"
#include "account/account_data.h"
#include "account/math_helper.h"
#include "engine/pointer.h"
#include "features/garden/black_smith_mgr.h"
#include "features/garden/exp_mgr.h"
#include "features/garden/garden_mgr.h"
#include "features/garden/garden_slot.h"
#include "features/garden/garden_state.h"
#include "features/garden/mill_work_ui.h"
#include "features/garden/production.h"
#include "features/garden/select_hero_ui.h"
#include "features/shop/draws/gacha_hero_canvas.h"
#include "features/shop/draws/gacha_result_mgr.h"
#include "features/tutorial/steps/targets.h"
#include "features/tutorial/tutorial_mgr.h"
#include "ui/icons/screen_parts.h"
#include "ui/pointer/event_trigger_listener.h"

namespace {

using enum TutorialTip::Then;
using enum TutorialTip::Form;
using enum TutorialTip::Reports;

// Shared by the three lists below, as they all start from the lobby.
const TutorialTip kToGarden{
    .at = InLobby("Btn_Garden"), .click = PressInLobby(&UI_LobbyEvent::OnGardenClick), .then = Screen};

// Makes the tip that points at a building's tile and opens its screen. The functions run long
// after this one has returned, so they hold the building by value. The place is null if no tile
// has that id, and the click goes straight to ShowCanvas without needing the tile.
TutorialTip ToBuilding(Protocol::MillId building) {
  return {.at = [building]() -> Object* {
            for (const auto& tile : GardenMgr::Instance()->gardenCanvas->Millinfos)
              if (tile->millid == building) return tile->object();
            return nullptr;
          },
          .click = [building] { GardenMgr::Instance()->ShowCanvas(building); }};
}

// The room is looked up when the tip asks for its place, not when the constant lists are built,
// because its screen doesn't exist by then. It works for a Room that has Instance() and a
// "btnBack" below its object.
template <class Room>
auto BackButtonOf() {
  return [] { return Room::Instance()->object()->FindBelow("btnBack").get(); };
}

void LeaveGarden() { GardenMgr::Instance()->OnBackClick(); }

// Without an answer to wait for, the step ends here.
void PressFountain() {
  // The press is handed to the listener of the click area, so the fountain reacts as it does to
  // the player's own press.
  const FountainMgr& fountain = *FountainMgr::Instance();
  EventTriggerListener::Get(fountain.Get<ParamList>()->GetOjbFromList("clickarea_obj"))->OnPointerClick({});
  // Once the end time is reached there is something to collect, and the tip goes on to wait for
  // the answer. With an end time of 1000, a press at 1000 waits, and one at 999 closes the step
  // below.
  const bool is_done = MathHelper::GetNowTime() >= Player().gardenInfo->items[0]->holes[0]->endTime;
  if (is_done) return;
  // Does by hand what the remaining tips would have led to: the step is reported and finished, and
  // the fountain is left before the garden.
  TutorialMgr::Instance()->SendTutorialStepToServer(false);
  FountainMgr::Instance()->OnBackClick();
  TutorialMgr::Instance()->StepFinished();
  LeaveGarden();
}

// The third tip may end the whole step inside PressFountain, so the two after it are reached only
// when there was something to collect.
const TutorialTips kGardenPray{
    "TutorialGardenPray",
    {kToGarden,
     ToBuilding(Protocol::MillId_Point),
     {.at = [] { return FountainMgr::Instance()->clickarea_obj.get(); },
      .click = PressFountain,
      .then = Answer,
      .reports = OnAnswer},
     {.at =
          [] {
            const GachaHeroCanvas& result = *GachaResultMgr::Instance()->rootCanvas;
            // The result has two OK buttons. The tip points at the one on show, and OnOkClick is
            // called for either.
            return (result.gachaOKBtn->object()->IsActive() ? result.gachaOKBtn : result.gnormlOKBtn)->object();
          },
      .click = [] { GachaResultMgr::Instance()->rootCanvas->OnOkClick(); }},
     {.at = BackButtonOf<FountainMgr>(),
      .click = [] { FountainMgr::Instance()->OnBackClick(); },
      .then = Finish,
      .leave = LeaveGarden}}};

// Uses the first item throughout. The room and the garden are left by two separate tips here, so
// the last one points at the garden's own back button and needs no click, as LeaveGarden does the
// work.
const TutorialTips kGardenExplore{
    "TutorialGardenExplore",
    {kToGarden,
     ToBuilding(Protocol::MillId_Explore),
     {.at = [] { return ExpMgr::Instance()->items[0]->Hope.get(); },
      .click = [] { ExpMgr::Instance()->WorkStartClick(ExpMgr::Instance()->items[0]->object()); }},
     {.at = [] { return ExpMgr::Instance()->selectUI->object()->FindBelow("startWork").get(); },
      .click = [] { ExpMgr::Instance()->selectUI->StartWork(); },
      .then = Answer,
      .reports = OnAnswer},
     {.at = BackButtonOf<ExpMgr>(), .click = [] { ExpMgr::Instance()->OnBackClick(); }},
     {.at = [] { return GardenMgr::Instance()->gardenCanvas->object()->FindBelow("btnBack").get(); },
      .then = Finish,
      .leave = LeaveGarden}}};

// Unlike the exploration, one tip closes both screens: its click leaves the smithy and its leave
// the garden.
const TutorialTips kGardenSmith{"TutorialGardenSmith",
                                {kToGarden,
                                 ToBuilding(kSmithy),
                                 {.at = [] { return BlackSmithMgr::Instance()->put.get(); },
                                  .click = [] { BlackSmithMgr::Instance()->PutClick(); },
                                  .then = Answer,
                                  .reports = OnAnswer},
                                 {.at = BackButtonOf<BlackSmithMgr>(),
                                  .click = [] { BlackSmithMgr::Instance()->OnBackClick(); },
                                  .then = Finish,
                                  .leave = LeaveGarden}}};

}  // namespace
