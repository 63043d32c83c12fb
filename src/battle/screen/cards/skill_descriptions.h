// A skill of a fighter or a pet as the battle's popups describe it.
#pragma once

#include "battle/screen/screen_types.h"
#include "engine/component.h"

class SkillCardBase;
class SkillCardTips;
class Text;
struct SkillStaticData;

// Fills the face with the fighter's extra power and cost counted in.
void ShowSkillFace(SkillCardBase& face, uint32_t skill_id, const Hero& hero);

// A skill slot of a fighter; of the acting one where none is given. Without any fighter all figures are 0.
struct SkillSlot {
  SkillCardType type;
  Ref<Hero> hero;

  Ref<Hero> Owner() const;
  uint32_t Index() const;  // from 1
  uint32_t Id() const;
  uint32_t Level() const;
  uint32_t UpgradeLevel() const;
  void ShowTips(SkillCardTips& tips) const;
};

// Face, name, chance and text of one skill.
class SkillDescription : public Component {
 public:
  Live<SkillCardBase> m_SkillCardBase;
  Live<Text> m_SkillName, m_Special, m_Tips;

 protected:
  void Describe(const SkillStaticData& skill, const Ref<Hero>& hero);
  void Describe(const SkillStaticData& skill, std::string_view text);  // without a fighter's extras and chances
};

// The skill that has just been used.
class SkillCardUseInfo : public SkillDescription {
 public:
  void InitHero(const Ref<Hero>& hero, uint32_t uiSkillId);
  void InitPet(bool bFriend, uint32_t uiPetId, uint32_t uiPetLevel, uint32_t uiSkillId);
};

// One line of a list of skills; hidden where there is no skill for it.
class SkillCardBattle : public SkillDescription {
 public:
  void Init(const Ref<Hero>& hero);
  uint32_t GetSkillId(const Ref<Hero>& hero) const;
  void InitPassSkill(uint32_t uiSkillId, uint32_t skillLevel);
  void InitPet(uint32_t uiPetId, uint32_t uiPetLevel, uint32_t uiSkillId);

  SkillCardType m_Type = SkillCardType::First;
};

// A small face that can't be played.
class StaticSkillCard : public Component {
 public:
  void Init(const Ref<Hero>& hero);
  void ShowExtraTips();
  void HideExtraTips();
  uint32_t GetSkillIndex() const;
  uint32_t GetSkillId() const;
  uint32_t GetSkillLevel() const;
  uint32_t GetSkillUpgradeLevel() const;
  void OnDisable() override;

  Ref<Hero> m_Hero;
  Live<Object> m_Bg;  // shown while the slot is empty
  SkillCardType m_Type = SkillCardType::First;
  Live<SkillCardBase> m_SkillCardBase;
  Live<SkillCardTips> m_SkillCardTips;
};
