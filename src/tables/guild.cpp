/*
 * Loads the guild's levels of membership and rights, the gifts of its activity ranking and its
 * named settings. The four positions of a guild row come from numbered columns and become a small
 * keyed table inside that row. The ranking gifts are kept in table order, which both the search by
 * rank and the highest rank rely on.
 */
#include "tables/guild.h"

#include "tables/columns.h"

ROW(GuildStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_strNote, "Note");
  COLUMN(m_uMermberNum, "GuildMermber");
  MEMBER(m_mapMemberSaticData);
}
MEMBERS(GuildMemberStaticData, void, m_iType, m_uNum, m_ManagePerList, m_HandlePerList)
ROW(GuildActivityStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_iRankMin, "RankMin");
  COLUMN(m_iRankMax, "RankMax");
  COLUMN(m_uChiefGiftShowId, "Gift1Show", To("ItemStaticData"));
  COLUMN(m_uMemberGiftShowId, "Gift2Show", To("ItemStaticData"));
  // Item ids come from Gift1 and their amounts from Gift1Num, joined into one list.
  COLUMN(m_ListChiefGiftItem, "Gift1", Counts("Gift1Num") | Elements | NoZeros | To("ItemStaticData"));
  COLUMN(m_ListMemberGiftItem, "Gift2", Counts("Gift2Num") | Elements | NoZeros | To("ItemStaticData"));
}
TABLE(GuildStaticDataSingleton, MaxActivityRank, GetActivityData, m_ListActivityData, maxActivityRank)

void GuildStaticDataSingleton::Load() {
  ReadTable("GuildInfo", m_mapStaticData, [](GuildStaticData& row, const Cells& cells) {
    constexpr int positions = 4, managing_positions = 3;
    for (int n = 1; n <= positions; ++n) {
      GuildMemberStaticData& member = row.m_mapMemberSaticData.Add();
      member.m_iType = n;
      member.m_uNum = cells[NumberedName("Position#", n)].Unsigned();
      // Only positions 1 to 3 have a Manage column; the fourth keeps an empty list.
      if (n <= managing_positions)
        for (uint32_t right : cells[NumberedName("Manage#", n)].Integers(Keep::Elements))
          member.m_ManagePerList.push_back(GuildManagePermissionType(right));
      Cell handling = cells[NumberedName("Function#", n)];
      if (!handling.IsNull())
        for (uint32_t right : handling.Integers(Keep::Elements))
          member.m_HandlePerList.push_back(GuildHandlePermissionType(right));
      // The key, m_iType, is set after Add, so the entry can be indexed only now.
      row.m_mapMemberSaticData.IndexLast();
    }
  });
  ReadTable("GuildActivityGift", m_ListActivityData);
  // Takes the last row's upper bound, so the rows must ascend by rank: if they end with 51 to 100,
  // the result is 100. An empty table leaves 0.
  if (!m_ListActivityData.empty()) maxActivityRank = m_ListActivityData[m_ListActivityData.size() - 1].m_iRankMax;
}

int32_t GuildStaticDataSingleton::MaxActivityRank() const { return maxActivityRank; }

// Both bounds are inclusive, and the first matching row wins. A rank outside all ranges gives
// null.
RowRef<GuildActivityStaticData> GuildStaticDataSingleton::GetActivityData(int32_t rankIndex) const {
  for (const GuildActivityStaticData& row : m_ListActivityData)
    if (row.m_iRankMin <= rankIndex && rankIndex <= row.m_iRankMax) return &row;
  return nullptr;
}

ROW(GuildConfigStaticData) {
  COLUMN(m_strFunction, "Function");
  // An ordinary field here; the table is keyed by m_strFunction, so settings are found by name.
  COLUMN(m_uId, "ID");
  COLUMN(m_uValue, "Value");
  COLUMN(m_ListValue, "ArrayValue", Elements);
}
TABLE(GuildConfigStaticDataSingleton)

void GuildConfigStaticDataSingleton::Load() { ReadTable("GuildConfigInfo", m_mapStaticData); }
