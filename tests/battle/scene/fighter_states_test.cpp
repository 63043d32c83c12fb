/*
 * Plays whole shows of skills, cards and pets in a halted battle and checks what they leave
 * behind: hit points, places, states and who is still on the field. A test queues a group of
 * messages through the fixture, lets the world run until everybody rests, and compares the hit
 * points lost with the number of actions queued. Two tests walk whole tables, so a new row is
 * covered without new code. Others disable animators or alter an effect's row to see that a show
 * still comes to its end.
 */
#include "battle/scene/fighters/action_states.h"
#include "battle/scene/fighters/pet.h"
#include "battle/scene/models/battle_logic_pos.h"
#include "battle/scene/on_the_field.h"
#include "engine/animator.h"
#include "tables/pets.h"
#include "tables/scrolls.h"
#include "tables/visual_effects.h"

namespace {

using FighterStates = OnTheField;

constexpr uint32_t kLanternSlash = 10011, kSwarm = 20172, kRunForIt = 20032, kEmber = 3001;

// The tables are the cases: a row whose animation and effect don't fit together stalls or hits too seldom.
TEST_F(FighterStates, EverySkillHitsOnceForEachActionAndEndsAtHome) {
  for (const SkillStaticData& skill : SkillStaticDataSingleton::Instance()->m_mapStaticData) {
    // Rows without an animation index are passed over, and so are escapes: their user leaves the
    // field and couldn't come home or act for the rows that follow.
    if (skill.m_ListAnimatorIndex.empty() || skill.m_bEscape) continue;
    SCOPED_TRACE(skill.m_strName);
    // Odd ids are used by the player's first fighter on the second enemy, even ids the other way
    // round, so shows run in both directions.
    const Ref<Hero> user = skill.m_uiID % 2 ? Own() : Enemy(1), target = skill.m_uiID % 2 ? Enemy(1) : Own();
    const bool animated = skill.m_eActionType == eActionType::Skill;
    // An animated skill gets one action for each of its animations. With three of them the target
    // must go from 500 to 497.
    const size_t actions = animated ? skill.m_ListAnimatorIndex.size() : 1;
    // Hit points are refilled for each row, and before queueing, because the queued values are
    // worked out from the target's current ones.
    target->SetHp(kHitPoints);
    QueueSkill(*user, skill.m_uiID, *target, actions);
    ASSERT_TRUE(ReachRest());
    if (animated) {
      EXPECT_EQ(target->GetHp(), kHitPoints - actions);
    }
    EXPECT_LT(Length(user->GetEntity()->LocalPosition()), 0.01f);
    // ReachRest counts only certain states as busy, so the user is put into Idle by hand before
    // the next row.
    user->GotoState(eHeroStateType::Idle);
  }
  EXPECT_EQ(Logic().m_uiForcedShowCount, 0u);
}

TEST_F(FighterStates, EveryCardAndPetSkillReachesItsTarget) {
  for (const ScrollStaticData& card : ScrollStaticDataSingleton::Instance()->m_mapStaticData) {
    Own()->SetHp(kHitPoints);
    QueueCard(card.m_uiID, *Own(), 2);
    ASSERT_TRUE(ReachRest()) << card.m_strName;
    EXPECT_EQ(Own()->GetHp(), kHitPoints - 2) << card.m_strName;
  }
  ASSERT_TRUE(Logic().Side(true).m_Pet);
  for (const PetInfo& pet : PetInfoStaticDataSingleton::Instance()->m_mapStaticData)
    for (uint32_t skill : pet.m_ListSkill) {
      Enemy()->SetHp(kHitPoints);
      QueuePetSkill(skill, *Enemy());
      ASSERT_TRUE(ReachRest()) << skill;
      EXPECT_EQ(Enemy()->GetHp(), kHitPoints - 1) << skill;
    }
  EXPECT_EQ(Logic().m_uiForcedShowCount, 0u);
}

TEST_F(FighterStates, AStrikerRunsUpToHisTargetAtAnyFrameRateWhileTheOthersFade) {
  // The coarse frame of a seventh of a second makes long steps, in which a runner could overshoot
  // his place. Both rates must end at the same spot.
  for (float frame : {1 / 60.0f, 1 / 7.0f}) {
    const Ref<Hero> user = Enemy(), target = Own(1);
    QueueSkill(*user, kLanternSlash, *target);
    for (int i = 0; i < 600 && !target->IsInState(eHeroStateType::Hurt); ++i) world.Step(frame);
    // An enemy stops 1.5 units from his target on the side of positive x, so taking away both the
    // target's position and that offset must leave almost nothing.
    EXPECT_LT(Length(user->GetEntity()->Position() - target->GetEntity()->Position() - Vector3(1.5f, 0, 0)), 0.01f);
    // Own(0) neither strikes nor is struck, so he is faded during the show and must be back once
    // it is over.
    EXPECT_TRUE(Own(0)->m_HeroModel->needTransparent);
    ASSERT_TRUE(ReachRest());
    EXPECT_FALSE(Own(0)->m_HeroModel->needTransparent);
  }
}

TEST_F(FighterStates, AConfusedStrikerRunsUpToHisComrade) {
  for (const Ref<Hero>& user : {Own(0), Enemy(0)}) {
    const Ref<Hero> target = user->IsFriend() ? Own(1) : Enemy(1);
    QueueSkill(*user, kLanternSlash, *target);
    for (int i = 0; i < 600 && !target->IsInState(eHeroStateType::Hurt); ++i) world.Step(1 / 60.0f);
    // Only the distance is checked, which leaves open on which side of his comrade he stops.
    EXPECT_NEAR(Length(user->GetEntity()->Position() - target->GetEntity()->Position()), 1.5f, 0.01f);
    ASSERT_TRUE(ReachRest());
  }
}

TEST_F(FighterStates, AShowWithFewerActionsThanAnimationsEndsEarly) {
  QueueSkill(*Own(), kSwarm, *Enemy(), 1);
  ASSERT_TRUE(Reach([&] { return Own()->IsInState(eHeroStateType::StepBack); }));
  // Index 0 means that he stepped back from the first animation without starting the next.
  EXPECT_EQ(Own()->GetState<SkillState>()->m_uiAnimatorPlayIndex, 0u);
}

TEST_F(FighterStates, OneWhoFallsOrEscapesLeavesTheField) {
  const Ref<Hero> fallen = Enemy(0), fled = Enemy(1);
  // With one hit point left, the single queued action brings him to 0. This must come before
  // QueueSkill, which reads the hit points as it queues.
  fallen->SetHp(1);
  QueueSkill(*Own(), kLanternSlash, *fallen);
  // He is his own target and keeps 499 hit points, so it is the escape and not the damage that
  // takes him off the field.
  QueueSkill(*fled, kRunForIt, *fled);
  ASSERT_TRUE(ReachRest(15));
  for (const Ref<Hero>& hero : {fallen, fled}) {
    EXPECT_TRUE(hero->IsDead() && hero->IsAlreadyHandleDead());
    EXPECT_FALSE(hero->IsFrontHero() || hero->GetEntity()->IsActive());
  }
  // With nobody left on that side, the centre of its heroes falls back to the position of the
  // group.
  EXPECT_EQ(BattleLogicPos::Instance()->GetEnemyHeroCenter(), BattleLogicPos::Instance()->GetEnemyGroupPos());
}

TEST_F(FighterStates, AStateWhoseAnimationNeverEndsReportsAsIfItHad) {
  const Ref<Hero> hero = Own(), target = Enemy();
  // A disabled animator plays nothing on, so no animation can report its end and only the state's
  // own time limit is left.
  for (const Ref<Hero>& stuck : {hero, target}) stuck->m_Animator->SetEnabled(false);
  for (eHeroStateType state : {eHeroStateType::Enter, eHeroStateType::Leave, eHeroStateType::Hurt}) {
    hero->GotoState(state);
    // The limit lies at about five seconds: the state still holds after 4.9 and has given way to
    // Idle after 5.1.
    world.Run(4.9f);
    EXPECT_TRUE(hero->IsInState(state));
    world.Run(0.2f);
    EXPECT_TRUE(hero->IsInState(eHeroStateType::Idle));
  }
  target->SetHp(1);
  QueueSkill(*hero, kLanternSlash, *target);
  ASSERT_TRUE(ReachRest(15));
  EXPECT_TRUE(target->IsAlreadyHandleDead());
  EXPECT_EQ(Logic().m_uiForcedShowCount, 0u);
}

TEST_F(FighterStates, ACardWhoseEffectOnlyFeintsStillApplies) {
  auto card = CardRow(kEmber);
  auto& effect = const_cast<VFXStaticData&>(*VFXStaticDataSingleton::Instance()->GetStaticData(card->m_strVFXName));
  // With no real hit in the effect, nothing in it would trigger the two queued actions, yet both
  // must be applied by the end of the show.
  effect.m_Direct->m_ListRealHit = {false};
  QueueCard(kEmber, *Own(), 2);
  // These checks are EXPECTs and not ASSERTs, so that a failure still reaches the last line, which
  // mends the shared row.
  EXPECT_TRUE(ReachRest());
  EXPECT_EQ(Own()->GetHp(), kHitPoints - 2);
  effect.m_Direct->m_ListRealHit = {true};
}

}  // namespace
