/*
 * Plays the shows of a card used, a trap set off and a card discarded. Each has an opening that
 * shows the card and ends in Finish(eFinishType::Start), and a part for the actions that begins in
 * StartActions. Between the two, control passes through awaited steps, which an animation, a timer
 * or the presenter itself completes. The record taken from the message in StartGroup is kept in
 * m_Ntf, and the later steps and the getters read it from there. The getters answer with empty
 * values when the action or the card row is missing.
 */
#include "battle/logic/presenters/scroll_presenters.h"

#include "battle/logic/action.h"
#include "battle/logic/battle_hooks.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/logic/trap_static.h"
#include "battle/scene/fighters/action_states.h"
#include "battle/scene/fighters/hero.h"
#include "battle/screen/cards/show_cards.h"
#include "battle/screen/displays/battle_effects.h"
#include "battle/screen/displays/mana_info_static.h"
#include "battle/screen/hand/scroll_operation_static.h"
#include "battle/screen/menus/battle_controls.h"
#include "battle/screen/menus/level_panels.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "net/protocol/packet.h"
#include "tables/scrolls.h"

namespace {

constexpr uint32_t kHiddenCard = 1000;  // the enemy plays it face down
// Both times run on timers: no animation reports the end of a hidden card or of the replay's
// pause.
constexpr float kHiddenCardSeconds = 1.5f, kReplayCardSeconds = 1;

// The result may be null, so callers test it before use.
ScrollState* ScrollStateOf(const Ref<Hero>& hero) { return hero ? hero->GetState<ScrollState>() : nullptr; }

// Fills in what depends on the card alone. Side, targets and hit flags are left to the caller,
// which must also have checked that the row exists.
UseScrollParam ParamOfCard(const ScrollStaticData& card, size_t actionCount) {
  UseScrollParam param;
  param.m_uiActionCount = uint32_t(actionCount);
  param.m_uiScrollId = card.m_uiID;
  param.m_strScrollName = card.m_strName;
  param.m_strUseVFXName = card.m_strUseVFXName;
  param.m_strVFXName = card.m_strVFXName;
  param.m_eColor = card.m_eColor;
  param.m_eEffectType = card.m_eEffectType;
  param.m_eComboType = card.m_eComboType;
  return param;
}

List<Ref<Hero>> OneOrNone(Ref<Hero> hero) { return hero ? List<Ref<Hero>>{hero} : List<Ref<Hero>>{}; }

}  // namespace

// The row and the hero may both be null here. The later steps test for that, so the card can still
// be shown.
void MsgProcess_UseScrollNtf::StartGroup() {
  m_Ntf = Message().use_card_ntf;
  m_CurHero = Logic().GetCurHero();
  m_ScrollData = CardRow(m_Ntf->cardId);
  m_bComplete = false;
  BattleHooks::BeginUseScroll(m_Ntf->cardId);
  ++Logic().m_uiPhaseUseScrollCount;

  // The opening has three forms. An enemy's card is shown first, an own card in a live battle goes
  // straight to the used step, and an own card in a replay is displayed for kReplayCardSeconds
  // before that step.
  if (!Logic().IsFriendTeam(m_Ntf->team)) return StartShowCard();
  if (!BattleHooks::IsReplay()) {
    if (m_ScrollData) AutoBattleStatic::Instance()->Announce(m_ScrollData->m_strDisplayName);
    return StartUsedCard();
  }
  ShowEnemyUseScrollStatic::Instance()->ShowInReplay();
  Invoke(&MsgProcess_UseScrollNtf::StartUsedCard, kReplayCardSeconds);
}

void MsgProcess_UseScrollNtf::StartShowCard() {
  Logic().m_Enemy.AddScrollCount(-1);
  // Set before the card is displayed, so that its report finds the step open.
  Await(Step::ShowCard);
  // A card with id 1000 ends by timer after 1.5 seconds. Another card waits for
  // UseScroll_CompleteShowCard.
  if (m_Ntf->cardId == kHiddenCard) return ShowCard(kHiddenCardSeconds);
  ShowEnemyUseScrollStatic::Instance()->BeginShow();
}

void MsgProcess_UseScrollNtf::ShowCard(float fTime) { Invoke(&MsgProcess_UseScrollNtf::CompleteShowCard, fTime); }

void MsgProcess_UseScrollNtf::CompleteShowCard() {
  if (Arrived(Step::ShowCard)) StartConsume();
}

// Doesn't wait for the hand: the step is opened and completed within this call. When the animation
// reports through UseScroll_CompleteUsedCard later, Arrived is false and StartConsume isn't run
// twice.
void MsgProcess_UseScrollNtf::StartUsedCard() {
  if (BattleHooks::IsReplay()) ShowEnemyUseScrollStatic::Instance()->Show(false);
  Await(Step::UsedCard);
  ScrollOperationStatic::Instance()->Used();
  CompleteUsedCard();
}

void MsgProcess_UseScrollNtf::CompleteUsedCard() {
  if (Arrived(Step::UsedCard)) StartConsume();
}

// The own side has paid when the message arrived.
void MsgProcess_UseScrollNtf::StartConsume() {
  // A card that costs 0 leaves the mana display alone.
  if (!Logic().IsFriendTeam(m_Ntf->team) && m_Ntf->manaCost != 0)
    ManaInfoStatic::Instance()->Consume(false, m_Ntf->manaCost);
  CompleteConsume();
}

void MsgProcess_UseScrollNtf::CompleteConsume() { Finish(eFinishType::Start); }

void MsgProcess_UseScrollNtf::StartActions() { StartUseScroll(); }

void MsgProcess_UseScrollNtf::StartUseScroll() {
  if (!m_CurHero) return;
  // A hero who is dead, not in front or without a ScrollState gets no animation, so nobody would
  // report the end of the actions; they are completed at once.
  if (!m_ScrollData || !ScrollStateOf(m_CurHero) || !m_CurHero->IsFrontHero() || m_CurHero->IsDead())
    return CompleteAll();
  m_CurHero->GotoState(eHeroStateType::Scroll);
}

void MsgProcess_UseScrollNtf::CompleteAttrChange(uint32_t uiActionIndex, bool bFakeHit, int32_t iHitAnimatorIndex,
                                                 const std::string& strHitVFXName) {
  const Ref<Action> action = GetAction(uiActionIndex);
  // Asks Awaits and not Arrived, because an action step takes several hits and must stay open
  // until CompleteAll.
  if (Awaits(Step::Action) && m_ScrollData && action)
    ApplyAction(*action, {.fake = bFakeHit, .animator_index = iHitAnimatorIndex, .effect = strHitVFXName});
}

void MsgProcess_UseScrollNtf::CompleteAll() {
  // The |= keeps a flag that is already set when a late call finds the step closed.
  m_bComplete |= Awaits(Step::Action);
  CompleteActions();
}

void MsgProcess_UseScrollNtf::EndGroup() {
  if (ScrollState* state = ScrollStateOf(m_CurHero)) state->BattleCameraRecover();
  // Worked out before m_Ntf is replaced: without a hero the side comes from the record that opened
  // the group.
  const bool bFriend = m_CurHero ? m_CurHero->IsFriend() : Logic().IsFriendTeam(m_Ntf->team);
  // The closing message carries its own record, and currentMp is read from that one.
  m_Ntf = Message().use_card_ntf;
  ManaInfoStatic::Instance()->Change(bFriend, m_Ntf->currentMp, ManaInfoStatic::kOther);
  // The two flags are opposites: with 2 cards left the call is (true, false), with none it is
  // (false, true).
  if (bFriend) Logic().ShowOperation(Logic().GetScrollCount() > 0, Logic().GetScrollCount() == 0);
  if (m_CurHero && !m_CurHero->IsFreeze() && !m_CurHero->IsDead()) m_CurHero->OnScrollEnd();
  Finish(eFinishType::End);
}

// Gathers what the hero's state needs to play one action. Without the action or the card row the
// result is a default param.
UseScrollParam MsgProcess_UseScrollNtf::GetParam(uint32_t uiActionIndex) const {
  const Ref<Action> action = GetAction(uiActionIndex);
  if (!action || !m_ScrollData) return {};
  UseScrollParam param = ParamOfCard(*m_ScrollData, m_ListAction.size());
  param.m_eActionTargetType = m_ScrollData->m_eActionTargetType;
  param.m_bFriend = Logic().IsFriendTeam(m_Ntf->team);
  param.m_ListActionTarget = GetTarget(uiActionIndex);
  // One change is enough to set a flag: if the second of three is critical, the whole action
  // counts as critical.
  for (const CachedChange& cached : action->m_listAC) {
    param.m_bCritical |= cached.change->isCritical;
    param.m_bEndurance |= cached.change->isEndurance;
  }
  return param;
}

// The card's target type decides. Self gives the hero who plays it, a type that hits one gives the
// hero found by TargetIndex from the action and the message, and other types go to GroupTargets.
// Without a current hero the side passed there is the enemy's.
List<Ref<Hero>> MsgProcess_UseScrollNtf::GetTarget(uint32_t uiActionIndex) const {
  const Ref<Action> action = GetAction(uiActionIndex);
  if (!action || !m_ScrollData) return {};
  const eActionTargetType type = m_ScrollData->m_eActionTargetType;
  if (type == eActionTargetType::Self) return OneOrNone(m_CurHero);
  if (HitsOne(type)) return OneOrNone(Logic().GetHeroByIndex(TargetIndex(*action, m_Ntf->target)));
  return GroupTargets(type, m_CurHero && m_CurHero->IsFriend(), *action);
}

// Returns 0 until a first message has set m_Ntf, as does the mana cost below.
uint32_t MsgProcess_UseScrollNtf::GetScrollId() const { return m_Ntf ? m_Ntf->cardId : 0; }
uint32_t MsgProcess_UseScrollNtf::GetScrollManaCost() const { return m_Ntf ? m_Ntf->manaCost : 0; }
std::string MsgProcess_UseScrollNtf::GetScrollName() const { return m_ScrollData ? m_ScrollData->m_strName : ""; }

// The report has no action index, so it goes to the ScrollState, which holds the current one in
// m_uiActionIndex.
void MsgProcess_UseScrollNtf::OnEffectHit(bool bFakeHit, int32_t iHitAnimatorIndex, const std::string& strHitVFXName) {
  if (Awaits(Step::Action) && ScrollStateOf(m_CurHero))
    ScrollStateOf(m_CurHero)->HitTarget(bFakeHit, iHitAnimatorIndex, strHitVFXName);
}

void MsgProcess_UseScrollNtf::OnEffectEnd() {
  if (Awaits(Step::Action) && ScrollStateOf(m_CurHero)) ScrollStateOf(m_CurHero)->CheckComplete();
}

List<Ref<Hero>> MsgProcess_UseScrollNtf::GetEffectTargets() const {
  // Falls back to the first action when the hero has no ScrollState.
  return GetTarget(ScrollStateOf(m_CurHero) ? ScrollStateOf(m_CurHero)->m_uiActionIndex : 0);
}

void MsgProcess_TriggerTrapNtf::StartGroup() {
  m_Ntf = Message().trap_triggered_notify;
  // May be null; that only keeps the BeginTriggerTrap hook from being called.
  m_TriggerHero = Logic().GetHeroByIndex(m_Ntf->triggerIndex);
  StartShowCard();
}

void MsgProcess_TriggerTrapNtf::StartShowCard() {
  BattleHintStatic::Instance()->Show(LanguageText("TriggerTrap", Logic().GetHeroNameByIndex(m_Ntf->triggerIndex)));
  const Ref<Trap> trap = TrapStatic::Instance()->GetTrapByIndex(m_Ntf->uniqueId);
  if (!trap) return;
  if (m_TriggerHero) BattleHooks::BeginTriggerTrap(m_Ntf->trapId);
  Await(Step::ShowCard);
  // An enemy trap is only shown. An own trap is shown on its own display and also counted for the
  // win request.
  if (!trap->m_bFriend) return ShowEnemyTrapStatic::Instance()->Show(m_Ntf->trapId);
  ShowFriendTrapStatic::Instance()->Show(m_Ntf->trapId);
  WinRequestStatic::Instance()->AddEnemyTrapTrigger();
}

void MsgProcess_TriggerTrapNtf::CompleteShowCard() {
  if (Arrived(Step::ShowCard)) Finish(eFinishType::Start);
}

void MsgProcess_TriggerTrapNtf::StartActions() { StartTriggerTrap(); }
void MsgProcess_TriggerTrapNtf::StartTriggerTrap() {
  TrapStatic::Instance()->TriggerTrap(m_Ntf->uniqueId, m_Ntf->trapId);
}

void MsgProcess_TriggerTrapNtf::CompleteAttrChange(uint32_t uiActionIndex, int32_t iHitAnimatorIndex) {
  const Ref<Action> action = GetAction(uiActionIndex);
  // The step stays open after a hit; CompleteAll is what ends it.
  if (Awaits(Step::Action) && action) ApplyAction(*action, {.animator_index = iHitAnimatorIndex});
}

// Takes the trap off the field before the actions are completed, so what follows no longer finds
// it.
void MsgProcess_TriggerTrapNtf::CompleteAll() {
  if (!Awaits(Step::Action)) return;
  if (!RemoveTrap()) return DebugOutput::LogError("MsgProcess_TriggerTrapNtf CompleteAll null == trap");
  CompleteActions();
}

// Shared by the normal end and by Settle. Returns false when no trap has this index.
bool MsgProcess_TriggerTrapNtf::RemoveTrap() {
  TrapStatic& traps = *TrapStatic::Instance();
  const Ref<Trap> trap = traps.GetTrapByIndex(m_Ntf->uniqueId);
  if (!trap) return false;
  // The trap count is read before HideTrap runs, and the units are updated last, once the trap is
  // hidden.
  traps.HideTrap_Show(trap->m_uiIndex, traps.GetTrapCount(trap->m_bFriend));
  traps.HideTrap(trap->m_uiIndex);
  traps.UpdateAllTrapUnit();
  return true;
}

// Asked before the base class settles, while m_awaited still tells whether the trap is waiting to
// be removed. A show stopped in its actions thus leaves no trap behind.
void MsgProcess_TriggerTrapNtf::Settle() {
  if (Awaits(Step::Action)) RemoveTrap();
  GroupPresenter::Settle();
}

UseScrollParam MsgProcess_TriggerTrapNtf::GetParam(uint32_t uiActionIndex) const {
  const RowRef<ScrollStaticData> card = CardRow(GetScrollId());
  if (!GetAction(uiActionIndex) || !card) return {};
  UseScrollParam param = ParamOfCard(*card, m_ListAction.size());
  // Side, target type and targets are filled in only while the trap is on the field. The target
  // type is the card's separate one for traps, not the one used when it is played.
  if (const Ref<Trap> trap = TrapStatic::Instance()->GetTrapByIndex(m_Ntf->uniqueId)) {
    param.m_bFriend = trap->m_bFriend;
    param.m_eActionTargetType = card->m_eTrapActionTargetType;
    param.m_ListActionTarget = GetTarget(uiActionIndex);
  }
  return param;
}

List<Ref<Hero>> MsgProcess_TriggerTrapNtf::GetTarget(uint32_t uiActionIndex) const {
  const Ref<Action> action = GetAction(uiActionIndex);
  if (!action || !CardRow(GetScrollId())) return {};
  // Uses the action's own target without falling back to the message.
  return OneOrNone(Logic().GetHeroByIndex(action->m_uiTargetIndex));
}

uint32_t MsgProcess_TriggerTrapNtf::GetScrollId() const { return m_Ntf ? m_Ntf->trapId : 0; }

// A trap has no fighter's state to hold an index, so effects report to action 0 and the fake flag
// and effect name are dropped.
void MsgProcess_TriggerTrapNtf::OnEffectHit(bool, int32_t iHitAnimatorIndex, const std::string&) {
  CompleteAttrChange(0, iHitAnimatorIndex);
}
void MsgProcess_TriggerTrapNtf::OnEffectEnd() { CompleteAll(); }
List<Ref<Hero>> MsgProcess_TriggerTrapNtf::GetEffectTargets() const { return GetTarget(0); }

void MsgProcess_DiscardScrollNtf::StartGroup() {
  m_Ntf = Message().discard_notify;
  // Paired with ScrollMsgShowEnd in Finish below.
  Logic().ScrollMsgShowStart();
  Logic().ShowOperation(true, false);
  // An own card leaves the hand by animation, so the group waits for it. For the enemy only the
  // count falls by one, and the opening ends at once.
  if (Logic().IsFriendTeam(m_Ntf->team)) return StartDiscard();
  Logic().m_Enemy.AddScrollCount(-1);
  Finish(eFinishType::Start);
}

void MsgProcess_DiscardScrollNtf::StartDiscard() {
  Await(Step::Show);
  // The position is looked up while the card is still in the hand's list; RemoveFromHand comes
  // only when the animation has ended.
  ScrollOperationStatic::Instance()->DiscardScroll(Logic().GetRemoveScrollCardIndex(m_Ntf->disbandId));
}

void MsgProcess_DiscardScrollNtf::CompleteDiscard() {
  if (!Arrived(Step::Show)) return;
  RemoveFromHand();
  Finish(eFinishType::Start);
}

// The hand is set up again last, from the list that no longer holds the card.
void MsgProcess_DiscardScrollNtf::RemoveFromHand() {
  Logic().RemoveScroll(m_Ntf->disbandId);
  Logic().ShowOwnScrollCount();
  ScrollOperationStatic::Instance()->InitAll();
}

// The discarded card is displayed first; its attribute changes run as a routine once that display
// has reported.
void MsgProcess_DiscardScrollNtf::StartActions() {
  Await(Step::ShowCard);
  ShowEnemyDiscardScrollStatic::Instance()->BeginShow();
}

void MsgProcess_DiscardScrollNtf::CompleteShowCard() {
  if (Arrived(Step::ShowCard)) CompleteAllAttrChange();
}

void MsgProcess_DiscardScrollNtf::CompleteAllAttrChange() {
  Await(Step::Action);
  StartRoutine(AttrChange());
}

// If the show is stopped during the hand's animation, the card is still in the model and is
// removed here. In a later step it has already gone, and the check keeps it from being removed
// twice.
void MsgProcess_DiscardScrollNtf::Settle() {
  if (Awaits(Step::Show)) RemoveFromHand();
  GroupPresenter::Settle();
}

void MsgProcess_DiscardScrollNtf::Finish(eFinishType finishType) {
  Logic().ScrollMsgShowEnd();
  GroupPresenter::Finish(finishType);
}

// This is the id of the card shown; the hand is searched by disbandId instead.
uint32_t MsgProcess_DiscardScrollNtf::GetScrollId() const { return m_Ntf ? m_Ntf->scorllId : 0; }

MEMBERS(MsgProcess_UseScrollNtf, GroupPresenter, m_Ntf, m_bComplete, StartShowCard, ShowCard, CompleteShowCard,
        StartUsedCard, CompleteUsedCard, StartConsume, CompleteConsume, StartUseScroll, CompleteAttrChange, CompleteAll,
        GetScrollId, GetScrollManaCost, GetScrollName, GetParam, GetTarget)
MEMBERS(MsgProcess_TriggerTrapNtf, GroupPresenter, m_Ntf, StartShowCard, CompleteShowCard, StartTriggerTrap,
        CompleteAttrChange, CompleteAll, GetScrollId, GetParam, GetTarget)
MEMBERS(MsgProcess_DiscardScrollNtf, GroupPresenter, m_Ntf, StartDiscard, CompleteDiscard, CompleteShowCard,
        CompleteAllAttrChange, GetScrollId)
