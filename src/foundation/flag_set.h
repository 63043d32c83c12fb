// Flags that the servers keep as packed bits. Two orders exist on the wire; once read, a flag is found by its number
// alone.
#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/ref.h"

class FlagSet : public Record {
 public:
  // From a byte field: flag 0 is the highest bit of the first byte.
  explicit FlagSet(std::string_view bytes);
  // From a statistics value: flag 0 is the lowest bit.
  explicit FlagSet(uint32_t value);
  // The same over several values, the first one holding the first 32 flags.
  explicit FlagSet(std::span<const uint32_t> values);

  size_t Length() const { return m_flags.size(); }
  // Both throw for a flag at or beyond the length.
  bool Get(size_t flag) const;
  void Set(size_t flag);

 private:
  std::vector<bool> m_flags;
};
