#include "beginner.h"

#include "features/tutorial/tutorial_script.h"

Object* Beginner::Spot() {
  const Live<TutorialStep>& step = TutorialMgr::Instance()->currentStep;
  if (!step || !step->tutorialFunc) return nullptr;
  const TutorialFuncBase& script = *step->tutorialFunc;
  if (script.curIndex < 0 || size_t(script.curIndex) >= script.tipTranList.size()) return nullptr;
  const Live<Object>& anchor = script.tipTranList[size_t(script.curIndex)];
  return anchor && anchor->IsActive() && PointToPress(*anchor->Child(0)) ? anchor->Child(0) : nullptr;
}

bool Beginner::FollowTip(float seconds) {
  return Reach([this] { return Spot() != nullptr; }, seconds) && Push(*Spot());
}

testing::AssertionResult Beginner::FollowStep() {
  const TutorialMgr& tutorials = *TutorialMgr::Instance();
  const eTutorialStep due = tutorials.curTutorialStep;
  const auto is_over = [&] { return !tutorials.CheckStep(due); };
  for (int tips = 0; !is_over(); ++tips) {
    if (const auto& layer = tutorials.rootCanvas; layer && layer->unlockTipObj->IsActive()) Push(*layer->unlockTipObj);
    if (!Reach([&] { return Spot() || is_over(); }))
      return testing::AssertionFailure() << NameOf(due) << " stops after " << tips << " tips\n" << log.Take();
    if (is_over()) break;
    world.Run(0.5f);
    TakePictures(NameOf(due) + std::to_string(tips + 1));
    FollowTip();
  }
  return testing::AssertionSuccess();
}
