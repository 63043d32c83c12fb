/*
 * Binds the columns of the garden tables to row structs and loads each table into its singleton.
 * The ROW blocks pair a member with a column name, and Load hands the table's name and the
 * singleton's own row store to ReadTable. Columns that hold lists of pairs don't fit a plain
 * COLUMN, so two of the loads pass a callback that runs ReadPairs on the cell. The lookups read
 * the loaded rows only, so Load has to come first.
 */
#include "tables/garden.h"

#include "engine/text.h"
#include "tables/columns.h"

namespace {

// "{100,30},{200,60}"
List<GardenPair> ReadPairs(const Cell& cell) {
  // The text is cut at every comma, also those inside braces, and the pairs are rebuilt by
  // position. The example gives "{100", "30}", "{200", "60}", then 100, 30, 200, 60, and finally
  // {100,30} and {200,60}.
  List<int32_t> numbers;
  for (const std::string& piece : Split(cell.Text(), ",")) {
    auto number = ReadNumber<int32_t>(Trim(piece, "{}"));
    // The next line dereferences number without a test, so this counts on Fail not returning.
    if (!number) cell.Fail("holds something that is no whole number");
    numbers.push_back(*number);
  }
  // With three numbers the loop below would read numbers[3], past the end.
  if (numbers.size() % 2) cell.Fail("lacks the second number of its last pair");
  List<GardenPair> pairs;
  for (size_t i = 0; i < numbers.size(); i += 2) pairs.push_back({numbers[i], numbers[i + 1]});
  return pairs;
}

}  // namespace

MEMBERS(GardenPair, void, first, second)
ROW(GardenEventData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiType, "Type");
  COLUMN(m_SlotPoint, "SlotPoint", Decimals);
  COLUMN(m_Name, "Name");
  COLUMN(m_SlotDiamond, "SlotDiamond", Decimals);
  COLUMN(m_SlotLevel, "SlotLevel", Decimals);
  COLUMN(m_IsOpen, "IsOpen");
  // The member's name differs from the column's here; the string is the one that names the column.
  COLUMN(m_NeedTime, "CostTime", Decimals);
  COLUMN(OpenLevel, "OpenLevel");
  COLUMN(CanLVup, "CanLVup");
  COLUMN(CostID, "CostID", To("ItemStaticData"));
  COLUMN(CostCount, "CostCount");
  COLUMN(Background, "Background", Strict);
  // No column is bound here, because Load fills LVup through ReadPairs.
  MEMBER(LVup);
}
TABLE(GardenInfoStaticDataSingleton)

void GardenInfoStaticDataSingleton::Load() {
  ReadTable("GardenInfo", m_mapStaticData,
            [](GardenEventData& row, const Cells& cells) { row.LVup = ReadPairs(cells["LVup"]); });
}

ROW(ChooseInfoEventData) {
  COLUMN(m_uiID, "ID");
  // These ids lead to ItemInfoEventData rows, not to bag items; the bag item is one step further,
  // in that row's m_itemID.
  COLUMN(m_GardenItems, "GardenItemList", Decimals | To("ItemInfoEventData"));
  COLUMN(m_GardenID, "GardenID", To("GardenEventData"));
  COLUMN(m_Rate, "Rate");
  COLUMN(m_ColorBones, "ColorBonus");
  COLUMN(m_Color, "Color");
  COLUMN(m_Number, "Num");
  COLUMN(m_CanChoose, "CanChoose");
  COLUMN(m_Background, "Background");
  COLUMN(m_Icon, "Icon", Strict);
}
TABLE(GardenChooseInfoStaticDataSingleton, GetGardenIDFromDic)

void GardenChooseInfoStaticDataSingleton::Load() { ReadTable("GardenChooseInfo", m_mapStaticData); }

// The table is keyed by the choice's own id, so finding a building's choices takes a scan of all
// rows. The list is built anew on each call, in the order of iteration, refers to the stored rows,
// and is empty if no row matches.
List<RowRef<ChooseInfoEventData>> GardenChooseInfoStaticDataSingleton::GetGardenIDFromDic(uint32_t gardenid) const {
  List<RowRef<ChooseInfoEventData>> options;
  for (const ChooseInfoEventData& row : m_mapStaticData)
    if (row.m_GardenID == gardenid) options.push_back(&row);
  return options;
}

ROW(GardenNoChooseEventData) {
  // This is the table's key, not the ID column, so a building is meant to have one row here.
  COLUMN(gardenID, "GardenID", To("GardenEventData"));
  COLUMN(id, "ID");
  COLUMN(gardenItem, "GardenItem", To("ItemInfoEventData"));
  COLUMN(HeroC, "HeroC");
  COLUMN(HeroB, "HeroB");
  COLUMN(HeroA, "HeroA");
  COLUMN(HeroS, "HeroS");
  COLUMN(background, "Background", Strict);
  MEMBER(lvcof);
}
TABLE(GardenNoChooseStaticDataSingleton, GetDataFromGardenId)

void GardenNoChooseStaticDataSingleton::Load() {
  ReadTable("GardenNoChooseInfo", m_mapStaticData,
            [](GardenNoChooseEventData& row, const Cells& cells) { row.lvcof = ReadPairs(cells["LVCalculate"]); });
}
// A direct lookup, since the rows are keyed by building.
RowRef<GardenNoChooseEventData> GardenNoChooseStaticDataSingleton::GetDataFromGardenId(uint32_t gardenid) const {
  return m_mapStaticData.Find(gardenid);
}

ROW(ItemInfoEventData) {
  COLUMN(m_uiID, "GardenItemId");
  COLUMN(m_name, "Name");
  COLUMN(m_itemID, "ItemId", To("ItemStaticData"));
  COLUMN(HeroC, "HeroC");
  COLUMN(HeroB, "HeroB");
  COLUMN(HeroA, "HeroA");
  COLUMN(HeroS, "HeroS");
}
TABLE(GardenItemInfoStaticDataSingleton)

void GardenItemInfoStaticDataSingleton::Load() { ReadTable("GardenItemInfo", m_mapStaticData); }

ROW(ExploreEventData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_DropID, "DropID", To("DropStaticData"));
  COLUMN(m_GardenID, "GardenID", To("GardenEventData"));
  COLUMN(m_Name, "Name", Strict);
  COLUMN(m_ItemIDShow, "ItemIDShow", Decimals | To("ItemStaticData"));
  COLUMN(m_Background, "Background", Strict);
  COLUMN(m_UnlockLv, "UnlockLv");
  COLUMN(m_LangShow, "LangShow", Strict);
}
TABLE(GardenExploreInfoStaticDataSingleton)

void GardenExploreInfoStaticDataSingleton::Load() { ReadTable("GardenExpeditionInfo", m_mapStaticData); }

ROW(GardenMineRefreshData) {
  COLUMN(m_iCount, "Count");
  COLUMN(m_iDiamond, "Diamond");
}
TABLE(GardenMineRefreshStaticDataSingleton)

void GardenMineRefreshStaticDataSingleton::Load() { ReadTable("GardenMineRefreshInfo", m_mapStaticData); }

// The key is the number of the refresh, so uiId is that count. A count without a row yields 0,
// which a caller can't tell from a row whose price is 0.
int32_t GardenMineRefreshStaticDataSingleton::GetStaticData(int32_t uiId) const {
  auto row = m_mapStaticData.Find(uiId);
  return row ? row->m_iDiamond : 0;
}

ROW(TicketInfoEventData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_name, "Note");
  COLUMN(m_itemID, "ItemID", To("ItemStaticData"));
  COLUMN(m_time, "Min");
}
TABLE(GardenTicketInfoStaticDataSingleton)

void GardenTicketInfoStaticDataSingleton::Load() { ReadTable("GardenTicketInfo", m_mapStaticData); }
