/*
 * Plays a side story from the list of stories to its chests, and checks how paths are lit and long
 * outlines split. The first test goes through the screens by pressing, with two battles from which
 * the map must come back as it was left. The second calls the drawing code directly with lengths
 * that can be worked out by hand.
 */
#include "features/pve/adventuring.h"
#include "features/pve/chests.h"
#include "features/pve/level_progress.h"
#include "features/pve/side_stories/branch_level_panel.h"
#include "features/pve/side_stories/branch_line_mgr.h"
#include "features/pve/side_stories/branch_map_parts.h"

namespace {

struct SideStories : Adventuring {
  static BranchLevelPanel& Map() { return *BranchLineMgr::Instance()->levelCanvas.get(); }
};

TEST_F(SideStories, AStoryIsFoughtSweptAndRewarded) {
  // Three of the twelve levels are done, which the list must show as 3/12.
  servers.Do("for level = 9501, 9503 do clear_level(level, 3) end");
  // The hidden chapter map must not take the chest's answer.
  ASSERT_TRUE(Go({"Adventure", "Story", "btnBack", "Side stories"}));
  EXPECT_TRUE(Sees("3/12"));
  TakePictures("stories");
  ASSERT_TRUE(Push("Outline"));
  EXPECT_TRUE(Sees("Mira remembers"));
  TakePictures("outline");
  ASSERT_TRUE(Then({"Picture", "img_image"}));
  TakePictures("story_map");
  ASSERT_TRUE(Push(*Map().bigPoints[1]->object()));
  EXPECT_EQ(HintText(), LanguageText("HandbookNotOpen"));

  ASSERT_TRUE(Then({"smallPoints", "Fight"}));
  ASSERT_TRUE(Battle());
  EXPECT_FALSE(Map().LevelInfoPanel->IsActive());
  const Vector2 middle = MiddleOf(*Map().object());
  Drag(middle, middle - Vector2{200, 0});
  // Lets the scrolling come to rest, since the position is compared exactly after the next battle.
  world.Run(5);
  const float scrolled = Map().Content->AnchoredPosition().x;
  EXPECT_LT(scrolled, -100);
  ASSERT_TRUE(Push(*Map().bigPoints[1]->object()));
  EXPECT_TRUE(Sees(LanguageText("ScriptText333")));
  TakePictures("story_levels");
  ASSERT_TRUE(Push("Fight"));
  ASSERT_TRUE(Battle());
  EXPECT_EQ(Map().Content->AnchoredPosition().x, scrolled);
  ASSERT_TRUE(Map().LevelInfoPanel->IsActive());
  ASSERT_EQ(LevelStars(9505), 3);

  ASSERT_TRUE(Then({"Sweep", "sweepButton", "×", "Stars"}));
  EXPECT_TRUE(Sees(LanguageText("BranchLevel_Text2") + ":1/3"));
  TakePictures("story_stars");
  ASSERT_TRUE(Push("Chests"));
  TakePictures("story_chests");
  ASSERT_TRUE(Push("Claim"));
  EXPECT_TRUE(IsChestTaken(1513));
  EXPECT_FALSE(Pressable("Claim") || Pressable("Not reached"));
  ASSERT_TRUE(Then({"×", "×", "btnBack", "btnBack", "btnBack"}));
  EXPECT_TRUE(Pressable("Adventure"));
  EXPECT_TRUE(AllIsWell());
}

TEST_F(SideStories, PathsAreLitUpToTheNextBattleAndOutlinesAreSplit) {
  ASSERT_TRUE(Go({"Adventure", "Side stories", "img_image"}));
  BranchPath& path = *Map().paths[0];
  // The path rises 300 and then runs 100 to the side, 400 in all. Half of it is 200, two thirds of
  // the first line, and the second stays dark. At 0.9 it is 360: the first line is full and 60 of
  // the second's 100 are lit.
  path.Lay({0, 0}, {100, 300}, LineType::upDown);
  path.Light(0.5f);
  EXPECT_NEAR(Length(path.PlaceAt(0.5f) - Vector2{0, 200}), 0, 0.01);
  EXPECT_NEAR(path.line_light[0]->fill(), 2 / 3.0, 0.001);
  EXPECT_FALSE(path.line_light[1]->object()->IsActive());
  path.Light(0.9f);
  EXPECT_NEAR(Length(path.PlaceAt(0.9f) - Vector2{60, 300}), 0, 0.01);
  EXPECT_NEAR(path.line_light[1]->fill(), 0.6, 0.001);
  EXPECT_EQ(path.fillet->color().b, path.COLOR.b);

  const BranchLineCell& cell = *BranchLineMgr::Instance()->rootCanvas->cells[0];
  std::string wide;
  // A wide character counts as two columns and the first text holds 56. So 28 of the 30 fit there
  // and two go on to the second, while 56 narrow letters fill the first exactly.
  for (int i = 0; i < 30; ++i) wide += "灯";
  BranchLinePanel::ShowDescription(wide, cell.txt_content1, cell.txt_content2);
  EXPECT_EQ(cell.txt_content2->text(), "灯灯");
  BranchLinePanel::ShowDescription(std::string(56, 'a'), cell.txt_content1, cell.txt_content2);
  EXPECT_EQ(cell.txt_content1->text().size(), 56u);
  // The second text isn't rewritten when the first holds the whole outline.
  EXPECT_EQ(cell.txt_content2->text(), "灯灯");
}

}  // namespace
