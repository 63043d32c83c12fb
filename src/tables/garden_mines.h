// The levels of the garden's mines, and its recipes.
#pragma once

#include "tables/table.h"

// One level of a mine. The table is keyed by m_uiID, so m_iLevel alone doesn't find a row.
struct MineStaticData {
  uint32_t m_uiID = 0;
  std::string m_strName;
  int32_t m_iLevel = 0;
  int32_t m_iLevelUpTime = 0;
  int32_t m_iRequireBuilding = 0, m_iBuildingLevel = 0;
  uint32_t m_uiLevelUpItemSet = 0;
  int32_t m_iWorkerSlot = 0;
  List<uint32_t> m_ListDropTime;
  int32_t m_iLootNum = 0;
  List<uint32_t> m_ListItemShow;
  int32_t m_iSpecialDrop = 0, m_iSpecialDropCount = 0;
  std::string m_strPrefab;
};

class MineStaticDataSingleton : public Table<MineStaticDataSingleton, &MineStaticData::m_uiID> {
 public:
  void Load();
};

// Shares its upgrade, building and worker fields with MineStaticData, but yields an amount of gold
// where that one has loot and special drops.
struct GoldMineStaticData {
  uint32_t m_uiID = 0;
  std::string m_strName;
  int32_t m_iLevel = 0;
  int32_t m_iLevelUpTime = 0;
  int32_t m_iRequireBuilding = 0, m_iBuildingLevel = 0;
  uint32_t m_uiLevelUpItemSet = 0;
  int32_t m_iWorkerSlot = 0;
  List<uint32_t> m_ListDropTime;
  uint32_t m_uiDropGold = 0;
  std::string m_strPrefab;
};

class GoldMineStaticDataSingleton : public Table<GoldMineStaticDataSingleton, &GoldMineStaticData::m_uiID> {
 public:
  void Load();
};

// The shortest of the three: it has no required building, worker slots or prefab.
struct DustMineStaticData {
  uint32_t m_uiID = 0;
  std::string m_strName;
  int32_t m_iLevel = 0;
  int32_t m_iLevelUpTime = 0;
  uint32_t m_uiLevelUpItemSet = 0;
  List<uint32_t> m_ListDropTime;
  uint32_t m_uiDropDust = 0;
};

class DustMineStaticDataSingleton : public Table<DustMineStaticDataSingleton, &DustMineStaticData::m_uiID> {
 public:
  void Load();
};

// Load compares these values, 0 to 3, with the numbers in the Type column, so their order must
// stay in step with the table.
enum class RecipeType { Recipe_None, Recipe_Scroll, Recipe_Rune, Recipe_Food };

struct RecipeStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_uiProduct = 0;
  uint32_t m_uiType = 0;  // a RecipeType
  uint32_t m_uiItemSetInfo = 0;
  // Load fails on values that would be negative as a signed 64-bit number.
  uint64_t m_ulTime = 0;
  uint32_t m_uiLevel = 0;
};

class RecipeStaticDataSingleton : public Table<RecipeStaticDataSingleton, &RecipeStaticData::m_uiID> {
 public:
  void Load();
  const List<RowRef<RecipeStaticData>>& GetRecipeList(RecipeType type) const;

  // Filled by Load with references to this table's own rows; a row stands in one list at most.
  List<RowRef<RecipeStaticData>> m_ScrollList, m_RuneList, m_FoodList;
};
