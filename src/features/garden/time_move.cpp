/*
 * Runs a countdown as a routine that redraws the text, waits a second and corrects itself by the
 * server's clock. StartTimer, Stop and the routine share allSec and IsWor.
 */
#include "features/garden/time_move.h"

#include "account/math_helper.h"
#include "engine/format.h"
#include "engine/routine_value.h"
#include "foundation/time_mgr.h"
#include "ui/fill.h"

namespace {

constexpr int64_t kLeap = 5;  // seconds; a slow frame takes less

int64_t ServerTime() {
  // Without a TimeMgr both readings are 0, so each wait counts as one second.
  auto time = TimeMgr::Instance();
  return time ? int64_t(time->GetCurrentServerTime()) : 0;
}

std::string InOneUnit(int64_t seconds) {
  // Rounds down: 3599 gives 59m and 7199 gives 1h.
  if (seconds >= 3600) return std::to_string(seconds / 3600) + "h";
  if (seconds >= 60) return std::to_string(seconds / 60) + "m";
  return std::to_string(seconds) + "s";
}

}  // namespace

TimeLook TimeMove::Clock() { return {.is_clock = true}; }
TimeLook TimeMove::Pattern(std::string text) { return {.pattern = std::move(text)}; }
TimeLook TimeMove::Progress(Image* image, float full_seconds) {
  return {.progress = image, .full_seconds = full_seconds};
}

void TimeMove::StartTimer(int64_t seconds, TimeLook look, Finish finish) {
  allSec = seconds;
  m_server_time = ServerTime();
  if (IsWor) return;
  IsWor = true;
  // After Stop the old routine may still be in its wait; setting IsWor again would revive it
  // beside the new one.
  m_count.Stop();
  m_count = StartRoutine(TimeWork(std::move(look), std::move(finish)));
}

void TimeMove::Stop() { IsWor = false; }
void TimeMove::OnDisable() { Stop(); }

Routine TimeMove::TimeWork(TimeLook look, Finish finish) {
  while (IsWor) {
    Show(look);
    if (allSec < 1) break;
    co_await Seconds{1};
    // The server's clock leaps when it is set or the device has slept.
    const int64_t passed = ServerTime() - m_server_time;
    m_server_time += passed;
    // From 100 left, 3 seconds passed gives 99, 60 gives 40, and 60 backwards gives 160.
    allSec -= std::abs(passed) > kLeap ? passed : 1;
  }
  if (!IsWor) co_return;
  // Cleared first, so that a start from within finish begins a new count.
  IsWor = false;
  if (finish) finish();
}

void TimeMove::Show(const TimeLook& look) {
  const int64_t left = std::max<int64_t>(allSec, 0);
  SetText(Get<Text>(),
          look.is_clock ? MathHelper::GetFormatTime(int32_t(left)) : Format(look.pattern, InOneUnit(left)));
  // With 30 of 120 seconds left, the fill is 0.75.
  if (look.progress && look.full_seconds > 0) look.progress->SetFill(1 - float(left) / look.full_seconds);
}

MEMBERS(TimeMove, Component, allSec, IsWor, StartTimer, Stop, OnDisable, TimeWork)
