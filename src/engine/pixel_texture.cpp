/*
 * Copies a picture's points into an array that can be edited, and makes a new picture from it when
 * one is asked for after a change.
 */
#include "engine/pixel_texture.h"

#include <SDL.h>

#include "engine/sprite.h"

PixelTexture::PixelTexture(Ref<Sprite> picture) : m_picture(std::move(picture)) {
  const SDL_Surface& pixels = m_picture->pixels();
  width = pixels.w;
  height = pixels.h;
  for (int y = 0; y < height; ++y) {
    // The pitch counts bytes and may exceed width * 4, hence the char pointer.
    const auto* row = reinterpret_cast<const uint32_t*>(static_cast<const char*>(pixels.pixels) + y * pixels.pitch);
    m_points.insert(m_points.end(), row, row + width);
  }
}

PixelTexture::~PixelTexture() = default;

void PixelTexture::SetAlpha(int x, int y, uint8_t alpha) {
  // Rows are stored from the top: at 4 by 3 points, (1, 0) is entry 9.
  uint32_t& point = m_points[Index(x, y)];
  point = (point & 0xFFFFFF) | uint32_t(alpha) << 24;
  m_picture = nullptr;
}

const Ref<Sprite>& PixelTexture::Picture() {
  if (!m_picture) m_picture = Sprite::Make(width, height, m_points);
  return m_picture;
}
