// The hub's page of the ladder.
#pragma once

#include "engine/component.h"

class PVPRankCanvas : public Component {
 public:
  void Init();
  void OnRankMatckClick();
  void OnBackClick();
};
