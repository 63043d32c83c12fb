// The lobby's widget for the free stamina of certain hours (the piece <freeStamina>). It offers the claim while a
// window is open and unclaimed; else it tells the next window for a moment, and waits for that.
#pragma once

#include "engine/graphic.h"
#include "foundation/singleton_smart.h"
#include "tables/daily_tasks.h"

class FreeStaminaMgr : public SingletonSmart<FreeStaminaMgr> {
 public:
  enum class eState { None, Time, Stamina };
  using Window = RowRef<FreeStaminaStaticData>;

  void SwitchState(eState state);  // Stamina for curTimeData, Time for nextTimeData
  void HideAll();
  void HideContent();
  void OnGetStaminaClick();
  void GetFreeStaminaRes();
  void Awake() override;
  void OnEnable() override;
  void Update() override;

  Live<Object> m_Content;
  Live<Text> textTimeTip, textStaminaTip;
  Live<Object> claimButton;
  float waitCloseTime = 5;
  List<Window> timeDataList;  // one after another within a day
  Window curTimeData, nextTimeData;
  bool needUpdateShow = false;   // waits for nextTimeData to open
  bool needUpdateClose = false;  // waits for curTimeData to end

 private:
  Window Upcoming() const;  // the window that can be claimed now, or else the next to open
  void Await(Window window);
};
