#include "foundation/crc32.h"

#include "engine/files.h"
#include "engine/members.h"
#include "engine/text.h"

namespace {

constexpr std::array<uint32_t, 256> kTable = [] {
  std::array<uint32_t, 256> table{};
  for (uint32_t i = 0; i < table.size(); ++i) {
    table[i] = i;
    for (int bit = 0; bit < 8; ++bit) table[i] = table[i] >> 1 ^ (table[i] & 1 ? 0xEDB88320 : 0);
  }
  return table;
}();

uint32_t Sum(const auto& bytes) {
  uint32_t sum = ~0u;
  for (auto byte : bytes) sum = sum >> 8 ^ kTable[(sum ^ uint8_t(byte)) & 0xFF];
  return ~sum;
}

}  // namespace

uint32_t CRC32::GetCRC32(const std::vector<uint8_t>& bytes) { return Sum(bytes); }

uint32_t CRC32::GetCRC32(const std::string& text) {
  std::string ascii;
  for (std::string_view rest = text; !rest.empty();) {
    char32_t character = TakeCharacter(rest);
    if (character < 128)
      ascii += char(character);
    else
      ascii.append(character < 0x10000 ? 1 : 2, '?');
  }
  return Sum(ascii);
}

std::string CRC32::GetFileCRC32(const std::string& path) {
  std::optional<std::string> bytes = ReadFile(path);
  if (!bytes) throw FileError("can't read " + path);
  return std::to_string(Sum(*bytes));
}

MEMBERS(CRC32, void, (GetCRC32, uint32_t(const std::string&)), GetFileCRC32)
