/*
 * Binds and loads the tables of the three kinds of mine and of the recipes. The mines need no more
 * than their column lists, and their rows are found by id. The recipes are checked while they are
 * read and then sorted by type into three lists, which GetRecipeList hands out by reference.
 */
#include "tables/garden_mines.h"

#include "tables/columns.h"

ROW(MineStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strName, "Name", Strict);
  COLUMN(m_iLevel, "Level");
  COLUMN(m_iLevelUpTime, "LevelUpTime");
  COLUMN(m_iRequireBuilding, "RequireBuilding");
  COLUMN(m_iBuildingLevel, "BuildingLevel");
  COLUMN(m_uiLevelUpItemSet, "LevelUpItemSet", To("ItemSetStaticData"));
  COLUMN(m_iWorkerSlot, "WorkerSlot");
  COLUMN(m_ListDropTime, "DropTime", NoEmpties);
  COLUMN(m_iLootNum, "LootNum");
  // A list of item ids, unlike the gold and dust mines, whose yield is a single number.
  COLUMN(m_ListItemShow, "LootItemShow", NoEmpties | NoZeros | To("ItemStaticData"));
  COLUMN(m_iSpecialDrop, "SpecialDrop");
  COLUMN(m_iSpecialDropCount, "SpecialDropCount");
  COLUMN(m_strPrefab, "Prefab", Strict);
}
TABLE(MineStaticDataSingleton)

void MineStaticDataSingleton::Load() { ReadTable("mineInfo", m_mapStaticData); }

ROW(GoldMineStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strName, "Name", Strict);
  COLUMN(m_iLevel, "Level");
  COLUMN(m_iLevelUpTime, "LevelUpTime");
  COLUMN(m_iRequireBuilding, "RequireBuilding");
  COLUMN(m_iBuildingLevel, "BuildingLevel");
  COLUMN(m_uiLevelUpItemSet, "LevelUpItemSet", To("ItemSetStaticData"));
  COLUMN(m_iWorkerSlot, "WorkerSlot");
  COLUMN(m_ListDropTime, "DropTime", NoEmpties);
  COLUMN(m_uiDropGold, "DropGold");
  COLUMN(m_strPrefab, "Prefab", Strict);
}
TABLE(GoldMineStaticDataSingleton)

void GoldMineStaticDataSingleton::Load() { ReadTable("GoldMineInfo", m_mapStaticData); }

ROW(DustMineStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strName, "Name", Strict);
  COLUMN(m_iLevel, "Level");
  COLUMN(m_iLevelUpTime, "LevelUpTime");
  COLUMN(m_uiLevelUpItemSet, "LevelUpItemSet", To("ItemSetStaticData"));
  COLUMN(m_ListDropTime, "DropTime", NoEmpties);
  COLUMN(m_uiDropDust, "DropDust");
}
TABLE(DustMineStaticDataSingleton)

void DustMineStaticDataSingleton::Load() { ReadTable("DustMineInfo", m_mapStaticData); }

ROW(RecipeStaticData) {
  COLUMN(m_uiID, "ID");
  // No To stands here, unlike at ItemSetInfo, so no target table is declared for the product.
  COLUMN(m_uiProduct, "Product");
  COLUMN(m_uiType, "Type");
  COLUMN(m_uiItemSetInfo, "ItemSetInfo", To("ItemSetStaticData"));
  COLUMN(m_ulTime, "Time");
  COLUMN(m_uiLevel, "Level");
}
TABLE(RecipeStaticDataSingleton, GetRecipeList, m_ScrollList, m_RuneList, m_FoodList)

void RecipeStaticDataSingleton::Load() {
  ReadTable("RecipeInfo", m_mapStaticData, [](RecipeStaticData& row, const Cells& cells) {
    // m_ulTime is unsigned, so a negative time would sit in it as a huge number. Cast to signed,
    // anything from 2^63 up shows as negative again: 18446744073709551615 becomes -1 and fails.
    if (int64_t(row.m_ulTime) < 0) cells["Time"].Fail("is no time");
  });
  // The lists refer to rows in m_mapStaticData and don't copy them. A row of another type, such as
  // 0, gets into no list but can still be found by id. Nothing clears the lists first, so Load
  // counts on running once.
  for (const RecipeStaticData& row : m_mapStaticData) {
    if (row.m_uiType == uint32_t(RecipeType::Recipe_Scroll)) m_ScrollList.push_back(&row);
    if (row.m_uiType == uint32_t(RecipeType::Recipe_Rune)) m_RuneList.push_back(&row);
    if (row.m_uiType == uint32_t(RecipeType::Recipe_Food)) m_FoodList.push_back(&row);
  }
}

const List<RowRef<RecipeStaticData>>& RecipeStaticDataSingleton::GetRecipeList(RecipeType type) const {
  // The method returns a reference, so the empty answer for Recipe_None or an unknown value needs
  // an object that outlives the call.
  static const List<RowRef<RecipeStaticData>> none;
  switch (type) {
    case RecipeType::Recipe_Scroll:
      return m_ScrollList;
    case RecipeType::Recipe_Rune:
      return m_RuneList;
    case RecipeType::Recipe_Food:
      return m_FoodList;
    default:
      return none;
  }
}
