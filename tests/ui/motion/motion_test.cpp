/*
 * Steps small motion components through time and compares what they do, step by step, with a
 * written sequence. Make builds an object from a template, Step moves time on, and Follow does so
 * while noting a value after each step. ShowAgain starts a component over, as happens when an
 * object is used again. One step is an eighth of a second, so 0.5 seconds are four steps, and all
 * the sequences below follow from that.
 */
#include "boot/resources/sprite_mgr.h"
#include "engine/graphic.h"
#include "engine/renderer.h"
#include "engine/slider.h"
#include "engine/sprite.h"
#include "ui/motion/bezier.h"
#include "ui/motion/flip_books.h"
#include "ui/motion/staged.h"
#include "ui/motion/turns.h"
#include "ui/motion/vague_tool.h"

namespace {

using MotionTest = Staged;

TEST_F(MotionTest, ObjectsGoWhenTheirTimeIsUp) {
  Make(R"(<object class="AutoHideSelf" fDuration="0.5"/>)");
  // Three of the four steps have passed when it is shown again. The full time must then run anew,
  // or it would vanish after the next step.
  Step(3);
  ShowAgain();
  EXPECT_EQ(Follow(5, [&] { return object->IsActive(); }), "1 1 1 0 0");

  Make(R"(<object class="AutoDestroySelf" fDuration="0.25"/>)");
  EXPECT_EQ(Follow(3, [&] { return bool(object); }), "1 1 0");
}

TEST_F(MotionTest, APooledObjectGoesHome) {
  Object* lent = Make(R"(<node><node class="AutoRecycleSelf" fDuration="0.25" x="7" scale="2"/></node>)")->Child(0);
  // The template doesn't hide the node; its component does, as long as it lies in the pool.
  EXPECT_FALSE(lent->IsActiveSelf());
  lent->SetParent(nullptr);
  lent->SetActive(true);
  EXPECT_EQ(Follow(2, [&] { return lent->IsActiveSelf(); }), "1 0");
  EXPECT_EQ(lent->parent(), object.get());
  // On its return the place is reset, here from 7 to 0, but the scale is kept.
  EXPECT_EQ(lent->LocalPosition(), Vector3());
  EXPECT_EQ(lent->LocalScale().x, 2);
}

TEST_F(MotionTest, TurnsAndSwings) {
  struct {
    // Begins with the class name, as the loop puts "class=" in front.
    const char* attributes;
    float Vector3::*axis;
    const char* angles;
  } const cases[] = {
      {R"("AutoRotate" roateDegreesPerSecond="0 0 -80" rotation="5")", &Vector3::z, "-5 -15 -25 -35 -45 -55 -65"},
      {R"("AutoRotateFixDegree" fDuration="0.25" vDegree="0 0 30")", &Vector3::z, "0 0 30 30 30 60 60"},
      // It lands exactly on both ends.
      {R"("Auto3DSwing" fSpeed="160")", &Vector3::y, "-10 10 30 10 -10 -30 -10"},
      {R"("Auto3DSwing" axis="X" fBeginAngle="50" fEndAngle="0" fSpeed="160")", &Vector3::x, "30 10 0 20 40 50 30"},
      {R"("AutoSwing" fSpeed="400")", &Vector3::z, "10 -40 -60 -10 40 60 10"},
      {R"("AutoSwing" fInitAngle="-20" fSpeed="160")", &Vector3::z, "0 20 0 -20 0 20 0"},
      {R"("AutoSwing" fInitAngle="0" rotation="5")", &Vector3::z, "5 5 5 5 5 5 5"}};
  for (auto [attributes, axis, angles] : cases) {
    Make("<object class=" + std::string(attributes) + "/>");
    EXPECT_EQ(Follow(7, [&] { return Signed(object->LocalAngles().*axis); }), angles) << attributes;
  }
}

TEST_F(MotionTest, APopUpOvershootsAndSettles) {
  Make(R"(<object class="PopUpEffect" fDuration="0.5"/>)");
  Step(2);
  ShowAgain();
  // The scale must be zero at once, before any step, or the full size would flash up for a frame.
  EXPECT_EQ(object->LocalScale(), Vector3());
  // It is larger than its full size from the second step and exactly 1 after the four steps of its
  // duration.
  EXPECT_EQ(Follow(5, [&] { return object->LocalScale().x; }), "0.82 1.09 1.06 1 1");
}

TEST_F(MotionTest, ImagesAreShownOneAtATimeAndTheLastStays) {
  auto* show = Make<ImageShow>(R"(<object class="ImageShow" fDiffTime="0.25">
    <image name="m_ListImage"/><image name="m_ListImage"/><image name="m_ListImage"/></object>)");
  auto shown = [&] {
    int digits = 0;
    // Reads the images as digits: only the first gives 100, only the second 10, only the third 1.
    // Two at once would give 110 or 11.
    for (Object* child : object->children()) digits = digits * 10 + child->IsActiveSelf();
    return digits;
  };
  EXPECT_EQ(Follow(7, shown), "100 10 10 1 1 1 1");
  show->Show(0);
  EXPECT_EQ(Follow(1, shown), "100");
  // Without time between the images the last is shown immediately, with no step needed.
  show->m_fDiffTime = 0;
  ShowAgain();
  EXPECT_EQ(shown(), 1);
  Make(R"(<object class="ImageShow ImageSequenece"/>)");  // without pictures nothing goes wrong
  Step(3);
}

TEST_F(MotionTest, PicturesGoRound) {
  auto* book = Make<ImageSequenece>(R"(<image class="ImageSequenece"/>)");
  book->textureList = {New<Sprite>(), New<Sprite>(), New<Sprite>()};
  world.Step(0.01f);
  for (size_t place : {0, 1, 2, 0}) {
    // Just over 0.05 seconds, so that each step brings exactly one new picture, and after the last
    // the first again.
    world.Step(0.0501f);
    EXPECT_EQ(object->Get<Image>()->sprite(), book->textureList[place]);
  }
}

TEST_F(MotionTest, EachSheetHasAMaterialOfItsOwn) {
  Make(R"(<node class="BundleConfigMgr BundleResMgr"/>)");
  object->Add<SpriteMgr>()->spriteAnimationMaterial = Material::Load("Materials/SpriteAnimation.mat");
  auto* first = Make<Image>(R"(<object class="SpriteAnimation" row="2" col="3" sumFrameCount="5" speed="0.5"
                                       imagePath="UI/Drawing/Mira.png"/>)");
  auto* second = Make<Image>(R"(<image class="SpriteAnimation" sprite="UI/Drawing/Mira.png" imagePath="None.png"/>)");
  Step();
  // The second sheet was made later with other values. Were the material shared, those of the
  // first would be overwritten.
  for (auto [name, value] : {std::pair{"_Row", 2.0f}, {"_Col", 3}, {"_FrameCount", 5}, {"_Speed", 0.5f}})
    EXPECT_EQ(first->material()->Get<float>(name), value) << name;
  EXPECT_TRUE(first->sprite());
  // A path that leads to no picture also clears the sprite that the template had set.
  EXPECT_FALSE(second->sprite());
  log.Take();
}

TEST_F(MotionTest, ABlinkFlipsAtOnceAndFadesBetweenFlips) {
  auto* renderer = Make<Renderer>(
      R"(<node class="UVBlink SpriteRenderer" materials="Materials/Blink.mat" acurve="0 0, 1 1" timeInterval="0.25"/>)");
  auto place = [&] {
    // Whole numbers are the picture and the rest is the fade: 1.5 is picture 1, half faded. Two
    // steps make a flip, and after picture 2 comes 0.
    return renderer->material()->Get<float>("_CurTex") + renderer->material()->Get<float>("_Alpha1");
  };
  EXPECT_EQ(Follow(7, place), "1 1.5 2 2.5 0 0.5 1");
  EXPECT_EQ(renderer->material()->Get<float>("_TexFrameCount"), 3);
  // The values go into a copy of the renderer's own, so the loaded material must not have them.
  EXPECT_FALSE(Material::Load("Materials/Blink.mat")->Has("_CurTex"));
}

TEST_F(MotionTest, TheBlurWorksOnAQuarterOfThePicture) {
  auto* tool = Make<VagueTool>(R"(<node class="VagueTool" modelMaterial="Materials/Vague.mat"/>)");
  std::ostringstream drawn;
  BlitListener old = ReplaceBlitListener([&](const Blit& blit) {
    drawn << blit.source.width << '>' << blit.destination.width;
    if (blit.material) drawn << ':' << blit.pass << '@' << blit.material->Get<float>("_DownSampleValue");
    drawn << ' ';
  });
  auto source = New<RenderTexture>(35, 35), destination = New<RenderTexture>(35, 35);
  for (bool begun : {false, true}) {
    tool->isBegin = begun;
    tool->OnRenderImage(source, destination);
  }
  // The listener is shared, and this one refers to local variables, so it has to be replaced
  // before the test ends.
  ReplaceBlitListener(std::move(old));
  // Before the start the picture is copied as it is. Afterwards it shrinks to 35 / 4 = 8, goes
  // through four rounds of passes 1 and 2 with the value growing by 1, and is copied back to full
  // size.
  EXPECT_EQ(drawn.str(),
            "35>35 35>8:0@0.25 8>8:1@0.25 8>8:2@0.25 8>8:1@1.25 8>8:2@1.25 8>8:1@2.25 8>8:2@2.25 8>8:1@3.25 "
            "8>8:2@3.25 8>35 ");
}

TEST_F(MotionTest, ACurveFollowsItsPointsWhenTheyChange) {
  // The two middle points are offsets from the ends, not places. At half time the result is (4 *
  // p0 + 3 * p1 + 3 * p2 + 4 * p3) / 8, so x is (8 + 40) / 8 = 6.
  Bezier curve({2, 0, 0}, {}, {}, {10, 0, 4});
  EXPECT_EQ(curve.GetPointAtTime(0.5f), Vector3(6, 0, 2));
  curve.p1 = {0, 8, 0};
  EXPECT_EQ(curve.GetPointAtTime(0.5f), Vector3(6, 3, 2));
  // The offset of 8 had raised the middle by 3 and this one lowers it by 6, which gives -3. The
  // fields are changed directly, so the curve can't rely on values reckoned at its making.
  curve.p2 = {0, -16, 0};
  EXPECT_EQ(curve.GetPointAtTime(0.5f), Vector3(6, -3, 2));
  EXPECT_EQ(curve.GetPointAtTime(1), curve.p3);
}

TEST_F(MotionTest, TheDevelopersSlidersBendTheLine) {
  Object* trial = Template::Load("Developer/Bezier")->Make();
  // Both sliders are set before the step, which then has to draw the whole line anew with the two
  // values.
  trial->AllBelow<Slider>().at(0)->SetValue(-2);
  trial->AllBelow<Slider>().at(1)->SetValue(4);
  Step();
  const List<Vector3>& points = trial->FirstBelow<LineRenderer>()->m_points;
  ASSERT_EQ(points.size(), 100u);
  EXPECT_EQ(points[49], Vector3(3, 1, 0));
  EXPECT_EQ(points[99], Vector3(0, 5, 0));
}

}  // namespace
