/*
 * Shows the rule panel for several modules and checks its tabs, texts and reward rows. The fixture
 * enters the lobby first and takes the panel's singleton from there; a test then shows a module
 * and works on the canvas this makes. Reward rows are added over several frames, so the world has
 * to run before they are counted.
 */
#include "features/rules/common_rule_panel.h"

#include "features/pvp/rank_info.h"
#include "features/rules/pvp_rule_award_bar.h"
#include "foundation/language_text.h"
#include "playing.h"
#include "tables/arena_battles.h"
#include "tables/ranked_battles.h"

namespace {

struct Rules : Playing {
  void SetUp() override {
    ASSERT_TRUE(EnterLobby());
    panel = UI_CommonRulePanel::Instance();
  }
  std::vector<UI_PVPRuleAwardBar*> Bars() { return panel->rootCanvas->object()->AllBelow<UI_PVPRuleAwardBar>(false); }

  Live<UI_CommonRulePanel> panel;
};

TEST_F(Rules, AModuleHasATabForEachOfItsRows) {
  // Modules without rules still get a canvas, but it must not be visible.
  for (auto without_rules : {eRuleNoteModule::None, eRuleNoteModule(17)}) {
    panel->Show(without_rules);
    EXPECT_TRUE(panel->rootCanvas && !Visible<CommonRuleCanvas>());
  }
  panel->Show(eRuleNoteModule::PVP_Rank);
  CommonRuleCanvas& screen = *Visible<CommonRuleCanvas>();
  EXPECT_EQ(screen.menuTextList[2]->text() + screen.menuTextList[3]->text(), "RewardsRewards");
  EXPECT_EQ(screen.object()->AllBelow<Toggle>(false).size(), 2u);
  EXPECT_EQ(screen.wordTextList[2]->text(), LanguageText("RuleNote2_3"));
  EXPECT_EQ(screen.wordTabObj->AllBelow<Text>(false).size(), 3u);
  TakePictures("rules");
  screen.ClosePanel();
  EXPECT_FALSE(panel->rootCanvas);
}

TEST_F(Rules, RewardsComeOneAFrameTheBestFirstAndOnlyOfThatModule) {
  panel->Show(eRuleNoteModule::PVP_TimeLimit);
  CommonRuleCanvas& screen = *panel->rootCanvas.get();
  Click(*screen.toggleList[1]);
  // Only the first rows exist right after the click; the others need the frames that are run
  // below.
  EXPECT_LE(Bars().size(), 2u);
  EXPECT_EQ(Bars().at(0)->titleText->text(), "5");
  world.Run(0.1f);
  TakePictures("arena_rewards");

  panel->Show(eRuleNoteModule::PVP_Rank);
  EXPECT_TRUE(screen.toggleList[0]->IsOn() && screen.wordTabObj->IsActive());
  // Turning to and fro and pressing the open tab again must neither lose rows nor add them twice:
  // their number has to equal that of the award table.
  for (int tab : {1, 0, 1, 1}) Click(*screen.toggleList[tab]);
  world.Run(1);
  const auto& awards = RankAwardDataSingleton::Instance()->m_mapStaticData;
  ASSERT_EQ(Bars().size(), awards.size());
  EXPECT_EQ(Bars().back()->titleText->text(), "0+");
  EXPECT_EQ(Bars().back()->rankIcon->curGrade, 1u);
  EXPECT_EQ(Bars().back()->itemShowList[0]->m_TextCount->text(), "10");
  // The first three rows have backgrounds of their own and the later ones share the fourth: row 4
  // gives min(4, 3) = 3.
  for (size_t i = 0; i < 5; ++i) EXPECT_TRUE(Bars()[i]->bgObjList[std::min<size_t>(i, 3)]->IsActive());
  TakePictures("rank_rewards");

  panel->Show(eRuleNoteModule::PVP_Rank);
  Click(*screen.toggleList[1]);
  screen.ClosePanel();  // while it still adds rows, one a frame
  // Time in which leftover adding of rows would go on; it must have stopped with the canvas.
  world.Run(1);
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
