/*
 * Binds the columns of four tables to their row types and loads each into a map keyed by the row's
 * first column. Three of the loads take the rows as they are read, while the one for chapters also
 * corrects the difficulty of each row. The two counting methods give the number of rows, so they
 * return 0 until Load has run.
 */
#include "tables/chapters.h"

#include "tables/columns.h"

ROW(BookStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strName, "Name", Strict);
  // An enumeration is read as a plain number and not checked against its enumerators; Load deals
  // with the values that name none.
  COLUMN(m_eType, "Type");
  COLUMN(m_uiUnlockItemSet, "UnlockItemSet", To("ItemSetStaticData"));
  COLUMN(m_uiStartLevel, "StartLevel", To("LevelStaticData"));
  COLUMN(m_uiFinishLevel, "FinishLevel", To("LevelStaticData"));
  COLUMN(m_uiStartLevelHard, "StartLevelHard", To("LevelStaticData"));
  COLUMN(m_uiFinishLevelHard, "FinishLevelHard", To("LevelStaticData"));
  COLUMN(m_uiPreBookID1, "PreBookID1", To("BookStaticData"));
  COLUMN(m_uiPreBookID2, "PreBookID2", To("BookStaticData"));
  COLUMN(m_uiPreBookID3, "PreBookID3", To("BookStaticData"));
  COLUMN(m_uiChallenge1, "Challenge1");
  COLUMN(m_uiChallenge2, "Challenge2");
  COLUMN(m_uiChallenge3, "Challenge3");
  COLUMN(m_uiDiamond1, "Diamond1");
  COLUMN(m_uiDiamond2, "Diamond2");
  COLUMN(m_uiDiamond3, "Diamond3");
  COLUMN(m_uiChapter, "Chapter");
  COLUMN(m_uiLevelNum, "LevelNum");
  COLUMN(m_uiBelongTo, "BelongTo", Optional);
  // Strict and Optional work together in these three: the column may be absent or null, which
  // leaves the text empty, but a value that is there must be a JSON text.
  COLUMN(m_uiKingName, "KingName", Strict | Optional | Lang);
  COLUMN(m_uiKingPic, "KingPic", Strict | Optional);
  COLUMN(m_uiKingBgPic, "KingBgPic", Strict | Optional);
  // Limits and bonuses drop their zeros separately. They match by index only while the file has
  // its zeros at the same places in both, as 10,0,30 beside 7,0,9 gives 10,30 and 7,9.
  COLUMN(m_uiStarLimit, "StarLimit", NoEmpties | NoZeros);
  COLUMN(m_uiStarBonus, "StarBonus", NoEmpties | NoZeros | To("AchievementData"));
  COLUMN(m_ListItemDrop, "ItemDrop", NoEmpties | NoZeros | To("ItemStaticData"));
  COLUMN(m_ListHeroDrop, "HeroDrop", NoEmpties | NoZeros | To("HeroStaticData"));
  COLUMN(m_ListItemDropHard, "ItemDropHard", NoEmpties | NoZeros | To("ItemStaticData"));
  COLUMN(m_ListHeroDropHard, "HeroDropHard", NoEmpties | NoZeros | To("HeroStaticData"));
  COLUMN(m_uiLevelIDSet, "LevelIDSet", NoEmpties | NoZeros | To("LevelStaticData"));
  COLUMN(m_strDes, "Des", Strict);
  COLUMN(m_strPrefab, "Prefab", Strict);
  COLUMN(m_strScene, "Scene", Strict);
}
TABLE(BookStaticDataSingleton, GetBookCount)

ROW(LevelPageData) {
  COLUMN(m_uiLevelID, "LevelID", To("LevelStaticData"));
  COLUMN(m_uiPageID, "PageID");
}
TABLE(LevelPageDataSingleton)

ROW(AdventureStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strName, "Name", Strict);
  COLUMN(m_iLevel, "Level");
  COLUMN(m_iLevelUpExp, "LevelUpExp");
  COLUMN(m_uiUnitNeedBread, "NeedBread");
  COLUMN(m_iGetExp, "GetExp");
  COLUMN(m_iWorkerSlot, "WorkerSlot");
  COLUMN(m_ListDropTime, "DropTime", NoEmpties);
  COLUMN(m_iLootNum, "LootNum");
  COLUMN(m_iDustMin, "DustMin");
  COLUMN(m_iDustMax, "DustMax");
  COLUMN(m_ListItemShow, "LootItemShow", NoEmpties | To("ItemStaticData"));
  COLUMN(m_ListHero, "Hero", NoEmpties | To("HeroStaticData"));
  // NoZeros is left out on purpose of place: a rate of 0 stays in the list, so the rates after it
  // keep their index beside m_ListHero.
  COLUMN(m_ListHeroRate, "HeroRate", NoEmpties);
  COLUMN(m_strPrefab, "Prefab", Strict);
}
TABLE(AdventureStaticDataSingleton)

ROW(SweepResetStaticData) {
  COLUMN(m_uResetNum, "ResetNum");
  COLUMN(m_uCostCount, "Diamond");
}
TABLE(SweepResetStaticDataSingleton, UiMaxResetCount)

void BookStaticDataSingleton::Load() {
  ReadTable("BookInfo", m_mapStaticData, [](BookStaticData& row, const Cells&) {
    // After this a row is either Hard or Normal, so code that compares with one of them may take
    // the rest for the other.
    if (row.m_eType != eDifficultType::Hard) row.m_eType = eDifficultType::Normal;
  });
}

// Counts the rows of both difficulties together, so it is not the number of chapters in one of
// them.
int32_t BookStaticDataSingleton::GetBookCount() const { return int32_t(m_mapStaticData.size()); }

void LevelPageDataSingleton::Load() { ReadTable("LevelPageInfo", m_mapStaticData); }

void AdventureStaticDataSingleton::Load() { ReadTable("AdventureInfo", m_mapStaticData); }

void SweepResetStaticDataSingleton::Load() { ReadTable("ResetCountInfo", m_mapStaticData); }

// The row count equals the highest reset number only while the numbers run from 1 without gaps:
// rows 1, 2 and 3 give 3.
uint32_t SweepResetStaticDataSingleton::UiMaxResetCount() const { return uint32_t(m_mapStaticData.size()); }
