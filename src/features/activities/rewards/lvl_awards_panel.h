// The rewards for reaching a level, each claimed once.
#pragma once

#include "features/activities/activity_panel.h"
#include "features/shared/claim_row.h"

struct LevelUpBonusInfoStaticData;

class LvlAwardItem : public ClaimRow {
 public:
  void GotChangeUI(const LevelUpBonusInfoStaticData& data);
  void ClickGetBtn();

  uint32_t index = 0;
};

class LvlAwardsCanvas : public Component {
 public:
  void LoadUI();

  Live<Text> txtLv;
  Live<Object> objLvlItem;  // the original of the rows
};

class LvlAwardsPanel : public ActivityPanel<LvlAwardsPanel> {
 public:
  void Show();
  void DestroyCanvas();
  void AwardGetRes();

  OwnedScreen<LvlAwardsCanvas> rootCanvas{"LvlAwards", [this] { rootCanvas->LoadUI(); }};
};
