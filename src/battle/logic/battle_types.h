// The enumerations that the battle's logic shares with its scene and its screen.
#pragma once

// The kinds of show, one for each presenter.
enum class eMsgProcessState {
  None, BattleInitNtf, InfiniteLevelNtf, ReviveCountDownNtf, ReviveNtf, SingleReliveNtf, BuffSelectNtf, TurnStartNtf,
  PhaseStartNtf, WaitRes, ReplaceRes, ReplaceNtf, RecoverHpNtf, RecoverManaNtf, BattleChatNtf, UseSkillNtf, UseSkillRes,
  TriggerSkillNtf, LevelSkillNtf, PetSkillNtf, UpdateScrollInfoNtf, UseScrollNtf, UseScrollRes, GetScrollNtf,
  DiscardScrollNtf, BuffCreateNtf, BuffAddNtf, BuffUpdateTurnNtf, BuffRemoveNtf, BuffDestroyNtf, FatigueNtf, NewTrapNtf,
  NewEnvNtf, TriggerTrapNtf, ClearTrapNtf, BattleEndNtf, NpcTalkNtf, ProtectNtf, DelayHeroNtf, UpdateCardNumNtf,
  UpdatePassNtf, ChangeSkillNtf,
};

// The part of a group whose show has ended.
enum class eFinishType { Start, Action, End };

// Why the player can't do something now.
enum class eOperationErrorType {
  NoError, MsgHandling, NoCurSkillCard, NoCurScrollCard, NoSkillData, NoScrollData, NoCurHero, NoValidHeroTarget,
  NoValidTeam, NoFrontHero, NoScrollCard, ActionComplete, WaitScrollShow, Lock, NoMana, Freeze, Silent, CD, Confine,
  Taunt, Invisible, PassiveSkill, SameTrap, MaxTrap, NoBackHero, InvalidSelect,
};
