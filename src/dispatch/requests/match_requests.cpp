/*
 * Sends the requests that put the player into a match, cancel one, or deal with invitations
 * between friends. PvP and PvE share a single message, JoinMatchReq, and differ in the fields they
 * fill. The PvP join and the plain cancel go through Send, while the PvE join and the friend
 * requests use SendAndWait. Cancelling a friend match also records its outcome on MessageHandler.
 */
#include "dispatch/requests/match_requests.h"

#include "dispatch/message_handler.h"
#include "dispatch/message_send.h"
#include "foundation/debug_output.h"
#include "net/protocol/social.h"

// Leaves the PvE fields, such as levelId and towerId, as New made them. It uses Send because the
// caller shows the wait itself.
void MatchRequests::SendPVPJoinMatchReq(uint32_t uTeamIndex, uint32_t uiScrollSetIndex, Protocol::MatchType matchType,
                                        bool bRobot, std::string password, uint32_t brawlArg1, uint32_t brawlArg2,
                                        uint32_t challengeIndex, bool UseFreeScroll) {
  DebugOutput::Log("SendPVPJoinMatchReq " + std::string(Protocol::NameOf(matchType)));
  auto request = New<Protocol::JoinMatchReq>();
  request->teamIndex = uTeamIndex;
  request->scrollSetIndex = uiScrollSetIndex;
  request->matchType = matchType;
  request->isRobot = bRobot;
  request->matchPassword = password;
  request->brawlArg1 = brawlArg1;
  request->brawlArg2 = brawlArg2;
  request->challengepos = challengeIndex;
  request->bFreeScroll = UseFreeScroll;
  MessageSend::Send(Protocol::PID_JOIN_MATCH_REQ, request);
}

void MatchRequests::SendPVEJoinMatchReq(uint32_t uTeamIndex, uint32_t uiScrollSetIndex, uint32_t uiPetId,
                                        uint32_t uiLevelId, Protocol::PveType pveType, uint32_t uiTowerId,
                                        int32_t guildBossId) {
  DebugOutput::Log("SendPVEJoinMatchReq Start");
  auto request = New<Protocol::JoinMatchReq>();
  request->teamIndex = uTeamIndex;
  request->scrollSetIndex = uiScrollSetIndex;
  request->petId = uiPetId;
  // Fixed rather than a parameter, as this is what marks the shared message as PvE; pveType then
  // tells which kind.
  request->matchType = Protocol::PveMatch;
  request->levelId = uiLevelId;
  request->pveType = pveType;
  request->towerId = uiTowerId;
  request->guild_boss_id = guildBossId;
  MessageSend::SendAndWait(Protocol::PID_JOIN_MATCH_REQ, request);
  DebugOutput::Log("SendPVEJoinMatchReq End");
}

void MatchRequests::SendCancelMatchReq() { MessageSend::Send(Protocol::PID_CANCEL_MATCH_REQ); }
void MatchRequests::RobotEventReq() { MessageSend::Send(Protocol::PID_ROBOT_EVENT_REQ); }

void MatchRequests::InviteMatchReq(uint64_t roldId) {
  auto request = New<Protocol::InviteMatchReq>();
  request->roleId = roldId;
  MessageSend::SendAndWait(Protocol::PID_INVITE_MATCH_REQ, request);
}

// One message carries both replies, so a refusal has to be sent too, with accept false.
void MatchRequests::FriendMatchFeedbackReq(bool accept) {
  auto request = New<Protocol::FriendMatchFeedbackReq>();
  request->bAccept = accept;
  MessageSend::SendAndWait(Protocol::PID_FRIENDMATCH_FEEDBACK_REQ, request);
}

void MatchRequests::SendCancelFriendMatchReq() {
  // Keeps whether the cancel was sent. A later attempt that fails sets the flag back to false, so
  // it reflects the latest call.
  MessageHandler::Instance()->m_bFriendCancelSent = MessageSend::SendAndWait(Protocol::PID_CANCEL_FRIENDMATCH_REQ);
}

MEMBERS(MatchRequests, void, SendPVPJoinMatchReq, SendPVEJoinMatchReq, SendCancelMatchReq, RobotEventReq,
        InviteMatchReq, FriendMatchFeedbackReq, SendCancelFriendMatchReq)
