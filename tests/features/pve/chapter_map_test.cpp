/*
 * Walks the chapter map, its chests, the level panel and the college by pressing controls, then
 * compares what is on screen with the state of the client's singletons. Where a test needs a
 * special account, it changes the server's side first and enters the lobby afterwards. The map
 * tests start with OpenMap, whose assertions only leave OpenMap itself, so a failure in it is
 * recorded while the calling test runs on. Several tests end by comparing the client with a fresh
 * login.
 */
#include "features/pve/adventure/adv_book_page_unit.h"
#include "features/pve/adventure/adv_level_info_panel.h"
#include "features/pve/adventure/adv_level_select_canvas.h"
#include "features/pve/adventure/adv_level_select_mgr.h"
#include "features/pve/adventure/book_select_panel.h"
#include "features/pve/adventure/map_book_select_mgr.h"
#include "features/pve/adventuring.h"
#include "features/pve/chests.h"
#include "features/pve/college/college_level_select_mgr.h"
#include "features/pve/level_progress.h"

namespace {

struct ChapterMap : Adventuring {
  static AdvLevelSelectMgr& Map() { return *AdvLevelSelectMgr::Instance(); }
  static uint32_t Book() { return UILobbySingleton::Instance()->CurBookIndex; }
  void OpenMap() {
    ASSERT_TRUE(EnterLobby());
    ASSERT_TRUE(Push("Adventure"));
    TakePictures("hub");
    ASSERT_TRUE(Push("Story"));
  }
  // The levels that are marked as the newest.
  static List<uint32_t> Lit() {
    // A level is added once for each of its active looks, so a comparison with a list of one also
    // proves that no level is lit twice.
    List<uint32_t> lit;
    for (auto& unit : Map().rootCanvas->m_ListLevelSelectUnit)
      for (auto& look : unit->litLooks)
        if (look->object()->IsActive()) lit.push_back(unit->m_uiLevelId);
    return lit;
  }
};

TEST_F(ChapterMap, ChaptersAndDifficultiesChange) {
  servers.Do("clear_level(201, 3)");
  OpenMap();
  // Only 201 of this chapter has been cleared here, so the map opens on chapter 2 with 202 as the
  // newest level.
  EXPECT_EQ(Book(), 2u);
  EXPECT_EQ(Lit(), List<uint32_t>{202});
  EXPECT_EQ(Map().m_CurLevelId, 202u);
  TakePictures("map");
  EXPECT_FALSE(Pressable("203")) << "it is locked";
  ASSERT_TRUE(Push("202"));
  EXPECT_TRUE(Sees("2 - 2 The Silent Bell"));
  EXPECT_FALSE(Pressable("Sweep"));
  TakePictures("level");
  ASSERT_TRUE(Push("×"));

  // The locked chapter gives only a hint and the book stays at 2, which is why the next press
  // leads to book 1.
  ASSERT_TRUE(Push("NextBookBtn"));
  EXPECT_EQ(HintText(), LanguageText("Chaptlocked"));
  ASSERT_TRUE(Push("LastBookBtn"));
  EXPECT_EQ(Book(), 1u);
  EXPECT_EQ(Map().rootCanvas->m_ListLevelSelectUnit.size(), 14u);
  EXPECT_FALSE(Pressable("LastBookBtn"));
  TakePictures("map1");

  ASSERT_TRUE(Push("Change difficulty"));
  EXPECT_EQ(Book(), 41u);
  EXPECT_EQ(Lit(), List<uint32_t>{403});
  TakePictures("hard");
  ASSERT_TRUE(Push("Change difficulty"));
  EXPECT_EQ(Book(), 1u);

  ASSERT_TRUE(Push("Chapters"));
  TakePictures("books");
  EXPECT_FALSE(Pressable("The Long Winter"));
  ASSERT_TRUE(Push("NextBookSelectPageAllows"));
  // The page needs time to move before the count and the arrow can be checked.
  world.Run(1);
  EXPECT_EQ(Map().bookSelect->LeftMoveCount, 1);
  EXPECT_FALSE(Pressable("NextBookSelectPageAllows"));
  ASSERT_TRUE(Push("LastBookSelectPageAllows"));
  ASSERT_TRUE(Push("Salt and Rope"));
  EXPECT_EQ(Book(), 2u);

  ASSERT_TRUE(Push("btnBack"));
  ASSERT_TRUE(Push("College"));
  // The first press leaves the college, the second the screen from which it was opened.
  for (int i = 0; i < 2; ++i) ASSERT_TRUE(Push("btnBack"));
  // A closed screen must have left the list, so an entry that holds nothing is a failure.
  for (auto& screen : LoadingCanvasMgr::Instance()->LoadCanvasList)
    EXPECT_TRUE(screen) << "the loader knows that the screens in the slot are closed";
  EXPECT_EQ(Complaints(), "");
}

TEST_F(ChapterMap, AChaptersLastWinOpensTheNext) {
  // Leaves 208 as the only level of the chapter still to be won. The defeat comes first, to show
  // that it keeps book 2 open, and only the win moves on to book 3.
  servers.Do("for level = 201, 207 do clear_level(level, 1) end");
  OpenMap();
  ASSERT_TRUE(Then({"208", "Fight"}));
  ASSERT_TRUE(Battle("lose"));
  EXPECT_EQ(Book(), 2u);
  ASSERT_TRUE(Then({"208", "Fight"}));
  ASSERT_TRUE(Battle());
  EXPECT_GT(LevelStars(208), 0);
  EXPECT_EQ(Book(), 3u);
  EXPECT_TRUE(Sees(LanguageText("chapterunlock03")));
  EXPECT_TRUE(Sees(LanguageText("EliteLevelText03", 2)));
  TakePictures("new_chapter");
  ASSERT_TRUE(Push("OK"));
  EXPECT_EQ(Lit(), List<uint32_t>{301});
  EXPECT_TRUE(AllIsWell());
}

TEST_F(ChapterMap, ChestsStandByTheBooksSizeAndStayTaken) {
  servers.Type("clear 361 3");
  OpenMap();
  // Joins the indexes of the active slots. The three chapters visited here give "5", "34" and
  // "012": one, two or three chests, each number with slots of its own.
  auto chests = [] {
    std::string slots;
    for (size_t i = 0; i < 6; ++i)
      if (Map().rootCanvas->chest_obj_list[i]->IsActive()) slots += ToText(i);
    return slots;
  };
  EXPECT_EQ(chests(), "5");
  ASSERT_TRUE(Push("362"));
  EXPECT_EQ(HintText(), LanguageText("errortips10002")) << "it asks for level 21";
  ASSERT_TRUE(Push("Icon_chest_Click_Image_list"));
  EXPECT_TRUE(Sees(LanguageText("PveAdvPanel_Text2", 6)));
  EXPECT_FALSE(Pressable("Claim"));
  ASSERT_TRUE(Then({"×", "LastBookBtn"}));
  EXPECT_EQ(chests(), "34");

  const uint32_t diamonds = Role().diamond;
  // Indexes count from 0, so this is the second chest on the map. Its claim must pay exactly 60
  // diamonds and leave it dead to further presses.
  ASSERT_TRUE(Push("Icon_chest_Click_Image_list", 1));
  TakePictures("chest");
  ASSERT_TRUE(Push("Claim"));
  EXPECT_EQ(Role().diamond, diamonds + 60);
  EXPECT_FALSE(Pressable("Icon_chest_Click_Image_list", 1));
  ASSERT_TRUE(Push("LastBookBtn"));
  EXPECT_EQ(chests(), "012");
  EXPECT_TRUE(AllIsWell());
  // The new login replaces the client's state, so the taken chest must come from what the server
  // has stored.
  ASSERT_TRUE(LogInAgain());
  EXPECT_TRUE(IsChestTaken(1042));
}

TEST_F(ChapterMap, AnActivitysLevelDetailClosesWhateverComesOfItsButton) {
  servers.Do("account.role.stamina = 6");
  ASSERT_TRUE(EnterLobby());
  for (auto [level, opens_teams] : {std::pair{202u, false}, {201, true}}) {
    LoadingCanvasMgr::Instance()->LoadingCanvas("AdvLevelInfoSpecial", nullptr);
    Map().m_CurLevelId = level;
    world.Run(0.1f);
    // Swaps the two levels: 403 - 202 = 201, and 403 - 201 = 202. The panel must act on the level
    // with which it was opened, or the two expected outcomes would change places.
    Map().m_CurLevelId = 201 + 202 - level;  // which was looked at meanwhile
    ASSERT_TRUE(Push("Fight"));
    EXPECT_FALSE(Visible<AdvLevelInfoPanel>());
    EXPECT_EQ(Pressable("m_BtnEnterBattle") != nullptr, opens_teams) << "stamina equal to the cost is enough";
  }
}

TEST_F(ChapterMap, TheLevelBagLeavesTheOpenMapOnceItIsBought) {
  OpenMap();
  EXPECT_TRUE(Map().rootCanvas->levelBagBtnObj->IsActive());
  // Sets the stat of both kinds of bag while the map is open. The button has to vanish without the
  // map being opened again.
  Command("for _, kind in ipairs({ 1, 2 }) do set_stat('LevelBagType' .. kind .. 'BuyInfo', 3) end");
  EXPECT_FALSE(Map().rootCanvas->levelBagBtnObj->IsActive());
}

TEST_F(ChapterMap, ALessonIsJoinedAtOnceAndMarked) {
  // Level 12 is enough for the second grade but below the 15 that the fifth asks for.
  servers.Do("account.role.level = 12");
  ASSERT_TRUE(Go({"Adventure", "College", "Grades"}));
  TakePictures("grades");
  ASSERT_TRUE(Push("Fifth grade"));
  EXPECT_EQ(HintText(), LanguageText("WarningOpenLevel", 15));
  ASSERT_TRUE(Then({"Grades", "Second grade"}));
  EXPECT_TRUE(Sees("0/2"));
  // No team selection comes between, so Battle takes over while the join is under way and waits
  // for the battle to appear.
  Click(*Pressable("Fight"));
  ASSERT_TRUE(Battle());
  EXPECT_TRUE(Sees("College, second grade"));
  EXPECT_TRUE(Sees("1/2"));
  EXPECT_TRUE(Sees("Claimed"));
  TakePictures("college");
  ASSERT_TRUE(Then({"btnBack", "btnBack", "Adventure", "College"}));
  EXPECT_TRUE(Sees("1/2")) << "a new screen is filled, though the grade is the same";
  EXPECT_TRUE(AllIsWell());
}

}  // namespace
