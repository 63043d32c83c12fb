/*
 * Collects rewards and costs in a Gains, applies them to a player who is logged in to the lobby,
 * and compares both the player's records and the list of rewards. Nothing reaches the player
 * before Apply, while Rewards and MergedRewards can be read without it. Previews go into the list
 * but never to the player. The builders make the item and hero operations that a server's award
 * records contain, and Listed turns a reward list into one line of text.
 */
#include "account/gains.h"

#include "account/account_data.h"
#include "engine/format.h"
#include "net/protocol/activity.h"
#include "net/protocol/shop.h"
#include "player_state.h"
#include "playing.h"
#include "tables/heroes.h"
#include "tables/items.h"

namespace {

struct GainsTest : Playing {
  // A fatal failure in SetUp makes GoogleTest skip the test's body, so no test runs without a
  // player.
  void SetUp() override { ASSERT_TRUE(EnterLobby()); }

  static Ref<Protocol::OperateItem> Items(Protocol::OperateType type, uint32_t id, uint32_t count, bool cards = false) {
    auto change = New<Protocol::OperateItem>();
    change->opType = type;
    change->isScroll = cards;
    auto& item = *change->items.emplace_back(New<Protocol::DBItemInfo>());
    item.itemId = id;
    item.itemNum = count;
    return change;
  }
  static Ref<Protocol::OperateHero> Hero(uint32_t id) {
    auto change = New<Protocol::OperateHero>();
    change->opType = Protocol::Create;
    change->heroInfo.emplace_back(New<Protocol::DBHeroInfo>())->heroId = id;
    return change;
  }
  // Writes each reward as its kind, id, "x" and count, such as "card77002x4 " or "icon5x1 ". Items
  // and currencies have no prefix, and the blank at the end belongs to the expected texts.
  static std::string Listed(const List<ReceiveItemData>& rewards) {
    std::string text;
    for (const ReceiveItemData& reward : rewards)
      text += Format("{0}{1}x{2} ",
                     reward.m_bIsScroll    ? "card"
                     : reward.m_bIsProfile ? "icon"
                                           : "",
                     reward.m_uId, reward.m_uCount);
    return text;
  }

  static constexpr uint32_t kItem = 77001, kCard = 77002, kHero = 77003;  // which the player can't have yet
};

TEST_F(GainsTest, GainsAndCostsAreAppliedOnceAndOnlyGainsAreListed) {
  // Four zero bytes hold 32 flags, none of them set, so icon 5 is still locked before the gains
  // are applied.
  Player().InitIconUnlockInfo(std::string(4, 0));
  // This has to be a copy, because applying the gains changes the role record that it is compared
  // with.
  const Protocol::DBRoleInfo before = *Player().RoleInfo;
  // Dust(0) and Diamond(-5) have no effect: the diamonds fall by the 3 that are paid and nothing
  // else.
  Gains gains = Gains().PayDiamond(3).Gold(10).Dust(0).Diamond(-5).Currency(Protocol::Type_Ticket, 2).Icon(5);
  gains.Add(Items(Protocol::Create, kItem, 4)).Add(Items(Protocol::Delete, kItem, 1)).Gold(5).Stamina(6);
  EXPECT_EQ(Player().RoleInfo->gold, before.gold);
  // The second Apply must change nothing; otherwise the gold would rise by 30 instead of 15.
  gains.Apply().Apply();
  const Protocol::DBRoleInfo& role = *Player().RoleInfo;
  EXPECT_EQ(role.diamond, before.diamond - 3);
  EXPECT_EQ(role.gold, before.gold + 15);
  EXPECT_EQ(role.ticket, before.ticket + 2);
  EXPECT_EQ(role.stamina, before.stamina + 6);
  EXPECT_EQ(Player().GetItemCount(kItem), 3u);
  EXPECT_TRUE(Player().GetIconUnlock(5));
  // The list keeps the order of the calls and leaves out costs, tickets and stamina. The item
  // shows the 4 gained although 3 remain after the deletion.
  EXPECT_EQ(Listed(gains.Rewards()), "30x10 icon5x1 77001x4 30x5 ");
  // Merging adds up equal ids at the place of the first: 30x10 and 30x5 become 30x15.
  EXPECT_EQ(Listed(gains.MergedRewards()), "30x15 icon5x1 77001x4 ");
}

TEST_F(GainsTest, BundlesGiveEverythingButStamina) {
  auto treasure = New<Protocol::TreasureResult>();
  auto award = New<Protocol::BattleAward>();
  // Both bundles point to the same operation, so one item from each makes 77001x2, and two cards
  // from each make 4.
  treasure->addFragment = award->awardItems = Items(Protocol::Create, kItem, 1);
  treasure->addScroll = award->awardScroll = Items(Protocol::Create, kCard, 2, true);
  treasure->addGold = award->gold = 3;
  treasure->addDust = award->addDust = 4;
  treasure->addStamina = award->stamina = award->diamond = 5;
  treasure->addHeros = Hero(kHero);
  // The two bundles bring different heroes, because an award's hero also enters the list of new
  // heroes while a treasure's doesn't.
  award->awardHero = Hero(kHero + 1);
  const uint32_t stamina = Player().RoleInfo->stamina;
  EXPECT_EQ(Listed(Gains().Add(treasure).Add(award).Apply().MergedRewards()), "77001x2 card77002x4 30x6 32x8 31x5 ");
  EXPECT_EQ(Player().GetScrollCount(kCard), 4u);
  EXPECT_TRUE(Player().GetHeroInfoByUID(kHero));
  EXPECT_EQ(Player().localNewHeroList, List<uint32_t>{kHero + 1});
  EXPECT_EQ(Player().RoleInfo->stamina, stamina);
}

TEST_F(GainsTest, ASignAwardGivesOneKindAndAHeroIsListedAsItsFragment) {
  // A hero the player already owns, whose table row names the fragment to be listed.
  const uint32_t hero = Player().Heros[0]->heroId;
  auto award = New<Protocol::SignAward>();
  award->addHeros = Hero(hero);
  award->addItems = Items(Protocol::Create, kItem, 1);
  EXPECT_EQ(Listed(Gains().Add(award).Rewards()), Format("{0}x1 ", HeroRow(hero)->m_uiFragmentID));
  // With dust and gold set, the dust alone is listed, although the hero and the item are still in
  // the award. Before that, the hero came ahead of the item.
  award->addGold = award->addDust = 2;
  EXPECT_EQ(Listed(Gains().Add(award).Rewards()), "32x2 ");
}

TEST_F(GainsTest, PreviewsAndAbsentRecordsChangeNothing) {
  const PlayerState before = ReadPlayerState();
  Gains gains;
  gains.Preview(ItemSetStaticData{.m_uiGold = 1, .m_lItemDataList = {{kItem, 2}}});
  gains.Preview(kDustItem, 3).Preview(kItem, 4);
  // Null records add nothing, and Apply passes over what was previewed.
  gains.Add(Ref<Protocol::BattleAward>()).Add(Ref<Protocol::TreasureResult>()).Add(Ref<Protocol::SignAward>()).Apply();
  EXPECT_EQ(Listed(gains.Rewards()), "30x1 77001x2 32x3 77001x4 ");
  EXPECT_EQ(ChangedSince(before), "");
}

}  // namespace
