// The tasks of a new player's first seven days, with the final award for claiming them all. The manager registers only
// while the programme runs, so Instance() may be null.
#pragma once

#include "foundation/singleton_smart.h"
#include "tables/seven_day_tasks.h"
#include "ui/owned_screen.h"

class TaskShow;
class Text;
class Toggle;
class UI_ItemLobbyShowNew;

struct SevenDayProgress {
  uint32_t m_uCurTaskSession = 0, target = 0;
  uint32_t m_uTaskSession = 0;  // the number in the task's description
  SevenDayTaskStaticData::eSate m_eTaskState{};
};

// The tab of a day.
class SevenDayTaskToggle : public Component {
 public:
  // `curCount` counts the tasks that are done, claimed or not.
  void Init(bool isOpen, int32_t curCount, int32_t curFinishCount, int32_t maxCount);
  void OnValueChange(int32_t index);

  Live<Toggle> toggle;
  Live<Object> lockObj, redTipRect;
  Live<Text> onProgressText;
};

class SevenDayTaskCanvas : public Component {
 public:
  void OnBackClick();
  void OnOnOverAwardBtnClick();
  void OnOverAwardConfirmClick();

  Live<Text> leftDayText;
  List<Live<SevenDayTaskToggle>> taskToggleList;
  List<Live<TaskShow>> taskItemList;
  Live<Object> overAwardBtn, overAwardPopup, overAwardConfirmBtn;
  Live<UI_ItemLobbyShowNew> overAwardItem, overAwardPreview;
};

// What the tasks have reached, by task. It outlives the lobby and ends with the player.
class SevenDayTaskStates : public SingletonSmart<SevenDayTaskStates> {
 public:
  void Awake() override;

  std::map<uint32_t, SevenDayTaskStaticData::eSate> reached;
};

class SevenDayTaskMgr : public SingletonSmart<SevenDayTaskMgr> {
 public:
  using Task = RowRef<SevenDayTaskStaticData>;

  void Show();
  void DestroyCanvas();
  bool CheckIsOpen();
  // Evaluates the open days: whether a task or the final award can be claimed.
  bool CheckHasTaskComplete();
  // A task's state only moves forward.
  SevenDayProgress SetSingleTaskState(Task sdsd);
  void SortSigleDataList(List<Task>& dataList);

  void UpdatePanelShow();  // nothing while the screen is closed
  void UpdateToggleShow();
  void OnToggleClick(int32_t index);
  void SetOverAwardBtn();
  void ShowOverAwardPopup();
  void GetOverAward();

  // After the answer has been credited.
  void GetTaskAwardRes(uint32_t taskId);
  void GetTaskOverAwardRes();
  void CloseOverAward();
  void Awake() override;

  OwnedScreen<SevenDayTaskCanvas> rootCanvas{"SevenDayTask", [this] { UpdatePanelShow(); }};
  int32_t createRoleDay = 1;  // 1 on the day of the role's creation
  int32_t totalDays = 0;
  int32_t curToggleIndex = 1;                  // the day shown
  int32_t completeCount = 0, finishCount = 0;  // of the open days: waiting for their claim, and claimed

 private:
  bool IsDayOpen(int32_t day) const;
  SevenDayProgress ProgressOf(const SevenDayTaskStaticData& task);  // without its state
  bool IsClaimed(const SevenDayTaskStaticData& task);
  int32_t CountOfDay(int32_t day, SevenDayTaskStaticData::eSate state);
  bool IsFinalAwardDue() const;
};
