// The screen and the floor cell of both towers. Each tower's template leaves out the parts that only the other has.
#pragma once

#include "engine/button.h"
#include "engine/graphic.h"
#include "tables/daily_modes.h"
#include "ui/items/reward_row.h"

class ChallengeLines;
class ChestRow;
class GameCommonUnit;
class TowerDragController;
class TowerMgr;

class TowerLevelUnit : public Component {
 public:
  // `id` is the floor's position from 0, which is also the number that it shows.
  void UpdateDate(uint32_t id, const TowerMgr& tower);

  uint32_t TowerLevelIndex = 0;  // the floor, from 1
  RowRef<TowerInfoStateData> towerInfoStateData;
  Live<Text> TowerLevelId;
  RewardCells TowerItemList;
  Live<Object> m_Mask, m_LockImage, m_BossTip, m_LevelComplate;
  Live<Object> FirstWin, RepeatWin, starRow;
  List<Live<Object>> TowerStarList;
};

class TowerLevelCanvas : public Component {
 public:
  void OnFightClick();
  void OnSweepClick();
  void ShowChestDetail(bool show);
  void Jumplevel(bool IsDown);
  void OnTargetChanged();
  void OnClickBack();
  void RuleClick();

  Live<TowerMgr> tower;
  Live<Object> rootObj;
  Live<GameCommonUnit> TopGameCommonUnit;

  Live<TowerDragController> dragController;
  List<Live<TowerLevelUnit>> floorCells;
  Live<Object> TowerUnitEmptyObj;  // holds the map's placeholders
  int32_t UnitIndex = 2;           // how many of them come before the floors
  Live<Object> LastBtn, NextBtn;

  // The selected floor.
  Live<Image> m_LevelBg;
  Live<Text> TextTipsTitle, TextContent, m_tFightStaminaText;
  Live<ChallengeLines> challengeLines;
  Live<Object> m_KeyCost;  // beside the stamina
  List<Live<Text>> m_BuffTips;
  List<Live<Object>> m_BuffTipsBG;
  Live<Button> m_SweepBtn, m_FightBtn;
  Live<Text> m_tRefreshCountDown;

  Live<Object> Star_ChestDetailPanel, Chest_RedPoint;
  List<Live<ChestRow>> TowerChestDetailItemList;
  Live<Text> DetailPanelStarSum;  // what counts for the chests
};
