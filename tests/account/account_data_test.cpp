/*
 * Feeds hand-made protocol records to the account data and checks what it keeps of them: item and
 * card counts, award flags, mail counters, teams, decks and level records. The fixture makes a
 * world with a clock and a time manager, then a renewed account with an empty role record, and the
 * tests reach that account through `player`. Small builders turn a few numbers into the records a
 * server would send. Changes go in through the operate and update methods and are read back
 * through getters, public fields or a listener.
 */
#include "account/account_data.h"
#include "net/protocol/statistics.h"

#include <gtest/gtest.h>

#include "account/changes.h"
#include "engine/preferences.h"
#include "engine/world.h"
#include "foundation/time_mgr.h"
#include "net/protocol/deck.h"
#include "net/protocol/login.h"
#include "net/protocol/match.h"
#include "tables/items.h"
#include "tables/scrolls.h"
#include "tables/table_texts.h"

namespace {

struct AccountDataTest : testing::Test {
  AccountDataTest() {
    world.clock.time = 1;
    managers->Add<TimeMgr>();
    // An empty role record makes money start at zero, which is why spending 10 gold further down
    // reads as -10.
    player->RoleInfo = New<Protocol::DBRoleInfo>();
  }
  // The operation carries one row. `scroll` decides whether `id` means an item or a scroll card,
  // since both kinds travel in the same message.
  Ref<Protocol::OperateItem> Items(Protocol::OperateType type, uint32_t id, uint32_t count, bool scroll = false) {
    auto op = New<Protocol::OperateItem>();
    op->opType = type;
    op->isScroll = scroll;
    auto row = New<Protocol::DBItemInfo>();
    row->itemId = id;
    row->itemNum = count;
    op->items.push_back(row);
    return op;
  }
  Ref<Protocol::DBStatistics> Statistic(uint32_t type, int32_t value) {
    auto statistic = New<Protocol::DBStatistics>();
    statistic->type = type;
    statistic->value = value;
    return statistic;
  }
  Ref<Protocol::DBMailInfo> Mail(uint64_t id, uint32_t type, uint64_t time) {
    auto mail = New<Protocol::DBMailInfo>();
    mail->mailId = id;
    mail->mailType = type;
    mail->createTime = time;
    return mail;
  }

  // The order of these members matters: they are initialised from top to bottom, so the world
  // stands before the managers object and the account are made, and it is destroyed after them.
  World world;
  Object* managers = Object::Make("managers");
  AccountData* player = &AccountData::Renew();
};

TEST_F(AccountDataTest, ANewLoginStartsFromNothing) {
  player->isFirstLogin = false;
  player->account = 7;
  // Renew also changes what Instance returns, so the checks read through `fresh` and no longer
  // through the fixture's pointer.
  AccountData& fresh = AccountData::Renew();
  EXPECT_EQ(AccountData::Instance(), &fresh);
  EXPECT_TRUE(fresh.isFirstLogin);
  EXPECT_EQ(fresh.account, 0u);
}

TEST_F(AccountDataTest, ItemsComeAndGoWithinTheirLimits) {
  ItemStaticDataSingleton::CreateInstance()->Load();
  using enum Protocol::OperateType;
  std::string told;
  // The listener is told the amount held after the change, not the difference.
  auto listener = AccountChanged().amount.Add([&](CommonCurrencyType, uint32_t id, int64_t amount) {
    told += std::to_string(id) + "=" + std::to_string(amount) + " ";
  });
  player->ItemOperate(Items(Create, 101, 3));
  // 3 + 100000 would be 100003, but a stack stops at 99999. The second gain also joins the
  // existing entry, so the list keeps one element.
  player->ItemOperate(Items(Create, 101, 100000));
  EXPECT_EQ(player->GetItemCount(101), 99999u);
  EXPECT_EQ(player->items.size(), 1u);
  // Taking more than is held ends at zero and removes the entry. Taking item 102, which was never
  // held, is harmless but still tells the listener an amount of 0.
  player->ItemOperate(Items(Delete, 101, 100000));
  player->ItemOperate(Items(Delete, 102, 1));
  EXPECT_FALSE(player->GetItem(101));
  EXPECT_TRUE(player->items.empty());
  EXPECT_EQ(told, "101=3 101=99999 101=0 102=0 ");
  // The listener refers to the local string `told`, so it must be taken out before that string
  // goes.
  AccountChanged().amount.Remove(listener);

  // An item that isn't held is never enough, even when the amount asked for is 0.
  EXPECT_FALSE(player->CheckEnoughItem(101, 0));
  // The last argument false means spending. Id 30 stands for gold among the items, and the count
  // is signed, so a debt stays visible.
  player->ResOperate(Protocol::Type_Gold, 10, false);
  EXPECT_EQ(player->GetItemIncludeMoneyCount(30), -10);
}

TEST_F(AccountDataTest, ScrollCardsGainedAreNewUntilLookedAt) {
  ScrollStaticDataSingleton::CreateInstance()->Load();
  using enum Protocol::OperateType;
  player->ItemOperate(Items(Create, 3001, 2, true));
  player->ItemOperate(Items(Create, 3001, 1, true));
  EXPECT_EQ(player->GetScrollCount(3001), 3u);
  // After two gains, a single removal doesn't yet clear the mark.
  player->RemoveScrollNew(3001);
  EXPECT_TRUE(player->ScrollIsNew(3001));
  player->ItemOperate(Items(Delete, 3001, 5, true));
  EXPECT_FALSE(player->IsExistScroll(3001));
}

TEST_F(AccountDataTest, StatisticsOnlyAddFlagsAndZeroClearsThem) {
  // The types 175 and 176 share one flag set: the value 2 of type 176 gives flag 1, and the value
  // 1 of type 175 gives flag 32, so 175 holds the upper half.
  player->InitDBStatisticsInfo({Statistic(Protocol::DailyPvpAward, 0b0101), Statistic(175, 1), Statistic(176, 2),
                                Statistic(Protocol::Daily_Stamina_Award_Info, 1)});
  // An update is merged into the flags by "or": 0b0101 and 0b0010 give 0b0111, so the flags 0, 1
  // and 2 are set. A value of 0 is the exception and clears the set.
  player->UpdateDBStatisticsInfo(Statistic(Protocol::DailyPvpAward, 0b0010));
  for (size_t flag : {0, 1, 2}) EXPECT_TRUE(player->PvpDailyGetInfo->Get(flag)) << flag;
  player->UpdateDBStatisticsInfo(Statistic(Protocol::DailyPvpAward, 0));
  EXPECT_FALSE(player->PvpDailyGetInfo->Get(0));
  EXPECT_TRUE(player->AchieveGainInfo->Get(1));
  EXPECT_TRUE(player->AchieveGainInfo->Get(32));
  // One statistic feeds two flag sets; bit 1 of the value 2 shows up in both.
  player->UpdateDBStatisticsInfo(Statistic(Protocol::Daily_Stamina_Award_Info, 2));
  EXPECT_TRUE(player->StaminaGetInfo->Get(1));
  EXPECT_TRUE(player->FreeStaminaGetInfo->Get(1));
  EXPECT_TRUE(player->GetDailyDayTaskAwardInfo(5)->Get(31)) << "unknown awards count as taken";
  // Updates replace the record of their type, so the four types from the start remain four
  // entries.
  EXPECT_EQ(player->statistics.size(), 4u);
}

TEST_F(AccountDataTest, MailCountersFollowReadingAndTaking) {
  // The newest mail comes first: the creation times 30, 20 and 10 put the mails in the order 2, 3,
  // 1. Types 1 and 2 count as system mail, type 50 as season mail.
  player->UpdateMails({Mail(1, 1, 10), Mail(2, 2, 30), Mail(3, 50, 20)});
  EXPECT_EQ(player->mails[0]->mailId, 2u);
  EXPECT_EQ(player->systemItemMailCount, 2);
  EXPECT_EQ(player->seasonItemMailCount, 1);
  player->SetMailIsRead(*player->mails[2], true);
  // Reading the same mail again must not lower the counter a second time; it goes from 2 to 1 and
  // stays there.
  player->SetMailIsRead(*player->mails[2], true);
  EXPECT_EQ(player->systemItemMailCount, 1);
  EXPECT_EQ(Preferences().GetInt("0  1"), 1);
  player->SetMailIsGet(1);
  EXPECT_EQ(player->systemItemMailCount, 0);
  // Mail 99 doesn't exist and is passed over. With 1 and 2 gone, mail 3 is left.
  player->RemoveMutiMail({1, 2, 99});
  EXPECT_FALSE(player->GetMaillIsRead(1));
  EXPECT_EQ(player->seasonItemMailCount, 0);
  EXPECT_EQ(player->mails.size(), 1u);
}

TEST_F(AccountDataTest, TeamsAndDecksAreFoundByPlaceAndById) {
  auto team = New<Protocol::DBTeamInfo>();
  player->AddTeam(team);
  // There is one team, at place 0. An update for place 1 doesn't extend the list, and places
  // outside it give null.
  player->UpdataTeam(New<Protocol::DBTeamInfo>(), 1);
  EXPECT_EQ(player->GetTeamInfo(0), team);
  EXPECT_FALSE(player->GetTeamInfo(1));
  EXPECT_FALSE(player->GetTeamInfo(-1));

  Protocol::OperateScrollSetRes op;
  op.opType = Protocol::OperateType::Create;
  op.scrollSet = New<Protocol::DBScrollSetInfo>();
  op.scrollSet->id = 5;
  player->ScrollSetOperate(op);
  EXPECT_TRUE(player->GetScrollSetInfo(5));
  op.opType = Protocol::OperateType::Delete;
  // Deck 5 lies at the first place, yet a Delete that names 0 leaves it there. It goes when
  // DeleteScrollSet is given its id.
  op.scrollSetIndex = 0;
  player->ScrollSetOperate(op);
  EXPECT_TRUE(player->GetScrollSetInfo(5));
  player->DeleteScrollSet(5);
  EXPECT_FALSE(player->GetScrollSetInfo(5));
}

TEST_F(AccountDataTest, LevelRecordsAreKeptByLevel) {
  // For a level without a record the getter hands out a blank one that isn't stored, so the 3
  // written here is lost. A record has to come in through UpdateLevelBattleInfo to last.
  player->GetLevelBattleInfo(101)->battleCount = 3;
  EXPECT_EQ(player->GetLevelBattleInfo(101)->battleCount, 0u);
  auto info = New<Protocol::LevelBattleInfo>();
  info->levelId = 101;
  info->battleCount = 2;
  player->UpdateLevelBattleInfo(info);
  EXPECT_EQ(player->GetLevelBattleInfo(101)->battleCount, 2u);
}

}  // namespace
