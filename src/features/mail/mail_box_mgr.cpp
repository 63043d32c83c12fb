/*
 * Runs the mail box: it opens and closes the screen, picks the mails of the current tab and sends
 * the requests to take or delete them. Changes of the tab or the opened mail end in
 * UpdateMailList, which does nothing while the screen is closed. Taking an attachment is a
 * handshake over isRecieveSuccessful: TakeAttachment clears it, ReceiveMailSuccess or
 * ReceiveMailRefused sets it, and RecieveAllMail waits for it before it asks for the next one.
 */
#include "features/mail/mail_box_mgr.h"

#include "account/account_data.h"
#include "account/changes.h"
#include "dispatch/requests/mail_requests.h"
#include "engine/routine_value.h"
#include "features/mail/mail_box_canvas.h"
#include "features/mail/mails.h"
#include "lobby/currency/stamina_mgr.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_receive_mgr.h"

void MailBoxMgr::Awake() {
  SetInstance(this, false);
  CloseOnReset(this, [this] { DestroyCanvas(); });
}

void MailBoxMgr::Show(bool bShow) {
  if (!bShow) {
    DestroyCanvas();
    // Reported only when the box is closed through here; a reset calls DestroyCanvas alone.
    return AccountChanged().mails();
  }
  if (rootCanvas.Open(object())) SwitchMail(Protocol::System_Mail);
}

void MailBoxMgr::DestroyCanvas() {
  // Stops a receive-all from asking for more attachments once the screen is gone.
  m_receivingAll.Stop();
  rootCanvas.Close();
}

void MailBoxMgr::SwitchMail(Protocol::MailType type) {
  curMailType = type;
  UpdateMailList();
}

List<Ref<Protocol::DBMailInfo>> MailBoxMgr::CurMails() const {
  List<Ref<Protocol::DBMailInfo>> mails;
  // Only season mails have a tab to themselves; the other one lists everything else, custom mails
  // included.
  for (const auto& mail : Player().mails)
    if ((mail->mailType == Protocol::Season_Mail) == (curMailType == Protocol::Season_Mail)) mails.push_back(mail);
  return mails;
}

void MailBoxMgr::UpdateMailList() {
  if (rootCanvas) rootCanvas->Fill(curMailType, CurMails());
}

void MailBoxMgr::ShowReceivePanel(uint64_t mailId) {
  const auto mail = Mails::Find(mailId);
  if (!mail) return;
  // A mail with an attachment, even a taken one, isn't marked as read here. This precedes the
  // redraw below, so that the row already shows the new state.
  if (!Mails::CheckMailHaveAttach(*mail, false)) Player().SetMailIsRead(*mail, true);
  rootCanvas->recievePanel->ShowReceivePanel(mailId);
  UpdateMailList();
}

bool MailBoxMgr::TakeAttachment(const Protocol::DBMailInfo& mail) {
  // Cleared before sending, so that only an answer to this request can set it.
  isRecieveSuccessful = false;
  if (!MailRequests::GetMailAttachmentReq(mail.mailId)) return false;
  // The stamina arrives in a notification of its own, which would list it a second time.
  const auto is_stamina = [](const auto& slot) { return slot->type == Protocol::Stamina_Mail; };
  // Set only after the request went out; ReceiveMailRefused turns the display on again, as no
  // stamina will come then.
  if (std::ranges::any_of(mail.attachment->slots, is_stamina)) StaminaMgr::Instance()->SetNoShowReceiveItem();
  return true;
}

// The account's counts of mails include unread ones that bring nothing.
void MailBoxMgr::OnReceiveAllClick() {
  const auto can_be_taken = [this](const auto& mail) { return IsToBeTaken(*mail); };
  if (std::ranges::none_of(Player().mails, can_be_taken)) return ShowHint("tipsmailtext01");
  // A click during a running receive-all is ignored, so two routines never wait on the same flag.
  if (!m_receivingAll.IsRunning()) m_receivingAll = StartRoutine(RecieveAllMail());
}

// Types from Custom_Mail upwards count as system mails, in line with the tab that lists them.
bool MailBoxMgr::IsToBeTaken(const Protocol::DBMailInfo& mail) const {
  const uint32_t tab = mail.mailType < Protocol::Custom_Mail ? mail.mailType : uint32_t(Protocol::System_Mail);
  return tab == uint32_t(curMailType) && Mails::CanBeTaken(mail);
}

Routine MailBoxMgr::RecieveAllMail() {
  for (size_t i = 0; i < Player().mails.size(); ++i) {
    // The Ref keeps the mail alive while the routine waits, and the size is read again on each
    // round because the list can change meanwhile. A failed send ends the run, as no answer would
    // come to end the wait.
    const Ref<Protocol::DBMailInfo> mail = Player().mails[i];
    if (!IsToBeTaken(*mail)) continue;
    if (!TakeAttachment(*mail)) break;
    co_await Until{[this] { return isRecieveSuccessful; }};
  }
}

void MailBoxMgr::ReceiveMailSuccess(uint64_t mailId) {
  isRecieveSuccessful = true;
  if (auto mail = Mails::Find(mailId)) UI_ItemReceiveMgr::Instance()->SetReceiveItem(Mails::Rewards(*mail));
  AccountChanged().mails();
}

void MailBoxMgr::ReceiveMailRefused() {
  isRecieveSuccessful = true;
  StaminaMgr::Instance()->m_bShowReceiveItem = true;
  // The redraw refreshes the panel, which makes its receive button usable again.
  UpdateMailList();
}

void MailBoxMgr::OnDeleteMutiClick() {
  List<uint64_t> ids;
  // Mails whose attachment is still to be taken are kept; those without one go even if unread.
  for (const auto& mail : CurMails())
    if (!Mails::CheckMailHaveAttach(*mail, true)) ids.push_back(mail->mailId);
  if (ids.empty()) return ShowHint("DeleteAllMailNoMail");
  MailRequests::DeleteMutiMailReq(ids);
}

void MailBoxMgr::CheckMaillTip() {
  // Ids are collected first, so that the list isn't changed while it is being walked.
  List<uint64_t> expired;
  for (const auto& mail : Player().mails)
    if (!Mails::CheckInMailTime(mail->createTime)) expired.push_back(mail->mailId);
  Player().RemoveMutiMail(expired);
}

MEMBERS(MailBoxMgr, Component, rootCanvas, curMailType, isRecieveSuccessful, Show, DestroyCanvas, SwitchMail,
        UpdateMailList, ShowReceivePanel, OnReceiveAllClick, OnDeleteMutiClick, ReceiveMailSuccess, ReceiveMailRefused,
        CheckMaillTip, RecieveAllMail)
