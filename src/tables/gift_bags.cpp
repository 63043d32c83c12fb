/*
 * Loads the gift bags that are sold and the bags of choice, and sorts both for lookup. A sold
 * bag's goods and conditions are spread over numbered columns, which Load gathers into lists; it
 * then files the bag as free, pushed or time-limited. GetDailyGiftData picks among the free ones
 * by the present time. The entries of the bags of choice are stored by id, with a second map from
 * group to ids. The lookups depend on Load having run.
 */
#include "tables/gift_bags.h"

#include "engine/text.h"
#include "foundation/time_mgr.h"
#include "tables/columns.h"

namespace {

// The goods type whose id is looked up among the currencies; other types but 0 count as items.
constexpr uint32_t kCurrencyGoods = 1;

}  // namespace

ROW(RechargeGiftbagInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiRechargeID, "RechargeID", To("RechargeStaticData"));
  COLUMN(m_strRechargeName, "GiftName", Lang);
  COLUMN(m_bShowLimit, "ShowLimit");
  COLUMN(m_strStartTime, "StartTime");
  COLUMN(m_strEndTime, "EndTime");
  COLUMN(m_uiLevelLimit, "LevelLimit");
  COLUMN(m_uiRechargeLimit, "RechargeLimit");
  COLUMN(m_uiDailyLimit, "DailyLimit", Optional);
  COLUMN(m_uiWeeklyLimit, "WeeklyLimit");
  COLUMN(m_uiLabel, "Label");
  COLUMN(m_uiStatisID, "StatisID", Statistic);
  COLUMN(m_uiDailyStaticID, "DailyStatisID", Optional | Statistic);
  COLUMN(m_uiWeeklyStaticID, "WeeklyStatisID", Statistic);
  COLUMN(m_uiResourceID, "ResourceID");
  COLUMN(m_uiNote, "Note");
  COLUMN(m_uiPriceShow, "PriceShow");
  COLUMN(m_fDiscount, "Discount");
  COLUMN(m_bIsShow, "IfShow");
  COLUMN(m_bIsTimeLimit, "IsTimeLimit");
  COLUMN(m_bIsPush, "IfPush");
  COLUMN(m_bIsFree, "IsFree");
  // From here on the values come from the callback in Load or, for the last two, from methods.
  MEMBER(goodsDataList);
  MEMBER(m_uShowOrdr);
  MEMBER(m_ListRequestTicket);
  MEMBER(m_ListRequestDiamond);
  MEMBER(m_ListRequestRecharge);
  MEMBER(m_ListRequestLv);
  MEMBER(m_ListRequestLogOn);
  MEMBER(DtStartTime);
  MEMBER(DtEndTime);
}
MEMBERS(RechargeGiftbagGoodsStaticData, void, m_uiGoodsType, m_uiGoodsID, m_uiGoodsNum)
TABLE(RechargeGiftbagInfoStaticDataSingleton, GetDailyGiftData, m_ListDailyGift, m_ListPushGift, m_ListTimeGift)

DateTime RechargeGiftbagInfoStaticData::DtStartTime() const {
  // The row keeps the time as text, and it is converted on each call.
  return TimeMgr::Instance()->ConvertStringTime(m_strStartTime);
}
DateTime RechargeGiftbagInfoStaticData::DtEndTime() const {
  return TimeMgr::Instance()->ConvertStringTime(m_strEndTime);
}

void RechargeGiftbagInfoStaticDataSingleton::Load() {
  ReadTable("RechargeGiftbagInfo", m_mapStaticData, [](RechargeGiftbagInfoStaticData& row, const Cells& cells) {
    for (int n = 1; n <= 5; ++n) {
      uint32_t type = cells[NumberedName("GoodsType#", n)].Unsigned();
      uint32_t id = cells[NumberedName("GoodsID#", n)].Unsigned();
      // A slot without type or id is skipped, so the list has no gaps: with slots 1 and 3 filled
      // it holds two entries, and its index is not the slot's number.
      if (type == 0 || id == 0) continue;
      cells.Refer(type == kCurrencyGoods ? "CurrencyStaticData" : "ItemStaticData", id);
      row.goodsDataList.push_back({type, id, cells[NumberedName("GoodsNum#", n)].Unsigned()});
    }
    // Other bags keep the order 0 and empty condition lists, and their ShowID and Request cells
    // aren't read.
    if (!row.m_bIsPush && !row.m_bIsTimeLimit) return;
    row.m_uShowOrdr = cells["ShowID"].Unsigned();
    // The position here decides which Request column fills which list: 1 diamonds, 2 recharge, 3
    // level, 4 sign-ins, 5 tickets. Request#3 thus goes to requests[2], the level. Changing the
    // order would swap conditions without an error.
    List<uint32_t>* const requests[] = {&row.m_ListRequestDiamond, &row.m_ListRequestRecharge, &row.m_ListRequestLv,
                                        &row.m_ListRequestLogOn, &row.m_ListRequestTicket};
    for (int n = 1; n <= 5; ++n)
      for (uint32_t number : cells[NumberedName("Request#", n)].Integers(Keep::Elements))
        requests[n - 1]->push_back(number);
  });
  // Free bags are left out even if they carry another flag, and a bag with both flags counts as
  // pushed. That keeps the three lists disjoint.
  for (RowRef<RechargeGiftbagInfoStaticData> row :
       SortedBy(m_mapStaticData, &RechargeGiftbagInfoStaticData::m_uShowOrdr))
    if (!row->m_bIsFree && (row->m_bIsPush || row->m_bIsTimeLimit))
      (row->m_bIsPush ? m_ListPushGift : m_ListTimeGift).push_back(row);
  // This walks the table itself, not the sorted rows, because show order isn't read for each free
  // bag.
  for (const RechargeGiftbagInfoStaticData& row : m_mapStaticData)
    if (row.m_bIsFree) m_ListDailyGift.push_back(&row);
}

// The first bag whose window holds the present time wins, so order decides where windows overlap.
// With three free bags and none current, the third is returned; with no free bags, null.
RowRef<RechargeGiftbagInfoStaticData> RechargeGiftbagInfoStaticDataSingleton::GetDailyGiftData() const {
  for (RowRef<RechargeGiftbagInfoStaticData> row : m_ListDailyGift)
    if (TimeMgr::Instance()->CheckInTime(row->DtStartTime(), row->DtEndTime())) return row;
  return m_ListDailyGift.empty() ? nullptr : m_ListDailyGift.back();
}

ROW(GiftBagInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_eType, "Type");
  COLUMN(m_uiResultID, "ResultID");
  COLUMN(m_uiNum, "Num");
  COLUMN(m_uiRate, "Rate");
  MEMBER(m_uiGroup);
}
TABLE(GiftBagInfoStaticDataSingleton, GetStaticData, GetGiftBagIDListByGroupID, m_mapIDStaticData)

void GiftBagInfoStaticDataSingleton::Load() {
  using GiftBagType = GiftBagInfoStaticData::GiftBagType;
  ReadTable("GiftbagInfo", m_mapIDStaticData, [](GiftBagInfoStaticData& row, const Cells& cells) {
    // The group is read from the cell's text, so that text that is no number fails here with its
    // own message.
    auto group = ReadNumber<uint32_t>(cells["Group"].StrictText());
    if (!group) cells["Group"].Fail("is no whole number");
    row.m_uiGroup = *group;
    // What ResultID means depends on the type. Gold, dust and stamina have no row to refer to, so
    // nothing is declared for them.
    if (row.m_eType == GiftBagType::Hero) cells.Refer("HeroStaticData", row.m_uiResultID);
    if (row.m_eType == GiftBagType::Scroll) cells.Refer("ScrollStaticData", row.m_uiResultID);
    if (row.m_eType == GiftBagType::HeroFragment || row.m_eType == GiftBagType::Item)
      cells.Refer("ItemStaticData", row.m_uiResultID);
  });
  // The groups hold ids, not rows; pass each id to GetStaticData to get its entry.
  for (const GiftBagInfoStaticData& row : m_mapIDStaticData) m_mapGroupList[row.m_uiGroup].push_back(row.m_uiID);
}
RowRef<GiftBagInfoStaticData> GiftBagInfoStaticDataSingleton::GetStaticData(uint32_t ID) const {
  return m_mapIDStaticData.Find(ID);
}
const List<uint32_t>& GiftBagInfoStaticDataSingleton::GetGiftBagIDListByGroupID(uint32_t GroupID) const {
  return GroupOf(m_mapGroupList, GroupID);
}
