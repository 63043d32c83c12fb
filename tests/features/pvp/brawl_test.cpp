// The brawl: official rows, the player's own team and deck, and the first win.
#include "features/pvp/brawl/brawl_mgr.h"

#include "account/account_data.h"
#include "engine/template.h"
#include "features/pvp/brawl/brawl_canvas.h"
#include "features/pvp/brawl/brawl_cells.h"
#include "features/pvp/brawl/brawl_personal_panel.h"
#include "features/pvp/brawl/brawl_season_award_item.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "playing.h"
#include "ui/items/scroll_card_base.h"
#include "ui/ui_lobby_singleton.h"

namespace {

// Open chooses the brawl on the server before the login, and ShowBrawl only opens the page, so a
// test can call it again after a new login or after leaving. Screen() needs the page to be open
// and Own() the editor of the player's own team or deck.
struct BrawlTest : Playing {
  void Open(int brawl) {
    servers.Do("require('world.commands').type_line('brawl " + std::to_string(brawl) + "')");
    ASSERT_TRUE(EnterLobby());
    SkipLessons();
    ShowBrawl();
  }
  void ShowBrawl() {
    UI_PVPPanelMgr::Instance()->Show(ePvpPanelState::TimeLimit_Brawl);
    ASSERT_TRUE(Settle());
    ASSERT_TRUE(BrawlMgr::Instance()->rootCanvas);
  }
  static BrawlCanvas& Screen() { return *BrawlMgr::Instance()->rootCanvas.get(); }
  static BrawlEditorPersonalPanel& Own() { return *BrawlEditorPersonalPanel::Instance(); }
  // Drops the card on the parent of the deck's first row, so that it lands on the list and not on
  // one card in it. The pause keeps one drag apart from the next.
  void DragCard(size_t cell) {
    Drag(*Own().listScrollShow[cell]->object(), *Own().objScrollPart->FirstBelow<BrawlScrollBtn>()->object()->parent());
    world.Run(0.6f);
  }
};

TEST_F(BrawlTest, OneOfTheOfficialTeamsAndDecksFights) {
  Open(1);
  TakePictures("Brawl");
  ASSERT_TRUE(Push("Enter battle"));
  // Only the cards are missing, since the first official team counts as chosen from the start.
  // Where the heroes are missing too, they are asked for first, as ANewWeekBeginsWithItsFirstRow
  // shows.
  EXPECT_EQ(HintText(), "Choose your cards first.");
  ASSERT_TRUE(Push("Choose a team"));
  ASSERT_TRUE(Push("Grey Gulls"));
  TakePictures("BrawlTeams");
  ASSERT_TRUE(Push("Choose"));
  EXPECT_FALSE(Pressable("Choose"));
  Press(Key::Escape);
  EXPECT_EQ(BrawlMgr::Instance()->OwnHeroes(), (List<uint32_t>{1002, 1007, 1003, 1009}));
  ASSERT_TRUE(Push("Choose a deck"));
  TakePictures("BrawlDecks");
  ASSERT_TRUE(Push("objNextBtn"));
  EXPECT_TRUE(Sees("2/2"));
  ASSERT_TRUE(Push("Choose"));
  Press(Key::Escape);
  EXPECT_EQ(BrawlMgr::Instance()->OwnHeroes()[0], 1002u) << "a deck's row doesn't bring its heroes";

  // The check does nothing but keep the request, so the chosen rows can be read back as the server
  // received them.
  Command("require('battle.modes').register('BrawlMatch', { check = function(r) books('test').join = r end })");
  ASSERT_TRUE(Push("Enter battle"));
  EXPECT_EQ(Command("books('test').join.brawlArg1 .. ',' .. books('test').join.brawlArg2"), "2,1");
  ASSERT_TRUE(Reach([] { return BrawlMgr::IsNull(); })) << "the lobby is left for the battle";
  EXPECT_EQ(Complaints(), "");
}

TEST_F(BrawlTest, AnOwnTeamAndDeckAreDraggedTogetherAndKept) {
  Open(2);
  ASSERT_TRUE(Push("Form the team"));
  // Finds the slot anew at each call, because the editor is closed and opened again in this test.
  auto slot = [](size_t i) -> Object& { return *Own().listHeroSlot[i]->object(); };
  for (size_t i : {0, 1, 2, 3}) Drag(*Own().listHeroItem[i]->object(), slot(i));
  const List<uint32_t> dragged = Own().listSelectHeroData;
  EXPECT_EQ(std::ranges::count(dragged, 0u), 0);
  // A hero dropped on a taken slot changes places with the one in it: the first and the third are
  // swapped, the other two stay.
  Drag(slot(0), slot(2));
  EXPECT_EQ(Own().listSelectHeroData, (List<uint32_t>{dragged[2], dragged[1], dragged[0], dragged[3]}));
  TakePictures("BrawlOwnTeam");
  world.Run(0.1f);
  Drag(MiddleOf(slot(3)), MiddleOf(slot(3)) + Vector2{30, 0});
  EXPECT_EQ(Own().listSelectHeroData[3], 0u) << "whoever is dropped on his own slot leaves it";
  // Fills the emptied slot with a ninth hero, so a full team is kept. It is saved by leaving the
  // editor, whereas a deck needs its Save button.
  Drag(*Own().listHeroItem[8]->object(), slot(3));
  const List<uint32_t> team = Own().listSelectHeroData;
  Press(Key::Escape);

  ASSERT_TRUE(Push("Build the deck"));
  // Each of the first nine cells is dragged twice, drags 0 and 1 from cell 0 up to drags 16 and 17
  // from cell 8, which makes 9 * 2 = 18 cards.
  for (size_t card = 0; card < 18; ++card) DragCard(card / 2);
  EXPECT_TRUE(Sees("18/18"));
  TakePictures("BrawlOwnDeck");
  // Takes one card out. With 17 cards the deck can't be saved until the tenth cell has filled the
  // gap.
  ASSERT_TRUE(Push("listScrollBtn"));
  EXPECT_FALSE(Pressable("Save"));
  DragCard(9);
  ASSERT_TRUE(Push("Save"));
  EXPECT_EQ(HintText(), "Your brawl deck has been saved.");
  EXPECT_FALSE(Pressable("Save"));
  ASSERT_TRUE(Push("listScrollBtn"));  // an edit that isn't saved
  Press(Key::Escape);
  EXPECT_EQ(Complaints(), "");

  // The server refuses the swapped team, so the client has to go back to the one that was kept
  // before.
  servers.Do("refuse.EditBrawlTeamRes = 1");
  ASSERT_TRUE(Push("Form the team"));
  Drag(slot(0), slot(1));
  Press(Key::Escape);
  ASSERT_TRUE(Settle());
  EXPECT_EQ(BrawlMgr::Instance()->OwnHeroes(), team);
  EXPECT_TRUE(MatchesFreshLogin());

  ASSERT_TRUE(LogInAgain());
  ShowBrawl();
  EXPECT_EQ(BrawlMgr::Instance()->OwnHeroes(), team);
  ASSERT_TRUE(Push("Build the deck"));
  // The card taken out after the save is back, since the edit was dropped when the editor was
  // left.
  EXPECT_TRUE(Sees("18/18"));
  Press(Key::Escape);
  ASSERT_TRUE(Push("Enter battle"));
  ASSERT_TRUE(Reach([] { return BrawlMgr::IsNull(); }));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(BrawlTest, TheAnswerToATeamsSaveIsntTakenForTheDecks) {
  Open(2);
  BrawlMgr::Instance()->SaveTeam({1001, 0, 0, 0});
  // The deck's editor opens before the answer to the team's save has come. That answer must not
  // raise the deck's hint there.
  BrawlMgr::Instance()->EnterEditorCanvas(eEditorState::PerosonalScroll);
  ASSERT_TRUE(Settle());
  EXPECT_EQ(HintText(), "");
}

TEST_F(BrawlTest, FewDifferentCardsFillADeckAndOnlyTheAllowedHeroesMayFight) {
  Open(6);
  EXPECT_TRUE(Sees("08:00~23:30"));
  ASSERT_TRUE(Push("Build the deck"));
  // Six different cards fill the 18 places, so in this brawl one call of AddScroll brings three
  // copies. The loop looks through at most 8 pages of 10 cells and stops as soon as six cards have
  // been taken.
  size_t added = 0;
  for (size_t page = 0; page < 8 && added < 6; ++page) {
    for (size_t cell = 0; cell < 10 && added < 6; ++cell)
      added +=
          Own().listScrollShow[cell]->isVaild && Own().AddScroll(Own().listScrollShow[cell]->scrollBase->GetScrollId());
    Own().OnScrollNextPageClick();
  }
  EXPECT_TRUE(Sees("18/18"));
  EXPECT_FALSE(Own().AddScroll(3001));
  ASSERT_TRUE(Push("Save"));
  // The account keeps one entry for each different card, not one for each copy.
  EXPECT_EQ(Command("#account.role.brawlInfo.selectedScrolls"), "6");
  Press(Key::Escape);
  ASSERT_TRUE(Push("Form the team"));
  EXPECT_GT(Own().listAllHeroData.size(), Own().listCurHeroData.size());
  Press(Key::Escape);
  // The hours include their beginning but not their end: at 23:30 sharp the brawl is closed, at
  // 08:00 sharp it is open. The world has to run a little before the button follows the clock.
  Command("clock.set('23:30')");
  world.Run(0.1f);
  EXPECT_FALSE(Pressable("Enter battle"));
  Command("clock.set('08:00')");
  world.Run(0.1f);
  EXPECT_TRUE(Pressable("Enter battle"));
}

TEST_F(BrawlTest, TheFirstWinOfTheDayIsRewardedOnce) {
  // Makes the reward claimable and replaces what it draws, so that it holds a known card and a
  // known hero.
  servers.Do(
      "set_stat('Daily_BrawlAwardInfo', 1); first_drop = function() return { cards = { [3001] = 1 }, heroes = { 1015 } "
      "} end");
  Open(5);
  EXPECT_TRUE(Screen().ObjFirstAwardRedTip->IsActive());
  ASSERT_TRUE(Push("First win"));
  TakePictures("BrawlFirstWin");
  ASSERT_TRUE(Push("Claim"));
  EXPECT_FALSE(Pressable("First win"));
  EXPECT_FALSE(Screen().ObjFirstAwardRedTip->IsActive());
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(BrawlTest, ASeasonAwardNamesItsFirstTwoItems) {
  Open(5);
  Object* made = Template::Parse("<object><brawlAward width='fit'/></object>", "Award.xml")->Make(Screen().object());
  auto& award = *made->FirstBelow<BrawlSeasonAwardItem>();
  award.Init(1);
  EXPECT_EQ(award.textNormalName->text(), "Diamondsx50");
  EXPECT_EQ(award.textExtraName->text(), "Honour medalx1");
  // An award of 0 has nothing to name, so the item hides instead of keeping the texts of the last
  // one.
  award.Init(0);
  EXPECT_FALSE(award.object()->IsActive());
}

TEST_F(BrawlTest, ATeamFormedRightAfterTheNewWeekHasBegunIsKept) {
  Open(1);
  Command("brawl 2");
  // The client learns of the new brawl here, and the team is formed right afterwards. News that
  // arrives late must not wipe it.
  BrawlMgr::Instance()->UpdateBrawlInfo();
  ASSERT_TRUE(Push("Form the team"));
  Drag(*Own().listHeroItem[0]->object(), *Own().listHeroSlot[0]->object());
  Press(Key::Escape);
  const List<uint32_t> team = BrawlMgr::Instance()->OwnHeroes();
  // Without this, two teams of zeros would pass the comparison below.
  EXPECT_NE(team[0], 0u);
  Press(Key::Escape);
  ShowBrawl();
  EXPECT_EQ(BrawlMgr::Instance()->OwnHeroes(), team);
}

TEST_F(BrawlTest, ATeamThatThePlayerDoesntOwnIsntBroughtIntoTheNextBrawl) {
  Open(2);
  Command("EditBrawlTeamReq({ type = 1, brawlHeros = { 1009, 1010, 0, 0 }, brawlScrolls = {} })");
  // The first pass logs in during the same week and finds the team. The skip at its end makes the
  // second pass log in a week later, when the heroes have to be gone or the whole entry missing.
  for (bool is_same_week : {true, false}) {
    ASSERT_TRUE(LogInAgain());
    const auto& stored = Player().RoleInfo->brawlInfo;
    EXPECT_EQ(stored && !stored->selectedHeros.empty(), is_same_week);
    Command("skip 1 week");
  }
}

TEST_F(BrawlTest, ANewWeekBeginsWithItsFirstRow) {
  Open(4);
  BrawlMgr& brawls = *BrawlMgr::Instance();
  ASSERT_TRUE(Push("Choose a company"));
  TakePictures("BrawlCompanies");
  Command("brawl 1");
  brawls.UpdateBrawlInfo();
  // The editor was open on the rows of the old brawl, so it has to close when the brawl changes.
  EXPECT_FALSE(brawls.editorCanvas);
  EXPECT_TRUE(Sees("Choose one of three teams"));
  EXPECT_EQ(brawls.OwnHeroes()[0], 1001u);
  BrawlMgr::ChosenRow(eEditorState::OfficialTeam) = 7;  // beyond the rows of this brawl
  ASSERT_TRUE(Push("Choose a team"));
  EXPECT_TRUE(Pressable("Choose"));
  Press(Key::Escape);
  // A row that doesn't exist gives no heroes, and the entry is then refused with a hint.
  EXPECT_EQ(brawls.OwnHeroes(), List<uint32_t>{});
  ASSERT_TRUE(Push("Enter battle"));
  EXPECT_EQ(HintText(), "Choose your heroes first.");
}

}  // namespace
