// Whole battles against the referee, one after the other, through the screen. Teams, decks, pets and levels are dealt
// by the seed, and now and then the line is cut. Whenever a battle rests, the client must show the referee's figures.
#pragma once

#include "practice/battle_player.h"
#include "soak/visitor.h"

class BattleRun {
 public:
  explicit BattleRun(Visitor& visitor) : m_visitor(visitor) {}

  // The first is of that seed, the next of the following one. The player gives up after so many moves.
  void Play(uint32_t seed, int battles, int most_moves = kNoLimit);
  // The seeds of the battles with faults, the presenters that never ran, and the skills and cards that nobody used.
  std::string Summary() const;

 private:
  // These return what went wrong, or "".
  std::string Fight(uint32_t seed, BattlePlayer& player);
  std::string Enter(uint32_t seed, BattlePlayer& player);
  // Through the results to the lobby, where the awards are compared.
  std::string Leave(BattlePlayer& player);
  // Plays the battle's record back, which must come to the same end.
  std::string Watch(uint32_t seed);
  std::string Difference() const;
  void CutLine();

  static constexpr int kNoLimit = 1'000'000;

  Visitor& m_visitor;
  int m_most_moves = kNoLimit;
  int m_played = 0, m_moves = 0, m_cuts = 0;
  std::string m_outcome;    // of the last battle; empty if it was broken off or given up
  List<uint32_t> m_faulty;  // seeds
  std::map<eMsgProcessState, std::string> m_presenters;
  std::set<eMsgProcessState> m_shown;
  std::set<uint32_t> m_skills, m_cards;  // that were used
};
