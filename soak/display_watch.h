// Compares an open screen with the same one opened anew, after something else has changed the account or the line was
// lost. What differs has gone stale.
#pragma once

#include <map>
#include <set>

#include "soak/choices.h"

class Visitor;

class DisplayWatch {
 public:
  explicit DisplayWatch(Visitor& visitor) : m_visitor(visitor) {}

  // It remembers the presses that have led from the lobby to the present screen.
  void BeginWay() { m_way.clear(), m_is_lost = false; }
  void NotePress(const Choice& choice) { m_way.push_back(choice.option); }
  void LoseWay() { m_is_lost = true; }  // something else has led on
  bool KnowsWay() const;

  // Ends in the lobby or on that screen.
  void Compare(uint32_t chance);

  std::string Summary() const;

  using TextsByPlace = std::map<std::string, std::string>;
  using Way = List<Option>;

 private:
  std::optional<TextsByPlace> OpenAnew(const Way& way, uint32_t chance);
  void Compare(const Way& way, uint32_t chance);

  Visitor& m_visitor;
  Way m_way;
  bool m_is_lost = true;
  std::set<std::string> m_reported;  // places without their numbers
  int m_compared = 0, m_tried = 0;
};
