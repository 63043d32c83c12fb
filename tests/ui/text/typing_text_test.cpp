/*
 * Steps a small world by hand and compares the text on screen, frame by frame, with what typing
 * should have brought out so far. The fixture supplies one object with a Text; a test adds
 * RollingText or StringShow to it, starts it and lets Frames collect the shown strings until the
 * component says that it has ended. The last test needs no time: it checks the colour tags that
 * the rich text tools put into a string.
 */
#include "ui/text/typing_text.h"

#include <gtest/gtest.h>

#include "engine/world.h"
#include "ui/text/rich_text_tools.h"

namespace {

struct TypingTextTest : testing::Test {
  // What is shown after each frame of an eighth of a second, until `ended`.
  std::string Frames(const std::function<bool()>& ended) {
    std::string frames;
    // The end is asked for before each step, so a text that is complete at once gives an empty
    // string. The limit of 20 frames, 2.5 seconds, stops a text that never ends.
    for (int i = 0; i < 20 && !ended(); ++i) {
      world.Step(0.125f);
      frames += text->text() + "|";
    }
    return frames;
  }
  RollingText& Rolling() {
    world.Hold(*object);
    auto& rolling = *object->Add<RollingText>();
    // Set between Hold and Release, so that the object is let go only when its component knows
    // where to write.
    rolling.m_Text = text;
    world.Release(*object);
    return rolling;
  }
  World world;
  Object* object = Object::Make("text");
  Text* text = object->Add<Text>();
};

TEST_F(TypingTextTest, RollsAtItsSpeedAndMindsItsTags) {
  struct Case {
    const char* content;
    float speed;
    const char* frames;
  };
  RollingText& rolling = Rolling();
  EXPECT_TRUE(rolling.IsFull());
  // At speed 16 a frame brings 16 * 0.125 = 2 characters, counted as characters and not as bytes;
  // at speed 4 one character takes two frames. Tags cost no time and appear with the character
  // before them, but "<3>" is no tag and is typed out. Speed 0 shows the rest at once, whatever
  // waits follow.
  for (auto [content, speed, frames] : {
           Case{"ab", 4, "|a|a|ab|"},
           {"aä灯😀b", 16, "aä|aä灯😀|aä灯😀b|"},
           {"a[Wait:0.25]bc", 16, "a|a|a|abc|"},
           {"[Speed:16]abcd", 8, "|ab|abcd|"},
           {"a<color=red>bc</color>d", 8, "a<color=red>|a<color=red>b|a<color=red>bc</color>|a<color=red>bc</color>d|"},
           {"<b>a[Wait:0]b</b>", 16, "<b>a|<b>ab</b>|"},
           {"a<3>", 16, "a<|a<3>|"},
           {"][x][Wait:1", 32, "][x]|][x][Wai|][x][Wait:1|"},
           {"a[Wait:soon]b[Speed:inf]cde", 16, "a|ab|abcd|abcde|"},
           {"a[Speed:0]b[Wait:9]c", 16, "abc|"},
           {"a[Wait:9]b", 0, ""},
           {"ab", 1e30f, "ab|"},
       }) {
    rolling.SetText(content, 0, speed);
    EXPECT_EQ(Frames([&] { return rolling.IsFull(); }), frames) << content;
    EXPECT_EQ(text->text(), RollingText::RemoveTimeAndSpeedControl(content)) << content;
  }
}

TEST_F(TypingTextTest, ALineCanBeCompletedWhileItWaitsAndTheNextStartsAfresh) {
  text->SetSize(38);
  RollingText& rolling = Rolling();
  rolling.SetText("Hello[Wait:60] world", 50, 100);
  world.Run(1);
  EXPECT_EQ(text->text(), "Hello");
  EXPECT_EQ(text->size(), 50);
  rolling.ShowFull();
  EXPECT_EQ(text->text(), "Hello world");
  // A size of -1 brings back the 38 that the text had before the line of size 50.
  rolling.SetText("ab", -1, 8);
  EXPECT_EQ(text->size(), 38);
  EXPECT_EQ(Frames([&] { return rolling.IsFull(); }), "a|ab|");
}

TEST_F(TypingTextTest, AShownTextTypesItselfAndThenShowsWhatFollows) {
  Object* next = Object::Make("next");
  next->SetActive(false);
  object->SetActive(false);
  text->SetText("ä<b>b</b>");
  auto& show = *object->Add<StringShow>();
  show.m_fDiffTime = 0.25f;
  show.m_NextShowObjList = {next};
  object->SetActive(true);
  int ends = 0;
  // Adds 1 only if the next object is already active when the event comes, so the order of the two
  // is checked as well.
  show.AddShowFinishEvent([&] { ends += next->IsActive(); });
  auto again = [&] {
    for (Object* part : {object, next}) part->SetActive(false);
    object->SetActive(true);
    return Frames([&] { return !show.m_bStart; });
  };
  EXPECT_EQ(Frames([&] { return ends > 0; }), "ä<b>|ä<b>b</b>|ä<b>b</b>|ä<b>b</b>|");
  text->SetText("");
  EXPECT_EQ(again(), "|");
  EXPECT_TRUE(next->IsActive());
  EXPECT_EQ(ends, 1);

  show.m_fDiffTime = 0;
  text->SetText("whole");
  EXPECT_EQ(again(), "");
  EXPECT_EQ(text->text(), "whole");
  EXPECT_FALSE(next->IsActive());
}

TEST_F(TypingTextTest, ColoursGoAroundAPlaceOrAWholeText) {
  // A percent sign right behind the place is coloured with the value, while the exclamation mark
  // stays outside.
  for (auto [pattern, filled] : {std::pair{"Attack +{0}%", "Attack +<color=#FCE86BFF>5%</color>"},
                                 {"等级 {0}!", "等级 <color=#FCE86BFF>5</color>!"},
                                 {"9% or {0}", "9%</color> or <color=#FCE86BFF>5"},
                                 {"plain", "plain"}})
    EXPECT_EQ(RichTextTools::ChangeStrFormatColor(pattern, "FCE86BFF", 5), filled);
  text->m_rich = false;
  text->SetText("{0}");
  RichTextStatic::TextConvertToRed(text);
  EXPECT_EQ(text->text(), "<color=red>{0}</color>");
  EXPECT_TRUE(text->m_rich);
}

}  // namespace
