// All that there is to know of one skill: its text, its chances, the states that it gives and its bonus condition.
// Templates write it as <skillTips>; it needs no battle. It is hidden until it is filled.
#pragma once

#include "engine/sprite.h"
#include "ui/items/card_notes.h"

class SkillCardBase;
struct SkillStaticData;

// Writes a skill's critical or insight chance, and hides the line for a skill that has neither. The fighter's values
// are in percent; upgrade level 0 adds no bonus of the skill's own.
void ShowSkillChance(Text* line, const SkillStaticData& skill, uint32_t upgrade_level, int32_t critical,
                     int32_t insight);

class SkillCardTips : public CardNotes {
 public:
  void Show(bool bShow);
  // `uiSkillLevel` chooses the text. `bGetSkillInfo` adds the skill's own bonus at its upgrade level to the chances.
  // The portrait `sp` isn't shown and may be null.
  void Show(Ref<Sprite> sp, uint32_t uiSkillId, uint32_t uiSkillLevel, uint32_t uiSkillUpgradeLevel,
            int32_t iExtraPower, uint32_t uiExtraAttack, int32_t iExtraCost, bool bGetSkillInfo, int32_t iCritical,
            int32_t iInsight);
  void ShowSkill(Ref<Sprite> sp, uint32_t uiSkillId, uint32_t uiSkillLevel, uint32_t uiSkillUpgradeLevel,
                 int32_t iExtraPower, uint32_t uiExtraAttack, int32_t iExtraCost, bool bGetSkillInfo, int32_t iCritical,
                 int32_t iInsight);
  void ShowState(const List<eStateType>& list, const List<int32_t>& listValue);
  void ShowCondition(eSkillCondition condition, int32_t iConditionParam);
  void Awake() override;

  Live<Object> m_Content;
  Live<Text> m_SkillName, m_TipsText, m_SpecialText;
  Live<SkillCardBase> m_SkillCardBase;

 private:
  bool m_filled = false;
};
