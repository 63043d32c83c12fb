// The bytes of a battle's record: each packet after its length as a 64-bit little-endian number, and nothing else.
#pragma once

#include <optional>

#include "engine/list.h"
#include "engine/ref.h"

namespace Protocol {
struct Packet;
}

struct RecordFile {
  static std::string Write(const List<std::string>& packets);

  // The packets to play: the battle's information, the end of its loading, then what happened. They carry no awards.
  // Records come from other players' devices, so any fault gives an empty optional, and `reason` tells it.
  static std::optional<List<Ref<Protocol::Packet>>> Read(std::string_view bytes, std::string& reason);
};
