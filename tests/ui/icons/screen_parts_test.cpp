/*
 * Tries the small helpers that screens are built from: icon lookups, fitting to notches and wide
 * screens, toggles, placeholders and lists of references. The tests use a bare World instead of
 * the whole game and load or create just the tables they need. Several helpers act when they are
 * added or activated, others at the next step, so the order of setup matters.
 */
#include "ui/icons/screen_parts.h"

#include <gtest/gtest.h>

#include "engine/assets.h"
#include "engine/screen.h"
#include "engine/world.h"
#include "foundation/device_info.h"
#include "tables/devices.h"
#include "tables/heroes.h"
#include "tables/scrolls.h"
#include "ui/icons/icon_lookups.h"
#include "ui/icons/screen_fit.h"

namespace {

// Answers for every picture whose path it knows.
struct Pictures : AssetStore {
  explicit Pictures(std::initializer_list<std::string> paths) {
    for (const std::string& path : paths) Add(path);
  }
  // A binary PPM of one pixel is enough, because the tests compare which sprite is found and not
  // how it looks.
  std::optional<std::string> Read(const std::string&) override {
    return "P6 1 1 255 \xFF\xFF\xFF";  // one white pixel
  }
};

struct ScreenPartsTest : testing::Test {
  // Declared before object, because members are set up in this order and an object is made in the
  // world that exists.
  World world;
  Object* object = Object::Make("object");
};

TEST_F(ScreenPartsTest, IconsAreFoundById) {
  HeroStaticDataSingleton::CreateInstance()->Load();
  ScrollStaticDataSingleton::CreateInstance()->Load();
  uint32_t hero = HeroStaticDataSingleton::Instance()->GetHeroList()[0];
  std::string name = HeroRow(hero)->m_strName;
  Content().Extend(New<Pictures>(
      std::initializer_list<std::string>{"UI/HeroIconSmall/" + name + ".png", "UI/SmallScroll/Default.png"}));
  Ref<Sprite> icon = HeroIconMgr::GetSprite_Small_Default(hero);
  ASSERT_TRUE(icon);
  // Skin 0 means the default picture, and asking again gives the very same sprite.
  EXPECT_EQ(HeroIconMgr::GetSprite_Small_Skin(hero, 0), icon);
  EXPECT_FALSE(HeroIconMgr::GetSprite_Small_Default(99999999));
  EXPECT_TRUE(HeroIconMgr::GetSprite_ScrollBanner(1)) << "the default stands in for a missing one";
}

TEST_F(ScreenPartsTest, PartsKeepClearOfANotch) {
  object->Add<DeviceInfoGetter>();
  AdaptorPhoneStaticDataSingleton::CreateInstance();
  struct Case {
    int width;
    float anchor, moved;
  };
  // At 2400 by 1080 a part at the right edge moves 88 inwards and one at the left edge too, hence
  // the opposite signs. A part in the middle stays, and at 2160 nothing moves.
  for (auto [width, anchor, moved] : {Case{2400, 1, -88}, {2400, 0, 88}, {2400, 0.5f, 0}, {2160, 1, 0}}) {
    Screen::SetSize(width, 1080);
    Object* part = Object::Make("part");
    part->SetRect({.anchor_min = {anchor, 0}, .anchor_max = {anchor, 0}});
    part->Add<UI_ElementAdapter>();
    EXPECT_EQ(part->AnchoredPosition().x, moved) << width << " " << anchor;
  }
  Screen::SetSize(2400, 1080);
  Object* middle = Object::Make("middle");
  middle->SetRect({.anchor_min = {0, 0}, .anchor_max = {1, 1}, .pivot = {0, 0.5f}, .size_delta = {0, 0}});
  middle->Add<UI_ElementAdapterMiddle>();
  world.Step(0);
  // Both sides give up 88, so the width shrinks by 176. The pivot is at the left edge, so the
  // position is 88.
  EXPECT_EQ(middle->rect().size_delta.x, -176);
  EXPECT_EQ(middle->rect().position.x, 88);
}

TEST_F(ScreenPartsTest, WideScreensStretchParts) {
  // The scale is the width divided by 1920, but not less than 1: 2340 / 1920 = 1.21875, while 1440
  // stays at 1. A part scaled by 2 ends at 2.4375 in x and y, and its z is set to 1.
  for (auto [width, scale] : {std::pair{2340, 1.21875f}, {1440, 1.0f}, {1920, 1.0f}}) {
    Screen::SetSize(width, 1080);
    Object* part = Object::Make("part");
    part->SetRect({});
    part->SetLocalScale({2, 2, 2});
    EXPECT_FLOAT_EQ(part->Add<AutoWidthScaleByScreen>()->endScale, scale);
    EXPECT_EQ(part->LocalScale(), Vector3(2 * scale, 2 * scale, 1));
  }
}

TEST_F(ScreenPartsTest, PicturesFollowTheirToggle) {
  // Kept inactive until the pictures are assigned, so the components start with their fields in
  // place.
  object->SetActive(false);
  auto* toggle = object->Add<Toggle>();
  auto* pictures = object->Add<ToggleSwitcherChangePic>();
  auto* objects = object->Add<ToggleSwitcherChangeObj>();
  pictures->enabledImage = Object::Make("on")->Add<Image>();
  pictures->disabledImage = Object::Make("off")->Add<Image>();
  objects->disabledObj = Object::Make("shown");
  // Sets the field directly, which is no change for the listeners. The pictures follow the state
  // at the start all the same.
  toggle->m_on = true;
  object->SetActive(true);
  EXPECT_FALSE(pictures->disabledImage->IsEnabled());
  EXPECT_TRUE(objects->disabledObj->IsActiveSelf()) << "it waits for a change";
  toggle->SetOn(false);
  EXPECT_FALSE(pictures->enabledImage->IsEnabled());
  EXPECT_TRUE(pictures->disabledImage->IsEnabled());
  toggle->SetOn(true);
  EXPECT_FALSE(objects->disabledObj->IsActiveSelf());
}

TEST_F(ScreenPartsTest, APlaceholderGivesWayToItsTemplate) {
  Object *place = Object::Make("place", object), *last = Object::Make("last", object);
  place->SetActive(false);
  place->SetLocalPosition({3, 4, 0});
  // The path has to be set while the object is inactive, because activating it starts the loading.
  place->Add<AutoLoadPrefab>()->m_strPrefab = "_Prefabs/UI/Canvas/CanvasHint";
  place->SetActive(true);
  world.Step(0);
  world.Step(0);
  ASSERT_EQ(object->ChildCount(), 2u);
  // The loaded screen takes the place of the placeholder among its siblings, so what was drawn
  // above it still is.
  EXPECT_NE(object->Child(0)->name(), "place");
  EXPECT_EQ(object->Child(1), last);
}

TEST_F(ScreenPartsTest, ReferencesAreFoundByName) {
  auto* list = object->Add<ParamList>();
  for (const char* name : {"a", "b", "b"}) list->objParams.push_back(Object::Make(name));
  auto* text = list->objParams[2]->Add<Text>();
  // The first of two equal names is found, and upper and lower case differ.
  EXPECT_EQ(list->GetOjbFromList("b"), list->objParams[1]);
  EXPECT_EQ(list->GetOjbFromList("B"), nullptr);
  // The single lookup stops at the first "b", which has no text, and doesn't go on to the second.
  EXPECT_EQ(list->GetComponentFromList<Text>("b"), nullptr);
  auto found = list->GetComponentsFromList<Text>("b");
  ASSERT_EQ(found.size(), 2u);
  // An object without the component keeps an empty entry, so the positions still match those of
  // the objects with that name.
  EXPECT_FALSE(found[0]);
  EXPECT_EQ(found[1], text);
}

}  // namespace
