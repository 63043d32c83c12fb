// Blurs all that the camera on its object sees, while it is switched on.
#pragma once

#include "engine/camera_effects.h"

class VagueTool : public ImageEffect {
 public:
  void OnRenderImage(const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) override;
  bool Blurs() const override;

  bool isBegin = false;
  Ref<Material> modelMaterial;  // its passes shrink, blur upwards and blur across
};
