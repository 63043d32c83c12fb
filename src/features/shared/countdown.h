// The time left until a second of the server's clock, as "HH:MM:SS". Its owner calls Tick in each frame.
#pragma once

#include <cstdint>
#include <initializer_list>

class Text;

struct Countdown {
  void Start(uint64_t end);
  void Stop();
  bool HasTimeLeft() const;  // whether it runs or not
  // Writes the time left into the texts that aren't null. Returns true once, in the frame in which the end is reached;
  // "00:00:00" is never written.
  bool Tick(std::initializer_list<Text*> texts);

  bool isUpdateTime = false;  // the countdown runs
  uint64_t endTime = 0;
};
