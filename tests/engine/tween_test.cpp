/*
 * Runs tweens and sequences in a world stepped by hand and compares values, callbacks and running
 * state at exact moments. A tween takes its start value when it begins, drives one property of its
 * target and tells its end. A sequence lays such tweens on a common time line and can be stopped,
 * rewound or repeated like one of them. Curves, gradients and SmoothDamp are tried at the end
 * without the fixture.
 */
#include "engine/tween.h"

#include <gtest/gtest.h>

#include "engine/canvas.h"
#include "engine/graphic.h"
#include "engine/tween_animation.h"
#include "engine/world.h"

namespace {

struct TweenTest : testing::Test {
  // The callback writes into the fixture, so the order of the words is the order in which the
  // callbacks ran.
  std::function<void()> Note(const char* what) {
    return [this, what] { notes += std::string(what) + " "; };
  }
  std::string Notes() { return std::exchange(notes, {}); }
  // Steps of a sixteenth of a second, which floats hold exactly.
  void Pass(float seconds) {
    for (; seconds > 0; seconds -= 0.0625f) world.Step(0.0625f);
  }
  float x() const { return object->LocalPosition().x; }

  std::string notes;
  World world;
  // A Live handle rather than a plain pointer, since one test destroys the object and then still
  // passes it to a tween.
  Live<Object> object = Object::Make("object");
};

TEST_F(TweenTest, EasesMeetTheirEnds) {
  // Relies on InOutBounce being the last value of the enum; an ease added after it would be left
  // out.
  for (int i = 0; i <= int(Ease::InOutBounce); ++i) {
    EXPECT_NEAR(Eased(Ease(i), 0), 0, 1e-5) << i;
    EXPECT_NEAR(Eased(Ease(i), 1), 1, 1e-5) << i;
  }
  EXPECT_FLOAT_EQ(Eased(Ease::OutQuad, 0.5f), 0.75f);
  EXPECT_FLOAT_EQ(Eased(Ease::InOutCubic, 0.25f), 0.0625f);
  // This ease shoots past its goal before it settles, so a value above 1 is right here.
  EXPECT_GT(Eased(Ease::OutBack, 0.6f), 1);
}

TEST_F(TweenTest, MovesFromWhereItStandsWhenTheDelayIsOver) {
  Tween tween = Tween::MoveX(object, 10, 1).Ease(Ease::Linear).Delay(0.5f).OnStart(Note("start")).OnEnd(Note("end"));
  // Moved during the delay, so the way leads from 2 to 10 and half of it ends at 6.
  object->SetLocalPosition({2, 5});
  Pass(0.5f);
  EXPECT_EQ(x(), 2);
  EXPECT_EQ(Notes(), "start ");
  object->SetLocalPosition({2, 7});
  Pass(0.5f);
  EXPECT_EQ(object->LocalPosition(), Vector3(6, 7)) << "the other axes are left to others";
  Pass(0.5f);
  EXPECT_EQ(x(), 10);
  EXPECT_EQ(Notes(), "end ");
  EXPECT_FALSE(tween.IsRunning());
  // On a tween that has ended, both calls do nothing and tell nothing.
  tween.Stop();
  tween.Finish();
  EXPECT_EQ(Notes(), "");
}

TEST_F(TweenTest, StopsFinishesAndEndsWithItsObject) {
  Tween stopped = Tween::MoveX(object, 8, 1).Ease(Ease::Linear).OnEnd(Note("end")).OnStop(Note("stop"));
  Pass(0.5f);
  // Stop leaves the object where it is, half of the way to 8, and calls OnStop instead of OnEnd.
  stopped.Stop();
  Pass(0.5f);
  EXPECT_EQ(x(), 4);
  EXPECT_EQ(Notes(), "stop ");

  Tween::MoveX(object, 8, 1).OnEnd(Note("moved"));
  Tween::Scale(object, 3, 1).OnEnd(Note("scaled"));
  Tween other = Tween::MoveX(Object::Make("other"), 8, 1);
  // Jumps the object's tweens to their ends and calls OnEnd in the order in which they were made;
  // the tween of another object runs on.
  Tween::FinishAll(object);
  EXPECT_EQ(x(), 8);
  EXPECT_EQ(object->LocalScale(), Vector3(3, 3, 3));
  EXPECT_EQ(Notes(), "moved scaled ");
  EXPECT_TRUE(other.IsRunning());

  auto* group = object->Add<CanvasGroup>();
  Tween fade = Tween::Fade(group, 0, 1), step = Tween::MoveX(object, 0, 1);
  Tween sequence = Sequence().Append(step).Append(Tween::MoveX(other.IsRunning() ? object : nullptr, 1, 1));
  // Reaches the fade as well, although its target is a component of the object and not the object
  // itself.
  Tween::StopAll(object);
  EXPECT_FALSE(fade.IsRunning());
  Pass(0.5f);
  EXPECT_EQ(x(), 8) << "a step stands still while its sequence goes on";
  EXPECT_TRUE(sequence.IsRunning());

  Tween::MoveX(object, 0, 1).OnEnd(Note("end")).OnStop(Note("gone"));
  // It would loop for ever, but its one step belongs to the object, so it ends when that is
  // destroyed.
  Tween endless = Sequence().Append(Tween::ScaleX(object, 2, 1)).Loops();
  Destroy(object);
  Pass(0.125f);
  EXPECT_EQ(Notes(), "") << "what the callbacks use may be gone as well";
  EXPECT_FALSE(endless.IsRunning());
  EXPECT_FALSE(Tween::MoveX(object, 0, 1).Ease(Ease::InSine).IsRunning()) << "made for an object that is gone";
}

TEST_F(TweenTest, LoopsRelativeAndFrom) {
  // The start is read at the first step, after the object was put at 1. The way is 1 to 5, then
  // back again: 3 after a quarter of a second and 3 again half a second later.
  Tween::MoveX(object, 4, 0.5f).Ease(Ease::Linear).Relative().Loops(-1, true);
  object->SetLocalPosition({1, 0});
  Pass(0.25f);
  EXPECT_EQ(x(), 3);
  Pass(0.5f);
  EXPECT_EQ(x(), 3) << "on the way back";
  Tween::StopAll(object);

  // Both passes run from 3 to 4, so the middle of the second is at 3.5. The end is told once,
  // after the last pass.
  Tween::MoveX(object, 4, 0.5f).Ease(Ease::Linear).Loops(2).OnEnd(Note("end"));
  Pass(0.75f);
  EXPECT_EQ(x(), 3.5f) << "the second pass starts where the first did";
  Pass(0.25f);
  EXPECT_EQ(x(), 4);
  EXPECT_EQ(Notes(), "end ");

  // From swaps the ends: the object jumps to 0 at once and travels back to the 4 where it stood.
  Tween::MoveX(object, 0, 1).Ease(Ease::Linear).From();
  EXPECT_EQ(x(), 0);
  Pass(0.5f);
  EXPECT_EQ(x(), 2);
}

TEST_F(TweenTest, TurnsTheShorterWay) {
  object->SetLocalAngles({0, 0, -30});
  // From -30 to 10 it turns 40 degrees through zero, and three quarters of that end at 0.
  Tween::RotateZ(object, 10, 1).Ease(Ease::Linear);
  Pass(0.75f);
  EXPECT_NEAR(object->LocalAngles().z, 0, 0.01f);
  Pass(0.25f);
  // A relative turn isn't shortened, or 360 degrees would be no turn at all: half of it leads from
  // 10 to 190.
  Tween::RotateZ(object, 360, 1).Ease(Ease::Linear).Relative();
  Pass(0.5f);
  EXPECT_NEAR(object->LocalAngles().z, 190, 0.01f);
}

TEST_F(TweenTest, ASequenceRunsItsStepsInTime) {
  Sequence sequence;
  // Append starts where the sequence ends so far, Join together with the step before it, and
  // Insert at the given time. The first move fills 0 to 0.5, the wait lasts until 0.75 and the
  // inner sequence until 1, while MoveY runs beside them from 0.5 to 0.75.
  sequence.Append(Tween::MoveX(object, 8, 0.5f).Ease(Ease::Linear).OnStart(Note("a")).OnEnd(Note("b")))
      .Join(Tween::Scale(object, 3, 0.25f).OnEnd(Note("scaled")))
      .Wait(0.25f)
      .Append(Sequence().Append(Tween::MoveX(object, 0, 0.25f).Ease(Ease::Linear)).Call(Note("back")))
      .Insert(0.5f, Tween::MoveY(object, 1, 0.25f))
      .OnEnd(Note("end"));
  EXPECT_EQ(sequence.Length(), 1);
  Pass(0.25f);
  EXPECT_EQ(Notes(), "a scaled ");
  EXPECT_EQ(x(), 4);
  Pass(0.25f);
  EXPECT_EQ(Notes(), "b ");
  // Now at 0.875, halfway through the inner move from 8 to 0 and past the end of MoveY.
  Pass(0.375f);
  EXPECT_EQ(object->LocalPosition(), Vector3(4, 1));
  Pass(0.125f);
  EXPECT_EQ(Notes(), "back end ");

  // One long frame brings it to the same end, with all that it tells.
  Sequence().Append(Tween::MoveX(object, 8, 1).OnEnd(Note("1"))).Append(Tween::MoveX(object, 5, 1).OnEnd(Note("2")));
  world.Step(9);
  EXPECT_EQ(x(), 5);
  EXPECT_EQ(Notes(), "1 2 ");
}

TEST_F(TweenTest, SequencesRepeatRewindAndFinish) {
  Tween pulse = Sequence()
                    .WaitFirst(0.25f)
                    .Append(Tween::MoveX(object, 4, 0.25f).Ease(Ease::Linear))
                    .Append(Tween::MoveX(object, 0, 0.25f).Ease(Ease::Linear).OnEnd(Note("beat")))
                    .Loops();
  Pass(1.125f);
  EXPECT_EQ(x(), 2);
  EXPECT_EQ(Notes(), "beat ");
  Pass(3);
  EXPECT_EQ(Notes(), "beat beat beat beat ");
  // Rewind also pauses: the object stays at 0 until Resume, which begins with the wait again.
  pulse.Rewind();
  EXPECT_EQ(x(), 0);
  Pass(1);
  EXPECT_EQ(x(), 0);
  pulse.Resume();
  Pass(0.5f);
  EXPECT_EQ(x(), 4);
  // Even an endless sequence can be finished; it goes to the end of its pass, where the object is
  // at 0.
  pulse.Finish();
  EXPECT_EQ(x(), 0);
  EXPECT_FALSE(pulse.IsRunning());

  Tween slide = Tween::MoveX(object, 8, 0.5f).Ease(Ease::Linear);
  Pass(1);
  // A tween that has ended can still be played backwards from its end, and it ends again at its
  // start.
  slide.PlayBackwards();
  Pass(0.25f);
  EXPECT_EQ(x(), 4);
  Pass(0.25f);
  EXPECT_EQ(x(), 0);
  EXPECT_FALSE(slide.IsRunning());
}

TEST_F(TweenTest, CallbacksMayChangeWhatRuns) {
  Tween again;
  // The callback replaces the handle of the very tween that is calling it. The second tween is
  // stopped before it can run, while the third, made after StopAll, must survive.
  again = Tween::MoveX(object, 8, 0.25f).OnEnd([&] {
    again = Tween::MoveX(object, 0, 0.25f).OnEnd(Note("second"));
    Tween::StopAll(object);
    again = Tween::MoveX(object, 0, 0.25f).OnEnd(Note("third"));
  });
  Pass(1);
  EXPECT_EQ(Notes(), "third ");
  Sequence sequence;
  // Stopping from within its own call keeps the sequence from going on to the next one, though
  // both are due at the same moment.
  sequence.Call([&] { sequence.Stop(); }).Call(Note("never"));
  Pass(1);
  EXPECT_EQ(Notes(), "");
}

TEST_F(TweenTest, FollowsTheTimeScaleUnlessTold) {
  // With the clock's scale at zero the plain move stands still, and the unscaled number still gets
  // halfway from 2 to 4.
  world.clock.time_scale = 0;
  float number = 0;
  Tween::MoveX(object, 8, 1);
  Tween::Number(object, 2, 4, 1, [&](float now) { number = now; }).Ease(Ease::Linear).Unscaled();
  Pass(0.5f);
  EXPECT_EQ(x(), 0);
  EXPECT_EQ(number, 3);
}

TEST_F(TweenTest, ShakesAndPunchesComeBackToTheirStart) {
  object->SetLocalPosition({5, 6, 7});
  Tween::Shake(object, 1, {20, 20, 0}, 20, 90);
  Tween::PunchScale(object, {0.5f, 0, 0}, 1, 4);
  float farthest = 0, widest = 0, narrowest = 2;
  // 59 steps of a sixtieth stay just short of the full second, so both tweens are still running
  // when the extremes are taken.
  for (int i = 0; i < 59; ++i) {
    world.Step(1.0f / 60);
    farthest = std::max(farthest, Length(object->LocalPosition() - Vector3(5, 6, 7)));
    widest = std::max(widest, object->LocalScale().x);
    narrowest = std::min(narrowest, object->LocalScale().x);
  }
  EXPECT_GT(farthest, 5);
  EXPECT_LT(farthest, 40);
  EXPECT_GT(widest, 1.4f);
  EXPECT_LT(narrowest, 0.8f);
  Pass(0.5f);
  // Compared exactly: the end must restore the start itself and leave no remainder of the swing.
  EXPECT_EQ(object->LocalPosition(), Vector3(5, 6, 7));
  EXPECT_EQ(object->LocalScale(), Vector3(1, 1, 1));
}

TEST_F(TweenTest, DrivesColoursAndFill) {
  auto* image = object->Add<Image>();
  Tween::Color(image, {0, 0.5f, 1, 1}, 0.5f);
  Tween::Fill(image, 0, 0.5f);
  Pass(0.5f);
  EXPECT_EQ(image->color(), (Color{0, 0.5f, 1, 1}));
  EXPECT_EQ(image->fill(), 0);
  // Fade drives the alpha alone and keeps the colour that the earlier tween reached.
  Tween::Fade(image, 0, 0.5f);
  Pass(0.5f);
  EXPECT_EQ(image->color(), (Color{0, 0.5f, 1, 0}));
}

TEST_F(TweenTest, ATemplateHangsOneOnAnObject) {
  // Hidden while it is set up, because the animation plays when its object is shown and needs its
  // goal by then.
  object->SetActive(false);
  auto* animation = object->Add<TweenAnimation>();
  animation->m_to = {8, 0};
  object->SetActive(true);
  Pass(1);
  EXPECT_EQ(x(), 8);
  animation->PlayBackwards();
  Pass(1);
  EXPECT_EQ(x(), 0);
  object->SetActive(false);
  object->SetActive(true);
  Pass(1);
  EXPECT_EQ(x(), 8) << "it plays again when it is shown";
}

TEST(Curve, GoesThroughItsKeysAndNeverBeyond) {
  Curve curve = Curve::Read("0 0, 0.5 -4, 1 -4, 2 0");
  EXPECT_EQ(curve.At(-1), 0);
  EXPECT_EQ(curve.At(0.75f), -4);
  EXPECT_EQ(curve.At(3), 0);
  // A smooth curve could easily dip below the two equal keys at -4; the small margin is for
  // rounding.
  for (float time = 0; time < 2; time += 0.01f) EXPECT_GE(curve.At(time), -4.0001f);
  EXPECT_FLOAT_EQ(Curve::Read("0 1, 4 3").At(1), 1.5f) << "two keys make a straight line";
  // The two further numbers of a key are its slopes. With flat ends the value is 3t² - 2t³, which
  // is 0.1875 - 0.03125 at a quarter.
  EXPECT_FLOAT_EQ(Curve::Read("0 0 0 0, 1 1 0 0").At(0.25f), 0.15625f);
  // Keys that go back in time are refused, as is a time without a value.
  EXPECT_THROW(Curve::Read("1 0, 0 1"), Error);
  EXPECT_THROW(Curve::Read("0"), Error);
  Gradient gradient = Gradient::Read("0 black, 1 #ff0000");
  EXPECT_EQ(gradient.At(0.5f), (Color{0.5f, 0, 0, 1}));
}

TEST(SmoothDampTest, ArrivesWithoutOvershootingAtAnyFrameRate) {
  // The longest step is over three times the smoothing time of 0.15, where a careless spring would
  // swing past its goal.
  for (float delta : {0.004f, 1.0f / 30, 0.5f}) {
    Vector3 place, velocity;
    for (float time = 0; time < 1; time += delta) {
      const float before = place.x;
      // The velocity is carried from one frame to the next and must be kept along with the place.
      place = SmoothDamp(place, {100, 0}, velocity, 0.15f, delta);
      ASSERT_GE(place.x, before);
      ASSERT_LE(place.x, 100);
    }
    EXPECT_NEAR(place.x, 100, 0.01f);
  }
}

}  // namespace
