// What a skill would do to the fighter that it is aimed at, worked out on the client alone.
#pragma once

#include "battle/screen/screen_types.h"
#include "foundation/singleton_smart.h"

// For skills whose damage no damage-tip type describes. Both take and return the damage of one hit and the hit count.
struct DamageHintScript {
  static List<int32_t> Calc(uint32_t uiSkillId, const Ref<Hero>& curHero, const Ref<Hero>& targetHero, int32_t damage,
                            int32_t hits);  // changes nothing; scripts replace it
  static List<int32_t> Get2001(uint32_t uiSkillId, const Ref<Hero>& curHero, const Ref<Hero>& targetHero,
                               int32_t damage, int32_t hits);
};

class DamageHintStatic : public SingletonSmart<DamageHintStatic> {
 public:
  // Keeps the previous figures when a fighter or the skill's row is missing.
  void InitSkillDamageHint(uint32_t uiSkillId, const Ref<Hero>& curHero, const Ref<Hero>& targetHero);
  std::string GetSkillDamageText() const;
  std::string GetSkillCriticalText() const;
  std::string GetSkillDamageCountText() const;
  void Awake() override;

  int32_t m_iDamage = 0;  // of all hits together
  int32_t m_iDamageCount = 0;
  int32_t m_iCritical = 0;  // percent
};
