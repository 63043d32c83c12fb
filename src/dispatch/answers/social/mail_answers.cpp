// Mails and their attachments.
#include "account/account_data.h"
#include "account/gains.h"
#include "dispatch/routes.h"
#include "features/mail/mail_box_mgr.h"
#include "net/protocol/mail.h"

namespace MailAnswers {

// The mail box screen hears of either outcome if it is there. The player's record is updated
// without it too.
void MailAttachmentRes(const Protocol::GetMailAttachmentRes& answer) {
  const auto box = MailBoxMgr::Instance();
  if (Refusal refusal{answer}) {
    if (box) box->ReceiveMailRefused();
    return refusal.Box<Protocol::GetMailAttachmentError>();
  }
  // All that the mail held is collected in one Gains, and a single Apply follows once the last
  // unlocked icon is in.
  Gains gains;
  gains.Gold(answer.addGold).Diamond(answer.addDiamond).Dust(answer.addDust);
  gains.Currency(Protocol::Type_Ticket, answer.addTicket)
      .Add(answer.addItems)
      .AddAsNew(answer.addHero)
      .Add(answer.addScrolls);
  for (uint32_t icon : answer.unlockIcon) gains.Icon(icon);
  gains.Apply();
  // The mail is marked before the screen is told, so whatever the screen reads from the record
  // then is up to date.
  Player().SetMailIsGet(answer.mailId);
  if (box) box->ReceiveMailSuccess(answer.mailId);
}

void GetAllCurrencyMail(const Protocol::GetAllCurrencyMailRes& answer) {
  // Only a refusal needs work here. A success just ends the wait through its route.
  if (Refusal refusal{answer}) refusal.Box<Protocol::GetAllCurrencyMailError>();
}

void NewMailNotify(const Protocol::NewMailNotify& news) {
  // News for another role, or without a mail in it, is dropped.
  if (news.roleId == Player().RoleInfo->roleId && news.newMailInfo) Player().AddMail(news.newMailInfo);
}

void DeleteMailRes(const Protocol::DelMailRes& answer) {
  if (Refusal refusal{answer}) {
    if (auto box = MailBoxMgr::Instance()) box->UpdateMailList();  // frees the button
    return refusal.HintWithCode("del_mail_res:");
  }
  Player().RemoveMail(answer.mailId);
}

void DeleteMutiMailRes(const Protocol::DelMailExRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("del_mail_ex_res:");
  Player().RemoveMutiMail(answer.mailIds);
}

// NewMailNotify comes unasked, so it must not end the wait of a request that is still open.
const RouteTable<"MailAnswers"> kRoutes = {
    ROUTE(PID_GET_MAIL_ATTACHMENT_RES, Lobby, EndsWait, MailAttachmentRes),
    ROUTE(PID_GET_ALL_CURRENCY_MAIL_RES, Lobby, EndsWait, GetAllCurrencyMail),
    ROUTE(PID_NEW_MAIL_NTF, Lobby, KeepsWait, NewMailNotify),
    ROUTE(PID_DEL_MAIL_RES, Lobby, EndsWait, DeleteMailRes),
    ROUTE(PID_DEL_MAILEX_RES, Lobby, EndsWait, DeleteMutiMailRes),
};

}  // namespace MailAnswers
