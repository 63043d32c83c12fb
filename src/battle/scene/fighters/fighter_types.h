// The enumerations of fighters and their state machines.
#pragma once

enum class eHeroStateType {
  BattleStart,
  Enter,
  Leave,
  Idle,
  Frozen,
  Defend,
  Charge,
  StepFront,
  StepBack,
  Scroll,
  Skill,
  PetSkill,
  Hurt,
  Dead,
  Max,
};

// A controller state was entered, a clip reached a named event, a controller state was left.
enum class eAnimEventCallBackType { Enter, KeyFrame, Exit };

enum class eMeleeMoveType { Near, Middle, Far };

enum class eMoveType { Skill, HurtTier01, HurtTier02, HurtTier03, StepBack, StepFront };

enum class eCommonAttrChangeType { None, Hp_Add, Hp_Sub, Mp_Add, Mp_Sub };
