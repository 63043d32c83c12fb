/*
 * Plays a battle by moving and pressing a simulated pointer and watching what the client makes of
 * it. Rest steps the world until nothing is pending, and Act then asks the server what it waits
 * for and gives one answer, so the two are called in turn. Gifts and revivals are answered by a
 * direct request, the other questions through buttons and drags. Every frame goes through Step,
 * which collects the shows, skills and cards seen. The text of BattleAsShown also tells Act
 * whether its last move had any effect.
 */
#include "practice/battle_player.h"

#include "battle/logic/battle_logic_singleton.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/logic/buff_static.h"
#include "battle/logic/presenters/battle_end.h"
#include "battle/logic/presenters/passive_presenters.h"
#include "battle/logic/presenters/scroll_presenters.h"
#include "battle/logic/presenters/skill_presenter.h"
#include "battle/logic/reconnect_mgr.h"
#include "battle/logic/trap_static.h"
#include "battle/scene/fighters/battle_records.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/models/hero_model.h"
#include "battle/screen/displays/mana_info_static.h"
#include "battle/screen/hand/operation_static.h"
#include "battle/screen/hand/replace_info_static.h"
#include "battle/screen/hand/scroll_operation_static.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "battle/screen/menus/battle_controls.h"
#include "battle/screen/menus/level_panels.h"
#include "dispatch/message_handler.h"
#include "dispatch/requests/battle_requests.h"
#include "engine/button.h"
#include "engine/camera.h"
#include "engine/format.h"
#include "engine/input.h"
#include "engine/screen.h"
#include "engine/world.h"
#include "lobby/ui_lobby_event.h"
#include "net/client_socket_mgr.h"
#include "net/protocol/match.h"
#include "practice/reach.h"
#include "practice/scripted_player.h"
#include "practice/server.h"
#include "tables/scrolls.h"
#include "tables/skills.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr float kFrameSeconds = 1.0f / 30;
constexpr int kMovesInVain = 4;
constexpr uint32_t kPressableSlots = 4;

BattleLogicStatic& Battle() { return *BattleLogicStatic::Instance(); }

// Sorting makes the text independent of the container's order. Zeros are left out and duplicates
// stay: 7, 0, 3, 7 gives "[3 7 7]", and nothing at all gives "[]".
template <class Things, class IdOf>
std::string SortedIds(const Things& things, IdOf id_of) {
  std::multiset<uint32_t> ids;
  for (const auto& thing : things)
    if (uint32_t id = id_of(thing)) ids.insert(id);
  std::string text;
  for (uint32_t id : ids) text += (text.empty() ? "" : " ") + std::to_string(id);
  return "[" + text + "]";
}

std::string SideAsShown(bool own) {
  const BattleSide& side = Battle().Side(own);
  // The own hand is listed card by card, the enemy's only as a count.
  const std::string hand = own ? SortedIds(Battle().m_Scrolls, [](const auto& card) { return card->m_uiId; })
                               : std::to_string(side.m_uiScroll);
  const std::string traps = SortedIds(TrapStatic::Instance()->m_mapTraps, [own](const auto& trap) {
    return trap->m_bFriend == own ? trap->m_uiScrollId : 0;
  });
  std::string text = Format("{0} mana {1} pool {2} hand {3} traps {4}", own ? "own" : "enemy",
                            ManaInfoStatic::Instance()->Current(own), side.m_uiScrollBox, hand, traps);
  for (const auto& [index, hero] : Battle().m_AllHeros) {
    if (hero->IsFriend() != own) continue;
    const std::string buffs = SortedIds(hero->m_ListBuffIndex,
                                        [](uint32_t buff) { return BuffStatic::Instance()->GetBuffByIndex(buff)->Id; });
    // Skill and remaining cooldown are packed into one number: skill 12 with 3 left becomes 1203.
    // A cooldown of 0 becomes 0, which SortedIds drops.
    const std::string cooling = SortedIds(
        hero->m_mapSkillCD, [](const auto& skill) { return skill.second == 0 ? 0 : skill.first * 100 + skill.second; });
    text += Format("\n{0} position {1} hp {2}/{3} barrier {4} buffs {5} cooling {6}", index, hero->GetPosition(),
                   hero->GetHp(), hero->GetMaxHp(), hero->m_iBuffProtect, buffs, cooling);
  }
  return text;
}

// The button that a template has bound to the operation, if the pointer reaches it.
std::optional<Vector2> FindButton(std::string_view operation, int32_t argument = 0) {
  // A call bound without arguments matches whatever argument is asked for; otherwise the first one
  // must have the same text. The first match ends the search.
  for (Object* root : World::Current().roots())
    for (const Button* button : root->AllBelow<Button>(false))
      for (const BoundCall& call : button->m_click.bound())
        if (call.operation->name == operation &&
            (call.arguments.empty() || call.arguments[0].ToText() == std::to_string(argument)))
          return PointToPress(*button->object());
  return {};
}

}  // namespace

std::string BattleAsShown() { return SideAsShown(true) + "\n" + SideAsShown(false); }

bool IsBattleAtRest(const PracticeServer& server) {
  // The check for a battle has to come first, because Battle() dereferences the instance.
  if (BattleLogicStatic::IsNull() || ReconnectMgr::IsRunning() || !IsQuiet(server)) return false;
  if (!ClientSocketMgr::Instance()->m_ClientSocket->IsConnected() || FirstVisible<MessageBoxUnit>()) return false;
  const BattleLogicStatic& battle = Battle();
  const MessageHandler& dispatcher = *MessageHandler::Instance();
  return battle.m_bBattleStart && battle.IsMsgEmpty() && battle.IsShowEnd() && battle.BusyFighters().empty() &&
         !battle.m_bUseScrollAlready && dispatcher.battleMsgList.empty() && !dispatcher.m_bWaitingBattleStart &&
         BattleLogicSingleton::Instance()->IsPreloadFinish();
}

bool HasBattleEnded() {
  // Without a battle the lobby is the sign that it is over. While neither exists, as on the way
  // into a battle, this is false and Rest keeps stepping.
  return BattleLogicStatic::IsNull() ? !UI_LobbyEvent::IsNull() : MsgProcess_BattleEndNtf::Instance()->IsBattleEnd();
}

std::string PresenterOfShow(eMsgProcessState show) {
  const Presenter* presenter = Battle().GetPresenter(show);
  return presenter ? ClassOf(*presenter)->name() : "no show";
}

void SkipBattleStory() {
  if (BattleLogicStatic::IsNull()) return;
  if (DialogMgr::Instance()->rootCanvas) DialogMgr::Instance()->DestroyCanvas();
  // The panel's instance alone isn't enough: it is closed only while it shows some text.
  if (auto panel = WinRequestPanelStatic::Instance(); panel && !ShownTexts(panel->object()).empty())
    panel->AutoCloseRoot();
  if (auto panel = WinRequestDefeatStatic::Instance(); panel && !ShownTexts(panel->object()).empty()) panel->Close();
}

BattlePlayer::BattlePlayer(PracticeServer& server, uint32_t seed) : m_server(server), m_chance(seed) {}

std::string BattlePlayer::Question() const {
  // The chain stops at the first link that is missing and then yields the empty text, so it can be
  // asked at any time.
  return m_server.Type(
      "account.battle and account.battle.battle.question and account.battle.battle.question.kind or ''");
}

// Each call takes one number from the seeded generator, so an added or removed call changes all
// later choices of the same seed.
bool BattlePlayer::Chance(uint32_t percent) { return m_chance() % 100 < percent; }

std::string BattlePlayer::Rest(float seconds) {
  constexpr int kQuietFrames = 5;  // for which nothing may happen: a request can be on its way
  const double until = World::Current().clock.unscaled_time + seconds;
  // One frame that isn't at rest sets the count back to 0, so the five quiet frames must follow
  // each other. The end of the battle stops the loop at once.
  for (int quiet = 0; quiet < kQuietFrames && !HasBattleEnded(); quiet = IsBattleAtRest(m_server) ? quiet + 1 : 0) {
    if (World::Current().clock.unscaled_time > until) {
      return BattleLogicStatic::IsNull() ? "no way leads into the battle"
                                         : "the battle doesn't rest: " + Battle().WhatItWaitsFor();
    }
    SkipBattleStory();
    ScriptedPlayer::ConfirmBox();
    // The choice between two floors covers the button for a while.
    if (m_stops_auto) Press("StopAutoBattle");
    // The wish to stop is kept until auto battle is really off, so a press that found no button is
    // repeated in the next round.
    m_stops_auto &= AutoBattleStatic::Instance() && AutoBattleStatic::Instance()->IsAutoBattle();
    Step();
  }
  return "";
}

void BattlePlayer::Step() {
  World::Current().Step(kFrameSeconds);
  // The step itself can end the battle, so its instance is checked after it, not before.
  if (BattleLogicStatic::IsNull()) return;
  const eMsgProcessState show = Battle().m_eMsgProcessState;
  shown.insert(show);
  // A count that has risen since the last frame, say from 2 to 3, marks the current show as
  // forced. When it falls, m_forced just follows it.
  if (std::exchange(m_forced, Battle().m_uiForcedShowCount) < Battle().m_uiForcedShowCount) forced.insert(show);
  if (show == eMsgProcessState::UseSkillNtf) skills.insert(MsgProcess_UseSkillNtf::Instance()->GetSkillId());
  if (show == eMsgProcessState::PetSkillNtf) skills.insert(MsgProcess_PetSkillNtf::Instance()->GetSkillId());
  if (show == eMsgProcessState::UseScrollNtf) cards.insert(MsgProcess_UseScrollNtf::Instance()->GetScrollId());
}

void BattlePlayer::Wait(float seconds) {
  // Rounds up to whole frames: 0.05 seconds takes two, and 0 takes none.
  for (float time = 0; time < seconds; time += kFrameSeconds) Step();
}

void BattlePlayer::Act() {
  const std::string question = Question();
  if (question == "gift") return BattleRequests::SendInfiniteBuffSelectReq(0);
  if (question == "revival") return BattleRequests::SendUseReviveCoinReq(Chance(50) ? 2 : 3);
  if (question == "substitute") return ChooseReserve();
  if (question != "move") return;

  // The hero's index is included because a turn can pass on without changing anything else in the
  // text.
  const std::string now = BattleAsShown() + std::to_string(Battle().GetCurHeroIndex());
  // The same text as at the last move means that the move did nothing. In an unchanging battle the
  // count runs 0, 1, 2, 3 over four attempts, and the fifth call finds 4 and waits.
  m_in_vain = std::exchange(m_before, now) == now ? m_in_vain + 1 : 0;
  if (m_in_vain < kMovesInVain) {
    if (Chance(2)) return PlayOnAutoBattle();
    if (Chance(5) && Battle().CheckUseSkillCondition_Replace() == eOperationErrorType::NoError) {
      Press("OnReplaceClick");
      return ChooseReserve();
    }
    // A card that can't be played falls through to the skill, and if that fails too, to the wait
    // below. With both possible, this line plays a card in 65% of cases, a skill in about 33% and
    // waits in the rest.
    if ((Chance(65) && PlayCard()) || (Chance(95) && UseSkill())) return;
  }
  m_in_vain = 0;
  Press("OnWaitClick");
}

void BattlePlayer::PlayOnAutoBattle() {
  Press("StartAutoBattle");
  // Between 0 and 19 seconds. Auto battle is still on afterwards; Rest switches it off because of
  // the flag.
  Wait(float(m_chance() % 20));
  m_stops_auto = true;
}

void BattlePlayer::ChooseReserve() {
  if (ReplaceInfoStatic::Instance()->GetState() != ShowState::Show) return;
  const bool first = Battle().IsHeroValidByPos(true, 4), second = Battle().IsHeroValidByPos(true, 5);
  // The coin is thrown only when both reserves can come in.
  Press(first && (!second || Chance(50)) ? "ReplaceFirst" : "ReplaceSecond");
}

void BattlePlayer::ShowHand(bool cards) {
  // The button toggles between cards and skills, so it is pressed only when the wrong ones are
  // shown.
  if ((ScrollOperationStatic::Instance()->GetState() == ShowState::Show) != cards) Press("OnSwitchClick");
  Wait(0.6f);  // until the cards have reached their places
}

bool BattlePlayer::PlayCard() {
  List<uint32_t> playable;
  for (uint32_t order = 0; order < Battle().GetScrollCount(); ++order)
    if (Battle().CheckOperation_Scroll(Battle().GetScrollIndex(order), Battle().GetScrollId(order)) ==
        eOperationErrorType::NoError)
      playable.push_back(order);
  // Returns before any input, so that Act can still use a skill. True means only that the drag was
  // made, not that the move was accepted.
  if (playable.empty()) return false;
  const uint32_t order = playable[m_chance() % playable.size()];
  const auto row = CardRow(Battle().GetScrollId(order));
  ScrollOperationStatic& hand = *ScrollOperationStatic::Instance();
  ShowHand(true);
  Drag(MiddleOnScreen(*hand.m_ListScrollCardDownInteractObj[order]), AimFor(row->m_eActionTargetType, false));
  // After the drop the hand may hold a card that wants a choice between two options; the coin
  // becomes the button's argument, 0 or 1.
  if (hand.m_uiOptionScrollIndex != kNoTarget) Press("OnScrollOptionClick", Chance(50));
  return true;
}

bool BattlePlayer::UseSkill() {
  List<uint32_t> usable;
  const Ref<Hero> hero = Battle().GetCurHero();
  // A hero who can't be controlled offers no slot at all, which ends in false.
  for (uint32_t slot = 0; slot < kPressableSlots && Battle().IsCurHeroControllable(); ++slot)
    if (Battle().CheckUseSkillCondition_Skill(hero->GetSkillId(SkillCardType(slot))) == eOperationErrorType::NoError)
      usable.push_back(slot);
  if (usable.empty()) return false;
  const uint32_t slot = usable[m_chance() % usable.size()];
  const auto row = SkillRow(hero->GetSkillId(SkillCardType(slot)));
  ShowHand(false);
  Drag(MiddleOnScreen(*SkillOperationStatic::Instance()->m_ListSkillCardDownInteractObj[slot]),
       AimFor(row->m_eActionTargetType, true));
  return true;
}

Vector2 BattlePlayer::AimFor(eActionTargetType type, bool heeds_taunt) {
  using enum eActionTargetType;
  // FriendSingle aims at the own side, FriendEnermySingle and Group at either side by a coin, and
  // all other types at the enemy.
  const bool at_friend = type == FriendSingle || ((type == FriendEnermySingle || type == Group) && Chance(50));
  List<Ref<Hero>> targets = Battle().Side(at_friend).LivingFrontHeros();
  std::erase_if(targets, [&](const auto& hero) {
    // For skills, enemies without taunt drop out as long as one with taunt stands; PlayCard passes
    // false and may aim at any visible enemy. Heroes without a model go in every case, since the
    // aim is read from it.
    const bool is_shielded = heeds_taunt && Battle().IsAnyEnemyTaunt() && !hero->IsTaunt();
    return !hero->m_HeroModel || (!at_friend && (hero->IsInvisible() || is_shielded));
  });
  // With nobody to aim at, the drag ends in the middle of the screen.
  if (targets.empty()) return {float(Screen::Width()) / 2, float(Screen::Height()) / 2};
  const HeroModel& model = *targets[m_chance() % targets.size()]->m_HeroModel;
  return ToScreen(model.hitPoint->Position(), Camera::Main());
}

void BattlePlayer::Press(std::string_view operation, int32_t argument) {
  const std::optional<Vector2> point = FindButton(operation, argument);
  // A missing button is no error: no frame passes, and the caller goes on.
  if (!point) return;
  Input::MovePointer(*point);
  // Moving, pressing and releasing get a frame each, so that the world sees every state of the
  // pointer.
  Step();
  Input::PressPointer();
  Step();
  Input::ReleasePointer();
  Step();
}

void BattlePlayer::Drag(Vector2 from, Vector2 to) {
  constexpr int kSteps = 6;
  Input::MovePointer(from);
  Step();
  Input::PressPointer();
  Step();
  // Six steps lead to the target and two more stay there. Odd steps are shifted by one pixel, so
  // the pointer still moves at step 7, and step 8 ends exactly on the target.
  for (int step = 1; step <= kSteps + 2; ++step) {
    Input::MovePointer(from + (to - from) * (float(std::min(step, kSteps)) / kSteps) + Vector2{float(step % 2), 0});
    Step();
  }
  Input::ReleasePointer();
  Wait(0.7f);  // the card's animation sends the request
}
