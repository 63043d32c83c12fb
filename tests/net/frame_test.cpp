#include "net/frame.h"

#include "net/blowfish.h"
#include "net/protocol/codec.h"
#include "net/time_request.h"

using BlowFishCS::BlowFish;
using namespace std::string_literals;

namespace {

constexpr const char* kKey = "8letters";

std::string Frame(const Protocol::Packet& packet, bool encrypt = true, size_t longest = kLongestFrame) {
  std::string bytes, reason;
  EXPECT_TRUE(WriteFrame(packet, encrypt, longest, bytes, reason)) << reason;
  return bytes;
}

}  // namespace

TEST(BlowFish, PublishedVectorsWithTheBytesOfEachHalfReversed) {
  struct {
    uint64_t key, plain, cipher;
  } const cases[] = {{0, 0, 0x4EF997456198DD78},
                     {0x0123456789ABCDEF, 0x1111111111111111, 0x61F9C3802281B096},
                     {0xFEDCBA9876543210, 0x0123456789ABCDEF, 0x0ACEAB0FC6A0A28D}};
  auto halves = [](uint64_t block) {
    std::string bytes;
    for (uint32_t half : {uint32_t(block >> 32), uint32_t(block)})
      for (int i = 0; i < 4; ++i) bytes += char(half >> 8 * i);
    return bytes;
  };
  for (const auto& [key, plain, cipher] : cases) {
    std::string key_bytes;
    for (int i = 8; i-- > 0;) key_bytes += char(key >> 8 * i);
    BlowFish::Init(key_bytes);
    std::string bytes = halves(plain) + halves(plain) + "rest";
    BlowFish::Encode(bytes);
    EXPECT_EQ(bytes, halves(cipher) + halves(cipher) + "rest");
    BlowFish::Decode(bytes);
    EXPECT_EQ(bytes, halves(plain) + halves(plain) + "rest");
  }
}

TEST(Frame, LengthPacketAndPadding) {
  BlowFish::Init(kKey);
  std::string frame = Frame(*TimeRequest(1));
  ASSERT_EQ(frame.substr(0, 2), "\x00\x12"s);
  BlowFish::Decode(std::span(frame).subspan(2));
  EXPECT_EQ(frame.substr(2, 9), "\x00\x07\x08\x25\x20\x01\x9A\x03\x00"s);

  Protocol::Packet bare;
  bare.packet_id = Protocol::PID_TIME_REQ;
  for (auto [number, length] : {std::pair(300u, 10u), {20'000u, 18u}}) {  // packets of 5 and 6 bytes
    bare.sequenceId = number;
    EXPECT_EQ(Frame(bare).size(), length);
  }
  EXPECT_EQ(Frame(*TimeRequest(1), false), "\x00\x09\x08\x25\x20\x01\x9A\x03\x00"s);
}

TEST(Frame, OnlyWhatFitsIsSent) {
  auto with_content = [](size_t size) {
    auto notice = New<Protocol::GMNoticeReq>();
    notice->content = std::string(size, 'x');
    return Protocol::Wrap(Protocol::PID_GM_NOTICE_REQ, notice);
  };
  std::string bytes, reason;
  Protocol::Encode(*with_content(16'000), bytes, reason);
  const size_t most = 16'000 + 16'373 - bytes.size();
  EXPECT_EQ(Frame(*with_content(most), true, kLongestFrameToServer).size(), 16'378u);
  bytes = "before";
  EXPECT_FALSE(WriteFrame(*with_content(most + 1), true, kLongestFrameToServer, bytes, reason));
  EXPECT_FALSE(WriteFrame(*with_content(70'000), true, kLongestFrame, bytes, reason));
  EXPECT_EQ(bytes, "before");
}

TEST(Frame, LengthsThatCannotBeAreRefusedBeforeTheBodyComes) {
  BlowFish::Init(kKey);
  auto body = [](size_t packet_length, size_t size) {
    std::string bytes = {char(packet_length >> 8), char(packet_length)};
    bytes.resize(size);
    BlowFish::Encode(bytes);
    return bytes;
  };
  for (const std::string& bytes : {"\x00\x00"s, "\x00\x01"s, "\x00\x09"s, "\x00\x0B"s, "\x80\x0A"s, "\xFF\xFF"s,
                                   "\x00\x0A"s + body(7, 8), "\x00\x12"s + body(0xFFFF, 16)}) {
    FrameReader reader;
    reader.Add(bytes);
    EXPECT_THROW(reader.Next(true), BadFrame) << bytes.size();
  }
  FrameReader reader;
  reader.Add("\x00\x0A"s + body(6, 8) + "\x80\x02"s + body(32'765, 32'768));
  EXPECT_EQ(reader.Next(true)->size(), 6u);
  EXPECT_EQ(reader.Next(true)->size(), 32'765u);
  EXPECT_FALSE(reader.Next(true));
}
