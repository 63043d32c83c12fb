// Requests of the mail box.
#pragma once

#include <cstdint>

#include "engine/list.h"

struct MailRequests {
  static bool GetMailAttachmentReq(uint64_t mailId);  // returns whether it was sent
  static void GetAllCurrencyMailReq();
  static void DeleteMailReq(uint64_t mailId);
  static void DeleteMutiMailReq(List<uint64_t> mailIds);
};
