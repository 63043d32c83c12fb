// Everything that a battle tells the features beside it: the tutorials, the event log, titles, the result screen, the
// replay and the endless mode's panels. Each call does nothing where its feature is absent.
#pragma once

#include "engine/ref.h"

namespace Protocol {
enum TeamType : int32_t;
struct BattleEndNotify;
struct BattleMessage;
}  // namespace Protocol

class Hero;

struct BattleTutorialHooks {
  static bool OnOpeningShown();  // true where a tutorial holds the opening until its first step is done
  static void OnOwnPhaseStart(uint32_t heroIndex);
  static void OnSkillSent();
  static void OnScrollSent();
  static void OnScrollShown();
  static bool OnWaitPressed();  // true where a tutorial takes the press, so that nothing is sent
  static void OnSwitchPressed();
  static void OnCardTips(bool shown);  // the tooltip of a card or skill in the hand
  static bool IsFakeBattle();          // whether the scripted opening battle runs
  static void OnBattleInfo();
  static void OnBattleWon();     // when the message arrives
  static void OnFieldCleared();  // for the result
  static void OnLevelPassed();   // when the victory is shown
};

struct BattleHooks {
  static bool IsReplay();
  static void EndReplay();

  static void LoadResultScreen();
  static void ShowResultScreen(Ref<Protocol::BattleEndNotify> ntf);
  static void OnMatchedOpponent();
  static void CloseMatchWait();
  static uint32_t GardenTrainingLevel();

  static void ShowTitleEffect(const Hero& hero);  // the effect of the title that the hero wears

  // The event log.
  static void TurnStart(uint32_t roundCount);
  static void PhaseStart(const Hero& hero);
  static void Wait();
  static void Replace(const Hero& up);
  static void BeginUseSkill(uint32_t skillId);
  static void BeginUseScroll(uint32_t cardId);
  static void BeginTriggerSkill(const Hero& hero, uint32_t skillId);
  static void BeginPetTriggerSkill(Protocol::TeamType team, uint32_t petId, uint32_t skillId);
  static void EndPetTriggerSkill();
  static void BeginTriggerTrap(uint32_t trapId);
  static void RecoverMana(Protocol::TeamType team, int32_t change);

  // The endless mode. After a reconnect an open panel is created again.
  static void ShowReviveCountDown(Ref<Protocol::BattleMessage> msg, bool bReconnect);
  static void CloseReviveCountDown();
  static void OnReviveRefused();
  static void CloseEndlessPanels();
  static void ShowBuffChoice(Ref<Protocol::BattleMessage> msg, bool bReconnect);
  static void OnBuffChosen(uint32_t index);
};
