// Effects, cameras, anchors and the preload.
#include "battle/logic/battle_logic_singleton.h"
#include "battle/scene/effects/battle_logic_vfx.h"
#include "battle/scene/effects/camera_info_static.h"
#include "battle/scene/effects/effect_logic.h"
#include "battle/scene/models/battle_level_info.h"
#include "battle/scene/models/battle_logic_pos.h"
#include "battle/scene/on_the_field.h"
#include "battle/scene/preload/battle_preload_hero_big_img.h"
#include "battle/scene/preload/battle_preload_level.h"
#include "battle/scene/preload/battle_preload_model.h"
#include "battle/screen/displays/field_helpers.h"
#include "engine/camera_effects.h"
#include "engine/renderer.h"
#include "engine/sprite.h"
#include "tables/skills.h"

namespace {

using FieldTest = OnTheField;

// Returns the first root object that carries this logic and isn't already destroyed, or an empty
// handle. Only roots are searched, so an effect hung below another object isn't found. The handle
// turns false once its object is destroyed, which the tests below use to see an effect end.
template <class Logic>
Live<Logic> RunningEffect() {
  for (const Object* root : World::Current().roots())
    if (Logic* logic = root->Get<Logic>(); logic && !root->IsDestroyed()) return logic;
  return nullptr;
}

TEST_F(FieldTest, AnEffectOfSeveralHitsAppliesOneActionForEachRealOne) {
  constexpr uint32_t kSlash = 10011;
  const std::string& name = SkillRow(kSlash)->m_strVFXName;
  // The table row is shared by the whole process, so the cast writes into what later tests will
  // read. The copy on the next line is what puts it back.
  auto& hits = const_cast<DirectVFXParam&>(*VFXStaticDataSingleton::Instance()->GetStaticData(name)->m_Direct);
  const DirectVFXParam as_shipped = hits;
  // Three hits with the flags true, false and true make two real ones, which is why two actions
  // are queued below.
  hits = {ePosType::TargetSingleHitPoint, 3, 0.2f, 0.3f, 0.5f, {true, false, true}, {2}, ""};
  QueueSkill(*Own(), kSlash, *Enemy(), 2);
  EXPECT_TRUE(Reach([&] { return Own()->IsInState(eHeroStateType::Skill); }));
  Live<DirectLogic> effect;
  // Clears away effects that are already running, so that the loop below can only find the one
  // this skill is about to start.
  BattleLogicVFX::Instance()->CancelReports();
  for (int i = 0; i < 120 && !(effect = RunningEffect<DirectLogic>()); ++i) Frame();
  // The row goes back before the ASSERT, because a failing ASSERT leaves the test at once and
  // would skip anything after it.
  hits = as_shipped;
  ASSERT_TRUE(effect);
  EXPECT_EQ(effect->object()->Position(), Enemy()->m_HeroModel->hitPoint->Position());
  std::string seen;
  // The samples fall 0.15, 0.25, 0.55 and 0.85 seconds after the effect was found. The lost hit
  // points then read 0, 1, 1 and 2: the first hit lands between the first two samples, the feint
  // changes nothing, and the third hit lands before the last.
  for (float wait : {0.15f, 0.1f, 0.3f, 0.3f}) {
    world.Run(wait);
    seen += std::to_string(kHitPoints - Enemy()->GetHp());
  }
  EXPECT_EQ(seen, "0112") << "the last hit comes after the striker's animation has ended";
  EXPECT_TRUE(ReachRest(1));
}

TEST_F(FieldTest, AProjectileFliesToItsTargetUnlessItIsCancelled) {
  BattleLogicVFX& effects = *BattleLogicVFX::Instance();
  effects.CancelReports();
  // The model is the one who shoots, so the arrow starts at the enemy's own projectile point. The
  // list of targets is left empty.
  effects.Play_Projectile("Arrow", Enemy()->m_HeroModel.get(), {});
  Live<ProjectileLogic> arrow = RunningEffect<ProjectileLogic>();
  EXPECT_EQ(arrow->object()->Position(), Enemy()->m_HeroModel->projectTile_Point->Position());
  // Turning the unit x vector by the arrow's rotation gives its heading. An x below -0.9 allows
  // about 25 degrees off the straight line towards negative x.
  EXPECT_LT((arrow->m_goVisual->Rotation() * Vector3(1, 0, 0)).x, -0.9f) << "it points at the player's side";
  world.Run(1);
  // On arrival the arrow's object is gone, and a direct effect has taken its place.
  EXPECT_FALSE(arrow);
  EXPECT_EQ(RunningEffect<DirectLogic>()->name(), "DirectLogic_Pierce");

  effects.Play_Projectile("Arrow", nullptr, {});  // starts where it aims
  effects.Play_Projectile("Hit_Spark", nullptr, {});
  // An unknown name must start nothing and log no complaint, which the last line of the test
  // checks.
  effects.Play_Direct("No such row", true, nullptr);
  Frame();
  effects.CancelReports();
  EXPECT_FALSE(RunningEffect<DirectLogic>() || RunningEffect<ProjectileLogic>());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(FieldTest, TheCameraKeepsEveryFighterBetweenTheScreensBars) {
  for (auto [width, height] : {std::pair{1280, 720}, {800, 600}, {2560, 1080}}) {
    Screen::SetSize(width, height);
    world.Run(2);
    // The bars are measured on a 1920 by 1080 layout that shrinks to fit the tighter side. At 800
    // by 600 the factors are 0.417 and 0.556, so the unit is 0.417 and the lower limit of 350
    // becomes about 146 pixels.
    const float unit = std::min(float(width) / 1920, float(height) / 1080);
    for (const Ref<Hero>& hero : {Own(0), Own(1), Enemy(0), Enemy(1)}) {
      const Vector3 place = hero->GetEntity()->Position();
      // A fighter is taken to be two world units tall. The limits apply to the foot at the bottom
      // and to the head at the top, with y counted upwards.
      const Vector2 foot = ToScreen(place, Camera::Main()), head = ToScreen(place + Vector3(0, 2, 0), Camera::Main());
      EXPECT_GT(foot.y, 350 * unit);
      EXPECT_LT(head.y, float(height) - 280 * unit);
      EXPECT_LT(std::abs(foot.x - float(width) / 2), float(width) / 2 - 125 * unit);
    }
  }
}

TEST_F(FieldTest, AShakeGrowsWithThePowerOfTheHit) {
  CameraInfoStatic& cameras = *CameraInfoStatic::Instance();
  // The pairs sit at the edges of the ranges: power 4 and 5 share row 12, 6 and 9 share row 13,
  // and 10 is the first to use row 14.
  for (auto [power, row] : {std::pair{3u, 11u}, {4, 12}, {5, 12}, {6, 13}, {9, 13}, {10, 14}}) {
    cameras.StartSkillCameraShake(1, power);
    EXPECT_EQ(cameras.m_Shake->LastShake().magnitude,
              CameraShakeStaticDataSingleton::Instance()->GetStaticData(row)->m_fMagnitude);
  }
}

TEST_F(FieldTest, TheTrapThatRemainsMovesToTheMiddleOnceTheOtherHasGone) {
  BattleLogicPos& field = *BattleLogicPos::Instance();
  const SideAnchors& side = field.Side(false);
  const Object &first = *side.m_Trap[0]->object(), &second = *side.m_Trap[1]->object();
  // The second round shows the trap again after it has gone once. Only then can the scale check
  // catch something left over from its exit.
  for (int round = 0; round < 2; ++round) {
    for (uint32_t trap : {0, 1, 2, 3}) field.ShowTrap(false, true, trap);
    world.Run(1);
    EXPECT_TRUE(second.IsActive());
    EXPECT_EQ(second.Child(0)->LocalScale(), Vector3(1, 1, 1)) << "its last exit has left no trace";
    // Trap numbers count from one here: hiding 2 switches off m_Trap[1], while m_Trap[0] stays.
    field.ShowTrap(false, false, 2);
    world.Run(0.3f);
    // After 0.3 seconds the remaining trap still stands at its own anchor. By 0.7 seconds the
    // other is off and this one is halfway between both parents.
    EXPECT_EQ(first.LocalPosition(), Vector3());
    world.Run(0.4f);
    EXPECT_FALSE(second.IsActive());
    EXPECT_NEAR(first.Position().x, (side.m_TrapParent[0]->Position().x + side.m_TrapParent[1]->Position().x) / 2,
                1e-4);
  }
}

TEST_F(FieldTest, ALevelIsKeptForTheSamePathAndAMissingOneHasAStandIn) {
  BattlePreloadLevel& levels = *BattlePreloadLevel::Instance();
  levels.LoadLevel("Arena");
  const Live<Object> arena = levels.m_LevelObj;
  const BattleLevelInfo& board = *levels.m_BattleLevelInfo;
  levels.SetLeftScore(2);
  EXPECT_EQ(board.m_ListLeftScore[0]->m_sprite->name(), "UI/BattleLevel/Arena/2.png");
  EXPECT_TRUE(board.m_LeftVFXContainer->IsActive());
  // After being put away, the same path must give back the very same object, with its score set to
  // 0 again.
  levels.RecircleLevel();
  levels.LoadLevel("Arena");
  EXPECT_EQ(levels.m_LevelObj, arena);
  EXPECT_EQ(board.m_ListLeftScore[0]->m_sprite->name(), "UI/BattleLevel/Arena/0.png");

  // Loading another path destroys the arena, and board refers into it, so board must not be used
  // from here on.
  levels.LoadLevel("Nowhere");
  EXPECT_FALSE(arena);
  EXPECT_TRUE(levels.m_LevelObj->FirstBelow<SpriteRenderer>());
  EXPECT_NO_THROW(levels.LoadLevelPvP(-5));
}

TEST_F(FieldTest, AFighterWithoutARowShiftsNoModelAndStallsNoPreload) {
  BattleLogicSingleton& entry = *BattleLogicSingleton::Instance();
  BattlePreloadModel& models = *BattlePreloadModel::Instance();
  auto preload_enemies = [&] {
    // Removes the heroes of the side first, then preloads the enemies alone. The result is false
    // if the preload hasn't finished within two seconds.
    Logic().Side(false).RemoveHeros();
    entry.StartPreload(false, false, true, BattleLogicSingleton::ePreloadType::Delay);
    return Reach([&] { return entry.IsPreloadFinish(); }, 2);
  };
  auto& heros = PreloadedTeam(false)->selfHeros;
  // No hero row has this id, so this fighter gets no model. Models are looked up by heroIndex and
  // not by position, so the next fighter must still get his own.
  heros[0]->heroId = 424242;
  heros[1]->heroId = 1005;  // whose awakened look has an effect bound to it
  heros[1]->job = 5;
  heros[1]->currentSkin = 31;
  ASSERT_TRUE(preload_enemies());
  EXPECT_FALSE(models.Side(false).fighters.contains(heros[0]->heroIndex));
  const Live<HeroModel> kept = models.GetEnemyModel(heros[1]->heroIndex);
  EXPECT_EQ(kept->m_strAssetPath, "Heros/Jobs/Human/Female/Wizard/Dark/Eclipse");

  Logic().Side(true).RemoveHeros();
  // The player's side now has neither fighters nor a pet. A preload that waits for a first model
  // to arrive would never finish.
  PreloadedTeam(true)->selfHeros.clear();
  PreloadedTeam(true)->petInfo = nullptr;
  entry.StartPreload(false, true, false, BattleLogicSingleton::ePreloadType::Delay);
  EXPECT_TRUE(Reach([&] { return entry.IsPreloadFinish(); }, 2)) << "with nothing to load";
  // Preloading the player's side leaves the enemy's model alive, with its bound effect neither
  // lost nor added twice.
  EXPECT_EQ(kept->m_ListBindVFX.size(), 1u);
}

TEST(DrawingPool, DropsOneStalePictureForEachBeyondItsCapacityAndAtLeastOne) {
  World world;
  auto& pool = *Object::Make("pool")->Add<BattlePreloadHeroBigImg>();
  // Four pictures are within capacity. Asking for a, e and f makes six, two too many, so b and c
  // go and d stays. Asking for f alone adds nothing and four are within capacity, yet one stale
  // picture still goes, which is a.
  pool.cacheCount = 4;
  auto after = [&](List<std::string> wanted) {
    pool.StartPreload(wanted);
    std::string held;
    for (const auto& entry : pool.spritesPool) held += entry.first;
    return held;
  };
  EXPECT_EQ(after({"a", "b", "c", "d"}), "abcd");
  EXPECT_EQ(after({"a", "e", "f"}), "adef");
  EXPECT_EQ(after({"f"}), "def");
}

}  // namespace
