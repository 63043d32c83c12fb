// Claims of tasks and achievements.
#pragma once

#include <cstdint>

struct TaskRequests {
  static void AchiGetReq(uint32_t achiId, bool isActivity);
};
