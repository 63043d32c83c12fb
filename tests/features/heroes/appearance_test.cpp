/*
 * Plays through the costume tab and the lobby's chooser of hero and place by pushing buttons, then
 * compares what the screens offer with what the account holds. One test takes a single hero from
 * wearing a skin to winning and wearing the next, then checks that another hero's skin stays out
 * of the lobby. The other makes a choice, leaves, and logs in again to see whether the choice was
 * stored.
 */
#include "battle/scene/models/hero_model.h"
#include "battle/scene/models/model_stage.h"
#include "features/heroes/hero_presenter.h"
#include "features/heroes/skins/change_drawing.h"
#include "features/heroes/skins/skin_panel.h"
#include "features/heroes/with_heroes.h"
#include "features/shop/draws/hero_show_canvas.h"
#include "lobby/lobby_background.h"

namespace {

using HeroAppearance = WithHeroes;

TEST_F(HeroAppearance, TheButtonsFollowTheSkinInTheMiddle) {
  Begin();
  ASSERT_TRUE(Pick(kMira) && Push("Costumes"));
  EXPECT_TRUE(Sees("In the lobby"));
  EXPECT_FALSE(Pressable("Wear"));
  ASSERT_TRUE(Push("→"));
  TakePictures("SkinTab");
  Drag(*Parts().avatarRenderObject, *Parts().nextHeroButton);
  EXPECT_NE(Parts().avatarObject->Get<ModelStage>()->model()->object()->LocalAngles().y, 0);
  TakePictures("SkinTurned");
  ASSERT_TRUE(Push("Wear"));
  EXPECT_EQ(OwnedHero(kMira)->currentSkin, 1u);
  // The number is the hero's id followed by two digits for the skin: 1001 and 1 give 100101, and
  // further down 1001 and 2 give 100102.
  EXPECT_EQ(Player().sundryInfo->drawingId, 100101u) << "the lobby showed this hero";

  ASSERT_TRUE(Push("→"));
  EXPECT_FALSE(Pressable("Wear") || Pressable("Set for the lobby"));
  TakePictures("SkinLocked");
  ASSERT_TRUE(Push("To the shop") && Push("Harbour Watch") && Push("x10"));
  Press(Key::Escape);
  ASSERT_TRUE(Push("Video"));
  ASSERT_TRUE(ReachVisible<HeroShowCanvas>() && Push("Click to continue"));
  EXPECT_EQ(Details().currentModelSkinIndex, 2u) << "the tab comes back as it was left";
  EXPECT_TRUE(Pressable("Wear"));
  ASSERT_TRUE(Push("Set for the lobby") && Push("Full drawing"));
  // Wear wasn't pushed for this skin. Setting it for the lobby must put it on as well, so both
  // currentSkin and drawingId move.
  EXPECT_EQ(OwnedHero(kMira)->currentSkin, 2u);
  EXPECT_EQ(Player().sundryInfo->drawingId, 100102u);
  EXPECT_TRUE(Sees("Design: Lantern Studio"));
  TakePictures("SkinDrawing");

  ASSERT_TRUE(Pick(kNyx) && Push("Costumes") && Push("→") && Push("Wear"));
  EXPECT_EQ(Player().sundryInfo->drawingId, 100102u) << "another hero's skin leaves the lobby alone";
}

TEST_F(HeroAppearance, TheLobbyKeepsItsHeroAndItsPlace) {
  Begin();
  ASSERT_TRUE(Push("heroImage") && Push("Change hero"));
  EXPECT_FALSE(Sees("Torben (hurt)")) << "intimacy opens the second drawing";
  EXPECT_FALSE(Pressable("Set for the lobby")) << "the chosen one is there";
  ASSERT_TRUE(Push("Mira (hurt)"));
  TakePictures("ChooseHero");
  // Holds the answer back so that the chooser has already moved on to the places when it comes.
  // The mark must still land on the hero item that was asked for.
  Command("delay(1)");
  ChangeDrawingMgr& chooser = *ChangeDrawingMgr::Instance();
  chooser.SetDrawingToLobby();
  chooser.SwitchState(ChangeDrawingMgr::eState::Bg);
  ASSERT_TRUE(Push("The Quiet Orchard"));
  EXPECT_TRUE(chooser.curSelectHeroItem->isUesd);
  EXPECT_FALSE(chooser.curSelectBgItem->isUesd) << "the mark goes to what the server confirmed";
  EXPECT_TRUE(Sees("Clear chapter 2"));
  EXPECT_FALSE(Pressable("Set for the lobby"));
  Command("emit('stage stored', E.BackGroundType, 2)");
  EXPECT_EQ(LobbyBackgroundId(), 1u);

  ASSERT_TRUE(Push("Observatory at Night") && Push("Set for the lobby"));
  EXPECT_TRUE(chooser.curSelectBgItem->isUesd);
  TakePictures("ChoosePlace");
  Press(Key::Escape);
  world.Run(1);
  TakePictures("ChosenLobby");
  EXPECT_EQ(Complaints(), "");
  // The second login reads everything from the server again, so the values below can't be
  // leftovers of the client.
  ASSERT_TRUE(LogInAgain());
  EXPECT_EQ(LobbyBackgroundId(), 3u);
  EXPECT_EQ(Player().sundryInfo->drawingIndex, 1u);
}

}  // namespace
