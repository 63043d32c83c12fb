// What a new player is offered: the seven days and the books.
#include "account/account_data.h"
#include "engine/scene.h"
#include "features/cards/new_card_effect.h"
#include "features/cards/scroll_mgr.h"
#include "features/tasks/novice_collection_canvas.h"
#include "features/tasks/seven_day_task_mgr.h"
#include "features/tasks/task_mgr.h"
#include "foundation/language_text.h"
#include "lobby/ui_lobby_event.h"
#include "playing.h"

namespace {

struct FirstDays : Playing {
  // The dot tells that something can be claimed. Its parent is the whole entry in the lobby, which
  // the tests expect to disappear once the seven days are over.
  static const Object& SevenDayDot() { return *UI_LobbyEvent::Instance()->sevenDayTaskRemind; }
};

TEST_F(FirstDays, TheDaysOpenOneByOneAndEndWithTheFinalAward) {
  // Set before the login, so that tasks of the first day are already complete when the lobby asks
  // for the dot.
  servers.Do("set_stat('KillEnemyCnt', 20)");
  ASSERT_TRUE(EnterLobby());
  EXPECT_TRUE(SevenDayDot().IsActive());
  ASSERT_TRUE(Push("Seven days"));
  TakePictures("seven_days");
  EXPECT_FALSE(Pressable("Day 2"));
  EXPECT_EQ(SevenDayTaskMgr::Instance()->rootCanvas->leftDayText->text(), "9");

  // The refusal must give the button back, or the award could not be claimed until the screen is
  // opened anew.
  Command("refuse.SevenDayTaskAwardRes = 4");
  ASSERT_TRUE(Push("Claim"));
  ASSERT_TRUE(Push("m_GoConfirm"));
  EXPECT_TRUE(Pressable("Claim", 1)) << "the button is back";
  Command("refuse = {}");
  // The order matters: the third task becomes complete only through the first two claims. With all
  // three claimed nothing is left to fetch, so the dot goes out.
  for (int task = 0; task < 3; ++task) ASSERT_TRUE(Push("Claim")) << "the third asks for the other two";
  EXPECT_TRUE(Sees("(3/3)"));
  ASSERT_TRUE(Push("←"));
  EXPECT_TRUE(UI_LobbyEvent::Instance()->IsRootShow());
  EXPECT_FALSE(SevenDayDot().IsActive());

  // Six days after the first is day 7. The statistics for the days between are set by hand, so
  // that one claim on the last day is all that the final award still waits for.
  Command("skip 6 days");
  Command("for day = 147, 151 do set_stat(day, 15) end set_stat(152, 3)");
  ASSERT_TRUE(Push("Seven days"));
  ASSERT_TRUE(Push("Day 7"));
  EXPECT_FALSE(Pressable("Final award"));
  ASSERT_TRUE(Push("Claim"));
  ASSERT_TRUE(Push("Final award"));
  TakePictures("final_award");
  const uint32_t fragments = Player().GetItemCount(6009);
  ASSERT_TRUE(Push("Claim"));
  EXPECT_EQ(Player().GetItemCount(6009), fragments + 30);
  ASSERT_TRUE(Push("←"));
  EXPECT_FALSE(SevenDayDot().parent()->IsActive());
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
  ASSERT_TRUE(LogInAgain());
  // Once everything is claimed, a new login doesn't create the manager at all, so the lobby has to
  // hide the entry without it.
  EXPECT_TRUE(SevenDayTaskMgr::IsNull());
  EXPECT_FALSE(SevenDayDot().parent()->IsActive()) << "what is over isn't \"Not open yet\"";
}

TEST_F(FirstDays, TheCardOfACompleteTaskCanBeGivenAwayBeforeTheClaim) {
  ASSERT_TRUE(EnterLobby());
  Command("skip 1 day");
  // Gives away every copy of the card after the task was completed. The claim must rest on the
  // completion, not on what the player still holds.
  Command("pay({ cards = { [3005] = card_count(3005) } })");
  Command("SevenDayTaskAwardReq({ taskId = 6 })");
  EXPECT_EQ(Command("stat_flag(147, 2)"), "true");
}

TEST_F(FirstDays, ACompleteTaskStaysSoWhateverItsStatisticReadsLater) {
  servers.Do("set_stat('KillEnemyCnt', 20)");
  ASSERT_TRUE(EnterLobby());
  // Works out the state of the second task of day 1 anew on each call, so every check sees the
  // statistic as it is at that moment.
  const auto state = [] {
    const auto defeats = SevenDayTaskStaticDataSingleton::Instance()->GetDataList(1)[1];
    return SevenDayTaskMgr::Instance()->SetSingleTaskState(defeats).m_eTaskState;
  };
  ASSERT_EQ(state(), SevenDayTaskStaticData::eSate::Complete);
  // Drops the statistic from 20 to 3. The completion seen once must outlast this and the reload of
  // the lobby scene, but not a new login, after which the 3 alone counts.
  Command("set_stat('KillEnemyCnt', 3)");
  EXPECT_EQ(state(), SevenDayTaskStaticData::eSate::Complete);
  world.Get<Scenes>().Load("03-Lobby");
  world.Run(1);
  EXPECT_EQ(state(), SevenDayTaskStaticData::eSate::Complete);
  ASSERT_TRUE(LogInAgain());
  EXPECT_EQ(state(), SevenDayTaskStaticData::eSate::Undone) << "another player may have signed in";
}

TEST_F(FirstDays, TheFirstBooksCardsUnlockTheCardScreen) {
  servers.Do("account.role.playerTaskInfos.taskCompleteInfo = ''");
  ASSERT_TRUE(EnterLobby());
  SkipLessons();
  // Clicks the way to the cards while it is still locked, which must bring a hint instead of the
  // screen.
  Click(*UI_LobbyEvent::Instance()->mainRoot->FindBelow("Rem"));
  EXPECT_EQ(HintText(), LanguageText("ScrollLocked"));
  EXPECT_TRUE(UI_LobbyEvent::Instance()->collectionHint->IsActive());
  ASSERT_TRUE(Push("Newcomer"));
  TakePictures("book");
  const uint32_t copies = Player().GetScrollCount(3005);
  // The lock is checked before every claim, so two cards must not be enough. Each claim plays an
  // effect over the book; it has to be closed and given time to go before the next button can be
  // pushed.
  for (int card = 0; card < 3; ++card) {
    EXPECT_FALSE(TaskMgr::IsScrollPanelUnlocked());
    ASSERT_TRUE(Push("Claim"));
    ASSERT_TRUE(Visible<GetNewCardEffectCanvas>());
    Press(Key::Escape);
    world.Run(0.5f);
  }
  // Three cards were claimed, but only one of them is 3005, so its count grows by one.
  EXPECT_EQ(Player().GetScrollCount(3005), copies + 1);
  TakePictures("book_cards");
  ASSERT_TRUE(Push("To the cards"));
  EXPECT_TRUE(UI_ScrollMgr::Instance()->rootCanvas);
  ASSERT_TRUE(Push("←"));
  // The three claims and the visit to the card screen together fill the book.
  EXPECT_TRUE(Sees("4/4"));
  ASSERT_TRUE(Push("←"));
  EXPECT_TRUE(Pressable("Cards"));
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(FirstDays, TheBooksAreTheThirdTaskTab) {
  servers.Do("clear_level(514)");
  ASSERT_TRUE(EnterLobby());
  NoviceCollectionMgr& books = *NoviceCollectionMgr::Instance();
  ASSERT_TRUE(Push("Tasks"));
  ASSERT_TRUE(Push("Newcomer"));
  EXPECT_EQ(books.m_uiCurBookID, 2u) << "the first is complete";
  ASSERT_TRUE(Push("Claim"));
  EXPECT_TRUE(Sees("Claimed"));
  ASSERT_TRUE(Push("The Book of Small Steps"));
  TakePictures("book_tab");
  ASSERT_TRUE(Push("The Collector's First Book"));
  // Any change of the account refreshes the open tab. The player has gone back to the first book,
  // and the refresh must not jump to the second, where the tab opened.
  Command("give stamina 5");
  EXPECT_EQ(books.m_uiCurBookID, 1u) << "a refresh keeps the book";
  // Both ways out, another tab and the back button, must drop the canvas, which is why the tab is
  // opened a second time.
  ASSERT_TRUE(Push("Daily"));
  EXPECT_FALSE(books.rootCanvas);
  ASSERT_TRUE(Push("Newcomer"));
  ASSERT_TRUE(Push("←"));
  EXPECT_FALSE(books.rootCanvas);
  EXPECT_TRUE(UI_LobbyEvent::Instance()->IsRootShow());
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
