#include "beginner.h"

#include "battle/tutorial/battle_tutorial.h"
#include "engine/format.h"
#include "engine/screen.h"
#include "practice/battle_player.h"
#include "ui/ui_lobby_singleton.h"

namespace {

bool IsHandShown() {
  const TutorialMgr& tutorials = *TutorialMgr::Instance();
  return tutorials.rootCanvas && tutorials.rootCanvas->handTipTra->IsActive();
}

}  // namespace

Object* Beginner::Spot() {
  for (Object* root : world.roots())
    for (const TutorialSpot* spot : root->AllBelow<TutorialSpot>(false))
      if (PointToPress(*spot->object()->Child(0))) return spot->object()->Child(0);
  return nullptr;
}

bool Beginner::HasTip() { return IsHandShown() || Spot(); }

bool Beginner::FollowTip(const std::string& picture) {
  if (!Reach([this] { return HasTip(); })) return false;
  world.Run(0.5f);  // the bubble grows
  TakePictures(picture);
  if (!IsHandShown()) return !Spot() || Push(*Spot());
  const TutorialMgr& tutorials = *TutorialMgr::Instance();
  Drag(Screen::ToScreen(tutorials.handStart), Screen::ToScreen(tutorials.handEnd));
  return Settle();
}

testing::AssertionResult Beginner::FollowStep() {
  const TutorialMgr& tutorials = *TutorialMgr::Instance();
  const eTutorialStep due = tutorials.curTutorialStep;
  const auto is_over = [&] { return !tutorials.CheckStep(due); };
  for (int tips = 0; !is_over(); ++tips) {
    if (const auto& layer = tutorials.rootCanvas; layer && layer->unlockTipObj->IsActive()) Push(*layer->unlockTipObj);
    if (!Reach([&] { return HasTip() || is_over(); }))
      return testing::AssertionFailure() << NameOf(due) << " stops after " << tips << " tips\n" << log.Take();
    if (!is_over()) FollowTip(NameOf(due) + std::to_string(tips + 1));
  }
  return testing::AssertionSuccess();
}

testing::AssertionResult Beginner::FollowBattle() {
  while (!HasBattleEnded()) {
    const int state = BattleTutorial::Instance()->curState;
    const auto& states = BattleTutorial::Script(BattleTutorial::Instance()->script).states;
    if (size_t(state) + 1 == states.size()) {
      Command("end_battle win");
      Reach(HasBattleEnded);
    } else if (!FollowTip(Format("Battle{0}_{1}", UILobbySingleton::Instance()->CurLevelID, state))) {
      return testing::AssertionFailure() << "nothing shows in " << states[size_t(state)].name << "\n" << log.Take();
    }
    SkipBattleStory();
  }
  return testing::AssertionSuccess();
}
