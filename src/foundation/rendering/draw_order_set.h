// Puts effects between the layers of the interface: relative to the canvas in which they stand, or to the story
// dialogue.
#pragma once

#include "engine/component.h"

class SortingOrderSet : public Component {
 public:
  void Start() override;

  std::string m_strSortingLayerName = "Default";
  int32_t m_uiCanvasInternalSortingOrder = 1;  // above the canvas around it, or its own canvas above where that was
};

class SortingOrderSet_Dialog : public Component {
 public:
  void Start() override;

  int32_t m_iAddOrder = 0;
};
