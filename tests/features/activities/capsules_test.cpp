// The capsule machine.
#include "engine/button.h"
#include "features/activities/capsules/egg_rotato_mgr.h"
#include "features/activities/claiming.h"
#include "features/heroes/skins/hero_skin_icon.h"
#include "features/item_sources/get_item_panel.h"
#include "features/shop/draws/gacha_hero_canvas.h"
#include "features/shop/draws/gacha_result_mgr.h"
#include "ui/dialogue/dialog_canvas.h"

namespace {

constexpr uint32_t kCoin = 999;

struct Capsules : Claiming {
  // Needs the machine's screen to be open, since it dereferences the canvas.
  static EggActivityPanel& Machine() { return *EggRotatoMgr::Instance()->rootCanvas.get(); }
  static uint32_t Coins() { return Player().GetItemCount(kCoin); }

  // By the way that the coin names, past the dialogue of the first visit.
  testing::AssertionResult Visit() {
    GetItemPanel::Instance()->Handle(ComeOrigin::Egg, 0);
    Frame();
    if (auto talk = Visible<DialogCanvas>()) talk->Skip();
    Frame();
    return testing::AssertionResult(EggRotatoMgr::Instance()->rootCanvas.IsOpen());
  }
  // Waits for the result screen and closes it, so a turn that brings no result fails here.
  testing::AssertionResult Leave() {  // the result
    if (!Reach([] { return GachaResultMgr::Instance()->IsOpen(); })) return testing::AssertionFailure() << "no result";
    GachaResultMgr::Instance()->Exit();
    return testing::AssertionSuccess();
  }
};

TEST_F(Capsules, EachTurnDrawsAnotherUntilTheMachineIsEmpty) {
  // The ten turns cost 1, 1, 2, 2, 3, 3, 4, 4, 5 and 5 coins, 30 together. These 18 and what the
  // account already holds must come to just that, as no coin may be left at the end.
  servers.Do("account.role.diamond = 0 give { items = { [999] = 18 } }");
  ASSERT_TRUE(EnterLobby());
  GetItemPanel::Instance()->ShowPanel(kCoin, 0);
  ASSERT_TRUE(Push("Go"));
  EXPECT_TRUE(Visible<DialogCanvas>());
  Visible<DialogCanvas>()->Skip();
  TakePictures("egg");

  for (uint32_t turn = 1; turn <= 10; ++turn) {
    SCOPED_TRACE(turn);
    const uint32_t coins = Coins();
    ASSERT_TRUE(Push("Turn"));
    EXPECT_EQ(coins - Coins(), (turn + 1) / 2);
    EXPECT_EQ(Machine().GetCurGachaCount(), turn);
    // Calls the handler itself while the first turn is still under way; neither coins nor count
    // may change.
    Machine().Work_OnClick();
    EXPECT_EQ(coins - Coins(), (turn + 1) / 2) << "a second turn during the first counts for nothing";
    // The first turn is left to play, with pictures at 0.2, 4.5 and 5.4 seconds. The later ones
    // are skipped.
    if (turn == 1) world.Run(0.2f);
    if (turn == 1) TakePictures("egg_coins");
    if (turn == 1) world.Run(4.3f);
    if (turn == 1) TakePictures("egg_door");
    if (turn == 1) world.Run(0.9f);
    if (turn == 1) TakePictures("egg_light");
    ASSERT_TRUE(turn == 1 || Push("Skip"));
    ASSERT_TRUE(Leave());
  }
  EXPECT_EQ(Coins(), 0u);
  EXPECT_FALSE(Pressable("Turn"));
  TakePictures("egg_empty");
  // The last prize is claimed apart from the turns, once the machine is empty, and can be claimed
  // once.
  ASSERT_TRUE(Push("Claim"));
  TakePictures("egg_last");
  EXPECT_TRUE(GachaResultMgr::Instance()->rootCanvas->skinInfo->object()->IsActive()) << "a costume";
  ASSERT_TRUE(Leave());
  EXPECT_FALSE(Pressable("Claim"));
  ASSERT_TRUE(Push("All capsules"));
  TakePictures("egg_box");
  EXPECT_TRUE(AllIsWell());
}

TEST_F(Capsules, WithoutCoinsTheirGiftIsOffered) {
  // Takes away as many coins as the account has, whatever it started with.
  servers.Do("pay { items = { [999] = item_count(999) } }");
  ASSERT_TRUE(EnterLobby() && Visit());
  ASSERT_TRUE(Push("Turn"));
  TakePictures("egg_offer");
  EXPECT_TRUE(Sees("Event Coin"));
  // A turn that can't be paid mustn't leave the machine marked as busy, or it would take no
  // further turn.
  EXPECT_FALSE(Machine().m_bDoingAnim);
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Capsules, ARefusedTurnCanBeRepeated) {
  servers.Do("refuse.GashaponExRes = 1");
  ASSERT_TRUE(EnterLobby() && Visit() && Push("Turn"));
  Command("refuse = {}");
  // Counted after the refusal, so the difference below is the price of the repeated turn alone.
  const uint32_t coins = Coins();
  // The first push on the back button comes during the turn and brings its result; the second one,
  // below, leaves the machine.
  ASSERT_TRUE(Push("Turn") && Push("btnBack"));
  EXPECT_TRUE(Leave()) << "going back ends the turn first";
  EXPECT_EQ(Coins(), coins - 1);
  ASSERT_TRUE(Push("btnBack"));
  EXPECT_TRUE(UI_LobbyEvent::Instance()->IsRootShow());
}

TEST_F(Capsules, ALostLineLeavesTheMachineUsable) {
  ASSERT_TRUE(EnterLobby() && Visit());
  // With the answers held back, the line is cut after the server has drawn but before the client
  // hears of it.
  servers.Do("delay(2)");
  Click(*Pressable("Turn"));
  world.Run(0.2f);
  servers.Do("cut()");
  ASSERT_TRUE(Push("Confirm")) << "to connect again";
  EXPECT_EQ(Machine().GetCurGachaCount(), 1u) << "the server had drawn";
  ASSERT_TRUE(Push("Turn") && Leave());
  // The lost turn counts as the first, so this one is the second and the draw wasn't made twice.
  EXPECT_EQ(Machine().GetCurGachaCount(), 2u);
}

}  // namespace
