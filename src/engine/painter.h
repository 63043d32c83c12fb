// Draws shapes, letters and pictures on an SDL renderer, a window's or a software one. Calls are first recorded as
// quads, so that a frame identical to the last one needn't be drawn again.
#pragma once

#include <memory>

#include "engine/fonts.h"
#include "engine/math.h"

class Sprite;
struct SDL_Renderer;
struct TextVertex;

// Where a rectangle lies on the screen: pixels from the upper left corner, y downwards, turned about its middle.
struct Placement {
  Vector2 center, size;
  float angle = 0;  // clockwise degrees
  bool mirrored = false;

  static Placement At(Vector2 corner, Vector2 size) { return {corner + size / 2, size}; }
  Placement Grown(float by) const { return {center, {size.x + 2 * by, size.y + 2 * by}, angle, mirrored}; }
  // A sub-rectangle; `corner` is relative to this one's corner, before rotation.
  Placement Part(Vector2 corner, Vector2 part_size) const;
  Vector2 Corner() const { return center - size / 2; }  // only without rotation
};

struct ClipArea {
  int left = 0, top = 0, right = 1 << 20, bottom = 1 << 20;
  static ClipArea Of(const Placement& place);
  ClipArea And(const ClipArea& other) const;
  bool IsEmpty() const { return left >= right || top >= bottom; }
  bool operator==(const ClipArea&) const = default;
};

// One of the equal cells of a sheet, counted row by row from the upper left.
struct PictureCell {
  int index = 0, columns = 1, rows = 1;
};

// White keeps only the outline, to be filled with the colour.
enum class PictureTone { Colored, Grey, White };

struct PictureLook {
  PictureTone tone = PictureTone::Colored;
  PictureCell cell;
  // The point that stands in the upper left corner, in widths and heights from there; the picture repeats.
  Vector2 start;
  // It changes size and place from frame to frame: not snapped to pixels, nor scaled anew for each size.
  bool moves = false;
};

class Painter {
 public:
  explicit Painter(SDL_Renderer* renderer);  // which must outlive it
  ~Painter();

  void SetClip(const ClipArea& clip) { m_clip = clip; }
  const ClipArea& clip() const { return m_clip; }

  void Box(const Placement& place, Color color, float radius = 0);
  void Border(const Placement& place, Color color, float radius, float thickness);  // lies within the box
  void Disc(const Placement& place, Color color);                                   // as wide and high as the place
  // Fades over `reach` pixels around the box.
  void Shadow(const Placement& place, Color color, float radius, float reach);
  void Picture(const Placement& place, const Sprite& sprite, Color color, const PictureLook& look = {});
  // One line of a block, `corner` pixels from the corner of `place`. `scale` is pixels to a unit, across and upwards.
  // An outline width of 0 means one that suits the font size; otherwise it is in units.
  void Text(const Placement& place, Vector2 corner, const TextBlock& block, const TextLine& line, Vector2 scale,
            Color color, Color outline = {0, 0, 0, 0}, float outline_width = 0);
  // Letters in triangles, three vertices each (see text_mesh.h). `scale` as above.
  void Letters(const Placement& place, const TextBlock& block, std::span<const TextVertex> triangles, Vector2 scale);
  // Blurs everything recorded so far, within an unrotated rectangle.
  void Blur(const Placement& place);

  // Ends the frame and draws it, unless it equals the last one. Returns whether it drew.
  bool Finish(bool always = false);

 private:
  struct Store;
  struct Quad;
  bool IsClipped(const Placement& place) const;  // wholly
  void Add(const Placement& place, const struct CachedTexture* texture, Color color, Vector2 from = {},
           Vector2 size = {});
  void AddCropped(const Placement& place, const struct CachedTexture& texture, Color color);
  void AddNine(const Placement& place, const struct CachedTexture& texture, float edge, Color color);
  void AddTurned(const Placement& place, float radius, float thickness, Color color);
  void AddFrame(const Placement& place, const struct CachedTexture& texture, float corner, float depth, Color color);

  std::unique_ptr<Store> m_store;
  ClipArea m_clip;
};
