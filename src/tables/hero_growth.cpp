/*
 * Reads what growth costs and allows: star prices, awakening, figures per rarity and the hints at
 * growing stronger. Most tables are plain keyed rows, but star prices are unfolded into one entry
 * per rarity, and hints are also grouped by their type. FragmentsForStar joins the hero table with
 * the star prices, so both must be loaded before it is called.
 */
#include "tables/hero_growth.h"

#include "tables/columns.h"
#include "tables/heroes.h"

ROW(HeroExpStaticData) {
  COLUMN(m_uiLevel, "level");
  MEMBER(dataDict);
}
ROW(ExpInfo) {
  MEMBER(rarity);
  MEMBER(level);
  MEMBER(gold);
  MEMBER(exp);
}
TABLE(HeroExpStaticDataSingleton, GetLevelUpInfo, GetMaxStarLevel, maxStarLevel)

ROW(HeroSuperStaticData) {
  COLUMN(m_heroId, "HeroID", To("HeroStaticData"));
  COLUMN(m_uiID, "ID");
  COLUMN(m_skinId, "SkinID", To("SkinData"));
  COLUMN(HeadID, "HeadID");
  COLUMN(Picture, "Picture");
  COLUMN(Level, "Level", To("LevelStaticData"));
  COLUMN(LevelNum, "LevelNum");
  COLUMN(Friendship, "Friendship");
  COLUMN(SkillId, "SkillID", To("SkillStaticData"));
  COLUMN(Dimonds, "Dimonds");
  COLUMN(Name, "Name");
  COLUMN(m_UnlockLV, "UnlockLV");
  COLUMN(Item, "Item", RepeatLast(3) | To("ItemStaticData"));
  COLUMN(ItemNum, "ItemNum", RepeatLast(3));
}
TABLE(HeroSuperStaticDataSingleton, ExistAwakenConfig, superHeoInfo, superIndex, superUnlock)

ROW(RarityStaticData) {
  COLUMN(m_uiRarity, "Rarity");
  COLUMN(m_uiPiece, "EnchantNum");
  COLUMN(m_uiBasicLevel, "BasicLevel");
}
TABLE(RarityStaticDataSingleton, GetRarityInfo)

ROW(RaritySkillStaticData) {
  COLUMN(m_uiSkill, "Skill");
  // Level1 comes first, so the text for star level 3 is at index 2.
  COLUMN(m_uiLevelList, "Level#", Strict | Optional | Numbered(1, 99));
}
TABLE(RaritySkillStaticDataSingleton)

ROW(HeroEnchantStaticData) {
  COLUMN(m_uiRarity, "Rarity");
  COLUMN(m_uiPiece, "Piece");
}
TABLE(HeroEnchantStaticDataSingleton)

ROW(StrengthenStaticData) {
  COLUMN(m_uId, "Id");
  COLUMN(m_uOrder, "ShowNum");
  COLUMN(m_uJump, "Jump");
  COLUMN(m_bIsShow, "IfShow");
  COLUMN(m_eType, "Type");
  COLUMN(m_strTypeName, "TypeName", Lang);
  COLUMN(m_strTitle, "Title", Lang);
  COLUMN(m_strDesc, "Des", Lang);
  COLUMN(m_strIconName, "Icon");
}
TABLE(StrengthenStaticDataSingleton, GetDataListByType, GetTypeName)

void HeroExpStaticDataSingleton::Load() {
  ReadTable("HeroExpInfo", m_mapStaticData, [](HeroExpStaticData& row, const Cells& cells) {
    // Entries are added in rarity order, from Rarity1Gold and Rarity1Exp up to rarity 5.
    // GetLevelUpInfo finds them by position alone, so neither the order nor the count may change
    // on its own.
    for (int rarity = 1; rarity <= 5; ++rarity)
      row.dataDict.push_back({.rarity = uint32_t(rarity),
                              .level = row.m_uiLevel,
                              .gold = cells[NumberedName("Rarity#Gold", rarity)].Unsigned(),
                              .exp = cells[NumberedName("Rarity#Exp", rarity)].Unsigned()});
  });
  // Takes the highest level rather than the last row's, so the order of the sheet doesn't matter.
  // An empty table leaves 0.
  for (const HeroExpStaticData& row : m_mapStaticData) maxStarLevel = std::max(maxStarLevel, row.m_uiLevel);
}

RowRef<ExpInfo> HeroExpStaticDataSingleton::GetLevelUpInfo(uint32_t level, uint32_t rarity) const {
  RowRef<HeroExpStaticData> row = GetStaticData(level);
  // Rarity 3 is at index 2. Rarity 0 wraps round to the largest size_t, so it is out of range just
  // as 6 is.
  return row ? &row->dataDict[size_t(rarity) - 1] : nullptr;
}

uint32_t HeroExpStaticDataSingleton::GetMaxStarLevel() const { return maxStarLevel; }

uint32_t FragmentsForStar(uint32_t heroId, uint32_t star) {
  constexpr uint32_t star_without_price = 6;
  const auto hero = HeroRow(heroId);
  // Star 6 is answered before the table is asked, so a row for it would have no effect here. The
  // result 0 also covers an unknown hero and an unknown star, so it doesn't mean that a star is
  // free.
  if (!hero || star == star_without_price) return 0;
  const auto price = HeroExpStaticDataSingleton::Instance()->GetLevelUpInfo(star, hero->m_uiRarity);
  return price ? price->exp : 0;
}

void HeroSuperStaticDataSingleton::Load() { ReadTable("HeroSuper", superHeoInfo); }

RowRef<HeroSuperStaticData> HeroSuperStaticDataSingleton::GetStaticData(uint32_t heroId) const {
  return superHeoInfo.Find(heroId);
}

bool HeroSuperStaticDataSingleton::ExistAwakenConfig(uint32_t uiHeroId) const {
  // Having a row is the whole test; its conditions, such as m_UnlockLV, are left to the caller.
  return bool(superHeoInfo.Find(uiHeroId));
}

void RarityStaticDataSingleton::Load() { ReadTable("RarityInfo", m_mapStaticData); }

RowRef<RarityStaticData> RarityStaticDataSingleton::GetRarityInfo(uint32_t rarity) const {
  return m_mapStaticData.Find(rarity);
}

void RaritySkillStaticDataSingleton::Load() { ReadTable("RaritySkillInfo", m_mapStaticData); }

void HeroEnchantStaticDataSingleton::Load() { ReadTable("HeroEnchantInfo", m_mapStaticData); }

void StrengthenStaticDataSingleton::Load() {
  ReadTable("BeStrongerInfo", m_mapStaticData);
  // Hints with m_bIsShow unset are grouped too, and m_uOrder isn't applied, so whoever shows a
  // group must look at both.
  for (const StrengthenStaticData& row : m_mapStaticData) m_mapTypeListData[row.m_eType].push_back(&row);
}

const List<RowRef<StrengthenStaticData>>& StrengthenStaticDataSingleton::GetDataListByType(eStrengthenType type) const {
  return GroupOf(m_mapTypeListData, type);
}

List<std::string> StrengthenStaticDataSingleton::GetTypeName() const {
  List<std::string> names;
  // The map runs in the order of eStrengthenType. A group is made together with its first row, so
  // rows[0] exists. Types without hints are skipped: if only Hero and Gold have some, their names
  // are at 0 and 1, and a position is not the type's value.
  for (auto& [type, rows] : m_mapTypeListData) names.push_back(rows[0]->m_strTypeName);
  return names;
}
