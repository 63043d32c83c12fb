/*
 * Turns clicks and drops on the deck screen into calls on UI_ScrollMgr, and shows or hides panels
 * to match. The page, the drag flags and the working copy live in the manager and the chosen tab
 * in the canvas, while UI_ScrollEvent remembers the last tab other than All and which left side
 * shows. Both right sides are set up by ShowDeckSide, and a change of tab ends in the manager's
 * ResetFilter, which redraws the grid. Most handlers use the manager without a check, so it must
 * exist while the controls can be clicked.
 */
#include "features/cards/scroll_canvas.h"

#include "dispatch/requests/deck_requests.h"
#include "engine/text.h"
#include "features/cards/card_cell.h"
#include "features/cards/deck_rows.h"
#include "features/cards/scroll_details.h"
#include "features/cards/scroll_panels.h"
#include "features/cards/suggested_group_panels.h"
#include "features/pvp/balance/balance_game_mgr.h"
#include "features/pvp/brawl/brawl_personal_panel.h"
#include "features/shared/tutorial_video.h"
#include "tables/names.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/items/scroll_card_base.h"
#include "ui/message_box_mgr.h"

namespace {

UI_ScrollMgr& DeckEditor() { return *UI_ScrollMgr::Instance(); }

// A character of more than one byte counts twice.
std::string CutToDeckNameWidth(std::string_view name) {
  constexpr int most_width = 16;
  std::string kept;
  for (int width = 0; !name.empty();) {
    const char32_t character = TakeCharacter(name);
    // The character that would pass the limit is dropped whole. Sixteen one-byte letters fit, as
    // do eight wide characters; after 15 letters a wide one would make 17, so the name ends at the
    // letters.
    if ((width += character < 0x80 ? 1 : 2) > most_width) break;
    AppendCharacter(kept, character);
  }
  return kept;
}

void Leave() {
  UI_ScrollMgr& editor = DeckEditor();
  if (editor.editType == UI_ScrollMgr::eScrollEditType::Balance) BalanceGameMgr::Instance()->UpdateUI();
  editor.DestroyCanvas();
}

// The answer comes later, so the deck's id waits in `deleteSetIndex`, and the callback looks the
// editor up again in case it has gone by then.
void AskToDelete(uint32_t deck) {
  constexpr int delete_box = 203;
  DeckEditor().deleteSetIndex = deck;
  MessageBoxMgr::Instance()->Show(delete_box, [] {
    if (auto editor = UI_ScrollMgr::Instance()) editor->DeleteScrollSet();
  });
}

}  // namespace

void UI_ScrollCanvas::ShowCardBack() { DeckEditor().ShowCardEffect(true); }

// Cards can be dragged only while the rows of a deck show, because only then is there a deck to
// drop them into. Creating a deck and the suggested groups are offered beside the list of decks,
// but not in the modes that set `editModel`. Either side brings the left side back to the single
// cards.
void UI_ScrollEvent::ShowDeckSide(bool rows) {
  const bool is_own_list = !rows && !DeckEditor().editModel;
  DeckEditor().canDragScroll = rows;
  SetShown(scrollBtnListPanel, rows);
  SetShown(scrollSetListPanel, !rows);
  SetShown(scrollBtnChangeNamePanel, false);
  SetShown(createButton, is_own_list);
  SetShown(objCheckGroupBtn, is_own_list);
  SetShown(objDecomposeBtn, !rows);
  SwitchCradShow(true);
}

void UI_ScrollEvent::ShowMainButtons() {
  ShowDeckSide(false);
  SetShown(DeckEditor().rootCanvas->objBackBtn, true);
}

void UI_ScrollEvent::ShowScrollSetButtons(bool isLocal, int32_t index) {
  ShowDeckSide(true);
  // Only a deck picked from the list is loaded; a local one is already in the working copy, and
  // loading would replace its cards.
  if (!isLocal) DeckEditor().LoadDeck(index);
  DeckEditor().SyncLocalScrollButtons();
  ShowDeckArt(scrollBtnPanelCardContent, DeckEditor().TitleCard(index));
}

// Going back to the single cards closes the group panel instead of hiding it, so the next switch
// opens it afresh and fills it through ShowGroupPart.
void UI_ScrollEvent::SwitchCradShow(bool showSingle) {
  isShowSingle = showSingle;
  SetShown(objVideoBtn, showSingle && !DeckEditor().editModel);
  SetShown(commonPanel, showSingle);
  SetShown(scrollCardSinglePanel, showSingle);
  if (showSingle)
    scrollGroupPanel.Close();
  else if (auto panel = scrollGroupPanel.Open(DeckEditor().rootCanvas->objGroupPanel))
    panel->ShowGroupPart();
}

void UI_ScrollEvent::ShowTab() {
  const eScrollTabType tab = DeckEditor().rootCanvas->scrollTabType;
  // Toggle 0 stands for tab value 1, toggle 1 for value 2 and so on, so the order of `tabToggles`
  // must follow the enum.
  for (size_t i = 0; i < tabToggles.size(); ++i) tabToggles[i]->SetOn(eScrollTabType(i + 1) == tab);
  SetShown(toogleTopTxt1, tab != eScrollTabType::All);
  SetShown(toogleTopTxt2, tab == eScrollTabType::All);
}

void UI_ScrollEvent::Refresh() {
  DeckEditor().SyncLocalScrollButtons();
  if (scrollGroupPanel) scrollGroupPanel->UpdatePartShow();
}

// The create and filter panels belong to managers of their own, so they have to be closed by name
// here. UI_ScrollMgr calls this before it closes the canvas, while `scrollEvent` can still be
// reached.
void UI_ScrollEvent::ClosePanels() {
  disenchantAllPanel.Close();
  scrollGroupPanel.Close();
  ScrollCreatePanelMgr::Instance()->createPanelMgr.Close();
  ScrollFilterPanelMgr::Instance()->filterPanel.Close();
}

void UI_ScrollEvent::LoadDisenchantAllPanel(bool show) {
  if (!show)
    disenchantAllPanel.Close();
  else if (auto panel = disenchantAllPanel.Open(DeckEditor().object()))
    panel->Init();
  // The card effects are off while the panel is open and come back when it closes, so closing has
  // to go through here too.
  DeckEditor().ShowCardEffect(!show);
}

void UI_ScrollEvent::RedrawExtras() { disenchantAllPanel->Init(); }
void UI_ScrollEvent::OnBackClick() { DeckEditor().LeaveDeck(Leave); }

void UI_ScrollEvent::OnScrollSetClick(int32_t index) {
  // The cast turns a negative index into a huge number, which fails the same test as one past the
  // end. In the `editModel` modes only position 0 can be opened.
  if (size_t(index) < (DeckEditor().editModel ? 1 : PlayerDecks().size())) ShowScrollSetButtons(false, index);
}

void UI_ScrollEvent::OnScrollSetSaveClick() { DeckEditor().OnScrollSave(); }

void UI_ScrollEvent::OnScrollSetCreateClick() {
  if (!DeckEditor().CheckScrollSetToLimit()) ScrollCreatePanelMgr::Instance()->Show();
}

void UI_ScrollEvent::OnCheckGroupClick() { SwitchCradShow(false); }
void UI_ScrollEvent::OnFilterClick() { ScrollFilterPanelMgr::Instance()->Show(); }

void UI_ScrollEvent::OnLeftClick() {
  // The page may drop below the first here; UpdateScrollCardPanel clamps it before use.
  --DeckEditor().currentPage;
  DeckEditor().UpdateScrollCardPanel(false);
}

void UI_ScrollEvent::OnRightClick() {
  ++DeckEditor().currentPage;
  DeckEditor().UpdateScrollCardPanel(false);
}

// Works as a switch. From Unlock, the first click stores Unlock in `lastTabType` and goes to All;
// the second reads it back. `tab` is a reference, so the assignments change the canvas itself, and
// they must come before ResetFilter, which filters by that tab.
void UI_ScrollEvent::OnCompoundClick() {
  eScrollTabType& tab = DeckEditor().rootCanvas->scrollTabType;
  if (tab == eScrollTabType::All)
    tab = lastTabType;
  else
    lastTabType = std::exchange(tab, eScrollTabType::All);
  DeckEditor().ResetFilter(false);
}

void UI_ScrollEvent::OnToggleHaveClick(eScrollTabType value) {
  // A click on the tab that is already chosen only sets the toggles again, and the filter and page
  // stay.
  if (std::exchange(DeckEditor().rootCanvas->scrollTabType, value) == value) return ShowTab();
  // All is not remembered, otherwise OnCompoundClick would have no other tab to return to.
  if (value != eScrollTabType::All) lastTabType = value;
  DeckEditor().ResetFilter(false);
}

void UI_ScrollEvent::OnTitleClick() { SetShown(scrollBtnChangeNamePanel, !DeckEditor().editModel); }
void UI_ScrollEvent::OnChangeNamePanelMaskClick() { SetShown(scrollBtnChangeNamePanel, false); }

void UI_ScrollEvent::OnChangeNameClick() {
  SetShown(scrollBtnChangeNamePanel, false);
  SetShown(changeNameField, true);
  changeNameField->SetText("");
  changeNameField->TakeKeyboard();
}

void UI_ScrollEvent::OnInputFinished() {
  SetShown(changeNameField, false);
  // The whole text is checked, before it is cut to width. An empty result keeps the old name.
  if (DirtyWordStaticDataSingleton::Instance()->CheckDirtyWord(changeNameField->text()))
    return ShowHint("tipscreaterole05");
  if (std::string name = CutToDeckNameWidth(changeNameField->text()); !name.empty())
    DeckEditor().ChangeScrollSetName(name);
}

void UI_ScrollEvent::OnRemoveSetByLocal() {
  SetShown(scrollBtnChangeNamePanel, false);
  DeckEditor().ForgetGroupHeroes();
  AskToDelete(0);
}

void UI_ScrollEvent::OnRemoveSetByIndex(int32_t index) {
  // Positions start at 1, so 0 becomes -1, which the cast makes too large for the test. The id is
  // read now, because the question outlives this call and the list may change.
  if (size_t(index - 1) < PlayerDecks().size()) AskToDelete(PlayerDecks()[size_t(index - 1)]->id);
}

void UI_ScrollEvent::OnDisenchantAllScrollClick() { LoadDisenchantAllPanel(true); }
void UI_ScrollEvent::OnDisenchantCurrentScrollClick() { DeckRequests::DisenchantExtraScrolls(); }
void UI_ScrollEvent::OnTutorialVedioBtnClick() { DeckEditor().rootCanvas->tutorialVideo->Offer(); }

// The deck screen comes first: while it is open, the drop never reaches the brawl panel, even if
// no card is being dragged.
void UI_ScrollDragPanel::OnDrop(const PointerEvent&) {
  if (DeckEditor().rootCanvas) {
    if (DeckEditor().onDragScroll) DeckEditor().OnAddScrollDrop();
  } else if (auto brawl = BrawlEditorPersonalPanel::Instance()) {
    brawl->OnScrollDrop();
  }
}

MEMBERS(UI_ScrollCanvas, Component, scrollEvent, _scrollSetButtonList, deleteButtons, _scrollButtonList,
        _scrollShowList, dragCard, scrollBtnBase, scrollPageText, scrollCountText, scrollCardPanelText, dustCount,
        noCardsText, emptyDeckText, scrollPop, objBackBtn, objGroupPanel, scrollTabType, tutorialVideo, ShowCardBack)
MEMBERS(UI_ScrollEvent, Component, leftButton, rightButton, createButton, tabToggles, toogleTopTxt1, toogleTopTxt2,
        scrollBtnListPanel, scrollBtnPanelCardContent, scrollBtnChangeNamePanel, changeNameField, scrollSetListPanel,
        commonPanel, scrollCardSinglePanel, objCheckGroupBtn, objDecomposeBtn, objVideoBtn, scrollGroupPanel,
        disenchantAllPanel, lastTabType, isShowSingle, ShowMainButtons, ShowScrollSetButtons, SwitchCradShow, Refresh,
        LoadDisenchantAllPanel, OnBackClick, OnScrollSetClick, OnScrollSetSaveClick, OnScrollSetCreateClick,
        OnCheckGroupClick, OnFilterClick, OnLeftClick, OnRightClick, OnCompoundClick, OnToggleHaveClick, OnTitleClick,
        OnChangeNameClick, OnChangeNamePanelMaskClick, OnInputFinished, OnRemoveSetByLocal, OnRemoveSetByIndex,
        OnDisenchantAllScrollClick, OnDisenchantCurrentScrollClick, OnTutorialVedioBtnClick)
MEMBERS(UI_ScrollDragPanel, Component, OnDrop)
