// What the lobby shows to a player who has passed the first steps and rises from level to level.
#include "account/account_data.h"
#include "beginner.h"
#include "net/protocol/profile.h"

namespace {

struct TutorialJourney : Beginner {
  TutorialJourney() {
    servers.on_request = [this](const std::string&, const Protocol::Message* request) {
      const auto* report = dynamic_cast<const Protocol::ChangeTutorialStageReq*>(request);
      const uint32_t tips = TutorialMgr::Instance()->stepInterval;
      if (report && report->type == Protocol::SpecialType && report->stage % tips == 1)
        begun.push_back(report->stage / tips);
    };
  }
  void SetUp() override {
    with_tutorials = false;
    ASSERT_TRUE(EnterLobby("new"));
    Command("set_stat('TutorialStage', 8) for id = 505, 508 do clear_level(id) end give { exp = 160 }");
    GiveSecondPet();
    with_tutorials = true;
    ASSERT_TRUE(LogInAgain("new"));
  }

  std::vector<uint32_t> begun;  // the steps whose first tip has shown
};

TEST_F(TutorialJourney, EachFeatureIsShownOnceAsItOpens) {
  EXPECT_TRUE(PlayUntil([] { return !TutorialMgr::Instance()->CheckInTutorial(); }));
  EXPECT_EQ(begun,
            (std::vector<uint32_t>{99, 97, 8, 14, 23, 11, 24, 9, 13, 17, 12, 21, 10, 15, 16, 19, 22, 18, 20, 26, 25}));
  EXPECT_EQ(Command("stat('TutorialStage')"), "10000");
  EXPECT_EQ(Complaints(), "");
  EXPECT_TRUE(MatchesFreshLogin());
}

}  // namespace
