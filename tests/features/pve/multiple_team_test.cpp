/*
 * Plays the expedition, in which a chapter is fought with several teams and a team that has won
 * can't fight again. Open enters the lobby and shows the screen directly through its controller.
 * SetTeams writes teams into the server's record and must run before Open, so that the login
 * brings them to the client. The tests then follow the spent teams, the stamina, the decks and the
 * start of a new round.
 */
#include "features/pve/adventuring.h"
#include "features/pve/multiple_team/multiple_team_canvas.h"
#include "features/pve/multiple_team/multiple_team_ctrl.h"
#include "features/pve/multiple_team/multiple_team_model.h"
#include "features/teams/hero_dragging.h"
#include "features/teams/package_canvas.h"
#include "features/teams/package_mgr.h"
#include "net/protocol/deck.h"
#include "ui/icons/hero_icon_show.h"

namespace {

constexpr uint32_t kTrialHero = 1015, kSummonTicket = 92;

struct Expedition : Adventuring {
  void Open() {
    ASSERT_TRUE(EnterLobby());
    SkipLessons();
    MultipleTeamCtrl::Instance()->Show();
    Settle();
  }
  static MultipleTeamCanvas& Parts() { return *MultipleTeamCtrl::Instance()->rootCanvas.get(); }
  void SetTeams(const std::string& chapter) {
    // The caller's text is appended to this script, so it can use the local chapter and change
    // what the loop has just set. The loop gives team 1 the hero 1001, team 2 1002 and team 3
    // 1003, with the other three places empty as 0.
    servers.Do(
        "emit('second') local chapter = account.role.multiple_team_info.used_level_info[1] "
        "for i = 1, 3 do chapter.teams[i] = {name = 'T', heros = {1000 + i, 0, 0, 0}, scrollSetIndex = 1} end " +
        chapter);
  }
};

TEST_F(Expedition, ATeamThatHasWonIsSpent) {
  Open();
  ASSERT_TRUE(Push("startButton"));
  EXPECT_EQ(HintText(), LanguageText("MutiTeamNotEdit"));
  ASSERT_TRUE(Then({"3", "Edit team"}));
  TakePictures("expedition_editor");
  // The hero is found by her id, so the test doesn't depend on her place in the package.
  for (UI_HeroIconPackageEvent* icon :
       PackageMgr::Instance()->packageCanvas->object()->AllBelow<UI_HeroIconPackageEvent>(false))
    if (icon->heroIconShow->m_uiHeroID == kTrialHero)
      Drag(*icon->object(), *PackageMgr::Instance()->packageCanvas->heroIconSlotList[0]->object());
  ASSERT_TRUE(Push("←"));
  ASSERT_TRUE(TeamEvent().GetCurrentDBTeamInfo(0));
  EXPECT_EQ(Parts().heroIconShows[0]->m_uiHeroID, kTrialHero);
  ASSERT_TRUE(Push("startButton"));
  ASSERT_TRUE(Battle());

  EXPECT_EQ(Player().curMultipleTeamStamina, 20);
  EXPECT_EQ(Parts().centerItems[1]->m_eCenterItemState, eCenterItemState::Progress);
  EXPECT_TRUE(Parts().m_UsedImg->IsActive());
  TakePictures("expedition");
  // A spent team can be neither sent out nor edited, and each refusal has its own hint.
  ASSERT_TRUE(Push("startButton"));
  EXPECT_EQ(HintText(), LanguageText("MutiTeamUsed02"));
  ASSERT_TRUE(Push("Edit team"));
  EXPECT_EQ(HintText(), LanguageText("MutiTeamUsed01"));

  ASSERT_TRUE(Push("Ice Harbour"));
  // The answer depends on the open chapter: a hero whom one chapter lends must not be free for the
  // teams of another.
  EXPECT_FALSE(TeamEvent().CheckFreeHero(kTrialHero));
  EXPECT_FALSE(Pressable("Start over"));
  ASSERT_TRUE(Push("Snow Gate"));
  EXPECT_EQ(Parts().heroIconShows[0]->m_TextUpgradeLevel->text(), "6") << "as this chapter lends her";
  ASSERT_TRUE(Push("Start over"));
  ASSERT_TRUE(Confirm());
  EXPECT_FALSE(Parts().m_UsedImg->IsActive());
  EXPECT_TRUE(Sees(LanguageText("MutiLevelDropShow")));
  EXPECT_TRUE(AllIsWell());
  ASSERT_TRUE(LogInAgain());
  EXPECT_EQ(Player().curMultipleTeamStamina, 20) << "a result screen may ask for it next";
}

TEST_F(Expedition, TheLastWinPaysAndTheChapterStartsOver) {
  // Two battles are behind the chapter and their heroes are used, so the third team fights the
  // last one. Stamina 3 is too little for it.
  SetTeams(
      "chapter.curr_level_index, chapter.used_hero_id = 2, {1001, 1002} clear_level(9802) "
      "account.role.multiple_team_info.cur_stamina = 3");
  Open();
  ASSERT_TRUE(Push("Chapter rewards"));
  TakePictures("expedition_rewards");
  ASSERT_TRUE(Push("×"));
  MultipleTeamCtrl::Instance()->ShowStaminaPanel(true);
  // A point takes 10 minutes and 100 seconds have passed, so the next is due in 500 seconds,
  // 00:08:20. The 27 missing points take 270 minutes less those 100 seconds, 04:28:20. The seconds
  // are cut off because the clock runs on.
  Command(
      "account.role.multiple_team_info.stamina_time = now() - 100 "
      "send('MultipleStaminaNtf', {cur_stamina = 3, stamina_time = now() - 100})");
  EXPECT_EQ(Parts().m_nextCoverTime->text().substr(0, 5), "00:08");
  EXPECT_EQ(Parts().m_totalCoverTime->text().substr(0, 5), "04:28");
  ASSERT_TRUE(Push("×"));
  Command("skip 10 minutes");
  EXPECT_TRUE(Sees("4/30"));

  ASSERT_TRUE(Push("3"));
  EXPECT_TRUE(TeamEvent().CheckUsedHero(1002));
  // Hero 1003 hasn't fought yet, and 0 is an empty place that must not pass for a used hero.
  EXPECT_FALSE(TeamEvent().CheckUsedHero(1003) || TeamEvent().CheckUsedHero(0));
  // The purchase adds 20 points, which turns 4/30 into 24/30.
  ASSERT_TRUE(Then({"startButton", "Buy for"}));
  EXPECT_TRUE(Sees(LanguageText("shoptips06", 4, 5)));
  EXPECT_TRUE(Sees("24/30"));
  const uint32_t tickets = Player().GetItemCount(kSummonTicket);
  ASSERT_TRUE(Then({"×", "startButton"}));
  ASSERT_TRUE(Battle());
  EXPECT_EQ(Player().GetItemCount(kSummonTicket), tickets + 2);
  // The first battle is the current one again, so the chapter has started over by itself.
  EXPECT_EQ(Parts().centerItems[0]->m_eCenterItemState, eCenterItemState::Progress);
  EXPECT_TRUE(AllIsWell());
}

TEST_F(Expedition, ATeamKeepsItsDeckWhenItsHeroesChange) {
  // Replaces the deck 1 that SetTeams gives with the added deck 7, so that a fall back to the
  // default would be noticed.
  SetTeams(
      "table.insert(account.role.scrollSets.scrollsets, { id = 7, name = 'Spare', scrolls = first_deck() }) "
      "chapter.teams[1].scrollSetIndex = 7");
  Open();
  ASSERT_TRUE(Push("Edit team"));
  const auto& slots = PackageMgr::Instance()->packageCanvas->heroIconSlotList;
  // Moves 1001 from the first place to the second, which changes the team's heroes and must leave
  // its deck alone.
  Drag(*slots[0]->object(), *slots[1]->object());
  ASSERT_TRUE(Push("←"));
  EXPECT_EQ(TeamEvent().GetCurrentDBTeamInfo(0)->heros[1], 1001u);
  EXPECT_EQ(TeamEvent().GetCurrentDBTeamInfo(0)->scrollSetIndex, 7u);
}

TEST_F(Expedition, ARoleWithoutTheRecordDoesNoHarm) {
  ASSERT_TRUE(EnterLobby());
  // Taken away after the login, so the screen, the chapter button, the stamina message and the
  // stamina panel each meet a null record.
  Role().multiple_team_info = nullptr;
  MultipleTeamCtrl::Instance()->Show();
  ASSERT_TRUE(Push("Ice Harbour"));
  EXPECT_EQ(HintText(), LanguageText("MutiChapterUnlock01"));
  Command("send('MultipleStaminaNtf', {cur_stamina = 12})");
  MultipleTeamCtrl::Instance()->ShowStaminaPanel(true);
  ASSERT_TRUE(Then({"×", "startButton"}));
  EXPECT_EQ(HintText(), LanguageText("MutiTeamNotEdit"));
  // Only the log is checked, since the client now lacks a record that a fresh login would bring.
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
