// The size of what the player sees, in pixels. Screen points count from the lower left corner, y upwards. World units
// of interface objects are pixels as well, counted from the middle.
#pragma once

#include "engine/math.h"

class Screen {
 public:
  static int Width();
  static int Height();
  static void SetSize(int width, int height);  // by the window, or by a test
  // The multisampling level for models; 0 for none.
  static int Samples();
  static void SetSamples(int samples);
  static Vector2 ToWorld(Vector2 screen_point);
  static Vector2 ToScreen(Vector2 world_point);
};
