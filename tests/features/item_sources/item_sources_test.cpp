/*
 * Tests the panel that tells where an item is found and leads there. ShowPanel fills the list for
 * an item and the amount needed, and Handle follows one source to its screen. The tests check the
 * list, what a level offers at a given progress, the screens reached, and the cases in which the
 * way is locked or its screen never comes. Many targets load or wait for the server first, hence
 * ReachVisible and world.Run before the checks.
 */
#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "battle/results/canvas_battle_result.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "features/activities/hub/activity_mgr.h"
#include "features/garden/garden_mgr.h"
#include "features/garden/production.h"
#include "features/guild/guild_mgr.h"
#include "features/item_sources/get_item_canvas.h"
#include "features/item_sources/get_item_panel.h"
#include "features/pve/adventure/adv_level_info_panel.h"
#include "features/pve/adventure/adv_level_select_mgr.h"
#include "features/pve/adventure/map_book_select_mgr.h"
#include "features/pve/daily/daily_event_mgr.h"
#include "features/pve/daily/daily_mission_mgr.h"
#include "features/pve/side_stories/branch_level_panel.h"
#include "features/pve/side_stories/branch_line_mgr.h"
#include "features/pve/towers/tower_mgrs.h"
#include "features/pvp/chests/pvp_bonus_mgr.h"
#include "features/shop/shop_canvas.h"
#include "features/shop/shop_mgr.h"
#include "features/tasks/task_canvas.h"
#include "foundation/language_text.h"
#include "playing.h"
#include "tables/feature_gates.h"
#include "tables/items.h"
#include "tables/levels.h"
#include "ui/ui_lobby_singleton.h"

namespace {

using enum ComeOrigin;

constexpr uint32_t kManualItem = 101, kExperienceItem = 96, kCardItem = 5003;
// Both ids also fix the places checked in the last test: 205 lies four after 201.
constexpr uint32_t kLevel = 201, kHardLevel = 451;  // each the first of the second chapter

// Starts each test with the gates' m_iNeedLevel at 0, a player of level 40 and no level won. The
// gates' own m_uOpenLv stays as it is, so a low player level can still lock a feature. Tests that
// need progress add it themselves.
struct ItemSources : Playing {
  void SetUp() override {
    ASSERT_TRUE(EnterLobby());
    panel = GetItemPanel::Instance();
    for (const auto& gate : UnlockSetStaticDataSingleton::Instance()->m_mapStaticDataList)
      const_cast<UnlockSetStaicData&>(gate).m_iNeedLevel = 0;
    AccountData::Instance()->RoleInfo->level = 40;
    // 256 zero bytes: no flag is set, whatever the account had won before.
    AccountData::Instance()->LevelUnlockInfo = New<FlagSet>(std::string(256, 0));
  }
  // The headers and entries that are shown, from the top.
  std::string Lines() {
    std::string lines;
    // Texts of a single byte are left out by their length. The arrow of the headers takes three
    // bytes in UTF-8 and so needs a test of its own.
    for (Text* text : panel->rootCanvas->container->AllBelow<Text>(false))
      if (text->text().size() > 1 && text->text() != "▾") lines += text->text() + "|";
    return lines;
  }
  // Completes the level named by the row's m_uiPreLevel and then the three challenges of the level
  // itself. The id must have a row in the level table.
  static void WinThreeStars(int32_t id) {
    const auto& progress = AccountData::Instance()->LevelUnlockInfo;
    HeroUnlockHelper::CompleteLevel(progress, int32_t(LevelRow(id)->m_uiPreLevel));
    HeroUnlockHelper::CompleteLevelChallenge1(id);
    HeroUnlockHelper::CompleteLevelChallenge2(id);
    HeroUnlockHelper::CompleteLevelChallenge3(id);
  }
  // Writes into the table row itself, so whoever reads this level afterwards sees the new limit.
  static void SetDailyLimit(uint32_t id, uint32_t limit) {
    const_cast<LevelStaticData&>(*LevelRow(id)).m_uiDailyCount = limit;
  }

  Live<GetItemPanel> panel;
};

TEST_F(ItemSources, AreListedInTheItemsOrderAndLeaveNothingBehind) {
  AccountData::Instance()->GetItem(kManualItem)->itemNum = 3;
  // With no need given, just the stock is shown. A need that is met stays plain, and 3 of 10 turns
  // the stock red.
  for (auto [need, text] : {std::pair{0, "3"}, {3, "3/3"}, {10, "<color=#FE0503FF>3</color>/10"}}) {
    panel->ShowPanel(kManualItem, need);
    EXPECT_EQ(panel->rootCanvas->itemOwned->text(), text);
    EXPECT_TRUE(panel->rootCanvas->itemDrop->open) << "also when it is filled again";
  }
  GetItemCanvas& screen = *panel->rootCanvas.get();
  EXPECT_EQ(screen.itemDrop->object()->AllBelow<GetItemComp>(false).size(), 6u);
  // The story list opens by itself, so this click folds it: its header stays, its six entries
  // vanish.
  Click(*screen.itemDrop->MainName_Text);
  EXPECT_EQ(Lines(), "Story, repeated|Elite story|Item shop|Go|Honour shop|Go|");
  TakePictures("sources_folded");

  // Opened on purpose before another item is shown. The list for 105 must start folded again and,
  // once opened, hold its own 2 entries without any of the old ones.
  screen.HardDropDown->ButtonClick();
  panel->ShowPanel(105, 0);
  EXPECT_EQ(Lines(), "Elite story|Item shop|Go|");
  screen.HardDropDown->ButtonClick();
  EXPECT_EQ(screen.HardDropDown->object()->AllBelow<GetItemComp>(false).size(), 2u);

  panel->ShowPanel(kCardItem, 0);
  EXPECT_EQ(Lines(), "Card packs|Go|Given away at events|");
  panel->ShowPanel(kExperienceItem, 0);
  EXPECT_EQ(Lines(), "No place is known where this is found.|");
  EXPECT_EQ(Complaints(), "");
}

TEST_F(ItemSources, ALevelOffersWhatTheProgressAllows) {
  panel->ShowPanel(kManualItem, 20);
  GetItemComp& entry = *panel->rootCanvas->itemDrop->InisTemplates[3];
  // Init reads the progress again on each call. The results are joined rather than chosen between,
  // so two groups of buttons shown together would give "lockedgo" and fail.
  auto offer = [&] {
    entry.Init(kLevel, MainRepeat);
    return std::string(entry.btnNotOpen->IsActive() ? "locked" : "") +
           (entry.btnStarNotEnough->IsActive() ? "go" : "") +
           (entry.btnSweep->IsActive() ? entry.sweepCount->text() : "");
  };
  EXPECT_EQ(offer(), "locked");
  EXPECT_TRUE(entry.levelName->text().ends_with("(2-1)"));
  // Level 518 is what stands before 201. With it won and one challenge met, the level can be
  // entered, but the stars don't yet allow a sweep.
  HeroUnlockHelper::CompleteLevel(AccountData::Instance()->LevelUnlockInfo, 518);
  HeroUnlockHelper::CompleteLevelChallenge1(kLevel);
  EXPECT_EQ(offer(), "go");

  WinThreeStars(kLevel);
  auto today = New<Protocol::LevelBattleInfo>();
  today->levelId = kLevel;
  today->battleCount = 4;
  AccountData::Instance()->UpdateLevelBattleInfo(today);
  // What is left of the day, then the limit, after 4 battles: 10 - 4 gives 6, and 3 - 4 stops at 0
  // instead of going below. A limit of 0 doesn't mean used up and still shows 5.
  for (auto [limit, text] : {std::pair{0, "(5/0)"}, {3, "(0/3)"}, {10, "(6/10)"}}) {
    SetDailyLimit(kLevel, limit);
    EXPECT_EQ(offer(), text);
  }
  TakePictures("sources");
  MapBookSelectMgr::Instance()->Show();
  // While the map book is open, the entry offers none of its three buttons.
  EXPECT_EQ(offer(), "");
}

TEST_F(ItemSources, LeadToTheirFeatures) {
  panel->Handle(GardenLab, 0);
  EXPECT_TRUE(ReachVisible<LabMgr>());
  panel->Handle(GardenCook, 0);
  EXPECT_EQ(HintText(), LanguageText("ClientLang_78"));
  GardenMgr::Instance()->OnBackClick();
  // The shop is hidden after each source, so the second can't pass by finding the screen of the
  // first.
  for (auto [source, tab, sub_tab] :
       {std::tuple{CardHolder, eShopToggleType::Scroll, 2}, {HonorStore, eShopToggleType::Exchange, 1}}) {
    panel->Handle(source, 0);
    ASSERT_TRUE(ReachVisible<ShopCanvas>());
    EXPECT_EQ(std::pair(ShopMgr::Instance()->preShopType, ShopMgr::Instance()->preSubTogIndex),
              std::pair(tab, sub_tab));
    ShopMgr::Instance()->Show(false);
  }
  panel->Handle(PVPWeekly, 0);
  EXPECT_FALSE(Visible<PVPBonusCanvas>()) << "the hub comes first";
  EXPECT_TRUE(ReachVisible<PVPBonusCanvas>(1));
  panel->Handle(TimeRewards, 0);
  EXPECT_EQ(ActivityMgr::Instance()->curToggleState, ActivityMgr::eState::TimeBonus);
  panel->Handle(Achievement, 0);
  EXPECT_TRUE(Visible<AchievementTaskPanel>());
}

TEST_F(ItemSources, WhatIsLockedSaysSo) {
  // Goes through the sources by number with nothing won, so many ways are closed. None may cause a
  // complaint, and Frame gives each one time to act before the next.
  for (int source = 1; source <= int(Garden); ++source) {
    panel->Handle(ComeOrigin(source), kLevel);
    Frame();
  }
  EXPECT_EQ(Complaints(), "");

  // The loop above may have opened the guild. Without this its canvas could still be there and
  // spoil the check below.
  GuildMgr::Instance()->DestoryCanvas();
  // Level 1 falls short of the gate's m_uOpenLv. The panel closes all the same, and the hint names
  // the level that is needed.
  AccountData::Instance()->RoleInfo->level = 1;
  panel->ShowPanel(kManualItem, 0);
  panel->Handle(Guild, 0);
  EXPECT_FALSE(panel->rootCanvas);
  EXPECT_FALSE(GuildMgr::Instance()->rootCanvas);
  auto gate = UnlockSetStaticDataSingleton::Instance()->GetStaticData(int(BtnUnlockType::Guild));
  EXPECT_EQ(HintText(), LanguageText("WarningOpenLevel", gate->m_uOpenLv));
}

TEST_F(ItemSources, TheGardenOpensOnceItsStateHasCome) {
  // Without the garden's state the lab can't open at once: it has to be fetched first, and the
  // request must survive the wait.
  Player().gardenInfo = nullptr;
  panel->Handle(GardenLab, 0);
  EXPECT_TRUE(ReachVisible<LabMgr>());
}

TEST_F(ItemSources, AScreenThatNeverComesIsGivenUp) {
  // Replaces the server's handler with one that does nothing, so the request for the garden's
  // state gets no answer.
  servers.Do("function MillInfoReq() end");
  const auto garden = std::exchange(Player().gardenInfo, nullptr);
  panel->Handle(GardenLab, 0);
  // Outlasts the wait for the screen. When the state returns and the garden opens afterwards, a
  // request that was still pending would bring up the lab.
  world.Run(31);
  Player().gardenInfo = garden;
  GardenMgr::Instance()->Show(true);
  world.Run(1);
  EXPECT_TRUE(GardenMgr::Instance()->gardenCanvas);
  EXPECT_FALSE(Visible<LabMgr>());
}

TEST_F(ItemSources, ASweepFromABattlesResultOutlivesItsScreen) {
  auto& scenes = *UILoadingSceneSingleton::Instance();
  // Starts from the battle scene, because opening the level leads out of it and takes the panel
  // along. The level, the item and its count must have been handed on before that.
  scenes.GoToScene("07-BattleMain", false);
  ASSERT_TRUE(Reach([&] { return !scenes.IsLoading(); }));
  WinThreeStars(kLevel);
  CanvasBattleResult::Instance()->SweepLevel(nullptr, Protocol::Normal_Pve);
  panel->ShowPanel(kManualItem, 20);
  panel->rootCanvas->itemDrop->InisTemplates[3]->OnSweepClick();
  ASSERT_TRUE(ReachVisible<AdvLevelInfoPanel>());
  world.Run(1);
  EXPECT_FALSE(panel->rootCanvas);
  EXPECT_EQ(Visible<AdvLevelInfoPanel>()->m_CurLevelId, kLevel);
  EXPECT_EQ(AdvLevelSelectMgr::Instance()->m_uiTargetItemID, kManualItem);
  EXPECT_EQ(AdvLevelSelectMgr::Instance()->m_uiTargetItemCount, 10u);
}

TEST_F(ItemSources, AModeOpensOverItsHub) {
  panel->Handle(TrialTower, 0);
  // The hub has to be open beneath the tower, not replaced by it.
  EXPECT_TRUE(DailyMissionMgr::Instance()->rootCanvas);
  EXPECT_TRUE(TimeLimitTowerLevelMgr::Instance()->rootCanvas);
  Player().RoleInfo->level = 10;  // at which the hub opens it
  panel->Handle(HundredKing, 0);
  EXPECT_TRUE(DailyEventMgr::Instance()->rootCanvas);
  panel->Handle(BranchLine, 0);
  EXPECT_EQ(BranchLineMgr::Instance()->levelCanvas->storyID, 1u);
  // Level 0 names no level, so the story opens without the details of one.
  EXPECT_FALSE(BranchLineMgr::Instance()->levelCanvas->LevelInfoPanel->IsActive());
}

TEST_F(ItemSources, ALevelOpensInItsBookOfTheMap) {
  // Winning 518 opens the second chapter, and 208 is needed for its hard counterpart.
  for (int32_t won : {518, 208}) HeroUnlockHelper::CompleteLevel(Player().LevelUnlockInfo, won);
  panel->Handle(MainFirst, kHardLevel);
  EXPECT_FALSE(MapBookSelectMgr::Instance()->rootCancas) << "it is in no normal book";
  const UILobbySingleton& lobby = *UILobbySingleton::Instance();
  // Source, level, book and place within the book. Places count from 0: 451 is the first of its
  // chapter and gets 0, 205 is the fifth after 201 is counted and gets 4.
  for (auto [source, level, book, index] : {std::tuple{MainHard, kHardLevel, 42u, 0}, {MainRepeat, 205, 2, 4}}) {
    panel->Handle(source, level);
    world.Run(1);
    ASSERT_TRUE(Visible<AdvLevelInfoPanel>());
    EXPECT_EQ(Visible<AdvLevelInfoPanel>()->m_CurLevelId, level);
    EXPECT_EQ(AdvLevelSelectMgr::Instance()->m_CurLevelIndex, index);
    EXPECT_EQ(lobby.CurBookIndex, book);
    EXPECT_EQ(lobby.CurDifficultType, source == MainHard ? eDifficultType::Hard : eDifficultType::Normal);
  }
}

}  // namespace
