/*
 * Sends changes of icon, gift codes and tutorial progress. Only the icon change goes through
 * SendAndWait; the other two use Send.
 */
#include "dispatch/requests/profile_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/activity.h"

void ProfileRequests::SendProfileChangeIconReq(uint32_t uiIconId) {
  auto request = New<Protocol::ChangeIconReq>();
  request->iconId = uiIconId;
  MessageSend::SendAndWait(Protocol::PID_CHANGE_ICON_REQ, request);
}

void ProfileRequests::SendCDKeyReq(std::string code) {
  auto request = New<Protocol::CdkeyAwardReq>();
  request->code = std::move(code);
  MessageSend::Send(Protocol::PID_CDKEY_AWARD_REQ, request);
}

// The server sends no answer to this, so a wait would have nothing to end it. Both type and index
// are needed to name a stage.
void ProfileRequests::ChangeTutorialStageReq(Protocol::TutoralStageType type, uint32_t index) {
  auto request = New<Protocol::ChangeTutorialStageReq>();
  request->type = type;
  request->stage = index;
  MessageSend::Send(Protocol::PID_CHANGE_TUTORIAL_STAGE_REQ, request);
}

MEMBERS(ProfileRequests, void, SendProfileChangeIconReq, SendCDKeyReq, ChangeTutorialStageReq)
