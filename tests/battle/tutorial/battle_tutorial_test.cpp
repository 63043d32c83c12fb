// The tutorial battles, played by doing only what their tips ask for.
#include "battle/tutorial/battle_tutorial.h"

#include "battle/logic/battle_logic_static.h"
#include "battle/scene/fighters/hero.h"
#include "battle/screen/battle_view.h"
#include "battle/screen/cards/show_fighters.h"
#include "battle/screen/hand/operation_static.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "battle/tutorial/tutorial_battle_mgr.h"
#include "engine/format.h"
#include "engine/template.h"
#include "features/tutorial/beginner.h"
#include "net/client_socket_mgr.h"
#include "practice/battle_player.h"

namespace {

// Tests of a single battle use this fixture and name the level themselves; TutorialBattle below
// takes it from the test's parameter.
struct TutorialBattles : Beginner {
  // Types the command and plays until the first tip.
  testing::AssertionResult Enter(uint32_t level) {
    if (auto entered = EnterLobby(); !entered) return entered;
    servers.Type(Format("battle {0} 7", level));
    // The condition also acts: each time Reach checks it, the story is skipped, so that dialogue
    // can't hold up the wait for the tip.
    const auto has_tip = [this] {
      SkipBattleStory();
      return !BattleTutorial::IsNull() && HasTip();
    };
    // What was logged on the way becomes the failure's message.
    return Reach(has_tip, 60) ? testing::AssertionSuccess() : testing::AssertionFailure() << log.Take();
  }
};

struct TutorialBattle : TutorialBattles, testing::WithParamInterface<uint32_t> {};

TEST_P(TutorialBattle, IsPlayedByFollowingItsTips) {
  ASSERT_TRUE(Enter(GetParam()));
  EXPECT_TRUE(FollowBattle());
  EXPECT_EQ(Complaints(), "");
}

// The tips are followed as far as "Cut", then the line is cut and the box about it confirmed. Once
// a tutorial exists again, the battle has to be playable without following a single tip.
TEST_P(TutorialBattle, LeavesThePlayerAloneAfterACutLine) {
  ASSERT_TRUE(Enter(GetParam()) && FollowTip("Cut"));
  servers.Do("cut()");
  ASSERT_TRUE(Reach([this] { return !BoxText().empty(); }) && Push("m_GoConfirm"));
  ASSERT_TRUE(Reach([] { return !BattleTutorial::IsNull(); }));
  BattlePlayer player(servers, 1);
  // Sixty moves are the limit, so a battle that is stuck fails at the check below instead of
  // running forever.
  for (int moves = 0; moves < 60 && !HasBattleEnded(); ++moves) {
    EXPECT_EQ(player.Rest(), "");
    player.Act();
  }
  EXPECT_TRUE(HasBattleEnded());
}

TEST_F(TutorialBattles, OneLevelIntroducesACardUntilThatIsPutAway) {
  ASSERT_TRUE(EnterLobby());
  servers.Type("battle 513 7");
  // The manager and its canvas may both not exist yet, so each is checked before the next is used.
  // Every call skips the story as well, which also keeps the battle going during the moves below.
  const auto shows_card = [] {
    SkipBattleStory();
    const auto& battle = TutorialBattleMgr::Instance();
    return battle && battle->scrollTipCanvas && battle->scrollTipCanvas->object()->IsActive();
  };
  ASSERT_TRUE(Reach(shows_card, 60));
  world.Run(1);
  TakePictures("NewCard");
  EXPECT_TRUE(Sees("Travel Bread"));
  ASSERT_TRUE(Push("×"));
  EXPECT_TRUE(Pressable("Menu"));
  Command("truth");
  BattlePlayer player(servers, 1);
  for (int moves = 0; moves < 4; ++moves) {
    player.Act();
    EXPECT_EQ(player.Rest(), "");
    EXPECT_FALSE(shows_card());
  }
  EXPECT_EQ(Complaints(), "");
}

// While a card is held the bubble hangs below the operation object, and on release it has to
// return to its old parent and position.
TEST_F(TutorialBattles, TheBubbleMakesWayForACardsDetails) {
  ASSERT_TRUE(Enter(507));
  TutorialMgr& tutorials = *TutorialMgr::Instance();
  const Object& bubble = *tutorials.rootCanvas->battleNTipShow->object();
  Object* const layer = bubble.parent();
  // Parent and position are compared separately, since a change of parent alone could leave the
  // bubble in another place.
  const Vector3 place = bubble.Position();
  Hold(*SkillOperationStatic::Instance()->m_ListSkillCardDownInteractObj[0], 1);
  EXPECT_TRUE(bubble.IsBelow(OperationStatic::Instance()->object()));
  Release();
  EXPECT_EQ(bubble.parent(), layer);
  EXPECT_EQ(bubble.Position(), place);
  tutorials.ResetBattleTipParent(true);
  ClientSocketMgr::Instance()->BackInit();
  world.Run(3);
  // The canvas is asked rather than the reference above, which would dangle if the bubble had been
  // destroyed.
  EXPECT_TRUE(tutorials.rootCanvas->battleNTipShow) << "it outlives the battle";
}

TEST_F(TutorialBattles, TheHandMakesWayForAPopupAndLeavesWithTheBattle) {
  ASSERT_TRUE(Enter(507));
  const auto& hand = TutorialMgr::Instance()->rootCanvas->handTipTra;
  ShowHeroSkillStatic::Instance()->Show(view::CurHero());
  world.Run(1);
  BattleTutorial::Instance()->ShowHandTip();  // when the voice has ended
  world.Run(1);
  // Switched on itself but not visible: something above the hand in the tree is off while the
  // popup is open. Closing the popup must show the hand again without another call of ShowHandTip.
  EXPECT_TRUE(hand->IsActiveSelf() && !hand->IsActive());
  ASSERT_TRUE(Push("×"));
  ASSERT_TRUE(Reach([&] { return hand->IsActive(); }));
  Command("end_battle lose");
  ASSERT_TRUE(Reach(HasBattleEnded));
  world.Run(3);
  // Here the hand itself has to be off. IsActive would also be false if just a parent were hidden.
  EXPECT_FALSE(hand->IsActiveSelf());
}

TEST_F(TutorialBattles, APressBesideAQuestionTurnsNoPage) {
  ASSERT_TRUE(Enter(505));
  // A reference, so each comparison below reads the page as it is at that moment.
  const int& page = BattleTutorial::Instance()->curState;
  const int before = page;
  EscQuit::Quit();
  world.Run(1);
  // The same press in the corner is made twice: with the question open it must do nothing, and
  // after Cancel it turns exactly one page.
  Click(Vector2{5, 5});
  EXPECT_EQ(page, before);
  ASSERT_TRUE(Push("m_GoCancel"));
  Click(Vector2{5, 5});
  EXPECT_EQ(page, before + 1);
}

TEST_F(TutorialBattles, OnlyOneWhoCanUseNothingMayWaitDuringALesson) {
  ASSERT_TRUE(Enter(507));
  BattleLogicStatic& logic = *BattleLogicStatic::Instance();
  const uint32_t hero = logic.GetCurHeroIndex();
  const auto has_ended_phase = [&] { return logic.GetCurHeroIndex() != hero; };
  // Called directly, past the button. For three seconds the same hero has to stay current, which
  // shows that the wait was refused.
  logic.UseAction_Wait();
  EXPECT_FALSE(Reach(has_ended_phase, 3));
  // The braces around the hero are joined on by hand, because Format reads braces as placeholders.
  // For hero 3 the first command ends in "uniqueId = 4001, buffId = 4001, turn = 2, affectIds =
  // {3}})".
  for (uint32_t buff : {4001, 4002})  // frost and silence
    servers.Do("send('BuffCreateNotify', {" + Format("uniqueId = {0}, buffId = {0}, turn = 2, affectIds = ", buff) +
               "{" + std::to_string(hero) + "}})");
  // The notices take time to arrive, and pressing Wait before both states hold would test the
  // refusal again.
  ASSERT_TRUE(Reach([&] { return logic.GetCurHero()->IsFreeze() && logic.GetCurHero()->IsSilence(); }));
  world.Run(2);
  ASSERT_TRUE(Push("Wait"));
  EXPECT_TRUE(Reach(has_ended_phase));
}

TEST_F(TutorialBattles, TheLessonAboutWaitingLetsThePlayerWait) {
  ASSERT_TRUE(Enter(510) && FollowTip("Guard"));
  const Ref<Hero> hero = view::CurHero();
  EXPECT_TRUE(Pressable("Cards"));
  ASSERT_TRUE(Push("Wait"));
  EXPECT_TRUE(Reach([&] { return view::CurHero() != hero; }));
}

// No level leads to it; here it takes the place of the second battle's lessons.
TEST_F(TutorialBattles, TheScriptedBattleThatNoLevelUsesCanBePlayed) {
  ASSERT_TRUE(EnterLobby());
  servers.Type("battle 506 7");
  ASSERT_TRUE(Reach([] { return !BattleTutorial::IsNull(); }));
  // The level's own tutorial has to go first; the scripted one is then made from a template below
  // the same manager, and FollowBattle plays it like the others.
  Destroy(BattleTutorial::Instance()->object());
  Template::Parse(R"(<battleTutorial script="BattleTutorial_FakeBattle"/>)", "spare")
      ->Make(TutorialBattleMgr::Instance()->object());
  EXPECT_TRUE(FollowBattle());
  EXPECT_EQ(Complaints(), "");
}

// Both parameterised tests run once for each of these seven levels, which makes fourteen runs.
INSTANTIATE_TEST_SUITE_P(All, TutorialBattle, testing::Values(505, 506, 507, 508, 509, 510, 9501));

}  // namespace
