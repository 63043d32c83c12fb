// The whole game in one run, as a sensible beginner plays it.
#include "career/career.h"
#include "account/account_data.h"
#include "engine/format.h"

namespace {

TEST_F(Career, LeadsFromTheFirstSignInThroughTwoChaptersToTheLadder) {
  ASSERT_TRUE(Begin());
  // Whether all is learned is asked before each day, so the seventh day may still finish the story
  // and an eighth fails at once.
  for (int day = 1; !HasLearnedAll(); ++day) {
    SCOPED_TRACE(Format("day {0}", day));
    ASSERT_LE(day, 7) << "the story is too hard for a beginner";
    for (auto part :
         {&Career::TakeRewards, &Career::Summon, &Career::FillTeam, &Career::RaiseHeroes, &Career::PlayStory})
      ASSERT_TRUE((this->*part)());
    // Skipping a day lets a player who ran out of stamina or lost twice go on.
    Command("skip 1 day");
  }
  for (auto part :
       {&Career::TakeRewards, &Career::BuildDeck, &Career::JoinGuild, &Career::WinRankedMatch, &Career::WatchReplay})
    ASSERT_TRUE((this->*part)());
  EXPECT_GE(Player().Heros.size(), 5u);
  EXPECT_EQ(Complaints(), "");
  EXPECT_TRUE(MatchesFreshLogin());
}

}  // namespace
