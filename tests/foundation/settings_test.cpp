// What the player sets for the device, and what the game makes of it.
#include "engine/preferences.h"
#include "engine/world.h"
#include "foundation/fps_lock.h"
#include "foundation/game_define.h"
#include "foundation/time_controller.h"

namespace {

struct SettingsTest : testing::Test {
  template <class T>
  T* Start() {
    T* manager = Object::Make("manager")->Add<T>();
    // A step of no length lets the component start without any time passing.
    world.Step(0);
    return manager;
  }
  World world;
};

TEST_F(SettingsTest, TheFrameRateHoldsExceptWhileItIsLifted) {
  auto* lock = Start<FpsLock>();
  EXPECT_EQ(world.clock.target_frame_rate, 30);
  lock->SetCustomLimit(60);
  // The lock must undo a change from elsewhere on its next step.
  world.clock.target_frame_rate = 10;
  world.Step(0);
  EXPECT_EQ(world.clock.target_frame_rate, 60);
  lock->SetNoLimit();
  world.Step(0);
  EXPECT_EQ(world.clock.target_frame_rate, -1);
  lock->SetDefault();
  // The default is now the chosen 60, no longer the first 30. It is also stored, so a new lock
  // begins with it.
  EXPECT_EQ(world.clock.target_frame_rate, 60);
  Destroy(lock->object());
  EXPECT_EQ(Start<FpsLock>()->m_iFps, 60);
}

TEST_F(SettingsTest, BulletTimeSlowsTheChosenSpeedAndPasses) {
  auto* time = Start<TimeController>();
  time->SetMultiple(2);
  time->StartBulletTime(0.25f, 0.25f);
  // The slowed speed is 2 * 0.25 = 0.5. The length of 0.25 counts in slowed time, so it takes 0.5
  // real seconds: 0.45 is still within it, 0.55 is past.
  world.Run(0.45f);
  EXPECT_EQ(world.clock.time_scale, 0.5f);
  world.Run(0.1f);
  EXPECT_EQ(world.clock.time_scale, 2);
}

TEST_F(SettingsTest, TheStoredLanguageIsReadWhenItIsOne) {
  Preferences().SetInt("lang", int(eLangType::de));
  EXPECT_EQ(Start<GameDefine>()->CurLangType, eLangType::de);
  // The old instance must go first, or the next one would not take its place. The preference is
  // set before the start because it is read then.
  Destroy(GameDefine::Instance()->object());
  Preferences().SetInt("lang", 9);
  // 9 is no language, so the start falls back to zhCN.
  EXPECT_EQ(Start<GameDefine>()->CurLangType, eLangType::zhCN);
}

TEST_F(SettingsTest, TheStoredQualityIsReadWhenItIsOne) {
  for (auto [stored, read] : {std::pair{1, ScrQuaEnum::middle}, {3, ScrQuaEnum::high}}) {
    Preferences().SetInt("ScreenResolution", stored);
    EXPECT_EQ(Start<GameDefine>()->CurQua, read);
    Destroy(GameDefine::Instance()->object());
  }
}

}  // namespace
