// The monthly events, a tab of the activity hub: sheets of goals, exchanges and levels. The rules are static and read
// the player's state each time; what the state lacks counts as 0 and as not met.
#pragma once

#include "foundation/singleton_smart.h"
#include "tables/month_events.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct EventInfo;
}

class CanvasMonthLevel;
class CanvasMonthMulti;
class CanvasMonthTaskComplete;

// Every other type of task compares a statistic of its sheet.
enum class MonthTaskType : uint32_t {
  Online = 21,
  HeroInfo = 24,
  OwnScroll,
  HeroResume,
  HeroRelation,
  CompleteTask = 32
};

class MonthMultiMgr : public SingletonSmart<MonthMultiMgr> {
 public:
  using Sheet = RowRef<MonthMultiSheetCfg>;
  using Detail = RowRef<MonthMultiDetailCfg>;

  void Show();  // inside the hub's panel
  void ChooseActivity(int32_t eventType);
  void DestroyCanvas();
  void ShowLevelCanvas(Detail detail);
  void DestroyLevelCanvas();
  void ShowCompleteResult(Detail detail);
  void DestroyTaskCanvas();
  uint32_t GetChooseID() const;
  void SetChooseId(uint32_t sheetId);
  static bool RefreshScreen();  // returns whether it is open

  static Ref<Protocol::EventInfo> FindEvent(uint32_t sheetId);  // the player's record of a sheet, or null
  static bool IsActivityInTime(Sheet sheet);
  static bool IsActivityRunning(Sheet sheet);  // in time, and the sheet before it is complete
  static bool IsActivityComplete(Sheet sheet);
  static uint32_t GetSheetCompleteNum(uint32_t sheetId);
  static bool CheckRemind(Sheet sheet);  // its red dot

  static bool IsComplete(Detail detail);
  static uint32_t GetRechargeNum(Detail detail);  // its task's statistic
  static bool IsGetAchieveReward(Detail detail);
  static bool IsRemind(Detail detail);
  static bool IsMeetAchieve(Detail detail);  // false again once it is claimed
  static bool IsCanGetReward(Detail detail);
  static bool IsCanRecharge(Detail detail);
  static bool IsCanChallenge(Detail detail);

  void Awake() override;

  OwnedScreen<CanvasMonthMulti> rootCanvas{"MonthMulti", [] { RefreshScreen(); }};
  OwnedScreen<CanvasMonthTaskComplete> completeCanvas{"MonthTaskComplete"};
  OwnedScreen<CanvasMonthLevel> levelCanvas{"MonthLevel", [this] { RedrawLevel(); }};

 private:
  void RedrawLevel();
};
