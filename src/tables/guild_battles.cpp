/*
 * Loads the guild battle's seasons, boss stages, and awards for bosses and ranks, and answers
 * questions about them. A boss is a run of stage rows, each covering a range of hit points; while
 * reading, Load groups them by boss and derives their index and the boss's full hit points. The
 * order of rows in the table matters: it decides the first stage of a boss and the current season.
 */
#include "tables/guild_battles.h"

#include "tables/columns.h"

ROW(GuildBattleConfigStaticData) {
  COLUMN(m_dtStartTime, "OpenTime");
  COLUMN(m_iLastDay, "BossResetDays");
  COLUMN(m_uOpenItemSetId, "OpenBossItemSet", To("ItemSetStaticData"));
  COLUMN(m_iAdvanceCloseHour, "ReTime");
  MEMBER(m_bElderCanOpen);
  MEMBER(m_dtEndTime);
}
ROW(GuildBossStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_iBossId, "BOSSID");
  COLUMN(m_uLevelId, "LevelID", To("LevelStaticData"));
  COLUMN(m_uNpcId, "NpcID", To("NpcStaticData"));
  COLUMN(m_IBgIndex, "Color");
  COLUMN(m_strNote, "Note");
  COLUMN(m_strDrawing, "Drawing");
  // Two numbers are used: the lowest and the highest hit points at which the stage applies.
  COLUMN(m_listHp, "Hp", Elements);
  MEMBER(m_iIndex);
  MEMBER(m_iMaxHp);
}
ROW(GuildBossAwardStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_iBossId, "BOSSID");
  COLUMN(m_iRankMin, "RankMin");
  COLUMN(m_iRankMax, "RankMax");
  COLUMN(m_listGift, "Gift", Counts("GiftNum") | Elements | To("ItemStaticData"));
}
ROW(GuildBattleRankAwardStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_eType, "Type");
  COLUMN(m_iRank, "Rank");
  COLUMN(m_uGiftId, "Gift", To("ItemStaticData"));
  COLUMN(m_uGiftNum, "GiftNum");
}
TABLE(GuildBattleStaticDataSingleton, BattleConfigStaticData, GetBossCount, GetBossIdList, GetInitialBossData,
      GetBossData, GetBossAwardDataList, GetRankAwardData, GuildBattleTeamIndex)

void GuildBattleStaticDataSingleton::Load() {
  ReadTable("GuildBossTime", seasons, [](GuildBattleConfigStaticData& row, const Cells& cells) {
    constexpr int elder = 2;
    row.m_bElderCanOpen = cells["OpenBossPosition"].Integer() == elder;
    // The start must already be in the row. A start on the 1st with 7 days gives an end on the
    // 8th.
    row.m_dtEndTime = row.m_dtStartTime.AddDays(row.m_iLastDay);
  });
  ReadTable("GuildBoss", stages, [this](GuildBossStaticData& row, const Cells& cells) {
    // GetBossData and the lines below read elements 0 and 1 without a test.
    if (row.m_listHp.size() < 2) cells["Hp"].Fail("is no range");
    List<RowRef<GuildBossStaticData>>& of_boss = m_mapBossDataList[row.m_iBossId];
    // Taken before the push, so a boss's stages count from 0.
    row.m_iIndex = int32_t(of_boss.size());
    // The reference is taken while the table is still being read, so stages must keep its rows in
    // place as it grows.
    of_boss.push_back(&row);
    // The first stage's upper bound is the boss's full hit points, so that stage must come first
    // in the table. With 501 to 1000 followed by 0 to 500, both rows get 1000. The push has to
    // come before this, as the first row reads its own range.
    row.m_iMaxHp = of_boss[0]->m_listHp[1];
  });
  ReadTable("GuildDrop", awards, [](GuildBossAwardStaticData& row, const Cells&) {
    // A 0 in the table means that the range has no upper end; the largest integer lets plain
    // comparisons work.
    if (row.m_iRankMax == 0) row.m_iRankMax = INT32_MAX;
  });
  for (const GuildBossAwardStaticData& row : awards) m_mapBossAwardDataList[row.m_iBossId].push_back(&row);
  ReadTable("GuildRank", rank_awards);
}

RowRef<GuildBattleConfigStaticData> GuildBattleStaticDataSingleton::BattleConfigStaticData() const {
  // The last row counts as the current season; an empty table gives null.
  return seasons.empty() ? nullptr : &seasons[seasons.size() - 1];
}

int32_t GuildBattleStaticDataSingleton::GetBossCount() const { return int32_t(m_mapBossDataList.size()); }

List<int32_t> GuildBattleStaticDataSingleton::GetBossIdList() const {
  List<int32_t> ids;
  // Index 0 occurs once for each boss, so no id repeats. Walking the stages also keeps table
  // order, which an unordered map would not promise.
  for (const GuildBossStaticData& stage : stages)
    if (stage.m_iIndex == 0) ids.push_back(stage.m_iBossId);
  return ids;
}

RowRef<GuildBossStaticData> GuildBattleStaticDataSingleton::GetInitialBossData(int32_t iBossId) const {
  const auto& of_boss = GroupOf(m_mapBossDataList, iBossId);
  return of_boss.empty() ? nullptr : of_boss[0];
}

// Returns the first stage whose range holds iCurHp, bounds included. In the example above, 300
// passes over the first stage and stops at the second. If no range fits, the boss's last stage is
// returned.
RowRef<GuildBossStaticData> GuildBattleStaticDataSingleton::GetBossData(int32_t iBossId, int32_t iCurHp) const {
  RowRef<GuildBossStaticData> last;
  for (RowRef<GuildBossStaticData> stage : GroupOf(m_mapBossDataList, iBossId)) {
    last = stage;
    if (stage->m_listHp[0] <= iCurHp && iCurHp <= stage->m_listHp[1]) break;
  }
  return last;
}

const List<RowRef<GuildBossAwardStaticData>>& GuildBattleStaticDataSingleton::GetBossAwardDataList(
    int32_t iBossId) const {
  return GroupOf(m_mapBossAwardDataList, iBossId);
}

RowRef<GuildBattleRankAwardStaticData> GuildBattleStaticDataSingleton::GetRankAwardData(eType type,
                                                                                        int32_t iRank) const {
  // The rank must match exactly, as these rows hold a single rank and not a range.
  for (const GuildBattleRankAwardStaticData& row : rank_awards)
    if (row.m_eType == type && row.m_iRank == iRank) return &row;
  return nullptr;
}

// A constant of the code, not read from any of the tables.
int32_t GuildBattleStaticDataSingleton::GuildBattleTeamIndex() const { return 4; }
