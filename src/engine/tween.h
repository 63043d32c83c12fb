// Tweens. The arguments are the target, the end value and the duration in seconds; options are chained:
//
//   Tween::Move(card, home, 0.3f).Ease(Ease::OutBack).OnEnd([this] { Ready(); });
//   m_pulse = Sequence(this).Append(Tween::Scale(icon, 1.2f, 0.1f)).Append(Tween::Scale(icon, 1, 0.1f)).Loops();
//
// A tween starts automatically in the next frame. It reads its start value when its delay is over, and ends when its
// time is up or its target is destroyed. The default ease is OutQuad. Times are game time.
#pragma once

#include <functional>

#include "engine/curve.h"
#include "engine/live.h"
#include "engine/ref.h"

class CanvasGroup;
class Graphic;
class Image;
class Object;
struct TweenState;

// A handle to a tween that may be running, finished or absent; all operations are safe in each case.
class Tween {
 public:
  Tween() = default;
  explicit Tween(Ref<Record> state) : m_state(std::move(state)) {}  // for implementing new kinds

  enum class Space { Local, World, Anchored };

  static Tween Move(Object* object, Vector3 to, float seconds, Space space = Space::Local);
  static Tween MoveX(Object* object, float to, float seconds, Space space = Space::Local);
  static Tween MoveY(Object* object, float to, float seconds, Space space = Space::Local);
  static Tween Scale(Object* object, Vector3 to, float seconds);
  static Tween Scale(Object* object, float to, float seconds);  // all axes
  static Tween ScaleX(Object* object, float to, float seconds);
  static Tween ScaleY(Object* object, float to, float seconds);
  // Local angles in degrees, each the shorter way round; relative ones as far as they are given.
  static Tween Rotate(Object* object, Vector3 to, float seconds);
  static Tween RotateZ(Object* object, float to, float seconds);
  static Tween Color(Graphic* graphic, ::Color to, float seconds);
  static Tween Fade(Graphic* graphic, float to, float seconds);
  static Tween Fade(CanvasGroup* group, float to, float seconds);
  static Tween Fill(Image* image, float to, float seconds);
  // Passes each value to the callback; stops when the owner, if given, is destroyed.
  static Tween Number(Entity* owner, float from, float to, float seconds, std::function<void(float)> set);
  // Jumps about its place, `vibrato` times a second and less and less. A randomness of 0 stays on one line, 90 doesn't.
  static Tween Shake(Object* object, float seconds, Vector3 strength, int vibrato = 10, float randomness = 90);
  // Swings the scale out by `punch` and back past its start, by the part `elasticity` of it.
  static Tween PunchScale(Object* object, Vector3 punch, float seconds, int vibrato = 10, float elasticity = 1);

  Tween& Ease(::Ease ease);
  Tween& Ease(Curve curve);  // from time 0 to 1
  Tween& Delay(float seconds);
  Tween& From();      // stands at the given value at once, and runs to where it was
  Tween& Relative();  // adds the given value to where it starts
  // A negative count loops for ever. Each pass restarts or, back and forth, reverses the previous one.
  Tween& Loops(int count = -1, bool back_and_forth = false);
  Tween& Unscaled();             // by real time, whatever the time scale
  Tween& Owner(Entity* entity);  // also stops when this is destroyed; for callbacks that use more than the target
  // Callbacks: when it starts to move (in a sequence, on each pass), after each step, when it completes, and when Stop
  // ends it early. None is called while it runs backwards or after its target is destroyed.
  Tween& OnStart(std::function<void()> callback);
  Tween& OnStep(std::function<void()> callback);
  Tween& OnEnd(std::function<void()> callback);
  Tween& OnStop(std::function<void()> callback);

  bool IsRunning() const;  // paused ones count as well
  void Stop();             // where it stands; OnEnd is not called
  void Finish();           // jumps to the end and calls the callbacks as on normal completion
  void Pause();
  void Resume();
  void Rewind();         // back to where it started, and waits there; Resume runs it again
  void PlayBackwards();  // from where it stands to where it started
  float Length() const;  // with delay and all passes; endless ones count one

  // These affect all tweens of an object and its components, or of one component.
  static void StopAll(const Entity* target);
  static void FinishAll(const Entity* target);

 protected:
  static TweenState* StateOf(const Tween& tween);
  TweenState* state() const { return StateOf(*this); }
  Ref<Record> m_state;
};

// Tweens that run as one: in series, in parallel or at given times. Steps may be sequences themselves.
class Sequence : public Tween {
 public:
  explicit Sequence(Entity* owner = nullptr);  // stops when the owner is destroyed
  Sequence& Append(Tween step);                // after all that is in it
  Sequence& Join(Tween step);                  // together with the one added last
  Sequence& Insert(float seconds, Tween step);
  Sequence& Wait(float seconds);
  Sequence& WaitFirst(float seconds);  // before all that is in it
  Sequence& Call(std::function<void()> callback);
};
