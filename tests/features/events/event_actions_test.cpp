// The lobby's Events: the carousel, the quiz, the call and the score event.
#include "account/account_data.h"
#include "features/events/action_panel.h"
#include "features/events/event_mgr.h"
#include "features/events/event_phone_mgr.h"
#include "features/events/question_answer_mgr.h"
#include "features/events/score_canvas.h"
#include "features/events/score_mgr.h"
#include "features/phone/phone_canvas.h"
#include "features/phone/phone_mgr.h"
#include "features/pve/adventuring.h"
#include "foundation/language_text.h"
#include "lobby/ui_lobby_event.h"
#include "ui/dialogue/dialog_canvas.h"

namespace {

// Item that pays for a call in the Events; a call that gets through takes 20.
constexpr uint32_t kPhoneCoins = 259;

struct EventActions : Adventuring {
  static ActionPanel& Carousel() { return *ActionPanel::Instance(); }
  // The action of the card that the carousel treats as its target, which is the one that reacts to
  // a push.
  static eEventActionType InFront() { return Carousel().targetToggle->curData->m_eType; }
  void OpenEvents() {
    ASSERT_TRUE(EnterLobby());
    ASSERT_TRUE(Push("Events"));
  }
  // Drags from the middle of the front card and then waits until the carousel has come to rest, so
  // the next check doesn't see it moving.
  void DragCards(float pixels) {
    const Vector2 from = MiddleOf(*Carousel().targetToggle->object());
    Drag(from, from + Vector2{pixels, 0});
    world.Run(1);
  }
  // A wrong answer is the one after the right one, wrapped at four: if the right one is 3, the
  // wrong one is (3 + 1) % 4 = 0. The button that follows differs too, so pushing it also confirms
  // how the quiz judged the answer.
  void Answer(bool right) {
    const QuestionAnswerMgr& quiz = *QuestionAnswerMgr::Instance();
    ASSERT_TRUE(Push(*quiz.rootCanvas->answerTextList[size_t(quiz.curRightAnswer + !right) % 4]->object()->parent()));
    ASSERT_TRUE(Push(right ? "Continue" : "Start over"));
  }
  void Ring() {
    ASSERT_TRUE(Push("Call"));
    ASSERT_TRUE(Push("m_GoConfirm"));
  }
};

TEST_F(EventActions, DragsBringEachActionToTheFront) {
  OpenEvents();
  TakePictures("events");
  using enum eEventActionType;
  // The call's card is in front at the start. A drag of 180 is too short and springs back, 300
  // moves by one card, and at either end a further drag stays where it is instead of wrapping
  // round.
  for (auto [pixels, front] : {std::pair{-180.f, Phone},
                               {-300, Score},
                               {-300, Score},
                               {180, Score},
                               {300, Phone},
                               {300, Question},
                               {300, Question},
                               {-300, Phone}}) {
    DragCards(pixels);
    EXPECT_EQ(InFront(), front) << pixels;
    EXPECT_NEAR(Carousel().targetToggle->object()->AnchoredPosition().x, 0, 1);
    EXPECT_TRUE(Sees("1/1 to 12/31"));
  }
  ASSERT_TRUE(Push("The Quiz"));
  EXPECT_FALSE(QuestionAnswerMgr::Instance()->rootCanvas) << "only the card in front reacts";
  ASSERT_TRUE(Push("←"));
  EXPECT_FALSE(Carousel().rootCanvas);
  EXPECT_TRUE(UI_LobbyEvent::Instance()->IsRootShow());

  // With all its steps done the quiz closes on its own, while the other actions keep the Events
  // open.
  Command("stat QuestionAwardStep 3");
  EXPECT_FALSE(EventMgr::CheckSingleActionOpen(Question));
  // The actions run to 12/31, so ten minutes before midnight they are still open and an hour later
  // none is.
  Command("clock.set('2098-12-31 23:50')");
  EXPECT_TRUE(EventMgr::CheckHasAction());
  Command("skip 1 hour");
  EXPECT_FALSE(EventMgr::CheckHasAction());
}

TEST_F(EventActions, FiveRightAnswersInARowPayOnce) {
  OpenEvents();
  DragCards(600);
  TakePictures("events_quiz");
  ASSERT_TRUE(Push("The Quiz"));
  TakePictures("quiz_start");
  ASSERT_TRUE(Push("Start"));
  // The wrong third answer sets the row back to nothing, and the two after it count anew. The quiz
  // therefore resumes at question 3, even after it was closed and opened again.
  for (bool right : {true, true, false, true, true}) Answer(right);
  TakePictures("quiz");
  ASSERT_TRUE(Push("←"));
  ASSERT_TRUE(Push("The Quiz"));
  ASSERT_TRUE(Push("Start"));
  EXPECT_EQ(QuestionAnswerMgr::Instance()->rootCanvas->questionIndexText->text(), "3");
  for (int question = 3; question <= 5; ++question) Answer(true);

  // A refused claim must leave the reward open, so that the same button works once the server
  // accepts it.
  Command("refuse.QuestionAwardRes = 3");
  ASSERT_TRUE(Push("Claim"));
  ASSERT_TRUE(Push("m_GoConfirm"));
  Command("refuse = {}");
  ASSERT_TRUE(Push("Claim"));
  EXPECT_TRUE(Sees("Today's reward is yours"));
  EXPECT_FALSE(Pressable("Start"));
  // The reward includes a chapter for the phone, which is unlocked and marked as new without
  // another login.
  EXPECT_TRUE(IsPhoneChapterUnlocked(701));
  EXPECT_TRUE(PhoneMgr::Instance()->marks.CheckIsNewChapter(701));
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
  ASSERT_TRUE(LogInAgain());
  EXPECT_FALSE(Player().canAnswerToday);
}

TEST_F(EventActions, ACallIsPaidOnlyOnceItIsThrough) {
  OpenEvents();
  ASSERT_TRUE(Push("A Night Call"));
  ASSERT_TRUE(ReachVisible<DialogCanvas>(1));
  Visible<DialogCanvas>()->Skip();
  world.Run(1);
  TakePictures("call");
  const uint32_t coins = Player().GetItemCount(kPhoneCoins);
  // Both ways out are taken before the call gets through. The time that passes afterwards would
  // let a call that is still running finish and take its price.
  for (const char* way_out : {"Hang up", "←"}) {
    Ring();
    ASSERT_TRUE(Push(way_out));
    world.Run(3);
    EXPECT_EQ(Player().GetItemCount(kPhoneCoins), coins) << way_out;
  }
  // The last way out left the screen, so it is opened again.
  ASSERT_TRUE(Push("A Night Call"));
  Ring();
  TakePictures("calling");
  world.Run(3);
  EXPECT_EQ(Player().GetItemCount(kPhoneCoins), coins - 20);
  EXPECT_TRUE(IsPhoneChapterUnlocked(601));
  EXPECT_TRUE(Sees("Vale"));
  ASSERT_TRUE(Push("Hang up"));
  EXPECT_FALSE(PhoneMgr::Instance()->rootCanvas) << "the phone goes with the call";
  EXPECT_TRUE(MatchesFreshLogin());

  Command("refuse.UnlockExtraChapterRes = 1");
  // Starts the call past the question about its price. When the server has no chapter left to
  // give, the player gets a message and the calling panel must not stay behind it.
  EventPhoneMgr::Instance()->StartCall();
  world.Run(3);
  EXPECT_EQ(BoxText(), LanguageText("AllPhoneFinished"));
  ASSERT_TRUE(Push("m_GoConfirm"));
  EXPECT_FALSE(EventPhoneMgr::Instance()->rootCanvas->callingPanel->IsActiveSelf());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(EventActions, TheTournamentsLevelsEarnPointRewards) {
  OpenEvents();
  DragCards(-600);
  ASSERT_TRUE(Push("The Tournament"));
  EXPECT_FALSE(Visible<CanvasScore>()->redpoint_obj->IsActive());
  ASSERT_TRUE(Push("Fight"));
  ASSERT_TRUE(Battle());
  ASSERT_TRUE(ReachVisible<CanvasScore>(3));
  // A fight uses up one of three attempts and a sweep another, so the count goes from 2 here to 1
  // below.
  EXPECT_TRUE(Sees("Attempts: 2 of 3"));
  TakePictures("score");

  ASSERT_TRUE(Push("Sweep"));
  TakePictures("score_sweep");
  // The first push opened the sweep's window; this "Sweep" is the button inside it that carries it
  // out.
  ASSERT_TRUE(Then({"Sweep", "×"}));
  EXPECT_TRUE(Sees("Attempts: 1 of 3"));

  // Points enough for a first reward, given directly instead of being earned in more fights.
  Command("give item 498 10");
  ASSERT_TRUE(Push("Rewards"));
  ASSERT_TRUE(Push("Claim"));
  world.Run(4);
  TakePictures("score_rewards");
  EXPECT_EQ(Visible<AwardUI>()->_score_items.back()->awardIndex, 1u) << "what is claimed goes to the end";
  ASSERT_TRUE(Push("For places"));
  TakePictures("score_places");
  EXPECT_TRUE(MatchesFreshLogin());
  ASSERT_TRUE(Push("×"));

  // The event is still on the calendar but its fights are over by this day. The screen was opened
  // before, so the push itself has to check the time.
  Command("clock.set('2098-12-26 12:00')");
  ASSERT_TRUE(Push("Fight"));
  EXPECT_EQ(HintText(), LanguageText("PointEventOverTime"));
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
