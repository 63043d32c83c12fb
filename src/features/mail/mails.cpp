/*
 * Answers questions about single mails for the screen and its manager, and keeps no state: the
 * account, the tables and the server's clock are read on each call. CanBeTaken joins the
 * attachment and time checks. Rewards turns each slot of an attachment into an item that can be
 * displayed.
 */
#include "features/mail/mails.h"

#include "account/account_data.h"
#include "engine/rich_text.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "net/protocol/mail.h"
#include "tables/currencies.h"
#include "tables/game_config.h"
#include "tables/items.h"

namespace {

// Applies only when the config table has no MailMaxKeep row.
constexpr uint64_t kDefaultKeepSeconds = 1000;

std::string MailWords(const Protocol::DBMailInfo& mail, const std::string& words) {
  return mail.mailType < Protocol::Custom_Mail ? LanguageText(words) : Literal(words);
}

}  // namespace

// Returns null once the mail has left the account, so callers have to test the result.
Ref<Protocol::DBMailInfo> Mails::Find(uint64_t mailId) {
  for (const auto& mail : Player().mails)
    if (mail->mailId == mailId) return mail;
  return nullptr;
}

// An attachment without slots counts as none. A taken one gives true without `bCheckHasGet` and
// false with it.
bool Mails::CheckMailHaveAttach(const Protocol::DBMailInfo& mInfo, bool bCheckHasGet) {
  return mInfo.attachment && !mInfo.attachment->slots.empty() && !(bCheckHasGet && mInfo.isGetAttachment);
}

uint64_t Mails::GetMailEndTime(uint64_t creatTime) {
  const auto keep_time = GameConfigStaticDataSingleton::Instance()->GetStaticData("MailMaxKeep");
  return creatTime + (keep_time ? uint64_t(keep_time->m_fValue) : kDefaultKeepSeconds);
}

// With the default of 1000 seconds, a mail created at 5000 is in time at 6000 and out of it at
// 6001.
bool Mails::CheckInMailTime(uint64_t createTime) {
  return GetMailEndTime(createTime) >= TimeMgr::Instance()->GetCurrentServerTime();
}

bool Mails::CanBeTaken(const Protocol::DBMailInfo& mail) {
  return CheckMailHaveAttach(mail, true) && CheckInMailTime(mail.createTime);
}

std::string Mails::Title(const Protocol::DBMailInfo& mail) { return MailWords(mail, mail.title); }
std::string Mails::Content(const Protocol::DBMailInfo& mail) { return MailWords(mail, mail.content); }

// What the arguments mean depends on the type: arg1 is a currency's row, whose item is shown arg2
// times, but for stamina arg1 is itself the amount. A scroll always counts as one.
ReceiveItemData Mails::ConvertSlotToItem(const Protocol::MailSlot& slot) {
  switch (slot.type) {
    case Protocol::Currency_Mail: {
      const auto currency = CurrencyStaticDataSingleton::Instance()->GetStaticData(slot.arg1);
      return currency ? ReceiveItemData(currency->m_uiItemID, slot.arg2) : ReceiveItemData();
    }
    case Protocol::Item_Mail:
      return {slot.arg1, slot.arg2};
    case Protocol::Scroll_Mail: {
      ReceiveItemData card(slot.arg1, 1);
      card.m_bIsScroll = true;
      return card;
    }
    case Protocol::Stamina_Mail:
      return {kStaminaItem, slot.arg1};
    case Protocol::Icon_Mail:
      return {slot.arg1, slot.arg2, true};
  }
  return {};
}

List<ReceiveItemData> Mails::Rewards(const Protocol::DBMailInfo& mail) {
  List<ReceiveItemData> rewards;
  // Unknown slots are kept as item 0, so the list is empty only for a mail without slots.
  if (mail.attachment)
    for (const auto& slot : mail.attachment->slots) rewards.push_back(ConvertSlotToItem(*slot));
  return rewards;
}
