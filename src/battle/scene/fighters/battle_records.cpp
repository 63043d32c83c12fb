/*
 * Tells which target types pick a single fighter, and puts parameter records back to their
 * defaults so that they can be filled again.
 */
#include "battle/scene/fighters/battle_records.h"

#include "battle/scene/fighters/hero.h"
#include "engine/members.h"

bool HitsOne(eActionTargetType type) {
  using enum eActionTargetType;
  // Any type not listed here counts as hitting several, so a new type with a single target has to
  // be added.
  return type == FriendSingle || type == EnemySingle || type == FriendSingleRandom || type == EnemySingleRandom ||
         type == FriendEnermySingle;
}

void CommonAttrChangeParam::Reset() { m_eCommonAttrChangeType = eCommonAttrChangeType::None; }
void CommonAttrChangeParam::SetAttrChangeType(eCommonAttrChangeType type) { m_eCommonAttrChangeType = type; }

// Starts from a default record instead of clearing field by field, so a field added later is reset
// without a change here. What must survive has to be copied into the new record before the
// assignment overwrites everything: m_uiScrollId goes back to 0, but m_strVFXName stays.
void UseScrollParam::Reset() {
  UseScrollParam fresh;
  fresh.m_strUseVFXName = m_strUseVFXName;
  fresh.m_strVFXName = m_strVFXName;
  fresh.m_ListActionTarget = m_ListActionTarget;
  *this = std::move(fresh);
}

MEMBERS(HeroScroll, void, m_uiId, m_uiIndex, m_uiManaCost)
MEMBERS(CommonAttrChangeParam, void, m_eCommonAttrChangeType, Reset, SetAttrChangeType)
MEMBERS(SkillParam, void, m_uiActionCount, m_uiSkillId, m_strSkillName, m_bFriend, m_eActionTargetType)
MEMBERS(UseSkillParam, SkillParam, m_eType, m_iExtraPower, m_eComboType, m_ListActionTarget, m_bBuffed, m_bCritical)
MEMBERS(TriggerSkillParam, SkillParam, m_ActionTarget)
MEMBERS(LevelSkillParam, SkillParam, m_ListActionTarget)
MEMBERS(UseScrollParam, void, m_eColor, m_uiActionCount, m_uiScrollId, m_strScrollName, m_strUseVFXName, m_strVFXName,
        m_bFriend, m_eEffectType, m_eComboType, m_eActionTargetType, m_ListActionTarget, m_bCritical, m_bEndurance,
        Reset)
