// The day's tasks, and the claims of tasks and achievements.
#pragma once

#include <cstdint>

struct TaskRequests {
  static void DailyTaskInfoReq();
  static void CompleteTaskReq(uint32_t taskId);
  static void GetActiveAwardReq(uint32_t index);  // chests count from 1
  static void AchiGetReq(uint32_t achiId, bool isActivity);
  static void SevenDayTaskAwardReq(uint32_t id);
  static void SevenDayTaskOverAwardReq();
};
