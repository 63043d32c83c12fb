/*
 * Reads the skills, adjusts some fields of each row on the way in, and then indexes the stored
 * rows by internal name. Most lookups start from the row of an id and give a neutral answer, such
 * as 0 or false, when there is none. Levels count from 1 but the lists of values from 0, so
 * lookups in those lists take one off. GetMaxSkillLevel depends on another table, the game config,
 * which must be loaded before it is called.
 */
#include "tables/skills.h"

#include "foundation/debug_output.h"
#include "tables/columns.h"
#include "tables/game_config.h"

ROW(SkillStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strName, "Name", Strict);
  COLUMN(m_strDisplayName, "DisplayName", Strict);
  COLUMN(m_strVFXName, "VFXName", Strict | Optional);
  COLUMN(m_eType, "Type");
  COLUMN(m_eOrder, "Order");
  COLUMN(m_uiUIOrder, "UIOrder");
  COLUMN(m_uiManaCost, "ManaCost");
  COLUMN(m_eComboType, "ComboType");
  COLUMN(m_eSpecialType, "SpecialType");
  COLUMN(m_ListStateType, "StateType");
  COLUMN(m_ListStateTypeValue, "StateTypeValue");
  COLUMN(m_eDamageType, "DamageType");
  COLUMN(m_eActionTargetType, "Target");
  COLUMN(m_eActionType, "ActionType");
  COLUMN(m_eChargeType, "ChargeType", Optional);
  COLUMN(m_ListAnimatorIndex, "Animator", Optional | NoEmpties);
  COLUMN(m_eTriggerType, "TriggerType");
  COLUMN(m_ListTriggerEffectType, "TriggerEffectType", Optional);
  COLUMN(m_uiPower, "Power");
  COLUMN(m_strIcon, "Icon", Strict);
  COLUMN(m_strDes, "Des", Strict | Optional);
  COLUMN(m_strHintDes, "HintDes", Strict | Optional);
  COLUMN(m_bDamageHint, "DamageHint");
  COLUMN(m_eSkillCondition, "Condition");
  COLUMN(m_iConditionParam1, "ConditionParam1");
  COLUMN(m_eSkillCategory, "Category");
  COLUMN(m_SpecialTypeValueList, "SpecialTypeValue", RepeatLast(6));
  COLUMN(m_LevelupCostList, "LevelupCost", To("ItemSetStaticData"));
  COLUMN(m_uiCD, "CD");
  COLUMN(m_uiShakeType, "ShakeType");
  COLUMN(m_strSFX, "SFX", Optional);
  COLUMN(m_strDisplayName2, "NameLv2", Strict);
  COLUMN(m_strDisplayName3, "NameLv3", Strict);
  COLUMN(m_strDes2, "DesLv2", Strict);
  COLUMN(m_strDes3, "DesLv3", Strict);
  COLUMN(m_PowerUpValueList, "PowerUpValue", RepeatLast(3));
  COLUMN(m_ManaCostList, "ManaCostValue", RepeatLast(3));
  COLUMN(m_PetTriggerValueList, "TriggerValue", Elements);
  COLUMN(m_bEscape, "IsEscape", NotZero | Optional);
  // The damage tip fields share one cell, "DamageTips", which ReadDamageTips takes apart.
  MEMBER(m_eDamageTipsType);
  MEMBER(m_iDamageTipsParam1);
  MEMBER(m_iDamageTipsParam2);
  MEMBER(m_iDamageTipsParam3);
  MEMBER(GetDes);
}
// The signature picks the overload of GetStaticData by id, as there is another by name.
TABLE(SkillStaticDataSingleton, (GetStaticData, RowRef<SkillStaticData>(uint32_t) const), GetSkillInfo,
      GetMaxSkillLevel, GetAnimatorIndex, GetAnimatorCount, IsEscapeSkill)
MEMBERS(SkillChances, void, uiCritical, uiInsight)

namespace {

// The cell lists the type first and then its three parameters: 2,10,20,30 gives type 2 with 10, 20
// and 30. Without the column the fields keep their defaults.
void ReadDamageTips(SkillStaticData& row, const Cells& cells) {
  if (!cells.Has("DamageTips")) return;
  Cell cell = cells["DamageTips"];
  // A cell without a comma can't hold the four values and counts as having no tips, so it is
  // passed over before the length check could reject it.
  if (cell.json().find(',') == std::string_view::npos) return;
  std::vector<uint32_t> values = cell.Integers();
  // The reads below rely on Fail not returning. Values after the fourth are ignored.
  if (values.size() < 4) cell.Fail("has fewer than 4 members");
  row.m_eDamageTipsType = eDamageTipsType(values[0]);
  // The cast brings back negative parameters: 4294967295 becomes -1.
  row.m_iDamageTipsParam1 = int32_t(values[1]);
  row.m_iDamageTipsParam2 = int32_t(values[2]);
  row.m_iDamageTipsParam3 = int32_t(values[3]);
}

}  // namespace

const std::string& SkillStaticData::GetDes(uint32_t level) const {
  // Only levels 2 and 3 have texts of their own; any other level, 0 included, gets m_strDes.
  return level == 3 ? m_strDes3 : level == 2 ? m_strDes2 : m_strDes;
}

int32_t SkillStaticData::GetPowerUp(uint32_t level) const {
  // Level 2 reads place 1. Level 0 wraps round to the largest size_t, which fails the comparison
  // below and so gives 0, just like a level past the end of the list.
  const size_t place = size_t(level) - 1;
  return place < m_PowerUpValueList.size() ? int32_t(m_PowerUpValueList[place]) : 0;
}

void SkillStaticDataSingleton::Load() {
  ReadTable("SkillInfo", m_mapStaticData, [this](SkillStaticData& row, const Cells& cells) {
    // The internal name stands in only where the cell is absent; a VFXName that is present but
    // empty stays empty.
    if (row.m_strVFXName.empty() && !cells.Has("VFXName")) row.m_strVFXName = row.m_strName;
    // Folds the other action types into Skill, so that the loaded rows know only Charge, Defend
    // and Skill.
    if (row.m_eActionType != eActionType::Charge && row.m_eActionType != eActionType::Defend)
      row.m_eActionType = eActionType::Skill;
    ReadDamageTips(row, cells);
    // An id that the table already holds is only logged here, with the name of the row that
    // repeats it.
    if (m_mapStaticData.Find(row.m_uiID))
      DebugOutput::Log("Skill Info : " + std::to_string(row.m_uiID) + " " + row.m_strName);
    ClaimKey(m_mapNameStaticData, row.m_strName, cells);
  });
  // Done after reading, so that the index points to the rows as the table stores them.
  for (const SkillStaticData& row : m_mapStaticData) m_mapNameStaticData[row.m_strName] = &row;
}

RowRef<SkillStaticData> SkillStaticDataSingleton::GetStaticData(const std::string& name) const {
  return RowOf(m_mapNameStaticData, name);
}

SkillChances SkillStaticDataSingleton::GetSkillInfo(uint32_t uiSkillId, uint32_t uiSkillUpgradeLevel) const {
  RowRef<SkillStaticData> skill = GetStaticData(uiSkillId);
  // The level comes from the server: one beyond the row's list has no bonus.
  if (!skill || uiSkillUpgradeLevel == 0 || uiSkillUpgradeLevel > skill->m_SpecialTypeValueList.size()) return {};
  // The check above has ruled out level 0 and levels past the end. With the values 5, 10, 15,
  // level 2 gives 10.
  const uint32_t bonus = skill->m_SpecialTypeValueList[uiSkillUpgradeLevel - 1];
  using enum SkillStaticData::eSpecialType;
  // The special type alone decides which chance the number belongs to; for other types it is
  // dropped and both chances stay 0.
  if (skill->m_eSpecialType == Critical) return {.uiCritical = bonus};
  if (skill->m_eSpecialType == Insight) return {.uiInsight = bonus};
  return {};
}

uint32_t SkillStaticDataSingleton::GetMaxSkillLevel() const {
  // The setting must exist in the game config, as its row is used without a null check.
  return uint32_t(GameConfigStaticDataSingleton::Instance()->GetStaticData("HeroMaxSkillLevel")->m_fValue);
}

int32_t SkillStaticDataSingleton::GetAnimatorIndex(uint32_t uiSkillId, uint32_t uiActionIndex) const {
  // The count is 0 for an unknown skill, so this one comparison guards both the null row and the
  // end of the list. Actions count from 0.
  return uiActionIndex < GetAnimatorCount(uiSkillId) ? GetStaticData(uiSkillId)->m_ListAnimatorIndex[uiActionIndex] : 0;
}

uint32_t SkillStaticDataSingleton::GetAnimatorCount(uint32_t uiSkillId) const {
  RowRef<SkillStaticData> skill = GetStaticData(uiSkillId);
  return skill ? uint32_t(skill->m_ListAnimatorIndex.size()) : 0;
}

bool SkillStaticDataSingleton::IsEscapeSkill(uint32_t uiSkillId) const {
  RowRef<SkillStaticData> skill = GetStaticData(uiSkillId);
  return skill && skill->m_bEscape;
}

RowRef<SkillStaticData> SkillRow(uint32_t id) { return SkillStaticDataSingleton::Instance()->GetStaticData(id); }
