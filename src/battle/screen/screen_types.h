// What the battle's logic and scene name when they speak to the battle screen.
#pragma once

#include <cstdint>

#include "engine/ref.h"

class Hero;

// No fighter, position or card.
inline constexpr uint32_t kNoTarget = ~0u;

// Of the widgets that are either open or closed.
enum class ShowState { Hide, Show };

// A fighter's skill slots.
enum class SkillCardType { First, Second, Third, Fourth, Fifth, Passive, Awaken };

// How the hand of scrolls comes and goes: at once, or flying from and to the switch button.
enum class ScrollClickState { None, ClickShow, ClickHide };

// The emotes of the quick chat; the numbers travel on the wire.
enum class eChat { AddFriend = 1, Good, Hello, Mad, Surprise, Taunt };

// The kinds of text that float over a fighter.
enum class BattleTextType {
  None,
  Damage,
  DamageCritical,
  Heal,
  Resist,
  Avoid,
  MagicAvoid,
  MaxHpUp,
  MaxHpDown,
  CriticalUp,
  CriticalDown,
  InsightUp,
  InsightDown,
  SpeedUp,
  SpeedDown,
  ExtraAttackUp,
  ExtraAttackDown,
  ExtraPowerUp,
  ExtraPowerDown,
  ExtraMagicUp,
  ExtraMagicDown,
  ExtraCostUp,
  ExtraCostDown,
  ArmorUp,
  ArmorDown,
  ArmorMaxUpUp,
  ArmorMaxUpDown,
  Taunt,
  Confine,
  Invisible,
  Frozen,
  Poison,
  Silence,
  Divine,
  Counter,
  Charge,
  Defense,
  DoubleDamage,
  Immortal,
  MustCritical,
  MustFury,
  ImmuneDamage,
  ImmunePoison,
  ImmuneFrozen,
  ImmuneSilence,
  ImmuneConfine,
  ActionAgain,
  Protect,
  Break,
};
