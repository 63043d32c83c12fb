/*
 * Recolours the vertices of a finished text mesh, in which six vertices in a row form the two
 * triangles of a letter. Colours blend only between vertices, so a gradient of more than two
 * colours first needs new vertices: Gradient3Text and Gradient4Text cut each letter into bands
 * through ReplaceLetters. Gradient3Text then paints by the letter's own corners, while the other
 * two paint by height within the whole mesh.
 */
#include "ui/text/gradient_text.h"

namespace {

constexpr float kMiddle = 0.5f, kLower = 0.35f;  // of the height, from the bottom

// The position of `value` between `from` and `to`, from 0 to 1; 0 when `to` isn't above `from`.
float Share(float value, float from, float to) {
  // The check also prevents a division by 0 for a mesh without height. 15 between 10 and 30 gives
  // 0.25.
  return to > from ? std::clamp((value - from) / (to - from), 0.0f, 1.0f) : 0;
}

// Needs at least one vertex, since the minimum and maximum of an empty range are undefined.
std::pair<float, float> Heights(const TextMesh& mesh) {
  auto [lowest, highest] = std::ranges::minmax(mesh, {}, [](const TextVertex& vertex) { return vertex.position.y; });
  return {lowest.position.y, highest.position.y};
}

struct Letters {
  TextVertex upper_left, upper_right, lower_right, lower_left;
};

// Puts new triangles in the place of each two that make up a rectangle.
template <class Replace>
void ReplaceLetters(TextMesh& mesh, Replace&& replace) {
  // Collected apart, because each six vertices that are read become 12 or 18.
  TextMesh changed;
  // The corners run clockwise from the upper left at 0, 1, 2 and 4; 3 and 5 repeat 2 and 0.
  // Vertices after the last full six are dropped.
  for (size_t i = 0; i + 5 < mesh.size(); i += 6)
    for (const TextVertex& vertex : replace(Letters{mesh[i], mesh[i + 1], mesh[i + 2], mesh[i + 4]}))
      changed.push_back(vertex);
  mesh = std::move(changed);
}

}  // namespace

void GradientText::ModifyMesh(TextMesh& mesh) const {
  if (mesh.empty()) return;
  auto [lowest, highest] = Heights(mesh);
  for (TextVertex& vertex : mesh) vertex.color = Lerp(bottomColor, topColor, Share(vertex.position.y, lowest, highest));
}

Color Gradient3Text::Multiply(Color a, Color b) {
  auto part = [](float x, float y) {
    auto steps = [](float value) { return int(std::lround(std::clamp(value, 0.0f, 1.0f) * 255)); };
    // Half by half: 0.5 becomes 128 steps, 128 * 128 / 256 is 64, and the result is about 0.251.
    // Even 1 by 1 gives only 254 steps, so multiplying by white darkens slightly.
    return float(steps(x) * steps(y) / 256) / 255;
  };
  return {part(a.r, b.r), part(a.g, b.g), part(a.b, b.b), part(a.a, b.a)};
}

void Gradient3Text::ModifyMesh(TextMesh& mesh) const {
  auto paint = [&](TextVertex vertex, Color color) {
    // Without MultiplyTextColor the text's own colour is lost, its opacity included.
    vertex.color = MultiplyTextColor ? Multiply(vertex.color, color) : color;
    return vertex;
  };
  ReplaceLetters(mesh, [&](const Letters& old) {
    TextVertex left = paint(Between(old.upper_left, old.lower_left, 0.5f), colorCenter);
    TextVertex right = paint(Between(old.upper_right, old.lower_right, 0.5f), colorCenter);
    TextVertex upper_left = paint(old.upper_left, colorTop), upper_right = paint(old.upper_right, colorTop);
    TextVertex lower_left = paint(old.lower_left, colorBottom), lower_right = paint(old.lower_right, colorBottom);
    // The upper and then the lower rectangle, each in the corner order that ReplaceLetters reads,
    // so that a further effect can cut the result again.
    return std::array{upper_left, upper_right, right,       right,       left,       upper_left,
                      left,       right,       lower_right, lower_right, lower_left, left};
  });
}

void Gradient4Text::ModifyMesh(TextMesh& mesh) const {
  if (mesh.empty()) return;
  ReplaceLetters(mesh, [](const Letters& old) {
    TextVertex left = Between(old.lower_left, old.upper_left, kMiddle);
    TextVertex right = Between(old.lower_right, old.upper_right, kMiddle);
    TextVertex low_left = Between(old.lower_left, old.upper_left, kLower);
    TextVertex low_right = Between(old.lower_right, old.upper_right, kLower);
    // Three rectangles from top to bottom, 18 vertices for a letter, again in the order that
    // ReplaceLetters reads.
    return std::array{old.upper_left, old.upper_right, right,           right,           left,           old.upper_left,
                      left,           right,           low_right,       low_right,       low_left,       left,
                      low_left,       low_right,       old.lower_right, old.lower_right, old.lower_left, low_left};
  });
  auto [lowest, highest] = Heights(mesh);
  // For a mesh from 0 to 100 these are 50 and 35. The letters above were cut at the same shares of
  // their own heights.
  float middle = Lerp(lowest, highest, kMiddle), low = Lerp(lowest, highest, kLower);
  for (TextVertex& vertex : mesh) {
    float y = vertex.position.y;
    // In that mesh a vertex at 75 gets an even mix of topDownColor and topColor. The change
    // between the two middle colours is confined to the band from 35 to 50.
    vertex.color = y > middle ? Lerp(topDownColor, topColor, Share(y, middle, highest))
                   : y > low  ? Lerp(bottomUpColor, topDownColor, Share(y, low, middle))
                              : Lerp(bottomColor, bottomUpColor, Share(y, lowest, low));
  }
}

MEMBERS(GradientText, TextMeshEffect, topColor, bottomColor)
MEMBERS(Gradient3Text, TextMeshEffect, colorTop, colorCenter, colorBottom, MultiplyTextColor, Multiply)
MEMBERS(Gradient4Text, TextMeshEffect, topColor, topDownColor, bottomUpColor, bottomColor)
