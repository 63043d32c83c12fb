/*
 * Plays pointer gestures on a small canvas and compares the hooks that ran, in their order, with
 * an expected string. The components note each event in one shared trace, which the fixture clears
 * before a test and which Trace() empties as it is read, so an expectation covers only what
 * happened since the one before. The later tests look at which object is hit first, at boxes
 * behind the interface, and at hooks that throw or lose their object halfway through a click.
 */
#include "engine/pointer.h"

#include <gtest/gtest.h>

#include "driver.h"
#include "engine/box_collider.h"
#include "engine/camera.h"
#include "engine/draw_order.h"
#include "engine/log.h"
#include "engine/text.h"

// Each class notes the events that it has a hook for.
struct Noting : Component {
  // Static, so that the notes of different objects fall into one sequence and their order can be
  // checked.
  static std::string trace;
  // The space goes only between notes, so a trace reads "button.down button.up" and can be
  // compared as a whole.
  void Note(const char* what) { trace += (trace.empty() ? "" : " ") + name() + "." + what; }
};
std::string Noting::trace;
struct Hovered : Noting {
  void OnPointerEnter(const PointerEvent& event) override { Note(event.dragged ? "enter-dragging" : "enter"); }
  void OnPointerExit(const PointerEvent&) override { Note("exit"); }
  void OnDrop(const PointerEvent&) override { Note("drop"); }
};
struct Clicked : Noting {
  void OnPointerClick(const PointerEvent&) override { Note("click"); }
};
struct Pressed : Clicked {
  void OnPointerDown(const PointerEvent&) override { Note("down"); }
  void OnPointerUp(const PointerEvent&) override { Note("up"); }
};
struct Dragged : Noting {
  void OnBeginDrag(const PointerEvent&) override { Note("begin"); }
  void OnDrag(const PointerEvent&) override { Note("drag"); }
  void OnEndDrag(const PointerEvent&) override { Note("end"); }
};
// Throws out of a hook to show that the error is logged and that a Clicked on the same object
// still gets its click.
struct Failing : Component {
  void OnPointerClick(const PointerEvent&) override { throw Error("lost"); }
};

namespace {

struct PointerTest : testing::Test {
  PointerTest() { Noting::trace.clear(); }
  std::string Trace() { return std::exchange(Noting::trace, {}); }

  World world;
  // Members are initialised in the order in which they stand, so the world exists before the
  // canvas is made.
  Object* canvas = MakeCanvas();
};

TEST_F(PointerTest, GesturesBringTheirEventsInOrder) {
  Object* button = MakeArea("button", canvas, {0, 0}, {100, 100});
  button->Add<Pressed>();
  // The label has no hooks; a press on it has to go up to the button.
  MakeArea("label", button, {0, 0}, {60, 20});
  Object* list = MakeArea("list", canvas, {-300, 0}, {200, 300});
  // The list takes drags and its row takes presses, so one gesture is shared by two objects, while
  // the card below takes both itself.
  list->Add<Dragged>();
  MakeArea("row", list, {0, 0}, {100, 50})->Add<Pressed>();
  Object* card = MakeArea("card", canvas, {300, 0}, {100, 100});
  card->Add<Pressed>();
  card->Add<Dragged>();
  Object* zone = MakeArea("zone", canvas, {300, 200}, {100, 100});
  zone->Add<Hovered>();
  MakeArea("inner", zone, {0, 0}, {50, 50})->Add<Hovered>();
  MakeArea("covered", canvas, {0, 200}, {100, 100})->Add<Clicked>();
  MakeArea("cover", canvas, {0, 200}, {200, 150});
  MakeArea("free", canvas, {0, -200}, {100, 100})->Add<Clicked>();
  // The cover above has no hooks and still keeps clicks from what lies under it; the veil lets
  // them through because its group doesn't block the pointer.
  MakeArea("veil", canvas, {0, -200}, {200, 150})->Add<CanvasGroup>()->m_blocksPointer = false;

  // A name moves the pointer there, "v" presses, "^" releases, a number moves it so far to the right.
  const std::pair<const char*, const char*> gestures[] = {
      {"label v ^", "button.down button.up button.click"},
      {"button v 40 ^", "button.down button.up button.click"},
      {"button v 200 ^", "button.down button.up"},
      {"button v 200 button ^", "button.down button.up button.click"},
      {"row v 5 ^", "row.down row.up row.click"},
      {"row v 20 5 ^", "row.down list.begin row.up list.drag list.drag list.end"},
      {"card v 20 ^", "card.down card.begin card.drag card.up card.click card.end"},
      {"card v zone ^",
       "card.down card.begin inner.enter-dragging zone.enter-dragging card.drag card.up inner.drop card.end"},
      {"zone 35 100", "inner.exit zone.exit"},
      {"covered v ^", ""},
      {"free v ^", "free.click"},
  };
  for (auto& [gesture, expected] : gestures) {
    for (auto& step : Split(gesture, " ")) {
      if (step == "v") {
        Press();
      } else if (step == "^") {
        Release();
      } else if (auto by = ReadNumber<float>(step)) {
        Move(Input::PointerPosition() + Vector2{*by, 0});
      } else {
        // FindBelow() is dereferenced at once; a gesture may name only areas that were made above.
        Move(MiddleOf(*canvas->FindBelow(step)));
      }
    }
    EXPECT_EQ(Trace(), expected) << gesture;
  }
}

TEST_F(PointerTest, WhatLiesInFrontIsHitFirst) {
  // Lists the names from front to back at the point where all the areas overlap, each followed by
  // a space.
  auto hits = [] {
    std::string names;
    for (auto& hit : HitsAt(Screen::ToScreen({}))) names += hit.object->name() + " ";
    return names;
  };
  MakeArea("a", canvas, {}, {50, 50});
  Object* b = MakeArea("b", canvas, {}, {50, 50});
  MakeArea("inner", b, {}, {50, 50});
  Object* other = Object::Make("other");
  auto* other_canvas = other->Add<Canvas>();
  MakeArea("c", other, {}, {50, 50});
  EXPECT_EQ(hits(), "c inner b a ");
  other_canvas->m_sortingOrder = -10;
  EXPECT_EQ(hits(), "inner b a c ");
  // The layer outweighs the order: c comes to the front again although its order is still -10.
  other_canvas->m_sortingLayer = "UI";
  EXPECT_EQ(hits(), "c inner b a ");
  auto* nested = b->Add<Canvas>();
  // The order of a nested canvas counts only once it overrides the sorting; then b goes behind a
  // and takes inner along.
  nested->m_sortingOrder = -1;
  EXPECT_EQ(hits(), "c inner b a ");
  nested->m_overrideSorting = true;
  EXPECT_EQ(hits(), "c a inner b ");
  b->Add<Mask>();
  b->SetSize({10, 10});
  EXPECT_EQ(hits(), "c a inner b ");
  // The mask now spans 15 to 25, so it cuts off inner at the middle although inner itself spans -5
  // to 45.
  b->SetAnchoredPosition({20, 0});
  EXPECT_EQ(hits(), "c a ");
}

TEST_F(PointerTest, BoxesOfModelsAreHitBehindTheInterface) {
  Object* eye = Object::Make("eye");
  eye->SetTag("MainCamera");
  eye->SetLocalPosition({0, 0, -10});
  eye->Add<Camera>()->m_perspective = true;
  Object* near = Object::Make("near");
  near->Add<Hovered>();
  auto* box = near->Add<BoxCollider>();
  Object* far = Object::Make("far");
  far->SetLocalPosition({0.5f, 0, 5});
  far->SetLocalAngles({0, 45, 0});
  far->Add<Hovered>();
  far->Add<BoxCollider>();
  Object* card = MakeArea("card", canvas, {-400, 0}, {100, 100});
  card->Add<Dragged>();

  Move(MiddleOf(*card));
  Press();
  Move(Screen::ToScreen({}));
  EXPECT_EQ(Trace(), "card.begin near.enter-dragging card.drag");
  // The pointer doesn't move here. Running the world is enough to find that near is gone and far
  // is under it, and no further card.drag is told.
  box->SetEnabled(false);
  world.Run(0.1f);
  EXPECT_EQ(Trace(), "near.exit far.enter-dragging");
  Release();
  EXPECT_EQ(Trace(), "far.drop card.end");
  // The panel lies in front of the boxes, so far loses the pointer, again without a move.
  MakeArea("panel", canvas, {}, {300, 300});
  world.Run(0.1f);
  EXPECT_EQ(Trace(), "far.exit");
}

TEST_F(PointerTest, AHookThatFailsOrDestroysLeavesThePointerWorking) {
  std::vector<std::string> log;
  // The handler holds a reference to the local log, so the old handler has to be back before this
  // test returns.
  auto old = ReplaceLogHandler([&](LogLevel, std::string_view text, Object*) { log.emplace_back(text); });
  Object* area = MakeArea("area", canvas, {}, {50, 50});
  area->Add<Failing>();
  area->Add<Clicked>();
  Click(*area);
  EXPECT_EQ(Trace(), "area.click");
  EXPECT_EQ(log.size(), 1u);
  EXPECT_NE(log[0].find("OnPointerClick on area: lost"), std::string::npos);
  Press();
  // Destroyed between press and release: the release must neither reach the area nor count as a
  // click.
  Destroy(area);
  Release();
  EXPECT_EQ(Trace(), "");
  ReplaceLogHandler(old);
}

}  // namespace
