// Components that show one picture after another.
#pragma once

#include "engine/component.h"
#include "engine/curve.h"

class Image;
class Material;
class Sprite;

// Pictures from files of their own in one image, twenty a second and without end.
class ImageSequenece : public Component {
 public:
  void ChangeTexture();
  void Start() override;

  Live<Image> curImage;  // null: the image on this object
  List<Ref<Sprite>> textureList;
  List<Ref<Sprite>> spriteList;  // what is played: the list as it was at the start
  uint32_t curIndex = 0;
};

// The cells of one picture, row by row from the upper left. The material chooses among them as it is drawn.
class SpriteAnimation : public Component {
 public:
  void Awake() override;
  void Start() override;

  Live<Image> image;
  std::string imagePath;  // empty: the image keeps its picture
  int32_t row = 1, col = 1, sumFrameCount = 1;
  float speed = 1;  // rounds a second
};

// Shows each of several images for a while and stays on the last.
class ImageShow : public Component {
 public:
  void Show(uint32_t index);  // this one alone; past the end the last
  void OnEnable() override;
  void Update() override;

  List<Live<Image>> m_ListImage;
  float m_fDiffTime = 0.5f;
  bool m_bStart = false;
  double m_fStartTime = 0;
};

// Flips through the pictures of a renderer's material and fades its overlay along a curve between two flips.
class UVBlink : public Component {
 public:
  void Start() override;
  void Update() override;

  Curve acurve;  // from 0 to 1
  float timeInterval = 0.65f;
  int32_t texCount = 3;
  int32_t currentTexIndex = 0;
  float timer = 0;  // until the next flip
  Ref<Material> mat;
};
