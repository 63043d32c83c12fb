/*
 * Checks small additions to the standard controls: a drop-down list on the layer of the interface,
 * a toggle that shows and hides its details, and a column that fits its height to its content.
 * Each is built from a short template on a bare canvas.
 */
#include "ui/lists/expanders.h"

#include <gtest/gtest.h>

#include "driver.h"
#include "engine/template.h"
#include "ui/ui_sound.h"

namespace {

struct ExpandersTest : testing::Test {
  World world;
  Object* canvas = MakeCanvas();
};

TEST_F(ExpandersTest, TheListOfADropDownStandsOnTheLayerOfTheInterface) {
  Object* made = Template::Parse(R"(<dropdown options="One|Two"/>)", "DropDown.xml")->Make(canvas);
  Object* list = canvas->Add<DropDownExpand>()->CreateDropdownList(made->Get<DropDown>()->m_listOriginal.get());
  EXPECT_EQ(list->Get<Canvas>()->m_sortingLayer, "UI");
}

// The details are found by the names of the nested objects, so these belong to what the toggle
// needs.
TEST_F(ExpandersTest, DetailsFollowTheChangesOfTheirToggle) {
  Object* made = Template::Parse(R"(<toggle class="ToggleExpand">
      <object name="border"><object name="active"><text name="doc">More</text></object></object></toggle>)",
                                 "Toggle.xml")
                     ->Make(canvas);
  Object* details = made->FindBelow("doc");
  EXPECT_TRUE(details->IsActive());
  for (bool on : {true, false, true}) {
    made->Get<Toggle>()->SetOn(on);
    EXPECT_EQ(details->IsActive(), on);
  }
  // Three changes must not add the confirming sound three times.
  EXPECT_EQ(made->AllBelow<UISound_BtnConfirm>().size(), 1u);
}

TEST_F(ExpandersTest, AFitterFindsTheSizeOfItsContentAgain) {
  Object* column =
      Template::Parse(R"(<column class="ContentFitExp" width="200"><object height="70"/></column>)", "Fit.xml")
          ->Make(canvas);
  // The wrong height of 10 has to go back to the 70 of the content, while the new width of 300 is
  // kept.
  column->SetSize({300, 10});
  Frame();
  column->Get<ContentFitExp>()->Refresh();
  Frame();
  EXPECT_EQ(column->Size(), (Vector2{300, 70}));
}

}  // namespace
