// The buildings that make things. The fountain and the laboratory work by themselves; in the kitchen and the hunting
// lodge heroes work on what the player chooses.
#pragma once

#include "engine/graphic.h"
#include "features/garden/garden_item_base.h"

class GardenLevelPanel;
class GardenSlot;

// The screen of a building with up to four places for heroes.
class GardenItemSort : public GardenItemBase {
 public:
  void Init() override;
  void PreShow(bool bShow) override;
  void ShowHeld() override;
  void NoLevelClick();

  Live<Text> gardenitem_txt, yezi;  // the title, and the garden points held
  Live<GardenLevelPanel> levelPanel;
  List<Live<GardenSlot>> items;

 private:
  void ShowSlot(GardenSlot& slot, size_t position);
  void ShowLock(GardenSlot& slot, size_t position);
};

// The screen of a building that works by itself: its work begins whenever the screen finds it idle.
class GardenItemSortNew : public GardenItemBase {
 public:
  void Init() override;
  void PreShow(bool bShow) override;
  void ShowHeld() override;
  void ClickWorkFinishHead(Object* obj) override;
  void OnCollectClick();

  void UpdataBuildingLevelInfo();
  void UpdataWorkInfo();

  Live<Text> gardenitem_txt;
  Live<Text> pointsText, dustText;
  Live<Object> dustObj;  // around its amount
  Live<Image> itembg_img;
  Live<GardenLevelPanel> levelPanel;
  Live<Object> clickarea_obj;
  Live<Object> working_obj, waiting_obj;  // at work, and ready to be collected
  Live<Text> timenumb_txt;
  Live<Object> dust_img, garden_img;  // what it makes
};

class FountainMgr : public SingletonSmart<FountainMgr, GardenItemSortNew> {
 public:
  void Awake() override;
};
class LabMgr : public SingletonSmart<LabMgr, GardenItemSortNew> {
 public:
  void Awake() override;
};
class CookMgr : public SingletonSmart<CookMgr, GardenItemSort> {
 public:
  void Awake() override;
};
class HuntMgr : public SingletonSmart<HuntMgr, GardenItemSort> {
 public:
  void Awake() override;
};
