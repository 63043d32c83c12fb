// An outline for the Text on the same object; it overrides the text's own.
#pragma once

#include "engine/component.h"

class Outline : public Component {
 public:
  float Width() const;  // in units of the text

  Color m_color{0, 0, 0, 0.5f};
  Vector2 m_distance{1, -1};  // how far it reaches beyond the letters
};
