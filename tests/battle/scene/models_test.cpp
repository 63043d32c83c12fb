/*
 * Checks fighters' models outside a battle, from the tables that name them to the picture a stage
 * draws. A request built from ids and a look goes to the manager, which makes the model at once or
 * queues it for a later frame. The first test walks the tables to see that their pictures and
 * sounds exist. The others follow single models through fading, merging, display and removal.
 */
#include "battle/scene/models/hero_model.h"
#include "battle/scene/models/hero_model_mgr.h"
#include "battle/scene/models/model_stage.h"
#include "engine/animator.h"
#include "engine/assets.h"
#include "engine/draw.h"
#include "engine/renderer.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "playing.h"
#include "tables/hero_skins.h"
#include "tables/heroes.h"
#include "tables/npcs.h"
#include "tables/pets.h"
#include "tables/visual_effects.h"

namespace {

struct Models : Playing {
  void SetUp() override { ASSERT_TRUE(EnterLobby()); }
  static HeroModelMgr& Manager() { return *HeroModelMgr::Instance(); }
  // Returns a request by value, so a test can change its own copy, as the merging test does.
  static HeroModelCreateData Mira() { return *HeroModelRequest(1001, 1, 0); }
};

// After adding a row, give it a job of its own and run tools/make_pictures.py fighters.
TEST_F(Models, EveryHeroSkinEnemyAndPetHasItsPictures) {
  std::set<std::string> hero_looks;
  // value() throws if no request could be built, so a row that leads to no model fails the test
  // here. The folder is returned so that heroes can be checked for sharing one.
  auto folder_of = [](const std::optional<HeroModelCreateData>& request) {
    const std::string folder = Manager().CreateHeroModel(request.value())->m_strAssetPath;
    EXPECT_TRUE(Content().Has(folder + "/Figure.png")) << folder;
    return folder;
  };
  for (const HeroStaticData& hero : HeroStaticDataSingleton::Instance()->m_mapStaticData) {
    // Index 0 stands for the look without a skin and is tested even for a hero with no skins
    // listed.
    std::set<uint32_t> skins = {0};
    for (auto skin : HeroSkinStaticDataSingleton::Instance()->GetHeroSkinData(hero.m_uiID)->skinDataList)
      skins.insert(skin->m_uiSkinIndex);
    // insert reports false when the folder is already in the set, so two heroes, or two skins of
    // one hero, can't share a look. Enemies and pets may, as their folders aren't collected.
    for (uint32_t skin : skins)
      EXPECT_TRUE(hero_looks.insert(folder_of(HeroModelRequest(hero.m_uiID, hero.m_uiJobIndex, skin))).second)
          << hero.m_strName << " looks like another hero";
  }
  for (const NpcStaticData& npc : NpcStaticDataSingleton::Instance()->m_mapStaticData) {
    folder_of(NpcModelRequest(npc.m_uiID, npc.m_uiJob, 0));
    EXPECT_TRUE(Content().Has("UI/HeroIconSmall/" + npc.m_strDisplayName + ".png")) << npc.m_strDisplayName;
  }
  for (const PetInfo& pet : PetInfoStaticDataSingleton::Instance()->m_mapStaticData)
    folder_of(PetModelRequest(pet.m_uiID));
  for (const VFXStaticData& effect : VFXStaticDataSingleton::Instance()->m_mapStaticData) {
    // A "0" in the table means that the effect has no resource or no sound.
    EXPECT_TRUE(effect.m_strRes == "0" || Content().Has("VFX/Prefabs/Battle/" + effect.m_strRes)) << effect.m_strName;
    EXPECT_TRUE(effect.m_strSound == "0" || Content().Has(effect.m_strSound)) << effect.m_strName;
  }
}

TEST_F(Models, AFadeEndsWithTheRenderersOffOrOpaque) {
  HeroModel& model = *Manager().CreateHeroModel(Mira());
  HeroModel& other = *Manager().CreateHeroModel(Mira());
  EXPECT_EQ(other.guid, model.guid + 1);
  model.object()->SetActive(true);
  Renderer& part = *model.rendererList[0];
  model.SetTransparent(true, 0.2f);
  world.Run(0.1f);
  // Halfway through a fade of 0.2 seconds alpha is about 0.5. At 0.25 seconds the fade is over and
  // the renderer is switched off.
  EXPECT_NEAR(part.material()->Get<float>("_Alpha"), 0.5f, 0.1f);
  EXPECT_FALSE(other.rendererList[0]->material()->Has("_Alpha")) << "materials aren't shared";
  world.Run(0.15f);
  EXPECT_FALSE(part.IsEnabled());
  // A duration of 0 takes effect within the call: no frame passes before the renderer must be on
  // and opaque again.
  model.SetTransparent(false, 0);
  EXPECT_TRUE(part.IsEnabled());
  EXPECT_EQ(part.material()->Tag("RenderType"), "");
  EXPECT_EQ(part.material()->Get<float>("_Alpha"), 1);
}

TEST_F(Models, QueuedOnesComeOneAFrameAndAMergeLeavesHeadAndHairApart) {
  HeroModelCreateData request = Mira();
  request.combineModel = true;
  List<Live<HeroModel>> made;
  // Both requests are queued in the same frame but only one model is made in each, so the manager
  // is still loading after the first frame and done after the second.
  for (int i = 0; i < 2; ++i)
    Manager().CreateHeroModelAsync(request, [&](auto&, HeroModel* model) { made.push_back(model); });
  Frame();
  ASSERT_EQ(made.size(), 1u);
  EXPECT_TRUE(Manager().IsOnModelAsyncLoading());
  Frame();
  EXPECT_FALSE(Manager().IsOnModelAsyncLoading());
  const Object& body = *made[1]->object();
  // After the merge the weapon is drawn by the model's first renderer, while the head and the back
  // hair keep renderers of their own.
  EXPECT_EQ(&body.FindBelow("Weapon")->Get<Renderer>()->Drawer(), made[1]->rendererList[0].get());
  for (const char* apart : {"Head", "BackHair"}) EXPECT_TRUE(body.FindBelow(apart)->Get<Renderer>()->IsEnabled());
}

TEST_F(Models, AStageDrawsItsModelIntoAnImage) {
  Object* screen = Template::Parse(R"(<screen order="2000"><object class="Image" color="#405060"/><row at="center">
      <object class="RawImage ModelStage" width="600" height="700"/>
      <object class="RawImage ModelStage" width="400" height="400" facesLeft="true"/></row></screen>)",
                                   "Stage.xml")
                       ->Make();
  const auto stages = screen->AllBelow<ModelStage>();
  // Draws a frame and reads one pixel a little below the middle of the first stage, by 8% of the
  // screen's height. Positions on the screen count y upwards and rows of the picture downwards,
  // hence the subtraction. The mask drops the top byte and leaves the colour.
  auto seen = [&] {
    Frame();
    const Vector2 chest = MiddleOf(*stages[0]->object()) - Vector2{0, float(Screen::Height()) * 0.08f};
    return TakePicture().At(int(chest.x), Screen::Height() - int(chest.y)) & 0xFFFFFF;
  };
  // An empty stage is see-through, so the background's own colour comes back.
  EXPECT_EQ(seen(), 0x405060u);
  stages[1]->ShowNpc(2002);
  stages[0]->ShowHero(1005, 0);
  const uint32_t plain = seen();
  EXPECT_NE(plain, 0x405060u);
  stages[0]->ShowHero(1005, 31);
  EXPECT_NE(seen(), plain);
  stages[0]->Play("Win");
  world.Run(2);
  // The winning animation plays once and has returned to Normal within two seconds.
  EXPECT_EQ(stages[0]->model()->object()->FirstBelow<Animator>()->State().name, "Normal");
  TakePictures("model_stage");

  const Live<HeroModel> model = stages[0]->model();
  // The stage owns its model: destroying the screen must take the model along within a frame and
  // empty the manager's list.
  Destroy(screen);
  Frame();
  EXPECT_FALSE(model);
  EXPECT_TRUE(Manager()._heroModelDict.empty());
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
