#include "net/protocol/packets.h"

#include <gtest/gtest.h>

#include "net/protocol/chat.h"
#include "net/protocol/login.h"
#include "net/protocol/schema.h"
#include "net/protocol/social.h"

using namespace Protocol;

TEST(Packets, EveryMessageFindsItsEnvelope) {
  for (const MessageInfo* envelope : AllMessages()) {
    for (const FieldInfo& field : envelope->fields) {
      const PacketId id = PacketId(field.packet_id);
      if (!id || id == PID_BATTLE_MESSAGE || id == PID_SOCIAL_MESSAGE) continue;
      EXPECT_EQ(FindPacket(id).field, &field) << NameOf(id) << " carries several messages";
      Ref<Message> message(field.message->make());
      const Payload payload = Unwrap(*Wrap(id, message));
      EXPECT_EQ(payload.id, id);
      EXPECT_EQ(payload.message, message) << NameOf(id);
    }
  }
}

TEST(Packets, EnvelopesNameTheirMessage) {
  auto social = Wrap(PID_RECOMMEND_FRIEND_REQ, New<RecommendFriendReq>());
  EXPECT_EQ(social->packet_id, PID_SOCIAL_MESSAGE);
  EXPECT_EQ(social->social_message->protocolId, PID_RECOMMEND_FRIEND_REQ);
  EXPECT_TRUE(social->social_message->recommend_friend_req);

  auto chat = Wrap(PID_CHANNEL_CHAT_REQ, New<ChannelChatReq>());
  EXPECT_EQ(chat->packet_id, PID_CHANNEL_CHAT_REQ);
  EXPECT_TRUE(chat->chat_server_msg->channel_chat_req);

  EXPECT_EQ(Wrap(PID_BALANCE_INFO_REQ)->packet_id, PID_BALANCE_INFO_REQ);
  EXPECT_THROW(Wrap(PID_TIME_REQ, New<TimeRes>()), Error);
  EXPECT_THROW(Wrap(PID_BALANCE_INFO_REQ, New<TimeRes>()), Error);
}
