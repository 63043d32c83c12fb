// Components that work on models: merging their parts, the look of a show stage, and two previews for scene files.
#pragma once

#include "engine/component.h"
#include "engine/list.h"

class BloomCustom;
class Camera;
class Renderer;
class SkinnedMeshRenderer;

// On a model's root. Head, dress and hair parts stay apart.
class CombineSkinnedMeshes : public Component {
 public:
  // Adds a renderer on the root that draws all parts with the first part's material, and switches the parts' own off.
  SkinnedMeshRenderer* Combine();
};

// Gives the camera of a show stage its bloom and the listed renderers their lighting.
class Lottery : public Component {
 public:
  void Init();
  double GetDurationTime() const;  // of the show's animation, in seconds

  Live<Camera> lotteryCamera;
  Live<BloomCustom> bloomCustom;
  List<Live<Renderer>> rendererList;
};

// Holds its model at the origin, with a body and a head scale.
class AdjustScale : public Component {
 public:
  void Update() override;

  float m_fBody = 1, m_fHead = 1;
};

// Lines up the active children of a container along x.
class AdjustScaleLogic : public Component {
 public:
  void Update() override;

  Live<Object> m_Container;
  float m_fUnitWidth = 0;
};
