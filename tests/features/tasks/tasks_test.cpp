/*
 * Plays through the task and achievement screens against a scripted server and compares what the
 * player sees with what the managers hold. A test usually shapes the account with server commands,
 * enters the lobby, presses controls by their caption or field name, and then reads the state back
 * through the helpers of the fixture. Those helpers look everything up anew from the live
 * singletons, so they give the current row even after a claim has rebuilt the list. Where a test
 * calls MatchesFreshLogin, the state the client reached by itself must equal what a new login
 * would bring.
 */
#include "account/account_data.h"
#include "battle/results/ending.h"
#include "dispatch/requests/task_requests.h"
#include "features/activities/returning/reback_mgr.h"
#include "features/heroes/with_heroes.h"
#include "features/pve/adventure/map_book_select_mgr.h"
#include "features/pve/chests.h"
#include "features/tasks/achievement_helper.h"
#include "features/tasks/achievement_mgr.h"
#include "features/tasks/task_canvas.h"
#include "features/tasks/task_show.h"
#include "foundation/language_text.h"
#include "lobby/ui_lobby_event.h"
#include "tables/achievements.h"
#include "tables/daily_tasks.h"
#include "ui/ui_lobby_singleton.h"

namespace {

uint32_t CountOfTask(uint32_t task) {
  return TaskMgr::GetDailyTaskStatisCount(TaskStaticDataSingleton::Instance()->GetStaticData(task));
}

// Finish is the state between reached and claimed, so this turns false again once the reward is
// taken.
bool CanClaimAchievement(uint32_t id) {
  auto row = AchievementStaticDataSingleton::Instance()->GetStaticData(id);
  return AchievementHelper::CheckState(row).achiState == AchievementState::Finish;
}

struct Tasks : Ending {
  static TaskMgr& Manager() { return *TaskMgr::Instance(); }
  static TaskShow& FirstDaily() { return *Manager().rootCanvas->dailyTaskPanel->dailyTaskShowList[0]; }
  // The task must be among the rows on show, since the result of the search is dereferenced at
  // once.
  static TaskShow& RowOf(uint32_t task) {
    auto& rows = Manager().rootCanvas->dailyTaskPanel->dailyTaskShowList;
    return **std::ranges::find(rows, task, [](auto& row) { return row->curTaskData->m_uiID; });
  }
  static bool IsLobbyDotOn() { return UI_LobbyEvent::Instance()->taskCompleteHint->IsActiveSelf(); }
  // The ID of the first entry listed for the group, which stands for the step the group is at. The
  // group must be listed.
  static uint32_t StepOf(uint32_t group) {
    auto& steps = Manager().achiTaskDataList;
    return (*std::ranges::find(steps, group, [](auto row) { return row->m_uiGroupType; }))->m_uiID;
  }
  // Fills the flags with 100 bytes of 255, so 800 bits are all set and no achievement covered by
  // them is left to claim.
  void ClaimAllAchievements() { servers.Do("account.role.playerTaskInfos.taskCompleteInfo = ('\\255'):rep(100)"); }
};

TEST_F(Tasks, ADailyTaskFlashesLeavesAndOpensAChest) {
  // With the achievements out of the way, the lobby's dot can only come from the daily tasks.
  ClaimAllAchievements();
  ASSERT_TRUE(EnterLobby());
  EXPECT_TRUE(IsLobbyDotOn());
  ASSERT_TRUE(Push("Tasks"));
  TakePictures("daily");
  const size_t listed = Manager().dailyTaskDataList.size();
  const uint32_t dust = Player().RoleInfo->dust;
  ASSERT_EQ(FirstDaily().curTaskData->m_uiID, 1u);

  // The same chest is pressed again after the claim; here it has to answer that it isn't reached.
  ASSERT_TRUE(Push("activeAwardShowList"));
  EXPECT_TRUE(Sees("Not reached"));
  ASSERT_TRUE(Push("×"));

  // A refused claim must tell the player and leave the row claimable, which the second claim below
  // relies on.
  Command("refuse.CompleteTaskRes = 4");
  ASSERT_TRUE(Push("Claim"));
  EXPECT_NE(BoxText(), "");
  ASSERT_TRUE(Push("m_GoConfirm"));
  Command("refuse = {}");

  Click(*Pressable("Claim"));
  ASSERT_TRUE(Reach([] { return FirstDaily().completeFxObj->IsActive(); }, 1));
  EXPECT_EQ(FirstDaily().curTaskData->m_uiID, 1u) << "the row stays while it flashes";
  // Once the flash is over the next task moves up, the list is one shorter, and the reward of 10
  // dust and 20 points has arrived.
  world.Run(0.5f);
  EXPECT_NE(FirstDaily().curTaskData->m_uiID, 1u);
  EXPECT_EQ(Manager().dailyTaskDataList.size(), listed - 1);
  EXPECT_EQ(Player().RoleInfo->dust, dust + 10);
  EXPECT_TRUE(Sees("20/100"));

  ASSERT_TRUE(Push("activeAwardShowList"));
  TakePictures("chest");
  ASSERT_TRUE(Push("Claim"));
  EXPECT_TRUE(Manager().rootCanvas->dailyTaskPanel->activeAwardShowList[0]->hasGetObj->IsActive());

  ASSERT_TRUE(Push(*RowOf(8).todoBtnObj));
  EXPECT_TRUE(ReachVisible<AdventrueCanvas>(1));
  Manager().ShowPanel(eTaskType::Daily);
  EXPECT_TRUE(Push("Daily")) << "an item's source leads back to the tasks";
  // Two screens lie above the lobby by now, the adventure and the tasks, so it takes two steps
  // back.
  for (int screen = 0; screen < 2; ++screen) ASSERT_TRUE(Push("←"));
  EXPECT_TRUE(UI_LobbyEvent::Instance()->IsRootShow());
  EXPECT_FALSE(IsLobbyDotOn());
  EXPECT_TRUE(MatchesFreshLogin());

  // The claimed task has to return with the new day, which brings the count back from one less to
  // the number first listed.
  Command("skip 1 day");
  ASSERT_TRUE(Push("Tasks"));
  ASSERT_TRUE(Push("←"));
  EXPECT_EQ(Manager().dailyTaskDataList.size(), listed) << "the lobby has asked for the new day's";
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Tasks, AClaimThatIsAnsweredAfterClosingStillRemovesItsTask) {
  ASSERT_TRUE(EnterLobby());
  const size_t listed = Manager().dailyTaskDataList.size();
  // The request is sent with no task screen open, so the answer has to update the list without a
  // row to flash, and must not leave isGetAwardRes set.
  TaskRequests::CompleteTaskReq(1);
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Manager().dailyTaskDataList.size(), listed - 1);
  EXPECT_FALSE(Manager().isGetAwardRes);
}

TEST_F(Tasks, AGroupShowsItsFirstUnclaimedStepWhereverItIsClaimed) {
  // Ten friends reach several steps of group 9 at once, so that they can be claimed out of order
  // below.
  servers.Do("set_stat('Friend_Max_Num', 10)");
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(Push("Tasks"));
  ASSERT_TRUE(Push("Achievements"));
  TakePictures("steps");
  ASSERT_EQ(Manager().rootCanvas->achiTaskPanel->taskShowList[0]->curAchiData->m_uiID, 11u);
  ASSERT_TRUE(Push("Claim"));
  EXPECT_EQ(StepOf(1), 12u);

  ASSERT_TRUE(Push("All achievements"));
  TakePictures("achievements");
  ASSERT_TRUE(Push("Friends"));
  // The reference is kept across the claims, so the dot is switched on and off in place.
  const Object& dot = *AchievementMgr::Instance()->tabRedList[4];
  ASSERT_TRUE(Push("Claim", 1));
  EXPECT_EQ(StepOf(9), 71u) << "the second step was claimed first";
  TakePictures("achieved");
  // Two claims follow the one made above. The dot must stay on until the third is made, and the
  // group then rests on step 73 with nothing to claim.
  for (int left = 2; left > 0; --left) {
    ASSERT_TRUE(Push("OK"));
    EXPECT_TRUE(dot.IsActive());
    ASSERT_TRUE(Push("Claim"));
  }
  ASSERT_TRUE(Push("OK"));
  EXPECT_FALSE(dot.IsActive());
  EXPECT_FALSE(Pressable("Claim"));
  EXPECT_EQ(StepOf(9), 73u);
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Tasks, TheScreenThatAskedShowsItsClaimWhateverLiesBeneath) {
  servers.Type("returning");
  ASSERT_TRUE(EnterLobby());
  RebackMgr::Instance()->Show();
  // The tasks are opened on top of the returning player's screen, and the claim has to be carried
  // out by the tasks.
  Manager().ShowPanel(eTaskType::Achi);
  ASSERT_TRUE(Push("Claim"));
  world.Run(0.5f);
  EXPECT_NE(Manager().rootCanvas->achiTaskPanel->taskShowList[0]->curAchiData->m_uiID, 11u);

  // The achievement screen is loaded first and then covered. A chest claimed on top must show its
  // reward there and leave no box waiting underneath.
  AchievementPanel::Instance()->LoadCanvas(true);
  MapBookSelectMgr::Instance()->Show();
  ClaimChest(1011);
  Settle();
  EXPECT_TRUE(Sees("Diamonds"));
  ASSERT_TRUE(Push("←"));
  EXPECT_FALSE(Pressable("OK")) << "what a chest gave was told at once";
  Manager().ShowPanel(eTaskType::Achi);
  ASSERT_TRUE(Push("All achievements"));
  EXPECT_TRUE(Visible<AchievementMgr>()) << "it has come to the front";
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Tasks, SomeJumpsHaveTheirOwnTerms) {
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(Push("Tasks"));
  const uint32_t book = UILobbySingleton::Instance()->CurBookIndex;
  // For a jump of kind 15 the second number is the book. Book 5 is locked, so the hint shows and
  // the chosen book stays as it was; book 2 opens and becomes the chosen one.
  Manager().JumptoOther(15, 5, 0);
  EXPECT_EQ(HintText(), LanguageText("Chaptlocked"));
  EXPECT_EQ(UILobbySingleton::Instance()->CurBookIndex, book);
  Manager().JumptoOther(15, 2, 0);
  EXPECT_TRUE(ReachVisible<AdventrueCanvas>(1));
  EXPECT_EQ(UILobbySingleton::Instance()->CurBookIndex, 2u);
  ASSERT_TRUE(Push("←"));
  // The adventure only covers the task screen, while a jump of kind 5 closes it.
  EXPECT_FALSE(Manager().IsRootCanvasNull());
  Manager().JumptoOther(5, 0, 0);
  EXPECT_TRUE(Manager().IsRootCanvasNull()) << "the friends take its place";
}

TEST_F(Tasks, PlayingCounts) {
  // Starting from no wins keeps task 1 unfinished, so that task 9 can come first after the
  // purchase and the one win below makes the count exactly 1.
  servers.Do("set_stat('DailyTask_PveWinTimes', 0)");
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(Push("Tasks"));
  ASSERT_TRUE(Push(*RowOf(9).todoBtnObj));
  ASSERT_TRUE(Push("Buy for"));
  EXPECT_EQ(FirstDaily().curTaskData->m_uiID, 9u) << "the purchase has finished it";

  ASSERT_TRUE(Fight("battle 511 7"));
  ASSERT_TRUE(End("win"));
  ASSERT_TRUE(Leave());
  EXPECT_EQ(CountOfTask(1), 1u);
  EXPECT_TRUE(CanClaimAchievement(131));
  EXPECT_TRUE(MatchesFreshLogin());
}

using TasksOfHeroes = WithHeroes;

TEST_F(TasksOfHeroes, RaisingAHeroCounts) {
  // The items pay for the star. The achievement is checked before and after, to show that raising
  // the star is what finishes it.
  Begin("give({ items = { [6001] = 200 } })");
  EXPECT_FALSE(CanClaimAchievement(141));
  ASSERT_TRUE(Pick(kMira) && Push("Next star") && Push("Raise the star"));
  EXPECT_EQ(CountOfTask(3), 1u);
  EXPECT_TRUE(CanClaimAchievement(141));
}

}  // namespace
