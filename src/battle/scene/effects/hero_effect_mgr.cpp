/*
 * Keeps a list of tint components on its own object and finds them by name.
 */
#include "battle/scene/effects/hero_effect_mgr.h"

void HeroEffectMgr::Awake() { SetInstance(this, false); }

Live<HeroEffect> HeroEffectMgr::GetEffectByName(const std::string& strName) const {
  for (const Live<HeroEffect>& effect : m_EffectList)
    if (effect && effect->m_strName == strName) return effect;
  return nullptr;
}

void HeroEffectMgr::AddPMEffect() { m_EffectList.push_back(object()->Add<HeroEffect>()); }

// The index must lie within the list, as it isn't checked. The component is destroyed first, while
// the list still leads to it.
void HeroEffectMgr::RemovePMEffect(int32_t iIndex) {
  Destroy(m_EffectList[size_t(iIndex)].get());
  m_EffectList.erase(m_EffectList.begin() + iIndex);
}

MEMBERS(HeroEffect, Component, m_strName, m_Mask, m_Main, m_bKeepLastFrame)
MEMBERS(HeroEffectMgr, Component, m_EffectList, GetEffectByName, AddPMEffect, RemovePMEffect)
