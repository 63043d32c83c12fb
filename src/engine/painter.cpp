/*
 * Turns boxes, shadows, pictures and text into a list of quads and draws it with SDL, in the order
 * of the calls, so that later ones cover earlier ones. The shape methods settle the place on whole
 * pixels where they can, get a texture from the cache and pass parts to Add, which drops what
 * can't be seen and records the clip of that moment. Nothing is drawn until Finish, which ends a
 * frame: it compares the list with the last one and draws only if they differ or the caller
 * insists.
 */
#include "engine/painter.h"

#include <SDL.h>

#include "engine/blur.h"
#include "engine/sprite.h"
#include "engine/text_mesh.h"
#include "engine/texture_cache.h"

namespace {

// Angles below this are no turn: edges stay on whole pixels.
constexpr float kLeastAngle = 0.05f;
constexpr float kLeastLetters = 3;  // smaller ones are no longer letters

bool IsTurned(const Placement& place) { return std::abs(place.angle) > kLeastAngle; }

// The same place with its edges on whole pixels.
Placement Snapped(const Placement& place) {
  // Edges at an angle can't follow the pixel grid, so rounding would only make them jump.
  if (IsTurned(place)) return place;
  Vector2 corner = place.Corner(), end = corner + place.size;
  corner = {std::round(corner.x), std::round(corner.y)};
  // Rounds both edges rather than the size, so neighbours that share an edge still meet: from 10.4
  // with a width of 20.3, the edges are 10 and 31 and the width 21.
  return {(corner + Vector2{std::round(end.x), std::round(end.y)}) / 2,
          Vector2{std::round(end.x), std::round(end.y)} - corner, 0, place.mirrored};
}

uint32_t Pack(Color color) {
  // Clamped first, or a value above 1 would spill into the next byte. 0.5 becomes 128; opaque red
  // is 0xFFFF0000.
  auto part = [](float part) { return uint32_t(std::lround(std::clamp(part, 0.0f, 1.0f) * 255)); };
  return part(color.a) << 24 | part(color.r) << 16 | part(color.g) << 8 | part(color.b);
}

// Rounds the size, so that a shape that grows or shrinks doesn't need a new texture in every frame.
int Near(float length) { return (int(length) / 8 + 1) * 8; }

int Rounded(float length) { return int(std::lround(length)); }

// A part of a texture along one direction, and where it is shown.
struct Strip {
  float from, texels, to, length;
};

// A texture that is shown from `start` on: first its rest, then what was passed over.
std::array<Strip, 2> Rolled(float start, int texels, float length) {
  // Only the fraction of `start` counts, and floor makes it work for negative ones: -0.25 is 0.75.
  float all = float(texels), passed = std::round((start - std::floor(start)) * all);
  float seam = std::round(length * (all - passed) / all);
  // With a start of 0.25, 100 texels and a length of 200, texels 25 to 100 fill 0 to 150 and
  // texels 0 to 25 fill the rest. One of the strips may be empty.
  return {{{passed, all - passed, 0, seam}, {0, passed, seam, length - seam}}};
}

SDL_Rect RectOf(const ClipArea& clip) { return {clip.left, clip.top, clip.right - clip.left, clip.bottom - clip.top}; }

}  // namespace

// `corner` is measured as if the place were neither turned nor mirrored. The offset between the
// centres is mirrored first and then turned: a part 10 wide at the left of a place 100 wide lies
// at -45 from the centre, mirrored at 45.
Placement Placement::Part(Vector2 corner, Vector2 part_size) const {
  Vector2 offset = corner + part_size / 2 - size / 2;
  if (mirrored) offset.x = -offset.x;
  if (angle != 0) {
    float turn = angle * std::numbers::pi_v<float> / 180, c = std::cos(turn), s = std::sin(turn);
    offset = {offset.x * c - offset.y * s, offset.x * s + offset.y * c};
  }
  return {center + offset, part_size, angle, mirrored};
}

ClipArea ClipArea::Of(const Placement& place) {
  Vector2 corner = place.Corner(), end = corner + place.size;
  return {Rounded(corner.x), Rounded(corner.y), Rounded(end.x), Rounded(end.y)};
}

ClipArea ClipArea::And(const ClipArea& other) const {
  return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
          std::min(bottom, other.bottom)};
}

// One step of drawing with all it depends on. Finish compares these to decide whether to draw, so
// whatever changes the look of a step has to be a member.
struct Painter::Quad {
  struct Corner {
    Vector2 place, source;  // in pixels, and as fractions of the texture
    uint32_t color;
    bool operator==(const Corner&) const = default;
  };
  SDL_Texture* texture;
  uint64_t number;  // of the texture; 0 for plain colour
  int from[4];      // x, y, width, height within the texture
  float to[4];
  float angle;
  bool mirrored;
  bool blurs = false;  // what lies within the clip, and draws nothing
  uint32_t color;
  ClipArea clip;
  std::vector<Corner> triangles{};  // drawn instead where there are any
  bool operator==(const Quad&) const = default;
};

struct Painter::Store {
  // Declared before `textures`, which is initialized from it.
  SDL_Renderer* renderer;
  TextureCache textures{renderer};
  // The frame being gathered, and the last finished one, which Draw reads.
  std::vector<Quad> quads, shown;
  void Draw();
};

Painter::Painter(SDL_Renderer* renderer) : m_store(new Store{.renderer = renderer}) {}
Painter::~Painter() = default;

bool Painter::IsClipped(const Placement& place) const {
  // A turned place counts as the circle around it. That may keep a quad that doesn't show but
  // drops none that does.
  Vector2 half = IsTurned(place) ? Vector2{1, 1} * (Length(place.size) / 2) : place.size / 2;
  Vector2 lowest = place.center - half, highest = place.center + half;
  return highest.x <= float(m_clip.left) || highest.y <= float(m_clip.top) || lowest.x >= float(m_clip.right) ||
         lowest.y >= float(m_clip.bottom);
}

void Painter::Add(const Placement& place, const CachedTexture* texture, Color color, Vector2 from, Vector2 size) {
  // An alpha below 1/512 would be packed as 0, since 255 / 512 rounds down.
  if (color.a < 1.0f / 512 || place.size.x <= 0 || place.size.y <= 0 || IsClipped(place)) return;
  Vector2 corner = place.Corner();
  Quad quad{.texture = nullptr,
            .number = 0,
            .from = {},
            .to = {corner.x, corner.y, place.size.x, place.size.y},
            .angle = IsTurned(place) ? place.angle : 0,
            .mirrored = place.mirrored,
            .color = Pack(color),
            .clip = m_clip};
  if (texture) {
    // A zero size stands for the whole texture.
    if (size == Vector2()) size = {float(texture->width), float(texture->height)};
    quad.texture = texture->handle;
    quad.number = texture->number;
    quad.from[0] = int(from.x), quad.from[1] = int(from.y), quad.from[2] = int(size.x), quad.from[3] = int(size.y);
  }
  m_store->quads.push_back(quad);
}

// Corners keep their size, what lies between is stretched.
void Painter::AddNine(const Placement& place, const CachedTexture& texture, float edge, Color color) {
  float side = float(texture.width);
  // The same cuts serve both directions, so the texture has to be square.
  float from[] = {0, edge, side - edge, side};
  auto cuts = [&](float length) {
    // In a place too small for two edges they shrink to half of it: an edge of 12 in a length of
    // 20 is cut at 10, and Add drops the empty middle.
    float shown = std::min(edge, length / 2);
    return std::array{0.0f, shown, length - shown, length};
  };
  auto across = cuts(place.size.x), down = cuts(place.size.y);
  for (size_t row = 0; row < 3; ++row)
    for (size_t column = 0; column < 3; ++column) {
      Vector2 corner{across[column], down[row]}, end{across[column + 1], down[row + 1]};
      Vector2 source{from[column], from[row]}, source_end{from[column + 1], from[row + 1]};
      // The middle is one colour and needs no texture, but Draw fills plain quads without turning
      // them, so a turned one keeps it.
      bool plain = row == 1 && column == 1 && !IsTurned(place);
      Add(place.Part(corner, end - corner), plain ? nullptr : &texture, color, source, source_end - source);
    }
}

// The corners of a box that isn't turned, and plain colour `depth` deep along its edges.
void Painter::AddFrame(const Placement& place, const CachedTexture& texture, float corner, float depth, Color color) {
  Vector2 size = place.size, far = size - Vector2{corner, corner};
  // The outermost texel on each side is a margin that isn't shown. In a texture 20 wide, a right
  // corner of 8 begins at 20 - 1 - 8 = 11.
  float end = float(texture.width) - 1 - corner;
  for (bool right : {false, true})
    for (bool lower : {false, true})
      Add(place.Part({right ? far.x : 0, lower ? far.y : 0}, {corner, corner}), &texture, color,
          {right ? end : 1, lower ? end : 1}, {corner, corner});
  for (bool second : {false, true}) {
    // Strips run from corner to corner without overlap, as a translucent colour would show twice
    // there. If the corners meet they have no length and Add drops them.
    Add(place.Part({corner, second ? size.y - depth : 0}, {far.x - corner, depth}), nullptr, color);
    Add(place.Part({second ? size.x - depth : 0, corner}, {depth, far.y - corner}), nullptr, color);
  }
}

// A turned one is drawn in one piece: seams between parts would show.
void Painter::AddTurned(const Placement& place, float radius, float thickness, Color color) {
  // Near goes up to a further multiple of 8, so widths from 16 to just under 24 share a texture 24
  // wide.
  int width = Near(place.size.x), height = Near(place.size.y);
  // The corners grow with the texture, or a circle would have straight sides.
  float shorter = std::max(std::min(place.size.x, place.size.y), 1.0f), half = float(std::min(width, height)) / 2;
  // The radius keeps its share of the shorter half: a place of 40 by 20 with radius 5 gets a
  // texture of 48 by 24, and half of 12 gives a corner of 6.
  int corner = Rounded(std::min(radius / (shorter / 2), 1.0f) * half);
  Add(place.Grown(1), &m_store->textures.Box(width, height, corner, int(thickness)), color);
}

void Painter::Disc(const Placement& place, Color color) {
  // A corner of half the side makes the square texture a circle; a place with unequal sides
  // stretches it to an ellipse.
  int side = Near(std::max(place.size.x, place.size.y));
  Add(place.Grown(0.5f), &m_store->textures.Box(side, side, side / 2, 0), color);
}

void Painter::Box(const Placement& wanted, Color color, float radius) {
  Placement place = Snapped(wanted);
  // Rounds the radius, but to no more than half of either side. A radius of 0 gives 0 and a plain
  // rectangle.
  float corner = std::floor(std::min({radius + 0.5f, place.size.x / 2, place.size.y / 2}));
  if (IsTurned(place)) return AddTurned(place, radius, 0, color);
  if (corner <= 0) return Add(place, nullptr, color);
  // The frame is as deep as its corners, so one rectangle fills what remains in the middle.
  AddFrame(place, m_store->textures.Corners(int(corner), 0), corner, corner, color);
  Add(place.Part({corner, corner}, place.size - Vector2{corner, corner} * 2), nullptr, color);
}

void Painter::Border(const Placement& wanted, Color color, float radius, float thickness) {
  Placement place = Snapped(wanted);
  float width = std::max(std::round(thickness), 1.0f);
  // At least as large as the border is wide, so that the strips along the edges end flush with the
  // corners.
  float corner = std::max(std::floor(std::min({radius + 0.5f, place.size.x / 2, place.size.y / 2})), width);
  if (IsTurned(place)) return AddTurned(place, radius, width, color);
  AddFrame(place, m_store->textures.Corners(int(corner), int(width)), corner, width, color);
}

void Painter::Shadow(const Placement& wanted, Color color, float radius, float reach) {
  int corner = Rounded(radius), fade = std::max(Rounded(reach), 1);
  // Radius 8 and reach 12 grow the place by 13 on each side, for the fade and a margin of 1, and
  // keep edges of 21 unstretched.
  AddNine(Snapped(wanted).Grown(float(fade + 1)), m_store->textures.Corners(corner, 0, fade), float(corner + fade + 1),
          color);
}

// A software renderer would scale all of a picture, however little of it shows.
void Painter::AddCropped(const Placement& place, const CachedTexture& texture, Color color) {
  // A size of 0 would be divided by below.
  if (place.size.x <= 0 || place.size.y <= 0) return;
  const Vector2 corner = place.Corner(), texels{float(texture.width), float(texture.height)};
  const Vector2 texel{place.size.x / texels.x, place.size.y / texels.y};
  // Whole texels are cut, rounded outwards so that nothing visible is lost: with texels 2 pixels
  // wide and the clip 15 pixels into the picture, 7 are skipped.
  const Vector2 from{std::max(std::floor((float(m_clip.left) - corner.x) / texel.x), 0.0f),
                     std::max(std::floor((float(m_clip.top) - corner.y) / texel.y), 0.0f)};
  const Vector2 to{std::min(std::ceil((float(m_clip.right) - corner.x) / texel.x), texels.x),
                   std::min(std::ceil((float(m_clip.bottom) - corner.y) / texel.y), texels.y)};
  // The place shrinks by the same texels, so the rest of the picture stays where it was and keeps
  // its scale.
  Add(Placement::At(corner + from * texel, (to - from) * texel), &texture, color, from, to - from);
}

void Painter::Picture(const Placement& wanted, const Sprite& sprite, Color color, const PictureLook& look) {
  // Snapping would make a moving picture jerk from pixel to pixel.
  Placement place = look.moves ? wanted : Snapped(wanted);
  if (IsClipped(place)) return;
  Vector2 texels = place.size;
  if (look.moves) {
    // The texture size follows the sprite's cell, not the shown size, which may change in each
    // frame. Up to two halvings bring it closer: 400 texels shown on 90 pixels become 200 and then
    // 100.
    texels = sprite.size() * Vector2{1 / float(look.cell.columns), 1 / float(look.cell.rows)};
    for (int halved = 0; halved < 2 && texels.x >= 2 * place.size.x; ++halved) texels = texels / 2;
  }
  const CachedTexture* texture =
      m_store->textures.Picture(sprite, look.cell, Rounded(texels.x), Rounded(texels.y), look.tone);
  if (look.moves && !IsTurned(place) && !place.mirrored) return AddCropped(place, *texture, color);
  if (look.start == Vector2()) return Add(place, texture, color);
  float overlap = IsTurned(place) ? 1 : 0;  // turned edges don't meet exactly
  auto across = Rolled(look.start.x, texture->width, place.size.x);
  // Up to four parts. Strips without texels are left out, since the overlap would give even an
  // empty one a size on the screen.
  for (const Strip& row : Rolled(look.start.y, texture->height, place.size.y))
    for (const Strip& column : across)
      if (row.texels > 0 && column.texels > 0)
        Add(place.Part({column.to, row.to}, {column.length, row.length}).Grown(overlap), texture, color,
            {column.from, row.from}, {column.texels, row.texels});
}

void Painter::Blur(const Placement& place) {
  // Bypasses Add, which would drop a quad without colour. Its position in the list matters: it
  // blurs what was drawn before it.
  m_store->quads.push_back({.blurs = true, .clip = m_clip.And(ClipArea::Of(place))});
}

void Painter::Text(const Placement& place, Vector2 corner, const TextBlock& block, const TextLine& line, Vector2 scale,
                   Color color, Color outline, float outline_width) {
  auto add = [&](const TextPiece& piece, int grown, Color shade) {
    const TextRun& run = block.runs[piece.run];
    // The letter size follows the vertical scale alone; the stretch below makes up for a different
    // horizontal one.
    float pixels = run.size * scale.y;
    if (pixels < kLeastLetters) return;
    const CachedTexture* letters = m_store->textures.Letters(piece, run, pixels, grown);
    if (!letters) return;
    // While a size changes the letters at hand are stretched to the size that they should have.
    Vector2 stretch = Vector2{scale.x / scale.y, 1} * (pixels / letters->pixels);
    Vector2 size{float(letters->width), float(letters->height)};
    // Puts the texture's baseline on that of the line and moves left by the margin that an outline
    // adds to the letters.
    Vector2 start =
        Vector2{piece.x, line.baseline - line.top} * scale - Vector2{float(grown), float(letters->baseline)} * stretch;
    Placement part = place.Part(corner + start, size * stretch);
    // Letters that aren't turned start on a whole pixel, which keeps them sharp.
    if (!IsTurned(part)) {
      Vector2 whole{std::round(part.Corner().x), std::round(part.Corner().y)};
      part.center = whole + part.size / 2;
    }
    // Letters with colours of their own take only the alpha.
    Add(part, letters, letters->colored ? Color{1, 1, 1, shade.a} : shade);
  };
  // Without a width, a fourteenth of the first run's size is used, so the block needs at least one
  // run. Size 28 gives 2, and at a scale of 1.5 that is 3 pixels.
  if (outline_width <= 0) outline_width = block.runs[0].size / 14;
  int width = outline.a > 0 ? std::clamp(Rounded(scale.y * outline_width), 1, 4) : 0;
  // All outlines come before all letters, or the outline of one piece would cover the letters
  // beside it.
  if (width)
    for (const TextPiece& piece : line.pieces) add(piece, width, outline);
  for (const TextPiece& piece : line.pieces) {
    Color shade = block.runs[piece.run].color.value_or(color);
    // A run may choose its colour but not its alpha, so the whole text fades together.
    shade.a = color.a;
    add(piece, 0, shade);
  }
}

void Painter::Letters(const Placement& place, const TextBlock& block, std::span<const TextVertex> triangles,
                      Vector2 scale) {
  // Neighbouring vertices of the same piece share a texture and go into one quad. `end` moves on
  // by at least one each time, so the loop ends even where a piece is skipped.
  for (size_t i = 0, end = 0; i < triangles.size(); i = end) {
    const TextPiece* piece = triangles[i].piece;
    while (end < triangles.size() && triangles[end].piece == piece) ++end;
    const TextRun& run = block.runs[piece->run];
    float pixels = run.size * scale.y;
    if (pixels < kLeastLetters) continue;
    const CachedTexture* letters = m_store->textures.Letters(*piece, run, pixels, 0);
    if (!letters) continue;
    Quad quad{.texture = letters->handle,
              .number = letters->number,
              .from = {},
              .to = {},
              .angle = 0,
              .mirrored = false,
              .color = 0,
              .clip = m_clip};
    for (const TextVertex& vertex : triangles.subspan(i, end - i)) {
      // The source is in units of the letter size and rises from the baseline, while texture rows
      // count downwards: with 20 pixels and the baseline at 16, a height of 0.5 is row 6.
      Vector2 texel{vertex.source.x * letters->pixels, float(letters->baseline) - vertex.source.y * letters->pixels};
      Vector2 source{std::clamp(texel.x / float(letters->width), 0.0f, 1.0f),
                     std::clamp(texel.y / float(letters->height), 0.0f, 1.0f)};
      // The vertices have y upwards, the screen downwards.
      Vector2 corner = vertex.position * Vector2{scale.x, -scale.y};
      const Color shade = letters->colored ? Color{1, 1, 1, vertex.color.a} : vertex.color;
      // A part without size is a point, so Part turns and mirrors each vertex here and the quad
      // itself keeps an angle of 0.
      quad.triangles.push_back({place.Part(corner, {}).center, source, Pack(shade)});
    }
    m_store->quads.push_back(std::move(quad));
  }
}

bool Painter::Finish(bool always) {
  Store& store = *m_store;
  // Compared before the swap, while `shown` still holds the last frame.
  bool draws = always || store.quads != store.shown;
  // Swapping keeps the memory of both lists for the next frames.
  std::swap(store.quads, store.shown);
  store.quads.clear();
  m_clip = {};
  if (draws) store.Draw();
  // After Draw, because the quads hold handles of cached textures; it runs for frames that aren't
  // drawn too.
  store.textures.EndFrame();
  return draws;
}

void Painter::Store::Draw() {
  SDL_RenderSetClipRect(renderer, nullptr);
  ClipArea clip;
  for (const Quad& quad : shown) {
    // The clip is set only where it changes from one quad to the next.
    if (quad.clip != clip) {
      clip = quad.clip;
      SDL_Rect area = RectOf(clip);
      SDL_RenderSetClipRect(renderer, &area);
    }
    if (quad.blurs) {
      BlurDrawn(renderer, RectOf(clip));
      continue;
    }
    if (!quad.triangles.empty()) {
      std::vector<SDL_Vertex> corners;
      for (const Quad::Corner& corner : quad.triangles)
        corners.push_back({{corner.place.x, corner.place.y},
                           {uint8_t(corner.color >> 16), uint8_t(corner.color >> 8), uint8_t(corner.color),
                            uint8_t(corner.color >> 24)},
                           {corner.source.x, corner.source.y}});
      // The vertices carry the colours, so a tint left on the shared texture by an earlier quad is
      // taken off.
      SDL_SetTextureColorMod(quad.texture, 255, 255, 255);
      SDL_SetTextureAlphaMod(quad.texture, 255);
      SDL_RenderGeometry(renderer, quad.texture, corners.data(), int(corners.size()), nullptr, 0);
      continue;
    }
    SDL_FRect to{quad.to[0], quad.to[1], quad.to[2], quad.to[3]};
    if (!quad.texture) {
      SDL_SetRenderDrawColor(renderer, uint8_t(quad.color >> 16), uint8_t(quad.color >> 8), uint8_t(quad.color),
                             uint8_t(quad.color >> 24));
      // An opaque colour replaces what is below it and needs no blending.
      SDL_SetRenderDrawBlendMode(renderer, quad.color >> 24 == 255 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
      SDL_RenderFillRectF(renderer, &to);
      continue;
    }
    SDL_SetTextureColorMod(quad.texture, uint8_t(quad.color >> 16), uint8_t(quad.color >> 8), uint8_t(quad.color));
    SDL_SetTextureAlphaMod(quad.texture, uint8_t(quad.color >> 24));
    SDL_Rect from{quad.from[0], quad.from[1], quad.from[2], quad.from[3]};
    // The plain copy serves the usual case. The other one turns around the centre of `to`, as Part
    // does for its offsets.
    if (quad.angle == 0 && !quad.mirrored)
      SDL_RenderCopyF(renderer, quad.texture, &from, &to);
    else
      SDL_RenderCopyExF(renderer, quad.texture, &from, &to, quad.angle, nullptr,
                        quad.mirrored ? SDL_FLIP_HORIZONTAL : SDL_FLIP_NONE);
  }
  // Leaves no clip behind for whoever uses the renderer next.
  SDL_RenderSetClipRect(renderer, nullptr);
}
