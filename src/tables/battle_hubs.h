// The entries of the two screens that lead to battles against the computer: the adventure hub and the daily hub.
#pragma once

#include "tables/table.h"

struct SortAdventureInfoData {
  uint32_t m_uiID = 0;
  std::string Note;
  uint32_t Order = 0;
  uint32_t Type = 0;  // the screen that it opens
  uint32_t m_IfShow = 0;
  uint32_t IfOpen = 0;
  uint32_t UnlockSetID = 0;
  std::string PicIcon, PicName, PicBg;
  List<std::string> m_ListVoice, m_ListLockVoice;  // filled by no column
};

class SortAdventureInfoStaticDataSingleton : public Singleton<SortAdventureInfoStaticDataSingleton> {
 public:
  void Load();
  RowRef<SortAdventureInfoData> GetStaticData(uint32_t uiId) const;

  Rows<&SortAdventureInfoData::m_uiID> m_SortAdvInfoStaticData;
};

enum class DailyType { none, gold, wawaji, mowang, silianta, shenyuan, jiban };
// What an entry tells beside its name.
enum class DailyExtraType { showNothing, times, startTime, otherAwards };

struct SortDailyInfoData {
  uint32_t m_uiID = 0;
  std::string PicIcon;
  std::string Note;
  uint32_t Order = 0;
  uint32_t Type = 0;  // a DailyType
  uint32_t m_IfShow = 0;
  uint32_t IfOpen = 0;
  uint32_t ExtraType = 0;  // a DailyExtraType
  uint32_t UnlockSetID = 0;
  std::string PicName, PicTag;
  std::string ExtraGameConfig;                     // the configuration key of what is allowed a day
  std::string ExtraTimeStart, ExtraTimeEnd;        // dates
  List<std::string> m_ListVoice, m_ListLockVoice;  // filled by no column
};

class SortDailyInfoStaticSingleton : public Singleton<SortDailyInfoStaticSingleton> {
 public:
  void Load();
  RowRef<SortDailyInfoData> GetStaticData(uint32_t uiId) const;
  const std::string& GetDailyBGImage() const;

  Rows<&SortDailyInfoData::m_uiID> m_SortAdvInfoStaticData;
  SortDailyInfoData m_DailyBackGroundImage;  // the row with id 0: only its picture counts
};
