/*
 * Compares the unscaled time of a press with that of the last press that counted, which is kept
 * once for the current world.
 */
#include "ui/pointer/double_press.h"

#include "engine/world.h"

namespace {

constexpr double kDoublePress = 0.5;  // seconds

struct LastPress : System {
  void Run(Phase) override {}
  // Lies one full window before zero, so that a press at time 0 already counts.
  double at = -kDoublePress;
};

}  // namespace

bool IsDoublePress() {
  const double now = World::Current().clock.unscaled_time;
  double& last = World::Current().Get<LastPress>().at;
  // A refused press doesn't move the window: of presses at 1.0, 1.3 and 1.6 the first and the last
  // count.
  if (now - last < kDoublePress) return true;
  last = now;
  return false;
}
