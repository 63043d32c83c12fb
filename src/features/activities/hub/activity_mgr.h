// The activity centre: a second tabbed screen, which the source "time rewards" opens. Its manager lives with the lobby
// and follows today's minutes online.
#pragma once

#include "features/activities/activity_rules.h"
#include "ui/owned_screen.h"

class GameCommonUnit;
class Toggle;

class ActivityCanvas : public Component {
 public:
  void OnToggleClick(int32_t index);  // an eState
  void OnCloseClick();
  void UpdateHints();
  void Start() override;

  List<Live<Toggle>> toggleList;  // in the order of eState, from 1
  int32_t curToggleIndex = 0;
  Live<GameCommonUnit> gameCommonUnit;
  Live<Object> panelArea;  // carries the panels
  Live<Object> timeAwardHint, fifteenSignHint, objLvlAwardsHint;
  Live<Object> timeBonusToggleObj, objPuzzle, objFifteenSign;
};

class ActivityMgr : public SingletonSmart<ActivityMgr> {
 public:
  enum class eState { None, GetStamina, TimeBonus, StartServerWelfare, ScrollJigsaw, FifteenSign, LvlUpAwards };

  void Show(eState state);  // nothing while the screen shows
  void OnToggleClick(eState state);
  void DestroyCanvas();

  void CheckHasOnlineAward();
  void CheckHaveFifteenSign();
  bool CheckHaveLvlAwards();
  bool CheckHasAnyAward();
  int32_t MaxOnlineTime() const;  // minutes
  int32_t CurOnlineTime() const;

  void UpdateTimeAsyc();  // one pass of the clock
  void RefreshZero();     // midnight
  void SetTimeBonusHint();
  void ResetTimeAwardHint();  // after a claim
  void SetLobbyActivityHint();

  void Awake() override;
  void Start() override;

  OwnedScreen<ActivityCanvas> rootCanvas{"Activity", [this] { rootCanvas->UpdateHints(); }};
  eState curToggleState = eState::None;
  bool haveGcs = false;  // rewards for time online are switched on
  OnlineAwards online;
  uint64_t todayZeroTimeSec = 0;  // 23:59:59 of the day
  bool fifteenSignsHave = false;

 private:
  void ClosePanels();
};
