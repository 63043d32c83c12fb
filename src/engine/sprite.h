// A picture from a PNG or JPG file.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/math.h"
#include "engine/ref.h"

struct SDL_Surface;

class Sprite : public Record {
 public:
  // `bytes` is the file's content. Logs a line and returns null when it can't be decoded.
  static Ref<Sprite> Read(std::string_view name, std::string_view bytes);
  ~Sprite() override;

  const std::string& name() const { return m_name; }
  Vector2 size() const;  // in pixels, which are units of the reference resolution
  const SDL_Surface& pixels() const { return *m_pixels; }

 private:
  std::string m_name;
  SDL_Surface* m_pixels = nullptr;
};
