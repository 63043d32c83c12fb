/*
 * Builds tweens and sequences and gives callers handles to control them. The factories fill a
 * state, and Run aims it at its target and adds it to the TweenSystem; the setters then change
 * that state and do nothing on an empty handle. SwingTween covers shakes and punches. A
 * SequenceState takes its steps over from the system and drives them by its own time, so a step
 * must not be controlled as a tween of its own afterwards.
 */
#include "engine/tween.h"

#include "engine/canvas.h"
#include "engine/graphic.h"
#include "engine/tween_state.h"

namespace {

struct NumberTween : ValueTween {
  float from = 0, to = 0;
  std::function<void(float)> set;
  void Apply(float t) override {
    Guard("a tween's number", [&] { set(Lerp(from, to, Part(t))); });
  }
  // Lets go of the function too, and with it of whatever it has captured.
  void Release() override {
    TweenState::Release();
    set = nullptr;
  }
};

// Goes through points about the place where it starts, nearer and nearer, and ends there.
struct SwingTween : TweenState {
  const MotionValue* value = nullptr;
  Vector3 start, strength;
  int points = 2;
  float randomness = 0;
  float elasticity = -1;  // below 0: jumps about; else swings along the strength
  uint32_t seed = 0;

  // Reads three floats into start through its first one, so the value has to have three
  // components, as position and scale do.
  void ReadStart() override { value->read(*target, &start.x); }
  // The place depends on the time alone, so how it got there doesn't matter, and running backwards
  // retraces the same path.
  void Travel(double, double to) override { Place(to); }
  void Place(double to) override {
    if (!target) return;
    // Counts in points: with 5 points, half the length gives 2.5, midway between points 2 and 3.
    // Without a length it goes straight to the last point, which is the start.
    float place = length > 0 ? float(PassAt(to).time / length) * float(points) : float(points);
    int last = std::min(int(place), points);
    Vector3 now = start + Lerp(Point(last), Point(last + 1), Eased(Ease::InOutSine, place - float(last)));
    value->write(*target, &now.x);
  }

  // From -1 to 1, always the same for the same point.
  float Random(uint32_t number) const {
    // A hash instead of a generator with a state, as each point is computed anew in every frame
    // and must not move. The unsigned products are meant to wrap.
    uint32_t bits = seed * 747796405u + number * 2891336453u;
    bits = (bits ^ (bits >> 16)) * 0x45d9f3bu;
    bits = (bits ^ (bits >> 16)) * 0x45d9f3bu;
    // The upper 24 bits divided by 2^23 give 0 to just below 2.
    return float(bits >> 8) / float(1 << 23) - 1;
  }
  Vector3 Point(int number) const {
    // The first and last points have no offset, so the value ends exactly where it started.
    if (number <= 0 || number >= points) return {};
    // With 5 points, the points 1 to 4 keep 1, 0.8, 0.6 and 0.4 of the strength, on alternating
    // sides.
    float left = 1 - float(number - 1) / float(points), side = number % 2 ? 1 : -1;
    // With elasticity 0.5 those become 1, -0.4, 0.6 and -0.2. At 0 the value never swings past its
    // start.
    if (elasticity >= 0) return strength * left * (side > 0 ? 1 : -elasticity);
    // Turned by 45 degrees, give or take the randomness. At exactly 45, sine and cosine times the
    // root of 2 are 1, so each axis gets its full strength.
    float turn = (45 + Random(uint32_t(number)) * randomness) * std::numbers::pi_v<float> / 180;
    return strength * Vector3(std::cos(turn), std::sin(turn), std::sin(turn)) *
           (std::numbers::sqrt2_v<float> * left * side);
  }
};

// Plays other tweens at given times on its own clock. Forward passes walk the steps with MoveTo;
// jumps and backward passes place them with PlaceAt.
struct SequenceState : TweenState {
  struct Step {
    float start;
    Ref<TweenState> tween;
  };
  std::vector<Step> steps;  // by start, equal ones as they were added
  float last_start = 0;     // of the step added last

  void Add(float start, Ref<TweenState> tween) {
    // It would leave the sequence without a finite length.
    if (tween->IsEndless()) throw Error("an endless tween can't be a step of a sequence");
    // From here on only the sequence moves it. Its own handle no longer counts as running, so Stop
    // and Finish on that do nothing.
    tween->listed = false;
    moves |= tween->moves;
    last_start = start;
    // A step at 2 that lasts 3 seconds stretches a length of 4 to 5; one that ends earlier changes
    // nothing.
    length = std::max(length, start + float(tween->End()));
    auto place = std::ranges::upper_bound(steps, start, {}, &Step::start);
    steps.insert(place, {start, std::move(tween)});
  }

  // With its owner, or when everything that it moves is gone.
  bool IsGone() const override {
    // One remaining step that can still move something keeps the sequence going. If there are only
    // callbacks, none of them gone, it goes on as well.
    if (TweenState::IsGone()) return true;
    bool some_gone = false;
    for (const Step& step : steps) {
      bool gone = step.tween->IsGone();
      if (!gone && step.tween->moves) return false;
      some_gone |= gone;
    }
    return some_gone;
  }

  // Splits the way into passes, so that a long frame doesn't skip steps. With length 2, going from
  // 1 to 5 walks to 2, rewinds, walks to 2 again, rewinds and walks to 1.
  void Travel(double from, double to) override {
    const double now = time;  // a callback may stop or rewind it
    for (int pass = PassAt(from).number, last = PassAt(to).number;; ++pass) {
      double begin = double(pass) * length, end = pass == last ? to : begin + length;
      // Odd passes run from the end to the start: half a second into one of length 2 places the
      // steps at 1.5.
      if (back_and_forth && pass % 2)
        PlaceSteps(length - (end - begin));
      else
        Walk(end - begin);
      if (ended || time != now || pass >= last) return;
      // Each new pass starts from the beginning. Back and forth needs no rewind, since a pass
      // begins where the last one ended.
      if (!back_and_forth) PlaceSteps(0);
    }
  }
  void Walk(double to) {
    const double now = time;
    // The steps are sorted, so the first one that starts later ends the loop. The tolerance lets a
    // step begin on time despite rounding.
    for (size_t i = 0; i < steps.size() && steps[i].start <= to + 1e-6; ++i) {
      // Held here, since a callback may change the list during the call.
      Ref<TweenState> step = steps[i].tween;
      if (step->done || step->ended || step->IsGone()) continue;
      // In the step's own time: at 2, a step that starts at 1.5 is moved to 0.5.
      step->MoveTo(std::max(to - steps[i].start, 0.0));
      if (ended || time != now) return;
    }
  }
  void Place(double to) override { PlaceSteps(PassAt(to).time); }
  // In reverse order: where several steps drive the same value, the earliest one is applied last and decides.
  void PlaceSteps(double to) {
    for (size_t i = steps.size(); i-- > 0;) {
      TweenState& step = *steps[i].tween;
      // Steps that lie ahead are put at their start, and those already past at their end.
      double time = std::clamp(to - steps[i].start, 0.0, step.End());
      // A step that is already at its time is left alone, except at 0, where it is placed again.
      if (!step.ended && !step.IsGone() && (step.time != time || time == 0)) step.PlaceAt(time);
    }
  }
  // Nested sequences come first. A step marked as ended is passed over by Walk and PlaceSteps,
  // while the rest of the sequence plays on.
  void StopSteps(const Entity* entity) override {
    for (Step& step : steps) {
      step.tween->StopSteps(entity);
      if (step.tween->Moves(entity)) step.tween->ended = true;
    }
  }
  void Release() override {
    TweenState::Release();
    for (Step& step : steps) step.tween->Release();
  }
};

// Every tween made here passes through this. The tween is in the system before the caller sets its
// options, so those have to be set before it first moves. Negative durations count as 0.
template <class T>
Tween Run(Ref<T> tween, Entity* target, float seconds) {
  tween->Aim(target);
  tween->length = std::max(seconds, 0.0f);
  World::Current().Get<TweenSystem>().Add(tween);
  return Tween(tween);
}

Tween To(const MotionValue& value, Entity* target, std::initializer_list<float> to, float seconds, int first = 0) {
  return TweenValue(value, target, first, to, seconds);
}

const std::vector<Ref<TweenState>>& Tweens() { return World::Current().Get<TweenSystem>().tweens(); }

const MotionValue& PositionIn(Tween::Space space) {
  if (space == Tween::Space::Anchored) return MotionValue::kAnchoredPosition;
  return space == Tween::Space::World ? MotionValue::kWorldPosition : MotionValue::kPosition;
}

Tween Swing(const MotionValue& value, Object* object, Vector3 strength, float seconds, int vibrato, float elasticity) {
  if (!object) return {};
  auto tween = New<SwingTween>();
  tween->value = &value;
  tween->strength = strength;
  // Vibrato counts points per second: 10 over half a second make 5. With fewer than 2 there would
  // be no point away from the start.
  tween->points = std::max(int(float(vibrato) * seconds), 2);
  tween->elasticity = elasticity;
  return Run(tween, object, seconds);
}

}  // namespace

// Moves a run of components of the value, beginning at `first`; MoveY, for example, gives one
// number at index 1. The numbers are copied unchecked, so tween->to must have room for them; the
// callers here pass at most four.
Tween TweenValue(const MotionValue& value, Entity* target, int first, std::span<const float> to, float seconds) {
  if (!target) return {};
  auto tween = New<PropertyTween>();
  tween->value = &value;
  tween->first = first;
  tween->count = int(to.size());
  std::ranges::copy(to, tween->to);
  return Run(tween, target, seconds);
}

Tween Tween::Move(Object* object, Vector3 to, float seconds, Space space) {
  // An anchored position has two components, so z is dropped.
  if (space == Space::Anchored) return To(MotionValue::kAnchoredPosition, object, {to.x, to.y}, seconds);
  return To(PositionIn(space), object, {to.x, to.y, to.z}, seconds);
}
Tween Tween::MoveX(Object* object, float to, float seconds, Space space) {
  return To(PositionIn(space), object, {to}, seconds, 0);
}
Tween Tween::MoveY(Object* object, float to, float seconds, Space space) {
  return To(PositionIn(space), object, {to}, seconds, 1);
}
Tween Tween::Scale(Object* object, Vector3 to, float seconds) {
  return To(MotionValue::kScale, object, {to.x, to.y, to.z}, seconds);
}
Tween Tween::Scale(Object* object, float to, float seconds) { return Scale(object, {to, to, to}, seconds); }
Tween Tween::ScaleX(Object* object, float to, float seconds) { return To(MotionValue::kScale, object, {to}, seconds); }
Tween Tween::ScaleY(Object* object, float to, float seconds) {
  return To(MotionValue::kScale, object, {to}, seconds, 1);
}
Tween Tween::Rotate(Object* object, Vector3 to, float seconds) {
  return To(MotionValue::kAngles, object, {to.x, to.y, to.z}, seconds);
}
Tween Tween::RotateZ(Object* object, float to, float seconds) {
  return To(MotionValue::kAngles, object, {to}, seconds, 2);
}
Tween Tween::Color(Graphic* graphic, ::Color to, float seconds) {
  return To(MotionValue::kColor, graphic, {to.r, to.g, to.b, to.a}, seconds);
}
Tween Tween::Fade(Graphic* graphic, float to, float seconds) {
  // Component 3 is the alpha; the other three are left to whatever else drives them.
  return To(MotionValue::kColor, graphic, {to}, seconds, 3);
}
Tween Tween::Fade(CanvasGroup* group, float to, float seconds) {
  return To(MotionValue::kGroupAlpha, group, {to}, seconds);
}
Tween Tween::Fill(Image* image, float to, float seconds) { return To(MotionValue::kFill, image, {to}, seconds); }

Tween Tween::Number(Entity* owner, float from, float to, float seconds, std::function<void(float)> set) {
  auto tween = New<NumberTween>();
  tween->from = from;
  tween->to = to;
  tween->set = std::move(set);
  return Run(tween, owner, seconds);
}

Tween Tween::Shake(Object* object, float seconds, Vector3 strength, int vibrato, float randomness) {
  // Each shake gets another seed, so that several at once don't move alike.
  static uint32_t shakes = 0;
  // The negative elasticity selects the random turns in Point.
  Tween made = Swing(MotionValue::kPosition, object, strength, seconds, vibrato, -1);
  if (auto* tween = static_cast<SwingTween*>(made.state())) {
    tween->randomness = randomness;
    tween->seed = ++shakes;
  }
  return made;
}

Tween Tween::PunchScale(Object* object, Vector3 punch, float seconds, int vibrato, float elasticity) {
  // Kept from going below 0, which would turn the punch into a shake.
  return Swing(MotionValue::kScale, object, punch, seconds, vibrato, std::max(elasticity, 0.0f));
}

TweenState* Tween::StateOf(const Tween& tween) { return static_cast<TweenState*>(tween.m_state.get()); }

Tween& Tween::Ease(::Ease ease) {
  // Shakes, punches and sequences aren't ValueTweens, so an ease has no effect on them.
  if (auto* tween = dynamic_cast<ValueTween*>(state())) tween->ease = ease;
  return *this;
}
Tween& Tween::Ease(Curve curve) {
  if (auto* tween = dynamic_cast<ValueTween*>(state())) tween->curve = std::make_unique<Curve>(std::move(curve));
  return *this;
}
Tween& Tween::Delay(float seconds) {
  if (state()) state()->delay = std::max(seconds, 0.0f);
  return *this;
}
Tween& Tween::From() {
  if (auto* tween = dynamic_cast<PropertyTween*>(state())) tween->StartAtGiven();
  return *this;
}
Tween& Tween::Relative() {
  if (auto* tween = dynamic_cast<PropertyTween*>(state())) tween->relative = true;
  return *this;
}
Tween& Tween::Loops(int count, bool back_and_forth) {
  if (state()) state()->loops = count, state()->back_and_forth = back_and_forth;
  return *this;
}
Tween& Tween::Unscaled() {
  if (state()) state()->unscaled = true;
  return *this;
}
Tween& Tween::Owner(Entity* entity) {
  if (state()) state()->owner = entity, state()->has_owner = true;
  return *this;
}
Tween& Tween::OnStart(std::function<void()> callback) {
  if (state()) state()->on_start = std::move(callback);
  return *this;
}
Tween& Tween::OnStep(std::function<void()> callback) {
  if (state()) state()->on_step = std::move(callback);
  return *this;
}
Tween& Tween::OnEnd(std::function<void()> callback) {
  if (state()) state()->on_end = std::move(callback);
  return *this;
}
Tween& Tween::OnStop(std::function<void()> callback) {
  if (state()) state()->on_stop = std::move(callback);
  return *this;
}

bool Tween::IsRunning() const { return state() && state()->listed && !state()->ended; }

void Tween::Stop() {
  if (!IsRunning()) return;
  // Set before the callback, so that a Stop from within it does nothing. The callback isn't told
  // once the tween is gone.
  state()->ended = true;
  if (!state()->IsGone()) state()->Tell("the stop of a tween", state()->on_stop);
}

void Tween::Finish() {
  if (!IsRunning() || state()->IsGone()) return Stop();
  Ref<Record> kept = m_state;  // a callback may let go of it
  TweenState& tween = *state();
  // Raises the count of loops to include the current pass, so that End() lies at or beyond it: in
  // pass number 2 it becomes at least 3, while a larger count stays and is played out. The delay
  // is taken off because passes are counted from after it.
  tween.loops = std::max(tween.loops, tween.PassAt(std::max(tween.time - tween.delay, 0.0)).number + 1);
  tween.MoveTo(tween.End());
}

void Tween::Pause() {
  if (state()) state()->paused = true;
}

// Also turns a backward tween forward and revives a stopped one. A tween at its end stays there,
// and one that has left the system is added again.
void Tween::Resume() {
  if (!state()) return;
  state()->paused = state()->backwards = false;
  if (state()->time >= state()->End() && !state()->IsEndless()) return;
  state()->ended = false;
  if (!state()->listed) World::Current().Get<TweenSystem>().Add(Ref<TweenState>(state()));
}

// Stays at the start until Resume, as it is paused too.
void Tween::Rewind() {
  if (!state() || state()->IsGone()) return;
  state()->PlaceAt(0);
  state()->paused = true;
}

void Tween::PlayBackwards() {
  // At 0 there is no way back to go.
  if (!state() || state()->time == 0) return;
  state()->paused = state()->ended = false;
  state()->backwards = true;
  if (!state()->listed) World::Current().Get<TweenSystem>().Add(Ref<TweenState>(state()));
}

float Tween::Length() const { return state() ? float(state()->End()) : 0; }

void Tween::StopAll(const Entity* target) {
  if (!target) return;
  // The count is read once, so tweens that callbacks add beyond it aren't stopped. Each one is
  // held by a Ref, as the list may change during the call.
  for (size_t i = 0, count = Tweens().size(); i < count; ++i) {
    Ref<TweenState> tween = Tweens()[i];
    // Steps inside sequences are ended on their own, so a sequence can go on without those that
    // move the target.
    tween->StopSteps(target);
    if (tween->Moves(target)) Tween(tween).Stop();
  }
}

void Tween::FinishAll(const Entity* target) {
  if (!target) return;
  for (size_t i = 0, count = Tweens().size(); i < count; ++i)
    if (Ref<TweenState> tween = Tweens()[i]; tween->Moves(target)) Tween(tween).Finish();
}

// Starts in the system with length 0, which grows as steps are added.
Sequence::Sequence(Entity* owner) : Tween(Run(New<SequenceState>(), owner, 0)) {}

Sequence& Sequence::Insert(float seconds, Tween step) {
  if (TweenState* tween = StateOf(step)) static_cast<SequenceState*>(state())->Add(seconds, Ref<TweenState>(tween));
  return *this;
}
// Starts at the present length, thus after all the steps and waits so far. After steps of 2
// seconds and 1 second, the next one starts at 3.
Sequence& Sequence::Append(Tween step) { return Insert(state()->length, std::move(step)); }
// Starts together with the step added last, even if that one was inserted earlier in the sequence.
Sequence& Sequence::Join(Tween step) {
  return Insert(static_cast<SequenceState*>(state())->last_start, std::move(step));
}
Sequence& Sequence::Wait(float seconds) {
  // Only the length grows, so the pause shows in where the next Append starts, or at the end of
  // the pass.
  state()->length += seconds;
  return *this;
}
Sequence& Sequence::WaitFirst(float seconds) {
  auto& sequence = *static_cast<SequenceState*>(state());
  // All starts move by the same amount, so the steps stay sorted.
  for (auto& step : sequence.steps) step.start += seconds;
  sequence.last_start += seconds;
  sequence.length += seconds;
  return *this;
}
Sequence& Sequence::Call(std::function<void()> callback) {
  // An empty tween without length or owner whose end is the callback. It moves nothing, so it
  // doesn't keep a sequence going whose targets are gone.
  return Append(Number(nullptr, 0, 0, 0, [](float) {}).OnEnd(std::move(callback)));
}
