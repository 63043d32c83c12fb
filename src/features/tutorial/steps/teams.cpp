// Two steps about teams and decks that no template uses. Their events tell that something was dropped (0) and that the
// team or the deck was saved (1).
#include "account/account_data.h"
#include "features/cards/card_cell.h"
#include "features/cards/deck_rows.h"
#include "features/cards/scroll_canvas.h"
#include "features/cards/scroll_mgr.h"
#include "features/teams/package_team_list.h"
#include "features/tutorial/steps/team_editor.h"

namespace {

using enum TutorialTip::Then;
using enum TutorialTip::Form;
using enum TutorialTip::Reports;

constexpr uint32_t kRemovedCard = 169;

UI_ScrollCanvas& Cards() { return *UI_ScrollMgr::Instance()->rootCanvas; }

// Slot 2, the third as slots count from 0, is first the goal of the drag and then what is pressed.
// The last row waits, since TutorialTeamMgr::OnEvent ends the step itself once the save is
// reported.
const TutorialTips kTeamMgr{"TutorialTeamMgr",
                            {kToTeamEditor,
                             {.at = TeamSlot(2), .form = Static, .drag_from = FirstFreeHero},
                             {.at = TeamSlot(2),
                              .click =
                                  [] {
                                    TeamEditorScreen().teamList->TryUploadCurTeamInfo();
                                    Player().localNewHeroList.clear();
                                  },
                              .then = Wait,
                              .reports = OnClick}}};

// Opens the first deck, takes kRemovedCard out of it, and then has the first card of the list
// dragged onto the deck's panel before the deck is saved. Indices are looked up when a row asks,
// so they mean whatever stands first at that moment.
const TutorialTips kSetScroll{
    "TutorialSetScroll",
    {{.at = InLobby("Btn_Scroll"), .click = PressInLobby(&UI_LobbyEvent::OnScrollClick), .then = Screen},
     {.at = [] { return Cards()._scrollSetButtonList[0]->object(); },
      .click = [] { Cards().scrollEvent->OnScrollSetClick(0); }},
     {.at = [] { return Cards().scrollEvent->scrollBtnListPanel.get(); },
      .click = [] { UI_ScrollMgr::Instance()->RemoveScroll(kRemovedCard); }},
     {.at = [] { return Cards().scrollEvent->scrollBtnListPanel.get(); },
      .form = Static,
      .drag_from = [] { return Cards()._scrollShowList[0]->object(); }},
     {.at = [] { return Cards().scrollEvent->scrollBtnListPanel.get(); },
      .click = [] { Cards().scrollEvent->OnScrollSetSaveClick(); },
      .then = Answer,
      .reports = OnAnswer},
     {.at = [] { return Cards().object(); },
      .then = Finish,
      .leave = [] { UI_ScrollMgr::Instance()->DestroyCanvas(); }}}};

}  // namespace

class TutorialTeamMgr : public TutorialFuncBase {
 public:
  // The values are the event indices, so their order has to match that of the reporting rows in
  // kTeamMgr: the drop is 0, the save is 1.
  enum eState { DropHero, UploadTeam };

  void OnEvent(int index) override {
    if (index != UploadTeam) return TutorialFuncBase::OnEvent(index);
    // StepFinished destroys the template on which this script sits. What follows must not touch
    // the script's own members; closing the editor goes through the manager's instance.
    TutorialMgr::Instance()->StepFinished();
    PackageMgr::Instance()->DestroyCanvas();
  }
};
MEMBERS(TutorialTeamMgr, TutorialFuncBase)
