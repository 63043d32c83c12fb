/*
 * Fills the face of a skill from its table row and its fighter's extras. Init sets icon and name,
 * lets the skill's type, category and target decide which containers appear, and sends cost and
 * power through ShowChangedFigure, which leaves one of three texts visible.
 */
#include "battle/screen/cards/skill_card_base.h"

#include "boot/resources/bundle_res_mgr.h"
#include "engine/sprite.h"
#include "foundation/folders.h"
#include "tables/skills.h"
#include "ui/fill.h"

namespace {

// Writes the changed figure into all three texts and shows the one that tells which way it changed.
uint32_t ShowChangedFigure(uint32_t figure, int64_t change, Text* lower, Text* same, Text* higher) {
  // Added up in 64 bits, so that a sum below zero can be caught: 3 with a change of -5 gives -2
  // and is written as 0. The sign of the change, not the result, picks the text.
  auto shown = uint32_t(std::max<int64_t>(0, figure + change));
  for (Text* text : {lower, same, higher}) SetText(text, std::to_string(shown));
  SetShown(lower, change < 0);
  SetShown(same, change == 0);
  SetShown(higher, change > 0);
  return shown;
}

bool HelpsOwnSide(eActionTargetType target) {
  using enum eActionTargetType;
  return target == FriendSingle || target == FriendSingleRandom || target == FriendGroup || target == Self;
}

}  // namespace

void SkillCardBase::Awake() {
  SetShown(m_InvalidContainer, false);
  SetShown(m_LightEffectContainer, false);
}

void SkillCardBase::Init(uint32_t uiSkillId, int32_t iExtraPower, uint32_t uiExtraAttack, int32_t iExtraCost,
                         bool isLobby) {
  auto row = SkillRow(uiSkillId);
  if (!row) return;
  // The icon is loaded only when the skill changes. The figures below are written each time, as
  // the extras may differ for the same skill.
  if (uiSkillId != m_uiSkillId) {
    SetPicture(m_ImageContent, LoadPicture(ProjectFolderDefine::m_strSkillPng + row->m_strIcon + ".png"));
    SetText(m_Caption, row->m_strDisplayName);
  }
  m_uiSkillId = uiSkillId;
  if (isLobby) return;

  bool passive = row->m_eType == SkillStaticData::eType::PassiveSkill;
  bool defends = !passive && row->m_eSkillCategory == SkillStaticData::eSkillCategory::DefensiveSkill;
  SetShown(m_TriggerContainer, passive);
  SetShown(m_ManaContainer, !passive);
  SetShown(m_DefendContainer, defends);
  SetShown(m_PowerContainer, !passive && !defends && !HelpsOwnSide(row->m_eActionTargetType));
  // A lower cost is good and a lower power bad, so green and red swap places between this call and
  // the one for power.
  m_uiManaCost = ShowChangedFigure(row->m_uiManaCost, iExtraCost, m_ManaCostGreen, m_ManaCost, m_ManaCostRed);
  // Only a normal attack gains the extra attack: with extras of 2 and 3 it changes by 5, another
  // skill by 2.
  int64_t more = int64_t(iExtraPower) + (row->m_eType == SkillStaticData::eType::NormalAttack ? uiExtraAttack : 0);
  ShowChangedFigure(row->m_uiPower, more, m_PowerRed, m_Power, m_PowerGreen);
}

MEMBERS(SkillCardBase, Component, m_uiSkillId, m_ImageContent, m_Caption, m_PowerContainer, m_ManaContainer,
        m_DefendContainer, m_TriggerContainer, m_Power, m_PowerGreen, m_PowerRed, m_ManaCost, m_ManaCostGreen,
        m_ManaCostRed, m_LightEffectContainer, m_CommonLightEffect, m_ConditionLightEffect, m_InvalidContainer, Init,
        Awake)
