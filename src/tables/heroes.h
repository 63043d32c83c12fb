// The heroes that a player can own, and the buttons that filter their list.
#pragma once

#include "engine/math.h"
#include "foundation/hero_types.h"
#include "tables/table.h"

// What a hero has at one rank level.
struct HeroLevelAttr {
  uint32_t m_uiHP = 0;
  uint32_t m_uiSpeed = 0;
  uint32_t m_uiItemSetIndex = 0;  // what it costs to get there; 0 at level 1
};

struct HeroStaticData {
  enum class VideoType { None, StreamingAssetPath, PersistDataPath, Url };

  // The skill index unlocked at a star level, 1 to 10.
  uint32_t GetSkillIndexByLevel(uint32_t level) const;
  const HeroLevelAttr& GetAttrByLevel(uint32_t level) const;  // rank levels 1 to 13
  const HeroLevelAttr& GetMaxLevelAttr() const;
  // Skill indexes count from 1; 0 stands for none, either way.
  uint32_t GetSkillIdByIndex(uint32_t index) const;
  uint32_t GetSkillIndexById(uint32_t id) const;

  uint32_t m_uiID = 0;
  std::string m_strName;  // names the hero's pictures
  std::string m_strDisplayName;
  std::string m_strTitlename;
  uint32_t m_uiRarity = 0;  // 1 to 5
  eColor m_eColor{};
  uint32_t m_ClassType = 0;
  uint32_t m_uiOrder = 0;
  float m_fEnterAnimTime = 0;  // seconds
  std::string m_strEnterVFX;
  eGender m_eGender{};
  uint32_t m_uiExSkill = 0;
  uint32_t m_uiExCD = 0;
  uint32_t m_uiAttackCount = 0;
  uint32_t m_uiExtraAttack = 0;
  uint32_t m_uiExtraPower = 0;
  uint32_t m_uiExtraCost = 0;
  uint32_t m_uiArmor = 0;
  uint32_t m_uiDestroy = 0;  // a kind of hero: 1 the one of the default team; editing teams treats 4 and 5 apart
  uint32_t m_uiRankGroup = 0;
  uint32_t m_uiJobIndex = 0;
  Vector2 m_vIconOffset;
  Vector2 m_vIconScale;
  float m_fIconRotate = 0;
  int32_t m_iDrawingWidth = 0;
  int32_t m_iGachaBG = 0;
  std::string m_sGachaEnName;
  uint32_t m_uiFragmentID = 0;
  uint32_t m_uiTradeItemID = 0;  // fragments that may stand in for the hero's own
  std::string m_strIconBg;
  float m_fModelScale = 0;
  std::string m_sNote0;  // language ids of traits
  std::string m_sNote1;
  std::string m_sNote2;
  std::string m_sCV;
  uint32_t m_IsShow = 0;
  std::string m_Designer;
  std::string m_Artist;
  uint32_t m_sExSkill4 = 0;
  uint32_t m_sExSkill5 = 0;
  VideoType m_eVideoType{};
  std::string m_strVideoName;
  List<uint32_t> prgTextList;  // four bars, in percent
  List<HeroLevelAttr> heroLevelAtrrList;
  List<uint32_t> heroSkillList;
  List<uint32_t> ExHeroSkillList;  // the same for rarity 5
  List<uint32_t> skillDict;
  bool m_bCutSceneUIIsTop = false;
  std::string m_sGacheScene;
};

class HeroStaticDataSingleton : public Table<HeroStaticDataSingleton, &HeroStaticData::m_uiID> {
 public:
  void Load();
  RowRef<HeroStaticData> GetRealHeroData() const;  // the hero of the default team
  const List<uint32_t>& GetHeroList() const;
  std::string GetRarityString(uint32_t rarity) const;
  uint32_t GetMaxRankLevel() const;
  uint32_t GetMaxStarLevel() const;

  List<uint32_t> m_lHeroList;
  uint32_t countShow = 0;
  RowRef<HeroStaticData> realHero;
};

RowRef<HeroStaticData> HeroRow(uint32_t id);  // null for an unknown id

enum class eHeroFilterType { None, Color, Rarity, Job, Position, Count };

struct HeroFilterStaticData {
  uint32_t m_uId = 0;
  eHeroFilterType m_eType{};
  int32_t m_iSubType = 0;  // the colour, rarity, class or position that passes
  std::string m_strDes;
  std::string m_strIconRes;
  float m_fIconScale = 0;
  std::string m_strNameLang;
  bool m_bIsOpen = false;
};

class HeroFilterStaticDataSingleton : public Singleton<HeroFilterStaticDataSingleton> {
 public:
  void Load();
  // The open buttons of a group in file order.
  const List<RowRef<HeroFilterStaticData>>& GetDataList(eHeroFilterType eType) const;

  RowList<HeroFilterStaticData> m_rows;
  RowGroups<HeroFilterStaticData, eHeroFilterType> m_mapDataList;
};
