// Rules that hold for every answer. They are driven by the routes, so a new route needs no line here.
#include "dispatch/routes.h"

#include "account/account_data.h"
#include "dispatch/message_handler.h"
#include "dispatch/message_send.h"
#include "dispatch/requests/login_requests.h"
#include "net/client_socket_mgr.h"
#include "net/protocol/packets.h"
#include "net/protocol/schema.h"
#include "net/protocol/shop.h"
#include "player_state.h"
#include "playing.h"
#include "ui/waiting_res_mgr.h"

using namespace Protocol;
using enum MessageHandler::eState;

namespace {

// Every number is `number`, every text a word, and every list has one entry.
Ref<Message> Filled(const MessageInfo& info, int number, int depth = 0) {
  Ref<Message> message(info.make());
  for (const FieldInfo& field : info.fields.first(info.own_fields)) {
    if (field.kind == Kind::Message && depth == 3) continue;
    auto fill = [&]<class T>(T& value) {
      if constexpr (std::is_arithmetic_v<T>)
        value = T(number);
      else if constexpr (std::is_same_v<T, Ref<Message>>)
        value = Filled(*field.message, number, depth + 1);
      else
        value = T("word");
    };
    Visit(*message, field, [&]<class T>(T& value) {
      if constexpr (std::is_base_of_v<std::string, T> || !requires { value.size(); }) {
        fill(value);
      } else {
        typename T::value_type entry{};
        fill(entry);
        value.push_back(entry);
      }
    });
  }
  return message;
}

// Sorted numbers, runs written as "3-7".
std::string IdsIn(Queue queue) {
  std::multiset<int> ids;
  for (const Route& route : AllRoutes())
    if (route.queue == queue) ids.insert(route.id);
  std::string text;
  for (int id : ids)
    if (!ids.contains(id - 1) || ids.count(id) > 1)
      text += (text.empty() ? "" : " ") + std::to_string(id);
    else if (!ids.contains(id + 1))
      text += "-" + std::to_string(id);
  return text;
}

TEST(Routes, EveryPacketOfTheServerHasOneInItsQueue) {
  EXPECT_EQ(IdsIn(Queue::Global),
            "1002 1012 1023 1039 1135-1136 1151-1154 1163 1195 1216 1218-1219 1222-1224 2038-2040 2045 2058 2066 2070 "
            "2078 2086 2090 2092 2094 2100-2101 2116 2119-2121");
  EXPECT_EQ(IdsIn(Queue::Lobby),
            "1010-1011 1013-1015 1018-1019 1021-1022 1024 1028-1029 1035-1038 1040-1053 1057-1061 1063-1068 1070-1075 "
            "1077-1084 1087-1103 1120-1121 1131-1134 1138-1150 1155 1157-1162 1164-1166 1169-1172 1174-1194 1197-1204 "
            "1207-1215 1217 1221 1225-1226 1232-1239 2000 2042 2059 2063-2065 2073 2091 2096-2098 2106-2107 2112 2125 "
            "2129-2130");
  EXPECT_EQ(IdsIn(Queue::Social),
            "1030-1034 1062 1085-1086 1104-1119 1122-1130 1168 1171 1205 1220 1227-1231 2024 2027-2029 2031 2034-2036 "
            "2041 2076-2077 2079-2080 2110");
}

TEST(Routes, EveryHandlerTakesTheMessageOfItsPacket) {
  for (const Route& route : AllRoutes()) {
    if (!route.message_type) continue;
    const FieldInfo* field = FindPacket(route.id).field;
    ASSERT_TRUE(field) << NameOf(route.id);
    const Ref<Message> message(field->message->make());
    EXPECT_TRUE(typeid(*message) == *route.message_type) << NameOf(route.id);
  }
}

TEST(Routes, EveryAnswerEndsTheWaitUnlessNobodyWaitsForIt) {
  const std::set<PacketId> unawaited = {
      PID_TIME_RES,         PID_SELECT_AREA_RES,  PID_APPLY_IDENTIFY_CODE_RES, PID_RECONNECT_BATTLE_RES,
      PID_CANCEL_MATCH_RES, PID_ROBOT_EVENT_RES,  PID_RECOMMEND_FRIEND_RES,    PID_MILL_CANCEL_RES,
      PID_REBACK_CODE_RES,  PID_REBACK_AWARD_RES, PID_REBACK_COUNT_AWARD_RES};
  for (const Route& route : AllRoutes()) {
    const std::string_view name = NameOf(route.id);
    if (route.queue == Queue::Battle || std::string_view(route.handler.name) == "Unhandled") continue;
    if (!name.ends_with("RES") && !name.ends_with("RET")) continue;
    EXPECT_EQ(route.wait == Wait::EndsWait, !unawaited.contains(route.id)) << name;
  }
}

struct EveryAnswer : Playing {
  // Those of the login come last: refused, they close the connection.
  static std::vector<Route> Routes() {
    std::vector<Route> routes(AllRoutes().begin(), AllRoutes().end());
    std::erase_if(routes, [](const Route& route) { return route.queue == Queue::Battle; });
    std::ranges::stable_sort(routes, {}, [](const Route& route) { return route.queue == Queue::Global; });
    return routes;
  }

  // Hands the message over while the player waits in the lobby, with no screen open.
  void ExpectNoEffect(const Route& route, Ref<Message> message) {
    SCOPED_TRACE(std::string(NameOf(route.id)) + " " + (message ? Print(*message) : "without its message"));
    const PlayerState before = ReadPlayerState();
    const uint32_t sent = MessageSend::Instance()->m_uiSendCountSinceLogin;
    WaitingResMgr::Instance()->Show(2);
    try {
      route.Deliver(message);
    } catch (const std::exception& error) {
      EXPECT_TRUE(!message && error.what() == std::string_view("the packet brings no message")) << error.what();
    }
    const bool asks_again = MessageSend::Instance()->m_uiSendCountSinceLogin != sent;
    EXPECT_TRUE(route.wait == Wait::KeepsWait || asks_again || !WaitingResMgr::Instance()->IsShow());
    EXPECT_EQ(ChangedSince(before), "");
  }
};

TEST_F(EveryAnswer, ThatRefusesEndsTheWaitAndChangesNothing) {
  ASSERT_TRUE(EnterLobby());
  for (const Route& route : Routes()) {
    const FieldInfo* carrier = FindPacket(route.id).field;
    const FieldInfo* code = carrier ? ErrorCodeField(*carrier->message) : nullptr;
    if (!code || route.id == PID_CHAT_NTF) continue;  // a refused chat line is filed all the same
    for (int32_t number : {1, 2, 4, 5, 9999}) {
      Ref<Message> refusal = Filled(*carrier->message, 1);
      Place<int32_t>(*refusal, *code) = number;
      ExpectNoEffect(route, refusal);
    }
  }
}

TEST_F(EveryAnswer, ThatLacksItsMessageEndsTheWaitAndChangesNothing) {
  ASSERT_TRUE(EnterLobby());
  for (const Route& route : Routes()) ExpectNoEffect(route, nullptr);
}

TEST_F(EveryAnswer, WaitsForItsTurn) {
  ASSERT_TRUE(EnterLobby());
  MessageHandler& handler = *MessageHandler::Instance();
  const PlayerState before = ReadPlayerState();
  for (auto state : {Login, Battle})
    for (const Route& route : Routes()) {
      const FieldInfo* carrier = FindPacket(route.id).field;
      if (!carrier || route.queue == Queue::Global || (route.queue == Queue::Social && state == Battle)) continue;
      if (route.id == PID_REPORT_PLAYER_RES) continue;  // has two routes, and Wrap makes the social one's packet
      handler.SetState(state);
      handler.OnMsg(Wrap(route.id, Filled(*carrier->message, 1)));
      handler.Update();
      EXPECT_EQ(handler.lobbyMsgList.size() + handler.socialMsgList.size(), 1u) << NameOf(route.id);
      handler.ClearWaitingPackets();
    }
  EXPECT_EQ(ChangedSince(before), "");
}

TEST_F(EveryAnswer, ThatStillWaitsIsDroppedByTheNextLogin) {
  ASSERT_TRUE(EnterLobby());
  MessageHandler& handler = *MessageHandler::Instance();
  for (PacketId id : {PID_OPERATE_NTF, PID_NOTICE_NTF, PID_TURNSTART_NTF})
    handler.OnMsg(Wrap(id, Filled(*FindPacket(id).field->message, 1)));
  LoginRequests::SendAreaLoginImmediate();
  EXPECT_TRUE(handler.lobbyMsgList.empty() && handler.socialMsgList.empty() && handler.battleMsgList.empty());
}

Ref<BuyGoodsRes> kept_answer;
void KeepAnswer(Ref<BuyGoodsRes> answer) { kept_answer = answer; }

TEST(Routes, AHandlerCanKeepItsMessage) {
  auto answer = New<BuyGoodsRes>();
  ROUTE(PID_BUG_GOODS_RES, Lobby, KeepsWait, KeepAnswer).Deliver(answer);
  EXPECT_TRUE(kept_answer == answer);
}

struct Answering : Playing {};

TEST_F(Answering, ARequestThatCouldNotBeSentIsNotWaitedFor) {
  ASSERT_TRUE(EnterLobby());
  EXPECT_TRUE(MessageSend::SendWithoutMessage(PID_TIME_REQ));
  ClientSocketMgr::Instance()->CloseConnect(eCloseConnectionType::ClientClose);
  EXPECT_FALSE(MessageSend::SendAndWait(PID_MILL_INFO_REQ));
  EXPECT_FALSE(WaitingResMgr::Instance()->IsShow());
}

TEST_F(Answering, ARefusalWithoutATextShowsItsId) {
  ASSERT_TRUE(EnterLobby());
  BuyGoodsRes answer;
  answer.errorCode = 77;
  const Refusal refusal{answer};
  refusal.Hint("NoSuchText{0}");
  EXPECT_EQ(HintText(), "NoSuchText77");
  refusal.HintWithCode("error:");
  EXPECT_EQ(HintText(), "error:77");
  refusal.Box("NoSuchText./{0}");
  EXPECT_EQ(BoxText(), "NoSuchText./77");
  EXPECT_EQ(refusal.IdIn<GoodsError>(), "Protocol.GoodsError.");
  answer.errorCode = BuyGoods_Not_Enough_Resource;
  EXPECT_EQ(Refusal{answer}.IdIn<GoodsError>(), "Protocol.GoodsError.BuyGoods_Not_Enough_Resource");
}

}  // namespace
