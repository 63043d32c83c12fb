// Steps over time, written as coroutines:
//
//   Routine Intro::Play() {
//     ShowLogo();
//     co_await Seconds{2.5f};
//     co_await Until{[this] { return m_loaded; }};
//     co_await Fade(1);            // another routine
//   }
//
// A routine runs up to its first co_await inside the call that starts it. Pass parameters by value: references may
// dangle. An exception ends it and propagates to the routine that awaits it, or else to the log.
#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>

#include "engine/live.h"
#include "engine/ref.h"

struct NextFrame {};
struct EndOfFrame {};
struct Seconds {  // of game time
  float seconds;
};
struct RealSeconds {  // whatever the time scale
  float seconds;
};
struct Until {
  // Captures [this], [&] or numbers: where it is awaited, g++ 12 destroys anything else twice.
  template <class Condition>
  requires std::is_trivially_destructible_v<Condition> Until(Condition condition) : condition(std::move(condition)) {}
  std::function<bool()> condition;
};

class Routine;

// The state of a running routine: what it awaits, and which routine awaits it.
struct RoutineState : Record {
  std::coroutine_handle<> step;
  std::function<bool()> ready;  // null: resume at the next opportunity
  bool at_end_of_frame = false;
  bool done = false;
  uint64_t waits_since = 0;  // the frame in which the wait began
  std::exception_ptr failure;
  Ref<RoutineState> waits_for, waiter;
  Live<Entity> owner;
  bool has_owner = false;
  ~RoutineState() override;
};

class RoutineHandle {
 public:
  RoutineHandle() = default;
  explicit RoutineHandle(Ref<RoutineState> state) : m_state(std::move(state)) {}
  bool IsRunning() const { return m_state && !m_state->done; }
  void Stop();  // harmless when it has ended

 private:
  friend class Routine;
  friend class World;
  Ref<RoutineState> m_state;
};

class Routine {
 public:
  struct Wait {
    RoutineState& state;
    bool await_ready() const { return state.waits_for && state.waits_for->done; }
    void await_suspend(std::coroutine_handle<>) const {}
    void await_resume() const {
      Ref<RoutineState> awaited = std::move(state.waits_for);
      if (awaited && awaited->failure) std::rethrow_exception(std::exchange(awaited->failure, nullptr));
    }
  };

  struct promise_type {
    RoutineState* state = new RoutineState;  // which owns this frame

    Routine get_return_object() {
      state->step = std::coroutine_handle<promise_type>::from_promise(*this);
      return Routine(Ref<RoutineState>(state));
    }
    std::suspend_always initial_suspend() const { return {}; }
    std::suspend_always final_suspend() const noexcept { return {}; }
    void return_void() const {}
    void unhandled_exception() { state->failure = std::current_exception(); }

    Wait await_transform(NextFrame) { return WaitFor(nullptr); }
    Wait await_transform(EndOfFrame) {
      state->at_end_of_frame = true;
      return WaitFor(nullptr);
    }
    Wait await_transform(Seconds wait);
    Wait await_transform(RealSeconds wait);
    Wait await_transform(Until wait) { return WaitFor(std::move(wait.condition)); }
    Wait await_transform(Routine routine);
    Wait await_transform(RoutineHandle routine);
    Wait WaitFor(std::function<bool()> ready);
  };

  Routine(Routine&&) = default;
  Routine& operator=(Routine&&) = default;

 private:
  friend class World;
  explicit Routine(Ref<RoutineState> state) : m_state(std::move(state)) {}
  Ref<RoutineState> m_state;
};
