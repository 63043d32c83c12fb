/*
 * Plays the game through its screens: the methods look for what can be pressed, press or drag it,
 * and let the world run until something follows. Most ways begin with Go, which first calls GoHome
 * to get back to the lobby through battles, tutorial tips and messages, and then presses a row of
 * buttons. Fight plays a battle to its end and notes the result, on which PlayStory and
 * WinRankedMatch base their next step. What doesn't succeed returns Stuck, and callers pass a
 * failure on at once.
 */
#include "career/career.h"

#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/logic/presenters/battle_end.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "engine/draw.h"
#include "engine/format.h"
#include "features/pve/adventure/adv_book_page_unit.h"
#include "features/teams/hero_dragging.h"
#include "lobby/ui_lobby_event.h"

using testing::AssertionResult;
using testing::AssertionSuccess;

namespace {

constexpr uint32_t kLastLevel = 208, kSummonTicket = 92;
constexpr float kLongestBattle = 1200;  // seconds

}  // namespace

// Builds the failure that callers return: where it happened, the name and first text of whatever
// is within reach, and the complaints so far. The picture has a fixed name, so a later failure
// overwrites an earlier one.
AssertionResult Career::Stuck(const std::string& where) {
  if (const char* folder = std::getenv("PICTURES")) SavePicture(Format("{0}/Stuck.png", folder));
  auto failure = testing::AssertionFailure() << "stuck " << where << "; within reach:";
  for (const Target& target : Reachable()) {
    const List<std::string> labels = ShownTexts(target.object.get());
    failure << " | " << target.object->name() << (labels.empty() ? "" : " \"" + labels[0] + "\"");
  }
  return failure << "\n" << Complaints();
}

// Presses the first of these labels that is within reach and no further one. False means that
// there was none or that the press failed.
bool Career::PressOn() {
  for (const char* label : {"Skip", "Go on", "Click to continue", "OK", "Take it", "m_GoCancel", "mScreenClick"})
    if (Object* object = Pressable(label)) return bool(Push(*object));
  return false;
}

bool Career::PressIfThere(const char* what) {
  // The screen gets a moment to show the button before it counts as missing.
  world.Run(0.3f);
  Object* object = Pressable(what);
  if (!object || !Push(*object)) return false;
  // What the press brings up may come in a row, so it is pressed away until half a second passes
  // without anything new. The result is true however much of it there was.
  do world.Run(0.5f);
  while (PressOn());
  return true;
}

// The way to the sign-in has tests of its own.
AssertionResult Career::Begin() {
  return SignIn("practice", "new") && EnterServer() ? GoHome() : Stuck("at the sign-in");
}

AssertionResult Career::GoHome() {
  constexpr int most_in_vain = 60;
  const TutorialMgr& tutorials = *TutorialMgr::Instance();
  // Gives up after 60 rounds of half a second without progress. A battle fought or a tip followed
  // sets the count back; the other presses don't, so a message that keeps coming back can't hold
  // the loop forever.
  for (int in_vain = 0; in_vain < most_in_vain; ++in_vain, world.Run(0.5f)) {
    // The order counts: a battle hides the lobby, and a tip has to be followed before anything
    // else is pressed.
    if (!BattleLogicStatic::IsNull()) {
      if (auto fought = Fight(); !fought) return fought;
      in_vain = 0;
    } else if (HasTip()) {
      FollowTip(Format("{0}{1}", NameOf(tutorials.curTutorialStep), tutorials.stepIndex));
      in_vain = 0;
    } else if (Pressable("m_PlayerName") && !Sees("Robin")) {
      TypeInto("m_PlayerName", "Robin");
      Push("Begin");
    } else if (Pressable("unlockTipObj")) {
      Push("unlockTipObj");
    } else if (!PressOn() && !tutorials.currentStep) {
      // The lobby counts as reached only if there was nothing to press away and no tutorial step
      // is under way. During a step the loop just waits, as Escape could interrupt it.
      if (Pressable("Adventure")) return AssertionSuccess();
      Press(Key::Escape);
    }
  }
  return Stuck(Format("on the way to the lobby, in the steps {0} and {1}", NameOf(tutorials.curTutorialStep),
                      NameOf(tutorials.curSpecialStep)));
}

AssertionResult Career::Go(std::initializer_list<std::string_view> presses) {
  // The names are looked for from the lobby on, wherever the player was before.
  if (auto home = GoHome(); !home) return home;
  for (std::string_view what : presses)
    if (!Push(what)) return Stuck(Format("before {0}", what));
  return AssertionSuccess();
}

// False if neither a tip nor a decision nor the end comes.
bool Career::AwaitTurn() {
  // Waits until the battle has been at rest for 16 looks in a row. Before the sixteenth, the step
  // count has risen 15 times, so one of them was a multiple of 15 and a closer look was taken.
  // Messages are thus pressed away before the player makes a move.
  constexpr int steps_until_tip = 15, steps_between_looks = 15;
  int steps = 0, quiet = 0;
  return Reach(
      [&] {
        quiet = IsBattleAtRest(servers) ? quiet + 1 : 0;
        if (HasBattleEnded() || quiet > steps_until_tip) return true;
        if (++steps % steps_between_looks != 0) return false;
        if (HasTip()) return true;
        // A window with a cross is closed only if there was no message to press.
        if (!PressOn() && Pressable("×")) Push("×");
        return false;
      },
      120);
}

AssertionResult Career::Fight() {
  // The battle may still be loading when the button has just been pressed.
  if (!Reach([] { return !BattleLogicStatic::IsNull(); })) return Stuck("before a battle");
  for (int moves = 0; !HasBattleEnded(); ++moves) {
    // Tips count as moves too, so 400 bounds the whole battle and not just the player's own turns.
    if (moves == 400 || !AwaitTurn()) return Stuck("in a battle");
    if (HasTip()) {
      FollowTip(Format("Battle{0}", moves));
    } else if (Object* automatic = Pressable("Auto")) {
      Click(*automatic);
      if (!Reach(HasBattleEnded, kLongestBattle)) return Stuck("on auto battle");
    } else if (!HasBattleEnded()) {
      m_player.Act();
    }
  }
  // The result is read before the battle is left. A win sets the row of losses back to 0.
  m_has_won = MsgProcess_BattleEndNtf::Instance()->IsWin();
  m_lost = m_has_won ? 0 : m_lost + 1;
  const bool is_out = Reach(
      [this] {
        // Presses the result screens away, but yields false as long as the battle exists, whatever
        // was pressed.
        if (!BattleLogicStatic::IsNull()) return PressOn() && false;
        return !UI_LobbyEvent::IsNull() && !UILoadingSceneSingleton::Instance()->IsLoading();
      },
      60);
  return is_out ? AssertionSuccess() : Stuck("after a battle");
}

AssertionResult Career::TakeRewards() {
  for (auto [screen, button] : {std::pair{"Mail", "Take all"},
                                {"Sign-in", "Sign in"},
                                {"Tasks", "Claim"},
                                {"Seven days", "Claim"},
                                {"Newcomer", "Claim"}}) {
    // The screen before is still open, so each one starts from the lobby again.
    if (auto home = GoHome(); !home) return home;
    if (!Pressable(screen)) continue;  // it opens later, or is over
    if (!Push(screen)) return Stuck(Format("before {0}", screen));
    // At most 20 presses, in case a button stays within reach after everything has been taken.
    for (int times = 0; times < 20 && PressIfThere(button); ++times) {
    }
  }
  return AssertionSuccess();
}

AssertionResult Career::Summon() {
  if (auto gone = Go({"Summons"}); !gone) return gone;
  // Goes on while there is a ticket or a free call, and ends as well if the button can't be
  // pressed.
  while ((Player().GetItemCount(kSummonTicket) > 0 || Pressable("Free")) && PressIfThere("Call 1")) {
  }
  return AssertionSuccess();
}

AssertionResult Career::OpenTeam() {
  if (auto gone = Go({"Heroes"}); !gone) return gone;
  PressIfThere("m_GoCancel");  // the offer of a lesson
  return AssertionSuccess();
}

AssertionResult Career::FillTeam() {
  if (auto gone = OpenTeam(); !gone) return gone;
  if (!Push("Owned")) return Stuck("in the team editor");
  // Goes through the icons of the owned heroes and drags those not yet in the team to the first
  // empty place. It ends when there are no more heroes or places, so a team that isn't full is no
  // failure.
  for (size_t nth = 0; Object* hero = Pressable("heroIconBase(Clone)", nth); ++nth) {
    Object* place = Pressable("Drag a hero here");
    if (!place) break;
    if (hero->Get<UI_HeroIconPackageEvent>()->isUsed) continue;
    Drag(*hero, *place);
    world.Run(0.5f);
  }
  return AssertionSuccess();
}

AssertionResult Career::RaiseHeroes() {
  for (size_t nth = 0;; ++nth) {
    // Raising a rank leads away from the team, so it is opened anew for each place.
    if (auto gone = OpenTeam(); !gone) return gone;
    Object* slot = Pressable("heroIconSlotList", nth);
    // find gives 0 if the text begins with "Drag", which marks an empty place: the heroes end
    // there. For other texts the result isn't 0 and the work goes on.
    if (!slot || !ShownTexts(slot)[0].find("Drag")) return AssertionSuccess();
    if (!Push(*slot) || !Push("Rank")) return Stuck("at a hero's rank");
    while (PressIfThere("Raise the rank")) {
    }
  }
}

bool Career::HasLearnedAll() {
  return HeroUnlockHelper::IsLevelComplete(Player().LevelUnlockInfo, kLastLevel) &&
         !TutorialMgr::Instance()->CheckInTutorial();
}

AssertionResult Career::PlayStory() {
  // Fight keeps the count of losses in a row, so one won battle gives the player two new attempts.
  for (m_lost = 0; !HasLearnedAll() && m_lost < 2;) {
    if (auto gone = Go({"Adventure", "Story"}); !gone) return gone;
    world.Run(1);
    // Each open level that isn't won yet replaces the one before, so the last one found is played.
    Object* next = nullptr;
    for (Object* root : world.roots())
      for (const auto* level : root->AllBelow<AdvLevelSelectUnit>(false))
        if (level->m_uiLevelId && !level->m_isNormalLocked && !level->m_isLevelComplete) next = level->object();
    if (!next || !Push(*next) || !Push("Fight")) return Stuck("on the map");
    if (!Pressable("Enter battle")) return AssertionSuccess();  // for lack of stamina
    if (!Push("Enter battle")) return Stuck("before a level");
    if (auto fought = Fight(); !fought) return fought;
  }
  return AssertionSuccess();
}

AssertionResult Career::BuildDeck() {
  if (auto gone = Go({"Cards"}); !gone) return gone;
  PressIfThere("m_GoCancel");
  if (!Push("New deck") || !Push("By myself")) return Stuck("before a new deck");
  for (size_t nth = 0; !Sees("18/18"); ++nth) {
    // The halved index offers each card twice before the next one: 0 and 1 drag the first card, 2
    // and 3 the second. If the cards run out before the deck is full, the player is stuck.
    Object *card = Pressable("_scrollShowList", nth / 2), *deck = Pressable("scrollBtnListPanel");
    if (!card || !deck) return Stuck("with an unfinished deck");
    Drag(*card, *deck);
    world.Run(0.5f);
  }
  return PressIfThere("Save") ? AssertionSuccess() : Stuck("with a deck that can't be saved");
}

AssertionResult Career::JoinGuild() {
  if (auto gone = Go({"Guild", "Apply"}); !gone) return gone;
  // The application has to be answered first; the button for leaving shows that the player is in.
  return Reach([this] { return Pressable("Leave") != nullptr; }) ? AssertionSuccess() : Stuck("before a guild");
}

AssertionResult Career::WinRankedMatch() {
  // A lost match is no failure, as a beginner may lose some: ten attempts are allowed.
  for (int attempts = 0; attempts < 10; ++attempts) {
    if (auto gone = Go({"Arena", "Ranked", "Ranked match", "Deck 1", "Enter battle"}); !gone) return gone;
    if (auto fought = Fight(); !fought) return fought;
    if (m_has_won) return AssertionSuccess();
  }
  return Stuck("on the ladder");
}

AssertionResult Career::WatchReplay() {
  if (auto gone = Go({"Replays", "Watch"}); !gone) return gone;
  // Nobody plays in a replay, so Fight would be wrong here. It has to be over before GoHome, which
  // would take it for a battle to be fought.
  if (!Reach([] { return !BattleLogicStatic::IsNull(); })) return Stuck("before a replay");
  return Reach([] { return BattleLogicStatic::IsNull(); }, kLongestBattle) ? GoHome() : Stuck("in a replay");
}
