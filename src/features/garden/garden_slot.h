// A place where heroes work, on the screen of a building. Templates write it as <gardenSlot>.
#pragma once

#include <functional>

#include "engine/graphic.h"
#include "features/garden/garden_state.h"
#include "features/garden/work_unit.h"

class GardenSlot : public WorkUnit {
 public:
  // Call Init first. `redraw` runs when the work is done.
  void ShowWork(WorkState state, const Protocol::MillHole& hole, std::function<void()> redraw);
  void ShowLock(std::string_view text, std::function<void()> click = nullptr);

  void OnStartClick();
  void OnSpeedUpClick();
  void OnCollectClick();
  void OnLockClick();

  Live<Image> picture;  // of the work, or of the building while it is free
  Live<Image> finHero;  // the hero at work
  Live<Text> timeText;
  Live<Text> startText, lockText;
  Live<Object> Hope, Hoping, Finish, Lock;  // free, at work, done, not open yet

 private:
  std::function<void()> m_lockClick;
};
