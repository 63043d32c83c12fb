/*
 * Checks how text is broken into lines, measured and drawn in pieces, and how carets map to byte
 * offsets. Each test lets Fonts::Arrange make a block, then compares the text of its lines, which
 * Lines joins from their pieces, or compares sizes that two layouts must agree on.
 */
#include "engine/fonts.h"

#include <gtest/gtest.h>

namespace {

std::vector<std::string> Lines(const TextBlock& block) {
  std::vector<std::string> lines;
  for (const TextLine& line : block.lines) {
    std::string text;
    for (const TextPiece& piece : line.pieces) text += piece.text;
    lines.push_back(text);
  }
  return lines;
}

using Texts = std::vector<std::string>;

TEST(Fonts, LinesBreakWhereAReaderExpectsIt) {
  // The limit is given in ems of size 10, so 3 ems are 30 units. 0 ems sets no limit: the first
  // case stays on one line.
  auto wrap = [](std::string_view text, float ems) { return Lines(*Fonts::Arrange(text, 10, false, ems * 10)); };
  EXPECT_EQ(wrap("one two", 0), (Texts{"one two"}));
  EXPECT_EQ(wrap("one two", 3), (Texts{"one ", "two"}));
  EXPECT_EQ(wrap("one\n\ntwo\n", 0), (Texts{"one", "", "two", ""}));
  EXPECT_EQ(wrap("", 5), (Texts{""}));
  // Between ideographs, but punctuation stays with what it belongs to.
  EXPECT_EQ(wrap("英雄卡牌战斗", 4), (Texts{"英雄卡牌", "战斗"}));
  // Four characters would fit, but then the comma would begin the second line, so 牌 goes down with
  // it.
  EXPECT_EQ(wrap("英雄卡牌，战斗", 4), (Texts{"英雄卡", "牌，战斗"}));
  EXPECT_EQ(wrap("영웅 카드", 3.5f), (Texts{"영웅 ", "카드"}));
  // A word wider than the line is cut, and what follows goes on behind it.
  EXPECT_EQ(wrap("一二 MMMMMM 一", 2.8f).size(), 4u);
}

TEST(Fonts, AnEndlessWordStaysOnItsLineInPiecesThatAreDrawnSharply) {
  const std::string word(2000, 'W');
  const auto block = Fonts::Arrange(word, 30);
  EXPECT_EQ(Lines(*block), Texts{word});
  for (const TextPiece& piece : block->lines[0].pieces) EXPECT_LT(piece.width, 7680);
  // All 2000 letters are alike, so the caret after 1000 of them stands at half the width.
  EXPECT_FLOAT_EQ(block->CaretAt(1000).x * 2, block->size.x);
}

TEST(Fonts, WhatWasMeasuredFits) {
  for (const char* text : {"Sign in", "Level 12 → 13", "服务器 3 (좋은)", "AVATAR Tokyo, jj"}) {
    Vector2 size = Fonts::Arrange(text, 27.5f)->size;
    EXPECT_GT(size.x, 27.5f) << text;
    // The measured width comes back as the limit; rounding must not make the text wrap at its own
    // width.
    EXPECT_EQ(Fonts::Arrange(text, 27.5f, false, size.x)->lines.size(), 1u) << text;
    EXPECT_FLOAT_EQ(Fonts::Arrange(text, 55)->size.x, size.x * 2) << text;
  }
}

TEST(Fonts, RunsShareLinesAndWords) {
  std::vector<TextRun> runs = {{.text = "big", .size = 40}, {.text = "ger word", .size = 20, .bold = true}};
  auto block = Fonts::Arrange(runs, 140);
  EXPECT_EQ(Lines(*block), (Texts{"bigger ", "word"}));
  // The word crosses from one run into the next: no break is allowed between "big" and "ger",
  // though they are separate pieces.
  EXPECT_EQ(block->lines[0].pieces.size(), 2u);
  EXPECT_FLOAT_EQ(block->lines[0].height, 52);
  EXPECT_FLOAT_EQ(block->lines[1].height, 26);
  EXPECT_EQ(Fonts::Arrange(runs, 140), block);  // remembered
}

TEST(Fonts, EmojiStandInTextsAsWholePictures) {
  EXPECT_EQ(Fonts::Arrange("a 🥺!", 20)->lines[0].pieces.size(), 3u);
  const float one = Fonts::Arrange("🥺", 20)->size.x;
  EXPECT_GT(one, 20);
  EXPECT_LT(one, 30);
  // Each of these is several code points that must join into one picture as wide as a plain one.
  for (const char* text : {"👍🏻", "👩‍👩‍👧", "🤷‍♂️", "🇩🇪", "❤️", "1️⃣"})
    EXPECT_FLOAT_EQ(Fonts::Arrange(text, 20)->size.x, one) << text;
  EXPECT_EQ(Lines(*Fonts::Arrange("🥺👍🏻👩‍👩‍👧", 20, false, one * 2)),
            (Texts{"🥺👍🏻", "👩‍👩‍👧"}));
}

TEST(Fonts, CaretsStandBetweenCharacters) {
  auto block = Fonts::Arrange("héllo\n중국", 20);
  EXPECT_EQ(block->CaretAt(0), Vector2());
  EXPECT_FLOAT_EQ(block->CaretAt(6).x, block->lines[0].width);
  EXPECT_FLOAT_EQ(block->CaretAt(7).y, block->lines[1].top);
  // Offsets count UTF-8 bytes: é takes two and each ideograph three, so the second line begins at
  // 7 and the text ends at 13. The small shift moves the point just inside the line.
  for (size_t offset : {0, 1, 3, 6, 7, 10, 13})
    EXPECT_EQ(block->OffsetAt(block->CaretAt(offset) + Vector2{0.1f, 5}), offset);
}

}  // namespace
