/*
 * Measures a world step of 1/60 second together with taking the changed objects, for 1,000 objects
 * set up before the timing starts: 334 that move, 333 that scale and 333 that turn.
 */
#include <benchmark/benchmark.h>

#include "engine/tween.h"
#include "engine/world.h"

// A frame in which 1,000 objects move, scale and turn.
static void RunningTweens(benchmark::State& state) {
  World world;
  Object* root = Object::Make("root");
  for (int i = 0; i < 1000; ++i) {
    Object* object = Object::Make("object", root);
    if (i % 3 == 0) Tween::Move(object, {100, 50}, 1).Loops(-1, true);
    if (i % 3 == 1) Tween::Scale(object, 2, 0.7f).Ease(Ease::OutBack).Loops(-1, true);
    if (i % 3 == 2) Tween::RotateZ(object, 90, 1.3f).Ease(Ease::InOutSine).Loops(-1, true);
  }
  for (auto _ : state) {
    world.Step(1.0f / 60);
    world.TakeChangedObjects();
  }
}
BENCHMARK(RunningTweens)->Unit(benchmark::kMicrosecond);
