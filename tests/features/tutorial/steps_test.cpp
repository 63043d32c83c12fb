// The steps of the tutorials, played by pressing what they point at.
#include "account/account_data.h"
#include "beginner.h"
#include "features/pve/daily/daily_difficulty_panel.h"

namespace {

struct TutorialSteps : Beginner {};

TEST_F(TutorialSteps, AnUnlockedFeatureIsShownOnceAndNeverAgain) {
  servers.Do("share('step', function() require('answers.tutorials').begin(17) end)");
  ASSERT_TRUE(EnterLobby());
  EXPECT_TRUE(Sees("The gold cellars are open"));
  TakePictures("TutorialBanner");
  ASSERT_TRUE(FollowStep());
  EXPECT_TRUE(DailyDifficultyPanel::Instance()->rootCanvas);
  EXPECT_FALSE(TutorialMgr::Instance()->CheckInTutorial());
  EXPECT_EQ(Command("stat('TutorialStage')"), "10000");
  EXPECT_EQ(Complaints(), "");
  ASSERT_TRUE(LogInAgain());
  EXPECT_FALSE(TutorialMgr::Instance()->CheckInTutorial());
}

}  // namespace
