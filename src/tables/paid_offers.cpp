/*
 * Loads the tables behind the offers for money and the ranked shop. Most are read row by row into
 * a container; the hero offer of the first purchase keeps a single row instead. The shop is the
 * one table here with a query of its own, which selects rows by time. Limits on purchases and the
 * rank needed are only stored here, not checked.
 */
#include "tables/paid_offers.h"

#include "tables/columns.h"

ROW(FirstBuyHeroInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(HeroID, "HeroID", To("HeroStaticData"));
  COLUMN(ItemSetID, "ItemSetID", To("ItemSetStaticData"));
  COLUMN(Picture, "Picture");
  COLUMN(m_List, "HeroItems", Optional | Elements | To("ItemStaticData"));
}
TABLE(FirstBuyHeroInfoStaticDataSingleton, GetStaticData)

void FirstBuyHeroInfoStaticDataSingleton::Load() {
  // Every row is written into the same object, so the last one in the file is what remains.
  ReadCells("FirstBuyHeroInfo", [this](const Cells& cells) {
    cells.Fill(m_StaticData);
    return true;
  });
}
// Points at the member itself and so is never null; before Load it shows a row of defaults.
RowRef<FirstBuyHeroInfoStaticData> FirstBuyHeroInfoStaticDataSingleton::GetStaticData() const { return &m_StaticData; }

ROW(FirstBuyInfoStaticData) {
  COLUMN(m_uiID, "ID");
  // The # stands for 1 to 3, so RechargeID1 to RechargeID3 fill the list in that order. Empty
  // places stay in it as zeros.
  COLUMN(m_List, "RechargeID#", Numbered(1, 3) | To("RechargeStaticData"));
}
TABLE(FirstBuyInfoStaticDataSingleton)

void FirstBuyInfoStaticDataSingleton::Load() { ReadTable("FirstBuyInfo", m_mapStaticData); }

ROW(FirstBuyListInfoStaticData) {
  // This is the key of the table, not m_uiID: look rows up by the recharge that is bought.
  COLUMN(m_uiRechargeId, "RechargeID", To("RechargeStaticData"));
  COLUMN(m_uiID, "ID");
  COLUMN(m_strNote, "Note", Strict | Lang);
  COLUMN(m_strResourceID, "ResourceID", Strict);
  COLUMN(m_uiGoodsType, "GoodsType");
  COLUMN(m_uiGoodsID, "GoodsID");
  COLUMN(m_uiGoodsNum, "GoodsNum");
}
TABLE(FirstBuyListInfoStaticDataSingleton)

void FirstBuyListInfoStaticDataSingleton::Load() { ReadTable("FirstBuyListInfo", m_mapStaticData); }

ROW(FundItem) {
  COLUMN(m_level, "PlayerLevel");
  COLUMN(m_uiValue, "Diamond");
}
TABLE(FundStaticDataSingleton)

void FundStaticDataSingleton::Load() { ReadTable("FoundationInfo", m_mapStaticData); }

ROW(LevelRechargeBagStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_strNote, "Note");
  COLUMN(m_uActiveLevelId, "ActiveLv");
  COLUMN(m_uLastTime, "LastTime");
  COLUMN(m_strIconResourceId, "ResourceID");
  COLUMN(m_uGiftBagType, "GiftbagType");
  // This list and the next belong together by position: the second recharge gives the second
  // amount. Change them in step.
  COLUMN(m_ListRachargeId, "RechargeID", Elements | To("RechargeStaticData"));
  COLUMN(m_ListBagNum, "GiftbagNum", Elements);
}
TABLE(LevelRechargeBagStaticDataSingleton)

void LevelRechargeBagStaticDataSingleton::Load() { ReadTable("LevelGiftbagInfo", m_mapStaticData); }

ROW(RankShopStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiDayilyStaID, "DaylyStaID", Statistic);
  COLUMN(m_uiDayilyNum, "DaylyNum");
  COLUMN(m_uiStaID, "StaID", Statistic);
  COLUMN(m_uiNum, "Num");
  COLUMN(m_uiRankID, "RankID", To("RankStaticData"));
  COLUMN(m_uiItem, "Item", To("ItemStaticData"));
  COLUMN(m_uiItemNum, "ItemNum");
  COLUMN(m_uiNeedItemType, "NeedItemType");
  COLUMN(m_uiNeedItem, "NeedItem", To("ItemStaticData"));
  COLUMN(m_uiNeedItemNum, "NeedItemNum");
  COLUMN(m_dtStartTime, "StarTime");
  COLUMN(m_dtEndTime, "EndTime");
}
TABLE(RankShopStaticDataSingleton, GetOpenTimeRankShopStaticData)

void RankShopStaticDataSingleton::Load() { ReadTable("RankShop", m_mapStaticData); }

List<RowRef<RankShopStaticData>> RankShopStaticDataSingleton::GetOpenTimeRankShopStaticData(DateTime curTime) const {
  List<RowRef<RankShopStaticData>> open;
  // Both ends are exclusive: a row from 10:00 to 12:00 is missing at exactly 10:00 and at exactly
  // 12:00. The result refers to rows in the table and keeps their order there.
  for (const RankShopStaticData& row : m_mapStaticData)
    if (row.m_dtStartTime < curTime && curTime < row.m_dtEndTime) open.push_back(&row);
  return open;
}
