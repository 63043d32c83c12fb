/*
 * Drives the pointer over small screens built from templates and checks who receives a press, a
 * click or a drag: covers that pass events on, list cells that tell short from long presses,
 * elements moved between rows, and the mark left by a touch. Open builds the screen and runs a
 * frame so that parts have places before the pointer aims at them. The pointer works in pixels and
 * the layout in units, two to a pixel here, which the expected scroll distances depend on.
 */
#include <gtest/gtest.h>

#include "driver.h"
#include "engine/button.h"
#include "engine/template.h"
#include "features/cards/slider_panel.h"
#include "ui/pointer/event_penetrate.h"
#include "ui/pointer/press_event_trigger.h"
#include "ui/pointer/screen_touch_effect_static.h"
#include "ui/pointer/ui_dragble.h"

namespace {

struct PointerComponentsTest : testing::Test {
  // Half the size that screens are laid out for: a pixel is not a unit.
  PointerComponentsTest() { Screen::SetSize(960, 540); }
  void Open(const std::string& text) {
    screen = Template::Parse("<screen>" + text + "</screen>", "Pointer.xml")->Make();
    Frame();
  }
  Object& Part(std::string_view name) { return *screen->FindBelow(name); }
  // Goes the way in five equal moves and leaves the pointer down, so a test can look at the drag
  // half done, and has to call Release itself. An empty way presses without moving.
  void DragFrom(Vector2 from, Vector2 way) {
    Move(from);
    Press();
    for (int step = 1; step <= 5; ++step) Move(from + way * (float(step) / 5));
  }
  // Gives the children of a row as the first letters of their names, in order; the placeholder of
  // a drag shows up as p.
  std::string Order(std::string_view row) {
    std::string names;
    for (Object* child : Part(row).children()) names += child->name()[0];
    return names;
  }

  // Declared before the screen, so the world is built first and destroyed last.
  World world;
  Live<Object> screen;
};

TEST_F(PointerComponentsTest, ClicksAndDragsPassThroughToWhatHearsThem) {
  Open(R"(<scroll name="scroll"><column name="content"><object height="5000"/></column></scroll>
          <button name="behind" width="200">Behind</button>
          <backdrop name="deaf"/>
          <backdrop class="EventPenetrate"/>
          <backdrop class="EventPenetrate"><button name="front" at="top" width="200">Front</button></backdrop>)");
  int clicks = 0;
  Part("behind").Get<Button>()->m_click.Add([&] { ++clicks; });
  Click(Part("behind"));
  Move({100, 100});
  Press();
  Release();
  EXPECT_EQ(clicks, 1);

  DragFrom({100, 100}, {0, 100});
  // The first move of 20 pixels only starts the drag; the other 80 scroll the content by 80 * 2 =
  // 160 units.
  EXPECT_NEAR(Part("content").AnchoredPosition().y, 160, 0.1f);
  // The pointer is held still before the release because the next drag counts on the content still
  // being at 160.
  world.Run(2);
  Release();
  DragFrom(MiddleOf(Part("front")), {0, -75});
  // The moves are 15 pixels now, so 60 of the 75 count: 160 - 60 * 2 = 40.
  EXPECT_NEAR(Part("content").AnchoredPosition().y, 40, 0.1f);
}

TEST_F(PointerComponentsTest, ADragThatPassedThroughClicksNothingAndAlwaysEnds) {
  Open(R"(<scroll width="600" height="600"><column name="content"><button name="entry" height="5000"/></column></scroll>
          <backdrop name="cover" class="EventPenetrate"/>)");
  int clicks = 0;
  Part("entry").Get<Button>()->m_click.Add([&] { ++clicks; });
  // The entry is 5000 units high, so its own middle lies outside the view; the height is taken
  // from the cover instead.
  const Vector2 middle = MiddleOf(Part("cover")), on_entry{MiddleOf(Part("entry")).x, middle.y};
  auto pull_over_the_top = [&](float way) {
    DragFrom(on_entry, {0, -way});
    EXPECT_LT(Part("content").AnchoredPosition().y, -10);
  };
  auto springs_back = [&] {
    world.Run(2);
    return std::abs(Part("content").AnchoredPosition().y) < 0.1f;
  };
  // The list is 600 units or 300 pixels high, so from its middle 100 pixels stay within the 150 to
  // its edge and 250 do not.
  for (float way : {100, 250}) {  // to a place on the list, and to one beside it
    pull_over_the_top(way);
    Release();
    EXPECT_TRUE(springs_back()) << way;
  }
  EXPECT_EQ(std::exchange(clicks, 0), 0);
  DragFrom(on_entry, {});
  Release();
  EXPECT_EQ(clicks, 1);

  pull_over_the_top(100);
  // No release follows: losing the cover in the middle of a drag has to end the drag for the list
  // too, or it would stay pulled down.
  Destroy(&Part("cover"));
  EXPECT_TRUE(springs_back());
}

TEST_F(PointerComponentsTest, APressIsShortLongOrADragOfTheList) {
  Open(R"(<list name="entries"><card class="PressEventTrigger" list="entries" height="100"/></list>)");
  auto list = Part("entries").Get<ScrollList>();
  list->SetSize(100);
  Object& cell = *list->GetCellByIndex(4);
  std::string told;
  cell.Get<PressEventTrigger>()->m_OnPressShort.Add([&] { told += "short "; });
  cell.Get<PressEventTrigger>()->m_OnPressLong.Add([&] { told += "long "; });
  // Game time stands still, so the length of a press has to be measured by a clock that ignores
  // the time scale.
  world.clock.time_scale = 0;
  Frame();
  for (float seconds : {0.1f, 0.11f}) {
    Move(MiddleOf(cell));
    Press();
    world.Step(seconds / 2);
    // The release is taken up by the next step, when the whole time has passed: 0.1 seconds still
    // count as short, 0.11 as long.
    Input::ReleasePointer();
    world.Step(seconds / 2);
  }
  EXPECT_EQ(std::exchange(told, ""), "short long ");

  // The cell is 50 pixels high, so its edge is 25 from the middle, and 22 + 6 = 28 ends outside
  // it.
  DragFrom(MiddleOf(cell) + Vector2{0, 22}, {0, 6});  // off its edge, and too short for a drag
  Release();
  DragFrom(MiddleOf(cell), {0, 100});
  EXPECT_NEAR(list->m_List_Container->AnchoredPosition().y, 160, 0.1f);
  Release();
  EXPECT_EQ(told, "");

  list->MoveToIndex(0);
  DragFrom(MiddleOf(cell), {0, -100});
  // The pointer is still down here, so hiding the cell is what must end the drag and let the list
  // spring back.
  cell.SetActive(false);
  world.Run(2);
  EXPECT_NEAR(list->m_List_Container->AnchoredPosition().y, 0, 0.1f) << "a hidden cell lets go of the list";
}

TEST_F(PointerComponentsTest, ElementsAreDraggedWithinAndBetweenRows) {
  Open(R"(<column width="1000">
            <card name="upper" class="UIDropZone">
              <button name="a" class="UIDragble" width="fill">A</button>
              <button name="b" class="UIDragble" width="200">B</button>
              <button name="c" class="UIDragble" width="200">C</button>
            </card>
            <card name="lower" class="UIDropZone" height="100"><button name="d" width="200">D</button></card>
          </column>)");
  Vector2 from = MiddleOf(Part("a")), size = Part("a").Size(), way{MiddleOf(Part("c")).x + 20 - from.x, 0};
  DragFrom(from, way);
  // The dragged button has left the row, and a placeholder of its size keeps the gap where it
  // would land.
  EXPECT_EQ(Order("upper"), "bcp");
  EXPECT_NEAR(MiddleOf(Part("a")).x, from.x + way.x, 0.1f) << "it stays below the pointer";
  EXPECT_EQ(Part("a").Size(), size);
  EXPECT_EQ(Part("placeholder").Size(), size);
  Release();
  EXPECT_EQ(Order("upper"), "bca");
  // While dragged it had the fixed size it was picked up with; the filling width has to come back
  // on the drop.
  EXPECT_EQ(Part("a").Lengths().x, Length::kFill);

  from = MiddleOf(Part("b"));
  DragFrom(from, MiddleOf(Part("d")) - from - Vector2{10, 0});
  Move({5, 5});
  Release();
  EXPECT_EQ(Order("upper") + " " + Order("lower"), "ca bd") << "released outside, in the zone entered last";

  DragFrom(MiddleOf(Part("c")), {100, 0});
  // The placeholder must go along with the button it stands for, otherwise the row would read more
  // than a.
  Destroy(&Part("c"));
  Frame();
  EXPECT_EQ(Order("upper"), "a");
}

TEST_F(PointerComponentsTest, APressIsMarkedForAMoment) {
  Template::Load("_Prefabs/UI/Canvas/CanvasTouchEffect.xml")->Make();
  Object& effect = *ScreenTouchEffectStatic::Instance()->m_TouchEffectRT;
  Move({700, 120});
  Press();
  EXPECT_TRUE(effect.IsActive());
  EXPECT_LT(Length(MiddleOf(effect) - Vector2{700, 120}), 0.1f);
  // The mark lies right below the pointer, so it must not catch the presses meant for what is
  // under it.
  EXPECT_TRUE(HitsAt({700, 120}).empty());
  world.Run(0.5f);
  EXPECT_FALSE(effect.IsActive());
}

}  // namespace
