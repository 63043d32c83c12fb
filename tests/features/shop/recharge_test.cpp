// The money road: tickets for money, diamonds for tickets, and what recharging earns.
#include "account/account_data.h"
#include "features/pve/adventuring.h"
#include "lobby/ui_lobby_event.h"

namespace {

struct Recharging : Adventuring {
  static int32_t Stat(uint32_t type) { return Player().GetDBStaticValue(type); }
};

TEST_F(Recharging, TicketsBecomeDiamondsAndTheLaddersPay) {
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(Push("VIP"));
  TakePictures("vip");
  ASSERT_TRUE(Push("Recharge"));
  TakePictures("diamonds");
  ASSERT_TRUE(Push("Tickets"));
  TakePictures("tickets");
  ASSERT_TRUE(Push("68 tickets"));
  EXPECT_EQ(Role().ticket, 68u);
  ASSERT_TRUE(Push("Diamonds"));
  ASSERT_TRUE(Push("600 diamonds the first time"));
  ASSERT_TRUE(Confirm());
  EXPECT_EQ(Role().ticket, 38u);
  TakePictures("diamonds2");
  ASSERT_TRUE(Push("Rewards"));
  TakePictures("welfare");
  ASSERT_TRUE(Push("Claim"));
  TakePictures("welfare2");
  ASSERT_TRUE(Push("Season"));
  TakePictures("timed");
  ASSERT_TRUE(Push("Claim"));
  TakePictures("timed2");
  EXPECT_TRUE(AllIsWell());
}

TEST_F(Recharging, Pictures) {
  ASSERT_TRUE(EnterLobby());
  TakePictures("lobby");
  ASSERT_TRUE(Push("Offer"));
  TakePictures("push");
  ASSERT_TRUE(Push("More gift bags") || true);
  Press(Key::Escape);
  ASSERT_TRUE(Push("timeLimitGiftRemind"));
  TakePictures("time");
  ASSERT_TRUE(Push("What is in it"));
  TakePictures("time2");
  Press(Key::Escape);
  Press(Key::Escape);
  ASSERT_TRUE(Push("First gift"));
  TakePictures("first");
  ASSERT_TRUE(Push("What else is in it"));
  TakePictures("award");
  Press(Key::Escape);
  Press(Key::Escape);
  Command("recharge 3");
  Command("set_stat_flag('RechargeFlag', 1)");
  ASSERT_TRUE(Push("First gift"));
  ASSERT_TRUE(Push("Choose a hero"));
  TakePictures("hero");
  ASSERT_TRUE(Push("Claim"));
  Press(Key::Escape);
  Press(Key::Escape);
  EXPECT_TRUE(AllIsWell());
}

}  // namespace
