// The row of a daily task, of an achievement group's step, or of a task of the first seven days.
#pragma once

#include "features/shared/claim_row.h"
#include "features/tasks/task_mgr.h"

struct SevenDayTaskStaticData;

inline constexpr uint32_t kTaskPointItem = 95;

// A table row's reward that is a currency (by its row in the table of currencies) or an item. Empty, after an error in
// the log, for a currency without a row.
RewardList RewardOfBonus(bool is_currency, uint32_t id, uint32_t count);

class TaskShow : public ClaimRow {
 public:
  void UpdateDailyData(RowRef<TaskStaticData> tsd);
  void UpdateAchievementShow(RowRef<AchievementData> asd);
  void UpdateSevenTaskData(RowRef<SevenDayTaskStaticData> sdsd);
  void OnGetAwardClick();
  void OnJumpClick();

  void InitBase(eTaskType type, const Claim& claim, uint32_t unlockLv);

  Live<Object> lockObj;
  Live<Text> lockText;
  eTaskType curTaskType{};  // tells which of the three rows is shown
  RowRef<TaskStaticData> curTaskData;
  RowRef<AchievementData> curAchiData;
  RowRef<SevenDayTaskStaticData> curSevenData;
};
