// Packet ids and the messages they stand for. Battle, social and chat-channel messages travel in an envelope of their
// own inside the Packet; these operations know where each belongs.
#pragma once

#include "net/protocol/packet.h"

namespace Protocol {

struct FieldInfo;

// Where the message of a packet id stands; `field` is null for an id that carries no message.
struct PacketInfo {
  const MessageInfo* envelope = nullptr;
  const FieldInfo* in_packet = nullptr;  // the field of Packet that holds the envelope; null for Packet itself
  const FieldInfo* field = nullptr;
};
PacketInfo FindPacket(PacketId id);

// A packet ready to be sent: the message in its field, inside its envelope where it has one. An id without a message
// takes nothing; a message of another id throws.
Ref<Packet> Wrap(PacketId id, Ref<Message> message = nullptr);

// What a packet is about: the innermost id and its message, if it brought one.
struct Payload {
  PacketId id;
  Ref<Message> message;
};
Payload Unwrap(const Packet& packet);

}  // namespace Protocol
