/*
 * Loads the hero table and the filter buttons, and answers questions about rank levels, skills,
 * rarity texts and level limits. The columns fill each hero row, a callback adds its thirteen rank
 * levels, and a pass over the finished table collects the ids, the number of shown heroes and the
 * default hero. The filters follow the same pattern: all rows are read first, then the open ones
 * are grouped by type. The level limits are not kept here but fetched from the game config on each
 * call.
 */
#include "tables/heroes.h"

#include "foundation/language_text.h"
#include "tables/columns.h"
#include "tables/game_config.h"

ROW(HeroStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strName, "Name", Strict);
  COLUMN(m_strDisplayName, "DisplayName", Strict);
  COLUMN(m_strTitlename, "Title", Strict);
  COLUMN(m_uiRarity, "Rarity");
  COLUMN(m_eColor, "Color");
  COLUMN(m_ClassType, "ClassType");
  COLUMN(m_uiOrder, "Order");
  COLUMN(m_fEnterAnimTime, "EnterAnimTime");
  COLUMN(m_strEnterVFX, "EnterVFX");
  COLUMN(m_eGender, "Sex");
  COLUMN(m_uiExSkill, "ExSkill");
  COLUMN(m_uiExCD, "ExCD");
  COLUMN(m_uiAttackCount, "AttackCount");
  COLUMN(m_uiExtraAttack, "ExtraAttack");
  COLUMN(m_uiExtraPower, "ExtraPower");
  COLUMN(m_uiExtraCost, "ExtraCost");
  COLUMN(m_uiArmor, "Armor");
  COLUMN(m_uiDestroy, "Destroyable");
  COLUMN(m_uiRankGroup, "RankGroup");
  COLUMN(m_uiJobIndex, "Job1", To("JobStaticData"));
  COLUMN(m_vIconOffset, "Offset");
  COLUMN(m_vIconScale, "Scale");
  COLUMN(m_fIconRotate, "Rotate");
  COLUMN(m_iDrawingWidth, "DrawingWidth");
  COLUMN(m_iGachaBG, "GachaBG");
  COLUMN(m_sGachaEnName, "GachaName", Strict);
  COLUMN(m_uiFragmentID, "Fragment", To("ItemStaticData"));
  COLUMN(m_uiTradeItemID, "TradeItem", Optional | To("ItemStaticData"));
  COLUMN(m_strIconBg, "IconBg");
  COLUMN(m_fModelScale, "ModelScale");
  COLUMN(m_sNote0, "Note1", Lang);
  COLUMN(m_sNote1, "Note2", Lang);
  COLUMN(m_sNote2, "Note3", Lang);
  COLUMN(m_sCV, "CV");
  COLUMN(m_IsShow, "IsShow");
  COLUMN(m_Designer, "Designer");
  COLUMN(m_Artist, "Artist");
  COLUMN(m_sExSkill4, "EXSkill4");
  COLUMN(m_sExSkill5, "EXSkill5");
  COLUMN(m_eVideoType, "VideoType");
  COLUMN(m_strVideoName, "VideoName");
  COLUMN(prgTextList, "Histogram", Exactly(4));
  MEMBER(heroLevelAtrrList);
  COLUMN(heroSkillList, "RankUp", Exactly(10));
  COLUMN(ExHeroSkillList, "RankUpXueyuan", Exactly(10));
  COLUMN(skillDict, "Skill", Elements | To("SkillStaticData"));
  COLUMN(m_bCutSceneUIIsTop, "IsTop", TextFlag);
  COLUMN(m_sGacheScene, "GachaScene");
  MEMBER(GetSkillIndexByLevel);
  MEMBER(GetAttrByLevel);
  MEMBER(GetMaxLevelAttr);
  MEMBER(GetSkillIdByIndex);
  MEMBER(GetSkillIndexById);
}
ROW(HeroLevelAttr) {
  MEMBER(m_uiHP);
  MEMBER(m_uiSpeed);
  MEMBER(m_uiItemSetIndex);
}
TABLE(HeroStaticDataSingleton, m_lHeroList, countShow, realHero, GetRealHeroData, GetHeroList, GetRarityString,
      GetMaxRankLevel, GetMaxStarLevel)

ROW(HeroFilterStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_eType, "Type");
  COLUMN(m_iSubType, "TypeID");
  COLUMN(m_strDes, "Des");
  COLUMN(m_strIconRes, "Icon");
  COLUMN(m_fIconScale, "IconScale");
  COLUMN(m_strNameLang, "LangID", Lang);
  MEMBER(m_bIsOpen);
}
TABLE(HeroFilterStaticDataSingleton, GetDataList)

namespace {

constexpr int kRankLevels = 13;

uint32_t MaxLevel(std::string_view key) {
  // The key must exist in the game config, since the row is used without a null test. The cast
  // drops any fraction.
  return uint32_t(GameConfigStaticDataSingleton::Instance()->GetStaticData(key)->m_fValue);
}

}  // namespace

uint32_t HeroStaticData::GetSkillIndexByLevel(uint32_t level) const {
  // Both lists hold exactly ten entries, so level has to be 1 to 10. Level 0 would wrap around to
  // a huge index.
  return (m_uiRarity == 5 ? ExHeroSkillList : heroSkillList)[size_t(level) - 1];
}

const HeroLevelAttr& HeroStaticData::GetAttrByLevel(uint32_t level) const {
  return heroLevelAtrrList[size_t(level) - 1];
}

const HeroLevelAttr& HeroStaticData::GetMaxLevelAttr() const { return GetAttrByLevel(8); }

uint32_t HeroStaticData::GetSkillIdByIndex(uint32_t index) const {
  // The range test comes before the subtraction, so index 0 cannot wrap. With three skills, 3
  // gives the last one, while 0 and 4 give 0.
  return index >= 1 && index <= skillDict.size() ? skillDict[index - 1] : 0;
}

uint32_t HeroStaticData::GetSkillIndexById(uint32_t id) const {
  auto skill = std::ranges::find(skillDict, id);
  // Turns the position back into the index that GetSkillIdByIndex takes. An id listed twice gives
  // the lower index.
  return skill == skillDict.end() ? 0 : uint32_t(skill - skillDict.begin()) + 1;
}

void HeroStaticDataSingleton::Load() {
  ReadTable("HeroInfo", m_mapStaticData, [](HeroStaticData& row, const Cells& cells) {
    // Level 1 has its own two columns and costs no item set. Pushing it first puts level n at
    // position n - 1, which GetAttrByLevel relies on.
    row.heroLevelAtrrList.push_back({cells["HP"].Unsigned(), cells["Speed"].Unsigned(), 0});
    for (int level = 2; level <= kRankLevels; ++level) {
      // The cell holds HP, speed and item set in that order, and exactly three numbers. A cell of
      // 900, 110, 25 means 900 HP, speed 110 and set 25, which is then checked against the item
      // sets.
      std::vector<uint32_t> values = cells[NumberedName("Level#Attr", level)].Integers(Keep::Exactly, 3);
      cells.Refer("ItemSetStaticData", values[2]);
      row.heroLevelAtrrList.push_back({values[0], values[1], values[2]});
    }
  });
  // realHero keeps the address of a row, so it is taken only once every row is in the table.
  for (const HeroStaticData& row : m_mapStaticData) {
    // The first matching row in table order wins; without one, realHero stays null.
    if (row.m_uiDestroy == 1 && !realHero) realHero = &row;
    if (row.m_IsShow != 0) ++countShow;
    // Hidden heroes are listed too, so this list can be longer than countShow.
    m_lHeroList.push_back(row.m_uiID);
  }
}

RowRef<HeroStaticData> HeroStaticDataSingleton::GetRealHeroData() const { return realHero; }

const List<uint32_t>& HeroStaticDataSingleton::GetHeroList() const { return m_lHeroList; }

std::string HeroStaticDataSingleton::GetRarityString(uint32_t rarity) const {
  constexpr const char* texts[] = {"ScriptText039", "ScriptText040", "ScriptText041", "ScriptText042"};
  // Rarity 1 gives ScriptText039 and 4 gives ScriptText042. Zero and anything above 4 give the
  // plain word "error" instead of a translated text.
  return rarity >= 1 && rarity <= std::size(texts) ? LanguageText(texts[rarity - 1]) : "error";
}

uint32_t HeroStaticDataSingleton::GetMaxRankLevel() const { return MaxLevel("HeroMaxLevel"); }

uint32_t HeroStaticDataSingleton::GetMaxStarLevel() const { return MaxLevel("HeroMaxStar"); }

void HeroFilterStaticDataSingleton::Load() {
  // The cell is read as signed, so a negative number closes a button just as 0 does.
  ReadTable("HeroCommom", m_rows,
            [](HeroFilterStaticData& row, const Cells& cells) { row.m_bIsOpen = cells["IsOpen"].Signed() > 0; });
  // The groups point into m_rows, which must therefore stay unchanged after this loop.
  for (const HeroFilterStaticData& row : m_rows)
    if (row.m_bIsOpen) m_mapDataList[row.m_eType].push_back(&row);
}

const List<RowRef<HeroFilterStaticData>>& HeroFilterStaticDataSingleton::GetDataList(eHeroFilterType eType) const {
  return GroupOf(m_mapDataList, eType);
}

RowRef<HeroStaticData> HeroRow(uint32_t id) { return HeroStaticDataSingleton::Instance()->GetStaticData(id); }
