// Which step is due, what is reported of it, and how a step ends that can't go on.
#include "account/account_data.h"
#include "battle/logic/battle_logic_static.h"
#include "beginner.h"
#include "dispatch/message_handler.h"
#include "engine/focus.h"
#include "engine/format.h"
#include "features/friends/friend_challenge.h"
#include "features/tutorial/tutorial_script.h"
#include "lobby/ui_lobby_event.h"
#include "net/client_socket_mgr.h"
#include "net/protocol/statistics.h"
#include "practice/battle_player.h"

namespace {

using enum eTutorialStep;

// Checks which step TutorialMgr holds to be due, what the client reports of it, and that a step
// which is refused, cut off, interrupted or left early doesn't keep the lobby masked. Most tests
// first make a step due with Begin, shape the account on the server, and only then enter the
// lobby, because the client takes up the step at login. The helpers then bring the player to a
// certain tip or through a battle, and the results are read from the manager, from TakeReports and
// from the server's TutorialStage.
struct TutorialProgress : Beginner {
  static TutorialMgr& Tutorials() { return *TutorialMgr::Instance(); }
  // Whether the step can be finished or not.
  void FollowUntilItEnds() {
    const auto is_over = [] { return !Tutorials().currentStep; };
    // A step that is refused may end at any moment, so is_over is asked again after each wait and
    // before a tip is followed. Boxes are confirmed during the wait because one may stand in front
    // of the next tip. Twenty tips are the limit for a step that never ends.
    for (int tips = 0; tips < 20 && !is_over(); ++tips) {
      if (const auto& layer = Tutorials().rootCanvas; layer->unlockTipObj->IsActive()) Push(*layer->unlockTipObj);
      Reach([&] {
        ScriptedPlayer::ConfirmBox();
        return HasTip() || is_over();
      });
      if (!is_over()) FollowTip("Refused");
    }
    EXPECT_TRUE(is_over());
    EXPECT_FALSE(UI_LobbyEvent::Instance()->tutorialMaskImage->IsActive());
  }
  void MakeGoldCopyDue() {
    // Clears bit 17, the one GoldCopy sets when it is done, so that this lesson is due besides the
    // one the test has begun.
    servers.Do(
        "share('another', function() set_stat('TutorialUnlockInfo', flags.with(stat('TutorialUnlockInfo'), 17, false)) "
        "end)");
  }
  // To the words at which the screen can be used.
  void FollowToStaticTip(int tips) {
    // Follows the given number of tips after the announcement and then waits for one more, which
    // it leaves unpressed: with 2, the third tip is showing on return.
    ASSERT_TRUE(EnterLobby());
    ASSERT_TRUE(Push("unlockTipObj"));
    while (tips-- > 0) ASSERT_TRUE(FollowTip("ToStaticTip"));
    ASSERT_TRUE(Reach([this] { return HasTip(); }));
  }
  void WinAndReturn() {
    ASSERT_TRUE(Reach([] { return !BattleLogicStatic::IsNull(); }));
    servers.Type("end_battle win");
    // Nobody knows how many screens lie between the victory and the lobby, so each turn skips a
    // story if there is one and goes back once more.
    ASSERT_TRUE(Reach([] {
      SkipBattleStory();
      Focus::UseTagged("Back");
      return !UI_LobbyEvent::IsNull();
    }));
  }
};

TEST_F(TutorialProgress, OnlyAStepThatBeganBeforeCanBeSkipped) {
  Begin(MainTask);
  servers.Do("share('cleared', function() forget_level(507) set_stat('PetStage', 1) end)");
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(Tutorials().CheckStep(MainTask));
  EXPECT_FALSE(Pressable("skipBtn"));
  ASSERT_TRUE(FollowTip("Skip"));
  // One followed tip gives two reports, 4:41 and 4:42. After the new login the step begins again
  // with 4:41, and the skip then sends 1:3 with no 4:42 between them.
  EXPECT_EQ(TakeReports(), "4:41 4:42 ");
  Complaints();

  ASSERT_TRUE(LogInAgain());
  TakePictures("Skippable");
  ASSERT_TRUE(Push("skipBtn"));
  EXPECT_FALSE(BoxText().empty());
  TakePictures("SkipTutorial");
  ASSERT_TRUE(Push("m_GoConfirm"));
  EXPECT_EQ(Tutorials().curTutorialStep, UpgradeHero);
  EXPECT_FALSE(Tutorials().CheckInForceTutorial()) << "it waits for a level, and the player has outgrown the guide";
  EXPECT_EQ(TakeReports(), "4:41 1:3 ");
  EXPECT_FALSE(UI_LobbyEvent::Instance()->tutorialMaskImage->IsActive());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(TutorialProgress, AStepThatAwaitsItsBattleDoesntBeginAnewInTheLobby) {
  Begin(Task);
  // The search must outlast the look for a tip: the test watches for 3 and the battle comes after
  // 5, so the player is back in the lobby with the battle still to come.
  servers.Do("require('battle.modes').search_seconds = function() return 5 end");
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(PlayUntil([] { return MessageHandler::Instance()->m_bWaitingBattleStart; }));
  Focus::UseTagged("Back");
  EXPECT_FALSE(Reach([this] { return HasTip(); }, 3));
  ASSERT_TRUE(Reach([] { return !BattleLogicStatic::IsNull(); }));
  EXPECT_TRUE(FollowBattle());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(TutorialProgress, WhatIsDoneCountsBeforeTheServerSaysSo) {
  Begin(HeroCopy);
  MakeGoldCopyDue();
  ASSERT_TRUE(EnterLobby());
  TutorialMgr& tutorials = Tutorials();
  ASSERT_TRUE(tutorials.CheckStep(HeroCopy));
  // Asking anew which step is due must not replace the one that runs, although GoldCopy is due as
  // well.
  tutorials.UpdateCurStepData();
  EXPECT_TRUE(tutorials.CheckStep(HeroCopy)) << "it runs";

  TakeReports();
  const auto before = uint32_t(Player().GetDBStaticValue(Protocol::TutorialUnlockInfo));
  tutorials.SendTutorialStepToServer(false);
  tutorials.StepFinished();
  EXPECT_TRUE(tutorials.CheckStep(GoldCopy));
  for (bool at_start : {true, false}) tutorials.SendTutorialStepToServer(at_start);
  // The world doesn't run between these calls, so the second report can hold bit 9 only because
  // the client keeps its own record. If before were 0, the values would be 512 and then 131584,
  // which is 512 + 131072. The report at GoldCopy's start adds nothing of its own here.
  EXPECT_EQ(TakeReports(), Format("5:{0} 5:{1} ", before | 1u << 9, before | 1u << 9 | 1u << 17));
}

TEST_F(TutorialProgress, TheFirstStepsAreNoneOfTheFeatures) {
  Begin(StrengthenHero);
  ASSERT_TRUE(EnterLobby());
  TakeReports();
  for (int step = 0; step < 2; ++step) {
    for (bool at_start : {true, false}) Tutorials().SendTutorialStepToServer(at_start);
    Tutorials().StepFinished();
  }
  // The end of StrengthenHero is told as the number of the step that follows, with type 1. College
  // is told as a bit with type 5, and that value has no bit for StrengthenHero.
  EXPECT_EQ(TakeReports(), Format("1:{0} 5:{1} ", int(College), 1u << int(College)));
}

TEST_F(TutorialProgress, ALevelGainedInABattleOpensItsLessonInTheLobby) {
  Begin(Dessert);
  // One point short of the Exp in the row for level 11, so that the experience from a single
  // victory is enough for the next level.
  servers.Do(
      "share('near', function() account.role.level = 11 account.role.experience = row_of('PlayerExpInfo', 11, "
      "'Lv').Exp - 1 end)");
  ASSERT_TRUE(EnterLobby());
  EXPECT_FALSE(Tutorials().CheckStep(Dessert));
  servers.Type("battle 9131");
  WinAndReturn();
  EXPECT_TRUE(Tutorials().CheckStep(Dessert));
}

TEST_F(TutorialProgress, ABeginnerCanBePutAtAnyStep) {
  with_tutorials = false;
  ASSERT_TRUE(EnterLobby("new"));
  with_tutorials = true;
  for (eTutorialStep step : {MainTask, Guild}) {
    Command(Format("tutorial {0}", int(step)));
    ASSERT_TRUE(LogInAgain("new"));
    EXPECT_TRUE(Tutorials().CheckStep(step));
  }
}

TEST_F(TutorialProgress, ABeginnerIsntHeldAtALockedLevel) {
  Begin(College);
  // Such a low level keeps the lesson's goal locked, so the step has to end by itself and let go
  // of the lobby.
  servers.Do("share('low level', function() account.role.level = 2 end)");
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(Tutorials().CheckSpecialStep(eTutorialSpecialStep::AdvCommon));
  FollowUntilItEnds();
  EXPECT_FALSE(Tutorials().CheckInForceTutorial());
  EXPECT_EQ(Complaints(), "");
}

// A missing one counts as ten seconds, for which the player would wait for the hand.
TEST_F(TutorialProgress, EveryTipHasItsVoice) {
  ASSERT_TRUE(EnterLobby());
  const auto expect_voice = [](const std::string& key) {
    Tutorials().PlayVoice(key);
    // The key "0" is let through without a voice; any other must last less than the ten that stand
    // for a missing one.
    EXPECT_TRUE(key == "0" || Tutorials().GetCurVoiceLength() < 10) << key;
  };
  for (const TutorialLobbyStaticData& row : TutorialLobbyStaticDataSingleton::Instance()->m_mapStaticData)
    for (const std::string& key : row.m_ListLangKey) expect_voice(key);
  for (const TutorialBattleSataticData& row : TutorialBattleStaticDataSingleton::Instance()->m_mapStaticData)
    for (const std::string& key : row.m_ListDialogKey) expect_voice(key);
}

// The college's last words show over its lessons, each of which has its own "Fight".
TEST_F(TutorialProgress, WhatHasBeenToldIsDoneWhenTheFightItInvitesToBegins) {
  Begin(College);
  FollowToStaticTip(2);
  ASSERT_TRUE(Push("Fight"));
  ASSERT_TRUE(Reach([] { return !BattleLogicStatic::IsNull(); }));
  EXPECT_EQ(Command("stat('TutorialStage')"), "10000") << "also if the line breaks now";
  WinAndReturn();
  EXPECT_FALSE(Tutorials().CheckInTutorial());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(TutorialProgress, TheTowersFightMayBeginBeforeTheLessonHasToldAll) {
  Begin(Tower);
  FollowToStaticTip(2);
  // Delays the answer to the progress reports, so that the fight can begin while the lesson is
  // still being told.
  Command("late.ChangeTutorialStageReq = 5");
  ASSERT_TRUE(Push("Fight") && Push("Enter battle"));
  WinAndReturn();
  EXPECT_FALSE(Tutorials().CheckInTutorial());
}

TEST_F(TutorialProgress, ALessonLeftInTheMiddleHoldsNobodyAndGoesOnWhereItWas) {
  Begin(Tower);
  FollowToStaticTip(2);
  ASSERT_TRUE(Push("←"));
  // Only one screen was left, so the lesson goes on as soon as the tower is opened again, without
  // a new announcement. The next test goes back twice, to the lobby, and there the announcement
  // must come first.
  ASSERT_TRUE(Push("Timed tower"));
  EXPECT_TRUE(FollowStep());
  EXPECT_EQ(Command("stat('TutorialStage')"), "10000");
}

TEST_F(TutorialProgress, ALessonLeftForTheLobbyIsAnnouncedForAsLongAsThePlayerReads) {
  Begin(Tower);
  FollowToStaticTip(2);
  ASSERT_TRUE(Push("←"));
  world.Run(1);
  ASSERT_TRUE(Push("←"));
  // Long enough to show that the announcement doesn't go away by itself before the player presses
  // it.
  world.Run(6);
  ASSERT_TRUE(Push("unlockTipObj"));
  EXPECT_TRUE(FollowStep());
  EXPECT_EQ(Command("stat('TutorialStage')"), "10000");
}

TEST_F(TutorialProgress, TheNextLessonBeginsWhenThePlayerGoesBackFromTheLastWords) {
  Begin(Guild);
  // Without a second lesson due, nothing would be announced after the guild's.
  MakeGoldCopyDue();
  FollowToStaticTip(1);
  ASSERT_TRUE(Push("←"));
  EXPECT_TRUE(Push("unlockTipObj"));
  EXPECT_TRUE(Tutorials().CheckStep(GoldCopy));
}

TEST_F(TutorialProgress, NobodyIsInvitedOutOfALesson) {
  Begin(Guild);
  ASSERT_TRUE(EnterLobby());
  Command("room_invitation Briar");
  EXPECT_EQ(BoxText(), "");
  Command("invite_match");
  EXPECT_FALSE(Visible<CanvasFriendChallenge>());
}

// Between two tips: while the announcement closes, and while the film about teams plays.
struct InterruptedStep : TutorialProgress, testing::WithParamInterface<std::pair<eTutorialStep, int>> {};

TEST_P(InterruptedStep, BeginsAnewAfterTheBattle) {
  const auto [step, tips] = GetParam();
  Begin(step);
  ASSERT_TRUE(EnterLobby());
  // Not every step has an announcement. For College, with no tips to follow, the battle is called
  // right after this press, while the announcement is still closing.
  if (Object* announcement = Pressable("unlockTipObj")) Push(*announcement);
  for (int tip = 0; tip < tips; ++tip) ASSERT_TRUE(FollowTip("ToBattle"));
  servers.Type("battle 511");
  WinAndReturn();
  EXPECT_EQ(Complaints(), "");
  EXPECT_TRUE(FollowStep());
}

INSTANTIATE_TEST_SUITE_P(, InterruptedStep, testing::Values(std::pair(College, 0), std::pair(UpgradeHero, 2)));

// The steps by number, each with the server refusing all that it is asked, or with the line cut after the first tip.
struct TroubledStep : TutorialProgress, testing::WithParamInterface<int> {};

TEST_P(TroubledStep, NeverLeavesTheLobbyMasked) {
  Begin(eTutorialStep(GetParam()));
  ASSERT_TRUE(EnterLobby());
  servers.Do("misbehave { refuse = 100 }");
  FollowUntilItEnds();
  // The refusals have to stop first, as the login needs the server's answers too.
  servers.Do("misbehave()");
  ASSERT_TRUE(LogInAgain());
}

TEST_P(TroubledStep, GoesOnAfterACutLine) {
  Begin(eTutorialStep(GetParam()));
  ASSERT_TRUE(EnterLobby());
  SkipLessons();
  const auto begin_and_cut = [this] {
    if (const auto& layer = Tutorials().rootCanvas; layer->unlockTipObj->IsActive()) Push(*layer->unlockTipObj);
    ASSERT_TRUE(FollowTip("Cut"));
    servers.Do("cut()");
    ASSERT_TRUE(Reach([this] { return !BoxText().empty(); }));
  };
  begin_and_cut();
  ASSERT_TRUE(Push("m_GoConfirm"));  // connects again
  world.Run(5);
  begin_and_cut();
  // The first cut is mended from the box, this second one by a whole new login; the step must
  // survive both.
  ASSERT_TRUE(LogInAgain());
  const auto is_over = [] { return !UI_LobbyEvent::IsNull() && !Tutorials().CheckStep(eTutorialStep(GetParam())); };
  EXPECT_TRUE(PlayUntil(is_over));
  // The next step may have begun already, so the mask needn't be gone: it must show exactly when a
  // step is running.
  EXPECT_EQ(UI_LobbyEvent::Instance()->tutorialMaskImage->IsActive(), bool(Tutorials().currentStep));
}

// Range leaves out its end, hence the + 1 that takes in Dessert. PetUnlock belongs to another enum
// and gets a suite of its own below.
INSTANTIATE_TEST_SUITE_P(, TroubledStep, testing::Range(int(ShopSummon), int(Dessert) + 1));
INSTANTIATE_TEST_SUITE_P(SecondPet, TroubledStep, testing::Values(int(eTutorialSpecialStep::PetUnlock)));

}  // namespace
