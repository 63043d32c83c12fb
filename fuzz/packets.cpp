// Throws bytes at the frames and at the codec. Whatever the codec accepts must come out the same when it is written and
// read again.
#include <cstdlib>

#include "net/frame.h"
#include "net/protocol/codec.h"
#include "net/protocol/packets.h"
#include "net/protocol/schema.h"

using namespace Protocol;

static void Expect(bool holds) {
  if (!holds) std::abort();
}

// In two pieces, so that frames are cut as well. The sanitizers watch the bytes that come out.
static void CutFrames(std::string_view bytes, bool encrypted) {
  FrameReader reader;
  try {
    for (std::string_view piece : {bytes.substr(0, bytes.size() / 2), bytes.substr(bytes.size() / 2)}) {
      reader.Add(piece);
      while (auto packet = reader.Next(encrypted)) Expect(std::string(*packet).size() <= bytes.size());
    }
  } catch (const BadFrame&) {
  }
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  for (bool encrypted : {false, true}) CutFrames({reinterpret_cast<const char*>(data), size}, encrypted);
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
