// A hero's skill slots and cooldowns.
#include "battle/scene/fighters/hero.h"
#include "battle/screen/cards/show_fighters.h"
#include "battle/screen/hand/operation_static.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "battle/screen/screen_types.h"
#include "foundation/debug_output.h"
#include "net/protocol/match.h"
#include "tables/hero_growth.h"
#include "tables/heroes.h"
#include "tables/skills.h"

namespace {

// Matches the five slot indices read in InitSkill. SkillCardType values 0 to 4 are used directly
// as positions in this list.
constexpr size_t kSlotCount = 5;
constexpr uint32_t kAwakened = 3;

// Zero stands for "not replaced". With base 7, a replacement of 9 gives 9 and a replacement of 0
// gives 7.
uint32_t ReplacementOr(uint32_t replacement, uint32_t base) { return replacement != 0 ? replacement : base; }

// The record's entry for a skill index; null when there is none.
Ref<Protocol::HeroSkillInfo> LearnedSkill(const Protocol::GameHeroInfo& info, uint32_t skillIndex) {
  if (info.skillData)
    for (const auto& skill : info.skillData->skills)
      if (skill && skill->skillIndex == skillIndex) return skill;
  return nullptr;
}

}  // namespace

// Fills the slots from the hero's record. An NPC's record holds skill ids directly, while a hero's
// holds indices that his table row turns into ids, so the row is required only for a hero.
void Hero::InitSkill(bool bNpc) {
  // Done before the early return, so the list has five entries even without skill data. It also
  // drops replacements left from an earlier call.
  m_ListBattleSkillInfo.assign(kSlotCount, {});
  const auto& data = m_HeroAttr->skillData;
  auto row = HeroRow(m_HeroAttr->heroId);
  if (!data || (!bNpc && !row)) return;
  const uint32_t indices[kSlotCount] = {data->slot1SkillIndex, data->slot2SkillIndex, data->slot3SkillIndex,
                                        data->slot4SkillIndex, data->slot5SkillIndex};
  for (size_t i = 0; i < kSlotCount; ++i) {
    // An index of 0 marks an empty slot, which keeps its default values. Its position stays in the
    // list, so the later slots don't shift.
    if (indices[i] == 0) continue;
    BattleSkillInfo& slot = m_ListBattleSkillInfo[i];
    slot.m_uiSkillID = bNpc ? indices[i] : row->GetSkillIdByIndex(indices[i]);
    if (auto learned = LearnedSkill(*m_HeroAttr, indices[i])) {
      slot.m_uiSkillLevel = learned->skillLevel;
      slot.m_uiSkillUpgradeLevel = learned->proficientLv;
    }
  }
}

// Types whose value lies past the list, and any type before InitSkill has run, give null. The
// getters below then fall back to the passive or awakened skill.
const Hero::BattleSkillInfo* Hero::SlotOf(SkillCardType type) const {
  return size_t(type) < m_ListBattleSkillInfo.size() ? &m_ListBattleSkillInfo[size_t(type)] : nullptr;
}

// Awaken is decided by the record and not by its skill id, because GetSkillId asks HasSkill about
// that type and the two would call each other without end.
bool Hero::HasSkill(SkillCardType type) const {
  return type == SkillCardType::Awaken ? m_HeroAttr->awakenInfo == kAwakened : GetSkillId(type) != 0;
}

// A slot's replacement wins over its base skill. The passive and awakened skills have no slot: one
// is kept in its own fields, the other is looked up by hero id. The result is 0 when there is no
// such skill.
uint32_t Hero::GetSkillId(SkillCardType type) const {
  if (auto* slot = SlotOf(type)) return ReplacementOr(slot->m_uiReplaceSkillID, slot->m_uiSkillID);
  if (type == SkillCardType::Passive) return m_PassSkillID;
  if (type != SkillCardType::Awaken || !HasSkill(type)) return 0;
  auto awakened = HeroSuperStaticDataSingleton::Instance()->GetStaticData(m_HeroAttr->heroId);
  return awakened ? awakened->SkillId : 0;
}

uint32_t Hero::GetSkillLevel(SkillCardType type) const {
  if (auto* slot = SlotOf(type)) return ReplacementOr(slot->m_uiReplaceSkillLevel, slot->m_uiSkillLevel);
  return type == SkillCardType::Passive ? m_PassSkillLevel : 1;
}

// The passive skill has a single level, which serves here as well as in GetSkillLevel. Other types
// without a slot count as level 1.
uint32_t Hero::GetSkillUpgradeLevel(SkillCardType type) const {
  if (auto* slot = SlotOf(type)) return ReplacementOr(slot->m_uiReplaceSkillUpgradeLevel, slot->m_uiSkillUpgradeLevel);
  return type == SkillCardType::Passive ? m_PassSkillLevel : 1;
}

uint32_t Hero::GetSkillLevel(uint32_t skillId) const {
  uint32_t level = 1;
  for (const BattleSkillInfo& slot : m_ListBattleSkillInfo)
    if (slot.m_uiSkillID == skillId) level = ReplacementOr(slot.m_uiReplaceSkillLevel, slot.m_uiSkillLevel);
  return level;
}

// Unlike the lookup by type, this tells the two skills of a slot apart. If skill 7 at upgrade
// level 2 is replaced by skill 9 at level 3, asking for 9 gives 3 and asking for 7 still gives 2.
uint32_t Hero::GetSkillUpgradeLevel(uint32_t skillId) const {
  uint32_t level = 1;
  for (const BattleSkillInfo& slot : m_ListBattleSkillInfo)
    if (slot.m_uiReplaceSkillID == skillId)
      level = slot.m_uiReplaceSkillUpgradeLevel;
    else if (slot.m_uiSkillID == skillId)
      level = slot.m_uiSkillUpgradeLevel;
  return level;
}

// Slots are numbered from 1 here, as in ReplaceSkill, so that 0 can mean "not found". Both the
// base and the replacement id find the slot.
uint32_t Hero::GetSkillIndex(uint32_t skillId) const {
  for (uint32_t i = 0; i < m_ListBattleSkillInfo.size(); ++i)
    if (auto& slot = m_ListBattleSkillInfo[i]; slot.m_uiReplaceSkillID == skillId || slot.m_uiSkillID == skillId)
      return i + 1;
  return 0;
}

uint32_t Hero::GetSlotSkillLevel(uint32_t skillId) const {
  const uint32_t slot = GetSkillIndex(skillId);
  // The slot number starts at 1 and SkillCardType at 0, hence the subtraction: slot 3 is type 2.
  return slot != 0 ? GetSkillLevel(SkillCardType(slot - 1)) : 1;
}

// The power-up follows the slot's effective level, so a replacement's level counts. A skill
// without a table row adds nothing to the fighter's own extra power.
int32_t Hero::GetSkillExtraPower(uint32_t skillId) const {
  auto row = SkillRow(skillId);
  return GetExtraPower() + (row ? row->GetPowerUp(GetSlotSkillLevel(skillId)) : 0);
}

SkillChances Hero::GetSkillInfo(uint32_t skillId, uint32_t level) const {
  return SkillStaticDataSingleton::Instance()->GetSkillInfo(skillId, level);
}

int32_t Hero::GetSkillCritical(uint32_t skillId) const {
  // An NPC's skill id is also its index, as in InitSkill, so only a hero needs the translation. A
  // skill that isn't in the record adds no bonus.
  uint32_t index = skillId, bonus = 0;
  if (!IsNpc()) {
    auto row = HeroRow(m_HeroAttr->heroId);
    index = row ? row->GetSkillIndexById(skillId) : 0;
  }
  if (auto learned = LearnedSkill(*m_HeroAttr, index)) bonus = GetSkillInfo(skillId, learned->proficientLv).uiCritical;
  return GetCritical() + int32_t(bonus);
}

void Hero::ReplaceSkill(uint32_t uiIndex, uint32_t uiSkillId, uint32_t uiSkillLevel, uint32_t uiUpgradeLevel,
                        int32_t iCD) {
  // uiIndex counts from 1. The check also keeps 0 away from the subtraction below, where it would
  // wrap to a huge unsigned number.
  if (uiIndex < 1 || uiIndex > m_ListBattleSkillInfo.size())
    return DebugOutput::LogError(Format("fighter {0} has no skill slot {1}", GetIndex(), uiIndex));
  BattleSkillInfo& slot = m_ListBattleSkillInfo[uiIndex - 1];
  slot.m_uiReplaceSkillID = uiSkillId;
  slot.m_uiReplaceSkillLevel = uiSkillLevel;
  slot.m_uiReplaceSkillUpgradeLevel = uiUpgradeLevel;
  if (auto& data = m_HeroAttr->skillData; data && uiIndex <= data->skills.size() && data->skills[uiIndex - 1])
    data->skills[uiIndex - 1]->proficientLv = uiUpgradeLevel;
  // A negative cooldown is raised to 0 before the conversion, since -1 would otherwise become
  // 4294967295 phases.
  AddSkillCD(uiSkillId, uint32_t(std::max(iCD, 0)));
  if (auto& hand = SkillOperationStatic::Instance()) hand->AdjustRT();
}

void Hero::UpdatePassSkill(uint32_t skillId, uint32_t skillLevel) {
  m_PassSkillID = skillId;
  m_PassSkillLevel = skillLevel;
  // This panel is refreshed only if the fighter is the acting one; the operation bar is told in
  // either case.
  if (auto& panel = ShowHeroSkillStatic::Instance(); panel && IsActing()) panel->RefreshPassSkill();
  if (auto& bar = OperationStatic::Instance()) bar->UpdatePassSkill();
}

// One more than the row says, since the fighter's next phase counts it down before he acts.
void Hero::StartSkillCD(uint32_t skillId) {
  auto row = SkillRow(skillId);
  // With m_uiCD at 2 the map gets 3, and the next SubAllSkillCD leaves 2. A row with 0 is skipped,
  // or the extra one would give the skill a cooldown.
  if (row && row->m_uiCD != 0) AddSkillCD(skillId, row->m_uiCD + 1);
}

// The counters are unsigned, so the check for 0 stops them from wrapping. Finished entries stay in
// the map and read the same as missing ones.
void Hero::SubAllSkillCD() {
  for (auto& [skill, phases] : m_mapSkillCD)
    if (phases > 0) --phases;
}

uint32_t Hero::GetSkillCD(uint32_t skillId) const {
  const uint32_t* phases = Find(m_mapSkillCD, skillId);
  return phases ? *phases : 0;
}

void Hero::ClearSkillCD() { m_mapSkillCD.clear(); }
// Sets the cooldown and doesn't add to it: a skill with 3 phases left that gets 1 here has 1 left.
void Hero::AddSkillCD(uint32_t skillId, uint32_t cd) { m_mapSkillCD[skillId] = cd; }
