// Throws bytes at the codec. Whatever it accepts must come out the same when it is written and read again.
#include <cstdlib>

#include "net/protocol/codec.h"
#include "net/protocol/packets.h"
#include "net/protocol/schema.h"

using namespace Protocol;

static void Expect(bool holds) {
  if (!holds) std::abort();
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  std::string reason, first, second;
  auto packet = New<Packet>();
  if (!Decode({reinterpret_cast<const char*>(data), size}, *packet, reason)) {
    Expect(!reason.empty());
    return 0;
  }
  Unwrap(*packet);
  Print(*packet);
  if (!Encode(*packet, first, reason)) return 0;  // a required enumeration that didn't arrive
  auto again = New<Packet>();
  Expect(Decode(first, *again, reason) && Encode(*again, second, reason) && first == second);
  return 0;
}
