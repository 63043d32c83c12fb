#include "battle/logic/presenters/answer_presenters.h"

#include "battle/logic/battle_logic_static.h"
#include "battle/scene/fighters/hero.h"
#include "battle/screen/displays/turn_displays.h"
#include "battle/screen/hand/replace_info_static.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "net/protocol/battle.h"
#include "net/protocol/battle_action.h"
#include "net/protocol/packet.h"
#include "ui/waiting_res_mgr.h"

namespace {

// Hides the waiting indicator and, if the request was accepted, ends the own phase. Returns whether it was.
bool TakeAnswer(int32_t errorCode) {
  WaitingResMgr::Instance()->Hide();
  if (errorCode != 0) return false;
  CountDownInfoStatic::Instance()->Show(false);
  BattleLogicStatic::Instance()->m_bSelfPhaseEnd = true;
  return true;
}

}  // namespace

void MsgProcess_WaitRes::Process() {
  BeginShow();
  const Ref<Hero> hero = Logic().GetCurHero();
  if (TakeAnswer(Message().phase_end_res->errorCode) && hero) {
    hero->OnPhaseEnd();
    hero->OnActionEnd();
  }
  // After a refusal, a player without cards gets the skills; otherwise no hand would show.
  const bool has_cards = Logic().GetScrollCount() > 0;
  Logic().ShowOperation(has_cards, !has_cards && !Logic().m_bSelfPhaseEnd);
  Finish();
}

void MsgProcess_UseSkillRes::Process() {
  BeginShow();
  Logic().m_bUseSkillAlready = false;
  if (!TakeAnswer(Message().use_activeskill_res->errorCode)) {
    const bool has_cards = Logic().GetScrollCount() > 0;
    SkillOperationStatic::Instance()->Reset();
    if (!has_cards) SkillOperationStatic::Instance()->InitAll();
    Logic().ShowOperation(has_cards, !has_cards);
  }
  Finish();
}

void MsgProcess_UseScrollRes::Process() {
  BeginShow();
  Logic().HandleUseScrollRes(*Message().use_card_res);
  Finish();
}

void MsgProcess_ReplaceRes::Process() {
  BeginShow();
  m_Res = Message().change_sub_res;
  if (TakeAnswer(m_Res->errorCode)) SkillOperationStatic::Instance()->GotoState(ShowState::Hide);
  StartShow();
}

void MsgProcess_ReplaceRes::StartShow() {
  if (!Logic().GetHeroByIndex(m_Res->downHeroIndex)) return Finish();
  // A replacement that the server demands stays open until one is accepted, since it isn't asked for again.
  ReplaceInfoStatic& popup = *ReplaceInfoStatic::Instance();
  if (m_Res->errorCode == 0 || !popup.m_bDeadReplace) popup.GotoState(ShowState::Hide);
  CompleteShow();
}

void MsgProcess_ReplaceRes::CompleteShow() {
  if (IsShowing()) Finish();
}

MEMBERS(MsgProcess_WaitRes, Presenter)
MEMBERS(MsgProcess_UseSkillRes, Presenter)
MEMBERS(MsgProcess_UseScrollRes, Presenter)
MEMBERS(MsgProcess_ReplaceRes, Presenter, m_Res, StartShow, CompleteShow)
