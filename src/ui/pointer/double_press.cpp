#include "ui/pointer/double_press.h"

#include "engine/world.h"

namespace {

constexpr double kDoublePress = 0.5;  // seconds

struct LastPress : System {
  void Run(Phase) override {}
  double at = -kDoublePress;
};

}  // namespace

bool IsDoublePress() {
  const double now = World::Current().clock.unscaled_time;
  return now - std::exchange(World::Current().Get<LastPress>().at, now) < kDoublePress;
}
