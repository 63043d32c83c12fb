/*
 * Runs the loading at the start of the game frame by frame and checks what it asks of its
 * surroundings, in which order. The fixture itself stands in for the prompts and the launcher's
 * host, and each call it gets adds a word to the trace. FramesUntil steps the world until a given
 * word turns up and returns the frame with the trace so far. One test follows a first load, a
 * reload and another load, the other a table that can't be read.
 */
#include "boot/start_up.h"

#include <gtest/gtest.h>

#include "boot/audio/audio_manager.h"
#include "boot/launcher_host.h"
#include "boot/load_resource_mgr.h"
#include "engine/patch.h"
#include "engine/scene.h"
#include "foundation/prompts.h"
#include "log_catcher.h"
#include "tables/load_sequence.h"
#include "tables/text_source.h"
#include "ui/hint_mgr.h"

namespace {

struct StartUpTest : testing::Test, Prompts, LauncherHost {
  StartUpTest() {
    Prompts::Install();
    LauncherHost::Install();
    // Starting over is only noted here, so that pressing the button of the error box doesn't
    // really begin the game again.
    ReplaceOperation(*FindClass("LoadResourceMgr"), "StartLoadGame", [&](void*, const Values&) -> Value {
      trace += "start over ";
      return {};
    });
    // StartLoad does nothing here, so the tests themselves decide when loading begins, by Init or
    // Reload.
    ReplaceOperation(*FindClass("StartUp"), "StartLoad", [](void*, const Values&) { return Value(); });
    world.Get<Scenes>().Load("LoadResource");
    world.Step(0.1f);
    Object::Make("Sound")->Add<AudioManager>();
    start = StartUp::Instance();
  }
  // The replaced operations write to this fixture's trace, so they must not outlive it.
  ~StartUpTest() override { RestoreAllOperations(); }
  void ShowHint(const std::string&) override { trace += "hint "; }
  void OpenLogin() override { trace += "login "; }
  void SetSoundVolumes() override { trace += "sound "; }
  void SetAntiAliasing() override { trace += "picture "; }
  void ShowWaiting(float) override { trace += "wait "; }
  void HideWaiting() override { trace += "go on "; }
  void ShowError(const std::string&, const std::string& text, Action confirm) override {
    trace += "box ";
    box = text;
    press = confirm;
  }

  std::string FramesUntil(const char* what) {
    // The trace is looked at before the world steps, so frame 0 means that the word was there
    // already. A find empties the trace for the next call; after 100 frames without one it is
    // kept.
    for (int frame = 0; frame < 100; ++frame, world.Step(0.02f))
      if (trace.find(what) != std::string::npos) return std::to_string(frame) + ": " + std::exchange(trace, {});
    return "never: " + trace;
  }

  World world;
  Live<StartUp> start;
  std::string trace, box;
  std::function<void()> press;
  LogCatcher log;
};

TEST_F(StartUpTest, LoadsOneStepAFrameAndOpensTheLogin) {
  start->Init();
  EXPECT_EQ(FramesUntil("login"), "41: sound picture login ");
  EXPECT_TRUE(LoadResourceMgr::Instance()->hasInitData);

  start->Reload();
  EXPECT_EQ(FramesUntil("go on"), "41: wait hint go on ");
  start->Init();
  // The sound volumes are missing here, as they were set during the first load.
  EXPECT_EQ(FramesUntil("login"), "41: picture login ") << "a reload leaves nothing behind";
}

TEST_F(StartUpTest, AMistakeInATableOffersToStartOver) {
  // Replacing the source is the way to get hold of the present one, which the next source asks for
  // the text of each path.
  TextSource texts = ReplaceTextSource(nullptr);
  ReplaceTextSource([&](const std::string& path) -> std::optional<std::string> {
    std::optional<std::string> text = texts(path);
    return path == "StaticData/CurrencyInfo.json" ? "[{]" : text;
  });
  start->Reload();
  EXPECT_EQ(FramesUntil("box"), "14: wait sound go on box ");
  EXPECT_EQ(box, "StaticData/CurrencyInfo can't be read. Press the button to try again.");
  EXPECT_EQ(start->IsReload, false);
  press();
  EXPECT_EQ(trace, "start over ");
  // The replacement refers to a local variable, so the former source must be back before the test
  // ends.
  ReplaceTextSource(texts);
}

}  // namespace
