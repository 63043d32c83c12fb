/*
 * Measures what the pointer adds to a step of the world when very many objects could lie under it.
 */
#include <benchmark/benchmark.h>

#include "engine/canvas.h"
#include "engine/graphic.h"
#include "engine/input.h"
#include "engine/screen.h"

namespace {

// A pointer over a screen of 10,000 objects: at rest, and moving.
void HoverOver10000Objects(benchmark::State& state) {
  World world;
  Object* canvas = Object::Make("canvas");
  canvas->SetRect({.size_delta = {1280, 720}});
  canvas->Add<Canvas>();
  // Each of the 100 rows has 99 cells and counts itself, which makes 10,000 objects.
  for (int i = 0; i < 100; ++i) {
    Object* row = Object::Make("row", canvas);
    row->SetRect({.position = {0, float(i * 7 - 350)}, .size_delta = {1200, 7}});
    for (int k = 0; k < 99; ++k) {
      Object* cell = Object::Make("cell", row);
      cell->SetRect({.position = {float(k * 12 - 600), 0}, .size_delta = {12, 7}});
      cell->Add<Image>();
    }
  }
  Input::MovePointer({640, 360});
  // An untimed step takes the first layout out of the measurement.
  world.Step(0.02f);
  for (auto _ : state) {
    // The argument 1 moves the pointer one unit to the right before each step; 0 leaves it in the
    // middle.
    if (state.range(0)) Input::MovePointer(Input::PointerPosition() + Vector2{1, 0});
    world.Step(0.02f);
    world.TakeChangedObjects();
  }
}
BENCHMARK(HoverOver10000Objects)->ArgName("moving")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

}  // namespace
