// The tutorial battles, played by doing only what their tips ask for.
#include "battle/tutorial/battle_tutorial.h"

#include "battle/tutorial/tutorial_battle_mgr.h"
#include "engine/format.h"
#include "features/tutorial/beginner.h"
#include "practice/battle_player.h"

namespace {

struct TutorialBattles : Beginner {
  // Types the command and plays until the first tip.
  testing::AssertionResult Enter(uint32_t level) {
    if (auto entered = EnterLobby(); !entered) return entered;
    servers.Type(Format("battle {0} 7", level));
    const auto has_tip = [this] {
      SkipBattleStory();
      return !BattleTutorial::IsNull() && HasTip();
    };
    return Reach(has_tip, 60) ? testing::AssertionSuccess() : testing::AssertionFailure() << log.Take();
  }
};

struct TutorialBattle : TutorialBattles, testing::WithParamInterface<uint32_t> {};

TEST_P(TutorialBattle, IsPlayedByFollowingItsTips) {
  ASSERT_TRUE(Enter(GetParam()));
  EXPECT_TRUE(FollowBattle());
  EXPECT_EQ(Complaints(), "");
}

INSTANTIATE_TEST_SUITE_P(All, TutorialBattle, testing::Values(505, 506, 507, 508, 509, 510));

}  // namespace
