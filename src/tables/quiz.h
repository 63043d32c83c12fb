// The daily quiz: a set of questions for each of its days.
#pragma once

#include "tables/item_data.h"
#include "tables/table.h"

struct QuestionSetStaticData {
  uint32_t m_uId = 0;
  uint32_t m_uDay = 0;
  std::string m_strResouceImage;
  List<ItemData> m_ListItemData;  // its reward
};

class QuestionSetStaticDataSingleton : public Table<QuestionSetStaticDataSingleton, &QuestionSetStaticData::m_uDay> {
 public:
  void Load();
  // The next set while the player may still answer today, then the one just answered. Null after the last.
  RowRef<QuestionSetStaticData> GetSetData() const;

  List<RowRef<QuestionSetStaticData>> m_ListStaticData;
};

struct QuestionStaticData {
  uint32_t m_uId = 0;
  uint32_t m_uDay = 0;
  uint32_t m_uOrder = 0;
  std::string m_strTitle;          // a language id, as are the answers
  List<std::string> m_ListAnswer;  // four; the first is right
};

class QuestionStaticDataSingleton : public Singleton<QuestionStaticDataSingleton> {
 public:
  void Load();
  const List<RowRef<QuestionStaticData>>& GetDataList(uint32_t day) const;  // in their order

  RowList<QuestionStaticData> m_rows;
  RowGroups<QuestionStaticData, uint32_t> m_mapStaticData;
};
