// Whatever a server sends, and whichever screens are open, the client doesn't crash and the player can go on. PACKETS
// sets how many packets come, and so which ones.
#include "battle/fighting.h"
#include "dispatch/message_dice.h"
#include "dispatch/message_handler.h"
#include "dispatch/routes.h"
#include "engine/draw.h"
#include "engine/focus.h"
#include "engine/format.h"
#include "features/activities/wishes/ui_eraser_texture.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/packets.h"

using testing::AssertionResult;
using testing::AssertionSuccess;

namespace {

// Each test gets a fixture of its own, so its dice starts again from the same seed. A failure can
// be repeated with the same PACKETS, and the names in its message tell what came during that
// visit.
struct PacketsByChance : Fighting {
  // Opens, closes or changes something.
  void UseSomething() {
    const List<Target> within_reach = Reachable();
    // With nothing within reach there is no index to draw, and the world isn't run either.
    if (within_reach.empty()) return;
    Click(within_reach[dice(within_reach.size())].point);
    world.Run(0.5f);
  }

  // Any but those that lead into a battle or out of it.
  std::string ReceiveSomething() {
    using namespace Protocol;
    const auto routes = AllRoutes();
    const Route* route;
    const FieldInfo* carrier;
    // Draws again until the route's packet has a field in the schema and isn't one of the four
    // battle ids. The field is needed below to know which message to fill.
    do {
      route = &routes[dice(routes.size())];
      carrier = FindPacket(route->id).field;
    } while (!carrier || std::ranges::count(std::array{PID_BATTLESTART_NTF, PID_BATTLE_INFO_EX_NTF, PID_BATTLE_END_NTF,
                                                       PID_RECONNECT_BATTLE_NTF},
                                            route->id));
    const Ref<Message> message = dice.Filled(*carrier->message);
    // In seven draws of eight the error code is set to 0, so that mostly the accepting part of a
    // handler runs. The eighth keeps the code that the dice gave, which may be a refusal.
    if (const FieldInfo* code = ErrorCodeField(*carrier->message); code && dice(8) != 0)
      Place<int32_t>(*message, *code) = 0;
    MessageHandler::Instance()->OnMsg(Wrap(route->id, message));
    // Gives a queued packet, and the screens it opens, some frames before the next click or
    // packet.
    world.Run(0.3f);
    // These make another player of him, who isn't the server's.
    if (route->id == PID_LOGINRES || route->id == PID_ROLEINFO_PART_NTF) {
      // EXPECT and not ASSERT, because ASSERT returns without a value and can't stand in a
      // function that returns a string.
      EXPECT_TRUE(SignInAgain());
    }
    return std::string(NameOf(route->id));
  }

  std::string ReceiveSome() {
    std::string names;
    // Clicks come before packets 0, 4, 8, 12 and 16, so one visit mixes 20 packets with up to five
    // clicks.
    for (int sent = 0; sent < kPacketsAVisit; ++sent) {
      if (sent % 4 == 0) UseSomething();
      names += ReceiveSomething() + " ";
    }
    return names;
  }

  AssertionResult SignInAgain() {
    // The server must forget the battle first, or the new login could lead back into it.
    servers.Do("account.battle = nil");
    return LogInAgain();
  }

  // Succeeds at once when no battle is running, so both tests can call it after any visit.
  AssertionResult LeaveBattle() {
    if (BattleLogicStatic::IsNull()) return AssertionSuccess();
    Logic().Surrender(false);
    int frame = 0;
    const bool is_out = Reach(
        [&] {
          SkipBattleStory();
          // Counts the calls of this condition. On the 15th, the 30th and so on it tries the back
          // button, and confirms a box where that button can't be used.
          if (++frame % 15 == 0 && !Focus::UseTagged("Back")) ScriptedPlayer::ConfirmBox();
          return BattleLogicStatic::IsNull();
        },
        120);
    return is_out ? AssertionSuccess() : Stuck();
  }

  // Mostly with the back key. Whoever was thrown out signs in again.
  AssertionResult GoHome() {
    constexpr int most_tries = 100;
    // The wait stands in the loop's step, so each failed try is followed by half a second in which
    // screens can open or close. The order of the checks matters: without a lobby there is nothing
    // to press, and a usable Adventure button means that the player is home.
    for (int tries = 0; tries < most_tries; ++tries, world.Run(0.5f)) {
      if (UI_LobbyEvent::IsNull()) return SignInAgain();
      if (Pressable("Adventure")) return AssertionSuccess();
      Settle();
      if (EscQuit::IsOpen()) {  // the back key has found nothing else
        Push("m_GoCancel");
        UseSomething();
      } else if (Object* answer = Pressable(dice(2) ? "m_GoCancel" : "m_GoConfirm")) {
        Click(*answer);
      } else {
        if (auto* cover = Visible<UIEraserTexture>()) ScratchFree(*cover->object());
        Press(Key::Escape);
      }
    }
    return Stuck();
  }
  AssertionResult Stuck() {
    if (const char* folder = std::getenv("PICTURES")) SavePicture(Format("{0}/Stuck.png", folder));
    return Push("a way on");
  }
  void ScratchFree(const Object& card) {
    const Vector2 middle = MiddleOf(card);
    // Makes 84 strokes that lie 4 apart, from 168 above or below the middle to the opposite side,
    // each 244 long.
    for (float y = -168; y < 168; y += 4) Drag(middle + Vector2{-120, y}, middle + Vector2{124, y});
  }

  static constexpr int kPacketsAVisit = 20;
  // Must stand before the dice, which is seeded from it: members are initialised in the order of
  // their declaration.
  const int packets = std::getenv("PACKETS") ? std::stoi(std::getenv("PACKETS")) : 300;
  MessageDice dice{uint32_t(packets),
                   {0,   1,   1,   2,    3,    4,    5,    6,    20,   30,   31,         32,        101,
                    201, 505, 511, 1001, 1001, 1002, 1003, 3001, 3001, 3002, 2147483647, 4294967295}};
};

TEST_F(PacketsByChance, InTheLobbyLeaveAWayOn) {
  ASSERT_TRUE(EnterLobby());
  // The division rounds down: 300 packets make 15 visits, 50 make two visits with 40 packets, and
  // fewer than 20 make none.
  for (int visits = packets / kPacketsAVisit; visits > 0; --visits) {
    const std::string received = ReceiveSome();
    ASSERT_TRUE(LeaveBattle()) << "after " << received;
    ASSERT_TRUE(GoHome()) << "after " << received;
  }
}

TEST_F(PacketsByChance, InABattleLeaveAWayOn) {
  for (int visits = packets / kPacketsAVisit; visits > 0; --visits) {
    // LeaveBattle has ended the battle of the last visit, so each visit needs a new one.
    ASSERT_TRUE(Fight("battle 513 7"));
    const std::string received = ReceiveSome();
    ASSERT_TRUE(LeaveBattle()) << "after " << received;
    ASSERT_TRUE(GoHome()) << "after " << received;
  }
}

}  // namespace
