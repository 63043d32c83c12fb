/*
 * Raises heroes in each way the game knows here: stars, fragments, skills, ranks, equipment and
 * awakening. The tests share one pattern: Begin sets up the stock on the server before the login,
 * pushes carry out the step, and the result is read from the screen, from the account and, through
 * Fielded, from the server's own battle figures. Several also set refuse, which makes the server
 * answer a request with an error, and clear it again before the next attempt.
 */
#include "features/heroes/raising/awakening.h"
#include "features/heroes/raising/equipment.h"
#include "features/heroes/raising/rank_up.h"
#include "features/heroes/raising/star_level_up.h"
#include "features/heroes/raising/star_result.h"
#include "features/heroes/skills/skill_info_lobby.h"
#include "features/heroes/skills/skill_level_up.h"
#include "features/heroes/with_heroes.h"
#include "features/item_sources/get_item_panel.h"
#include "features/shared/count_chooser.h"
#include "tables/skills.h"

namespace {

using RaisingHeroes = WithHeroes;

// Item id of the fragments that replace a hero's own one for one: the exchange test ends with
// exactly as many gone as the hero was missing.
constexpr uint32_t kUniversalFragment = 9997;

TEST_F(RaisingHeroes, AStarTeachesASkillAndTheFifthLeadsToDisenchanting) {
  Begin("hero_of(1001).starLevel = 4 give({ items = { [6001] = 145 } })");
  const int64_t gold = Player().RoleInfo->gold;
  ASSERT_TRUE(Pick(kMira));
  EXPECT_TRUE(Parts().redPointStarUp->IsActive());
  ASSERT_TRUE(Push("Next star"));
  EXPECT_FALSE(Pressable("Exchange"));
  TakePictures("StarLevelUp");
  ASSERT_TRUE(Push("Raise the star"));
  EXPECT_TRUE(Sees(HeroSkill(kMira, 6)->m_strDisplayName));
  TakePictures("StarResult");
  ASSERT_TRUE(Push("OK"));
  EXPECT_EQ(Player().RoleInfo->gold, gold) << "no screen names a price";
  // Asks the server's battle code, so the new skill counts in a fight and not only on the screen.
  EXPECT_EQ(Fielded(kMira, "passives[2]"), 10016);

  ASSERT_EQ(Fragments(kMira), 150u);
  ASSERT_TRUE(Push("Disenchant"));
  EXPECT_EQ(Parts().dChooser->count(), 100u);
  TakePictures("Disenchant");
  // The chooser starts at its limit of 100 although 150 are there. Plus must change nothing at the
  // limit, so minus leads to 99, and 150 - 99 leaves 51. Had plus gone on to 101, 50 would remain.
  // The second push then takes all 51.
  ASSERT_TRUE(Push("plus") && Push("minus") && Push("dDisEnchantBtn"));
  EXPECT_EQ(Parts().dChooser->count(), 51u);
  ASSERT_TRUE(Push("dDisEnchantBtn"));
  EXPECT_EQ(Fragments(kMira), 0u);
  EXPECT_FALSE(Pressable("dDisEnchantBtn"));
  EXPECT_FALSE(Parts().disEnchantButton->IsInteractable());
  ASSERT_TRUE(Pick(kNyx)) << "closes the screen with its popup open";
  // Gives Nyx a stock first, as the button would be dead without fragments in any case and the
  // check would prove nothing.
  Command("give({ items = { [6005] = 5 } }):notify()");
  Details().UpdateCurrentPanelData();
  EXPECT_FALSE(Pressable("Disenchant")) << "the rarest heroes keep their fragments";
}

TEST_F(RaisingHeroes, UniversalFragmentsAreExchangedByHandAndThroughTheBox) {
  Begin();
  // Both are read before anything is exchanged. The next star costs 60 fragments, and the final
  // check measures against these figures.
  const uint32_t universal = Player().GetItemCount(kUniversalFragment), missing = 60 - Fragments(kIsolde);
  ASSERT_TRUE(Pick(kIsolde) && Push("Next star") && Push("Exchange"));
  CountChooser& chooser = *LevelUpPanel::Instance()->rootCanvas->UniversalFragment_Chooser;
  EXPECT_EQ(chooser.count(), missing);
  // The slider and the steps that follow bring the count to 2, which is why the next limit is
  // missing - 2.
  chooser.OnSliderMoved(2.9f);
  TakePictures("Exchange");
  ASSERT_TRUE(Push("minus") && Push("minus") && Push("plus") && Push("Exchange"));
  TakePictures("ExchangeConfirm");
  ASSERT_TRUE(Push("Confirm") && Push("Exchange"));
  EXPECT_EQ(chooser.most(), missing - 2) << "the limit follows the last exchange";
  Press(Key::Escape);

  Command("refuse.UniversalFragmentRes = 2");
  ASSERT_TRUE(Push("Raise the star"));
  // Raising the star with too few fragments brings up a box that offers to exchange the rest, and
  // it must name what is still missing after the 2 exchanged by hand.
  EXPECT_NE(BoxText().find(std::to_string(missing - 2)), std::string::npos);
  ASSERT_TRUE(Push("m_GoConfirm"));
  EXPECT_EQ(HintText(), "Universal_Fragment_res2");
  Command("refuse = {}");
  ASSERT_TRUE(Push("Raise the star") && Push("m_GoConfirm")) << "the refusal has left the button alive";
  EXPECT_TRUE(Sees("A new star"));
  EXPECT_EQ(OwnedHero(kIsolde)->starLevel, 4u);
  // 2 by hand and missing - 2 through the box make missing in all. The refused attempt must not
  // have cost anything.
  EXPECT_EQ(Player().GetItemCount(kUniversalFragment), universal - missing);
}

TEST_F(RaisingHeroes, TheSeventhStarRaisesTheTierThatItsResultNames) {
  Begin("refuse.HeroUpgradeRes = E.HeroUpgrade_Gold_Not_Enough_Error");
  ASSERT_TRUE(Pick(kKestrel) && Push("Next star") && Push("Raise the star"));
  EXPECT_FALSE(LevelUpPanel::Instance()->rootCanvas) << "a refusal closes the panel";
  EXPECT_EQ(BoxText(), "");
  servers.Do("refuse = {}");
  ASSERT_TRUE(Pick(kKestrel) && Push("Next star") && Push("Raise the star"));
  TakePictures("StarResultTier");
  // The result, its description and the server's figure have to agree on tier 2, so a screen that
  // merely counts up by itself would be caught by the last check.
  const LevelUpEffectCanvas& result = *LevelUpEffectMgr::Instance()->rootCanvas.get();
  EXPECT_EQ(result.skillTargetLevelText->text(), "2");
  EXPECT_EQ(result.upgradeSkillTarget->m_Tips->text(), HeroSkill(kKestrel, 1)->m_strDes2);
  EXPECT_EQ(Fielded(kKestrel, "skills[1].level"), 2);

  ASSERT_TRUE(Push("OK") && Push("Skills") && Push("skillInfoUsingList"));
  EXPECT_FALSE(Sees(HeroSkill(kKestrel, 1)->m_strDes)) << "the tips describe the row's tier";
  TakePictures("SkillTips");
}

TEST_F(RaisingHeroes, ASkillIsRaisedUntilTheItemsRunOut) {
  // Leaves 5 of item 104, enough for one raise of the first skill but not for a second. The second
  // skill is set to its highest level, so that row 1 refuses at once.
  Begin("pay({ items = { [104] = item_count(104) - 5 } }) hero_of(1001).skillData.skills[2].proficientLv = 6");
  const int64_t gold = Player().RoleInfo->gold;
  ASSERT_TRUE(Pick(kMira) && Push("Skills"));
  TakePictures("SkillTab");
  const auto& rows = UI_DetailSkillPanel::Instance()->rootCanvas->skillInfoUsingList;
  EXPECT_TRUE(rows[0]->redPoint->IsActive());
  EXPECT_EQ(rows[5]->m_tLockedTip->text(), "Learned at 5 stars");
  ASSERT_TRUE(Push("Raise", 1));
  EXPECT_EQ(HintText(), "This can't be raised any further.");

  ASSERT_TRUE(Push("Raise"));
  TakePictures("SkillLevelUp");
  const SkillLevelUpCanvas& raise = *SkillLevelUpMgr::Instance()->rootCanvas;
  EXPECT_EQ(raise.attrTargetTypeText->text() + raise.attrTarget->text(), "Insight +10%");
  ASSERT_TRUE(Push("Confirm"));
  EXPECT_TRUE(Sees("Insight +10%"));
  world.Run(1);
  TakePictures("SkillResult");
  ASSERT_TRUE(Push("clickArea"));
  // The rows count from 0 and the server's skills from 1: row 0 is skills[1].
  EXPECT_EQ(Fielded(kMira, "skills[1].proficiency"), 2);
  EXPECT_EQ(Player().RoleInfo->gold, gold - 300);
  // Raising a skill also brings friendship, which stood at 650 at the start.
  EXPECT_GT(OwnedHero(kMira)->friendship, 650u);
  EXPECT_FALSE(rows[0]->redPoint->IsActive());
  // Row 2 can still be raised, so the shortage must put out the red point of row 0 alone.
  EXPECT_TRUE(rows[2]->redPoint->IsActive());
  ASSERT_TRUE(Push("Raise"));
  EXPECT_FALSE(Pressable("Confirm"));
}

TEST_F(RaisingHeroes, ARankNeedsItsMaterialsAndAddsLife) {
  // Leaves 9 of the 12 items that Mira's next rank needs, and puts Torben at the highest rank for
  // the end of the test.
  Begin("pay({ items = { [102] = item_count(102) - 9 } }) hero_of(1002).rankLv = 13");
  ASSERT_TRUE(Pick(kMira) && Push("Rank"));
  TakePictures("RankTab");
  EXPECT_FALSE(Pressable("Raise the rank"));
  ASSERT_TRUE(Push("itemList"));
  EXPECT_TRUE(Sees("9/12"));
  Press(Key::Escape);

  Command("give({ items = { [102] = 3 } }):notify()");
  // Leaving the tab and coming back draws it again with the 3 items just received: 9 + 3 = 12.
  ASSERT_TRUE(Push("Hero") && Push("Rank"));
  // The life announced for the next rank is kept as text and must come back unchanged in three
  // places after the raise: the info, the rank tab and the server's figure.
  const std::string promised = RankUpMgr::Instance()->rootCanvas->addAttributeList[0]->text();
  EXPECT_NE(Parts().hpText->text(), promised);
  ASSERT_TRUE(Push("Raise the rank"));
  TakePictures("RankResult");
  EXPECT_FALSE(RankUpResultMgr::Instance()->rootCanvas->targetGreenSpeed->IsActiveAndEnabled());
  ASSERT_TRUE(Push("OK"));
  EXPECT_EQ(Parts().hpText->text(), promised);
  EXPECT_EQ(RankUpMgr::Instance()->rootCanvas->baseAttributeList[0]->text(), promised);
  EXPECT_EQ(std::to_string(Fielded(kMira, "hp")), promised);

  ASSERT_TRUE(Pick(kTorben) && Push("Rank"));
  EXPECT_TRUE(Sees("Highest rank"));
  EXPECT_FALSE(Pressable("upgradeButton"));
}

TEST_F(RaisingHeroes, EquipmentIsPutOnSwappedAndTakenOff) {
  Begin();
  // The bare hero's life. Each later figure is measured from it, so taking the gear off must lead
  // back to exactly this number.
  const int life = Fielded(kMira, "hp");
  ASSERT_TRUE(Pick(kMira) && Push("Gear") && Push("addObject"));
  EXPECT_EQ(UI_EquipmentPopUpPanel::Instance()->equipInfoList.size(), 2u) << "the red coats";
  EXPECT_FALSE(Pressable("None"));
  ASSERT_TRUE(Push("itemList") && Push("Put on"));
  EXPECT_TRUE(Sees("+2 hit points"));
  EXPECT_EQ(Fielded(kMira, "hp"), life + 2);

  ASSERT_TRUE(Push("Change") && Push("itemList"));
  EXPECT_TRUE(Sees("The first blow against its wearer misses."));
  TakePictures("EquipmentChooser");
  Command("refuse.EquipEquipmentRes = 3");
  ASSERT_TRUE(Push("Put on") && Push("m_GoConfirm"));
  Command("refuse = {}");
  ASSERT_TRUE(Push("Put on")) << "the choice is kept";
  TakePictures("EquipmentTab");
  EXPECT_EQ(Fielded(kMira, "hp"), life + 8);

  ASSERT_TRUE(Push("Change") && Push("None") && Push("Take off"));
  EXPECT_FALSE(Pressable("Change"));
  EXPECT_EQ(Fielded(kMira, "hp"), life);
}

TEST_F(RaisingHeroes, OneAwakeningRunsAtATimeAndEndsInTheLobby) {
  Begin();
  const int64_t diamonds = Player().RoleInfo->diamond;
  ASSERT_TRUE(Pick(kMira) && Push("Awaken") && Push("Begin"));
  EXPECT_EQ(HintText(), "The hero must reach rank 10 first.");
  ASSERT_TRUE(Pick(kNyx) && Push("Awaken") && Push("Begin"));
  EXPECT_TRUE(Parts().m_objWakingUp->IsActive());
  // Credits Nyx with three wins, the full number of the task, so that the switch to Torben has
  // something to lose.
  Command("emit('swept', 512, 3)");

  ASSERT_TRUE(Push("nextHeroButton") && Push("nextHeroButton"));
  ASSERT_EQ(Details().heroId, kTorben) << "the arrows skip whoever can't awaken";
  EXPECT_FALSE(Pressable("nextHeroButton"));
  EXPECT_FALSE(Pressable("Complete the task")) << "the wins are another hero's";
  ASSERT_TRUE(Push("Begin"));
  EXPECT_EQ(BoxText(), "Nyx's awakening is under way. Give it up, and begin that of Torben?");
  ASSERT_TRUE(Push("m_GoConfirm"));
  // Going back to Nyx means giving up Torben's task in turn. Hers starts over at 0 of 3, and the
  // wins from before are lost.
  ASSERT_TRUE(Pick(kNyx) && Push("Awaken") && Push("Begin") && Push("m_GoConfirm"));
  EXPECT_TRUE(Sees("(0/3)"));
  TakePictures("AwakeningTask");

  // One clear and two sweeps of level 512 make the three wins.
  Command("clear_level(512, 0) clear_level(511, 0) emit('swept', 512, 2)");
  ASSERT_TRUE(Push("Awaken") && Push("Complete the task"));
  EXPECT_EQ(Player().RoleInfo->diamond, diamonds + 300);
  world.Run(4);
  TakePictures("AwakeningItems");
  ASSERT_TRUE(Push("Make the offering"));
  TakePictures("Awakened");
  EXPECT_TRUE(IsHeroAwakened(kNyx));
  EXPECT_FALSE(Parts().m_objWakingUp->IsActive());
  // Awakening also brings the hero into the lobby, with no button pushed for it. 100531 is again
  // the hero's id, 1005, followed by the skin, 31.
  EXPECT_EQ(Player().sundryInfo->drawingId, 100531u);

  ASSERT_TRUE(Push("Costumes") && Push("Awakened") && Push("Wear"));
  EXPECT_EQ(OwnedHero(kNyx)->currentSkin, 31u);
  TakePictures("AwakenedSkin");
  ASSERT_TRUE(Push("Ordinary"));
  // The awakened skin is worn, so the ordinary one must be on offer again.
  EXPECT_TRUE(Pressable("Wear"));
}

}  // namespace
