/*
 * Reads the rule notes and groups pointers to the rows by module, so that all tabs of a module
 * come from one look-up.
 */
#include "tables/rule_notes.h"

#include "tables/columns.h"

ROW(RuleNoteStaticData) {
  COLUMN(m_eModule, "Module");  // the key by which other tables refer to a note
  COLUMN(m_uId, "ID");
  COLUMN(m_uOrder, "Order");
  COLUMN(m_strTitle, "Title", Lang);
  COLUMN(m_strMenu, "MenuName", Lang);
  COLUMN(m_ListNote, "Note##", Numbered(1, 10) | NoZeros | Lang);
}
TABLE(RuleNoteStaticDataSingleton, GetDataList)

void RuleNoteStaticDataSingleton::Load() {
  ReadTable("RuleNoteInfo", m_rows);
  // Appends in file order, which is the order GetDataList hands out; m_uOrder isn't used here.
  for (const RuleNoteStaticData& row : m_rows) m_mapStaticDataList[row.m_eModule].push_back(&row);
}

const List<RowRef<RuleNoteStaticData>>& RuleNoteStaticDataSingleton::GetDataList(eRuleNoteModule module) const {
  return GroupOf(m_mapStaticDataList, module);
}
