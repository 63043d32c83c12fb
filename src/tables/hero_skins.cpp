/*
 * Gathers the skins of the sheet under their heroes and answers lookups by hero, shop or skin id.
 * SkinsOf is the single way to a hero's entry and creates it with a default skin when it is
 * missing, both during Load and later. This is why the lookups by hero aren't const, while the two
 * searches see only heroes that already have an entry.
 */
#include "tables/hero_skins.h"

#include "tables/columns.h"

ROW(SkinData) {
  COLUMN(m_skinID, "SkinID");
  COLUMN(m_uIfOpen, "IfOpen");
  COLUMN(m_uiHeroID, "HeroID", To("HeroStaticData"));
  COLUMN(m_uiSkinIndex, "SkinIndex");
  COLUMN(m_strSkinName, "Name", Strict);
  COLUMN(m_strDisplayName, "DisplayName", Strict);
  COLUMN(m_strIconName, "Icon", Strict);
  COLUMN(m_uiShopID, "ShopID", To("ShopStaticData"));
  COLUMN(m_uiRarity, "Rarity");
  COLUMN(m_uiComefrom, "Comefrom");
  COLUMN(m_fBodyScale, "BodyScale");
  COLUMN(m_fHeadScale, "HeadScale");
}
ROW(HeroSkinStaticData) {
  MEMBER(m_uiHeroID);
  MEMBER(skinDataList);
}
TABLE(HeroSkinStaticDataSingleton, GetHeroSkinData, GetHeroOpenSkinData, GetSkinInfo, GetSkinDataByShopId,
      GetSkinDataBySkinId)

ROW(HeroModelStaticData) {
  COLUMN(m_strPath, "Path");
  COLUMN(m_fHudHeight, "HudHeight");
  COLUMN(m_fBodyRadius, "BodyRadius");
}
TABLE(HeroModelStaticDataSingleton)

void HeroSkinStaticDataSingleton::Load() {
  ReadTable("SkinInfo", m_skins);
  // A hero's first row creates its entry, so the default skin stands first in the list and the
  // sheet's skins follow in their order.
  for (const SkinData& skin : m_skins) SkinsOf(skin.m_uiHeroID).skinDataList.push_back(&skin);
}

HeroSkinStaticData& HeroSkinStaticDataSingleton::SkinsOf(uint32_t hero) {
  if (HeroSkinStaticData* known = m_mapStaticData.Edit(hero)) return *known;
  SkinData& skin = m_default_skins.Add();
  skin.m_uiHeroID = hero;
  // Without this the default skin would count as closed, and GetHeroOpenSkinData would drop it.
  skin.m_uIfOpen = 1;
  HeroSkinStaticData& skins = m_mapStaticData.Add();
  skins.m_uiHeroID = hero;
  skins.skinDataList.push_back(&skin);
  // Comes last because the entry is indexed by m_uiHeroID, which has to be set by then.
  m_mapStaticData.IndexLast();
  return skins;
}

RowRef<HeroSkinStaticData> HeroSkinStaticDataSingleton::GetHeroSkinData(uint32_t heroId) { return &SkinsOf(heroId); }

HeroSkinStaticData HeroSkinStaticDataSingleton::GetHeroOpenSkinData(uint32_t heroId) {
  // Works on a copy, so the erasing leaves the hero's stored list whole.
  HeroSkinStaticData open = SkinsOf(heroId);
  std::erase_if(open.skinDataList, [](RowRef<SkinData> skin) { return skin->m_uIfOpen == 0; });
  return open;
}

RowRef<SkinData> HeroSkinStaticDataSingleton::GetSkinInfo(uint32_t heroId, uint32_t skinIndex) {
  for (RowRef<SkinData> skin : SkinsOf(heroId).skinDataList)
    if (skin->m_uiSkinIndex == skinIndex) return skin;
  return nullptr;
}

RowRef<SkinData> HeroSkinStaticDataSingleton::Search(uint32_t SkinData::*field, uint32_t value) const {
  // Default skins are searched too, and their shop and skin ids are 0. A value of 0 therefore
  // finds the first hero's default skin instead of giving null.
  for (const HeroSkinStaticData& hero : m_mapStaticData)
    for (RowRef<SkinData> skin : hero.skinDataList)
      if (skin.get()->*field == value) return skin;
  return nullptr;
}

RowRef<SkinData> HeroSkinStaticDataSingleton::GetSkinDataByShopId(uint32_t shopId) const {
  return Search(&SkinData::m_uiShopID, shopId);
}

RowRef<SkinData> HeroSkinStaticDataSingleton::GetSkinDataBySkinId(uint32_t skinId) const {
  return Search(&SkinData::m_skinID, skinId);
}

void HeroModelStaticDataSingleton::Load() { ReadTable("HeroModelInfo", m_mapStaticData); }
