// Sends every request of the client. A request is one operation of its family in dispatch/requests/, which fills the
// message and calls Send with its packet id; battle, social and chat-channel messages find their envelope by that id.
#pragma once

#include "foundation/singleton_smart.h"
#include "net/protocol/packets.h"

class MessageSend : public SingletonSmart<MessageSend> {
 public:
  static void Send(Protocol::PacketId id, Ref<Protocol::Message> request = nullptr);
  // The same for an answer that the player waits for: input is blocked, the spinner comes after `delay` seconds.
  static void SendAndWait(Protocol::PacketId id, Ref<Protocol::Message> request = nullptr, float delay = 2);
  // Only while a battle runs; `sender` is named in the log otherwise.
  static void SendInBattle(Protocol::PacketId id, Ref<Protocol::Message> request, std::string_view sender);

  void Awake() override;

  uint32_t m_uiSendCountSinceLogin = 0;
};
