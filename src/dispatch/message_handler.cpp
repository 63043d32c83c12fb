/*
 * Sorts incoming packets into four queues and passes them to their routes' handlers once the
 * game's state allows it. OnMsg takes what a server sent and goes on to Enqueue, which picks the
 * queue. Each Update then empties the global queue, serves the battle or the lobby queue by state,
 * and handles one social packet. Handle unwraps a packet, closes its open request in MessageSend
 * and delivers it under Guard. Battle packets take their own way through OnBattleMessage, except
 * the battle's start, which waits in the lobby queue.
 */
#include "dispatch/message_handler.h"

#include "battle/replay/battle_record_mgr.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "dispatch/message_send.h"
#include "dispatch/refusal.h"
#include "dispatch/routes.h"
#include "engine/world.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "net/protocol/battle.h"
#include "net/protocol/packets.h"
#include "ui/hint_mgr.h"

namespace {

// The list must not be empty. The packet leaves the queue before its handler runs, so a handler
// may clear or fill the queues without losing the one in hand.
Ref<Protocol::Packet> TakeFirst(std::deque<Ref<Protocol::Packet>>& list) {
  Ref<Protocol::Packet> packet = std::move(list.front());
  list.pop_front();
  return packet;
}

}  // namespace

std::string MessageHandler::Name(Protocol::PacketId id) {
  std::string_view name = Protocol::NameOf(id);
  return name.empty() ? std::to_string(id) : std::string(name);
}

void MessageHandler::Awake() { SetInstance(this, false); }
MessageHandler::eState MessageHandler::State() const { return m_CurState; }
void MessageHandler::SetState(eState state) { m_CurState = state; }
bool MessageHandler::IsInState(eState state) const { return m_CurState == state; }
bool MessageHandler::IsInBattleState() const { return IsInState(eState::Battle); }

// Follows the states in which Update serves each queue. An id with only a lobby route gives true
// in the lobby and false in a battle or at login.
bool MessageHandler::Handles(Protocol::PacketId id) const {
  const bool is_playing = IsInState(eState::Lobby) || IsInState(eState::Battle);
  return FindRoute(id, Queue::Global) || (IsInState(eState::Lobby) && FindRoute(id, Queue::Lobby)) ||
         (is_playing && FindRoute(id, Queue::Social));
}

void MessageHandler::OnMsg(Ref<Protocol::Packet> msg) {
  // The pointer leads into the message itself, so the code is changed in place. What the client
  // puts in through Enqueue directly keeps its kLineLost.
  int32_t* code = FindErrorCode(Protocol::Unwrap(*msg).message);
  if (code && *code == Refusal::kLineLost) *code = Refusal::kNoMessage;  // that mark is the client's own
  Enqueue(std::move(msg));
}

void MessageHandler::Enqueue(Ref<Protocol::Packet> msg) {
  Protocol::PacketId id = msg->packet_id;
  // Queued without looking for a route. One that has none is logged by Handle and goes no further.
  if (id == Protocol::PID_SOCIAL_MESSAGE) return socialMsgList.push_back(std::move(msg));
  if (id == Protocol::PID_BATTLE_MESSAGE) {
    if (!msg->battle_message) return DebugOutput::LogWarning("OnMsg Error " + Name(id));
    const Protocol::BattleMessage& battle = *msg->battle_message;
    bool is_end = battle.protocolId == Protocol::PID_BATTLE_END_NTF;
    if (is_end) DebugOutput::LogWarning("存储用Log:" + Name(battle.protocolId));
    // Recording comes before the next check, so an end marked isOfflineMsg is in the record
    // although it is never queued.
    if (auto recorder = BattleRecordMgr::Instance()) recorder->RecordMsg(msg);
    if (is_end && battle.battle_end_notify && battle.battle_end_notify->isOfflineMsg) return;
    if (battle.protocolId != Protocol::PID_BATTLESTART_NTF) return battleMsgList.push_back(std::move(msg));
    ClearBattleMsgList();  // now: by the time the start is handled, the new battle's packets are queued
    return lobbyMsgList.push_back(std::move(msg));
  }
  if (id == Protocol::PID_RECONNECT_BATTLE_RES) ClearBattleMsgList();  // likewise: the battle is sent anew behind it
  // The global queue is tried first, so an id with both kinds of route doesn't wait for the lobby.
  if (FindRoute(id, Queue::Global)) return globalMsgList.push_back(std::move(msg));
  // The start of a battle only counts in its envelope.
  if (FindRoute(id, Queue::Lobby) && id != Protocol::PID_BATTLESTART_NTF) return lobbyMsgList.push_back(std::move(msg));
  DebugOutput::LogWarning("OnMsg Error " + Name(id));
}

void MessageHandler::Update() {
  // While a scene loads nothing is handled, not even global packets. They stay queued in order.
  if (!UILoadingSceneSingleton::IsNull() && UILoadingSceneSingleton::Instance()->IsLoading()) return;
  OnGlobalMessage();
  // The state is read after the global handlers have run, so a change that they make counts at
  // once.
  if (IsInState(eState::Battle))
    OnBattleMessage();
  else if (IsInState(eState::Lobby))
    OnLobbyMessage();
  else
    return;
  OnSocialMessage();
}

void MessageHandler::OnGlobalMessage() {
  while (!globalMsgList.empty()) Handle(*TakeFirst(globalMsgList), Queue::Global);
}
// One packet per Update: if its handler leaves the lobby, the rest stay queued for the return.
void MessageHandler::OnLobbyMessage() {
  if (!lobbyMsgList.empty()) Handle(*TakeFirst(lobbyMsgList), Queue::Lobby);
}
void MessageHandler::OnSocialMessage() {
  if (!socialMsgList.empty()) Handle(*TakeFirst(socialMsgList), Queue::Social);
}

void MessageHandler::ClearWaitingPackets() {
  lobbyMsgList.clear();
  socialMsgList.clear();
  ClearBattleMsgList();
}

void MessageHandler::Handle(const Protocol::Packet& packet, Queue queue) {
  const Protocol::Payload payload = Protocol::Unwrap(packet);
  if (payload.id != Protocol::PID_TIME_RES)
    DebugOutput::LogWarning(std::to_string(World::Current().clock.unscaled_time) + "\t收到消息：\t" + Name(payload.id));
  // Removed before delivery, so a handler that sends the same request again doesn't have the new
  // one closed with the old.
  if (auto sender = MessageSend::Instance()) sender->m_open.Remove(payload.id);
  if (const Route* route = FindRoute(payload.id, queue))
    Guard(Name(payload.id), [&] { route->Deliver(payload.message); });
}

void MessageHandler::ShowDebug(std::string info) {
  std::string text = LanguageText(info);
  if (!HintMgr::IsNull()) HintMgr::Instance()->ShowDebug(text.empty() ? info : text);
}

MEMBERS(MessageHandler, Component, OnMsg, Enqueue, OnGlobalMessage, OnLobbyMessage, OnSocialMessage, OnBattleMessage,
        IsInState, State, SetState, IsInBattleState, ClearBattleMsgList, ShowDebug, m_bWaitingBattleStart,
        m_uiGamerServerId, m_uiRoomId, IsPause, OnBattle, OnBattleReconnect, OnBattleReconnectNtf, OnBattleInfoNtf,
        OnAllBattleLoadingFinishNtf)
