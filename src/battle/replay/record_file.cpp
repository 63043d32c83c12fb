/*
 * Turns a battle's packets into one string of bytes and back. Write puts a length before each
 * packet; Read takes the packets off one by one through TakePacket, which shortens the view it is
 * given, and keeps those that a playback needs. A fault in any packet rejects the whole record,
 * and so does a record without a battle information that names both teams and their players.
 */
#include "battle/replay/record_file.h"

#include "net/protocol/battle.h"
#include "net/protocol/codec.h"
#include "net/protocol/match.h"
#include "net/protocol/packet.h"
#include "net/protocol/packets.h"

namespace {

constexpr size_t kLengthBytes = 8;

Ref<Protocol::Packet> TakePacket(std::string_view& bytes, std::string& reason) {
  uint64_t length = 0;
  // The lowest byte comes first: 5, 1 and six zeros give 5 + 256 = 261. The bound keeps the loop
  // inside a view shorter than eight bytes, which the next test refuses.
  for (size_t i = 0; i < std::min(kLengthBytes, bytes.size()); ++i) length |= uint64_t(uint8_t(bytes[i])) << 8 * i;
  // The size is tested first so that the subtraction can't wrap below zero. Adding 8 to `length`
  // instead could overflow with a huge stored number.
  if (bytes.size() < kLengthBytes || length > bytes.size() - kLengthBytes) {
    reason = "a packet runs past the end";
    return nullptr;
  }
  auto packet = New<Protocol::Packet>();
  if (!Protocol::Decode(bytes.substr(kLengthBytes, length), *packet, reason)) return nullptr;
  bytes.remove_prefix(kLengthBytes + length);
  // Read dereferences `battle_message` without a test and relies on this one.
  if (packet->packet_id == Protocol::PID_BATTLE_MESSAGE && packet->battle_message) return packet;
  reason = "a packet is no battle message";
  return nullptr;
}

// Packets that control the connection are left out: a start packet, for one, would block the lobby afterwards.
bool IsOnlyForTheLiveBattle(Protocol::PacketId id) {
  return id == Protocol::PID_BATTLESTART_NTF || id == Protocol::PID_RECONNECT_BATTLE_NTF ||
         id == Protocol::PID_LOADING_FINISH_NTF;
}

bool DescribesBothSides(const Ref<Protocol::BattleInfoExNotify>& info) {
  auto is_whole = [](const Ref<Protocol::GameTeamInfo>& team) { return team && team->playerInfo; };
  return info && is_whole(info->ownTeam) && is_whole(info->enemyTeam);
}

}  // namespace

std::string RecordFile::Write(const List<std::string>& packets) {
  std::string bytes;
  for (const std::string& packet : packets) {
    // The cast to char keeps the lowest eight bits of each shift, so a size of 300 is written as
    // 44, 1 and six zeros.
    for (size_t i = 0; i < kLengthBytes; ++i) bytes += char(uint64_t(packet.size()) >> 8 * i);
    bytes += packet;
  }
  return bytes;
}

std::optional<List<Ref<Protocol::Packet>>> RecordFile::Read(std::string_view bytes, std::string& reason) {
  List<Ref<Protocol::Packet>> played;
  while (!bytes.empty()) {
    const Ref<Protocol::Packet> packet = TakePacket(bytes, reason);
    if (!packet) return {};
    const Protocol::BattleMessage& message = *packet->battle_message;
    // The awards are removed before the packet is kept, so whoever handles the played end finds
    // none in it.
    if (const auto& end = message.battle_end_notify) {
      end->pveAward = nullptr;
      end->pvpAward = nullptr;
    }
    // After a reconnect the server sends the whole battle again, starting with its information.
    if (message.protocolId == Protocol::PID_BATTLE_INFO_EX_NTF)
      played = {packet, Protocol::Wrap(Protocol::PID_LOADING_FINISH_NTF, New<Protocol::LoadingFinishNotify>())};
    else if (!played.empty() && !IsOnlyForTheLiveBattle(message.protocolId))
      played.push_back(packet);
  }
  // A list that isn't empty has an information packet in front, but its contents may still be
  // missing, hence the second test.
  if (!played.empty() && DescribesBothSides(played[0]->battle_message->battle_info_ex_notify)) return played;
  reason = "it doesn't tell who fights";
  return {};
}
