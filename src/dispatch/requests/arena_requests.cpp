/*
 * Packs the choices made in the arena and the brawl into their messages and passes them to
 * MessageSend. All but the edit of the brawl team go through SendAndWait. Nothing is checked or
 * remembered here: indices and types reach the server as the caller gave them.
 */
#include "dispatch/requests/arena_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/deck.h"
#include "net/protocol/mode.h"

void ArenaRequests::EnterArenaReq(bool isEnter, uint32_t type) {
  auto request = New<Protocol::EnterArenaReq>();
  request->isEnter = isEnter;
  request->type = type;
  MessageSend::SendAndWait(Protocol::PID_ENTER_ARENA_REQ, request);
}

void ArenaRequests::SelectArenaReq(uint32_t index, uint32_t type) {
  auto request = New<Protocol::SelectArenaReq>();
  request->index = index;
  request->type = type;
  MessageSend::SendAndWait(Protocol::PID_SELECT_ARENA_REQ, request);
}

void ArenaRequests::CancelArenaReq() { MessageSend::SendAndWait(Protocol::PID_CANCEL_ARENA_REQ); }

// Both lists are sent whatever the type, which tells the server whether heroes or scrolls are
// meant. DeckRequests::SendEditBalanceMatchReq, by contrast, fills only one.
void ArenaRequests::BrawlEditorTeamReq(const List<uint32_t>& selectHeros, const List<uint32_t>& selectScrolls,
                                       uint32_t type) {
  auto request = New<Protocol::EditBrawlTeamReq>();
  request->type = type;
  request->brawlHeros = selectHeros;
  request->brawlScrolls = selectScrolls;
  MessageSend::Send(Protocol::PID_EDIT_TEAM_REQ, request);
}

void ArenaRequests::FirstBrawlAwardReq() { MessageSend::SendAndWait(Protocol::PID_FIRST_BRAWL_AWARD_REQ); }

// The id is sent as pvpId and names the chest to claim.
void ArenaRequests::GetPVPAwardReq(uint32_t id) {
  auto request = New<Protocol::PvpAwardReq>();
  request->pvpId = id;
  MessageSend::SendAndWait(Protocol::PID_PVP_AWARD_REQ, request);
}

MEMBERS(ArenaRequests, void, EnterArenaReq, SelectArenaReq, CancelArenaReq, BrawlEditorTeamReq, FirstBrawlAwardReq,
        GetPVPAwardReq)
