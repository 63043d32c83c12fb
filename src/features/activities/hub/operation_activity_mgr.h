// The activity hub: one screen that lists the running activities as tabs and shows the chosen one's panel. Its manager
// lives with the lobby, keeps the hint managers and drives them from a clock. The operations on the list of tabs are in
// operation_activity_canvas.cpp.
#pragma once

#include <map>

#include "tables/activities.h"
#include "ui/owned_screen.h"

class BaseHitFunc;
class CanvasScaler;
class OperationActivityCanvas;
class OperationCell;
class OperationParentCell;

class OperationActivityMgr : public SingletonSmart<OperationActivityMgr> {
 public:
  using Type = OperationActivityType;

  // None opens the first tab. An activity that isn't listed closes the hub again.
  void Show(Type type, bool isAuto);
  void OpenByID(uint32_t id);
  void ShowSignIn();  // the seven days while they are listed, else the month
  void CloseCanvas();
  void DestroyCanvas();

  void ChooseActivity(Type type, int32_t m_Event);
  void OpenCanvasByID(Type m_Type);
  void CloseCanvasByID(Type m_Type, int32_t m_Event);
  void ChooseParentActivity(int32_t parentId);
  Type nowType() const;
  int32_t nowEvent() const;
  Object* sonRoot() const;  // the panel area; null while the hub is closed
  CanvasScaler* canvasScaler() const;

  // Which activities are no longer listed.
  bool NeedClose(Type type, int32_t eventType, int32_t openTotalRecharge);
  bool OldNeedClose(Type type, int32_t eventType, int32_t openTotalRecharge);
  bool NewNeedClose(Type type, int32_t eventType, int32_t openTotalRecharge);
  bool GetTotalRecharege(int32_t openTotalRecharge);  // whether the player has recharged less
  bool IsRunningActivity(int32_t id);
  void ForceClose(Type type, int32_t eventType);
  void CheckClose();  // the newcomer's tab that is shown, once its goals are claimed

  // Red dots.
  bool CheckHasHint();
  void SetLobbyActivityHint();
  void ShowHit(Type type, bool isShow, int32_t eventType);

  void UpdateTimeAsyc();  // one pass of the clock
  void RefreshZero();     // midnight
  void ZeroUpdate();      // the jigsaw's missions have run out

  // The list; a group is a row's first type.
  void ClearActivityDataList();
  void AddActivityDataList(int32_t type, OperationCell* go);
  void AddActivityDataListParent(int32_t type, OperationParentCell* cell);
  void SetGameObjectListActive(int32_t type);  // unfolds that group and folds the others
  void SetActive(int32_t type);
  void SetActivityDataListParentisOn(int32_t type, bool isOn);  // without choosing a tab
  void SetFirstCell(int32_t firstType);
  void SortParent(int32_t type);
  int32_t GetActiveCount() const;
  int32_t getDataActiveCount() const;

  void Awake() override;
  void Start() override;

  bool isAuto = false;  // the hub opened by itself
  Type m_Now = Type::None;
  int32_t m_NowEvent = 0;
  OwnedScreen<OperationActivityCanvas> m_RootCanvas{"OperationActivity"};
  uint64_t todayZeroTimeSec = 0;  // 23:59:59 of the day
  List<BaseHitFunc*> m_Hints;
  std::map<int32_t, List<Live<OperationCell>>> ActivityDataList;
  std::map<int32_t, Live<OperationParentCell>> ActivityDataListParent;

 private:
  void OpenAnd(const std::function<void()>& select);
  void ShowWebPage(int32_t id);
  void OnStatistic(uint32_t type);
};
