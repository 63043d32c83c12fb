// Rooms, from the hub.
#include "account/account_data.h"
#include "features/pve/adventuring.h"
#include "features/pvp/rooms/room_canvas.h"
#include "features/teams/hero_dragging.h"
#include "features/teams/package_canvas.h"
#include "net/protocol/deck.h"
#include "net/protocol/hero.h"
#include "net/protocol/room.h"
#include "ui/fill.h"

namespace {

struct RoomsTest : Adventuring {
  void SetUp() override {
    ASSERT_TRUE(EnterLobby());
    SkipLessons();
    ASSERT_TRUE(Push("Arena"));
  }
  // The guest has the second entry of the list, also when the player himself is the guest. The
  // room must be open.
  static RoomPlayerItem& Guest() { return *RoomMgr::Instance()->rootCanvas->listPlayers[1]; }
  static uint32_t FirstHero() { return uint32_t(RoomMgr::Instance()->localRPT->player->hero_info[0]->hero_id); }
};

TEST_F(RoomsTest, AFriendIsInvitedGetsReadyAndIsSentAway) {
  ASSERT_TRUE(Push("Open a room"));
  TakePictures("RoomAlone");
  EXPECT_TRUE(Sees("Nobody is here yet."));
  EXPECT_FALSE(Pressable("Start"));
  // The empty notice must leave the open room alone, or the invitation below couldn't be made.
  Command("send('RoomBaseInfoNtf', {})");  // tells of no room
  ASSERT_TRUE(Push("Invite somebody"));
  TakePictures("RoomInvite");
  ASSERT_TRUE(Push("Aldous"));
  ASSERT_TRUE(Push("Invite"));
  // The friend's answer takes a while. Start is expected to open once he is in the room and ready.
  ASSERT_TRUE(Reach([&] { return Pressable("Start"); }, 10));
  TakePictures("RoomFull");
  EXPECT_TRUE(Sees("Aldous"));
  EXPECT_TRUE(Guest().objReadyFinish->IsActive());

  ASSERT_TRUE(Push("Remove"));
  EXPECT_EQ(HintText(), "The player has been asked to leave.");
  EXPECT_FALSE(Pressable("Start"));
  ASSERT_TRUE(Push("Invite somebody"));
  ASSERT_TRUE(Push("Aldous"));  // he has just been asked
  EXPECT_FALSE(RoomMgr::Instance()->rootCanvas->inviteItems[0]->toAdd);
  ASSERT_TRUE(Push("×"));
  Press(Key::Escape);
  ASSERT_TRUE(Push("Confirm"));
  EXPECT_FALSE(RoomMgr::Instance()->rootCanvas);
  EXPECT_EQ(Complaints(), "");
}

TEST_F(RoomsTest, AGuestChangesHisTeamAndGetsReady) {
  Command("room_invitation Briar");
  ASSERT_TRUE(Push("Confirm"));
  ASSERT_TRUE(Sees("Briar"));
  ASSERT_TRUE(Push("Ready"));
  EXPECT_TRUE(Guest().objReadyFinish->IsActive());
  ASSERT_TRUE(Push("Not ready"));
  EXPECT_FALSE(Guest().objReadyFinish->IsActive());

  ASSERT_TRUE(Push("Change team or deck"));
  EXPECT_FALSE(Pressable("Enter battle"));
  ASSERT_TRUE(Push("Team 2"));
  ASSERT_TRUE(Push("m_HeroIconShow"));  // makes the screen set itself up again
  Press(Key::Escape);
  ASSERT_TRUE(Push("←"));
  // Team 2 is Teams[1], counted from zero. The id of its first hero is copied here, before the
  // edit, so that the change below can be told from it.
  const uint32_t first = Player().Teams[1]->heros[0];
  EXPECT_EQ(FirstHero(), first);
  ASSERT_TRUE(Push("Change team or deck") && Push("Edit team"));
  const auto& slots = Visible<PackageCanvas>()->heroIconSlotList;
  // Dropping the first hero on the second slot changes which hero leads. The room has to show that
  // once both screens are left, without the team being chosen again.
  Drag(MiddleOf(*slots[0]->object()) - Vector2{40, 0}, MiddleOf(*slots[1]->object()));
  ASSERT_TRUE(Push("exitButton") && Push("←"));
  EXPECT_NE(FirstHero(), first);
  Command("room_kick");
  EXPECT_EQ(HintText(), "You have been asked to leave the room.");
  EXPECT_FALSE(RoomMgr::Instance()->rootCanvas);
  EXPECT_EQ(Complaints(), "");
}

TEST_F(RoomsTest, AFriendsMatchAndALostLineLeadOutOfTheRoom) {
  ASSERT_TRUE(Push("Open a room"));
  Command("friend_match Aldous");
  ASSERT_TRUE(Push("m_BtnEnterBattle"));
  ASSERT_TRUE(Battle());
  // The match has ended the stay in the first room, so the way to a new one leads through the hub
  // again.
  ASSERT_TRUE(Push("Arena"));
  ASSERT_TRUE(Push("Open a room"));
  EXPECT_TRUE(RoomMgr::Instance()->rootCanvas);
  // The lost line brings up a box first. After the confirmation the room is given up with a hint,
  // and another one can be opened.
  servers.Do("cut()");
  ASSERT_TRUE(Push("Confirm"));
  EXPECT_EQ(HintText(), "The room has been closed.");
  EXPECT_TRUE(Push("Open a room"));
}

}  // namespace
