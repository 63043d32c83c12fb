/*
 * Moves the running tweens on in the motion phase and turns elapsed time into written values. The
 * system calls MoveTo or PlaceAt, which keep the time and the flags and pass the time after the
 * delay to Travel or Place; plain values find their part of a pass with PassAt, ease it and write
 * it. Callbacks may stop or rewind the tween, so MoveTo checks its state before going on.
 */
#include "engine/tween_state.h"

namespace {

constexpr double kLittle = 1e-6;  // what is left of a second after adding up frames

}  // namespace

void TweenState::Aim(Entity* entity) {
  target = entity;
  has_target = moves = entity != nullptr;
  auto* component = dynamic_cast<Component*>(entity);
  object = component ? component->object() : nullptr;
}

void TweenState::Tell(const char* what, const std::function<void()>& callback) {
  if (callback) Guard(what, callback);
}

TweenState::Pass TweenState::PassAt(double position) const {
  if (length <= 0) return {0, 0, false};
  // The number is held at the last pass: with length 2 and 3 loops, position 6 gives pass 2 at
  // time 2, not the start of a fourth. Back and forth with length 1, position 1.25 is 0.25 into
  // pass 1, turned round to 0.75.
  int number = int((position + kLittle) / length);
  if (loops >= 0) number = std::min(number, std::max(loops, 1) - 1);
  double time = std::clamp(position - double(number) * length, 0.0, double(length));
  bool back = back_and_forth && number % 2 != 0;
  return {number, back ? length - time : time, back};
}

void TweenState::MoveTo(double to) {
  double from = time;
  if (!IsEndless() && to >= End() - kLittle) to = End();
  time = to;
  if (to < delay) return;
  if (!read) ReadStart();
  read = true;
  if (!started) {
    started = true;
    Tell("the start of a tween", on_start);
    if (ended || time != to) return;  // the callback has stopped or rewound the tween
  }
  Travel(std::max(from - delay, 0.0), to - delay);
  if (ended || time != to) return;
  Tell("a step of a tween", on_step);
  if (ended || time != to || IsEndless() || to < End()) return;
  done = true;
  // A step isn't ended, as its sequence may run it again in another pass.
  ended = listed;
  Tell("the end of a tween", on_end);
}

void TweenState::PlaceAt(double to) {
  time = to;
  done = false;
  started = started && to > delay;
  if (read) Place(std::max(to - delay, 0.0));
}

void TweenState::Release() { on_start = on_step = on_end = on_stop = nullptr; }

void PropertyTween::ReadStart() {
  float now[4];
  value->read(*target, now);
  for (int i = 0; i < count; ++i) {
    from[i] = now[first + i];
    if (relative) to[i] += from[i];
    if (value != &MotionValue::kAngles || relative) continue;
    // The shorter way round.
    float turn = std::fmod(to[i] - from[i], 360.0f);
    if (turn > 180) turn -= 360;
    if (turn < -180) turn += 360;
    // The start is shifted, not the end, so the tween lands on the given angle: from 350 to 10 the
    // turn is -340, then 20, and it runs from -10 to 10.
    from[i] = to[i] - turn;
  }
}

void PropertyTween::StartAtGiven() {
  ReadStart();
  read = true;
  std::swap(from, to);
  Write(from);
}

void PropertyTween::Apply(float t) {
  float part = Part(t), numbers[4];
  for (int i = 0; i < count; ++i) numbers[i] = Lerp(from[i], to[i], part);
  Write(numbers);
}

void PropertyTween::Write(const float* numbers) {
  if (!target) return;
  if (count == value->count) return value->write(*target, numbers);
  float all[4];
  value->read(*target, all);
  std::copy_n(numbers, count, all + first);
  value->write(*target, all);
}

TweenSystem::~TweenSystem() {
  for (auto& tween : m_tweens) tween->Release();
}

void TweenSystem::Add(Ref<TweenState> tween) {
  tween->made_in_frame = World::Current().clock.frame;
  tween->listed = true;
  m_tweens.push_back(std::move(tween));
}

void TweenSystem::Run(Phase phase) {
  if (phase != Phase::Motion) return;
  const Clock& clock = World::Current().clock;
  // The count is taken first and an index is used because callbacks may add tweens, which can
  // reallocate the vector; new ones wait for the next frame.
  for (size_t i = 0, count = m_tweens.size(); i < count; ++i) {
    TweenState& tween = *m_tweens[i];  // kept by the list, which only grows meanwhile
    if (!tween.listed || tween.ended || tween.paused || tween.made_in_frame == clock.frame) continue;
    if (tween.IsGone()) {
      tween.ended = true;
      continue;
    }
    float delta = tween.unscaled ? clock.unscaled_delta : clock.delta;
    if (delta == 0) continue;
    Guard("a tween", [&] {
      if (!tween.backwards) return tween.MoveTo(tween.time + delta);
      tween.PlaceAt(std::max(tween.time - delta, 0.0));
      tween.ended = tween.time == 0;
    });
  }
  std::erase_if(m_tweens, [](Ref<TweenState>& tween) {
    if (tween->listed && !tween->ended) return false;
    // One that is no longer listed runs as a step and still needs its callbacks.
    if (tween->listed) tween->Release();
    tween->listed = false;
    return true;
  });
}
