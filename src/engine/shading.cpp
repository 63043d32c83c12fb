/*
 * Draws sprites with the effects that a material names by its shader: grey pictures, animations
 * from a grid of cells, and blinking between neighbouring cells. CellOf picks the cell from the
 * clock or a material value; ShownSize and DrawShaded both use it, so size and picture agree.
 */
#include "engine/shading.h"

#include "engine/material.h"
#include "engine/sprite.h"
#include "engine/world.h"

namespace {

constexpr float kMostCells = 4096;

bool HasShader(const Material* material, std::string_view shader) { return material && material->m_shader == shader; }

int Count(const Material& material, std::string_view name) {
  // At least 1, because the counts are used as divisors.
  return int(std::clamp(material.Get<float>(name), 1.0f, kMostCells));
}

// The whole part of a place, counted round and round; also backwards.
int Around(double place, int count) { return int(place - std::floor(place / count) * count) % count; }

PictureCell CellOf(const Material* material) {
  if (HasShader(material, "SpriteAnimation")) {
    int columns = Count(*material, "_Col"), rows = Count(*material, "_Row");
    int frames = std::min(Count(*material, "_FrameCount"), columns * rows);
    // `_Speed` counts whole rounds a second: with 0.5, 8 frames and a time of 3 seconds, the place
    // is 12, which is cell 4 of the second round.
    return {Around(World::Current().clock.time * material->Get<float>("_Speed") * frames, frames), columns, rows};
  }
  if (HasShader(material, "Blink")) {
    int frames = Count(*material, "_TexFrameCount");
    return {Around(material->Get<float>("_CurTex"), frames), frames, 1};
  }
  return {};
}

}  // namespace

bool IsGrey(const Material* material) { return HasShader(material, "Gray"); }

Color Greyed(Color color) {
  // The weights add up to 1, so white stays white.
  float light = 0.3f * color.r + 0.6f * color.g + 0.1f * color.b;
  return {light, light, light, color.a};
}

Vector2 ShownSize(const Sprite& sprite, const Material* material) {
  PictureCell cell = CellOf(material);
  return {sprite.size().x / float(cell.columns), sprite.size().y / float(cell.rows)};
}

void DrawShaded(Painter& painter, const Placement& place, const Sprite& sprite, Color color, const Material* material) {
  if (!material) return painter.Picture(place, sprite, color);
  PictureLook look{.tone = IsGrey(material) ? PictureTone::Grey : PictureTone::Colored,
                   .cell = CellOf(material),
                   .start = {material->Get<float>("_UOffset"), -material->Get<float>("_VOffset")}};
  painter.Picture(place, sprite, IsGrey(material) ? Greyed(color) : color, look);
  if (!HasShader(material, "Blink")) return;
  // Blink lays the next cell over the first with its own alpha; after the last cell comes cell 0
  // again.
  look.cell.index = (look.cell.index + 1) % look.cell.columns;
  color.a *= std::clamp(material->Get<float>("_Alpha1"), 0.0f, 1.0f);
  painter.Picture(place, sprite, color, look);
}
