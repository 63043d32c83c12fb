// Names and pictures of players: what is proposed, and what nobody may write.
#pragma once

#include "tables/table.h"

struct ProfileIconStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_uiOrder = 0;
  std::string m_strResourceID;
  std::string m_strName;
  uint32_t m_uiType = 0;
  std::string m_strComeFromShow;  // how it is got
};

class ProfileIconStaticDataSingleton : public Table<ProfileIconStaticDataSingleton, &ProfileIconStaticData::m_uiID> {
 public:
  void Load();
};

RowRef<ProfileIconStaticData> ProfileIconRow(uint32_t id);  // null for an unknown id

class RandomNameDataSingleton : public Singleton<RandomNameDataSingleton> {
 public:
  void Load();
  std::string GetName() const;  // any title with any name

  List<std::string> m_ListTitle;
  List<std::string> m_ListName;
};

class DirtyWordStaticDataSingleton : public Singleton<DirtyWordStaticDataSingleton> {
 public:
  void Load();
  bool CheckDirtyWord(std::string_view word) const;              // whether a banned word stands in it
  std::string ConvertDirtyWord(std::string_view strWord) const;  // with a star for each character of one

  List<std::string> m_ListStaticData;  // the longest first
};
