// The part of a model in the scene that the pointer hits. The nearest one below the pointer gets its events, where no
// part of the interface lies in front. It is seen through Camera::Main().
#pragma once

#include "engine/component.h"

class BoxCollider : public Component {
 public:
  void OnEnable() override;
  void OnDisable() override;

  Vector3 m_center, m_size{1, 1, 1};  // in the object's own directions
};
