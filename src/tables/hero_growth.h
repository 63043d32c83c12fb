// What heroes cost and gain as they grow: star levels, awakening, what each rarity asks, and hints at ways of growing.
#pragma once

#include "tables/table.h"

// One step to a star level.
struct ExpInfo {
  uint32_t rarity = 0;
  uint32_t level = 0;
  uint32_t gold = 0;
  uint32_t exp = 0;  // fragments of the hero
};

struct HeroExpStaticData {
  uint32_t m_uiLevel = 0;
  List<ExpInfo> dataDict;  // rarities 1 to 5
};

class HeroExpStaticDataSingleton : public Table<HeroExpStaticDataSingleton, &HeroExpStaticData::m_uiLevel> {
 public:
  void Load();
  // Null for an unknown level; throws for a rarity that isn't 1 to 5.
  RowRef<ExpInfo> GetLevelUpInfo(uint32_t level, uint32_t rarity) const;
  uint32_t GetMaxStarLevel() const;

  uint32_t maxStarLevel = 0;
};

// How many fragments the hero's star costs; 0 for one that they don't buy.
uint32_t FragmentsForStar(uint32_t heroId, uint32_t star);

// A hero without a row can't be awakened.
struct HeroSuperStaticData {
  uint32_t m_heroId = 0;
  uint32_t m_uiID = 0;
  uint32_t m_skinId = 0;
  uint32_t HeadID = 0;
  uint32_t Picture = 0;
  uint32_t Level = 0;  // the battle level to clear, so many times
  uint32_t LevelNum = 0;
  uint32_t Friendship = 0;
  uint32_t SkillId = 0;
  uint32_t Dimonds = 0;
  std::string Name;
  uint32_t m_UnlockLV = 0;
  List<uint32_t> Item;  // always three
  List<uint32_t> ItemNum;
};

class HeroSuperStaticDataSingleton : public Singleton<HeroSuperStaticDataSingleton> {
 public:
  void Load();
  RowRef<HeroSuperStaticData> GetStaticData(uint32_t heroId) const;
  bool ExistAwakenConfig(uint32_t uiHeroId) const;

  Rows<&HeroSuperStaticData::m_heroId> superHeoInfo;
  uint32_t superIndex = 31;   // the skin index of every awakened look
  uint32_t superUnlock = 10;  // the rank level from which awakening is pointed out
};

struct RarityStaticData {
  uint32_t m_uiRarity = 0;
  uint32_t m_uiPiece = 0;       // fragments that summon a hero
  uint32_t m_uiBasicLevel = 0;  // stars shown on one that isn't owned yet
};

class RarityStaticDataSingleton : public Singleton<RarityStaticDataSingleton> {
 public:
  void Load();
  RowRef<RarityStaticData> GetRarityInfo(uint32_t rarity) const;

  Rows<&RarityStaticData::m_uiRarity> m_mapStaticData;
};

struct RaritySkillStaticData {
  uint32_t m_uiSkill = 0;           // a skill index of the hero table
  List<std::string> m_uiLevelList;  // what a locked skill shows at star levels 1, 2, 3 ...
};

class RaritySkillStaticDataSingleton : public Table<RaritySkillStaticDataSingleton, &RaritySkillStaticData::m_uiSkill> {
 public:
  void Load();
};

struct HeroEnchantStaticData {
  uint32_t m_uiRarity = 0;
  uint32_t m_uiPiece = 0;
};

class HeroEnchantStaticDataSingleton
    : public Table<HeroEnchantStaticDataSingleton, &HeroEnchantStaticData::m_uiRarity> {
 public:
  void Load();
};

enum class eStrengthenType { None, Level, Hero, Scroll, Strong, Diamond, Gold };

// A hint at a way of growing stronger.
struct StrengthenStaticData {
  uint32_t m_uId = 0;
  uint32_t m_uOrder = 0;
  uint32_t m_uJump = 0;  // the feature that its button opens
  bool m_bIsShow = false;
  eStrengthenType m_eType{};  // its tab
  std::string m_strTypeName;  // language ids, as are the next two
  std::string m_strTitle;
  std::string m_strDesc;
  std::string m_strIconName;
};

class StrengthenStaticDataSingleton : public Table<StrengthenStaticDataSingleton, &StrengthenStaticData::m_uId> {
 public:
  void Load();
  const List<RowRef<StrengthenStaticData>>& GetDataListByType(eStrengthenType type) const;
  List<std::string> GetTypeName() const;  // of each tab that has hints

  std::map<eStrengthenType, List<RowRef<StrengthenStaticData>>> m_mapTypeListData;
};
