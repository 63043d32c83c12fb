/*
 * Loads the timetables and variants of the battles between players and tells what is open now.
 * Load fills rows from the columns under ROW; a callback adds what depends on another column or is
 * put together from several. CheckTypeIsOpen and GetCurTime compare those rows with the time from
 * TimeMgr at each call, so no open or closed state is kept.
 */
#include "tables/timed_battles.h"

#include "foundation/time_mgr.h"
#include "tables/columns.h"
#include "tables/opening_hours.h"

ROW(PVPTimeLimitStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_eType, "Type");
  COLUMN(m_uRuleId, "RuleID", To("RuleNoteStaticData"));
  COLUMN(m_strTime, "RuleTime");
  COLUMN(m_strRule, "RuleNote");
  COLUMN(m_strBgRes, "Pic");
  COLUMN(m_strEnterRes, "PicEnter");
  COLUMN(m_strStartDate, "DayStar");
  COLUMN(m_strEndDate, "DayEnd");
  MEMBER(m_ListHourLimit);
  COLUMN(m_bCanEnter, "Enter");
  MEMBER(StartDateDt);
  MEMBER(EndDateDt);
}
TABLE(PVPTimeLimitStaticDataSingleton, GetDataList, GetDataById, CheckTypeIsOpen)

ROW(BrawlStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_strName, "Name");
  COLUMN(m_strExtraInfo, "ExtraInfo", Lang);
  COLUMN(m_uFirstWinAward, "FirstDrop", To("DropStaticData"));
  COLUMN(m_eTeamType, "TeamType");
  MEMBER(m_eTeamExtraType1);
  COLUMN(m_ListTeamExtraType2, "TeamExtra2", Elements | NoZeros);
  COLUMN(m_eScrollType, "ScrollType");
  MEMBER(m_eScrollExtraType1);
  COLUMN(m_ListScrollExtraType2, "ScrollExtra2", Elements | NoZeros);
  COLUMN(m_uiSelectHeroNum, "SelectHeroNum");
  COLUMN(m_uiSelectScrollNum, "SelectScrollNum");
  COLUMN(m_eScrollSameType, "CanScrollSame");
  COLUMN(m_uiRule1_lv, "Rule1");
  COLUMN(m_ListTeamHero, "TeamHero#", Numbered(1, 6) | UpToZero | To("TeamHeroStaticData"));
  COLUMN(m_iOpenYear, "OpenYear");
  COLUMN(m_iOpenMonth, "OpenMonth");
  COLUMN(m_iOpenDay, "OpenDay");
  COLUMN(m_iOpenHour, "OpenHour");
  COLUMN(m_iCloseYear, "CloseYear");
  COLUMN(m_iCloseMonth, "CloseMonth");
  COLUMN(m_iCloseDay, "CloseDay");
  COLUMN(m_iCloseHour, "CloseHour");
  COLUMN(m_ListRankAward, "RankAward#", Numbered(1, 3));
  COLUMN(m_bHaveDetailTime, "ifStartTime");
  MEMBER(m_iStartHour);
  MEMBER(m_iStartMin);
  MEMBER(m_iEndHour);
  MEMBER(m_iEndMin);
}
TABLE(BrawlStaticDataSingleton, m_MapStaticData, m_ListStaticData)

ROW(BrawlTimeStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_uBrawlId, "BrawlID", To("BrawlStaticData"));
  COLUMN(m_dtStartTime, "StartTime");
  COLUMN(m_dtEndTime, "EndTime");
}
TABLE(BrawlTimeStaticDataSingleton, GetCurTime)

ROW(BrawlAwardStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_uDiamondNum, "Diamond");
  COLUMN(m_uGoldNum, "Gold");
  COLUMN(m_uDustNum, "Dust");
  COLUMN(m_uItem1Id, "Item1", To("ItemStaticData"));
  COLUMN(m_uItem1Num, "Item1Num");
  COLUMN(m_uItem2Id, "Item2", To("ItemStaticData"));
  COLUMN(m_uItem2Num, "Item2Num");
}
TABLE(BrawlAwardStaticDataSingleton)

DateTime PVPTimeLimitStaticData::StartDateDt() const { return TimeMgr::Instance()->ConvertStringTime(m_strStartDate); }
DateTime PVPTimeLimitStaticData::EndDateDt() const { return TimeMgr::Instance()->ConvertStringTime(m_strEndDate); }

void PVPTimeLimitStaticDataSingleton::Load() {
  ReadTable("SortPVP", m_mapStaticData, [](PVPTimeLimitStaticData& row, const Cells& cells) {
    // Start and end must alternate, as IsHourIn gets the list as it stands: 12, 14, 20, 22 means
    // open from 12 to 14 and again from 20 to 22.
    for (const char* column : {"StartTime1", "EndTime1", "StartTime2", "EndTime2"})
      row.m_ListHourLimit.push_back(cells[column].Signed());
  });
}

List<RowRef<PVPTimeLimitStaticData>> PVPTimeLimitStaticDataSingleton::GetDataList() const {
  return ListOf(m_mapStaticData);
}

RowRef<PVPTimeLimitStaticData> PVPTimeLimitStaticDataSingleton::GetDataById(uint32_t uId) const {
  return m_mapStaticData.Find(uId);
}

bool PVPTimeLimitStaticDataSingleton::CheckTypeIsOpen(ePVPTimetLimitType eType) const {
  DateTime now = TimeMgr::Instance()->GetCurDateTime();
  for (const PVPTimeLimitStaticData& row : m_mapStaticData) {
    // A type may have several rows, so one that does not fit only leads to the next; it is enough
    // that one row fits by date and by hour.
    if (row.m_eType != eType || !row.m_bCanEnter || now < row.StartDateDt() || now >= row.EndDateDt()) continue;
    if (IsHourIn(row.m_ListHourLimit, now.hour())) return true;
  }
  return false;
}

namespace {

// Designers number the rules of a team anew for each kind of team.
BrawlStaticData::eTeamExtraType ReadTeamRule(BrawlStaticData::eTeamType type, const Cells& cells) {
  using enum BrawlStaticData::eTeamType;
  bool picked = type == PersonalOptional || type == AllOptional;
  if (!picked && type != OfficialRandom) return BrawlStaticData::eTeamExtraType::None;
  // The column starts from 1 for each kind of team, while the enum runs on. For OfficialRandom, 1
  // and 2 are JobDifferent and JobSame as they stand; for the two picked kinds, 1 becomes 3,
  // AssignAll, and 4 becomes 6, AssignGender.
  return BrawlStaticData::eTeamExtraType(cells["TeamExtra1"].Signed() + (picked ? 2 : 0));
}

}  // namespace

void BrawlStaticDataSingleton::Load() {
  ReadTable("BrawlInfo", m_MapStaticData, [](BrawlStaticData& row, const Cells& cells) {
    row.m_eTeamExtraType1 = ReadTeamRule(row.m_eTeamType, cells);
    // Decks need no shift: only these two kinds have a rule, and its number is already that of the
    // enum, so 2 is AssignType. Other kinds keep None.
    if (row.m_eScrollType == BrawlStaticData::eScrollType::PersonalOptional ||
        row.m_eScrollType == BrawlStaticData::eScrollType::AllOptional)
      row.m_eScrollExtraType1 = BrawlStaticData::eScrollExtraType(cells["ScrollExtra1"].Signed());
    // Leaves the four times at 0 for a brawl without hours of its own. It also ends the callback,
    // so a step meant for every row belongs above it.
    if (!row.m_bHaveDetailTime) return;
    row.m_iStartHour = cells["StartHour"].Signed();
    row.m_iStartMin = cells["StartMin"].Signed();
    row.m_iEndHour = cells["EndHour"].Signed();
    row.m_iEndMin = cells["EndMin"].Signed();
  });
  // Made after reading, since the list refers to the rows in the map.
  m_ListStaticData = ListOf(m_MapStaticData);
}

// Written out here because this holder derives from Singleton and not from Table.
RowRef<BrawlStaticData> BrawlStaticDataSingleton::GetStaticData(uint32_t id) const { return m_MapStaticData.Find(id); }

void BrawlTimeStaticDataSingleton::Load() { ReadTable("PlayCycleInfo", m_mapStaticData); }

RowRef<BrawlTimeStaticData> BrawlTimeStaticDataSingleton::GetCurTime() const {
  DateTime now = TimeMgr::Instance()->GetCurDateTime();
  // With the end excluded, cycles that follow each other directly never match together: at the
  // moment of change only the next one fits. If cycles overlap, the first one met wins; between
  // cycles the result is null.
  for (const BrawlTimeStaticData& row : m_mapStaticData)
    if (row.m_dtStartTime <= now && now < row.m_dtEndTime) return &row;
  return nullptr;
}

void BrawlAwardStaticDataSingleton::Load() { ReadTable("BrawlAwardInfo", m_mapStaticData); }
