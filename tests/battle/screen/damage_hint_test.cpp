/*
 * Plays seeded battles and holds the damage that the client hints for a skill against the sum that
 * a Lua function works out from the servers' battle. The function is loaded once, before the
 * fight. Then decisions are played one by one, and wherever the question is a move, each usable
 * damaging skill is compared on every living enemy in front.
 */
#include "battle/screen/bars/damage_hint.h"

#include "battle/fighting.h"
#include "battle/screen/hand/operation_static.h"
#include "battle/screen/hand/scroll_operation_static.h"
#include "engine/format.h"
#include "tables/skills.h"

namespace {

// What a skill of the acting hero would deal to a fighter, as the referee reckons it.
const char kDealt[] = R"(
  local battle, rules, hits = require("battle.field"), require("battle.rules"), require("battle.hits")
  local effects, DIVINE = require("battle.effects"), require("battle.terms").State.DIVINE
  function dealt(slot, index)
    local running = account.battle.battle
    local user, target, sum = running.question.fighter, battle.fighter(running, index), 0
    local cast = rules.skill_cast(user, user.skills[slot])
    local count = rules.hit_count(cast.row) - (battle.state(target, DIVINE) and 1 or 0)
    for _, step in ipairs(rules.skill_steps(cast.row)) do
      if step[1] == "damage" then sum = sum + hits.damage_of(cast, target, effects.amount(cast, step)) * count end
    end
    return sum
  end)";

struct DamageHintTest : Fighting, testing::WithParamInterface<int> {
  static void ShowSkills() {
    // The click toggles between cards and skills, so it may come only while the cards show.
    if (ScrollOperationStatic::Instance()->GetState() == ShowState::Show) OperationStatic::Instance()->OnSwitchClick();
    World::Current().Run(0.6f);
  }

  void CompareAll() {
    const Ref<Hero> hero = Logic().GetCurHero();
    DamageHintStatic& hint = *DamageHintStatic::Instance();
    for (uint32_t slot = 0; slot < 4; ++slot) {
      const uint32_t id = hero->GetSkillId(SkillCardType(slot));
      auto skill = SkillRow(id);
      // What has no row, deals no damage or would be refused now has no figure to compare.
      if (!skill || skill->m_eDamageType == eDamageType::None ||
          Logic().CheckUseSkillCondition_Skill(id) != eOperationErrorType::NoError)
        continue;
      for (const Ref<Hero>& target : Logic().Side(false).LivingFrontHeros()) {
        hint.InitSkillDamageHint(id, hero, target);
        // Lua counts the skills from 1, so slot 0 here is asked for as dealt(1, ...).
        EXPECT_EQ(hint.GetSkillDamageText(),
                  servers.Type(Format("return dealt({0}, {1})", slot + 1, target->GetIndex())))
            << skill->m_strDisplayName << " of level " << hero->GetSkillLevel(SkillCardType(slot));
      }
    }
  }
};

TEST_P(DamageHintTest, IsWhatTheRefereeDeals) {
  servers.Do(kDealt);
  ASSERT_TRUE(Fight("battle_by_chance " + std::to_string(GetParam())));
  // Questions other than a move are answered too, and use up one of the twenty.
  for (int decisions = 0; decisions < 20 && !HasEnded(); ++decisions) {
    if (player.Question() == "move") {
      ShowSkills();
      CompareAll();
    }
    ASSERT_TRUE(Play(1));
  }
}
INSTANTIATE_TEST_SUITE_P(Seed, DamageHintTest, testing::Values(1, 9));

}  // namespace
