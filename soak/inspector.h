// Looks over what is on the screen for things that a player should never see.
#pragma once

#include <unordered_set>

#include "engine/list.h"

class Object;

class Inspector {
 public:
  // Words of players that contain a tag. A rich text that holds one without Literal is a flaw.
  explicit Inspector(List<std::string> tagged_words) : m_tagged_words(std::move(tagged_words)) {}

  // What is wrong in this frame.
  List<std::string> Look();

 private:
  void Visit(const Object& object, List<std::string>& flaws);
  std::string FlawOf(const Object& text_object) const;

  List<std::string> m_tagged_words;
  std::unordered_set<std::string> m_sound_texts;
};
