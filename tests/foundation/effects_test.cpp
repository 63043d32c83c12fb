/*
 * Runs each effect component on an object in a small world and compares positions, colours and
 * sizes at chosen times. Effects read their settings when their object wakes, so Add keeps the
 * object asleep until the test has filled them in. After that the tests only step the world and
 * look at the object or its material. The expected numbers follow from the straight curve, the
 * delay and the time that has passed.
 */
#include "engine/world.h"
#include "foundation/effects/effect_timing.h"
#include "foundation/effects/effect_tweens.h"
#include "foundation/effects/mesh_effects.h"

namespace {

// A straight line from 0 to 1, so that the value of a tween is simply the share of its life that
// has passed.
const Curve kLine({{0, 0, 1, 1}, {1, 1, 1, 1}});

struct EffectsTest : testing::Test {
  // An object that wakes with the effect on it set up.
  template <class T>
  T* Add(const std::function<void(T&)>& set_up) {
    // The object is stored before set_up runs, because set_up may use it or its material. A second
    // call in the same test points object at a new one, and the old one stays in the world.
    object = Object::Make("effect");
    object->SetActive(false);
    object->Add<MeshRenderer>()->m_materials = {New<Material>()};
    T* effect = object->Add<T>();
    set_up(*effect);
    object->SetActive(true);
    return effect;
  }
  Material& material() { return *object->Get<Renderer>()->material(); }

  World world;
  Object* object = nullptr;
};

TEST_F(EffectsTest, AMoveEndsExactlyAndLeavesOthersTheirShare) {
  auto* effect = Add<EffectTweenPosition>([&](auto& tween) {
    object->SetLocalPosition({1, 0});
    tween.offset = {10, 0};
    tween.animCurve = kLine;
    tween.delayTime = 1;
  });
  world.Step(0.9f);
  EXPECT_EQ(object->LocalPosition().x, 1);
  // 1.5 seconds less the delay of 1 is half a life: 1 + 10 * 0.5 = 6.
  world.Step(0.6f);
  EXPECT_NEAR(object->LocalPosition().x, 6, 1e-4);
  object->SetLocalPosition(object->LocalPosition() + Vector3(100, 0));
  // The tween adds only its own change since the last step, so the 100 added from outside stays:
  // 106 + 5 = 111. The time past the end of life adds nothing.
  world.Step(0.8f);  // from 0.5 to 1.3 of a life of 1
  EXPECT_NEAR(object->LocalPosition().x, 111, 1e-4);
  world.Step(0.5f);
  EXPECT_NEAR(object->LocalPosition().x, 111, 1e-4);
  // Waking again puts the object back to its first place, which also drops the 100.
  object->SetActive(false);
  object->SetActive(true);
  EXPECT_EQ(object->LocalPosition().x, 1);
  effect->SetPlaySpeed(2);
  // The speed counts for the delay too: 0.75 * 2 - 1 = 0.5 of a life.
  world.Step(0.75f);
  EXPECT_NEAR(object->LocalPosition().x, 6, 1e-4);
}

TEST_F(EffectsTest, ATurnGoesOnPastTheRightAngle) {
  Add<EffectTweenRotation>([](auto& tween) {
    tween.offset = {360, 0, 0};
    tween.animCurve = kLine;
    tween.loop = true;
  });
  // 1.5 seconds are one whole turn and a half, which leaves the object upside down. Small steps
  // take it past 90 degrees, where reading an angle back and adding to it would go astray.
  for (int i = 0; i < 15; ++i) world.Step(0.1f);
  Vector3 up = object->LocalRotation() * Vector3(0, 1, 0);
  EXPECT_NEAR(up.y, -1, 1e-3);
}

TEST_F(EffectsTest, ATintMultipliesWhatWasThere) {
  Add<EffectTweenAlpha>([&](auto& tween) {
    material().Set("_TintColor", Color{0.5f, 1, 1, 1});
    tween.offset = 1;
    tween.animCurveR = tween.animCurveA = kLine;
  });
  world.Step(0.5f);
  // Red and alpha are halved from 0.5 and 1. Green and blue have no curve, which counts as 0.
  EXPECT_EQ(material().Get<Color>("_TintColor"), (Color{0.25f, 0, 0, 0.5f}));
}

TEST_F(EffectsTest, DelaysHideAndShow) {
  // Even at a speed of 0 the object comes back, between 99 and 101 seconds. Waking then must not
  // start the delay anew, which the last 2 seconds check.
  auto* effect = Add<EffectDelay>([](auto& delay) { delay.play_speed_ = 0; });
  EXPECT_FALSE(object->IsActive());
  world.Run(99);
  EXPECT_FALSE(object->IsActive());
  world.Run(2);
  EXPECT_TRUE(object->IsActive());
  EXPECT_FALSE(effect->is_delayed);
  world.Run(2);
  EXPECT_TRUE(object->IsActive());

  Add<EffectDelayedDeactive>([](auto&) {});
  world.Run(2.4f);
  EXPECT_TRUE(object->IsActive());
  world.Run(0.2f);
  EXPECT_FALSE(object->IsActive());
}

TEST_F(EffectsTest, APlaceIsTakenOnceItsTimeHasPassed) {
  // Both times lie within the first step of 0.2 seconds, but one step takes one place: 1 first,
  // then 2, which stays.
  Add<EffectPosSet>([](auto& effect) { effect.PosTimeList = {{{1, 0}, 0.1f}, {{2, 0}, 0.15f}}; });
  std::string places;
  for (int i = 0; i < 4; ++i) {
    world.Step(0.2f);
    places += std::to_string(int(object->LocalPosition().x));
  }
  EXPECT_EQ(places, "1222");
}

TEST_F(EffectsTest, TheMarkerGrowsToItsLargeSize) {
  // The two children must exist before the object wakes, since the effect looks for them by then.
  auto* effect = Add<PreEffect>([&](auto&) {
    Object::Make("min", object);
    Object::Make("max", object)->SetLocalScale({3, 3, 3});
  });
  effect->StartEffect(2, 2, 2, 0);
  world.Step(0.5f);
  EXPECT_EQ(object->LocalScale(), Vector3(2, 2, 2));
  EXPECT_EQ(effect->min_trans->LocalScale(), Vector3(1, 1, 1));
  // Growing for 1 second, the small marker is half way from 1 to 3 after 0.5 seconds, and it stops
  // at 3. With a time of 0 above it does not grow.
  effect->StartEffect(1, 1, 1, 1);
  world.Step(0.5f);
  EXPECT_EQ(effect->min_trans->LocalScale(), Vector3(2, 2, 2));
  world.Step(2);
  EXPECT_EQ(effect->min_trans->LocalScale(), Vector3(3, 3, 3));
}

TEST_F(EffectsTest, ASheetPlaysEachPictureOnce) {
  auto* sheet = Add<MeshRendererFramePlay>([](auto& play) {
    play.m_iStartIndex = 5;
    play.m_fDelayTime = 0;
  });
  // A sheet of four by four. Picture 5 is the second in the second row; rows count from the top
  // but offsets from the bottom, so its offset is 0.25 and 1 - 2 * 0.25 = 0.5.
  EXPECT_EQ(material().tiling(), (Material::Tiling{{0.25f, 0.25f}, {0.25f, 0.5f}}));
  std::string cells;
  // The full list takes 38 characters. The bound of 50 ends the loop if the sheet never stops, and
  // still leaves room to show a picture too many.
  while (sheet->m_bShow && cells.size() < 50) {
    cells += std::to_string(sheet->m_iCount) + " ";
    world.Step(0.11f);
  }
  EXPECT_EQ(cells, "5 6 7 8 9 10 11 12 13 14 15 0 1 2 3 4 ");
  EXPECT_FALSE(object->Get<Renderer>()->IsEnabled());
}

TEST_F(EffectsTest, TexturesColoursAndSizesFollowTheTime) {
  auto* scroll = Add<MeshRendererUVAnim>([](auto&) {});
  world.Step(1);
  EXPECT_EQ(material().tiling().offset, (Vector2{1, -1}));
  world.Step(0.1f);
  // Past 1 the offset starts again at -1.
  EXPECT_EQ(scroll->m_fX, -1);

  Add<MeshRendererSetColor>([](auto& color) { color.Gradient = Gradient::Read("0 #000000, 1 #ffffff"); });
  world.Step(0.5f);
  EXPECT_NEAR(material().Get<Color>("_TintColor").g, 0.5f, 1e-4);

  // Only the chosen axis grows from 0; the others keep their size.
  Add<MeshRendererSetScale>([](auto& scale) { scale.m_eScaleType = MeshRendererSetScale::eScaleType::Y; });
  EXPECT_EQ(object->LocalScale(), Vector3(1, 0, 1));
  world.Run(2);
  EXPECT_EQ(object->LocalScale(), Vector3(1, 1, 1));
}

}  // namespace
