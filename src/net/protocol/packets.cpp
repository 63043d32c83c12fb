/*
 * Looks up where the message of a packet id belongs and uses that both ways: Wrap builds a Packet
 * around a message, through an envelope where the id needs one, and Unwrap takes the message out
 * again. Both go through FindPacket, whose table is built from the message schema on the first
 * call and kept from then on.
 */
#include "net/protocol/packets.h"

#include "net/protocol/schema.h"

namespace Protocol {

static std::unordered_map<int, PacketInfo> AllPackets() {
  std::unordered_map<int, PacketInfo> packets;
  std::unordered_map<const MessageInfo*, const FieldInfo*> in_packet;
  for (const FieldInfo& field : Packet().Info().fields) in_packet[field.message] = &field;
  // If two fields name the same id, the later one replaces the earlier.
  for (const MessageInfo* envelope : AllMessages())
    for (const FieldInfo& field : envelope->fields)
      if (field.packet_id) packets[field.packet_id] = {envelope, in_packet[envelope], &field};
  return packets;
}

PacketInfo FindPacket(PacketId id) {
  static const auto packets = AllPackets();
  auto place = packets.find(id);
  return place == packets.end() ? PacketInfo() : place->second;
}

Ref<Packet> Wrap(PacketId id, Ref<Message> message) {
  auto packet = New<Packet>();
  packet->packet_id = id;
  if (!message) return packet;
  const PacketInfo info = FindPacket(id);
  if (!info.field) throw Error(std::string(NameOf(id)) + " carries no message");
  Ref<Message> envelope = packet;
  if (info.in_packet) {
    envelope = Ref<Message>(info.envelope->make());
    // The packet and this function now share one envelope object, so what is written into it below
    // also reaches the packet.
    WriteCarried(*packet, *info.in_packet, envelope);
    // An envelope with an id of its own gives it to the packet, and the inner id moves into
    // protocolId, which such an envelope type must have. Without one, the packet keeps the inner
    // id.
    if (info.in_packet->packet_id) {
      packet->packet_id = PacketId(info.in_packet->packet_id);
      Place<int32_t>(*envelope, *info.envelope->Find("protocolId")) = id;
    }
  }
  WriteCarried(*envelope, *info.field, message);
  return packet;
}

Payload Unwrap(const Packet& packet) {
  PacketId id = packet.packet_id;
  if (id == PID_BATTLE_MESSAGE && packet.battle_message) id = packet.battle_message->protocolId;
  if (id == PID_SOCIAL_MESSAGE && packet.social_message) id = packet.social_message->protocolId;
  const PacketInfo info = FindPacket(id);
  if (!info.field) return {id, nullptr};
  if (!info.in_packet) return {id, ReadCarried(packet, *info.field)};
  const Ref<Message> envelope = ReadCarried(packet, *info.in_packet);
  return {id, envelope ? ReadCarried(*envelope, *info.field) : nullptr};
}

}  // namespace Protocol
