/*
 * Plays through a hero's magic books: wearing and locking them, putting pages into their slots,
 * strengthening pages and turning spare things into knowledge. Each test prepares the account on
 * the server, logs in and opens the books from the hero's panel. It then presses cells found by
 * their id and compares three views of the result: the client's own data, the panels and, for life
 * in battle, the server's reckoning. Strengthening and decomposing play an effect, so their
 * outcome is read only after AwaitEffect.
 */
#include "account/account_data.h"
#include "engine/format.h"
#include "features/growth/magicbook/alchemist_panel.h"
#include "features/growth/magicbook/magic_widgets.h"
#include "features/growth/magicbook/main_panel.h"
#include "features/growth/magicbook/page_panel.h"
#include "features/heroes/look/hero_panel.h"
#include "playing.h"
#include "ui/lists/scroll_list.h"

namespace {

// The hero whose books are opened, and who wears what the tests put on.
constexpr uint32_t kReader = 1001;

// The account's books have the unique ids 1 to 7 (rows 8001 to 8006, and 8001), and its pages 1 to 10 alike.
struct MagicBooksTest : Playing {
  void Open(const std::string& preparation = "") {
    // Runs before the login, so that whatever it changes reaches the client as part of the
    // account.
    servers.Do(preparation);
    ASSERT_TRUE(EnterLobby());
    OpenHero(kReader);
    ASSERT_TRUE(Push("Magic books"));
  }
  // The three kinds of cells keep their id in fields of different names. The pointer to the field
  // lets one search serve them all.
  template <class Cell>
  testing::AssertionResult PushCell(int32_t Cell::*field, int32_t id, const char* part) {
    for (Cell* cell : Books().rootCanvas->object()->AllBelow<Cell>(false))
      if (cell->*field == id) return Push(*cell->object()->FindBelow(part));
    return testing::AssertionFailure() << "no cell shows " << id;
  }
  testing::AssertionResult PushBook(int32_t id) { return PushCell(&MagicBookShowCell::bookId, id, "haveCell"); }
  testing::AssertionResult PushPage(int32_t id) { return PushCell(&MagicPageShowCell::pageID, id, "haveItem"); }
  testing::AssertionResult Pick(int32_t id, const char* part = "pick") {
    return PushCell(&MagicAlchemistCell::id, id, part);
  }
  void AwaitEffect() {
    // Two seconds let the effect play out; settling then waits for what it set going.
    world.Run(2);
    Settle();
  }
  static double SumOf(const MagicSums& sums, int32_t buff) {
    auto sum = std::ranges::find(sums.sumAttrs, buff, &MagicAttrInfo::attrID);
    // A buff that adds nothing has no entry, which counts as 0.
    return sum == sums.sumAttrs.end() ? 0 : sum->value;
  }
  static MagicBookMgr& Books() { return *MagicBookMgr::Instance(); }
  // Null once the book is gone, which the tests use to see that it was decomposed.
  static Ref<MagicBookInfo> Book(int32_t id) { return Books().GetBookInfoByGlobalID(id); }
  static Ref<MagicPageInfo> Page(int32_t id) { return Books().GetPageInfoByGlobalID(id); }
};

// Fills the storage with as many pages and books as the server has room for, to show that even
// such an account can still log in. The item given later makes the panel draw again, and the pick
// has to survive that.
TEST_F(MagicBooksTest, ARedrawKeepsThePicksAndNoAccountOutgrowsItsLogin) {
  ASSERT_NO_FATAL_FAILURE(Open(R"(
    local magic = require("answers.magic_books")
    while magic.has_room(0, 1) do magic.give_pages({ 8101 }) end
    while magic.has_room(1, 0) do magic.give_books({ 8001 }) end
  )"));
  EXPECT_EQ(Books().ownPage.size(), 800u);
  ASSERT_TRUE(Push("Alchemy"));
  EXPECT_FALSE(Pressable("Decompose"));
  ASSERT_TRUE(Pick(7));
  Command("give item 101 5");
  EXPECT_EQ(Visible<MagicBookAlchemistPanel>()->picks.size(), 1u);
  EXPECT_TRUE(Pressable("Decompose"));
}

TEST_F(MagicBooksTest, ABookIsSortedLockedWornAndTakenOff) {
  ASSERT_NO_FATAL_FAILURE(Open());
  const MagicBookMainPanel& panel = *Visible<MagicBookMainPanel>();
  // Books 1 and 7 come from the same row, so nothing but their ids tells them apart. They keep
  // this order here and in the reversed list below.
  EXPECT_EQ(panel.infos, (List<int32_t>{1, 7, 2, 3, 4, 5, 6}));
  ASSERT_TRUE(Push("m_Filters") && Push("Quality") && Push("direction"));
  EXPECT_EQ(panel.infos, (List<int32_t>{4, 3, 6, 2, 5, 1, 7}));
  ASSERT_TRUE(PushBook(3) && Push("Lock"));
  EXPECT_TRUE(Book(3)->m_IsLock);
  ASSERT_TRUE(Push("Wear"));
  // A worn book goes to the front, whatever the chosen order says.
  EXPECT_EQ(panel.infos[0], 3);
  EXPECT_TRUE(Sees("+3%"));
  TakePictures("MagicBook");
  ASSERT_TRUE(Push("Unlock") && PushBook(4) && Push("Wear"));
  // A hero wears one book at a time, so putting on the fourth has to free the third.
  EXPECT_EQ(Book(3)->m_BelongHero, 0);
  // Another hero is offered all seven books except the one that is worn here.
  EXPECT_EQ(Books().GetBookInfoByHeroID(1002, {}).size(), 6u);
  ASSERT_TRUE(Push("Take off"));
  EXPECT_FALSE(Books().GetCurBook(kReader));

  ASSERT_TRUE(Push("Wear") && Push("btnBack"));
  const MagicBookBtnPanel& worn = *Visible<MagicBookBtnPanel>();
  EXPECT_EQ(worn.m_ShowCurMagic->text(), "Psalms");
  EXPECT_FALSE(worn.redHint->IsActive());
  TakePictures("HeroWithBook");
  ASSERT_TRUE(Push("Take off"));
  EXPECT_TRUE(worn.redHint->IsActive());
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(MagicBooksTest, PagesGoIntoASlotAndCountInBattle) {
  ASSERT_NO_FATAL_FAILURE(Open());
  const char* const kLife = "require('battle.fighters').of_hero(hero_of(1001), account).hp";
  // Life without a book, reckoned by the server's battle code, as the measure for what the page
  // adds.
  const int bare = std::stoi(Command(kLife));
  ASSERT_TRUE(Push("Wear") && Push("Pages"));
  EXPECT_EQ(Visible<MagicBookUpdatePagePanel>()->pages, (List<int32_t>{1, 10, 4, 7}));
  // The press on the locked slot has to leave slot 1 chosen, which is where the page then goes.
  ASSERT_TRUE(Push("slots", 1) && Push("slots", 4));  // a locked slot isn't chosen
  ASSERT_TRUE(PushPage(4) && Push("Insert"));
  EXPECT_EQ(Book(1)->m_Slots[1], 4);
  // The slot is taken, so page 7 replaces page 4, which has to be free again afterwards.
  ASSERT_TRUE(PushPage(7) && Push("Insert"));
  EXPECT_EQ(Page(4)->m_BelongBook, 0);
  TakePictures("MagicPages");
  EXPECT_EQ(SumOf(Book(1)->Sums(), 1), 4);
  // The client's sum and the server's battle have to agree on the same 4 points.
  EXPECT_EQ(std::stoi(Command(kLife)), bare + 4);
  EXPECT_EQ(Command("contains(require('battle.fighters').of_hero(hero_of(1001), account).passives, 8201)"), "true");

  ASSERT_TRUE(Push("btnBack"));
  EXPECT_TRUE(Sees("Paper Ward:1"));
  ASSERT_TRUE(Push("Pages") && Push("Remove"));
  EXPECT_EQ(SumOf(Book(1)->Sums(), 1), 2);
  ASSERT_TRUE(Push("btnBack") && Push("btnBack"));
  EXPECT_FALSE(Books().rootCanvas);
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

// The four steps from level 1 to 5 cost 280 knowledge and 1400 gold in all. The account starts
// with 279, so just the last step is out of reach until one more is given.
TEST_F(MagicBooksTest, ThePageChosenAtThePressIsStrengthenedUpToItsHighestLevel) {
  ASSERT_NO_FATAL_FAILURE(Open("set_stat('Magic_Book_Knowledge', 279)"));
  const int64_t gold = Player().RoleInfo->gold;
  const double life = SumOf(Page(10)->Sums(), 1);
  ASSERT_TRUE(Push("Pages") && PushPage(10) && Push("Strengthen"));
  const MagicBookStrengthPanel& panel = *Visible<MagicBookStrengthPanel>();
  EXPECT_EQ(panel.m_ChooseID, 10);
  TakePictures("MagicStrength");
  // Another page is chosen while the first is still being strengthened. The result belongs to page
  // 10, which was chosen at the press, and page 2 must stay as it is.
  ASSERT_TRUE(Push("Strengthen") && PushPage(2));
  AwaitEffect();
  EXPECT_EQ(Page(10)->pageLevel, 2);
  EXPECT_EQ(Page(2)->pageLevel, 1);

  ASSERT_TRUE(PushPage(10));
  // The wait stands in the loop's step, so it follows each press, the last one included.
  for (int level = 3; level <= 4; ++level, AwaitEffect()) ASSERT_TRUE(Push("Strengthen"));
  EXPECT_FALSE(Pressable("Strengthen")) << "one knowledge is missing";
  Command("add_stat('Magic_Book_Knowledge', 1)");
  ASSERT_TRUE(Push("Strengthen"));
  AwaitEffect();
  EXPECT_TRUE(Sees("Highest level"));
  // Each of the four levels added 1 to the page's life.
  EXPECT_TRUE(Sees(Format("+{0}", life + 4)));
  EXPECT_FALSE(Pressable("Strengthen"));
  EXPECT_EQ(Player().RoleInfo->gold, gold - 1400);
  EXPECT_EQ(Books().rootCanvas->m_KnowledgeNum->text(), "0");
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(MagicBooksTest, WhatWasPickedAtThePressBecomesTheKnowledgeShown) {
  ASSERT_NO_FATAL_FAILURE(Open("account.books[3].lock = true"));
  // Page 1 goes into book 1 first, so that the book is decomposed below with a page inside.
  ASSERT_TRUE(Push("Pages") && Push("Insert") && Push("knowledge"));
  const MagicBookAlchemistPanel& panel = *Visible<MagicBookAlchemistPanel>();
  // Presses Decompose and switches to another tab before the effect is over. That changes what the
  // panel shows, yet the knowledge gained has to be that of the things picked at the press.
  auto decompose = [&](const char* picked, int gain, const char* meanwhile) {
    const int32_t knowledge = Books().GetCurKnowledge();
    EXPECT_TRUE(panel.m_ChooseItemNumText->text().starts_with(picked)) << panel.m_ChooseItemNumText->text();
    EXPECT_EQ(panel.m_GainAlchemistText->text(), std::to_string(gain));
    ASSERT_TRUE(Push("Decompose") && Push(meanwhile));
    AwaitEffect();
    EXPECT_EQ(Books().GetCurKnowledge(), knowledge + gain);
  };
  ASSERT_TRUE(Pick(2, "detail"));
  EXPECT_TRUE(Sees("The pages turn by themselves"));
  TakePictures("AlchemyDetail");
  Press(Key::Escape);
  ASSERT_TRUE(Pick(1) && Pick(2));
  EXPECT_FALSE(Pick(3)) << "it is locked";
  TakePictures("Alchemy");
  decompose("2/7", 150, "Pages");
  EXPECT_FALSE(Book(1) || Book(2));
  // The page outlives its book and is free again, so it can be picked itself in the next step.
  EXPECT_EQ(Page(1)->m_BelongBook, 0);

  ASSERT_TRUE(Pick(1));
  TakePictures("AlchemyPages");
  decompose("1/10", 20, "Items");
  const uint32_t notes = Player().GetItemCount(107);
  // Items come in numbers, so picking one asks how many. The count starts at 1 and two presses on
  // plus make 3, worth 15 knowledge.
  ASSERT_TRUE(Pick(107) && Push("plus") && Push("plus"));
  TakePictures("AlchemyCount");
  ASSERT_TRUE(Push("OK"));
  decompose("3/", 15, "Items");
  EXPECT_EQ(Player().GetItemCount(107), notes - 3);
  EXPECT_TRUE(panel.picks.empty());
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

// The account names a book and a page that no row describes, a level and an effect beyond the
// tables, and a page in slot 9. Panels and sums have to get by without them and without a
// complaint.
TEST_F(MagicBooksTest, RecordsWithoutRowsAndAnswersAboutStrangersBreakNothing) {
  ASSERT_NO_FATAL_FAILURE(
      Open("account.books[1].book_id = 1 account.pages[1].page_id = 1 account.pages[2].lv = 99 "
           "account.pages[3].attr.attrArray[1].effectId = 99 "
           "account.books[1].page_id.page_conf = { { index = 0, page_id = 1 }, { index = 9, page_id = 3 } }"));
  // The first answer names pages that the account doesn't have, the second a slot that the book
  // doesn't have. Neither may tie page 3 to a book.
  Command("send('InsertBookPageRes', { unique_id = 2, slot = 0, page_id = 77, cur_page = 78 })");
  Command("send('InsertBookPageRes', { unique_id = 2, slot = 6, cur_page = 3 })");
  EXPECT_EQ(Page(3)->m_BelongBook, 0);
  ASSERT_TRUE(PushBook(2) && PushBook(1) && Push("Pages"));
  EXPECT_FALSE(Pressable("Insert"));
  ASSERT_TRUE(Push("Study") && PushPage(1) && PushPage(2) && PushPage(3));
  // Page 2 has the level 99, for which there is no price, so it stays while page 4 is decomposed.
  ASSERT_TRUE(Push("Alchemy") && Push("Pages") && Pick(2) && Pick(4) && Push("Decompose"));
  AwaitEffect();
  EXPECT_TRUE(Page(2) && !Page(4)) << "a page that no row prices is left out of the request";
  EXPECT_EQ(Complaints(), "");
}

TEST_F(MagicBooksTest, APlayerWithoutBooksSeesEmptyPanels) {
  ASSERT_NO_FATAL_FAILURE(Open("account.books = {} account.pages = {}"));
  EXPECT_FALSE(Pressable("Wear") || Pressable("Pages") || Pressable("Lock"));
  TakePictures("MagicBookEmpty");
  // The book and then the page arrive while the panels are open, which have to offer them without
  // being opened again.
  Command("book 8002");
  ASSERT_TRUE(Push("Pages"));
  EXPECT_TRUE(Sees("None of your free pages fits"));
  Command("book 8102");
  EXPECT_TRUE(Pressable("Insert"));
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
