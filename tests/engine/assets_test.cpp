/*
 * Checks that assets are found by path and kind, whether they lie in a folder or in a bundle made
 * from it. A small kind of asset is registered for the tests, and the fixture writes the files
 * anew before each of them. One function holds the rules for finding and runs against both stores.
 * The tests then differ in what unloading keeps and what it lets go, and the last one covers
 * loading in a later frame.
 */
#include "engine/assets.h"

#include <gtest/gtest.h>

#include "engine/files.h"
#include "engine/world.h"

namespace {

struct SamplePicture : Record {
  std::string bytes;
};
// Registered before any test runs, since it is a global object. Its two extensions stand for the
// same kind, so a path with one of them can find a file with the other.
const AssetKind picture_kind(typeid(SamplePicture), {".pic", ".oldpic"},
                             [](std::string bytes, const std::string& path) {
                               // Lets the tests see what a store does when an asset can't be made.
                               if (bytes.empty()) throw Error("an empty picture: " + path);
                               auto picture = New<SamplePicture>();
                               picture->bytes = bytes;
                               return picture;
                             });

struct AssetsTest : testing::Test {
  std::string folder = DataFolder() + "/assets";

  AssetsTest() {
    WriteFile(folder + "/UI/Items/Sword.pic", "a sword");
    // The text starts with a UTF-8 byte order mark, which must not show up in the loaded text.
    WriteFile(folder + "/UI/Items/Sword.txt", "\xEF\xBB\xBFIt cuts.");
    WriteFile(folder + "/UI/v1.2/Broken.pic", "");
  }
};

void FindsByPathAndKind(AssetStore& store) {
  // Neither the case of the letters nor the extension has to match: .oldpic belongs to the same
  // kind as .pic.
  EXPECT_EQ(store.Load<SamplePicture>("ui/items/SWORD.oldpic")->bytes, "a sword");
  EXPECT_EQ(store.Load<TextAsset>("UI/Items/Sword.pic")->text, "It cuts.") << "the wanted kind decides";
  EXPECT_TRUE(dynamic_cast<SamplePicture*>(store.Load("UI/Items/Sword.pic").get())) << "without one, the extension";
  EXPECT_TRUE(store.Load("UI/Items/Sword"));
  EXPECT_EQ(store.Load<SamplePicture>("UI/Items/Sword"), store.Load<SamplePicture>("UI/Items/Sword.pic"))
      << "made once";
  EXPECT_FALSE(store.Load("UI/Items/Shield.pic"));
  // A path must not lead out of the store.
  EXPECT_FALSE(store.Load("../all.ab"));
  // The dot in the folder's name doesn't begin an extension, so UI/v1 must not find UI/v1.2.
  EXPECT_FALSE(store.Load("UI/v1"));
  // Has doesn't make the asset, so it finds even the one that fails to load.
  EXPECT_TRUE(store.Has("UI/v1.2/Broken"));
  // The error from making the picture ends in the log, and Load returns nothing. The capture keeps
  // it off the test's output and lets the test look for the path.
  testing::internal::CaptureStderr();
  EXPECT_FALSE(store.Load("UI/v1.2/Broken.pic"));
  EXPECT_NE(testing::internal::GetCapturedStderr().find("loading UI/v1.2/Broken.pic"), std::string::npos);
}

}  // namespace

TEST_F(AssetsTest, AreFoundInAFolder) {
  auto store = New<AssetFolder>(folder);
  FindsByPathAndKind(*store);
  Ref<SamplePicture> held = store->Load<SamplePicture>("UI/Items/Sword");
  WriteFile(folder + "/UI/Items/Sword.pic", "another");
  // The picture is still held, so it stays in the store and the changed file isn't read. Once the
  // last reference is gone, the next load reads the file again.
  store->UnloadUnused();
  EXPECT_EQ(store->Load<SamplePicture>("UI/Items/Sword"), held);
  held = nullptr;
  store->UnloadUnused();
  EXPECT_EQ(store->Load<SamplePicture>("UI/Items/Sword")->bytes, "another");
}

TEST_F(AssetsTest, AreFoundInABundle) {
  std::string file = DataFolder() + "/all.ab";
  // The tool is named by a relative path, so the test must run from the root of the source tree.
  ASSERT_EQ(std::system(("tools/make_bundle.py " + folder + " " + file).c_str()), 0);
  Ref<Bundle> bundle = Bundle::Open(file);
  FindsByPathAndKind(*bundle);
  // With false the bundle closes but keeps the assets it has made. With true it forgets them as
  // well, and a picture that somebody holds lives on.
  bundle->Unload(false);
  EXPECT_TRUE(bundle->Load<SamplePicture>("UI/Items/Sword")) << "made before";
  Ref<SamplePicture> held = bundle->Load<SamplePicture>("UI/Items/Sword");
  bundle->Unload(true);
  EXPECT_FALSE(bundle->Load<SamplePicture>("UI/Items/Sword"));
  EXPECT_EQ(held->bytes, "a sword");

  EXPECT_FALSE(Bundle::Open(folder + "/none.ab"));
  testing::internal::CaptureStderr();
  EXPECT_FALSE(Bundle::Open(folder + "/UI/Items/Sword.txt"));
  EXPECT_NE(testing::internal::GetCapturedStderr().find("is no bundle"), std::string::npos);
}

TEST_F(AssetsTest, ARequestIsDoneInALaterFrame) {
  World world;
  auto store = New<AssetFolder>(folder);
  auto request = store->LoadLater<SamplePicture>("UI/Items/Sword"), missing = store->LoadLater("none");
  EXPECT_FALSE(request->IsDone());
  // A step without any time is enough: what counts is that a frame has passed. A missing asset
  // ends its request too, with nothing in it.
  world.Step(0);
  EXPECT_TRUE(request->IsDone() && missing->IsDone());
  EXPECT_TRUE(request->asset());
  EXPECT_FALSE(missing->asset());
}
