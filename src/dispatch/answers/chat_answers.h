// What the social server tells everybody: chat and notices.
#pragma once

#include "net/protocol/forward.h"

struct ChatAnswers {
  static void NoticeNotify(const Protocol::NoticeNotify& notice);
};
