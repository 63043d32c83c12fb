/*
 * Builds small pieces of interface from markup, lets time pass in steps and checks what the
 * widgets have done to them. Make puts up the piece that a test then knows as object, ShowAgain
 * starts its showing afresh, and Follow notes a value after each step. The widgets under test turn
 * images gray, delay children, fit canvases to the window and slide a picture.
 */
#include "boot/resources/sprite_mgr.h"
#include "engine/canvas.h"
#include "engine/graphic.h"
#include "engine/material.h"
#include "engine/screen.h"
#include "ui/motion/staged.h"
#include "ui/widgets/gray_control.h"

namespace {

using SmallWidgetsTest = Staged;

TEST_F(SmallWidgetsTest, GrayReachesWhatIsSwitchedOnAndGivesSavedMaterialsBack) {
  Ref<Material> gray = Material::Load("Materials/Gray.mat"), special = New<Material>();
  Make("<node/>")->Add<SpriteMgr>()->grayMaterial = gray;
  auto* control = Make<GrayControl>(R"(
    <image name="row" class="GrayControl" active="false">
      <image name="NoGray_Frame"><image name="icon"/></image>
      <image name="myLockIcon"/><image name="maskLoop2"/>
      <object active="false"><image name="hidden"/></object>
    </image>)");
  // Lists the images that have exactly this material, the control's own image as "row".
  auto with = [&](const Ref<Material>& material) {
    std::string names;
    for (Image* image : object->AllBelow<Image>())
      if (image->material() == material) names += image->object() == object ? "row " : image->name() + " ";
    return names;
  };
  auto saved = New<GrayRecoverData>();
  saved->imageWithMaterial = object->FindBelow("icon")->Get<Image>();
  saved->objcectMaterial = special;

  control->SetGray(true, List<Ref<GrayRecoverData>>{saved});
  EXPECT_TRUE(control->isGray);
  // NoGray_Frame is left out but not the icon inside it; the lock, the mask and the image below
  // the inactive object keep their materials too.
  EXPECT_EQ(with(gray), "row icon ");
  control->SetGray(false, List<Ref<GrayRecoverData>>{saved});
  EXPECT_EQ(with(gray), "");
  EXPECT_EQ(with(special), "icon ");
  // Without the saved data the icon loses even the special material that the call before has given
  // back.
  control->SetGray(false);
  EXPECT_EQ(with(special), "");
  EXPECT_EQ(control->imageList.size(), 2u);
}

TEST_F(SmallWidgetsTest, ChildrenComeLateAfterEachShowing) {
  Make(R"(<object class="DelayShowChild" fDelay="0.5"><image/></object>)");
  Step(3);
  ShowAgain();
  // Made after the showing has begun and still shown with the other child: the sum goes from 0
  // straight to 2 at the fourth step, when the half second is over.
  Object* newcomer = Object::Make("newcomer", object);
  newcomer->SetActive(false);
  EXPECT_EQ(Follow(4, [&] { return object->Child(0)->IsActive() + newcomer->IsActive(); }), "0 0 0 2");
  ShowAgain();
  EXPECT_FALSE(object->Child(0)->IsActive());
}

TEST_F(SmallWidgetsTest, CanvasesFitEachShapeOfWindowOnTheDefaultLayer) {
  Vector2 old{float(Screen::Width()), float(Screen::Height())};
  auto* scaler = Make<CanvasScaler>(R"(<screen class="CanvasScalerHelper CanvasOrderHelper" sortingLayer="UI"/>)");
  // The second window is narrower than its reference, so the width is kept and the height grows:
  // 1920 * 768 / 1024 = 1440.
  for (auto [window, reference, size] : {std::array<Vector2, 3>{{{2340, 1080}, {2340, 1080}, {2340, 1080}}},
                                         {{{1024, 768}, {1920, 1080}, {1920, 1440}}}}) {
    Screen::SetSize(int(window.x), int(window.y));
    Step();
    EXPECT_EQ(scaler->m_referenceResolution, reference);
    EXPECT_LT(Length(object->Size() - size), 0.01f);
  }
  EXPECT_EQ(object->Get<Canvas>()->m_sortingLayer, "Default");
  // The window's size outlives this test, so the old one is put back for those that follow.
  Screen::SetSize(int(old.x), int(old.y));
}

TEST_F(SmallWidgetsTest, APictureSlidesAloneAndThenHides) {
  auto* image = Make<Image>(R"(<image class="SpriteUV" spriteImage="." material="Materials/Gray.mat" timeInterval="0.5"
                                      curve="0 0 1 1, 1 1 1 1" startHori="1" horiDir="-2" vertDir="3"/>)");
  Ref<Material> shared = image->material();
  // Four steps fill the interval of 0.5 seconds. The offset starts at 1 and moves by -2 in all: 1
  // - 2 * 0.25 = 0.5 after the first step, 1 - 2 = -1 after the last.
  EXPECT_EQ(Follow(4, [&] { return image->material()->Get<float>("_UOffset"); }), "0.5 0 -0.5 -1");
  EXPECT_EQ(image->material()->Get<float>("_VOffset"), 3);
  EXPECT_FALSE(object->IsActive());
  // The offsets went into a material of the image's own; in the shared one they would have moved
  // other pictures as well.
  EXPECT_FALSE(shared->Has("_UOffset"));

  Make(R"(<image class="SpriteUV" spriteImage="." timeInterval="0"/>)");
  Step();
  EXPECT_TRUE(object->IsActive());
}

}  // namespace
