// The results that count a score.
#include "battle/results/ending.h"
#include "features/friends/friend_challenge.h"
#include "features/pvp/rank_info.h"

namespace {

// Ends battles whose results count a score and checks the page, the direction and size of the
// change, and the number reached. Match starts a battle of a given type without the lobby's
// screens, and the end then decides which page opens. One test instead enters through the lobby,
// to check the way in, the way back and the stored record. Change reads the score off the open
// page, so it needs a page with a rank panel.
struct MatchResult : Ending {
  testing::AssertionResult Match(const std::string& type) {
    // A Lua function called on the spot. It takes the request for level 0, changes its match type,
    // answers the join and starts the battle, in that order.
    return Fight(
        "(function(request, modes) request.matchType = E." + type +
        " send('JoinMatchRes', {matchType = request.matchType}) require('battle.session').start(modes.setup(request)) "
        "end)(require('battle.trials').request(0), require('battle.modes'))");
  }
  // The word tells which of the two texts is active. The number keeps its own sign, so a loss of
  // 10 reads "down -10".
  static std::string Change() {
    return Page().txtRankUp->object()->IsActive() ? "up " + Page().txtRankUp->text()
                                                  : "down " + Page().txtRankDown->text();
  }
};

TEST_F(MatchResult, ARankedBattleCountsFromTheScoreBefore) {
  servers.Do("set_stat('Season_Score', 1090)");
  ASSERT_TRUE(Match("LadderMatch"));
  // The server's score is raised before the end is sent, so the page has to work back to the
  // earlier one: 1115 - 25 = 1090.
  servers.Do("add_stat('Season_Score', 25) account.battle = nil");
  Send("BattleEndNotify", "matchType = 2, result = 'Match_Win', pvpAward = {gold = 40}");
  List<std::string> counted;
  // The condition also collects: it notes the number at each poll, from the page's first
  // appearance until a click is accepted.
  ASSERT_TRUE(Reach([&] {
    if (!CanvasBattleResult::ShownPage()) return false;
    counted.push_back(Page().txtRankValue->text());
    return Screen().mScreenClick->IsActive();
  }));
  TakePictures("ranked");
  EXPECT_EQ(PageNumber(), CanvasBattleResult::kRanked);
  EXPECT_EQ(counted.front(), "1090");
  EXPECT_EQ(counted.back(), "1115");
  // Equal neighbours are allowed, so the number may pause but not fall.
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
  // The stat is shown as it stands, so -10 leaves 190. A change of 0 counts as down. A guild
  // battle shows its damage both as the change and as the value, and as up even when lost.
  const Case cases[] = {
      {"matchType = 7, result = 'Match_Lose', challengescore = -10", "down -10", "190", 4},
      {"matchType = 8, result = 'Match_Draw'", "down 0", "55", 4},
      {"matchType = 3, result = 'Match_Lose', damage_hp = 320, pveAward = {type = 'GuildBatlle'}", "up 320", "320", 7}};
  servers.Do("set_stat('Challenge_Battle_Score', 190) set_stat('Balance_Point', 55)");
  for (const Case& expected : cases) {
    SCOPED_TRACE(expected.end);
    ASSERT_TRUE(Match("NormalMatch"));
    ASSERT_TRUE(EndWith(expected.end));
    TakePictures("scores_" + std::to_string(expected.page));
    EXPECT_EQ(PageNumber(), expected.page);
    EXPECT_EQ(Change(), expected.change);
    EXPECT_EQ(Page().txtRankValue->text(), expected.value);
    EXPECT_FALSE(Pressable("Fight again"));
    ASSERT_TRUE(Leave());
  }
}

TEST_F(MatchResult, EachMatchIsFoughtFromItsEntranceAndItsRecordStored) {
  struct Case {
    List<std::string> presses;
    std::string change;
    int page;
    const char* back;  // a button of the screen to which it returns
  };
  // The order matters: the second case starts with "←" from the screen to which the first one
  // returned.
  const Case cases[] = {{{"Arena", "Ranked", "Ranked match"}, "up 30", CanvasBattleResult::kRanked, "Ranked match"},
                        {{"←", "Challenge", "Attack"}, "up 10", CanvasBattleResult::kChallenge, "Attack"},
                        {{}, "", CanvasBattleResult::kCommon, "Arena"}};
  ASSERT_TRUE(EnterLobby());
  for (const Case& match : cases) {
    SCOPED_TRACE(match.page);
    const size_t stored = files.replays.Records().size();
    if (match.presses.empty()) Command("friend_match");
    for (const std::string& press : match.presses) ASSERT_TRUE(Push(press));
    ASSERT_TRUE(Push("m_BtnEnterBattle"));
    ASSERT_TRUE(Reach([] { return !BattleLogicStatic::IsNull(); }));
    ASSERT_TRUE(Rest());
    ASSERT_TRUE(End("win"));
    EXPECT_EQ(PageNumber(), match.page);
    // The common page has no rank panel, and Change would have nothing to read there.
    EXPECT_EQ(Page().objRankPanel ? Change() : "", match.change);
    // The record may arrive after the page, so it is waited for.
    EXPECT_TRUE(Reach([&] { return files.replays.Records().size() == stored + 1; }));
    ASSERT_TRUE(Leave());
    EXPECT_TRUE(Pressable(match.back));
    EXPECT_TRUE(MatchesFreshLogin());
  }
  EXPECT_EQ(Complaints(), "");
}

TEST_F(MatchResult, LeavesNoRoomForAFriendsChallenge) {
  ASSERT_TRUE(Match("NormalMatch") && End("win"));
  // A reference, so the check after the second invitation sees a canvas created in the meantime.
  const auto& challenge = FriendChallengeMgr::Instance()->rootCanvas;
  Command("invite_match Aldous");
  EXPECT_FALSE(challenge);
  ASSERT_TRUE(Leave());
  Command("invite_match Aldous");
  EXPECT_TRUE(challenge);
}

TEST_F(MatchResult, AMatchPaysGoldAndHonour) {
  ASSERT_TRUE(Match("NormalMatch"));
  ASSERT_TRUE(End("draw"));
  EXPECT_TRUE(Sees("Draw"));
  // A draw pays too. Cell 30 is gold, as in the ranked battle, where gold = 40 gives 30x40.
  EXPECT_EQ(Cells(), "30x100 97x20");
  ASSERT_TRUE(Leave());
  EXPECT_TRUE(MatchesFreshLogin());
}

}  // namespace
