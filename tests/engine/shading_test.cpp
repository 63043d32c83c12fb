/*
 * Draws a picture of four coloured quarters through different materials and compares single
 * pixels. Screen, canvas and picture are all 100 by 100, so a pixel seen is a pixel of the picture
 * unless the material moves it. Each look at a pixel takes a new picture, so changes to materials
 * and components show at once.
 */
#include <gtest/gtest.h>

#include "engine/camera_effects.h"
#include "engine/canvas.h"
#include "engine/draw.h"
#include "engine/graphic.h"
#include "engine/renderer.h"
#include "engine/screen.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "engine/world.h"

namespace {

constexpr uint32_t kRed = 0xFF0000, kGreen = 0x00FF00, kBlue = 0x0000FF, kWhite = 0xFFFFFF;
using Quarters = std::array<uint32_t, 4>;  // row by row from the upper left

struct Blurring : ImageEffect {
  // Draws nothing itself; the test needs only an effect that says it blurs.
  void OnRenderImage(const Ref<RenderTexture>&, const Ref<RenderTexture>&) override {}
  bool Blurs() const override { return true; }
};

struct ShadingTest : testing::Test {
  ShadingTest() {
    Screen::SetSize(100, 100);
    std::string file = "P6 100 100 255\n";
    for (int y = 0; y < 100; ++y)
      for (int x = 0; x < 100; ++x)
        for (int shift : {16, 8, 0}) file += char(Quarters{kRed, kGreen, kBlue, kWhite}[y / 50 * 2 + x / 50] >> shift);
    image = Template::Parse(R"(<image class="Canvas" width="100" height="100"/>)", "Shaded.xml")->Make()->Get<Image>();
    image->SetSprite(Sprite::Read("quarters", file));
  }

  static Ref<Material> Shader(const char* name, std::map<std::string, float> values = {}) {
    auto material = New<Material>();
    material->m_shader = name;
    for (auto& [key, value] : values) material->Set(key, value);
    return material;
  }
  // The mask drops the upper eight bits, so only the colour is compared.
  static uint32_t Seen(int x, int y) { return TakePicture().At(x, y) & kWhite; }
  static Quarters Corners() { return {Seen(0, 0), Seen(99, 0), Seen(0, 99), Seen(99, 99)}; }

  World world;
  Image* image;
};

TEST_F(ShadingTest, GrayTakesTheColourOfPicturesTintsAndAreas) {
  image->SetMaterial(Material::Load("Materials/Gray.mat"));
  // Red, green and blue weigh about 0.3, 0.6 and 0.1: green gives 0.6 * 255 = 153 = 0x99, and
  // white stays white.
  EXPECT_EQ(Corners(), (Quarters{0x4C4C4C, 0x999999, 0x191919, kWhite}));
  image->SetColor({0, 1, 0, 1});
  EXPECT_EQ(Seen(99, 99), 0x999999u);
  image->SetSprite(nullptr);
  EXPECT_EQ(Seen(0, 0), 0x999999u);
}

TEST_F(ShadingTest, ASheetShowsOneCellAtATimeUpToItsEdges) {
  image->SetMaterial(Shader("SpriteAnimation", {{"_Row", 2}, {"_Col", 2}, {"_FrameCount", 3}, {"_Speed", 2}}));
  // Two rounds of three cells a second make a cell last 1/6 second, so steps of 0.17 show cells 0,
  // 1, 2 and then 0 again. The fourth quarter, white, is never reached.
  for (uint32_t color : {kRed, kGreen, kBlue, kRed}) {
    EXPECT_EQ(Corners(), (Quarters{color, color, color, color}));
    world.Step(0.17f);
  }
  // After 0.68 seconds this is -0.068 of a round, which wraps back into the last of the three
  // cells.
  image->material()->Set("_Speed", -0.1f);
  EXPECT_EQ(Seen(0, 0), kBlue);
  image->SetMaterial(Shader("SpriteAnimation"));  // without counts
  EXPECT_EQ(Corners(), (Quarters{kRed, kGreen, kBlue, kWhite}));
}

TEST_F(ShadingTest, AShiftedPictureRepeats) {
  // One and a half widths to the left look like half a width: the columns are swapped.
  image->SetMaterial(Shader("", {{"_UOffset", -1.5f}}));
  EXPECT_EQ(Corners(), (Quarters{kGreen, kRed, kWhite, kBlue}));
  // Heights count from below, so the shift of 0.1 wraps the upper row round to the bottom, and all
  // four corners land in the lower left quarter. The border between red and green moves from 50 to
  // 40.
  image->SetMaterial(Shader("", {{"_UOffset", 0.1f}, {"_VOffset", 0.1f}}));
  EXPECT_EQ(Corners(), (Quarters{kBlue, kBlue, kBlue, kBlue}));
  EXPECT_EQ(Seen(39, 10), kRed);
  EXPECT_EQ(Seen(40, 10), kGreen);
}

TEST_F(ShadingTest, ABlinkInTheSceneFadesToItsNextCell) {
  Object* scene = Template::Parse(R"(<node><node class="Camera" tag="MainCamera" z="-5" halfHeight="0.5"/>
                                           <node class="SpriteRenderer"/></node>)",
                                  "Blinking.xml")
                      ->Make();
  auto renderer = scene->FirstBelow<SpriteRenderer>();
  renderer->m_sprite = image->sprite();
  // Otherwise the image would cover the renderer in the scene.
  image->SetEnabled(false);
  renderer->SetMaterial(Shader("Blink", {{"_TexFrameCount", 2}, {"_CurTex", 1}}));
  // With two cells the sprite is 50 pixels wide and spans 25 to 75; cell 1 is the right half,
  // green at the top.
  EXPECT_EQ(Seen(30, 10), kGreen);
  EXPECT_NE(Seen(20, 10), kGreen);  // it is as wide as one cell
  renderer->material()->Set("_Alpha1", 0.5f);
  // Half faded, cell 1 mixes with the next one, which after the last is cell 0, so half of its red
  // comes in.
  EXPECT_NEAR(int(Seen(30, 10) >> 16), 128, 2);
}

TEST_F(ShadingTest, ACameraBlursOnlyWhatItSees) {
  auto camera = Template::Parse(R"(<node class="Camera" tag="MainCamera" z="-5"/>)", "Eye.xml")->Make()->Get<Camera>();
  auto* effect = camera->object()->Add<Blurring>();
  EXPECT_EQ(Seen(49, 0), kRed);
  // Until now the canvas belonged to no camera and stayed sharp. Drawn by the camera, red and
  // green mix half and half at their border, while the corner, far from any border, stays red.
  image->Get<Canvas>()->m_camera = camera;
  uint32_t edge = Seen(49, 0);
  EXPECT_NEAR(int(edge >> 16), 128, 16);
  EXPECT_NEAR(int(edge >> 8 & 255), 128, 16);
  EXPECT_EQ(Seen(0, 0), kRed);
  effect->SetEnabled(false);
  EXPECT_EQ(Seen(49, 0), kRed);
}

}  // namespace
