/*
 * Turns taps on the create and filter panels into calls on the scroll manager. For a tab, cost or
 * colour, the stored choice changes first, and ToFilter then redraws the toggles from it and
 * filters the grid, so the stored values and not the toggles decide what is filtered. Showing
 * either panel switches the card effects off, and its Hide switches them on again.
 */
#include "features/cards/scroll_panels.h"

#include "features/cards/scroll_canvas.h"
#include "ui/fill.h"

namespace {

constexpr int32_t kAnyChoice = -1;

bool IsChosen(const List<int32_t>& chosen, int32_t value) { return std::ranges::count(chosen, value) > 0; }

// "Any" stands alone; choosing it a second time leaves nothing chosen.
void SwitchChoice(List<int32_t>& chosen, int32_t value) {
  // Read before the clear, or choosing "any" a second time would empty the list and then add it
  // again. From {2, 3}, choosing 3 leaves {2} and choosing -1 leaves {-1}; from {-1}, choosing 2
  // leaves {2}.
  const bool was_chosen = IsChosen(chosen, value);
  if (value == kAnyChoice || IsChosen(chosen, kAnyChoice)) chosen.clear();
  if (was_chosen)
    std::erase(chosen, value);
  else
    chosen.push_back(value);
}

// Toggle 0 stands for "any" and toggle i for first_value + i - 1: with a first value of 0, toggle
// 3 lights up for the value 2.
void ShowChoice(const List<Live<Toggle>>& toggles, const List<int32_t>& chosen, int32_t first_value) {
  for (size_t i = 0; i < toggles.size(); ++i)
    toggles[i]->SetOn(IsChosen(chosen, i == 0 ? kAnyChoice : first_value + int32_t(i) - 1));
}

UI_ScrollCanvas& ScrollScreen() { return *UI_ScrollMgr::Instance()->rootCanvas.operator->(); }

}  // namespace

void ScrollCreatePanelMgr::Awake() { SetInstance(this, false); }

void ScrollCreatePanelMgr::Show() {
  UI_ScrollMgr::Instance()->ShowCardEffect(false);
  createPanelMgr.Open(object());
}

void CanvasScrollCreatePanel::OnScrollSetCreateBySelfClick() {
  UI_ScrollMgr::Instance()->CreateScrollSet();
  Hide();
}

// Goes through the other button's handler, so the deck is begun and this panel closed before the
// groups are asked for.
void CanvasScrollCreatePanel::OnScrollSetCreateByRecommendClick() {
  OnScrollSetCreateBySelfClick();
  ScrollScreen().scrollEvent->OnCheckGroupClick();
}

void CanvasScrollCreatePanel::Hide() {
  ScrollCreatePanelMgr::Instance()->createPanelMgr.Close();
  UI_ScrollMgr::Instance()->ShowCardEffect(true);
}

void ScrollFilterPanelMgr::Awake() { SetInstance(this, false); }

void ScrollFilterPanelMgr::Show() {
  auto panel = filterPanel.Open(object());
  if (!panel) return;
  // Hide merely switches the panel off, so it has to be switched on again here.
  SetShown(panel.get(), true);
  panel->ShowChoices();
  SetShown(ScrollScreen().scrollEvent->commonPanel, false);
  UI_ScrollMgr::Instance()->ShowCardEffect(false);
}

// Does nothing before the panel exists, as a new one starts with "any" in both lists. The tab is
// left as it is.
void ScrollFilterPanelMgr::ResetFilter() {
  if (!filterPanel) return;
  filterPanel->searchInputField->SetText("");
  filterPanel->currentSearchCostList = filterPanel->currentSearchColorList = {kAnyChoice};
  filterPanel->ShowChoices();
}

void CanvasScrollFilterPanel::Hide() {
  SetShown(this, false);
  SetShown(ScrollScreen().scrollEvent->commonPanel, true);
  UI_ScrollMgr::Instance()->ShowCardEffect(true);
}

void CanvasScrollFilterPanel::ShowChoices() {
  // Position 0 is Have, because None comes first in the enum.
  for (size_t i = 0; i < togsHaveUnlockFilter.size(); ++i)
    togsHaveUnlockFilter[i]->SetOn(eScrollTabType(i + 1) == ScrollScreen().scrollTabType);
  ShowChoice(costFliterTogs, currentSearchCostList, 0);
  ShowChoice(colorFliterTogs, currentSearchColorList, int32_t(eColor::Red));
}

// Takes the enum's own value, 1 for Have, not the toggle's position.
void CanvasScrollFilterPanel::OnMixFilterClick(int32_t index) {
  ScrollScreen().scrollTabType = eScrollTabType(index);
  ToFilter();
}

void CanvasScrollFilterPanel::OnSearchCost(int32_t cost) {
  SwitchChoice(currentSearchCostList, cost);
  ToFilter();
}

void CanvasScrollFilterPanel::OnSearchColorClick(int32_t color) {
  SwitchChoice(currentSearchColorList, color);
  ToFilter();
}

void CanvasScrollFilterPanel::OnSearchKeywork() { UI_ScrollMgr::Instance()->FilteScrollCard(searchInputField->text()); }

// The keyword is applied last because it searches the result of the category filter; an empty one
// needs no second pass.
void CanvasScrollFilterPanel::ToFilter() {
  ShowChoices();
  UI_ScrollMgr::Instance()->MixFilteScrollByCategory(currentSearchCostList, currentSearchColorList);
  if (!searchInputField->text().empty()) OnSearchKeywork();
}

MEMBERS(CanvasScrollCreatePanel, Component, OnScrollSetCreateBySelfClick, OnScrollSetCreateByRecommendClick, Hide)
MEMBERS(ScrollCreatePanelMgr, Component, createPanelMgr, Show)
MEMBERS(CanvasScrollFilterPanel, Component, togsHaveUnlockFilter, searchInputField, currentSearchCostList,
        currentSearchColorList, costFliterTogs, colorFliterTogs, Hide, OnMixFilterClick, OnSearchCost,
        OnSearchColorClick, OnSearchKeywork, ToFilter)
MEMBERS(ScrollFilterPanelMgr, Component, filterPanel, Show, ResetFilter)
