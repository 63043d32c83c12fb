// Small records that the battle passes around: a card in the hand, and the parameters of one action of a show.
#pragma once

#include "battle/scene/fighters/fighter_types.h"
#include "engine/list.h"
#include "engine/object.h"
#include "engine/ref.h"
#include "foundation/hero_types.h"
#include "tables/skills.h"

class Hero;

using HeroList = List<Ref<Hero>>;

bool HitsOne(eActionTargetType type);  // whether picked by the player or by chance

struct HeroScroll : Record {
  uint32_t m_uiId = 0;     // the row of the scroll table
  uint32_t m_uiIndex = 0;  // names the card in requests and notifications
  uint32_t m_uiManaCost = 0;
};

struct CommonAttrChangeParam {
  void Reset();
  void SetAttrChangeType(eCommonAttrChangeType type);

  eCommonAttrChangeType m_eCommonAttrChangeType = eCommonAttrChangeType::None;
};

// What the parameters of all kinds of skills share.
struct SkillParam {
  uint32_t m_uiActionCount = 0;  // of the whole show
  uint32_t m_uiSkillId = 0;
  std::string m_strSkillName;
  bool m_bFriend = false;
  eActionTargetType m_eActionTargetType{};
};

struct UseSkillParam : SkillParam {
  SkillStaticData::eType m_eType{};
  int32_t m_iExtraPower = 0;
  eComboType m_eComboType{};
  HeroList m_ListActionTarget;
  bool m_bBuffed = false;
  bool m_bCritical = false;
};

struct TriggerSkillParam : SkillParam {
  Live<Object> m_ActionTarget;
};

struct LevelSkillParam : SkillParam {
  HeroList m_ListActionTarget;
};

struct UseScrollParam {
  void Reset();  // keeps the effect names and the targets

  eColor m_eColor{};
  uint32_t m_uiActionCount = 0;
  uint32_t m_uiScrollId = 0;
  std::string m_strScrollName;
  std::string m_strUseVFXName;  // shown at the user
  std::string m_strVFXName;     // carries the card to its targets
  bool m_bFriend = false;
  eEffectType m_eEffectType{};
  eComboType m_eComboType{};
  eActionTargetType m_eActionTargetType{};
  HeroList m_ListActionTarget;
  bool m_bCritical = false;
  bool m_bEndurance = false;
};
