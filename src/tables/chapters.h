// The chapters of the story, and the tables around them.
#pragma once

#include "foundation/lobby_types.h"
#include "tables/table.h"

// A chapter of one difficulty. Normal ones have the ids from 1 on, hard ones those from 41 on.
struct BookStaticData {
  uint32_t m_uiID = 0;
  std::string m_strName;
  eDifficultType m_eType{};
  uint32_t m_uiUnlockItemSet = 0;
  uint32_t m_uiStartLevel = 0, m_uiFinishLevel = 0;  // the levels between have the ids between
  uint32_t m_uiStartLevelHard = 0, m_uiFinishLevelHard = 0;
  uint32_t m_uiPreBookID1 = 0, m_uiPreBookID2 = 0, m_uiPreBookID3 = 0;
  uint32_t m_uiChallenge1 = 0, m_uiChallenge2 = 0, m_uiChallenge3 = 0;
  uint32_t m_uiDiamond1 = 0, m_uiDiamond2 = 0, m_uiDiamond3 = 0;
  uint32_t m_uiChapter = 0;
  uint32_t m_uiLevelNum = 0;
  uint32_t m_uiBelongTo = 0;  // its region; the region's boss is told by its first chapter
  std::string m_uiKingName;   // a language id
  std::string m_uiKingPic, m_uiKingBgPic;
  List<uint32_t> m_uiStarLimit;  // the stars needed for each of its rewards
  List<uint32_t> m_uiStarBonus;  // and the achievements that hold them
  List<uint32_t> m_ListItemDrop, m_ListHeroDrop, m_ListItemDropHard, m_ListHeroDropHard;
  List<uint32_t> m_uiLevelIDSet;  // in map order
  std::string m_strDes, m_strPrefab, m_strScene;
};

class BookStaticDataSingleton : public Table<BookStaticDataSingleton, &BookStaticData::m_uiID> {
 public:
  void Load();
  int32_t GetBookCount() const;
};

struct LevelPageData {
  uint32_t m_uiLevelID = 0;
  uint32_t m_uiPageID = 0;
};

class LevelPageDataSingleton : public Table<LevelPageDataSingleton, &LevelPageData::m_uiLevelID> {
 public:
  void Load();
};

struct AdventureStaticData {
  uint32_t m_uiID = 0;
  std::string m_strName;
  int32_t m_iLevel = 0;
  int32_t m_iLevelUpExp = 0;
  uint32_t m_uiUnitNeedBread = 0;
  int32_t m_iGetExp = 0;
  int32_t m_iWorkerSlot = 0;
  List<int32_t> m_ListDropTime;
  int32_t m_iLootNum = 0;
  int32_t m_iDustMin = 0, m_iDustMax = 0;
  List<int32_t> m_ListItemShow;
  List<int32_t> m_ListHero, m_ListHeroRate;
  std::string m_strPrefab;
};

class AdventureStaticDataSingleton : public Table<AdventureStaticDataSingleton, &AdventureStaticData::m_uiID> {
 public:
  void Load();
};

// What it costs to fight a used-up level again.
struct SweepResetStaticData {
  uint32_t m_uResetNum = 0;   // the first reset of the day is 1
  uint32_t m_uCostCount = 0;  // diamonds
};

class SweepResetStaticDataSingleton : public Table<SweepResetStaticDataSingleton, &SweepResetStaticData::m_uResetNum> {
 public:
  void Load();
  uint32_t UiMaxResetCount() const;
};
