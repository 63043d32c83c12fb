/*
 * Covers the screen where a player picks a team and a deck before a battle, from opening it to
 * joining, waiting, cancelling and fighting. The screen takes the match type and level from the
 * lobby singleton, so the helpers set those before they call Show. The scripted server notes each
 * join request that reaches its check, which lets a test tell a refusal by the client from one by
 * the server. Managers are singletons that outlive their canvas, and several tests open the screen
 * twice to prove that nothing of the first opening is left over.
 */
#include "account/account_data.h"
#include "dispatch/message_handler.h"
#include "features/cards/deck_rows.h"
#include "features/friends/friend_data.h"
#include "features/situation.h"
#include "features/team_select/team_select_canvas.h"
#include "features/team_select/team_select_mgr.h"
#include "features/team_select/team_select_scroll_mgr.h"
#include "features/team_select/team_slots.h"
#include "features/team_select/wait_panels.h"
#include "net/protocol/social.h"
#include "playing.h"
#include "tables/ranked_battles.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/ui_lobby_singleton.h"

namespace {

struct TeamSelectTest : Playing {
  // The script runs before the login, so the client starts with the second deck. Tests that need a
  // real battle set books('test').search to a small number in place of the 1000 used otherwise.
  void SetUp() override {
    // A second deck, and a join that is recorded and never finds its opponent.
    servers.Do(R"(
      table.insert(account.role.scrollSets.scrollsets, { id = 7, name = "<b>Spare</b>", scrolls = deck_of(playable_cards()) })
      require("battle.modes").register("any", {
        check = function(request) books("test").join = request end,
        search = function() return books("test").search or 1000 end })
    )");
    ASSERT_TRUE(EnterLobby());
  }

  static UI_TeamSelectMgr& Selection() { return *UI_TeamSelectMgr::Instance(); }
  static UILobbySingleton& Lobby() { return *UILobbySingleton::Instance(); }
  static UI_TeamSelectHeroIcon& Slot(size_t i) {
    return *Selection().rootCanvas->m_TeamInfo->m_ListTeamSelectHeroIcon[i];
  }
  // The lobby's values must be set first, because Show isn't told the level or the type.
  static void OpenLevel(uint32_t level) {
    Lobby().CurMatchType = Protocol::PveMatch;
    Lobby().CurLevelID = level;
    Selection().Show(true, true, true, false);
  }
  // The three lists are the free cards, the banned heroes and the banned cards. The level is set
  // to 0 so that one from an earlier opening doesn't remain.
  static void OpenMatch(Protocol::MatchType type, List<uint32_t> free = {}, List<uint32_t> heroes = {},
                        List<uint32_t> cards = {}) {
    Lobby().CurMatchType = type;
    Lobby().CurLevelID = 0;
    Selection().Show(false, true, true, false, UI_TeamSelectMgr::eEditorType::Normal, free, heroes, cards);
  }
  // Gives an empty string as long as no join has reached the server, which is how a test proves
  // that the client held a request back.
  std::string Joined(const std::string& field) { return Command("(books('test').join or {})." + field); }
};

TEST_F(TeamSelectTest, TheArenaNeedsNoDeckOfTheOrdinaryTeam) {
  // No deck has the index 99, so a match that uses the team's own deck can't be joined.
  Player().Teams[0]->scrollSetIndex = 99;
  // The refused type comes first, since the panel that the arena opens would still be open for the
  // other check.
  for (auto [type, joins] : {std::pair(Protocol::NormalMatch, false), {Protocol::ArenaMatch, true}}) {
    Lobby().CurMatchType = type;
    Selection().OnClick_EnterBattle();
    EXPECT_EQ(UI_PvPWaitingPanel::Instance()->rootCanvas.IsOpen(), joins);
  }
}

TEST_F(TeamSelectTest, TeamAndDeckAreChosenAndJoinALevel) {
  OpenLevel(511);
  ASSERT_TRUE(Push("Team 2"));
  EXPECT_EQ(Slot(0).m_heroInfo->heroId, Player().Teams[1]->heros[0]);
  ASSERT_TRUE(Push("_scrollSetButtonList", 1));
  // The team stores the deck's ID, 7, and not the position 1 of its button.
  EXPECT_EQ(Player().Teams[1]->scrollSetIndex, 7u);
  EXPECT_TRUE(TeamSelectScrollMgr::Instance()->_scrollLightEffectList[1]->IsActive());
  EXPECT_TRUE(MatchesFreshLogin());
  TakePictures("TeamSelect");

  ASSERT_TRUE(Push("Cards", 1));
  TakePictures("TeamSelectCards");
  // A long press opens the card's details, and Escape has to close them before the battle can be
  // entered.
  Hold(*Visible<UI_ScrollButton>()->object(), 0.6f);
  Release();
  EXPECT_TRUE(Selection().rootCanvas->scrollPop->rootObject->IsActive());
  Press(Key::Escape);

  servers.Do(
      "require('battle.modes').register('any', { check = function() return 'JoinMatch_Not_Enough_Stamina_Error' end "
      "})");
  ASSERT_TRUE(Push("Enter battle"));
  // Team index 1, deck 7, pet 1 and level 511, written one after the other.
  EXPECT_EQ(Joined("teamIndex") + Joined("scrollSetIndex") + Joined("petId") + Joined("levelId"), "171511");
  // The button stays disabled behind the message, so the refused join can't be sent twice, and
  // comes back when the message is confirmed.
  EXPECT_FALSE(Selection().rootCanvas->m_BtnEnterBattle->IsInteractable());
  ASSERT_TRUE(Push("m_GoConfirm"));
  EXPECT_TRUE(Pressable("Enter battle"));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(TeamSelectTest, BothEditorsLeadBackAndTheBattleStarts) {
  SkipLessons();
  // The battle is found at once here, as this test goes on into it.
  servers.Do("books('test').search = 0");
  for (const char* control :
       {"Adventure", "Story", "201", "Fight", "Edit team", "Team 2", "Suggested teams", "Use team", "exitButton"})
    ASSERT_TRUE(Push(control));
  // The team chosen inside the editor must be the one selected after coming back.
  EXPECT_EQ(Selection().m_uiTeamIndex, 1u);
  EXPECT_EQ(Slot(1).m_heroInfo->heroId, 1006u);

  ASSERT_TRUE(Push("_scrollSetButtonList", 1));
  ASSERT_TRUE(Push("Edit decks"));
  // This deletes the deck that was just chosen, so the selection has to fall back to the first
  // one, on the client and on the server alike.
  ASSERT_TRUE(Push("deleteButtons", 1));
  for (const char* control : {"m_GoConfirm", "objBackBtn"}) ASSERT_TRUE(Push(control));
  EXPECT_TRUE(TeamSelectScrollMgr::Instance()->_scrollLightEffectList[0]->IsActive());
  EXPECT_TRUE(MatchesFreshLogin());

  ASSERT_TRUE(Push("Enter battle"));
  ASSERT_TRUE(Reach(InBattle));
  EXPECT_TRUE(Selection().IsRootCanvasNull());
  world.Run(5);
  // An invitation that arrives during the battle must neither open the screen nor overwrite the
  // match type.
  Command("friend_match");
  EXPECT_TRUE(Selection().IsRootCanvasNull()) << "no other match is prepared during a battle";
  EXPECT_EQ(Lobby().CurMatchType, Protocol::PveMatch);
}

TEST_F(TeamSelectTest, AMatchedPlayerFightsWithTheFreeDeck) {
  // The search ends after a short wait, so the waiting panel does appear and must be gone once the
  // battle runs.
  Command("books('test').search = 3 set_stat('Season_Score', 350)");
  OpenMatch(Protocol::LadderMatch, {3001});
  ASSERT_TRUE(Push("Free deck"));
  ASSERT_TRUE(Push("Enter battle"));
  ASSERT_TRUE(Reach(InBattle));
  EXPECT_FALSE(UI_PvPWaitingPanel::Instance()->rootCanvas);
  // Compares the deck the server gave the battle with its own ranked rule, not with the list
  // passed to OpenMatch.
  EXPECT_EQ(Command("table.concat(account.battle.battle.setup.own.deck, ' ')"),
            Command("table.concat(require('answers.pvp.ranked').rule().free_deck, ' ')"));
}

TEST_F(TeamSelectTest, ARefusedDeckChangesNothingAndMayBeChosenAgain) {
  OpenLevel(511);
  // The choice may only be stored once the server agrees. Pressing the same button again must send
  // a new request, so the refused deck can't count as chosen already.
  servers.Do("refuse.OperateTeamInfoRes = 7");
  ASSERT_TRUE(Push("_scrollSetButtonList", 1));
  EXPECT_EQ(Player().Teams[0]->scrollSetIndex, 1u);
  ASSERT_TRUE(Push("m_GoConfirm"));
  servers.Do("refuse = {}");
  ASSERT_TRUE(Push("_scrollSetButtonList", 1));
  EXPECT_EQ(Player().Teams[0]->scrollSetIndex, 7u);
}

TEST_F(TeamSelectTest, WhatALevelPrescribesIsLockedUntilTheNextOpening) {
  // The lobby remembers the third team, but a level with prescribed heroes has to ignore that and
  // use index 0.
  Lobby().CurTeamIndex = 2;
  OpenLevel(506);
  EXPECT_EQ(Selection().m_uiTeamIndex, 0u);
  EXPECT_TRUE(Slot(0).m_HeroIconShow->m_BattleLock->IsActive());
  EXPECT_FALSE(Slot(3).object()->IsActive());
  EXPECT_TRUE(Sees("Rests"));
  EXPECT_EQ(Selection().rootCanvas->staticScrollCardsPanel->AllBelow<UI_ScrollButton>(false).size(), 2u);
  for (const char* control : {"Team 2", "Edit team", "Edit decks", "Change pet"}) EXPECT_FALSE(Pressable(control));
  TakePictures("TeamSelectPrescribed");

  // Opening an ordinary level on the same manager must lift the locks that the prescribed one set.
  OpenLevel(511);
  EXPECT_TRUE(Slot(0).canClick);
  EXPECT_FALSE(Slot(0).m_HeroIconShow->m_BattleLock->IsActive());
  EXPECT_TRUE(Push("Team 2"));
}

TEST_F(TeamSelectTest, ARankedMatchChecksItsBansAndWaits) {
  // Both bans hit the first team. Heroes are checked before cards, so the hero's message comes
  // first; the third team lacks that hero and gets as far as the card.
  const uint32_t hero = Player().Teams[0]->heros[0], card = Player().GetScrollSetInfo(1)->scrolls[0]->scrollId;
  OpenMatch(Protocol::LadderMatch,
            RankRuleStaticDataSingleton::Instance()->GetRankRuleStaticData(1)->m_uiListFreeScroll, {hero}, {card});
  ASSERT_TRUE(Push("Enter battle"));
  EXPECT_EQ(HintText(), "This team has a hero who is banned here.");
  TakePictures("TeamSelectRanked");
  ASSERT_TRUE(Push("Team 3"));
  ASSERT_TRUE(Push("Enter battle"));
  EXPECT_EQ(HintText(), "This deck holds a card that is banned here.");
  // Both refusals came from the client, without a request.
  EXPECT_EQ(Joined("teamIndex"), "");

  // The free deck replaces the one with the banned card, so the join goes out with team index 2.
  ASSERT_TRUE(Push("Free deck"));
  ASSERT_TRUE(Push("Enter battle"));
  EXPECT_EQ(Joined("bFreeScroll") + Joined("teamIndex"), "true2");
  // 6000 seconds are 100 minutes, which shows that the minutes run on past 59 instead of turning
  // into hours.
  UI_PvPWaitingPanel::Instance()->startTime = world.clock.time - 6000;
  Frame();
  EXPECT_TRUE(Sees("100:00"));
  TakePictures("MatchWait");
  ASSERT_TRUE(Push("Cancel"));
  EXPECT_FALSE(MessageHandler::Instance()->m_bWaitingBattleStart);

  ASSERT_TRUE(Push("Enter battle"));
  // The scripted search finds nobody, so the panel is told directly. From then on the match can't
  // be cancelled.
  UI_PvPWaitingPanel::Instance()->OnMatchedOpponent();
  world.Run(0.3f);
  EXPECT_TRUE(Sees("Opponent found"));
  EXPECT_FALSE(Pressable("Cancel"));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(TeamSelectTest, TheArenaIgnoresTheBansOfTheLastRankedOpening) {
  // Bans a hero of the first team and leaves again. The arena is then entered without another
  // Show, so nothing but the match type can keep the old ban from stopping the join.
  OpenMatch(Protocol::LadderMatch, {}, {Player().Teams[0]->heros[0]});
  ASSERT_TRUE(Push("←"));
  Lobby().CurMatchType = Protocol::ArenaMatch;
  Selection().OnClick_EnterBattle();
  Settle();
  EXPECT_EQ(Joined("matchType"), "6");
}

TEST_F(TeamSelectTest, AFriendMatchIsCalledOffByEitherSide) {
  auto other = New<Protocol::FriendInfo>();
  // The tags in the name must appear as plain text wherever the friend is named.
  other->name = "<b>Jory</b>";
  Friends().challengeFriendInfo = other;

  Command("friend_match");
  ASSERT_TRUE(Push("Enter battle"));
  EXPECT_TRUE(Sees("<b>Jory</b>"));
  TakePictures("FriendWait");
  ASSERT_TRUE(Push("Cancel"));
  ASSERT_TRUE(Push("Enter battle"));
  Command("friend_match");  // once more, while the player waits
  ASSERT_TRUE(Push("Enter battle"));
  // When the friend calls off, the waiting panel closes, the waiting flag is cleared and a message
  // says who it was; confirming it closes the selection too.
  Command("call_off");
  EXPECT_FALSE(UI_PvPFriendWaitingPanel::Instance()->rootCanvas);
  EXPECT_FALSE(MessageHandler::Instance()->m_bWaitingBattleStart);
  EXPECT_TRUE(Sees("<b>Jory</b> has called off"));
  ASSERT_TRUE(Push("m_GoConfirm"));
  EXPECT_TRUE(Selection().IsRootCanvasNull());

  // When the player leaves by choice there is no message, and the match's password must be
  // forgotten.
  Command("friend_match");
  ASSERT_TRUE(Push("←"));
  EXPECT_EQ(BoxText(), "");
  EXPECT_EQ(Player().friendMatchPassword, "");
  EXPECT_TRUE(Pressable("Adventure"));
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
