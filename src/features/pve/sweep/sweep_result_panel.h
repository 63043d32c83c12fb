// Sweeps a level once, or as often as its count allows in one request, and plays the awards back, one bar a sweep.
#pragma once

#include "features/pve/sweep/sweep_widgets.h"
#include "tables/levels.h"
#include "ui/owned_screen.h"

class ScrollView;
class Toggle;

enum class Sweeptype { Normal, Tower, TimeLimitTower };

class SweepResultCanvas : public Component {
 public:
  void Hide();
  void ResetCancelClick();
  void ResetOKClick();
  void StartSweepClick();
  void AddStaminaClick();
  void WatchToggleIsOn();

  Live<Object> m_SweepPanel, m_ObjSweepPreviewContainer, m_ObjSweepRewardContainer, m_ObjSweepResetContainer;
  Live<DropPreview> dropPreview;
  Live<Text> m_TextSweepTitle, m_TextSweepStamina, m_TextSweepStaminaExpend, m_TextSweepCount, m_TextSweepTowerKey;
  Live<Toggle> m_ToggleBatch;
  Live<Object> sweepButton;
  Live<Object> normalCountObj, hardCountObj;
  Live<Text> HardCountText;
  Live<Object> StaminaTipObj, StaminaBottomObj, TowerKeyTipObj, TowerKeyBottomObj;
  List<Live<Image>> entryIcons;

  Live<Object> m_RectSweepBaseInfoContainer, m_RectSweepRewardScroll;  // one bar high, or three
  Live<ScrollView> m_ScrollRectReward;
  Live<Object> m_TraSweepRewardContent, m_ObjFxResult;
  List<Live<AdvSweepRewardBar>> m_ListRewardBar;
};

class SweepResultPanel : public SingletonSmart<SweepResultPanel> {
 public:
  void ShowSweepPreviewPanel(uint32_t levelId, bool needChallage, Sweeptype sweepType);
  void ShowSweepRewardPanel(uint32_t levelId, uint32_t sweepCount, const SweepAwards& listAwards);
  void LoadCanvas();
  void DestroyCanvas();

  void OnBtnSweepClick(Object* button);
  void AllowSweep();  // again, after a result or a refusal
  void ShowSweepResetPanel(uint32_t levelId);
  void OnBtnSweepResetClick();

  void UpdateSweepStaminaShow();
  void UpdateSweepCount();
  void UpdateBaseSweepInfo(uint32_t levelId, bool showBigFrame);
  void WatchToggleIsOn();
  void Awake() override;

  OwnedScreen<SweepResultCanvas> rootCanvas{"SweepPanel", [this] { Redraw(); }};
  Sweeptype CurSweepType = Sweeptype::Normal;
  uint32_t m_uiCurSweepLvId = 0;
  RowRef<LevelStaticData> m_CurSweepLvData;
  uint32_t m_uiSweepLeftCount = 0;  // the size of a batch
  bool needChallage = true;         // only with all three stars
  bool isCanSweep = true;           // no sweep is under way or being played back
  bool m_bIsLastSweepMuti = false;  // the frames are tall
  bool m_bSweepCanReset = false;
  Live<Object> SweepObj;  // the sweep button, hidden while a sweep is played back
  size_t m_iCurResultIndex = 0;

 private:
  void Redraw();
  bool CheckBatch(uint32_t count);
  void ShowFace(bool awards);
  Routine PlayBack(SweepAwards awards);
  Routine ScrollTo(Vector2 target);
  void ShowEffect();

  RoutineHandle showResultAsyn;
};
