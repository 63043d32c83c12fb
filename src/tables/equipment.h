// What heroes wear, and the effects that a piece can carry.
#pragma once

#include "engine/math.h"
#include "tables/table.h"

struct EquipmentStaticData {
  uint32_t m_uiID = 0;
  std::string m_sName;  // a language id
  std::string m_sNote;
  uint32_t m_uiSerieID = 0;
  uint32_t m_uiPosition = 0;  // 1 body, 2 gloves, 3 shoes, 4 ring
  uint32_t m_uiColor = 0;
  uint32_t m_uiSheet = 0;
  uint32_t m_uiPile = 0;
  std::string m_sIcon;
  uint32_t m_uiRarity = 0;  // 1 to 4
  uint32_t m_uiForgeTime = 0;
  std::string m_sDes;
};

struct EquipmentEffectStaticData {
  uint32_t m_uiID = 0;
  std::string m_sName;
  std::string m_sNote;  // the line that effects of type 17 show
  std::string m_sLangDes;
  uint32_t m_uiType = 0;
};

class EquipmentStaticDataSingleton : public Singleton<EquipmentStaticDataSingleton> {
 public:
  void Load();
  RowRef<EquipmentStaticData> GetEquipmentData(uint32_t uiId) const;
  RowRef<EquipmentEffectStaticData> GetEquipmentEffectData(uint32_t uiId) const;
  Color GetRarityColor(uint32_t rarity) const;  // throws for any but 1 to 4

  Rows<&EquipmentStaticData::m_uiID> m_mapStaticData;
  Rows<&EquipmentEffectStaticData::m_uiID> m_mapStaticEffectData;
  List<Color> equipmentRarityColors{
      {1, 1, 1, 1}, {87 / 255.f, 194 / 255.f, 1, 1}, {1, 113 / 255.f, 223 / 255.f, 1}, {1, 188 / 255.f, 71 / 255.f, 1}};
};

struct JewelStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_uiProduct = 0;
  uint32_t m_uiProductNum = 0;
  uint32_t m_uiItemSetInfo = 0;
};

class JewelStaticDataSingleton : public Table<JewelStaticDataSingleton, &JewelStaticData::m_uiID> {
 public:
  void Load();
};
