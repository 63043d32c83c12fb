// The shop's screen.
#pragma once

#include "engine/component.h"

class ShopCanvas : public Component {
 public:
  void OnExitClick();
};
