// The game's time. Whoever steps the World hands in how much real time has passed; nothing else reads a clock.
#pragma once

#include <cstdint>

struct Clock {
  double time = 0;           // game time in seconds, follows the time scale
  double unscaled_time = 0;  // the same without it
  double skipped = 0;        // real time that was dropped because a frame took too long
  float delta = 0;           // game time of this frame
  float unscaled_delta = 0;
  float time_scale = 1;
  int target_frame_rate = 60;
  uint64_t frame = 0;
};
