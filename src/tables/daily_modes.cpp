/*
 * Binds the columns of the tower, endless battle, daily event, bond stage, claw machine and
 * explore tables and loads them. Most loaders only fill the keyed table of their class. The
 * endless battles also get an index by type, hero and difficulty, and the bond stages a ready
 * list; both refer to rows of the keyed table, so they are built after it is complete.
 */
#include "tables/daily_modes.h"

#include "tables/columns.h"

ROW(TowerInfoStateData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiLevelID, "LevelID", To("LevelStaticData"));
  COLUMN(m_uiBonus1, "Bonus1", To("CurrencyStaticData"));
  COLUMN(m_uiBonus1num, "Bonus1num");
  COLUMN(m_uiBonus2, "Bonus2", To("ItemStaticData"));
  COLUMN(m_uiBonus2num, "Bonus2num");
  COLUMN(m_uiBonus3, "Bonus3", To("ItemStaticData"));
  COLUMN(m_uiBonus3num, "Bonus3num");
  COLUMN(m_uiRepeatDisplay, "RepeatDisplay", Elements | To("ItemStaticData"));
  COLUMN(m_uiBuff, "Buff", Elements | To("SkillStaticData"));
  COLUMN(m_BackgroundRes, "BackgroundRes");
  COLUMN(m_uiIsBoss, "IsBoss");
}
TABLE(TowerInfoDataSingleton)

ROW(InfiniteInfoData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiNum, "Num");
  COLUMN(m_uiHP, "HP");
  COLUMN(m_sName, "Name", Strict);
  COLUMN(m_uiHeroID, "HeroID", To("HeroStaticData"));
  COLUMN(m_Difficulty, "Difficulty");
  COLUMN(m_uiOrder, "Order");
  COLUMN(m_sBackpicture, "Backpictuer", Strict);
  COLUMN(m_sNoticeInfo, "NoticeInfo", Strict);
  COLUMN(m_uiPictureID, "PictureID", Strict);
  COLUMN(m_uiLevelID, "LevelID", To("LevelStaticData"));
  COLUMN(m_uiNeedItem, "NeedItem", To("ItemStaticData"));
  COLUMN(m_uiNeedItemNum, "NeedItemNum");
  COLUMN(m_uiNeedID, "NeedID", To("InfiniteInfoData"));
  COLUMN(m_sLangID, "LangID", Strict | Lang);
  COLUMN(m_uiCanRevive, "CanRevive");
  COLUMN(m_uiDelBuff, "DelBuff");
  COLUMN(m_uiResetTurn, "ResetTurn");
  COLUMN(m_uiType, "Type");
  COLUMN(m_ShowLootList, "ShowLoot", NoEmpties);
  COLUMN(m_TeamSet, "TeamSet", NoEmpties);
  COLUMN(m_LootList, "Loot", NoEmpties);
  COLUMN(m_BuffGroupIDList, "BuffGroupID", NoEmpties);
  COLUMN(m_DropList, "Drop", NoEmpties | To("ItemStaticData"));
}
TABLE(InfiniteInfoStaticDataSingleton, GetHeroIDList)

ROW(DailyEventData) {
  // The table is keyed by this column and not by Id, so a lookup takes the weekday.
  COLUMN(m_uiWeekDay, "Weekday");
  COLUMN(m_uiID, "Id");
  COLUMN(m_strName, "Name", Lang);
  COLUMN(m_strWeekDay, "DayShow");
  COLUMN(m_sEventImage, "EventImage", Strict);
  COLUMN(m_uiItemImage, "ItemImage");
  COLUMN(m_LevelList, "LevelId", Elements | To("LevelStaticData"));
}
TABLE(DailyEventInfoStaticDataSingleton)

ROW(CakeChallengeData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_uLevelId, "LevelID", To("LevelStaticData"));
  COLUMN(m_sPic, "Pic", Strict);
  COLUMN(m_sLangId, "LangID", Strict | Lang);
  COLUMN(m_sLangIDEn, "LangIDEn", Strict);
  COLUMN(m_lItemShow, "ItemShow", To("ItemStaticData"));
}
TABLE(CakeChallengeStaticDataSingleton, GetCackChallengeDataList, m_listStaticData)

ROW(ClipAward) {
  COLUMN(HeroID, "HeroID", To("HeroStaticData"));
  COLUMN(weight, "Probability");
  COLUMN(ItemID, "ItemID", To("ItemStaticData"));
  COLUMN(ItemNum, "ItemNum");
  COLUMN(ItemRate, "ItemRate");
}
TABLE(ClipDollAwardDataSingleton, GetRandomIDArr)

ROW(ExploreLevelStaticData) { COLUMN(m_uiID, "ID"); }
TABLE(ExploreStaticDataSingleton)

void TowerInfoDataSingleton::Load() { ReadTable("TowerInfo", m_mapStaticData); }

void InfiniteInfoStaticDataSingleton::Load() {
  ReadTable("InfiniteInfo", m_mapStaticData);
  // The index holds addresses of rows, so it is built in a second pass, when no more rows are
  // added.
  for (const InfiniteInfoData& row : m_mapStaticData) {
    // try_emplace reports whether the hero is new to this type, which keeps the id list free of
    // repeats. Rows of one type for hero 5 easy, hero 5 normal and hero 8 easy give the list 5, 8.
    auto [group, is_new] = m_mapTypeStaticData[row.m_uiType].try_emplace(row.m_uiHeroID);
    if (is_new) m_HeroIDList[row.m_uiType].push_back(row.m_uiHeroID);
    // If two rows share type, hero and difficulty, the first one stays in the index.
    group->second.try_emplace(row.m_Difficulty, &row);
  }
}

const List<uint32_t>& InfiniteInfoStaticDataSingleton::GetHeroIDList(uint32_t Type) const {
  return GroupOf(m_HeroIDList, Type);
}

// Looks up the type first and then the hero within it. An unknown type gives null as well, and a
// failed lookup adds no empty group, as operator[] would.
const InfiniteInfoStaticDataSingleton::Group* InfiniteInfoStaticDataSingleton::GetHeroGroupData(uint32_t type,
                                                                                                uint32_t HeroID) const {
  auto* heroes = Find(m_mapTypeStaticData, type);
  return heroes ? Find(*heroes, HeroID) : nullptr;
}

void DailyEventInfoStaticDataSingleton::Load() { ReadTable("DailyEventInfo", m_mapStaticData); }

void CakeChallengeStaticDataSingleton::Load() {
  ReadTable("CakeChallengeInfo", m_mapStaticData);
  // Made once here, so that GetCackChallengeDataList can return the same list on each call.
  m_listStaticData = ListOf(m_mapStaticData);
}

const List<RowRef<CakeChallengeData>>& CakeChallengeStaticDataSingleton::GetCackChallengeDataList() const {
  return m_listStaticData;
}

void ClipDollAwardDataSingleton::Load() { ReadTable("UFOCatcherInfo", m_mapStaticData); }

// An even draw from the result is a weighted draw of heroes. Hero 7 with weight 2 and hero 9 with
// weight 3 give 7, 7, 9, 9, 9; a weight of 0 leaves the hero out. The list is built anew on each
// call, and its length is the sum of the weights.
List<uint32_t> ClipDollAwardDataSingleton::GetRandomIDArr() const {
  List<uint32_t> heroes;
  for (const ClipAward& award : m_mapStaticData) heroes.insert(heroes.end(), award.weight, award.HeroID);
  return heroes;
}

void ExploreStaticDataSingleton::Load() {
  // Each row is filled into a local that ends with the call, so m_mapStaticData stays empty.
  ReadCells("ExploreLevelInfo", [](const Cells& cells) {
    ExploreLevelStaticData row;
    cells.Fill(row);
    return true;
  });
}
