#include "dispatch/requests/match_requests.h"

#include "dispatch/message_send.h"
#include "foundation/debug_output.h"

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

MEMBERS(MatchRequests, void, SendPVPJoinMatchReq)
