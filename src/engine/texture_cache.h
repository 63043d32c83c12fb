// The textures that a painter draws with: rounded corners, glows, letters, pictures in the size in which they are
// shown. They are made when first asked for and go when nobody has asked for some time.
#pragma once

#include <functional>
#include <string>
#include <unordered_map>

#include "engine/fonts.h"
#include "engine/ref.h"

class Sprite;
struct PictureCell;
struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;

struct CachedTexture {
  SDL_Texture* handle = nullptr;
  int width = 0, height = 0;
  uint64_t number = 0;  // never used twice, unlike the handle
  int baseline = 0;     // of letters: rows from the top
  float pixels = 0;     // of letters: to the em
};

class TextureCache {
 public:
  explicit TextureCache(SDL_Renderer* renderer) : m_renderer(renderer) {}
  TextureCache(const TextureCache&) = delete;
  ~TextureCache();

  // White boxes with round corners, one pixel of nothing around them. With a thickness only the border.
  const CachedTexture& Box(int width, int height, int radius, int thickness);
  // The same as small as it can be, two pixels to stretch between the corners; with a reach it fades out over so many
  // pixels.
  const CachedTexture& Corners(int radius, int thickness, int reach = 0);
  // Nothing where there is nothing to see. The letters may be larger or smaller than asked for while their size
  // changes.
  const CachedTexture* Letters(const TextPiece& piece, const TextRun& run, float pixels, int outline);
  const CachedTexture* Picture(const Sprite& sprite, const PictureCell& cell, int width, int height, bool grey);

  // After the frame has been drawn: what it was drawn with may go now.
  void EndFrame();

 private:
  struct Variant {
    int64_t detail;
    CachedTexture texture;
  };
  struct Entry {
    List<Variant> variants;
    int64_t wanted = -1;  // a detail that was asked for and not made
    uint64_t wanted_in_frame = 0, used_in_frame = 0;
    Ref<const Record> source;  // kept, so that its address stays its own
  };
  // One thing in several sizes (`detail`). What is growing or shrinking is shown in a size that is there already; a new
  // one is made when the same is asked for in two frames.
  const CachedTexture* Get(const std::string& key, int64_t detail, const std::function<CachedTexture()>& make);
  CachedTexture Upload(SDL_Surface* surface);
  void Free(Entry& entry);
  void DestroyFreed();

  SDL_Renderer* m_renderer;
  std::unordered_map<std::string, Entry> m_entries;
  std::vector<SDL_Texture*> m_freed;  // the frame in the making may still show them
  uint64_t m_frame = 1, m_numbers = 0;
};
