// The red dots of the sign-ins, the fund, the level awards and the two panels that only want to be seen.
#pragma once

#include "features/activities/hints/base_hint_mgr.h"

class ServerWelfareHintMgr : public BaseHintMgr<ServerWelfareHintMgr> {
 public:
  void SetHitVisible() override;
  bool CheckHasHint() override;
  bool CheckIfHaveAward();
  void SetStartServerHint();
  void ResetStartServeHint();

  RowRef<OperationActivityCfg> cfg = ActivityRow(OperationActivityType::StartServerWelfare);
};

class MonthSignHintMgr : public BaseHintMgr<MonthSignHintMgr> {
 public:
  void SetHitVisible() override;
  bool CheckHasHint() override;
  void SetDailySignVisible();

  RowRef<OperationActivityCfg> cfg = ActivityRow(OperationActivityType::DailySign);
};

// Of the seven-day sign-in.
class DailySignHintMgr : public BaseHintMgr<DailySignHintMgr> {
 public:
  void SetHitVisible() override;
  bool CheckHasHint() override;
  void SetDailySignVisible();
  int32_t signCount() const;
  bool isSignOver() const;

  RowRef<OperationActivityCfg> cfg = ActivityRow(OperationActivityType::SevenWelfare);
  bool canSignToday = false;  // DailySignPanel sets it
};

class LoginRewardHintMgr : public BaseHintMgr<LoginRewardHintMgr> {
 public:
  void SetHitVisible() override;
  bool CheckHasHint() override;
  void SetDailySignVisible();

  RowRef<OperationActivityCfg> cfg = ActivityRow(OperationActivityType::LoginReward);
};

class LevelRewardHintMgr : public BaseHintMgr<LevelRewardHintMgr> {
 public:
  void SetHitVisible() override;
  bool CheckHasHint() override;
  bool CheckHaveLvlAwards();
  void SetLevelHindVisible();

  RowRef<OperationActivityCfg> cfg = ActivityRow(OperationActivityType::LevelReward);
};

// The activity's tab has a dot until this role has seen the panel. The lobby's button never has one for it.
class FamilyHintMgr : public BaseHintMgr<FamilyHintMgr> {
 public:
  void SetHitVisible() override;
  bool CheckHasHint() override;
  bool isShow() const;
  void SetClickState();

  RowRef<OperationActivityCfg> cfg = ActivityRow(OperationActivityType::FamilyActivity);
};

// Never shows a dot, unless a script replaces isShow.
class LimitedNoticeHintMgr : public BaseHintMgr<LimitedNoticeHintMgr> {
 public:
  void SetHitVisible() override;
  bool CheckHasHint() override;
  bool isShow() const;
  void SetClickState();

  RowRef<OperationActivityCfg> cfg = ActivityRow(OperationActivityType::LimitedNotice);
};
