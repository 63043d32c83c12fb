/*
 * Turns laid-out text into triangles, two for each piece of a line. LineCorner places a line by
 * the text's alignment, and MeshOf flips its downward y into the mesh's upward one. Positions are
 * in units of the text, while sources are in ems, so each vertex keeps its place within the
 * letters when its position is changed.
 */
#include "engine/text_mesh.h"

#include "engine/graphic.h"

namespace {

constexpr float kAscent = 0.92f, kDescent = 0.235f;  // of the em: what letters take above and below the baseline

}  // namespace

TextVertex Between(const TextVertex& a, const TextVertex& b, float t) {
  return {Lerp(a.position, b.position, t), Lerp(a.color, b.color, t), Lerp(a.source, b.source, t), a.piece};
}

Vector2 LineCorner(const Text& text, Vector2 size, const TextBlock& block, const TextLine& line) {
  constexpr float kShares[] = {0, 0.5f, 1};  // left, center, right and top, middle, bottom
  return {(size.x - line.width) * kShares[int(text.m_align)],
          (size.y - block.size.y) * kShares[int(text.m_verticalAlign)] + line.top};
}

TextMesh MeshOf(const Text& text, Vector2 size, const TextBlock& block) {
  TextMesh mesh;
  for (const TextLine& line : block.lines) {
    Vector2 corner = LineCorner(text, size, block, line);
    for (const TextPiece& piece : line.pieces) {
      const TextRun& run = block.runs[piece.run];
      Vector2 pen{corner.x + piece.x, -(corner.y + line.baseline - line.top)};
      Color color = run.color.value_or(text.m_color);
      // A run may bring its own colour, but the alpha is the text's, so fading the text fades
      // coloured runs too.
      color.a = text.m_color.a;
      auto vertex = [&](float x, float y) { return TextVertex{pen + Vector2{x, y} * run.size, color, {x, y}, &piece}; };
      // In ems, as vertex() multiplies by the run's size again: 30 units at size 20 are 1.5.
      float width = piece.width / run.size;
      TextVertex upper_left = vertex(0, kAscent), lower_right = vertex(width, -kDescent);
      for (const TextVertex& corner :
           {upper_left, vertex(width, kAscent), lower_right, lower_right, vertex(0, -kDescent), upper_left})
        mesh.push_back(corner);
    }
  }
  return mesh;
}

MEMBERS(TextMeshEffect, Component)
