// Turns a whole piece of the interface gray and back.
#pragma once

#include "engine/component.h"

class AutoGrayTool : public Component {
 public:
  void AutoGray(bool images, bool texts);

  bool imgGray = false, txtGray = false;
};
