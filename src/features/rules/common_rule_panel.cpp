/*
 * Shows a module's rules in tabs, text in some and a list of rewards in others. Show loads the
 * rows and reward ids and opens the first tab; after that the canvas reports clicks, and
 * OnToggleClick fills the tab from the rows kept here. The reward bars are built by a routine that
 * runs over several frames, so Show has to stop the routines before it clears what they made.
 */
#include "features/rules/common_rule_panel.h"

#include "engine/routine_value.h"
#include "engine/template.h"
#include "features/pvp/balance/balance_game_mgr.h"
#include "features/rules/pvp_rule_award_bar.h"
#include "foundation/language_text.h"
#include "tables/arena_battles.h"
#include "tables/ranked_battles.h"
#include "ui/fill.h"

namespace {

constexpr size_t kPodium = 3;  // the best rewards have a background each

List<uint32_t> AwardIds(eRuleNoteModule module) {
  List<uint32_t> ids;
  if (module == eRuleNoteModule::PVP_Rank)
    for (const auto& award : RankAwardDataSingleton::Instance()->m_mapStaticData) ids.push_back(award.m_uiGrade);
  if (module == eRuleNoteModule::PVP_TimeLimit)
    for (const auto& award : ArenaAwardInfoStaticDataSingleton::Instance()->m_mapStaticData)
      ids.push_back(award.m_uiWin);
  // The tables are read from the lowest reward up, and the bars need the best at the front, where
  // the special backgrounds are given out. Other modules get an empty list.
  std::ranges::reverse(ids);
  return ids;
}

// The shorter of the two lists decides: with five lines and three notes two lines are hidden, and
// notes beyond the last line are dropped.
void ShowNotes(const List<Live<Text>>& lines, const RuleNoteStaticData& row) {
  size_t count = std::min(lines.size(), row.m_ListNote.size());
  ShowFirst(lines, count);
  for (size_t i = 0; i < count; ++i) SetText(lines[i], LanguageText(row.m_ListNote[i]));
}

}  // namespace

void CommonRuleCanvas::OnToggleClick(int32_t index) {
  // A repeated report of the current tab is dropped, so its content isn't set up twice. Show puts
  // the index back to -1, which lets the first report through for whichever tab it names.
  if (std::exchange(curToggleIndex, index) != index) UI_CommonRulePanel::Instance()->OnToggleClick(index);
}

void CommonRuleCanvas::ClosePanel() { UI_CommonRulePanel::Instance()->DestoryCanvas(); }

void UI_CommonRulePanel::Awake() {
  SetInstance(this, false);
  CloseOnReset(this, [this] { DestoryCanvas(); });
}

void UI_CommonRulePanel::Show(eRuleNoteModule ruleModule) {
  // A newly opened screen stays hidden until its texts are in place.
  if (!rootCanvas.Raise()) SetShown(rootCanvas.Open(object()), false);
  if (!rootCanvas || ruleModule == eRuleNoteModule::None) return;
  CommonRuleCanvas& screen = *rootCanvas.get();
  // A routine left from an earlier module could still be adding bars, so it ends before the old
  // ones are removed.
  StopRoutines();
  for (auto* bar : screen.itemBarContent->AllBelow<UI_PVPRuleAwardBar>())
    if (bar->object() != screen.itemBarObj.get()) Destroy(bar->object());
  isItemTabInit = false;
  curRuelModule = ruleModule;
  awardDataIdList = AwardIds(ruleModule);
  ruleNoteDataList = RuleNoteStaticDataSingleton::Instance()->GetDataList(ruleModule);
  if (ruleNoteDataList.empty()) return SetShown(&screen, false);

  SetText(screen.titleText, LanguageText(ruleNoteDataList[0]->m_strTitle));
  // Two labels belong to each tab, so labels 0 and 1 take row 0 and labels 2 and 3 take row 1.
  // Labels beyond the rows keep their text.
  for (size_t i = 0; i < std::min(screen.menuTextList.size(), 2 * ruleNoteDataList.size()); ++i)
    SetText(screen.menuTextList[i], LanguageText(ruleNoteDataList[i / 2]->m_strMenu));
  screen.curToggleIndex = -1;
  OnToggleClick(0);
  ShowFirst(screen.toggleList, ruleNoteDataList.size());
  for (size_t i = 0; i < screen.toggleList.size(); ++i) screen.toggleList[i]->SetOn(i == 0);
  SetShown(&screen, true);
}

// The index must lie within ruleNoteDataList. The first tab is text in every module, and for
// PVP_Match so are the others.
void UI_CommonRulePanel::OnToggleClick(int32_t index) {
  RowRef<RuleNoteStaticData> row = ruleNoteDataList[size_t(index)];
  if (index == 0 || curRuelModule == eRuleNoteModule::PVP_Match)
    SetWordTab(*row);
  else
    StartRoutine(SetItemTab(row, curRuelModule == eRuleNoteModule::PVP_Rank));
}

void UI_CommonRulePanel::SetWordTab(const RuleNoteStaticData& row) {
  ShowNotes(rootCanvas->wordTextList, row);
  SetShown(rootCanvas->wordTabObj, true);
  SetShown(rootCanvas->itemTabObj, false);
  StartRoutine(SetWordTabLyaout());
}

Routine UI_CommonRulePanel::SetWordTabLyaout() {
  // The layout waits until the frame's changes to texts and visibility are done; the screen may
  // close meanwhile, hence the test.
  co_await EndOfFrame{};
  if (rootCanvas) rootCanvas->wordVerticalLayout->LayOut();
}

Routine UI_CommonRulePanel::SetItemTab(RowRef<RuleNoteStaticData> row, bool isRank) {
  SetShown(rootCanvas->wordTabObj, false);
  SetShown(rootCanvas->itemTabObj, true);
  // The flag goes up before the first wait, so leaving the tab and coming back while bars are
  // still being added doesn't start a second list. Show lowers it for the next module.
  if (std::exchange(isItemTabInit, true)) co_return;
  ShowNotes(rootCanvas->itemTopTextList, *row);
  SetText(rootCanvas->itemLtText, LanguageText(isRank ? "RuleNote01" : "RuleNote02"));
  // One bar is made in each frame to spread the cost, and the screen is tested again after each
  // wait because it may have closed.
  for (size_t i = 0; rootCanvas && i < awardDataIdList.size(); ++i) {
    Object* bar = Copy(*rootCanvas->itemBarObj, rootCanvas->itemBarContent);
    // Bars 0, 1 and 2 get backgrounds of their own; from the fourth on they share index 3.
    bar->Get<UI_PVPRuleAwardBar>()->UpdateShow(awardDataIdList[i], int32_t(std::min(i, kPodium)), isRank);
    bar->SetActive(true);
    co_await EndOfFrame{};
  }
}

void UI_CommonRulePanel::DestoryCanvas() {
  rootCanvas.Close();
  if (auto balance = BalanceGameMgr::Instance()) balance->ShowEffects(true);
}

MEMBERS(CommonRuleCanvas, Component, titleText, itemLtText, menuTextList, wordTextList, itemTopTextList, toggleList,
        wordTabObj, itemTabObj, itemBarObj, itemBarContent, wordVerticalLayout, curToggleIndex, OnToggleClick,
        ClosePanel)
MEMBERS(UI_CommonRulePanel, Component, rootCanvas, curRuelModule, ruleNoteDataList, awardDataIdList, isItemTabInit,
        Show, OnToggleClick, DestoryCanvas, SetWordTab, SetWordTabLyaout, SetItemTab)
