/*
 * Tests layout by building small trees from markup and reading back where each object ended up.
 * Show parses the elements into a square of 1000 by 1000 and steps the world once, and Of turns an
 * object's place into whole numbers counted from the square's upper left corner. Most tests
 * compare those with sums worked out by hand, while the random one compares partial layout with
 * full layout. Screen size is shared state, so the fixture sets it before each test.
 */
#include "engine/layout.h"

#include <gtest/gtest.h>

#include <random>

#include "engine/canvas.h"
#include "engine/screen.h"
#include "engine/template.h"

namespace {

struct LayoutTest : testing::Test {
  LayoutTest() { Screen::SetSize(1920, 1080); }

  // Lays the elements out on a canvas of 1000 by 1000.
  void Show(const std::string& elements) {
    screen = Template::Parse("<object width='1000' height='1000'>" + elements + "</object>", "Test.xml")->Make();
    world.Step(0.1f);
  }
  // "left top width height", from the upper left corner of the whole.
  std::string Of(const char* name) {
    Object* object = screen->FindBelow(name);
    // Points are relative to the pivot and y goes up. With size 100 by 50 and the pivot in the
    // middle, the upper left corner is (-50, 25).
    Vector2 size = object->Size(), corner = object->ToWorld(Vector2{0, 1} * size - object->rect().pivot * size).xy();
    std::string text;
    // The square is centred on the origin, so its corner is at (-500, 500). A corner at x 390 and
    // y 480 reads as "890 20".
    for (float number : {corner.x + 500, 500 - corner.y, size.x, size.y})
      text += (text.empty() ? "" : " ") + std::to_string(int(std::lround(number)));
    return text;
  }

  World world;
  Object* screen = nullptr;
};

TEST_F(LayoutTest, AnObjectStandsWhereItSays) {
  Show(R"(<object name="corner" at="top-right" width="100" height="50" margin="10 20"/>
          <object name="band" at="bottom" height="80" margin="30 0" y="5"/>
          <object name="half" anchors="0 0 0.5 1"/>
          <column name="fitting" at="left" padding="10"><object width="60" height="70"/></column>)");
  EXPECT_EQ(Of("corner"), "890 20 100 50");
  // The margin takes 30 from both sides, which leaves 940, and y lifts the band by 5: 1000 - 80 -
  // 5 = 915.
  EXPECT_EQ(Of("band"), "30 915 940 80");
  EXPECT_EQ(Of("half"), "0 0 500 1000");
  EXPECT_EQ(Of("fitting"), "0 455 80 90");
}

TEST_F(LayoutTest, RowsDivideTheirWidth) {
  Show(R"(<row at="top" width="600" spacing="10" align="right" verticalAlign="bottom">
            <object name="a" width="100" height="40"/><object name="b" width="50" height="100"/></row>
          <row at="top" width="600" spacing="0"><object name="c" width="100" height="40"/>
            <object name="d" height="40"/><object name="e" height="40" share="3" minWidth="10"/></row>
          <row at="top" width="600" spacing="0"><object name="f" height="10" minWidth="400"/>
            <object name="g" height="10"/></row>
          <row at="top" width="600" spacing="0"><object name="h" height="10" maxWidth="50"/>
            <object name="i" height="10"/></row>)");
  // The row spans 200 to 800. Its children need 100 + 10 + 50 = 160, so aligned right they begin
  // at 640, and a drops by 60 to reach the bottom of the taller b.
  EXPECT_EQ(Of("a"), "640 60 100 40");
  EXPECT_EQ(Of("b"), "750 0 50 100");
  // The 500 left beside c are divided 1 to 3, giving 125 and 375; the minimum of e is already met
  // and adds nothing.
  EXPECT_EQ(Of("d"), "300 0 125 40");
  EXPECT_EQ(Of("e"), "425 0 375 40");
  // Equal shares would be 300, below the minimum of f, so f takes 400 and g the remaining 200. In
  // the last row h stops at 50 and i gets the other 550.
  EXPECT_EQ(Of("f"), "200 0 400 10");
  EXPECT_EQ(Of("g"), "600 0 200 10");
  EXPECT_EQ(Of("i"), "250 0 550 10");
}

TEST_F(LayoutTest, ColumnsGrowWithTheirChildren) {
  Show(R"(<column name="list" at="top" width="300" spacing="10" padding="5">
            <object name="a" height="40"/><object name="b" height="40" active="false"/>
            <row name="row"><object name="c" width="20" height="30"/></row></column>)");
  // 5 + 40 + 10 + 30 + 5 = 90: the inactive b takes neither height nor spacing.
  EXPECT_EQ(Of("list"), "350 0 300 90");
  EXPECT_EQ(Of("row"), "355 55 290 30");
  screen->FindBelow("b")->SetActive(true);
  screen->FindBelow("c")->SetSize({20, 60});
  // Lays out at once, without waiting for a step. With b shown and c at 60 the height is 5 + 40 +
  // 10 + 40 + 10 + 60 + 5 = 170.
  screen->FindBelow("list")->Get<LayoutGroup>()->LayOut();
  EXPECT_EQ(Of("list"), "350 0 300 170");
  EXPECT_EQ(Of("row"), "355 105 290 60");
  Destroy(screen->FindBelow("a"));
  screen->FindBelow("list")->Get<LayoutGroup>()->SetSpacing(0);
  world.Step(0.1f);
  // Without a and without spacing, 40 + 60 and the padding of 10 remain.
  EXPECT_EQ(Of("list"), "350 0 300 110");
}

TEST_F(LayoutTest, AColumnLimitsItsChildrenUnlessTheySayOtherwise) {
  Show(R"(<column at="top" width="300" spacing="0" align="center">
            <row name="a" width="fit"><object width="500" height="10"/></row>
            <row name="b" width="fit" maxWidth="0"><object width="500" height="10"/></row></column>)");
  // The content wants 500 but the column allows 300. A maxWidth of 0 lifts that limit, so b keeps
  // 500 and sticks out by 100 on both sides.
  EXPECT_EQ(Of("a"), "350 0 300 10");
  EXPECT_EQ(Of("b"), "250 10 500 10");
}

TEST_F(LayoutTest, GridsBreakIntoLines) {
  Show(R"(<grid name="grid" at="top-left" width="330" cellWidth="100" cellHeight="50" spacing="10" lineSpacing="20">
            <object/><object/><object/><object name="fourth"/></grid>
          <grid at="top-left" width="330" columns="2" spacing="10">
            <object height="70"/><object name="wide"/></grid>)");
  // Three cells need 320 of the 330, so the fourth begins a new line at 50 + 20 = 70.
  EXPECT_EQ(Of("fourth"), "0 70 100 50");
  EXPECT_EQ(Of("grid"), "0 0 330 120");
  // Two columns share 330 - 10, so each is 160 wide. The cell has no height of its own and takes
  // the 70 of its neighbour.
  EXPECT_EQ(Of("wide"), "170 0 160 70");
}

TEST_F(LayoutTest, ALongTextWrapsAndPushesWhatFollows) {
  Show(R"(<column at="top" width="300" spacing="0"><text name="text" size="20">short</text>
            <object name="next" height="10"/></column>)");
  float line = screen->FindBelow("text")->Size().y;
  screen->FindBelow("text")->Get<Text>()->SetText("a text that is much too long for a single line of this column");
  world.Step(0.1f);
  EXPECT_GE(screen->FindBelow("text")->Size().y, 2 * line);
  EXPECT_EQ(Of("next"), "350 " + std::to_string(int(std::lround(screen->FindBelow("text")->Size().y))) + " 300 10");
}

// Whatever changes, laying out only what it concerns must give what laying out everything gives.
TEST_F(LayoutTest, WhatIsLaidOutInPartsIsLaidOutRight) {
  // The fixed seed repeats the same trees and changes on each run of a build, so a failure can be
  // reproduced.
  std::mt19937 random(7);
  auto below = [&](int count) { return int(random() % unsigned(count)); };
  auto pick = [&](std::initializer_list<const char*> words) { return words.begin()[below(int(words.size()))]; };
  auto make = [&](auto& self, int depth) -> std::string {
    // A word listed twice is twice as likely. Depth 0 gives only leaves, which ends the recursion.
    std::string kind = depth == 0 ? pick({"object", "text"}) : pick({"row", "column", "column", "grid", "object"});
    std::string element = "<" + kind + " width='" + pick({"fill", "fit", "auto", "120"}) + "' height='" +
                          pick({"fill", "fit", "fit", "50"}) + "' " + pick({"", "", "minWidth='90'", "maxHeight='70'"});
    if (kind == "text") return element + " size='20'>some words</text>";
    if (kind != "object") element += pick({" padding='5'", " align='center'", " verticalAlign='bottom'"});
    element += ">";
    // Counts down to and including 0, so a parent gets one to four children.
    for (int i = below(4); depth > 0 && i >= 0; --i) element += self(self, depth - 1);
    return element + "</" + kind + ">";
  };
  auto all = [&] {
    std::vector<Object*> objects;
    // Goes through the tree level by level while the list grows: index 0 stands for the screen and
    // i for objects[i - 1]. The screen is not in the list, so no change hits it.
    for (size_t i = 0; i < objects.size() + 1; ++i) {
      Object* object = i == 0 ? screen : objects[i - 1];
      objects.insert(objects.end(), object->children().begin(), object->children().end());
    }
    return objects;
  };
  auto picture = [&] {
    std::string text;
    for (Object* object : all())
      text += object->name() + " " + std::to_string(object->LocalPosition().x) + " " +
              std::to_string(object->LocalPosition().y) + " " + std::to_string(object->Size().x) + " " +
              std::to_string(object->Size().y) + "\n";
    return text;
  };
  for (int tree = 0; tree < 30; ++tree) {
    Show(make(make, 4));
    // Removing an object takes all below it along, so a tree can run out early; picking needs at
    // least one object.
    for (int change = 0; change < 30 && all().size() > 1; ++change) {
      std::vector<Object*> objects = all();
      Object* object = objects[size_t(below(int(objects.size())))];
      auto text = object->Get<Text>();
      auto group = object->Get<LayoutGroup>();
      int what = below(7);
      if (what == 0) object->SetActive(!object->IsActiveSelf());
      if (what == 1) object->SetSize({float(below(200)), float(below(200))});
      if (what == 2 && text) text->SetText(pick({"short", "a much longer text of many words, which may wrap", ""}));
      if (what == 3 && group) group->SetSpacing(float(below(20)));
      if (what == 4) Copy(*object, object->parent());
      if (what == 5) object->SetSiblingIndex(0);
      if (what == 6 && objects.size() > 10) Destroy(object);
      // The first pass lays out what the change touched. Marking every object then forces a full
      // pass, and both must give the same places.
      world.Get<Layout>().Now();
      std::string in_parts = picture();
      for (Object* one : all()) one->MarkChanged();
      world.Get<Layout>().Now();
      ASSERT_EQ(in_parts, picture()) << "tree " << tree << ", change " << change << ": " << what;
    }
    Destroy(screen);
  }
}

TEST_F(LayoutTest, ACanvasFitsTheWindow) {
  Object* screen = Template::Parse("<screen><object name='all'/></screen>", "Test.xml")->Make();
  auto size = [&] { return screen->FindBelow("all")->Size(); };
  EXPECT_EQ(size(), (Vector2{1920, 1080}));
  Screen::SetSize(800, 600);  // narrower than the reference: its width counts
  world.Step(0.1f);
  // The scale is 800 / 1920, and 600 divided by it gives a height of 1440. In the wide window
  // below the height counts, so the scale is 1 and the width grows to 2400.
  EXPECT_EQ(size(), (Vector2{1920, 1440}));
  EXPECT_FLOAT_EQ(screen->LocalScale().x, 800.0f / 1920);
  Screen::SetSize(2400, 1080);
  world.Step(0.1f);
  EXPECT_EQ(size(), (Vector2{2400, 1080}));
}

}  // namespace
