/*
 * Checks what moves or changes the picture of a camera, and the particles and materials that are
 * drawn with it. The camera tests share a fixture with one perspective camera in a world of its
 * own, and the others make their own world where they need one. Effects are added as components
 * and the world is stepped by hand, so durations can be compared with known sums. Places are
 * checked by where the camera shows a point on the screen, and image effects by a listener that
 * hears of each draw.
 */
#include "engine/camera_effects.h"

#include <gtest/gtest.h>

#include "engine/camera_rig.h"
#include "engine/particles.h"
#include "engine/screen.h"
#include "engine/world.h"

namespace {

struct CameraEffectsTest : testing::Test {
  CameraEffectsTest() { camera->m_perspective = true; }
  World world;
  Camera* camera = Object::Make("camera")->Add<Camera>();
};

TEST_F(CameraEffectsTest, AShakeFadesInAndOutAndLeavesTheCameraWhereItStands) {
  auto* shaker = camera->object()->Add<CameraShaker>();
  shaker->Start({.magnitude = 2, .roughness = 8, .fade_in = 0.2f, .fade_out = 0.8f, .position = {1, 1, 0}});
  float strongest = 0;
  // Fading in and out takes 0.2 + 0.8 = 1 second, which is 50 steps of 0.02. One more step after
  // the loop carries it past the end despite rounding.
  for (int i = 0; i < 50; ++i) {
    world.Step(0.02f);
    strongest = std::max(strongest, Length(camera->m_shift));
    // The shake's position has 0 for z, so there is no shift along that axis.
    EXPECT_EQ(camera->m_shift.z, 0);
  }
  EXPECT_GT(strongest, 0.5f);
  EXPECT_LE(strongest, 4);
  world.Step(0.02f);
  EXPECT_FALSE(shaker->IsShaking());
  EXPECT_EQ(camera->m_shift, Vector3());
  EXPECT_EQ(camera->m_turn, Vector3());
  // The shake is kept in m_shift and m_turn, so the object itself never has to be put back.
  EXPECT_EQ(camera->object()->Position(), Vector3());
}

TEST_F(CameraEffectsTest, TheRigFramesAGroupAndFollowsTheLeader) {
  camera->object()->Add<CameraRig>();
  auto* group = Object::Make("group")->Add<TargetGroup>();
  Object *left = Object::Make("left"), *right = Object::Make("right");
  left->SetPosition({-3, 0, 10});
  right->SetPosition({5, 0, 10});
  group->At(0) = {left, 1, 0.5f};
  // The slots between 0 and 7 stay empty and must not count in the middle.
  group->At(7) = {right, 1, 0.5f};
  auto* wide = Object::Make("wide")->Add<VirtualCamera>();
  wide->m_lookAt = group->object();
  world.Step(0.1f);
  // Both weigh the same, so the middle lies at (-3 + 5) / 2 = 1.
  Vector3 middle = camera->ToScreen({1, 0, 10});
  EXPECT_NEAR(middle.x, float(Screen::Width()) / 2, 0.1f);
  // Each object is 4 away from the middle and has a radius of 0.5, so the group reaches 4.5 and
  // that height must touch the upper edge.
  EXPECT_NEAR(camera->ToScreen({1, 4.5f, 10}).y, float(Screen::Height()), 0.1f) << "the group fills the height";

  auto* close = Object::Make("close")->Add<VirtualCamera>();
  close->m_follow = close->m_lookAt = right;
  // Six seconds let the move to the new camera come to its end.
  for (int i = 0; i < 60; ++i) world.Step(0.1f);
  // The followed object stands at 10, and the camera keeps 5 behind it.
  EXPECT_NEAR(camera->object()->Position().z, 5, 0.01f);
  close->object()->SetActive(false);
  EXPECT_EQ(camera->Get<CameraRig>()->Leader(), wide);
  Screen::SetSize(Screen::Width() / 2, Screen::Height());
  // Halving the width moves the middle of the screen, and the rig has to work out its view again
  // although no time passes.
  world.Step(0);
  EXPECT_NEAR(camera->ToScreen({1, 0, 10}).x, float(Screen::Width()) / 2, 0.1f) << "also while the time stands still";
}

struct Halver : ImageEffect {
  void OnRenderImage(const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) override {
    auto half = New<RenderTexture>(source->width / 2, source->height / 2);
    // The first draw has no material and the second has one, so the listener can tell them apart.
    Draw({*source, *half});
    Draw({*half, *destination, material.get(), 2});
  }
  Ref<Material> material = New<Material>();
};

TEST_F(CameraEffectsTest, ImageEffectsTellWhatTheyDraw) {
  Screen::SetSize(1920, 1080);
  camera->object()->Add<Halver>()->material->Set("_Strength", 0.5f);
  std::string drawn;
  // The listener refers to a local string, so the old one is put back before the test ends.
  auto old = ReplaceBlitListener([&](const Blit& blit) {
    drawn += std::to_string(blit.source.width) + ">" + std::to_string(blit.destination.width);
    // A strength of 0.5 is printed as 0.500000 and cut to three characters.
    drawn += blit.material ? " " + std::to_string(blit.material->Get<float>("_Strength")).substr(0, 3) : ", ";
  });
  world.Step(0.1f);
  ReplaceBlitListener(old);
  EXPECT_EQ(drawn, "1920>960, 960>1920 0.5");
}

TEST(Particles, RunWhileActiveForTheirLengthOrInALoop) {
  World world;
  Object* root = Object::Make("root");
  auto* effect = root->Add<ParticleSystem>();
  auto* inner = Object::Make("inner", root)->Add<ParticleSystem>();
  effect->m_length = 1;
  inner->m_loop = true;
  world.Step(0.5f);
  EXPECT_TRUE(effect->IsPlaying());
  // 0.5 + 0.75 = 1.25 is past the length of 1, so the outer effect ends while the looping one goes
  // on.
  world.Step(0.75f);
  EXPECT_FALSE(effect->IsPlaying());
  EXPECT_TRUE(inner->IsPlaying());
  root->SetActive(false);
  EXPECT_FALSE(inner->IsPlaying());
  root->SetActive(true);
  // Being shown again starts even an effect that had run out.
  EXPECT_TRUE(effect->IsPlaying());
  effect->Stop();
  EXPECT_FALSE(inner->IsPlaying());
  world.Step(0.5f);
  effect->Play();
  world.Step(0.25f);
  // Stop and Play reach the inner effect through its parent. Its time starts at 0 again, and the
  // half second while it was stopped doesn't count.
  EXPECT_EQ(inner->PlayTime(), 0.25f);
}

TEST(Renderer, ChangesItsOwnMaterialAndNoOther) {
  World world;
  auto shared = New<Material>();
  shared->Set("_TintColor", Color{1, 0, 0, 1});
  auto *one = Object::Make("one")->Add<MeshRenderer>(), *other = Object::Make("other")->Add<MeshRenderer>();
  EXPECT_FALSE(one->material());
  one->SetMaterial(shared);
  other->SetMaterial(shared);
  // Changing the material through one renderer must give it a copy of its own, or the other
  // renderer would change colour too.
  one->material()->Set("_TintColor", Color{0, 0, 1, 1});
  one->material()->SetTiling({{0.5f, 0.5f}, {0.25f, 0}});
  EXPECT_EQ(one->material()->Get<Color>("_TintColor").b, 1);
  EXPECT_EQ(other->material()->Get<Color>("_TintColor").r, 1);
  EXPECT_EQ(other->material()->tiling().scale, (Vector2{1, 1}));
  // Reading a colour as a number gives 0 and raises no error.
  EXPECT_EQ(other->material()->Get<float>("_TintColor"), 0) << "of another kind";
}

TEST(Material, KeepsWhatItsFileSays) {
  auto material = Material::Parse(
      "<material shader='Blur'><number name='_Distance' value='0.5'/><color name='_Tint' value='#ff0000'/></material>",
      "Blur.mat");
  EXPECT_EQ(material->m_shader, "Blur");
  EXPECT_EQ(material->Get<float>("_Distance"), 0.5f);
  // The file gives no alpha, and the colour is then opaque.
  EXPECT_EQ(material->Get<Color>("_Tint"), (Color{1, 0, 0, 1}));
  material->Set("_Row", 4);
  // A whole number is kept as a float, so it can be read back as one.
  EXPECT_EQ(material->Get<float>("_Row"), 4);
  EXPECT_THROW(Material::Parse("<material><flag/></material>", "Blur.mat"), Error);
}

}  // namespace
