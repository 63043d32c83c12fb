// The steps of the tutorials, played by pressing what they point at.
#include "account/account_data.h"
#include "beginner.h"
#include "features/pve/side_stories/branch_line_mgr.h"

namespace {

// Plays the lessons for single features in an account that has only that one due, and checks that
// each ends for good. Begin chooses the lesson before the login, FollowStep presses whatever its
// tips point at, and TutorialStage on the server shows whether the end was stored. The other
// fixtures stop in the middle of a lesson, or change the account first, to try one special case.
struct TutorialSteps : Beginner, testing::WithParamInterface<eTutorialStep> {};

TEST_P(TutorialSteps, AnUnlockedFeatureIsShownOnceAndNeverAgain) {
  Begin(GetParam());
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(FollowStep());
  EXPECT_FALSE(TutorialMgr::Instance()->CheckInTutorial());
  EXPECT_EQ(Command("stat('TutorialStage')"), "10000");
  EXPECT_EQ(Complaints(), "");
  // A new login takes its state from the server, so a lesson that only the client remembered as
  // done would show again here.
  ASSERT_TRUE(LogInAgain());
  EXPECT_FALSE(TutorialMgr::Instance()->CheckInTutorial());
}

// Only lessons that leave no other due belong here, as the test expects no tutorial after the
// first one.
INSTANTIATE_TEST_SUITE_P(, TutorialSteps,
                         testing::Values(eTutorialStep::College, eTutorialStep::HeroCopy, eTutorialStep::GardenPray,
                                         eTutorialStep::Phone, eTutorialStep::NormalPvp, eTutorialStep::PetTalent,
                                         eTutorialStep::PetUpgrade, eTutorialStep::GardenExplore, eTutorialStep::Guild,
                                         eTutorialStep::GoldCopy, eTutorialStep::Tower, eTutorialStep::Devil,
                                         eTutorialStep::Abyss, eTutorialStep::LeadBoard, eTutorialStep::Rank,
                                         eTutorialStep::Friend, eTutorialStep::BranchLine, eTutorialStep::TimeLimitGame,
                                         eTutorialStep::Dessert),
                         [](const auto& step) { return NameOf(step.param); });

struct TutorialOfBattles : Beginner {};

TEST_F(TutorialOfBattles, LiesBelowThePopupsThatItsScreenOpens) {
  Begin(eTutorialStep::NormalPvp);
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(Push("unlockTipObj"));
  // Five tips lead up to the last one, which is waited for but not pressed, so that the popup can
  // open over it.
  for (int tip = 0; tip < 5; ++tip) ASSERT_TRUE(FollowTip("before_last"));
  ASSERT_TRUE(Reach([&] { return HasTip(); }));
  ASSERT_TRUE(Push("Daily chests"));
  // The tip still exists, but what it points at can't be pressed through the popup. Once that is
  // closed, the same lesson must go on to its end.
  EXPECT_FALSE(Spot());
  TakePictures("tip_below_chests");
  Click(Vector2{2, 2});
  ASSERT_TRUE(Push("×"));
  EXPECT_TRUE(Spot());
  ASSERT_TRUE(FollowStep());
}

struct TutorialOfStories : Beginner {};

TEST_F(TutorialOfStories, LeavesNoBookLitAfterASecondPress) {
  Begin(eTutorialStep::BranchLine);
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(Push("unlockTipObj"));
  for (int tip = 0; tip < 2; ++tip) ASSERT_TRUE(FollowTip("before_book"));
  ASSERT_TRUE(Reach([&] { return HasTip(); }));
  Move(MiddleOf(*Spot()));
  // The second press comes before the test lets the world run on, so the book is pressed again
  // while the first press is already leading to the map.
  Press();
  Input::ReleasePointer();
  Press();
  world.Run(1);
  Release();
  const BranchLinePanel& stories = *BranchLineMgr::Instance()->rootCanvas;
  EXPECT_FALSE(stories.object()->IsActive()) << "the map has come";
  // Asks for the light's own state, because the panel around it is hidden by now and would make a
  // light left on look dark.
  EXPECT_FALSE(stories.cells[0]->img_light->IsActiveSelf());
}

struct TutorialOfGuilds : Beginner {};

TEST_F(TutorialOfGuilds, EndsForAMemberToo) {
  with_tutorials = false;
  ASSERT_TRUE(EnterLobby());
  // He joins before the lesson is set, so that it meets a player who has no guild left to look
  // for.
  Command("join_guild 4");
  Command("tutorial 16");
  with_tutorials = true;
  ASSERT_TRUE(LogInAgain());
  ASSERT_TRUE(FollowStep());
  EXPECT_EQ(Command("stat('TutorialStage')"), "10000");
}

}  // namespace
