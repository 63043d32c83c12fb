// Throws bytes at the frames, at the reader of battle records and at the codec. Whatever the codec accepts must come
// out the same when it is written and read again.
#include <cstdlib>

#include "battle/replay/record_file.h"
#include "net/frame.h"
#include "net/protocol/battle.h"
#include "net/protocol/codec.h"
#include "net/protocol/packet.h"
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

// What is played of a record is battle messages only, begins with the battle's information and carries no award.
static void ReadRecord(std::string_view bytes) {
  std::string reason;
  const auto packets = RecordFile::Read(bytes, reason);
  if (!packets) return Expect(!reason.empty());
  Expect(packets->front()->battle_message->protocolId == PID_BATTLE_INFO_EX_NTF);
  for (const auto& packet : *packets) {
    Expect(packet->packet_id == PID_BATTLE_MESSAGE && packet->battle_message->protocolId != PID_BATTLESTART_NTF);
    const auto& end = packet->battle_message->battle_end_notify;
    Expect(!end || (!end->pveAward && !end->pvpAward));
  }
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  for (bool encrypted : {false, true}) CutFrames({reinterpret_cast<const char*>(data), size}, encrypted);
  ReadRecord({reinterpret_cast<const char*>(data), size});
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
