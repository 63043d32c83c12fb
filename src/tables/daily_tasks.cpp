/*
 * Loads the daily tasks and the tables of login, level, online time and free stamina rewards, and
 * serves their rows by id or as lists. Tasks take the longest path: switched off rows are dropped
 * while reading, the others are stored by id, and the normal ones among them are then gathered in
 * a second list. The other loaders fill one container each, and their getters read from it.
 */
#include "tables/daily_tasks.h"

#include "foundation/debug_output.h"
#include "tables/columns.h"
#include "tables/text_source.h"

ROW(TaskStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiBonusType, "BonusType");
  COLUMN(m_uiBonusSession, "BonusSession");
  COLUMN(m_sNote, "Note");
  COLUMN(m_uiStatisId, "StatisId", Statistic);
  COLUMN(m_sTaskName, "TaskName", Lang);
  COLUMN(m_sTaskNote, "TaskNote", Lang);
  COLUMN(m_uiTaskSwitch, "TaskSwitch");
  COLUMN(m_iAwardStatisId, "AwardStatisId", Statistic);
  COLUMN(m_uiAwardIndex, "AwardIndex");
  COLUMN(m_uiTaskPoint, "TaskPoint");
  COLUMN(m_uiExpBonus, "ExpBonus");
  COLUMN(m_uiOrder, "Order");
  COLUMN(m_uJumpId, "Jump");
  COLUMN(m_uDisplayLv, "DisplayLv");
  COLUMN(m_uUnlockLv, "Lv");
  COLUMN(bonusDataList, "Bonus#", Counts("Bonus#num") | Numbered(1, 3) | NoZeros | To("ItemStaticData"));
  // Worked out from m_uJumpId during loading; no column fills it.
  MEMBER(m_bCanJump);
}
TABLE(TaskStaticDataSingleton, m_ListNormalTaskData)

ROW(LoginBonusInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_ItemSetID, "ItemSetID", To("ItemSetStaticData"));
}
TABLE(LoginBonusInfoDataSingleton, GetStaticData, m_LoginBonusInfoStaticData)

ROW(LevelUpBonusInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(level, "Level");
  COLUMN(index, "Index");
  COLUMN(gold, "Gold");
  COLUMN(diamonds, "Diamond");
  COLUMN(dust, "Dust");
  // Both lists keep all four places, so the same index in bonus and bonusNum belongs together:
  // Bonus2 and Bonus2num are both at index 1.
  COLUMN(bonus, "Bonus#", Numbered(1, 4) | To("ItemStaticData"));
  COLUMN(bonusNum, "Bonus#num", Numbered(1, 4));
}
TABLE(LevelUpBonusInfoStaticDataSingleton, GetStaticData, staticData)

ROW(TimeBonusStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_uTimeSession, "TimeSession");
  COLUMN(m_uIndex, "AwardIndex");
  COLUMN(m_ListItemData, "Bonus#", Counts("Bonus#num") | Numbered(1, 3) | Currencies(1) | To("ItemStaticData"));
}
TABLE(TimeBonusStaticDataSingleton, GetTimeBonusList, GetMaxBonusCount)

ROW(FreeStaminaStaticData) {
  COLUMN(m_Index, "Index");
  COLUMN(m_StartHour, "StartHour");
  COLUMN(m_StartMinute, "StartMinute");
  COLUMN(m_EndHour, "EndHour");
  COLUMN(m_EndMinute, "EndMinute");
}
TABLE(FreeStaminaStaticDataSingleton, GetStaticData, GetStaticDataList, m_MapStaticData)

void TaskStaticDataSingleton::Load() {
  // The cast makes large unsigned values negative: 12 can jump, while 0 and 4294967295, which
  // turns into -1, can't.
  auto add =
      AddTo(m_mapStaticData, [](TaskStaticData& row, const Cells&) { row.m_bCanJump = int32_t(row.m_uJumpId) > 0; });
  // The switch is read from the cells because a task that is off must be passed over before a row
  // is made for it. Passing over returns true.
  ReadCells("TaskInfo", [&](const Cells& cells) { return cells["TaskSwitch"].Unsigned() == 0 || add(cells); });
  // Only a switch of 1 counts as normal. A task with 2 can be found by id but isn't in this list.
  // The addresses are taken once all rows are in.
  for (const TaskStaticData& task : m_mapStaticData)
    if (task.m_uiTaskSwitch == 1) m_ListNormalTaskData.push_back(&task);
}

void LoginBonusInfoDataSingleton::Load() { ReadTable("LoginBonusInfo", m_LoginBonusInfoStaticData); }

RowRef<LoginBonusInfoStaticData> LoginBonusInfoDataSingleton::GetStaticData(uint32_t uiId) const {
  return m_LoginBonusInfoStaticData.Find(uiId);
}

void LevelUpBonusInfoStaticDataSingleton::Load() {
  // The text is read only to learn whether the file is there, then ReadTable loads it by name. A
  // missing file ends in a log entry here.
  if (!ReadTableText("StaticData/LevelUpBonusInfo.json"))
    return DebugOutput::LogError("LevelUpBonusInfoStaticDataSingleton null == s");
  ReadTable("LevelUpBonusInfo", staticData);
}

RowRef<LevelUpBonusInfoStaticData> LevelUpBonusInfoStaticDataSingleton::GetStaticData(uint32_t uiId) const {
  return staticData.Find(uiId);
}

void TimeBonusStaticDataSingleton::Load() { ReadTable("TimeBonusInfo", m_mapStaticData); }

List<RowRef<TimeBonusStaticData>> TimeBonusStaticDataSingleton::GetTimeBonusList() const {
  return ListOf(m_mapStaticData);
}

// Counts rows, which equals the highest id only while the ids run from 1 without gaps.
int32_t TimeBonusStaticDataSingleton::GetMaxBonusCount() const { return int32_t(m_mapStaticData.size()); }

void FreeStaminaStaticDataSingleton::Load() { ReadTable("FreeStaminaInfo", m_MapStaticData); }

RowRef<FreeStaminaStaticData> FreeStaminaStaticDataSingleton::GetStaticData(uint32_t index) const {
  return m_MapStaticData.Find(index);
}

// Sorts a new list on each call, so callers that need it often should keep it.
List<RowRef<FreeStaminaStaticData>> FreeStaminaStaticDataSingleton::GetStaticDataList() const {
  return SortedBy(m_MapStaticData, &FreeStaminaStaticData::m_Index);
}
