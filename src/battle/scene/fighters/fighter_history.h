// What fighters write into the battle's event log. Each call does nothing where there is no log.
#pragma once

#include <cstdint>

#include "tables/rows.h"

class Hero;
struct BuffShowBase;
enum class BattleTextType;
enum class eActionTargetType;

struct FighterHistory {
  static void BeginUseSkill(uint32_t skillId, eActionTargetType targetType, Hero* target);
  static void ValueEffect(const Hero& hero, BattleTextType type, int32_t value);
  static void ShieldEffect(const Hero& hero, int32_t change);
  static void BuffAttributeEffect(const Hero& hero, BattleTextType type, int32_t change);
  static void BuffStateEffect(const Hero& hero, BattleTextType type, bool added);
  static void BuffShowEffect(const Hero& hero, RowRef<BuffShowBase> row);
  static void HeroDie(const Hero& hero);
  static void HeroEscape(const Hero& hero);
};
