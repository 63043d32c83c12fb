// The expeditions: one place for each destination, which opens at a level of the player's.
#pragma once

#include "engine/graphic.h"
#include "features/garden/garden_item_base.h"

class GardenSlot;

class ExpMgr : public SingletonSmart<ExpMgr, GardenItemBase> {
 public:
  void Init() override;
  void PreShow(bool bShow) override;
  void ShowHeld() override;
  void OnWorkRes() override;
  void Awake() override;

  Live<Text> _PrejectName;
  List<Live<GardenSlot>> items;

 private:
  void ShowSlot(GardenSlot& slot, size_t position);
};
