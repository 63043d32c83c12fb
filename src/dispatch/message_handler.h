// Receives every packet and hands it to its handler when the game is in a state for it: global ones always, lobby ones
// in the lobby, battle ones in a battle, social ones in both. Which packet goes where is told by its route (routes.h).
#pragma once

#include <deque>

#include "foundation/singleton_smart.h"

namespace Protocol {
enum PacketId : int32_t;
struct BattleMessage;
struct Packet;
}  // namespace Protocol

enum class Queue;

class MessageHandler : public SingletonSmart<MessageHandler> {
 public:
  enum class eState { None, Login, Lobby, Battle };

  eState State() const;
  void SetState(eState state);
  bool IsInState(eState state) const;
  bool IsInBattleState() const;
  bool Handles(Protocol::PacketId id) const;  // in the present state; in another one it waits

  void OnMsg(Ref<Protocol::Packet> msg);    // what a server has sent
  void Enqueue(Ref<Protocol::Packet> msg);  // that, or what the client puts in its place
  void OnGlobalMessage();
  void OnLobbyMessage();
  void OnSocialMessage();
  void OnBattleMessage();
  bool IsPause() const;  // the head of the battle queue opens a group whose closing hasn't come
  // Forgets the last battle: its packets, and a reconnect that was under way. Call it before a playback is queued.
  void ClearBattleMsgList();
  static std::string Name(Protocol::PacketId id);  // its number where it has none
  // Empties all queues but the global one: what waits there belongs to the previous login.
  void ClearWaitingPackets();
  // A hint: the language text of `info` where there is one, else `info` itself.
  void ShowDebug(std::string info);

  void Awake() override;
  void Update() override;

  void OnBattle();
  void OnBattleReconnect();
  void OnBattleReconnectNtf(const Protocol::BattleMessage& msg);
  void OnBattleInfoNtf(Ref<Protocol::BattleMessage> msg);
  void OnAllBattleLoadingFinishNtf();

  eState m_CurState = eState::Login;
  std::deque<Ref<Protocol::Packet>> globalMsgList, battleMsgList, lobbyMsgList, socialMsgList;
  bool m_bWaitingBattleStart = false;  // from joining a battle to the end of its loading
  bool m_bFriendCancelSent = false;    // the player has called a friend match off, until its notification
  // The battle that still ran when the player signed in; 0 for none.
  uint32_t m_uiGamerServerId = 0, m_uiRoomId = 0;

 private:
  void Handle(const Protocol::Packet& packet, Queue queue);

  // The battle queue, in battle_messages.cpp.
  const Protocol::BattleMessage& BattleHead() const;
  Ref<Protocol::Packet> TakeBattleHead();
  void GiveUpBattle();

  bool m_bBattleInfoCame = false;
};
