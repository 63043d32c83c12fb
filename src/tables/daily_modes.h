// The tower and the daily modes.
#pragma once

#include "tables/table.h"

struct TowerInfoStateData {
  uint32_t m_uiID = 0;  // the floor, from 1
  uint32_t m_uiLevelID = 0;
  uint32_t m_uiBonus1 = 0, m_uiBonus1num = 0;  // the first time: a currency and two items
  uint32_t m_uiBonus2 = 0, m_uiBonus2num = 0, m_uiBonus3 = 0, m_uiBonus3num = 0;
  List<uint32_t> m_uiRepeatDisplay;  // items that it still drops later
  List<uint32_t> m_uiBuff;           // skills that rule the floor
  std::string m_BackgroundRes;
  uint32_t m_uiIsBoss = 0;
};

class TowerInfoDataSingleton : public Table<TowerInfoDataSingleton, &TowerInfoStateData::m_uiID> {
 public:
  void Load();
};

enum class InfiniteDifficulty { Easy = 1, Normal, Hard };

// An endless battle: one difficulty of a hero's group.
struct InfiniteInfoData {
  uint32_t m_uiID = 0;
  uint32_t m_uiNum = 0;
  uint32_t m_uiHP = 0;
  std::string m_sName;
  uint32_t m_uiHeroID = 0;
  InfiniteDifficulty m_Difficulty{};
  uint32_t m_uiOrder = 0;
  std::string m_sBackpicture, m_sNoticeInfo, m_uiPictureID;
  uint32_t m_uiLevelID = 0;
  uint32_t m_uiNeedItem = 0, m_uiNeedItemNum = 0;  // the ticket
  uint32_t m_uiNeedID = 0;                         // the endless battle to be won first, or 0
  std::string m_sLangID;
  uint32_t m_uiCanRevive = 0;
  uint32_t m_uiDelBuff = 0;
  uint32_t m_uiResetTurn = 0;
  uint32_t m_uiType = 0;
  List<uint32_t> m_ShowLootList, m_TeamSet;
  List<uint32_t> m_LootList;  // one for each bout
  List<uint32_t> m_BuffGroupIDList;
  List<uint32_t> m_DropList;  // the items shown as its reward
};

class InfiniteInfoStaticDataSingleton : public Table<InfiniteInfoStaticDataSingleton, &InfiniteInfoData::m_uiID> {
 public:
  using Group = RowIndex<InfiniteInfoData, InfiniteDifficulty>;

  void Load();
  // The heroes of a type in file order.
  const List<uint32_t>& GetHeroIDList(uint32_t Type) const;
  // Null when the type lacks the hero.
  const Group* GetHeroGroupData(uint32_t type, uint32_t HeroID) const;

  std::unordered_map<uint32_t, std::unordered_map<uint32_t, Group>> m_mapTypeStaticData;  // by type and hero
  std::unordered_map<uint32_t, List<uint32_t>> m_HeroIDList;
};

struct DailyEventData {
  uint32_t m_uiID = 0;
  std::string m_strName;  // a language id
  std::string m_strWeekDay;
  uint32_t m_uiWeekDay = 0;  // 0 is Monday
  std::string m_sEventImage;
  uint32_t m_uiItemImage = 0;
  List<uint32_t> m_LevelList;
};

class DailyEventInfoStaticDataSingleton
    : public Table<DailyEventInfoStaticDataSingleton, &DailyEventData::m_uiWeekDay> {
 public:
  void Load();
};

// A stage of the bond mode. Each opens when the one before it has been won.
struct CakeChallengeData {
  uint32_t m_uId = 0;
  uint32_t m_uLevelId = 0;
  std::string m_sPic;
  std::string m_sLangId;    // its name
  std::string m_sLangIDEn;  // the picture with its title
  List<uint32_t> m_lItemShow;
};

class CakeChallengeStaticDataSingleton : public Table<CakeChallengeStaticDataSingleton, &CakeChallengeData::m_uId> {
 public:
  void Load();
  const List<RowRef<CakeChallengeData>>& GetCackChallengeDataList() const;

  List<RowRef<CakeChallengeData>> m_listStaticData;
};

// A doll of the claw machine.
struct ClipAward {
  uint32_t HeroID = 0;
  uint32_t weight = 0;
  uint32_t ItemID = 0;
  List<uint32_t> ItemNum, ItemRate;
};

class ClipDollAwardDataSingleton : public Table<ClipDollAwardDataSingleton, &ClipAward::HeroID> {
 public:
  void Load();
  // Each hero as often as its weight, to draw one from.
  List<uint32_t> GetRandomIDArr() const;
};

struct ExploreLevelStaticData {
  uint32_t m_uiID = 0;
};

// Kept for levels to come: the file is read, its rows aren't kept.
class ExploreStaticDataSingleton : public Table<ExploreStaticDataSingleton, &ExploreLevelStaticData::m_uiID> {
 public:
  void Load();
};
