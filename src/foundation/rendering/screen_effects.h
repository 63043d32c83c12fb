// Effects over the whole picture of a camera.
#pragma once

#include "engine/camera_effects.h"
#include "foundation/singleton_smart.h"

// Blurs the battle away from a centre; whoever aims it shows the mask and sets how strong it is.
class RadialBlur : public SingletonSmart<RadialBlur> {
 public:
  void ShowMask(bool flag);
  void SetParameter(float center_x, float center_y, float strength, float dist);
  void SetParameterDist(float dist);
  void Awake() override;
  void Start() override;

  Live<Object> radialMaskObject;
  Ref<Material> material;
};

// Makes bright parts glow.
class BloomCustom : public ImageEffect {
 public:
  void OnRenderImage(const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) override;

  int32_t downSample = 2;  // halves the size of what is blurred so many times
  int32_t samplerScale = 1;
  Color colorThreshold{0.5f, 0.5f, 0.5f, 1};
  Ref<Material> bloomMaterial;
  float bloomFactor = 0.5f;
};

class ShaderMgr : public SingletonSmart<ShaderMgr> {
 public:
  Ref<Material> GetBloomMaterial() const;  // a new copy
  void Awake() override;

  Ref<Material> bloomMat;
};
