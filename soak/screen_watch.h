// Remembers the screens that have shown in any frame, also those that are gone before anything can be pressed.
#pragma once

#include <set>

#include "engine/list.h"
#include "engine/world.h"

class Object;

class ScreenWatch : public System {
 public:
  void Run(Phase phase) override;

  // The paths of the templates Canvas*.xml, and the names of those that never showed.
  static List<std::string> AllScreens();
  List<std::string> ScreensNeverSeen() const;

  List<std::string> TakeNewScreens() { return std::exchange(m_new_screens, {}); }  // since the last call

 private:
  void Visit(const Object& object, bool is_below_screen);

  std::set<std::string> m_screens;
  List<std::string> m_new_screens;
  std::set<std::string> m_included;  // the classes right below screens, where another may be included without its name
};
