// Counts seconds down in the text of its object: the one countdown of the garden. It has three forms: "3h", "59m" or
// "7s"; a clock, "01:01:01"; or a pattern whose {0} takes the first form.
//
//   time->GetOrAdd<TimeMove>()->StartTimer(left, TimeMove::Clock(), [this] { PreShow(true); });
//
// A start while it counts changes only the seconds, and keeps everything else of the first one. It stops when its
// object is hidden.
#pragma once

#include <functional>

#include "engine/graphic.h"

struct TimeLook {
  bool is_clock = false;
  std::string pattern = "{0}";
  Live<Image> progress{};  // filled up as the full time runs out
  float full_seconds = 0;
};

class TimeMove : public Component {
 public:
  using Finish = std::function<void()>;

  static TimeLook Clock();
  static TimeLook Pattern(std::string text);
  static TimeLook Progress(Image* image, float full_seconds);

  // `finish` is called once it reaches 0, at once if it starts there.
  void StartTimer(int64_t seconds, TimeLook look = {}, Finish finish = nullptr);
  void Stop();  // without the callback
  void OnDisable() override;

  Routine TimeWork(TimeLook look, Finish finish);

  int64_t allSec = 0;  // the seconds left
  bool IsWor = false;  // it counts

 private:
  void Show(const TimeLook& look);

  int64_t m_server_time = 0;  // of the last second that was counted
  RoutineHandle m_count;
};
