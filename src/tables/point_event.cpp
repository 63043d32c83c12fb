/*
 * Reads the point event's three tables, the events themselves and the awards for points and for
 * places, and finds the event that is running. That search compares the current time with times
 * kept as text, which it parses anew on each call.
 */
#include "tables/point_event.h"

#include "foundation/time_mgr.h"
#include "tables/columns.h"

ROW(PointEvent) {
  COLUMN(m_uiID, "ID");
  COLUMN(CountBuyMax, "CountBuyMax");
  COLUMN(OpemTime, "OpemTime", Strict);
  COLUMN(EventEndTime, "EventEndTime", Strict);
  COLUMN(AwardEndTime, "AwardEndTime", Strict);
  COLUMN(BgName, "BgName", Strict | Optional);
  COLUMN(CountBuyDiamond, "CountBuyDiamond", Decimals);
  COLUMN(Point, "Point", Decimals);
  COLUMN(LevelID, "LevelID", Decimals | To("LevelStaticData"));
}
TABLE(PointEventInfoStaticDataSingleton, GetEffectActivityData)

ROW(PointEventPointItem) {
  COLUMN(Index, "Index");
  COLUMN(Point, "Point");
  COLUMN(ItemSetID, "ItemSetID", To("ItemSetStaticData"));
}
TABLE(PointEventPointAwardInfoStaticDataSingleton)

ROW(PointEventRankItem) {
  COLUMN(Rank, "Rank");
  COLUMN(ItemSetID, "ItemSetID", To("ItemSetStaticData"));
}
TABLE(PointEventRankAwardInfoStaticDataSingleton)

void PointEventInfoStaticDataSingleton::Load() { ReadTable("PointEvent", m_mapStaticData); }

RowRef<PointEvent> PointEventInfoStaticDataSingleton::GetEffectActivityData() const {
  DateTime now = TimeMgr::Instance()->GetCurDateTime();
  // Gaps in the numbers are skipped, and the lowest number wins when two events overlap.
  for (uint32_t id = 1; id <= m_mapStaticData.size(); ++id) {
    RowRef<PointEvent> event = GetStaticData(id);
    if (!event) continue;
    std::optional<DateTime> start = DateTime::Read(event->OpemTime), end = DateTime::Read(event->AwardEndTime);
    // An event with an unreadable time is passed over. Both limits are exclusive, and the later
    // one is AwardEndTime, so an event is still found after its battles have ended.
    if (start && end && now > *start && now < *end) return event;
  }
  return nullptr;
}

void PointEventPointAwardInfoStaticDataSingleton::Load() { ReadTable("PointEventPointAward", m_mapStaticData); }

void PointEventRankAwardInfoStaticDataSingleton::Load() { ReadTable("PointEventRankAward", m_mapStaticData); }
