// The task screen with its three tabs, the lists and red dots behind them, and the jumps of the tasks' go buttons.
#pragma once

#include "account/gains.h"
#include "foundation/singleton_smart.h"
#include "tables/table.h"
#include "ui/owned_screen.h"

class TaskCanvas;
struct AchievementData;
struct TaskStaticData;

// A tab of the task screen, or the kind of a task row.
enum class eTaskType { None, Daily, Achi, MainLv, SevenDay };

class TaskMgr : public SingletonSmart<TaskMgr> {
 public:
  void ShowPanel(eTaskType eType);
  void DestoryCanvas();
  bool IsRootCanvasNull() const;
  // These do nothing while the screen is closed.
  void UpdateCurTaskPanel();
  void SwitchTask(eTaskType type, bool isForce);  // redraws the tab, forced or not
  void SetEmptyTipShow(bool show);
  void UpdateMainLvTip();

  void UpdateDailyTaskData(bool updateTip);
  void AddTutorialTask();
  void InitAchievementGroupData();
  // Shows the group's first unclaimed row, or its last one; call it after any claim.
  void AddAchiTaskProgress(uint32_t uiType);

  // The lobby's dot. Asks the server for the day's tasks when the list is stale.
  bool CheckHasTaskComplete();
  bool CheckHasDailyTaskComplete() const;
  bool CheckHasActiveAward() const;
  bool CheckHasAchiTaskComplete() const;
  bool CheckHaveNewCollection() const;
  bool CheckDailyTaskOvertime() const;
  static uint32_t GetDailyTaskStatisCount(RowRef<TaskStaticData> tsd);
  static bool IsScrollPanelUnlocked();

  // After the answer has been credited; also while the screen is closed.
  void GetDailyTaskAwardRes(uint32_t taskId, Gains gains);
  void GetActiveAwardRes(uint32_t index, const Gains& gains);
  void CloseActiveAward();
  void GetAchiAwardRes(uint32_t achievementId);
  void ShowGetAwardFx(bool show);
  void CloseGetAwardFx();

  // `unlockId` is a row of the table of gates, or 0.
  void JumptoOther(uint32_t jumpId, uint32_t jumpExtra, int32_t unlockId);

  void Awake() override;

  OwnedScreen<TaskCanvas> rootCanvas{"Task", [this] { Redraw(); }};
  eTaskType curTaskType = eTaskType::Daily;
  int32_t maxActivePoint = 0;
  List<RowRef<TaskStaticData>> dailyTaskDataList;  // today's, not claimed yet
  List<RowRef<AchievementData>> achiTaskDataList;  // the current step of each group
  int32_t getAwardIndex = -1;                      // the row whose claim was pressed; -1 once the rows are refilled
  float getAwardShowTime = 0.4f;
  bool isGetAwardRes = false;  // a claim is being credited, which must not redraw the rows

 private:
  void FlashClaimedRow();
  void Redraw();
};
