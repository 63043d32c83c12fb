/*
 * Reads the tables of the ranked battles and answers questions about them: which rank a score
 * belongs to, which rule holds at a moment, whether matches are open, and which tasks and scenes
 * there are. Each holder stands alone and has to be loaded before it is asked. Where a lookup
 * needs another key than the table's own, Load builds a second index or list after reading, and
 * this refers to the rows in the table.
 */
#include "tables/ranked_battles.h"

#include "foundation/time_mgr.h"
#include "tables/columns.h"
#include "tables/currencies.h"
#include "tables/opening_hours.h"

ROW(RankStaticData) {
  COLUMN(m_uiGrade, "Grade");
  COLUMN(m_uiID, "Id");
  COLUMN(m_uiRank, "Rank");
  COLUMN(m_uiRankScoreMin, "RankScoreMin");
  COLUMN(m_uiRankScoreMax, "RankScoreMax");
  COLUMN(m_strName, "Name");
  COLUMN(m_uiStar, "Star");
  COLUMN(m_uiStreak, "Streak");
  COLUMN(m_uiLose, "Lose");
  COLUMN(m_strResourceId, "ResourceID");
  COLUMN(m_uiNumberId, "NumberID");
  COLUMN(m_uiCasualBot, "CasualBot");
  COLUMN(m_uiLadderBot, "LadderBot");
  COLUMN(m_uiBotBonus, "BotBonus");
  COLUMN(m_uiSpecialBot, "SpecialBot");
  COLUMN(m_strRankLang, "RankLang", Strict | Lang);
  COLUMN(m_bFreeScroll, "FreeScroll");
  COLUMN(m_bBanHero, "BanHero");
  COLUMN(m_bBanScroll, "BanScroll");
  MEMBER(m_bChampionPoint);
}
TABLE(RankStaticDataSingleton, GetStaticDataByRank, GetRankCount, GetStaticDataByScore)

ROW(RankRuleStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_dtStartTime, "StarTime");
  MEMBER(m_dtEndTime);
  COLUMN(m_uiListBanHero, "BanHero", NoEmpties | NoZeros | To("HeroStaticData"));
  COLUMN(m_uiListBanScroll, "BanScroll", NoEmpties | NoZeros | To("ScrollStaticData"));
  COLUMN(m_uiListFreeScroll, "FreeScroll", NoEmpties | NoZeros | To("ScrollStaticData"));
}
TABLE(RankRuleStaticDataSingleton, GetRankRuleStaticData, GetRankRuleStaticDataByTime, m_mapRankRuleStaticData)

ROW(RankMatchTimeStaticData) {
  COLUMN(m_OpenHour1, "OpenHour1", NoEmpties | Exactly(2));
  COLUMN(m_OpenHour2, "OpenHour2", NoEmpties | Exactly(2));
}
TABLE(RankMatchTimeStaticDataSingleton, GetRankMatchTime, IsOpen)

ROW(RankAwardStaticData) {
  COLUMN(m_uiGrade, "Rank");
  COLUMN(m_uiDiamondNum, "Diamond");
  COLUMN(m_ListItemData, "Item#", Counts("ItemNum#") | Numbered(1, 2) | NoZeros | To("ItemStaticData"));
}
TABLE(RankAwardDataSingleton)

ROW(RankGiftInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiScore, "Score");
  COLUMN(m_uiItem, "Item", To("ItemStaticData"));
  COLUMN(m_uiItemNum, "ItemNum");
  COLUMN(m_uiDailyItemMax, "DailyItemMax");
  COLUMN(m_uiWeeklyItemMax, "WeeklyItemMax");
}
TABLE(RankGiftInfoStaticDataSingleton)

ROW(RankThemeInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiBackground, "Background");
  COLUMN(m_uiLock, "Lock");
  COLUMN(m_uiUnlock, "Unlock");
}
TABLE(RankThemeInfoStaticDataSingleton)

ROW(PVPBonusStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_eBonusType, "BonusType");
  COLUMN(m_uNeedSession, "BonusSession");
  COLUMN(m_uBonusIndex, "AwardIndex");
  COLUMN(m_strNote, "Note");
  COLUMN(m_iStatisId, "StatisId", Statistic);
  // No item table is named here, because the first number may be a currency's; Load makes the
  // references once it has replaced that.
  COLUMN(m_ListBonusItem, "Bonus#", Counts("Bonus#num") | Numbered(1, 3) | NoZeros);
}
TABLE(PVPBonusStaticDataSingleton, GetStaticDataList)

ROW(PvpBgStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strPrefebResPath, "Prefab", Strict);
  COLUMN(m_iPriority, "Priority");
  COLUMN(m_strBGM, "BGM");
}
TABLE(PVPBgStaticDataSingleton, GetRandomData, m_ListRandomData)

void RankStaticDataSingleton::Load() {
  // The table itself is keyed by grade, so the rank needs a claim of its own, made while the row's
  // cells are at hand. The loop below then stores the addresses of the rows in the finished table.
  ReadTable("RankInfo", m_mapStaticData,
            [this](RankStaticData& row, const Cells& cells) { ClaimKey(m_mapRankStaticData, row.m_uiRank, cells); });
  for (const RankStaticData& row : m_mapStaticData) m_mapRankStaticData[row.m_uiRank] = &row;
}

RowRef<RankStaticData> RankStaticDataSingleton::GetStaticDataByRank(uint32_t uiRank) const {
  return RowOf(m_mapRankStaticData, uiRank);
}

int32_t RankStaticDataSingleton::GetRankCount() const { return int32_t(m_mapRankStaticData.size()); }

RowRef<RankStaticData> RankStaticDataSingleton::GetStaticDataByScore(uint32_t uiScore) const {
  RowRef<RankStaticData> last;
  // Takes the first row whose range holds the score. A score in a gap gets the last row, not the
  // nearest: with 0-99, 200-299 and 300-399, a score of 150 gives the third. Null comes back only
  // from an empty table.
  for (const RankStaticData& row : m_mapStaticData) {
    last = &row;
    if (row.m_uiRankScoreMin <= uiScore && uiScore <= row.m_uiRankScoreMax) break;
  }
  return last;
}

void RankRuleStaticDataSingleton::Load() {
  // The table gives just the start; the end is derived here, seven days later.
  ReadTable("RankRule", m_mapRankRuleStaticData,
            [](RankRuleStaticData& row, const Cells&) { row.m_dtEndTime = row.m_dtStartTime.AddDays(7); });
}

RowRef<RankRuleStaticData> RankRuleStaticDataSingleton::GetRankRuleStaticData(uint32_t ID) const {
  return m_mapRankRuleStaticData.Find(ID);
}

RowRef<RankRuleStaticData> RankRuleStaticDataSingleton::GetRankRuleStaticDataByTime(DateTime Time) const {
  // Both limits are exclusive, so at the very moment when one week ends and the next begins,
  // neither rule is found.
  for (const RankRuleStaticData& row : m_mapRankRuleStaticData)
    if (row.m_dtStartTime < Time && Time < row.m_dtEndTime) return &row;
  return nullptr;
}

void RankMatchTimeStaticDataSingleton::Load() { ReadTable("RankMatchTimeInfo", m_mapStaticData); }

RowRef<RankMatchTimeStaticData> RankMatchTimeStaticDataSingleton::GetRankMatchTime() const {
  // Gives the first row alone, whereas IsOpen looks through all of them.
  return m_mapStaticData.empty() ? nullptr : &m_mapStaticData[0];
}

bool RankMatchTimeStaticDataSingleton::IsOpen() const {
  // Minutes are dropped, so 18:59 is looked up as 18. With no rows the matches count as closed.
  const int hour = TimeMgr::Instance()->GetCurDateTime().hour();
  return std::ranges::any_of(m_mapStaticData, [hour](const RankMatchTimeStaticData& row) {
    return IsHourIn(row.m_OpenHour1, hour) || IsHourIn(row.m_OpenHour2, hour);
  });
}

void RankAwardDataSingleton::Load() { ReadTable("AwardNewInfo", m_mapStaticData); }

void RankGiftInfoStaticDataSingleton::Load() { ReadTable("RankGiftInfo", m_mapStaticData); }

void RankThemeInfoStaticDataSingleton::Load() { ReadTable("RankThemeInfo", m_mapStaticData); }

void PVPBonusStaticDataSingleton::Load() {
  ReadTable("PvpBonusInfo", m_rows, [](PVPBonusStaticData& row, const Cells& cells) {
    // The first reward may be money; what is no currency is an item as it stands.
    if (RowRef<CurrencyStaticData> money =
            CurrencyStaticDataSingleton::Instance()->GetStaticData(cells["Bonus1"].Unsigned()))
      row.m_ListBonusItem[0].item_id = money->m_uiItemID;
    // Must follow the replacement above, so that money is referred to by its item number and not
    // by its currency number.
    for (const ItemData& item : row.m_ListBonusItem) cells.Refer("ItemStaticData", item.item_id);
  });
  for (const PVPBonusStaticData& row : m_rows) m_mapStaticDataList[row.m_eBonusType].push_back(&row);
}

const List<RowRef<PVPBonusStaticData>>& PVPBonusStaticDataSingleton::GetStaticDataList(ePVPBonusType type) const {
  return GroupOf(m_mapStaticDataList, type);
}

void PVPBgStaticDataSingleton::Load() {
  // Each scene is entered as many times as its priority says, so a plain index into the list makes
  // a weighted choice. A priority of zero or less adds no entry, and such a scene is never drawn.
  ReadTable("PVPBGInfo", m_mapStaticData);
  for (const PvpBgStaticData& row : m_mapStaticData)
    m_ListRandomData.insert(m_ListRandomData.end(), size_t(std::max(row.m_iPriority, 0)), &row);
}

RowRef<PvpBgStaticData> PVPBgStaticDataSingleton::GetRandomData(int32_t iRandom) const {
  // The cast keeps the index in range for negative numbers too. With weights 2 and 1 the list is
  // A, A, B: 5 leaves remainder 2 and gives B, while -1 becomes 4294967295, leaves 0 and gives A.
  return m_ListRandomData.empty() ? nullptr : m_ListRandomData[uint32_t(iRandom) % m_ListRandomData.size()];
}
