/*
 * Checks how text with tags is split into runs of one look, how dark colours are lightened, and
 * how literal words pass through unharmed. Describe() turns the runs into a short string, so that
 * text, size, weight and colour are compared in one go.
 */
#include "engine/rich_text.h"

#include <gtest/gtest.h>

#include "engine/format.h"
#include "engine/graphic.h"
#include "engine/style.h"

namespace {

// Reads with a base size of 20 and a factor of 2 that applies to sizes in tags only: plain text
// stays at 20, while <size=56> gives 112.
std::string Describe(std::string_view text) {
  std::string described;
  for (const TextRun& run : ReadRichText(text, {.size = 20}, 2)) {
    described += "[" + std::to_string(int(run.size)) + (run.bold ? "b" : "");
    if (run.color) described += run.color == Style::ReadColor("red") ? " red" : " other";
    described += " " + run.text + "]";
  }
  return described;
}

TEST(RichTextTest, TagsChangeTheLookOfWhatTheyEnclose) {
  // Neighbours of the same look become one run. In the case with 9999 and 1e9 both sizes end at
  // 400, so the letter and the wide space of the quad share a run; in the one with <size=10>, 10 *
  // 2 equals the base size, so b and c join.
  const std::pair<const char*, const char*> cases[] = {
      {"", "[20 ]"},
      {"a <color=red>b <size=56>c</size></color> d", "[20 a ][20 red b ][112 red c][20  d]"},
      {"<color=\"#FF8929FF\">x<b>y</b>", "[20 other x][20b other y]"},
      {"5 < 6, <u>, <size=big>", "[20 5 < 6, <u>, <size=big>]"},
      {"<size=9999>a</size><quad size=1e9 width=1><color='red'>b", "[400 a\u2003][20 red b]"},
      {"a</color>b", "[20 ab]"},
      {"<color=red><size=10>a</color>b</size>c", "[20 red a][20 bc]"},
      {"a<quad width=0 color1=#1 index=2>b", "[20 ab]"},
      {"a<quad name=gold size=30 width=1 x=0 y=-2 />b", "[20 a][60 \u2003][20 b]"},
  };
  for (auto& [text, expected] : cases) EXPECT_EQ(Describe(text), expected) << text;
  EXPECT_EQ(WithoutTags("a <color=red>b</color>"), "a b");
}

TEST(RichTextTest, DarkWordsAreLightenedAmongLightOnes) {
  Text text;
  text.m_text = "<color=#ff0000>3</color>/10";
  for (auto [color, outline, is_lightened] : {std::tuple{"white", "none", true},
                                              {"white", "black", true},
                                              {"white", "white", false},
                                              {"black", "none", false}}) {
    text.m_color = Style::ReadColor(color);
    text.m_outline = Style::ReadColor(outline);
    // Pure red has no green at all, so green above 0.2 can only come from lightening. Run 0 is the
    // coloured "3".
    EXPECT_EQ(text.Runs()[0].color->g > 0.2f, is_lightened) << color << " with the outline " << outline;
  }
}

TEST(RichTextTest, LiteralWordsAreShownAsTheyAre) {
  for (std::string words : {"Ann", "<color=red>Ann</color>", "</color><size=90>", "<<b>>", "{0} {{ \\n", "\xff<\xe4"}) {
    // The second Format() would replace a "{0}" inside the words if they weren't protected through
    // both passes.
    std::string line = Format(Format("<color=red>{0}</color>!", Literal(words)), "filled twice");
    EXPECT_EQ(Describe(line), "[20 red " + words + "][20 !]");
    // Marking words twice must not leave marks behind.
    EXPECT_EQ(WithoutTags(Literal(Literal(words))), words);
    Text plain;
    // Even with tags switched off, the marks of Literal() must not be shown.
    plain.m_rich = false;
    plain.m_text = Literal(words);
    EXPECT_EQ(plain.Runs()[0].text, words);
  }
}

}  // namespace
