// Components that drive one value of a material: a blur, a filled part, a soft edge.
#pragma once

#include "engine/curve.h"
#include "engine/graphic.h"
#include "engine/material.h"

// Lets a blur grow or fade from its start to its end.
class BlurOverTime : public Component {
 public:
  void Start() override;
  void Update() override;

  float m_StartBlur = 0, m_EndBlur = 1;
  float m_Speed = 0.1f;  // a second
  float m_fBlur = 0;
  float m_fDirection = 1;

 protected:
  virtual Ref<Material> material() const = 0;

 private:
  void Show();
};
class SpriteBlur : public BlurOverTime {
  Ref<Material> material() const override;
};
class ImageBlur : public BlurOverTime {
  Ref<Material> material() const override;
};

// Makes a text shimmer.
class MoHu : public Component {
 public:
  void Update() override;
  float f = 0;
};

class SpritePercent : public Component {
 public:
  void Start() override;
  void Update() override;

  float m_TotalTime = 1;
  Curve m_AC;
  bool m_Loop = false;
  float m_fTime = 0;
};

class ImagePercent : public Component {
 public:
  void SetValue(float value);  // from 0 to 1; anything else changes nothing
  void Awake() override;

  Live<Image> m_Image;
};

// Fades a large drawing out towards its edge.
class SoftClip : public Component {
 public:
  void UpdateSoftClipX(float x);

  Vector3 centerPosition;
  Vector2 rectHalfSize;
  Ref<Material> softClipMaterial;
  Live<Object> rcTransform;
};
