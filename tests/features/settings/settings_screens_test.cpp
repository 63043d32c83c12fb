/*
 * Drives the settings screen in the running game, together with the help, lists and boxes that
 * open above it. Stored preferences are wiped before the lobby is entered, so the tests begin with
 * the defaults. Open then shows the settings, runs a frame and returns their canvas. What is
 * watched most is which layer takes a click or a key.
 */
#include "battle/logic/battle_logic_static.h"
#include "engine/preferences.h"
#include "features/settings/config_mgr.h"
#include "features/settings/quality_mgr.h"
#include "foundation/fps_lock.h"
#include "foundation/game_define.h"
#include "foundation/language_text.h"
#include "playing.h"

namespace {

struct SettingsScreens : Playing {
  void SetUp() override {
    Preferences().DeleteAll();
    ASSERT_TRUE(EnterLobby());
  }
  ConfigCanvas& Open() {
    ConfigMgr::Instance()->ShowPanel();
    Frame();
    return *Visible<ConfigCanvas>();
  }
};

TEST_F(SettingsScreens, TheQualityIsExplainedAboveTheSettings) {
  ConfigCanvas& settings = Open();
  EXPECT_EQ(settings.picQuality->Value(), 1);
  EXPECT_FALSE(Preferences().Has("ScreenResolution")) << "showing a choice is no choice";
  TakePictures("settings");

  const int order = LoadingCanvasMgr::Instance()->GetCanvasOrder();
  // Two presses must open one screen: the single click below has to close it and bring the canvas
  // order back to the value noted above.
  settings.OnQualityHelpClick();
  settings.OnQualityHelpClick();
  QualityCanvas* screen = Visible<QualityCanvas>();
  EXPECT_TRUE(screen->rightHighLight_obj->IsActive());
  EXPECT_EQ(screen->right_text->text(), LanguageText("GraphicQualityN2"));
  TakePictures("quality");
  // The help lies over the toggle, so this click closes the help and the toggle stays on.
  Click(*settings.bgmToggle);
  EXPECT_FALSE(Visible<QualityCanvas>());
  EXPECT_TRUE(settings.bgmToggle->IsOn());
  EXPECT_EQ(LoadingCanvasMgr::Instance()->GetCanvasOrder(), order);

  // Entry 0 of the list is stored as 1, so the kept number isn't the entry's index.
  settings.picQuality->SetValue(0);
  EXPECT_EQ(Preferences().GetInt("ScreenResolution"), 1);
  settings.OnQualityHelpClick();
  screen = Visible<QualityCanvas>();
  EXPECT_TRUE(screen->leftHighLight_obj->IsActive());
  EXPECT_FALSE(screen->rightHighLight_obj->IsActive());
  EXPECT_EQ(screen->left_text->text(), LanguageText("GraphicQualityL"));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(SettingsScreens, EscapeClosesOneThingAtATimeAndThenAsksToLeave) {
  ConfigCanvas& settings = Open();
  // Each of these opens one thing above the settings. A single Escape must take away just that,
  // with the settings still visible and no box left.
  const std::function<void()> openers[] = {[&] { Click(*settings.picQuality); }, [&] { Click(*settings.AAToggle); },
                                           [&] { settings.OnQualityHelpClick(); },
                                           [&] { settings.OnContractGMClick(); }};
  for (const auto& open : openers) {
    open();
    Frame();
    Press(Key::Escape);
    ASSERT_TRUE(Visible<ConfigCanvas>());
    EXPECT_EQ(BoxText(), "");
  }
  EXPECT_FALSE(settings.AAToggle->IsOn());
  Press(Key::Escape);
  EXPECT_FALSE(Visible<ConfigCanvas>());
  Press(Key::Escape);
  EXPECT_EQ(BoxText(), "Do you want to leave the game?");
  TakePictures("quit");
  EXPECT_EQ(Complaints(), "");
}

TEST_F(SettingsScreens, ABattleOffersNoSignOut) {
  // The presence of this component is enough for the settings to hide the buttons they don't offer
  // in a battle.
  Object::Make("battle")->Add<BattleLogicStatic>();
  // Set before the settings open, so that their toggle for 60 is on from the start.
  FpsLock::Instance()->SetCustomLimit(60);
  ConfigCanvas& settings = Open();
  EXPECT_FALSE(settings.objBtns->IsActive());
  Click(*settings.FPS60Toggle);
  EXPECT_EQ(BoxText(), "") << "it was chosen already";

  Click(*settings.beautifyToggle);
  Visible<MessageBoxUnit>()->OnOKClick();
  EXPECT_TRUE(settings.beautifyChanger->enabledImage->IsEnabled());
}

}  // namespace
