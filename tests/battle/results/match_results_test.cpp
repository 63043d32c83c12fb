// The results that count a score.
#include "battle/results/ending.h"
#include "features/pvp/rank_info.h"

namespace {

struct MatchResult : Ending {
  testing::AssertionResult Match(const std::string& type) {
    return Fight(
        "(function(request, modes) request.matchType = E." + type +
        " send('JoinMatchRes', {matchType = request.matchType}) require('battle.session').start(modes.setup(request)) "
        "end)(require('battle.trials').request(0), require('battle.modes'))");
  }
  static std::string Change() {
    return Page().txtRankUp->object()->IsActive() ? "up " + Page().txtRankUp->text()
                                                  : "down " + Page().txtRankDown->text();
  }
};

TEST_F(MatchResult, ARankedBattleCountsFromTheScoreBefore) {
  servers.Do("set_stat('Season_Score', 1090)");
  ASSERT_TRUE(Match("LadderMatch"));
  servers.Do("add_stat('Season_Score', 25) account.battle = nil");
  Send("BattleEndNotify", "matchType = 2, result = 'Match_Win', pvpAward = {gold = 40}");
  List<std::string> counted;
  ASSERT_TRUE(Reach([&] {
    if (!CanvasBattleResult::ShownPage()) return false;
    counted.push_back(Page().txtRankValue->text());
    return Screen().mScreenClick->IsActive();
  }));
  TakePictures("ranked");
  EXPECT_EQ(PageNumber(), CanvasBattleResult::kRanked);
  EXPECT_EQ(counted.front(), "1090");
  EXPECT_EQ(counted.back(), "1115");
  EXPECT_TRUE(std::ranges::is_sorted(counted));
  EXPECT_TRUE(Sees("1115"));
  EXPECT_EQ(Page().rankInfo->curGrade, 12u);
  EXPECT_EQ(Change(), "up 25");
  EXPECT_EQ(Cells(), "30x40");
}

TEST_F(MatchResult, OtherScoresComeWithTheEnd) {
  struct Case {
    const char *end, *change, *value;
    int page;
  };
  const Case cases[] = {
      {"matchType = 7, result = 'Match_Lose', challengescore = -10", "down -10", "190", 4},
      {"matchType = 8, result = 'Match_Draw'", "down 0", "55", 4},
      {"matchType = 3, result = 'Match_Lose', damage_hp = 320, pveAward = {type = 'GuildBatlle'}", "up 320", "320", 7}};
  servers.Do("set_stat('Challenge_Battle_Score', 190) set_stat('Balance_Point', 55)");
  for (const Case& expected : cases) {
    SCOPED_TRACE(expected.end);
    ASSERT_TRUE(Match("NormalMatch"));
    ASSERT_TRUE(EndWith(expected.end));
    EXPECT_EQ(PageNumber(), expected.page);
    EXPECT_EQ(Change(), expected.change);
    EXPECT_EQ(Page().txtRankValue->text(), expected.value);
    EXPECT_FALSE(Pressable("Fight again"));
    ASSERT_TRUE(Leave());
  }
}

TEST_F(MatchResult, AChallengeCountsItsPointsAndLeadsBack) {
  ASSERT_TRUE(EnterLobby());
  for (const char* press : {"Arena", "Challenge", "Attack", "Enter battle"}) ASSERT_TRUE(Push(press));
  ASSERT_TRUE(Reach([] { return !BattleLogicStatic::IsNull(); }));
  ASSERT_TRUE(Rest());
  ASSERT_TRUE(End("win"));
  TakePictures("challenge");
  EXPECT_EQ(Change(), "up 10");
  EXPECT_EQ(Page().txtRankValue->text(), "12") << "a held defence brought two";
  ASSERT_TRUE(Leave());
  EXPECT_TRUE(Sees("Challenge"));
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(MatchResult, AMatchPaysGoldAndHonour) {
  ASSERT_TRUE(Match("NormalMatch"));
  ASSERT_TRUE(End("draw"));
  EXPECT_TRUE(Sees("Draw"));
  EXPECT_EQ(Cells(), "30x100 97x20");
  ASSERT_TRUE(Leave());
  EXPECT_TRUE(MatchesFreshLogin());
}

}  // namespace
