// The red dots of the events whose screens the hub opens: the seasonal event, the newcomer's goals, the monthly sheets.
#pragma once

#include "features/activities/hints/base_hint_mgr.h"

inline constexpr int32_t kSeasonalEventType = 5;

class MidAutumnHintMgr : public BaseHintMgr<MidAutumnHintMgr> {
 public:
  void SetHitVisible() override;
  bool CheckHasHint() override;
  bool CheckChapterReward();

  RowRef<OperationActivityCfg> cfg = ActivityRow(OperationActivityType::LimitActivity, kSeasonalEventType);
};

class NewPlayerCostHintMgr : public BaseHintMgr<NewPlayerCostHintMgr> {
 public:
  NewPlayerCostHintMgr();
  void SetHitVisible() override;
  bool CheckHasHint() override;
  bool CheckReward(int32_t i);  // of the tab with event type i + 1
  bool CheckCanGetReward(int32_t eventType);

  List<RowRef<OperationActivityCfg>> cfg;
};

class MonthMultiHintMgr : public BaseHintMgr<MonthMultiHintMgr> {
 public:
  MonthMultiHintMgr();
  void SetHitVisible() override;
  bool CheckHasHint() override;
  bool CheckMeetCondition(int32_t eventID);

  List<RowRef<OperationActivityCfg>> cfgs;  // those that were live when it was made
};
