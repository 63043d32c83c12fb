// The painter's textures: rounded corners, glows, letters, and pictures at the size at which they are shown. They are
// created on first use and evicted after some time without use.
#pragma once

#include <functional>
#include <string>
#include <unordered_map>

#include "engine/fonts.h"
#include "engine/ref.h"

class Sprite;
struct PictureCell;
enum class PictureTone;
struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;

struct CachedTexture {
  SDL_Texture* handle = nullptr;
  int width = 0, height = 0;
  uint64_t number = 0;   // never used twice, unlike the handle
  int baseline = 0;      // of letters: rows from the top
  float pixels = 0;      // of letters: to the em
  bool colored = false;  // of letters: they aren't white, to be tinted, but have colours of their own
};

class TextureCache {
 public:
  explicit TextureCache(SDL_Renderer* renderer) : m_renderer(renderer) {}
  TextureCache(const TextureCache&) = delete;
  ~TextureCache();

  // White rounded boxes with a transparent margin of one pixel. With a thickness, only the border.
  const CachedTexture& Box(int width, int height, int radius, int thickness);
  // The same as small as it can be, two pixels to stretch between the corners; with a reach it fades out over so many
  // pixels.
  const CachedTexture& Corners(int radius, int thickness, int reach = 0);
  // Null when there are no visible letters. While the size is animated, the texture may be of a nearby size.
  const CachedTexture* Letters(const TextPiece& piece, const TextRun& run, float pixels, int outline);
  const CachedTexture* Picture(const Sprite& sprite, const PictureCell& cell, int width, int height, PictureTone tone);

  // Call after the frame is drawn: textures that it used may be freed now.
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
    Ref<const Record> source;  // held so that its address, which is the key, isn't reused
  };
  // One entry in several sizes (`detail`). While the size changes, an existing size is reused; a new one is created
  // when the same size is requested in two frames in a row.
  const CachedTexture* Get(const std::string& key, int64_t detail, const std::function<CachedTexture()>& make);
  CachedTexture Upload(SDL_Surface* surface);
  void Free(Entry& entry);
  void DestroyFreed();

  SDL_Renderer* m_renderer;
  std::unordered_map<std::string, Entry> m_entries;
  std::vector<SDL_Texture*> m_freed;  // the current frame may still use them
  uint64_t m_frame = 1, m_numbers = 0;
};
