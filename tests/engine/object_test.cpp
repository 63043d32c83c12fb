/*
 * Tests the life of objects and components in a World: hooks, searches, destruction, scene
 * changes, timed calls, routines and places. Tracer components append each hook to one shared
 * string, and a test takes that string with Trace between actions, so it sees what ran at once and
 * what waited for the next Step. The fixture also collects log messages, and it empties the shared
 * trace before each test.
 */
#include <gtest/gtest.h>

#include "engine/log.h"
#include "engine/world.h"

// Writes down each hook that runs, with the object's name.
struct Tracer : Component {
  // Shared by all tracers, so that the order of hooks across objects shows in one string.
  static std::string trace;
  void Note(const char* what) { trace += name() + "." + what + " "; }
  void Awake() override {
    Note("wake");
    // Hiding the object from within its own wake must keep OnEnable, Start and Update from
    // following.
    if (hide_in_wake) object()->SetActive(false);
  }
  void OnEnable() override { Note("on"); }
  void Start() override { Note("start"); }
  void Update() override { Note("update"); }
  void OnDisable() override { Note("off"); }
  void OnDestroy() override { Note("end"); }
  void Ring() { Note("ring"); }
  void Tick() { Note("tick"); }
  bool hide_in_wake = false;
};
std::string Tracer::trace;
// Makes Ring and Tick known by name, which the timed calls rely on when they are given "Tick" or
// "Ring".
MEMBERS(Tracer, Component, Ring, Tick)

namespace {

struct WorldTest : testing::Test {
  WorldTest() { Tracer::trace.clear(); }
  // The handler writes into this fixture's log, so the old one must be back before the members are
  // gone.
  ~WorldTest() override { ReplaceLogHandler(std::move(old_handler)); }
  // Hands out the trace and empties it, so each check sees just what happened since the last call.
  std::string Trace() { return std::exchange(Tracer::trace, {}); }
  Tracer* Add(const char* name, Object* parent = nullptr) { return Object::Make(name, parent)->Add<Tracer>(); }

  std::vector<std::string> log;
  LogHandler old_handler =
      ReplaceLogHandler([this](LogLevel, std::string_view text, Object*) { log.emplace_back(text); });
  World world;
};

TEST_F(WorldTest, HooksRunInOrderAndOnlyForWhatIsActive) {
  Object* root = Object::Make("root");
  Object* child = Object::Make("child", root);
  child->SetActive(false);
  child->Add<Tracer>();
  Add("other", root);
  world.Step(0.1f);
  EXPECT_EQ(Trace(), "other.wake other.on other.start other.update ");
  child->SetActive(true);
  // Waking and enabling happen inside SetActive, while Start waits for the next step.
  EXPECT_EQ(Trace(), "child.wake child.on ");
  root->SetActive(false);
  root->SetActive(true);
  EXPECT_EQ(Trace(), "child.off other.off child.on other.on ");
  world.Step(0.1f);
  EXPECT_EQ(Trace(), "child.start child.update other.update ");
  Destroy(root);
  // Destroy runs no hook by itself; the off and end hooks follow in the next step.
  EXPECT_EQ(Trace(), "");
  world.Step(0.1f);
  EXPECT_EQ(Trace(), "child.off child.end other.off other.end ");
}

TEST_F(WorldTest, ATreeBuiltWhileHeldWakesAtOnceAndMayHideItself) {
  Object* root = Object::Make("root");
  // While the tree is held, added components do not wake. After the release all of them wake
  // before any is enabled.
  world.Hold(*root);
  Add("a", root)->hide_in_wake = true;
  Add("b", root);
  EXPECT_EQ(Trace(), "");
  world.Release(*root);
  world.Step(0.1f);
  EXPECT_EQ(Trace(), "a.wake b.wake b.on b.start b.update ");
}

TEST_F(WorldTest, AFailedSearchThrowsWithThePathWhenItIsDereferenced) {
  Object* page = Object::Make("page", Object::Make("Canvas"));
  auto message = [](auto use) -> std::string {
    try {
      use();
    } catch (const NothingThere& error) {
      return error.what();
    }
    return {};
  };
  // The search itself does not throw. Its empty result remembers what was sought and where, and
  // complains when it is used.
  EXPECT_EQ(message([&] { page->Get<Tracer>()->Ring(); }), "found no Tracer at Canvas/page");
  EXPECT_EQ(message([&] { page->FindAbove<Tracer>()->Ring(); }), "found no Tracer at Canvas/page");
  EXPECT_EQ(message([&] { page->parent()->FirstBelow<Tracer>()->Ring(); }), "found no Tracer at Canvas");
  EXPECT_EQ(message([&] { page->FindBelow("title")->SetActive(true); }), "found no object named title at Canvas/page");
  EXPECT_EQ(message([&] { Live<Tracer>()->Ring(); }), "a reference to Tracer is null");

  auto missing = page->Get<Tracer>();
  Destroy(page);
  world.Step(0.1f);
  // The place of the search is gone by now, so the message has to do without the path.
  EXPECT_EQ(message([&] { missing->Ring(); }), "found no Tracer");
}

// Commas inside parentheses must not split an entry, and Show is not ShowAll. Two entries with the
// same name are duplicates even if their signatures differ, as Log shows below.
static_assert(!members::HasDuplicate("Show, (Log, void(int, int)), (Warn, void(int, int)), ShowAll"));
static_assert(members::HasDuplicate("Show, (Log, void(int, int)), Hide, (Log, void())"));

TEST_F(WorldTest, DestroyedObjectsCountAsGoneAtOnce) {
  Object* root = Object::Make("root");
  Live<Object> child = Object::Make("child", root);
  Live<Tracer> tracer = child->Add<Tracer>();
  root->DestroyChildren();
  Object* fresh = Object::Make("fresh", root);
  // The references turn false before any step has run, and fresh, made after the call, must
  // survive the step that removes the others.
  EXPECT_FALSE(child);
  EXPECT_FALSE(tracer);
  EXPECT_THROW(tracer->Ring(), NothingThere);
  world.Step(0.1f);
  ASSERT_EQ(root->ChildCount(), 1u);
  EXPECT_EQ(root->Child(0), fresh);

  Tracer* first = fresh->Add<Tracer>();
  fresh->Add<Tracer>();
  Destroy(first);
  // The first tracer has not been removed yet, so the search has to pass over it.
  EXPECT_NE(fresh->Get<Tracer>(), first);
}

TEST_F(WorldTest, SceneChangesKeepWhatOutlivesThem) {
  Object* manager = Object::Make("manager", Object::Make("scene"));
  manager->KeepAcrossScenes();
  world.EmptyScene();
  world.Step(0.1f);
  ASSERT_EQ(world.roots().size(), 1u);
  EXPECT_EQ(world.Find("manager"), manager);
}

TEST_F(WorldTest, TimedCallsFollowGameTimeAndDieWithTheirOwner) {
  Tracer* a = Add("a");
  // A delay of 0 still waits for the next step: the trace below holds no ring yet.
  a->Invoke(&Tracer::Ring, 0);
  a->Invoke("Tick", 0.1f, 0.1f);
  EXPECT_TRUE(a->IsInvoking("Ring"));
  EXPECT_EQ(Trace(), "a.wake a.on ");
  // Timed calls go on while their owner is inactive.
  a->object()->SetActive(false);
  Trace();
  world.Step(0.1f);
  EXPECT_EQ(Trace(), "a.ring a.tick ");
  world.clock.time_scale = 0;
  world.Step(1);
  EXPECT_EQ(Trace(), "");
  // At double speed a step of 0.1 is 0.2 of game time, which holds two intervals of Tick.
  world.clock.time_scale = 2;
  world.Step(0.1f);
  EXPECT_EQ(Trace(), "a.tick a.tick ");
  a->CancelInvoke(&Tracer::Tick);
  EXPECT_FALSE(a->IsInvoking());
  a->Invoke(&Tracer::Ring, 0.1f);
  a->Invoke(&Tracer::Tick, 0.1f);
  Destroy(a->object());
  Trace();
  world.Step(1);
  // Neither pending call runs, though a second has passed. The off hook came earlier, when the
  // object was hidden.
  EXPECT_EQ(Trace(), "a.end ");
}

// The string is held by reference across the wait, so it must outlive the routine.
Routine Wait(std::string& trace, float seconds) {
  co_await Seconds{seconds};
  trace += "waited ";
}
Routine Fail() {
  co_await NextFrame{};
  throw Error("lost");
}
Routine Steps(std::string& trace, bool& go) {
  trace += "begin ";
  co_await NextFrame{};
  trace += "next ";
  co_await Until{[&go] { return go; }};
  co_await Wait(trace, 0.25f);
  try {
    // An error in the awaited routine comes out of co_await here and can be caught like any other.
    co_await Fail();
  } catch (const Error& error) {
    trace += std::string(error.what()) + " ";
  }
  co_await EndOfFrame{};
  trace += "end";
}

TEST_F(WorldTest, RoutinesWaitForFramesConditionsTimeAndOneAnother) {
  std::string trace;
  bool go = false;
  // Runs at once up to the first wait, so "begin " is there before any step.
  auto routine = world.StartRoutine(Steps(trace, go));
  EXPECT_EQ(trace, "begin ");
  for (int i = 0; i < 3; ++i) world.Step(0.1f);
  EXPECT_EQ(trace, "begin next ");
  go = true;
  // This step sees the condition and starts the wait of 0.25. The next brings 0.2, which is too
  // little, and the one after makes it 0.3.
  world.Step(0.1f);
  world.Step(0.2f);
  EXPECT_EQ(trace, "begin next ");
  world.Step(0.1f);
  EXPECT_EQ(trace, "begin next waited ");
  EXPECT_TRUE(routine.IsRunning());
  world.Step(0.1f);
  EXPECT_EQ(trace, "begin next waited lost end");
  EXPECT_FALSE(routine.IsRunning());
}

TEST_F(WorldTest, RoutinesEndWithTheirOwnerAndAnErrorReachesTheLog) {
  std::string trace;
  Tracer* owner = Add("a");
  owner->StartRoutine(Wait(trace, 0));
  owner->StartRoutine(Fail());
  world.Step(0.1f);
  EXPECT_EQ(trace, "waited ");
  EXPECT_EQ(log, std::vector<std::string>{"a routine: lost"});
  owner->StartRoutine(Wait(trace, 0));
  // Hiding the owner ends its routines for good; showing it again does not bring them back.
  owner->object()->SetActive(false);
  owner->object()->SetActive(true);
  world.Step(0.1f);
  EXPECT_EQ(trace, "waited ");
}

// The routine keeps its argument until it ends, so the argument's deleter runs as the routine
// goes.
Routine Hold(std::shared_ptr<void>) { co_await NextFrame{}; }

TEST_F(WorldTest, WhatARoutineHoldsMayStopOthersAsItGoes) {
  std::string trace;
  Tracer* other = Add("a");
  // A shared_ptr made with a deleter calls it even for a null pointer. Each holder thus stops the
  // routines of other in the middle of the world's own work on routines, before the wait of 0.2 is
  // over.
  for (int i = 0; i < 2; ++i)
    world.StartRoutine(Hold(std::shared_ptr<void>(nullptr, [=](void*) { other->StopRoutines(); })));
  other->StartRoutine(Wait(trace, 0.2f));
  world.Step(0.1f);
  world.Step(1);
  EXPECT_EQ(trace, "");
}

TEST_F(WorldTest, PlacesFollowParentsAnchorsAndTurns) {
  Object* parent = Object::Make("parent");
  parent->SetRect({.size_delta = {200, 100}});
  parent->SetLocalPosition({10, 0, 0});
  parent->SetLocalScale({2, 2, 1});
  Object* corner = Object::Make("corner", parent);
  corner->SetRect({.anchor_min = {1, 1}, .anchor_max = {1, 1}, .pivot = {1, 1}, .position = {-5, -5}});
  // The parent's upper right corner is at (100, 50), less 5 each way (95, 45). Doubled and moved
  // by 10 that gives (200, 90).
  EXPECT_EQ(corner->Position(), Vector3(10 + 2 * 95, 2 * 45));
  Object* wide = Object::Make("wide", parent);
  wide->SetRect({.anchor_min = {0, 0}, .anchor_max = {1, 1}, .size_delta = {-20, 0}});
  // Stretched between the anchors, size_delta is added to the parent's size: 200 - 20 = 180.
  EXPECT_EQ(wide->Size(), (Vector2{180, 100}));
  Vector3 place = corner->Position();
  // Keeping the world place moves the former parent's scale into the object's own.
  corner->SetParent(nullptr, true);
  EXPECT_EQ(corner->Position(), place);
  EXPECT_EQ(corner->LocalScale(), Vector3(2, 2, 1));

  Object* turned = Object::Make("turned");
  turned->SetLocalAngles({0, 90, 0});
  // A quarter turn about y carries the z axis onto x.
  EXPECT_NEAR(turned->ToWorld({0, 0, 1}).x, 1, 1e-5);
  EXPECT_NEAR(turned->LocalAngles().y, 90, 1e-3);
  EXPECT_NEAR(turned->ToLocal(turned->ToWorld({1, 2, 3})).z, 3, 1e-5);
}

}  // namespace
