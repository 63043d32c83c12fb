// Effects that drive the material or the size of the renderer on their object.
#pragma once

#include "engine/curve.h"
#include "engine/renderer.h"
#include "engine/tween.h"

// Plays a texture that holds a grid of pictures, row by row from the upper left.
class MeshRendererFramePlay : public Component {
 public:
  void Show();
  void Hide();
  void OnEnable() override;
  void Update() override;

  int32_t m_iXCount = 4, m_iYCount = 4;
  int32_t m_iStartIndex = 0;
  float m_fDelayTime = 0.5f;  // until the first picture shows
  float m_fPlayTime = 0.1f;   // of each picture
  bool m_bLoop = false;
  bool m_bReverse = false;  // counts the cells from the other corner
  float m_fCurTime = 0;
  int32_t m_iCount = 0;
  bool m_bShow = false;

 private:
  void ShowCell(int32_t cell);
};

class MeshRendererSetColor : public Component {
 public:
  void OnEnable() override;
  void Update() override;

  ::Gradient Gradient;
  float m_fTime = 1;
  bool m_bLoop = false;
  Color m_Color;
  float m_fCurTime = 0;

 private:
  void ShowColor();
};

class MeshRendererSetScale : public Component {
 public:
  enum class eScaleType { X, Y, Z, XYZ };
  void OnEnable() override;
  void OnDisable() override;

  eScaleType m_eScaleType = eScaleType::XYZ;
  float m_fScaleStart = 0, m_fScaleEnd = 1;
  float m_fTime = 1;
  Ease m_Ease = Ease::Linear;
  float m_fScale = 0;
  bool m_bLoop = false;
  Tween m_Tweener;

 private:
  void SetScale(float scale);
};

// Moves the texture along; each offset runs from -1 to 1.
class MeshRendererUVAnim : public Component {
 public:
  void OnEnable() override;
  void Update() override;

  float m_fXTiling = 1, m_fYTiling = 1;
  float m_fXSpeed = 1, m_fYSpeed = 1;  // a second
  float m_fX = 0, m_fY = 0;
};

class CT01_AnimationScrollTexture : public Component {
 public:
  void Update() override;
  float Speed = 0.25f;
};

// Tells a material how long the scene has been there.
class MirrorMaterial : public Component {
 public:
  void Awake() override;
  void Update() override;

  Ref<Material> mirrorMat;
  float curTime = -1;

 private:
  double m_since = 0;
};
