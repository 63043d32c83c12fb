// Name, text and picture of a pet's skill or talent. A skill without a row has none.
#pragma once

#include "engine/list.h"
#include "engine/ref.h"

class Sprite;

// The colours of a value now, and after the next level.
inline constexpr const char *kPresentValueColor = "FCE86BFF", *kRaisedValueColor = "ADDF08FF";

struct SkillWords {
  // `value` fills the description's placeholder, in `color` where one is given.
  SkillWords(uint32_t skillId, uint32_t value, std::string_view color = {});

  std::string name, description;
  Ref<Sprite> icon;
};

// The entry for that level, counted from 1; 0 for level 0, and the last one beyond the list.
uint32_t ValueAtLevel(const List<uint32_t>& values, uint32_t level);
