// What the mail box and its reading panel ask of a mail.
#pragma once

#include "account/gains.h"

namespace Protocol {
struct DBMailInfo;
struct MailSlot;
}  // namespace Protocol

struct Mails {
  static Ref<Protocol::DBMailInfo> Find(uint64_t mailId);  // among the account's

  // Whether it has an attachment; with `bCheckHasGet`, one that hasn't been taken.
  static bool CheckMailHaveAttach(const Protocol::DBMailInfo& mInfo, bool bCheckHasGet);
  static uint64_t GetMailEndTime(uint64_t creatTime);
  static bool CheckInMailTime(uint64_t createTime);  // the end time itself is inside
  static bool CanBeTaken(const Protocol::DBMailInfo& mail);

  // Ready to be shown: a custom mail's words are literal, any other's come from the language table.
  static std::string Title(const Protocol::DBMailInfo& mail);
  static std::string Content(const Protocol::DBMailInfo& mail);

  static ReceiveItemData ConvertSlotToItem(const Protocol::MailSlot& slot);  // item 0 for what is unknown
  static List<ReceiveItemData> Rewards(const Protocol::DBMailInfo& mail);
};
