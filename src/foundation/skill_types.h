// What skills and scroll cards do, to whom and when.
#pragma once

// Names the choices for skills and scroll cards as plain numbered lists; an entry without a number
// is one more than the entry above it, so Defend is 32, and a new entry in the middle shifts those
// after it up to the next given number.
enum class eActionType {
  Skill = 1,
  Charge = 31,
  Defend,
};

enum class eActionTargetType {
  None,
  FriendSingle,
  EnemySingle,
  FriendSingleRandom,
  EnemySingleRandom,
  FriendGroup,
  EnemyGroup,
  All,
  Self,
  FriendEnermySingle,
  Group,
};

enum class eChargeType {
  None,
  Type1,
  Type2,
};

enum class eStateType {
  None,
  Freeze,
  Poison,
  Assist,
  Confuse,
  Confine,
  Silence,
  Armor,
  Divine,
  Immortal,
  Blow,
  Taunt,
  Counter,
  ActionAgain,
  Charge,
  Invisible,
  MagicPower,
  Rush,
  ImmuneDamage,
  ImmunePoison,
  ImmuneFrozen,
  ImmuneSilence,
  ImmuneConfine,
  SelfDamage,
};

// From Multi_2 on, the value equals the number in the name: Multi_2 is 2 and Multi_9 is 9.
enum class eComboType {
  None,
  Single,
  Multi_2,
  Multi_3,
  Multi_4,
  Multi_5,
  Multi_6,
  Multi_7,
  Multi_8,
  Multi_9,
};

enum class eEffectType {
  None,
  Attack,
  Buff,
  Debuff,
  AddMana,
  DrawCard,
  DisCard,
  Recover,
  Special,
};

enum class eDamageType {
  None,
  Physic,
  Magic,
  Real,
};

// Numbered in blocks: UserBuffHp is 8 before the jump to 12, TargetSpeed is 10005,
// TeamAllGenderEqual is 20006.
enum class eDamageTipsType {
  None,
  UserSkillConditionOK,
  UserBuff,
  UserNormalAtkBuff,
  UserHp,
  UserArmor,
  UserHpLessEqual,
  UserHpSubOne,
  UserBuffHp,
  UserSpeed = 12,
  TargetBuff = 10001,
  TargetHpLessEqual,
  TargetHpGreaterEqual,
  TargetGenderEqual,
  TargetSpeed,
  TeamUserScroll = 20001,
  TeamUserScrollAtkCount,
  TeamUserMana,
  TeamTargetMana,
  TeamManaDiff,
  TeamAllGenderEqual,
  Script = 30000,
};

enum class eSkillCondition {
  None,
  FuryX,
  ComboX,
  OverMana,
  CriticalX,
  InsightX,
  Perfect,
  FriendTaunt,
  FriendJob,
  SameColor,
};

enum class eScrollCondition {
  None,
  ComboX,
  SameJob,
};
