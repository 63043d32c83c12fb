// The first start as a player sees it, and the expansion file.
#include <gtest/gtest.h>

#include <filesystem>

#include "boot/expansion/down_load_file.h"
#include "boot/expansion/load_obb_canvas.h"
#include "boot/expansion/obb_mgr.h"
#include "boot/load_resource_mgr.h"
#include "boot/oss_path_tool.h"
#include "bundles.h"
#include "driver.h"
#include "engine/patch.h"
#include "engine/preferences.h"
#include "engine/scene.h"
#include "foundation/md5.h"
#include "foundation/settings.h"
#include "log_catcher.h"
#include "practice/file_server.h"

namespace fs = std::filesystem;

namespace {

// Preferences and data are emptied, so each test begins like a first start.
struct FirstSceneTest : testing::Test {
  FirstSceneTest() {
    Preferences().DeleteAll();
    fs::remove_all(DataFolder());
  }
  // The first usable control with that text, or null.
  Object* Control(const std::string& text) {
    for (Object* root : world.roots())
      for (Text* label : root->AllBelow<Text>(false))
        if (label->text() == text)
          if (auto control = label->object()->FindAbove<::Control>()) return control->object();
    // Labels are searched rather than controls, since the text usually belongs to an object below
    // the control it describes.
    return nullptr;
  }
  // Waits up to 1800 frames for the control. A failed ASSERT leaves only this function, so the
  // test goes on after it.
  void Press(const std::string& text) {
    for (int frame = 0; frame < 1800 && !Control(text); ++frame) Frame();
    ASSERT_TRUE(Control(text)) << text;
    Click(*Control(text));
  }

  LogCatcher log;
  World world;
  FileServer& files = world.Get<FileServer>();
};

}  // namespace

TEST_F(FirstSceneTest, LeadsOverTheAgreementAndTheUpdateToTheLogin) {
  // Both addresses must be set before the scene is loaded, because its start already uses them.
  OssPathTool::GetInstance()->m_OssPath = files.address();
  files.SetAccountServer("127.0.0.1:4011");
  world.Get<Scenes>().Load("First");
  Press("Continue");
  Press("I accept the terms of use.");
  // One of the two agreements isn't enough to offer the start.
  EXPECT_FALSE(Control("Start"));
  Press("I accept how my data is handled.");
  Press("Start");
  EXPECT_EQ(Preferences().GetText("UserAgreeAll"), "Ok");
  EXPECT_FALSE(Preferences().Has("PhoneNumber"));
  Press("Confirm");
  for (int frame = 0; frame < 600 && !LoadResourceMgr::Instance()->hasInitData; ++frame) Frame();
  EXPECT_TRUE(LoadResourceMgr::Instance()->hasInitData);
  EXPECT_EQ(world.Get<Scenes>().current(), "01-Login");

  // The scene comes back at every return to the login; what runs on isn't made again.
  const size_t roots = world.roots().size();
  world.Get<Scenes>().Load("01-Login");
  for (int frame = 0; frame < 300; ++frame) Frame();
  // Loading the scene again must not add a second copy of the objects that live on across scenes.
  EXPECT_EQ(world.roots().size(), roots);
  EXPECT_EQ(log.Take().find("count > 1"), std::string::npos);
}

struct ExpansionTest : FirstSceneTest {
  ExpansionTest() {
    std::string large(1 << 20, ' ');
    // Noise that hardly compresses keeps the archive at about 1 MB, so the 500,000 bytes used
    // below are truly a part of it. The unsigned product wraps round by rule, and the fixed start
    // gives the same bytes on each run.
    for (uint32_t i = 0, number = 1; i < large.size(); ++i)
      large[i] = char((number = number * 1664525 + 1013904223) >> 24);
    WriteBundle("made.obb", {{"obbCheck.txt", "1"}, {"large", large}});
    content = *ReadFile(BundleConfigMgr::DownloadedFile("made.obb"));
    files.SetFolder(served);
    fs::remove_all(DataFolder() + "/../obb");
    WriteFile(served + "/_Obb/main.3.test.game.obb", content);
    ServeInfo(Md5(content));
    Preferences().SetText("UserAgreeAll", "Ok");
    // The real operation would leave the scene; this one just notes that it was reached. It
    // captures the fixture, so the destructor has to put the original back.
    ReplaceOperation(*FindClass("LoadOBBCanvas"), "StartNextScene", [this](void*, const Values&) -> Value {
      goes_on = true;
      return {};
    });
    // Emptied so that the scene doesn't begin the check by itself: each test prepares its files
    // and calls Check.
    ReplaceOperation(*FindClass("LoadOBBCanvas"), "Init", [](void*, const Values&) { return Value(); });
    world.Get<Scenes>().Load("First");
    world.Run(3);
  }
  ~ExpansionTest() override { RestoreAllOperations(); }
  void ServeInfo(const std::string& md5) {
    // An empty sum also switches its use off, which leads to the check by content.
    WriteFile(served + "/RemoteInfo.json", R"({"ObbSize": "1 MB", "IsUseObbMd5": )" + std::to_string(!md5.empty()) +
                                               R"(, "ObbMd5": ")" + md5 + R"("})");
  }
  void Check() {
    // Reset first, so that GoesOn answers for this check and not for the one before. Package and
    // version match the served main.3.test.game.obb.
    goes_on = false;
    ObbMgr::Instance()->DownLoadObb({true, "test.game", 3, "digest", files.address()});
  }
  bool GoesOn(float seconds = 30) {
    for (double end = world.clock.time + seconds; world.clock.time < end && !goes_on;) Frame();
    return goes_on;
  }
  std::string File() const { return ObbMgr::Instance()->m_SaveFilePath; }

  const std::string served = DataFolder() + "/../obb-server";
  std::string content;
  bool goes_on = false;
};

TEST_F(ExpansionTest, IsDownloadedFromWhereItStoppedAndCheckedBeforeItCounts) {
  Check();
  // The same path with its four last characters, the extension, replaced by ".temp": this is where
  // a download collects its bytes.
  const std::string unfinished = File().substr(0, File().size() - 4) + ".temp";
  // The right first half, so that the download can go on from byte 500,000 and still give the
  // right sum.
  WriteFile(unfinished, content.substr(0, 500'000));
  Press("OK");
  EXPECT_TRUE(GoesOn());
  EXPECT_TRUE(ReadFile(File()) == content);
  EXPECT_FALSE(fs::exists(unfinished));
  EXPECT_EQ(ObbMgr::Instance()->GetOBBMd5(), "digest");

  Check();
  EXPECT_TRUE(GoesOn()) << "the file is there and right";

  WriteFile(File(), "damaged");
  WriteFile(unfinished, content);  // an attempt that ended right before its end
  Check();
  // Declining isn't final: the offer comes back with "Try again".
  Press("Later");
  Press("Try again");
  Press("OK");
  EXPECT_TRUE(GoesOn());
  EXPECT_TRUE(ReadFile(File()) == content);

  WriteFile(File(), "damaged");
  // The length fits but the bytes are wrong. Going on from there gives a file with the wrong sum,
  // which must be refused, and the next try may not use any of it.
  WriteFile(unfinished, std::string(500'000, '?'));
  Check();
  Press("OK");
  EXPECT_FALSE(GoesOn(3)) << "what came isn't what was promised";
  Press("OK");
  EXPECT_TRUE(GoesOn()) << "and is fetched again from the start";
}

TEST_F(ExpansionTest, WithoutASumItsContentIsLookedAt) {
  ServeInfo("");
  Check();
  WriteFile(File(), "damaged");
  Press("OK");  // starts the download, once three checks of the file have failed
  EXPECT_TRUE(GoesOn());
  EXPECT_EQ(PackagedText("obbCheck.txt"), "1") << "its files count among those that ship";
}

TEST_F(ExpansionTest, AFailedDownloadTriesAgainTwoSecondsLater) {
  // With the folder moved away the server has no such file. It is back one second after the
  // failure, and half a second later nothing may have happened yet, since the pause lasts two.
  fs::rename(served + "/_Obb", served + "/away");
  Check();
  Press("OK");
  world.Run(1);
  EXPECT_TRUE(LoadOBBCanvas::Instance()->hint->IsActive());
  fs::rename(served + "/away", served + "/_Obb");
  EXPECT_FALSE(GoesOn(0.5f));
  EXPECT_TRUE(GoesOn());
}

TEST_F(ExpansionTest, AFullDiskIsTold) {
  Check();
  const std::string unfinished = File().substr(0, File().size() - 4) + ".temp";
  fs::create_directories(fs::path(unfinished).parent_path());
  // Writes to /dev/full fail as on a full disk, so the link in place of the unfinished file brings
  // that error without filling anything.
  fs::create_symlink("/dev/full", unfinished);
  Press("OK");
  world.Run(1);
  EXPECT_EQ(LoadOBBCanvas::Instance()->hintText->text(),
            "There isn't enough free space on this device: the download needs 1.00MB more.");
  fs::remove(unfinished);
  // No further press is needed: the download tries again by itself once the link is gone.
  EXPECT_TRUE(GoesOn());
}

TEST_F(ExpansionTest, AFolderThatCantBeMadeIsNamed) {
  Check();
  // Two levels above the file, so a plain file there keeps the folder test.game from being made.
  const std::string obstacle = fs::path(File()).parent_path().parent_path();
  WriteFile(obstacle, "a file");
  Press("OK");
  world.Run(1);
  EXPECT_EQ(LoadOBBCanvas::Instance()->hintText->text(), "The download can't be saved: " + obstacle +
                                                             "/test.game/: Not a directory. It goes on as soon as "
                                                             "that is put right.");
  fs::remove(obstacle);
  EXPECT_TRUE(GoesOn());
}
