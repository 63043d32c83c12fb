/*
 * Unpacks the bits into one entry per flag as they are read, so that Get and Set need only check
 * the index.
 */
#include "foundation/flag_set.h"

#include "engine/members.h"

FlagSet::FlagSet(std::string_view bytes) {
  m_flags.reserve(bytes.size() * 8);
  // The shift runs from 7 down to 0, so a byte of 0x80 sets flag 0 alone.
  for (char byte : bytes)
    for (int bit = 8; bit-- > 0;) m_flags.push_back(byte >> bit & 1);
}

FlagSet::FlagSet(uint32_t value) : FlagSet(std::span(&value, 1)) {}

FlagSet::FlagSet(std::span<const uint32_t> values) {
  // Here a value of 5 sets flags 0 and 2.
  for (uint32_t value : values)
    for (int bit = 0; bit < 32; ++bit) m_flags.push_back(value >> bit & 1);
}

bool FlagSet::Get(size_t flag) const {
  if (flag >= Length()) throw OutOfRange(flag, Length());
  return m_flags[flag];
}

void FlagSet::Set(size_t flag) {
  if (flag >= Length()) throw OutOfRange(flag, Length());
  m_flags[flag] = true;
}

MEMBERS(FlagSet, void, Length, Get, Set)
