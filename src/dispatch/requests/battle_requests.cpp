/*
 * Sends what the player and the client do in a battle, by one of three ways. Actions go through
 * MessageSend::SendInBattle, which may decline and then gives false; skills, replacements and
 * phase ends also show a wait, but only if they were sent. The two reports on loading and
 * preparation use plain Send. The choice of a buff and the revival use SendAndWait, like requests
 * outside a battle.
 */
#include "dispatch/requests/battle_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/battle.h"
#include "net/protocol/battle_action.h"
#include "net/protocol/match.h"
#include "ui/waiting_res_mgr.h"

namespace {

// The wait ends when the answer is played, not when it arrives.
bool SendInBattleAndWait(Protocol::PacketId id, Ref<Protocol::Message> request, std::string_view sender) {
  const bool sent = MessageSend::SendInBattle(id, std::move(request), sender);
  // Shown only after a successful send. With nothing sent, no answer would come to be played and
  // end the wait.
  if (sent) WaitingResMgr::Instance()->Show(2);
  return sent;
}

// Shared by the wait and the end of a phase, which are the same packet to the server. Only the
// sender's name handed to SendInBattle tells them apart.
void SendPhaseEnd(uint32_t uiHeroIndex, std::string_view sender) {
  auto request = New<Protocol::PhaseEndReq>();
  request->heroIndex = uiHeroIndex;
  SendInBattleAndWait(Protocol::PID_PHASEEND_REQ, request, sender);
}

}  // namespace

void BattleRequests::SendBattleLoadingFinishReq() { MessageSend::Send(Protocol::PID_GAMELOADING_REQ); }
void BattleRequests::SendBattlePreparedReq() { MessageSend::Send(Protocol::PID_BATTLE_PREPAREEND_REQ); }

// Shows no wait and drops the result: a chat line that couldn't be sent is simply lost.
void BattleRequests::SendBattleChatReq(uint32_t uiChatIndex) {
  auto request = New<Protocol::BattleChatReq>();
  request->chatType = uiChatIndex;
  MessageSend::SendInBattle(Protocol::PID_BATTLE_CHAT_REQ, request, "SendBattleChatReq");
}

// The slot is what goes into skillId. On true the wait is already showing, so the caller needn't
// show one.
bool BattleRequests::SendBattleUseSkillReq(uint32_t uiSlot, uint32_t uiTargetIndex) {
  auto request = New<Protocol::UseActiveSkillReq>();
  request->skillId = uiSlot;
  request->targetIndex = uiTargetIndex;
  return SendInBattleAndWait(Protocol::PID_USE_ACTIVESKILL_REQ, request, "SendBattleUseSkillReq");
}

// Shows no wait, unlike a skill. The result tells only whether the request left, not whether the
// server accepts the card.
bool BattleRequests::SendUseScrollReq(uint32_t uUniqueID, uint32_t uiTargetIndex, uint32_t uiOption) {
  auto request = New<Protocol::UseCardReq>();
  request->cardIndex = uUniqueID;
  request->target = uiTargetIndex;
  request->cardOptional = uiOption;
  return MessageSend::SendInBattle(Protocol::PID_USE_CARD_REQ, request, "SendUseScrollReq");
}

bool BattleRequests::SendBattleSurrenderReq() {
  // The packet has no content, hence the null message.
  return MessageSend::SendInBattle(Protocol::PID_SURRENDER_REQ, nullptr, "SendBattleSurrenderReq");
}

void BattleRequests::SendBattleWaitReq(uint32_t uiHeroIndex) { SendPhaseEnd(uiHeroIndex, "SendBattleWaitReq"); }
void BattleRequests::SendBattlePhaseEndReq(uint32_t uiHeroIndex) { SendPhaseEnd(uiHeroIndex, "SendBattlePhaseEndReq"); }

// Both indices are needed: the first hero leaves the field and the second takes the place. Whether
// it was sent isn't reported to the caller.
void BattleRequests::SendBattleReplaceReq(uint32_t uiDownHeroIndex, uint32_t uiUpHeroIndex) {
  auto request = New<Protocol::ChangeSubsutituteReq>();
  request->downHeroIndex = uiDownHeroIndex;
  request->upHeroIndex = uiUpHeroIndex;
  SendInBattleAndWait(Protocol::PID_CHANGE_SUB_REQ, request, "SendBattleReplaceReq");
}

void BattleRequests::SendAutoBattleReq() {
  MessageSend::SendInBattle(Protocol::PID_AUTO_BATTLE_REQ, nullptr, "SendAutoBattleReq");
}

// Doesn't pass through SendInBattle, so it isn't held back when no battle runs.
void BattleRequests::SendInfiniteBuffSelectReq(uint32_t Index) {
  auto request = New<Protocol::BuffSelectReq>();
  request->index = Index;
  MessageSend::SendAndWait(Protocol::PID_BUFF_SELECT_REQ, request);
}

// Giving up is sent too, as 3, so the server hears of every choice and not only of a paid one.
void BattleRequests::SendUseReviveCoinReq(uint32_t CoinType) {
  auto request = New<Protocol::UseReviveCoinReq>();
  request->method = CoinType;
  MessageSend::SendAndWait(Protocol::PID_USE_REVIVE_COIN_REQ, request);
}

MEMBERS(BattleRequests, void, SendBattleLoadingFinishReq, SendBattlePreparedReq, SendBattleChatReq,
        SendBattleUseSkillReq, SendUseScrollReq, SendBattleSurrenderReq, SendBattleWaitReq, SendBattlePhaseEndReq,
        SendBattleReplaceReq, SendAutoBattleReq, SendInfiniteBuffSelectReq, SendUseReviveCoinReq)
