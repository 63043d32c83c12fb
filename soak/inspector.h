// Looks over what is on the screen for things that a player should never see, and remembers the screens.
#pragma once

#include <set>
#include <unordered_set>

#include "engine/list.h"

class Object;

class Inspector {
 public:
  // Words of players that contain a tag. A rich text that holds one without Literal is a flaw.
  explicit Inspector(List<std::string> tagged_words) : m_tagged_words(std::move(tagged_words)) {}

  struct Sight {
    List<std::string> flaws, new_screens;
  };
  Sight Look();

  // The paths of the templates Canvas*.xml, and the names of those that never showed.
  static List<std::string> AllScreens();
  List<std::string> ScreensNeverSeen() const;

 private:
  void Visit(const Object& object, Sight& sight);
  std::string FlawOf(const Object& text_object) const;

  List<std::string> m_tagged_words;
  std::unordered_set<std::string> m_sound_texts;
  std::set<std::string> m_screens;
  std::set<std::string> m_included;  // the classes right below canvases, where a scene may include a screen
};
