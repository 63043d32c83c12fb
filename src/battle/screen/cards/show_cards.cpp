/*
 * Shows a card or a skill for a moment while the battle runs. The timed panels read the card from
 * their presenter, restart the container and, a second later, hide it and tell the presenter to go
 * on. The card panels are handed a card id and leave the course of the show to a state machine.
 * The skill panel restarts its content and takes it away once the player may act. The concrete
 * panels register themselves as the instance in Awake and start hidden.
 */
#include "battle/screen/cards/show_cards.h"

#include "battle/logic/presenters/scroll_presenters.h"
#include "battle/screen/battle_view.h"
#include "battle/screen/cards/skill_descriptions.h"
#include "battle/screen/hand/operation_static.h"
#include "engine/canvas.h"
#include "engine/state_machine.h"
#include "tables/skills.h"
#include "ui/items/scroll_card_base.h"

namespace {

constexpr float kCardShowSeconds = 1;

}  // namespace

void TimedCardPanel::Awake() { Show(false); }

void TimedCardPanel::Show(bool bShow) { SetShown(m_Container, bShow); }

MEMBERS(TimedCardPanel, Component, m_Container, m_ScrollCardBase, Show)

void ShowEnemyUseScrollStatic::Awake() {
  SetInstance(this, false);
  TimedCardPanel::Awake();
}

void ShowEnemyUseScrollStatic::BeginShow() {
  // Must come before Invoke: it cancels pending calls, and after Invoke it would cancel the very
  // Complete that lets the presenter go on.
  ShowInReplay();
  Invoke(&ShowEnemyUseScrollStatic::Complete, kCardShowSeconds);
}

void ShowEnemyUseScrollStatic::ShowInReplay() {
  CancelInvoke();
  view::Restart(m_Container);
  MsgProcess_UseScrollNtf& presenter = *MsgProcess_UseScrollNtf::Instance();
  m_ScrollCardBase->Init(presenter.GetScrollId(), false, 0, {}, presenter.GetScrollManaCost(), false, false);
  m_ScrollCardBase->ShowMask(presenter.GetScrollId());
}

void ShowEnemyUseScrollStatic::Complete() {
  // Hidden before the presenter is told, so that a next card, should the presenter start one at
  // once, is not hidden again.
  Show(false);
  MsgProcess_UseScrollNtf::Instance()->CompleteShowCard();
}

MEMBERS(ShowEnemyUseScrollStatic, TimedCardPanel, BeginShow, ShowInReplay, Complete)

void ShowEnemyDiscardScrollStatic::Awake() {
  SetInstance(this, false);
  TimedCardPanel::Awake();
}

void ShowEnemyDiscardScrollStatic::BeginShow() {
  view::Restart(m_Container);
  m_ScrollCardBase->InitPlain(MsgProcess_DiscardScrollNtf::Instance()->GetScrollId());
  // Drops a Complete left over from an earlier card, which would cut this one short.
  CancelInvoke();
  Invoke(&ShowEnemyDiscardScrollStatic::Complete, kCardShowSeconds);
}

void ShowEnemyDiscardScrollStatic::Complete() {
  Show(false);
  MsgProcess_DiscardScrollNtf::Instance()->CompleteShowCard();
}

MEMBERS(ShowEnemyDiscardScrollStatic, TimedCardPanel, BeginShow, Complete)

void CardPanel::Awake() { Hide(); }

void CardPanel::Show(uint32_t uiScrollId) {
  SetShown(m_ScrollCardBase, true);
  m_ScrollCardBase->InitPlain(uiScrollId);
  // Has to follow InitPlain, to override what the face did with its mask. With m_bMask set, the
  // face's own choice stands.
  if (!m_bMask) SetShown(m_ScrollCardBase->m_R3Mask, false);
  if (StateMachine* machine = Get<StateMachine>()) machine->SendEvent("Show");
}

void CardPanel::Hide() { SetShown(m_ScrollCardBase, false); }

MEMBERS(CardPanel, Component, m_ScrollCardBase, m_bMask, Show, Hide)

void ShowEnemyTrapStatic::Awake() {
  SetInstance(this, false);
  CardPanel::Awake();
}

void ShowFriendTrapStatic::Awake() {
  SetInstance(this, false);
  CardPanel::Awake();
}

void ShowSelfTrapStatic::Awake() {
  SetInstance(this, false);
  CardPanel::Awake();
}

void ShowEnvStatic::Awake() {
  SetInstance(this, false);
  CardPanel::Awake();
}

MEMBERS(ShowEnemyTrapStatic, CardPanel)
MEMBERS(ShowFriendTrapStatic, CardPanel)
MEMBERS(ShowSelfTrapStatic, CardPanel)
MEMBERS(ShowEnvStatic, CardPanel)

void ShowSkillCardStatic::Awake() {
  SetInstance(this, false);
  SetShown(m_ContentCG, false);
}

void ShowSkillCardStatic::Update() {
  // Looks at the content first, so that MayAct is asked only while there is something to hide.
  if (m_ContentCG->object()->IsActiveSelf() && OperationStatic::MayAct()) SetShown(m_ContentCG, false);
}

void ShowSkillCardStatic::Show(bool bFriend, eShowType showType, uint32_t uiSkillId) {
  // An unknown skill returns before anything is touched, so a card that is still showing stays.
  if (!m_SkillCardUseInfo || !SkillRow(uiSkillId)) return;
  view::Restart(m_ContentCG->object());
  SetShown(m_FriendMark, bFriend);
  SetShown(m_EnemyMark, !bFriend);
  const BattleSide& side = view::Logic().Side(bFriend);
  // A pet's id and level come from its side. For a hero, bFriend picks the mark alone and the
  // skill is filled for whoever acts now, so the call belongs within that hero's phase.
  if (showType == eShowType::Pet)
    m_SkillCardUseInfo->InitPet(bFriend, side.GetPetId(), side.GetPetLevel(), uiSkillId);
  else
    m_SkillCardUseInfo->InitHero(view::CurHero(), uiSkillId);
}

MEMBERS(ShowSkillCardStatic, Component, m_ContentCG, m_SkillCardUseInfo, m_FriendMark, m_EnemyMark, Show)
