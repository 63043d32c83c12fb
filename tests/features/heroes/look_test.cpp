/*
 * Checks the views that show heroes, cards and teams without the full details: the panel of a hero
 * not yet owned, the popups of HeroPanel, and a ranked player's team that can be copied. The
 * popups are opened by a push or straight through HeroPanel, and Settle must run before their
 * contents are read. Copying goes through the server, so its outcome is read from the hint and
 * from the player's decks and teams.
 */
#include "features/cards/card_lists.h"
#include "features/heroes/look/hero_panel.h"
#include "features/heroes/look/hero_simple_panel.h"
#include "features/heroes/look/look_popups.h"
#include "features/heroes/look/look_team.h"
#include "features/heroes/skills/skill_info_lobby.h"
#include "features/heroes/with_heroes.h"
#include "features/shop/draws/hero_show_canvas.h"
#include "net/protocol/deck.h"
#include "tables/skills.h"

namespace {

using LookingAtHeroes = WithHeroes;

TEST_F(LookingAtHeroes, AHeroIsSummonedFromHisFragments) {
  Begin();
  ASSERT_TRUE(Pick(kSerra));
  EXPECT_FALSE(Pressable("Summon"));
  ASSERT_TRUE(Push("Levels"));
  TakePictures("FragmentLevels");
  Press(Key::Escape);
  Press(Key::Escape);
  ASSERT_TRUE(Pick(kLiora));
  TakePictures("UnownedHero");
  // The icons count from 0 and the skills from 1, so icon 2 shows skill 3.
  ASSERT_TRUE(Push("skillIconList", 2));
  EXPECT_TRUE(Sees(HeroSkill(kLiora, 3)->m_strDes));
  Press(Key::Escape);
  ASSERT_TRUE(Push("Summon"));
  EXPECT_FALSE(HeroSimplePanel::Instance()->rootCanvas);
  EXPECT_TRUE(ReachVisible<HeroShowCanvas>());
  EXPECT_TRUE(OwnedHero(kLiora));
  // The team editor keeps its own list of owned heroes, which has to take in the new one too.
  EXPECT_EQ(PackageMgr::Instance()->ownedHerosList.size(), Player().Heros.size());
}

TEST_F(LookingAtHeroes, TheViewsKeepWhatTheyShowButTheArenaSetIsReplaced) {
  Begin();
  HeroPanel& popups = *HeroPanel::Instance();
  popups.LoadLookHeroCanvas(kMira, 13, 5, 1);
  // Asks for a second hero before the first view is closed. The request is dropped, and Mira
  // stays.
  popups.LoadLookHeroCanvas(kSerra, 1, 1, 0);
  Settle();
  TakePictures("LookHero");
  EXPECT_EQ(popups.mLookHeroCanvas->mHeroId, kMira);
  EXPECT_TRUE(popups.mLookHeroCanvas->wakeUpSkillData->IsActiveAndEnabled());
  Press(Key::Escape);
  popups.LoadLookScrollCanvas(3016, true);
  Settle();
  TakePictures("LookScroll");
  Press(Key::Escape);

  auto set = New<Protocol::ArenaHeroSet>();
  set->heroId = kSerra;
  set->scroll1 = 3001, set->scroll2 = 3016, set->scroll3 = 3020;
  popups.LoadArenaPackageCanvas(set, true);
  // Live turns false once its object is gone, which shows below that the second call replaced the
  // canvas instead of filling it again. The index counts from 0, so 2 is the third set.
  const Live<CanvasArenaPackage> first = popups.mArenaPackageCanvas.get();
  set->index = 2;
  popups.LoadArenaPackageCanvas(set, true);
  Settle();
  TakePictures("ArenaSet");
  EXPECT_FALSE(first);
  EXPECT_TRUE(Sees("Third set"));
  EXPECT_FALSE(popups.mArenaPackageCanvas->mLookHero->wakeUpSkillData->IsActiveAndEnabled());
}

TEST_F(LookingAtHeroes, ACopiedTeamGetsTheCopiedDeck) {
  Begin();
  ASSERT_TRUE(Push("Ranking") && Push("Team", 2));
  TakePictures("LookTeam");
  // Lua counts from 1 and Push from 0: both mean the third row.
  EXPECT_TRUE(Sees(Command("cast.all()[3].name")));
  const List<uint32_t> heroes = HeroPanel::Instance()->mLookTeamCanvas->heroIdList;
  const size_t decks = PlayerDecks().size();
  ASSERT_TRUE(Push("heroIconList"));
  EXPECT_EQ(Details().heroId, heroes[0]);
  Press(Key::Escape);

  // The server turns down the new deck. A hint at this point could only be a success announced too
  // early.
  Command("refuse.OperateScrollSetRes = 1");
  ASSERT_TRUE(Push("Heroes too") && Push("Copy the deck") && Push("m_GoConfirm"));
  EXPECT_EQ(HintText(), "") << "no success is told before the answer";
  Command("refuse = {}");
  ASSERT_TRUE(Push("Team", 2) && Push("Heroes too") && Push("Copy the deck"));
  EXPECT_EQ(HintText(), "The deck has been copied.");
  ASSERT_EQ(PlayerDecks().size(), decks + 1);
  EXPECT_EQ(Player().GetTeamInfo(1)->heros, heroes);
  // The team must point to the deck just created, by its id and not by its place in the list.
  EXPECT_EQ(Player().GetTeamInfo(1)->scrollSetIndex, PlayerDecks().back()->id);
}

TEST_F(LookingAtHeroes, ADeckWithAMissingCardCannotBeCopied) {
  // Leaves a single copy of card 3002, so the deck can't be completed and the count stops at 17.
  Begin("pay({ cards = { [3002] = card_count(3002) - 1 } })");
  const List<uint32_t> cards = FlattenCards(PlayerDecks()[0]->scrolls);
  HeroPanel::Instance()->LoadLookTeamCanvas(1, {kMira, kSerra}, cards, true);
  HeroPanel::Instance()->LoadLookTeamCanvas(1, {kMira, kSerra}, cards, true);
  Settle();
  EXPECT_EQ(HeroPanel::Instance()->mLookTeamCanvas->scrollCountText->text(), "17");
  EXPECT_FALSE(Pressable("Copy the deck") || Pressable("Heroes too"));
  // Entry 1 is Serra, whom the player doesn't own, so the simple panel opens. An owned hero leads
  // to the details, as in the test above.
  ASSERT_TRUE(Push("heroIconList", 1));
  EXPECT_TRUE(HeroSimplePanel::Instance()->rootCanvas);
}

}  // namespace
