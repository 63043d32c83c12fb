// What the buildings have in common: work begins in a hole, is speeded up and collected; holes and levels are bought.
// The server's answers change the garden's state before they reach a building, which then only draws it.
#pragma once

#include "features/garden/garden_room.h"

namespace Protocol {
enum MillId : int32_t;
struct MillItem;
}  // namespace Protocol

class SelectHeroUIBase;
struct GardenEventData;

class GardenItemBase : public GardenRoom {
 public:
  // `obj` lies on or below a WorkUnit, which tells the hole.
  void WorkStartClick(Object* obj);
  void WorkAccelerClick(Object* obj);
  virtual void ClickWorkFinishHead(Object* obj);

  void UnLockClick();
  void UnLockSort();
  void LevelUpClick();
  void FinishLevelClick();
  virtual void OnWorkRes();  // work has begun

  Protocol::MillId millid{};
  Live<SelectHeroUIBase> selectUI;  // null where no hero works

 protected:
  const GardenEventData& info() const;
  Ref<Protocol::MillItem> netInfo() const;
  std::string WorkTimeNow() const;  // of one work at the building's level

 private:
  void OfferHole(int32_t box);
};
