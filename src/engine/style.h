// The look that all screens share: colours by name, from content/style.xml, and how large the player wants texts.
#pragma once

#include <string_view>

#include "engine/math.h"

class Style {
 public:
  // "#rrggbb", "#rrggbbaa" or a name of style.xml; throws for anything else.
  static Color ReadColor(std::string_view text);

  static float TextFactor();  // 1 to 1.5
  static void SetTextFactor(float factor);
};
