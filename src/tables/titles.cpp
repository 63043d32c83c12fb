/*
 * Reads the titles from TitleInfo and decides which heroes may wear them. IsCanEquip is static and
 * gets the conditions as arguments, so it needs no title row, only the hero's.
 */
#include "tables/titles.h"

#include "tables/columns.h"
#include "tables/game_facts.h"
#include "tables/heroes.h"

ROW(TitleDetailCfg) {
  COLUMN(m_Id, "ID");
  COLUMN(m_Quality, "Rarity");
  COLUMN(m_TitleName, "Icon");
  COLUMN(m_TitleIcon, "Icon2");
  COLUMN(m_EquipType, "EquipType");
  COLUMN(m_EquipIDs, "EquipID", Elements);
  COLUMN(m_EquipAwaken, "EquipAwaken");
  COLUMN(m_EquipCondition, "Note");
  COLUMN(m_SkillId, "Skill", To("SkillStaticData"));
  COLUMN(m_Hp, "Hp");
  COLUMN(m_Speed, "Speed");
  COLUMN(m_Bao, "Critical");
  COLUMN(m_Dong, "Insight");
  COLUMN(m_ResetItemSet, "RandomItemSet", To("ItemSetStaticData"));
  COLUMN(m_EnterPrefab, "VFXName");
  MEMBER(IsCanEquip);
}
TABLE(TitleNameSystemStaticDataSingleton, GetDetailCfg, GetDetailLists)

bool TitleDetailCfg::IsCanEquip(uint32_t heroID, uint32_t equipType, const List<uint32_t>& equipID,
                                uint32_t equipAwaken) {
  // Stands before the test for type 0, so that a title without other conditions can still demand
  // an awakened hero.
  if (equipAwaken != 0 && !GameFacts::Current().HasAwakened(heroID)) return false;
  if (equipType == 0) return true;
  RowRef<HeroStaticData> hero = HeroRow(heroID);
  if (!hero || equipType > 5) return false;
  // The order must follow the numbers of m_EquipType, less 1: for type 4 and ids 4 and 5,
  // values[3], the rarity, has to be 4 or 5. An empty list admits nobody.
  const uint32_t values[] = {uint32_t(hero->m_eColor), hero->m_ClassType, uint32_t(hero->m_eGender), hero->m_uiRarity,
                             hero->m_uiID};
  return std::ranges::find(equipID, values[equipType - 1]) != equipID.end();
}

void TitleNameSystemStaticDataSingleton::Load() { ReadTable("TitleInfo", m_mapStaticData); }

RowRef<TitleDetailCfg> TitleNameSystemStaticDataSingleton::GetDetailCfg(uint32_t id) const {
  return m_mapStaticData.Find(id);
}

List<RowRef<TitleDetailCfg>> TitleNameSystemStaticDataSingleton::GetDetailLists() const {
  return ListOf(m_mapStaticData);
}
