/*
 * Keeps the player's mails together with two counters, one for system mails and one for the
 * others. UpdateItemMailCount does all the counting: a mail goes in on arrival and comes out when
 * it is read, fetched or removed. Read marks are kept in Preferences under a key for each account
 * and mail. Changes to the list end in SortMails, which announces them.
 */
#include "account/account_data.h"
#include "account/changes.h"
#include "engine/preferences.h"

namespace {

// The gap keeps the two numbers apart: account 1 with mail 23 and account 12 with mail 3 would
// otherwise share a key.
std::string ReadKey(uint32_t account, uint64_t mail) { return std::to_string(account) + "  " + std::to_string(mail); }

Ref<Protocol::DBMailInfo> FindMail(const List<Ref<Protocol::DBMailInfo>>& mails, uint64_t id) {
  auto mail = std::ranges::find_if(mails, [&](auto& mail) { return mail->mailId == id; });
  return mail == mails.end() ? nullptr : *mail;
}

// A mail with an attachment is never marked as read: a mark under its id was left by another account.
bool HasAttachment(const Protocol::DBMailInfo& mail) { return mail.attachment && !mail.attachment->slots.empty(); }

}  // namespace

void AccountData::UpdateMails(Records<Protocol::DBMailInfo> list) {
  mails = std::move(list);
  systemItemMailCount = seasonItemMailCount = 0;
  for (const auto& mail : mails) UpdateItemMailCount(*mail, true);
  SortMails();  // last, since it tells those who show the counts
}

void AccountData::AddMail(Ref<Protocol::DBMailInfo> mail) {
  // A mail already in the list keeps its record and isn't counted again.
  if (!FindMail(mails, mail->mailId)) {
    UpdateItemMailCount(*mail, true);
    mails.push_back(std::move(mail));
  }
  SortMails();
}

void AccountData::RemoveMail(uint64_t mailId) { RemoveMutiMail({mailId}); }

void AccountData::RemoveMutiMail(const List<uint64_t>& mailIds) {
  for (uint64_t id : mailIds)
    if (auto mail = FindMail(mails, id)) {
      SetMailIsRead(*mail, false);
      mails.erase(std::ranges::find(mails, mail));
    }
  SortMails();
}

void AccountData::SetMailIsGet(uint64_t mailId) {
  auto mail = FindMail(mails, mailId);
  if (!mail || mail->isGetAttachment) return;
  // Has to come before the flag, since UpdateItemMailCount passes over a mail whose attachment was
  // fetched.
  UpdateItemMailCount(*mail, false);
  mail->isGetAttachment = true;
}

void AccountData::SetMailIsRead(const Protocol::DBMailInfo& mail, bool isRead) {
  std::string key = ReadKey(account, mail.mailId);
  bool was_read = Preferences().Has(key);
  if (isRead && !was_read) Preferences().SetInt(key, 1);
  if (!isRead && was_read) Preferences().Delete(key);
  // An unread mail leaves the count whether it is read or removed. A read one has left it already,
  // unless it has an attachment: then the mark was ignored when the mail was counted, so its
  // removal still has to count down.
  if (!was_read || (!isRead && HasAttachment(mail))) UpdateItemMailCount(mail, false);
}

bool AccountData::GetMaillIsRead(uint64_t mailId) const { return Preferences().Has(ReadKey(account, mailId)); }

void AccountData::UpdateItemMailCount(const Protocol::DBMailInfo& mail, bool isAdd) {
  if (mail.isGetAttachment || (isAdd && !HasAttachment(mail) && GetMaillIsRead(mail.mailId))) return;
  bool from_system = mail.mailType == 1 || mail.mailType > 49;
  (from_system ? systemItemMailCount : seasonItemMailCount) += isAdd ? 1 : -1;
}

void AccountData::SortMails() {
  // Newest first; of mails with equal times, the one with the higher id comes first.
  std::ranges::stable_sort(mails, std::greater(), [](auto& mail) { return std::pair(mail->createTime, mail->mailId); });
  AccountChanged().mails();
}
