/*
 * Loads the shop's goods, its tabs and the exchange sheets, and answers look-ups on them. Goods
 * are read first, then grouped by sheet, and the tabs follow from a file of their own. Tabs and
 * exchange sheets are optional: each load first checks that its file has text and otherwise
 * returns early. Groups and sorted lists hold pointers to rows, so they are built only after the
 * rows are read.
 */
#include "tables/shop.h"

#include "foundation/debug_output.h"
#include "net/protocol/shop.h"
#include "tables/columns.h"
#include "tables/text_source.h"

ROW(ShopStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strNote, "Note", Strict);
  COLUMN(m_strProductName, "ProductName", Strict | Lang);
  COLUMN(m_strProductNote, "ProductNote", Strict | Lang);
  COLUMN(m_strResourceID, "ResourceID", Strict);
  COLUMN(m_eShopType, "SheetID");
  COLUMN(m_uiPositionID, "PositionID");
  COLUMN(m_uiOpenLimit, "OpenLimit");
  COLUMN(m_uiCurrencyCommon, "CurrencyType", To("CurrencyStaticData"));
  COLUMN(m_uiPrice1, "Price1");
  COLUMN(m_uiCurrencyItem, "ItemID", To("ItemStaticData"));
  COLUMN(m_uiPrice2, "Price2");
  COLUMN(m_uiPurchaseType, "PurchaseType");
  COLUMN(m_uiChestRank, "ChestRank");
  COLUMN(m_uiGetChest, "GetChest");
  COLUMN(m_uiGetDiamond, "GetDiamond");
  COLUMN(m_uiGetGold, "GetGold");
  COLUMN(m_uiGetScroll, "GetScroll");
  COLUMN(m_uiOnSale, "OpenLimit");
  COLUMN(m_ListUniqueIndex, "UniqueIndex", Elements | NoZeros);
  COLUMN(m_ListScrollCount, "ScrollCount", Elements);
  COLUMN(m_uiDailyLimit, "DailyCount");
  COLUMN(m_uiWeeklyLimit, "WeeklyCount");
  COLUMN(m_uiDailyStaticID, "DailyStatisID", Statistic);
  COLUMN(m_uiWeeklyStaticID, "WeeklyStatisID", Statistic);
  COLUMN(m_ePropShopType, "Source");
  COLUMN(m_uiItemSetId, "ItemSetID", To("ItemSetStaticData"));
  COLUMN(m_strStartTime, "StartTime");
  COLUMN(m_strEndTime, "EndTime");
  COLUMN(m_uResultId, "ResultID");
  COLUMN(m_uResultNum, "ResultNum");
  COLUMN(m_Pack, "Pack");
}
ROW(ShopToggleStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_uOrder, "Order");
  COLUMN(m_strName, "Name", Strict | Lang);
  COLUMN(m_bShowTag, "Tag");
  COLUMN(m_eToggleType, "Type");
}
TABLE(ShopStaticDataSingleton, LoadToggleData, GetDataListByType, m_toggleList)

void ShopStaticDataSingleton::Load() {
  ReadTable("ShopInfo", m_mapStaticData, [](ShopStaticData& row, const Cells& cells) {
    constexpr uint32_t profile_icon = 13;
    const char* kind = row.m_eShopType == eShopType::Skin ? "SkinData" : "ItemStaticData";
    // The table that m_uResultId refers to depends on two other columns, so it is picked here for
    // each row and not in the column list. Purchase type 13 is tested first and wins: such a row
    // on the Skin sheet still refers to a profile icon.
    cells.Refer(row.m_uiPurchaseType == profile_icon ? "ProfileIconStaticData" : kind, row.m_uResultId);
    // Only the first number is a statistic's id; the check for an empty list must come before the
    // access to element 0.
    if (!row.m_ListScrollCount.empty()) cells.Refer("StatisticsType", row.m_ListScrollCount[0]);
  });
  // A row with an open limit of 0 is left out of its sheet only; it stays in the table and can be
  // found by its id.
  for (const ShopStaticData& row : m_mapStaticData)
    if (row.m_uiOpenLimit) m_sheetDict[row.m_eShopType].push_back(&row);
  LoadToggleData();
}

void ShopStaticDataSingleton::LoadToggleData() {
  // Without the text m_toggles and m_toggleList stay as they were, and the goods that Load has
  // already grouped remain usable.
  if (!ReadTableText("StaticData/SortShopLeftInfo.json")) {
    DebugOutput::Log("ShopStaticDataSingleton LoadToggleData null == s");
    return;
  }
  ReadTable("SortShopLeftInfo", m_toggles);
  // Replaces the whole list. Tabs with the same order number stay in file order.
  m_toggleList = SortedBy(m_toggles, &ShopToggleStaticData::m_uOrder);
}

const List<RowRef<ShopStaticData>>& ShopStaticDataSingleton::GetDataListByType(eShopType type) const {
  return GroupOf(m_sheetDict, type);
}

ROW(ShopExchangeStaticData) {
  COLUMN(m_iSheetId, "SheetID");
  COLUMN(m_uId, "ID");
  COLUMN(m_strName, "Name", Lang);
  COLUMN(m_uOrder, "Order");
  COLUMN(m_bIsLimitTime, "IsLimitTime");
  COLUMN(m_uTagIndex, "Tag");
  COLUMN(m_uOpenLv, "OpenLV");
  COLUMN(m_ListCostItemId, "CostItemID", Elements | NoZeros | To("ItemStaticData"));
  COLUMN(m_ListCostItemTip, "CostItemTips#", Numbered(1, 5) | UpToZero | Lang);
  MEMBER(m_strStartTime);
  MEMBER(m_strEndTime);
  MEMBER(m_strTimeTip);
  MEMBER(m_ListCommonCurrency);
}
TABLE(ShopExchangeStaticDataSingleton, GetStaticDataList, GetStaticDataBySheetId)

void ShopExchangeStaticDataSingleton::Load() {
  // Without the text the table gets no rows from here, so the list comes out empty and a look-up
  // by sheet gives null.
  if (!ReadTableText("StaticData/SortShopInfo.json")) return;
  ReadTable("SortShopInfo", m_mapStaticData, [](ShopExchangeStaticData& row, const Cells& cells) {
    // The three time texts are read only for rows with a time limit, so their cells don't matter
    // elsewhere. The tip's language id is referred by hand, as it has no column entry that could
    // do it.
    if (row.m_bIsLimitTime) {
      row.m_strStartTime = cells["StartTime"].Text();
      row.m_strEndTime = cells["EndTime"].Text();
      row.m_strTimeTip = cells["TimeTips"].Text();
      cells.Refer("LangStaticData", row.m_strTimeTip);
    }
    // The order of these two lines is the order of the list: with both flags set it holds Diamond,
    // then Gold; with neither it stays empty.
    if (cells["IfShowDiamond"].Flag()) row.m_ListCommonCurrency.push_back(CommmonCurrencyState::Diamond);
    if (cells["IfShowCoin"].Flag()) row.m_ListCommonCurrency.push_back(CommmonCurrencyState::Gold);
  });
}

List<RowRef<ShopExchangeStaticData>> ShopExchangeStaticDataSingleton::GetStaticDataList() const {
  // Sorts anew on each call and returns a list of the caller's own, so keep the result when it is
  // needed repeatedly.
  return SortedBy(m_mapStaticData, &ShopExchangeStaticData::m_uOrder);
}
RowRef<ShopExchangeStaticData> ShopExchangeStaticDataSingleton::GetStaticDataBySheetId(int32_t sheetId) const {
  // The sheet id is this table's key, not m_uId, so this is a hash look-up; an unknown sheet gives
  // null.
  return m_mapStaticData.Find(sheetId);
}
