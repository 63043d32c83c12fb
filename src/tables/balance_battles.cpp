/*
 * Loads the settings of the balance mode, its rules and its awards, and works out from the clock
 * whether the mode is open and which rule applies. The settings are a single record, while rules
 * and awards are rows looked up by key. GetRuleId gives an id for the rule table, so a caller goes
 * from there to BalanceBattleRuleStaticDataSingleton::GetStaticData.
 */
#include "tables/balance_battles.h"

#include "foundation/time_mgr.h"
#include "tables/columns.h"

ROW(BalanceBattleInfoStaticData) {
  COLUMN(m_WinItemID, "WinItemID", To("ItemStaticData"));
  COLUMN(m_WinItemNum, "WinItemNum");
  COLUMN(m_ItemMax, "ItemMax");
  COLUMN(m_WinPoint, "WinPoint");
  COLUMN(m_LosePoint, "LosePoint");
  COLUMN(m_RuleID, "RuleID", To("RuleNoteStaticData"));
  COLUMN(m_StartTime1, "StartTime1");
  COLUMN(m_EndTime1, "EndTime1");
  COLUMN(m_StartTime2, "StartTime2");
  COLUMN(m_EndTime2, "EndTime2");
  COLUMN(m_RuleStartTime, "RuleStartTime");
  COLUMN(listOpenDay, "OpenDay");
  COLUMN(listBattleRuleID, "BattleRuleID", To("BalanceBattleRuleStaticData"));
}
TABLE(BalanceBattleInfoStaticDataSingleton, CheckOpen, GetRuleId)

ROW(BalanceBattleRuleStaticData) {
  COLUMN(m_ID, "ID");
  COLUMN(listFreeHero, "FreeHero", ZeroIsNone | To("HeroStaticData"));
  COLUMN(lisBanHero, "BanHero", ZeroIsNone | To("HeroStaticData"));
  COLUMN(listBanScroll, "BanScroll", ZeroIsNone | To("ScrollStaticData"));
}
TABLE(BalanceBattleRuleStaticDataSingleton, m_HeroInfoStaticData)

ROW(BalanceBattlePointAwardStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_Point, "Point");
  COLUMN(m_ItemSetID, "ItemSetID", To("ItemSetStaticData"));
}
TABLE(BalanceBattlePointAwardStaticDataSingleton, m_HeroInfoStaticData)

ROW(BalanceBattleRankAwardStaticData) {
  COLUMN(m_Rank, "Rank");
  COLUMN(m_ProfileIconShow, "ProfileIconShow", To("ItemSetStaticData"));
  COLUMN(m_ProfileIconID, "ProfileIconID", To("ProfileIconStaticData"));
}
TABLE(BalanceBattleRankAwardStaticDataSingleton, m_HeroInfoStaticData)

void BalanceBattleInfoStaticDataSingleton::Load() {
  // All rows fill the same record: each adds to its lists and overwrites its other fields.
  ReadCells("BalanceBattleInfo", [this](const Cells& cells) {
    cells.Fill(m_HeroInfoStaticData);
    return true;
  });
}

RowRef<BalanceBattleInfoStaticData> BalanceBattleInfoStaticDataSingleton::GetStaticData() const {
  return &m_HeroInfoStaticData;
}

bool BalanceBattleInfoStaticDataSingleton::CheckOpen() const {
  const BalanceBattleInfoStaticData& info = m_HeroInfoStaticData;
  TimeMgr& clock = *TimeMgr::Instance();
  DateTime now = clock.GetCurDateTime();
  // The day is tested first, so on a day that isn't listed neither window matters.
  if (std::ranges::find(info.listOpenDay, uint32_t(now.DayOfWeek())) == info.listOpenDay.end()) return false;
  // Takes off the date and leaves the seconds since midnight, so 18:30 becomes 66600 whatever day
  // the converted text carries.
  auto seconds = [](DateTime time) { return time - time.Date(); };
  auto is_within = [&](const std::string& start, const std::string& end) {
    // The start is included and the end is not. Both are times of the same day, so a window has to
    // start before it ends; one from 22:00 to 02:00 would never match and has to be split in two.
    return seconds(clock.ConvertStringTime(start)) <= seconds(now) &&
           seconds(now) < seconds(clock.ConvertStringTime(end));
  };
  if (is_within(info.m_StartTime1, info.m_EndTime1)) return true;
  // A "0" in either text switches the second window off, and it is tested before the texts are
  // converted as times. The first window has no such mark.
  return info.m_StartTime2 != "0" && info.m_EndTime2 != "0" && is_within(info.m_StartTime2, info.m_EndTime2);
}

uint32_t BalanceBattleInfoStaticDataSingleton::GetRuleId() const {
  const List<uint32_t>& rules = m_HeroInfoStaticData.listBattleRuleID;
  // Also keeps the remainder below from dividing by zero.
  if (rules.empty()) return 0;
  TimeMgr& clock = *TimeMgr::Instance();
  constexpr int64_t kWeek = 7 * 86400;
  // Counts full weeks since m_RuleStartTime, so the rule changes at that weekday and time of day,
  // not at midnight or at the start of a calendar week.
  int64_t weeks = (clock.GetCurDateTime() - clock.ConvertStringTime(m_HeroInfoStaticData.m_RuleStartTime)) / kWeek;
  // The rules repeat in the order of the list. With three rules, 17 days after the start is week 2
  // and gives the third rule; 23 days is week 3 and gives the first again. Before the start the
  // count can be negative, and it is held at 0 because the cast to size_t would turn it into a
  // huge number and pick an arbitrary rule.
  return rules[size_t(std::max<int64_t>(weeks, 0)) % rules.size()];
}

void BalanceBattleRuleStaticDataSingleton::Load() { ReadTable("BalanceBattleRule", m_HeroInfoStaticData); }

RowRef<BalanceBattleRuleStaticData> BalanceBattleRuleStaticDataSingleton::GetStaticData(uint32_t uiId) const {
  return m_HeroInfoStaticData.Find(uiId);
}

void BalanceBattlePointAwardStaticDataSingleton::Load() { ReadTable("BalanceBattlePointAward", m_HeroInfoStaticData); }

RowRef<BalanceBattlePointAwardStaticData> BalanceBattlePointAwardStaticDataSingleton::GetStaticData(
    uint32_t uiId) const {
  // The key is the award's id, not the points that it asks for.
  return m_HeroInfoStaticData.Find(uiId);
}

void BalanceBattleRankAwardStaticDataSingleton::Load() { ReadTable("BalanceBattleRankAward", m_HeroInfoStaticData); }

RowRef<BalanceBattleRankAwardStaticData> BalanceBattleRankAwardStaticDataSingleton::GetStaticData(uint32_t uiId) const {
  // These rows are keyed by m_Rank, so uiId is a rank here.
  return m_HeroInfoStaticData.Find(uiId);
}
