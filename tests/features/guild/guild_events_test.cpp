/*
 * Plays through the guild's wishes and its boss battles against the practice server. Open puts the
 * account into a guild with a given role before login and then walks to a tab. From there the
 * tests press buttons and compare the screens with the guild and item data. Time matters in many
 * of them: wishes are fulfilled while the world runs, and bosses follow one another as days are
 * skipped. Commands typed in the middle of a test alter the server's books or send odd answers.
 */
#include "account/account_data.h"
#include "features/guild/boss/guild_battle_canvas.h"
#include "features/guild/boss/guild_battle_panel.h"
#include "features/guild/boss/guild_battle_preview.h"
#include "features/guild/guild_data.h"
#include "features/guild/guild_mgr.h"
#include "features/guild/wishes/guild_wish_items.h"
#include "features/guild/wishes/guild_wish_panel.h"
#include "features/pve/adventuring.h"
#include "net/protocol/deck.h"
#include "ui/items/item_receive_mgr.h"

namespace {

struct GuildEventsTest : Adventuring {
  // As an elder or as a plain member, with fragments and coins.
  testing::AssertionResult Open(std::string_view tab, int role = 2) {
    // Doubled braces come out as single ones, so only {0} is filled in. Role 2 may open a boss,
    // while role 4 is refused.
    servers.Do(
        Format("local guilds = require('answers.guild.guilds') guilds.join(guilds.all()[1], {0}) "
               "give({{ items = {{ [110] = 40, [6001] = 3, [6002] = 3 }} }})",
               role));
    return Go({"Guild", tab});
  }
  // This and Bosses dereference the open screen, so the matching tab must be showing.
  static GuildWishCanvas& Wishes() { return *OpenScreenOf<GuildWishPanel>(); }
  static GuildBattleCanvas& Bosses() { return *OpenScreenOf<GuildBattlePanel>(); }
  static bool IsWishDotLit() { return GuildMgr::Instance()->rootCanvas->wishRedTipObj->IsActiveSelf(); }
};

TEST_F(GuildEventsTest, AWishIsMadeFulfilledAndRecorded) {
  ASSERT_TRUE(Open("Wishes"));
  EXPECT_TRUE(IsWishDotLit());
  const uint32_t held = Player().GetItemCount(6001);
  // Copied before the donation, because the list is sorted anew afterwards and index 0 then
  // belongs to someone else.
  const uint64_t helped = OwnGuild().supplicationList[0]->roleId;
  ASSERT_TRUE(Push("Donate"));
  ASSERT_TRUE(Confirm());
  EXPECT_EQ(Player().GetItemCount(6001), held - 1);
  EXPECT_NE(OwnGuild().supplicationList[0]->roleId, helped) << "it falls behind those that can still be helped";
  EXPECT_TRUE(Sees("Donated"));

  ASSERT_TRUE(Push("Make a wish"));
  TakePictures("GuildFragments");
  // No fragment is picked before "wish" is pressed, so the first in the list is the one expected
  // to be wished for. Its count is read now because the gifts will raise it.
  const uint32_t wished = Wishes().fragmentDataList[0], before = Player().GetItemCount(wished);
  ASSERT_TRUE(Push("wish"));
  ASSERT_TRUE(Confirm());
  EXPECT_FALSE(IsWishDotLit());
  TakePictures("GuildWishes");
  ASSERT_TRUE(Push("Make a wish"));
  EXPECT_EQ(HintText(), LanguageText("guildnote19"));

  // Gives the other members time to donate. If 4 fragments are needed, the count rises by 4 and
  // the open list shows "4/4".
  world.Run(10);
  const uint32_t needed = GuildData::GetSupplicationFragmentCount(wished);
  EXPECT_EQ(Player().GetItemCount(wished), before + needed);
  EXPECT_TRUE(Sees(Format("{0}/{0}", needed))) << "the open list follows";
  ASSERT_TRUE(Push("←"));
  ASSERT_TRUE(Then({"Guild", "Wishes"}));
  // The gifts are announced once on return, in a single window.
  EXPECT_EQ(UI_ItemReceiveMgr::Instance()->liveCount, 1);
  // The dot now points to unread records; looking at them puts out both this dot and the one on
  // the button.
  EXPECT_TRUE(IsWishDotLit());
  ASSERT_TRUE(Push("Records"));
  EXPECT_FALSE(IsWishDotLit() || Wishes().recordRedTip->IsActiveSelf());
  EXPECT_EQ(Wishes().object()->AllBelow<GuildWishRecordItem>(false).size(), 4u);
  TakePictures("GuildRecords");
  ASSERT_TRUE(Push("Given"));
  // The newest entry under Given is the donation made at the start of this test.
  EXPECT_EQ(Wishes().object()->FirstBelow<GuildWishRecordItem>(false)->player->player().roleId, helped);
  EXPECT_TRUE(AllIsWell());
}

TEST_F(GuildEventsTest, MalformedWishesBreakNothing) {
  ASSERT_TRUE(Open("Wishes"));
  // Neither the member nor the fragment is one the client can look up, and the request lacks most
  // of its fields.
  Command(
      "send('GuildCheckSupplicationsRes', { supplicationList = { { roleId = 9, supplication = { pieceId = 424242 } } } "
      "})");
  EXPECT_TRUE(Sees("Fulfilled"));
  Command("send('GuildDonatePieceRes', { memberRoleId = 9, pieceId = 6003, donateNum = 1 })");
  EXPECT_EQ(OwnGuild().donationRecordList.back()->pieceId, 6003u);
  Command("send('GuildGetAllPieceNotify', {})");
  ASSERT_TRUE(Then({"Records", "Given"}));
  EXPECT_TRUE(Wishes().noRecordTip->IsActive());
  EXPECT_TRUE(AllIsWell());
}

TEST_F(GuildEventsTest, ABossIsOpenedAndARewardTakenOnce) {
  ASSERT_TRUE(Open("Bosses"));
  TakePictures("GuildBosses");
  const uint32_t coins = Player().GetItemCount(110);
  ASSERT_TRUE(Push("Open"));
  TakePictures("GuildBossPrice");
  ASSERT_TRUE(Then({"Pay", "Reward", "›", "‹"}));
  // Opening costs 20 coins and the reward brings 30, so the 40 from Open end up as 50.
  EXPECT_EQ(Player().GetItemCount(110), coins - 20 + 30);
  // Neither can be pressed a second time.
  EXPECT_FALSE(Pressable("Open") || Pressable("Reward"));
  EXPECT_TRUE(Pressable("Challenge", 1));
  EXPECT_EQ(Bosses().boosItemList[2]->progressImageList[0]->fill(), 1);

  ASSERT_TRUE(Push("Preview"));
  EXPECT_TRUE(Sees("The gate stands open")) << "this boss is dead";
  TakePictures("GuildBossPreview");
  ASSERT_TRUE(Push("Rewards"));
  const auto tiers = Bosses().object()->AllBelow<GuildBattleAwardItem>(false);
  ASSERT_EQ(tiers.size(), 4u);
  EXPECT_TRUE(tiers[1]->lightContent->IsActive() && !tiers[0]->lightContent->IsActive());
  EXPECT_EQ(tiers[1]->scoreImageList.size(), 7u);
  TakePictures("GuildBossRewards");
  ASSERT_TRUE(Then({"×", "Guilds", "award"}));
  EXPECT_TRUE(Sees("Large chest"));
  EXPECT_EQ(Bosses().scoreText->text(), "330");
  TakePictures("GuildRankReward");
  ASSERT_TRUE(Push("×"));

  // Switches the state directly, without a tab button. The wishes must then be the first component
  // below the panel root and the battle panel must be closed.
  GuildMgr::Instance()->SwitchMainState(GuildMgr::eState::Wish);
  EXPECT_EQ(GuildMgr::Instance()->rootCanvas->panelRoot->AllBelow<Component>(false).front(), &Wishes());
  EXPECT_FALSE(OpenScreenOf<GuildBattlePanel>());
  EXPECT_TRUE(AllIsWell());
}

TEST_F(GuildEventsTest, AChallengeBarsTodaysHeroesAndWoundsTheBoss) {
  ASSERT_TRUE(Open("Bosses", 4));
  ASSERT_TRUE(Push("Open"));
  EXPECT_EQ(HintText(), LanguageText("ErrorID003"));
  // Read before the fight, since a win takes all the life that is left.
  const int32_t left = GuildBattlePanel::Instance()->GetBossInfo(2)->cur_hp;
  ASSERT_TRUE(Push("Challenge"));
  // The first place is empty because a hero who has fought today may not go in again.
  EXPECT_EQ(Player().Teams[4]->heros[0], 0u);
  TakePictures("GuildBossTeam");
  ASSERT_TRUE(Battle("win"));
  ASSERT_TRUE(Settle());
  EXPECT_EQ(GuildMgr::Instance()->curState, GuildMgr::eState::Battle);
  // The boss had already lost 90, so the total is 90 plus what was left: with 500 left it would be
  // 590.
  EXPECT_EQ(GuildBattlePanel::Instance()->DamageTo(2), 90 + left);
  EXPECT_EQ(GuildBattlePanel::Instance()->usedHeroIdList.size(), 4u);
  ASSERT_TRUE(Push("←"));
  EXPECT_EQ(GuildMgr::Instance()->curState, GuildMgr::eState::Info);
  EXPECT_TRUE(AllIsWell());
}

TEST_F(GuildEventsTest, MembersFindTheNextBossOpenAndTheFirstAgainAfterTheLast) {
  ASSERT_TRUE(Open("Bosses", 4));
  // Each round ends the current boss and skips a day. Boss 3 follows with 1800 life, then 4 with
  // 2100, and after 4 it starts over at 1 with 1200.
  for (const char* open : {"3 1800", "4 2100", "1 1200"}) {
    Command("for _, boss in ipairs(require('answers.guild.guilds').own().bosses) do boss.cur_hp = 0 end");
    Command("for _, own in ipairs(books('guild bosses').damage) do own.is_receive = true end");
    Command("skip 1 day");
    // The newest boss is the last in the server's list, so its length serves as the index.
    EXPECT_EQ(Command("local bosses = require('answers.guild.guilds').own().bosses "
                      "return bosses[#bosses].boss_id .. ' ' .. bosses[#bosses].cur_hp"),
              open);
  }
  // The tab is left and entered again, as the bosses have changed behind the open screen.
  ASSERT_TRUE(Then({"←", "Bosses"}));
  EXPECT_EQ(Bosses().scoreText->text(), "330") << "the season goes on";
  ASSERT_TRUE(Push("Challenge"));
  EXPECT_TRUE(Battle("win"));
}

TEST_F(GuildEventsTest, ANewcomersHeroesHaveFoughtNoBossYet) {
  ASSERT_TRUE(EnterLobby("new"));
  Command("join_guild");
  EXPECT_EQ(Command("#books('guild bosses').used"), "0");
}

TEST_F(GuildEventsTest, BossesCloseBeforeThePeriodEnds) {
  // Half an hour before the year ends a challenge is already refused. An hour later it is 00:30,
  // and the tab doesn't open at all: the wishes stay on screen.
  servers.Do("clock.set('2027-12-31 23:30')");
  ASSERT_TRUE(Open("Bosses"));
  ASSERT_TRUE(Push("Challenge"));
  EXPECT_EQ(HintText(), LanguageText("ErrorID004"));
  ASSERT_TRUE(Then({"←", "Wishes"}));
  Command("skip 1 hour");
  ASSERT_TRUE(Push("Bosses"));
  EXPECT_EQ(HintText(), LanguageText("GuideError001"));
  EXPECT_TRUE(Pressable("Make a wish"));
}

}  // namespace
