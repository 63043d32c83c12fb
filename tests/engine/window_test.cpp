#include "engine/window.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "driver.h"
#include "engine/control.h"
#include "engine/scene.h"
#include "engine/start_screen.h"

namespace {

// What the operating system would report; a window that nobody sees takes it.
struct Hand : Component {
  void Start() override { Invoke(&Hand::Click, 0); }
  void Click() {
    auto* screen = World::Current().Find("start")->Get<StartScreen>();
    Vector2 middle = MiddleOf(*screen->object()->FirstBelow<Control>()->object());
    for (uint32_t type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
      SDL_Event event{
          .button = {
              .type = type, .button = SDL_BUTTON_LEFT, .x = int(middle.x), .y = Screen::Height() - int(middle.y)}};
      SDL_PushEvent(&event);
    }
    Invoke(&Hand::Leave, 0);
  }
  void Leave() {
    SDL_Event event{.type = SDL_QUIT};
    SDL_PushEvent(&event);
  }
};
MEMBERS(Hand, Component, Click, Leave)

TEST(Window, TheStartScreenAnswersAClickAndTheWindowCloses) {
  SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
  World world;
  world.clock.target_frame_rate = 10000;
  Window window("test", 900, 600);
  EXPECT_EQ(Screen::Width(), 900);
  world.Get<Scenes>().Load("Start");
  world.Run(0.1f);
  Object::Make("hand")->Add<Hand>();
  RunFrames(&window);
  EXPECT_EQ(world.Find("start")->Get<StartScreen>()->answerText->text(), "It works.");
}

}  // namespace
