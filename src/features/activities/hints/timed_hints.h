// The red dots that follow the clock.
#pragma once

#include "features/activities/hints/base_hint_mgr.h"

class StaminaHintMgr : public BaseHintMgr<StaminaHintMgr> {
 public:
  void SetHitVisible() override;
  bool CheckHasHint() override;
  void CheckHasStaminaGet();
  void SetStaminaGetHint();
  void ResetStaminaGetHint();  // after a gift was taken
  void PassTime(uint64_t curServerTime);

  RowRef<OperationActivityCfg> cfg = ActivityRow(OperationActivityType::GetStamina);
  bool hasStaminaGet = false;  // a window is open and its gift not taken
};

// Also keeps the jigsaw's state as the server last told it.
class ScrollJigsawHintMgr : public BaseHintMgr<ScrollJigsawHintMgr> {
 public:
  ScrollJigsawHintMgr();
  ~ScrollJigsawHintMgr() override;
  void SetHitVisible() override;
  bool CheckHasHint() override;
  void SetPuzzleVisible();
  bool CheckIfHavePuzzle();  // while one runs, asks the server for its state
  void CheckJigsawInfo(Ref<Protocol::JigsawInfo> info);
  void CheckNeedUpdateJigsawInfo();

  RowRef<OperationActivityCfg> cfg = ActivityRow(OperationActivityType::ScrollJigsaw);
  Ref<Protocol::JigsawInfo> jigsawInfo;  // null until the first answer
  bool hasJigsawRewards = false, isJigsawHave = false;
};

// The hub doesn't register this one; it is there for scripts.
class FifteenSignHintMgr : public BaseHintMgr<FifteenSignHintMgr> {
 public:
  FifteenSignHintMgr();
  void SetHitVisible() override;
  bool CheckHasHint() override;
  void SetTimeBonusHint();
  void CheckHaveFifteenSign();
  bool CheckHaveLvlAwards();
  void CheckHasOnlineAward();
  void PassTime(uint64_t curServerTime);
  void ResetTimeAwardHint();
  int32_t MaxOnlineTime() const;
  int32_t CurOnlineTime() const;

  RowRef<OperationActivityCfg> cfg = ActivityRow(OperationActivityType::FifteenSign);
  bool haveGcs = OnlineAwards::IsSwitchedOn();
  bool fifteenSignsHave = false, fifteenSignsRewards = false;
  OnlineAwards online;
};
