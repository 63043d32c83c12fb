/*
 * Checks the editor in which heroes are dragged between a paged list and the four slots of a team.
 * Drags change only the editor's own copy; the tests then look at the account to see when that
 * copy is sent, which happens on leaving, on changing to another team or when another screen
 * covers the editor. Copies that aren't a valid team are held back or replaced. Challenge, guild
 * and balance modes use the same editor but store their teams elsewhere, so their tests also check
 * that the ordinary teams stay untouched.
 */
#include "account/account_data.h"
#include "engine/pointer.h"
#include "features/guild/boss/guild_battle_panel.h"
#include "features/heroes/hero_filter.h"
#include "features/pvp/balance/balance_game_mgr.h"
#include "features/teams/hero_dragging.h"
#include "features/teams/package_canvas.h"
#include "features/teams/package_mgr.h"
#include "features/teams/package_team_list.h"
#include "features/tutorial/listening_step.h"
#include "net/protocol/challenge.h"
#include "net/protocol/mode.h"
#include "playing.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/ui_lobby_singleton.h"

namespace {

using Heroes = List<uint32_t>;

TEST(TeamRule, NeedsFourEntriesAFrontHeroAndNoDoubles) {
  // 0 is an empty slot and may repeat, a hero may not. One hero in either of the first two slots
  // is enough, so { 0, 7, 0, 0 } passes and { 0, 0, 7, 0 } fails. The last two cases fail by their
  // length alone.
  const std::pair<Heroes, bool> cases[] = {{{0, 7, 0, 0}, true},  {{7, 0, 0, 0}, true},     {{0, 0, 7, 0}, false},
                                           {{7, 0, 7, 0}, false}, {{7, 0, 0, 0, 0}, false}, {{7}, false}};
  for (const auto& [heroes, is_valid] : cases) {
    TeamDataLocal team{.teamInfo = New<Protocol::DBTeamInfo>()};
    team.teamInfo->heros = heroes;
    EXPECT_EQ(team.CheckVaild(), is_valid) << testing::PrintToString(heroes);
  }
}

struct TeamEditorTest : Playing {
  void SetUp() override {
    // The fourth slot of the first team is left empty, so that a test can drop a hero without
    // pushing another out.
    servers.Do("account.role.teamInfos.teamInfos[1].heros = { 1001, 1002, 1003, 0 }");
    ASSERT_TRUE(EnterLobby());
    SkipLessons();
  }

  static PackageMgr& Editor() { return *PackageMgr::Instance(); }
  static PackageCanvas& Parts() { return *Editor().packageCanvas.operator->(); }
  static Object& Slot(size_t i) { return *Parts().heroIconSlotList[i]->object(); }
  // Looks only at the icons in use on the current page. A hero who is filtered out or on another
  // page raises an error, which names him instead of letting a drag go astray.
  static UI_HeroIconPackageEvent& Icon(uint32_t hero) {
    for (auto& icon : Parts().heroIconList)
      if (icon->IsActiveAndEnabled() && icon->heroIconShow->m_uiHeroID == hero) return *icon;
    throw Error("the page lacks the hero " + std::to_string(hero));
  }
  // The heroes in slot order, with 0 for an empty slot, as the account stores them.
  static Heroes Slots() {
    Heroes heroes;
    for (auto& slot : Parts().heroIconSlotList) heroes.push_back(slot->GetHeroId());
    return heroes;
  }
  static Heroes Listed() {
    Heroes heroes;
    for (auto& icon : Parts().heroIconList)
      if (icon->IsActiveAndEnabled()) heroes.push_back(icon->heroIconShow->m_uiHeroID);
    return heroes;
  }
  void OpenMode(PackageMgr::eEditType type) {
    Editor().ShowEditModel(type);
    world.Run(0.5f);
  }
};

TEST_F(TeamEditorTest, HeroesAreDraggedAndTheTeamStays) {
  ASSERT_TRUE(Push("Heroes"));
  TakePictures("TeamEditor");
  Drag(*Icon(1001).object(), Slot(3));
  EXPECT_EQ(Slots(), (Heroes{1001, 1002, 1003, 0})) << "he is in the team already";
  // From { 1001, 1002, 1003, 0 } the first drag replaces 1001 with 1005, the second moves 1002 to
  // the empty last slot, and the third swaps 1005 with 1003.
  Drag(*Icon(1005).object(), Slot(0));
  Drag(Slot(1), Slot(3));
  Drag(Slot(0), Slot(2));
  EXPECT_EQ(Slots(), (Heroes{1003, 0, 1005, 1002}));
  // Dropping a slot's hero on the list takes him out of the team; 1004 only serves as a place to
  // drop.
  Drag(Slot(3), *Icon(1004).object());
  EXPECT_FALSE(Icon(1002).isUsed);
  EXPECT_TRUE(Icon(1005).isUsed);

  ASSERT_TRUE(Push("Rename"));
  // The tag is never closed, and the name must still come back unchanged after the next login.
  Type("<b>Night");
  Press(Key::Enter);
  ASSERT_TRUE(Push("Team 2"));
  EXPECT_EQ(Slots(), Player().Teams[1]->heros);
  // An invalid team gives way to the avatar hero.
  Drag(Slot(0), *Icon(1004).object());
  Drag(Slot(1), *Icon(1004).object());
  ASSERT_TRUE(Push("exitButton"));
  EXPECT_EQ(UILobbySingleton::Instance()->CurTeamIndex, 1u);
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");

  // A new login shows what the server has stored. The first team was sent when the other one was
  // opened, and the second, left without a front hero, became 1001 alone.
  ASSERT_TRUE(LogInAgain());
  EXPECT_EQ(Player().Teams[0]->name, "<b>Night");
  EXPECT_EQ(Player().Teams[0]->heros, (Heroes{1003, 0, 1005, 0}));
  EXPECT_EQ(Player().Teams[1]->heros, (Heroes{1001, 0, 0, 0}));
}

TEST_F(TeamEditorTest, TheListIsPagedFilteredAndSorted) {
  ASSERT_TRUE(Push("Heroes"));
  ASSERT_TRUE(Push("nextPageBtn"));
  EXPECT_EQ(Parts().pageText->text(), "2/2");
  ASSERT_TRUE(Push("Owned"));
  EXPECT_EQ(Parts().pageText->text(), "1/1");
  EXPECT_EQ(Listed().size(), Player().Heros.size());

  ASSERT_TRUE(Push("Filter"));
  ASSERT_TRUE(Push("Select none"));
  EXPECT_EQ(Listed(), Heroes{});
  ASSERT_TRUE(Push("Red"));
  TakePictures("HeroFilter");
  EXPECT_EQ(Listed(), (Heroes{1001, 5, 1006})) << "by stars, then fragments";
  ASSERT_TRUE(Push("OK"));
  ASSERT_TRUE(Push("sortKey"));
  ASSERT_TRUE(Push("Rarity"));
  EXPECT_EQ(Listed(), (Heroes{1001, 5, 1006}));
  ASSERT_TRUE(Push("sortDown"));
  // Hero 1006 comes first while 1001 stays before 5. Simply reversing the list would have given
  // 1006, 5, 1001.
  EXPECT_EQ(Listed(), (Heroes{1006, 1001, 5})) << "ties keep their order";
  ASSERT_TRUE(Push("Clear filter"));
  EXPECT_EQ(Listed().size(), Player().Heros.size());
  EXPECT_FALSE(Pressable("Clear filter"));
}

// A battle may follow from there.
TEST_F(TeamEditorTest, AChangedTeamIsSentWhenAnotherScreenCoversItsEditor) {
  ASSERT_TRUE(Push("Heroes"));
  Drag(*Icon(1005).object(), Slot(3));
  // A press on a slot opens the hero's details over the editor, and that has to send the team.
  ASSERT_TRUE(Push(Slot(0)));
  EXPECT_EQ(Player().Teams[0]->heros[3], 1005u);

  // What isn't a team yet stays in the editor, however that is asked for, and so does a team that may be lost.
  ASSERT_TRUE(Push("closeDetails"));
  // This leaves { 0, 0, 1003, 1005 }, which has no hero in front, so the account must keep its old
  // team.
  for (size_t slot : {0, 1}) Drag(Slot(slot), *Icon(1004).object());
  const Heroes unfinished = Slots();
  ASSERT_TRUE(Push(Slot(2)));
  EXPECT_EQ(Player().Teams[0]->heros[0], 1001u);
  // Showing the editor again must not load the account's team over the unfinished one.
  Editor().Show();
  Settle();
  EXPECT_EQ(Slots(), unfinished);

  // Moving 1003 to the front makes the team valid again.
  Drag(Slot(2), Slot(0));
  const Heroes finished = Slots();
  // The handler puts the real one back before it cuts the connection, so just the first request is
  // lost and a later one can succeed.
  servers.Do("local real = OperateTeamInfoReq function OperateTeamInfoReq() OperateTeamInfoReq = real cut() end");
  Push(Slot(0));
  ASSERT_TRUE(ReachVisible<MessageBoxUnit>() && Push("m_GoConfirm"));
  world.Run(3);
  ASSERT_TRUE(Push("closeDetails") && Push("exitButton"));
  EXPECT_EQ(Player().Teams[0]->heros, finished);
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(TeamEditorTest, ASuggestedTeamIsTakenOver) {
  ASSERT_TRUE(Push("Heroes"));
  ASSERT_TRUE(Push("Suggested teams"));
  TakePictures("SuggestedTeams");
  ASSERT_TRUE(Push("Use team"));
  EXPECT_EQ(Slots(), (Heroes{1001, 1006, 1008, 1004}));
  // The team has reached the account while the editor is still open, so taking it over sends it
  // without waiting for the exit.
  EXPECT_EQ(Player().Teams[0]->heros, Slots());
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(TeamEditorTest, TheChallengeAndGuildTeamsGoTheirOwnWays) {
  // The other modes show a single team. The lobby's choice of the third team must survive them, as
  // the end of the test checks.
  UILobbySingleton::Instance()->CurTeamIndex = 2;
  const Heroes first_team = Player().Teams[0]->heros;
  OpenMode(PackageMgr::eEditType::Challenge);
  EXPECT_FALSE(Pressable("tgList", 1) || Pressable("Suggested teams"));
  Drag(*Icon(1005).object(), Slot(1));
  // Pressing the only tab again must not throw away the change just made.
  ASSERT_TRUE(Push("tgList"));
  ASSERT_TRUE(Push("exitButton"));
  EXPECT_EQ(Player().RoleInfo->challenge_info->baseinfo->selectedHeros[1], 1005u);

  OpenMode(PackageMgr::eEditType::GuildBattle);
  Drag(*Icon(1005).object(), Slot(0));
  GuildBattlePanel::Instance()->usedHeroIdList = {1002};
  // The list of used heroes was changed behind the editor's back, so the editor has to be
  // refreshed before it refuses 1002.
  Editor().RefreshAll(false);
  Drag(*Icon(1002).object(), Slot(1));
  ASSERT_TRUE(Push("exitButton"));
  // The guild's team is the fifth of the account's teams.
  EXPECT_EQ(Player().Teams[4]->heros[0], 1005u);
  EXPECT_NE(Player().Teams[4]->heros[1], 1002u) << "he has fought today";
  EXPECT_EQ(Player().Teams[0]->heros, first_team);
  EXPECT_EQ(UILobbySingleton::Instance()->CurTeamIndex, 2u);
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(TeamEditorTest, TheBalanceModeLendsAndBansHeroes) {
  // The manager keeps a pointer to the rule, so the rule is static and outlives the test.
  static const BalanceBattleRuleStaticData rule{.listFreeHero = {1015}, .lisBanHero = {1002}};
  BalanceGameMgr::Instance()->ruleData = &rule;
  Command("send('UpdateBalanceMatchNtf', { info = { selectHeros = { 1002, 1001 } } })");
  OpenMode(PackageMgr::eEditType::Balance);
  // The server sent { 1002, 1001 }. The banned hero's place becomes empty, 1001 keeps his, and the
  // rest is filled up to four slots.
  EXPECT_EQ(Slots(), (Heroes{0, 1001, 0, 0}));
  EXPECT_EQ(Listed()[0], 1015u);
  // Hero 1002 is refused because he is banned, while 1015 may be used although he is only lent.
  Drag(*Icon(1002).object(), Slot(2));
  Drag(*Icon(1015).object(), Slot(0));
  TakePictures("BalanceTeam");
  ASSERT_TRUE(Push("exitButton"));
  EXPECT_EQ(Player().RoleInfo->balance_match_info->selectHeros, (Heroes{1015, 1001, 0, 0}));
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(TeamEditorTest, TheTutorialHearsOfDropsAndHoldsClicksBack) {
  ASSERT_TRUE(Push("Heroes"));
  TutorialMgr& tutorials = *TutorialMgr::Instance();
  const ListeningStep& step = BeginListening(tutorials, eTutorialStep::UpgradeHero);
  // A click on the icon of a new hero normally removes him from this list, so the list shows
  // whether the click went through.
  Player().localNewHeroList = {1005};
  Icon(1005).OnPointerClick({});
  EXPECT_EQ(Player().localNewHeroList, Heroes{1005});
  Drag(*Icon(1005).object(), Slot(2));
  Drag(*Icon(1004).object(), Slot(3));
  // The step is changed in mid-test: under UpgradeHero the click was held back, under
  // StrengthenHero it works again.
  tutorials.curTutorialStep = eTutorialStep::StrengthenHero;
  Drag(Slot(3), Slot(2));
  EXPECT_EQ(step.events, "2 1 1 ");
  Icon(1005).OnPointerClick({});
  EXPECT_EQ(Player().localNewHeroList, Heroes{});
}

}  // namespace
