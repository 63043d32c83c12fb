/*
 * Runs a level's score board and its close-up screens. Awake hangs the score effects below their
 * containers and connects the close-up camera to the picture that the screens show; Init then puts
 * both scores to zero with the effects hidden. A new score swaps the pictures and restarts that
 * side's effect. SetShowCamera chooses the object to film, and Update moves the camera after it in
 * each frame while the camera is active. The parts are optional: without containers or a camera
 * the matching steps do nothing.
 */
#include "battle/scene/models/battle_level_info.h"

#include "battle/scene/models/battle_logic_pos.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/camera.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "engine/renderer.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "foundation/folders.h"
#include "tables/game_config.h"

namespace {

// Switching off first makes an effect that is already active start again when it is switched on.
// With shown false it just stays off.
void ShowScoreEffect(const Live<Object>& container, bool shown) {
  if (!container) return;
  container->SetActive(false);
  container->SetActive(shown);
}

// A missing row gives an empty name, which LoadVFX takes as nothing to load.
std::string ScoreEffectName(const char* key) {
  auto row = GameConfigStaticDataSingleton::Instance()->GetStaticData(key);
  return row ? row->m_strValue : "";
}

}  // namespace

void BattleLevelInfo::Awake() {
  SetLeftVFX();
  SetRightVFX();
  InitShowCamera();
}

// A score of zero starts no effect, but a container may be active from the start, so both are
// hidden explicitly.
void BattleLevelInfo::Init() {
  SetLeftScore(0);
  SetRightScore(0);
  ShowScoreEffect(m_LeftVFXContainer, false);
  ShowScoreEffect(m_RightVFXContainer, false);
}

void BattleLevelInfo::SetLeftScore(uint32_t uiScore) {
  for (const Live<SpriteRenderer>& digit : m_ListLeftScore) SetScore(digit.get(), uiScore);
  // The exchange stores the new score and returns the old one. Going from 0 to 1 plays the effect;
  // 1 to 1 and 2 to 0 don't.
  if (std::exchange(m_uiLeftScore, uiScore) != uiScore && uiScore != 0) ShowScoreEffect(m_LeftVFXContainer, true);
}

void BattleLevelInfo::SetRightScore(uint32_t uiScore) {
  for (const Live<SpriteRenderer>& digit : m_ListRightScore) SetScore(digit.get(), uiScore);
  if (std::exchange(m_uiRightScore, uiScore) != uiScore && uiScore != 0) ShowScoreEffect(m_RightVFXContainer, true);
}

void BattleLevelInfo::SetScore(SpriteRenderer* sr, uint32_t uiScore) {
  if (sr)
    sr->m_sprite = LoadPicture(ProjectFolderDefine::m_strBattleLevel + Format("{0}/{1}.png", m_strImgPath, uiScore));
}

void BattleLevelInfo::SetLeftVFX() { LoadVFX(m_LeftVFXContainer.get(), ScoreEffectName("PVPNewVFXLeft")); }
void BattleLevelInfo::SetRightVFX() { LoadVFX(m_RightVFXContainer.get(), ScoreEffectName("PVPNewVFXRight")); }

void BattleLevelInfo::LoadVFX(Object* goContainer, const std::string& strVFXName) {
  if (!goContainer || strVFXName.empty()) return;
  if (auto effect = LoadTemplate(ProjectFolderDefine::m_VFXPrefabBattleCommonFolder + strVFXName + kTemplateExtension))
    effect->Make()->SetParent(goContainer, true);
}

void BattleLevelInfo::InitShowCamera() {
  if (!m_ShowCamera) return;
  // Has to come before the next two steps, which hand on whatever m_ShowRT holds at that moment.
  CreateShowRT();
  m_ShowCamera->m_target = m_ShowRT;
  for (const Live<RawImage>& image : m_ListShowRawImage) image->SetTexture(m_ShowRT);
}

void BattleLevelInfo::CreateShowRT() {
  if (auto& field = BattleLogicPos::Instance(); field && !m_ShowRT) m_ShowRT = field->m_HeroCloseUpRenderTexture;
}

void BattleLevelInfo::SetShowCamera(Object* tf) {
  m_ShowTF = tf;
  if (!m_ShowCamera) return;
  m_ShowCamera->object()->SetActive(tf != nullptr);
  for (const Live<Object>& screen : m_ListShow3DCanvas) screen->SetActive(tf != nullptr);
}

void BattleLevelInfo::Update() {
  auto& field = BattleLogicPos::Instance();
  if (!m_ShowCamera || !m_ShowCamera->object()->IsActive() || !m_ShowTF || !field) return;
  // The distance is turned with the target, while m_v3Excursion is added along the world's axes.
  // For an unrotated target at (2, 0, 0) and a distance of 1 the camera stands at (2, 1, 0) plus
  // the excursion.
  const Vector3 above = m_ShowTF->Rotation() * Vector3(0, field->m_fHeroCloseUpCameraDis, 0);
  m_ShowCamera->object()->SetPosition(m_ShowTF->Position() + above + field->m_v3Excursion);
  m_ShowCamera->LookAt(m_ShowTF->Position());
}

MEMBERS(BattleLevelInfo, Component, m_strImgPath, m_ListLeftScore, m_uiLeftScore, m_LeftVFXContainer, m_ListRightScore,
        m_uiRightScore, m_RightVFXContainer, m_ShowCamera, m_ShowRT, m_ListShow3DCanvas, m_ListShowRawImage, m_ShowTF,
        Init, SetLeftScore, SetRightScore, SetScore, SetLeftVFX, SetRightVFX, LoadVFX, InitShowCamera, CreateShowRT,
        SetShowCamera)
