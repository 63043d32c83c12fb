// The garden: its buildings, what they make, where they send heroes, and what hurries them.
#pragma once

#include "tables/table.h"

struct GardenPair {
  int32_t first = 0, second = 0;
  bool operator==(const GardenPair&) const = default;
};

struct GardenEventData {
  uint32_t m_uiID = 0;
  uint32_t m_uiType = 0;
  List<uint32_t> m_SlotPoint;  // garden points, diamonds and player levels for each further slot
  std::string m_Name;
  List<uint32_t> m_SlotDiamond, m_SlotLevel;
  List<GardenPair> LVup;  // from level 1 on: the garden points and the minutes that the next level takes
  int32_t m_IsOpen = 0;
  List<uint32_t> m_NeedTime;  // minutes of work at each level
  int32_t OpenLevel = 0;      // the player's
  uint32_t CanLVup = 0;
  uint32_t CostID = 0, CostCount = 0;  // what work costs
  std::string Background;
};

class GardenInfoStaticDataSingleton : public Table<GardenInfoStaticDataSingleton, &GardenEventData::m_uiID> {
 public:
  void Load();
};

// Work that the player may choose in a building.
struct ChooseInfoEventData {
  uint32_t m_uiID = 0;
  List<uint32_t> m_GardenItems;  // garden products; screens show the first
  uint32_t m_GardenID = 0;
  uint32_t m_Rate = 0, m_ColorBones = 0, m_Color = 0, m_Number = 0, m_CanChoose = 0;
  std::string m_Background, m_Icon;
};

class GardenChooseInfoStaticDataSingleton
    : public Table<GardenChooseInfoStaticDataSingleton, &ChooseInfoEventData::m_uiID> {
 public:
  void Load();
  List<RowRef<ChooseInfoEventData>> GetGardenIDFromDic(uint32_t gardenid) const;
};

// The work of a building that leaves no choice.
struct GardenNoChooseEventData {
  uint32_t id = 0;
  uint32_t gardenItem = 0;
  uint32_t gardenID = 0;
  List<std::string> HeroC, HeroB, HeroA, HeroS;  // what a hero of rarity 1, 2, 3, 4 yields; screens show the first
  List<GardenPair> lvcof;
  std::string background;
};

class GardenNoChooseStaticDataSingleton
    : public Table<GardenNoChooseStaticDataSingleton, &GardenNoChooseEventData::gardenID> {
 public:
  void Load();
  RowRef<GardenNoChooseEventData> GetDataFromGardenId(uint32_t gardenid) const;
};

struct ItemInfoEventData {
  uint32_t m_uiID = 0;
  std::string m_name;
  uint32_t m_itemID = 0;  // the item in the bag
  uint32_t HeroC = 0, HeroB = 0, HeroA = 0, HeroS = 0;
};

class GardenItemInfoStaticDataSingleton : public Table<GardenItemInfoStaticDataSingleton, &ItemInfoEventData::m_uiID> {
 public:
  void Load();
};

struct ExploreEventData {
  uint32_t m_uiID = 0;
  uint32_t m_DropID = 0;
  uint32_t m_GardenID = 0;
  std::string m_Name;
  List<uint32_t> m_ItemIDShow;
  std::string m_Background;
  uint32_t m_UnlockLv = 0;
  std::string m_LangShow;
};

class GardenExploreInfoStaticDataSingleton
    : public Table<GardenExploreInfoStaticDataSingleton, &ExploreEventData::m_uiID> {
 public:
  void Load();
};

struct GardenMineRefreshData {
  int32_t m_iCount = 0;  // which refresh of the day, from 1
  int32_t m_iDiamond = 0;
};

class GardenMineRefreshStaticDataSingleton
    : public Table<GardenMineRefreshStaticDataSingleton, &GardenMineRefreshData::m_iCount> {
 public:
  void Load();
  int32_t GetStaticData(int32_t uiId) const;  // its price; 0 beyond the last
};

struct TicketInfoEventData {
  uint32_t m_uiID = 0;
  std::string m_name;
  uint32_t m_itemID = 0;
  uint32_t m_time = 0;  // minutes
};

class GardenTicketInfoStaticDataSingleton
    : public Table<GardenTicketInfoStaticDataSingleton, &TicketInfoEventData::m_uiID> {
 public:
  void Load();
};
