// The requests that the server hasn't answered yet. Those whose answers are lost with a line are refused after the next
// login, so that no screen waits for ever. The player is told nothing of it: see Refusal::kLineLost. Questions are
// asked again instead.
#pragma once

#include <vector>

#include "net/protocol/message.h"
#include "net/protocol/packet_id.h"

class OpenRequests {
 public:
  void Add(Protocol::PacketId id, Ref<Protocol::Message> message);
  void Remove(Protocol::PacketId answer);
  void LoseAll();     // their line is gone
  void AnswerLost();  // once the player's state is complete again

 private:
  struct Request {
    Protocol::PacketId id;
    Ref<Protocol::Message> message;
    Protocol::PacketId answer;
  };
  std::vector<Request> m_open, m_lost;
};
