// Slides the picture of an image within its frame, once along a curve, and then hides its own object.
#pragma once

#include "engine/component.h"
#include "engine/curve.h"

class Image;
class Material;

class SpriteUV : public Component {
 public:
  void OnEnable() override;
  void Update() override;

  Live<Image> spriteImage;
  float timeInterval = 0;  // seconds of the run
  float timer = 0;         // what is left of them
  Curve curve;             // from 0 to 1
  // How far it slides and from where, in heights and widths of the picture.
  float vertDir = 0, horiDir = 0;
  float startVert = 0, startHori = 0;

 private:
  Material& OwnMaterial();
  Ref<Material> m_own;
};
