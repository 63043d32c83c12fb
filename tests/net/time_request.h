// The smallest packet that the client sends.
#pragma once

#include "net/protocol/login.h"
#include "net/protocol/packets.h"

inline Ref<Protocol::Packet> TimeRequest(uint32_t number) {
  auto packet = Protocol::Wrap(Protocol::PID_TIME_REQ, New<Protocol::TimeReq>());
  packet->sequenceId = number;
  return packet;
}
