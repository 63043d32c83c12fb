// The summon shop, played against the practice server.
#include "account/account_data.h"
#include "features/shop/buy_button.h"
#include "features/shop/buying/buy_skin_panel.h"
#include "features/shop/draws/gacha_hero_canvas.h"
#include "features/shop/draws/gacha_result_mgr.h"
#include "features/shop/summon/shop_summon_canvas.h"
#include "features/shop/summon/shop_summon_mgr.h"
#include "playing.h"

namespace {

// The tests draw with real requests and then compare the tickets, so each sets up its own stock
// before the login.
struct Summons : Playing {
  void Enter(const char* before = "") {
    servers.Do(before);
    ASSERT_TRUE(EnterLobby());
    ASSERT_TRUE(Push("Summons"));
    ASSERT_TRUE(ReachVisible<ShopSummonCanvas>());
  }
  // Skips what is revealed, until the result can be left.
  void SeeResult() {
    // Call it right after a draw. Either a reveal with Skip comes up or the result is there at
    // once, so the first wait takes both. The second is needed because the result follows the
    // skipped reveal with a delay. The result stays open, so that the caller can leave it or draw
    // again.
    ASSERT_TRUE(Reach([this] { return Pressable("Skip") || Pressable("OK"); }, 10));
    if (Pressable("Skip")) {
      ASSERT_TRUE(Push("Skip"));
    }
    ASSERT_TRUE(Reach([this] { return Pressable("OK"); }, 10));
  }
};

TEST_F(Summons, TheFirstCallOfADayIsFreeAndTenCanBeDrawnAgain) {
  Enter("give({ items = { [92] = 50 } })");
  EXPECT_TRUE(Sees("Free"));
  // The starting count is read after the login, and every later check is relative to it, so the
  // account may hold tickets of its own.
  const uint32_t tickets = Player().GetItemCount(92);
  ASSERT_TRUE(Push("Call 1"));
  SeeResult();
  EXPECT_EQ(Player().GetItemCount(92), tickets);
  ASSERT_TRUE(Push("OK"));
  EXPECT_TRUE(Sees("Free in"));
  // The countdown starts from a full day, so after a short while it must read 23:59 and some
  // seconds.
  world.Run(1);
  EXPECT_TRUE(Sees("23:59:"));
  TakePictures("Counting");

  ASSERT_TRUE(Push("Call 10"));
  SeeResult();
  TakePictures("Ten");
  EXPECT_EQ(Player().GetItemCount(92), tickets - 10);
  // The refused draw costs nothing. With the ten before and the ten after it, the count stands at
  // 20 below the start.
  servers.Do("refuse.HeroGachaRarityRes = E.Lottery_Times_Limit");
  ASSERT_TRUE(Push("gachaAgainBtn"));
  ASSERT_TRUE(Push("m_GoConfirm"));
  servers.Do("refuse = {}");
  ASSERT_TRUE(Push("gachaAgainBtn")) << "a refusal must not block the button";
  SeeResult();
  EXPECT_EQ(Player().GetItemCount(92), tickets - 20);
  // The delay keeps the answer back, so the line is cut while the draw is still unanswered.
  servers.Do("delay(2)");
  Click(*Pressable("gachaAgainBtn"));
  world.Run(0.2f);
  servers.Do("cut()");
  ASSERT_TRUE(Push("Confirm")) << "to connect again";
  ASSERT_TRUE(Push("gachaAgainBtn")) << "a lost line must not block the button";
  SeeResult();
  // The draw whose answer was lost counts as well: 20 before it, 10 for it and 10 for the one
  // after make 40. The client must have learned of it on connecting again.
  EXPECT_EQ(Player().GetItemCount(92), tickets - 40);
  ASSERT_TRUE(Push("OK"));
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Summons, EachKindOfPoolCanBeDrawnFrom) {
  // Sixty tickets cover one draw from each of the three pools. Every result is closed before the
  // next tab is pushed, since it lies over the shop.
  Enter("give({ items = { [92] = 60 } })");
  ASSERT_TRUE(Push("Events"));
  ASSERT_TRUE(Push("Call 1"));
  SeeResult();
  ASSERT_TRUE(Push("OK"));
  ASSERT_TRUE(Push("Eclipse Call"));
  ASSERT_TRUE(Push("Call"));
  SeeResult();
  ASSERT_TRUE(Push("OK"));
  EXPECT_TRUE(Sees("39"));
  ASSERT_TRUE(Push("Guest"));
  ASSERT_TRUE(Push("Call"));
  SeeResult();
  TakePictures("GuestResult");
  ASSERT_TRUE(Push("OK"));
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Summons, TheNewcomersTabGoesWithItsLastStep) {
  // Leaves two tickets, enough for the first step but three short for the second. The missing ones
  // are offered for 300, so 100 each.
  Enter("pay({ items = { [92] = item_count(92) - 2 } })");
  ASSERT_TRUE(Push("Newcomers"));
  ASSERT_TRUE(Push("Call"));
  SeeResult();
  ASSERT_TRUE(Push("OK"));
  ASSERT_TRUE(Push("Call"));
  TakePictures("Shortfall");
  ASSERT_TRUE(Push("OK"));
  EXPECT_TRUE(Sees("x300")) << "three are missing";
  TakePictures("Buy3");
  ASSERT_TRUE(Push("x300"));
  ASSERT_TRUE(Push("Call"));
  SeeResult();
  ASSERT_TRUE(Push("OK"));
  // Pays for the third and last step. After it the tab must vanish and the shop show another pool
  // instead of an empty page.
  Command("give item 92 10");
  ASSERT_TRUE(Push("Call"));
  SeeResult();
  ASSERT_TRUE(Push("OK"));
  EXPECT_FALSE(Pressable("Newcomers"));
  EXPECT_TRUE(Sees("Star Call"));
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Summons, ABoxOfCostumesEmptiesAtARisingPrice) {
  // The eight prices add up to 46 (1 + 2 + 3 + 4 + 6 + 8 + 10 + 12), so fifty are enough to empty
  // the box.
  Enter("give({ items = { [74] = 50 } })");
  ASSERT_TRUE(Push("Costumes"));
  ASSERT_TRUE(Push("Library Night"));
  world.Run(1);
  TakePictures("PrizeCostume");
  EXPECT_FALSE(Visible<BuySkinPanel>()->buyBtn->object()->IsActive()) << "a prize isn't for sale";
  ASSERT_TRUE(Push("×"));
  for (const char* cost : {"x1", "x2", "x3", "x4", "x6", "x8", "x10", "x12"}) {
    EXPECT_TRUE(Sees(cost));
    ASSERT_TRUE(Push("m_btnGetLotteryButton"));
    // What a draw brings isn't fixed. A costume opens the screen with "Click to continue", other
    // prizes the list with OK, so both endings are accepted in each round.
    ASSERT_TRUE(Reach([this] { return Pressable("OK") || Pressable("Click to continue"); }, 10));
    if (Pressable("OK")) {
      EXPECT_FALSE(Sees("until a rare hero")) << "there is none in the box";
      ASSERT_TRUE(Push("OK"));
    } else {
      TakePictures("CostumeWon");
      ASSERT_TRUE(Push("Click to continue"));
    }
  }
  EXPECT_FALSE(Pressable("m_btnGetLotteryButton"));
  TakePictures("BoxEmpty");
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
