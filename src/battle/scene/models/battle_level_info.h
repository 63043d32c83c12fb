// What a level may have beside its backdrop: a score board of the fighters that each side has lost, and screens that
// show a close-up of the acting hero.
#pragma once

#include "engine/component.h"
#include "engine/list.h"

class Camera;
class RawImage;
class RenderTexture;
class SpriteRenderer;

class BattleLevelInfo : public Component {
 public:
  void Init();
  void SetLeftScore(uint32_t uiScore);   // enemies lost
  void SetRightScore(uint32_t uiScore);  // own fighters lost
  void SetScore(SpriteRenderer* sr, uint32_t uiScore);
  void SetLeftVFX();
  void SetRightVFX();
  void LoadVFX(Object* goContainer, const std::string& strVFXName);
  void InitShowCamera();
  void CreateShowRT();
  void SetShowCamera(Object* tf);  // null switches camera and screens off

  void Awake() override;
  void Update() override;

  std::string m_strImgPath;  // below UI/BattleLevel/
  List<Live<SpriteRenderer>> m_ListLeftScore, m_ListRightScore;
  uint32_t m_uiLeftScore = 0, m_uiRightScore = 0;
  Live<Object> m_LeftVFXContainer, m_RightVFXContainer;
  Live<Camera> m_ShowCamera;
  Ref<RenderTexture> m_ShowRT;
  List<Live<Object>> m_ListShow3DCanvas;
  List<Live<RawImage>> m_ListShowRawImage;
  Live<Object> m_ShowTF;
};
