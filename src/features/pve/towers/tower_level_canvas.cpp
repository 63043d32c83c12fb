/*
 * Draws one floor of a tower and passes the screen's buttons on to the tower manager or the map. A
 * cell works out its state from the player's highest floor and from whether the tower repeats its
 * floors; the manager calls it for each floor on a redraw, and later reads the floor number stored
 * in the cell to know what is selected.
 */
#include "features/pve/towers/tower_level_canvas.h"

#include "engine/format.h"
#include "features/pve/chests.h"
#include "features/pve/level_widgets.h"
#include "features/pve/towers/tower_drag_controller.h"
#include "features/pve/towers/tower_mgrs.h"
#include "features/rules/common_rule_panel.h"
#include "lobby/currency/game_common_unit.h"
#include "tables/currencies.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"

namespace {

// The first bonus names a currency, which has to be translated to its item; the other two are
// passed on as they are.
RewardList FirstRewardsOf(const TowerInfoStateData& floor) {
  Gains list;
  if (auto currency = CurrencyStaticDataSingleton::Instance()->GetStaticData(floor.m_uiBonus1))
    list.Preview(currency->m_uiItemID, floor.m_uiBonus1num);
  return list.Preview(floor.m_uiBonus2, floor.m_uiBonus2num).Preview(floor.m_uiBonus3, floor.m_uiBonus3num).Rewards();
}

}  // namespace

void TowerLevelUnit::UpdateDate(uint32_t id, const TowerMgr& tower) {
  TowerLevelIndex = id + 1;
  towerInfoStateData = TowerInfoDataSingleton::Instance()->GetStaticData(TowerLevelIndex);
  // The highest floor is a count of cleared floors: at 5, positions 0 to 4 are cleared, 5 is open
  // and 6 onwards locked.
  const bool is_locked = id > HighestTowerFloor(), is_cleared = id < HighestTowerFloor();
  const bool is_repeat = is_cleared && tower.RepeatsFloors();
  SetText(TowerLevelId, ToText(id));
  // A cleared floor is covered only in a tower that doesn't let it be played again.
  SetShown(m_Mask, is_locked || (is_cleared && !is_repeat));
  SetShown(m_LockImage, is_locked);
  SetShown(m_LevelComplate, is_cleared);
  SetShown(starRow, tower.RepeatsFloors());
  SetShown(FirstWin, !is_repeat);
  SetShown(RepeatWin, is_repeat);
  // Clears the cells, so that no rewards from an earlier fill remain.
  if (!towerInfoStateData) return ShowRewards(TowerItemList, {});
  const TowerInfoStateData& floor = *towerInfoStateData;
  SetShown(m_BossTip, floor.m_uiIsBoss != 0);
  ShowLevelStars(TowerStarList, floor.m_uiLevelID);
  ShowRewards(TowerItemList, is_repeat ? RewardsOf(floor.m_uiRepeatDisplay) : FirstRewardsOf(floor));
}

void TowerLevelCanvas::OnFightClick() { tower->OnFightClick(); }
void TowerLevelCanvas::OnSweepClick() { tower->OnSweepClick(); }
void TowerLevelCanvas::Jumplevel(bool IsDown) { dragController->JumpLevel(IsDown); }
void TowerLevelCanvas::OnTargetChanged() { tower->SelectTargetFloor(); }
void TowerLevelCanvas::OnClickBack() { tower->DestroyCanvas(); }
void TowerLevelCanvas::RuleClick() { UI_CommonRulePanel::Instance()->Show(eRuleNoteModule::Tower); }

// The list is filled on opening; while it stays open, TowerMgr::Redraw keeps it current.
void TowerLevelCanvas::ShowChestDetail(bool show) {
  SetShown(Star_ChestDetailPanel, show);
  if (show) tower->InitChestDetail();
}

MEMBERS(TowerLevelUnit, Component, TowerLevelIndex, towerInfoStateData, TowerLevelId, TowerItemList, m_Mask,
        m_LockImage, m_BossTip, m_LevelComplate, FirstWin, RepeatWin, starRow, TowerStarList, UpdateDate)
MEMBERS(TowerLevelCanvas, Component, tower, rootObj, TopGameCommonUnit, dragController, floorCells, TowerUnitEmptyObj,
        UnitIndex, LastBtn, NextBtn, m_LevelBg, TextTipsTitle, TextContent, m_tFightStaminaText, challengeLines,
        m_KeyCost, m_BuffTips, m_BuffTipsBG, m_SweepBtn, m_FightBtn, m_tRefreshCountDown, Star_ChestDetailPanel,
        Chest_RedPoint, TowerChestDetailItemList, DetailPanelStarSum, OnFightClick, OnSweepClick, ShowChestDetail,
        Jumplevel, OnTargetChanged, OnClickBack, RuleClick)
