// The tips of the tutorial battles, in their order. Their texts stand in TuitionInfo.
#include "battle/screen/displays/hero_action_order.h"
#include "battle/screen/displays/mana_info_static.h"
#include "battle/screen/hand/operation_static.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "battle/screen/menus/level_panels.h"
#include "battle/tutorial/battle_tutorial.h"

namespace {

using enum BattleTutorialState::Entry;
using Press = BattleTutorialState::Press;
using Hand = BattleTutorialState::Hand;

// The table stores these functions, not the objects they find, because the rows are built when the
// program starts, before a battle screen exists. BattleTutorial::Target calls the one in the
// state's at field while the tip is in use, so the panel's Instance() has to be there by then.
Object* TurnOrder() { return HeroActionOrderStatic::Instance()->object()->Child(0); }
// The whole hand of skills, for tips that explain it. States that ask for one skill leave at empty
// and set hand and card instead, so that Target falls through to AskedCard.
Object* Skills() { return SkillOperationStatic::Instance()->object(); }
Object* Mana() { return ManaInfoStatic::Instance()->m_FriendManaPanel->object(); }
// The state that points here sets no press, so Show leaves the common mask off and the anchor
// doesn't take the pointer from the button. It ends when Hear gets kWaited, or kSkillSent or
// kCardSent if the player acts instead.
Object* WaitButton() { return OperationStatic::Instance()->m_Wait.get(); }
Object* Goal() { return WinRequestStatic::Instance()->m_BgContainer.get(); }
// The panel has two containers for switching, and the one to point at depends on which is active
// when this is called. If the skill container is inactive, the scroll container is returned
// without a check of its own. Keeping the result would leave the tip on the wrong one after a
// switch.
Object* SwitchButton() {
  const OperationStatic& panel = *OperationStatic::Instance();
  return (panel.m_ShowSkillContainerRT->IsActive() ? panel.m_ShowSkillContainerRT : panel.m_ShowScrollContainerRT)
      .get();
}

// With this press, Show puts up the common mask, and OnTipClick completes the state, or turns its
// pages first if it has_pages. Such a state therefore needs no ends_on of its own.
constexpr auto kPress = Press::GoesOn;
// This press only forwards to OperationStatic::OnSwitchClick and doesn't complete the state. The
// state ends when Hear gets kSwitched, so each row that uses it needs that flag in its own ends_on
// or in its script's, or the tutorial would stay there.
constexpr auto kSwitch = Press::Switches;
// Here card is the preferred slot, not a fixed one. With .card = 1, AskedSkill tries slot 1, then
// 0 to 3 in order, and takes the first skill that can be used now; if there is none, it still
// returns 1.
constexpr auto kSkill = Hand::Skill;
// Here card is a plain index into the hand's list, with no replacement: .card = 1 is the second
// card, whether it can be used or not.
constexpr auto kCard = Hand::Card;

// The order of states is the course of the lesson, since Complete just adds one to curState. In
// the first battle, kOpening shows state 0; a press leads to state 1, which shows at once; the
// next press makes curState 2, equal to opening_tips, which clears noviceWait. State 2 has no
// entry, so it waits for kPhase. Texts are matched by position, skipping states with pages: state
// 5 there takes tip 4, so a new row shifts all later tips. No state has one event in both its
// shows and ends flags, its script's included; Hear would complete it and show the next in one
// call.
const BattleTutorialScript kScripts[] = {
    {.name = "BattleTutorial_FirstBattle",
     .states = {{.name = "Turn1_ActionTip_1", .shows_on = kOpening, .at = TurnOrder, .press = kPress},
                {.name = "Turn1_ActionTip_2", .entry = Show, .at = TurnOrder, .press = kPress},
                {.name = "Turn1_SkillTip_1", .at = Skills, .press = kPress},
                {.name = "Turn1_ManaTip_1", .entry = Show, .at = Mana, .press = kPress},
                {.name = "Turn1_ImageTip_1", .entry = Show, .press = kPress, .has_pages = true},
                {.name = "Turn1_UseSkill_1", .entry = Show, .hand = kSkill, .card = 1},
                {.name = "Turn2_UseSkill_1", .hand = kSkill, .card = 1},
                {.name = "Finish"}},
     .shows_on = kPhase,
     .ends_on = kSkillSent,
     .opening_tips = 2,
     .login_step = 5,
     .skill = 32,
     .skill_hero = 5},

    {.name = "BattleTutorial_SecondBattle",
     .states = {{.name = "Turn1_StaticTip_1", .press = kPress},
                {.name = "Turn1_Switch_1", .ends_on = kSwitched, .entry = Show, .at = SwitchButton, .press = kSwitch},
                {.name = "Turn1_ImageTip_1", .entry = Show, .press = kPress, .has_pages = true},
                {.name = "Turn1_UseScroll_1", .entry = Show, .hand = kCard},
                {.name = "Turn1_UseScroll_2", .shows_on = kCardShown, .entry = Mask, .hand = kCard},
                {.name = "Turn1_UseSkill_1", .shows_on = kCardShown, .entry = Mask, .hand = kSkill},
                {.name = "Turn1_UseSkill_2", .entry = Mask, .hand = kSkill, .card = 1},
                {.name = "Turn2_StaticTip_1", .entry = Mask, .press = kPress},
                {.name = "Turn2_SkillTip_1", .entry = Show, .at = Skills, .press = kPress},
                {.name = "Turn2_UseSkill_1", .entry = Show, .hand = kSkill, .card = 1},
                {.name = "Turn2_StaticTip_2", .entry = Mask},
                {.name = "Finish", .hand = kSkill}},
     .shows_on = kPhase | kWaited,
     .ends_on = kSkillSent | kCardSent,
     .login_step = 7,
     .card = 37},

    {.name = "BattleTutorial_ThirdBattle",
     .states = {{.name = "Turn1_UseSkill_1", .shows_on = kPhase, .hand = kSkill, .card = 1},
                {.name = "Turn1_Switch_1", .shows_on = kPhase, .entry = Mask, .at = SwitchButton, .press = kSwitch},
                {.name = "Turn1_UseScroll_1", .entry = Show, .hand = kCard},
                {.name = "Turn1_Switch_2", .shows_on = kCardShown, .entry = Mask, .at = SwitchButton, .press = kSwitch},
                {.name = "Turn1_UseSkill_2", .entry = Show, .hand = kSkill},
                {.name = "Turn2_ScrollTip_1", .shows_on = kPhase, .entry = Mask, .press = kPress, .has_exhibit = true},
                {.name = "Turn2_Switch_1", .entry = Show, .at = SwitchButton, .press = kSwitch},
                {.name = "Turn2_UseScroll_1", .entry = Show, .hand = kCard, .card = 1},
                {.name = "Turn2_Switch_2", .shows_on = kCardShown, .entry = Mask, .at = SwitchButton, .press = kSwitch},
                {.name = "Turn2_UseSkill_1", .entry = Show, .hand = kSkill, .card = 1},
                {.name = "Turn2_StaticTip_1", .shows_on = kPhase, .entry = Mask},
                {.name = "Finish", .at = Skills}},
     .shows_on = kWaited,
     .ends_on = kSkillSent | kCardSent | kSwitched,
     .login_step = 9,
     .card = 161},

    {.name = "BattleTutorial_FourBattle",
     .states = {{.name = "Turn1_SkillTip_1", .shows_on = kPhase, .at = Skills, .press = kPress},
                {.name = "Turn1_UseSkill_1", .entry = Show, .hand = kSkill, .card = 2},
                {.name = "Finish"}},
     .ends_on = kSkillSent | kCardSent,
     .login_step = 13},

    {.name = "BattleTutorial_FiveBattle",
     .states = {{.name = "Turn1_StaticTip_1", .shows_on = kPhase, .press = kPress},
                {.name = "Turn1_Switch_1", .entry = Show, .at = SwitchButton, .press = kSwitch},
                {.name = "Turn1_ScrollTip_1", .entry = Show, .press = kPress, .has_exhibit = true},
                {.name = "Turn1_UseScroll_1", .entry = Show, .hand = kCard},
                {.name = "Turn1_Switch_2", .shows_on = kCardShown, .entry = Mask, .at = SwitchButton, .press = kSwitch},
                {.name = "Turn1_UseSkill_1", .entry = Show, .hand = kSkill, .card = 1},
                {.name = "Turn1_Switch_3", .shows_on = kPhase, .entry = Mask, .at = SwitchButton, .press = kSwitch},
                {.name = "Turn1_UseScroll_2", .entry = Show, .hand = kCard},
                {.name = "Turn1_UseSkill_2", .shows_on = kCardShown, .entry = Mask, .hand = kSkill},
                {.name = "Turn2_StaticTip_1", .shows_on = kPhase, .entry = Mask},
                {.name = "Finish", .hand = kSkill}},
     .ends_on = kSkillSent | kCardSent | kSwitched,
     .login_step = 15,
     .card = 236,
     .card_stars = 2,
     .hero_colors = {eColor::Red}},

    {.name = "BattleTutorial_SixBattle",
     .states =
         {{.name = "Turn1_SkillTip_1", .shows_on = kPhase, .at = Skills, .press = kPress, .only_hero = 102},
          {.name = "Turn1_ActionTip_1", .ends_on = kSkillSent | kCardSent | kWaited, .entry = Show, .at = WaitButton},
          {.name = "Finish"}}},

    {.name = "BattleTutorial_BranchBattle",
     .states = {{.name = "Turn1_StaticTip_1", .shows_on = kPhase, .press = kPress},
                {.name = "Turn1_ArrowTip_1", .entry = Show, .at = Goal, .press = kPress},
                {.name = "Turn1_ArrowTip_2", .entry = Show, .at = TurnOrder, .press = kPress},
                {.name = "Turn1_StaticTip_2", .entry = Show, .press = kPress},
                {.name = "Turn1_StaticTip_3", .entry = Show, .press = kPress},
                {.name = "Finish"}}},

    {.name = "BattleTutorial_FakeBattle",
     .states =
         {{.name = "Turn1_SkillTip_1",
           .shows_on = kPhase,
           .at = Skills,
           .press = kPress,
           .only_hero = 101,
           .story = 9006},
          {.name = "Turn1_SkillTip_2", .entry = Show, .at = Skills, .press = kPress},
          {.name = "Turn1_UseSkill_1", .ends_on = kSkillSent, .entry = Show, .hand = kSkill},
          {.name = "Turn2_Dialog_1", .shows_on = kPhase, .entry = Mask, .press = kPress},
          {.name = "Turn2_Switch_1", .ends_on = kSwitched, .entry = Show, .at = SwitchButton, .press = kSwitch},
          {.name = "Turn2_UseScroll_1", .ends_on = kCardSent, .entry = Show, .hand = kCard},
          {.name = "Turn2_ScollTip_1", .shows_on = kCardShown, .entry = Mask, .press = kPress},
          {.name = "Turn2_UseScroll_2", .ends_on = kCardSent, .entry = Show, .hand = kCard},
          {.name = "Turn2_UseSkill_1", .shows_on = kCardShown, .ends_on = kSkillSent, .entry = Mask, .hand = kSkill},
          {.name = "Turn3_Dialog_1", .shows_on = kPhase, .entry = Mask, .press = kPress},
          {.name = "Turn3_Switch_1", .ends_on = kSwitched, .entry = Show, .at = SwitchButton, .press = kSwitch},
          {.name = "Turn3_ScollTip_1", .entry = Show, .press = kPress},
          {.name = "Turn3_UseScroll_1", .ends_on = kCardSent, .entry = Show, .hand = kCard},
          {.name = "Turn3_UseSkill_1",
           .shows_on = kCardShown,
           .ends_on = kSkillSent,
           .entry = Mask,
           .hand = kSkill,
           .card = 3},
          {.name = "Finish", .entry = Mask}}},
};

}  // namespace

// The result refers to the static table, so it stays valid and callers may keep it. State() comes
// through here on each call, which is why the rows must not depend on anything that changes during
// a battle.
const BattleTutorialScript& BattleTutorial::Script(std::string_view name) {
  // "BattleTutorial_FirstBattle_Old" thus finds the rows of "BattleTutorial_FirstBattle". Only
  // this lookup drops the suffix: IsFake and ShowTableTip compare the full name in script.
  if (name.ends_with("_Old")) name.remove_suffix(4);  // the first two battles' earlier templates
  // The projection yields a const char*, but comparing it with a string_view compares the
  // characters, not the pointers.
  const auto found = std::ranges::find(kScripts, name, &BattleTutorialScript::name);
  // A misspelt name in a template ends here, before the end iterator could be dereferenced.
  if (found == std::end(kScripts)) throw KeyMissing(name);
  return *found;
}
