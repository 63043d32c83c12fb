/*
 * Checks that a Camera turns points of the world into points of the screen and back, and that
 * rectangles are hit where they are seen. The fixture makes a 1280 by 720 screen, so what lies
 * straight ahead lands at (640, 360). The camera starts without settings; a test sets
 * m_perspective itself before it relies on depth.
 */
#include "engine/camera.h"

#include <gtest/gtest.h>

#include "engine/screen.h"
#include "engine/world.h"

namespace {

struct CameraTest : testing::Test {
  CameraTest() { Screen::SetSize(1280, 720); }
  World world;
  Camera* camera = Object::Make("camera")->Add<Camera>();
};

void ExpectNear(Vector3 a, Vector3 b) { EXPECT_LT(Length(a - b), 0.01f) << a.x << " " << a.y << " " << a.z; }

TEST_F(CameraTest, ScreenAndWorldPointsTurnIntoOneAnother) {
  camera->m_perspective = true;
  camera->object()->SetPosition({0, 0, -10});
  ExpectNear(camera->ToScreen({0, 0, 0}), {640, 360, 10});
  // At a distance of 10 and 60 degrees, half of the height shows 5.77 units.
  ExpectNear(camera->ToScreen({0, 10 / std::sqrt(3.0f), 0}), {640, 720, 10});
  EXPECT_LT(camera->ToScreen({0, 0, -20}).z, 0);

  camera->object()->SetPosition({3, 4, 5});
  camera->LookAt({-2, 1, 9});
  // Looking at a point puts it in the middle, where its depth is the whole distance: the root of
  // 25 + 9 + 16, about 7.07.
  ExpectNear(camera->ToScreen({-2, 1, 9}), {640, 360, Length(Vector3(5, 3, 4))});
  Vector3 point(-1, 2, 8);
  ExpectNear(camera->ToWorld(camera->ToScreen(point)), point);
  Ray ray = camera->RayThrough(camera->ToScreen(point).xy());
  ExpectNear(ray.origin + ray.direction * Length(point - ray.origin), point);
}

TEST_F(CameraTest, RectanglesAreHitAsTheyAreSeen) {
  Object* card = Object::Make("card");
  card->SetRect({.pivot = {0, 0}, .position = {100, 50}, .size_delta = {200, 100}});
  card->SetLocalScale({2, 2, 1});
  // Doubled, the card reaches from (100, 50) to (500, 250), measured from the middle of the
  // screen.
  EXPECT_TRUE(ContainsScreenPoint(*card, {640 + 499, 360 + 249}));
  EXPECT_FALSE(ContainsScreenPoint(*card, {640 + 501, 360 + 200}));
  EXPECT_TRUE(ContainsScreenPoint(*card, {640 + 499, 360 + 249}, camera)) << "a camera without settings shows the same";
  // A local point undoes the scale: (120 - 100) / 2 = 10 and (60 - 50) / 2 = 5.
  EXPECT_EQ(ScreenToLocal(*card, {640 + 120, 360 + 60}), (Vector2{10, 5}));

  camera->m_perspective = true;
  EXPECT_FALSE(ScreenToLocal(*card, {700, 400}, camera)) << "it lies in the plane of the card";
  card->SetPosition({0, 0, -5});
  EXPECT_FALSE(ScreenToLocal(*card, {700, 400}, camera)) << "behind the camera";
  card->SetPosition({0, 0, 5});
  EXPECT_TRUE(ScreenToLocal(*card, {700, 400}, camera));
  card->SetLocalAngles({0, 90, 0});
  EXPECT_FALSE(ScreenToLocal(*card, {640, 360}, camera)) << "seen from its edge";
}

}  // namespace
