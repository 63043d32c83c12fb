/*
 * Decides when a load over several frames pauses, and whether to load ahead.
 */
#include "battle/scene/preload/preload_pace.h"

#include "foundation/debug_output.h"
#include "foundation/device_info.h"

bool PreloadPace::Step() {
  // With 40 loads the interval is 2, giving 20 pauses; below 16 there are none.
  const size_t interval = m_total / 16;
  ++m_count;
  return interval >= 1 && m_count % interval == 0;
}

float PreloadPace::Progress() const { return float(m_count) / float(m_total); }

bool SkipsPreload(std::string_view operation) {
  if (DeviceInfoGetter::IsNull() || !DeviceInfoGetter::Instance()->isLessThan1024MB) return false;
  DebugOutput::Log(Format("{0} return : isLessThan1024MB == true", operation));
  return true;
}
