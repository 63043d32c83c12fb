// How a packet crosses the line: two bytes for the frame's length, themselves included, then the enciphered body: two
// bytes for the packet's length, the packet, and 1 to 8 bytes that fill the last block of the cipher. Lengths have the
// high byte first. Without the cipher the packet follows the frame's length at once.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/error.h"

namespace Protocol {
struct Packet;
}

constexpr size_t kLongestFrame = 32770;          // that may arrive
constexpr size_t kLongestFrameToServer = 16384;  // that a server takes

// Appends a packet's frame. On failure nothing is appended and `reason` tells what is wrong.
bool WriteFrame(const Protocol::Packet& packet, bool encrypt, size_t longest, std::string& bytes, std::string& reason);

// The other side sent lengths that can't be: where the next frame begins is no longer known.
struct BadFrame : Error {
  using Error::Error;
};

// Cuts what arrives into frames.
class FrameReader {
 public:
  void Add(std::string_view bytes);
  void Clear();
  // The bytes of the next packet, good until Add is called; nothing while its frame isn't whole.
  std::optional<std::string_view> Next(bool encrypted);

 private:
  std::string m_bytes;
  size_t m_position = 0;  // of the first byte that isn't used up
};
