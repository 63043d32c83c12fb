/*
 * Feeds packets to the message handler and checks when they take effect. OnMsg sorts each one into
 * a queue, and the steps of the world work the queues off: global packets all in one step, lobby
 * packets one a step, and those only in the Lobby state while no scene is loading. The fixture
 * sets up the managers and a fresh account, so results can be read from the account, the queues
 * and the caught log.
 */
#include "dispatch/message_handler.h"

#include <gtest/gtest.h>

#include "account/account_data.h"
#include "account/global_data.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "dispatch/message_send.h"
#include "dispatch/routes.h"
#include "engine/world.h"
#include "foundation/debug_output.h"
#include "foundation/time_mgr.h"
#include "log_catcher.h"
#include "net/client_socket_mgr.h"
#include "net/protocol/battle.h"
#include "net/protocol/login.h"
#include "net/protocol/packets.h"
#include "net/protocol/profile.h"
#include "net/protocol/schema.h"
#include "ui/hint_mgr.h"
#include "ui/waiting_res_mgr.h"

using namespace Protocol;
using enum MessageHandler::eState;

namespace {

struct MessageHandlerTest : testing::Test {
  MessageHandlerTest() {
    managers->Add<TimeMgr>();
    managers->Add<ClientSocketMgr>();
    managers->Add<GlobalData>();
    managers->Add<LoadingCanvasMgr>();
    managers->Add<HintMgr>();
    managers->Add<WaitingResMgr>();
    managers->Add<MessageSend>();
    managers->Add<MessageHandler>();
    managers->KeepAcrossScenes();  // some answers lead to another scene
    player->RoleInfo = New<DBRoleInfo>();
  }

  // Only hands the packet over; a test has to step the world before it can expect a queued one to
  // show.
  void Receive(PacketId id, Ref<Message> message) { handler().OnMsg(Wrap(id, std::move(message))); }
  void ReceiveItems(uint32_t count) {
    auto notice = New<OperateNotify>();
    notice->opItems = New<OperateItem>();
    notice->opItems->opType = OperateType::Create;
    auto item = New<DBItemInfo>();
    item->itemId = 101;
    item->itemNum = count;
    notice->opItems->items.push_back(item);
    Receive(PID_OPERATE_NTF, notice);
  }
  MessageHandler& handler() { return *MessageHandler::Instance(); }

  // Declared before the world, so it is built first and destroyed last.
  LogCatcher log;
  World world;
  Object* managers = Object::Make("managers");
  // Renewed for each test, so no items or ranks carry over from the one before.
  AccountData* player = &AccountData::Renew();
};

TEST_F(MessageHandlerTest, LobbyPacketsWaitForTheLobbyOneAFrame) {
  ReceiveItems(1);
  ReceiveItems(2);
  world.Step(0.1f);
  // Still none: the handler has not been put into the Lobby state.
  EXPECT_EQ(player->GetItemCount(101), 0u);
  handler().SetState(Lobby);
  world.Step(0.1f);
  EXPECT_EQ(player->GetItemCount(101), 1u);
  // Taken by reference, so the assignments below switch the component's own flag.
  bool& loading = managers->Add<UILoadingSceneSingleton>()->m_bNowLoading;
  loading = true;
  world.Step(0.1f);
  EXPECT_EQ(player->GetItemCount(101), 1u);
  loading = false;
  world.Step(0.1f);
  // The second packet was held back, not lost: 1 and 2 make 3.
  EXPECT_EQ(player->GetItemCount(101), 3u);
}

TEST_F(MessageHandlerTest, GlobalPacketsAreAllHandledWhateverFailsAmongThem) {
  // Comes first on purpose: its failure must neither stop the packet behind it nor pass without
  // its name in the log.
  Receive(PID_STATISTICS_UPDATE_NTF, New<StatisticsUpdateNotify>());  // lacks what it is about
  auto star = New<RankStarUpdateNotify>();
  star->grade = 4;
  Receive(PID_RANK_STAR_UPDATE_NTF, star);
  world.Step(0.1f);
  EXPECT_EQ(player->RoleInfo->rankLevel, 4u);
  EXPECT_NE(log.Take().find("PID_STATISTICS_UPDATE_NTF"), std::string::npos);
}

TEST_F(MessageHandlerTest, TheEndOfABattleThatIsOnlyRecordedReachesNoQueue) {
  auto end = New<BattleEndNotify>();
  end->isOfflineMsg = true;
  Receive(PID_BATTLE_END_NTF, end);
  EXPECT_TRUE(handler().battleMsgList.empty());
  Receive(PID_BATTLE_END_NTF, New<BattleEndNotify>());
  EXPECT_EQ(handler().battleMsgList.size(), 1u);
  // The start of a battle is queued for the lobby, although its end goes to the battle's queue.
  Receive(PID_BATTLESTART_NTF, New<BattleStartNotify>());
  EXPECT_EQ(handler().lobbyMsgList.size(), 1u);
}

// An empty message of every kind, in every state: whatever a server sends costs no more than its own packet.
TEST_F(MessageHandlerTest, NoPacketHarmsAnything) {
  for (auto state : {Login, Lobby, Battle})
    for (const Route& route : AllRoutes()) {
      const PacketInfo info = FindPacket(route.id);
      handler().SetState(state);
      // Packets without a body have no field, so they are wrapped with null instead of an empty
      // message.
      handler().OnMsg(Wrap(route.id, info.field ? Ref<Message>(info.field->message->make()) : nullptr));
      for (int frame = 0; frame < 2; ++frame) world.Step(0.1f);
    }
  // A packet that fails must leave the queue as well, otherwise it would come up again in each
  // later frame.
  EXPECT_TRUE(handler().globalMsgList.empty());
  EXPECT_FALSE(AccountData::IsNull());
}

TEST_F(MessageHandlerTest, ABattleRequestIsOnlySentInABattle) {
  // Turned on because the test reads the refusal from the log, and turned off again since the flag
  // outlives the fixture.
  DebugOutput::m_isShowLog = true;
  EXPECT_FALSE(MessageSend::SendInBattle(PID_BATTLE_CHAT_REQ, nullptr, "SendBattleChatReq"));
  EXPECT_NE(log.Take().find("MessageSend SendBattleChatReq : !MessageHandler.Instance.IsInBattleState()"),
            std::string::npos);
  DebugOutput::m_isShowLog = false;
}

}  // namespace
