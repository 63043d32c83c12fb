/*
 * Draws the pet screen from the pet's row and level. CanvasPet::Show fills the skills, the step
 * button and both confirming panels; OnLevelUp then opens the panel that fits the kind of step.
 * The request goes out through PetMgr, whose answer comes back as PetUpRes, followed by a new
 * Show. What a step raises is worked out by TargetSkill from the level before that step.
 */
#include "features/growth/role/pet_canvas.h"

#include "boot/audio/audio_helper.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/button.h"
#include "engine/material.h"
#include "engine/sprite.h"
#include "features/growth/role/pet_mgr.h"
#include "features/growth/role/pet_rules.h"
#include "features/growth/role/role_canvas.h"
#include "features/growth/role/skill_words.h"
#include "features/shared/cost_row.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "lobby/currency/game_common_unit.h"
#include "tables/items.h"
#include "tables/pets.h"
#include "tables/skills.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"

namespace {

// One skill after the other rises to its highest level.
constexpr uint32_t kHighestSkillLevel = 4;

// Slots count from 0 here, but from 1 in the table.
uint32_t SkillLevelOf(uint32_t pet, uint32_t petLevel, size_t slot) {
  return PetRankUpStaticDataSingleton::Instance()->GetSkillLevel(pet, petLevel, uint32_t(slot) + 1);
}

// The skill that the step from that level of the pet raises, and its level before the step.
std::pair<uint32_t, uint32_t> TargetSkill(uint32_t pet, uint32_t petLevel) {
  const List<uint32_t>& skills = PetRow(pet)->m_ListSkill;
  // The first skill below the highest level is the one to rise. With skills at 4, 2, 0 and 0, that
  // is the second, with level 2; with 4, 0, 0 and 0, it is the second with level 0, which means
  // the step unlocks it.
  for (size_t slot = 0; slot < skills.size(); ++slot)
    if (uint32_t level = SkillLevelOf(pet, petLevel, slot); level != kHighestSkillLevel) return {skills[slot], level};
  return {skills[0], kHighestSkillLevel};
}

}  // namespace

void PetSkill::UpdateData(uint32_t Id, uint32_t level) {
  UpdateDataUI(Id, level);
  // Needs isLearned, which UpdateDataUI has just set. The null material takes the grey off again
  // once the skill is learned.
  icon->SetMaterial(isLearned ? nullptr : GrayMaterial());
}

void PetSkill::UpdateDataUI(uint32_t Id, uint32_t level, std::string_view targetColor) {
  skillId = Id;
  isLearned = level != 0;
  auto skill = SkillRow(Id);
  // What the pet hasn't learned yet is described as it will be at first.
  const uint32_t value = skill ? ValueAtLevel(skill->m_PetTriggerValueList, std::max(level, 1u)) : 0;
  const SkillWords words(Id, value, targetColor);
  SetText(levelValue, std::to_string(level));
  SetText(skillName, words.name);
  SetText(des, words.description);
  SetPicture(icon, words.icon);
  SetShown(top, isLearned);
  SetShown(topLock, !isLearned);
}

void PetSkill::SetUnlockCondition(size_t index) {
  // Call it after UpdateData, since it reads isLearned. The text is the name of the grade that
  // PetGrade::Text uses as well: slot 1 takes "rarity2tips", the second grade.
  if (!isLearned) SetText(unlockCondition, LanguageText(Format("rarity{0}tips", index + 1)));
}

void PetStepPanel::Fill(uint32_t petId) {
  auto step = NextPetStep(petId);
  // Set before the early return, so that at the highest level the button is unusable while the
  // rest of the panel stays as it was.
  SetUsable(upBtn, CheckPetUp(petId));
  if (!step) return;
  const auto [skill, level] = TargetSkill(petId, step->m_uPetLv);
  SetShown(specialTipObj, level == 0);
  SetShown(normalTipObj, level != 0);
  if (curSkill) curSkill->UpdateDataUI(skill, level, kPresentValueColor);
  // Without a curSkill there is nothing to compare with, so the next level appears in the colour
  // of a present value.
  nextSkill->UpdateDataUI(skill, level + 1, curSkill ? kRaisedValueColor : kPresentValueColor);
  auto price = ItemSetRow(step->m_uItemSetId);
  ShowGoldCost(costValueText, price ? price->m_uiGold : 0);
  ShowCosts(itemShowList, price ? price->m_lItemDataList : List<ItemData>());
}

void CanvasPet::Awake() { SetInstance(this, true); }

void CanvasPet::Show(const PetInfo& pet, uint32_t level) {
  SetText(petName, pet.m_PetName);
  SetPicture(petImage, HostPicture(ProjectFolderDefine::m_strSummonerIcon, pet));
  SetPicture(img_petSmall, PetPicture(pet));
  ShowPetGrade(petClass, level);
  // The pet's row must list at least as many skills as there are cells here.
  for (size_t slot = 0; slot < skillList.size(); ++slot) {
    skillList[slot]->UpdateData(pet.m_ListSkill[slot], SkillLevelOf(pet.m_uiID, level, slot));
    skillList[slot]->SetUnlockCondition(slot);
  }
  // Four pet levels fill one skill, so after level 4, 8 or 12 the next step unlocks a new one.
  // OnLevelUp uses this to choose the panel.
  m_nextUnlocks = level % kHighestSkillLevel == 0;
  ShowOne(txtBtnContent, m_nextUnlocks ? 1 : 0);
  const bool can_rise = bool(NextPetStep(pet.m_uiID));
  SetShown(UpBtn, can_rise);
  SetShown(UpMaxBtn, !can_rise);
  SetShown(redPoint, CheckPetUp(pet.m_uiID));
  for (const auto& panel : {upPanel, unlockPanel}) panel->Fill(pet.m_uiID);
}

void CanvasPet::PetUpRes(uint32_t levelBefore) {
  SetShown(upPanel, false);
  SetShown(unlockPanel, false);
  // The pet already has its new level, so the raised skill must be sought with the old one. If the
  // skills stood at 4, 3, 0 and 0, this finds the second and shows it at 4; the new level would
  // point to the third.
  const auto [skill, level] = TargetSkill(PetMgr::Instance()->petId, levelBefore);
  CurSkill->UpdateDataUI(skill, level + 1, kRaisedValueColor);
  SetShown(upSuccessPanel, true);
  AudioHelper::Instance()->LevelUp();
  AudioHelper::Instance()->Intensify();
}

void CanvasPet::OnLevelUp() { m_nextUnlocks ? Unlock() : SetShown(upPanel, true); }
void CanvasPet::Unlock() { SetShown(unlockPanel, true); }
void CanvasPet::UpgradePetReq() { PetMgr::Instance()->UpgradePetReq(); }
// With false, LoadPetCanvas only closes the screen, and the 0 isn't used.
void CanvasPet::Close() { PetMgr::Instance()->LoadPetCanvas(0, false); }

MEMBERS(PetSkill, Component, UpdateData, SetUnlockCondition, skillId, isLearned, skillName, levelValue, des,
        unlockCondition, icon, top, topLock, UpdateDataUI)
MEMBERS(PetStepPanel, Component, Fill, curSkill, nextSkill, normalTipObj, specialTipObj, itemShowList, costValueText,
        upBtn)
MEMBERS(CanvasPet, Component, gameCommonUnit, PetUpRes, OnLevelUp, Unlock, UpgradePetReq, Close, Awake, petName,
        petImage, img_petSmall, petClass, txtBtnContent, skillList, UpBtn, UpMaxBtn, redPoint, upSuccessPanel, upPanel,
        unlockPanel, CurSkill)
