// The face of a skill: its icon, cost and power. Templates write it as <skillFace>; it needs no battle.
#pragma once

#include "engine/component.h"

class Image;
class Text;

class SkillCardBase : public Component {
 public:
  // The extras are those of the fighter who has the skill. `isLobby` fills the icon alone. Nothing changes for a skill
  // without a row.
  void Init(uint32_t uiSkillId, int32_t iExtraPower, uint32_t uiExtraAttack, int32_t iExtraCost, bool isLobby);
  void Awake() override;

  uint32_t m_uiSkillId = 0;
  uint32_t m_uiManaCost = 0;  // as shown
  Live<Image> m_ImageContent;
  Live<Text> m_Caption;  // its name
  Live<Object> m_PowerContainer, m_ManaContainer, m_DefendContainer, m_TriggerContainer;
  Live<Text> m_Power, m_PowerGreen, m_PowerRed;
  Live<Text> m_ManaCost, m_ManaCostGreen, m_ManaCostRed;
  Live<Object> m_LightEffectContainer, m_CommonLightEffect, m_ConditionLightEffect;
  Live<Object> m_InvalidContainer;
};
