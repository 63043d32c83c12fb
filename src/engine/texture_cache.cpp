/*
 * Paints boxes, letters and pictures into surfaces in memory, uploads them as textures and keeps
 * these by key. Each request goes through Get, which returns a texture of the wanted detail or a
 * near one, or calls the given function to make it. Textures that are dropped wait in m_freed
 * until EndFrame, since draw calls of the current frame may still refer to them. What Get returns
 * lies within its entry, so a later request for the same key may free it. EndFrame also advances
 * the frame counter by which Get and the eviction judge age.
 */
#include "engine/texture_cache.h"

#include <SDL.h>

#include "engine/painter.h"
#include "engine/sprite.h"

namespace {

constexpr uint64_t kFramesKept = 600;
constexpr float kTallestLetters = 512, kWidestLetters = 7680;  // pixels

// The caller owns the surface and has to free it or pass it to Upload.
SDL_Surface* NewSurface(int width, int height) {
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888);
  if (!surface) throw Error(std::string("no room for a picture: ") + SDL_GetError());
  return surface;
}

// The pitch is in bytes and may exceed four times the width, so rows are found by bytes and only
// then read as pixels.
uint32_t* Row(const SDL_Surface* surface, int y) {
  return reinterpret_cast<uint32_t*>(static_cast<char*>(surface->pixels) + ptrdiff_t(y) * surface->pitch);
}

// Alpha sits in the top byte: 0.5 gives 0x80FFFFFF. The colour stays white even at alpha 0, so
// that linear scaling doesn't darken the edges.
uint32_t WhiteWith(float alpha) { return uint32_t(std::lround(std::clamp(alpha, 0.0f, 1.0f) * 255)) << 24 | 0xFFFFFF; }

// How much of a pixel lies within an edge `distance` away from its middle.
float Cover(float distance) { return std::clamp(0.5f - distance, 0.0f, 1.0f); }

// Paints by the distance of each pixel's middle from the rounded outline. The margin leaves one
// transparent pixel outside the box, or outside the glow when there is a reach.
SDL_Surface* PaintBox(Vector2 size, int radius, int thickness, int reach) {
  int margin = 1 + reach;
  SDL_Surface* surface = NewSurface(int(size.x) + 2 * margin, int(size.y) + 2 * margin);
  Vector2 middle{float(surface->w) / 2, float(surface->h) / 2},
      straight = size / 2 - Vector2{float(radius), float(radius)};
  for (int y = 0; y < surface->h; ++y)
    for (int x = 0; x < surface->w; ++x) {
      // From the edge; negative within.
      float dx = std::abs(float(x) + 0.5f - middle.x) - straight.x,
            dy = std::abs(float(y) + 0.5f - middle.y) - straight.y;
      // For radius 8 and a side of 18 the surface is 20 wide, the middle 10 and the straight part
      // 1. In row 10, column 18 has dx 7.5 and distance -0.5, which is fully covered; column 19,
      // the margin, has 0.5 and stays clear.
      float distance =
          std::hypot(std::max(dx, 0.0f), std::max(dy, 0.0f)) + std::min(std::max(dx, dy), 0.0f) - float(radius);
      float alpha = Cover(distance);
      if (reach) {
        float far = std::clamp(distance / float(reach), 0.0f, 1.0f);
        // Falls off with the square: halfway through the reach a quarter is left. Within the box
        // the distance is negative, so far is 0 and alpha 1.
        alpha = (1 - far) * (1 - far);
      }
      // Takes away the same shape moved inwards by the thickness. With thickness 2, a pixel at
      // distance -5 gets 1 - 1 = 0, and one at -0.5 keeps 1.
      if (thickness) alpha -= Cover(distance + float(thickness));
      Row(surface, y)[x] = WhiteWith(alpha);
    }
  return surface;
}

// Letters grown by `width` pixels on every side.
SDL_Surface* PaintOutline(const SDL_Surface* letters, int width) {
  SDL_Surface* surface = NewSurface(letters->w + 2 * width, letters->h + 2 * width);
  // Transparent white rather than zeros, so that the low 24 bits are equal everywhere and std::max
  // below compares alpha alone.
  for (int y = 0; y < surface->h; ++y) std::fill_n(Row(surface, y), surface->w, 0xFFFFFFu);
  for (int dy = -width; dy <= width; ++dy)
    for (int dx = -width; dx <= width; ++dx) {
      // The letters are stamped at every offset within a disc, each stamp weighted by how much of
      // the disc covers it. For width 1, the offset (1, 0) has share 128 and (1, 1) has 21; 256
      // keeps the alpha whole.
      uint32_t share = uint32_t(Cover(std::hypot(float(dx), float(dy)) - float(width)) * 256);
      for (int y = 0; share && y < letters->h; ++y) {
        const uint32_t* from = Row(letters, y);
        // The offset width + dy runs from 0 to 2 * width, which is just what the surface was
        // enlarged by, so no stamp leaves it.
        uint32_t* to = Row(surface, y + width + dy) + width + dx;
        for (int x = 0; x < letters->w; ++x) to[x] = std::max(to[x], (((from[x] >> 24) * share >> 8) << 24) | 0xFFFFFF);
      }
    }
  return surface;
}

// Each pixel is the mean of what it covers, so that small pictures of large ones stay clear.
SDL_Surface* Shrink(const SDL_Surface& from, const SDL_Rect& part, int width, int height, PictureTone tone) {
  SDL_Surface* surface = NewSurface(width, height);
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) {
      // Neighbouring cells share their bounds, so no pixel is skipped: 10 columns shrunk to 4 are
      // cut at 0, 2, 5, 7 and 10. At least one pixel is read even if the result is larger than the
      // part.
      int left = part.x + x * part.w / width, right = std::max(part.x + (x + 1) * part.w / width, left + 1);
      int top = part.y + y * part.h / height, bottom = std::max(part.y + (y + 1) * part.h / height, top + 1);
      uint64_t alpha = 0, red = 0, green = 0, blue = 0;
      for (int row = top; row < bottom; ++row)
        for (const uint32_t* pixel = Row(&from, row) + left; pixel < Row(&from, row) + right; ++pixel) {
          uint32_t a = *pixel >> 24;
          // Colours are weighted by alpha and divided by its sum, so that the hidden colour of
          // transparent pixels doesn't bleed into the edges. Where all are transparent, the
          // divisor is 1.
          alpha += a;
          red += (*pixel >> 16 & 255) * a;
          green += (*pixel >> 8 & 255) * a;
          blue += (*pixel & 255) * a;
        }
      uint64_t share = std::max<uint64_t>(alpha, 1);
      red /= share, green /= share, blue /= share;
      if (tone == PictureTone::Grey) red = green = blue = (red * 3 + green * 6 + blue) / 10;
      if (tone == PictureTone::White) red = green = blue = 255;
      // Alpha itself is a plain mean over all the pixels covered.
      alpha /= uint64_t((right - left) * (bottom - top));
      Row(surface, y)[x] = uint32_t(alpha << 24 | red << 16 | green << 8 | blue);
    }
  return surface;
}

}  // namespace

// Has to run while the renderer still exists, as SDL destroys a renderer's textures along with it.
TextureCache::~TextureCache() {
  for (auto& [key, entry] : m_entries) Free(entry);
  DestroyFreed();
}

// Only queues the handles. Entries for letters without visible pixels have no handle and are
// skipped.
void TextureCache::Free(Entry& entry) {
  for (Variant& variant : entry.variants)
    if (variant.texture.handle) m_freed.push_back(variant.texture.handle);
  entry.variants.clear();
}

void TextureCache::DestroyFreed() {
  for (SDL_Texture* texture : std::exchange(m_freed, {})) SDL_DestroyTexture(texture);
}

// Takes over the surface and frees it, also when the texture can't be made. A null surface gives a
// texture without a handle.
CachedTexture TextureCache::Upload(SDL_Surface* surface) {
  if (!surface) return {};
  CachedTexture texture{SDL_CreateTextureFromSurface(m_renderer, surface), surface->w, surface->h, ++m_numbers};
  SDL_FreeSurface(surface);
  if (!texture.handle) throw Error(std::string("no room for a texture: ") + SDL_GetError());
  SDL_SetTextureBlendMode(texture.handle, SDL_BLENDMODE_BLEND);
  SDL_SetTextureScaleMode(texture.handle, SDL_ScaleModeLinear);
  return texture;
}

// Never returns null, though the texture may lack a handle. An exact detail wins at once;
// otherwise the nearest variant may stand in for a frame.
const CachedTexture* TextureCache::Get(const std::string& key, int64_t detail,
                                       const std::function<CachedTexture()>& make) {
  Entry& entry = m_entries[key];
  entry.used_in_frame = m_frame;
  const Variant* nearest = nullptr;
  for (const Variant& variant : entry.variants) {
    if (variant.detail == detail) return &variant.texture;
    if (!nearest || std::abs(variant.detail - detail) < std::abs(nearest->detail - detail)) nearest = &variant;
  }
  // Near means less than a quarter of the wanted detail away. Letters at 24 pixels ask for 1728
  // and accept those at 20, which have 1440; a larger jump makes a new texture at once.
  bool is_near = nearest && std::abs(nearest->detail - detail) < detail / 4;
  // A detail first wanted in frame 10 gets the nearest texture, also when asked for again in that
  // frame. If it is still wanted in frame 11, the condition fails and it is made.
  if (is_near && (entry.wanted != detail || entry.wanted_in_frame + 1 != m_frame)) {
    entry.wanted = detail;
    entry.wanted_in_frame = m_frame;
    return &nearest->texture;
  }
  // An entry holds up to four sizes; a fifth clears them and starts over, which bounds what a long
  // animation can pile up.
  if (entry.variants.size() > 3) Free(entry);
  return &entry.variants.emplace_back(detail, make()).texture;
}

// All the numbers are in the key, so the detail is always 0 and any existing variant matches
// exactly.
const CachedTexture& TextureCache::Corners(int radius, int thickness, int reach) {
  std::string key = "corners " + std::to_string(radius) + ' ' + std::to_string(thickness) + ' ' + std::to_string(reach);
  float side = float(2 * radius + 2);
  return *Get(key, 0, [&] { return Upload(PaintBox({side, side}, radius, thickness, reach)); });
}

const CachedTexture& TextureCache::Box(int width, int height, int radius, int thickness) {
  std::string key = "box " + std::to_string(width) + ' ' + std::to_string(height) + ' ' + std::to_string(radius) + ' ' +
                    std::to_string(thickness);
  return *Get(key, 0, [&] { return Upload(PaintBox({float(width), float(height)}, radius, thickness, 0)); });
}

const CachedTexture* TextureCache::Letters(const TextPiece& piece, const TextRun& run, float pixels, int outline) {
  // Letters that would need too large a texture are painted smaller; the painter stretches them.
  pixels = std::min({pixels, kTallestLetters, kWidestLetters * run.size / std::max(piece.width, 1.0f)});
  // The key holds what changes the shapes, but not the run's colour, so runs that differ only in
  // colour share a texture. The size goes in as a whole number of 64ths.
  const int size = int(std::lround(run.size * 64));
  std::string key = piece.text + '\n' + char('0' + piece.font) + (run.bold ? 'b' : 'r') + std::to_string(size) +
                    (run.italic ? 'i' : ' ') + std::to_string(outline);
  const CachedTexture* texture = Get(key, std::lround(pixels * 72), [&] {
    int baseline = 0;
    SDL_Surface* letters = Fonts::Paint(piece, run, pixels, baseline);
    const bool emoji = letters && Fonts::IsEmoji(piece);
    if (emoji) {
      // Emoji come at one fixed size and are shrunk to the wanted one, so their baseline has to be
      // scaled with them.
      const float scale = pixels / Fonts::kEmojiSize;
      auto scaled = [&](int length) { return std::max(int(std::lround(float(length) * scale)), 1); };
      baseline = scaled(baseline);
      SDL_Surface* small = Shrink(*letters, {0, 0, letters->w, letters->h}, scaled(letters->w), scaled(letters->h), {});
      SDL_FreeSurface(std::exchange(letters, small));
    }
    if (letters && outline) {
      SDL_Surface* grown = PaintOutline(letters, outline);
      SDL_FreeSurface(std::exchange(letters, grown));
    }
    CachedTexture texture = Upload(letters);
    // The outline added that many rows above the letters.
    texture.baseline = baseline + outline;
    texture.pixels = pixels;
    // An outline is a white silhouette even around emoji, so it is tinted like other letters.
    texture.colored = emoji && !outline;
    return texture;
  });
  // The entry without a handle stays cached, so invisible letters aren't painted again each frame.
  return texture->handle ? texture : nullptr;
}

// Each cell is a texture of its own, or its neighbours would show along its edges.
const CachedTexture* TextureCache::Picture(const Sprite& sprite, const PictureCell& cell, int width, int height,
                                           PictureTone tone) {
  const SDL_Surface& pixels = sprite.pixels();
  // Cell 5 of a 400 by 200 picture with 4 columns and 2 rows starts at (100, 100) and is 100 by
  // 100.
  SDL_Rect part{cell.index % cell.columns * pixels.w / cell.columns, cell.index / cell.columns * pixels.h / cell.rows,
                std::max(pixels.w / cell.columns, 1), std::max(pixels.h / cell.rows, 1)};
  // Pictures are never enlarged here; the renderer stretches them when they are drawn.
  width = std::clamp(width, 1, part.w);
  height = std::clamp(height, 1, part.h);
  std::string key = "picture " + std::to_string(uintptr_t(&sprite)) + ' ' + char('0' + int(tone));
  if (cell.columns * cell.rows > 1)
    for (int number : {cell.index, cell.columns, cell.rows}) key += ' ' + std::to_string(number);
  m_entries[key].source = Ref<const Record>(&sprite);
  // The width takes the upper half of the detail, so nearness is in effect judged by the width.
  return Get(key, int64_t(width) << 32 | height, [&] { return Upload(Shrink(pixels, part, width, height, tone)); });
}

// Destroys first and evicts afterwards, so textures evicted here go at the end of the next frame.
// The sweep runs every 256 frames: an entry last used in frame 100 survives those at 256 and 512
// and goes at 768.
void TextureCache::EndFrame() {
  DestroyFreed();
  if (++m_frame % 256 != 0) return;
  for (auto place = m_entries.begin(); place != m_entries.end();) {
    bool old = place->second.used_in_frame + kFramesKept < m_frame;
    if (old) Free(place->second);
    place = old ? m_entries.erase(place) : std::next(place);
  }
}
