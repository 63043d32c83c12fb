// Wins a level again without a battle, one sweep a press: first a preview of the rewards, then each result.
#pragma once

#include "features/pve/sweep/sweep_widgets.h"
#include "tables/levels.h"
#include "ui/owned_screen.h"

class GameCommonUnit;
class HeadIcon;

class SweepNewCanvas : public Component {
 public:
  void SweepClick();
  void CloseClick();
  void StaminaClick();

  List<Live<GameCommonUnit>> m_GameCommonUnitList;
  Live<Object> m_goExpectPanel;
  Live<DropPreview> dropPreview;
  Live<Text> m_tExpendStaminaText;

  Live<Object> m_goResultPanel, m_goResultMainPanel, m_goEffectPanel, m_goSweepAgainBtn;
  RewardCells m_SweepResultItemList;
  Live<Text> m_tChallengeCount;
  Live<Image> m_imgNeedItemIcon;
  Live<HeadIcon> m_HeadIcon;
  Live<Text> m_tPlayerName, m_tPlayerLV, m_tPlayerExp;
  Live<Image> m_Progressbar;  // the fill of the experience bar

  Live<Object> m_goResultItemTip;
  Live<UI_ItemLobbyShowNew> m_TargetItemIcon;
  Live<Text> m_tTargetItemName, m_tCurrentSweepItemCount, m_tTargetItemDistanceText;
};

class SweepNewMgr : public SingletonSmart<SweepNewMgr> {
 public:
  // The target is an item that the player came for, with how many are still wanted; 0 for none.
  void ShowSweepPreviewPanel(uint32_t levelId, bool needChallage, uint32_t TargetItemID, uint32_t TargetItemCount,
                             bool ShowBuyDiamond);
  void Show();
  void DestoryCanvas();
  void SweepClick();
  bool SweepCheck(RowRef<LevelStaticData> level);

  // These do nothing while the screen is closed.
  void InitSweepExpectPanel();
  void ShowSweepRewardPanel(uint32_t levelId, uint32_t sweepCount, const SweepAwards& listAwards);
  void ShowPlayer();  // his progress, and what is left of the level today
  void Awake() override;

  void InitTargetItemArea(const RewardList& items);
  void InitSweepResultPanel(const LevelStaticData& level, const RewardList& rewards);
  static uint32_t GetCurrentLevelMaxExp(uint32_t Lv);

  OwnedScreen<SweepNewCanvas> rootCanvas{"SweepNewPanel", [this] { ShowPlayer(); }};
  uint32_t m_uiLevelID = 0;
  bool m_bNeedChallage = true;  // only with all three stars
  bool m_bBuyDiamond = false;   // a used-up count may be bought back
  bool isCanSweep = true;       // no sweep is under way
  uint32_t m_uiTargetItemID = 0, m_uiTargetItemCount = 0;

 private:
  void HideEffect();
};
