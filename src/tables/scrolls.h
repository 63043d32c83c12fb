// The scroll cards that decks are made of, and the packs in which the shop sells them.
#pragma once

#include "foundation/hero_types.h"
#include "foundation/skill_types.h"
#include "tables/table.h"

namespace Protocol {
struct DBScrollInfo;
}

enum class eScrollType { None, Trap };

struct ScrollStaticData {
  uint32_t m_uiID = 0;
  std::string m_strName;  // internal: names pictures and effects
  std::string m_strDisplayName;
  std::string m_strUseVFXName;  // on the hero who uses it
  std::string m_strVFXName;     // on its targets
  eScrollType m_eScrollType{};
  std::string m_strTypeName;
  uint32_t m_uiRarity = 0;
  eColor m_eColor{};
  List<eStateType> m_ListStateType;
  List<uint32_t> m_ListPack;
  eScrollCondition m_eScrollCondition{};
  int32_t m_iConditionParam1 = 0;
  eDamageType m_eDamageType{};
  eEffectType m_eEffectType{};
  eComboType m_eComboType{};
  eActionTargetType m_eActionTargetType{};
  eActionTargetType m_eTrapActionTargetType{};  // once the trap goes off
  uint32_t m_uiSkillID = 0;                     // filled by no column
  uint32_t m_uiMPCost = 0;
  std::string m_strDes;
  float m_fOffsety = 0;
  uint32_t m_uiGainType = 0;  // 99 isn't in the collection; 20000 (sold in the shop) and 30000 can't be crafted
  uint32_t m_uiOrder = 0;     // in the collection, from 1
  uint32_t m_ShakeId = 0;
  uint32_t m_uiNeedItemSet = 0;  // what crafting it costs; 0 where it can't be crafted
  uint32_t m_uiNeedLv = 0;
  uint32_t m_uiRealId = 0;  // copies under one such id count together
  bool m_bOptional = false;
  std::string m_strOption1;
  std::string m_strOption2;
  uint32_t m_uiDisenchant = 0;
  std::string m_bIsGolden;
  std::string m_strFullBg;  // "0" for none, as with the next
  std::string texiao;
  std::string m_strNote1;  // why it can't be crafted, or taken apart
  std::string m_strNote2;
  uint32_t m_uiUp = 0;
  int32_t m_trapID = 0;
};

class ScrollStaticDataSingleton : public Table<ScrollStaticDataSingleton, &ScrollStaticData::m_uiID> {
 public:
  void Load();
  // The collection in its order, each card with a count of 0. All callers share the entries.
  List<Ref<Protocol::DBScrollInfo>> GetAllScrollsList() const;

  List<Ref<Protocol::DBScrollInfo>> scrollInfoListByOrder;
};

RowRef<ScrollStaticData> CardRow(uint32_t id);  // null for an unknown id

struct ScrollSetStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_uiIndex = 0;
  List<uint32_t> m_scrollList;  // three
};

class ScrollSetStaticDataSingleton : public Table<ScrollSetStaticDataSingleton, &ScrollSetStaticData::m_uiID> {
 public:
  void Load();
};
