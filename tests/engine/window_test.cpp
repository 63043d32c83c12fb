/*
 * Drives a real Window with SDL's dummy video driver, so no display is needed. In the first test a
 * component of the loaded scene pushes mouse events into SDL's queue; the button under them calls
 * Answer, which counts the click and asks to quit, and that ends RunFrames. The second test asks
 * for other window sizes.
 */
#include "engine/window.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "driver.h"
#include "engine/scene.h"

// What the operating system would report; a window that nobody sees takes it.
struct Hand : Component {
  void Start() override { Invoke(&Hand::Click, 0); }
  void Click() {
    Vector2 middle = MiddleOf(*World::Current().Find("screen/target"));
    for (uint32_t type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
      // SDL counts y from the top and the middle is measured from the bottom, hence the
      // subtraction.
      SDL_Event event{
          .button = {
              .type = type, .button = SDL_BUTTON_LEFT, .x = int(middle.x), .y = Screen::Height() - int(middle.y)}};
      SDL_PushEvent(&event);
    }
  }
  void Answer() {
    ++clicks;
    SDL_Event event{.type = SDL_QUIT};
    SDL_PushEvent(&event);
  }
  // Static, because the scene makes the Hand and the test holds no pointer to it.
  static inline int clicks = 0;
};
MEMBERS(Hand, Component, Click, Answer)

TEST(Window, AClickReachesItsButtonAndTheWindowCloses) {
  // Must be set before the Window is made, as SDL picks its driver when video starts.
  SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
  World world;
  world.clock.target_frame_rate = 10000;
  Window window("test", 900, 600);
  EXPECT_EQ(Screen::Width(), 900);
  world.Get<Scenes>().Load(Template::Parse(R"(
    <scene><screen name="screen" class="Hand"><button name="target" click="Answer">Press</button></screen></scene>)",
                                           "Window.xml"));
  RunFrames(&window);
  EXPECT_EQ(Hand::clicks, 1);
}

TEST(Window, TakesAnotherSizeAsFarAsTheDisplayHasRoom) {
  SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
  World world;
  Window window("test", 900, 600);
  ResizeWindow(800, 450);
  window.Draw();
  EXPECT_EQ(Screen::Width(), 800);
  ResizeWindow(16000, 9000);
  window.Draw();
  EXPECT_LT(Screen::Width(), 16000);
  // A size that is cut down keeps its shape of 16 to 9, within a pixel of rounding.
  EXPECT_NEAR(Screen::Width() * 9 / 16, Screen::Height(), 1);
}
