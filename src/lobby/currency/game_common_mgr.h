// Keeps the player's amounts as they were last reported, and has every currency bar show a change.
#pragma once

#include "account/changes.h"
#include "foundation/singleton_smart.h"

class GameCommonUnit;

class GameCommonMgr : public SingletonSmart<GameCommonMgr> {
 public:
  // Takes all amounts but the stamina from the player's state; no bar is refreshed.
  void InitCurrencyData();
  // Ignores the change of an amount that no bar can show.
  void UpdateCurrencyData(CommonCurrencyType type, uint32_t id, uint32_t count);
  // This overload stores currencies only, but refreshes the bars for every change.
  void UpdateCurrencyData(CommonCurrencyType type, uint32_t id, int64_t count);
  void UpdateMailTip();
  void CheckInMgrList(GameCommonUnit* unit);
  void RemoveFromMgrList(GameCommonUnit* unit);
  void Awake() override;

  List<Live<GameCommonUnit>> unitList;  // bars of closed screens drop out at the next change
  int64_t ticketCount = 0, diamondCount = 0, goldCount = 0, dustCount = 0;
  int64_t staminaCount = 0, towerTicketCount = 0, scrollTicketCount = 0, rongYuDianCount = 0, rongYuXunZhangCount = 0,
          skinTicketCount = 0, infiniteTicketCount = 0, arenaTicketCount = 0, challengeTicketCount = 0,
          abyssTicketCount = 0, sweepTicketCount = 0;

 private:
  bool Keep(CommonCurrencyType type, uint32_t id, int64_t count);  // false for an amount that isn't kept here
  void Refresh(uint32_t state);
  List<Live<GameCommonUnit>> LivingUnits();
};
