// The mine: a set of offers, and workers who can be put on as many of them as the player has taken on. The offers can
// be drawn anew for diamonds, so many times a day.
#pragma once

#include "engine/graphic.h"
#include "features/garden/garden_item_base.h"
#include "features/garden/work_unit.h"

namespace Protocol {
struct MillHole;
}

class GardenLevelPanel;

class MineOffer : public WorkUnit {
 public:
  void Show(const Protocol::MillHole& hole);
  void OnChooseClick();
  void OnSpeedUpClick();
  void OnCollectClick();

  Live<Image> Bg, heroHead;
  Live<Text> EndTime;
  Live<Object> WordInfo, Finish;  // around the hero at work, and the button that collects
  Live<Object> GardenMineWait, GardenMineInPro, GardenMineFinish;
};

class MineMgr : public SingletonSmart<MineMgr, GardenItemBase> {
 public:
  void Init() override;
  void PreShow(bool bShow) override;
  void ShowHeld() override;
  void SelectHeroC(Object* obj);
  void OnRefreshClick();
  void ShowRecharge();
  void Awake() override;

  List<Live<MineOffer>> holes;
  Live<GardenLevelPanel> levelPanel;
  Live<Image> LeftBg;
  Live<Text> _Diamond, _Yezi;
  Live<Text> _CurvsAll;   // busy workers of all
  Live<Text> _RefshText;  // the price of new offers

 private:
  int32_t RefreshPrice() const;  // 0 once the day's are used up
  bool CanRefresh() const;
};
