// Text shaping. Layout and drawing use the same call, so a text is drawn exactly as it was measured.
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
  std::optional<Color> color{};  // empty: the colour of the whole text
  bool italic = false;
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

  // The position of a caret before the byte `offset`: its x and the top of its line.
  Vector2 CaretAt(size_t offset) const;
  // The byte offset of the character boundary nearest to a point.
  size_t OffsetAt(Vector2 point) const;
};

class Fonts {
 public:
  // Breaks lines at line feeds and, given a width, between words. Results are cached, so repeating a call is cheap.
  static Ref<TextBlock> Arrange(std::span<const TextRun> runs, float width = 0);
  static Ref<TextBlock> Arrange(std::string_view text, float size, bool bold = false, float width = 0);

  // Renders white letters on a transparent ground, `pixels` to the em; `baseline` receives the baseline's row. Null for
  // a text without visible letters. The caller frees the surface.
  static SDL_Surface* Paint(const TextPiece& piece, const TextRun& run, float pixels, int& baseline);
  // Emoji have colours of their own, and Paint gives them at one size whatever is asked: so many pixels to the em.
  static bool IsEmoji(const TextPiece& piece);
  static constexpr float kEmojiSize = 109;
};
