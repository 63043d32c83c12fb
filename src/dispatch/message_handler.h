// Receives every packet and hands it to its handler when the game is in a state for it: global ones always, lobby ones
// in the lobby, battle ones in a battle, social ones in both. Which packet goes where stands in routes.cpp, a row each.
#pragma once

#include <deque>

#include "foundation/singleton_smart.h"
#include "net/protocol/packet_id.h"

namespace Protocol {
struct Message;
struct Packet;
}  // namespace Protocol

enum class Queue { Global, Lobby, Social, Battle };

struct Route {
  Protocol::PacketId id;
  Queue queue;
  void (*handle)(const Protocol::Message* message);  // nothing: taken and dropped
};
const Route* FindRoute(Protocol::PacketId id, bool is_social);
std::span<const Route> AllRoutes();

class MessageHandler : public SingletonSmart<MessageHandler> {
 public:
  enum class eState { None, Login, Lobby, Battle };

  eState State() const { return m_CurState; }
  void SetState(eState state);
  bool IsInState(eState state) const { return m_CurState == state; }
  bool IsInBattleState() const { return IsInState(eState::Battle); }

  void OnMsg(Ref<Protocol::Packet> msg);
  void OnGlobalMessage();
  void OnLobbyMessage();
  void OnSocialMessage();
  void OnBattleMessage();
  void ClearBattleMsgList();
  // A hint: the language text of `info` where there is one, else `info` itself.
  void ShowDebug(std::string info);

  void Awake() override;
  void Update() override;

  eState m_CurState = eState::Login;
  std::deque<Ref<Protocol::Packet>> globalMsgList, battleMsgList, lobbyMsgList, socialMsgList;
  bool m_bWaitingBattleStart = false;  // from joining a battle to the end of its loading
  // The battle that still ran when the player signed in; 0 for none.
  uint32_t m_uiGamerServerId = 0, m_uiRoomId = 0;

 private:
  void Handle(const Protocol::Packet& packet, Queue queue);
};
