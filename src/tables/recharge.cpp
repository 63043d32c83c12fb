/*
 * Loads the tables of what money buys and of what recharging earns, and answers lookups on them.
 * The ROW blocks bind columns to fields, and a Load that needs more passes ReadTable a callback
 * that fills the remaining fields of a row from its cells. Some Loads then make a second pass over
 * the stored rows to build lists or groups of references, which the getters hand out. Such lists
 * are empty until Load has run, and they point into the table's own storage rather than holding
 * copies.
 */
#include "tables/recharge.h"

#include "engine/text.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "tables/columns.h"
#include "tables/items.h"

namespace {

constexpr uint32_t kDiamondPack = 1;

}  // namespace

ROW(RechargeStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiType, "Type");
  COLUMN(m_strNote, "Note", Strict | Lang);
  COLUMN(m_uiPrice, "Price");
  COLUMN(m_uiGetDiamond, "GetDiamond");
  COLUMN(m_uiLabel, "Label");
  COLUMN(m_uiDoubleBonus, "DoubleBonus");
  COLUMN(m_uiIndex, "Index");
  COLUMN(m_sResourceID, "ResourceID", Strict);
  COLUMN(m_sAppleID, "AppleID");
  COLUMN(m_sApplePrice, "ApplePrice", Strict);
  // Two tables share this row type, and these fields are filled by their Load callbacks. A row of
  // RechargeInfo keeps 0 in m_uiAppstorePrice and an empty m_sGoogleID; a row of CreditInfo keeps
  // the defaults of m_uiGetDiamond2 and m_iTimeLimitIndex.
  MEMBER(m_uiAppstorePrice);
  MEMBER(m_uiGetDiamond2);
  MEMBER(m_iTimeLimitIndex);
  MEMBER(m_sGoogleID);
  MEMBER(GetPrice);
}
TABLE(RechargeStaticDataSingleton, GetRechargeList, GetRechargeName, m_lRechargeStaticList)
TABLE(CreditStaticDataSingleton, GetRechargeList, m_lRechargeStaticList)

uint32_t RechargeStaticData::GetPrice() const { return m_uiPrice; }

void RechargeStaticDataSingleton::Load() {
  ReadTable("RechargeInfo", m_mapStaticData, [](RechargeStaticData& row, const Cells& cells) {
    row.m_uiGetDiamond2 = cells["GetDiamond2"].Unsigned();
    // The column counts from 1 and the field from 0, so 1 becomes flag 0 and 0 becomes -1, which
    // stands for none. It has to be read as signed for that.
    row.m_iTimeLimitIndex = cells["TimeIndex"].Signed() - 1;
  });
  // A separate pass, because the list refers to rows in their final place in m_mapStaticData, not
  // to the row handed to the callback.
  for (const RechargeStaticData& row : m_mapStaticData)
    if (row.m_uiType == kDiamondPack) m_lRechargeStaticList.push_back(&row);
}
const List<RowRef<RechargeStaticData>>& RechargeStaticDataSingleton::GetRechargeList() const {
  return m_lRechargeStaticList;
}
// The note is a language id, turned into text on each call and not at load. An unknown id gives an
// empty string.
std::string RechargeStaticDataSingleton::GetRechargeName(uint32_t uiId) const {
  auto row = m_mapStaticData.Find(uiId);
  return row ? LanguageText(row->m_strNote) : std::string();
}

void CreditStaticDataSingleton::Load() {
  ReadTable("CreditInfo", m_mapStaticData, [](RechargeStaticData& row, const Cells& cells) {
    row.m_uiAppstorePrice = cells["AppstorePrice"].Unsigned();
    row.m_sGoogleID = cells["GoogleID"].Text();
  });
  // No filter by type here, unlike the diamond packs above.
  m_lRechargeStaticList = ListOf(m_mapStaticData);
}
const List<RowRef<RechargeStaticData>>& CreditStaticDataSingleton::GetRechargeList() const {
  return m_lRechargeStaticList;
}

ROW(RechargeRewardInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiGroup, "Group");
  COLUMN(m_uiAwardIndex, "AwardIndex");
  COLUMN(m_uiNeedDiamond, "NeedDiamond");
  COLUMN(m_uiDiamond, "Diamond");
  COLUMN(m_uiGold, "Gold");
  COLUMN(m_uiDust, "Dust");
  MEMBER(m_ListItemInfo);
}
MEMBERS(RechargeRewardItemInfo, void, m_uId, m_uNum)
TABLE(RechargeRewardInfoStaticDataSingleton, GetDataList, GetRechargeRewardCount)

void RechargeRewardInfoStaticDataSingleton::Load() {
  ReadTable("RechargeRewardInfo", m_mapStaticData, [](RechargeRewardInfoStaticData& row, const Cells& cells) {
    // Folds up to ten pairs of columns into one entry for each item, in the order in which the
    // items first appear.
    for (int n = 1; n <= 10; ++n) {
      uint32_t id = cells[NumberedName("Item#", n)].Unsigned();
      // An id of 0 ends the list, so pairs after a gap are not read; a count of 0 skips just its
      // own pair.
      if (id == 0) break;
      uint32_t count = cells[NumberedName("ItemNum#", n)].Unsigned();
      if (count == 0) continue;
      // The ids come from numbered cells and not from a COLUMN with To, so the reference has to be
      // reported by hand.
      cells.Refer("ItemStaticData", id);
      // Repeated items add up: the pairs 5 x 2, 7 x 1, 5 x 3 leave 5 x 5 and 7 x 1.
      auto same = std::ranges::find(row.m_ListItemInfo, id, &RechargeRewardItemInfo::m_uId);
      if (same != row.m_ListItemInfo.end())
        same->m_uNum += count;
      else
        row.m_ListItemInfo.push_back({id, count});
    }
  });
  for (const RechargeRewardInfoStaticData& row : m_mapStaticData) m_mapStaticDataList[row.m_uiGroup].push_back(&row);
}
const List<RowRef<RechargeRewardInfoStaticData>>& RechargeRewardInfoStaticDataSingleton::GetDataList(
    uint32_t group) const {
  return GroupOf(m_mapStaticDataList, group);
}
// Counts the rows of all groups together, not those of one period.
int32_t RechargeRewardInfoStaticDataSingleton::GetRechargeRewardCount() const {
  return int32_t(m_mapStaticData.size());
}

ROW(RechargeRewardTimeInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiGroup, "Group");
  COLUMN(m_dtStartTime, "StartTime");
  COLUMN(m_dtEndTime, "EndTime");
}
TABLE(RechargeRewardTimeInfoStaticDataSingleton, GetCurGroup, GetCurData, m_ListStaticData)

void RechargeRewardTimeInfoStaticDataSingleton::Load() { ReadTable("RechargeRewardTimeInfo", m_ListStaticData); }

uint32_t RechargeRewardTimeInfoStaticDataSingleton::GetCurGroup() const {
  RowRef<RechargeRewardTimeInfoStaticData> row = GetCurData();
  return row ? row->m_uiGroup : 0;
}
RowRef<RechargeRewardTimeInfoStaticData> RechargeRewardTimeInfoStaticDataSingleton::GetCurData() const {
  // Taken once, so that all rows are compared with the same moment.
  DateTime now = TimeMgr::Instance()->GetCurDateTime();
  // Both ends are exclusive: at exactly the start or end time a row doesn't match. Where periods
  // overlap, the first match in the list wins.
  for (const RechargeRewardTimeInfoStaticData& row : m_ListStaticData)
    if (row.m_dtStartTime < now && now < row.m_dtEndTime) return &row;
  return nullptr;
}

ROW(WelfareStaticDate) {
  COLUMN(ReWardLevel, "RewardLevel");
  COLUMN(NeedDiamond, "NeedDiamond");
  COLUMN(Item1Id, "Item1", To("ItemStaticData"));
  COLUMN(Item1Num, "ItemNum1");
  COLUMN(Item2Id, "Item2", To("ItemStaticData"));
  COLUMN(Item2Num, "ItemNum2");
  COLUMN(Item3Id, "Item3", To("ItemStaticData"));
  COLUMN(Item3Num, "ItemNum3");
  COLUMN(Diamond, "Diamond");
  COLUMN(Gold, "Gold");
  COLUMN(Dust, "Dust");
  MEMBER(items);
}
TABLE(RechargeWelfareDataSingleton)

void RechargeWelfareDataSingleton::Load() {
  ReadTable("ChargeRewardInfo", m_mapStaticData, [](WelfareStaticDate& row, const Cells& cells) {
    // Money goes through the same check as items, so a row that names the gold item in a slot and
    // also has a Gold amount fails as a duplicate. Here a repeat is an error, whereas
    // RechargeRewardInfo adds the counts up.
    auto add = [&](uint32_t item, uint32_t count) {
      if (std::ranges::find(row.items, item, &ItemData::item_id) != row.items.end())
        cells.Fail("gives item " + std::to_string(item) + " twice");
      row.items.push_back({item, count});
    };
    // Each slot is tested by itself, so an empty second slot doesn't hide the third. Only the id
    // is tested: an item with a count of 0 is still added.
    if (row.Item1Id) add(row.Item1Id, row.Item1Num);
    if (row.Item2Id) add(row.Item2Id, row.Item2Num);
    if (row.Item3Id) add(row.Item3Id, row.Item3Num);
    if (row.Diamond) add(kDiamondItem, row.Diamond);
    if (row.Dust) add(kDustItem, row.Dust);
    if (row.Gold) add(kGoldItem, row.Gold);
  });
}

ROW(MonthCardData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strName, "Name", Lang);
  COLUMN(m_uiDay, "Day");
  COLUMN(m_uiDiamonds, "Diamonds");
  COLUMN(m_listItems, "Item", Elements | To("ItemStaticData"));
  COLUMN(m_listItemNumbers, "ItemNumber", Elements);
  COLUMN(m_uiType, "type");
  MEMBER(m_eRuleNoteModule);
}
TABLE(MonthCardStaticDataSingleton, GetMonthCardDataByID, m_dicMonthCard)

void MonthCardStaticDataSingleton::Load() {
  ReadTable("MonthCard", m_dicMonthCard, [](MonthCardData& row, const Cells& cells) {
    // Read as text to tell an empty cell, which leaves the enum at its zero value, from one that
    // isn't a number. The dereference below relies on Fail not returning.
    std::string rule = cells["RuleID"].Text();
    if (rule.empty()) return;
    auto number = ReadNumber<int32_t>(rule);
    if (!number) cells["RuleID"].Fail("is no whole number");
    row.m_eRuleNoteModule = eRuleNoteModule(*number);
  });
}
RowRef<MonthCardData> MonthCardStaticDataSingleton::GetMonthCardDataByID(uint32_t pMonthCardID) const {
  // All unknown ids share this one card, so callers needn't test for null. Its m_uiID is 0, which
  // tells it from a card with another id.
  static const MonthCardData blank;
  auto card = m_dicMonthCard.Find(pMonthCardID);
  return card ? card : &blank;
}

ROW(SortShopCardStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiName, "Name");
  COLUMN(m_uiOrder, "Order");
  COLUMN(m_uiItem, "Item", To("RechargeStaticData"));
  COLUMN(m_uiType, "Type");
}
TABLE(SortShopCardStaticDataSingleton, GetSortData, GetSpeData)

void SortShopCardStaticDataSingleton::Load() { ReadTable("SortShopCard", m_mapStaticData); }

// Sorts references into a new list on each call; the table itself keeps its order.
List<RowRef<SortShopCardStaticData>> SortShopCardStaticDataSingleton::GetSortData() const {
  return SortedBy(m_mapStaticData, &SortShopCardStaticData::m_uiOrder);
}
RowRef<SortShopCardStaticData> SortShopCardStaticDataSingleton::GetSpeData(uint32_t type) const {
  // Sorting by id makes the choice independent of storage order: if cards 7 and 3 have the same
  // type, 3 is returned.
  for (RowRef<SortShopCardStaticData> row : SortedBy(m_mapStaticData, &SortShopCardStaticData::m_uiID))
    if (row->m_uiType == type) return row;
  return nullptr;
}
