/*
 * Checks how screens, message boxes, hints and the waiting indicator share the display with the
 * lobby and with each other. The fixture plays the lobby itself: once installed it records whether
 * the managers show it and its particles. Screens opened through LoadingCanvasMgr raise a common
 * sorting order by 10 each and lower it on closing, while message boxes leave it alone. Most tests
 * open and close things in a certain sequence and read the order, the recorded flags or the boxes
 * found below the managers object.
 */
#include <gtest/gtest.h>

#include "boot/load_resource_mgr.h"
#include "dispatch/message_handler.h"
#include "driver.h"
#include "engine/canvas.h"
#include "features/guides/strengthen_mgr.h"
#include "features/tutorial/listening_step.h"
#include "net/protocol/account.h"
#include "tables/language.h"
#include "tables/message_boxes.h"
#include "ui/hint_mgr.h"
#include "ui/lobby_view.h"
#include "ui/message_box_mgr.h"
#include "ui/waiting_res_mgr.h"

namespace {

struct ScreensTest : testing::Test, LobbyView {
  // The tables are loaded before the managers are added. No lobby is installed here, so tests that
  // need one call MakeLobby first.
  ScreensTest() {
    LangStaticDataSingleton::CreateInstance()->Load();
    MessageBoxStaticDataSingleton::CreateInstance()->Load();
    managers->Add<LoadingCanvasMgr>();
    managers->Add<MessageBoxMgr>();
    managers->Add<HintMgr>();
    managers->Add<WaitingResMgr>();
    Object* asleep = Object::Make("launcher");  // so that it starts nothing
    asleep->SetActive(false);
    LoadResourceMgr::SetInstance(asleep->Add<LoadResourceMgr>(), true);
    LoadResourceMgr::Instance()->isUpdateFinish = true;
  }
  // A lobby that remembers what it was told.
  void MakeLobby() { Install(); }
  bool Exists() override { return true; }
  // Showing the lobby calls back into the manager that asked for it, so closing the last screen
  // has to bear a reset of the order halfway through.
  void Show(bool show, bool) override {
    lobby_shown = show;
    if (show) screens().ResetOrder();
  }
  void ShowParticles(bool show) override { particles_shown = show; }
  // Hands the manager a finished screen without a template. OnLoadFinish takes no name, so
  // m_strCanvasName is set first, to the part of the object's name between Canvas and (Clone).
  Object* OpenFullScreen() {
    Object* screen = Object::Make("CanvasFull(Clone)", managers);
    screen->SetTag("FullScreen");
    screen->Add<Canvas>();
    screens().m_strCanvasName = "Full";
    screens().OnLoadFinish(screen);
    return screen;
  }
  LoadingCanvasMgr& screens() { return *LoadingCanvasMgr::Instance(); }
  // Searches anew at each call, so closed boxes drop out and an index is good only until the next
  // box opens or closes.
  std::vector<MessageBoxUnit*> Boxes() { return managers->AllBelow<MessageBoxUnit>(); }

  World world;
  // Made after the world, and before the constructor body adds the managers to it.
  Object* managers = Object::Make("managers");
  bool lobby_shown = true, particles_shown = true;
};

TEST_F(ScreensTest, FullScreensHideOneAnotherAndTheLobby) {
  MakeLobby();
  Object* first = OpenFullScreen();
  Object* second = OpenFullScreen();
  EXPECT_FALSE(lobby_shown);
  EXPECT_FALSE(first->IsActiveSelf());
  // The first screen took 10 and the second the next 10.
  EXPECT_EQ(second->Get<Canvas>()->SortingOrder(), 20);
  screens().DestroyCanvas(second, true);
  EXPECT_TRUE(first->IsActiveSelf());
  // One full screen is still open, so the lobby has to wait for the last one to close.
  EXPECT_FALSE(lobby_shown);
  screens().DestroyCanvas(first, true);
  EXPECT_TRUE(lobby_shown);
  EXPECT_EQ(screens().GetCanvasOrder(), 0);

  OpenFullScreen();
  OpenFullScreen();
  screens().DestroyAllPanel();
  EXPECT_TRUE(lobby_shown);
  EXPECT_TRUE(screens().LoadCanvasList.empty());
}

TEST_F(ScreensTest, EffectsAreHiddenBelowAScreenButNotBelowBoxesAndHints) {
  MakeLobby();
  auto shown = [](Object* screen) { return screen->FindChild("effect")->IsActive(); };
  auto open_with_effect = [&] {
    Object* screen = screens().LoadingCanvas("Advertisement", managers);
    screen->Get<ParticleList>()->AddParticle(Object::Make("effect", screen)->Add<ParticleSystem>());
    return screen;
  };
  Object* first = open_with_effect();
  // Neither the hint nor the box counts as a cover, so the effect of the screen below them stays
  // visible.
  HintMgr::Instance()->ShowDebug("Saved");
  MessageBoxMgr::Instance()->ShowError("One", "?");
  EXPECT_TRUE(shown(first));
  Boxes()[0]->OnOKClick();
  EXPECT_FALSE(particles_shown) << "the lobby is covered";

  Object* second = open_with_effect();
  Object* third = open_with_effect();
  EXPECT_FALSE(shown(first));
  // Destroyed behind the manager's back, without DestroyCanvas: closing the second screen must not
  // take the third for one that still covers the first.
  Destroy(third);
  world.Run(0.1f);
  screens().DestroyCanvas(second, true);
  EXPECT_TRUE(shown(first));
  screens().DestroyCanvas(first, true);
  EXPECT_TRUE(particles_shown);
}

TEST_F(ScreensTest, FeaturesHaveTheirSayInAReset) {
  MakeLobby();
  const ListeningStep& step = BeginListening(*managers->Add<TutorialMgr>(), eTutorialStep::ShopSummon);
  managers->Add<MessageHandler>()->m_bWaitingBattleStart = true;
  OpenFullScreen();
  EXPECT_EQ(step.events, "99 ");

  auto* guide = managers->Add<StrengthenMgr>();
  guide->rootCanvas.Open(managers);
  screens().ResetCanvasOrder();
  // The screen took 10 and the guide 10 more, and the reset leaves that order standing as long as
  // the guide is open.
  EXPECT_EQ(screens().GetCanvasOrder(), 20) << "the guide is open";
  guide->DestroyCanvas();
  screens().ResetCanvasOrder();
  EXPECT_EQ(screens().GetCanvasOrder(), 0);
  // The order may fall to 0 while the lobby stays hidden; m_bWaitingBattleStart holds back only
  // the showing.
  EXPECT_FALSE(lobby_shown) << "a battle is about to start";
  MessageHandler::Instance()->m_bWaitingBattleStart = false;
  screens().ResetCanvasOrder();
  EXPECT_TRUE(lobby_shown);
}

TEST_F(ScreensTest, TheOrderFallsWhicheverScreenCloses) {
  Object* first = screens().LoadingCanvas("Advertisement", managers);
  Object* second = screens().LoadingCanvas("Advertisement", managers);
  screens().DestroyCanvas(screens().LoadingCanvas("Hint", managers), true);
  screens().DestroyCanvas(first, true);
  // The first screen lay below the second, yet closing it lowers the common order by 10. The
  // second keeps the 20 it was given.
  EXPECT_EQ(screens().GetCanvasOrder(), 10);
  EXPECT_EQ(second->Get<Canvas>()->SortingOrder(), 20);
}

TEST_F(ScreensTest, AMissingTemplateOpensNothing) {
  EXPECT_EQ(screens().LoadingCanvas("NoSuchScreen", managers), nullptr);
  EXPECT_EQ(screens().GetCanvasOrder(), 0);
}

TEST_F(ScreensTest, EachMessageBoxHasItsOwnCallbacks) {
  std::string answers;
  auto& boxes = *MessageBoxMgr::Instance();
  boxes.ShowFixMessage("One", "?", [&] { answers += "one "; });
  boxes.ShowError(
      "Two", "?", [&] { answers += "yes "; }, [&] { answers += "no "; });
  ASSERT_EQ(Boxes().size(), 2u);
  EXPECT_EQ(screens().GetCanvasOrder(), 0) << "boxes keep the order of their template";
  // Answers the newer box first, to show that its callback is not mixed up with that of the older
  // one.
  Boxes()[1]->OnCancelClick();
  EXPECT_EQ(answers, "no ");
  ASSERT_EQ(Boxes().size(), 1u);
  Click(*Boxes()[0]->m_GoConfirm);
  EXPECT_EQ(answers, "no one ");
  EXPECT_TRUE(Boxes().empty());

  boxes.ShowServerErrorCode("Local", "NoSuchCode");
  // A code without a text is shown as table and code joined by a dot, so the player can still
  // report it.
  EXPECT_EQ(Boxes()[0]->m_TextContent->text(), "Local.NoSuchCode");
  Boxes()[0]->OnOKClick();
  // An id that is in no table still opens a box, and its callback still runs, so the caller is not
  // left waiting.
  boxes.Show(99999999, [&] { answers += "unknown"; });
  Boxes()[0]->OnOKClick();
  EXPECT_EQ(answers, "no one unknown");
}

TEST_F(ScreensTest, TheBackKeyAsksOnceWhetherToLeave) {
  managers->Add<EscQuit>();
  // The second press must not stack another question, and the second round shows that the key asks
  // again after a cancel.
  for (int round = 0; round < 2; ++round) {
    Press(Key::Escape);
    Press(Key::Escape);
    ASSERT_EQ(Boxes().size(), 1u);
    EXPECT_TRUE(Boxes()[0]->m_GoCancel->IsActive());
    Boxes()[0]->OnCancelClick();
  }
}

TEST_F(ScreensTest, TheBackKeyCancelsBoxesAndConfirmsNothing) {
  managers->Add<EscQuit>();
  std::string answers;
  auto& boxes = *MessageBoxMgr::Instance();
  boxes.ShowError("Failed", "Try again?", [&] { answers += "again "; });
  boxes.ShowError(
      "Buy", "?", [&] { answers += "yes "; }, [&] { answers += "no "; });
  boxes.ShowError("Done", "Just so you know.");
  Frame();
  // Three boxes are open; the first two presses close one each, and the third opens the question
  // whether to leave. The purchase answers no, and the retry is never run.
  for (size_t left : {2, 1}) {
    Press(Key::Escape);
    EXPECT_EQ(Boxes().size(), left);
  }
  Press(Key::Escape);
  EXPECT_TRUE(EscQuit::IsOpen());
  EXPECT_EQ(answers, "no ");
}

TEST_F(ScreensTest, TheWaitingIndicatorTakesTouchesAtOnceAndShowsItsSpinnerLater) {
  auto& waiting = *WaitingResMgr::Instance();
  auto spins = [&] { return waiting.IsShow() && waiting.canvas->m_Panel->IsActive(); };
  EXPECT_FALSE(waiting.IsShow());
  waiting.Show(2);
  world.Run(1.5f);
  EXPECT_TRUE(waiting.IsShow());
  waiting.Show(2);
  world.Run(1.5f);
  // Three seconds have passed since the first Show but 1.5 since the second, which began the delay
  // of 2 again; 0.6 more make 2.1.
  EXPECT_FALSE(spins());
  world.Run(0.6f);
  EXPECT_TRUE(spins());
  waiting.Hide();
  EXPECT_FALSE(waiting.IsShow());
}

TEST_F(ScreensTest, ScreensFromBeforeTheUpdateAreReplacedOnce) {
  auto& waiting = *WaitingResMgr::Instance();
  LoadResourceMgr::Instance()->isUpdateFinish = false;
  waiting.Show(0);
  waiting.Show(0);
  LoadResourceMgr::Instance()->isUpdateFinish = true;
  waiting.Show(0);
  // The canvas made after the update is final: another Show has to reuse it, and the count below
  // shows that the earlier ones are gone.
  CanvasWaitingRes* final_one = waiting.canvas.get();
  waiting.Show(0);
  EXPECT_EQ(waiting.canvas.get(), final_one);
  EXPECT_EQ(managers->AllBelow<CanvasWaitingRes>().size(), 1u);
}

TEST_F(ScreensTest, HintsTellTheirTextForAMoment) {
  auto& hints = *HintMgr::Instance();
  hints.ShowDebug("Saved");
  EXPECT_EQ(hints.m_Content->m_Text->text(), "Saved");
  world.Run(1);
  hints.ShowDebug("Saved again");
  world.Run(1.5f);
  // This is 2.5 seconds after the first hint and 1.5 after the second. The next check finds a hint
  // gone after 2.5, so the second one must have started the time again.
  EXPECT_TRUE(hints.m_Content->object()->IsActive());
  world.Run(1);
  EXPECT_FALSE(hints.m_Content->object()->IsActive());
  hints.ShowLoginAccountErrorCode(Protocol::LoginAccountError(12));
  EXPECT_TRUE(hints.m_Content->m_Text->text().ends_with("12"));
}

}  // namespace
