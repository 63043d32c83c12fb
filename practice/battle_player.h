// A player by chance for battles, who plays through the screen as a person does, and what compares the client's battle
// with the referee's.
#pragma once

#include <random>
#include <set>

#include "battle/logic/battle_types.h"
#include "engine/math.h"

class Component;
class Hero;
class PracticeServer;
enum class eActionTargetType;

// The battle as the client has it, in the words of the referee's command `truth`.
std::string BattleAsShown();
// A battle stands, and all that the server has sent has been played.
bool IsBattleAtRest(const PracticeServer& server);
bool HasBattleEnded();                               // also true where there is none
std::string PresenterOfShow(eMsgProcessState show);  // its class, while a battle stands
// Closes the dialogue or panel that holds a battle's opening or end, if there is one.
void SkipBattleStory();

class BattlePlayer {
 public:
  BattlePlayer(PracticeServer& server, uint32_t seed);

  // What the referee waits for: "move", "substitute", "gift" or "revival"; empty when no battle runs.
  std::string Question() const;
  // Answers it once: a card, a skill, a wait, a replacement, a choice or a while on auto battle. It steps the world,
  // and needs the battle at rest. A move that is refused changes nothing; after a few of them the player waits.
  void Act();

  // Steps until the battle rests or has ended, closing dialogues, boxes and the opening's panels. After a cut line that
  // leads back into it. Returns what holds it up, or "".
  std::string Rest(float seconds = 120);

  // One frame. It notes what it sees.
  void Step();
  std::set<eMsgProcessState> shown, forced;  // forced are those that the watchdog had to end
  std::set<uint32_t> skills, cards;          // that either side has used; skills also of pets

 private:
  bool Chance(uint32_t percent);
  bool PlayCard();
  bool UseSkill();
  void PlayOnAutoBattle();  // for a while
  void ChooseReserve();
  void ShowHand(bool cards);
  Vector2 AimFor(eActionTargetType type, bool heeds_taunt);
  void Press(std::string_view operation, int32_t argument = 0);  // the button that runs it
  void Drag(Vector2 from, Vector2 to);
  void Wait(float seconds);

  PracticeServer& m_server;
  std::mt19937 m_chance;
  std::string m_before;  // the battle at the last move
  int m_in_vain = 0;     // moves since it changed
  bool m_stops_auto = false;
  uint32_t m_forced = 0;  // how many shows the watchdog had ended at the last frame
};
