// Two small components for things that stand on the field.
#pragma once

#include "engine/component.h"

class Timeline;

// Of a trap: how it leaves.
class EntityStateMgr : public Component {
 public:
  void Play_Exit();
  float GetDuration_Exit() const;

  Live<Timeline> m_Exit;
};

class LookAtMainCamera : public Component {
 public:
  void Update() override;
};
