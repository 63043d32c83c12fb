/*
 * Turns a skill's table row into a popup's face, name, chance line and text. The two Describe()
 * overloads are the shared core: the one that takes a fighter runs the plain one first and then
 * puts that fighter's figures over it. The Init methods look up the row, choose the text and
 * decide whether a missing skill hides the object or leaves it as it was. The static card stores a
 * slot type and a fighter instead, and reads its figures anew through a temporary SkillSlot at
 * each call.
 */
#include "battle/screen/cards/skill_descriptions.h"

#include "battle/screen/battle_view.h"
#include "battle/screen/cards/skill_card_base.h"
#include "battle/screen/cards/skill_card_tips.h"
#include "foundation/debug_output.h"
#include "tables/pets.h"
#include "tables/skills.h"

void ShowSkillFace(SkillCardBase& face, uint32_t skill_id, const Hero& hero) {
  face.Init(skill_id, hero.GetSkillExtraPower(skill_id), hero.GetExtraAttack(), hero.GetExtraCost(), false);
}

// The fallback is looked up at each call, so a slot without a fighter of its own follows whoever
// is acting at that moment.
Ref<Hero> SkillSlot::Owner() const { return hero ? hero : view::CurHero(); }
// Adds 1 to the enum's value, which leaves 0 free to mean that there is no fighter.
uint32_t SkillSlot::Index() const { return Owner() ? uint32_t(type) + 1 : 0; }
uint32_t SkillSlot::Id() const { return Owner() ? Owner()->GetSkillId(type) : 0; }
uint32_t SkillSlot::Level() const { return Owner() ? Owner()->GetSkillLevel(type) : 0; }
uint32_t SkillSlot::UpgradeLevel() const { return Owner() ? Owner()->GetSkillUpgradeLevel(type) : 0; }

void SkillSlot::ShowTips(SkillCardTips& tips) const {
  Ref<Hero> owner = Owner();
  if (!owner) return;
  tips.Show(view::SmallIcon(*owner), Id(), Level(), UpgradeLevel(), owner->GetExtraPower(), owner->GetExtraAttack(),
            owner->GetExtraCost(), true, owner->GetCritical(), owner->GetInsight());
}

// The plain overload has to run first: it fills the face with zero extras and hides the chance
// line, and would wipe out what the two later calls show. `hero` must not be null.
void SkillDescription::Describe(const SkillStaticData& skill, const Ref<Hero>& hero) {
  Describe(skill, skill.GetDes(hero->GetSlotSkillLevel(skill.m_uiID)));
  ShowSkillFace(*m_SkillCardBase, skill.m_uiID, *hero);
  ShowSkillChance(m_Special, skill, hero->GetSkillUpgradeLevel(skill.m_uiID), hero->GetCritical(), hero->GetInsight());
}

void SkillDescription::Describe(const SkillStaticData& skill, std::string_view text) {
  object()->SetActive(true);
  m_SkillCardBase->Init(skill.m_uiID, 0, 0, 0, false);
  SetText(m_SkillName, skill.m_strDisplayName);
  SetShown(m_Special, false);
  SetText(m_Tips, text);
}

MEMBERS(SkillDescription, Component, m_SkillCardBase, m_SkillName, m_Special, m_Tips)

void SkillCardUseInfo::InitHero(const Ref<Hero>& hero, uint32_t uiSkillId) {
  if (auto row = SkillRow(uiSkillId); row && hero) Describe(*row, hero);
}

void SkillCardUseInfo::InitPet(bool bFriend, uint32_t uiPetId, uint32_t uiPetLevel, uint32_t uiSkillId) {
  auto row = SkillRow(uiSkillId);
  if (!row) return;
  BattleLogicStatic& logic = view::Logic();
  uint32_t rate = logic.GetPetTalentType(uiSkillId) != 0
                      ? logic.GetTalentSkillRate(bFriend, uiPetId, uiPetLevel, uiSkillId)
                      : logic.GetPetSkillRate(bFriend, uiPetId, uiPetLevel, uiSkillId);
  // The text is that of level 1 whatever the pet's level; the level shows only through the rate
  // put into it.
  Describe(*row, Format(row->GetDes(1), rate));
}

MEMBERS(SkillCardUseInfo, SkillDescription, InitHero, InitPet)

uint32_t SkillCardBattle::GetSkillId(const Ref<Hero>& hero) const { return hero ? hero->GetSkillId(m_Type) : 0; }

// A null fighter leaves the line as it was, while a fighter whose slot has no row in the skill
// table hides it.
void SkillCardBattle::Init(const Ref<Hero>& hero) {
  if (!hero) return;
  auto row = SkillRow(GetSkillId(hero));
  row ? Describe(*row, hero) : object()->SetActive(false);
}

// Id 0 means that there is no skill and hides the line silently; any other id without a row is
// logged as well.
void SkillCardBattle::InitPassSkill(uint32_t uiSkillId, uint32_t skillLevel) {
  auto row = SkillRow(uiSkillId);
  if (row) return Describe(*row, row->GetDes(skillLevel));
  object()->SetActive(false);
  if (uiSkillId != 0) DebugOutput::LogError("SkillCardBattle InitPassSkill null == data");
}

void SkillCardBattle::InitPet(uint32_t uiPetId, uint32_t uiPetLevel, uint32_t uiSkillId) {
  auto row = SkillRow(uiSkillId);
  uint32_t order = PetInfoStaticDataSingleton::Instance()->GetSkillOrder(uiPetId, uiSkillId);
  // A skill level of 0 at this pet level hides the line even though the skill has a row.
  if (!row || PetRankUpStaticDataSingleton::Instance()->GetSkillLevel(uiPetId, uiPetLevel, order) == 0)
    return object()->SetActive(false);
  Describe(*row, Format(row->GetDes(1), view::Logic().GetPetSkillRate(true, uiPetId, uiPetLevel, uiSkillId)));
}

MEMBERS(SkillCardBattle, SkillDescription, m_Type, Init, GetSkillId, InitPassSkill, InitPet)

void StaticSkillCard::Init(const Ref<Hero>& hero) {
  if (!m_SkillCardBase) return;
  // Must be stored before the face is filled, because GetSkillId() below reads it.
  m_Hero = hero;
  HideExtraTips();
  bool has_skill = hero && m_Type <= SkillCardType::Passive && hero->HasSkill(m_Type);
  SetShown(m_Bg, !has_skill);
  SetShown(m_SkillCardBase, has_skill);
  if (has_skill) ShowSkillFace(*m_SkillCardBase, GetSkillId(), *hero);
  // An empty Passive slot hides the whole object. Other empty slots leave its active state alone,
  // so that the background can stand in for the face.
  if (hero && (has_skill || m_Type == SkillCardType::Passive)) object()->SetActive(has_skill);
}

void StaticSkillCard::OnDisable() { HideExtraTips(); }

void StaticSkillCard::ShowExtraTips() {
  if (m_SkillCardTips) SkillSlot{m_Type, m_Hero}.ShowTips(*m_SkillCardTips);
}

void StaticSkillCard::HideExtraTips() {
  if (m_SkillCardTips) m_SkillCardTips->Show(false);
}

uint32_t StaticSkillCard::GetSkillIndex() const { return SkillSlot{m_Type, m_Hero}.Index(); }
uint32_t StaticSkillCard::GetSkillId() const { return SkillSlot{m_Type, m_Hero}.Id(); }
uint32_t StaticSkillCard::GetSkillLevel() const { return SkillSlot{m_Type, m_Hero}.Level(); }
uint32_t StaticSkillCard::GetSkillUpgradeLevel() const { return SkillSlot{m_Type, m_Hero}.UpgradeLevel(); }

MEMBERS(StaticSkillCard, Component, m_Bg, m_Type, m_SkillCardBase, m_SkillCardTips, Init, ShowExtraTips, HideExtraTips,
        GetSkillIndex, GetSkillId, GetSkillLevel, GetSkillUpgradeLevel)
