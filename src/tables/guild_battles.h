// The guild's battle: its season, the bosses in their stages, and what ranks earn.
#pragma once

#include "engine/date_time.h"
#include "tables/item_data.h"
#include "tables/table.h"

struct GuildBattleConfigStaticData {
  DateTime m_dtStartTime;
  int32_t m_iLastDay = 0;        // days
  bool m_bElderCanOpen = false;  // opens a boss, as the chief does
  uint32_t m_uOpenItemSetId = 0;
  int32_t m_iAdvanceCloseHour = 0;  // challenges close so many hours before the end
  DateTime m_dtEndTime;
};

struct GuildBossStaticData {
  uint32_t m_uId = 0;
  int32_t m_iBossId = 0;
  uint32_t m_uLevelId = 0;
  uint32_t m_uNpcId = 0;
  int32_t m_IBgIndex = 0;
  int32_t m_iIndex = 0;  // the stage, from 0
  int32_t m_iMaxHp = 0;  // of the whole boss
  std::string m_strNote, m_strDrawing;
  List<int32_t> m_listHp;  // the stage's lowest and highest
};

struct GuildBossAwardStaticData {
  uint32_t m_uId = 0;
  int32_t m_iBossId = 0;
  int32_t m_iRankMin = 0, m_iRankMax = 0;
  List<ItemData> m_listGift;
};

struct GuildBattleRankAwardStaticData {
  enum class eType { Guild = 1, Personal };

  uint32_t m_uId = 0;
  eType m_eType{};
  int32_t m_iRank = 0;
  uint32_t m_uGiftId = 0, m_uGiftNum = 0;
};

class GuildBattleStaticDataSingleton : public Singleton<GuildBattleStaticDataSingleton> {
 public:
  using eType = GuildBattleRankAwardStaticData::eType;

  void Load();
  RowRef<GuildBattleConfigStaticData> BattleConfigStaticData() const;
  int32_t GetBossCount() const;
  List<int32_t> GetBossIdList() const;  // as the file names them first
  RowRef<GuildBossStaticData> GetInitialBossData(int32_t iBossId) const;
  // The stage in which the boss is with these hit points; its last one where they fit none.
  RowRef<GuildBossStaticData> GetBossData(int32_t iBossId, int32_t iCurHp) const;
  const List<RowRef<GuildBossAwardStaticData>>& GetBossAwardDataList(int32_t iBossId) const;
  RowRef<GuildBattleRankAwardStaticData> GetRankAwardData(eType type, int32_t iRank) const;
  int32_t GuildBattleTeamIndex() const;  // among the player's teams

  RowList<GuildBattleConfigStaticData> seasons;
  RowList<GuildBossStaticData> stages;
  RowGroups<GuildBossStaticData, int32_t> m_mapBossDataList;
  RowList<GuildBossAwardStaticData> awards;
  RowGroups<GuildBossAwardStaticData, int32_t> m_mapBossAwardDataList;
  RowList<GuildBattleRankAwardStaticData> rank_awards;
};
