// The result of a level: what it credits and shows, and the ways on from it.
#include "account/hero_unlock_helper.h"
#include "battle/results/ending.h"
#include "battle/results/summoner_level_up.h"
#include "battle/results/way_back.h"
#include "engine/button.h"
#include "engine/format.h"
#include "engine/preferences.h"
#include "engine/slider.h"
#include "lobby/currency/power_panel.h"
#include "net/protocol/battle.h"
#include "ui/dialogue/dialog_mgr.h"

namespace {

// Fights levels against the scripted servers, ends the battles and checks that the result page,
// the credited role and the screen behind the page agree. Levels 513 and 518 are forgotten before
// a test's body runs, so the first win there counts as a first one. The usual order is to fight,
// end, look at the page, leave it and only then compare the role. Show scripts the award, while
// tests that use End leave it to the server. The last test fights nothing and calls the choice of
// panel directly.
struct LevelResult : Ending {
  LevelResult() { servers.Do("forget_level(513) forget_level(518)"); }
  static Protocol::DBRoleInfo& Role() { return *Player().RoleInfo; }

  // Ends a battle of that level with a scripted award.
  testing::AssertionResult Show(int level, const std::string& result, const std::string& award) {
    // Hands a failed start back as it is, so the caller's assertion prints the real reason.
    if (testing::AssertionResult fights = Fight("battle " + std::to_string(level)); !fights) return fights;
    // The end is the text of a Lua table. The award is pasted in behind levelId, so it may also
    // carry other fields of pveAward, such as type.
    return EndWith("matchType = 3, result = '" + result + "', pveAward = {levelId = " + std::to_string(level) + ", " +
                   award + "}");
  }
  // Turns "{101, 1}, {102, 2}" into a list of itemId and itemNum. Order and repeated ids survive,
  // which the expected cells rely on.
  static std::string Items(const std::string& pairs) {
    return "awardItems = {opType = 'Create', items = map({" + pairs +
           "}, function(p) return {itemId = p[1], itemNum = p[2]} end)}";
  }
};

// The second win is measured from the same starting numbers, so it shows that the diamonds of the
// challenges are paid once.
TEST_F(LevelResult, AStoryLevelIsWonAndPaidOnceThenAgainWithLess) {
  ASSERT_TRUE(Fight("battle 513"));
  // Read after the battle has begun, so the differences below are what its end credits.
  const uint32_t gold = Role().gold, diamonds = Role().diamond;
  ASSERT_TRUE(End("win"));
  TakePictures("story_won");
  EXPECT_EQ(PageNumber(), CanvasBattleResult::kStory);
  // A cell is written as item id, x and count. 30x300 is the 300 gold found on the role below. The
  // text stops at "101x" and so leaves that count open.
  EXPECT_TRUE(Cells().starts_with("30x300 32x10 101x")) << Cells();
  EXPECT_TRUE(Sees("Nobody falls"));
  EXPECT_TRUE(Page().mCapList[2]->IsActive());
  EXPECT_TRUE(Sees("+190"));
  ASSERT_TRUE(Leave());
  EXPECT_TRUE(Sees("Tracks in the Clover")) << "the map";
  EXPECT_EQ(Role().gold, gold + 300);
  EXPECT_EQ(Role().diamond, diamonds + 15) << "of the three challenges";
  EXPECT_TRUE(MatchesFreshLogin());

  ASSERT_TRUE(Fight("battle 513"));
  ASSERT_TRUE(End("win"));
  // Gold falls from 300 to 120 and the cell of item 32 is gone.
  EXPECT_TRUE(Cells().starts_with("30x120 101x1")) << Cells();
  ASSERT_TRUE(Leave());
  EXPECT_EQ(Role().diamond, diamonds + 15);
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

// The first round wins level 518, so the second round meets it as already won and expects no
// story.
TEST_F(LevelResult, TheLevelsStoryIsToldUntilItIsWon) {
  // Polls up to a limit of 6, so a story that isn't told costs the whole wait.
  auto is_told = [this] { return Reach([] { return bool(DialogMgr::Instance()->rootCanvas); }, 6); };
  ASSERT_TRUE(EnterLobby());
  for (const bool is_new : {true, false}) {
    SCOPED_TRACE(is_new);
    // Holds the battle of the round before. Without waiting for it to go, that old battle could
    // pass for the new one.
    const Live<BattleLogicStatic> last = BattleLogicStatic::Instance();
    // Typed directly instead of going through Fight, so the story can be looked for before Rest.
    // The end below is typed for the same reason.
    servers.Type("battle 518");
    ASSERT_TRUE(Reach([&last] {
      return !last && !BattleLogicStatic::IsNull() && Logic().m_eMsgProcessState != eMsgProcessState::None;
    }));
    EXPECT_EQ(is_told(), is_new) << "before the battle";
    ASSERT_TRUE(Rest());
    servers.Type("end_battle win");
    EXPECT_EQ(is_told(), is_new) << "after it";
    ASSERT_TRUE(AwaitResult());
    ASSERT_TRUE(Leave());
  }
}

// Covers the display over a result page first, then the same display raised by experience given in
// the lobby.
TEST_F(LevelResult, ANewLevelIsCelebratedAfterABattleAndInTheLobby) {
  // Leaves the role 4 short of level 10. The win pays 190, so 4 fill the level and 186 stay, which
  // is the "186/" expected on the page.
  servers.Do("account.role.level = 9 account.role.experience = row_of('PlayerExpInfo', 9, 'Lv').Exp - 4");
  ASSERT_TRUE(Fight("battle 513"));
  ASSERT_TRUE(End("win"));
  world.Run(2);
  TakePictures("level_up");
  CanvasSummonerLevelUp* display = Visible<CanvasSummonerLevelUp>();
  ASSERT_TRUE(display);
  // The level is drawn digit by digit: "1" and "0" make 10, and the third digit stays hidden.
  EXPECT_EQ(display->lvList[0]->name() + display->lvList[1]->name(), "10");
  EXPECT_FALSE(display->lvList[2]->object()->IsActive());
  EXPECT_EQ(display->nextStamina->text(), std::to_string(Role().stamina));
  // The role already holds the new stamina, so the number from before the level is 6 less.
  EXPECT_EQ(display->curStamina->text(), std::to_string(Role().stamina - 6));
  EXPECT_TRUE(display->unlockScrollObj->IsActive());
  ASSERT_TRUE(Push("Go on"));
  EXPECT_EQ(Page().level->text(), "10");
  EXPECT_TRUE(Page().txtExp->text().starts_with("186/"));
  ASSERT_TRUE(Leave());
  EXPECT_TRUE(MatchesFreshLogin());

  for (const char* level : {"1", "2"}) {
    // Gives exactly what the current level needs, so each round gains one level: 10 to 11, then 11
    // to 12. The last digit is therefore "1", then "2".
    Command("give exp " + servers.Type("row_of('PlayerExpInfo', account.role.level, 'Lv').Exp"));
    ASSERT_TRUE(Push("Go on"));
    // Taken from the singleton because the display has been closed by now: its Root is inactive
    // although the canvas still exists.
    display = SummonerLevelUp::Instance()->rootCanvas.get();
    EXPECT_EQ(display->lvList[1]->name(), level);
    EXPECT_FALSE(display->Root->IsActive());
  }
  // Three celebrations have used one canvas. A second one here would mean that closed displays
  // pile up.
  EXPECT_EQ(SummonerLevelUp::Instance()->object()->AllBelow<CanvasSummonerLevelUp>().size(), 1u);
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(LevelResult, ExperienceIsKeptBeyondOneLevelOnPagesWithoutABarAndAtTheTop) {
  servers.Do("account.role.level = 1 account.role.experience = 70");
  // Both awards count: 70 + 100 + 80 = 250. Levels 1 and 2 take 220 of it, so the role is at level
  // 3 with 30 left, and 30 of 240 fills 0.125 of the bar.
  ASSERT_TRUE(Show(513, "Match_Win", "firstAward = {exp = 100}, repeatedAward = {exp = 80}"));
  EXPECT_EQ(Role().level, 3u);
  EXPECT_EQ(Page().txtExp->text(), "30/240");
  EXPECT_FLOAT_EQ(Page().slider->Value(), 0.125f);
  ASSERT_TRUE(Leave());

  // One point short of level 40, so whatever experience the next win pays is enough to reach it.
  servers.Do(
      "clear_level(513) account.role.level = 39 account.role.experience = row_of('PlayerExpInfo', 39, 'Lv').Exp - 1");
  // This level's result has a page of its own, number 5 in the table of awards below. The new
  // level must be credited there too.
  ASSERT_TRUE(Fight("battle 9131"));
  ASSERT_TRUE(End("win"));
  ASSERT_TRUE(Leave());
  EXPECT_EQ(Role().level, 40u);
  EXPECT_TRUE(MatchesFreshLogin());

  // Won at level 40: the page says "Max" instead of a count, and no new level is celebrated.
  ASSERT_TRUE(Fight("battle 513"));
  ASSERT_TRUE(End("win"));
  EXPECT_EQ(Page().txtExp->text(), "Max");
  EXPECT_TRUE(Page().objLvMax->IsActive());
  EXPECT_FALSE(Visible<CanvasSummonerLevelUp>());
}

// Compares two things that may differ: the cells the page lists and the gold the role receives.
TEST_F(LevelResult, AllAwardsAreCreditedWhateverThePageLists) {
  // The cells are in the page's order, and gold is the whole credit, listed or not.
  struct Case {
    int level;
    std::string result, award;
    int page;
    std::string cells;
    uint32_t gold;
  };
  // The two awards differ in gold, 5 and 7, so the expected cells tell which of them a page has
  // used. Item 102 comes twice in the second, which shows whether a page merges equal items.
  const std::string both = "firstAward = {gold = 5, diamond = 2, " + Items("{101, 1}") +
                           "}, repeatedAward = {gold = 7, " + Items("{102, 2}, {101, 1}, {102, 3}") + "}";
  // Ten items, while the page for them is expected to show ten cells including the gold. The last
  // item, 102x9, is therefore not listed.
  const std::string many = Items("{101,1},{102,1},{103,1},{104,1},{105,1},{106,1},{107,1},{108,1},{101,1},{102,9}");
  // In the first case 5 + 7 + 1 = 13 gold make one cell, while the equal items stay apart. The
  // second lists 7 but credits 8. A loss lists nothing and still credits 12. GoldChallenge lists
  // the first award if there is one, otherwise the repeated one. College lists the repeated award
  // for 506, with 2 + 3 merged to 102x5, and the first award for 518. A plus marks gold from
  // extraAward.
  const Case cases[] = {
      {513, "Match_Win", both + ", challenge2Award = {gold = 1}", 0, "101x1 30x13 102x2 101x1 102x3", 13},
      {513, "Match_Win", "repeatedAward = {gold = 7}, challenge1Award = {gold = 1}", 0, "30x7", 8},
      {513, "Match_Lose", both, 0, "", 12},
      {513, "Match_Win", "type = 'GoldChallenge', " + both, 1, "30x5 31x2 101x1", 12},
      {513, "Match_Win", "type = 'GoldChallenge', repeatedAward = {gold = 7}", 1, "30x7", 7},
      {506, "Match_Win", "type = 'College', " + both, 1, "30x7 102x5 101x1", 12},
      {518, "Match_Win", "type = 'College', " + both, 1, "30x5 31x2 101x1", 12},
      {9131, "Match_Win", "firstAward = {gold = 5}, extraAward = {gold = 2}", 5, "30x5 30x2+", 7},
      {9801, "Match_Win", "type = 'MultipleTeamPVE', extraAward = {gold = 2}", 1, "30x2+", 2},
      {9141, "Match_Lose", "type = 'InifiniteEvent', repeatedAward = {gold = 7}", 6, "30x7", 7},
      {9204, "Match_Win", "type = 'InifiniteEvent', repeatedAward = {gold = 7}", 1, "30x7", 7},
      {9001, "Match_Win", "type = 'TowerEvent', firstAward = {gold = 5, exp = 9, " + many + "}", 3,
       "30x5 101x1 102x1 103x1 104x1 105x1 106x1 107x1 108x1 101x1", 5},
      {513, "Match_Win", "type = 'RobotEvent', firstAward = {gold = 5}", 1, "30x5", 5},
  };
  ASSERT_TRUE(EnterLobby());
  for (const Case& expected : cases) {
    SCOPED_TRACE(std::to_string(expected.level) + " " + expected.award);
    // Read anew in each round, because the credits of earlier cases stay on the role.
    const uint32_t gold = Role().gold;
    ASSERT_TRUE(Show(expected.level, expected.result, expected.award));
    if (expected.page > 1) TakePictures("page_" + std::to_string(expected.page));
    EXPECT_EQ(PageNumber(), expected.page);
    EXPECT_EQ(Cells(), expected.cells);
    ASSERT_TRUE(Leave());
    EXPECT_EQ(Role().gold, gold + expected.gold);
  }
  EXPECT_EQ(Complaints(), "");
}

// The ends lack an award, lack a match that fits the battle, or name a level 77777. The page must
// still open and close without a complaint.
TEST_F(LevelResult, AnEndThatTellsTooLittleStillLetsThePlayerLeave) {
  for (const char* end :
       {"matchType = 3, result = 'Match_Win'", "matchType = 3, result = 'Match_Lose'",
        "matchType = 9, result = 'Match_Draw'", "matchType = 3, result = 'Match_Lose', pveAward = {levelId = 77777}",
        "matchType = 3, result = 'Match_Win', pveAward = {levelId = 77777}"}) {
    ASSERT_TRUE(Fight("battle 513"));
    ASSERT_TRUE(EndWith(end)) << end;
    ASSERT_TRUE(Leave()) << end;
  }
  EXPECT_EQ(Complaints(), "");
}

TEST_F(LevelResult, ALossOffersWhatFitsItsLevel) {
  // An empty cost or held means that the text is hidden, not that it reads as empty.
  struct Case {
    int level;
    const char *type, *cost, *held;
    bool again;
  };
  // The amounts held differ on purpose: 9 is the role's stamina, 4 the activity coins and 6 the
  // team stamina. A page that took the wrong one would show it.
  const Case cases[] = {{505, "Normal_Pve", "x0", "9", true},  {9131, "Normal_Pve", "x15", "9", true},
                        {9701, "Normal_Pve", "x2", "4", true}, {9801, "MultipleTeamPVE", "x10", "6", true},
                        {9301, "Normal_Pve", "", "", true},    {9001, "TowerEvent", "", "9", true},
                        {513, "GoldChallenge", "", "", false}, {9204, "InifiniteEvent", "", "0", false}};
  // A hidden text may still contain something, so only an active one is read.
  auto shown = [](const Live<Text>& text) { return text->object()->IsActive() ? text->text() : ""; };
  // Recovery is switched off, so the stamina stays at 9 however long the battles take. All of item
  // 71 is paid away, and level 9204 expects "0".
  servers.Do("recover_stamina = function() end account.role.stamina = 9 pay({items = {[71] = item_count(71)}})");
  for (const Case& expected : cases) {
    SCOPED_TRACE(expected.level);
    ASSERT_TRUE(Fight("battle " + std::to_string(expected.level)));
    // Set before the end arrives, so the page finds these amounts when it opens.
    Player().curActivityCoin = 4;
    Player().curMultipleTeamStamina = 6;
    // The doubled braces come out as single ones, because Format uses braces for its own places.
    ASSERT_TRUE(EndWith(Format("matchType = 3, result = 'Match_Lose', pveAward = {{levelId = {0}, type = '{1}'}}",
                               expected.level, expected.type)));
    TakePictures("lost_" + std::to_string(expected.level));
    Page().UpdateActivityStamina();  // runs when any event's stamina changes; the page still shows its own
    EXPECT_EQ(shown(Page().costLose), expected.cost);
    EXPECT_EQ(shown(Page().currentStamina), expected.held);
    EXPECT_EQ(bool(Pressable("Fight again")), expected.again);
    // This advice belongs to the loss of a story level, which the next test covers.
    EXPECT_FALSE(Pressable("Heroes"));
    ASSERT_TRUE(Leave());
  }
}

TEST_F(LevelResult, AdviceLeadsToTheLobby) {
  // Each advice is paired with a text that only has to be visible once the lobby is reached.
  for (auto [advice, shown] : {std::pair("Heroes", "Team 1"), {"Cards", "Starter deck"}, {"Pets", "Moth Keeper"}}) {
    ASSERT_TRUE(Fight("battle 513"));
    ASSERT_TRUE(End("lose"));
    TakePictures("advice");
    EXPECT_TRUE(Sees("Learn better skills."));
    ASSERT_TRUE(Push(advice));
    ASSERT_TRUE(ReachLobby());
    EXPECT_TRUE(Sees(shown));
    // The level was forgotten at the start, and a loss must not mark it as won.
    EXPECT_FALSE(HeroUnlockHelper::IsLevelComplete(Player().LevelUnlockInfo, 513));
    EXPECT_TRUE(MatchesFreshLogin());
  }
}

// Goes through three outcomes of one button: too little stamina, a new battle, and a refusal by
// the server.
TEST_F(LevelResult, FightingAgainNeedsItsCostWhichCanBeBought) {
  // With 5 stamina and no recovery, the first press must open the purchase instead of a battle.
  servers.Do("recover_stamina = function() end account.role.stamina = 5");
  ASSERT_TRUE(Fight("battle 513"));
  ASSERT_TRUE(End("lose"));
  ASSERT_TRUE(Push("Fight again"));
  ASSERT_TRUE(Visible<GainStamina>());
  TakePictures("buy_stamina");
  PowerPanel::Instance()->OnOKClick();
  ASSERT_TRUE(Settle());
  // Closes the purchase, so the result page beneath it can be used again. Its 65 is the 5 from
  // above and 60 more.
  PowerPanel::Instance()->DestroyCanvas();
  EXPECT_EQ(Page().currentStamina->text(), "65");

  // The new battle must be asked for with the team stored here.
  Preferences().SetText("CurTeamIndex", "2");
  std::string joins;
  servers.on_request = [&](const std::string& name, const Protocol::Message* request) {
    if (name != "JoinMatchReq") return;
    // The cast is valid only because the name has been checked just before.
    const auto& join = static_cast<const Protocol::JoinMatchReq&>(*request);
    joins += Format("level {0} team {1};", uint32_t(join.levelId), uint32_t(join.teamIndex));
  };
  // Waiting for this one to go tells the new battle from the lost one.
  const Live<BattleLogicStatic> lost = BattleLogicStatic::Instance();
  ASSERT_TRUE(Push("Fight again"));
  ASSERT_TRUE(Reach([&] { return !lost && !BattleLogicStatic::IsNull(); }));
  ASSERT_TRUE(Rest());
  // The handler writes to a local string, so it must not outlive this test. The text compared next
  // holds a single entry, so only one join was asked for.
  servers.on_request = nullptr;
  EXPECT_EQ(joins, "level 513 team 2;");
  ASSERT_TRUE(End("lose"));

  // The refusal comes from the server, after the client has sent its request. It has to be
  // confirmed and then leads to the lobby, not back to the page.
  servers.Do("refuse.JoinMatchRes = E.JoinMatch_Not_Enough_Stamina_Error");
  ASSERT_TRUE(Push("Fight again"));
  ASSERT_TRUE(Push("Confirm"));
  ASSERT_TRUE(ReachLobby());
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(LevelResult, EachKindOfBattleLeadsBackToWhereItIsEntered) {
  using enum LobbyOpenPanel;
  using namespace Protocol;
  // No case expects this value, so finding it afterwards proves that the choice left dailyType
  // alone.
  constexpr DailyType kUntouched = DailyType::wawaji;
  struct Case {
    MatchType match;
    PveType type;
    uint32_t level;
    LobbyOpenPanel panel;
    DailyType daily = kUntouched;
  };
  // Level 513 appears under several types and leads to different panels, so the type counts first
  // there. Under Normal_Pve the level decides. The last two cases depend on the match alone.
  const Case cases[] = {{PveMatch, Normal_Pve, 513, ADVENTURE_PANEL},
                        {PveMatch, Normal_Pve, 9990, Garden_PANEL},
                        {PveMatch, Normal_Pve, 9131, DAILY_PANEL, DailyType::jiban},
                        {PveMatch, Normal_Pve, 9301, MANMACHINE_PANEL},
                        {PveMatch, Normal_Pve, 9501, BRANCH_PANEL},
                        {PveMatch, Normal_Pve, 9701, ACTIVITY_PANEL},
                        {PveMatch, Normal_Pve, 9801, MULTIPLETEAM},
                        {PveMatch, GoldChallenge, 513, DAILY_PANEL, DailyType::none},
                        {PveMatch, InifiniteEvent, 9141, DAILY_PANEL, DailyType::shenyuan},
                        {PveMatch, InifiniteEvent, 9204, DAILY_PANEL, DailyType::mowang},
                        {PveMatch, InifiniteEvent, 513, BRANCH_PANEL},
                        {PveMatch, TowerEvent, 9001, DAILY_PANEL, DailyType::silianta},
                        {PveMatch, GuildBatlle, 513, GUILDBATTLE_PANEL},
                        {PveMatch, RobotEvent, 513, NONE},
                        {LadderMatch, Normal_Pve, 0, PVP_PANEL},
                        {FriendMatch, Normal_Pve, 0, NONE}};
  ASSERT_TRUE(EnterLobby());
  UILobbySingleton& lobby = *UILobbySingleton::Instance();
  for (const Case& expected : cases) {
    const auto end = New<BattleEndNotify>();
    end->pveAward = New<PveAward>();
    end->pveAward->type = expected.type;
    // The lobby and the end name the same level, as they do after a real battle.
    end->pveAward->levelId = lobby.CurLevelID = expected.level;
    lobby.CurMatchType = expected.match;
    // The lobby and the player outlive a round, so both answers are reset. Otherwise the choice of
    // the case before could pass for this one.
    lobby.dailyType = kUntouched;
    Player().lobbyOpenPanelEnum = NONE;
    WayBack::ChoosePanel(*end);
    EXPECT_EQ(Player().lobbyOpenPanelEnum, expected.panel) << expected.level << " as " << expected.type;
    EXPECT_EQ(lobby.dailyType, expected.daily) << expected.level << " as " << expected.type;
  }
}

}  // namespace
