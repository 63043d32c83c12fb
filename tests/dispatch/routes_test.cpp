// Rules that hold for every answer. They are driven by the routes, so a new route needs no line here.
#include "dispatch/routes.h"

#include <filesystem>
#include <fstream>
#include <regex>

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
  // Takes just the leading own_fields of the list and leaves the fields after them alone.
  for (const FieldInfo& field : info.fields.first(info.own_fields)) {
    // A message type may contain itself, so the nesting has to end. The outermost message has
    // depth 0, and those at depth 3 are still filled but get no messages of their own.
    if (field.kind == Kind::Message && depth == 3) continue;
    // Chooses by the C++ type: a number is converted from `number`, a nested message is filled by
    // recursion, and the rest is built from a word.
    auto fill = [&]<class T>(T& value) {
      if constexpr (std::is_arithmetic_v<T>)
        value = T(number);
      else if constexpr (std::is_same_v<T, Ref<Message>>)
        value = Filled(*field.message, number, depth + 1);
      else
        value = T("word");
    };
    Visit(*message, field, [&]<class T>(T& value) {
      // A string has a size too, so it must be told apart from the lists first, or it would be
      // given a single character.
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

// Those that only servers exchange, or that belong to a request which the client doesn't make, say so in the schema.
std::set<std::string> UnusedMessages() {
  std::set<std::string> names;
  // Matches the marking comment, any further comment lines directly below it, and then the
  // message, whose name is captured. A blank line between them breaks the match, and the message
  // counts as used.
  const std::regex unused(R"(// Not used by the client.*\n(?://.*\n)*message (\w+))");
  // The path is relative, so the test has to run from the root of the source tree.
  for (const auto& file : std::filesystem::directory_iterator("src/net/protocol")) {
    if (file.path().extension() != ".proto") continue;
    std::ifstream stream(file.path());
    const std::string text(std::istreambuf_iterator<char>(stream), {});
    for (std::sregex_iterator match(text.begin(), text.end(), unused), end; match != end; ++match)
      names.insert((*match)[1]);
  }
  return names;
}

TEST(Routes, EveryPacketOfTheServerHasOneInItsQueue) {
  const std::set<std::string> unused = UnusedMessages();
  // Counts the routes of an id over all the given queues together. A packet with a route in Global
  // and another in Lobby counts 2 and fails below, just as one without a route does.
  const auto routes = [](uint32_t id, std::initializer_list<Queue> queues) {
    return std::ranges::count_if(AllRoutes(), [&](const Route& route) {
      return uint32_t(route.id) == id && std::ranges::find(queues, route.queue) != queues.end();
    });
  };
  for (const MessageInfo* envelope : AllMessages()) {
    const std::string_view sort = envelope->name;
    if (sort == "BattleMessage") continue;  // battle_answers.cpp has their table
    for (const FieldInfo& field : envelope->fields) {
      const std::string name = field.packet_id ? field.message->name : "";
      // Leaves out fields without a packet id, what the client itself sends, nested envelopes and
      // the messages marked as unused.
      if (name.empty() || name.ends_with("Req") || name.ends_with("Message") || unused.contains(name)) continue;
      EXPECT_EQ(sort == "SocialMessage" ? routes(field.packet_id, {Queue::Social})
                                        : routes(field.packet_id, {Queue::Global, Queue::Lobby}),
                field.packet_id == PID_GET_LOTTERY_AWARD_RES ? 0 : 1)  // never sent: its message comes under another id
          << name << " (" << NameOf(PacketId(field.packet_id)) << ")";
    }
  }
}

TEST(Routes, WhatCountsEverywhereDoesNotWaitForTheLobby) {
  // The test above is content with either Global or Lobby, so these ids are listed to hold them in
  // Global.
  for (int id :
       {1002, 1012, 1023, 1039, 1135, 1136, 1151, 1152, 1153, 1154, 1163, 1195, 1216, 1218, 1219, 1222, 1223, 1224,
        2038, 2039, 2040, 2045, 2058, 2066, 2070, 2078, 2086, 2090, 2092, 2094, 2100, 2101, 2116, 2119, 2120, 2121})
    EXPECT_TRUE(FindRoute(PacketId(id), Queue::Global)) << NameOf(PacketId(id));
}

TEST(Routes, EveryHandlerTakesTheMessageOfItsPacket) {
  for (const Route& route : AllRoutes()) {
    // A route without a message type has nothing to compare.
    if (!route.message_type) continue;
    const FieldInfo* field = FindPacket(route.id).field;
    ASSERT_TRUE(field) << NameOf(route.id);
    const Ref<Message> message(field->message->make());
    // Compares the dynamic type of a message made from the schema, so the handler must name
    // exactly that type and not a base of it.
    EXPECT_TRUE(typeid(*message) == *route.message_type) << NameOf(route.id);
  }
}

TEST(Routes, EveryAnswerEndsTheWaitUnlessNobodyWaitsForIt) {
  // The list binds in both directions: an answer named here must keep the wait, and one that isn't
  // named must end it.
  const std::set<PacketId> unawaited = {
      PID_TIME_RES,         PID_SELECT_AREA_RES,  PID_APPLY_IDENTIFY_CODE_RES, PID_RECONNECT_BATTLE_RES,
      PID_CANCEL_MATCH_RES, PID_ROBOT_EVENT_RES,  PID_RECOMMEND_FRIEND_RES,    PID_MILL_CANCEL_RES,
      PID_REBACK_CODE_RES,  PID_REBACK_AWARD_RES, PID_REBACK_COUNT_AWARD_RES};
  for (const Route& route : AllRoutes()) {
    const std::string_view name = NameOf(route.id);
    // Compares the text of the name. As plain character pointers the two could differ although
    // they read the same.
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
    // The key is a flag, and false sorts before true, so the Global routes move to the end. The
    // stable sort keeps the table's order within both groups.
    std::ranges::stable_sort(routes, {}, [](const Route& route) { return route.queue == Queue::Global; });
    return routes;
  }

  // Hands the message over while the player waits in the lobby, with no screen open.
  void ExpectNoEffect(const Route& route, Ref<Message> message) {
    SCOPED_TRACE(std::string(NameOf(route.id)) + " " + (message ? Print(*message) : "without its message"));
    // State and send count are read before the delivery, because both are compared with what the
    // handler leaves behind.
    const PlayerState before = ReadPlayerState();
    const uint32_t sent = MessageSend::Instance()->m_uiSendCountSinceLogin;
    // Begins a wait although no request was made, so that the handler has one to end.
    WaitingResMgr::Instance()->Show(2);
    try {
      route.Deliver(message);
    } catch (const std::exception& error) {
      // An exception is accepted in one case: the message was missing, and the error says just
      // that.
      EXPECT_TRUE(!message && error.what() == std::string_view("the packet brings no message")) << error.what();
    }
    const bool asks_again = MessageSend::Instance()->m_uiSendCountSinceLogin != sent;
    // A handler that sends a new request may rightly leave a wait on the screen, so a changed send
    // count excuses it.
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
      // Made anew for each number, since a handler may keep the message it gets. All other fields
      // are filled, so a handler that ignores the code has something to apply and is found out by
      // the changed state.
      Ref<Message> refusal = Filled(*carrier->message, 1);
      Place<int32_t>(*refusal, *code) = number;
      ExpectNoEffect(route, refusal);
    }
  }
}

TEST_F(EveryAnswer, ThatLacksItsMessageEndsTheWaitAndChangesNothing) {
  ASSERT_TRUE(EnterLobby());
  // Unlike the refusals, this includes the routes whose message has no error code.
  for (const Route& route : Routes()) ExpectNoEffect(route, nullptr);
}

TEST_F(EveryAnswer, WaitsForItsTurn) {
  ASSERT_TRUE(EnterLobby());
  MessageHandler& handler = *MessageHandler::Instance();
  const PlayerState before = ReadPlayerState();
  for (auto state : {Login, Battle})
    for (const Route& route : Routes()) {
      const FieldInfo* carrier = FindPacket(route.id).field;
      // Global packets don't wait for the lobby, and social ones are expected to wait during the
      // login but not in a battle.
      if (!carrier || route.queue == Queue::Global || (route.queue == Queue::Social && state == Battle)) continue;
      if (route.id == PID_REPORT_PLAYER_RES) continue;  // has two routes, and Wrap makes the social one's packet
      handler.SetState(state);
      handler.OnMsg(Wrap(route.id, Filled(*carrier->message, 1)));
      handler.Update();
      // Update has run in the wrong state, so the packet must still be in one of the two lists.
      EXPECT_EQ(handler.lobbyMsgList.size() + handler.socialMsgList.size(), 1u) << NameOf(route.id);
      // Empties the lists so that the next route is counted from 0.
      handler.ClearWaitingPackets();
    }
  EXPECT_EQ(ChangedSince(before), "");
}

TEST_F(EveryAnswer, ThatStillWaitsIsDroppedByTheNextLogin) {
  ASSERT_TRUE(EnterLobby());
  MessageHandler& handler = *MessageHandler::Instance();
  // No Update is called between these packets and the login, so it is the login that has to empty
  // the lists.
  for (PacketId id : {PID_OPERATE_NTF, PID_NOTICE_NTF, PID_TURNSTART_NTF})
    handler.OnMsg(Wrap(id, Filled(*FindPacket(id).field->message, 1)));
  LoginRequests::SendAreaLoginImmediate();
  EXPECT_TRUE(handler.lobbyMsgList.empty() && handler.socialMsgList.empty() && handler.battleMsgList.empty());
}

// Stands outside the test because the handler is a plain function and can't capture anything.
Ref<BuyGoodsRes> kept_answer;
void KeepAnswer(Ref<BuyGoodsRes> answer) { kept_answer = answer; }

TEST(Routes, AHandlerCanKeepItsMessage) {
  auto answer = New<BuyGoodsRes>();
  ROUTE(PID_BUG_GOODS_RES, Lobby, KeepsWait, KeepAnswer).Deliver(answer);
  // Compares the references: the handler must have been given the same message and not a copy.
  EXPECT_TRUE(kept_answer == answer);
}

struct Answering : Playing {};

TEST_F(Answering, ARequestThatCouldNotBeSentIsNotWaitedFor) {
  ASSERT_TRUE(EnterLobby());
  // Shows that sending works while connected, so the failure below comes from the closed
  // connection.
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
  // The code replaces {0} before the text is looked up. There is no text for NoSuchText77, so the
  // id itself is shown.
  refusal.Hint("NoSuchText{0}");
  EXPECT_EQ(HintText(), "NoSuchText77");
  refusal.HintWithCode("error:");
  EXPECT_EQ(HintText(), "error:77");
  refusal.Box("NoSuchText./{0}");
  EXPECT_EQ(BoxText(), "NoSuchText./77");
  // 77 has no name in GoodsError, so the id ends after the dot. A code that has one gives the full
  // id, as below.
  EXPECT_EQ(refusal.IdIn<GoodsError>(), "Protocol.GoodsError.");
  answer.errorCode = BuyGoods_Not_Enough_Resource;
  EXPECT_EQ(Refusal{answer}.IdIn<GoodsError>(), "Protocol.GoodsError.BuyGoods_Not_Enough_Resource");
}

}  // namespace
