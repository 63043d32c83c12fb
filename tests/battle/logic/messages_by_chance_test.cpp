// Whatever a server sends in a battle, the client doesn't crash and the player can leave.
#include "battle/fighting.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "dispatch/message_dice.h"
#include "dispatch/message_handler.h"
#include "engine/focus.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/packet.h"
#include "net/protocol/packets.h"
#include "net/protocol/schema.h"

namespace {

struct MessagesByChance : Fighting, testing::WithParamInterface<int> {
  // All but those that begin or end a battle or a reconnect.
  void Receive(int count) {
    using namespace Protocol;
    const auto fields = FindMessage("BattleMessage")->fields;
    while (count > 0) {
      const FieldInfo& field = fields[dice(fields.size())];
      const auto id = PacketId(field.packet_id);
      const bool is_frame = id == PID_BATTLESTART_NTF || id == PID_BATTLE_INFO_EX_NTF || id == PID_BATTLE_END_NTF ||
                            id == PID_RECONNECT_BATTLE_NTF;
      // A team by chance has no models, and after it little is left to go wrong.
      const bool is_team = id == PID_NEW_INFINITE_LEVEL_NTF || id == PID_REVIVE_NTF;
      if (id < PID_USE_ACTIVESKILL_RES || is_frame || (is_team && GetParam() % 4 != 0)) continue;
      MessageHandler::Instance()->OnMsg(Wrap(id, dice.Filled(*field.message)));
      --count;
    }
  }

  MessageDice dice{uint32_t(GetParam()), {0,   0,   1,    1,    2,    3,    4,    5,    6,  101,        102,       103,
                                          201, 202, 1001, 3001, 3041, 4001, 4028, 8101, 70, 2147483647, 4294967295}};
};

TEST_P(MessagesByChance, NeitherCrashTheClientNorKeepThePlayerFromLeaving) {
  ASSERT_TRUE(Fight("battle 513 7"));
  Logic().m_fMsgHandleMaxTime = 2;
  for (int round = 0; round < 8; ++round) {
    Receive(60);
    Reach([] { return Logic().IsMsgEmpty() && MessageHandler::Instance()->battleMsgList.empty(); }, 30);
  }
  Logic().Surrender(false);
  EXPECT_TRUE(Reach([this] { return HasEnded(); }, 60));
  EXPECT_TRUE(Reach([] { return BattleLogicStatic::IsNull() || Logic().IsShowEnd(); }));
  EXPECT_EQ(log.All().find("\nexception "), std::string::npos) << Complaints();
}
// Of a battle that can't be what the server meant, its end still leads back to the lobby.
TEST_P(MessagesByChance, AnInformationByChanceLeadsBackToTheLobby) {
  ASSERT_TRUE(EnterLobby());
  Send("BattleStartNotify");
  ASSERT_TRUE(Reach([] { return MessageHandler::Instance()->IsInBattleState(); }));
  MessageHandler::Instance()->OnMsg(
      Wrap(Protocol::PID_BATTLE_INFO_EX_NTF, dice.Filled(*Protocol::FindMessage("BattleInfoExNotify"))));
  Send("LoadingFinishNotify");
  world.Run(12);
  EXPECT_FALSE(BattleLogicStatic::IsNull());
  Send("BattleEndNotify", "result = 'Match_Lose'");
  int frame = 0;
  EXPECT_TRUE(Reach(
      [&] {
        SkipBattleStory();
        if (!BattleLogicStatic::IsNull() && ++frame % 15 == 0) Focus::UseTagged("Back");
        return BattleLogicStatic::IsNull() && !UI_LobbyEvent::IsNull() &&
               !UILoadingSceneSingleton::Instance()->IsLoading();
      },
      120))
      << Complaints();
  EXPECT_TRUE(LogInAgain());
}
INSTANTIATE_TEST_SUITE_P(Seed, MessagesByChance, testing::Range(1, 9));

}  // namespace
