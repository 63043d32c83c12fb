/*
 * Sends the requests for sweeping levels, resetting counts, the claw machine and the multiple-team
 * event. Each goes through SendAndWait, whose result is dropped.
 */
#include "dispatch/requests/pve_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/activity.h"
#include "net/protocol/deck.h"
#include "net/protocol/mode.h"

void PveRequests::SweepLevelReq(uint32_t levelId, uint32_t sweepCount) {
  auto request = New<Protocol::SweepLevelReq>();
  request->levelId = levelId;
  request->sweepCount = sweepCount;
  MessageSend::SendAndWait(Protocol::PID_SWEEP_LEVEL_REQ, request);
}

void PveRequests::ResetLevelDailyCountReq(uint32_t levelId) {
  auto request = New<Protocol::ResetLevelDailyCountReq>();
  request->levelId = levelId;
  MessageSend::SendAndWait(Protocol::PID_RESET_LEVEL_DAILY_COUNT_REQ, request);
}

// Both steps of a claw game use this message. Catching item 12 means a call with (1, ...) to pay
// and then one with (2, 12); a miss ends with (2, 0).
void PveRequests::SendClipDollReq(uint32_t uiStep, uint32_t uiItemId) {
  auto request = New<Protocol::GrabPieceReq>();
  request->step = uiStep;
  request->itemId = uiItemId;
  MessageSend::SendAndWait(Protocol::PID_GRAB_PIECE_REQ, request);
}

// Takes no amount: the request goes out with nothing filled in.
void PveRequests::BuyMultipleTeamStamina() {
  MessageSend::SendAndWait(Protocol::PID_BUY_MULTIPLE_STAMINA_REQ, New<Protocol::BuyMultipleTeamStaminaReq>());
}

void PveRequests::ResetMultipleTeamLevel(int32_t chapter_id) {
  auto request = New<Protocol::ResetMultipleTeamLevelReq>();
  request->chapter_id = chapter_id;
  MessageSend::SendAndWait(Protocol::PID_RESET_MULTIPLE_TEAM_LEVEL_REQ, request);
}

MEMBERS(PveRequests, void, SweepLevelReq, ResetLevelDailyCountReq, SendClipDollReq, BuyMultipleTeamStamina,
        ResetMultipleTeamLevel)
