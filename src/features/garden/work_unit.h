// A slot that stands for one hole of a building, and tells which to whoever handles a click on it.
#pragma once

#include "engine/component.h"
#include "engine/list.h"

namespace Protocol {
enum MillId : int32_t;
}

class WorkUnit : public Component {
 public:
  // The duration is what the choice of a hero shows.
  void Init(Protocol::MillId gardenId, uint32_t uiIndex, uint32_t type = 0, std::string ulDuration = "");
  void WorkReq(uint32_t uiHeroId);
  void CompleteReq();
  void HideAll();

  Protocol::MillId m_gardenId{};
  uint32_t m_uiIndex = 0;  // of the hole, from 1
  uint32_t type = 0;
  std::string time;
  List<Live<Object>> m_List;  // what HideAll hides
};
