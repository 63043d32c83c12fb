// The message handler's battle queue: the way into a battle, and when a message may pass to the battle logic.
#include "battle/logic/battle_hooks.h"
#include "battle/logic/battle_logic_singleton.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/logic/reconnect_mgr.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "dispatch/answers/battle_answers.h"
#include "dispatch/message_handler.h"
#include "foundation/debug_output.h"
#include "net/protocol/battle.h"
#include "net/protocol/packet.h"
#include "ui/waiting_res_mgr.h"

const Protocol::BattleMessage& MessageHandler::BattleHead() const { return *battleMsgList.front()->battle_message; }

Ref<Protocol::Packet> MessageHandler::TakeBattleHead() {
  Ref<Protocol::Packet> head = std::move(battleMsgList.front());
  battleMsgList.pop_front();
  return head;
}

void MessageHandler::ClearBattleMsgList() {
  battleMsgList.clear();
  m_bBattleInfoCame = false;
  if (auto reconnect = ReconnectMgr::Instance()) reconnect->StopReconnecting();
}

void MessageHandler::OnBattleMessage() {
  if (battleMsgList.empty()) return;
  const Protocol::PacketId id = BattleHead().protocolId;
  const bool has_started = !BattleLogicStatic::IsNull() && BattleLogicStatic::Instance()->m_bBattleStart;
  if (id == Protocol::PID_BATTLE_INFO_EX_NTF) return OnBattleInfoNtf(TakeBattleHead()->battle_message);
  if (id == Protocol::PID_RECONNECT_BATTLE_NTF) {
    // A closing marker with nothing before it must still wait for the battle to be rebuilt.
    const auto& marker = BattleHead().battle_reconnect_notify;
    const bool is_early =
        marker && !marker->bStart && ReconnectMgr::IsRunning() && (m_bWaitingBattleStart || !has_started);
    if (!is_early) OnBattleReconnectNtf(*TakeBattleHead()->battle_message);
    return;
  }
  if (id == Protocol::PID_BATTLE_END_NTF && !m_bBattleInfoCame && BattleLogicStatic::IsNull()) return GiveUpBattle();
  // Until the scene changes, a battle logic is that of the last battle.
  if (BattleLogicStatic::IsNull() || BattleLogicSingleton::Instance()->IsEntering()) return;

  if (ReconnectMgr::IsRunning()) {
    if (!m_bWaitingBattleStart && has_started) OnBattleReconnect();
  } else if (id == Protocol::PID_LOADING_FINISH_NTF) {
    TakeBattleHead();
    OnAllBattleLoadingFinishNtf();
  } else if (has_started) {
    OnBattle();
  } else if (id == Protocol::PID_BATTLE_END_NTF) {
    OnAllBattleLoadingFinishNtf();  // the end stays queued until the battle that it ends has opened
  }
}

void MessageHandler::OnBattle() {
  const bool is_replay = BattleHooks::IsReplay();  // a record holds every group whole
  while (!battleMsgList.empty() && (is_replay || !IsPause())) DeliverBattleMessage(*TakeBattleHead(), false);
}

bool MessageHandler::IsPause() const {
  const GroupMark head = battleMsgList.empty() ? GroupMark() : GroupMarkOf(BattleHead());
  if (!head || head.closes) return false;
  // No closing follows the end of a battle, and the player must get to see that.
  return std::ranges::none_of(battleMsgList, [&head](const auto& packet) {
    const GroupMark mark = GroupMarkOf(*packet->battle_message);
    return (mark.kind == head.kind && mark.closes) || packet->battle_message->battle_end_notify;
  });
}

void MessageHandler::OnBattleReconnect() {
  while (!battleMsgList.empty() && ReconnectMgr::IsRunning()) {
    const Ref<Protocol::Packet> packet = TakeBattleHead();
    if (packet->battle_message->protocolId == Protocol::PID_RECONNECT_BATTLE_NTF)
      return OnBattleReconnectNtf(*packet->battle_message);
    DeliverBattleMessage(*packet, true);
  }
}

void MessageHandler::OnBattleReconnectNtf(const Protocol::BattleMessage& msg) {
  if (msg.battle_reconnect_notify->bStart)
    ReconnectMgr::Instance()->StartReconnecting();
  else
    ReconnectMgr::Instance()->EndFastForward();
}

void MessageHandler::OnBattleInfoNtf(Ref<Protocol::BattleMessage> msg) {
  DebugOutput::Log("OnBattleInfoNtf");
  BattleLogicSingleton::Instance()->OnReceiveBattleInfo(std::move(msg));
  m_bBattleInfoCame = true;
  BattleTutorialHooks::OnBattleInfo();
}

void MessageHandler::OnAllBattleLoadingFinishNtf() {
  m_bWaitingBattleStart = false;
  BattleLogicStatic::Instance()->Init();
}

// The battle has ended before the client was told what it is.
void MessageHandler::GiveUpBattle() {
  ClearBattleMsgList();
  m_bWaitingBattleStart = false;
  m_uiGamerServerId = m_uiRoomId = 0;
  SetState(eState::Lobby);
  WaitingResMgr::Instance()->Hide();
  BattleHooks::CloseMatchWait();
  UILoadingSceneSingleton::Instance()->GoToScene(BattleDefine::sLobbyScene, false);  // where it was a reconnect
}
