#include "engine/blur.h"

#include <SDL.h>

namespace {

constexpr int kShrunkBy = 4;
constexpr int kReach = 3;   // to each side, in pixels of the small copy
constexpr int kRounds = 3;  // of plain means, which together come near a bell curve

// Red, green and blue of several pixels, added up in one number.
struct Sum {
  uint64_t parts = 0;

  static uint64_t Spread(uint64_t pixel) { return (pixel & 0xFF0000) << 16 | (pixel & 0xFF00) << 8 | (pixel & 0xFF); }
  void Add(uint32_t pixel) { parts += Spread(pixel); }
  void Remove(uint32_t pixel) { parts -= Spread(pixel); }
  uint32_t Mean(uint32_t count) const {
    auto part = [&](int shift) { return (uint32_t(parts >> shift & 0xFFFF) + count / 2) / count; };
    return 0xFF000000 | part(32) << 16 | part(16) << 8 | part(0);
  }
};

struct Pixels {
  int width, height;
  std::vector<uint32_t> values = std::vector<uint32_t>(size_t(width) * size_t(height));

  uint32_t& At(int x, int y) { return values[size_t(y * width + x)]; }
};

Pixels Shrunk(Pixels& large) {
  Pixels small{large.width / kShrunkBy, large.height / kShrunkBy};
  for (int y = 0; y < small.height; ++y)
    for (int x = 0; x < small.width; ++x) {
      Sum sum;
      for (int row = 0; row < kShrunkBy; ++row)
        for (int column = 0; column < kShrunkBy; ++column)
          sum.Add(large.At(x * kShrunkBy + column, y * kShrunkBy + row));
      small.At(x, y) = sum.Mean(kShrunkBy * kShrunkBy);
    }
  return small;
}

// Blurs along the rows and makes them columns: done twice, the picture is blurred both ways and stands as it did.
Pixels BlurredAndTurned(Pixels& from) {
  Pixels to{from.height, from.width};
  for (int y = 0; y < from.height; ++y) {
    auto at = [&](int x) { return from.At(std::clamp(x, 0, from.width - 1), y); };
    Sum sum;
    for (int x = -kReach; x < kReach; ++x) sum.Add(at(x));
    for (int x = 0; x < from.width; ++x) {
      sum.Add(at(x + kReach));
      to.At(y, x) = sum.Mean(2 * kReach + 1);
      sum.Remove(at(x - kReach));
    }
  }
  return to;
}

}  // namespace

void BlurDrawn(SDL_Renderer* renderer, const SDL_Rect& area) {
  SDL_Rect whole{}, read{};
  SDL_GetRendererOutputSize(renderer, &whole.w, &whole.h);
  if (!SDL_IntersectRect(&area, &whole, &read) || std::min(read.w, read.h) < kShrunkBy) return;
  Pixels drawn{read.w, read.h};
  // The format without alpha is that of windows, which then needn't be converted.
  if (SDL_RenderReadPixels(renderer, &read, SDL_PIXELFORMAT_XRGB8888, drawn.values.data(), read.w * 4) != 0) return;
  Pixels small = Shrunk(drawn);
  for (int pass = 0; pass < 2 * kRounds; ++pass) small = BlurredAndTurned(small);
  SDL_Texture* texture =
      SDL_CreateTexture(renderer, SDL_PIXELFORMAT_XRGB8888, SDL_TEXTUREACCESS_STATIC, small.width, small.height);
  if (!texture) return;  // the picture stays sharp
  SDL_UpdateTexture(texture, nullptr, small.values.data(), small.width * 4);
  SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
  SDL_RenderCopy(renderer, texture, nullptr, &read);
  SDL_DestroyTexture(texture);
}
