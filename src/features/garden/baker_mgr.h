// The bakery: the player pays for a bake, and the baker does the rest.
#pragma once

#include "engine/graphic.h"
#include "features/garden/garden_item_base.h"

class BakerMgr : public SingletonSmart<BakerMgr, GardenItemBase> {
 public:
  enum class State { work, working, acquire };

  void Init() override;
  void PreShow(bool show) override;
  void ShowHeld() override;
  void ClickWorkFinishHead(Object* obj) override;
  void WorkClick();
  void OnCollectClick();
  void GotoJieziCall();  // an event that the baker tells of
  bool GetFirstEnter();  // greets a role that has never been here on this device
  void Awake() override;

  void ShowToggle(State index);

  Live<Object> acquire_obj, work_obj, working_obj;  // to collect, to start, at work
  Live<Object> meiyu_rest, meiyu_working, meiyu_finish;
  Live<Object> mask_obj;              // the greeting
  Live<Text> work_txt, resttime_txt;  // the price, and the time left
  Live<Text> gardenicon_txt;
};
