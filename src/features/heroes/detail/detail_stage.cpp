// The drawing, the model and the video of the hero details.
#include "battle/scene/models/hero_model.h"
#include "battle/scene/models/model_stage.h"
#include "battle/scene/preload/battle_preload_model.h"
#include "boot/audio/audio_manager.h"
#include "engine/assets.h"
#include "engine/camera.h"
#include "engine/material.h"
#include "engine/pointer.h"
#include "engine/template.h"
#include "features/heroes/detail/detail_canvas.h"
#include "features/heroes/detail/detail_panel.h"
#include "features/heroes/feature_video.h"
#include "features/heroes/skins/skin_panel.h"
#include "features/settings/config_mgr.h"
#include "features/shop/draws/lottery_panel.h"
#include "foundation/device_info.h"
#include "foundation/language_text.h"
#include "net/protocol/common.h"
#include "tables/hero_drawings.h"
#include "tables/jobs.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"

void UI_DetailPanel::ShowStage(const Protocol::DBHeroInfo& hero, const HeroStaticData& row) {
  ShowHeroDrawing(rootCanvas->drawingImage, nullptr, heroId, hero.currentSkin, hero.drawingIndex, DrawingType::Profile);
  currentModelSkinIndex = hero.currentSkin;
  LoadModel(currentModelSkinIndex == AwakenedSkinIndex() ? 0 : currentModelSkinIndex);
  SetShown(rootCanvas->m_VideoBtn, row.m_strVideoName != "0");
}

void UI_DetailPanel::ShowModel(bool flag) {
  SetShown(rootCanvas->avatarRenderObject, flag);
  SetShown(rootCanvas->drawingObject, !flag);
}

void UI_DetailPanel::UpdateModel(uint32_t skinIndex) {
  if (!rootCanvas) return;
  UI_SkinPanel::Instance()->LoadImage(heroId, skinIndex, currentDbh()->drawingIndex);
  if (std::exchange(currentModelSkinIndex, skinIndex) != skinIndex && skinIndex != AwakenedSkinIndex())
    LoadModel(skinIndex);
}

void UI_DetailPanel::LoadModel(uint32_t skinIndex) {
  if (auto device = DeviceInfoGetter::Instance(); device && device->isLessThan1024MB) Content().UnloadUnused();
  ModelStage& stage = *rootCanvas->avatarObject;
  stage.ShowHero(heroId, skinIndex);
  auto job = HeroJob(heroId);
  if (!stage.model() || !job) return;
  BattlePreloadModel::Instance()->DoBodyBindEffect(job->m_uiID, *stage.model());
  stage.Play("Show");
  LoadOpeningAudio(*job);
}

void UI_DetailPanel::LoadOpeningAudio(const JobStaticData& job) {
  constexpr const char* colors[] = {"None", "Red", "Green", "Blue", "White", "Dark"};
  Destroy(audioObject);
  auto group = Template::Load(Format("Heros/Jobs/{0}/{1}/{2}/{3}/Default/Audio/SEGroupLobby.prefab", job.GetRace(),
                                     job.GetSex(), job.m_strName, job.GetColorName()));
  const size_t color = size_t(HeroRow(heroId)->m_eColor);
  if (!group || color >= std::size(colors)) return;
  audioObject = group->Make(object());
  AudioManager::Instance()->PlaySound(Format("VO_Lobby_{0}_{1}_Show", job.m_strName, colors[color]));
}

void UI_DetailPanel::PlayVideo() {
  if (!FindFeatureVideo(heroId)) return HintMgr::Instance()->ShowDebug(LanguageText("errortips10014"));
  LotteryPanel::Instance()->Show(currentDbh());
  SetShown(tempDisabledPanel, false);
}

void DragArea::OnDrag(const PointerEvent& event) {
  if (!stage->model()) return;
  Object& body = *stage->model()->object();
  body.SetLocalRotation(Quaternion::FromAngles({0, -event.movement.x * moveParameter, 0}) * body.LocalRotation());
}

void HeroSkinAntiAliasingSetting::Awake() {
  auto settings = ConfigMgr::Instance();
  auto target = New<RenderTexture>(1920, 1080, settings && settings->GetUseAntiAliasing() ? 2 : 1);
  Get<ModelStage>()->Floor().parent()->FirstBelow<Camera>()->m_target = target;
  Get<RawImage>()->SetTexture(target);
}

MEMBERS(DragArea, Component, stage, moveParameter)
MEMBERS(HeroSkinAntiAliasingSetting, Component, Awake)
