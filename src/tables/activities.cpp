/*
 * Reads the entries of the activity hub and answers which of them count right now. Load fills
 * m_ActivityCfgs first and then groups references to its rows by m_FirstType. The list queries go
 * through the rows anew on each call and keep those that pass both the time test and the level
 * test. Both tests ask the clock and GameFacts at that moment, so a result kept by a caller can go
 * stale. Results refer to rows in m_ActivityCfgs instead of copying them, so that list has to stay
 * as it is after the load.
 */
#include "tables/activities.h"

#include "engine/log.h"
#include "engine/text.h"
#include "foundation/debug_output.h"
#include "foundation/time_mgr.h"
#include "tables/columns.h"
#include "tables/game_facts.h"
#include "tables/text_source.h"

namespace {

using Activities = OperationActivityStaticDataSingleton::Activities;

bool IsOffered(RowRef<OperationActivityCfg> row) { return row->isRunning() && row->meetLevel(); }

// The key only decides the order. Rows are sorted first and filtered afterwards, and erase_if
// keeps the order of those that remain.
template <class Key>
Activities Offered(const RowList<OperationActivityCfg>& rows, Key key) {
  Activities offered = SortedBy(rows, key);
  std::erase_if(offered, [](RowRef<OperationActivityCfg> row) { return !IsOffered(row); });
  return offered;
}

}  // namespace

ROW(OperationActivityCfg) {
  COLUMN(id, "ID");
  COLUMN(m_OpenLv, "OpenLv", Optional);
  COLUMN(m_Type, "Type");
  COLUMN(m_Name, "Note");
  COLUMN(m_IsLimitTime, "IsLimitTime");
  COLUMN(m_Order, "Order");
  COLUMN(m_EventType, "EventType");
  COLUMN(m_Pic, "Pic");
  COLUMN(m_Tag, "Tag");
  COLUMN(m_Jump1, "Jump", Optional);
  COLUMN(m_Jump2, "Jump2", Optional);
  COLUMN(m_BPic1, "BPic");
  COLUMN(m_BPic2, "BPic02");
  COLUMN(langShow, "LangShow");
  COLUMN(itemList, "ItemShow", Elements | To("ItemStaticData"));
  // The six fields from here to m_LangTitle have no column in this list because Load reads their
  // cells itself: some need a fallback, others are read only with a time limit.
  MEMBER(m_BeginTime);
  MEMBER(m_EndTime);
  MEMBER(m_IsLimitByCreatTime);
  MEMBER(m_FirstType);
  MEMBER(m_OpenTotalRecharge);
  MEMBER(m_LangTitle);
  MEMBER(beginTime);
  MEMBER(endTime);
  MEMBER(isRunning);
  MEMBER(meetLevel);
  MEMBER(remainTimeSpan);
}
TABLE(OperationActivityStaticDataSingleton, (GetMeetActivity, Activities() const),
      (GetMeetActivity, Activities(int32_t) const), GetMapMeetActivity, GetMeetSortByFirstTypeActivity,
      GetOperationCfgs, (GetOperationCfg, RowRef<OperationActivityCfg>(OperationActivityType, int32_t, bool) const),
      (GetOperationCfg, RowRef<OperationActivityCfg>(int32_t) const), m_ActivityCfgs)

static DateTime TimeOf(const OperationActivityCfg& row, const std::string& text) {
  // The same text has two meanings. Normally it is a date; with m_IsLimitByCreatTime it is a
  // number of days, so "7" means seven days after the player was created. Text that is no number
  // is logged and counts as 0 days, which is the moment of creation itself.
  if (!row.m_IsLimitByCreatTime) return TimeMgr::Instance()->ConvertStringTime(text);
  std::optional<double> days = ReadNumber<double>(text);
  if (!days) DebugOutput::LogError("not a number of days: " + text);
  return GameFacts::Current().PlayerCreated().AddDays(days.value_or(0));
}
DateTime OperationActivityCfg::beginTime() const { return TimeOf(*this, m_BeginTime); }
DateTime OperationActivityCfg::endTime() const { return TimeOf(*this, m_EndTime); }

bool OperationActivityCfg::isRunning() const {
  // This has to come before the dates are used: Load leaves both texts empty without a time limit,
  // so there is no window to compare with.
  if (!m_IsLimitTime) return !GameFacts::Current().IsActivityClosed(*this);
  DateTime now = TimeMgr::Instance()->GetCurDateTime();
  // The begin belongs to the window and the end doesn't. From 10:00 to 12:00 an entry runs at
  // 10:00 sharp but no longer at 12:00, and equal times give an entry that never runs.
  return now < endTime() && now >= beginTime();
}
// Compared as signed 64-bit numbers, so that a negative m_OpenLv keeps its sign and doesn't turn
// into a huge requirement.
bool OperationActivityCfg::meetLevel() const { return int64_t(GameFacts::Current().Level()) >= m_OpenLv; }
// Falls below zero once the end has passed. Ask only for entries with a time limit, as the others
// have no end text.
int64_t OperationActivityCfg::remainTimeSpan() const { return endTime() - TimeMgr::Instance()->GetCurDateTime(); }

void OperationActivityStaticDataSingleton::Load() {
  if (!ReadTableText("StaticData/SortActivityInfo.json")) {
    WriteLog(LogLevel::Error, "OperationActivityStaticDataSingleton null == s");
    return;
  }
  ReadTable("SortActivityInfo", m_ActivityCfgs, [](OperationActivityCfg& row, const Cells& cells) {
    try {
      // Title and tab wait in local variables until all three cells have been read. If one of the
      // cells throws, the row gets both fallbacks together and never a mix of read and default
      // values; m_OpenTotalRecharge then keeps its 0.
      std::string title = cells["LanTitle"].Text();
      int32_t first_type = cells["FirstType"].Signed();
      row.m_OpenTotalRecharge = cells["OpenTotalRecharge"].Signed();
      row.m_FirstType = first_type;
      row.m_LangTitle = std::move(title);
    } catch (const TableError&) {
      row.m_FirstType = 1;
      row.m_LangTitle = "Test";
      DebugOutput::LogError("SortActivityInfo - > FirstType is null currentID :" + std::to_string(row.id));
    }
    // Stands after the catch so that it is given the title the row ends up with, be it read or the
    // fallback.
    cells.Refer("LangStaticData", row.m_LangTitle);
    if (row.m_Type != OperationActivityType::MonthMultiActivity) cells.Refer("LangStaticData", row.langShow);
    // The rows that leave here keep empty times and a false m_IsLimitByCreatTime, which isRunning
    // relies on never needing.
    if (!row.m_IsLimitTime) return;
    row.m_BeginTime = cells["StartTime"].Text();
    row.m_EndTime = cells["EndTime"].Text();
    row.m_IsLimitByCreatTime = cells["IsNew"].Flag();
  });
  // Grouping waits for the whole table, when each m_FirstType is final, fallback included. All
  // rows go in, whether they run or not.
  for (const OperationActivityCfg& row : m_ActivityCfgs) m_mapActivityCfgsDataList[row.m_FirstType].push_back(&row);
}

Activities OperationActivityStaticDataSingleton::GetMeetActivity() const {
  return Offered(m_ActivityCfgs, &OperationActivityCfg::m_Order);
}
Activities OperationActivityStaticDataSingleton::GetMeetActivity(int32_t type) const {
  // The list comes sorted by m_Order, and taking out the other tabs leaves it so.
  Activities rows = GetMeetActivity();
  std::erase_if(rows, [&](RowRef<OperationActivityCfg> row) { return row->m_FirstType != type; });
  return rows;
}
Activities OperationActivityStaticDataSingleton::GetMapMeetActivity(int32_t type) const {
  return GetMeetActivity(type);
}
Activities OperationActivityStaticDataSingleton::GetMeetSortByFirstTypeActivity() const {
  // Sorted by the number of the tab alone; m_Order plays no part here.
  return Offered(m_ActivityCfgs, &OperationActivityCfg::m_FirstType);
}
Activities OperationActivityStaticDataSingleton::GetOperationCfgs(OperationActivityType type) const {
  Activities rows;
  for (const OperationActivityCfg& row : m_ActivityCfgs)
    if (row.m_Type == type && IsOffered(&row)) rows.push_back(&row);
  return rows;
}

RowRef<OperationActivityCfg> OperationActivityStaticDataSingleton::GetOperationCfg(OperationActivityType type,
                                                                                   int32_t eventType,
                                                                                   bool isLimitTime) const {
  // The first match in the list wins. With isLimitTime an entry without a time limit can match
  // too, as isRunning accepts it while GameFacts doesn't call it closed.
  for (const OperationActivityCfg& row : m_ActivityCfgs)
    if (row.m_Type == type && row.m_EventType == eventType && (!isLimitTime || row.isRunning())) return &row;
  return nullptr;
}
RowRef<OperationActivityCfg> OperationActivityStaticDataSingleton::GetOperationCfg(int32_t id) const {
  // Tests neither time nor level, so it also finds entries that are over or not yet open.
  for (const OperationActivityCfg& row : m_ActivityCfgs)
    if (row.id == id) return &row;
  return nullptr;
}
// Unlike GetMeetActivity(type), the groups hold entries that are closed or above the player's
// level; callers have to test those themselves.
const RowGroups<OperationActivityCfg, int32_t>& OperationActivityStaticDataSingleton::GetActivityCfgsDataList() const {
  return m_mapActivityCfgsDataList;
}
