// The rules behind the rule buttons of many screens: each module has one tab a row.
#pragma once

#include "tables/table.h"

enum class eRuleNoteModule {
  None = 0,
  PVP_Match = 1,
  PVP_Rank = 2,
  PVP_TimeLimit = 3,
  Guild = 4,
  Garden = 5,
  Score = 6,
  Gosha = 7,
  ChallengeEvent1 = 8,
  ChallengeEvent2 = 9,
  ChallengeEvent3 = 10,
  ChallengeEvent4 = 11,
  ChallengeEvent5 = 12,
  Tower = 13,
  Balance = 14,
  HalfMonthCard = 15,
  BattleVideoRule = 18,
};

struct RuleNoteStaticData {
  uint32_t m_uId = 0;
  eRuleNoteModule m_eModule{};
  uint32_t m_uOrder = 0;
  std::string m_strTitle;  // language ids, as are the menu entry and each paragraph
  std::string m_strMenu;
  List<std::string> m_ListNote;
};

class RuleNoteStaticDataSingleton : public Singleton<RuleNoteStaticDataSingleton> {
 public:
  void Load();
  // The module's rows in file order.
  const List<RowRef<RuleNoteStaticData>>& GetDataList(eRuleNoteModule module) const;

  RowList<RuleNoteStaticData> m_rows;
  RowGroups<RuleNoteStaticData, eRuleNoteModule> m_mapStaticDataList;
};
