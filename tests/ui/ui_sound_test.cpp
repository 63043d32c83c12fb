/*
 * Plays through clicks, panels and listeners and checks which sound effects they start. The
 * fixture sets up the audio managers and a canvas with one area; a test puts sound components and
 * controls on it, acts as the player would and asks Heard for the names of the effects. Since
 * Heard also silences everything, each question covers only what has happened since the one
 * before.
 */
#include "ui/ui_sound.h"

#include <gtest/gtest.h>

#include "boot/audio/audio_helper.h"
#include "boot/audio/audio_manager.h"
#include "boot/resources/bundle_res_mgr.h"
#include "driver.h"
#include "engine/button.h"
#include "engine/event_trigger.h"
#include "engine/focus.h"
#include "engine/sound_source.h"
#include "engine/template.h"
#include "engine/toggle.h"
#include "ui/pointer/event_trigger_listener.h"

namespace {

struct UISoundTest : testing::Test {
  UISoundTest() {
    managers->Add<BundleResMgr>();
    managers->Add<AudioManager>();
    managers->Add<AudioHelper>();
    Frame();
  }
  // The effects that have begun since the last question.
  std::string Heard() {
    // Only the part of a name behind its last underscore counts; a name without one is taken
    // whole, because npos + 1 is 0. Two effects at once would stand side by side with nothing
    // between them, so a doubled sound fails the comparison too.
    std::string heard;
    for (auto& sound : AudioManager::Instance()->sounds)
      if (sound->m_adSource->IsPlaying()) heard += sound->AudioName.substr(sound->AudioName.rfind('_') + 1);
    AudioManager::Instance()->StopAll();
    return heard;
  }

  World world;
  Object* managers = Object::Make("managers");
  // Members are initialized in the order of their declaration: the canvas must stand before the
  // area that is made in it.
  Object* canvas = MakeCanvas();
  Object* area = MakeArea("area", canvas, {}, {100, 100});
};

TEST_F(UISoundTest, TheFirstControlFoundGetsTheSound) {
  struct Case {
    std::vector<const char*> classes;
    const char *on_click, *on_change;
  };
  // The confirming sound prefers an EventTrigger to a Toggle. The cancelling one takes a Button
  // first, then a Toggle, which sounds as Tab, and an EventTrigger last. The sound is added before
  // the controls, so it can't look for them at that moment.
  for (const Case& one :
       {Case{{"UISound_BtnConfirm", "Toggle"}, "ButtonConfirm", "ButtonConfirm"},
        Case{{"UISound_BtnConfirm", "Toggle", "EventTrigger"}, "ButtonConfirm", ""},
        Case{{"UISound_BtnCancel", "Toggle", "EventTrigger"}, "Tab", "Tab"},
        Case{{"UISound_BtnCancel", "Toggle", "Button"}, "ButtonCancel", ""},
        Case{{"UISound_BtnCancel", "EventTrigger"}, "ButtonCancel", ""}, Case{{"UISound_BtnConfirm"}, "", ""}}) {
    SCOPED_TRACE(testing::PrintToString(one.classes));
    Object* control = MakeArea("control", canvas, {}, {100, 100});
    for (const char* name : one.classes) control->AddNamed(name);
    Click(*control);
    EXPECT_EQ(Heard(), one.on_click);
    // The click has switched the toggle on, so this is a change without a pointer; it is heard
    // only if the sound hangs on the toggle itself.
    if (auto toggle = control->Get<Toggle>()) toggle->SetOn(false);
    EXPECT_EQ(Heard(), one.on_change);
    Destroy(control);
  }
}

TEST_F(UISoundTest, AButtonThatClosesItsScreenIsHeardAndARemovedSoundIsNot) {
  auto* button = area->Add<Button>();
  auto* sound = area->Add<UISound_BtnConfirm>();
  Frame();
  Destroy(sound);
  Click(*area);
  EXPECT_EQ(Heard(), "");
  // Added before the sound component, so the canvas is destroyed by the very click that must still
  // be heard.
  button->m_click.Add([this] { Destroy(canvas); });
  area->Add<UISound_BtnCancel>();
  Click(*area);
  EXPECT_EQ(Heard(), "ButtonCancel");
}

TEST_F(UISoundTest, PanelsSoundWhenTheyComeAndGo) {
  area->Add<UISound_PanelOpen>();
  area->Add<UISound_PanelDestroy>();
  EXPECT_EQ(Heard(), "PanelOpen");
  area->SetActive(false);
  EXPECT_EQ(Heard(), "PanelClose");
  area->SetActive(true);
  EXPECT_EQ(Heard(), "PanelOpen");
  Destroy(area);
  Frame();
  EXPECT_EQ(Heard(), "PanelClose");

  Destroy(managers->Get<AudioHelper>());
  canvas->Add<UISound_PanelOpen>();
  EXPECT_EQ(Heard(), "");
}

TEST_F(UISoundTest, APiecesSoundGivesWayToTheCodes) {
  Object* box = Template::Parse(R"(<box><button name="go">Go</button><tab>One</tab></box>)", "box")->Make(canvas);
  Frame();
  EXPECT_EQ(Heard(), "PanelOpen");
  auto button = box->FirstBelow<Button>();
  Click(*button);
  EXPECT_EQ(Heard(), "ButtonConfirm");
  button->m_click.Add([] { AudioHelper::Instance()->BtnCancel(); });
  Click(*button);
  // Leaves time for the button's own confirming sound, which must not join the one that the
  // handler has played.
  Frame();
  EXPECT_EQ(Heard(), "ButtonCancel");

  auto tab = box->FirstBelow<Toggle>();
  tab->SetOn(true);
  Frame();
  EXPECT_EQ(Heard(), "");
  Click(*tab);
  EXPECT_EQ(Heard(), "Tab");
}

TEST_F(UISoundTest, AListenerTellsWhatHappensAndConfirmsOnlyAClickThatIsWanted) {
  auto* listener = EventTriggerListener::Get(area);
  EXPECT_EQ(EventTriggerListener::Get(area), listener);
  std::string told;
  auto note = [&](std::string word) { return [&, word](Object* object) { told += word + object->name() + " "; }; };
  listener->onEnter = note("enter:");
  listener->onDown = note("down:");
  listener->onUp = note("up:");
  listener->onExit = note("exit:");
  Click(*area);
  Move({1, 1});
  EXPECT_EQ(std::exchange(told, ""), "enter:area down:area up:area exit:area ");
  EXPECT_EQ(Heard(), "");

  listener->onClick = note("click:");
  listener->onSelect = note("select:");
  listener->onUpdateSelect = note("selected:");
  // Called directly, so no enter, down or up is told along with the click.
  listener->OnPointerClick({});
  Focus::Select(area);
  Frame();
  EXPECT_EQ(told, "click:area select:area selected:area ");
  EXPECT_EQ(Heard(), "ButtonConfirm");
}

}  // namespace
