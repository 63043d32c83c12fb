// The letters of a text as triangles. Components on the text's object may change them before they are drawn.
#pragma once

#include "engine/component.h"
#include "engine/fonts.h"

class Text;

struct TextVertex {
  Vector2 position;  // in units of the text, from the upper left corner of its rectangle, y upwards
  Color color;
  Vector2 source;  // the place within the letters that it shows: ems from the pen's start on the baseline, y upwards
  const TextPiece* piece = nullptr;
};
TextVertex Between(const TextVertex& a, const TextVertex& b, float t);

// Three vertices a triangle. Each piece of a line begins as two: upper left, upper right, lower right; lower right,
// lower left, upper left.
using TextMesh = List<TextVertex>;

class TextMeshEffect : public Component {
 public:
  virtual void ModifyMesh(TextMesh& mesh) const = 0;
};

// Where a line begins within a text's rectangle of that size: units from the upper left corner, y downwards.
Vector2 LineCorner(const Text& text, Vector2 size, const TextBlock& block, const TextLine& line);
TextMesh MeshOf(const Text& text, Vector2 size, const TextBlock& block);
