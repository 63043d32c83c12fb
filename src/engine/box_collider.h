// The box of a model that pointer rays hit, seen through Camera::Main(). The nearest box under the pointer gets the
// events unless the interface covers it.
#pragma once

#include "engine/component.h"

class BoxCollider : public Component {
 public:
  void OnEnable() override;
  void OnDisable() override;

  Vector3 m_center, m_size{1, 1, 1};  // in local space
};
