// The cipher of the traffic: Blowfish, each block of 8 bytes on its own. The two halves of a block are read with the
// lowest byte first, where the textbook has the highest first. One key serves all connections.
#pragma once

#include <cstdint>
#include <span>
#include <string_view>

namespace BlowFishCS {

class BlowFish {
 public:
  // Takes the key for everything that follows.
  static void Init(std::string_view key);

  // Change the whole blocks in place; bytes behind the last one stay as they are.
  static void Encode(std::span<char> bytes);
  static void Decode(std::span<char> bytes);

  // One block, given as its halves.
  static void Base_Encode(uint32_t& xl, uint32_t& xr);
  static void Base_Decode(uint32_t& xl, uint32_t& xr);
};

}  // namespace BlowFishCS
