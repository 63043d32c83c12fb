/*
 * Fills a row that presents one skill and passes its clicks to UI_DetailSkillPanel. The short Init
 * sets card, texts and bonus from the skill alone; the long one finds the skill by its index in
 * the hero, runs the short one and then adds the lock and the level-up button. Clicks send the
 * index, bonus and tier that were stored while filling, so a row has to be filled before it is
 * clicked.
 */
#include "features/heroes/skills/skill_info_lobby.h"

#include "battle/screen/cards/skill_card_base.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/button.h"
#include "engine/material.h"
#include "features/heroes/hero_lookups.h"
#include "features/heroes/skills/skill_level_up.h"
#include "features/heroes/skills/skill_tab.h"
#include "foundation/language_text.h"
#include "net/protocol/common.h"
#include "tables/hero_growth.h"
#include "tables/heroes.h"
#include "tables/skills.h"
#include "ui/fill.h"

SkillBonus::SkillBonus(uint32_t skillId, uint32_t proficiency) {
  const SkillChances chances = SkillStaticDataSingleton::Instance()->GetSkillInfo(skillId, proficiency);
  is_critical = chances.uiCritical != 0;
  // A critical chance wins over insight, and the result is capped at 100: critical 20 with insight
  // 30 gives 20, critical 0 with insight 130 gives 100.
  percent = int32_t(std::min(is_critical ? chances.uiCritical : chances.uiInsight, 100u));
}

std::string SkillBonus::Describe(std::string_view suffix) const {
  if (percent == 0) return "";
  return LanguageText(Format("{0}_desc_text{1}", is_critical ? "critical" : "insight", suffix), percent);
}

void SkillInfoLobby::Init(RowRef<SkillStaticData> ssd, uint32_t proficiency, uint32_t tier) {
  object()->SetActive(bool(ssd));
  // A row without a skill is hidden and keeps the values of the skill before it.
  if (!ssd || !m_SkillCardBase) return;
  skillId = ssd->m_uiID;
  m_skillUpgradeLevel = tier;
  m_SkillCardBase->Init(skillId, 0, 0, 0, false);
  SetText(m_SkillName, ssd->m_strDisplayName);
  SetText(m_Tips, ssd->GetDes(tier));
  // Shown again because ShowLock may have hidden it when the row last held a locked skill.
  SetShown(m_SkillLevel, true);
  SetText(m_SkillLevel, LanguageText("LevelTitle", proficiency));
  const SkillBonus bonus(skillId, proficiency);
  m_iModifyValue = bonus.percent;
  SetText(m_Attr, bonus.Describe());
}

void SkillInfoLobby::Init(uint32_t heroID, uint32_t index, uint32_t proficiency, uint32_t tier, bool locked,
                          int32_t unlockedLevel) {
  skillIndex = index;
  auto skill = HeroSkill(heroID, index);
  Init(skill, proficiency, tier);
  if (!skill) return;
  ShowLock(heroID, locked, unlockedLevel);
  if (levelUpBtn) ShowLevelUpButton(heroID, *skill, locked);
}

void SkillInfoLobby::ShowLock(uint32_t heroID, bool locked, int32_t unlockedLevel) {
  constexpr uint32_t highest_rarity_with_tips = 4;
  SetShown(m_LockedObject, locked);
  SetShown(m_SkillLevel, !locked);
  if (m_UnlockText) m_UnlockText->SetText(LanguageText("11", unlockedLevel));
  auto hero = OwnedHero(heroID);
  auto tips = RaritySkillStaticDataSingleton::Instance()->GetStaticData(skillIndex);
  // Stars count from 1 and the list from 0, so a hero with 3 stars reads entry 2.
  const bool has_tip = locked && hero && tips && HeroRow(heroID)->m_uiRarity <= highest_rarity_with_tips &&
                       hero->starLevel - 1 < tips->m_uiLevelList.size();
  SetText(m_tLockedTip, has_tip ? tips->m_uiLevelList[hero->starLevel - 1] : "");
}

void SkillInfoLobby::ShowLevelUpButton(uint32_t heroID, const SkillStaticData& skill, bool locked) {
  using enum SkillStaticData::eSkillCategory;
  const bool is_raisable = !locked && (skill.m_eSkillCategory == ActiveSkill || skill.m_eSkillCategory == NormalSkill);
  SetShown(levelUpBtn, is_raisable);
  SetShown(redPoint, is_raisable && SkillLevelUpMgr::IsOpenSkillLevelUpBtn(heroID, skillIndex));
  // Takes off the gray of an earlier fill before the check below may put it back. That check comes
  // after the red point is set, since graying also hides the point.
  levelUpBtn->Get<Image>()->SetMaterial(nullptr);
  if (!UI_DetailSkillPanel::Instance()->TrySkillLevelUp(skillIndex)) SetLevelUpBtnGray();
}

void SkillInfoLobby::OnRowClick() {
  UI_DetailSkillPanel::Instance()->OnSkillUpTipsClick(skillIndex, m_iModifyValue, m_skillUpgradeLevel);
}

void SkillInfoLobby::OnlevelUpClick() {
  if (levelUpBtn && levelUpBtn->IsInteractable()) UI_DetailSkillPanel::Instance()->OnSkillLevelUpClick(skillIndex);
}

// Leaves the button's interactable state as it is, so a gray button can still pass its click on to
// the panel.
void SkillInfoLobby::SetLevelUpBtnGray() {
  if (levelUpBtn) levelUpBtn->Get<Image>()->SetMaterial(GrayMaterial());
  SetShown(redPoint, false);
}

MEMBERS(SkillInfoLobby, Component, m_SkillCardBase, m_SkillName, m_Tips, m_Attr, m_SkillLevel, m_LockedObject,
        m_tLockedTip, m_UnlockText, levelUpBtn, redPoint, skillIndex, skillId, m_iModifyValue, m_skillUpgradeLevel,
        (Init, void(uint32_t, uint32_t, uint32_t, uint32_t, bool, int32_t)), OnRowClick, OnlevelUpClick,
        SetLevelUpBtnGray)
