// Sizes a picture so that it covers its parent without being distorted; a Mask on the parent cuts off the rest.
#pragma once

#include "engine/component.h"

class CoverParent : public Component {
 public:
  void LateUpdate() override;
};
