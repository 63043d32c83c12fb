#include "dispatch/requests/phone_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/activity.h"

void PhoneRequests::UnlockPhoneChapterReq(uint32_t chapterId) {
  auto request = New<Protocol::UnlockDialogChapterReq>();
  request->chapterId = chapterId;
  MessageSend::SendAndWait(Protocol::PID_UNLOCK_DIALOG_CHAPTER_REQ, request);
}

void PhoneRequests::EventPhoneCallReq() {
  MessageSend::SendAndWait(Protocol::PID_UNLOCK_EXTRA_CHAPTER_REQ, New<Protocol::UnlockExtraChapterReq>());
}

MEMBERS(PhoneRequests, void, UnlockPhoneChapterReq, EventPhoneCallReq)
