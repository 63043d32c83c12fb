/*
 * Checks when a scene fade asks for its scene, and that a back button answers one tap a frame. The
 * scene does not exist, so the logged complaint naming it marks the moment of loading.
 */
#include "ui/scene_fade.h"

#include <gtest/gtest.h>

#include "driver.h"
#include "engine/world.h"
#include "log_catcher.h"
#include "ui/back_button_state_mgr.h"

namespace {

TEST(SceneFade, LoadsTheSceneBeforeOrAfterItFadesOut) {
  for (auto [type, seconds] :
       {std::pair{FadeType::LoadNextLevelThenFadeOut, 2.0f}, std::pair{FadeType::FadeOutThenLoadNextLevel, 4.0f}}) {
    LogCatcher log;
    World world;
    auto* fade = Object::Make("fade")->Add<SwitchSceneTextureFadeSingleton>();
    fade->StartSplash("NoSuchScene", nullptr, 0.5f, 1, 1, type, Positioning::Centered);
    // Silence until 0.1 seconds before the expected time and a message by 0.2 after it pin the
    // load down.
    world.Run(seconds - 0.1f);
    EXPECT_EQ(log.Take(), "");
    world.Run(0.3f);
    EXPECT_NE(log.Take().find("NoSuchScene"), std::string::npos);
    world.Run(3);
    EXPECT_EQ(log.Take(), "") << "once";
    EXPECT_EQ(fade->m_FadeStatus, FadeStatus::Paused);
  }
}

TEST(BackButton, TakesOneTapAFrame) {
  World world;
  Object* area = MakeArea("back", MakeCanvas(), {}, {200, 100});
  auto* button = area->Add<Button>();
  area->Add<BackButtonStateMgr>()->backButton = button;
  int taps = 0;
  button->m_click.Add(button, [&] {
    ++taps;
    // Hides the area on the first tap only, so the two later taps meet an active button.
    area->SetActive(taps != 1);
  });
  Click(*area);
  area->SetActive(true);
  Move(MiddleOf(*area));
  for (int tap = 0; tap < 2; ++tap) {
    Input::PressPointer();
    Input::ReleasePointer();
  }
  Frame();
  EXPECT_EQ(taps, 2);
}

}  // namespace
