/*
 * Reaches singletons by class and member name through Feature and checks what happens when the
 * class, the instance or the member isn't there. Two sample classes register their members with
 * MEMBERS, one as a component that has to be added to an object, the other as a plain singleton.
 * The last test searches the project's sources for such names.
 */
#include "ui/feature.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <regex>

#include "engine/files.h"
#include "engine/world.h"
#include "foundation/singleton_smart.h"

struct SampleFeatureMgr : SingletonSmart<SampleFeatureMgr> {
  enum class ePage { First, Second };
  void Awake() override { SetInstance(this, false); }
  // True when the page changes: going from First to Second gives true, and asking for Second again
  // gives false.
  bool Show(ePage wanted) { return std::exchange(page, wanted) != wanted; }

  ePage page = ePage::First;
  Live<SampleFeatureMgr> rootCanvas;
};
MEMBERS(SampleFeatureMgr, Component, Show, page, rootCanvas)

struct SamplePlainFeature : Singleton<SamplePlainFeature> {
  int Add(int more) { return count += more; }
  int count = 1;
};
MEMBERS(SamplePlainFeature, void, Add, count)

namespace {

TEST(Feature, IsReachedByNameOnceItIsThere) {
  World world;
  // The first name is a known class without an instance, the second no class at all. Both answer
  // false and don't throw.
  for (const char* absent : {"SampleFeatureMgr", "NoSuchMgr"}) {
    EXPECT_FALSE(Feature(absent).Is("Show", "Second"));
    EXPECT_FALSE(Feature(absent).Open("Show", "Second"));
    EXPECT_FALSE(Feature(absent).Part("rootCanvas"));
  }
  auto* manager = Object::Make("manager")->Add<SampleFeatureMgr>();
  Feature feature("SampleFeatureMgr");
  // The text "Second" is turned into the enum value that Show takes.
  EXPECT_TRUE(feature.Is("Show", "Second"));
  EXPECT_FALSE(feature.Part("rootCanvas"));
  // The manager serves as its own canvas, so its page can be read back through the part as 1.
  manager->rootCanvas = manager;
  EXPECT_EQ(Feature::Number(feature.Part("rootCanvas").Get("page")), 1);
  feature.Set("page", SampleFeatureMgr::ePage::First);
  EXPECT_EQ(manager->page, SampleFeatureMgr::ePage::First);
  // Once the instance is there, a wrong name throws, and so does reading a method as a field.
  EXPECT_THROW(feature.Call("Hide"), Error);
  EXPECT_THROW(feature.Get("Show"), Error);

  Feature("SamplePlainFeature").Call("Add", 2);
  EXPECT_EQ(Feature::Number(Feature("SamplePlainFeature").Get("count")), 3);
}

// The compiler can't see these names.
TEST(Feature, ManagersThatAreBuiltHaveWhatIsAskedOfThem) {
  const std::regex asked(R"re(Feature\("(\w+)"\)\s*\.\w+\("(\w+)")re");
  // The path is relative, so the test has to run from the folder that holds src.
  for (const auto& file : std::filesystem::recursive_directory_iterator("src")) {
    if (file.path().extension() != ".cpp") continue;
    const std::string code = *ReadFile(file.path());
    for (size_t at = 0; (at = code.find("Feature(\"", at)) != std::string::npos; ++at) {
      std::cmatch match;
      // The match must begin right at this place; otherwise the search would run ahead and report
      // a later call more than once.
      if (!std::regex_search(code.c_str() + at, match, asked, std::regex_constants::match_continuous)) continue;
      const ClassInfo* manager = FindClass(match[1].str());
      // A class that isn't built passes, since callers may ask for it by name and get false.
      EXPECT_TRUE(!manager || manager->Find(match[2].str())) << file.path() << ": " << match[0];
    }
  }
}

}  // namespace
