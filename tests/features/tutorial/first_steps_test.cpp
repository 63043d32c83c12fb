// The whole way of a beginner who does only what the tips ask for, from the first call for a hero on.
#include "beginner.h"

namespace {

// Tests that a new role gets through the first lessons by following tips alone, even after a cut
// line, a skipped step, a command or a hero's entry closed early. SetUp logs in twice: first
// without tutorials, so that a command can prepare the role in a quiet lobby, then with them. The
// tests drive the play with PlayUntil and read the outcome from the one TutorialMgr, whose
// curTutorialStep and stepIndex tell how far the player has come.
struct FirstSteps : Beginner {
  // A role that has won the opening's battle.
  void SetUp() override {
    with_tutorials = false;
    ASSERT_TRUE(EnterLobby("new"));
    Command("clear_level(505) give { exp = 30 }");
    with_tutorials = true;
    ASSERT_TRUE(LogInAgain("new"));
  }
  // Plays until stepIndex reaches after_tips and then logs in again, because the skip button is
  // missing while a step runs for the first time. Skipping must lead to the step with the next
  // number.
  void Skip(eTutorialStep step, int after_tips = 1) {
    const TutorialMgr& tutorials = *TutorialMgr::Instance();
    ASSERT_TRUE(PlayUntil([&] { return tutorials.CheckStep(step) && tutorials.stepIndex == after_tips; }));
    EXPECT_FALSE(Pressable("skipBtn"));
    ASSERT_TRUE(LogInAgain("new"));
    ASSERT_TRUE(Push("skipBtn"));
    ASSERT_TRUE(Push("m_GoConfirm"));
    EXPECT_EQ(int(tutorials.curTutorialStep), int(step) + 1);
  }
};

TEST_F(FirstSteps, LeadFromTheFirstHeroToHisRank) {
  misses_first = true;
  EXPECT_TRUE(PlayUntil([] { return !TutorialMgr::Instance()->isInitialTutorial; }));
  EXPECT_FALSE(TutorialMgr::Instance()->CheckInForceTutorial()) << "the lobby is his own now";
  EXPECT_EQ(Complaints(), "");
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(FirstSteps, GoOnAfterACutInEachOfThem) {
  const TutorialMgr& tutorials = *TutorialMgr::Instance();
  for (int step = int(eTutorialStep::ShopSummon); step <= int(eTutorialStep::StrengthenHero); ++step) {
    // Index 2 puts the cut past the step's beginning, so each step has to be taken up again from
    // the middle.
    ASSERT_TRUE(PlayUntil([&] { return tutorials.CheckStep(eTutorialStep(step)) && tutorials.stepIndex == 2; }));
    servers.Do("cut()");
    world.Run(5);
    Complaints();
    ASSERT_TRUE(LogInAgain("new"));
  }
  EXPECT_TRUE(PlayUntil([&] { return !tutorials.isInitialTutorial; }));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(FirstSteps, CanEachBeSkippedOnceTheyHaveBegun) {
  for (int step = int(eTutorialStep::ShopSummon); step <= int(eTutorialStep::StrengthenHero); ++step)
    ASSERT_NO_FATAL_FAILURE(Skip(eTutorialStep(step)));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(FirstSteps, AskForNoHeroWhomAPlayerWithoutCallsLacks) {
  Skip(eTutorialStep::ShopSummon);
  EXPECT_TRUE(PlayUntil([] { return TutorialMgr::Instance()->CheckStep(eTutorialStep::Task); }));
}

TEST_F(FirstSteps, AskForOneHeroAfterASingleCall) {
  constexpr int tips_until_called = 3;
  // With the default of 1 the skip would come before any call; at 3 one call has been made, so the
  // later steps have a single hero to ask for.
  Skip(eTutorialStep::ShopSummon, tips_until_called);
  EXPECT_TRUE(PlayUntil([] { return TutorialMgr::Instance()->CheckStep(eTutorialStep::Task); }));
}

TEST_F(FirstSteps, CanBeBegunByACommand) {
  Command("tutorial 5");
  ASSERT_TRUE(LogInAgain("new"));
  SkipLessons();
  EXPECT_TRUE(PlayUntil([] { return TutorialMgr::Instance()->CheckStep(eTutorialStep::GetItem); }));
}

TEST_F(FirstSteps, LetAHeroBeCutShort) {
  for (const char* tip : {"Hall", "Call"}) ASSERT_TRUE(FollowTip(tip));
  ASSERT_TRUE(Push("closeGachaAudioBtn"));
  EXPECT_TRUE(Reach([this] { return HasTip(); }, 1));
  world.Run(5);
  EXPECT_EQ(TutorialMgr::Instance()->stepIndex, 3) << "he doesn't come to an end once more";
  EXPECT_TRUE(PlayUntil([] { return !TutorialMgr::Instance()->CheckStep(eTutorialStep::ShopSummon); }));
}

}  // namespace
