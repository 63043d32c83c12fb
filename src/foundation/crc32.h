// The CRC-32 of IEEE 802.3.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

class CRC32 {
 public:
  static uint32_t GetCRC32(const std::vector<uint8_t>& bytes);
  static uint32_t GetCRC32(const std::string& text);  // characters beyond ASCII count as "?"
  // The sum of a whole file as decimal text; throws when it can't be read.
  static std::string GetFileCRC32(const std::string& path);
};
