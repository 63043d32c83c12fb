/*
 * Drives the pet and talent screens through their buttons and compares what they show with the
 * account's data. A test first shapes the account with server commands and then logs in, so the
 * client receives the altered state in the usual way. Several tests also send answers the client
 * never asked for. Many end with MatchesFreshLogin and an empty Complaints, so a wrong value in
 * the client counts as a failure even where no check names it.
 */
#include "account/account_data.h"
#include "battle/results/ending.h"
#include "features/growth/role/pet_canvas.h"
#include "features/growth/role/pet_rules.h"
#include "features/growth/role/role_canvas.h"
#include "features/growth/role/role_mgr.h"
#include "features/growth/role/talent_canvas.h"
#include "features/growth/role/talent_mgr.h"
#include "features/shared/prepare_fight.h"
#include "net/protocol/match.h"
#include "playing.h"

namespace {

struct Pets : Playing {
  // The preparation has to run before the login, which is what brings the account to the client. A
  // fatal assertion in here returns from Open alone, so callers wrap it in ASSERT_NO_FATAL_FAILURE
  // to stop as well.
  void Open(const std::string& preparation = "") {
    servers.Do(preparation);
    ASSERT_TRUE(EnterLobby());
    ASSERT_TRUE(Push("Pets"));
  }
  // Dereferences the instance unchecked, so it may be called only while the role screen is open.
  static CanvasRole& Role() { return *CanvasRole::Instance(); }
};

TEST_F(Pets, AnotherBecomesTheDefaultAndRisesThroughBothKindsOfStep) {
  ASSERT_NO_FATAL_FAILURE(Open());
  TakePictures("Role");
  ASSERT_TRUE(Push("Moss"));
  EXPECT_TRUE(Sees("Joins you once the third chapter is over."));
  EXPECT_FALSE(Pressable("Skills") || Pressable("Take along") || Role().redPoint->IsActive());
  TakePictures("RoleLocked");

  ASSERT_TRUE(Push("Brine"));
  ASSERT_TRUE(Push("Take along"));
  EXPECT_EQ(HintText(), "This companion now goes with you.");
  EXPECT_EQ(DefaultPet(), 2u);
  ASSERT_TRUE(Push("Skills"));
  // The leading space matters: without it the text would also match "30% chance", which is
  // legitimate.
  EXPECT_FALSE(Sees(" 0% chance")) << "also for the skills to come";
  TakePictures("Pet");
  ASSERT_TRUE(Push("Level up"));
  EXPECT_TRUE(Sees("has a 30% chance to draw"));
  TakePictures("PetStep");
  ASSERT_TRUE(Push("Raise"));
  TakePictures("PetResult");
  ASSERT_TRUE(Push("OK"));
  ASSERT_TRUE(Push("Unlock a skill"));
  EXPECT_TRUE(Sees("Your pet learns a new skill."));
  ASSERT_TRUE(Push("Unlock"));
  EXPECT_EQ(CanvasPet::Instance()->CurSkill->skillName->text(), "Splash");
  ASSERT_TRUE(Push("OK"));
  ASSERT_TRUE(Push("btnBack"));
  EXPECT_TRUE(Sees("Good 0"));
  EXPECT_EQ(OwnedPet(2)->level, 5u);
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

// The refusal is set up on the server before login, and the 7 comes back in the hint. Once it is
// cleared, the same button must work without the screen being reopened.
TEST_F(Pets, ARefusalChangesNothingAndTheNextPressSendsAgain) {
  ASSERT_NO_FATAL_FAILURE(Open("refuse.UpgradePetRes = 7"));
  // The failed answer names pet 2, so a client that ignored errorCode would switch its default
  // from 1 to 2.
  Command("send('OperateDefaultPetRes', { errorCode = 1, petId = 2 })");
  EXPECT_EQ(DefaultPet(), 1u);
  ASSERT_TRUE(Push("Skills") && Push("Level up") && Push("Raise"));
  EXPECT_EQ(HintText(), "upgrade_pet_res Error 7");
  Command("refuse = {}");
  ASSERT_TRUE(Push("Raise"));
  EXPECT_EQ(OwnedPet(1)->level, 2u);

  // Answers name their pet, whichever is shown.
  Command("send('UpgradePetRes', { petId = 2, newLevel = 9 })");
  Command("send('UpgradeActorTalentRes', { actorId = 2, talentId = 3, newTalentLevel = 1 })");
  // Pet 1 is the one on screen and keeps level 2, which shows that the level 9 went by petId.
  EXPECT_EQ(OwnedPet(1)->level, 2u);
  EXPECT_EQ(OwnedPet(2)->level, 9u);
  EXPECT_EQ(TalentLevel(2, 3), 1u);
}

TEST_F(Pets, TheLowestAndTheHighestLevelHaveTheirScreens) {
  ASSERT_NO_FATAL_FAILURE(
      Open("local pets = account.role.fairyInfo.fairyInfos pets[1].level = 16 pets[2].level = 0 "
           "give({ items = { [106] = 50, [107] = 50 } })"));
  EXPECT_TRUE(Sees("Legendary 3"));
  EXPECT_FALSE(Role().redPoint->IsActive());
  ASSERT_TRUE(Push("Skills"));
  EXPECT_TRUE(Sees("Highest level"));
  // The operands run from left to right and stop at the first button that can't be pressed, so
  // each press may rely on the one before it.
  ASSERT_TRUE(Push("btnBack") && Push("Brine") && Push("Skills") && Push("Unlock a skill") && Push("Unlock"));
  EXPECT_EQ(OwnedPet(2)->level, 1u);
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Pets, TalentsAreBoughtLearnedAndRaised) {
  // Pays away exactly as many of item 76 as are held, which leaves none.
  ASSERT_NO_FATAL_FAILURE(Open("pay({ items = { [76] = item_count(76) } })"));
  // Asks the server's battle code for the hero's life. It is read once before the talent is
  // learned, and the last reading must be 2 higher.
  const char* const kLife = "require('battle.fighters').of_hero(hero_of(1001), account).hp";
  const int life = std::stoi(Command(kLife));
  EXPECT_FALSE(Role().talentRedPoint->IsActive());
  ASSERT_TRUE(Push("Talents"));
  EXPECT_TRUE(Sees("Not enough talent points"));
  ASSERT_TRUE(Push("addPoints") && Push("30"));
  // Escape is sent only if something still covers btnLvup; otherwise it would go to the talent
  // screen itself.
  if (!Pressable("btnLvup")) Press(Key::Escape);
  ASSERT_TRUE(Push("Hearth Warmth") && Push("btnLvup") && Push("confirmTalent"));
  EXPECT_TRUE(Sees("Talent learned!"));
  ASSERT_TRUE(Push("OK") && Push("btnLvup"));
  TakePictures("TalentStep");
  ASSERT_TRUE(Push("confirmTalent"));
  EXPECT_TRUE(Sees("Talent raised!"));
  ASSERT_TRUE(Push("OK"));
  EXPECT_EQ(TalentLevel(1, 5), 2u);
  TakePictures("Talent");

  ASSERT_TRUE(Push("Moss"));
  EXPECT_TRUE(Sees("This pet hasn't joined you yet."));
  EXPECT_FALSE(Pressable("btnLvup"));
  ASSERT_TRUE(Push("Brine") && Push("Swift Current"));
  EXPECT_TRUE(Sees("Needs player level 24"));
  ASSERT_TRUE(Push("btnBack"));
  EXPECT_TRUE(Sees("Tom Harrow"));
  EXPECT_TRUE(Role().talentRedPoint->IsActive());
  EXPECT_EQ(std::stoi(Command(kLife)), life + 2);
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

// The canvas is loaded directly, without the lobby's Pets button, so going back has to work
// without that step.
TEST_F(Pets, TheBackButtonClosesAScreenThatAnItemSourceOpened) {
  ASSERT_TRUE(EnterLobby());
  SummonerPanel::Instance()->LoadRoleCanvas1(true);
  ASSERT_TRUE(Push("btnBack"));
  EXPECT_TRUE(CanvasRole::IsNull());
}

TEST_F(Pets, TeamSelectionChoosesAmongTheUnlockedOnes) {
  ASSERT_TRUE(EnterLobby());
  PrepareFight({.level = 511});
  ASSERT_TRUE(Push("Change pet"));
  EXPECT_FALSE(Sees("Moss"));
  TakePictures("SelectRole");
  ASSERT_TRUE(Push("Take along"));
  EXPECT_EQ(DefaultPet(), 2u);
  // The selection is closed and opened again, so the comparison below is made after it has been
  // built a second time.
  Press(Key::Escape);
  ASSERT_TRUE(Push("Change pet"));
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

using PetsAsRewards = Ending;

TEST_F(PetsAsRewards, TheLastLevelOfTheThirdChapterBringsOne) {
  ASSERT_TRUE(Fight("battle 308 7"));
  ASSERT_TRUE(End("win") && Leave());
  EXPECT_TRUE(OwnedPet(3));
  EXPECT_TRUE(MatchesFreshLogin());
}

}  // namespace
