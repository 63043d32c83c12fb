/*
 * Checks that changed settings act at once and outlive the manager that took them, and that some
 * of them wait for a message box. The fixture sets up just a few managers in a bare world, without
 * a lobby. Open makes a new ConfigMgr and shows its canvas, clicks there change a setting, and
 * Answer presses a button of the box that this brings up.
 */
#include "features/settings/config_mgr.h"

#include <gtest/gtest.h>

#include "boot/audio/audio_manager.h"
#include "boot/resources/bundle_res_mgr.h"
#include "driver.h"
#include "engine/preferences.h"
#include "foundation/fps_lock.h"
#include "tables/language.h"
#include "tables/message_boxes.h"
#include "ui/message_box_mgr.h"

namespace {

struct ConfigMgrTest : testing::Test {
  ConfigMgrTest() {
    LangStaticDataSingleton::CreateInstance()->Load();
    MessageBoxStaticDataSingleton::CreateInstance()->Load();
    managers->Add<LoadingCanvasMgr>();
    managers->Add<MessageBoxMgr>();
    managers->Add<FpsLock>();
    managers->Add<BundleResMgr>();
    managers->Add<AudioManager>()->Init();
  }
  ConfigMgr& Open() {
    Object* object = Object::Make("settings", managers);
    ConfigMgr& settings = *object->Add<ConfigMgr>();
    world.Run(0.1f);
    settings.ShowPanel();
    return settings;
  }
  void Answer(bool yes) {
    // Exactly one box must be open, so a setting that asks twice or not at all is noticed here.
    auto boxes = managers->AllBelow<MessageBoxUnit>();
    ASSERT_EQ(boxes.size(), 1u);
    yes ? boxes[0]->OnOKClick() : boxes[0]->OnCancelClick();
  }

  // Declared before managers, since members are built in this order and the objects are made in a
  // world.
  World world;
  Object* managers = Object::Make("managers");
};

TEST_F(ConfigMgrTest, ChoicesTakeEffectAndAreKept) {
  ConfigMgr& settings = Open();
  ConfigCanvas& screen = *settings.rootCanvas.get();
  float loud = AudioManager::Instance()->GetMixerVolume(EMixerGroup::BGM);
  Click(*screen.bgmToggle);
  EXPECT_LT(AudioManager::Instance()->GetMixerVolume(EMixerGroup::BGM), loud);
  Click(*screen.actionShowSkillToggle);
  EXPECT_TRUE(settings.GetBattleShowScrollFirst());

  Click(*screen.AAToggle);
  Answer(false);
  EXPECT_FALSE(screen.AAToggle->IsOn());
  EXPECT_FALSE(settings.GetUseAntiAliasing());
  Click(*screen.AAToggle);
  Answer(true);
  EXPECT_EQ(Screen::Samples(), 2);

  // The first manager and its canvas are destroyed and given time to go, so the new ConfigMgr has
  // to find the choices outside the old one.
  settings.DestroyCanvas();
  Destroy(settings.object());
  world.Run(0.1f);
  ConfigMgr& later = Open();
  EXPECT_FALSE(later.rootCanvas->bgmToggle->IsOn());
  EXPECT_TRUE(later.rootCanvas->seToggle->IsOn());
  EXPECT_TRUE(later.rootCanvas->actionShowSkillToggle->IsOn());
  EXPECT_TRUE(later.rootCanvas->AAToggle->IsOn());
}

TEST_F(ConfigMgrTest, MorePicturesASecondAreConfirmedFirst) {
  ConfigMgr& settings = Open();
  // Going down to 30 asks nothing, while 60 waits for an answer; a refusal leaves both the toggle
  // and the limit at 30.
  Click(*settings.rootCanvas->FPS30Toggle);
  EXPECT_EQ(FpsLock::Instance()->m_iFps, 30);
  Click(*settings.rootCanvas->FPS60Toggle);
  Answer(false);
  EXPECT_TRUE(settings.rootCanvas->FPS30Toggle->IsOn());
  EXPECT_EQ(FpsLock::Instance()->m_iFps, 30);
}

}  // namespace
