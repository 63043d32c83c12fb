// How heroes look: their skins, and the sizes of the models.
#pragma once

#include "tables/table.h"

// A new one is the look that every hero has.
struct SkinData {
  uint32_t m_skinID = 0;
  uint32_t m_uIfOpen = 0;  // 0 keeps it off the hero's skin screen
  uint32_t m_uiHeroID = 0;
  uint32_t m_uiSkinIndex = 0;  // its number within the hero
  std::string m_strIconName;
  std::string m_strSkinName = "Default";  // names the folder of the model
  std::string m_strDisplayName;
  uint32_t m_uiShopID = 0;
  uint32_t m_uiRarity = 0;
  uint32_t m_uiComefrom = 0;
  float m_fHeadScale = 1;
  float m_fBodyScale = 1;
};

struct HeroSkinStaticData {
  uint32_t m_uiHeroID = 0;
  List<RowRef<SkinData>> skinDataList;
};

// Every hero has skins: one that the table doesn't know gets the default one when it is first asked for, and stays.
class HeroSkinStaticDataSingleton : public Singleton<HeroSkinStaticDataSingleton> {
 public:
  void Load();
  RowRef<HeroSkinStaticData> GetHeroSkinData(uint32_t heroId);
  HeroSkinStaticData GetHeroOpenSkinData(uint32_t heroId);  // without the skins that aren't open
  RowRef<SkinData> GetSkinInfo(uint32_t heroId, uint32_t skinIndex);
  // Both search the heroes in the order in which they were first asked for.
  RowRef<SkinData> GetSkinDataByShopId(uint32_t shopId) const;
  RowRef<SkinData> GetSkinDataBySkinId(uint32_t skinId) const;

  Rows<&HeroSkinStaticData::m_uiHeroID> m_mapStaticData;

 private:
  HeroSkinStaticData& SkinsOf(uint32_t hero);
  RowRef<SkinData> Search(uint32_t SkinData::*field, uint32_t value) const;

  RowList<SkinData> m_skins;
  RowList<SkinData> m_default_skins;
};

struct HeroModelStaticData {
  std::string m_strPath;
  float m_fHudHeight = 0;
  float m_fBodyRadius = 0;
};

// Loaded by no step of the start.
class HeroModelStaticDataSingleton : public Table<HeroModelStaticDataSingleton, &HeroModelStaticData::m_strPath> {
 public:
  void Load();
};
