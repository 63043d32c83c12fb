// Letters. Layout and drawing arrange texts by the same call, so that what was measured is what stands on the screen.
// Lengths are in the unit in which the runs give their size; x and y count from the upper left corner, y downwards.
#pragma once

#include <optional>
#include <span>
#include <string>

#include "engine/list.h"
#include "engine/math.h"
#include "engine/ref.h"

struct SDL_Surface;

// A stretch of text in one look.
struct TextRun {
  std::string text;
  float size = 32;  // of the em square; a line takes 1.3 times as much
  bool bold = false;
  std::optional<Color> color{};  // nothing: the colour of the whole text
  bool operator==(const TextRun&) const = default;
};

// What is drawn in one go: part of a run, on one line, from one font.
struct TextPiece {
  std::string text;
  size_t run = 0;
  size_t start = 0;  // byte within the text of all runs
  int font = 0;
  float x = 0, width = 0;
};

struct TextLine {
  List<TextPiece> pieces;
  size_t start = 0, end = 0;  // bytes within the text of all runs, without the blanks or the line end that follow
  float width = 0, top = 0, height = 0, baseline = 0;
};

class TextBlock : public Record {
 public:
  Vector2 size;
  List<TextRun> runs;
  List<TextLine> lines;  // at least one

  // Where a caret before the byte `offset` stands: its x and the top of its line.
  Vector2 CaretAt(size_t offset) const;
  // The place between two characters nearest to a point.
  size_t OffsetAt(Vector2 point) const;
};

class Fonts {
 public:
  // Lines break at their ends and, with a width, between words where they would grow wider. Remembers its last answers:
  // asking again for the same costs next to nothing.
  static Ref<TextBlock> Arrange(std::span<const TextRun> runs, float width = 0);
  static Ref<TextBlock> Arrange(std::string_view text, float size, bool bold = false, float width = 0);

  // White letters on nothing, `pixels` to the em, with the baseline so many rows below the picture's top. Nothing for a
  // text without visible letters. The caller frees it.
  static SDL_Surface* Paint(const TextPiece& piece, bool bold, float pixels, int& baseline);
};
