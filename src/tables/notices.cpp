/*
 * Loads four independent tables of announcements, each from its own file, with a ROW block that
 * ties columns to fields. Banners are sorted once, while loading, and handed out as a kept list;
 * adverts are sorted anew on each request. Neither list is filtered here by level, dates or
 * activity.
 */
#include "tables/notices.h"

#include "tables/columns.h"

ROW(NoticeStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiPriority, "Priority");
  COLUMN(m_sNote, "Note", Strict);
  COLUMN(m_uiDisplay, "Display");
  COLUMN(m_uiNoticeTarget, "NoticeTarget");
  COLUMN(m_sNoticeContent, "NoticeContent", Strict | Lang);
}
TABLE(NoticeStaticDataSingleton)

void NoticeStaticDataSingleton::Load() { ReadTable("NoticeInfo", m_mapStaticData); }

ROW(WebInfoData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_link, "Link", Strict);
  COLUMN(m_message, "Message", Strict);
  COLUMN(m_itemsetID, "ItemSetID", To("ItemSetStaticData"));
  COLUMN(m_profileIconID, "ProfileIconID", To("ProfileIconStaticData"));
}
TABLE(WebInfoStaticDataSingleton)

void WebInfoStaticDataSingleton::Load() { ReadTable("WebInfo", m_mapStaticData); }

ROW(BannerStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_ComeOrigin, "LinkID");
  COLUMN(m_uiLeftTagID, "LeftTagID");
  COLUMN(m_uiUpTagID, "UpTagID");
  COLUMN(m_uOrder, "Order");
  COLUMN(m_bIsOpen, "IsOpen", TextFlag);
  COLUMN(m_sTextureName, "Texture", Strict);
  // Dates and times of day stay text in this row, because "0" stands for no limit.
  COLUMN(m_sStartTime, "StartTime", Strict);
  COLUMN(m_sEndTime, "EndTime", Strict);
  COLUMN(m_uDisplayLv, "DisplayLv");
  COLUMN(m_StartClockTime, "ShowStartTime");
  COLUMN(m_EndClockTime, "ShowEndTime");
  COLUMN(activityID, "SortActivityID", To("OperationActivityCfg"));
}
TABLE(BannerStaticDataSingleton, GetBannerList, bsdList)

void BannerStaticDataSingleton::Load() {
  ReadTable("BannerInfo", m_mapStaticData);
  // The list refers to rows inside m_mapStaticData, so it can only be built after the table is
  // read, and must be built again if the table is ever refilled.
  bsdList = SortedBy(m_mapStaticData, &BannerStaticData::m_uOrder);
}

// Gives out the singleton's own list, with banners whose m_bIsOpen is false still in it.
const List<RowRef<BannerStaticData>>& BannerStaticDataSingleton::GetBannerList() const { return bsdList; }

ROW(AdwareItem) {
  COLUMN(m_uiID, "ID");
  COLUMN(name, "Name", Strict);
  COLUMN(order, "Order");
  COLUMN(displayLv, "DisplayLv");
  COLUMN(functionId, "FunctionID");
  COLUMN(startTime, "StartTime", Strict);
  COLUMN(endTime, "EndTime", Strict);
  COLUMN(adwareRes, "AdwareRes", Strict);
  COLUMN(activityID, "SortActivityID", To("OperationActivityCfg"));
}
TABLE(AdwareInfoStaticDataSingleton, SortedList)

void AdwareInfoStaticDataSingleton::Load() { ReadTable("AdwareInfo", m_mapStaticData); }

List<RowRef<AdwareItem>> AdwareInfoStaticDataSingleton::SortedList() const {
  // Each call sorts and returns a new list, so keep the result rather than calling this in a loop.
  return SortedBy(m_mapStaticData, &AdwareItem::order);
}
