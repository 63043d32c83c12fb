#include "net/protocol/codec.h"

#include <gtest/gtest.h>

#include "net/protocol/database.h"
#include "net/protocol/login.h"
#include "net/protocol/mail.h"
#include "net/protocol/match.h"
#include "net/protocol/packet.h"
#include "net/protocol/schema.h"
#include "net/protocol/shop.h"

using namespace Protocol;
using namespace std::string_view_literals;
using std::string;

namespace {

string Hex(std::string_view bytes) {
  string text;
  for (uint8_t byte : bytes) text += "0123456789ABCDEF"[byte >> 4], text += "0123456789ABCDEF"[byte & 15];
  return text;
}

// The message's bytes, or why there are none.
string Bytes(const Message& message) {
  string bytes, reason;
  return Encode(message, bytes, reason) ? Hex(bytes) : reason;
}

string FromHex(std::string_view text) {
  string bytes;
  for (size_t i = 0; i < text.size(); i += 2) bytes += char(std::stoi(string(text.substr(i, 2)), nullptr, 16));
  return bytes;
}

// Reads hexadecimal bytes. Returns the error, or "".
string Fill(Message& message, std::string_view text) {
  string reason;
  return Decode(FromHex(text), message, reason) ? "" : reason;
}

}  // namespace

TEST(Codec, WritesATimeRequest) {
  Packet packet;
  packet.packet_id = PID_TIME_REQ;
  packet.sequenceId = 1;
  packet.time_req = New<TimeReq>();
  EXPECT_EQ(Bytes(packet), "082520019A0300");

  Packet read;
  EXPECT_EQ(Fill(read, "082520019A0300"), "");
  EXPECT_EQ(read.packet_id, PID_TIME_REQ);
  EXPECT_EQ(read.source_type, Client);
  EXPECT_TRUE(read.time_req);
  EXPECT_FALSE(read.time_res);
}

TEST(Codec, WritesWhatIsRequiredOrDiffers) {
  LoginReq login;
  EXPECT_EQ(Bytes(login), "0800");
  login.version = "3";
  login.sessionKey = "";
  EXPECT_EQ(Bytes(login), "08001A0133");

  GMCommandRes command;
  EXPECT_EQ(Bytes(command), "0800");
  command.command = "";
  command.errorCode = -1;
  EXPECT_EQ(Bytes(command), "08FFFFFFFFFFFFFFFFFF011200");

  BuyGoodsRes bought;
  EXPECT_EQ(bought.currencyType, Type_Diamond);
  EXPECT_EQ(Bytes(bought), "08001000");
  bought.currencyType = Type_Gold;
  EXPECT_EQ(Bytes(bought), "080010001802");

  DelMailExReq mails;
  mails.mailIds = {1, 300, 0};
  EXPECT_EQ(Bytes(mails), "080108AC020800");

  DBUpdateIconInfoReq icons;
  icons.iconUnlockInfo = "";
  EXPECT_EQ(Bytes(icons), "08002200");
}

TEST(Codec, RefusesValuesThatNoEnumerationDeclares) {
  Packet packet;
  EXPECT_EQ(Bytes(packet), "Packet.packet_id holds 0, which Protocol.PacketId doesn't declare");
  EXPECT_EQ(Fill(packet, "0805"), "Packet.packet_id holds 5, which Protocol.PacketId doesn't declare");
  EXPECT_EQ(Fill(packet, "08FB0F"), "Packet.packet_id holds 2043, which Protocol.PacketId doesn't declare");
  // Deep within: a purchase that brings a change of kind 9.
  EXPECT_EQ(Fill(packet, "0825A2040452020809"),
            "OperateItem.opType holds 9, which Protocol.OperateType doesn't declare");
}

TEST(Codec, HandsOnWhatItCannotTake) {
  for (string bytes : {
           "0825C0BB0105",              // an unknown number
           "0825C2BB0103414243",        // an unknown text
           "0825C3BB0108011314C4BB01",  // an unknown group with another one inside
           "0825220101",                // the send counter as a text
           "08259A0300A203020805",      // a second message: an envelope holds the first
       }) {
    Packet packet;
    EXPECT_EQ(Fill(packet, bytes), "");
    EXPECT_EQ(Bytes(packet), bytes);
    EXPECT_FALSE(packet.time_res);
  }
}

TEST(Codec, LaterFieldsGoOverEarlierOnes) {
  BuyGoodsRes bought;
  EXPECT_EQ(Fill(bought,
                 "080108025206080112020805"
                 "5206080212020807"),
            "");
  EXPECT_EQ(bought.goodsId, 2u);
  EXPECT_EQ(bought.addItems->opType, Delete);
  ASSERT_EQ(bought.addItems->items.size(), 2u);
  EXPECT_EQ(bought.addItems->items[1]->itemId, 7u);
}

TEST(Codec, NoBytesDoHarm) {
  const string whole = FromHex("0825A20410520608011202080552060802120208079A0300C3BB0108011314C4BB01C2BB0103414243");
  for (size_t size = 0; size < whole.size(); ++size) {
    Packet packet;
    string reason;
    Decode(std::string_view(whole).substr(0, size), packet, reason);
  }

  // Each pair of bytes asks for a whole record.
  string records, groups, reason;
  for (int i = 0; i < 100'000; ++i) records += "\x12\0"sv, groups += "\xC3\xBB\x01";
  GameTeamInfo team;
  EXPECT_FALSE(Decode(records, team, reason));
  EXPECT_EQ(reason, "GameHeroInfo takes too much memory");
  EXPECT_FALSE(Decode(groups, team, reason));
  EXPECT_EQ(reason, "GameTeamInfo has a field that can't be read");
}
