/*
 * Lists an item's levels with their cost and difficulty, and starts a fight from a row. The panel
 * turns the item's level IDs into table rows and hands one to each cell, which keeps it for its
 * own button.
 */
#include "features/pve/sweep/skip_level_panel.h"

#include "features/pve/level_progress.h"
#include "features/shared/prepare_fight.h"
#include "foundation/language_text.h"
#include "tables/levels.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/loading_canvas_mgr.h"

void SkipLevelData::UpdateData(RowRef<LevelStaticData> lsd) {
  currentLSD = lsd;
  // Decides which of the two buttons shows, so a level that isn't reached offers no way into the
  // fight.
  const bool is_open = IsLevelReached(lsd->m_uiID);
  SetShown(okBtn, is_open);
  SetShown(notOpenBtn, !is_open);
  SetText(levelCost, Format("-{0}", lsd->m_uiStamina));
  SetText(levelName, lsd->m_strName);
  SetText(levelDiffculty, LanguageText(lsd->m_uiDifficulty != 0 ? "hardmode" : "normalmode"));
}

// Relies on the row stored by UpdateData, so a cell has to be filled before it can be pressed.
void SkipLevelData::OnLevelClick() { PrepareFight({.level = currentLSD->m_uiID, .offers_editors = false}); }

void SkipLevelPanel::Awake() { SetInstance(this, false); }

void SkipLevelPanel::UpdateData(RowRef<ItemStaticData> isd) {
  List<RowRef<LevelStaticData>> levels;
  // IDs without a table row are dropped before the cells are counted: four IDs with one unknown
  // give three cells and no gap. If none is known, the empty text shows.
  for (uint32_t id : isd->m_LevelIDList)
    if (auto level = LevelRow(id)) levels.push_back(level);
  FillCells(skipLevelDataList, levels.size(), [&](SkipLevelData& row, size_t i) { row.UpdateData(levels[i]); });
  SetShown(emptyText, levels.empty());
}

void SkipLevelPanel::OnCloseClick() { LoadingCanvasMgr::Instance()->DestroyCanvas(object(), true); }

MEMBERS(SkipLevelData, Component, levelCost, levelName, levelDiffculty, okBtn, notOpenBtn, currentLSD, UpdateData,
        OnLevelClick)
MEMBERS(SkipLevelPanel, Component, skipLevelDataList, emptyText, UpdateData, OnCloseClick, Awake)
