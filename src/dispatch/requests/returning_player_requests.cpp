/*
 * Sends the claims tied to a player's return: sign-in days, the questionnaire, a code and the
 * tiers of a count. The first two go through SendAndWait, the others through Send.
 */
#include "dispatch/requests/returning_player_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/activity.h"

void ReturningPlayerRequests::RebackSignAwardReq(int32_t day) {
  auto request = New<Protocol::RebackSignAwardReq>();
  request->days = day;
  MessageSend::SendAndWait(Protocol::PID_REBACK_SIGN_AWARD_REQ, request);
}

void ReturningPlayerRequests::RebackQuestionnaireReq(int32_t index) {
  auto request = New<Protocol::RebackQuestionnaireReq>();
  request->index = index;
  // Passes 0.1f explicitly, where RebackSignAwardReq leaves that argument at its default.
  MessageSend::SendAndWait(Protocol::PID_REBACK_QUESTIONNAIRE_REQ, request, 0.1f);
}

void ReturningPlayerRequests::RebackAwardReq(std::string regressCode) {
  auto request = New<Protocol::RebackAwardReq>();
  request->regressCode = regressCode;
  MessageSend::Send(Protocol::PID_REBACK_AWARD_REQ, request);
}

void ReturningPlayerRequests::RebackCountAwardReq(int32_t index) {
  auto request = New<Protocol::RebackCountAwardReq>();
  // The field is unsigned, so the index must not be negative: -1 would go out as 4294967295.
  request->index = uint32_t(index);
  MessageSend::Send(Protocol::PID_REBACK_COUNT_AWARD_REQ, request);
}

MEMBERS(ReturningPlayerRequests, void, RebackSignAwardReq, RebackQuestionnaireReq, RebackAwardReq, RebackCountAwardReq)
