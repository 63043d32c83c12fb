/*
 * Sends the changes to teams, scroll sets and scrolls, including the line-ups for the balance
 * match, the challenge battles and the chapters with several teams. Each method fills one message
 * and passes it to SendAndWait. None of them touches a stored deck of the player, so a screen has
 * to take the new state from the answer or keep it itself.
 */
#include "dispatch/requests/deck_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/challenge.h"
#include "net/protocol/deck.h"
#include "net/protocol/hero.h"
#include "net/protocol/mode.h"

// The operation tells the server what to do with the team at `id`. Without a team the field stays
// empty, for operations that need only the index.
void DeckRequests::SendOpTeamInfoReq(Protocol::OperateType opType, uint32_t id, Ref<Protocol::DBTeamInfo> teamInfo) {
  auto request = New<Protocol::OperateTeamInfoReq>();
  request->opType = opType;
  request->teamIndex = id;
  // A copy, since the packet is encoded later and the caller may go on editing.
  if (teamInfo) request->teamInfo = New<Protocol::DBTeamInfo>(*teamInfo);
  MessageSend::SendAndWait(Protocol::PID_OPERATE_TEAMINFO_REQ, request);
}

void DeckRequests::SendScrollSetInfo(Protocol::OperateType type, Ref<Protocol::DBScrollSetInfo> setInfo, uint32_t uId) {
  // The set carries its own id beside scrollSetIndex, and this keeps the two equal. It writes into
  // the caller's object. A null set is allowed and is sent as none.
  if (setInfo) setInfo->id = uId;
  auto request = New<Protocol::OperateScrollSetReq>();
  request->opType = type;
  request->scrollSetIndex = uId;
  request->scrollSet = std::move(setInfo);
  MessageSend::SendAndWait(Protocol::PID_OPERATE_SCROLLSET_REQ, request);
}

void DeckRequests::DisenchantScrolls(uint32_t scrollId) {
  auto request = New<Protocol::DisenchantScrollReq>();
  request->scrollId = scrollId;
  // One copy goes with each call, so three copies of a scroll take three calls.
  request->scrollnum = 1;
  MessageSend::SendAndWait(Protocol::PID_DISENCHANT_SCROLL_REQ, request);
}

// Carries no list: which scrolls are surplus is left to the server.
void DeckRequests::DisenchantExtraScrolls() { MessageSend::SendAndWait(Protocol::PID_DISENCHANT_EXTRA_SCROLL_REQ); }

void DeckRequests::ComposeScrollsReq(uint32_t Id) {
  auto request = New<Protocol::ComposeScrollReq>();
  request->scrollId = Id;
  MessageSend::SendAndWait(Protocol::PID_COMPOSE_SCROLL_REQ, request);
}

// One of the kQuestions of OpenRequests, since it only asks for another player's team.
void DeckRequests::TeamDetailInfoReq(uint64_t roleId) {
  auto request = New<Protocol::TeamDetailInfoReq>();
  request->queryId = roleId;
  MessageSend::SendAndWait(Protocol::PID_TEAM_DETAILINFO_REQ, request);
}

void DeckRequests::SendEditBalanceMatchReq(List<uint32_t> heros, List<uint32_t> scrolls, uint32_t type) {
  auto request = New<Protocol::EditBalanceMatchReq>();
  request->type = type;
  // Only the list that the type names is sent and the other is ignored, so a change of both takes
  // two calls. Any type besides kBalanceHeroes sends the scrolls.
  if (type == kBalanceHeroes)
    request->heros = std::move(heros);
  else
    request->scrolls = std::move(scrolls);
  MessageSend::SendAndWait(Protocol::PID_EDIT_BALANCEMATCH_REQ, request);
}

// Sends the heroes alone. The scrolls go by the method below, so saving a whole defence takes both
// calls.
void DeckRequests::ChallengeBattleEditTeamReq(List<uint32_t> heroList) {
  auto request = New<Protocol::ChallengeBattleEditTeamReq>();
  request->selectedHeros = std::move(heroList);
  MessageSend::SendAndWait(Protocol::PID_CHALLENGE_BATTLE_EDIT_TEAM_REQ, request);
}

void DeckRequests::ChallengeBattleEditScrollReq(List<uint32_t> scrollList) {
  auto request = New<Protocol::ChallengeBattleEditScrollReq>();
  request->selectedScrolls = std::move(scrollList);
  MessageSend::SendAndWait(Protocol::PID_CHALLENGE_BATTLE_EDIT_SCROLL_REQ, request);
}

// Names a team by chapter and index together, since each chapter has teams of its own. As in
// SendOpTeamInfoReq, the operation decides what happens to it.
void DeckRequests::EditMultipleTeamTeam(int32_t chapter_id, Protocol::OperateType op_type, int32_t team_index,
                                        Ref<Protocol::DBTeamInfo> team_info) {
  auto request = New<Protocol::EditMultipleTeamTeamReq>();
  request->chapter_id = chapter_id;
  request->op_type = op_type;
  request->team_index = team_index;
  request->team_info = std::move(team_info);
  MessageSend::SendAndWait(Protocol::PID_EDIT_MULTIPLE_TEAM_TEAM_REQ, request);
}

MEMBERS(DeckRequests, void, SendOpTeamInfoReq, SendScrollSetInfo, DisenchantScrolls, DisenchantExtraScrolls,
        ComposeScrollsReq, TeamDetailInfoReq, SendEditBalanceMatchReq, ChallengeBattleEditTeamReq,
        ChallengeBattleEditScrollReq, EditMultipleTeamTeam)
