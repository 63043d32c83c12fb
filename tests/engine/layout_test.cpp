#include "engine/layout.h"

#include <gtest/gtest.h>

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
    Vector2 size = object->Size(), corner = object->ToWorld(Vector2{0, 1} * size - object->rect().pivot * size).xy();
    std::string text;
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
            <object name="g" height="10"/></row>)");
  EXPECT_EQ(Of("a"), "640 60 100 40");
  EXPECT_EQ(Of("b"), "750 0 50 100");
  EXPECT_EQ(Of("d"), "300 0 125 40");
  EXPECT_EQ(Of("e"), "425 0 375 40");
  EXPECT_EQ(Of("f"), "200 0 400 10");
  EXPECT_EQ(Of("g"), "600 0 200 10");
}

TEST_F(LayoutTest, ColumnsGrowWithTheirChildren) {
  Show(R"(<column name="list" at="top" width="300" spacing="10" padding="5">
            <object name="a" height="40"/><object name="b" height="40" active="false"/>
            <row name="row"><object name="c" width="20" height="30"/></row></column>)");
  EXPECT_EQ(Of("list"), "350 0 300 90");
  EXPECT_EQ(Of("row"), "355 55 290 30");
  screen->FindBelow("b")->SetActive(true);
  screen->FindBelow("c")->SetSize({20, 60});
  screen->FindBelow("list")->Get<LayoutGroup>()->LayOut();
  EXPECT_EQ(Of("list"), "350 0 300 170");
  EXPECT_EQ(Of("row"), "355 105 290 60");
  Destroy(screen->FindBelow("a"));
  screen->FindBelow("list")->Get<LayoutGroup>()->SetSpacing(0);
  world.Step(0.1f);
  EXPECT_EQ(Of("list"), "350 0 300 110");
}

TEST_F(LayoutTest, GridsBreakIntoLines) {
  Show(R"(<grid name="grid" at="top-left" width="330" cellWidth="100" cellHeight="50" spacing="10" lineSpacing="20">
            <object/><object/><object/><object name="fourth"/></grid>
          <grid at="top-left" width="330" columns="2" spacing="10">
            <object height="70"/><object name="wide"/></grid>)");
  EXPECT_EQ(Of("fourth"), "0 70 100 50");
  EXPECT_EQ(Of("grid"), "0 0 330 120");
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

TEST_F(LayoutTest, ACanvasFitsTheWindow) {
  Object* screen = Template::Parse("<screen><object name='all'/></screen>", "Test.xml")->Make();
  auto size = [&] { return screen->FindBelow("all")->Size(); };
  EXPECT_EQ(size(), (Vector2{1920, 1080}));
  Screen::SetSize(800, 600);  // narrower than the reference: its width counts
  world.Step(0.1f);
  EXPECT_EQ(size(), (Vector2{1920, 1440}));
  EXPECT_FLOAT_EQ(screen->LocalScale().x, 800.0f / 1920);
  Screen::SetSize(2400, 1080);
  world.Step(0.1f);
  EXPECT_EQ(size(), (Vector2{2400, 1080}));
}

}  // namespace
