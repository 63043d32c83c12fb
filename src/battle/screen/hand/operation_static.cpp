/*
 * Keeps the acting hero's panel in step with the battle logic, forwards its buttons to that logic,
 * and shows refusals and hints. Nothing here tells the panel of a change: Update asks the logic
 * and both hands anew in each frame and passes the outcome on to LevelAutoHintStatic. Refusals
 * come the other way, pushed through OperationErrorStatic::Show, and go away on a timer. The hands
 * and the hint object are reached through their instances without a null check, so they must be
 * registered before the first Update.
 */
#include "battle/screen/hand/operation_static.h"

#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "battle/logic/battle_hooks.h"
#include "battle/screen/battle_view.h"
#include "battle/screen/cards/show_fighters.h"
#include "battle/screen/cards/skill_descriptions.h"
#include "battle/screen/hand/scroll_operation_static.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "engine/world.h"
#include "foundation/device_info.h"

namespace {

constexpr float kPanelLift = 20;
constexpr float kErrorSeconds = 1;  // however fast the battle runs
constexpr uint32_t kLevelTeachingSwitch = 504, kLevelTeachingWait = 506;

using ErrorMark = Live<Object> OperationErrorStatic::*;
// Pairs each error with the member that holds its mark, so that Show can switch all of them in one
// loop. A new mark needs a row here, or Show never turns it on or off.
constexpr std::pair<eOperationErrorType, ErrorMark> kErrorMarks[] = {
    {eOperationErrorType::NoScrollCard, &OperationErrorStatic::m_NoScrollCard},
    {eOperationErrorType::Lock, &OperationErrorStatic::m_Lock},
    {eOperationErrorType::NoMana, &OperationErrorStatic::m_NoMana},
    {eOperationErrorType::Freeze, &OperationErrorStatic::m_Freeze},
    {eOperationErrorType::Silent, &OperationErrorStatic::m_Silent},
    {eOperationErrorType::CD, &OperationErrorStatic::m_CD},
    {eOperationErrorType::Confine, &OperationErrorStatic::m_Confine},
    {eOperationErrorType::Taunt, &OperationErrorStatic::m_Taunt},
    {eOperationErrorType::Invisible, &OperationErrorStatic::m_Invisible},
    {eOperationErrorType::PassiveSkill, &OperationErrorStatic::m_PassiveSkill},
    {eOperationErrorType::SameTrap, &OperationErrorStatic::m_SameTrap},
    {eOperationErrorType::MaxTrap, &OperationErrorStatic::m_MaxTrap},
    {eOperationErrorType::NoBackHero, &OperationErrorStatic::m_NoBackHero},
};

bool HasCleared(uint32_t level) { return HeroUnlockHelper::IsLevelComplete(Player().LevelUnlockInfo, level); }

}  // namespace

void OperationStatic::Awake() {
  SetInstance(this, false);
  ShowInvalidRT(false, false);
  AdapterIPhoneX();
}

void OperationStatic::Update() { UpdateActionContainer(); }

// Exactly one of the two looks is switched on, even while bShow is false, so the zone never
// appears with both or neither.
void OperationStatic::ShowInvalidRT(bool bShow, bool bSelected) {
  SetShown(m_Invalid, bShow);
  SetShown(m_InvalidSelect, bSelected);
  SetShown(m_InvalidUnSelect, !bSelected);
}

void OperationStatic::AdapterIPhoneX() {
  bool adapted = DeviceInfoGetter::Instance()->isIphoneX();
  SetShown(m_OperationMask, !adapted);
  // The lift is added to the present position, so a second call would raise the panel by another
  // 20. Awake makes the one call that is needed.
  if (!adapted) m_OperationRtf->SetAnchoredPosition(m_OperationRtf->AnchoredPosition() + Vector2{0, kPanelLift});
}

void OperationStatic::InitHeadIcon() {
  if (Ref<Hero> hero = view::CurHero()) SetPicture(m_HeadIcon, view::SmallIcon(*hero));
}

// Refreshes the passive skill's slot too, so a change of hero needs this one call for both.
void OperationStatic::InitTriggerSkill() {
  if (Ref<Hero> hero = view::CurHero(); hero && m_TriggerSkill) m_TriggerSkill->Init(hero);
  UpdatePassSkill();
}

void OperationStatic::UpdatePassSkill() {
  if (Ref<Hero> hero = view::CurHero(); hero && m_PasssSkill) m_PasssSkill->Init(hero);
}

// UpdateActionContainer dereferences view::CurHero() without a check when this is true, so the
// test for an own current hero has to stay part of it.
bool OperationStatic::MayAct() {
  return !BattleHooks::IsReplay() && view::OwnCurHero() && view::IsIdle() && !view::Logic().m_bSelfPhaseEnd &&
         !view::IsOver();
}

void OperationStatic::UpdateActionContainer() {
  bool may_act = MayAct();
  if (may_act) {
    // Refreshed only while the hero may act; at other times both marks keep their last state.
    SetShown(m_Frozen, view::CurHero()->IsFreeze());
    SetShown(m_Silence, view::CurHero()->IsSilence());
  }
  SetShown(m_OperationContainer, may_act);

  bool scrolls = ScrollOperationStatic::Instance()->GetState() == ShowState::Show;
  // The scroll hand wins if both report Show, so at most one look of the switch button is on. Each
  // look offers the other hand: while scrolls are open, the button leads to the skills.
  bool skills = !scrolls && SkillOperationStatic::Instance()->GetState() == ShowState::Show;
  SetShown(m_ShowSkillContainerRT, scrolls);
  SetShown(m_ShowScrollContainerRT, skills);
  if (!scrolls && !skills) return;
  LevelAutoHintStatic& hints = *LevelAutoHintStatic::Instance();
  // While a card is dragged, the cancel zone lies over the panel and would leave half of a hint to be seen.
  bool idle = view::IsIdle() && !(m_Invalid && m_Invalid->IsActiveSelf()),
       any_scroll = idle && view::Logic().AnyScrollAvailable();
  if (scrolls) return hints.ShowSwitchSkill(idle && !any_scroll);
  // The two hints exclude each other. With a playable scroll the player is sent to the scroll
  // hand; the mana hint needs both hands to be without a move. While the battle isn't idle,
  // any_scroll is false as well, so both go off.
  hints.ShowNoMana(idle && !any_scroll && !view::Logic().AnySkillAvailable());
  hints.ShowSwitchScroll(any_scroll);
}

// Changes hands without a click. A hero who can't be controlled gets the scroll hand, which lies
// lowered then. Otherwise the skills open once the last scroll is gone, but not while a scroll is
// still being played or shown. In all other cases the player's own choice of hand stays.
void OperationStatic::UpdateScrollAndSkillState() {
  BattleLogicStatic& logic = view::Logic();
  if (!logic.IsCurHeroControllable())
    logic.ShowOperation(true, false, ScrollClickState::None);
  else if (view::IsIdle() && !logic.m_bUseScrollAlready && logic.GetScrollCount() == 0)
    logic.ShowOperation(false, true, ScrollClickState::None);
}

void OperationStatic::OnWaitClick() { view::Logic().UseAction_Wait(); }

void OperationStatic::OnReplaceClick() { view::Logic().UseAction_Replace(); }

void OperationStatic::OnSwitchClick() {
  if (!view::OwnCurHero() || !view::IsIdle()) return;
  ShowHeroSkillStatic::Instance()->Hide();
  // ClickHide and ClickShow make the scroll cards fly to or from the button; the automatic change
  // above passes None and skips the flight.
  if (SkillOperationStatic::Instance()->GetState() != ShowState::Show)
    view::Logic().ShowOperation(false, true, ScrollClickState::ClickHide);
  else if (view::Logic().GetScrollCount() > 0)
    view::Logic().ShowOperation(true, false, ScrollClickState::ClickShow);
  else
    OperationErrorStatic::Instance()->Show(eOperationErrorType::NoScrollCard);
  // Reached also when the switch was refused for want of scrolls, but not when the click was
  // ignored at the top.
  BattleTutorialHooks::OnSwitchPressed();
}

MEMBERS(OperationStatic, Component, m_Invalid, m_InvalidUnSelect, m_InvalidSelect, m_OperationContainer, m_HeadIcon,
        m_Frozen, m_Silence, m_ShowSkillContainerRT, m_ShowScrollContainerRT, m_Wait, m_TriggerSkill, m_PasssSkill,
        m_OperationRtf, m_OperationMask, MayAct, ShowInvalidRT, AdapterIPhoneX, InitHeadIcon, InitTriggerSkill,
        UpdatePassSkill, UpdateActionContainer, UpdateScrollAndSkillState, OnWaitClick, OnReplaceClick, OnSwitchClick)

void OperationErrorStatic::Awake() {
  SetInstance(this, false);
  HideContainer();
}

// Runs through the whole table, so the mark of an earlier refusal goes off in the same pass:
// Show(Silent) after Show(NoMana) hides m_NoMana and lights m_Silent. An error without a row
// clears all marks and doesn't open the container.
void OperationErrorStatic::Show(eOperationErrorType errorType) {
  for (auto [error, mark] : kErrorMarks) {
    SetShown(this->*mark, error == errorType);
    if (error == errorType) ShowContainer();
  }
}

void OperationErrorStatic::ShowContainer() {
  SetShown(m_Container, true);
  // Without this the timer of an earlier refusal would close the new one too soon. With refusals
  // at 0 and 0.8 seconds, the container closes at 1.8 and not at 1.
  CancelInvoke(&OperationErrorStatic::HideContainer);
  // The delay runs in game time, so it is stretched by the time scale: at double speed, 2 game
  // seconds make 1 real second.
  Invoke(&OperationErrorStatic::HideContainer, kErrorSeconds * World::Current().clock.time_scale);
}

void OperationErrorStatic::HideContainer() { SetShown(m_Container, false); }

// Works because NoError has no row in kErrorMarks. The container itself is left to its timer.
void OperationErrorStatic::HideAll() { Show(eOperationErrorType::NoError); }

MEMBERS(OperationErrorStatic, Component, m_Container, m_NoScrollCard, m_Lock, m_NoMana, m_Freeze, m_Silent, m_CD,
        m_Confine, m_Taunt, m_Invisible, m_PassiveSkill, m_NoBackHero, m_SameTrap, m_MaxTrap, Show, ShowContainer,
        HideContainer, HideAll)

void LevelAutoHintStatic::Awake() { SetInstance(this, false); }

void LevelAutoHintStatic::ShowSwitchSkill(bool bShow) {
  // Progress is looked up on each call, and only the wording that it selects is switched.
  SetShown(HasCleared(kLevelTeachingSwitch) ? m_SwitchSkillCommon : m_SwitchSkillInTutorial, bShow);
}

void LevelAutoHintStatic::ShowSwitchScroll(bool bShow) { SetShown(m_SwitchScrollCommon, bShow); }

void LevelAutoHintStatic::ShowNoMana(bool bShow) {
  SetShown(HasCleared(kLevelTeachingWait) ? m_NoManaCommon : m_NoManaInTutorial, bShow);
}

MEMBERS(LevelAutoHintStatic, Component, m_SwitchSkillInTutorial, m_SwitchSkillCommon, m_SwitchScrollCommon,
        m_NoManaInTutorial, m_NoManaCommon, ShowSwitchSkill, ShowSwitchScroll, ShowNoMana)
