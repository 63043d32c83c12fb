/*
 * Parses templates, makes objects from them and checks that attributes reach the fields of
 * components and that events reach their operations. The main example is cut out of the
 * description for authors, so the description is tested along with the code. Further tests copy a
 * row, fill fields of many types and compare the full list of faults found in a bad template.
 */
#include "engine/template.h"

#include <gtest/gtest.h>

#include "engine/button.h"
#include "engine/files.h"
#include "engine/graphic.h"
#include "engine/toggle.h"
#include "engine/world.h"

// The screen of content/README.md, with a few fields more.
struct MarketCanvas : Component {
  // Keeps the number of tabs at the moment of waking, to show that the fields are filled before
  // Awake() runs.
  void Awake() override { tabs_when_woken = tabs.size(); }
  void OnClose() { calls += "close "; }
  void OnTab(int tab) { calls += "tab" + std::to_string(tab) + " "; }
  void OnSearch(const std::string& text) { calls += "search:" + text + " "; }

  Live<Object> itemContent, itemOriginal;
  List<Live<Toggle>> tabs;
  size_t tabs_when_woken = 0;
  Color tint;
  List<int> prices;
  List<std::string> sorts;
  TextAlign side = TextAlign::Left;
  Live<Text> m_hint;
  std::string calls;
};
struct MarketItem : Component {
  void OnBuy() { ++bought; }

  Live<Image> icon;
  Live<Text> nameText, priceText;
  Live<Button> buyButton;
  int bought = 0;
};
// The names that elements may use. The two fields that serve only the tests, tabs_when_woken and
// calls, are left out.
MEMBERS(MarketCanvas, Component, itemContent, itemOriginal, tabs, tint, prices, sorts, side, m_hint, OnClose, OnTab,
        OnSearch)
MEMBERS(MarketItem, Component, icon, nameText, priceText, buyButton, OnBuy)

namespace {

struct TemplateTest : testing::Test {
  // The example that stands in the description of templates.
  static Ref<Template> Example() {
    std::string text = ReadFile("content/README.md").value();
    // Starts at the indented <screen> and ends behind the closing tag, whose length is the 9. An
    // indented "<screen" placed earlier in the description would be taken instead.
    size_t start = text.find("    <screen"), end = text.find("</screen>", start) + 9;
    return Template::Parse(text.substr(start, end - start), "Market.xml");
  }

  World world;
};

TEST_F(TemplateTest, ElementsFillFieldsAndBindEvents) {
  Object* screen = Example()->Make();
  EXPECT_EQ(screen->name(), "Market(Clone)");
  EXPECT_EQ(screen->tag(), "FullScreen");
  auto market = screen->Get<MarketCanvas>();
  EXPECT_EQ(market->tabs_when_woken, 2u);
  // The tab's click is bound to OnTab with the number 1 in the template, hence "tab1".
  market->tabs[1]->m_click();
  screen->FindBelow("button")->Get<Button>()->m_click();
  EXPECT_EQ(market->calls, "tab1 close ");
}

TEST_F(TemplateTest, TheDescriptionListsAllElements) {
  std::string description = ReadFile("content/README.md").value();
  for (const char* file : {"basics", "controls"}) {
    std::string pieces = ReadFile("content/pieces/" + std::string(file) + ".xml").value(), mark = "<piece name=\"";
    // Walks from mark to mark: "at" is moved past the mark before the name is cut out up to the
    // next quote, so the following search can't find the same piece again. The name has to stand
    // between backticks in the description.
    for (size_t at = 0; (at = pieces.find(mark, at)) != pieces.npos;) {
      at += mark.size();
      std::string name = pieces.substr(at, pieces.find('"', at) - at);
      EXPECT_NE(description.find("`" + name + "`"), description.npos) << name;
    }
  }
}

TEST_F(TemplateTest, CopiesOfARowReferToTheirOwnParts) {
  auto market = Example()->Make()->Get<MarketCanvas>();
  auto original = market->itemOriginal->Get<MarketItem>();
  original->nameText->SetText("changed");
  // A listener added in code must not be copied, whereas the click bound by the template is, and
  // it calls the OnBuy() of the copy.
  original->buyButton->m_click.Add([] { FAIL() << "listeners stay with the original"; });

  // The text changed above comes along, because the copy is taken from the living row and not from
  // the template.
  Object* row = Copy(*market->itemOriginal, market->itemContent);
  EXPECT_EQ(row->name(), "itemOriginal(Clone)");
  EXPECT_FALSE(row->IsActiveSelf());
  auto item = row->Get<MarketItem>();
  EXPECT_EQ(item->nameText->text(), "changed");
  // References to parts inside the row are turned to the parts of the copy; otherwise filling one
  // row would change another.
  EXPECT_TRUE(item->nameText->object()->IsBelow(row));
  EXPECT_EQ(item->priceText->text(), "12,000");
  item->buyButton->m_click();
  EXPECT_EQ(item->bought, 1);
  EXPECT_EQ(original->bought, 0);
}

TEST_F(TemplateTest, FieldsTakeAllSortsOfValues) {
  // Numbers in a list are split at spaces, texts at "|", since a text may hold spaces itself. A
  // reference may name an element that comes further down, as m_hint does with "below".
  Object* screen = Template::Parse(R"xml(
    <object class="MarketCanvas" tint="#ff000080" prices="1 20 3" sorts="by name|by price" side="right" m_hint="below">
      <text name="below" text="two\nlines" Text.color="bad" rotation="90" scale="2"/>
      <object class="MarketCanvas" m_hint="price"><button label="price">12</button></object>
      <object class="MarketCanvas"><input change="OnSearch" endEdit="OnTab(3); OnSearch('x y')"/></object>
    </object>)xml",
                                   "Values.xml")
                       ->Make();
  auto market = screen->Get<MarketCanvas>();
  // The last two digits are the opacity: 80 in hexadecimal is 128 of 255.
  EXPECT_FLOAT_EQ(market->tint.a, 128 / 255.0f);
  EXPECT_EQ(market->prices, (List<int>{1, 20, 3}));
  EXPECT_EQ(market->sorts, (List<std::string>{"by name", "by price"}));
  EXPECT_EQ(market->side, TextAlign::Right);
  // In the raw string this is a backslash and an n; the template makes a line break of them.
  EXPECT_EQ(market->m_hint->text(), "two\nlines");
  // A single number for the scale applies to all three axes.
  EXPECT_EQ(market->m_hint->object()->LocalScale(), Vector3(2, 2, 2));
}

TEST_F(TemplateTest, FaultsAreToldWithTheirLines) {
  const char* text = R"xml(<screen class="MarketCanvas" colour="red"
    tint="reddish">
  <text name="itemContent" size="large"/>
  <wheel/>
  <toggle class="Marktet" click="OnOpen" change="OnTab(first)"/>
  <image name="tabs"/>
  <text name="itemContent"/>
  <include template="No/Such.xml"/>
  <button label="pirceText"/>
</screen>)xml";
  // Parse() gathers the faults and throws once, so an author sees them all together. FAIL() is
  // reached only if nothing was thrown.
  try {
    Template::Parse(text, "Faulty.xml");
    FAIL();
  } catch (const TemplateError& error) {
    EXPECT_STREQ(error.what(), R"xml(Faulty.xml:1: there is no field colour in MarketCanvas, Canvas, CanvasScaler
Faulty.xml:2: no colour is named reddish
Faulty.xml:3: can't read the text "large" as a number
Faulty.xml:4: there is no element <wheel>
Faulty.xml:5: no component class is named Marktet
Faulty.xml:5: no class here or above has an operation OnOpen
Faulty.xml:5: can't read the text "first" as a whole number
Faulty.xml:6: nothing in Image may stand in MarketCanvas.tabs
Faulty.xml:7: MarketCanvas.itemContent is filled by another element already
Faulty.xml:8: there is no template No/Such.xml
Faulty.xml:9: no class here or above has a field pirceText)xml");
  }
}

}  // namespace
