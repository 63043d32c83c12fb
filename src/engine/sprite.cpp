/*
 * Loads, makes and saves pictures, holding their points as ARGB8888 SDL surfaces. The bytes of
 * living pictures are summed in one counter, raised by Read and Make and lowered by the
 * destructor. At the end phase PictureMemory compares that sum with what stayed after the last
 * cleaning and unloads unused content when it has grown too far.
 */
#include "engine/sprite.h"

#include <SDL_image.h>

#include "engine/assets.h"
#include "engine/log.h"
#include "engine/world.h"

namespace {

const AssetKind kSprites(typeid(Sprite), {".png", ".jpg", ".jpeg"},
                         [](const std::string& bytes, const std::string& path) { return Sprite::Read(path, bytes); });

// The pitch is the length of a row in memory, which may exceed the width times 4.
size_t BytesOf(const SDL_Surface& pixels) { return size_t(pixels.pitch) * size_t(pixels.h); }

// Swaps the lowest and third bytes and leaves alpha and green: 0xFF112233 becomes 0xFF332211.
void SwapRedAndBlue(SDL_Surface& surface) {
  for (int y = 0; y < surface.h; ++y) {
    auto* point = reinterpret_cast<uint32_t*>(static_cast<char*>(surface.pixels) + ptrdiff_t(y) * surface.pitch);
    for (const uint32_t* end = point + surface.w; point != end; ++point)
      *point = (*point & 0xFF00FF00) | (*point & 0xFF) << 16 | (*point >> 16 & 0xFF);
  }
}

size_t held = 0;

// Frees unused pictures each time that the pictures loaded since the last cleaning exceed a limit.
class PictureMemory : public System {
 public:
  void Run(Phase phase) override {
    if (phase != Phase::End) return;
    // Pictures freed in the meantime lower the base. If 100 MiB stayed and 80 are held now, the
    // next cleaning comes at 144, not 164.
    m_stayed = std::min(m_stayed, held);
    if (held < m_stayed + kAdded) return;
    Content().UnloadUnused();
    m_stayed = held;
  }

 private:
  static constexpr size_t kAdded = 64 << 20;
  size_t m_stayed = 0;
};

}  // namespace

Ref<Sprite> Sprite::Read(std::string_view name, std::string_view bytes) {
  SDL_Surface* read = IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1);
  SDL_Surface* pixels = nullptr;
  if (read && read->format->format == SDL_PIXELFORMAT_ABGR8888) {
    // As most pictures are: changed where they lie, which saves a copy.
    SwapRedAndBlue(*read);
    // This surface borrows the points of the one that was read, which therefore has to live as
    // long and goes into m_owner.
    pixels =
        SDL_CreateRGBSurfaceWithFormatFrom(read->pixels, read->w, read->h, 32, read->pitch, SDL_PIXELFORMAT_ARGB8888);
  } else if (read) {
    pixels = SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_ARGB8888, 0);
    // The converted surface has its own points, so the source can go; the null left behind becomes
    // m_owner.
    SDL_FreeSurface(std::exchange(read, nullptr));
  }
  if (!pixels) {
    SDL_FreeSurface(read);
    WriteLog(LogLevel::Warning, std::string(name) + " can't be read as a picture: " + IMG_GetError());
    return nullptr;
  }
  auto sprite = New<Sprite>();
  sprite->m_name = name;
  sprite->m_pixels = pixels;
  sprite->m_owner = read;
  held += BytesOf(*pixels);
  if (World::Exists()) World::Current().Get<PictureMemory>();
  return sprite;
}

Ref<Sprite> Sprite::Make(int width, int height, std::span<const uint32_t> points) {
  auto sprite = New<Sprite>();
  sprite->m_pixels = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888);
  if (!sprite->m_pixels) throw Error(std::string("no room for a picture: ") + SDL_GetError());
  held += BytesOf(*sprite->m_pixels);
  // Copied row by row, because SDL may pad the rows of the surface.
  for (int y = 0; y < height; ++y)
    std::ranges::copy(points.subspan(size_t(y * width), size_t(width)),
                      reinterpret_cast<uint32_t*>(static_cast<char*>(sprite->m_pixels->pixels) +
                                                  ptrdiff_t(y) * sprite->m_pixels->pitch));
  return sprite;
}

std::vector<uint8_t> Sprite::ToJpeg() const {
  constexpr int kQuality = 90, kHeader = 4096;
  std::vector<uint8_t> bytes(size_t(m_pixels->w * m_pixels->h) * 4 + kHeader);
  SDL_RWops* memory = SDL_RWFromMem(bytes.data(), int(bytes.size()));
  const int failure = IMG_SaveJPG_RW(m_pixels, memory, 0, kQuality);
  // The writing position is the length of the JPG; the rest of the buffer is cut off.
  bytes.resize(size_t(std::max<int64_t>(SDL_RWtell(memory), 0)));
  SDL_RWclose(memory);
  if (failure) throw Error(m_name + " can't be written as a JPG: " + SDL_GetError());
  return bytes;
}

Sprite::~Sprite() {
  // Null when Make threw before it had a surface; nothing was counted then.
  if (!m_pixels) return;
  held -= BytesOf(*m_pixels);
  // The borrowing surface goes before the owner of its points. SDL ignores a null owner.
  SDL_FreeSurface(m_pixels);
  SDL_FreeSurface(m_owner);
}

Vector2 Sprite::size() const { return {float(m_pixels->w), float(m_pixels->h)}; }
