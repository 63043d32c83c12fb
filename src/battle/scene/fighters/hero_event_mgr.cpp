/*
 * Passes named events on to state machines, so that a caller needs to know only which method to
 * call, not the event strings. Most go to m_Fsm; the custom effect and attribute events have a
 * machine each. Nothing is queued or answered here: a call is handed straight to the machine,
 * which decides what the event means in its current state. The strings are the contract with those
 * machines, so a renamed event has to be renamed there too.
 */
#include "battle/scene/fighters/hero_event_mgr.h"

#include "engine/state_machine.h"

void HeroEventMgr::Init() {}
void HeroEventMgr::SendEvent_LeaveBattleField() { m_Fsm->SendEvent("LeaveBF"); }
void HeroEventMgr::SendEvent_InitUseSkill() { m_Fsm->SendEvent("InitUseSkill"); }
void HeroEventMgr::SendEvent_StartConsume() { m_Fsm->SendEvent("StartConsume"); }
void HeroEventMgr::SendEvent_StartUseSkill() { m_Fsm->SendEvent("StartUseSkill"); }
void HeroEventMgr::SendEvent_UseSkill() { m_Fsm->SendEvent("UseSkill"); }
void HeroEventMgr::SendEvent_CompleteUseSkill() { m_Fsm->SendEvent("CompleteUseSkill"); }
void HeroEventMgr::SendEvent_FriendAssistStart() { m_Fsm->SendEvent("FriendAssistStart"); }
void HeroEventMgr::SendEvent_AssistEnd() { m_Fsm->SendEvent("AssistEnd"); }
void HeroEventMgr::SendEvent_CounterEnd() { m_Fsm->SendEvent("CounterEnd"); }
void HeroEventMgr::SendEvent_StartInsight() { m_Fsm->SendEvent("StartInsight"); }
void HeroEventMgr::SendEvent_CompleteSkillPhase() { m_Fsm->SendEvent("CompleteSkillPhase"); }
void HeroEventMgr::SendEvent_InitTriggerSkill() { m_Fsm->SendEvent("InitTriggerSkill"); }
void HeroEventMgr::SendEvent_StartTriggerSkill() { m_Fsm->SendEvent("StartTriggerSkill"); }
void HeroEventMgr::SendEvent_TriggerSkill() { m_Fsm->SendEvent("TriggerSkill"); }
void HeroEventMgr::SendEvent_CompleteTriggerSkill() { m_Fsm->SendEvent("CompleteTriggerSkill"); }
void HeroEventMgr::SendEvent_TauntEnd() { m_Fsm->SendEvent("TauntEnd"); }
void HeroEventMgr::SendEvent_PhaseEnd() { m_Fsm->SendEvent("PhaseEnd"); }
void HeroEventMgr::SendEvent_BattleEnd() { m_Fsm->SendEvent("BattleEnd"); }
void HeroEventMgr::SendEvent_AddBuff() { m_Fsm->SendEvent("AddBuff"); }
void HeroEventMgr::SendEvent_RemoveBuff() { m_Fsm->SendEvent("RemoveBuff"); }
// Stores a value in the machine and sends no event, so by itself it triggers nothing here.
void HeroEventMgr::SetParam_Buff(const std::string& strBuffName) { m_Fsm->Set("BuffName", strBuffName); }

void HeroEventMgr::SendEvent_CustomEffect(bool flag) {
  // The exchange stores the new flag and yields the old one, so a repeated value sends nothing.
  // The flag starts false: calls with false, true, true, false send nothing, Activate, nothing,
  // DeActivate.
  if (std::exchange(customEffectFlag, flag) != flag)
    m_CustoEffectFsm->SendEvent(flag ? "SPC / Activate" : "SPC / DeActivate");
}

// The type is ignored, so all kinds of attribute change send the same event.
void HeroEventMgr::SendEvent_AttrChange(eCommonAttrChangeType) {
  // Looked up by name on this object and then kept. While the lookup finds nothing the event is
  // dropped, and the next call searches again.
  if (!m_AttrChangeFsm) m_AttrChangeFsm = StateMachine::On(*object(), "AttrChangeManager");
  if (m_AttrChangeFsm) m_AttrChangeFsm->SendEvent("CommonAttrChange");
}

MEMBERS(HeroEventMgr, Component, m_Fsm, m_CustoEffectFsm, m_AttrChangeFsm, customEffectFlag, Init,
        SendEvent_LeaveBattleField, SendEvent_InitUseSkill, SendEvent_StartConsume, SendEvent_StartUseSkill,
        SendEvent_UseSkill, SendEvent_CompleteUseSkill, SendEvent_FriendAssistStart, SendEvent_AssistEnd,
        SendEvent_CounterEnd, SendEvent_StartInsight, SendEvent_CompleteSkillPhase, SendEvent_InitTriggerSkill,
        SendEvent_StartTriggerSkill, SendEvent_TriggerSkill, SendEvent_CompleteTriggerSkill, SendEvent_TauntEnd,
        SendEvent_PhaseEnd, SendEvent_BattleEnd, SendEvent_AddBuff, SendEvent_RemoveBuff, SetParam_Buff,
        SendEvent_CustomEffect, SendEvent_AttrChange)
