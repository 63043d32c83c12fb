/*
 * Steps components that move, scale, turn or fade an object along lists of values, and compares
 * each frame's reading with numbers worked out by hand. Make builds the object from a template,
 * Follow steps an eighth of a second before each reading, and ShowAgain turns the object off and
 * on, which starts its sequence anew.
 */
#include "ui/motion/sequences.h"

#include "engine/canvas.h"
#include "ui/motion/staged.h"

namespace {

struct SequencesTest : Staged {
  std::string FollowX(int frames) {
    return Follow(frames, [&] { return object->AnchoredPosition().x; });
  }
};

TEST_F(SequencesTest, EachStepRestsAFrameAndTheEndIsToldOnceARun) {
  auto* sequence = Make<PosSequence>(R"(<object class="PosSequence" ListPos="-200 5|0 5|40 5" ListTime="0.25 0"/>)");
  int ends = 0;
  sequence->finishEvent = [&] { ++ends; };
  for (int run = 1; run <= 2; ++run) {
    EXPECT_EQ(object->AnchoredPosition(), (Vector2{-200, 5}));
    // The first frame stays at -200, two frames of 0.125 cover the 0.25 seconds to 0, one frame
    // rests there, and the step of no length then lands on 40.
    EXPECT_EQ(FollowX(5), "-200 -100 0 0 40");
    EXPECT_EQ(Follow(3, [&] { return ends - run; }), "0 0 0");
    ShowAgain();
  }
  Step(5);
  EXPECT_EQ(ends, 2);
  sequence->m_bLoop = true;
  // The five frames above reached 40 but not the sixth, which tells the end. With m_bLoop set in
  // between, the run starts over instead and ends stays at 2.
  EXPECT_EQ(FollowX(3), "-200 -100 0");
  EXPECT_EQ(ends, 2);
}

TEST_F(SequencesTest, TheEndOfARunMayStartTheNext) {
  auto* sequence = Make<PosSequence>(R"(<object class="PosSequence" ListPos="0 0|8 0" ListTime="0.125"/>)");
  sequence->finishEvent = [this, sequence, back = List<Vector2>{{9, 0}, {1, 0}}] {
    // This clears the function that is running, which reads its captures afterwards, so the
    // sequence has to keep it alive until it returns.
    sequence->finishEvent = nullptr;
    sequence->m_ListPos = back;
    ShowAgain();
  };
  Step(3);
  EXPECT_EQ(object->AnchoredPosition().x, 9);
  Step(3);
  EXPECT_EQ(object->AnchoredPosition().x, 1);
}

TEST_F(SequencesTest, ADelayCountsFromTheLastShowingAndListsThatDoNotFitMoveNothing) {
  auto* sequence =
      Make<PosSequence>(R"(<object class="PosSequence" ListPos="1 0|9 0" ListTime="0" fDelayTime="0.5"/>)");
  Step(3);
  ShowAgain();
  EXPECT_EQ(FollowX(6), "1 1 1 1 1 9");
  ShowAgain();
  // Two positions have one gap and take one time; a second time makes the lists unequal.
  sequence->m_ListTime = {1, 1};
  object->SetAnchoredPosition({50, 0});
  ShowAgain();
  Step(10);
  EXPECT_EQ(object->AnchoredPosition().x, 50);
}

TEST_F(SequencesTest, EasedStepsRunOnWhenDisabledAndStartAnewWhenEnabled) {
  auto* sequence = Make<PosSequenceDotween>(
      R"(<node class="PosSequenceDotween" ListPos="0 0|16 0|0 0" ListTime="0.5 0.5" Ease="InQuad"/>)");
  auto x = [&] { return object->LocalPosition().x; };
  std::string run = Follow(12, x);
  // A quarter of the way InQuad gives 16 * 0.25 * 0.25 = 1, and on the way back 16 - 1 = 15.
  EXPECT_EQ(run, "0 1 4 9 16 16 15 12 7 0 0 0");
  ShowAgain();
  Step(2);
  ShowAgain();
  EXPECT_EQ(Follow(12, x), run);
  sequence->m_ListTime.clear();  // has no effect: the sequence has read its steps already
  ShowAgain();
  Step();
  sequence->SetEnabled(false);
  Step(12);
  // The step under way still arrives at 16, but the step back to 0 is not begun.
  EXPECT_EQ(x(), 16);
}

TEST_F(SequencesTest, ScalesTouchOnlyTheirAxes) {
  for (auto [type, scale] : {std::pair{"X", Vector3(2, 5, 1)}, {"Y", {4, 2, 1}}, {"XY", {2, 2, 1}}}) {
    Make(R"(<object class="ScaleSequence" scale="4 5 6" List="0.25 1 3" eType=")" + std::string(type) + "\"/>");
    // The second frame is halfway through 0.25 seconds, so 1 to 3 reads 2. The z of 6 reads 1 for
    // each type.
    Step(2);
    EXPECT_EQ(object->LocalScale(), scale) << type;
  }
}

TEST_F(SequencesTest, TurnsWaitForTheirDelayAndStayInThePlane) {
  Make(R"(<object class="RotateSequence" rotation="20 20 0" List="0.25 10 90" fDelayTime="0.25" bLoop="true"/>)");
  EXPECT_EQ(Follow(6, [&] { return Signed(object->LocalAngles().z); }), "0 10 10 50 90 10");
  EXPECT_NEAR(Signed(object->LocalAngles().x), 0, 1e-3);
}

TEST_F(SequencesTest, FadesUseTheGroupThatIsThereOrOneThatTakesNoInput) {
  auto* group = Make<CanvasGroup>(R"(<object class="AlphaSequence" List="0.5 0 1|0.25 1 0"/>)");
  EXPECT_FALSE(group->m_blocksPointer || group->m_interactable);
  EXPECT_EQ(Follow(10, [&] { return group->m_alpha; }), "0 0.25 0.5 0.75 1 1 0.5 0 0 0");

  group = Make<CanvasGroup>(R"(<object class="AlphaSequence CanvasGroup" alpha="0.5"/>)");
  object->Get<AlphaSequence>()->ProcessStart();
  Step();
  EXPECT_TRUE(group->m_blocksPointer);
  // Without a List the alpha of the template stays.
  EXPECT_EQ(group->m_alpha, 0.5f);
}

TEST_F(SequencesTest, TheDelayOfAFadeCountsFromTheLastShowing) {
  auto* group = Make<CanvasGroup>(R"(<object class="AlphaSequence" List="0.25 0.5 0" fDelayTime="0.5"/>)");
  Step(3);
  ShowAgain();
  EXPECT_EQ(Follow(7, [&] { return group->m_alpha; }), "1 1 1 0.5 0.5 0.25 0");
}

}  // namespace
