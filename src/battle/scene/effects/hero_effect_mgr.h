// The named tints that a fighter's model can run through, such as the flash of a hit.
#pragma once

#include "engine/curve.h"
#include "engine/list.h"
#include "foundation/singleton_smart.h"

class HeroEffect : public Component {
 public:
  std::string m_strName;
  Gradient m_Mask;  // a colour laid over the model; its alpha is the strength
  Gradient m_Main;  // multiplies the model
  bool m_bKeepLastFrame = false;
};

class HeroEffectMgr : public SingletonSmart<HeroEffectMgr> {
 public:
  Live<HeroEffect> GetEffectByName(const std::string& strName) const;  // the first of that name, or null
  void AddPMEffect();
  void RemovePMEffect(int32_t iIndex);

  void Awake() override;

  List<Live<HeroEffect>> m_EffectList;
};
