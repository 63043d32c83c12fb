// A picture, as a rule from a PNG or JPG file.
#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math.h"
#include "engine/ref.h"

struct SDL_Surface;

class Sprite : public Record {
 public:
  // `bytes` is the file's content. Logs a line and returns null when it can't be decoded.
  static Ref<Sprite> Read(std::string_view name, std::string_view bytes);
  // Of points that each hold alpha, red, green and blue, row by row from the upper left corner.
  static Ref<Sprite> Make(int width, int height, std::span<const uint32_t> points);
  ~Sprite() override;

  std::vector<uint8_t> ToJpeg() const;

  const std::string& name() const { return m_name; }
  Vector2 size() const;  // in pixels, which are units of the reference resolution
  const SDL_Surface& pixels() const { return *m_pixels; }

 private:
  std::string m_name;
  SDL_Surface* m_pixels = nullptr;
  SDL_Surface* m_owner = nullptr;  // of the memory, unless m_pixels owns it
};
