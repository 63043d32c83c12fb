/*
 * Draws the seasonal event's main screen and starts its fights, sweeps and side screens. Refresh
 * fills it in full: it builds the chapter tabs and chooses a chapter, and the tabs call back into
 * SetCurrentChapter, which stores the chapter and fills the stage cells. Redraw is lighter and
 * leaves the tabs, pictures and scroll position alone. Opening and closing the event's screens
 * goes through MidAutumnMgr, which also supplies the stage lists and the achievement counts.
 */
#include "features/events/seasonal/mid_autumn_canvas.h"

#include "account/account_data.h"
#include "account/game_event.h"
#include "account/hero_unlock_helper.h"
#include "dispatch/requests/event_requests.h"
#include "engine/button.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "engine/layout.h"
#include "engine/scroll_view.h"
#include "features/activities/hints/event_hints.h"
#include "features/events/event_widgets.h"
#include "features/events/seasonal/mid_autumn_chapter.h"
#include "features/events/seasonal/mid_autumn_mgr.h"
#include "features/pve/level_progress.h"
#include "features/pve/level_widgets.h"
#include "features/pve/sweep/sweep_result_panel.h"
#include "features/rules/common_rule_panel.h"
#include "features/shared/prepare_fight.h"
#include "features/shop/shop_mgr.h"
#include "foundation/language_text.h"
#include "lobby/currency/game_common_unit.h"
#include "lobby/currency/power_panel.h"
#include "services/data_analysis_helper.h"
#include "tables/mid_autumn.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/items/item_cell.h"

namespace {

const MidAutumnActivityStaticDataSingleton& EventTables() { return *MidAutumnActivityStaticDataSingleton::Instance(); }

}  // namespace

void ActivityItemShow::InitWithItem(uint32_t itemID) {
  m_ItemID = itemID;
  ShowItemIcon(icon, itemID);
  UpdatePanel();
}

void ActivityItemShow::UpdatePanel() {
  // Item 0 marks a slot that was never filled; UpdateItems calls this on those hidden slots as
  // well.
  if (m_ItemID != 0) SetText(numText, std::to_string(Player().GetItemCount(m_ItemID)));
}

void ActivityShowPanel::Awake() {
  const List<uint32_t>& items = m_Type == 0 ? EventTables().exItemDown : EventTables().exItemUp;
  for (size_t i = 0; i < shows.size(); ++i) {
    // Slots past the end of the list get 0 and are hidden: with three slots and two items, the
    // third disappears. Items beyond the last slot aren't shown.
    const uint32_t item = i < items.size() ? items[i] : 0;
    SetShown(shows[i], item != 0);
    if (item != 0) shows[i]->InitWithItem(item);
  }
  GameEvent::Instance()->itemListener.Add(this, [this](const List<GameItemUpdate>&) { UpdateItems(); });
}

void ActivityShowPanel::UpdateItems() {
  for (auto& slot : shows) slot->UpdatePanel();
}

void MidAutumnStage::InitWithCfg(RowRef<MidStageInfo> stage) {
  m_StageInfo = stage;
  // IsFirstComplete is true while the stage is still unwon. That picks the first-win drops, shown
  // with their counts; after a win the repeat drops appear without counts.
  const bool is_first = EventTables().IsFirstComplete(stage->m_Data->m_uiID);
  ShowRewards(m_ItemShowList, DropItems(is_first ? stage->m_FirstDrop() : stage->m_RepeatDrop()), {.counts = is_first});
  SetShown(m_FirstImage, is_first);
  SetShown(m_RepeatImage, !is_first);
  SetText(m_StageName, stage->m_StageName());
  SetText(m_CostText, Format("x{0}", stage->m_Cost()));
  ShowItemIcon(m_CostIcon, EventTables().costID);
  SetUsable(m_FightBtn, !IsLocked());
  SetShown(newImage, is_first && !IsLocked());
  // A sweep needs an earlier win as well as the table's permission.
  SetShown(m_RepeatBtn, !is_first && stage->m_Data->m_bCanSweep);
}

bool MidAutumnStage::IsLocked() const {
  // A stage with chapter 0 skips the lookup and is never locked.
  return m_StageInfo->m_BelongChapter != 0 &&
         HeroUnlockHelper::IsActivityLevelLocked(Player().ActivityLevelUnLockInfo,
                                                 int32_t(m_StageInfo->m_Data->m_uiID));
}

void MidAutumnStage::HandleGoBattle() {
  // The checks run in this order and the first failure ends the attempt: the lock, the role level,
  // then the event's coin. With 5 coins and a cost of 6 the power panel opens instead; with
  // exactly 6 the fight is prepared.
  if (IsLocked()) return ShowLevelLockedHint();
  if (!CheckRoleLevel(m_StageInfo->m_Data->m_uiOpenLv)) return;
  if (MidAutumnMgr::activityCoin() < m_StageInfo->m_Cost()) return PowerPanel::Instance()->ShowActivityPanel();
  PrepareFight({.level = m_StageInfo->m_Data->m_uiID});
  DataAnalysisHelper::SetActStaminaFlag(m_StageInfo->m_BelongChapter);
}

void MidAutumnStage::HandleRepeatBtn() {
  SweepResultPanel::Instance()->ShowSweepPreviewPanel(m_StageInfo->m_Data->m_uiID, false, Sweeptype::Normal);
}

void MidAutumnCanvas::Redraw() {
  RefreshEgg();
  RefreshHint();
  // Chapter 0 is skipped, not passed on, because GetStageByChapterID logs an error for an id it
  // can't find.
  if (m_Chapter != 0) RefreshStageList();
}

void MidAutumnCanvas::Refresh() {
  UpdateCoin();
  // The event's tables decide which of the three currency units show; the third appears only if
  // the event has a cost item.
  gameCommonUnit->SetIndexVisible(0, EventTables().showDiamon);
  gameCommonUnit->SetIndexVisible(1, EventTables().showCoin);
  gameCommonUnit->SetIndexVisible(2, EventTables().costID != 0);
  ShowStages(true);
  SetShown(rankBtn, EventTables().isShowRank);
  ShowItemIcon(scoreImage, EventTables().rankItemID);
  RefreshEgg();
  RefreshChapterList();
  RefreshHint();
}

void MidAutumnCanvas::RefreshEgg() {
  SetText(scoreText, Format("x{0}", Player().GetItemCount(EventTables().rankItemID)));
  downPanel->UpdateItems();
  upPanel->UpdateItems();
}

void MidAutumnCanvas::RefreshChapterList() {
  MidAutumnMgr::ShowPicture(m_BgSprite, EventTables().m_BgName);
  ShowFirst(m_Stages, 0);  // in case no chapter is open
  // Init has to come before the choice, which calls the callback stored here. If the chapter is
  // refused, SetCurrentChapter doesn't run and m_Chapter keeps its value.
  chapterTabs->Init([this](RowRef<MidChapterInfo> chapter) { SetCurrentChapter(chapter); });
  ChooseChapterID(m_Chapter);
}

void MidAutumnCanvas::ChooseChapterID(int32_t chapterID) { chapterTabs->ChooseChapterID(chapterID); }

void MidAutumnCanvas::SetCurrentChapter(RowRef<MidChapterInfo> chapter) {
  m_Chapter = chapter->m_ChapterID;
  MidAutumnMgr::ShowPicture(m_ChapterImage, chapter->m_ChapterName);
  SetText(m_MeetLevelText, std::to_string(chapter->m_UnLockLevel));
  // Position 1 is the top. Only choosing a chapter goes back there; RefreshStageList by itself
  // keeps the player's place.
  rect->SetVerticalPosition(1);
  RefreshStageList();
  RefreshHint();
}

void MidAutumnCanvas::RefreshStageList() {
  // An unknown chapter gives no list at all and leaves the cells as they were, while an empty list
  // asks for zero cells.
  if (const auto stages = MidAutumnMgr::GetStageByChapterID(m_Chapter))
    FillCells(m_Stages, stages->size(), [&](MidAutumnStage& cell, size_t i) { cell.InitWithCfg((*stages)[i]); });
}

void MidAutumnCanvas::RefreshHint() {
  SetShown(achieveHint, MidAutumnHintMgr::Instance()->CheckHasHint());
  // The first number counts claimed achievements, not finished ones: with 8 in the chapter, 5
  // finished and 3 claimed, the text gets 3 and 8.
  SetText(completeText, LanguageText("Event01LevelAchievementShow", MidAutumnMgr::GetCompleteAchieveSize(m_Chapter),
                                     EventTables().GetMidAutumnAchieve(m_Chapter).size()));
}

void MidAutumnCanvas::UpdateCoin() {
  gameCommonUnit->UpdateData();
  SweepResultPanel::Instance()->UpdateSweepStaminaShow();
}

void MidAutumnCanvas::ChangeToNextStage(uint32_t levelID) {
  // m_Stages can hold spare hidden cells, so the first inactive one ends the stages on show.
  auto is_shown = [this](size_t i) { return i < m_Stages.size() && m_Stages[i]->object()->IsActiveSelf(); };
  // With levels 11, 12 and 13 on show, 11 scrolls to 12, and 13, having no successor, scrolls to
  // itself. A level that isn't among the cells moves nothing.
  for (size_t i = 0; is_shown(i); ++i)
    if (m_Stages[i]->m_StageInfo->m_Data->m_uiID == levelID) ChangeToStage(m_Stages[is_shown(i + 1) ? i + 1 : i]);
}

void MidAutumnCanvas::ChangeToStage(MidAutumnStage* cell) {
  const auto list = cell->object()->parent()->Get<LayoutGroup>();
  // The cells may have just been filled, so the layout is worked out now; the sizes read below
  // depend on it.
  list->LayOut();
  const float hidden = list->object()->Size().y - rect->Viewport()->Size().y;
  // Counts the cells before this one by sibling index and gives them all this cell's height, so
  // the rows must be equally tall and nothing else may stand before them in the list.
  const float above = (cell->object()->Size().y + list->Spacing()) * float(cell->object()->SiblingIndex());
  // Turns the distance from the top into a position from 1 (top) to 0 (bottom). With a list of
  // 1000 and a viewport of 400, 600 is hidden; 300 above the cell gives 0.5, and 750 would give
  // -0.25, which is held at 0. A list that fits stays at 1, which also avoids dividing by zero.
  rect->SetVerticalPosition(hidden > 0 ? std::max(0.0f, 1 - above / hidden) : 1);
}

void MidAutumnCanvas::ShowStages(bool show) {
  SetShown(stageRoot, show);
  // The event's type is the index of its decoration; the empty optional selects none while the
  // stages are hidden.
  ShowOne(showPanels, show ? std::optional(size_t(EventTables().curActivityType)) : std::nullopt);
}

void MidAutumnCanvas::HandleCloseBtn() {
  MidAutumnMgr& festival = *MidAutumnMgr::Instance();
  // One button serves both views. Hidden stages mean the achievements have taken their place, so
  // it goes back to the stages; otherwise it closes the whole event.
  stageRoot->IsActiveSelf() ? festival.CloseCanvas() : festival.CloseAchieveCanvas();
}

void MidAutumnCanvas::HandleRuleBtn() { UI_CommonRulePanel::Instance()->Show(eRuleNoteModule(EventTables().ruleID)); }
// Only asks for the ranking; its screen opens when MidAutumnMgr::ShowRank receives the entries.
void MidAutumnCanvas::HandleRankBtn() { EventRequests::ReqActivityRank(); }
void MidAutumnCanvas::HandleAchieveBtn() { MidAutumnMgr::Instance()->ShowAchieveCanvas(); }

void MidAutumnCanvas::HandleShopBtn() { ShopMgr::Instance()->ShowExchangeShop(eShopType::MidAutumn); }

MEMBERS(ActivityItemShow, Component, m_ItemID, icon, numText, InitWithItem, UpdatePanel)
MEMBERS(ActivityShowPanel, Component, shows, m_Type, UpdateItems)
MEMBERS(MidAutumnStage, Component, m_StageInfo, m_StageName, m_CostText, m_CostIcon, m_FightBtn, m_RepeatBtn,
        m_FirstImage, m_RepeatImage, newImage, m_ItemShowList, InitWithCfg, HandleGoBattle, HandleRepeatBtn)
MEMBERS(MidAutumnCanvas, Component, m_BgSprite, m_ChapterImage, scoreImage, m_MeetLevelText, completeText, scoreText,
        chapterTabs, m_Stages, rect, gameCommonUnit, m_AchieveRoot, stageRoot, achieveHint, rankBtn, showPanels,
        upPanel, downPanel, m_Chapter, Refresh, RefreshEgg, RefreshChapterList, RefreshStageList, RefreshHint,
        UpdateCoin, SetCurrentChapter, ChooseChapterID, ChangeToNextStage, ChangeToStage, ShowStages, HandleCloseBtn,
        HandleRuleBtn, HandleRankBtn, HandleAchieveBtn, HandleShopBtn)
