// The task screen: the daily tab with its points and chests, and the tab of achievements.
#pragma once

#include "engine/component.h"
#include "tables/table.h"
#include "ui/items/reward_row.h"

class Button;
class GameCommonUnit;
class Slider;
class TaskShow;
class Text;
class Toggle;
struct ActiveBonusStaticData;

// A chest on the bar of points.
class ActiveAwardShow : public Component {
 public:
  // Undone lacks points, Complete has enough and waits for its claim, HasGet is claimed.
  enum class eState { Undone, Complete, HasGet };
  // Static, so that TaskMgr can work out the red dot while the screen is closed.
  static eState StateOf(const ActiveBonusStaticData& chest);

  void Init(RowRef<ActiveBonusStaticData> chest);
  // Changes the look alone; TaskMgr also calls it directly once a claim is answered.
  void SwitchState(eState state);
  void OnGetAwardClick();

  Live<Text> pointText;
  Live<Button> getBtn;
  Live<Object> hasGetObj, tipObj, lightObj, maskObj;
  RowRef<ActiveBonusStaticData> data;
};

// Shows the rewards of one chest, with either the claim button or the points still required.
class ActiveAwardGetPanel : public Component {
 public:
  void ShowPanel(RowRef<ActiveBonusStaticData> abs);
  void OnGetAwardClick();

  Live<Text> pointLimitText;
  Live<Object> getBtnObj, undoneTipObj, pointLimitObj;
  RewardCells listAwardItem;
  RowRef<ActiveBonusStaticData> curBonusData;
};

// UpdateTaskPanel redraws the whole tab, and the other update methods redraw parts of it.
class DailyTaskPanel : public Component {
 public:
  void UpdateTaskPanel();
  void UpdateActiveShow();
  void UpdateActiveSliderShow(int32_t activeCount);
  void UpdateDailyTaskShow();
  void SortData();

  List<Live<TaskShow>> dailyTaskShowList;
  // TaskMgr::GetActiveAwardRes looks for chest n at position n - 1, so the table's order has to
  // follow m_iIndex.
  List<Live<ActiveAwardShow>> activeAwardShowList;
  Live<Text> activePointText;
  Live<Slider> activeProgressSlider;
};

class AchievementTaskPanel : public Component {
 public:
  void UpdateTaskShow();
  void OnShowAllClick();

  List<Live<TaskShow>> taskShowList;  // a row that can be claimed comes first
};

class TaskCanvas : public Component {
 public:
  void SwitchTask(int32_t index);  // an eTaskType
  void OnBackClick();
  void OnEnable() override;

  Live<Object> emptyText, dailyRedTip, achiRedTip, mainLvRedTip;
  List<Live<Toggle>> missionTypeToggleList;
  Live<DailyTaskPanel> dailyTaskPanel;
  Live<AchievementTaskPanel> achiTaskPanel;
  Live<ActiveAwardGetPanel> activeAwardGetPanel;
  Live<GameCommonUnit> gameCommonUnit;
  // The eTaskType drawn last. It starts at 0, which is None, so a first switch to a real tab
  // passes the test in SwitchTask.
  int32_t curToggleIndex = 0;
};
