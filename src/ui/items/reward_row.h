// Lists of rewards, and the row of item cells that shows one. The template has one <item> in a row or grid, named like
// the list; further cells are copies of it.
//
//   ShowRewards(listAwardItem, RewardsOf(*achievement));
//   ShowRewards(m_ListPreviewItem, gains.MergedRewards(), {.names = true});
#pragma once

#include "account/gains.h"
#include "engine/live.h"

class UI_ItemLobbyShowNew;
struct AchievementData;
struct BrawlAwardStaticData;
struct BonusData;
struct DropStaticData;
struct ItemData;

inline constexpr uint32_t kExperienceItem = 96;

using RewardList = List<ReceiveItemData>;
using RewardCells = List<Live<UI_ItemLobbyShowNew>>;

RewardList RewardsOf(const ItemSetStaticData& set);        // its items, then diamonds, gold and dust
RewardList RewardsOf(const AchievementData& achievement);  // its items, then gold, diamonds and dust
RewardList RewardsOf(const DropStaticData& drop);          // diamonds, gold and dust, then its items
RewardList RewardsOf(const BrawlAwardStaticData& award);
RewardList RewardsOf(const List<BonusData>& bonuses);
RewardList RewardsOf(const List<ItemData>& items);
RewardList RewardsOf(const List<uint32_t>& items);  // without counts
// Both are empty for a drop without a row.
RewardList DropItems(uint32_t drop);    // what it may give, with the highest counts
RewardList DropAmounts(uint32_t drop);  // what it always gives: diamonds, gold and experience

struct RewardLook {
  bool counts = true;  // a count of 0 is never shown
  bool names = false;  // for cells that have an m_TextName
};

// Surplus cells are hidden. Cards and head icons are no items, and are left out.
void ShowRewards(RewardCells& cells, const RewardList& rewards, RewardLook look = {});
