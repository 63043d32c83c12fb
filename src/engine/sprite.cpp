#include "engine/sprite.h"

#include <SDL_image.h>

#include "engine/assets.h"
#include "engine/log.h"

namespace {

const AssetKind kSprites(typeid(Sprite), {".png", ".jpg", ".jpeg"},
                         [](const std::string& bytes, const std::string& path) { return Sprite::Read(path, bytes); });

}  // namespace

Ref<Sprite> Sprite::Read(std::string_view name, std::string_view bytes) {
  SDL_Surface* read = IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1);
  SDL_Surface* pixels = read ? SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_ARGB8888, 0) : nullptr;
  SDL_FreeSurface(read);
  if (!pixels) {
    WriteLog(LogLevel::Warning, std::string(name) + " can't be read as a picture: " + IMG_GetError());
    return nullptr;
  }
  auto sprite = New<Sprite>();
  sprite->m_name = name;
  sprite->m_pixels = pixels;
  return sprite;
}

Sprite::~Sprite() { SDL_FreeSurface(m_pixels); }

Vector2 Sprite::size() const { return {float(m_pixels->w), float(m_pixels->h)}; }
