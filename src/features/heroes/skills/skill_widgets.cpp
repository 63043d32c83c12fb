/*
 * Fills small skill widgets from the skill tables, some of them with figures from a hero's record.
 * The words and colours for category and chance are chosen by two shared functions, from which
 * SkillInfo takes the words alone and the banner both. Methods that are given a skill id return on
 * an unknown one and leave the earlier contents in place. An upgrade stores its index in
 * UI_DetailPanel before the request goes out, and SkillCardInfo reads that index when it has no
 * record.
 */
#include "features/heroes/skills/skill_widgets.h"

#include "battle/screen/cards/skill_card_base.h"
#include "battle/screen/cards/skill_card_tips.h"
#include "boot/resources/sprite_mgr.h"
#include "dispatch/requests/hero_requests.h"
#include "engine/material.h"
#include "features/heroes/detail/detail_panel.h"
#include "foundation/language_text.h"
#include "net/protocol/common.h"
#include "tables/heroes.h"
#include "tables/skills.h"
#include "ui/fill.h"

namespace {

struct SkillLabel {
  const char* id;
  float red, green, blue;  // 0 to 255

  // A null id stands for no label and gives empty text, so callers can show the result without
  // testing it.
  std::string Words() const { return id ? LanguageText(id) : ""; }
  void Show(Text& text) const {
    text.SetText(Words());
    // The text's colour runs from 0 to 1. The fields are floats, so the division keeps its
    // fraction: 218 becomes about 0.85, where whole numbers would give 0.
    text.SetColor({red / 255, green / 255, blue / 255, 1});
  }
};

SkillLabel CategoryLabel(const SkillStaticData& skill) {
  switch (skill.m_eSkillCategory) {
    using enum SkillStaticData::eSkillCategory;
    case DefensiveSkill:
      return {"skilltype_defense", 218, 201, 178};
    case PassiveSkill:
      return {"skilltype_passiveskill", 225, 196, 94};
    case ActiveSkill:
      return {"skilltype_activeskill", 255, 0, 0};
    default:
      return {nullptr, 255, 255, 255};
  }
}

// A null id also serves as an answer: SkillCardInfo reads it as a skill without a critical or
// insight chance.
SkillLabel SpecialLabel(const SkillStaticData& skill) {
  if (skill.m_eSpecialType == SkillStaticData::eSpecialType::Critical) return {"skillcritical", 255, 120, 61};
  if (skill.m_eSpecialType == SkillStaticData::eSpecialType::Insight) return {"skillinsight", 53, 200, 242};
  return {nullptr, 255, 255, 255};
}

}  // namespace

void SkillInfo::InitIndex(int32_t i) { index = i; }

void SkillInfo::UpdateData(const Protocol::DBHeroInfo& dbh, uint32_t heroSkillIndex,
                           const Protocol::SkillData& skillData, bool isLearned) {
  skillIndex = heroSkillIndex;
  auto skill = HeroSkill(dbh.heroId, skillIndex);
  // Records are matched by their skillIndex, as a place in the list says nothing about which skill
  // it holds.
  auto record = std::ranges::find_if(skillData.skills, [&](auto& known) { return known->skillIndex == skillIndex; });
  const bool has_record = record != skillData.skills.end();
  if (skill) UpdateData(skill->m_uiID, has_record ? uint32_t((*record)->proficientLv) : 0, isLearned);
  // This must follow the other overload, which shows levelText each time. A skill without a record
  // was given level 0 there, and its "LV.0" is hidden again here.
  SetShown(levelText, has_record);
}

void SkillInfo::UpdateData(uint32_t Id, uint32_t level, bool isLearned) {
  auto skill = SkillRow(Id);
  if (!skill) return;
  skillId = Id;
  SetShown(levelText, true);
  SetText(levelText, Format("LV.{0}", level));
  SetText(categoryText, CategoryLabel(*skill).Words());
  ShowSkillIcon(iconRoot, *skill);
  // Passing null takes the gray off again, which matters when a widget goes from an unlearned
  // skill to a learned one.
  for (Image* image : object()->AllBelow<Image>(false)) image->SetMaterial(isLearned ? nullptr : GrayMaterial());
}

void SkillInfo::OnSelected(bool flag) {
  SetShown(selectedMask, flag);
  SetShown(unSelectedMask, !flag);
}

void SkillCardInfo::Init(uint32_t uiHeroId, Ref<Protocol::HeroSkillInfo> hsi) {
  // Skill indices start at 1, so a currentSkillIndex still at 0 is raised to the first skill.
  auto skill = HeroSkill(uiHeroId,
                         hsi ? uint32_t(hsi->skillIndex) : std::max(UI_DetailPanel::Instance()->currentSkillIndex, 1u));
  if (!skill) return;
  m_SkillCardBase->Init(skill->m_uiID, 0, 0, 0, false);
  // The value-initialised eSkillCondition is the enum's zero, taken here as no condition. All
  // three tests must find nothing before the tips are hidden.
  if (!SpecialLabel(*skill).id && skill->m_ListStateType.empty() && skill->m_eSkillCondition == eSkillCondition{})
    return m_SkillCardTips->Show(false);
  m_SkillCardTips->Show(nullptr, skill->m_uiID, hsi ? uint32_t(hsi->skillLevel) : 1,
                        hsi ? uint32_t(hsi->proficientLv) : 1, 0, 0, 0, true, 0, 0);
}

void SkillCardLobby::OnUpgradeClick() {
  // The face knows only the skill's id, while the request wants its index within the hero. Both
  // heroId and the face must have been set before the click, because neither is tested.
  const uint32_t index = HeroRow(heroId)->GetSkillIndexById(scb->m_uiSkillId);
  UI_DetailPanel::Instance()->currentSkillIndex = index;
  HeroRequests::HeroSkillUpgradeReq(heroId, index);
}

void HeroSkillDetails::Init(uint32_t Id) {
  auto skill = SkillRow(Id);
  if (!skill) return;
  ShowSkillIcon(mIcon, *skill);
  SetText(mSkillName, skill->m_strDisplayName);
  SetText(mSkillDes, skill->GetDes(1));
}

void HeroSimpleSkillBanner::Show(uint32_t skillId) {
  using Category = SkillStaticData::eSkillCategory;
  using enum eActionTargetType;
  auto skill = SkillRow(skillId);
  if (!skill) return;
  SetText(skillName, skill->m_strDisplayName + ":");
  CategoryLabel(*skill).Show(*skillType);
  // Both labels are written even when empty, so a banner used again for a skill without a chance
  // loses the earlier word.
  SpecialLabel(*skill).Show(*specialSkill);
  SetText(skillDesc, skill->GetDes(1));
  const auto target = skill->m_eActionTargetType;
  // The type and the category are separate fields: a skill that is passive by type loses both
  // figures, one that is passive by category alone loses only its power.
  const bool is_free =
      skill->m_eType == SkillStaticData::eType::PassiveSkill || skill->m_eSkillCategory == Category::DefensiveSkill;
  const bool helps = target == FriendSingle || target == FriendSingleRandom || target == FriendGroup || target == Self;
  // An active skill aimed at FriendGroup keeps its mana cost but hides its power, since helps is
  // true and is_free is false.
  SetShown(skillAtkObj, !is_free && !helps && skill->m_eSkillCategory != Category::PassiveSkill);
  SetText(skillAtk, std::to_string(skill->m_uiPower));
  SetShown(skillCostObj, !is_free);
  SetText(skillCost, std::to_string(skill->m_uiManaCost));
}

MEMBERS(SkillInfo, Component, iconRoot, levelText, categoryText, selectedMask, unSelectedMask, index, skillId,
        skillIndex, InitIndex, (UpdateData, void(uint32_t, uint32_t, bool)), OnSelected)
MEMBERS(SkillCardInfo, Component, m_SkillCardBase, m_SkillCardTips, Init)
MEMBERS(SkillCardLobby, Component, scb, levelText, heroId, OnUpgradeClick)
MEMBERS(HeroSkillDetails, Component, mIcon, mSkillName, mSkillDes, Init)
MEMBERS(HeroSimpleSkillBanner, Component, skillName, skillType, specialSkill, skillDesc, skillAtk, skillCost,
        skillAtkObj, skillCostObj, Show)
