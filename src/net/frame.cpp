/*
 * WriteFrame encodes a packet, pads and enciphers it if asked, and puts the length in front.
 * FrameReader does the reverse: Add collects bytes as they come, and Next is called until it
 * returns nothing, moving m_position over one frame at a time.
 */
#include "net/frame.h"

#include "net/blowfish.h"
#include "net/protocol/codec.h"
#include "net/protocol/packet.h"

using BlowFishCS::BlowFish;

namespace {

constexpr size_t kLengthBytes = 2, kBlock = 8;
constexpr size_t kShortestFrame = kLengthBytes + kBlock;

size_t ReadHead(std::string_view bytes) { return size_t(uint8_t(bytes[0])) << 8 | uint8_t(bytes[1]); }

std::string Head(size_t length) { return {char(length >> 8), char(length)}; }

}  // namespace

bool WriteFrame(const Protocol::Packet& packet, bool encrypt, size_t longest, std::string& bytes, std::string& reason) {
  std::string encoded;
  if (!Protocol::Encode(packet, encoded, reason)) return false;
  std::string body;
  if (encrypt) {
    body = Head(encoded.size()) + encoded;
    // Adds a block even when the body is a multiple of 8: 13 bytes become 16, and 16 become 24.
    body.resize((body.size() / kBlock + 1) * kBlock);
  } else {
    body = std::move(encoded);
  }
  const size_t length = kLengthBytes + body.size();
  // Head keeps 16 bits of a length, so `longest` must not exceed 65535.
  if (length > longest) {
    reason = "a frame of " + std::to_string(length) + " bytes is too long";
    return false;
  }
  if (encrypt) BlowFish::Encode(body);
  bytes += Head(length) + body;
  return true;
}

void FrameReader::Clear() {
  m_bytes.clear();
  m_position = 0;
}

void FrameReader::Add(std::string_view bytes) {
  // Used bytes are erased here and not in Next, whose results point into m_bytes.
  m_bytes.erase(0, std::exchange(m_position, 0));
  m_bytes += bytes;
}

std::optional<std::string_view> FrameReader::Next(bool encrypted) {
  const std::string_view rest = std::string_view(m_bytes).substr(m_position);
  if (rest.size() < kLengthBytes) return {};
  const size_t length = ReadHead(rest);
  // For a length of 0 or 1 the subtraction wraps round, but the next test rejects such lengths
  // anyway.
  const bool whole_blocks = (length - kLengthBytes) % kBlock == 0;
  if (length > kLongestFrame || length < (encrypted ? kShortestFrame : kLengthBytes) || (encrypted && !whole_blocks))
    throw BadFrame("a frame of " + std::to_string(length) + " bytes");
  if (rest.size() < length) return {};

  const std::span<char> body(&m_bytes[m_position + kLengthBytes], length - kLengthBytes);
  m_position += length;
  const std::string_view packet(body.data(), body.size());
  if (!encrypted) return packet;
  // Deciphers in place within m_bytes; m_position has already moved on, so no frame is deciphered
  // twice.
  BlowFish::Decode(body);
  const size_t packet_length = ReadHead(packet);
  if (packet_length > packet.size() - kLengthBytes)
    throw BadFrame("a packet of " + std::to_string(packet_length) + " bytes in a frame of " + std::to_string(length));
  return packet.substr(kLengthBytes, packet_length);
}
