/*
 * Fires the tutorial hooks against faked features and compares the script call that each one
 * leaves behind. Both scripts are present, and the second stands at step 4 throughout, so a hook
 * that passed over the first script to reach the second would show up in the rows that expect no
 * call.
 */
#include <gtest/gtest.h>

#include "battle/logic/battle_hooks.h"
#include "fake_features.h"

namespace {

TEST(BattleTutorials, OnlyTheFirstScriptThatIsThereReactsAndOnlyInItsSteps) {
  FakeFeatures features{"BattleTutorial_ThirdBattle", "BattleTutorial_FiveBattle"};
  features.answers["BattleTutorial_FiveBattle.curState"] = 4;
  const struct {
    int step;
    void (*hook)();
    const char* called;
  } cases[] = {
      {3, BattleTutorialHooks::OnScrollShown, "BattleTutorial_ThirdBattle.Show()"},
      {4, BattleTutorialHooks::OnScrollShown, ""},
      {4, BattleTutorialHooks::OnSkillSent, "BattleTutorial_ThirdBattle.Complete()"},
      {11, BattleTutorialHooks::OnScrollSent, ""},
      {5, [] { BattleTutorialHooks::OnOwnPhaseStart(101); }, "BattleTutorial_ThirdBattle.Show()"},
  };
  for (const auto& [step, hook, called] : cases) {
    features.answers["BattleTutorial_ThirdBattle.curState"] = step;
    hook();
    EXPECT_EQ(features.Take(), called) << step;
  }
  // The first script still stands at step 5 here, set by the last row.
  EXPECT_TRUE(BattleTutorialHooks::OnWaitPressed());
  EXPECT_FALSE(BattleTutorialHooks::OnOpeningShown());
}

}  // namespace
