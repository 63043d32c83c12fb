// The requests that the server hasn't answered yet. While one of them blocks the input, no other's answer frees it.
// Those whose answers are lost with a line are refused after the next login, so that no screen waits for ever. The
// player is told nothing of it: see Refusal::kLineLost. Questions are asked again instead.
#pragma once

#include <vector>

#include "net/protocol/message.h"
#include "net/protocol/packet_id.h"

class OpenRequests {
 public:
  // A server that is alive answers sooner. One that never does mustn't keep the player from going on.
  static constexpr float kLongestBlock = 15;  // seconds

  void Add(Protocol::PacketId id, Ref<Protocol::Message> message);
  void Remove(Protocol::PacketId answer);
  bool BlockInput(Protocol::PacketId id);  // until this request is answered; false unless it is the newest one
  void FreeInput();                        // nobody waits for what is open
  float SecondsToBlock() const;            // for which the input stays blocked at most; 0 once nothing awaited is open
  bool IsAwaited(Protocol::PacketId id) const;
  void LoseAll();     // their line is gone
  void AnswerLost();  // once the player's state is complete again

 private:
  struct Request {
    Protocol::PacketId id;
    Ref<Protocol::Message> message;
    Protocol::PacketId answer;
    double blocks_until = 0;  // unscaled time
  };
  bool IsOpen(const Request& question) const;  // the login, or another lost one, has asked the same already

  std::vector<Request> m_open, m_lost;
};
