/*
 * Walks through the tabs of the hero screen and checks where they lead, what friendship unlocks
 * and what remains when a screen closes. Each test enters the lobby with Begin, pushes buttons by
 * their text or field name, and reads the managers behind the screens where the text alone
 * wouldn't tell. The last one checks the arithmetic of Intimacy directly.
 */
#include "boot/audio/audio_manager.h"
#include "features/heroes/detail/guide_panel.h"
#include "features/heroes/detail/story_tab.h"
#include "features/heroes/hero_audio_base.h"
#include "features/heroes/raising/rank_up.h"
#include "features/heroes/with_heroes.h"
#include "features/shared/prepare_fight.h"
#include "features/shop/buying/buy_scroll_pack_panel.h"
#include "features/team_select/team_select_canvas.h"
#include "features/team_select/team_select_mgr.h"
#include "features/team_select/team_slots.h"

namespace {

using HeroDetails = WithHeroes;

TEST_F(HeroDetails, TheArrowsFollowTheFilteredListAndKeepTheTab) {
  Begin();
  ASSERT_TRUE(Push("Heroes") && Push("Filter") && Push("Select none") && Push("Red") && Push("OK") && Push("Owned"));
  // Taken before the details open, as the yardstick for the arrows. With three heroes, two pushes
  // from listed[0] must end at listed[2], where the next arrow goes dead.
  const auto listed = PackageMgr::Instance()->packageCanvas->ownedFilteredList;
  ASSERT_EQ(listed.size(), 3u);
  ASSERT_TRUE(Pick(kMira));
  ASSERT_EQ(listed[0]->heroId, kMira);
  TakePictures("HeroInfo");
  EXPECT_TRUE(Sees("Friendship 650/1000"));
  EXPECT_FALSE(Pressable("prevHeroButton"));
  ASSERT_TRUE(Push("Rank") && Push("nextHeroButton") && Push("nextHeroButton"));
  EXPECT_EQ(RankUpMgr::Instance()->heroId, listed[2]->heroId);
  EXPECT_FALSE(Pressable("nextHeroButton"));
  EXPECT_FALSE(Pressable("Awaken"));
  // Calls the handler itself, because the dead button can't be pushed. The screen has to fall back
  // to the info tab.
  Parts().OnToggleClick(UI_DetailCanvas::kAwakening);
  EXPECT_EQ(Parts().currentToggle, UI_DetailCanvas::kInfo) << "this hero can't awaken";

  // The details are still open from the steps above. The empty list leaves the arrows nowhere to
  // go.
  Details().Show(OwnedHero(kNyx), {});
  EXPECT_TRUE(Sees("Nyx")) << "the open screen is drawn anew";
  EXPECT_FALSE(Pressable("nextHeroButton"));
}

TEST_F(HeroDetails, TeamSelectionComesBackWhenTheyClose) {
  Begin();
  PrepareFight({.level = 511});
  ASSERT_TRUE(Settle());
  ASSERT_TRUE(Push(*Visible<UI_TeamSelectHeroIcon>()->object()));
  // From team selection no filter applies: the arrows range over all the heroes that the player
  // owns.
  EXPECT_EQ(Details().ownedHerosList.size(), Player().Heros.size());
  ASSERT_TRUE(Push("Skills"));
  Press(Key::Escape);
  Settle();
  EXPECT_FALSE(Details().rootCanvas);
  EXPECT_TRUE(UI_TeamSelectMgr::Instance()->rootCanvas->TeamSelectPanel->IsActive());
}

TEST_F(HeroDetails, IntimacyOpensChaptersAndVoices) {
  Begin();
  ASSERT_TRUE(Pick(kIsolde) && Push("Story"));
  TakePictures("HeroStory");
  // A locked chapter can still be pushed, and then names the friendship level that opens it.
  for (auto [tab, level] : {std::pair{"Profile", "5"}, {"Memory", "7"}, {"Secrets", "8"}}) {
    ASSERT_TRUE(Push(tab));
    EXPECT_TRUE(Sees(std::string("From friendship ") + level));
  }
  TakePictures("HeroStoryLocked");
  ASSERT_TRUE(Push("Voices")) << "in spite of its lock";
  EXPECT_FALSE(Pressable("Small talk 2"));
  EXPECT_TRUE(Sees("Friendship 2"));
  TakePictures("HeroVoices");
  ASSERT_TRUE(Push("Greeting"));
  const std::string voice = Visible<HeroVoiceList>()->m_strLastVoice;
  EXPECT_TRUE(AudioManager::Instance()->GetAudioClip(voice)) << voice;

  // Nyx is the counterpart to Isolde: here the same chapters are open and must show their text.
  ASSERT_TRUE(Pick(kNyx) && Push("Story") && Push("Profile"));
  EXPECT_TRUE(Sees("Dislikes"));
  TakePictures("HeroProfile");
  ASSERT_TRUE(Push("Secrets"));
  EXPECT_TRUE(HeroDetailMgr::Instance()->rootCanvas->chapterOtherDesc->IsActiveAndEnabled());
  EXPECT_NE(HeroDetailMgr::Instance()->rootCanvas->chapterOtherDesc->text(), "");
}

TEST_F(HeroDetails, TheGuideLeadsToItsCardsAndGivesTheSkinTabBack) {
  // Without cards at login there is nothing to disenchant, and the pack is still there to be
  // bought.
  Begin("account.scolls = {}");
  ASSERT_TRUE(Pick(kMira) && Push("Costumes") && Push("Guide"));
  TakePictures("GuideCards");
  ASSERT_TRUE(Push("cardList", 1));
  EXPECT_TRUE(Sees("Your dust"));
  EXPECT_FALSE(Pressable("Disenchant"));
  Press(Key::Escape);
  ASSERT_TRUE(Push("Teammates"));
  EXPECT_TRUE(Sees("Isolde"));
  TakePictures("GuideMates");
  ASSERT_TRUE(Push("Counters"));
  EXPECT_TRUE(Sees("x300"));
  ASSERT_TRUE(Push("cardPackage"));
  TakePictures("GuidePack");
  EXPECT_TRUE(BuyScrollPackPanel::Instance()->rootCanvas);
  ASSERT_TRUE(Push("Buy"));
  EXPECT_TRUE(Sees("Owned"));
  EXPECT_FALSE(Pressable("cardPackage"));
  Press(Key::Escape);
  // This button belongs to the costume tab, from which the guide was opened, so finding it proves
  // the way back.
  EXPECT_TRUE(Push("Full drawing"));
}

TEST_F(HeroDetails, IntimacyIsCountedFromLevelToLevel) {
  Begin();
  // Points, level, progress, text. The text sets all points against the end of the level, but the
  // progress counts from the level's start: level 2 runs from 100 to 300, so 200 points give (200
  // - 100) / (300 - 100) = 0.5. A boundary belongs to the next level, and the highest level shows
  // a full bar and no limit.
  const std::tuple<uint32_t, uint32_t, float, const char*> cases[] = {
      {0, 1, 0, "0/100"}, {200, 2, 0.5f, "200/300"}, {300, 3, 0, "300/600"}, {9000, 8, 1, "9000"}};
  for (auto [points, level, progress, text] : cases) {
    const Intimacy intimacy(points);
    EXPECT_EQ(intimacy.Level(), level);
    EXPECT_EQ(intimacy.Progress(), progress);
    EXPECT_EQ(intimacy.PointsText(), text);
  }
}

}  // namespace
