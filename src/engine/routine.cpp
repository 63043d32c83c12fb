/*
 * Turns each thing a routine can await into a condition in its RoutineState, and links the states
 * of routines that wait for one another. Stopping a routine follows these links inwards.
 */
#include "engine/routine.h"

#include "engine/world.h"

RoutineState::~RoutineState() {
  if (step) step.destroy();
}

// Only marks the state as done; the coroutine frame lives on until the state's destructor destroys
// it.
void RoutineHandle::Stop() {
  if (!m_state) return;
  m_state->done = true;
  // Also stops the routine that this one awaits.
  if (Ref<RoutineState> inner = m_state->waits_for; inner && inner->waiter == m_state) RoutineHandle(inner).Stop();
}

Routine::Wait Routine::promise_type::WaitFor(std::function<bool()> ready) {
  state->ready = std::move(ready);
  state->waits_since = World::Current().clock.frame;
  return {*state};
}

Routine::Wait Routine::promise_type::await_transform(Seconds wait) {
  double end = World::Current().clock.time + wait.seconds;
  return WaitFor([end] { return World::Current().clock.time >= end; });
}

Routine::Wait Routine::promise_type::await_transform(RealSeconds wait) {
  double end = World::Current().clock.unscaled_time + wait.seconds;
  return WaitFor([end] { return World::Current().clock.unscaled_time >= end; });
}

Routine::Wait Routine::promise_type::await_transform(Routine routine) {
  // Set before the start, because StartRoutine already runs the routine up to its first co_await,
  // and Stop needs the link to recognise the inner routine as its own.
  routine.m_state->waiter = Ref<RoutineState>(state);
  if (state->done) routine.m_state->done = true;  // stopped while it ran: what it starts now ends with it
  return await_transform(World::Current().StartRoutine(std::move(routine), state->has_owner ? state->owner : nullptr));
}

Routine::Wait Routine::promise_type::await_transform(RoutineHandle routine) {
  state->waits_for = routine.m_state;
  return WaitFor([state = state] { return !state->waits_for || state->waits_for->done; });
}
