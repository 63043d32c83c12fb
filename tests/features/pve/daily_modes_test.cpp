/*
 * Plays the daily modes: gold cellars, the king of the day, cakes, the abyss and the claw machine.
 * Each test compares item counts before and after, because an attempt is paid with a daily count,
 * a ticket or a coin. Day changes are made by command, after which the screen is shown again and
 * must drop yesterday's state. The claw machine has its own fixture, which opens the machine and
 * notes the coins before the first game.
 */
#include "tables/daily_modes.h"
#include "features/pve/adventuring.h"
#include "features/pve/claw/doll.h"
#include "features/pve/claw/doll_mgr.h"
#include "features/pve/daily/abyss_level_mgr.h"
#include "features/pve/daily/cake_dessert_level_mgr.h"
#include "features/pve/daily/daily_event_mgr.h"
#include "features/pve/daily/daily_mission_mgr.h"

namespace {

using DailyModes = Adventuring;

TEST_F(DailyModes, GoldIsWonThenSweptUntilTheTileIsGrey) {
  ASSERT_TRUE(Go({"Daily"}));
  TakePictures("daily");
  ASSERT_TRUE(Push("Gold cellars"));
  EXPECT_FALSE(Pressable("Sweep"));
  EXPECT_FALSE(Pressable("Fight", 3)) << "the fourth asks for level 21";
  ASSERT_TRUE(Push("Fight"));
  ASSERT_TRUE(Battle());
  EXPECT_TRUE(Sees(LanguageText("DailyChallenge08", 2, 3)));

  const uint32_t gold = Role().gold;
  // The battle used one of three attempts, so two sweeps use up the rest. At 3000 gold each they
  // add 6000.
  ASSERT_TRUE(Then({"Gold cellars", "Sweep", "Sweep"}));
  TakePictures("gold");
  EXPECT_EQ(Role().gold, gold + 6000);
  ASSERT_TRUE(Then({"×", "Gold cellars"}));
  EXPECT_EQ(HintText(), LanguageText("StaticScriptText197"));
  const DailyMisiionItem& tile = *DailyMissionMgr::Instance()->rootCanvas->dailyMisItems[0];
  // A material on the icon is what makes the tile grey.
  EXPECT_TRUE(tile.img_icon->material());
  EXPECT_TRUE(AllIsWell());

  Command("skip 1 day");
  DailyMissionMgr::Instance()->Show();
  // The same tile object is looked at again: showing the screen on the new day must lift both the
  // limit and the grey.
  EXPECT_FALSE(tile.timeLimit || tile.img_icon->material());
}

TEST_F(DailyModes, TodaysKingCostsATicket) {
  // Pays away every ticket but one, so that a single battle leaves the Fight button dead.
  servers.Do("pay{items = {[71] = item_count(71) - 1}}");
  ASSERT_TRUE(Go({"Daily", "King of the day"}));
  EXPECT_TRUE(Sees("Ember King in Rage"));
  TakePictures("weekday");
  ASSERT_TRUE(Then({"Other days", "Sun"}));
  EXPECT_TRUE(Sees("Masked King"));
  TakePictures("weekdays");
  ASSERT_TRUE(Then({"×", "Fight"}));
  ASSERT_TRUE(Battle());
  ASSERT_TRUE(Visible<DailyEventCanvas>());
  EXPECT_FALSE(Pressable("Fight"));

  // Five days lead from day 2 to day 7, which is Sunday and not 0.
  Command("skip 5 days");
  DailyEventMgr::Instance()->Show();
  EXPECT_EQ(DailyEventMgr::Instance()->curWeekDay, 7u);
  EXPECT_FALSE(Visible<DailyEventCanvas>()->mainDrawingObjList[1]->IsActive());
  EXPECT_TRUE(AllIsWell());
  ASSERT_TRUE(Push("Fight")) << "each day brings tickets";
  // The day changes while team selection is open, so the join must be turned down although the
  // button was alive when it was pressed.
  Command("skip 1 day");
  ASSERT_TRUE(Push("m_BtnEnterBattle"));
  EXPECT_EQ(BoxText(), "This isn't open at the moment.");
}

TEST_F(DailyModes, ACakeOpensTheNext) {
  ASSERT_TRUE(Go({"Daily", "Cakes"}));
  // Index 1 is the second cake, which stays closed until the first has been won.
  EXPECT_FALSE(Pressable("Fight", 1));
  TakePictures("cakes");
  const uint32_t bonds = Player().GetItemCount(308);
  ASSERT_TRUE(Push("Fight"));
  ASSERT_TRUE(Battle());
  ASSERT_TRUE(Visible<CakeDessertLevelCanvas>());
  EXPECT_TRUE(Pressable("Fight", 1));
  EXPECT_TRUE(Sees(LanguageText("CakeChallengeExtraNum", 2, 3)));
  EXPECT_EQ(Player().GetItemCount(308), bonds + 1);
  EXPECT_TRUE(AllIsWell());
}

TEST_F(DailyModes, TheAbyssIsFreeAtFirstAndThenCostsTickets) {
  // One short of the configured number, so exactly one free descent is left. The first battle then
  // costs nothing, and the second costs two tickets even though it is lost.
  servers.Do("set_stat('Daily_Abyss_Num', config('Slevel') - 1)");
  ASSERT_TRUE(Go({"Daily", "The abyss"}));
  TakePictures("abyss");
  ASSERT_TRUE(Then({"NextArrow", "Maren"}));
  EXPECT_EQ(HintText(), LanguageText("SlevelNote1"));
  ASSERT_TRUE(Push("????"));
  EXPECT_EQ(HintText(), LanguageText("ScriptText284"));
  TakePictures("abyss2");

  const uint32_t tickets = Player().GetItemCount(600);
  ASSERT_TRUE(Then({"LastArrow", "Mira"}));
  EXPECT_TRUE(Sees("for free"));
  EXPECT_FALSE(Pressable("fightButton", 1));
  TakePictures("descents");
  ASSERT_TRUE(Push("fightButton"));
  ASSERT_TRUE(Battle());
  EXPECT_EQ(Player().GetItemCount(600), tickets);

  ASSERT_TRUE(Push("Mira"));
  ASSERT_TRUE(Push("fightButton", 1));
  ASSERT_TRUE(Battle("lose"));
  EXPECT_TRUE(Visible<AbyssLevelCanvas>());
  EXPECT_EQ(Player().GetItemCount(600), tickets - 2);
  EXPECT_TRUE(AllIsWell());
}

struct ClawMachine : Adventuring {
  void SetUp() override {
    ASSERT_TRUE(Go({"Daily", "Claw machine"}));
    coins = Player().GetItemCount(307);
  }
  static DollMgr& Machine() { return *DollMgr::Instance(); }
  // Presses when the first doll is so far before the claw, which needs half a second to come down.
  bool GrabAt(float distance) {
    // The doll's x grows as it travels. A distance of 100 waits for x >= -100, before the claw,
    // and -50 waits for x >= 50, when the doll is already past it.
    if (!Reach([&] { return Machine()._dolls[0]->object()->LocalPosition().x >= -distance; })) return false;
    Click(*Pressable("clip_btn"));
    world.Run(1);
    return Machine().cliping;
  }
  bool Finish() {
    // The limit of 40 is longer than a whole game, whose countdown reads 00 after about 30.
    return Reach([] { return !Machine().start; }, 40) && Settle();
  }

  uint32_t coins = 0;
};

TEST_F(ClawMachine, EachGameCostsACoinAndACatchPays) {
  ASSERT_TRUE(Push("clip_btn"));
  EXPECT_FALSE(Pressable("Back_Btn"));
  // Looked up before the grab, since the dolls may be gone once the game is over.
  const uint32_t prize = ClipDollAwardDataSingleton::Instance()->GetStaticData(Machine()._dolls[0]->heroID)->ItemID;
  const uint32_t owned = Player().GetItemCount(prize);
  ASSERT_TRUE(GrabAt(100));
  TakePictures("claw");
  ASSERT_TRUE(Finish());
  EXPECT_GT(Player().GetItemCount(prize), owned);
  world.Run(4);
  EXPECT_TRUE(AllIsWell());
}

TEST_F(ClawMachine, AMissAndATimeOutCostTheirCoins) {
  // Adds up the prizes of every doll in the table, so that a catch of any of them would show after
  // a miss.
  auto fragments = [] {
    uint32_t sum = 0;
    for (const ClipAward& doll : ClipDollAwardDataSingleton::Instance()->m_mapStaticData)
      sum += Player().GetItemCount(doll.ItemID);
    return sum;
  };
  const uint32_t owned = fragments();
  ASSERT_TRUE(Push("clip_btn"));
  ASSERT_TRUE(GrabAt(-50));  // between the first two
  ASSERT_TRUE(Finish());
  EXPECT_EQ(fragments(), owned);

  ASSERT_TRUE(Push("clip_btn"));
  // Stops just before the time is up: the countdown already reads 00, but the claw has not been
  // sent down yet.
  world.Run(29.7f);
  EXPECT_EQ(Machine().CountDown_txt->text(), "00");
  EXPECT_FALSE(Machine().cliping);
  ASSERT_TRUE(Finish());
  // One coin for the miss and one for the game that ran out of time.
  EXPECT_EQ(Machine().OwnNumber_txt->text(), ToText(coins - 2));
  EXPECT_EQ(Command("books('claw machine').is_paid"), "false") << "a game pays only once";
  EXPECT_TRUE(AllIsWell());
}

TEST_F(ClawMachine, ARefusedCoinEndsTheGame) {
  servers.Do("refuse.GrabPieceRes = 3");
  ASSERT_TRUE(Push("clip_btn"));
  EXPECT_EQ(HintText(), LanguageText("ClawMachineError") + "3");
  // Runs past the length of a whole game, so a game that had gone on in spite of the refusal would
  // have shown itself. The coin must still be there.
  world.Run(35);
  EXPECT_TRUE(Machine()._dolls.empty());
  EXPECT_EQ(Player().GetItemCount(307), coins);
  ASSERT_TRUE(Push("Back_Btn"));
  EXPECT_TRUE(AllIsWell());
}

}  // namespace
