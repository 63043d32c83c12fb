/*
 * Opens the ranking from the lobby and checks its player and guild lists against a scripted
 * server. The player's place is steered by setting his season score there. Guilds arrive in
 * portions while the list is scrolled, so the second test scrolls until nothing more comes and
 * then compares the names with the server's own count.
 */
#include "features/pvp/leaderboards/lead_board_mgr.h"

#include "features/guild/joining/guild_simple_info_panel.h"
#include "features/heroes/look/look_team.h"
#include "features/pve/adventuring.h"
#include "net/protocol/guild.h"
#include "net/protocol/mode.h"

namespace {

struct Leaderboards : Adventuring {
  static LeadBoardMgr& Board() { return *LeadBoardMgr::Instance(); }
  template <class Row>
  std::vector<Row*> Rows() {
    return Board().rootCanvas->object()->AllBelow<Row>(false);
  }
};

TEST_F(Leaderboards, PlayersAreRankedAndCanBeMet) {
  servers.Do("set_stat('Season_Score', 2390)");
  ASSERT_TRUE(Go({"Ranking"}));
  TakePictures("players");
  EXPECT_EQ(Player().leaderBoardRank, 2u);
  ASSERT_EQ(Rows<LeadBoardData>().size(), 41u);
  EXPECT_FALSE(Rows<LeadBoardData>()[1]->btnAddObj->IsActive()) << "the player himself";
  EXPECT_FALSE(Pressable("Team", 3)) << "only the first show their teams";

  ASSERT_TRUE(Push("head"));
  TakePictures("player_card");
  EXPECT_TRUE(Sees("Aldous"));
  ASSERT_TRUE(Then({"×", "Team"}));
  ASSERT_TRUE(Visible<CanvasLookTeam>());
  TakePictures("looked_team");
  Press(Key::Escape);
  ASSERT_TRUE(Push("Add friend", 3));
  EXPECT_NE(HintText(), "");

  // Without a score the player drops from place 2 to the last of the 41 rows. Going to the guilds
  // and back brings the new rank.
  Command("set_stat('Season_Score', 0)");
  ASSERT_TRUE(Then({"Guilds", "Players"}));
  EXPECT_EQ(Player().leaderBoardRank, 41u);
  Player().rankPlayers.clear();
  Board().CutRankType();
  EXPECT_TRUE(Sees(LanguageText("RankingNoRank")));
  EXPECT_TRUE(Sees("Nobody is ranked yet."));
  EXPECT_TRUE(AllIsWell());
}

TEST_F(Leaderboards, GuildsComePageByPageAndEachOnce) {
  ASSERT_TRUE(Go({"Ranking", "Guilds"}));
  TakePictures("guilds");
  EXPECT_EQ(Rows<LeadGuildInfoItem>().size(), 20u);
  ASSERT_TRUE(Then({"Players", "Guilds"}));
  auto to_the_end = [&] {
    for (float position : {0.5f, 0.f}) {
      Board().rootCanvas->GuildScrollRect->SetVerticalPosition(position);
      EXPECT_TRUE(Settle());
    }
    return Rows<LeadGuildInfoItem>().size();
  };
  // A refused page must add no rows, and must not keep the list from asking again below.
  Command("refuse.GuildListRes = 1");
  EXPECT_EQ(to_the_end(), 20u);
  Command("refuse = {}");
  // A pass returns the row count, so the difference is what it added, and a pass that adds nothing
  // ends the loop. If 20 rows grow to 40, more is 20 and shown becomes 40.
  size_t shown = 20;
  while (const size_t more = to_the_end() - shown) shown += more;
  // A set drops repeated names, so a guild that came twice would leave it smaller than the number
  // of rows.
  std::set<std::string> names;
  for (const auto& guild : Board().GuildDataList) names.insert(guild->guildName);
  EXPECT_EQ(names.size(), shown);
  EXPECT_EQ(Command("#require('answers.guild.guilds').all()"), std::to_string(shown));

  Board().rootCanvas->GuildScrollRect->SetVerticalPosition(1);
  ASSERT_TRUE(Push("Chief", 1));
  TakePictures("guild_gifts");
  EXPECT_TRUE(Sees("300")) << "those of the second place";
  ASSERT_TRUE(Then({"×", "Look"}));
  EXPECT_TRUE(Visible<GuildSimpleInfoCanvas>());
  Complaints();
  EXPECT_TRUE(AllIsWell());
}

}  // namespace
