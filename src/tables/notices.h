// What the game announces to its players: scrolling notices, web pages, the lobby's banners and adverts.
#pragma once

#include "foundation/lobby_types.h"
#include "tables/table.h"

struct NoticeStaticData {
  uint32_t m_uiID = 0;        // the server's notifications carry it
  uint32_t m_uiPriority = 0;  // of the queue; the lowest comes first
  std::string m_sNote;
  uint32_t m_uiDisplay = 0;
  uint32_t m_uiNoticeTarget = 0;
  std::string m_sNoticeContent;  // a language id; empty: the notification's first argument is the text
};

class NoticeStaticDataSingleton : public Table<NoticeStaticDataSingleton, &NoticeStaticData::m_uiID> {
 public:
  void Load();
};

struct WebInfoData {
  uint32_t m_uiID = 0;
  std::string m_link;
  std::string m_message;
  uint32_t m_itemsetID = 0;
  uint32_t m_profileIconID = 0;
};

class WebInfoStaticDataSingleton : public Table<WebInfoStaticDataSingleton, &WebInfoData::m_uiID> {
 public:
  void Load();
};

struct BannerStaticData {
  uint32_t m_uId = 0;
  ComeOrigin m_ComeOrigin{};  // where a tap leads
  uint32_t m_uiLeftTagID = 0;
  uint32_t m_uiUpTagID = 0;
  uint32_t m_uOrder = 0;
  bool m_bIsOpen = false;
  std::string m_sTextureName;
  std::string m_sStartTime;  // dates, "0" for no limit
  std::string m_sEndTime;
  uint32_t m_uDisplayLv = 0;     // the lowest player's level that sees it
  std::string m_StartClockTime;  // times of day, "0" for no limit
  std::string m_EndClockTime;
  int32_t activityID = 0;  // an activity that must be running, or 0
};

class BannerStaticDataSingleton : public Table<BannerStaticDataSingleton, &BannerStaticData::m_uId> {
 public:
  void Load();
  const List<RowRef<BannerStaticData>>& GetBannerList() const;

  List<RowRef<BannerStaticData>> bsdList;  // in display order
};

struct AdwareItem {
  uint32_t m_uiID = 0;
  std::string name;
  uint32_t order = 0;
  uint32_t displayLv = 0;  // the lowest player's level that sees it
  uint32_t functionId = 0;
  std::string startTime;  // dates, "0" for no limit
  std::string endTime;
  std::string adwareRes;
  int32_t activityID = 0;  // an activity that must be running, or 0
};

class AdwareInfoStaticDataSingleton : public Table<AdwareInfoStaticDataSingleton, &AdwareItem::m_uiID> {
 public:
  void Load();
  List<RowRef<AdwareItem>> SortedList() const;  // in display order
};
