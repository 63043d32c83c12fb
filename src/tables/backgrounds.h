// Pictures behind the lobby, and what the loading screens show.
#pragma once

#include "tables/table.h"

struct BackgroundStaticData {
  uint32_t m_uId = 0;
  std::string m_strImageName;
  std::string m_strNameKey;       // a language id
  std::string m_strFxName;        // an effect over the picture; may be empty
  std::string m_strComeFromShow;  // how it is got; "0" for nothing to show
  int32_t m_InitGet = 0;
};

class BackgroundStaticDataSingleton : public Table<BackgroundStaticDataSingleton, &BackgroundStaticData::m_uId> {
 public:
  void Load();
};

struct BackgroudStaticData {
  uint32_t m_uiId = 0;
  std::string m_bgName;
};

class RandomLoadBgStaticDataSingleton : public Table<RandomLoadBgStaticDataSingleton, &BackgroudStaticData::m_uiId> {
 public:
  void Load();
  // The picture of one of the rows; empty when there are none.
  std::string GetRandomBackground() const;
};

class LoadingInfoStaticDataSingleton : public Singleton<LoadingInfoStaticDataSingleton> {
 public:
  void Load();
  // The language id at that index; empty beyond the end.
  std::string GetContent(uint32_t uiIndex) const;

  List<std::string> m_ListContent;
};
