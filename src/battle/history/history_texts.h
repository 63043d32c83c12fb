// The coloured words of which the log's lines are made. An id without a row gives an empty name.
#pragma once

#include <string>

namespace Protocol {
enum TeamType : int32_t;
}

enum class BattleTextType;
enum class eActionTargetType;

enum class TextColor { White, Friend, Enemy, Skill, Scroll };

struct HistoryTexts {
  static std::string GetColorText(std::string_view content, TextColor color);
  static TextColor ColorOf(Protocol::TeamType team);
  static std::string GetSkillName(uint32_t skillId);
  static std::string GetScrollName(uint32_t scrollId);
  static std::string GetPetText(uint32_t petId, Protocol::TeamType team);

  static std::string PetName(uint32_t petId);                          // without a colour
  static std::string WithSide(std::string_view name, TextColor side);  // "your Mira"
  // What a card or skill of that team aims at.
  static std::string AimText(Protocol::TeamType actor, eActionTargetType type, uint32_t heroId, bool isNPC);
  static std::string EffectText(bool starts, BattleTextType type, int64_t value);
};
