// Forwards a fighter's events to state machines. Only clips, templates and scripts call it.
#pragma once

#include "battle/scene/fighters/fighter_types.h"
#include "engine/component.h"

class StateMachine;

class HeroEventMgr : public Component {
 public:
  void Init();
  void SendEvent_LeaveBattleField();
  void SendEvent_InitUseSkill();
  void SendEvent_StartConsume();
  void SendEvent_StartUseSkill();
  void SendEvent_UseSkill();
  void SendEvent_CompleteUseSkill();
  void SendEvent_FriendAssistStart();
  void SendEvent_AssistEnd();
  void SendEvent_CounterEnd();
  void SendEvent_StartInsight();
  void SendEvent_CompleteSkillPhase();
  void SendEvent_InitTriggerSkill();
  void SendEvent_StartTriggerSkill();
  void SendEvent_TriggerSkill();
  void SendEvent_CompleteTriggerSkill();
  void SendEvent_TauntEnd();
  void SendEvent_PhaseEnd();
  void SendEvent_BattleEnd();
  void SendEvent_AddBuff();
  void SendEvent_RemoveBuff();
  void SetParam_Buff(const std::string& strBuffName);
  void SendEvent_CustomEffect(bool flag);  // only when the flag changes
  void SendEvent_AttrChange(eCommonAttrChangeType type);

  Live<StateMachine> m_Fsm, m_CustoEffectFsm;
  Live<StateMachine> m_AttrChangeFsm;  // found on first use
  bool customEffectFlag = false;
};
