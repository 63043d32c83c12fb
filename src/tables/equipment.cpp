/*
 * Loads equipment, the effects it can carry, and jewels, and gives the colour for a rarity.
 * Equipment and effects are separate tables filled by one Load, so an id of one means nothing in
 * the other.
 */
#include "tables/equipment.h"

#include "tables/columns.h"

ROW(EquipmentStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_sName, "Name", Strict | Lang);
  COLUMN(m_sNote, "Note", Strict);
  COLUMN(m_uiSerieID, "SerieID");
  COLUMN(m_uiPosition, "Position");
  COLUMN(m_uiColor, "Color");
  COLUMN(m_uiSheet, "Sheet");
  COLUMN(m_uiPile, "Pile");
  COLUMN(m_sIcon, "Icon", Strict);
  // Has no fixed column, as Load picks the source by what the file offers. Slots and rarities both
  // run from 1 to 4, so gloves, slot 2, get rarity 2 when the slot stands in.
  MEMBER(m_uiRarity);
  COLUMN(m_uiForgeTime, "ForgeTime");
  COLUMN(m_sDes, "Des", Strict);
}
ROW(EquipmentEffectStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_sName, "Name", Strict);
  COLUMN(m_sNote, "Note", Strict);
  COLUMN(m_sLangDes, "Des", Strict);
  COLUMN(m_uiType, "EffectType");
}
TABLE(EquipmentStaticDataSingleton, GetEquipmentData, GetEquipmentEffectData, GetRarityColor, m_mapStaticEffectData,
      equipmentRarityColors)

ROW(JewelStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiProduct, "Product");
  COLUMN(m_uiProductNum, "ProductNum");
  COLUMN(m_uiItemSetInfo, "ItemSetInfo", To("ItemSetStaticData"));
}
TABLE(JewelStaticDataSingleton)

void EquipmentStaticDataSingleton::Load() {
  ReadTable("EquipmentInfo", m_mapStaticData, [](EquipmentStaticData& row, const Cells& cells) {
    // Where the file tells no rarity, the slot stands for it.
    row.m_uiRarity = cells[cells.Has("Rarity") ? "Rarity" : "Position"].Unsigned();
  });
  ReadTable("EquipEffect", m_mapStaticEffectData);
}

RowRef<EquipmentStaticData> EquipmentStaticDataSingleton::GetEquipmentData(uint32_t uiId) const {
  return m_mapStaticData.Find(uiId);
}

RowRef<EquipmentEffectStaticData> EquipmentStaticDataSingleton::GetEquipmentEffectData(uint32_t uiId) const {
  return m_mapStaticEffectData.Find(uiId);
}

// Rarities count from 1 and the list from 0, so rarity 2 takes entry 1. Rarity 0 wraps round to
// the largest size_t and lands outside the list, just as 5 does.
Color EquipmentStaticDataSingleton::GetRarityColor(uint32_t rarity) const {
  return equipmentRarityColors[size_t(rarity) - 1];
}

void JewelStaticDataSingleton::Load() { ReadTable("jewelInfo", m_mapStaticData); }
