// A frame of the field with twelve fighters and running effects, without the battle's screen and without painting.
#include <SDL.h>
#include <benchmark/benchmark.h>

#include "battle/scene/models/hero_model.h"
#include "battle/scene/models/hero_model_mgr.h"
#include "engine/camera.h"
#include "engine/draw.h"
#include "engine/painter.h"
#include "engine/screen.h"
#include "engine/template.h"
#include "engine/world.h"
#include "foundation/scene_tools.h"

namespace {

// The whole field is built before the loop, so only the world's step and the finding of what to
// draw are timed.
void BattleFieldFrame(benchmark::State& state) {
  World world;
  Screen::SetSize(1280, 720);
  Object* eye = Object::Make("eye");
  eye->SetTag("MainCamera");
  eye->SetPosition({0, 1, -10});
  // At 1280 x 720, half a height of 4 gives half a width of about 7.1, so the models from -5.5 to
  // 5.5 stand in view.
  eye->Add<Camera>()->m_halfHeight = 4;
  Object::Make("ids")->Add<GUIDMgr>();
  HeroModelMgr* models = Object::Make("models")->Add<HeroModelMgr>();
  Template::Load("Levels/Meadow")->Make();
  for (int i = 0; i < 12; ++i) {
    Object* model = models->CreateHeroModel({})->object();
    // The first model stands at x -5.5 and z 0, the last at x 5.5 and z 1.
    model->SetPosition({float(i) - 5.5f, 0, float(i % 2)});
    model->SetActive(true);
    Template::Load(i % 2 ? "VFX/Prefabs/Battle/Buff_Poison_Loop" : "VFX/Prefabs/Battle/Buff_Charge_Loop")->Make(model);
  }
  // Two seconds pass untimed, so that the effects are under way when the timing begins.
  world.Run(2);
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 1280, 720, 32, SDL_PIXELFORMAT_XRGB8888);
  SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
  {
    // The block ends the painter's life before the renderer it was given is destroyed.
    Painter painter(renderer);
    DrawWorld(painter);  // makes the textures
    for (auto _ : state) {
      state.PauseTiming();
      // The first round finishes the drawing from before the loop, each later one that of the
      // round before.
      painter.Finish();
      state.ResumeTiming();
      world.Step(1.0f / 60);
      DrawWorld(painter);
    }
  }
  SDL_DestroyRenderer(renderer);
  SDL_FreeSurface(surface);
}
// Has to stay under a millisecond.
BENCHMARK(BattleFieldFrame)->Unit(benchmark::kMillisecond)->Iterations(200);

}  // namespace
