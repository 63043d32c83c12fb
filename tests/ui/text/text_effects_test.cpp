/*
 * Checks what text effects do to letters, partly on the bare mesh and partly on a drawn picture.
 * The fixture owns one text without a canvas; Mesh arranges it and applies a single effect by
 * hand, while the picture test puts the text below a canvas of its own. Steps of zero seconds let
 * the layout catch up without time passing.
 */
#include <gtest/gtest.h>

#include "engine/canvas.h"
#include "engine/draw.h"
#include "engine/screen.h"
#include "engine/world.h"
#include "ui/text/gradient_text.h"
#include "ui/text/text_express.h"
#include "ui/text/text_init.h"

namespace {

struct TextEffectsTest : testing::Test {
  TextEffectsTest() { Screen::SetSize(200, 100); }
  // Starts from a fresh mesh each time and applies only the given effect, so several gradients can
  // sit on the same object without mixing.
  TextMesh Mesh(const TextMeshEffect& effect) {
    TextMesh mesh = MeshOf(*text, {200, 100}, *Fonts::Arrange(text->Runs()));
    effect.ModifyMesh(mesh);
    return mesh;
  }
  World world;
  Object* object = Object::Make("text");
  Text* text = object->Add<Text>();
};

TEST_F(TextEffectsTest, GradientsCutLettersIntoBands) {
  text->SetText("A");
  auto& three = *object->Add<Gradient3Text>();
  TextMesh mesh = Mesh(three);
  // A letter has six vertices and each band six of its own: two bands make 12, three make 18.
  // Vertex 6 * band + 2 lies on the lower edge of its band, hence 2, 8 and 14 below.
  ASSERT_EQ(mesh.size(), 12u);
  EXPECT_EQ(mesh[0].color, (Color{1, 1, 1, 1}));
  EXPECT_EQ(mesh[2].color, three.colorCenter);
  EXPECT_EQ(mesh[8].color, three.colorBottom);
  three.MultiplyTextColor = true;
  // The multiplied colour comes out one 255th short of full, and the comparison is exact.
  EXPECT_EQ(Mesh(three)[0].color.r, 254 / 255.0f);
  auto& four = *object->Add<Gradient4Text>();
  mesh = Mesh(four);
  ASSERT_EQ(mesh.size(), 18u);
  EXPECT_EQ(mesh[0].color, four.topColor);
  EXPECT_NEAR(mesh[2].color.g, 0, 1e-3);
  EXPECT_NEAR(mesh[8].color.g, 1, 1e-3);
  EXPECT_EQ(mesh[14].color, four.bottomColor);
}

TEST_F(TextEffectsTest, AGradientIsSeenUntilAColourRowReplacesIt) {
  Object* root = Object::Make("root");
  root->SetRect({.size_delta = {200, 100}});
  root->Add<Canvas>();
  object->SetParent(root);
  object->SetRect({.size_delta = {200, 100}});
  text->SetText("IIIIII");
  text->m_bold = true;
  text->m_align = TextAlign::Center;
  text->SetSize(80);
  auto* gradient = object->Add<GradientText>();
  gradient->topColor = {1, 0, 0, 1};
  gradient->bottomColor = {0, 0, 1, 1};
  world.Step(0);
  // The pixel of a row that has the least of the background.
  auto seen = [](int row) {
    Picture picture = TakePicture();
    uint32_t best = 0;
    // Between pure red and pure blue the two bytes add up to about 255 wherever a letter covers
    // the pixel fully, so the largest sum finds such a pixel whatever the mix.
    auto light = [](uint32_t pixel) { return (pixel >> 16 & 0xFF) + (pixel & 0xFF); };
    for (int x = 0; x < 200; ++x)
      if (uint32_t pixel = picture.At(x, row) & 0xFFFFFF; light(pixel) > light(best)) best = pixel;
    return best;
  };
  uint32_t upper = seen(35), lower = seen(65);
  EXPECT_GT(upper >> 16, upper & 0xFF);
  EXPECT_LT(lower >> 16, lower & 0xFF);
  // Neither end of the gradient has green, so green here would come from something else.
  EXPECT_EQ((upper | lower) & 0xFF00, 0u);

  ColorStaticDataSingleton::CreateInstance()->Load();
  auto* row = object->Add<TextInitByColorInfo>();
  row->m_strColorInfo = "White";
  row->Init();
  world.Step(0);
  // The row takes the gradient off the object, or its red and blue would tint the white.
  EXPECT_FALSE(object->Get<GradientText>());
  EXPECT_EQ(seen(50), 0xFFFFFFu);
}

TEST_F(TextEffectsTest, IconsStandInTheGapsOfTheirText) {
  Object* place = Object::Make("express");
  place->SetRect({.size_delta = {400, 60}});
  auto* express = place->Add<TextExpress>();
  express->SetText("你 <quad name=Sword size=30 width=1 x=9 y=9 />and <quad name=Old Bow size=20 width=1 x=2 y=-3 />");
  world.Step(0);
  // Four vertices a character: the first tag starts at character 2, so 2 * 4 = 8. It is 43
  // characters long and four more follow, so the second starts at 49, and 49 * 4 = 196.
  EXPECT_EQ(express->m_ImagesVertexIndex, (List<int32_t>{8, 196}));
  ASSERT_EQ(express->m_ImagesPool.size(), 2u);
  auto *first = express->m_ImagesPool[0]->object(), *second = express->m_ImagesPool[1]->object();
  // Callers measure with a letter a at the end and subtract it, so that the blank before the icon
  // counts.
  auto width = [&](std::string_view before) { return Fonts::Arrange(before, express->size())->size.x; };
  EXPECT_EQ(first->Size(), (Vector2{30, 30}));
  // An icon is placed by its middle, hence half of 30. The 2 is the same for both icons, although
  // their x differs.
  EXPECT_NEAR(first->rect().position.x, width("你 a") - width("a") + 15 + 2, 1);
  EXPECT_NEAR(second->rect().position.x, width("你 and a") - width("a") + 30 + 10 + 2, 1);
  EXPECT_EQ(first->rect().position.y, -33);

  express->SetText("<quad name=Bow size=20 width=1 x=0 y=0 /><quad name=Bow size=20% width=1 x=0 y=0 />");
  world.Step(0);
  EXPECT_TRUE(express->m_ImagesPool[0]->IsEnabled());
  // A size of 20% does not make an icon, and the image left over is disabled but stays in the
  // pool.
  EXPECT_FALSE(express->m_ImagesPool[1]->IsEnabled());
  express->SetText("<quad name=Bow size=x />");
  world.Step(0);
  EXPECT_FALSE(express->m_ImagesPool[0]->IsEnabled());
}

}  // namespace
