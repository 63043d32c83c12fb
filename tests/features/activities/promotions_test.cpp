// What advertises the activities: the popup at login, the lobby's banner and entrances, the starter offers.
#include "engine/files.h"
#include "engine/preferences.h"
#include "features/activities/claiming.h"
#include "features/activities/promotions/activity_enter_mgr.h"
#include "features/activities/promotions/adv_mgr.h"
#include "features/activities/promotions/banner_mgr.h"
#include "features/activities/promotions/invite_mgr.h"
#include "features/phone/phone_mgr.h"
#include "features/shop/recharge/select_purchase_type_mgr.h"
#include "features/shop/summon/shop_summon_mgr.h"
#include "net/protocol/statistics.h"
#include "ui/lists/slide_controller.h"

namespace {

// The helpers reach the screens through their singletons, so a test has to enter the lobby before
// it calls them.
struct Promotions : Claiming {
  static BannerMgr& Banner() { return *UI_LobbyEvent::Instance()->object()->FirstBelow<BannerMgr>(); }
  // Takes the card of a hero's message away.
  static void ReadMessages() {
    // Opening the phone on its hero page and closing it again is enough to clear the card; the
    // tests of the entrances need it gone before they push anything.
    PhoneMgr::Instance()->Show(true, ePhoneState::Hero);
    PhoneMgr::Instance()->Show(false);
  }
  static bool Greets() { return AdvMgr::Instance()->advCanvas.IsOpen(); }
};

TEST_F(Promotions, GreetOnceALoginUntilTheyAreDismissed) {
  with_promotions = true;
  // The recharge is set before the login because the list of promotions depends on it: a paying
  // customer no longer gets the first one, which leaves two.
  servers.Do("set_stat('TotalRecharge', 60)");
  ASSERT_TRUE(EnterLobby());
  EXPECT_EQ(AdvMgr::CheckHasShow().size(), 2u) << "the first is for new customers";
  TakePictures("adv");
  EXPECT_TRUE(Sees("2024-01-01 to 2099-01-01"));
  const SlideController& pages = *AdvMgr::Instance()->advCanvas->controller;
  Click({5, 30});
  world.Run(1);
  // With two pages shown, index 2 is the last one, so this index counts from one.
  EXPECT_EQ(pages.GetCurIndex(), 2);
  EXPECT_TRUE(Sees("Click to close")) << "on the last page";
  ASSERT_TRUE(Push("Not again today"));
  Click({5, 30});
  world.Run(1);
  EXPECT_FALSE(Greets());
  EXPECT_EQ(Hub().nowType(), Type::SevenWelfare) << "the sign-in follows";
  ASSERT_TRUE(Then({"Sign in", "Sign in", "btnBack"}));
  EXPECT_TRUE(AllIsWell());

  ASSERT_TRUE(LogInAgain());
  EXPECT_FALSE(Greets());
  // The day of the dismissal is kept under the role's id followed by "adv". Writing an old date
  // there makes the dismissal lapse without moving the server's clock, so the sign-ins stay taken
  // and Escape leads straight to the lobby.
  Preferences().SetText(std::to_string(Role().roleId) + "adv", "2020-01-01 00:00:00");
  ASSERT_TRUE(LogInAgain());
  EXPECT_TRUE(Greets()) << "on another day";
  Press(Key::Escape);
  EXPECT_TRUE(UI_LobbyEvent::Instance()->IsRootShow()) << "nothing is left to sign";
}

TEST_F(Promotions, TheBannerTakesTurnsAndLeadsOn) {
  ASSERT_TRUE(EnterLobby());
  BannerMgr& banner = Banner();
  const size_t first = banner.currentIndex;
  TakePictures("banner");
  world.Run(3.3f);
  // 3.3 seconds hold exactly one turn, and the remainder wraps the last of the four pages round to
  // the first: (3 + 1) % 4 is 0.
  EXPECT_EQ(banner.currentIndex, (first + 1) % 4);

  const Vector2 middle = MiddleOf(*banner.object());
  // The second number counts steps forward among four pages, because an unsigned index can't go
  // below zero. Dragging right by 300 goes one page back, written as 3: from page 0 to (0 + 3) % 4
  // = 3. A short drag of 50 to the right still ends one page on.
  for (auto [way, by] : {std::pair{300, 3}, {-300, 1}, {50, 1}}) {
    // Each drag waits for this moment of the banner's own cycle, so that an automatic turn isn't
    // mistaken for the effect of the drag.
    ASSERT_TRUE(Reach([&] { return banner.sleepTimer > 1; }));
    const size_t shown = banner.currentIndex;
    Move(middle);
    Press();
    Move(middle + Vector2{float(way), 0});
    world.Run(0.2f);
    Release();
    EXPECT_EQ(banner.currentIndex, (shown + size_t(by)) % 4) << way;
  }
  // The page decides where a push leads, so it is fixed here; page 0 opens the summons.
  banner.currentIndex = 0;
  ASSERT_TRUE(Push(*banner.object()));
  EXPECT_TRUE(ShopSummonMgr::Instance()->rootCanvas);
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Promotions, EntrancesAndStarterOffersLeadOn) {
  ASSERT_TRUE(EnterLobby());
  ReadMessages();
  const auto entrances = UI_LobbyEvent::Instance()->object()->AllBelow<ActivityEnterButton>(false);
  ASSERT_EQ(entrances.size(), 3u);
  EXPECT_TRUE(Sees("7 days left"));
  ASSERT_TRUE(Push(*entrances[0]->object()));
  TakePictures("entrance_level");
  EXPECT_TRUE(Sees("Welcome to the Road") && Push("×"));
  ASSERT_TRUE(Push(*entrances[2]->object()));
  EXPECT_TRUE(Sees("Time Online"));
  ASSERT_TRUE(Then({"btnBack", "Starter"}));
  TakePictures("starter");
  ASSERT_TRUE(Then({"¥1", "Alipay"}));
  TakePictures("starter_paid");
  EXPECT_EQ(Stat(Protocol::OneRmbBuyTimes), 1);
  // The second purchase uses up the offers, so the third visit to the starter screen finds only
  // the closing text.
  ASSERT_TRUE(Then({"OK", "Starter", "¥6", "Alipay", "OK", "Starter"}));
  EXPECT_TRUE(Sees("You have taken every offer."));
  EXPECT_TRUE(AllIsWell());
}

TEST_F(Promotions, AnInvitationIsSavedOnceAHold) {
  ASSERT_TRUE(EnterLobby());
  InviteMgr::Instance()->Show();
  Frame();
  TakePictures("invite");
  // The picture is saved below this folder, so it is pointed at the test's own data before the
  // first hold. The final 1 replaces a value that is already set.
  setenv("XDG_PICTURES_DIR", DataFolder().c_str(), 1);
  const std::string file = DataFolder() + "/Screenshots/image.jpg";
  const Object& code = *InviteMgr::Instance()->rootCanvas->rimg_QRCode->object();
  // The short hold must come first: the file that the long one leaves behind would spoil the check
  // that nothing was saved.
  for (auto [seconds, is_saved] : {std::pair{0.9f, false}, {3.0f, true}}) {
    Hold(code, seconds);
    EXPECT_EQ(InviteMgr::Instance()->rootCanvas->isUp, is_saved);
    Release();
    EXPECT_EQ(ReadFile(file).has_value(), is_saved);
  }
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
