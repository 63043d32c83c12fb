#include "engine/template.h"

#include <gtest/gtest.h>

#include "engine/event.h"
#include "engine/graphic.h"
#include "engine/layout.h"
#include "engine/world.h"

// A screen with a few fields of every sort.
struct TemplateScreen : Component {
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
struct TemplateControl : Component {
  Event<> m_click;
  Event<float> m_change;
};
struct TemplateRow : Component {
  Live<Text> titleText;
};
MEMBERS(TemplateScreen, Component, titleText, rowOriginal, stars, tint, numbers, side, OnClose, OnTab, OnSlide)
MEMBERS(TemplateControl, Component, m_click, m_change)
MEMBERS(TemplateRow, Component, titleText)

namespace {

const char* const kScreen = R"xml(
<screen class="TemplateScreen" tint="#ff0000" numbers="1 2 3" side="right">
  <panel at="top-left" margin="10 20" width="400">
    <heading name="titleText">Title</heading>
    <row>
      <image name="stars" width="50" height="50"/>
      <image name="stars" width="50" height="50"/>
    </row>
    <row name="rowOriginal" class="TemplateRow" active="false"><text name="titleText" text="row"/></row>
    <object class="TemplateControl" height="10" click="OnClose; OnTab(2)" change="OnSlide"/>
  </panel>
</screen>)xml";

struct TemplateTest : testing::Test {
  World world;
};

TEST_F(TemplateTest, ElementsFillFieldsAndBindEvents) {
  Object* screen = Template::Parse(kScreen, "Sample.xml")->Make();
  EXPECT_EQ(screen->name(), "Sample(Clone)");
  auto* sample = screen->Get<TemplateScreen>();
  EXPECT_EQ(sample->woken, "Title");
  EXPECT_EQ(sample->stars.size(), 2u);
  EXPECT_EQ(sample->tint, (Color{1, 0, 0, 1}));
  EXPECT_EQ(sample->numbers, (List<int>{1, 2, 3}));
  EXPECT_EQ(sample->side, TextAlign::Right);
  EXPECT_EQ(sample->rowOriginal->Get<TemplateRow>()->titleText->text(), "row");

  auto* control = screen->FirstBelow<TemplateControl>();
  control->m_click();
  control->m_change(7);
  EXPECT_EQ(sample->calls, "close tab2 slide7 ");
}

TEST_F(TemplateTest, CopiesReferToTheirOwnParts) {
  auto made = Template::Parse(kScreen, "Sample.xml");
  Object* first = made->Make();
  Object* second = made->Make();
  second->FirstBelow<TemplateControl>()->m_click();
  EXPECT_EQ(first->Get<TemplateScreen>()->calls, "");

  Object* original = first->Get<TemplateScreen>()->rowOriginal;
  original->Get<TemplateRow>()->titleText->SetText("changed");
  Object* row = Copy(*original, original->parent());
  EXPECT_EQ(row->name(), "rowOriginal(Clone)");
  EXPECT_FALSE(row->IsActiveSelf());
  EXPECT_EQ(row->Get<TemplateRow>()->titleText->text(), "changed");
  EXPECT_NE(row->Get<TemplateRow>()->titleText, original->Get<TemplateRow>()->titleText);
}

TEST_F(TemplateTest, FaultsAreToldWithTheirLines) {
  const char* text = R"xml(<screen class="TemplateScreen" colour="red"
    tint="reddish">
  <text name="rowOriginal" size="large"/>
  <wheel/>
  <object class="Sampel TemplateControl" click="OnOpen" change="OnTab(2)"/>
  <image name="titleText"/>
</screen>)xml";
  try {
    Template::Parse(text, "Faulty.xml");
    FAIL();
  } catch (const TemplateError& error) {
    EXPECT_STREQ(error.what(), R"xml(Faulty.xml:4: there is no element <wheel>
Faulty.xml:1: there is no field colour in TemplateScreen, Canvas, CanvasScaler
Faulty.xml:2: no colour is named reddish
Faulty.xml:3: can't read the text "large" as a number
Faulty.xml:5: no component class is named Sampel
Faulty.xml:5: no class here or above has an operation OnOpen
Faulty.xml:6: nothing in Image may stand in TemplateScreen.titleText)xml");
  }
}

}  // namespace
