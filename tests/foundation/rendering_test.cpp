/*
 * Checks components that change how things are drawn: picture effects, materials, drawing order,
 * particles and coloured text. Nothing is drawn for real; the tests read the recorded copies, the
 * values set in materials, the sorting orders or the text runs. Most components do their work on a
 * world step, so a step of no length is enough to start them. Bloom, percent and text are called
 * directly.
 */
#include "engine/canvas.h"
#include "engine/fonts.h"
#include "engine/particles.h"
#include "engine/world.h"
#include "foundation/game_context.h"
#include "foundation/rendering/draw_order_set.h"
#include "foundation/rendering/material_effects.h"
#include "foundation/rendering/particle_fit.h"
#include "foundation/rendering/screen_effects.h"
#include "foundation/text_expend.h"

namespace {

struct RenderingTest : testing::Test {
  World world;
  Object* object = Object::Make("object");
};

TEST_F(RenderingTest, BloomWorksOnSmallPictures) {
  std::string drawn;
  // Notes each copy as source width, destination width and pass, or "copy" where no material is
  // used.
  BlitListener old = ReplaceBlitListener([&](const Blit& blit) {
    drawn += std::to_string(blit.source.width) + ">" + std::to_string(blit.destination.width) + ":" +
             (blit.material ? std::to_string(blit.pass) : "copy") + " ";
  });
  auto* bloom = object->Add<BloomCustom>();
  auto source = New<RenderTexture>(1920, 1080), destination = New<RenderTexture>(1920, 1080);
  bloom->OnRenderImage(source, destination);
  // Without a material the picture passes through unchanged. The exchange also empties the record
  // for the second run.
  EXPECT_EQ(std::exchange(drawn, {}), "1920>1920:copy ");
  bloom->bloomMaterial = New<Material>();
  bloom->OnRenderImage(source, destination);
  // The work is done at a quarter of the size, 480 by 270: one copy down, pass 0, pass 1 twice,
  // then pass 2 puts the result together with the full picture.
  EXPECT_EQ(drawn, "1920>480:copy 480>480:0 480>480:1 480>480:1 1920>1920:2 ");
  EXPECT_EQ(bloom->bloomMaterial->Get<Ref<Texture>>("_BlurTex")->height, 270);
  // The listener refers to a local string, so it must be gone before the test ends.
  ReplaceBlitListener(std::move(old));
}

TEST_F(RenderingTest, BlursStopAtTheirEndAndPercentsWithinTheirBounds) {
  auto* image = object->Add<Image>();
  auto* blur = object->Add<ImageBlur>();
  blur->m_StartBlur = 1;
  blur->m_EndBlur = 0;
  image->SetMaterial(New<Material>());
  world.Step(0);
  world.Step(4);
  // From 1 towards 0 by 0.1 a second gives 0.6 after 4 seconds. After 24 it would be below 0, but
  // it stops at the end value.
  EXPECT_NEAR(image->material()->Get<float>("_Distance"), 0.6f, 1e-4);
  world.Step(20);
  EXPECT_EQ(image->material()->Get<float>("_Distance"), 0);

  Ref<Material> shared = image->material();
  auto* percent = object->Add<ImagePercent>();
  percent->SetValue(0.25f);
  percent->SetValue(1.5f);
  // A value above 1 is ignored, not cut to 1, so the earlier one stays.
  EXPECT_EQ(image->material()->Get<float>("_Percent"), 0.25f);
  // The percent goes into a material of the image's own, so others that share the first one are
  // not changed.
  EXPECT_FALSE(shared->Has("_Percent"));
}

TEST_F(RenderingTest, EffectsStandAboveTheCanvasAroundThem) {
  struct : GameContext {
    bool HasScreenStack() override { return true; }
  } context;
  context.Install();
  object->Add<Canvas>()->SetSortingOrder(20);
  Object *below = Object::Make("below", object), *outside = Object::Make("outside");
  for (Object* effect : {below, outside}) {
    effect->Add<MeshRenderer>();
    effect->Add<SortingOrderSet>();
  }
  world.Step(0);
  // One above the canvas around it, 20 + 1. Without a canvas the count starts from 0.
  EXPECT_EQ(below->Get<Renderer>()->m_sortingOrder, 21);
  EXPECT_EQ(outside->Get<Renderer>()->m_sortingOrder, 1);
}

TEST_F(RenderingTest, ParticlesAreScaledAndCutOffAtAScrollView) {
  object->SetRect({.position = {100, 50}, .size_delta = {200, 80}});
  object->Add<ScrollView>();
  Object* effect = Object::Make("effect", object);
  effect->Add<ParticleRenderer>()->m_materials = {New<Material>()};
  auto* particles = effect->Add<ParticleSystem>();
  effect->Add<EffectAdapter>();
  effect->Add<ScaleParticles>();
  world.Step(0);
  // The area holds left, bottom, right and top in the four parts of a colour: 100 ± 200 / 2 gives
  // 0 and 200, 50 ± 80 / 2 gives 10 and 90.
  EXPECT_EQ(effect->Get<Renderer>()->material()->Get<Color>("_Area"), (Color{0, 10, 200, 90}));
  // The square root of 3, which is the length of a scale of 1 on each axis.
  EXPECT_NEAR(particles->m_startSize, 1.732f, 1e-3);
}

TEST_F(RenderingTest, ATextShowsAPartInAGradient) {
  struct Gradient {
    const char *text, *runs;
  };
  // A letter's colour depends on its place divided by the length: of two letters the first is pure
  // red, the second half red and half blue. A length past the end, an index too large for a number
  // or a missing index leaves the text plain, but the tag itself is still taken out.
  const Gradient cases[] = {
      {"a Sword<quad width=0 color1=#ff0000 color2=#0000ff index=2 length=2>", "a |S:200|w:101|ord|"},
      {"<color=#00ff00>Bob</color>:a Sword<quad width=0 color1=#ff0000 color2=#ffffff index=5 length=1>",
       "Bob:020|:a |S:200|word|"},
      {"Sword<quad width=0 color1=#ff0000 color2=#0000ff index=2 length=999>", "Sword|"},
      {"Sword<quad width=0 color1=#ff0000 color2=#0000ff index=99999999999999999999 length=2>", "Sword|"},
      {"Sword<quad width=0 color1=#ff0000 color2=#0000ff index= length=2>", "Sword|"},
  };
  auto* text = object->Add<TextExpend>();
  for (const Gradient& gradient : cases) {
    text->SetText(gradient.text);
    std::string runs;
    for (const TextRun& run : text->Runs()) {
      // Doubling makes a digit of each part: 0, 1 for a half, 2 for full. So 101 is half red and
      // half blue.
      auto halves = [](float part) { return std::to_string(int(part * 2)); };
      runs += run.text;
      if (run.color) runs += ":" + halves(run.color->r) + halves(run.color->g) + halves(run.color->b);
      runs += "|";
    }
    EXPECT_EQ(runs, gradient.runs);
  }
}

}  // namespace
