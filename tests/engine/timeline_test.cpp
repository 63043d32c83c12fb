/*
 * Plays small timelines on an object in a world that is stepped by hand. A timeline moves its
 * object along a curve, calls methods by name at set times and runs clips on other objects.
 * SignalNote collects what it was told, and the tests compare that and the positions after exact
 * spans of time.
 */
#include "engine/timeline.h"

#include <gtest/gtest.h>

#include "engine/world.h"

// Switches an object for as long as the clip runs.
struct SwitchClip : TimelineClip {
  void OnStart(Timeline&) override { m_target->SetActive(true); }
  void OnStop(Timeline&) override { m_target->SetActive(false); }
  Live<Object> m_target;
};
MEMBERS(SwitchClip, TimelineClip, m_target)

struct SignalNote : Component {
  void Signal(std::string text) { notes += text + " "; }
  void Complete() { notes += "complete "; }
  std::string notes;
};
MEMBERS(SignalNote, Component, Signal, Complete)

namespace {

struct TimelineTest : testing::Test {
  // A sixteenth of a second is exact in a float, so the steps add up without error and positions
  // can be compared with EXPECT_EQ.
  void Pass(float seconds) {
    for (; seconds > 0; seconds -= 0.0625f) world.Step(0.0625f);
  }
  // Reading empties the notes, so a check sees just what came since the last one.
  std::string Notes() { return std::exchange(note->notes, {}); }

  World world;
  Object* object = Object::Make("text");
  Object* glow = Object::Make("glow", object);
  SignalNote* note = object->Add<SignalNote>();
  Timeline* timeline = object->Add<Timeline>();
};

TEST_F(TimelineTest, PlaysItsClipsEventsAndCurvesAndTellsItsEnd) {
  timeline->m_asset = TimelineAsset::Parse(R"(<timeline>
    <curve y="0 0, 0.5 100"/>
    <event at="0.25" call="Signal" text="flash"/>
    <SwitchClip at="0.5" seconds="0.5" target="glow"/>
  </timeline>)",
                                           "Fly.timeline");
  timeline->m_end.Add([&] { note->Complete(); });
  glow->SetActive(false);
  // The clip sets the length: it ends at 0.5 + 0.5, after the last key of the curve.
  EXPECT_EQ(timeline->Length(), 1);
  timeline->Play();
  Pass(0.25f);
  EXPECT_EQ(object->LocalPosition().y, 50);
  EXPECT_EQ(Notes(), "flash ");
  EXPECT_FALSE(glow->IsActive());
  Pass(0.5f);
  EXPECT_TRUE(glow->IsActive());
  Pass(0.25f);
  EXPECT_FALSE(glow->IsActive());
  EXPECT_EQ(Notes(), "complete ");
  EXPECT_FALSE(timeline->IsPlaying());
  EXPECT_EQ(object->LocalPosition().y, 100) << "it stays as the end left it";

  timeline->Play();
  // Play puts the object at the start of the curve at once, before a step is made.
  EXPECT_EQ(object->LocalPosition().y, 0);
  Pass(0.5f);
  // Stopping halfway still runs the clip's OnStop, but the end isn't told, however long the world
  // goes on.
  timeline->Stop();
  EXPECT_FALSE(glow->IsActive());
  Pass(1);
  EXPECT_EQ(Notes(), "flash ");
}

TEST_F(TimelineTest, ItsEndComesWithoutAnAssetToo) {
  timeline->m_end.Add([&] { note->Complete(); });
  object->SetActive(false);
  object->SetActive(true);
  // Showing the object starts the timeline, but its end waits for the next step.
  EXPECT_EQ(Notes(), "");
  Pass(0.0625f);
  EXPECT_EQ(Notes(), "complete ");
}

}  // namespace
