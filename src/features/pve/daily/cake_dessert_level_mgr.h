// The cake levels: a short ladder, each level opened by a win of the one before, with a few extra rewards a day.
#pragma once

#include "engine/graphic.h"
#include "tables/daily_modes.h"
#include "ui/items/reward_row.h"
#include "ui/owned_screen.h"

class GameCommonUnit;

class CakeDessertLevelUnit : public Component {
 public:
  void Init(RowRef<CakeChallengeData> row, RowRef<CakeChallengeData> previous);
  void OnBattleClick();

  Live<Image> m_DifficultImage, m_img_DifficultTitle;
  Live<Text> nameText, m_tStaminaText, m_tLockText;
  RewardCells m_lAwardItemList;
  Live<Object> m_bBattleBtn, m_goLevelLock;
  bool UnLocked = true;
  uint32_t levelId = 0;
};

class CakeDessertLevelCanvas : public Component {
 public:
  void BackToLastState();
  void RuleClick();

  Live<Text> m_tExtraAwardCountText;
  List<Live<CakeDessertLevelUnit>> m_lCakeDessertUnitList;
  Live<GameCommonUnit> gameCommonUnit;
};

class CakeDessertLevelMgr : public SingletonSmart<CakeDessertLevelMgr> {
 public:
  void Show(bool show);
  void Init();
  void Awake() override;

  OwnedScreen<CakeDessertLevelCanvas> rootCanvas{"CakeLevel", [this] { Init(); }};
};
