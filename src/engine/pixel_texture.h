// A texture whose points are read and written one by one. RawImage draws it as it stands.
#pragma once

#include "engine/material.h"

class Sprite;

class PixelTexture : public Texture {
 public:
  explicit PixelTexture(Ref<Sprite> picture);  // begins as a copy
  ~PixelTexture() override;

  // Points count from the lower left corner.
  bool Has(int x, int y) const { return x >= 0 && y >= 0 && x < width && y < height; }
  uint8_t Alpha(int x, int y) const { return uint8_t(m_points[Index(x, y)] >> 24); }
  void SetAlpha(int x, int y, uint8_t alpha);

  const Ref<Sprite>& Picture();

 private:
  size_t Index(int x, int y) const { return size_t((height - 1 - y) * width + x); }

  std::vector<uint32_t> m_points;  // alpha, red, green, blue
  Ref<Sprite> m_picture;           // null after a change
};
