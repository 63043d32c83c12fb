#include <SDL.h>
#include <benchmark/benchmark.h>

#include "engine/assets.h"
#include "engine/draw.h"
#include "engine/graphic.h"
#include "engine/input.h"
#include "engine/painter.h"
#include "engine/screen.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "engine/world.h"
#include "ui/lists/scroll_list.h"

namespace {

const char* const kScreen = R"(
<screen>
  <page title="Market">
    <list height="fill">
      <card>
        <image name="icon" width="80" height="80"/>
        <column width="fill" spacing="0"><text name="title">A card</text><small name="note">Level 12</small></column>
        <button>Buy</button>
      </card>
    </list>
  </page>
</screen>)";
constexpr uint32_t kEntries = 2000;

// One frame of a list of 2,000 entries in 1920 x 1080 that rolls on by so many units: the step of the world with
// recycling and layout, and the painter's work. Filling the pixels is the graphics card's; only `paints` has the
// processor do that too.
void ScrollLongList(benchmark::State& state, float units, bool paints) {
  World world;
  Screen::SetSize(1920, 1080);
  auto list = Template::Parse(kScreen, "List.xml")->Make()->FirstBelow<ScrollList>();
  std::vector<Ref<Sprite>> pictures;
  for (const std::string& path : Content().Paths())
    if (path.starts_with("UI/Items/") && path.ends_with(".png")) pictures.push_back(Content().Load<Sprite>(path));
  if (pictures.empty()) return state.SkipWithError("there are no pictures of items");
  list->SetSize(kEntries, [&](Object* cell, int32_t index) {
    cell->FindBelow("icon")->Get<Image>()->SetSprite(pictures[size_t(index) % pictures.size()]);
    cell->FindBelow("title")->Get<Text>()->SetText("A card of the number " + std::to_string(index));
    cell->FindBelow("note")->Get<Text>()->SetText("Level " + std::to_string(index % 60) + ", in stock");
  });
  Input::MovePointer({960, 540});
  world.Run(0.1f);
  SDL_Surface* surface =
      SDL_CreateRGBSurfaceWithFormat(0, paints ? 1920 : 1, paints ? 1080 : 1, 32, SDL_PIXELFORMAT_XRGB8888);
  SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
  {
    Painter painter(renderer);
    for (auto _ : state) {
      if (list->rect()->NormalizedPosition().y <= 0) list->MoveToIndex(0);
      list->rect()->SetVelocity({0, units * 60});
      world.Step(1.0f / 60);
      DrawWorld(painter);
      painter.Finish();
      SDL_RenderFlush(renderer);
    }
  }
  SDL_DestroyRenderer(renderer);
  SDL_FreeSurface(surface);
}
BENCHMARK_CAPTURE(ScrollLongList, reading, 20, false)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ScrollLongList, fling, 130, false)->Unit(benchmark::kMillisecond);  // a new cell in each frame
BENCHMARK_CAPTURE(ScrollLongList, painted_in_software, 20, true)->Unit(benchmark::kMillisecond);

}  // namespace
