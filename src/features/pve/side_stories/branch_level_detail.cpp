/*
 * Fills the list of levels under a side story's point, along with the star bar and the star
 * chests. SetLevelDetail stores which point and level are wanted, turns the cells to their drops
 * and hands over to ShowLevels, which picks the rows and lets each cell draw itself. The cells'
 * play and sweep buttons run their checks first, then have the panel remember its place before
 * they leave for the fight or the sweep.
 */
#include "features/pve/side_stories/branch_level_detail.h"

#include "account/account_data.h"
#include "engine/layout.h"
#include "features/pve/chests.h"
#include "features/pve/daily_count.h"
#include "features/pve/level_progress.h"
#include "features/pve/level_widgets.h"
#include "features/pve/side_stories/branch_level_panel.h"
#include "features/pve/side_stories/branch_line_mgr.h"
#include "features/pve/sweep/sweep_new_mgr.h"
#include "features/shared/prepare_fight.h"
#include "foundation/language_text.h"
#include "tables/levels.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/items/item_cell.h"

namespace {

// Used both for a level itself and for the one before it, so that the mask and follows_closed
// agree on what closed means.
bool IsStoryLevelClosed(uint32_t level, LevelBookType type) {
  return type == LevelBookType::notopen || !IsLevelReached(level);
}

}  // namespace

// The row must not be null; ShowLevels leaves out ids without one. An open level not yet won shows
// the new mark, and its stars stay hidden until it is won.
void BranchLevelItem::Init(RowRef<LevelStaticData> row, LevelBookType type, bool follows_closed) {
  levelData = row;
  const uint32_t id = row->m_uiID;
  const bool is_won = IsLevelWon(id), is_closed = IsStoryLevelClosed(id, type);
  const bool has_stars = type != LevelBookType::onlyone, has_all_stars = LevelStars(id) == kStarsOfALevel;
  SetText(txt_levelName, row->m_strName);
  SetText(txt_levelTakeNum, Format("×{0}", row->m_uiStamina));
  SetShown(txt_levelCount, row->m_uiDailyCount != 0);
  SetText(txt_levelCount,
          LanguageText("BranchLevel_Text2") + Format(":{0}/{1}", FightsLeft(*row), row->m_uiDailyCount));
  SetShown(img_video, row->m_uiStartDialogId != 0 || row->m_uiWinDialogId != 0);
  SetShown(img_new, !is_won && !is_closed);
  SetShown(obj_stars, has_stars && (is_won || is_closed));
  ShowLevelStars(stars, id);

  SetShown(img_mask, is_closed);
  SetShown(txt_mask, is_closed && !follows_closed);
  // A level that is closed although it was reached must be of type notopen, so the first text
  // tells of that case and the second of a level not yet reached.
  SetText(txt_mask, LanguageText(IsLevelReached(id) ? "ScriptText332" : "ScriptText333"));
  // The keys would reach a button below the mask.
  SetShown(btn_play, !is_closed && !has_all_stars);
  // A level with all its stars swaps the plain play button for this one and the sweep button, so
  // the two play buttons never show together.
  SetShown(btn_ThreeStar_play, !is_closed && has_all_stars);
  SetShown(btn_ThreeStar_sweep, !is_closed && has_all_stars);
  ShowItemIcon(btn_ThreeStar_sweep_Icon, row->m_uiNeedItem);

  ShowRewards(dropCells, DropItems(NextDropOf(*row)), {.counts = false});
  achievinfo->Show(*row);
  // Follows the side that is turned up, so filling a cell again doesn't turn it back. ShowDrops
  // leaves this button to Init.
  SetShown(btn_award, has_stars && dropinfo->IsActiveSelf());
}

void BranchLevelItem::ShowDrops() {
  SetShown(dropinfo, true);
  SetShown(achievinfo, false);
  SetShown(btn_level, false);
}

// Flips all four parts at once, which works because the award button goes with the drops and the
// level button with the challenges. A second click restores the first side.
void BranchLevelItem::switch_Onclick() {
  for (Object* part : {btn_award.get(), btn_level.get(), dropinfo.get(), achievinfo->object()})
    part->SetActive(!part->IsActiveSelf());
}

void BranchLevelItem::play_Onclick() {
  if (!CheckStoryLevel(levelData->m_uiOpenLv) || !CheckFightsLeft(*levelData)) return;
  // The cell must sit below a BranchLevelPanel, as the result is used without a test.
  object()->FindAbove<BranchLevelPanel>()->RememberPlace();
  PrepareFight({.level = levelData->m_uiID});
}

void BranchLevelItem::sweep_click() {
  if (!SweepCheck()) return;
  object()->FindAbove<BranchLevelPanel>()->RememberPlace();
  SweepNewMgr::Instance()->ShowSweepPreviewPanel(levelData->m_uiID, true, 0, 0, true);
}

// Stops at the first check that fails, so the count is looked at only once the role's level and
// the sweep item have passed.
bool BranchLevelItem::SweepCheck() {
  return CheckStoryLevel(levelData->m_uiOpenLv) && CheckSweepItem(*levelData, "ClientLang_64") &&
         CheckCountOrOfferReset(*levelData);
}

void BranchLevelPanel::SetLevelDetail(uint32_t pointID, int32_t offsetIndex, int32_t index) {
  m_uiPointID = pointID;
  m_iOffsetIndex = offsetIndex;
  m_iIndex = index;
  auto point = FindPoint(pointID);
  if (!point) return;
  SetShown(LevelInfoPanel, true);
  SetText(txt_title, LanguageText(point->m_strPointName));
  Object& list = *levelGrid->object();
  // Scrolls by whole cells and keeps x: offset 2 with cells 100 high and a spacing of 10 gives y =
  // 220.
  list.SetAnchoredPosition(
      {list.AnchoredPosition().x, float(offsetIndex) * (levelGrid->m_cellHeight + levelGrid->Spacing())});
  // Has to come before ShowLevels, since Init reads which side is up to decide on the award
  // button.
  for (auto& cell : levelItem) cell->ShowDrops();
  ShowLevels(*point);
}

// A negative m_iIndex lists all levels of the point, any other only the level at that position.
// The position counts in the point's own list, so skipped ids don't shift the types.
void BranchLevelPanel::ShowLevels(const SideStoryLevelData& point) {
  List<std::pair<RowRef<LevelStaticData>, LevelBookType>> levels;
  for (size_t i = 0; i < point.m_listLevelIDSet.size(); ++i)
    if (auto level = LevelRow(point.m_listLevelIDSet[i]); level && (m_iIndex < 0 || size_t(m_iIndex) == i))
      levels.emplace_back(level, TypeOfLevel(point, i));
  // Compares with the level listed just before: of three closed levels in a row, the first gives
  // its reason and the other two show only the mask. A level listed alone always gives its reason.
  FillCells(levelItem, levels.size(), [&](BranchLevelItem& cell, size_t i) {
    cell.Init(levels[i].first, levels[i].second,
              i > 0 && IsStoryLevelClosed(levels[i - 1].first->m_uiID, levels[i - 1].second));
  });

  // The first listed level decides which sweep item the panel shows; with no levels the id is 0
  // and the display is hidden.
  const uint32_t sweep_item = levels.empty() ? 0 : levels.front().first->m_uiNeedItem;
  SetShown(m_goNeedItem, sweep_item != 0);
  ShowItemIcon(m_imgNeedItemImage, sweep_item);
  SetText(m_tNeedItemCount, ToText(Player().GetItemCount(sweep_item)));
  ShowStarBar(point);
}

void BranchLevelPanel::ShowStarBar(const SideStoryLevelData& point) {
  const KeyValueer stars = StarsOfPoint(point);
  SetShown(img_bottom, point.m_uiPointType != PointType::battle);
  SetText(txt_num, stars.ToString());
  // 7 stars of 10 fill the bar to 0.7. A point without stars gives 0 instead of a division by
  // zero, and the fill never passes 1.
  slider_bottom->SetFill(stars.value != 0 ? std::min(1.0f, float(stars.key) / float(stars.value)) : 0);
}

void BranchLevelPanel::award_Onlick() {
  auto point = FindPoint(m_uiPointID);
  if (!point) return;
  SetShown(StarAwardPanel, true);
  SetAward(m_uiPointID, StarsOfPoint(*point).key);
}

// An unknown point gives an empty list, and bonus ids without a table row are left out.
void BranchLevelPanel::SetAward(uint32_t pointID, uint32_t totalStar) {
  CurPointID = pointID;
  CurTotalStar = totalStar;
  List<RowRef<AchievementData>> chests;
  if (auto point = FindPoint(pointID))
    for (uint32_t id : point->m_listStarBonus)
      if (auto chest = AchievementStaticDataSingleton::Instance()->GetStaticData(id)) chests.push_back(chest);
  FillCells(list_Awards, chests.size(), [&](ChestRow& row, size_t i) { row.Init(chests[i], totalStar); });
}

MEMBERS(BranchLevelItem, Component, levelData, txt_levelName, txt_levelTakeNum, txt_levelCount, txt_mask, img_mask,
        img_video, img_new, obj_stars, stars, btn_play, btn_ThreeStar_play, btn_ThreeStar_sweep,
        btn_ThreeStar_sweep_Icon, dropinfo, btn_award, btn_level, dropCells, achievinfo, Init, switch_Onclick,
        play_Onclick, sweep_click, SweepCheck)
