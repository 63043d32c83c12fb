/*
 * Checks which copy of an asset is found when downloaded bundles and shipped files both offer one,
 * and how long loaded assets are kept. Tests write bundles and an index with the helpers from
 * bundles.h, let the managers read them again and then ask by path. A path is matched without
 * regard to case, and what the downloads can't supply comes from the shipped content. The later
 * tests cover asynchronous requests and the counting of references between load units.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "boot/load_resource_mgr.h"
#include "boot/resources/bundle_res_mgr.h"
#include "bundles.h"
#include "engine/scene.h"
#include "engine/template.h"
#include "engine/text.h"
#include "log_catcher.h"
#include "tables/text_source.h"

namespace {

struct AssetLookupTest : testing::Test {
  AssetLookupTest() {
    world.Get<Scenes>().Load("LoadResource");
    world.Step(0);
    assets = BundleResMgr::Instance();
  }
  // What the launcher does after an update.
  void Update(const std::vector<DownloadedAsset>& downloads) {
    // The order matters: the files must be in place before the index is read, and the bundles of
    // the update before must be dropped, or their old content could still be found.
    WriteDownloads(downloads);
    BundleConfigMgr::Instance()->RemoveBundles();
    assets->InitBundleInfo();
  }
  static std::string TextOf(const std::string& path) {
    auto text = LoadAsset<TextAsset>(path);
    // A word in place of an asset that isn't found, so that a test can tell this from an empty
    // text.
    return text ? text->text : "nothing";
  }

  World world;
  BundleResMgr* assets;
};

TEST_F(AssetLookupTest, ADownloadComesBeforeWhatShips) {
  EXPECT_FALSE(assets->Exist("StaticData/CurrencyInfo.json"));
  std::string shipped = TextOf("StaticData/CurrencyInfo.json");
  EXPECT_NE(shipped, "nothing");

  // The first two paths differ only in case, so they name one asset, and the later entry wins with
  // "new".
  Update({{"StaticData/CurrencyInfo.json", "a", "CurrencyInfo.json", "an early one"},
          {"STATICDATA/currencyinfo.JSON", "b", "CurrencyInfo.json", "new"},
          {"StaticData/RuleNoteInfo.json", "c", "another.json", "not what it says"}});
  EXPECT_TRUE(assets->Exist("staticdata/CURRENCYINFO.json"));
  EXPECT_EQ(TextOf("StaticData/CurrencyInfo.json"), "new");
  EXPECT_EQ(ReadTableText("StaticData/CurrencyInfo.json"), "new") << "tables ask here as well";

  // The index still lists this bundle, but without its file the lookup falls back to the shipped
  // asset.
  std::filesystem::remove(BundleConfigMgr::DownloadedFile("c.ab"));
  EXPECT_NE(TextOf("StaticData/RuleNoteInfo.json"), "nothing") << "a bundle that is missing";

  Update({{"StaticData/CurrencyInfo.json", "d", "CurrencyInfo.json", "newer"}});
  EXPECT_EQ(TextOf("StaticData/CurrencyInfo.json"), "newer") << "what has changed isn't kept";
  // An empty index brings the shipped text back, even though the bundles written before are still
  // in the folder.
  Update({});
  EXPECT_EQ(TextOf("StaticData/CurrencyInfo.json"), shipped);
}

TEST_F(AssetLookupTest, ABrokenIndexLeavesWhatItCanRead) {
  LogCatcher log;
  WriteBundle("a.ab", {{"a.txt", "a"}});
  // The first entry lacks its file name and sum, and the second has a sum that leads into another
  // folder, which is refused with a message. Just the third is complete, so the index ends up with
  // one entry.
  WriteBundle("bundledata.ab", {{"BundleData.json", R"([{"SubPath": "x.txt"},
    {"SubPath": "y.txt", "FileName": "a.txt", "MD5": "../hotupdate/a", "SourceMD5": ""},
    {"SubPath": "z.txt", "FileName": "a.txt", "MD5": "a", "SourceMD5": ""}])"}});
  BundleConfigMgr::Instance()->RemoveBundles();
  assets->InitBundleInfo();
  EXPECT_EQ(assets->localDict.size(), 1u);
  EXPECT_EQ(TextOf("z.txt"), "a");
  EXPECT_NE(log.Take().find("is no bundle's name"), std::string::npos);
}

TEST_F(AssetLookupTest, AChangedScreenTellsWhatItLacks) {
  const std::string path = "_Prefabs/UI/Canvas/CanvasMailBox";
  const std::string screen = *ReadFile(ContentFolder() + "/" + path + ".xml");
  // Renaming one element leaves two fields without it, and one warning names both. The second
  // update changes wording alone and must cause no warning.
  Update({{path + ".prefab", "a", "CanvasMailBox.xml", Replace(screen, "timeText", "noteText")}});
  LogCatcher log;
  EXPECT_TRUE(LoadTemplate(path + ".prefab"));
  EXPECT_EQ(log.Take(), "warning the downloaded " + path +
                            ".prefab has no element for MailBoxData.timeText, MailRecievePanel.timeText\n");
  Update({{path + ".prefab", "b", "CanvasMailBox.xml", Replace(screen, "Choose a mail", "Take one")}});
  EXPECT_TRUE(LoadTemplate(path + ".prefab"));
  EXPECT_EQ(log.Take(), "");
}

TEST_F(AssetLookupTest, ARequestFindsTheSameInALaterFrame) {
  Update({{"UI/a.txt", "a", "a.txt", "downloaded"}});
  auto downloaded = assets->LoadSeqarateBundleDataAsync("UI/A.txt");
  auto shipped = assets->LoadSeqarateBundleDataAsync("StaticData/CurrencyInfo.json");
  // Even with the file on disk a request isn't done in the frame that made it, so callers can
  // count on a later frame.
  EXPECT_FALSE(downloaded->IsDone());
  world.Step(0.1f);
  ASSERT_TRUE(downloaded->IsDone() && shipped->IsDone());
  EXPECT_EQ(dynamic_cast<TextAsset&>(*downloaded->asset()).text, "downloaded");
  EXPECT_TRUE(shipped->asset());
  // Once the requests are served, no bundle is held open for them.
  EXPECT_TRUE(assets->cachedABDict.empty());
}

TEST_F(AssetLookupTest, UnitsCountWhoUsesTheirDependencies) {
  auto unit = [] {
    return LoadResourceMgr::Instance()->LoadImmediate("StaticData/CurrencyInfo", LoadResourceType::ASSET);
  };
  auto a = unit(), b = unit(), shared = unit();
  // The shared unit is counted when its users are first used, not when it is set: two users make
  // 2. When a falls back to 0 it drops its own asset and gives back one count, and the shared
  // asset stays for b.
  a->SetNextLevelAssets({shared});
  b->SetNextLevelAssets({shared});
  a->AddReferenceCount();
  b->AddReferenceCount();
  EXPECT_EQ(shared->ReferenceCount(), 2);
  a->ReduceReferenceCount();
  EXPECT_FALSE(a->Asset());
  EXPECT_EQ(shared->ReferenceCount(), 1);
  EXPECT_TRUE(shared->Asset());
}

}  // namespace
