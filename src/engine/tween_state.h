// The internals of a running tween; other code uses tween.h.
#pragma once

#include "engine/motion_value.h"
#include "engine/tween.h"
#include "engine/world.h"

struct TweenState : Record {
  // `time` counts from the start and includes the delay.
  double time = 0;
  float length = 0;  // of one pass, without the delay
  float delay = 0;
  int loops = 1;  // below 0: endless
  bool back_and_forth = false;
  bool unscaled = false;

  bool read = false;     // has read its start values
  bool started = false;  // in this pass of the sequence that it is a step of
  bool done = false;     // its time is up
  bool ended = false;    // runs no more
  bool paused = false;
  bool backwards = false;
  bool listed = false;  // runs by itself, not as a step
  uint64_t made_in_frame = 0;

  Live<Entity> target, owner;
  const Entity* object = nullptr;  // that of a target that is a component
  bool has_target = false, has_owner = false;
  bool moves = false;  // it, or one of its steps, has a target that can be destroyed

  std::function<void()> on_start, on_step, on_end, on_stop;

  bool IsEndless() const { return loops < 0 && length > 0; }
  double End() const { return delay + double(length) * std::max(loops, 1); }
  bool Moves(const Entity* entity) const { return target && (target.get() == entity || object == entity); }
  void Aim(Entity* entity);

  void MoveTo(double to);   // forward, with callbacks
  void PlaceAt(double to);  // anywhere, without
  void Tell(const char* what, const std::function<void()>& callback);

  virtual bool IsGone() const { return (has_target && !target) || (has_owner && !owner); }
  virtual void ReadStart() {}
  virtual void Travel(double from, double to) = 0;  // within the passes; forward with the callbacks of the steps
  virtual void Place(double to) = 0;
  virtual void StopSteps(const Entity*) {}
  virtual void Release();  // drops the callbacks, which may hold a reference to this tween

  struct Pass {
    int number;
    double time;  // within it, turned round in the passes that run back
    bool back;
  };
  Pass PassAt(double position) const;
};

// A tween of plain values, which depend on nothing but the part of the pass that is done.
struct ValueTween : TweenState {
  Ease ease = Ease::OutQuad;
  std::unique_ptr<Curve> curve;

  float Part(float t) const { return curve ? curve->At(t) : Eased(ease, t); }
  virtual void Apply(float t) = 0;  // not eased yet
  void Travel(double, double to) override { Place(to); }
  void Place(double to) override { Apply(length > 0 ? float(PassAt(to).time / length) : 1); }
};

// From one state of a target's value to another; of a value with several numbers perhaps only some.
struct PropertyTween : ValueTween {
  const MotionValue* value = nullptr;
  int first = 0, count = 0;
  float from[4] = {}, to[4] = {};
  bool relative = false;

  void ReadStart() override;
  void Apply(float t) override;
  void Write(const float* numbers);
  void StartAtGiven();
};

// Tweens some components of a value, from index `first` on. A null target gives an empty tween.
Tween TweenValue(const MotionValue& value, Entity* target, int first, std::span<const float> to, float seconds);

class TweenSystem : public System {
 public:
  ~TweenSystem() override;
  void Run(Phase phase) override;
  int Order() const override { return 30; }
  void Add(Ref<TweenState> tween);
  const std::vector<Ref<TweenState>>& tweens() const { return m_tweens; }

 private:
  std::vector<Ref<TweenState>> m_tweens;
};
