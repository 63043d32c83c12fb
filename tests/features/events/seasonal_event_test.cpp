/*
 * Plays the seasonal event Lantern Night from its tab in the hub until another event takes its
 * place. Each test starts with Enter, which walks there and skips the intro dialogue, so that it
 * begins at the stages. Progress is prepared with servers.Do before Enter, while later changes
 * come through Command with the screen open, so the canvas has to follow them. Results are read
 * both from the screen and from MidAutumnMgr, which also answers for coins and rewards without a
 * canvas.
 */
#include "account/account_data.h"
#include "engine/scroll_view.h"
#include "features/activities/hub/operation_activity_mgr.h"
#include "features/events/question_answer_mgr.h"
#include "features/events/seasonal/mid_autumn_canvas.h"
#include "features/events/seasonal/mid_autumn_mgr.h"
#include "features/events/seasonal/mid_rank_canvas.h"
#include "features/pve/adventuring.h"
#include "features/pve/sweep/sweep_result_panel.h"
#include "foundation/language_text.h"
#include "ui/dialogue/dialog_canvas.h"

namespace {

// The command strings below spell these numbers out, so a change here has to be made there as
// well.
constexpr uint32_t kFairCoin = 999, kLantern = 496;

struct SeasonalEvent : Adventuring {
  static MidAutumnMgr& Festival() { return *MidAutumnMgr::Instance(); }
  // A failed ASSERT leaves this helper alone: the failure is recorded, but the calling test goes
  // on. The intro plays once, so a second call in the same test would wait for the dialogue in
  // vain.
  void Enter() {
    ASSERT_TRUE(Go({"Activities", "Limited time", "Lantern Night", "Go there"}));
    ASSERT_TRUE(ReachVisible<DialogCanvas>(1));
    Visible<DialogCanvas>()->Skip();
    world.Run(1);
  }
};

TEST_F(SeasonalEvent, AStageCostsCoinsAndLeadsBackToTheEvent) {
  servers.Do("clear_level(9701) clear_level(9702)");
  Enter();
  TakePictures("festival");
  ASSERT_TRUE(Push("After Midnight"));
  EXPECT_EQ(HintText(), LanguageText("Event01LevelExOpenWrong"));
  // A closed chapter answers with a hint and must leave the choice as it was.
  EXPECT_EQ(Festival().m_Chapter(), 1);
  ASSERT_TRUE(Push("The Floating Market"));
  EXPECT_FALSE(Pressable("Fight", 1)) << "its second stage is locked";
  ASSERT_TRUE(Push("Paper Lanterns"));

  // Kept for comparison: the fight is paid from activityCoin, and the role's own stamina must not
  // move.
  const uint32_t stamina = Player().RoleInfo->stamina;
  // Index 2 is the third Fight button, the stage behind the two that were cleared at the start.
  ASSERT_TRUE(Push("Fight", 2));
  ASSERT_TRUE(Battle());
  ASSERT_TRUE(ReachVisible<MidAutumnCanvas>(3));
  EXPECT_FALSE(Visible<DialogCanvas>()) << "the intro plays once";
  EXPECT_EQ(HintText(), LanguageText("Event01LevelExOpenNotice"));
  EXPECT_EQ(MidAutumnMgr::activityCoin(), 8u);
  EXPECT_EQ(Player().RoleInfo->stamina, stamina);
  ASSERT_TRUE(Push("After Midnight"));
  EXPECT_EQ(MidAutumnMgr::GetStageByChapterID(0)->size(), 1u) << "the second waits for its chapter";

  // The gift arrives while the screen is open. Its number is compared with the inventory instead
  // of 7, which leaves room for coins already held.
  Command("give item 999 7");
  EXPECT_EQ(Festival().rootCanvas->downPanel->shows[0]->numText->text(),
            std::to_string(Player().GetItemCount(kFairCoin)));
  // One hour restores one coin, so 8 become 9 of 10.
  Command("skip 1 hour");
  EXPECT_TRUE(Sees("9/10"));
  ASSERT_TRUE(Push("←"));
  EXPECT_TRUE(Pressable("Go there")) << "the hub lies beneath";
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(SeasonalEvent, WhatLiesBelowAnotherScreenComesToTheFront) {
  Enter();
  // The hub now covers the event's canvas, which is still open beneath it. Go there must raise
  // that canvas again; the quiz is then put through the same.
  OperationActivityMgr::Instance()->Show(OperationActivityType::DailySign, false);  // as an item's source leads there
  ASSERT_TRUE(Then({"Limited time", "Lantern Night", "Go there"}));
  EXPECT_TRUE(Visible<MidAutumnCanvas>());
  ASSERT_TRUE(Then({"←", "The Quiz", "Go there"}));
  OperationActivityMgr::Instance()->Show(OperationActivityType::DailySign, false);
  ASSERT_TRUE(Then({"Limited time", "The Quiz", "Go there"}));
  EXPECT_TRUE(Visible<QuestionAnswerCavas>());
  EXPECT_TRUE(AllIsWell());
}

TEST_F(SeasonalEvent, ALongListScrollsToTheStageAfterTheLastFight) {
  Enter();
  ScrollView& list = *Festival().rootCanvas->rect;
  // At a height of 160 the list can't show all its stages and has to scroll. The Frame after it
  // lets the new size take effect before the first stage is entered.
  list.object()->SetLengths({Length::kFill, 160});
  Frame();
  // Counting from 9701 at index 0, a fight there brings the next stage, index 1, to the middle.
  // 9703 is index 2 itself, so after the last stage the list stays with the one fought.
  for (auto [fought, shown] : {std::pair{9701u, 1u}, {9703, 2}}) {
    Festival().EnterStage(fought);
    Frame();
    EXPECT_NEAR(MiddleOf(*Festival().rootCanvas->m_Stages[shown]->object()).y, MiddleOf(*list.object()).y, 10)
        << fought;
  }
}

TEST_F(SeasonalEvent, SweepsTakeCoinsWhichCanBeBought) {
  // One coin is too few for the fight, so Fight leads to the purchase, and with stamina at 0
  // nothing can be paid from there instead. The purchase lifts the coins from 1 to 3, and after
  // the sweeps they are back at 1.
  servers.Do("clear_level(9701) account.role.activity_info.actStamina = 1 account.role.stamina = 0");
  Enter();
  ASSERT_TRUE(Push("Fight"));
  ASSERT_TRUE(Push("Buy for"));
  EXPECT_EQ(MidAutumnMgr::activityCoin(), 3u);
  EXPECT_TRUE(Sees("x2")) << "the amount bought, not the total";
  ASSERT_TRUE(Push("×"));
  ASSERT_TRUE(Push("Sweep"));
  world.Run(3);
  TakePictures("festival_sweep");
  ASSERT_TRUE(Push("Sweep"));
  EXPECT_EQ(MidAutumnMgr::activityCoin(), 1u);
  EXPECT_EQ(SweepResultPanel::Instance()->rootCanvas->m_TextSweepStamina->text(), "1/10");
  Command("skip 1 day");
  // The purchase made above is forgotten when the day changes, even with the screen open.
  EXPECT_EQ(Player().activityBuyCount, 0u);
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(SeasonalEvent, AchievementsAreClaimedAndTheOwnBandIsMarked) {
  servers.Do("set_stat(548, 1) give({ items = { [496] = 5 } })");
  Enter();
  EXPECT_TRUE(Festival().rootCanvas->achieveHint->IsActive());
  ASSERT_TRUE(Push("Achievements"));
  TakePictures("festival_achievements");
  EXPECT_FALSE(Pressable("Claim", 1)) << "a place below the tenth counts as nothing";
  ASSERT_TRUE(Push("Claim"));
  EXPECT_TRUE(Sees("Lantern Bearer II"));
  ASSERT_TRUE(Push("×"));
  EXPECT_TRUE(Pressable("Fight")) << "the stages are back";

  // These come on top of the 5 given before the login and lift the role into the top ten, which
  // was out of reach when the achievements were opened.
  Command("give item 496 50");
  world.Run(3);
  ASSERT_TRUE(Push("Ranking"));
  TakePictures("festival_ranking");
  EXPECT_EQ(Festival().m_RankCanvas->m_MyCell->m_Rank->text(), "4~10");
  // The band 4~10 has the fourth cell, index 3, so the mark belongs there.
  EXPECT_TRUE(Festival().m_RankCanvas->cells[3]->curPosition->IsActive());
  EXPECT_TRUE(MidAutumnMgr::CheckHintByChapter(1)) << "the top ten are reached";
  EXPECT_EQ(Player().GetItemCount(kLantern), 55u);
  EXPECT_TRUE(MatchesFreshLogin());
  ASSERT_TRUE(Push("×"));

  // The sixth entry's range, 1 to 99, would hold the role's 55 lanterns, but no band belongs to
  // it. The role then has no place, which myIndex tells with -1.
  Command("send('ActivityRankInfoRes', { rankInfo = { {}, {}, {}, {}, {}, { min_score = 1, max_score = 99 } } })");
  EXPECT_EQ(Festival().myIndex, -1) << "an entry without a band is left out";
  // A different actId closes the open screen and replaces the achievement flags. The doubled
  // backslash leaves the escape to the script, which turns it into one byte: with its bits clear
  // the reward 9001 can still be had, with all of them set, as in the last message, it can't.
  Command("send('ActivityInfoNotify', { activity_info = { actId = 2, actStamina = 4, achievementInfo = '\\0' } })");
  EXPECT_FALSE(Festival().rootCanvas) << "another event has begun";
  EXPECT_TRUE(MidAutumnMgr::CheckHasReward(9001));

  // Without actInfo there is no earlier event to compare the new one with.
  Player().actInfo = nullptr;
  Command("send('ActivityInfoNotify', { activity_info = { actId = 3, achievementInfo = '\\255\\255' } })");
  EXPECT_FALSE(MidAutumnMgr::CheckHasReward(9001)) << "a role's first event brings its flags too";
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
