// Components with which a template shows pictures that aren't named in it as its own.
#pragma once

#include "engine/component.h"

class Image;
class Texture;

// Loads the picture of the image on its object by path, a downloaded one first.
class AutoLoadSprite : public Component {
 public:
  void Start() override;
  std::string path;
};

// Shows a picture whose colour and alpha come from two textures, once it is told to.
class SplitAlpha : public Component {
 public:
  void Show();
  void Awake() override;

  Live<Image> sourceImage;
  Ref<Texture> texRGB, texAlpha;
};
