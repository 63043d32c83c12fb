/*
 * Plays the tutorials as a new player would: waits for a tip, does what it asks, and goes on until
 * a step, a battle or a given condition is over. FollowTip handles a single tip, FollowStep
 * repeats it for one lobby step, FollowBattle for one battle, and PlayUntil chooses between
 * battles, dialogues, tips and an idle lobby. The tutorial and battle singletons may come and go
 * between two frames, so the helpers look them up or test them again before use. The stages that
 * the client reports to the server are gathered along the way for TakeReports.
 */
#include "beginner.h"

#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/tutorial/battle_tutorial.h"
#include "engine/focus.h"
#include "engine/format.h"
#include "engine/screen.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/profile.h"
#include "practice/battle_player.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/ui_lobby_singleton.h"

namespace {

bool IsHandShown() {
  const TutorialMgr& tutorials = *TutorialMgr::Instance();
  return tutorials.rootCanvas && tutorials.rootCanvas->handTipTra->IsActive();
}

// The bubble of the tip that shows.
Object* Words() {
  const auto& layer = TutorialMgr::Instance()->rootCanvas;
  if (!layer) return nullptr;
  // Each bubble has an upper and a lower text, of which the active one is used. The text's parent
  // is returned, so that the background counts as part of the words.
  for (const auto& bubble : {layer->LobbyNTipShow, layer->LobbySTipShow, layer->battleNTipShow, layer->battleSTipShow})
    for (const auto& text : {bubble->topContentText, bubble->buttomContentText})
      if (text && text->object()->IsActive()) return text->object()->parent();
  return nullptr;
}

// The tip of a battle that leaves the player free; a press puts it away.
bool IsOnlyTold() {
  if (BattleTutorial::IsNull() || !Words()) return false;
  const BattleTutorial& battle = *BattleTutorial::Instance();
  const BattleTutorialState& state = BattleTutorial::Script(battle.script).states[size_t(battle.curState)];
  return state.press == BattleTutorialState::Press::None && state.hand == BattleTutorialState::Hand::None;
}

}  // namespace

Beginner::Beginner() {
  with_tutorials = true;
  // Adds "type:stage " to the record for each stage report, so type 1 at stage 3 becomes "1:3 ".
  // Other requests fail the cast and are passed over.
  servers.on_request = [this](const std::string&, const Protocol::Message* request) {
    if (const auto* report = dynamic_cast<const Protocol::ChangeTutorialStageReq*>(request))
      m_reports += Format("{0}:{1} ", int(report->type), report->stage);
  };
}

// Settles first, so that reports still under way are included, and empties the record, so that the
// next call gives only what came since.
std::string Beginner::TakeReports() {
  Settle();
  return std::exchange(m_reports, "");
}

void Beginner::Begin(eTutorialStep step) {
  servers.Do("share('new call', function() account.role.dialogInfo = { chapters = {} } end)");
  servers.Do(Format("share('step', function() require('answers.tutorials').begin({0}) end)", int(step)));
}

// Returns the first child of a spot, which is the part to press, and only if a press can reach it
// now. Null means that there is no spot or that it is covered.
Object* Beginner::Spot() {
  for (Object* root : world.roots())
    for (const TutorialSpot* spot : root->AllBelow<TutorialSpot>(false))
      if (PointToPress(*spot->object()->Child(0))) return spot->object()->Child(0);
  return nullptr;
}

bool Beginner::HasTip() { return IsHandShown() || Spot() || IsOnlyTold(); }

// Returns false when no tip comes in time. Story scenes are skipped while waiting, because a tip
// may come only after them.
bool Beginner::FollowTip(const std::string& picture) {
  const auto comes = [this] {
    SkipBattleStory();
    return HasTip();
  };
  if (!Reach(comes)) return false;
  world.Run(0.5f);  // the bubble grows
  TakePictures(picture);
  // Pressing in the wrong places first must not use up the tip, but if it does, the checks below
  // find it gone and merely settle.
  if (misses_first) {
    EXPECT_TRUE(Miss()) << picture;
  }
  // A hand asks for a drag and goes before the rest. Without one, a spot is pressed, and a tip
  // that only tells something is put away by a press on its words.
  if (!IsHandShown()) {
    if (Spot()) return bool(Push(*Spot()));
    if (IsOnlyTold()) Click(MiddleOf(*Words()));
    return Settle();
  }
  const TutorialMgr& tutorials = *TutorialMgr::Instance();
  Drag(Screen::ToScreen(tutorials.handStart), Screen::ToScreen(tutorials.handEnd));
  return Settle();
}

// Does what the tip doesn't ask for and expects an answer each time: the spot flashes or the
// tutorial moves on. Succeeds at once if there is no spot or no words, as there is nothing to miss
// then.
testing::AssertionResult Beginner::Miss() {
  const Object *spot = Spot(), *words = Words();
  if (!spot || !words) return testing::AssertionSuccess();
  const Object& layer = *TutorialMgr::Instance()->rootCanvas->object();
  // Both boxes are measured in the same layer, so that they can be compared.
  const Box framed = VisibleBoxIn(layer, *spot), covered = VisibleBoxIn(layer, *words);
  // Ranges that merely touch don't meet: 0 to 10 and 10 to 20 are apart.
  const auto meet = [](float from, float to, float other_from, float other_to) {
    return from < other_to && other_from < to;
  };
  // Words may lie over a spot taller than half the screen, or over one with the same middle.
  const bool is_window = framed.Size().y > float(Screen::Height()) / 2;
  if (framed.Middle() != covered.Middle() && !is_window &&
      meet(framed.min.x, framed.max.x, covered.min.x, covered.max.x) &&
      meet(framed.min.y, framed.max.y, covered.min.y, covered.max.y))
    return testing::AssertionFailure() << "the words cover what they speak of";
  const auto is_answered = [&] { return Spot() != spot || spot->FindBelow("flash")->IsActiveSelf(); };
  Click(MiddleOf(*words));
  Press(Key::F5);
  Settle();
  if (!is_answered()) return testing::AssertionFailure() << "a press on the words does nothing";
  // If the tutorial has moved on, the old spot is no longer the one to test, so the drag is left
  // out.
  if (Spot() != spot) return testing::AssertionSuccess();
  // The flash must be put out, or the one from the first press would pass for an answer to the
  // drag.
  spot->FindBelow("flash")->SetActive(false);
  Drag(*spot, *words);
  if (!is_answered()) return testing::AssertionFailure() << "a press that slides off does nothing";
  return testing::AssertionSuccess();
}

testing::AssertionResult Beginner::FollowStep() {
  const TutorialMgr& tutorials = *TutorialMgr::Instance();
  // The step is remembered at the start, because the manager's current step changes once this one
  // is done.
  const eTutorialStep due = tutorials.curTutorialStep;
  const auto is_over = [&] { return !tutorials.CheckStep(due); };
  for (int tips = 0; !is_over(); ++tips) {
    if (const auto& layer = tutorials.rootCanvas; layer && layer->unlockTipObj->IsActive()) {
      TakePictures(NameOf(due) + std::to_string(tips));
      Push(*layer->unlockTipObj);
    }
    if (!Reach([&] { return HasTip() || is_over(); }))
      return testing::AssertionFailure() << NameOf(due) << " stops after " << tips << " tips\n" << log.Take();
    // The wait above also ends when the step does, and then there is no tip to follow.
    if (!is_over()) FollowTip(NameOf(due) + std::to_string(tips + 1));
  }
  return testing::AssertionSuccess();
}

// Does one thing per round and lets a second pass. Gives up after 400 rounds, or after 30 in a row
// without a tip in the lobby, so that a tutorial that is stuck fails with its step's name instead
// of hanging.
testing::AssertionResult Beginner::PlayUntil(const std::function<bool()>& condition) {
  constexpr int most_actions = 400, most_in_vain = 30;
  constexpr uint32_t level_before_college = 510;
  const TutorialMgr& tutorials = *TutorialMgr::Instance();
  for (int actions = 0, in_vain = 0; !condition(); ++actions, ++in_vain) {
    if (actions == most_actions || in_vain == most_in_vain)
      return testing::AssertionFailure() << "it stops in step " << NameOf(tutorials.curTutorialStep) << " "
                                         << NameOf(tutorials.curSpecialStep) << " after " << actions << " actions\n"
                                         << log.Take();
    // The order matters: a battle, a dialogue or an unlock message has to be dealt with before a
    // tip or the lobby beneath can be used.
    if (!BattleLogicStatic::IsNull()) {
      if (auto followed = FollowBattle(); !followed) return followed;
      SkipBattleStory();
      Focus::UseTagged("Back");  // leads from the results to the lobby
    } else if (DialogMgr::Instance()->rootCanvas) {
      DialogMgr::Instance()->DestroyCanvas();
    } else if (const auto& layer = tutorials.rootCanvas; layer && layer->unlockTipObj->IsActive()) {
      Push(*layer->unlockTipObj);
    } else if (HasTip()) {
      FollowTip(Format("{0}{1}", NameOf(tutorials.curTutorialStep), tutorials.stepIndex));
      in_vain = 0;
    } else if (!tutorials.currentStep && !UI_LobbyEvent::IsNull()) {
      // Going back comes first, one screen per round. Only a lobby with nothing to leave and no
      // forced tutorial counts as free; there the player wins level 510 once, and after that gains
      // the experience listed for the current level, until something new begins.
      const bool is_free = !Focus::UseTagged("Back") && !tutorials.CheckInForceTutorial();
      if (is_free && !HeroUnlockHelper::IsLevelComplete(Player().LevelUnlockInfo, level_before_college))
        Win(level_before_college);
      else if (is_free)
        Command("give { exp = row_of('PlayerExpInfo', account.role.level, 'Lv').Exp }");
    }
    world.Run(1);
  }
  return testing::AssertionSuccess();
}

void Beginner::Win(uint32_t level) {
  servers.Type(Format("battle {0}", level));
  // The battle must have loaded before it can be ended by command.
  Reach([] { return !BattleTutorial::IsNull(); });
  Command("end_battle win");
  Reach([] {
    SkipBattleStory();
    return HasBattleEnded();
  });
}

testing::AssertionResult Beginner::FollowBattle() {
  // The limit of 40 rounds stops a battle whose tutorial doesn't move on.
  for (int most_tips = 40; !HasBattleEnded(); --most_tips) {
    if (most_tips == 0) return testing::AssertionFailure() << "the battle doesn't end\n" << log.Take();
    // A battle without a tutorial has no tips to follow, so it is won by command.
    if (BattleTutorial::IsNull()) {
      Command("end_battle win");
      Reach(HasBattleEnded);
      continue;
    }
    const int state = BattleTutorial::Instance()->curState;
    const auto& states = BattleTutorial::Script(BattleTutorial::Instance()->script).states;
    // The last state has no successor to lead to. With five states, state 4 is the last, and the
    // battle is then won by command.
    if (size_t(state) + 1 == states.size()) {
      Command("end_battle win");
      Reach(HasBattleEnded);
    } else if (!FollowTip(Format("Battle{0}_{1}", UILobbySingleton::Instance()->CurLevelID, state))) {
      return testing::AssertionFailure() << "nothing shows in " << states[size_t(state)].name << "\n" << log.Take();
    }
  }
  return testing::AssertionSuccess();
}

void Beginner::GiveSecondPet() {
  // The unlock flag and the pet's own record are set together, so that the account doesn't hold
  // one without the other.
  Command("account.role.unlockActorInfo = flags.with(account.role.unlockActorInfo, 2)");
  Command("table.insert(account.role.fairyInfo.fairyInfos, { fariyId = 2, level = 1, talentInfos = {} })");
}
