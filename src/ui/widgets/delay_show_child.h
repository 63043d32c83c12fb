// Shows the children of its object a while after the object itself.
#pragma once

#include "engine/component.h"

class DelayShowChild : public Component {
 public:
  void OnEnable() override;

  float m_fDelay = 1;  // seconds

 private:
  void ShowChildren();
  void SetChildrenShown(bool shown);
};
