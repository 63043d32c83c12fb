/*
 * Loads scenes into a world and reads from a trace which objects woke and which were destroyed, in
 * order. A load is only a request: the change happens in a later step of the world, so each test
 * steps before it looks. Trace() empties what it returns.
 */
#include "engine/scene.h"

#include <gtest/gtest.h>

// Tells what happens to its scene, and may ask for the next one when it starts.
struct SceneTracer : Component {
  static std::string trace;
  static Ref<Template> next;
  void Awake() override { trace += "+" + name() + " "; }
  void Start() override {
    // Emptied before the load is asked for, so only the first Start() makes the request.
    if (next) World::Current().Get<Scenes>().Load(std::exchange(next, nullptr));
  }
  void OnDestroy() override { trace += "-" + name() + " "; }
};
std::string SceneTracer::trace;
Ref<Template> SceneTracer::next;
MEMBERS(SceneTracer, Component)

namespace {

struct SceneTest : testing::Test {
  SceneTest() { SceneTracer::trace.clear(); }
  static Ref<Template> Scene(const char* name, const char* elements) {
    // The name ends in ".xml", but Scenes::current() gives it without the ending.
    return Template::Parse("<scene>" + std::string(elements) + "</scene>", name);
  }
  std::string Trace() { return std::exchange(SceneTracer::trace, {}); }

  World world;
  Scenes& scenes = world.Get<Scenes>();
  Ref<Template> login =
      Scene("Login.xml", "<managers name='Net' class='SceneTracer'/><node name='a' class='SceneTracer'/>");
  Ref<Template> lobby = Scene("Lobby.xml", "<node name='b' class='SceneTracer'/><node name='c' class='SceneTracer'/>");
};

TEST_F(SceneTest, ManagersAreMadeOnceAndStay) {
  scenes.Load(login);
  // Nothing is made before the world steps.
  EXPECT_EQ(Trace(), "");
  world.Step(0.1f);
  EXPECT_EQ(Trace(), "+Net +a ");
  EXPECT_EQ(scenes.current(), "Login");
  scenes.Load(lobby);
  // Both loads are carried out in one step, one after the other: b and c are made and destroyed
  // again. Net, a manager, appears neither as removed nor as made anew.
  scenes.Load(login);
  world.Step(0.1f);
  EXPECT_EQ(Trace(), "-a +b +c -b -c +a ");
}

TEST_F(SceneTest, AChangeAskedForInAStartIsntLost) {
  // The request comes while the step that brings in Login is still running; the second step has to
  // carry it out.
  SceneTracer::next = lobby;
  scenes.Load(login);
  world.Step(0.1f);
  world.Step(0.1f);
  EXPECT_EQ(Trace(), "+Net +a -a +b +c ");
  EXPECT_EQ(scenes.current(), "Lobby");
}

TEST_F(SceneTest, ALoadOverFramesKeepsTheOldSceneUntilTheNewOneStands) {
  scenes.Load(login);
  world.Step(0.1f);
  Trace();
  // After one step the load has progressed but the trace is empty, so a still stands. The second
  // step removes a and wakes b and c together.
  auto load = scenes.LoadOverFrames(lobby);
  world.Step(0.1f);
  EXPECT_GT(load->progress(), 0);
  EXPECT_FALSE(load->IsDone());
  EXPECT_EQ(Trace(), "");
  world.Step(0.1f);
  EXPECT_EQ(load->progress(), 1);
  EXPECT_EQ(Trace(), "-a +b +c ");
  auto empty = scenes.LoadOverFrames(Scene("Empty.xml", ""));
  world.Step(0.1f);
  EXPECT_TRUE(empty->IsDone());
  EXPECT_THROW(scenes.Load("No such scene"), Error);
}

}  // namespace
