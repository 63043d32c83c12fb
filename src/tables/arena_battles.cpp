/*
 * Loads the arena's rewards and opening hours and the pages of practice battles against the
 * computer. Rewards are merged into one list while they are read, so that money and items can be
 * handled alike. Practice stages are rows of their own, and each page collects references to its
 * stages as they are read. Whether a page is unlocked is not stored: it follows from the player's
 * current level each time it is asked.
 */
#include "tables/arena_battles.h"

#include "tables/columns.h"
#include "tables/game_facts.h"
#include "tables/items.h"

ROW(ArenaAwardInfo) {
  COLUMN(m_uiWin, "Win");
  COLUMN(m_uiGold, "Gold");
  COLUMN(m_uiDiamond, "Diamond");
  COLUMN(m_uiDust, "Dust");
  // Holds the items alone at first; Load puts the money in front of them.
  COLUMN(m_AwardList, "Item#", Counts("Item#Num") | Numbered(1, 4) | UpToZero | To("ItemStaticData"));
}
TABLE(ArenaAwardInfoStaticDataSingleton)

ROW(ArenaOpenInfoStaticData) {
  COLUMN(m_uiOpenHour, "OpenHour");
  COLUMN(m_uiOpenMin, "OpenMin");
  COLUMN(m_uiCloseHour, "CloseHour");
  COLUMN(m_uiCloseMin, "CloseMin");
  COLUMN(m_uiNeedItemId, "NeedItemId", To("ItemStaticData"));
  COLUMN(m_uiNeedItemNum, "NeedItemNum");
  COLUMN(m_uiNeedDiamond, "NeedDiamond");
}
TABLE(ArenaOpenInfoStaticDataSingleton, (GetStaticData, RowRef<ArenaOpenInfoStaticData>() const))

ROW(ManMachineStageCfg) {
  COLUMN(id, "PageID");
  COLUMN(m_OpenLevel, "OpenLV");
  COLUMN(m_LevelID, "Level", To("LevelStaticData"));
  COLUMN(m_HeroIcon, "HeroIcon", To("HeroStaticData"));
  COLUMN(m_FrameIcon, "HeroPro", To("ProfileIconStaticData"));
  COLUMN(m_StageName, "TitleLan", Lang);
  COLUMN(m_BriefName, "Lan", Lang);
}
ROW(ManMachineLevel) {
  MEMBER(id);
  MEMBER(m_ManMachineIcon);
  MEMBER(m_BattleType);
  MEMBER(m_ManMachineStages);
  MEMBER(manManMachineStages);
  MEMBER(IsUnLock);
}
TABLE(ManMachineStaticDataSingleton, GetLevelByID, m_UnLockMachineLevel, GetMachineLevel, IsManMachineStage,
      m_ManMachineLevels)

void ArenaAwardInfoStaticDataSingleton::Load() {
  ReadTable("ArenaAwardInfo", m_mapStaticData, [](ArenaAwardInfo& row, const Cells&) {
    // Amounts of zero are dropped before the rest goes in front of the items, in the order gold,
    // diamonds, dust. A row with 100 gold, no diamonds, 5 dust and one item ends up with three
    // entries: 100 gold, 5 dust, the item.
    List<ItemData> money{{kGoldItem, row.m_uiGold}, {kDiamondItem, row.m_uiDiamond}, {kDustItem, row.m_uiDust}};
    std::erase_if(money, [](const ItemData& item) { return item.item_count == 0; });
    row.m_AwardList.insert(row.m_AwardList.begin(), money.begin(), money.end());
  });
}

void ArenaOpenInfoStaticDataSingleton::Load() { ReadTable("ArenaOpenInfo", m_mapStaticData); }

// 1 is the value m_uiID starts with, and no column overwrites it, so this is the table's single
// row.
RowRef<ArenaOpenInfoStaticData> ArenaOpenInfoStaticDataSingleton::GetStaticData() const { return GetStaticData(1); }

List<RowRef<ManMachineStageCfg>> ManMachineLevel::manManMachineStages() const {
  // Works on a copy, so the page keeps its full list for a later call at a higher level. With
  // stages opening at 5, 10 and 20, a player of level 12 gets the first two.
  List<RowRef<ManMachineStageCfg>> open = m_ManMachineStages;
  uint32_t level = GameFacts::Current().Level();
  std::erase_if(open, [&](RowRef<ManMachineStageCfg> stage) { return stage->m_OpenLevel > level; });
  return open;
}

// A page opens with its easiest stage to reach: one stage within the player's level is enough. A
// page is locked while none is.
bool ManMachineLevel::IsUnLock() const { return !manManMachineStages().empty(); }

void ManMachineStaticDataSingleton::Load() {
  ReadTable("TrainningInfo", m_stages, [this](ManMachineStageCfg& stage, const Cells& cells) {
    // PageType is the id of the page. The column called PageID is the id of the stage.
    uint32_t id = cells["PageType"].Unsigned();
    ManMachineLevel* page = m_ManMachineLevels.Edit(id);
    if (!page) {
      page = &m_ManMachineLevels.Add();
      // The id has to be set before IndexLast, since it is the key by which Edit finds the page
      // for the next row with this PageType.
      page->id = id;
      m_ManMachineLevels.IndexLast();
      // Picture and battle type come from the first row of a page; later rows of the same page
      // only add their stage.
      page->m_ManMachineIcon = cells["PagePic"].Text();
      page->m_BattleType = cells["BattleType"].Unsigned();
    }
    // The page refers to the row in m_stages and owns no copy, so the stages must stay in place
    // for as long as the pages are used.
    page->m_ManMachineStages.push_back(&stage);
  });
}

RowRef<ManMachineLevel> ManMachineStaticDataSingleton::GetLevelByID(uint32_t id) const {
  return m_ManMachineLevels.Find(id);
}

List<RowRef<ManMachineLevel>> ManMachineStaticDataSingleton::m_UnLockMachineLevel() const {
  List<RowRef<ManMachineLevel>> pages = ListOf(m_ManMachineLevels);
  std::erase_if(pages, [](RowRef<ManMachineLevel> page) { return !page->IsUnLock(); });
  return pages;
}

RowRef<ManMachineLevel> ManMachineStaticDataSingleton::GetMachineLevel(int32_t index) const {
  const auto pages = m_UnLockMachineLevel();
  // A negative index becomes a huge size_t and so gets null like any index past the end. The index
  // counts unlocked pages only and is no id: with the first of three pages locked, 0 gives the
  // second. It can therefore mean another page after the player levels up.
  return size_t(index) < pages.size() ? pages[size_t(index)] : nullptr;
}

bool ManMachineStaticDataSingleton::IsManMachineStage(uint32_t battleType) const {
  // Looks through all pages, locked ones included, because the question is about the kind of
  // battle and not about the player.
  return std::ranges::find(m_ManMachineLevels, battleType, &ManMachineLevel::m_BattleType) != m_ManMachineLevels.end();
}
