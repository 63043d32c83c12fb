#include "net/protocol/codec.h"

#include <gtest/gtest.h>

#include "net/protocol/login.h"
#include "net/protocol/packet.h"
#include "net/protocol/schema.h"
#include "net/protocol/shop.h"

using namespace Protocol;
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

// Reads hexadecimal bytes; what went wrong, or nothing.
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
}
