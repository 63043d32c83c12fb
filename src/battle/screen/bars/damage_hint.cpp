/*
 * Works out a skill's damage, hit count and critical chance for one user and one target.
 * InitSkillDamageHint adds up the skill's power and the user's bonuses, lets a script change the
 * result, takes off the target's defences and stores three figures, which the text getters read
 * afterwards. SkillBonus translates the skill's damage-tip type and its parameters into extra
 * damage and extra hits.
 */
#include "battle/screen/bars/damage_hint.h"

#include "battle/screen/battle_view.h"
#include "battle/screen/displays/mana_info_static.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "tables/skills.h"

namespace {

using HintState = BuffStaticData::eStateType;

// The skill's conditional bonuses. What its three parameters mean depends on its damage-tip type.
struct SkillBonus {
  const SkillStaticData& skill;
  const Hero &user, &target;
  // These have to be declared after skill, since their initializers read it. They are 64 bits wide
  // to leave room for products such as p1 times hit points and for differences below 0.
  int64_t p1 = skill.m_iDamageTipsParam1, p2 = skill.m_iDamageTipsParam2, p3 = skill.m_iDamageTipsParam3;
  int64_t cards = view::Logic().GetScrollCount();

  // The bonus of the types that raise both damage and hits.
  bool Holds() const {
    using enum eDamageTipsType;
    // For these types p1 is the extra damage, p2 the extra hits and p3, where it is used, the
    // wanted gender.
    switch (skill.m_eDamageTipsType) {
      case UserSkillConditionOK:
        return SkillOperationStatic::Instance()->IsConditionOk(skill.m_uiID);
      case TargetGenderEqual:
        return int64_t(target.GetGender()) == p3;
      case TeamAllGenderEqual:
        return view::Logic().IsFriendFrontHerosSameGender(eGender(p3));
      default:
        return false;
    }
  }

  int64_t Hits() const {
    // p2 caps the cards that count: with p1 = 1, p2 = 3 and five cards it gives 3 extra hits.
    if (skill.m_eDamageTipsType == eDamageTipsType::TeamUserScrollAtkCount) return p1 * std::min(p2, cards);
    return Holds() ? p2 : 0;
  }

  // p1 picks the direction: 2 means at most p2, 1 at least p2. With p1 = 2, p2 = 4 and p3 = 3 a
  // speed of 4 earns 3, a speed of 5 nothing.
  int64_t BySpeed(int64_t speed) const { return (p1 == 2 && speed <= p2) || (p1 == 1 && speed >= p2) ? p3 : 0; }

  int64_t Damage() const {
    using enum eDamageTipsType;
    const ManaInfoStatic& mana = *ManaInfoStatic::Instance();
    int64_t hp = user.GetHp();
    switch (skill.m_eDamageTipsType) {
      case UserBuff:
        return user.IsInBuffState(HintState(p1), 0) ? p2 : 0;
      case UserNormalAtkBuff:
        return p1 * (int64_t(user.GetExtraPower()) + user.GetExtraAttack()) + p2;
      case UserHp:
        return p1 * hp;
      case UserArmor:
        return p1 * user.GetArmor();
      case UserHpLessEqual:
        return hp <= p1 ? p2 : 0;
      case UserHpSubOne:
        return p1 * (hp - 1);
      case UserBuffHp:
        if (user.IsInBuffState(HintState(p1), 0)) return p2 * hp;
        return SkillOperationStatic::Instance()->IsConditionOk(skill.m_uiID) ? hp : 0;
      case UserSpeed:
        return BySpeed(user.GetSpeed());
      case TargetBuff:
        return target.IsInBuffState(HintState(p1), 0) ? p2 : 0;
      case TargetHpLessEqual:
        return target.GetHp() <= p1 ? p2 : 0;
      case TargetHpGreaterEqual:
        return target.GetHp() >= p1 ? p2 : 0;
      case TargetSpeed:
        return BySpeed(target.GetSpeed());
      case TeamUserScroll:
        return p1 * cards;
      case TeamUserMana:
        return p1 * mana.m_uiFriendCur;
      case TeamTargetMana:
        return p1 * mana.m_uiEnemyCur;
      case TeamManaDiff:
        // Having less mana than the other side gives no bonus rather than a penalty: 3 against 5
        // counts as 0.
        return p1 * std::max<int64_t>(0, int64_t(mana.m_uiFriendCur) - mana.m_uiEnemyCur);
      default:
        return Holds() ? p1 : 0;
    }
  }
};

}  // namespace

List<int32_t> DamageHintScript::Calc(uint32_t, const Ref<Hero>&, const Ref<Hero>&, int32_t damage, int32_t hits) {
  return {damage, hits};
}

List<int32_t> DamageHintScript::Get2001(uint32_t, const Ref<Hero>& curHero, const Ref<Hero>&, int32_t damage,
                                        int32_t hits) {
  if (view::Logic().GetScrollCount() >= 4) damage *= 2;
  if (curHero->GetInsight() <= 7) return {damage + 2, hits + 1};
  return {damage, hits};
}

MEMBERS(DamageHintScript, void, Calc, Get2001)

void DamageHintStatic::Awake() { SetInstance(this, false); }

void DamageHintStatic::InitSkillDamageHint(uint32_t uiSkillId, const Ref<Hero>& curHero, const Ref<Hero>& targetHero) {
  auto skill = SkillRow(uiSkillId);
  if (!skill || !curHero || !targetHero) return;
  SkillBonus bonus{*skill, *curHero, *targetHero};
  int64_t damage = int64_t(skill->m_uiPower) + curHero->GetSkillExtraPower(uiSkillId) + bonus.Damage();
  if (skill->m_eType == SkillStaticData::eType::NormalAttack) damage += curHero->GetExtraAttack();
  // Doubles the bonuses too, but comes before armour: 6 against an armour of 3 gives 9, not 6.
  if (curHero->IsInBuffState(HintState::DoubleDamage, 0)) damage *= 2;
  int64_t hits = int64_t(skill->m_eComboType) + bonus.Hits();
  if (skill->m_eDamageTipsType == eDamageTipsType::Script) {
    List<int32_t> changed = DamageHintScript::Calc(uiSkillId, curHero, targetHero, int32_t(damage), int32_t(hits));
    damage = changed[0];
    hits = changed[1];
  }
  // Real damage ignores armour, yet the two guards below still apply to it.
  if (skill->m_eDamageType != eDamageType::Real) damage -= targetHero->GetArmor();
  for (HintState guard : {HintState::Defense, HintState::ImmuneDamage})
    damage += targetHero->GetSumBuffStateValueWithDebuff(guard, 0);  // negative
  if (targetHero->IsInBuffState(HintState::Confine, 0)) ++damage;
  // Stored before Divine takes a hit away: 3 hits of 5 show as 3 hits, but the total is 10.
  m_iDamageCount = int32_t(hits);
  if (targetHero->IsInBuffState(HintState::Divine, 0)) --hits;
  // Both factors are raised to 0 first, because two negative ones would multiply to a positive
  // total.
  m_iDamage = int32_t(std::max<int64_t>(damage, 0) * std::max<int64_t>(hits, 0));
  m_iCritical = curHero->GetSkillCritical(uiSkillId);
}

std::string DamageHintStatic::GetSkillDamageText() const { return std::to_string(m_iDamage); }

std::string DamageHintStatic::GetSkillCriticalText() const { return std::to_string(m_iCritical) + "%"; }

std::string DamageHintStatic::GetSkillDamageCountText() const { return std::to_string(m_iDamageCount); }

MEMBERS(DamageHintStatic, Component, m_iDamage, m_iDamageCount, m_iCritical, InitSkillDamageHint, GetSkillDamageText,
        GetSkillCriticalText, GetSkillDamageCountText)
