/*
 * Reads the garden's state and its table, giving empty objects instead of null so that callers can
 * go on without tests.
 */
#include "features/garden/garden_state.h"

#include "account/account_data.h"
#include "account/math_helper.h"
#include "net/protocol/garden.h"
#include "tables/garden.h"

Ref<Protocol::MillItem> MillOf(Protocol::MillId building) {
  const auto& garden = Player().gardenInfo;
  // Id 1 is entry 0; id 0 wraps to a huge position, which EntryAt answers with an empty entry.
  const auto mill = garden ? EntryAt(garden->items, size_t(building) - 1) : nullptr;
  return mill ? mill : New<Protocol::MillItem>();
}

Ref<Protocol::MillHole> HoleOf(const Protocol::MillItem& mill, size_t position) {
  if (auto hole = EntryAt(mill.holes, position)) return hole;
  auto free = New<Protocol::MillHole>();
  free->index = uint32_t(position) + 1;
  return free;
}

const GardenEventData& GardenRow(uint32_t id) {
  static const GardenEventData empty;
  auto row = GardenInfoStaticDataSingleton::Instance()->GetStaticData(id);
  return row ? *row : empty;
}

uint32_t GardenPoints() { return Player().GetItemCount(kGardenPoints); }

std::string WorkTime(const GardenEventData& row, uint32_t level) {
  // The table holds minutes: 240 at level 1, entry 0, becomes 14400 seconds, shown as 04:00:00.
  return MathHelper::GetFormatTime(int32_t(EntryAt(row.m_NeedTime, level - 1)) * 60);
}

WorkState StateOfWork(bool has_begun, uint64_t end_time) {
  if (!has_begun) return WorkState::Open;
  // Exactly 0 seconds left already counts as complete.
  return SecondsUntil(end_time) > 0 ? WorkState::Working : WorkState::Complete;
}

// Both times are made signed before subtracting: end 100 at time 130 gives -30, not a huge number.
int64_t SecondsUntil(uint64_t end_time) { return int64_t(end_time) - int64_t(MathHelper::GetNowTime()); }
