/*
 * Runs a splash as a chain of states: StartSplash stores the settings and enters FadeIn, then
 * Update raises the opacity to 1, holds it in FadeWaiting for the keep time, lowers it in FadeOut
 * and ends in Paused. The fade type decides which of these changes loads the scene: the one to
 * FadeWaiting, behind the full picture, or the one to Paused, after it has gone. Place builds and
 * lays out the image; Update then sets only its opacity.
 */
#include "ui/scene_fade.h"

#include "engine/canvas.h"
#include "engine/scene.h"
#include "engine/screen.h"
#include "engine/sprite.h"
#include "engine/world.h"

constexpr int kAboveScreens = 31000;

void SwitchSceneTextureFadeSingleton::Awake() { SetInstance(this, false); }
void SwitchSceneTextureFadeSingleton::Start() { Place(); }

void SwitchSceneTextureFadeSingleton::StartSplash(std::string scene, Ref<Sprite> picture, float fade_in_speed,
                                                  float fade_out_speed, float keep_time, FadeType type,
                                                  Positioning positioning) {
  m_strLevelName = std::move(scene);
  m_Texture = std::move(picture);
  m_fFadeInSpeed = fade_in_speed;
  m_fFadeOutSpeed = fade_out_speed;
  m_fKeepTime = keep_time;
  m_FadeType = type;
  m_Positioning = positioning;
  // The opacity isn't reset, so a splash that interrupts another goes on from the opacity reached.
  m_FadeStatus = FadeStatus::FadeIn;
  Place();
}

void SwitchSceneTextureFadeSingleton::Place() {
  // Without a picture nothing shows, but the states still run and the scene is still loaded.
  if (m_image) m_image->object()->SetActive(bool(m_Texture));
  if (!m_Texture) return;
  // Made once, with the first picture, and used again afterwards. Its own canvas gives it its own
  // sorting order.
  if (!m_image) {
    Object* picture = Object::Make("picture", object());
    picture->SetRect({});
    picture->Add<Canvas>();
    m_image = picture->Add<Image>();
    m_image->m_takesPointer = false;
  }
  Vector2 screen{float(Screen::Width()), float(Screen::Height())};
  m_TexturePos = m_Positioning == Positioning::Stretched ? screen : m_Texture->size();
  m_image->object()->SetRect({.size_delta = m_TexturePos});
  // The depth is subtracted, so a depth of 10 gives 30990.
  m_image->Get<Canvas>()->SetSortingOrder(kAboveScreens - m_iGUIDepth);
  m_image->SetSprite(m_Texture);
  m_image->SetColor({1, 1, 1, std::clamp(m_fAlpha, 0.0f, 1.0f)});
}

void SwitchSceneTextureFadeSingleton::LoadLevel() { World::Current().Get<Scenes>().Load(m_strLevelName); }

void SwitchSceneTextureFadeSingleton::Update() {
  const Clock& clock = World::Current().clock;
  FadeStatus before = m_FadeStatus;
  if (before == FadeStatus::FadeIn) {
    // At the default speed of 0.5 this takes 2 seconds. The speed must be above 0, or the state
    // never ends.
    m_fAlpha += m_fFadeInSpeed * clock.delta;
    if (m_fAlpha > 1) {
      m_fAlpha = 1;
      m_FadeStatus = FadeStatus::FadeWaiting;
      m_fTimeFadingInFinished = clock.time;
    }
  } else if (before == FadeStatus::FadeWaiting) {
    if (clock.time >= m_fTimeFadingInFinished + m_fKeepTime) m_FadeStatus = FadeStatus::FadeOut;
  } else if (before == FadeStatus::FadeOut) {
    m_fAlpha -= m_fFadeOutSpeed * clock.delta;
    if (m_fAlpha <= 0) m_FadeStatus = FadeStatus::Paused;
  }
  // The last step of the fade-out can take m_fAlpha below 0, so what is shown is clamped.
  if (m_image) m_image->SetAlpha(std::clamp(m_fAlpha, 0.0f, 1.0f));
  FadeStatus loads_at = m_FadeType == FadeType::LoadNextLevelThenFadeOut ? FadeStatus::FadeWaiting : FadeStatus::Paused;
  // Looks for the change and not the state, or Paused would load the scene again in every frame.
  if (m_FadeStatus != before && m_FadeStatus == loads_at) LoadLevel();
}

MEMBERS(SwitchSceneTextureFadeSingleton, Component, m_iGUIDepth, m_strLevelName, m_Texture, m_fFadeInSpeed,
        m_fFadeOutSpeed, m_fKeepTime, m_fTimeFadingInFinished, m_FadeType, m_fAlpha, m_FadeStatus, m_TexturePos,
        m_Positioning, StartSplash)
