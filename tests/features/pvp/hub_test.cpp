/*
 * Walks through the hub of the player-versus-player modes, from a fast match and its chests to the
 * timed modes, the ladder with its season and shop, and practice. The hub's single manager holds
 * the open page and remembers it in curState, so after a battle or a step back the tests ask it
 * where the player has landed. Server state that has to exist at the login is set by servers.Do,
 * while Command changes it under the eyes of a client that is already online. The last two tests
 * make their objects themselves and don't enter the hub.
 */
#include "features/pvp/hub/pvp_panel_mgr.h"

#include "engine/template.h"
#include "features/pve/adventuring.h"
#include "features/pvp/practice/man_machine_mgr.h"
#include "features/pvp/practice/match_machine_unit.h"
#include "features/pvp/ranked/pvp_rank_canvas.h"
#include "features/pvp/ranked/rank_change.h"
#include "lobby/currency/game_common_unit.h"

namespace {

struct PvpHub : Adventuring {
  static UI_PVPPanelMgr& Hub() { return *UI_PVPPanelMgr::Instance(); }
};

TEST_F(PvpHub, AFastMatchIsCancelledAndThenPlayed) {
  ASSERT_TRUE(Go({"Arena"}));
  TakePictures("hub");
  ASSERT_TRUE(Then({"Fast match"}));
  TakePictures("fast");
  ASSERT_TRUE(Then({"Find an opponent", "m_BtnEnterBattle"}));
  // A cancelled search has to leave the preparation usable, since Battle() goes on from there.
  ASSERT_TRUE(Push("cancelButton"));
  ASSERT_TRUE(Battle());
  EXPECT_EQ(Hub().curState, ePvpPanelState::Match) << "the page that was left";
  // One win of the day and one match of the week make 2. The cancelled search must count for
  // neither.
  EXPECT_EQ(Command("stat('DailyPvpWinCount') + stat('WeekPvpCount')"), "2");
  EXPECT_TRUE(AllIsWell());
  ASSERT_TRUE(Then({"btnBack"}));
  EXPECT_TRUE(Pressable("Ranked"));
  ASSERT_TRUE(Then({"btnBack"}));
  EXPECT_FALSE(Hub().rootCanvas);
  EXPECT_TRUE(AllIsWell());
}

TEST_F(PvpHub, MatchesFillTheChestsAndAClaimPutsTheDotsOut) {
  ASSERT_TRUE(Go({"Arena"}));
  auto& hub = Hub().rootCanvas;
  EXPECT_FALSE(hub->dailyTipObj->IsActive() || Hub().CheckTipEvent());
  // One match is enough for the first daily chest but not for the second, which needs 3. The
  // week's 9 matches show as "5/5" below, because the count is cut to what the chest needs.
  Command("set_stat('DailyPvpCount', 1) set_stat('WeekPvpCount', 9)");
  EXPECT_TRUE(hub->dailyTipObj->IsActive() && hub->weeklyTipObj->IsActive());

  ASSERT_TRUE(Push("Daily chests"));
  EXPECT_TRUE(Sees("1/3"));
  EXPECT_FALSE(Pressable("Claim", 1));
  TakePictures("chests");
  // A refused claim must leave the chest claimable, so that the same button pays the 500 gold
  // afterwards.
  Command("refuse.PvpAwardRes = 3");
  ASSERT_TRUE(Push("Claim"));
  EXPECT_EQ(BoxText(), LanguageText("Protocol.PvpAwardError.PvpAward_Award_Have_Got"));
  ASSERT_TRUE(Confirm());
  Command("refuse = {}");
  const uint32_t gold = Role().gold;
  ASSERT_TRUE(Push("Claim"));
  EXPECT_EQ(Role().gold, gold + 500);
  EXPECT_FALSE(Pressable("Claim"));
  EXPECT_TRUE(Sees("Claimed"));
  EXPECT_FALSE(hub->dailyTipObj->IsActive());
  EXPECT_TRUE(Hub().CheckTipEvent()) << "the weekly one waits";

  ASSERT_TRUE(Then({"×", "Weekly chests"}));
  EXPECT_TRUE(Sees("5/5"));
  ASSERT_TRUE(Then({"Claim", "×"}));
  EXPECT_FALSE(Hub().CheckTipEvent());
  Complaints();  // empties the log of the refusal
  EXPECT_TRUE(AllIsWell());
  Command("skip 1 week");
  EXPECT_FALSE(Hub().CheckTipEvent());
}

TEST_F(PvpHub, TheTimedModesAreTurnedOverAndTheirPlaceIsKept) {
  ASSERT_TRUE(Go({"Arena", "Timed modes"}));
  TakePictures("timed");
  const auto& bar = Hub().rootCanvas->gameCommonUnit;
  using enum CommmonCurrencyState;
  EXPECT_EQ(bar->currencyStateList, (List<CommmonCurrencyState>{Diamond, Gold, ArenaTicket}));
  EXPECT_FALSE(Pressable("leftBtnObj"));
  ASSERT_TRUE(Push("rightBtnObj"));
  EXPECT_TRUE(Sees("Arena, open"));

  // The carousel stands on the arena's page at this point. The switch has to turn it to the page
  // of the asked mode, number 0, where the step back then lands.
  Hub().SwitchState(ePvpPanelState::TimeLimit_Balance);
  EXPECT_EQ(Hub().curState, ePvpPanelState::TimeLimit_Balance) << "the asked mode, not that of the page";
  Hub().OnBackClick();
  EXPECT_EQ(Hub().timeLimitCanvas->curPageNum, 0);
  Hub().DestroyCanvas();
  Hub().Show(ePvpPanelState::None);
  EXPECT_TRUE(Visible<PVPTimeLimitCanvas>()) << "closed from outside, it opens where it was";

  Hub().OnBackClick();
  // Writes to the shared table that the client itself reads, so a mode ended here stays ended for
  // the rest of the test.
  auto end_season = [](size_t row) {
    const auto& rows = PVPTimeLimitStaticDataSingleton::Instance()->GetDataList();
    const_cast<PVPTimeLimitStaticData&>(*rows[row]).m_strEndDate = "2020-01-01";
  };
  end_season(1);
  Hub().SwitchState(ePvpPanelState::TimeLimit_Arena);
  EXPECT_EQ(HintText(), LanguageText("StaticScriptText717"));
  EXPECT_EQ(Hub().curState, ePvpPanelState::TimeLimit_Model) << "no other mode in its place";
  Hub().OnBackClick();
  // Now all three modes have ended. The page still opens, with a notice in place of a mode, and
  // its buttons must neither break it nor block the way back.
  for (size_t row : {0, 2}) end_season(row);
  ASSERT_TRUE(Push("Timed modes"));
  EXPECT_TRUE(Sees(LanguageText("StaticScriptText717")));
  ASSERT_TRUE(Then({"Enter", "Rules", "btnBack"}));
  EXPECT_TRUE(Pressable("Fast match"));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(PvpHub, TheLadderOpensAtItsHoursAndCountsAWin) {
  servers.Do("set_stat('Season_Score', 1000)");
  ASSERT_TRUE(Go({"Arena", "Ranked"}));
  TakePictures("ranked_page");
  PVPRankCanvas& page = *Hub().rankCanvas.get();
  ASSERT_TRUE(Push("This week's bans"));
  TakePictures("bans");
  // With empty lists the refusal of a banned hero below would have nothing to rest on.
  ASSERT_FALSE(page.m_uiListBanHeros.empty() || page.m_uiListBanScrolls.empty());
  ASSERT_TRUE(Then({"×", "Ranked match", "m_BtnEnterBattle"}));
  EXPECT_EQ(HintText(), FixedText("队伍中有禁用英雄！"));
  // The new week brings other bans, so the team that was just refused may now fight.
  Command("skip 1 week");
  ASSERT_TRUE(Then({"←", "Ranked match"}));
  ASSERT_TRUE(Battle());
  EXPECT_EQ(Hub().curState, ePvpPanelState::Rank);
  // The win adds 30 points to the 1000 set at the start.
  EXPECT_TRUE(Sees("1030"));
  EXPECT_EQ(Complaints(), "");

  ASSERT_TRUE(Push("Ranked match"));
  // The preparation was entered while the ladder was open. The hours are therefore checked again
  // on joining, and the refusal arrives as a box.
  Command("clock.set('12:00')");
  ASSERT_TRUE(Push("m_BtnEnterBattle"));
  EXPECT_EQ(BoxText(), LanguageText("Protocol.JoinMatchError.JoinMatch_Not_RankMatch_Time_Error"));
  ASSERT_TRUE(Confirm());
  Complaints();
  ASSERT_TRUE(Push("←"));
  EXPECT_FALSE(Pressable("Ranked match"));
  EXPECT_TRUE(Sees("Closed"));
  Command("clock.set('2027-12-01 13:00')");
  EXPECT_TRUE(Pressable("Ranked match")) << "with the look of another week";
}

TEST_F(PvpHub, TheLaddersSeasonPaysWhoIsThereAndWhoIsAway) {
  // The old mails are removed so that the season's mail is the one that gets opened. The season
  // ended while the player was away, so its reward is waiting at the login.
  servers.Do("account.mails = {} set_stat('Season_Score', 1000) clock.set('2027-04-01 09:00')");
  ASSERT_TRUE(Go({"Mail", "Season", "The season has ended"}));
  const uint32_t diamonds = Role().diamond, medals = Player().GetItemCount(1154);
  ASSERT_TRUE(Push("Claim"));
  EXPECT_EQ(Role().diamond, diamonds + 110);
  EXPECT_EQ(Player().GetItemCount(1154), medals + 11);
  Command("clock.set('2027-04-30 23:59') set_stat('Challenge_Battle_Score', 10)");
  EXPECT_EQ(Player().seasonItemMailCount, 1) << "the challenge battles pay, too";
  // Passes midnight into May with the player online. Two more mails join the first one, 1 + 2 = 3,
  // without a new login.
  Command("skip 2 minutes");
  EXPECT_EQ(Player().seasonItemMailCount, 3);
  EXPECT_TRUE(AllIsWell());
}

TEST_F(PvpHub, TheLaddersShopSellsUpToItsLimits) {
  // The 7000 gold pay for two manuals at 3000 each and leave 1000, too little for a third.
  servers.Do("set_stat('Season_Score', 100) give{items = {[97] = 500, [1154] = 40}} account.role.gold = 7000");
  ASSERT_TRUE(Go({"Arena", "Ranked", "Ladder shop"}));
  TakePictures("ladder_shop");
  // A good can be bought as often as bought says, and the next attempt brings the text numbered
  // refusal. The row is found in the shop by its price, the name only labels a failure, so the
  // prices have to differ.
  struct Case {
    const char *good, *price;
    int32_t bought, refusal;  // a number of the client's texts
  };
  const Case cases[] = {
      {"Hero's manual", "x3000", 2, 111}, {"Skill notes", "x60", 1, 113}, {"Seal of awakening", "x20", 0, 112}};
  for (const Case& expected : cases) {
    SCOPED_TRACE(expected.good);
    ASSERT_TRUE(Push(std::string(expected.price)));
    for (int32_t i = 0; i < expected.bought; ++i) {
      ASSERT_TRUE(Push("m_btnBuyButton"));
      ASSERT_TRUE(Confirm());
    }
    ASSERT_TRUE(Push("m_btnBuyButton"));
    EXPECT_EQ(HintText(), LanguageText(Format("ClientLang_{0}", expected.refusal)));
    ASSERT_TRUE(Push("×"));
  }
  EXPECT_EQ(Role().gold, 1000u);
  EXPECT_TRUE(Sees("From Spark III: 2 of 3 today"));
  Command("refuse.BuyRankGoodsRes = 3");
  ASSERT_TRUE(Then({"x30", "m_btnBuyButton"}));
  TakePictures("ladder_good");
  ASSERT_TRUE(Confirm());
  EXPECT_EQ(HintText(), "BuyRankGoodsRas Error 3");
  Command("refuse = {}");
  ASSERT_TRUE(Then({"×", "x150"}));
  // The day changes while the good's window is open. Its button has to go dead, or the player
  // would buy whatever stands in that place now.
  Command("clock.set('2027-04-02 10:00')");
  EXPECT_FALSE(Pressable("m_btnBuyButton")) << "another good has taken its place";
  Complaints();
  EXPECT_TRUE(AllIsWell());
}

TEST_F(PvpHub, PracticeLeadsBackToItsGroup) {
  ASSERT_TRUE(Go({"Arena", "Practice"}));
  EXPECT_TRUE(Sees("The Willing Pupil"));
  TakePictures("practice");
  ASSERT_TRUE(Push("m_OpenImage"));
  TakePictures("practice_groups");
  ASSERT_TRUE(Push(*ManMachineMgr::Instance()->m_RootCanvas->m_MachineTitle->m_ChooseSlider[1]->object()));
  EXPECT_TRUE(Sees("The Old Master"));
  // Makes sure that the "Beaten" seen after the battle comes from this fight.
  EXPECT_FALSE(Sees("Beaten"));
  ASSERT_TRUE(Push("Fight"));
  ASSERT_TRUE(Battle());
  // The second group is shown again, not the first one with which the page opened before.
  EXPECT_TRUE(Sees("The Old Master"));
  EXPECT_TRUE(Sees("Beaten"));
  EXPECT_TRUE(AllIsWell());
  ASSERT_TRUE(Push("btnBack"));
  EXPECT_TRUE(Pressable("Fast match"));
}

TEST_F(PvpHub, ACellForOneMachineAsksForATicket) {
  // Takes away all tickets, however many there are, so the cell has to refuse the battle. It is
  // made on its own, without the practice page around it.
  servers.Do("pay{items = {[75] = item_count(75)}}");
  ASSERT_TRUE(EnterLobby());
  auto cell = Object::Make("cell")->Add<UI_PVPMatchMachineUnit>();
  cell->Init(9301, 0);
  cell->EnterBattle();
  EXPECT_EQ(HintText(), LanguageText("BattleTicketNotEnough"));
  Command("give{items = {[75] = 1}}:notify()");
  // Set up anew after the gift; with one ticket the same cell leads to the battle's preparation.
  cell->Init(9301, 0);
  cell->EnterBattle();
  EXPECT_TRUE(Pressable("m_BtnEnterBattle"));
}

TEST_F(PvpHub, TheSampleOfARankChangePlaysToItsEnd) {
  ASSERT_TRUE(EnterLobby());
  Object* samples = Template::Load("Developer/RankChange")->Make();
  // This key starts the sample. It is still on the screen after 2 seconds and has to be gone by 2
  // + 5 = 7.
  Press(Key::F1);
  world.Run(2);
  TakePictures("rank_change");
  EXPECT_TRUE(Visible<RankCanvas>());
  world.Run(5);
  EXPECT_FALSE(Visible<RankCanvas>());
  samples->FirstBelow<SeasonAwardPanel>()->ShowAwardPanel();
  Frame();
  TakePictures("season_awards");
  EXPECT_TRUE(Sees("10") && Sees("40")) << "diamonds for the first and the fourth rank";
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
