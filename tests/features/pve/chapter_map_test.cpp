#include "features/pve/adventure/adv_book_page_unit.h"
#include "features/pve/adventure/adv_level_select_canvas.h"
#include "features/pve/adventure/adv_level_select_mgr.h"
#include "features/pve/adventure/book_select_panel.h"
#include "features/pve/adventure/map_book_select_mgr.h"
#include "foundation/language_text.h"
#include "playing.h"

namespace {

struct ChapterMap : Playing {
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
    List<uint32_t> lit;
    for (auto& unit : Map().rootCanvas->m_ListLevelSelectUnit)
      for (auto& look : unit->litLooks)
        if (look->object()->IsActive()) lit.push_back(unit->m_uiLevelId);
    return lit;
  }
};

TEST_F(ChapterMap, ChaptersAndDifficultiesChange) {
  servers.Do("for level = 505, 518 do clear_level(level, 2) end clear_level(201, 3) clear_level(401, 3)");
  OpenMap();
  EXPECT_EQ(Book(), 2u);
  EXPECT_EQ(Lit(), List<uint32_t>{202});
  EXPECT_EQ(Map().m_CurLevelId, 202u);
  TakePictures("map");
  ASSERT_TRUE(Push("203"));
  EXPECT_FALSE(Map().levelInfo) << "it is locked";
  ASSERT_TRUE(Push("202"));
  EXPECT_TRUE(Sees("2 - 2 The Silent Bell"));
  EXPECT_FALSE(Pressable("Sweep"));
  TakePictures("level");
  ASSERT_TRUE(Push("×"));

  ASSERT_TRUE(Push("NextBookBtn"));
  EXPECT_EQ(HintText(), LanguageText("Chaptlocked"));
  ASSERT_TRUE(Push("LastBookBtn"));
  EXPECT_EQ(Book(), 1u);
  EXPECT_EQ(Map().rootCanvas->m_ListLevelSelectUnit.size(), 14u);
  EXPECT_FALSE(Pressable("LastBookBtn"));
  TakePictures("map1");

  ASSERT_TRUE(Push("Change difficulty"));
  EXPECT_EQ(Book(), 41u);
  EXPECT_EQ(Lit(), List<uint32_t>{402});
  TakePictures("hard");
  ASSERT_TRUE(Push("Change difficulty"));
  EXPECT_EQ(Book(), 1u);

  ASSERT_TRUE(Push("Chapters"));
  TakePictures("books");
  EXPECT_FALSE(Pressable("The Long Winter"));
  ASSERT_TRUE(Push("NextBookSelectPageAllows"));
  world.Run(1);
  EXPECT_EQ(Map().bookSelect->LeftMoveCount, 1);
  EXPECT_FALSE(Pressable("NextBookSelectPageAllows"));
  ASSERT_TRUE(Push("LastBookSelectPageAllows"));
  ASSERT_TRUE(Push("Salt and Rope"));
  EXPECT_EQ(Book(), 2u);

  ASSERT_TRUE(Push("btnBack"));
  ASSERT_TRUE(Push("College"));
  TakePictures("college");
  for (int i = 0; i < 2; ++i) ASSERT_TRUE(Push("btnBack"));
  for (auto& screen : LoadingCanvasMgr::Instance()->LoadCanvasList)
    EXPECT_TRUE(screen) << "the loader knows that the screens in the slot are closed";
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
