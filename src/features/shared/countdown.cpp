/*
 * Measures the server's clock against a stored end; the owner starts it, ticks it and acts on the
 * single true.
 */
#include "features/shared/countdown.h"

#include "foundation/time_mgr.h"
#include "ui/fill.h"

void Countdown::Start(uint64_t end) {
  endTime = end;
  isUpdateTime = true;
}

void Countdown::Stop() { isUpdateTime = false; }
bool Countdown::HasTimeLeft() const { return TimeMgr::Instance()->GetCurrentServerTime() < endTime; }

bool Countdown::Tick(std::initializer_list<Text*> texts) {
  if (!isUpdateTime) return false;
  const uint64_t serverTime = TimeMgr::Instance()->GetCurrentServerTime();
  // Reaching the end exactly counts as over, so the unsigned subtraction below yields at least 1.
  if (serverTime >= endTime) {
    Stop();
    return true;
  }
  const std::string deltaTimeStr = TimeMgr::Instance()->ConvertHHMMSS(endTime - serverTime);
  for (Text* text : texts) SetText(text, deltaTimeStr);
  return false;
}
