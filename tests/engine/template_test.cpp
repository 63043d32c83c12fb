#include "engine/template.h"

#include <gtest/gtest.h>

#include "engine/event.h"
#include "engine/graphic.h"
#include "engine/layout.h"
#include "engine/world.h"

// A screen with a few fields of every sort.
struct SampleScreen : Component {
  void OnClose() { calls += "close "; }
  void OnTab(int tab) { calls += "tab" + std::to_string(tab) + " "; }
  void OnSlide(float value) { calls += "slide" + std::to_string(int(value)) + " "; }
  void Awake() override { woken = titleText->text(); }

  Live<Text> titleText;
  Live<Object> rowOriginal;
  List<Live<Image>> stars;
  Color tint;
  List<int> numbers;
  TextAlign side = TextAlign::Left;
  std::string calls, woken;
};
struct SampleControl : Component {
  Event<> m_click;
  Event<float> m_change;
};
struct SampleRow : Component {
  Live<Text> titleText;
};
MEMBERS(SampleScreen, Component, titleText, rowOriginal, stars, tint, numbers, side, OnClose, OnTab, OnSlide)
MEMBERS(SampleControl, Component, m_click, m_change)
MEMBERS(SampleRow, Component, titleText)

namespace {

const char* const kScreen = R"xml(
<screen class="SampleScreen" tint="#ff0000" numbers="1 2 3" side="right">
  <panel at="top-left" margin="10 20" width="400">
    <heading name="titleText">Title</heading>
    <row>
      <image name="stars" width="50" height="50"/>
      <image name="stars" width="50" height="50"/>
    </row>
    <row name="rowOriginal" class="SampleRow" active="false"><text name="titleText" text="row"/></row>
    <object class="SampleControl" height="10" click="OnClose; OnTab(2)" change="OnSlide"/>
  </panel>
</screen>)xml";

struct TemplateTest : testing::Test {
  World world;
};

TEST_F(TemplateTest, ElementsFillFieldsAndBindEvents) {
  Object* screen = Template::Parse(kScreen, "Sample.xml")->Make();
  EXPECT_EQ(screen->name(), "Sample(Clone)");
  auto* sample = screen->Get<SampleScreen>();
  EXPECT_EQ(sample->woken, "Title");
  EXPECT_EQ(sample->stars.size(), 2u);
  EXPECT_EQ(sample->tint, (Color{1, 0, 0, 1}));
  EXPECT_EQ(sample->numbers, (List<int>{1, 2, 3}));
  EXPECT_EQ(sample->side, TextAlign::Right);
  EXPECT_EQ(sample->rowOriginal->Get<SampleRow>()->titleText->text(), "row");

  auto* control = screen->FirstBelow<SampleControl>();
  control->m_click();
  control->m_change(7);
  EXPECT_EQ(sample->calls, "close tab2 slide7 ");
}

TEST_F(TemplateTest, CopiesReferToTheirOwnParts) {
  auto made = Template::Parse(kScreen, "Sample.xml");
  Object* first = made->Make();
  Object* second = made->Make();
  second->FirstBelow<SampleControl>()->m_click();
  EXPECT_EQ(first->Get<SampleScreen>()->calls, "");

  Object* original = first->Get<SampleScreen>()->rowOriginal;
  original->Get<SampleRow>()->titleText->SetText("changed");
  Object* row = Copy(*original, original->parent());
  EXPECT_EQ(row->name(), "rowOriginal(Clone)");
  EXPECT_FALSE(row->IsActiveSelf());
  EXPECT_EQ(row->Get<SampleRow>()->titleText->text(), "changed");
  EXPECT_NE(row->Get<SampleRow>()->titleText, original->Get<SampleRow>()->titleText);
}

TEST_F(TemplateTest, FaultsAreToldWithTheirLines) {
  const char* text = R"xml(<screen class="SampleScreen" colour="red"
    tint="reddish">
  <text name="rowOriginal" size="large"/>
  <wheel/>
  <object class="Sampel SampleControl" click="OnOpen" change="OnTab(2)"/>
  <image name="titleText"/>
</screen>)xml";
  try {
    Template::Parse(text, "Faulty.xml");
    FAIL();
  } catch (const TemplateError& error) {
    EXPECT_STREQ(error.what(), R"xml(Faulty.xml:4: there is no element <wheel>
Faulty.xml:1: there is no field colour in SampleScreen, Canvas, CanvasScaler
Faulty.xml:2: no colour is named reddish
Faulty.xml:3: can't read the text "large" as a number
Faulty.xml:5: no component class is named Sampel
Faulty.xml:5: no class here or above has an operation OnOpen
Faulty.xml:6: nothing in Image may stand in SampleScreen.titleText)xml");
  }
}

}  // namespace
