// Two towers climb the same floors by different rules. The key tower lets the player fight any floor reached, for a
// key, and pays for stars; the timed one offers only the next floor, for stamina, and starts over each week.
#pragma once

#include "tables/achievements.h"
#include "tables/daily_modes.h"
#include "ui/owned_screen.h"

class TowerLevelCanvas;

class TowerMgr : public Component {
 public:
  void Show();
  void Init();
  void GoOn();  // after a sweep
  void CloseTowerPanel();
  void DestroyCanvas();

  void InitLevelUnit();
  void JumpFloor();  // puts the map where the player goes on
  void SelectTargetFloor();
  void SelectLevel(uint32_t LevelIndex);
  uint32_t GetCurLevelUnitIndex() const;

  bool InitRedPoint();  // shows it if a chest can be claimed, and tells so
  void InitChestDetail();

  virtual void OnFightClick() = 0;
  virtual void OnSweepClick() = 0;
  virtual bool RepeatsFloors() const = 0;  // cleared floors can be fought and swept again
  bool CheckFloorReached() const;          // the selected one; with a hint

  virtual void InitRefreshCountDown();
  void InitLevelBg(const TowerInfoStateData& floor);
  void InitTowerTip();

  OwnedScreen<TowerLevelCanvas> rootCanvas{"", [this] { Redraw(); }};
  uint32_t CurLevelUnitIndex = 0;  // the selected floor, from 1
  uint32_t CurLevelUnitId = 0;     // its level
  std::string BgName;

 protected:
  void SetUp(const char* screen, uint32_t chest_type);
  void Redraw();  // leaves the map where it is
  void FightFloor();
  void PreviewSweep();

 private:
  virtual uint32_t ChestProgress() const = 0;
  virtual void ShowFloorRules(const TowerInfoStateData& floor) = 0;
  const List<RowRef<AchievementData>>& Chests() const;

  uint32_t m_chestType = 0;
};

class TowerLevelMgr : public SingletonSmart<TowerLevelMgr, TowerMgr> {
 public:
  void OnFightClick() override;
  void OnSweepClick() override;
  bool RepeatsFloors() const override;
  void Awake() override;

 private:
  uint32_t ChestProgress() const override;  // the stars of all floors
  void ShowFloorRules(const TowerInfoStateData& floor) override;
};

class TimeLimitTowerLevelMgr : public SingletonSmart<TimeLimitTowerLevelMgr, TowerMgr> {
 public:
  void OnFightClick() override;
  void OnSweepClick() override;
  bool RepeatsFloors() const override;
  void RefreshTower();  // at each full hour
  void Awake() override;

  void InitSkillTips(const TowerInfoStateData& floor);

 private:
  uint32_t ChestProgress() const override;  // the floors won in all weeks
  void ShowFloorRules(const TowerInfoStateData& floor) override;
  void InitRefreshCountDown() override;
};

TowerMgr* OpenTower();  // the one in front; null while neither is open
uint32_t HighestTowerFloor();

// These tell the player why when they return false.
bool CheckTowerKey();
// Whether the open tower lets its selected floor be swept; the hint is for a floor that it has left behind.
bool CheckTowerSweep(std::string_view hint_id);
