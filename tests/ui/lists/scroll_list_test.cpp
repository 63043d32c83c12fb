/*
 * Exercises a list that shows thousands of entries with a small pool of cells, as a grid, a row or
 * a column of cards. Open builds a list whose callback writes the index of the entry into its cell
 * and notes it in filled. IsWhole then reckons for itself where each entry belongs and compares
 * that with the cells, so it can be asked after any scrolling, resizing or refilling.
 */
#include "ui/lists/scroll_list.h"

#include <gtest/gtest.h>

#include "driver.h"
#include "engine/focus.h"
#include "engine/slider.h"
#include "engine/style.h"
#include "engine/template.h"
#include "log_catcher.h"

namespace {

const char* const kGrid = R"(<list columns="4" spacing="10" width="500" height="300" Max="9">
                               <button width="100" height="50" text="0"/></list>)";
const char* const kRow = R"(<row-list spacing="10" width="500"><button width="100" height="50" text="0"/></row-list>)";
const char* const kCards =
    R"(<list><card><text name="label" width="fill">Entry</text><button>Buy</button></card></list>)";

struct ScrollListTest : testing::Test {
  ScrollListTest() { Screen::SetSize(1920, 1080); }
  // The text factor is shared by all that is drawn, so it is put back even when a test stops
  // early.
  ~ScrollListTest() override { Style::SetTextFactor(1); }

  void Open(const std::string& text, uint32_t size) {
    Destroy(screen);
    screen = Template::Parse("<screen>" + text + "</screen>", "List.xml")->Make();
    list = screen->FirstBelow<RecyclingList>();
    list->SetSize(size, [this](Object* cell, int32_t index) {
      cell->FirstBelow<Text>()->SetText(std::to_string(index));
      filled.push_back(index);
    });
    Frame();
  }
  // Works only on cells that the callback has filled, since the text must be a number.
  static int Shown(const Object& cell) { return std::stoi(cell.FirstBelow<Text>()->m_text); }

  // Every entry whose place is in the view stands there with its own text, and nothing else is shown.
  testing::AssertionResult IsWhole(int columns = 1) {
    bool vertical = list->m_ScrollRect->m_vertical;
    Vector2 size = list->m_Cell_Size, pitch = size + Vector2{float(list->m_Space), float(list->m_Space)};
    Vector2 view = list->object()->Size(), scrolled = list->m_List_Container->AnchoredPosition();
    for (int index = 0; index < int(list->m_DataSize); ++index) {
      // Heights run downwards as negative numbers. In the grid of four columns with a pitch of 110
      // by 60, entry 5 belongs at (110, -60).
      Vector2 place =
          pitch * (vertical ? Vector2{float(index % columns), -float(index / columns)} : Vector2{float(index), 0});
      Vector2 seen = place + scrolled;
      // Entries wholly outside the view need no cell. One that just touches an edge still does.
      if (seen.x > view.x || seen.x + size.x < 0 || seen.y - size.y > 0 || seen.y < -view.y) continue;
      Object* cell = list->GetCellByIndex(index);
      if (!cell || !cell->IsActive() || Shown(*cell) != index || Length(cell->AnchoredPosition() - place) > 0.1f ||
          cell->Size() != size)
        return testing::AssertionFailure() << "entry " << index << " is not in its place";
    }
    // Also looks from the cells to the entries: an active cell must show an entry that exists, and
    // be the one the list names for it. Otherwise an old cell could lie over the right one
    // unnoticed.
    for (Object* cell : list->cells)
      if (cell->IsActive() && (Shown(*cell) >= int(list->m_DataSize) || list->GetCellByIndex(Shown(*cell)) != cell))
        return testing::AssertionFailure() << "a cell still shows " << Shown(*cell);
    return testing::AssertionSuccess();
  }

  World world;
  Live<Object> screen;
  Live<RecyclingList> list;
  std::vector<int> filled;
};

TEST_F(ScrollListTest, TheContentIsAsLargeAsItsEntries) {
  struct Case {
    const char* text;
    uint32_t size;
    Vector2 content;
  };
  // Ten entries in four columns fill three rows: 3 * 50 and two gaps of 10 make 170. The grid's
  // width counts a gap after the last column too, 4 * 110 = 440, whereas a row of three ends with
  // its cell at 320.
  for (auto [text, size, content] :
       {Case{kGrid, 10, {440, 170}}, {kGrid, 2, {220, 50}}, {kGrid, 0, {}}, {kRow, 3, {320, 50}}, {kRow, 0, {}}}) {
    Open(text, size);
    EXPECT_EQ(list->m_List_Container->Size(), content) << size;
    EXPECT_EQ(list->cells.size(), size);
    EXPECT_TRUE(IsWhole(4));
    list->MoveToIndex(9);
    EXPECT_EQ(list->m_List_Container->AnchoredPosition(), Vector2()) << "there is nothing to scroll";
  }
  EXPECT_EQ(list->object()->Size().y, 70) << "a row is as high as its cells and its bar";
}

TEST_F(ScrollListTest, NoPlaceStaysEmptyHoweverItIsScrolled) {
  for (const char* text : {kGrid, kRow}) {
    Open(text, 1999);
    size_t pool = list->cells.size();
    // The pool depends on the view and not on the 1999 entries, and it must not grow during all
    // that follows.
    EXPECT_EQ(pool, text == kGrid ? 36u : 15u);
    filled.clear();
    Move(MiddleOf(*list->object()));
    for (int turn = 0; turn < 30; ++turn) {
      Input::TurnWheel({0, -1});
      Frame();
      ASSERT_TRUE(IsWhole(4));
    }
    ASSERT_FALSE(filled.empty());
    // Scrolling forward fills only what comes into the pool: for the grid the first new entry is
    // 36, then 37, with none left out or repeated.
    for (size_t i = 0; i < filled.size(); ++i) ASSERT_EQ(filled[i], int(pool + i)) << "each is filled once";

    // The jumps go both ways, and those out of range end at the nearest entry: 5000 at 1998 and -4
    // at 0.
    for (int index : {1500, 3, 1998, 5000, 700, -4}) {
      list->MoveToIndex(index);
      EXPECT_TRUE(IsWhole(4)) << index;
      EXPECT_TRUE(list->GetCellByIndex(std::clamp(index, 0, 1998)));
    }
    auto bar = list->object()->FirstBelow<Scrollbar>();
    // A click on the middle of the bar leads to the middle of the list.
    Click(*bar);
    EXPECT_TRUE(list->GetCellByIndex(1000));
    EXPECT_TRUE(IsWhole(4));
    EXPECT_GE(Length(bar->m_handle->Size()), 39) << "the handle can still be seized";
    EXPECT_EQ(list->cells.size(), pool);
  }
}

TEST_F(ScrollListTest, ASmallerSizeStartsOverAndHidesTheRest) {
  Open(kGrid, 200);
  list->MoveToIndex(100);
  // Entry 100 lies in row 25, and each row takes 60.
  EXPECT_EQ(list->m_List_Container->AnchoredPosition().y, 25 * 60);
  filled.clear();
  list->RefreshCell(101);
  list->RefreshCell(3);
  list->SetSize(3);
  list->RefreshCell(5);
  list->RefreshAll();
  // 101 has a cell and is filled; 3 is out of view and is not. The smaller size starts at the top
  // with 0, 1, 2, still using the first callback. 5 no longer exists, and RefreshAll fills the
  // three again.
  EXPECT_EQ(filled, (std::vector{101, 0, 1, 2, 0, 1, 2}));
  EXPECT_EQ(list->cells.size(), 36u);
  EXPECT_TRUE(IsWhole(4));
}

TEST_F(ScrollListTest, OnlyARowTellsItsPositionWhileAllEntriesHaveACell) {
  // 36 is the size of the grid's pool, so one entry more is enough to make it tell.
  for (auto [text, size, tells] : {std::tuple{kGrid, 36u, false}, {kGrid, 37u, true}, {kRow, 10u, true}}) {
    Open(text, size);
    bool told = false;
    list->SetScrollChanged([&](Vector2) { told = true; });
    list->MoveToIndex(8);
    Frame();
    EXPECT_EQ(told, tells) << size;
  }
}

TEST_F(ScrollListTest, ARowKnowsItsFirstEntry) {
  Open(kRow, 200);
  auto row = list->Get<XScrollList>();
  // 99 is the highest index told, here for entry 150 and below for an empty row.
  for (auto [index, first] : {std::pair{0, 0}, {7, 7}, {150, 99}}) {
    row->MoveToIndex(index);
    EXPECT_EQ(row->GetFirstIndex(), first);
  }
  row->SetSize(10);
  row->MoveToIndex(9);
  // The row can't scroll as far as entry 9: ten entries are 1090 wide and the view 500, which
  // leaves 590, and 590 / 110 gives 5.
  EXPECT_EQ(row->GetFirstIndex(), 5);
  row->SetSize(0);
  EXPECT_EQ(row->GetFirstIndex(), 99);
}

TEST_F(ScrollListTest, CellsFollowTheWindowAndTheSizeOfTexts) {
  Open(kCards, 500);
  Vector2 size = list->m_Cell_Size;
  EXPECT_EQ(size.x, 1900);
  list->MoveToIndex(200);
  Style::SetTextFactor(1.5f);
  Frame();
  EXPECT_GT(list->m_Cell_Size.y, size.y + 10);
  // Entry 200 stays at the top although all cells have grown. Screen heights run upwards, so its
  // middle is half a cell below 1080.
  EXPECT_NEAR(MiddleOf(*list->GetCellByIndex(200)).y, 1080 - list->m_Cell_Size.y / 2, 0.1f);
  EXPECT_TRUE(IsWhole());

  Style::SetTextFactor(1);
  Screen::SetSize(600, 1000);
  Frame();
  EXPECT_GT(list->cells.size(), 15u) << "they wouldn't fill so high a window";
  EXPECT_TRUE(IsWhole());
}

TEST_F(ScrollListTest, TheKeyboardLeadsThroughAllEntries) {
  Open(kCards, 60);
  auto chosen = [] { return Shown(*Focus::Selected()->parent()); };
  // The first Tab chooses entry 0, so the loop starts at 1.
  Press(Key::Tab);
  for (int index = 1; index < 60; ++index) {
    // Neighbours beyond the view have no cell yet, so the list has to scroll on with the choice,
    // for Tab as well as for the arrows.
    Press(index < 30 ? Key::Tab : Key::Down);
    ASSERT_EQ(chosen(), index);
  }
  for (int index = 58; index >= 0; --index) {
    Press(Key::Up);
    ASSERT_EQ(chosen(), index);
  }
  EXPECT_NEAR(list->m_List_Container->AnchoredPosition().y, 0, 0.1f) << "the whole cell is seen";
  list->MoveToIndex(40);
  EXPECT_FALSE(Focus::Selected()) << "its cell shows another entry now";
}

TEST_F(ScrollListTest, ACallbackMayFailOrCloseTheScreen) {
  LogCatcher log;
  Open(kRow, 0);
  // The error at 0 is logged and the filling goes on with 1. At 2 the list itself is destroyed, so
  // it must stop there and never ask for 3.
  list->SetSize(4, [&](Object*, int32_t index) {
    filled.push_back(index);
    if (index == 0) throw Error("no such row");
    if (index == 2) Destroy(screen);
  });
  EXPECT_EQ(filled, (std::vector{0, 1, 2}));
  EXPECT_NE(log.Take().find("no such row"), std::string::npos);
}

}  // namespace
