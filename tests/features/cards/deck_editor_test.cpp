/*
 * Builds, changes and saves decks in the deck editor, by dragging cards and pushing controls, and
 * compares three states: the open deck, the player's saved decks and the account on the server.
 * The open deck is a local copy that can differ from the saved one, so several tests leave the
 * editor, start a battle or break the connection while it is changed. Others take decks from
 * ideas, where lacking cards are crafted into place. The last one covers decks of the Challenge
 * and Balance modes, which are stored apart from the player's ordinary decks.
 */
#include "features/cards/card_screens.h"
#include "features/cards/scroll_details.h"
#include "features/cards/suggested_group.h"
#include "features/cards/suggested_group_panels.h"
#include "features/pve/adventure/map_book_select_mgr.h"
#include "features/pvp/balance/balance_game_mgr.h"
#include "features/pvp/brawl/brawl_mgr.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "features/shared/prepare_fight.h"
#include "features/shop/shop_mgr.h"
#include "foundation/language_text.h"
#include "net/protocol/challenge.h"
#include "net/protocol/mode.h"
#include "tables/scrolls.h"

namespace {

using DeckEditorTest = CardScreens;
using EditType = UI_ScrollMgr::eScrollEditType;

TEST_F(DeckEditorTest, ADeckIsBuiltFilledSavedAndDeleted) {
  Enter("own(3001, 1) own(3040, 3) own(3003, 1)");
  ASSERT_TRUE(Push("Cards"));
  ASSERT_TRUE(Push("New deck"));
  TakePictures("NewDeck");
  ASSERT_TRUE(Push("By myself"));
  // Seven drags, five cards. 3001 and 3040 are versions of one card and share its limit of two, so
  // the second 3040 is turned away; the second 3003 fails because one copy is owned; both copies
  // of 37 go in. That makes 2 + 1 + 2.
  for (uint32_t id : {3001, 3040, 3040, 3003, 3003, 37, 37}) DragIn(id);
  EXPECT_EQ(Parts().scrollCountText->text(), "5/18") << "two versions of one card, one copy of another";
  EXPECT_TRUE(Cell(3003).notEnoughObj->IsActive());
  EXPECT_TRUE(Cell(3040).lockObj->IsActive());
  TakePictures("DeckRows");

  // A long press opens the popup, and its release must not count as a push, because a push on a
  // row takes a copy out. The count is therefore still 5 after the hold and 4 after the push.
  Hold(*Row(37)->object(), 0.6f);
  Release();
  EXPECT_TRUE(Parts().scrollPop->rootObject->IsActive());
  Press(Key::Escape);
  EXPECT_EQ(DeckCount(), 5);
  ASSERT_TRUE(Push(*Row(37)->object()));
  EXPECT_EQ(DeckCount(), 4);

  ASSERT_TRUE(Push("scrollBtnTitle"));
  ASSERT_TRUE(Push("Rename"));
  Type("damn");
  Press(Key::Enter);
  EXPECT_EQ(HintText(), "This name isn't allowed.");
  ASSERT_TRUE(Push("scrollBtnTitle"));
  ASSERT_TRUE(Push("Rename"));
  // The name is cut at a length, and é takes two bytes in UTF-8, so a cut inside a letter would
  // show in the saved name. The tag must survive as plain text.
  Type("<b>Ééééééééé");
  Press(Key::Enter);
  ASSERT_TRUE(Push("Save"));
  // Agrees to have the deck filled up; that is why 18 cards are found after the next login
  // although 4 were in it.
  ASSERT_TRUE(Push("m_GoConfirm"));
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");

  // Lua counts from 1, so this is the team that the checks below call Teams[2]. It has to use the
  // new deck for its deletion to matter to a team.
  servers.Do("account.role.teamInfos.teamInfos[3].scrollSetIndex = 2");
  ASSERT_TRUE(LogInAgain());
  ASSERT_EQ(PlayerDecks().size(), 2u);
  EXPECT_EQ(PlayerDecks()[1]->name, "<b>Éééééé");
  EXPECT_EQ(FlattenCards(PlayerDecks()[1]->scrolls).size(), 18u);

  ASSERT_TRUE(Push("Cards"));
  // The first confirmation answers the question about deleting, the second closes the report of
  // the refusal. The team must still point to deck 2, since nothing may change locally before the
  // server agrees.
  servers.Do("refuse.OperateScrollSetRes = 7");
  ASSERT_TRUE(Push("deleteButtons", 1));
  ASSERT_TRUE(Push("m_GoConfirm"));
  ASSERT_TRUE(Push("m_GoConfirm"));
  EXPECT_EQ(Player().Teams[2]->scrollSetIndex, 2u);
  servers.Do("refuse = {}");
  ASSERT_TRUE(Push("deleteButtons", 1));
  ASSERT_TRUE(Push("m_GoConfirm"));
  EXPECT_FALSE(Pressable("deleteButtons", 1));
  // With its deck gone, the team falls back to deck 1, the one that is left.
  EXPECT_EQ(Player().Teams[2]->scrollSetIndex, 1u);
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(DeckEditorTest, WhatWasSavedAsTheLineBrokeIsntOfferedAgain) {
  Enter();
  ASSERT_TRUE(Push("Cards") && Push("New deck") && Push("By myself") && Push("Save"));
  // The first round loses the request, so the deck is still unsaved and Save stays. The second
  // carries it out and loses just the answer; the client has to learn from the new login that the
  // deck exists. Sending it again would create a third deck.
  for (const bool is_carried_out : {false, true}) {
    // The replacement puts the real handler back before anything else, so it acts on one request
    // and the traffic after the reconnection is answered normally. The real handler runs quietly
    // in the second round, and then the line is cut.
    servers.Do(
        Format("local real = OperateScrollSetReq function OperateScrollSetReq(r) OperateScrollSetReq = real "
               "if {0} then quietly(function() real(r) end) end cut() end",
               is_carried_out ? "true" : "false"));
    // The first Save was pushed before the loop and left its question open. By the second round
    // the deck has been filled, so Save sends it directly.
    Click(*Pressable(is_carried_out ? "Save" : "m_GoConfirm"));  // the question whether to fill it up
    ASSERT_TRUE(Reach([this] { return BoxText() == LanguageText("MessageBoxContent726"); }) && Push("m_GoConfirm") &&
                Settle());
    ASSERT_EQ(Pressable("Save") != nullptr, !is_carried_out);
  }
  EXPECT_EQ(PlayerDecks().size(), 2u);
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(DeckEditorTest, AFullDeckTakesNoMoreAndAFillMayFallShort) {
  Enter("own(3001, 2)");
  ASSERT_TRUE(Push("Cards"));
  ASSERT_TRUE(Push("Starter deck"));
  DragIn(3001);
  EXPECT_EQ(DeckCount(), 18);
  // A card that was turned away must not mark the deck as changed, or leaving would ask about a
  // change that never happened.
  EXPECT_FALSE(Editor().localScrollData.isChanged);

  // Two copies leave, 18 - 2 = 16. The player is then given one single card to fill from, so the
  // fill stops at 17 instead of repeating that card.
  Editor().RemoveScroll(37);
  Editor().RemoveScroll(37);
  Player().Scrolls = {CardEntry(3001, 1)};
  Editor().AutoFillLocalScrollSet();
  EXPECT_EQ(DeckCount(), 17);
}

TEST_F(DeckEditorTest, AnIdeaThatIsOwnedInPartIsCompletedByCrafting) {
  // The loop grants two copies of each card in the idea, then 3003 is set to none and 3004 to one.
  // The idea thus lacks two copies of 3003 and one of 3004, and 18 - 3 = 15 cards go into the deck
  // at first.
  Enter(R"(for _, id in ipairs(row_of("SuggestScrollInfo", 1).Scroll) do own(id, 2) end own(3003, 0) own(3004, 1))");
  ASSERT_TRUE(Push("Deck ideas"));
  ASSERT_TRUE(Push("objGroupRightBtn"));
  EXPECT_TRUE(Sees("2/2"));
  ASSERT_TRUE(Push("objGroupLeftBtn"));
  TakePictures("DeckIdeas");
  ASSERT_TRUE(Push("listScrollGroup"));
  ASSERT_TRUE(Push("objUseHeros"));
  TakePictures("DeckIdeaCards");
  ASSERT_TRUE(Push("Build this deck"));
  EXPECT_EQ(DeckCount(), 15);
  TakePictures("DeckFromIdea");

  // The deck's popup is closed without crafting: a card that is crafted later elsewhere won't go into the deck.
  ASSERT_TRUE(Push(*Row(3004, true)->object()));
  Press(Key::Escape);
  EXPECT_FALSE(UI_ScrollDetailsMgr::Instance()->isCompoundByBtn);

  // Crafting from a missing row of the deck puts the new copy straight into it. 3003 appears twice
  // because two copies are lacking; after the third round no missing row is left.
  for (uint32_t id : {3003, 3003, 3004}) {
    ASSERT_TRUE(Push(*Row(id, true)->object()));
    ASSERT_TRUE(Push("composeBtn"));
  }
  EXPECT_FALSE(Row(3003, true) || Row(3004, true));
  ASSERT_TRUE(Push("Save"));
  EXPECT_EQ(PlayerDecks().back()->name, "Watchfires");
  // The heroes were accepted along with the idea, so saving the deck also changes the team and
  // points it to the new deck.
  EXPECT_EQ(Player().Teams[1]->heros, (List<uint32_t>{1001, 1006, 1008, 1004}));
  EXPECT_EQ(Player().Teams[1]->scrollSetIndex, PlayerDecks().back()->id);
  EXPECT_TRUE(MatchesFreshLogin());

  // The lobby's request for ideas lasts until they are closed.
  ASSERT_TRUE(Push("objBackBtn"));
  ASSERT_TRUE(Push("Cards"));
  ASSERT_TRUE(Push("Close ideas"));
  EXPECT_FALSE(Editor().rootCanvas);
  EXPECT_EQ(Complaints(), "");
}

TEST_F(DeckEditorTest, OwnedCardsOfAnIdeaAreDraggedIntoTheDeckBesideIt) {
  Enter(R"(for _, id in ipairs(row_of("SuggestScrollInfo", 1).Scroll) do own(id, 2) end own(3003, 0) own(3004, 1))");
  ASSERT_TRUE(Push("Cards") && Push("New deck") && Push("From an idea") && Push("listScrollGroup"));
  // Drags the idea's cells with this card onto the deck's list and returns the deck's size, so a
  // refused drag shows as an unchanged number.
  const auto drag = [&](uint32_t id) {
    for (UI_ScrollShow* cell : Visible<UI_ScrollCardGroupPanel>()->object()->AllBelow<UI_ScrollShow>(false))
      if (cell->currentDbsi->scrollId == id) Drag(*cell->object(), *Parts().scrollEvent->scrollBtnListPanel);
    // Gives the drop time to take effect before the cards are counted.
    world.Run(0.5f);
    return DeckCount();
  };
  EXPECT_EQ(drag(3003), 0) << "none is owned";
  EXPECT_EQ(drag(3004), 1);
  EXPECT_EQ(drag(3004), 1) << "the only copy is in the deck";
}

TEST_F(DeckEditorTest, TheHeroesOfAnIdeaGoOnlyWithItsDeck) {
  Enter(R"(for _, id in ipairs(row_of("SuggestScrollInfo", 1).Scroll) do own(id, 2) end)");
  // Taken before the idea is opened, for comparison after the save.
  const List<uint32_t> heroes = Player().Teams[1]->heros;
  ASSERT_TRUE(Push("Cards"));
  ASSERT_TRUE(Push("Deck ideas"));
  ASSERT_TRUE(Push("listScrollGroup"));
  ASSERT_TRUE(Push("objUseHeros"));
  // Leaves the idea for an existing deck after its heroes were accepted. That acceptance must be
  // forgotten here, or saving the renamed deck would change the team.
  ASSERT_TRUE(Push("Starter deck"));
  Editor().ChangeScrollSetName("Renamed");
  ASSERT_TRUE(Push("Save"));
  EXPECT_EQ(PlayerDecks()[0]->name, "Renamed");
  EXPECT_EQ(Player().Teams[1]->heros, heroes);
}

TEST_F(DeckEditorTest, UnsavedCardsAreDroppedOnlyWhenThePlayerAgrees) {
  Enter("own(3006, 2)");
  ASSERT_TRUE(Push("Cards"));
  ASSERT_TRUE(Push("New deck"));
  ASSERT_TRUE(Push("By myself"));
  DragIn(3006);
  DragIn(3006);

  // No saved deck needs the card, so the server takes a copy that the open one has.
  ASSERT_TRUE(Push(*Cell(3006).object()));
  ASSERT_TRUE(Push("Disenchant"));
  ASSERT_TRUE(Push("m_GoConfirm"));
  // One copy is left in the collection, so the open deck may not keep two.
  EXPECT_EQ(DeckCount(), 1);

  ASSERT_TRUE(Push("objBackBtn"));
  // Cancel keeps the editor and the card in place; the same question confirmed closes the editor
  // and drops the new deck, which the server never received.
  ASSERT_TRUE(Push("m_GoCancel"));
  EXPECT_EQ(DeckCount(), 1);
  ASSERT_TRUE(Push("objBackBtn"));
  ASSERT_TRUE(Push("m_GoConfirm"));
  EXPECT_FALSE(Editor().rootCanvas);
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(DeckEditorTest, UnsavedCardsOutliveOtherScreensAndABattleAsksForThem) {
  Enter("own(3006, 2)");
  ASSERT_TRUE(Push("Cards"));
  ASSERT_TRUE(Push("Starter deck"));
  ASSERT_TRUE(Push(*Row(37)->object()));
  const int32_t left = DeckCount();
  PrepareFight({.level = 201});
  Settle();
  // Leads from the preparation of the fight back into the editor, where the card that was taken
  // out must still be missing.
  ASSERT_TRUE(Push("m_BtnEnterScroll"));
  EXPECT_EQ(DeckCount(), left);

  PrepareFight({.level = 201});
  Settle();
  ASSERT_TRUE(Push("Enter battle"));
  EXPECT_EQ(BoxText(), LanguageText("MessageBoxContent204"));
  ASSERT_TRUE(Push("m_GoCancel"));
  EXPECT_EQ(DeckCount(), left);

  // Going over to another mode replaces the open deck, so the question comes first and the
  // Challenge deck appears after it is confirmed.
  Editor().ShowEditModel(EditType::Challenge, false);
  ASSERT_TRUE(Push("m_GoConfirm"));
  EXPECT_TRUE(Pressable("Challenge deck"));
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(DeckEditorTest, NoWayOutOfTheLobbyLosesUnsavedCards) {
  Enter("own(3006, 2) require('world.commands').type_line('brawl 1')");
  // The saved deck as a flat list of ids, taken before anything is changed; further down it serves
  // as the deck of the Balance mode.
  const List<uint32_t> starter = FlattenCards(PlayerDecks()[0]->scrolls);
  ASSERT_TRUE(Push("Cards") && Push("Starter deck") && Push(*Row(37)->object()));
  const int32_t left = DeckCount();

  ShopMgr::Instance()->ShowTab(eShopToggleType::Scroll);
  // The shop shows cards as well, and looking at them must not replace the deck that is open in
  // the editor.
  ASSERT_TRUE(Push("Cards in it"));
  Editor().Show(false);
  EXPECT_EQ(DeckCount(), left);

  MapBookSelectMgr::Instance()->Show();
  ASSERT_TRUE(Push("College") && Push("Fight"));
  EXPECT_EQ(BoxText(), LanguageText("MessageBoxContent204"));
  ASSERT_TRUE(Push("m_GoCancel"));

  UI_PVPPanelMgr::Instance()->Show(ePvpPanelState::TimeLimit_Brawl);
  for (eEditorState state : {eEditorState::OfficialTeam, eEditorState::OfficialScroll}) BrawlMgr::ChosenRow(state) = 0;
  ASSERT_TRUE(Push("Enter battle"));
  EXPECT_EQ(BoxText(), LanguageText("MessageBoxContent204"));
  ASSERT_TRUE(Push("m_GoCancel"));
  EXPECT_EQ(DeckCount(), left);

  // The deck of a mode is saved without a question.
  Player().RoleInfo->balance_match_info = New<Protocol::BalanceMatchInfo>();
  Player().RoleInfo->balance_match_info->selectScrolls = starter;
  Editor().OnScrollSetUpdated();
  Editor().ShowEditModel(EditType::Balance, false);
  // One 37 goes out and 3006 comes in, so the deck keeps its size but is changed when the battle
  // begins.
  ASSERT_TRUE(Push("_scrollSetButtonList") && Push(*Row(37)->object()));
  Editor().AddScroll(3006);
  LeaveForBattle([] {});
  Settle();
  // Finding 3006 exactly once in the player's data shows that the save was made on the way to the
  // battle.
  EXPECT_EQ(std::ranges::count(Player().RoleInfo->balance_match_info->selectScrolls, 3006u), 1);
}

TEST_F(DeckEditorTest, AnOwnedIdeaIsSavedAtOnceUntilTheDecksAreFull) {
  Enter(
      R"(for id = 2, 9 do table.insert(account.role.scrollSets.scrollsets, { id = id, name = "Old", scrolls = first_deck() }) end)");
  ASSERT_TRUE(Push("Cards"));
  // The account begins with nine decks, the starter and ids 2 to 9. The first idea makes ten; the
  // second is refused and the number stays.
  for (size_t decks : {10, 10}) {
    ASSERT_TRUE(Push("Deck ideas"));
    ASSERT_TRUE(Push("listScrollGroup", 1));
    ASSERT_TRUE(Push("Build this deck"));
    EXPECT_EQ(PlayerDecks().size(), decks);
  }
  EXPECT_EQ(HintText(), "You can't have more decks.");
  ASSERT_TRUE(Push("New deck"));
  EXPECT_FALSE(Pressable("By myself"));
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(DeckEditorTest, CardsAboveTheLevelCountOnlyInAGroupsList) {
  Enter("own(3006, 2) own(3001, 1)");
  // One level below what 3006 requires, so that the card is owned but can't be used yet.
  Player().RoleInfo->level = CardRow(3006)->m_uiNeedLv - 1;
  SuggestScrollStaticData row;
  row.m_ListScroll = {3006, 3001, 3006, 3001};
  const SuggestedGroup group(row);
  // Two copies of 3006 and one of 3001 are owned, which makes 3. The level takes 3006 out of the
  // usable cards, yet it isn't missing either, since crafting wouldn't help; the second 3001 is.
  EXPECT_EQ(group.ownedCopies, 3);
  EXPECT_EQ(FlattenCards(group.usable), List<uint32_t>{3001});
  EXPECT_EQ(FlattenCards(group.missing), List<uint32_t>{3001});

  Editor().Show(false);
  EXPECT_TRUE(Cell(3006).lockLvObj->IsActive());
  EXPECT_FALSE(Cell(3006).canDrag);
}

TEST_F(DeckEditorTest, EachModeKeepsItsOwnDeck) {
  Enter("own(3001, 2) account.role.challenge_info = { baseinfo = { selectedScrolls = {} } }");
  Editor().ShowEditModel(EditType::Challenge, false);
  EXPECT_FALSE(Pressable("New deck") || Pressable("Deck ideas") || Pressable("Lesson") || Pressable("deleteButtons"));
  ASSERT_TRUE(Push("Challenge deck"));
  DragIn(3001);
  ASSERT_TRUE(Push("Save"));
  ASSERT_TRUE(Push("m_GoConfirm"));
  EXPECT_FALSE(Editor().localScrollData.isChanged) << "the back control would send it again";
  ASSERT_TRUE(Push("objBackBtn"));
  EXPECT_EQ(Player().RoleInfo->challenge_info->baseinfo->selectedScrolls.size(), 18u);

  // Opened and left without touching the deck, so nothing may be sent. The query falls back to
  // empty tables, so it gives 0 whether the mode's entry or its list is absent.
  Editor().ShowEditModel(EditType::Balance, false);
  ASSERT_TRUE(Push("objBackBtn"));
  EXPECT_EQ(Command("#((account.role.balance_match_info or {}).selectScrolls or {})"), "0");

  // The back control sends a changed deck as it is.
  Editor().ShowEditModel(EditType::Balance, false);
  // Opening the deck is enough here for the back control to send it, and since it isn't complete
  // the server refuses it.
  ASSERT_TRUE(Push("Balance deck"));
  ASSERT_TRUE(Push("objBackBtn"));
  EXPECT_TRUE(HintText().starts_with("The balance team or deck wasn't saved"));

  Editor().ShowEditModel(EditType::Balance, false);
  ASSERT_TRUE(Push("Balance deck"));
  ASSERT_TRUE(Push("Save"));
  ASSERT_TRUE(Push("m_GoConfirm"));
  EXPECT_EQ(Player().RoleInfo->balance_match_info->selectScrolls.size(), 18u);
  EXPECT_TRUE(MatchesFreshLogin());

  // Static because ruleData keeps a pointer to it, which must stay valid after the test's body has
  // ended.
  static BalanceBattleRuleStaticData without_it;
  // Bans exactly the cards that were just saved, so the deck opens empty, and a banned card is
  // marked and can't be dragged.
  without_it.listBanScroll = Player().RoleInfo->balance_match_info->selectScrolls;
  BalanceGameMgr::Instance()->ruleData = &without_it;
  ASSERT_TRUE(Push("Balance deck"));
  EXPECT_EQ(DeckCount(), 0);
  EXPECT_TRUE(Cell(3001).objEdit->IsActive());
  EXPECT_FALSE(Cell(3001).canDrag);
  ASSERT_TRUE(Push("Save"));
  EXPECT_EQ(BoxText(), LanguageText("MessageBoxContent202"));
}

}  // namespace
