/*
 * Turns a skill's row into display words and picks the value for a level, which callers then pass
 * in as `value`.
 */
#include "features/growth/role/skill_words.h"

#include "engine/format.h"
#include "engine/sprite.h"
#include "tables/skills.h"
#include "ui/icons/icon_lookups.h"
#include "ui/text/rich_text_tools.h"

SkillWords::SkillWords(uint32_t skillId, uint32_t value, std::string_view color) {
  auto skill = SkillRow(skillId);
  if (!skill) return;
  name = skill->m_strDisplayName;
  description = color.empty() ? Format(skill->m_strDes, value)
                              : RichTextTools::ChangeStrFormatColor(skill->m_strDes, color, value);
  icon = SkillIcon(skillId);
}

uint32_t ValueAtLevel(const List<uint32_t>& values, uint32_t level) {
  // With five values, level 3 reads index 2 and level 9 reads index 4.
  return level == 0 || values.empty() ? 0 : values[std::min<size_t>(level, values.size()) - 1];
}
