// The whole way of a beginner who does only what the tips ask for, from the first call for a hero on.
#include "beginner.h"

namespace {

struct FirstSteps : Beginner {
  // A role that has won the opening's battle.
  void SetUp() override {
    with_tutorials = false;
    ASSERT_TRUE(EnterLobby("new"));
    Command("clear_level(505) give { exp = 30 }");
    with_tutorials = true;
    ASSERT_TRUE(LogInAgain("new"));
  }
};

TEST_F(FirstSteps, LeadFromTheFirstHeroToHisRank) {
  EXPECT_TRUE(PlayUntil([] { return !TutorialMgr::Instance()->isInitialTutorial; }));
  EXPECT_EQ(Complaints(), "");
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(FirstSteps, GoOnAfterACutInEachOfThem) {
  const TutorialMgr& tutorials = *TutorialMgr::Instance();
  for (int step = int(eTutorialStep::ShopSummon); step <= int(eTutorialStep::StrengthenHero); ++step) {
    ASSERT_TRUE(PlayUntil([&] { return tutorials.CheckStep(eTutorialStep(step)) && tutorials.stepIndex == 2; }));
    servers.Do("cut()");
    world.Run(5);
    Complaints();
    ASSERT_TRUE(LogInAgain("new"));
  }
  EXPECT_TRUE(PlayUntil([&] { return !tutorials.isInitialTutorial; }));
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
