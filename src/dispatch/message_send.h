// Sends every request of the client. A request is one operation of its family in dispatch/requests/, which fills the
// message and calls Send with its packet id; battle, social and chat-channel messages find their envelope by that id.
#pragma once

#include "dispatch/open_requests.h"
#include "foundation/singleton_smart.h"
#include "net/protocol/packets.h"

class MessageSend : public SingletonSmart<MessageSend> {
 public:
  // All of these return whether the packet was framed for an open connection. A null request is sent as an empty
  // message.
  static bool Send(Protocol::PacketId id, Ref<Protocol::Message> request = nullptr);
  // Once sent, input is blocked until the answer's route ends the wait; the spinner comes after `delay` seconds.
  static bool SendAndWait(Protocol::PacketId id, Ref<Protocol::Message> request = nullptr, float delay = 2);
  // Only while a battle runs; `sender` is named in the log otherwise.
  static bool SendInBattle(Protocol::PacketId id, Ref<Protocol::Message> request, std::string_view sender);
  static bool SendWithoutMessage(Protocol::PacketId id);  // the bare packet id
  // Right after a request that shows no wait itself: blocks the input as SendAndWait does. Nothing if none was sent.
  static void WaitForAnswer(Protocol::PacketId id);

  void Awake() override;

  uint32_t m_uiSendCountSinceLogin = 0;
  OpenRequests m_open;
};
