/*
 * Checks the bookkeeping of a single fighter: hit points set by stamped changes, attributes under
 * buffs, extra power from the ground, freezing, skill slots and cooldowns. A test lays a buff
 * through the fixture, keeps the index it gets, and ends that instance by its index, comparing the
 * figures before, during and after. Where a buff has a loop effect, the world runs on for six
 * seconds before the test looks for leftovers.
 */
#include "battle/logic/buff_static.h"
#include "battle/scene/effects/effect_logic.h"
#include "battle/scene/on_the_field.h"
#include "battle/screen/screen_types.h"
#include "engine/animator.h"
#include "engine/format.h"
#include "engine/renderer.h"
#include "tables/skills.h"

namespace {

using HeroTest = OnTheField;

constexpr uint32_t kFrozenBuff = 4001, kDefenseBuff = 4010, kArmorBuff = 4013, kSwiftBuff = 4028, kSlowBuff = 4029;
constexpr uint32_t kLifeBuff = 4032, kDearBuff = 4033, kCheapBuff = 4049, kRedGround = 4051, kTurnBlue = 4056;

// Takes the index that Lay returned, not the id from the table, so two buffs of the same id can be
// ended separately.
void EndBuff(uint32_t index) { BuffStatic::Instance()->DestroyBuff(index, false); }

TEST_F(HeroTest, HitPointsAreTheServersUnlessANewerChangeHasSetThem) {
  Hero& hero = *Own();
  // The change of 120 would leave 380 of 500, but the value sent along is 30, and that is what
  // counts.
  hero.AttributeChange(Protocol::Damage, 120, true, false, false, 30, 1000);
  EXPECT_EQ(hero.GetHp(), 30u);
  // Stamp 999 is older than the 1000 already applied, so its 400 is dropped.
  hero.AttributeChange(Protocol::Heal, 5, false, false, false, 400, 999);
  EXPECT_EQ(hero.GetHp(), 30u) << "the heal arrived before the damage";
  // A newer stamp is accepted, but 9000 is cut down to the maximum.
  hero.AttributeChange(Protocol::Heal, 5, false, false, false, 9000, 1001);
  EXPECT_EQ(hero.GetHp(), kHitPoints);
  hero.AttributeChange(Protocol::Shield, 0, false, false, false, 4);
  EXPECT_EQ(hero.GetCurProtect(hero.m_HeroProtectColor), 4);
  // INT32_MIN has no positive counterpart in 32 bits, and -7 read as unsigned would be an enormous
  // number of hit points. Both must end in plain death.
  hero.AttributeChange(Protocol::Damage, INT32_MIN, false, false, false, -7, 1002);
  EXPECT_TRUE(hero.IsDead()) << "a negative value is no huge one";
}

TEST_F(HeroTest, ABuffChangesAttributesAndTakesBackExactlyThat) {
  Ref<Hero> hero = Own();
  hero->m_HeroAttr->speed = 10;
  hero->m_HeroAttr->armor = 0;
  hero->m_HeroAttr->extraCost = 0;
  auto figures = [&] { return Format("{0} {1} {2}", hero->GetSpeed(), hero->GetExtraCost(), hero->GetArmor()); };
  // The strings give speed, extra cost and armor. A swift buff without a value takes speed from 10
  // to 12, and with 8 to 18. Slowing by 50 stops at 0, and ending it must restore 10, not 50.
  const std::tuple<uint32_t, int32_t, const char*> cases[] = {
      {kSwiftBuff, 0, "12 0 0"}, {kSwiftBuff, 8, "18 0 0"},  {kSlowBuff, 8, "2 0 0"},   {kSlowBuff, 50, "0 0 0"},
      {kDearBuff, 0, "10 1 0"},  {kCheapBuff, 0, "10 -1 0"}, {kArmorBuff, 10, "10 0 3"}};
  for (auto [id, x, expected] : cases) {
    const uint32_t buff = Lay(id, {hero}, x);
    EXPECT_EQ(figures(), expected) << id;
    EndBuff(buff);
    EXPECT_EQ(figures(), "10 0 0") << id;
  }

  const uint32_t life = Lay(kLifeBuff, {hero});
  EXPECT_EQ(hero->GetHp(), kHitPoints + 5);
  EndBuff(life);
  EXPECT_EQ(hero->GetMaxHp(), kHitPoints);
  // Ending the buff lowers the maximum to 500 but leaves the current 505 alone.
  EXPECT_EQ(hero->GetHp(), kHitPoints + 5) << "only the server takes them away";

  const uint32_t swift = Lay(kSwiftBuff, {hero});
  hero->SetHp(0);
  EndBuff(swift);
  hero->SetHp(1);
  EXPECT_EQ(figures(), "10 0 0") << "it ended while he was dead";
  world.Run(6);
  EXPECT_FALSE(hero->GetEntity()->FirstBelow<ShowLogic>()) << "and took its loop effect along";
}

TEST_F(HeroTest, TheEnvironmentCountsTwiceWhileBothColoursAreItsOwn) {
  Ref<Hero> hero = Own();
  auto& blue_ground = const_cast<BuffStaticData&>(*BuffStaticDataSingleton::Instance()->GetStaticData(kRedGround + 2));
  const BuffStaticData as_shipped = blue_ground;
  // The row gets a power of its own so that counting it once or twice shows up as 2 or 4. It is
  // shared, so the copy is written back at the end.
  blue_ground.m_iExtraPower = 2;
  ASSERT_NE(hero->GetColor(), eColor::Blue);
  const int32_t power = hero->GetExtraPower();

  const uint32_t ground = Lay(blue_ground.m_uiID, {hero});
  EXPECT_EQ(hero->m_SecondColor(), eColor::Blue);
  EXPECT_EQ(hero->GetExtraPower(), power + 2);
  // The ground has already made the second colour blue. The dye turns the first one blue too, so
  // the power counts twice and comes to 4.
  const uint32_t dye = Lay(kTurnBlue, {hero});
  EXPECT_EQ(hero->GetExtraPower(), power + 4);
  EndBuff(dye);
  EXPECT_EQ(hero->GetExtraPower(), power + 2);
  // This time the dye outlasts the ground. The bonus belongs to the ground, so a blue fighter
  // without it is back at his starting power.
  Lay(kTurnBlue, {hero});
  EndBuff(ground);
  EXPECT_EQ(hero->GetExtraPower(), power);
  blue_ground = as_shipped;
}

TEST_F(HeroTest, FrostHoldsAFighterUntilTheLastFreezeEnds) {
  Ref<Hero> hero = Own();
  auto frost = [&] { return hero->m_HeroModel->rendererList[0]->material()->Get<Color>("_VertexColor").a; };
  // Two freezes overlap, so ending the first must neither thaw him nor let his animator run.
  const uint32_t first = Lay(kFrozenBuff, {hero}), second = Lay(kFrozenBuff, {hero});
  const uint32_t guard = Lay(kDefenseBuff, {hero});
  // He has a defense buff, but while he is frozen a hit must not move him out of that state.
  hero->CheckGotoHurtState();
  EndBuff(first);
  EXPECT_TRUE(hero->IsInState(eHeroStateType::Frozen));
  EXPECT_EQ(hero->m_Animator->m_speed, 0);
  EXPECT_GT(frost(), 0);

  EndBuff(second);
  // No frame passes between the end of the buff and this check, so the frost must be cleared at
  // once.
  EXPECT_EQ(frost(), 0);
  world.Run(1);
  // The same call that did nothing in the ice now leads to Defend, because the defense buff is
  // still on him.
  hero->CheckGotoHurtState();
  world.Run(0.1f);
  EXPECT_TRUE(hero->IsInState(eHeroStateType::Defend));
  EXPECT_EQ(hero->m_Animator->State().name, "Struck");
  EndBuff(guard);
  EXPECT_TRUE(hero->IsInState(eHeroStateType::Idle));
  world.Run(6);
  EXPECT_FALSE(hero->GetEntity()->FirstBelow<ShowLogic>()) << "the loops end with their buffs";
}

TEST_F(HeroTest, SlotsTakeReplacementsAndCooldownsCountPhases) {
  constexpr uint32_t kBell = 10043;  // with a cooldown of 2
  Hero& hero = *Enemy();
  // The arguments are slot, skill id, level, upgrade level and cooldown, as the checks below read
  // them back. Slots count from one.
  hero.ReplaceSkill(2, 20011, 3, 4, 2);
  EXPECT_EQ(hero.GetSkillId(SkillCardType::Second), 20011u);
  EXPECT_EQ(hero.GetSkillLevel(SkillCardType::Second), 3u);
  EXPECT_EQ(hero.GetSkillLevel(20011u), 1u) << "by id, only base skills count";
  EXPECT_EQ(hero.GetSkillUpgradeLevel(20011u), 4u);
  EXPECT_EQ(hero.GetSkillIndex(20011), 2u);
  EXPECT_EQ(hero.GetSkillCD(20011), 2u);
  EXPECT_FALSE(hero.HasSkill(SkillCardType(7)));
  // Slots 0 and 6 lie just outside the valid range on either side and must be ignored.
  for (uint32_t slot : {0u, 6u}) EXPECT_NO_THROW(hero.ReplaceSkill(slot, 1, 1, 1, 1));
  EXPECT_NO_THROW(hero.GetSkillInfo(kBell, 99));

  hero.StartSkillCD(kBell);
  // A cooldown of 2 starts at 3. Each call takes one off, and the second 0 shows that the unsigned
  // count stays there and doesn't wrap around.
  for (uint32_t left : {3u, 2u, 1u, 0u, 0u}) {
    EXPECT_EQ(hero.GetSkillCD(kBell), left);
    hero.SubAllSkillCD();
  }
}

}  // namespace
