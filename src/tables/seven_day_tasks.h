// The tasks of a newcomer's first seven days. The login answer loads them, not the start of the program.
#pragma once

#include "tables/table.h"

struct SevenDayTaskStaticData {
  enum class eSate { Undone, Complete, Finished };  // done and waiting for its claim; claimed

  uint32_t m_uId = 0;
  int32_t m_uDay = 0;  // 1 to 7
  uint32_t m_uOrder = 0;
  uint32_t m_uOpenDay = 0;      // counted from the player's creation
  uint32_t m_uTaskSession = 0;  // the count to reach, for some types the id of the thing to reach
  std::string m_strNote;
  uint32_t m_uType = 0;
  int32_t m_uStatisId = 0;
  int32_t m_uAwardStatisId = 0, m_uAwardIndex = 0;  // the flag that marks it claimed, from 1
  std::string m_strTaskName, m_strTaskNote;         // language ids
  uint32_t m_uJumpId = 0, m_uJumpExtra = 0;
  int32_t m_iJumpUnlockId = 0;
  uint32_t m_uBonusType = 0, m_uBonusId = 0, m_uBonusNum = 0;
};

struct SevenDayTaskConfigData {
  std::string m_strConfigName;  // "LastDays", "BonusItem", "BonusNum"
  uint32_t m_uiValue = 0;
};

class SevenDayTaskStaticDataSingleton : public Table<SevenDayTaskStaticDataSingleton, &SevenDayTaskStaticData::m_uId> {
 public:
  void Load();  // afresh, each time
  const List<RowRef<SevenDayTaskStaticData>>& GetDataList(int32_t iDay) const;
  RowRef<SevenDayTaskConfigData> getConfigData(std::string_view strName) const;

  RowGroups<SevenDayTaskStaticData, int32_t> m_mapStaticDataList;
  Rows<&SevenDayTaskConfigData::m_strConfigName> m_mapConfigData;
  int32_t maxCount = 0;
};
