// What a returning player can claim, each a tab of that screen: rewards for the days of logging in, and missions, which
// are ordinary achievements.
#pragma once

#include "features/shared/claim_row.h"
#include "features/tasks/achievement_helper.h"
#include "tables/returning_players.h"
#include "ui/owned_screen.h"

class AccumulateLoginCell : public ClaimRow {
 public:
  void InitWithCfg(const RebackAccumulateLoginInfoStaticData& row);
  void OnGetAwardClick();

  uint32_t day = 0;
};

class AccumulateLoginCanvas : public Component {
 public:
  void Refresh();

  Live<Text> loginText;
  Live<Object> m_ContentCell;  // the original of the rows
};

class AccumulateLoginMgr : public SingletonSmart<AccumulateLoginMgr> {
 public:
  static bool CheckHasReward(uint32_t index);  // whether that day's reward was claimed
  static bool HasReward();                     // whether one waits

  void Show(Object* root);
  void DestroyCanvas();
  void RefreshPanel();
  void Awake() override;

  OwnedScreen<AccumulateLoginCanvas> rootCanvas{"AccumulateLogin", [this] { RefreshPanel(); }};
};

class RebackMissionCell : public ClaimRow {
 public:
  void InitWithCfg(const AchievementProgress& missionData);
  void OnGetAwardClick();
  void OnJumpClick();

  RowRef<AchievementData> m_CurMissionData;
};

class RebackMissionCanvas : public Component {
 public:
  void UpdateAchiList();

  Live<Object> m_ContentCell;
};

class RebackMissionMgr : public SingletonSmart<RebackMissionMgr> {
 public:
  // What can be claimed, then what is open, then what was claimed.
  static List<AchievementProgress> Missions();
  static bool HasReward();

  void Show(Object* root);
  void DestroyCanvas();
  void UpdateAchiList();
  void Awake() override;

  OwnedScreen<RebackMissionCanvas> rootCanvas{"RebackMission", [this] { UpdateAchiList(); }};
};
