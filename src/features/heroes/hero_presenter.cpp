/*
 * Puts a hero's model on the stage beside it, binds the effects of his body, plays his pose and
 * then his greeting. Show is the way in and checks what LoadOpeningAudio takes for granted. The
 * other two components serve the same stage: DragArea turns the model that stands there, and
 * HeroSkinAntiAliasingSetting links the stage's camera to the picture on screen.
 */
#include "features/heroes/hero_presenter.h"

#include "battle/scene/models/hero_model.h"
#include "battle/scene/models/model_stage.h"
#include "battle/scene/preload/battle_preload_model.h"
#include "boot/audio/audio_manager.h"
#include "engine/assets.h"
#include "engine/camera.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "engine/material.h"
#include "engine/pointer.h"
#include "engine/template.h"
#include "features/heroes/hero_lookups.h"
#include "features/settings/config_mgr.h"
#include "foundation/device_info.h"
#include "tables/heroes.h"
#include "tables/jobs.h"

void HeroPresenter::Show(uint32_t heroId, uint32_t skinIndex) {
  // On devices with little memory, frees what is unused before the next model is loaded.
  if (auto device = DeviceInfoGetter::Instance(); device && device->isLessThan1024MB) Content().UnloadUnused();
  ModelStage& stage = *object()->Get<ModelStage>();
  stage.ShowHero(heroId, skinIndex);
  auto job = HeroJob(heroId);
  // Without a model there is nothing to pose, and LoadOpeningAudio reads the job without a check
  // of its own.
  if (!stage.model() || !job) return;
  BattlePreloadModel::Instance()->DoBodyBindEffect(job->m_uiID, *stage.model());
  stage.Play("Show");
  LoadOpeningAudio(heroId);
}

void HeroPresenter::LoadOpeningAudio(uint32_t heroId) {
  // Indexed by the hero's colour, so the order must match the numbers of that enum.
  constexpr const char* colors[] = {"None", "Red", "Green", "Blue", "White", "Dark"};
  const JobStaticData& job = *HeroJob(heroId);
  // The former hero's sounds go first, even if the new one turns out to have none.
  Destroy(audioObject);
  auto group = Template::Load(Format("Heros/Jobs/{0}/{1}/{2}/{3}/Default/Audio/SEGroupLobby.prefab", job.GetRace(),
                                     job.GetSex(), job.m_strName, job.GetColorName()));
  const size_t color = size_t(HeroRow(heroId)->m_eColor);
  if (!group || color >= std::size(colors)) return;
  audioObject = group->Make(object());
  // Colour 1 asks for "VO_Lobby_", the job's name, then "_Red_Show".
  AudioManager::Instance()->PlaySound(Format("VO_Lobby_{0}_{1}_Show", job.m_strName, colors[color]));
}

void DragArea::OnDrag(const PointerEvent& event) {
  if (!stage->model()) return;
  Object& body = *stage->model()->object();
  // A drag of 10 to the right with a moveParameter of 0.5 turns the model by -5 degrees around the
  // y axis.
  body.SetLocalRotation(Quaternion::FromAngles({0, -event.movement.x * moveParameter, 0}) * body.LocalRotation());
}

void HeroSkinAntiAliasingSetting::Awake() {
  auto settings = ConfigMgr::Instance();
  // The last argument is 2 with smoothing and 1 without, also when there are no settings yet.
  auto target = New<RenderTexture>(1920, 1080, settings && settings->GetUseAntiAliasing() ? 2 : 1);
  // The camera draws into the same texture that the RawImage shows.
  Get<ModelStage>()->Floor().parent()->FirstBelow<Camera>()->m_target = target;
  Get<RawImage>()->SetTexture(target);
}

MEMBERS(HeroPresenter, Component, Show, LoadOpeningAudio)
MEMBERS(DragArea, Component, stage, moveParameter)
MEMBERS(HeroSkinAntiAliasingSetting, Component, Awake)
