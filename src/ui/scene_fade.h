// A picture that fades in over the screen, stays for a moment and fades out, and leads to another scene on the way.
#pragma once

#include "engine/graphic.h"
#include "foundation/singleton_smart.h"

enum class FadeType { LoadNextLevelThenFadeOut, FadeOutThenLoadNextLevel };
enum class FadeStatus { Paused, FadeIn, FadeWaiting, FadeOut };
enum class Positioning { Centered, Stretched };

class SwitchSceneTextureFadeSingleton : public SingletonSmart<SwitchSceneTextureFadeSingleton> {
 public:
  void StartSplash(std::string scene, Ref<Sprite> picture, float fade_in_speed, float fade_out_speed, float keep_time,
                   FadeType type, Positioning positioning);
  void Awake() override;
  void Start() override;
  void Update() override;

  int m_iGUIDepth = 0;  // a greater one lies further back
  std::string m_strLevelName;
  Ref<Sprite> m_Texture;
  float m_fFadeInSpeed = 0.5f, m_fFadeOutSpeed = 1;  // opacity a second
  float m_fKeepTime = 1;
  double m_fTimeFadingInFinished = 10;  // game time
  FadeType m_FadeType = FadeType::FadeOutThenLoadNextLevel;
  float m_fAlpha = 0;
  FadeStatus m_FadeStatus = FadeStatus::Paused;
  Vector2 m_TexturePos;  // its size in pixels, in the middle of the screen
  Positioning m_Positioning = Positioning::Centered;

 private:
  void Place();
  void LoadLevel();
  Live<Image> m_image;
};
