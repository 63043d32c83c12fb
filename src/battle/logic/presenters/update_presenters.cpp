/*
 * Carries out changes that arrive as messages of their own: cards gained or altered, mana and hit
 * points restored, skills added or replaced. The presenters pass the new values to the battle
 * logic, the mana display or the hero and finish in the same call, with two exceptions. A gained
 * card waits in Step::Show for CompleteAcquire, and a heal on a front hero delays Finish by
 * kHealSeconds. The static Apply methods make the bare change without a show, which lets
 * ReconnectMgr use them as well.
 */
#include "battle/logic/presenters/update_presenters.h"

#include "battle/logic/battle_hooks.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/scene/fighters/hero.h"
#include "battle/screen/displays/mana_info_static.h"
#include "battle/screen/hand/scroll_operation_static.h"
#include "boot/audio/audio_helper.h"
#include "net/protocol/packet.h"

namespace {

constexpr float kHealSeconds = 0.75f;

}  // namespace

void MsgProcess_GetScrollNtf::Process() {
  BeginShow();
  m_Ntf = Message().get_card_notify;
  // Finish makes the matching ScrollMsgShowEnd call, so every way out of this presenter has to go
  // through its own Finish.
  Logic().ScrollMsgShowStart();
  Logic().ShowOperation(true, false);
  // Has to be read before HandleGetScroll, which may change it. If the count goes from 3 to 4 and
  // the maximum is above 3, the new card is animated; if it stays at 3, the presenter finishes at
  // once.
  const uint32_t before = Logic().GetScrollCount();
  Logic().HandleGetScroll(*m_Ntf);
  const bool has_place = before < BattleDefine::cMaxScrollCount;
  Logic().GetScrollCount() > before&& has_place ? StartAcquire() : Finish();
}

void MsgProcess_GetScrollNtf::StartAcquire() {
  Log("StartAcquire");
  Await(Step::Show);
  // The new card is taken to be the last one in the hand: with 4 cards its index is 3.
  ScrollOperationStatic::Instance()->GetScroll(Logic().GetScrollCount() - 1, m_Ntf->isTurnStart);
}

void MsgProcess_GetScrollNtf::CompleteAcquire() {
  if (!Arrived(Step::Show)) return;
  Log("CompleteAcquire");
  ScrollOperationStatic::Instance()->InitAll();
  Finish();
}

// The card show is closed before the base class finishes, so it is no longer open when the
// presenter ends.
void MsgProcess_GetScrollNtf::Finish() {
  Logic().ScrollMsgShowEnd();
  Presenter::Finish();
}

void MsgProcess_UpdateScrollInfoNtf::Process() {
  BeginShow();
  Logic().HandleUpdateScrollInfoNtf(*Message().up_card_info_notify);
  ScrollOperationStatic::Instance()->InitAll();
  Finish();
}

void MsgProcess_UpdateCardNumNtf::Process() {
  BeginShow();
  Logic().HandleUpdateCardNum(*Message().card_pool_number_ntf);
  Finish();
}

void MsgProcess_RecoverManaNtf::Process() {
  BeginShow();
  const Protocol::RecoverMpNotify& ntf = *Message().recover_mp_notify;
  const bool bFriend = Logic().IsFriendTeam(ntf.team);
  ManaInfoStatic& mana = *ManaInfoStatic::Instance();
  // The direction of the change comes from comparing the displayed mana with the new value, so
  // this must run before mana.Change overwrites the old one. Going from 3 to 5 with a chMp of 2
  // passes 2 to the hook, and going from 5 to 3 passes -2.
  if (ntf.reason == Protocol::Other)
    BattleHooks::RecoverMana(ntf.team, int32_t(mana.Current(bFriend) < ntf.currentMp ? ntf.chMp : 0 - ntf.chMp));
  if (bFriend) AudioHelper::Instance()->PlayBattleRecoverMana();
  mana.Change(bFriend, ntf.currentMp, int32_t(ntf.reason));
  Finish();
}

void MsgProcess_RecoverHpNtf::Process() {
  BeginShow();
  // The message is recast as a Heal change, which GetCurAttrChange then exposes, since
  // CommonAttrChange_Complete is passed nothing. Here chvalue is the amount and value the new
  // total: healing 30 from 70 gives 30 and 100.
  m_CurAttrChange = {New<Protocol::AttributeChange>(), Logic().TakeHealNumber()};
  const Protocol::RecoverHpNotify& ntf = *Message().recover_hp_notify;
  Protocol::AttributeChange& heal = *m_CurAttrChange.change;
  heal.type = Protocol::Heal;
  heal.index = ntf.index;
  heal.chvalue = int32_t(ntf.chHp);
  heal.value = int32_t(ntf.currentHp);
  CompleteAttrChange();
}

// A front hero's heal is displayed, and Finish waits for it. A hero who isn't in front has his hit
// points set to the new total without any wait, and an index without a hero just finishes.
void MsgProcess_RecoverHpNtf::CompleteAttrChange() {
  const Ref<Hero> hero = Logic().GetHeroByIndex(m_CurAttrChange.change->index);
  if (hero && hero->IsFrontHero()) {
    Logic().CommonAttrChange_Complete();
    return Invoke(&Presenter::Finish, kHealSeconds);
  }
  if (hero) hero->SetHp(uint32_t(m_CurAttrChange.change->value));
  Finish();
}

CachedChange* MsgProcess_RecoverHpNtf::GetCurAttrChange() { return &m_CurAttrChange; }

void MsgProcess_UpdatePassNtf::Process() {
  BeginShow();
  Apply(*Message().add_passive_skill_ntf);
  Finish();
}

// Runs during a reconnect too, so it must not rely on a current message or a started show. An
// index without a hero is ignored.
void MsgProcess_UpdatePassNtf::Apply(const Protocol::AddPassiveSkllNtf& ntf) {
  if (const Ref<Hero> hero = Logic().GetHeroByIndex(uint32_t(ntf.hero_index)))
    hero->UpdatePassSkill(uint32_t(ntf.skill_id), uint32_t(ntf.skill_lv));
}

void MsgProcess_ChangeSkillNtf::Process() {
  BeginShow();
  Apply(*Message().change_skill_ntf);
  Finish();
}

void MsgProcess_ChangeSkillNtf::Apply(const Protocol::ChangeSkillNtf& ntf) {
  if (const Ref<Hero> hero = Logic().GetHeroByIndex(uint32_t(ntf.hero_index)))
    hero->ReplaceSkill(uint32_t(ntf.skill_index), uint32_t(ntf.skill_id), uint32_t(ntf.skill_lv),
                       uint32_t(ntf.proficient_lv), ntf.skill_cd);
}

MEMBERS(MsgProcess_GetScrollNtf, Presenter, m_Ntf, StartAcquire, CompleteAcquire)
MEMBERS(MsgProcess_UpdateScrollInfoNtf, Presenter)
MEMBERS(MsgProcess_UpdateCardNumNtf, Presenter)
MEMBERS(MsgProcess_RecoverManaNtf, Presenter)
MEMBERS(MsgProcess_RecoverHpNtf, Presenter, CompleteAttrChange, GetCurAttrChange)
MEMBERS(MsgProcess_UpdatePassNtf, Presenter)
MEMBERS(MsgProcess_ChangeSkillNtf, Presenter)
