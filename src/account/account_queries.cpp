/*
 * Answers questions about the player's state without changing it. Simple lookups search the lists
 * of records through FirstWith and report a missing record as null, 0 or false, so most callers
 * need no check of their own. The checks for upgrades build on these: they find the hero and its
 * table row, look up the price of the next step, and compare it with what is held.
 * HasTeamEditRedPoint joins three of them into one answer for all heroes.
 */
#include "account/account_data.h"
#include "foundation/debug_output.h"
#include "foundation/time_mgr.h"
#include "net/protocol/deck.h"
#include "net/protocol/garden.h"
#include "net/protocol/match.h"
#include "net/protocol/mode.h"
#include "net/protocol/shop.h"
#include "net/protocol/statistics.h"
#include "tables/hero_growth.h"
#include "tables/heroes.h"
#include "tables/items.h"
#include "tables/scrolls.h"
#include "tables/skills.h"

namespace {

constexpr uint32_t kFirstDeckCard = 144;  // on the button of the first deck
constexpr uint32_t kAllFlags = UINT32_MAX;

// Searches from the front and returns the first match, or null. The key is converted to the
// field's type before the comparison, so an id can be passed whatever integer or enum type the
// field has. The list must not contain null records, since each one is dereferenced.
template <class T, class Field, class Key>
Ref<T> FirstWith(const List<Ref<T>>& list, Field T::*field, Key key) {
  for (const Ref<T>& record : list)
    if ((*record).*field == Field(key)) return record;
  return nullptr;
}

// Whether all items of a price are held.
bool HoldsItems(const AccountData& player, const ItemSetStaticData& price) {
  // True for an empty list, so a price in gold alone passes here. Callers compare the gold
  // themselves.
  return std::ranges::all_of(price.m_lItemDataList, [&](const ItemData& item) {
    return player.GetItemCount(item.item_id) >= item.item_count;
  });
}

}  // namespace

Ref<Protocol::DBStatistics> AccountData::GetDBStatic(uint32_t type) const {
  return FirstWith(statistics, &Protocol::DBStatistics::type, type);
}
// A missing statistic and one with the value 0 look the same here; GetDBStatic tells them apart.
int32_t AccountData::GetDBStaticValue(uint32_t type) const {
  auto held = GetDBStatic(type);
  return held ? held->value : 0;
}
AccountData::Flags AccountData::GetDBStaticValueToBitArray(uint32_t type) const {
  // The cast keeps the bit pattern of a negative value: -1 becomes a number with all 32 bits set.
  // A missing statistic gives 0. The set is made anew on each call, so changing it doesn't change
  // the statistic.
  return New<FlagSet>(uint32_t(GetDBStaticValue(type)));
}
// A type without an entry reads as having all its flags set, the opposite of a missing statistic
// above, which has none.
AccountData::Flags AccountData::GetDailyDayTaskAwardInfo(uint32_t type) const {
  auto* flags = Find(dailyTaskAwardGetInfo, type);
  return flags ? *flags : New<FlagSet>(kAllFlags);
}
AccountData::Flags AccountData::GetSevenDayTaskAwardInfo(uint32_t type) const {
  auto* flags = Find(sevenDayTaskAwardGetInfo, type);
  return flags ? *flags : New<FlagSet>(kAllFlags);
}
int32_t AccountData::newPlayerSummonTimes() const { return GetDBStaticValue(Protocol::LotterySpCount); }
// Whole minutes. The seconds are added before the division so that no part of a minute is lost: 50
// and 80 seconds make 130, which is 2 minutes, while dividing each first would give 1.
int32_t AccountData::GetOnlineTime() const { return (SecondsHere() + initOnlineTime) / 60; }
int32_t AccountData::GetOnlineTimeIncludeTask() const {
  return (SecondsHere() + GetDBStaticValue(Protocol::DailyTask_OnlineTime)) / 60;
}
int32_t AccountData::SecondsHere() const {
  const uint64_t now = TimeMgr::Instance()->GetCurrentServerTime();
  // The subtraction is unsigned, so without the comparison an earlier time would wrap round to a
  // huge number.
  return now > initServerTime ? int32_t(now - initServerTime) : 0;  // the server's clock may be put back
}

Ref<Protocol::DBItemInfo> AccountData::GetItem(uint32_t id) const {
  return FirstWith(Items, &Protocol::DBItemInfo::itemId, id);
}
uint32_t AccountData::GetItemCount(uint32_t id) const {
  auto held = GetItem(id);
  return held ? held->itemNum : 0;
}
int64_t AccountData::GetItemIncludeMoneyCount(uint32_t id) const {
  // The three currencies are amounts in RoleInfo, not records in the bag. The range test relies on
  // their ids being adjacent, with gold the lowest and dust the highest: another id between them
  // would be read as dust.
  if (id < kGoldItem || id > kDustItem) return GetItemCount(id);
  if (!RoleInfo) return 0;
  return id == kGoldItem ? RoleInfo->gold : id == kDiamondItem ? RoleInfo->diamond : RoleInfo->dust;
}
bool AccountData::CheckEnoughItem(uint32_t id, uint32_t count) const {
  auto held = GetItem(id);
  // Asks for a record, so even a count of 0 fails for an item that isn't held.
  return held && held->itemNum >= count;
}
bool AccountData::CheckEnoughItemSet(uint32_t setId) const {
  // An unknown set or a missing RoleInfo ends the chain before its fields are read, and counts as
  // not enough.
  auto set = ItemSetRow(setId);
  return set && RoleInfo && RoleInfo->diamond >= set->m_uiDiamond && RoleInfo->gold >= set->m_uiGold &&
         std::ranges::all_of(set->m_lItemDataList,
                             [this](const ItemData& item) { return CheckEnoughItem(item.item_id, item.item_count); });
}
uint32_t AccountData::GetHeroFragmentCount(uint32_t heroId) const {
  auto hero = HeroRow(heroId);
  return hero ? GetItemCount(hero->m_uiFragmentID) : 0;
}

uint32_t AccountData::GetScrollCount(uint32_t id) const {
  auto held = FirstWith(Scrolls, &Protocol::DBScrollInfo::scrollId, id);
  return held ? held->scrollNum : 0;
}
bool AccountData::IsExistScroll(uint32_t id) const {
  return bool(FirstWith(Scrolls, &Protocol::DBScrollInfo::scrollId, id));
}
bool AccountData::ScrollIsNew(uint32_t id) const {
  return std::ranges::find(scrollNewIndexList, id) != scrollNewIndexList.end();
}
Ref<Protocol::DBScrollSetInfo> AccountData::GetScrollSetInfo(uint32_t id) const {
  return scrollset ? FirstWith(scrollset->scrollsets, &Protocol::DBScrollSetInfo::id, id) : nullptr;
}
// Picks the card that stands for a deck. The first deck always gets the fixed card, whatever it
// contains; another gets its card of highest rarity. The result is null for an index out of range,
// and for a deck in which no card has a table row.
RowRef<ScrollStaticData> AccountData::GetTitleSSD(int32_t index) const {
  auto& table = *ScrollStaticDataSingleton::Instance();
  if (index == 0) return table.GetStaticData(kFirstDeckCard);
  RowRef<ScrollStaticData> best;
  if (!scrollset || index < 0 || size_t(index) >= scrollset->scrollsets.size()) return best;
  for (const auto& card : scrollset->scrollsets[size_t(index)]->scrolls) {
    auto row = table.GetStaticData(card->scrollId);
    // Strictly greater, so the earliest card wins a tie: with rarities 2, 4, 4 the second card is
    // taken.
    if (row && (!best || row->m_uiRarity > best->m_uiRarity)) best = row;
  }
  return best;
}

Ref<Protocol::DBHeroInfo> AccountData::GetHeroInfoByUID(uint32_t id) const {
  return FirstWith(Heros, &Protocol::DBHeroInfo::heroId, id);
}
// The index is compared with the skillIndex of each record; it is not a position in the list.
Ref<Protocol::HeroSkillInfo> AccountData::GetHeroSkillInfoByIndex(const Protocol::DBHeroInfo& hero,
                                                                  uint32_t skillIndex) const {
  return hero.skillData ? FirstWith(hero.skillData->skills, &Protocol::HeroSkillInfo::skillIndex, skillIndex) : nullptr;
}
Ref<Protocol::DBTeamInfo> AccountData::GetTeamInfo(int32_t index) const {
  return index >= 0 && index < GetTeamCount() ? Teams[size_t(index)] : nullptr;
}
int32_t AccountData::GetTeamCount() const { return int32_t(Teams.size()); }

Ref<Protocol::FairyInfo> AccountData::GetFairyInfo(uint32_t petId) const {
  if (!RoleInfo || !RoleInfo->fairyInfo) return nullptr;
  return FirstWith(RoleInfo->fairyInfo->fairyInfos, &Protocol::FairyInfo::fariyId, petId);
}
Ref<Protocol::LevelBattleInfo> AccountData::GetLevelBattleInfo(uint32_t levelId) const {
  Ref<Protocol::LevelBattleInfo> held;
  if (RoleInfo && RoleInfo->dailyBattleInfo)
    held = FirstWith(RoleInfo->dailyBattleInfo->infos, &Protocol::LevelBattleInfo::levelId, levelId);
  // Callers never get null. The blank record isn't stored in RoleInfo, so anything written to it
  // is lost.
  return held ? held : New<Protocol::LevelBattleInfo>();
}
Ref<Protocol::LotteryStInfo> AccountData::GetLotteryStInfo(uint32_t lotteryId) const {
  if (!RoleInfo || !RoleInfo->lotteryStats) return nullptr;
  return FirstWith(RoleInfo->lotteryStats->lotteryStInfos, &Protocol::LotteryStInfo::lotteryId, lotteryId);
}
Ref<Protocol::RankPlayerInfo> AccountData::GetRankPlayerInfo(uint64_t roleId) const {
  return FirstWith(rankPlayers, &Protocol::RankPlayerInfo::roleId, roleId);
}
bool AccountData::GetCommissionFinish() const {
  if (!RoleInfo || !RoleInfo->commissionInfo) return false;
  uint64_t now = TimeMgr::Instance()->GetCurrentServerTime();
  // An end time of 0 never counts as finished. The comparison is strict: an item that ends at 500
  // is finished from 501 on.
  return std::ranges::any_of(RoleInfo->commissionInfo->items,
                             [&](auto& item) { return item->endTime != 0 && now > item->endTime; });
}
bool AccountData::GetIconUnlock(uint32_t iconId) const {
  // The id is a position in the flags, so it is checked against the length before it is read.
  return IconUnlockInfo && iconId < IconUnlockInfo->Length() && IconUnlockInfo->Get(iconId);
}
bool AccountData::GetActorLock(uint32_t petId) const {
  return ActorInfo && petId < ActorInfo->Length() && ActorInfo->Get(petId);
}
// Needs RoleInfo to be set, as does VoiceID; neither tests for it.
DateTime AccountData::createTime() const { return TimeMgr::Instance()->ConvertToDateTime(RoleInfo->createTime); }
std::string AccountData::VoiceID() const {
  return std::to_string(RoleInfo->accountId) + std::to_string(RoleInfo->createTime);
}

bool AccountData::IsHeroCanStarLevelUp(uint32_t heroId) const {
  auto hero = GetHeroInfoByUID(heroId);
  auto row = HeroRow(heroId);
  if (!hero || !row || hero->starLevel >= HeroStaticDataSingleton::Instance()->GetMaxStarLevel()) return false;
  // The table is asked for the level to be reached, and exp is then a number of fragments: a hero
  // at star level 2 needs the exp of level 3, and holding exactly that many is enough.
  auto step = HeroExpStaticDataSingleton::Instance()->GetLevelUpInfo(hero->starLevel + 1, row->m_uiRarity);
  return step && GetHeroFragmentCount(heroId) >= step->exp;
}

bool AccountData::IsHeroWakingUp(uint32_t heroId) const {
  auto hero = GetHeroInfoByUID(heroId);
  if (!hero || !HeroSuperStaticDataSingleton::Instance()->GetStaticData(heroId)) return false;
  auto awakening = uint32_t(GetDBStaticValue(Protocol::HeroAwakenTaskID));
  // A missing statistic reads as 0, so 0 is ruled out before the comparison with the hero's id.
  return awakening != 0 && awakening == heroId && hero->awakenInfo != 0 && hero->awakenInfo != 3;
}

bool AccountData::IsHeroCanRankLevelUp(uint32_t heroId) const {
  auto hero = GetHeroInfoByUID(heroId);
  auto row = HeroRow(heroId);
  uint32_t most = HeroStaticDataSingleton::Instance()->GetMaxRankLevel();
  if (!hero || !row || !RoleInfo || hero->starLevel >= most || hero->rankLv >= most) return false;
  // The price stands with the rank to be reached: a hero at rank 3 pays the set named by level 4.
  // Without such a set the answer is false.
  auto price = ItemSetStaticDataSingleton::Instance()->m_mapStaticData.Find(
      row->GetAttrByLevel(hero->rankLv + 1).m_uiItemSetIndex);
  return price && HoldsItems(*this, *price) && RoleInfo->gold >= price->m_uiGold;
}

bool AccountData::IsHeroCanSkillLevelUp(uint32_t heroId) const {
  using Category = SkillStaticData::eSkillCategory;
  auto hero = GetHeroInfoByUID(heroId);
  auto row = HeroRow(heroId);
  if (!hero || !row || !RoleInfo || !hero->skillData) return false;
  auto& skills = *SkillStaticDataSingleton::Instance();
  // Each skill is judged alone, and one that can't be raised doesn't end the search. True
  // therefore means that at least one can be paid for, not that all can be together.
  for (const auto& entry : hero->skillData->skills) {
    uint32_t id = row->GetSkillIdByIndex(entry->skillIndex), level = entry->proficientLv;
    auto skill = skills.GetStaticData(id);
    if (!skill ||
        (skill->m_eSkillCategory != Category::ActiveSkill && skill->m_eSkillCategory != Category::NormalSkill))
      continue;
    // Entry level - 1 holds the cost of leaving that level, so level 1 reads entry 0. Level 0
    // would wrap below the start of the list, and with 4 entries level 5 would read past its end.
    if (level == 0 || level >= skills.GetMaxSkillLevel() || level > skill->m_LevelupCostList.size()) continue;
    DebugOutput::Log(std::to_string(level) + " " + std::to_string(heroId) + " " + std::to_string(id));
    auto price = ItemSetStaticDataSingleton::Instance()->m_mapStaticData.Find(skill->m_LevelupCostList[level - 1]);
    if (price && RoleInfo->gold >= price->m_uiGold && HoldsItems(*this, *price)) return true;
  }
  return false;
}

bool AccountData::IsHeroCanSummon(uint32_t heroId) const {
  auto row = HeroRow(heroId);
  // A hero already held can't be summoned again, however many fragments there are.
  if (!row || GetHeroInfoByUID(heroId)) return false;
  auto rarity = RarityStaticDataSingleton::Instance()->GetRarityInfo(row->m_uiRarity);
  return rarity && GetHeroFragmentCount(heroId) >= rarity->m_uiPiece;
}

bool AccountData::HasTeamEditRedPoint() const {
  // The checks below read this table, so there is nothing to report until it exists.
  if (HeroStaticDataSingleton::IsNull()) return false;
  return std::ranges::any_of(Heros, [this](auto& hero) {
    uint32_t id = hero->heroId;
    return IsHeroCanStarLevelUp(id) || IsHeroCanRankLevelUp(id) || IsHeroCanSkillLevelUp(id);
  });
}
