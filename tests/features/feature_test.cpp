/*
 * Checks that built, misspelt and dotted names are refused with an Error, by Feature and
 * FakeFeatures alike, while unbuilt managers answer false to what is asked.
 */
#include "features/feature.h"

#include <gtest/gtest.h>

#include "fake_features.h"

namespace {

TEST(Feature, ServesOnlyUnbuiltManagers) {
  for (const char* name : {"HintMgr", "GardenMgrr", "HintMgr.rootCanvas"}) {
    EXPECT_THROW(Feature{name}, Error) << name;
    EXPECT_THROW(FakeFeatures{name}, Error) << name;
  }
  for (const std::string& name : Feature::Unbuilt()) {
    EXPECT_FALSE(Feature(name).Open("Show", true)) << name;
    EXPECT_FALSE(Feature(name).Part("rootCanvas").Is("IsOpen")) << name;
  }
}

}  // namespace
