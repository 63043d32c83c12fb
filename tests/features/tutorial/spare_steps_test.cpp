// The scripts that no step of the tables uses. No feature sends their events, so the tests do.
#include "beginner.h"
#include "engine/format.h"
#include "engine/template.h"
#include "features/cards/scroll_mgr.h"
#include "features/teams/package_mgr.h"
#include "features/tutorial/tutorial_script.h"
#include "ui/dialogue/dialog_mgr.h"

namespace {

// Runs tutorial scripts by hand by building a step from a line of template text and starting it in
// the real TutorialMgr. Begin prepares the account, logs in again, clears the lessons that are due
// and sets the manager's state as if a step had been chosen. After that a test alternates between
// Follow, which presses tips, and Send, which gives the event the script waits for. The handle in
// step turns empty when the step is destroyed, which is how the tests see its end.
struct SpareSteps : Beginner {
  testing::AssertionResult Begin(const char* script, const char* steps, const std::string& gifts,
                                 const char* account = "new") {
    with_tutorials = false;
    if (auto entered = EnterLobby(account); !entered) return entered;
    Command("give { " + gifts + " }");
    if (auto entered = LogInAgain(account); !entered) return entered;
    SkipLessons();
    TutorialMgr& tutorials = *TutorialMgr::Instance();
    tutorials.skipTutorial = false;
    tutorials.isOnNormalTutorial = true;
    tutorials.curTutorialStep = eTutorialStep::Task;
    // The step has no row in the tables, so it borrows the data of UpgradeHero, and Task as its
    // number. All this must be in place before StartCurrentStep.
    tutorials.curTutorialData =
        TutorialLobbyStaticDataSingleton::Instance()->GetStaticData(int(eTutorialStep::UpgradeHero));
    tutorials.Show(true);
    const std::string text = Format("<tutorialStep step=\"None\" script=\"{0}\" steps=\"{1}\"/>", script, steps);
    tutorials.currentStep =
        Template::Parse(text, "spare")->Make(tutorials.rootCanvas->stepContent)->Get<TutorialStep>();
    tutorials.StartCurrentStep();
    // Kept apart from the manager's currentStep, so that the tests ask about this very step even
    // if another takes its place.
    step = tutorials.currentStep;
    return testing::AssertionSuccess();
  }
  testing::AssertionResult Follow(int tips) {
    for (int tip = 0; tip < tips; ++tip)
      if (!FollowTip("Spare")) return testing::AssertionFailure() << "tip " << tip << " doesn't come\n" << log.Take();
    return testing::AssertionSuccess();
  }
  static void Send(int event) { TutorialMgr::Instance()->StepEvent(event); }

  Live<TutorialStep> step;
};

TEST_F(SpareSteps, FillATeam) {
  ASSERT_TRUE(Begin("TutorialTeamMgr", "TutorialTeamMgr", "heroes = { 1008 }"));
  ASSERT_TRUE(Follow(2));
  // The events must come in the script's order: 0 after the first two tips, 1 after the third,
  // which ends the step and must also close the team's screen.
  Send(0);
  ASSERT_TRUE(Follow(1));
  Send(1);
  EXPECT_TRUE(!step && !PackageMgr::Instance()->packageCanvas);
  EXPECT_EQ(Complaints(), "");
}

TEST_F(SpareSteps, ChangeADeck) {
  ASSERT_TRUE(Begin("TutorialFuncBase", "TutorialSetScroll", "", "player"));
  ASSERT_TRUE(Follow(4));
  Send(0);
  ASSERT_TRUE(Follow(1));
  Send(1);
  ASSERT_TRUE(Follow(1));
  EXPECT_TRUE(!step && !UI_ScrollMgr::Instance()->rootCanvas);
  EXPECT_EQ(Complaints(), "");
}

TEST_F(SpareSteps, ComposeAHero) {
  ASSERT_TRUE(Begin("TutorialSummonHero", "TutorialSummonHero", "items = { [row_of('HeroInfo', 15).Fragment] = 40 }"));
  ASSERT_TRUE(Follow(3));
  Send(0);
  // The new hero's dialogue would stand before the next tips, so it is taken away before they are
  // followed.
  DialogMgr::Instance()->DestroyCanvas();
  ASSERT_TRUE(Follow(2));
  Send(1);
  ASSERT_TRUE(Follow(1));
  Send(2);
  EXPECT_TRUE(!step && !PackageMgr::Instance()->packageCanvas);
}

// The third tip is the last in our template. Another could bind it to OnSpecialStepClick, which leads on.
TEST_F(SpareSteps, LeadOnIntoTheBalancedBattles) {
  ASSERT_TRUE(Begin("TutorialFuncBase", "TutorialTimeLimitGame", "", "player"));
  ASSERT_TRUE(Follow(2));
  ASSERT_TRUE(Reach([this] { return HasTip(); }));
  // Called directly because no tip in this template is bound to it. Six more tips follow before
  // the step ends.
  step->tutorialFunc->OnSpecialStepClick();
  ASSERT_TRUE(Follow(6));
  EXPECT_FALSE(step);
  EXPECT_EQ(Complaints(), "");
}

// The smithy is closed, so the step ends when it gets there.
TEST_F(SpareSteps, EndBeforeAClosedSmithy) {
  ASSERT_TRUE(Begin("TutorialFuncBase", "TutorialGardenSmith", "", "player"));
  ASSERT_TRUE(Follow(2));
  EXPECT_TRUE(Reach([this] { return !step; }));
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
