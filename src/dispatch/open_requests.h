// The requests that the server hasn't answered yet. The answers that are lost with a line arrive after the next login
// as refusals, so that no screen waits for ever. They tell the player nothing: see Refusal::kLineLost.
#pragma once

#include <vector>

#include "net/protocol/packet_id.h"

class OpenRequests {
 public:
  void Add(Protocol::PacketId request);
  void Remove(Protocol::PacketId answer);
  void LoseAll();     // their line is gone
  void RefuseLost();  // once the player's state is complete again

 private:
  std::vector<Protocol::PacketId> m_open, m_lost;  // the ids of the answers
};
