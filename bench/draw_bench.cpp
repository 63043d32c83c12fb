/*
 * Measures how fast a still screen is drawn on the processor. The screen is parsed from a text,
 * filled up with copies of its one row and laid out. The world isn't stepped during the timing, so
 * each round draws the same content, and the two cases differ only in what they pass to `Finish`.
 */
#include <SDL.h>
#include <benchmark/benchmark.h>

#include "engine/draw.h"
#include "engine/painter.h"
#include "engine/screen.h"
#include "engine/template.h"
#include "engine/world.h"

namespace {

const char* const kList = R"(
<screen>
  <object class="Image" color="background"/>
  <grid name="list" at="top left" columns="5" width="fill" spacing="8">
    <row name="row" class="Image" color="panel" border="2" borderColor="line" radius="8" padding="8">
      <image width="48" height="48"/>
      <column width="fill" spacing="0"><text text="A hero 英雄"/><small text="Level 12"/></column>
      <button>Buy</button>
    </row>
  </grid>
</screen>)";

// A full screen of 1920 x 1080 in software drawing, of which every pixel is drawn anew or, without a change, none.
void DrawFullScreen(benchmark::State& state, bool changes) {
  World world;
  Screen::SetSize(1920, 1080);
  Object* original = Template::Parse(kList, "List.xml")->Make()->FindBelow("row");
  // With the original this makes 70 rows, which the five columns put in 14 lines.
  for (int i = 1; i < 70; ++i) Copy(*original, original->parent());
  world.Run(0.1f);
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 1920, 1080, 32, SDL_PIXELFORMAT_XRGB8888);
  SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
  {
    Painter painter(renderer);
    for (auto _ : state) {
      DrawWorld(painter);
      painter.Finish(changes);
      // SDL may keep drawing commands in a queue; the flush has them carried out within the timed
      // round.
      SDL_RenderFlush(renderer);
    }
  }
  SDL_DestroyRenderer(renderer);
  SDL_FreeSurface(surface);
}
BENCHMARK_CAPTURE(DrawFullScreen, changed, true)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(DrawFullScreen, unchanged, false)->Unit(benchmark::kMillisecond);

}  // namespace
