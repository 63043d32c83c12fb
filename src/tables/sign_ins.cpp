/*
 * Loads the sign-in tables, one singleton for each, and answers lookups in them. The ROW blocks
 * tie columns to fields, and the Load methods add what a column alone can't express: references
 * that depend on a reward's kind, lists put together from numbered cells, and indexes by group or
 * by name. Those indexes are filled by Load and point to rows of the tables, so lookups need Load
 * to have run. Load should run once, since the groups are appended to and not cleared first.
 */
#include "tables/sign_ins.h"

#include "net/protocol/common.h"
#include "tables/columns.h"
#include "tables/items.h"

namespace {

// Tells the reference check whether the reward is a currency or an item.
void ReferToBonus(const Cells& cells, eSignBonusType type, uint32_t bonus) {
  // A reward of kind None matches neither line, so its id is not referred to any table and may
  // hold anything, 0 included.
  if (type == eSignBonusType::Currency) cells.Refer("CurrencyStaticData", bonus);
  if (type == eSignBonusType::Item) cells.Refer("ItemStaticData", bonus);
}

}  // namespace

ROW(SignStaticData) {
  COLUMN(m_uiDay, "Day");
  COLUMN(m_uiBestType, "Best");
  COLUMN(m_uiBestGold, "Gold");
  COLUMN(m_uiBestDiamond, "Diamond");
  COLUMN(m_uiBestDust, "Dust");
  // The reference is declared for the column as a whole, whatever m_uiBestType says, unlike the
  // rewards that go through ReferToBonus.
  COLUMN(m_uiBestLootItemID, "LootItem", To("ItemStaticData"));
  COLUMN(m_uiBestLootItemNum, "LootNum");
  COLUMN(m_uiExtraType, "ExtraType");
  COLUMN(m_uiExtraGold, "ExtraGold");
  COLUMN(m_uiExtraDiamond, "ExtraDiamond");
  COLUMN(m_uiExtraDust, "ExtraDust");
  COLUMN(m_uiExtraItem, "ExtraItem", To("ItemStaticData"));
  COLUMN(m_uiExtraItemNum, "ExtraItemNum");
  COLUMN(m_uiExtraChest, "ExtraChest");
}
TABLE(SignStaticDataSingleton, ConvertSignData, ConvertExtraSignData, ConvertResData)

ROW(SignBonusStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_uGroup, "Group");
  COLUMN(m_uGroupIndex, "GroupIndex");
  COLUMN(m_eBonusType, "NormalBonusType");
  COLUMN(m_uBonusId, "NormalBonus");
  COLUMN(m_uBonusNum, "NormalBonusNum");
}
TABLE(SignBonusStaticDataSingleton, GetDataList)

ROW(SignGroupStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_uGroup, "Group");
  COLUMN(m_strStartTime, "StartTime");
  COLUMN(m_uLastTime, "LastTime");
}
TABLE(SignGroupStaticDataSingleton, GetDataList)

ROW(SignTotalBonusStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_eBonus3Type, "Bonus3Type");
  COLUMN(m_uBonus3Id, "Bonus3Bonus");
  COLUMN(m_uBonus3Num, "Bonus3BonusNum");
  COLUMN(m_eBonus7Type, "Bonus7Type");
  COLUMN(m_uBonus7Id, "Bonus7Bonus");
  COLUMN(m_uBonus7Num, "Bonus7BonusNum");
}
TABLE(SignTotalBonusStaticDataSingleton)

ROW(SignMonthSaticData) {
  COLUMN(m_iId, "ID");
  COLUMN(m_iGroup, "Group");
}
TABLE(SignMonthStaticDataSingleton)

MEMBERS(SignGroupData, void, m_eBonusType, m_uBonusId, m_uBonusNum)
ROW(SignRegularStaticData) {
  COLUMN(m_iId, "ID");
  // No single column holds this list: Load builds it from the numbered cells of the row.
  MEMBER(m_ListSignGroup);
}
TABLE(SignRegularStaticDataSingleton)

ROW(SignHalfMonthInfoStaticData) {
  COLUMN(m_uiID, "ID");
  // Three parallel lists: the reward numbered 1 is at place 0 in each of them, the one numbered 4
  // at place 3.
  COLUMN(bonsType, "BonusType#", Numbered(1, 4));
  COLUMN(bonsItem, "BonusItem#", Numbered(1, 4));
  COLUMN(bonsNum, "BonusNum#", Numbered(1, 4));
}
TABLE(SignHalfMonthInfoStaticDataSingleton, GetStaticData, staticData)

ROW(SignHalfMonthSetInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(SignConfig, "SignConfig");
  COLUMN(m_value, "Value");
}
// GetStaticData has two overloads, so the name alone would be ambiguous; the signature picks the
// one by id.
TABLE(SignHalfMonthSetInfoStaticDataSingleton, (GetStaticData, RowRef<SignHalfMonthSetInfoStaticData>(uint32_t) const),
      staticData)

void SignStaticDataSingleton::Load() { ReadTable("SignInfo", m_mapStaticData); }

// The kind decides which amount column counts, and the others are ignored: kind 2 with 50 in
// m_uiBestDiamond gives 50 of kDiamondItem, whatever the gold column says. Only kind 4 takes its
// item id from the row. The row must not be null.
ItemData SignStaticDataSingleton::ConvertSignData(RowRef<SignStaticData> ssd) const {
  switch (ssd->m_uiBestType) {
    case 1:
      return {kGoldItem, ssd->m_uiBestGold};
    case 2:
      return {kDiamondItem, ssd->m_uiBestDiamond};
    case 3:
      return {kDustItem, ssd->m_uiBestDust};
    case 4:
      return {ssd->m_uiBestLootItemID, ssd->m_uiBestLootItemNum};
    default:
      return {};
  }
}

// Uses the same numbers for the kinds as ConvertSignData, but reads the Extra columns.
// m_uiExtraChest takes no part in the result.
ItemData SignStaticDataSingleton::ConvertExtraSignData(RowRef<SignStaticData> ssd) const {
  switch (ssd->m_uiExtraType) {
    case 1:
      return {kGoldItem, ssd->m_uiExtraGold};
    case 2:
      return {kDiamondItem, ssd->m_uiExtraDiamond};
    case 3:
      return {kDustItem, ssd->m_uiExtraDust};
    case 4:
      return {ssd->m_uiExtraItem, ssd->m_uiExtraItemNum};
    default:
      return {};
  }
}

ItemData SignStaticDataSingleton::ConvertResData(uint32_t count, int32_t type) const {
  // Here the type is the number of a currency, not one of the kinds 1 to 4 above, and it is cast
  // without a range check.
  return {ItemOfCurrency(Protocol::CurrencyType(type)), count};
}

void SignBonusStaticDataSingleton::Load() {
  ReadTable("SignBonusInfo", m_mapStaticData, [](SignBonusStaticData& row, const Cells& cells) {
    ReferToBonus(cells, row.m_eBonusType, row.m_uBonusId);
  });
  // Sorting the whole table first puts each group in order, because push_back keeps the order of
  // arrival: rows of one group with the indexes 2, 3 and 1 are added as 1, 2, 3.
  for (RowRef<SignBonusStaticData> row : SortedBy(m_mapStaticData, &SignBonusStaticData::m_uGroupIndex))
    m_mapDataList[row->m_uGroup].push_back(row);
}

const List<RowRef<SignBonusStaticData>>& SignBonusStaticDataSingleton::GetDataList(uint32_t groupId) const {
  return GroupOf(m_mapDataList, groupId);
}

void SignGroupStaticDataSingleton::Load() { ReadTable("SignBonusGroup", m_mapStaticData); }

List<RowRef<SignGroupStaticData>> SignGroupStaticDataSingleton::GetDataList() const { return ListOf(m_mapStaticData); }

void SignTotalBonusStaticDataSingleton::Load() {
  ReadTable("SignTotalInfo", m_mapStaticData, [](SignTotalBonusStaticData& row, const Cells& cells) {
    // The two rewards are referred separately, as one may be a currency while the other is an item
    // or nothing.
    ReferToBonus(cells, row.m_eBonus3Type, row.m_uBonus3Id);
    ReferToBonus(cells, row.m_eBonus7Type, row.m_uBonus7Id);
  });
}

void SignMonthStaticDataSingleton::Load() { ReadTable("SignMonthInfo", m_mapStaticData); }

void SignRegularStaticDataSingleton::Load() {
  ReadTable("RegularSignInfo", m_mapStaticData, [](SignRegularStaticData& row, const Cells& cells) {
    for (int i = 1; i <= 4; ++i) {
      SignGroupData bonus{.m_eBonusType = eSignBonusType(cells[NumberedName("BonusType#", i)].Signed())};
      // The item and amount cells are read only for a real reward; otherwise both fields keep
      // their 0.
      if (bonus.m_eBonusType != eSignBonusType::None) {
        bonus.m_uBonusId = cells[NumberedName("BonusItem#", i)].Unsigned();
        bonus.m_uBonusNum = cells[NumberedName("BonusNum#", i)].Unsigned();
        ReferToBonus(cells, bonus.m_eBonusType, bonus.m_uBonusId);
      }
      // Added even when the kind is None, so that a reward's place stays its number less one: a
      // lone third reward is still at place 2.
      row.m_ListSignGroup.push_back(bonus);
    }
  });
}

void SignHalfMonthInfoStaticDataSingleton::Load() {
  ReadTable("SignHalfMonthInfo", staticData, [](SignHalfMonthInfoStaticData& row, const Cells& cells) {
    // bonsItem is read at the places of bonsType, so it must be at least as long.
    for (size_t i = 0; i < row.bonsType.size(); ++i) ReferToBonus(cells, row.bonsType[i], row.bonsItem[i]);
  });
}

RowRef<SignHalfMonthInfoStaticData> SignHalfMonthInfoStaticDataSingleton::GetStaticData(uint32_t uiId) const {
  return staticData.Find(uiId);
}

void SignHalfMonthSetInfoStaticDataSingleton::Load() {
  ReadTable("SignHalfMonthSetInfo", staticData, [this](SignHalfMonthSetInfoStaticData& row, const Cells& cells) {
    ClaimKey(staticDataStr, row.SignConfig, cells);
  });
  // The index holds addresses, so it is filled from the finished table and not from the rows that
  // the callback sees.
  for (const SignHalfMonthSetInfoStaticData& row : staticData) staticDataStr[row.SignConfig] = &row;
}

RowRef<SignHalfMonthSetInfoStaticData> SignHalfMonthSetInfoStaticDataSingleton::GetStaticData(uint32_t uiId) const {
  return staticData.Find(uiId);
}

RowRef<SignHalfMonthSetInfoStaticData> SignHalfMonthSetInfoStaticDataSingleton::GetStaticData(
    const std::string& name) const {
  // Goes through the index by name, whereas the overload by id asks the table itself.
  return RowOf(staticDataStr, name);
}
