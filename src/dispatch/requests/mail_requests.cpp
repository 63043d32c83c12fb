/*
 * Sends the mail box's requests: claiming attachments and deleting mails, singly or in bulk.
 * Claiming reports back whether the request was sent; the deletions drop that result.
 */
#include "dispatch/requests/mail_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/mail.h"

bool MailRequests::GetMailAttachmentReq(uint64_t mailId) {
  auto request = New<Protocol::GetMailAttachmentReq>();
  request->mailId = mailId;
  return MessageSend::SendAndWait(Protocol::PID_GET_MAIL_ATTACHMENT_REQ, request);
}

void MailRequests::GetAllCurrencyMailReq() { MessageSend::Send(Protocol::PID_GET_ALL_CURRENCY_MAIL_REQ); }

void MailRequests::DeleteMailReq(uint64_t mailId) {
  auto request = New<Protocol::DelMailReq>();
  request->mailId = mailId;
  MessageSend::SendAndWait(Protocol::PID_DEL_MAIL_REQ, request);
}

// Takes its own list and moves it into the request, which avoids a second copy. An empty list is
// still sent.
void MailRequests::DeleteMutiMailReq(List<uint64_t> mailIds) {
  auto request = New<Protocol::DelMailExReq>();
  request->mailIds = std::move(mailIds);
  MessageSend::SendAndWait(Protocol::PID_DEL_MAILEX_REQ, request);
}

MEMBERS(MailRequests, void, GetMailAttachmentReq, GetAllCurrencyMailReq, DeleteMailReq, DeleteMutiMailReq)
