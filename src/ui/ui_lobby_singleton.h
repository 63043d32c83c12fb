// What the lobby remembers from one screen to the next and across a battle.
#pragma once

#include "foundation/singleton_smart.h"

class UILobbySingleton : public SingletonSmart<UILobbySingleton> {
 public:
  void Awake() override;

  uint32_t CurCompleteLevelId = 0;  // the level that was completed last; the adventure map reads and clears it
};
