/*
 * Draws small scenes and compares single pixels with the colours that must stand there. Box makes
 * an image and Layer a canvas with an order of its own; Seen takes a picture and reads one point.
 * The window is 100 by 100 and a box is 60 by 60 unless told otherwise, so it covers -30 to 30
 * around the middle. Each call of Seen takes a new picture, so a changed field counts from the
 * next check on.
 */
#include "engine/draw.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/assets.h"
#include "engine/camera.h"
#include "engine/draw_order.h"
#include "engine/event_trigger.h"
#include "engine/graphic.h"
#include "engine/input.h"
#include "engine/renderer.h"
#include "engine/screen.h"
#include "engine/sprite.h"
#include "engine/world.h"

namespace {

constexpr Color kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1}, kBlue{0, 0, 1, 1};

struct DrawTest : testing::Test {
  DrawTest() { Screen::SetSize(100, 100); }

  Object* Box(Object* parent, Color color, Vector2 position = {}, Vector2 size = {60, 60}) {
    Object* box = Object::Make("box", parent);
    box->SetRect({.position = position, .size_delta = size});
    box->Add<Image>()->m_color = color;
    return box;
  }
  Canvas* Layer(Object* parent, Color color, int order) {
    Canvas* canvas = Box(parent, color)->Add<Canvas>();
    canvas->m_overrideSorting = true;
    canvas->m_sortingOrder = order;
    return canvas;
  }
  // What stands at a point, measured from the middle with y upwards.
  static uint32_t Seen(int x = 0, int y = 0) { return TakePicture().At(50 + x, 49 - y) & 0xFFFFFF; }

  World world;
};

TEST_F(DrawTest, CanvasesLieInTheirOrderAndTiesGoToTheLaterOne) {
  Object* root = Layer(nullptr, kRed, 0)->object();
  Canvas* first = Layer(root, kGreen, 1);
  Canvas* second = Layer(root, kBlue, 1);
  EXPECT_EQ(Seen(), 0x0000FFu);
  // Below the 0 of the root, a canvas goes behind the box that the root itself draws.
  second->m_sortingOrder = -1;
  EXPECT_EQ(Seen(), 0x00FF00u);
  first->m_sortingOrder = -2;
  EXPECT_EQ(Seen(), 0xFF0000u);
  first->m_overrideSorting = false;  // now a part of the canvas above
  EXPECT_EQ(Seen(), 0x00FF00u);
  first->object()->SetActive(false);
  EXPECT_EQ(Seen(), 0xFF0000u);
}

TEST_F(DrawTest, WhatStandsAboveFadesAndCutsWhatStandsBelow) {
  Object* root = Layer(nullptr, {0, 0, 0, 1}, 0)->object();
  Object* window = Box(root, {1, 1, 1, 0}, {}, {20, 20});
  // The content reaches from -30 to 30 across and from 0 to 20 up, the window only 10 each way. So
  // (15, 15) lies in the content alone and (5, 5) in both.
  Object* content = Box(window, kRed, {0, 10}, {60, 20});
  EXPECT_EQ(Seen(15, 15), 0xFF0000u);
  window->Add<Mask>();
  EXPECT_EQ(Seen(15, 15), 0u);
  EXPECT_EQ(Seen(5, 5), 0xFF0000u);
  window->Add<CanvasGroup>()->m_alpha = 0.5f;
  // Half of 255 over black; the fading of the group reaches the box below it.
  EXPECT_NEAR(int(Seen(5, 5) >> 16), 128, 2);
  window->Get<CanvasGroup>()->m_alpha = 0;
  EXPECT_EQ(Seen(5, 5), 0u);
  content->Add<CanvasGroup>()->m_ignoreParentGroups = true;
  EXPECT_EQ(Seen(5, 5), 0xFF0000u);
}

TEST_F(DrawTest, AnImageFillsFromEitherEnd) {
  auto image = Box(Layer(nullptr, kBlue, 0)->object(), kRed)->Get<Image>();
  // A quarter of 60 is 15, so the fill ends at -15 or begins at 15. A point 20 from the middle is
  // therefore red on one side and blue on the other.
  image->SetFill(0.25f);
  for (bool vertical : {false, true})
    for (bool from_end : {false, true}) {
      image->m_fillVertical = vertical;
      image->m_fillFromEnd = from_end;
      const int filled = from_end ? 20 : -20;
      EXPECT_EQ(vertical ? Seen(0, filled) : Seen(filled, 0), 0xFF0000u);
      EXPECT_EQ(vertical ? Seen(0, -filled) : Seen(-filled, 0), 0x0000FFu);
    }
}

TEST_F(DrawTest, HugeAndEndlessTextsAreDrawn) {
  Object* label = Object::Make("label", Layer(nullptr, kBlue, 0)->object());
  label->SetRect({});
  Text* text = label->Add<Text>();
  text->m_wraps = false;
  // Without wrapping, all 2000 letters stand in one line, far larger than the window. Only the
  // drawing without an exception is checked, not the look.
  text->SetText("<size=9999>" + std::string(2000, 'W'));
  EXPECT_NO_THROW(TakePicture());
}

TEST_F(DrawTest, WhateverTakesAPressIsFramedWhenKeysLeadToIt) {
  Object* cell = Box(Layer(nullptr, {0, 0, 0, 1}, 0)->object(), kRed, {}, {20, 20});
  // An empty listener is enough to make the cell take a press, and with that a stop for the keys.
  cell->Add<EventTrigger>()->m_click.Add([](const PointerEvent&) {});
  // The cell ends at 10, so 13 shows the ground until the frame is drawn around it.
  EXPECT_EQ(Seen(13, 0), 0u);
  Input::PressKey(Key::Tab);
  world.Step(0);
  const uint32_t frame = Seen(13, 0);
  EXPECT_NE(frame, 0u);
  // The cell is now larger than the window and its own edges are out of sight.
  cell->SetSize({200, 200});
  EXPECT_EQ(Seen(48, 0), frame) << "along the window's edges";
}

TEST_F(DrawTest, ObjectsTurnAndScaleWithThoseAbove) {
  Object* root = Layer(nullptr, {0, 0, 0, 1}, 0)->object();
  Object* arm = Object::Make("arm", root);
  arm->SetLocalAngles({0, 0, 90});
  arm->SetLocalScale({2, 2, 1});
  Box(arm, kRed, {10, 0}, {10, 4});  // from (0, 10) to (0, 30), 8 wide
  EXPECT_EQ(Seen(0, 20), 0xFF0000u);
  EXPECT_EQ(Seen(3, 12), 0xFF0000u);
  EXPECT_EQ(Seen(6, 20), 0u);
  // This is where the box would stand if the arm didn't turn.
  EXPECT_EQ(Seen(20, 0), 0u);
}

TEST_F(DrawTest, LettersShow) {
  Object* root = Layer(nullptr, {0, 0, 0, 1}, 0)->object();
  ::Text* text = Box(root, {1, 1, 1, 0})->Add<::Text>();
  text->m_text = "■■";
  text->m_size = 20;
  text->m_color = kGreen;
  text->m_align = TextAlign::Center;
  // Two squares of size 20 around the middle reach about 20 to each side, so 8 is inside and 28 is
  // not.
  EXPECT_EQ(Seen(8, 0), 0x00FF00u);
  EXPECT_EQ(Seen(28, 0), 0u);
  text->m_text = "🟥🟥";
  // The text is still set to green, yet red must prevail.
  EXPECT_GT(Seen(8, 0), 0xC00000u) << "emoji keep their colours";
}

TEST_F(DrawTest, PicturesComeFromFilesAndFillTheirPlace) {
  Object* root = Layer(nullptr, {0, 0, 0, 1}, 0)->object();
  Image* image = Box(root, {1, 1, 1, 1})->Get<Image>();
  EXPECT_NE(Seen(), 0u);  // a quiet stand-in
  std::string folder = std::string(std::getenv("XDG_DATA_HOME")) + "/pictures";
  std::filesystem::create_directories(folder);
  Screen::SetSize(4, 2);
  // A red box larger than the tiny window fills it, and the saved picture is 4 by 2 of plain red.
  // It is switched off afterwards because its canvas lies above the image.
  Object* red = Layer(nullptr, kRed, 1)->object();
  SavePicture(folder + "/red.png");
  Screen::SetSize(100, 100);
  red->SetActive(false);
  // The file is found although the case of its name and its ending differ.
  image->SetSprite(New<AssetFolder>(folder)->Load<Sprite>("Red.jpg"));
  ASSERT_TRUE(image->sprite());
  EXPECT_EQ(image->PreferredSize(0), (Vector2{4, 2}));
  EXPECT_EQ(Seen(0, 25), 0xFF0000u);
  image->m_keepsAspect = true;
  // The shape of 4 by 2 makes the picture 60 by 30, which ends at 15 above the middle.
  EXPECT_EQ(Seen(0, 25), 0u);
  image->m_color = {0.5f, 1, 1, 1};
  EXPECT_NEAR(int(Seen() >> 16), 128, 2);
}

TEST_F(DrawTest, APartOfAModelTurnsFadesAndTakesTheColoursOfItsMaterial) {
  Object* eye = Object::Make("eye");
  eye->SetTag("MainCamera");
  eye->SetPosition({0, 0, -5});
  eye->Add<Camera>();
  const uint32_t empty = Seen();
  auto* part = Object::Make("part")->Add<MeshRenderer>();
  part->m_sprite = Content().Load<Sprite>("VFX/Shapes/Disc.png");
  // Makes the picture 40 units wide whatever its size in pixels.
  part->m_pixelsPerUnit = part->m_sprite->size().x / 40;
  // The part hangs on the middle of its lower edge, so it stands above its position. Turned by 90
  // degrees it lies to the left.
  part->m_pivot = {0.5f, 0};
  part->m_color = kRed;
  part->SetMaterial(New<Material>());
  EXPECT_EQ(Seen(0, 25), 0xFF0000u);
  part->object()->SetLocalAngles({0, 0, 90});
  EXPECT_EQ(Seen(0, 25), empty);
  EXPECT_EQ(Seen(-25, 0), 0xFF0000u);

  part->material()->Set("_TotalPower", 1.5f);
  // More than full power lightens the red by raising the other colours as well.
  EXPECT_GT(Seen(-25, 0), 0xFF2020u);
  part->material()->Set("_TotalPower", 1);
  part->material()->Set("_VertexColor", kBlue);
  // The colour of the material takes the place of the part's own; red times blue would be black.
  EXPECT_EQ(Seen(-25, 0), 0x0000FFu);
  part->material()->Set("_Alpha", 0);
  EXPECT_EQ(Seen(-25, 0), empty);
  part->material()->Set("_Alpha", 1);
  part->SetEnabled(false);
  EXPECT_EQ(Seen(-25, 0), empty);
}

TEST_F(DrawTest, ModelsStandWhereTheCameraSeesThem) {
  Object* eye = Object::Make("eye");
  eye->SetTag("MainCamera");
  eye->SetPosition({0, 1, -5});
  eye->Add<Camera>()->m_perspective = true;
  uint32_t empty = Seen(20, 0);
  Object* model = Object::Make("model");
  model->SetPosition({2, 0.3f, 0});
  auto* body = Object::Make("body", model)->Add<SkinnedMeshRenderer>();
  body->m_sprite = Content().Load<Sprite>("UI/ScrollArt/AnvilSong.png");
  body->m_pixelsPerUnit = body->m_sprite->size().x / 2;
  EXPECT_NE(Seen(34, 0), empty);
  EXPECT_EQ(Seen(-34, 20), empty);
  model->SetPosition({0, 0, -20});  // behind the camera
  EXPECT_EQ(Seen(34, 0), empty);

  // A canvas that stands in the scene is seen by its camera.
  Canvas* canvas = Layer(nullptr, kRed, 0);
  canvas->m_camera = eye->Get<Camera>();
  canvas->object()->SetPosition({2, 1, 0});
  canvas->object()->SetLocalScale({0.01f, 0.01f, 1});
  // At a distance of 5 and 60 degrees, half of the height shows 2.89 units on 50 pixels, or 17.3
  // for each. Two units to the right is thus 34.6, and the scaled box reaches about 5 to each
  // side, well short of the middle.
  EXPECT_EQ(Seen(34, 0), 0xFF0000u);
  EXPECT_NE(Seen(0, 0), 0xFF0000u);
}

}  // namespace
