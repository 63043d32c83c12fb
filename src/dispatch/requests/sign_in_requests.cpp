/*
 * Sends the sign-in requests through MessageSend::SendAndWait. Four of them are a bare packet id;
 * the half-month one carries a flag and logs it first.
 */
#include "dispatch/requests/sign_in_requests.h"

#include "dispatch/message_send.h"
#include "foundation/debug_output.h"
#include "net/protocol/activity.h"

void SignInRequests::SendActivitySignReq() { MessageSend::SendAndWait(Protocol::PID_ACTIVITY_SIGN_REQ); }
void SignInRequests::SendDailySignReq() { MessageSend::SendAndWait(Protocol::PID_DAILY_SIGN_REQ); }
void SignInRequests::SendSevenDayLoginAwardReq() { MessageSend::SendAndWait(Protocol::PID_SEVEN_DAY_LOGIN_AWARD_REQ); }
void SignInRequests::MonthSignReq() { MessageSend::SendAndWait(Protocol::PID_MONTH_SIGN_REQ); }

void SignInRequests::HalfMonthSignReq(bool isFinalAward) {
  // The std::string on the left makes the + join text, as two literals can't be added. True gives
  // "send isFinalAward True".
  DebugOutput::Log(std::string("send isFinalAward ") + (isFinalAward ? "True" : "False"));
  auto request = New<Protocol::HalfMonthSignReq>();
  request->isFinalAward = isFinalAward;
  MessageSend::SendAndWait(Protocol::PID_HALF_MONTH_SIGN_REQ, request);
}

MEMBERS(SignInRequests, void, SendActivitySignReq, SendDailySignReq, SendSevenDayLoginAwardReq, HalfMonthSignReq,
        MonthSignReq)
