/*
 * Sweeps levels from the level panel, from an item's sources and in batches, and checks what each
 * sweep costs and pays. The fixture gives enough stamina before the login, so that other limits
 * are the ones that bite. Refusals are switched on at the server and off again with an empty
 * table, after which the same button must work. Batches are played back over time, so those checks
 * wait for the panel to be ready.
 */
#include "features/item_sources/get_item_panel.h"
#include "features/pve/adventuring.h"
#include "features/pve/daily_count.h"
#include "features/pve/sweep/skip_level_panel.h"
#include "features/pve/sweep/sweep_new_mgr.h"
#include "features/pve/sweep/sweep_result_panel.h"
#include "net/protocol/match.h"
#include "tables/levels.h"

namespace {

struct Sweeps : Adventuring {
  void SetUp() override { servers.Do("account.role.stamina = 300"); }
  static SweepResultPanel& Batch() { return *SweepResultPanel::Instance(); }
};

TEST_F(Sweeps, AUsedUpCountIsBoughtBack) {
  ASSERT_TRUE(Go({"Adventure", "Story", "Change difficulty", "402", "Sweep"}));
  TakePictures("sweep");
  const uint32_t diamonds = Role().diamond, hourglasses = Player().GetItemCount(227);
  // The place is kept because the second click must hit the same spot as soon as the button reads
  // "Sweep again", as a double click would.
  const Vector2 button = MiddleOf(*Pressable("sweepButton"));
  Click(button);
  ASSERT_TRUE(Reach([&] { return Pressable("Sweep again"); }, 0.3f));
  Click(button);
  Settle();
  EXPECT_EQ(FightsToday(402), 1u) << "a double click sweeps once";
  // With the first sweep these make three, the day's whole number, so the next press offers to buy
  // the count back.
  ASSERT_TRUE(Then({"Sweep again", "Sweep again"}));
  EXPECT_TRUE(Sees(LanguageText("levelcosttip02", 12, 3, 3)));
  TakePictures("swept");

  ASSERT_TRUE(Push("Sweep again"));
  EXPECT_EQ(BoxText(), LanguageText("MessageBoxContent791", 3, 50, 0, 3));
  ASSERT_TRUE(Confirm());
  ASSERT_TRUE(Confirm());
  EXPECT_EQ(Role().diamond, diamonds - 50);
  ASSERT_TRUE(Push("sweepButton"));
  EXPECT_EQ(FightsToday(402), 1u);
  // Three sweeps before the purchase and one after it, at one hourglass each. The fights of the
  // day start again from 0, hence the 1 above.
  EXPECT_EQ(Player().GetItemCount(227), hourglasses - 4);

  servers.Do("refuse.SweepLevelRes = 5");
  ASSERT_TRUE(Push("Sweep again"));
  EXPECT_EQ(HintText(), LanguageText("ScriptText020") + "5");
  servers.Do("refuse = {}");
  ASSERT_TRUE(Push("Sweep again"));
  EXPECT_EQ(FightsToday(402), 2u) << "a refusal leaves the button alive";
  EXPECT_TRUE(AllIsWell());

  Command("skip 1 day");
  EXPECT_EQ(FightsToday(402), 0u);
  EXPECT_EQ(ResetsToday(402), 0u);
}

TEST_F(Sweeps, WhatIsMissingIsTold) {
  // Prepares one lack for each case: 403 has two stars, no hourglass is left, and 401 has its
  // fights and resets behind it.
  servers.Do(
      "clear_level(403, 2) pay{items = {[227] = item_count(227)}} "
      "account.role.dailyBattleInfo.infos = {{levelId = 401, battleCount = 7, resetCount = 3}}");
  ASSERT_TRUE(Go({"Adventure", "Story", "Change difficulty"}));
  const std::tuple<const char*, const char*, std::string> cases[] = {
      {"403", "Sweep", LanguageText("WarningSweepRequest")},
      {"402", "Sweep", LanguageText("ClientLang_94", "Long Hourglass")},
      {"401", "Sweep", LanguageText("WarningSweepNoCount")},
      {"401", "Fight", LanguageText("EliteLevelText02")},
  };
  for (const auto& [level, button, hint] : cases) {
    ASSERT_TRUE(Then({level, button}));
    EXPECT_EQ(HintText(), hint);
    ASSERT_TRUE(Push("×"));
  }
  // The number is unsigned, so more fights than the day allows must give 0 and not wrap round to a
  // huge count.
  EXPECT_EQ(FightsLeft(*LevelRow(401)), 0u);
}

TEST_F(Sweeps, TheWantedItemsCountDownAndEveryAwardIsCredited) {
  ASSERT_TRUE(EnterLobby());
  Batch().ShowSweepPreviewPanel(506, false, Sweeptype::Normal);  // stays open below the item's panel
  // Asks for two more than the player owns. Each sweep here brings one, so the distance goes from
  // 2 to 1 to 0.
  GetItemPanel::Instance()->ShowPanel(101, Player().GetItemCount(101) + 2);
  GetItemPanel::Instance()->HandleMainTask(401);
  ASSERT_TRUE(Push("Sweep"));
  auto wanted = [] { return SweepNewMgr::Instance()->rootCanvas->m_tTargetItemDistanceText->text(); };
  ASSERT_TRUE(Push("sweepButton"));
  EXPECT_EQ(wanted(), "1");
  ASSERT_TRUE(Then({"×", "Sweep", "sweepButton"}));
  EXPECT_EQ(wanted(), "0");
  TakePictures("wanted");
  ASSERT_TRUE(Push("Sweep again"));
  // A sweep beyond the goal leaves the distance at 0, not below it.
  EXPECT_EQ(wanted(), "0");

  // Of a level that the client doesn't know.
  Command(
      "send('SweepLevelRes', {levelId = 77777, sweepCount = 2, awards = {give{dust = 7, heroes = "
      "{1015}}:battle_award(), "
      "give{gold = 5, cards = {[3001] = 1}}:battle_award()}})");
  // The hero belongs to the first award. The dust, the gold and the card are covered by the
  // comparison with a fresh login.
  EXPECT_TRUE(Player().GetHeroInfoByUID(1015));
  EXPECT_TRUE(AllIsWell());
}

TEST_F(Sweeps, ABatchIsPlayedBackBarByBar) {
  ASSERT_TRUE(EnterLobby());
  Batch().ShowSweepPreviewPanel(506, false, Sweeptype::Normal);
  ASSERT_TRUE(Push("m_ToggleBatch"));
  const SweepResultCanvas& screen = *Batch().rootCanvas.get();
  // Five sweeps at 6 stamina each.
  EXPECT_EQ(screen.m_TextSweepStaminaExpend->text(), "-30");
  TakePictures("batch");

  // The first press is refused and the second must go through, so a refusal may not leave the
  // panel waiting.
  servers.Do("refuse.SweepLevelRes = 5");
  ASSERT_TRUE(Push("Sweep"));
  servers.Do("refuse = {}");
  ASSERT_TRUE(Push("Sweep"));
  auto shown = [&] {
    return std::ranges::count_if(screen.m_ListRewardBar, [](auto& bar) { return bar->object()->IsActive(); });
  };
  // The bars appear one after another, and the button stays dead until the playback is over.
  EXPECT_LT(shown(), 3);
  EXPECT_FALSE(Pressable("Sweep"));
  ASSERT_TRUE(Reach([] { return Batch().isCanSweep; }));
  EXPECT_EQ(shown(), 5);
  // The list has moved up by two steps of 229, 458 in all, to bring the last of the five bars into
  // view.
  EXPECT_NEAR(screen.m_TraSweepRewardContent->AnchoredPosition().y, 2 * 229, 2);
  TakePictures("batched");

  ASSERT_TRUE(Then({"m_ToggleBatch", "Sweep"}));
  // A single sweep must also hide the bars that the batch has left.
  EXPECT_EQ(shown(), 1);
  ASSERT_TRUE(Push("×"));  // in the middle of it
  // Gives the rest of the playback time to run against the closed panel, where it must log
  // nothing.
  world.Run(2);
  EXPECT_TRUE(AllIsWell());
}

TEST_F(Sweeps, AFragmentsLevelIsJoinedAsAStoryLevel) {
  ASSERT_TRUE(EnterLobby());
  // Starts from another mode on purpose: Go must set the mode itself, or the level would be joined
  // as a tower event.
  UILobbySingleton::Instance()->PVEType = Protocol::TowerEvent;
  LoadingCanvasMgr::Instance()->LoadingCanvas("SkipLevel", nullptr);
  const auto& items = *ItemStaticDataSingleton::Instance();
  SkipLevelPanel::Instance()->UpdateData(items.GetStaticData(101));
  EXPECT_TRUE(Sees("Locked"));
  TakePictures("fragment_levels");
  SkipLevelPanel::Instance()->UpdateData(items.GetStaticData(6001));
  // The second level of this item is still closed, while the first can be joined.
  EXPECT_FALSE(Pressable("Go", 1));
  ASSERT_TRUE(Push("Go"));
  EXPECT_EQ(UILobbySingleton::Instance()->PVEType, Protocol::Normal_Pve);
  ASSERT_TRUE(Battle());
  EXPECT_TRUE(AllIsWell());
}

}  // namespace
