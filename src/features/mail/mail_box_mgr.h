// The mail box: sorts the account's mails into two tabs, takes their attachments and deletes them.
#pragma once

#include "net/protocol/mail.h"
#include "ui/owned_screen.h"

class MailBoxCanvas;

class MailBoxMgr : public SingletonSmart<MailBoxMgr> {
 public:
  void Show(bool bShow);
  void DestroyCanvas();
  void SwitchMail(Protocol::MailType type);
  void UpdateMailList();  // redraws the screen if it is open
  void ShowReceivePanel(uint64_t mailId);

  // Returns false when the request couldn't be sent.
  bool TakeAttachment(const Protocol::DBMailInfo& mail);
  void OnReceiveAllClick();
  void OnDeleteMutiClick();
  // Both come after the account has been changed, and let a receive-all go on.
  void ReceiveMailSuccess(uint64_t mailId);
  void ReceiveMailRefused();

  // Drops the mails whose keep time has passed. The server isn't told.
  static void CheckMaillTip();

  void Awake() override;

  Routine RecieveAllMail();

  OwnedScreen<MailBoxCanvas> rootCanvas{"MailBox", [this] { UpdateMailList(); }};
  Protocol::MailType curMailType = Protocol::System_Mail;
  bool isRecieveSuccessful = false;  // the last attachment request has been answered

 private:
  List<Ref<Protocol::DBMailInfo>> CurMails() const;
  bool IsToBeTaken(const Protocol::DBMailInfo& mail) const;  // by a receive-all of the open tab

  RoutineHandle m_receivingAll;
};
