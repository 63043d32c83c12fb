// What a new player sees from the first sign-in to the first battle.
#include "account/account_data.h"
#include "battle/tutorial/battle_tutorial.h"
#include "beginner.h"
#include "features/shop/draws/hero_show_panel.h"
#include "features/tutorial/steps/start.h"
#include "lobby/ui_lobby_event.h"
#include "login/create_player.h"
#include "ui/dialogue/dialog_mgr.h"

namespace {

struct Opening : Beginner {
  bool ReachStage(int stage) {
    return Reach([this, stage] {
      const auto* opening = Visible<TutorialStart>();
      return opening && opening->objIndex == stage && opening->tipObjList[size_t(stage)]->IsActive();
    });
  }
  bool ReachDialogue() {
    return Reach([] { return bool(DialogMgr::Instance()->rootCanvas); });
  }
};

TEST_F(Opening, LeadsFromTheFirstSignInToTheFirstBattle) {
  ASSERT_TRUE(SignIn("practice", "new") && EnterServer());
  ASSERT_TRUE(ReachStage(0));
  TakePictures("Opening1");
  ASSERT_TRUE(ReachStage(1)) << "the film ends";
  TakePictures("Opening2");
  ASSERT_TRUE(Push("Follow the music"));
  ASSERT_TRUE(ReachDialogue());
  DialogMgr::Instance()->DestroyCanvas();
  ASSERT_TRUE(ReachVisible<UILogic_CreatePlayer>());
  ASSERT_TRUE(TypeInto("m_PlayerName", "Robin"));
  ASSERT_TRUE(Push("Begin"));
  ASSERT_TRUE(ReachDialogue());
  DialogMgr::Instance()->DestroyCanvas();
  ASSERT_TRUE(ReachStage(2));
  TakePictures("Opening3");
  ASSERT_TRUE(Push("Skip"));
  ASSERT_TRUE(Push("skipNow"));
  ASSERT_TRUE(Reach([this] { return Pressable("Tap to continue") != nullptr; }));
  TakePictures("Opening4");
  ASSERT_TRUE(Push("Tap to continue"));
  ASSERT_TRUE(Reach([] { return !BattleTutorial::IsNull(); }));
  EXPECT_TRUE(HeroShowPanel::IsNull());
  EXPECT_EQ(Complaints(), "");
  EXPECT_TRUE(PlayUntil([] { return !UI_LobbyEvent::IsNull(); }));
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
