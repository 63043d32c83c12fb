// The skills that heroes, pets, enemies and whole levels use.
#pragma once

#include "foundation/skill_types.h"
#include "tables/table.h"

struct SkillStaticData {
  enum class eType { None, NormalAttack, ActiveSkill, ExSkill, PassiveSkill, FamilySkill };
  enum class eOrder { None, Skill1, Skill2, Skill3 };
  enum class eSpecialType { None, Critical = 2, Insight };
  enum class eTriggerType {
    None,
    OnBattleStart,
    OnEntry,
    OnLeave,
    OnTurnStart,
    OnTurnEnd,
    OnPhaseStart,
    OnPhaseEnd,
    OnAttack,
    OnSkill,
    OnCard,
    OnHit,
    OnWait,
    OnDead,
    OnExist,
  };
  enum class eSkillCategory { ActiveSkill = 1, PassiveSkill, DefensiveSkill, NormalSkill = 5, FamilySkill };

  const std::string& GetDes(uint32_t level) const;
  int32_t GetPowerUp(uint32_t level) const;  // what the level adds to the power

  uint32_t m_uiID = 0;
  std::string m_strName;  // internal, unique as well
  std::string m_strDisplayName;
  std::string m_strVFXName;
  eType m_eType{};
  eOrder m_eOrder{};
  uint32_t m_uiUIOrder = 0;
  uint32_t m_uiManaCost = 0;
  eComboType m_eComboType{};
  eSpecialType m_eSpecialType{};
  List<eStateType> m_ListStateType;  // what it puts on its targets, each with its value
  List<int32_t> m_ListStateTypeValue;
  eDamageType m_eDamageType{};
  eActionTargetType m_eActionTargetType{};
  eActionType m_eActionType{};
  eChargeType m_eChargeType{};
  List<int32_t> m_ListAnimatorIndex;  // one clip for each action
  eTriggerType m_eTriggerType{};
  List<int32_t> m_ListTriggerEffectType;
  uint32_t m_uiPower = 0;
  std::string m_strIcon;
  std::string m_strDes;
  std::string m_strHintDes;
  bool m_bDamageHint = false;
  eSkillCondition m_eSkillCondition{};
  int32_t m_iConditionParam1 = 0;
  eSkillCategory m_eSkillCategory{};
  List<uint32_t> m_SpecialTypeValueList;  // at skill levels 1 to 6
  List<uint32_t> m_LevelupCostList;       // item sets, from level 1 on
  uint32_t m_uiCD = 0;                    // turns
  uint32_t m_uiShakeType = 0;
  std::string m_strSFX;
  std::string m_strDisplayName2;  // at skill levels 2 and 3
  std::string m_strDisplayName3;
  std::string m_strDes2;
  std::string m_strDes3;
  List<uint32_t> m_PowerUpValueList;
  List<uint32_t> m_ManaCostList;
  List<uint32_t> m_PetTriggerValueList;  // a pet's skill: its trigger rate at each level
  eDamageTipsType m_eDamageTipsType{};   // how the battle screen works out its damage hint, with what
  int32_t m_iDamageTipsParam1 = 0;
  int32_t m_iDamageTipsParam2 = 0;
  int32_t m_iDamageTipsParam3 = 0;
  bool m_bEscape = false;  // the fighter is gone after it
};

// What a skill at one of its levels adds to the chances of its fighter: to one of the two, or to none.
struct SkillChances {
  uint32_t uiCritical = 0;
  uint32_t uiInsight = 0;
};

class SkillStaticDataSingleton : public Table<SkillStaticDataSingleton, &SkillStaticData::m_uiID> {
 public:
  using Table::GetStaticData;
  RowRef<SkillStaticData> GetStaticData(const std::string& name) const;
  void Load();
  SkillChances GetSkillInfo(uint32_t uiSkillId, uint32_t uiSkillUpgradeLevel) const;
  uint32_t GetMaxSkillLevel() const;
  // 0 for an unknown skill or action.
  int32_t GetAnimatorIndex(uint32_t uiSkillId, uint32_t uiActionIndex) const;
  uint32_t GetAnimatorCount(uint32_t uiSkillId) const;
  bool IsEscapeSkill(uint32_t uiSkillId) const;

  RowIndex<SkillStaticData, std::string> m_mapNameStaticData;
};

RowRef<SkillStaticData> SkillRow(uint32_t id);  // null for an unknown id
