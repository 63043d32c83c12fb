// The endless mode's counts: the seconds in which a fallen team may be revived, and the number of a bout.
#pragma once

#include "battle/endless/infinite_battle_logic.h"

class Text;

class Infinite_CountDownMgr : public InfiniteBattlePanelBase {
 public:
  Routine ReviveCountDown(int32_t seconds);  // of real time; gives up at the end
  void UseReviveCoin();
  void UseDiamondRevive();
  void BattleDefeat();
  void Awake() override;

  Live<Text> CountDownNumber, CurCoin, CurDiamond, UseDiamondCount;
  Live<Object> UseReviveCoinButton, UseDiamondButton;

 private:
  void Send(uint32_t method);

  RoutineHandle m_countDown;
  bool m_awaitsAnswer = false;  // until a refusal; any other answer closes the panel
};

class Infinite_BoutCountMgr : public InfiniteBattlePanelBase {
 public:
  void Init();  // closes after two seconds
  void Close();
  void Awake() override;

  Live<Text> CurBoutCountText;
};
