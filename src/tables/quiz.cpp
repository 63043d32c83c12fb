/*
 * Reads the quiz's sets and questions and picks the set to show from the player's progress; a
 * set's day then leads to its questions through GetDataList.
 */
#include "tables/quiz.h"

#include "net/protocol/statistics.h"
#include "tables/columns.h"
#include "tables/game_facts.h"

ROW(QuestionSetStaticData) {
  COLUMN(m_uDay, "Day");
  COLUMN(m_uId, "ID");
  COLUMN(m_strResouceImage, "ResourceID");
  COLUMN(m_ListItemData, "Reward#", Counts("RewardNum#") | Numbered(1, 4) | NoZeros | To("ItemStaticData"));
}
TABLE(QuestionSetStaticDataSingleton, GetSetData, m_ListStaticData)

ROW(QuestionStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_uDay, "Day", To("QuestionSetStaticData"));
  COLUMN(m_uOrder, "Order");
  COLUMN(m_strTitle, "QuestionTitle", Lang);
  COLUMN(m_ListAnswer, "Answer#", Numbered(1, 4) | Lang);
}
TABLE(QuestionStaticDataSingleton, GetDataList)

void QuestionSetStaticDataSingleton::Load() {
  ReadTable("QuestionSetInfo", m_mapStaticData);
  m_ListStaticData = ListOf(m_mapStaticData);
}

RowRef<QuestionSetStaticData> QuestionSetStaticDataSingleton::GetSetData() const {
  size_t answered = GameFacts::Current().Statistic(Protocol::QuestionAwardStep);
  // After three sets, index 3 is the fourth; once that is answered the count is 4, and the step
  // back shows it again. From 0 the step wraps to the largest size_t, which yields null below.
  if (!GameFacts::Current().CanAnswerToday()) --answered;
  return answered < m_ListStaticData.size() ? m_ListStaticData[answered] : nullptr;
}

void QuestionStaticDataSingleton::Load() {
  ReadTable("QuestionInfo", m_rows);
  // Sorting before grouping leaves each day's list in order.
  for (RowRef<QuestionStaticData> question : SortedBy(m_rows, &QuestionStaticData::m_uOrder))
    m_mapStaticData[question->m_uDay].push_back(question);
}

const List<RowRef<QuestionStaticData>>& QuestionStaticDataSingleton::GetDataList(uint32_t day) const {
  return GroupOf(m_mapStaticData, day);
}
