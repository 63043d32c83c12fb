/*
 * Brings the rewards of various table rows into one form, RewardList, and shows such a list in
 * item cells. Rows with separate currency amounts are gathered through Gains, while plain lists of
 * items are copied entry by entry. ShowRewards takes any of these lists, whichever function made
 * it.
 */
#include "ui/items/reward_row.h"

#include "tables/achievements.h"
#include "tables/items.h"
#include "tables/timed_battles.h"
#include "ui/fill_rows.h"
#include "ui/items/item_cell.h"

RewardList RewardsOf(const ItemSetStaticData& set) {
  Gains list;
  for (const ItemData& item : set.m_lItemDataList) list.Preview(item.item_id, item.item_count);
  list.Preview(kDiamondItem, set.m_uiDiamond).Preview(kGoldItem, set.m_uiGold).Preview(kDustItem, set.m_uiDust);
  return list.Rewards();
}

RewardList RewardsOf(const AchievementData& achievement) { return RewardsOf(achievement.m_ListItemData); }

RewardList RewardsOf(const DropStaticData& drop) {
  Gains list;
  list.Preview(kDiamondItem, drop.m_uiDiamondNum).Preview(kGoldItem, drop.m_uiGoldNum);
  list.Preview(kDustItem, drop.m_uiDustNum);
  for (const DropItemInfo& item : drop.m_ListItemInfo) list.Preview(item.m_uId, item.m_uNum);
  return list.Rewards();
}

RewardList RewardsOf(const BrawlAwardStaticData& award) {
  Gains list;
  list.Preview(kDiamondItem, award.m_uDiamondNum).Preview(kGoldItem, award.m_uGoldNum);
  list.Preview(kDustItem, award.m_uDustNum).Preview(award.m_uItem1Id, award.m_uItem1Num);
  return list.Preview(award.m_uItem2Id, award.m_uItem2Num).Rewards();
}

RewardList RewardsOf(const List<BonusData>& bonuses) {
  Gains list;
  for (const BonusData& bonus : bonuses) list.Preview(bonus.m_uiBouns, bonus.m_uiBounsNum);
  return list.MergedRewards();
}

RewardList RewardsOf(const List<ItemData>& items) {
  RewardList list;
  // An id of 0 marks an unused place and is skipped. Nothing is merged: an id that occurs twice
  // gives two entries.
  for (const ItemData& item : items)
    if (item.item_id != 0) list.emplace_back(item.item_id, item.item_count);
  return list;
}

// The count of 0 stands for "no count", which ShowRewards turns into an empty text.
RewardList RewardsOf(const List<uint32_t>& items) {
  RewardList list;
  for (uint32_t item : items)
    if (item != 0) list.emplace_back(item, 0);
  return list;
}

RewardList DropItems(uint32_t drop) {
  RewardList list;
  if (auto row = DropStaticDataSingleton::Instance()->GetStaticData(drop))
    for (const DropItemInfo& item : row->m_ListItemInfo) list.emplace_back(item.m_uId, item.m_uNum);
  return list;
}

// Differs from RewardsOf for the same row: experience is included, while dust and the items are
// left out.
RewardList DropAmounts(uint32_t drop) {
  auto row = DropStaticDataSingleton::Instance()->GetStaticData(drop);
  if (!row) return {};
  Gains list;
  list.Preview(kDiamondItem, row->m_uiDiamondNum).Preview(kGoldItem, row->m_uiGoldNum);
  return list.Preview(kExperienceItem, row->m_uiExp).Rewards();
}

void ShowRewards(RewardCells& cells, const RewardList& rewards, RewardLook look) {
  // Filtered in a copy, as the caller's list must stay whole, and before the cells are filled, as
  // `i` counts the remaining items. Of an item, a card and another item, two cells are filled, and
  // cell 1 gets the last.
  RewardList items = rewards;
  std::erase_if(items, [](const ReceiveItemData& reward) { return reward.m_bIsProfile || reward.m_bIsScroll; });
  FillCells(cells, items.size(), [&](UI_ItemLobbyShowNew& cell, size_t i) {
    const ReceiveItemData& item = items[i];
    // The table is read only when names are wanted; without a row the name is empty.
    auto row = look.names ? ItemRow(item.m_uId) : nullptr;
    cell.Init(item.m_uId, look.counts && item.m_uCount ? std::to_string(item.m_uCount) : "", row ? row->m_strName : "");
  });
}
