// The chests that a day's or a week's matches against other players fill.
#pragma once

#include "features/shared/claim_row.h"
#include "tables/ranked_battles.h"
#include "ui/owned_screen.h"

class UI_PVPBonusBase : public ClaimRow {
 public:
  void UpdateData(RowRef<PVPBonusStaticData> chest);
  void OnGetAwardClick();
  void GetAwardRes();

  RowRef<PVPBonusStaticData> curBonusData;
};

class PVPBonusCanvas : public Component {
 public:
  void Fill(ePVPBonusType type);
  void ClosePanel();

  Live<Text> textTitle;
  Live<Object> bonusItemBase;  // the original of the rows
  ePVPBonusType type{};
};

class UI_PVPBonusMgr : public SingletonSmart<UI_PVPBonusMgr> {
 public:
  void Show(bool showDaily);
  void DestoryCanvas();
  static bool CheckHaveBonus(ePVPBonusType type);  // one can be claimed
  static bool IsBonusHasGet(const PVPBonusStaticData& chest);
  void UpdateBonusTips();  // the red dots in the hub
  void GetPVPAwardRes(uint32_t id);
  void Redraw();  // the chests, each with its button
  void Awake() override;

  OwnedScreen<PVPBonusCanvas> rootCanvas{"PVPBonus", [this] { Redraw(); }};
};
