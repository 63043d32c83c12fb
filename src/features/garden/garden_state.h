// The garden as the server has last told it. Buildings and holes are known by their position in their lists, not by the
// ids in them. What the server hasn't sent, and rows that a table lacks, read as empty.
#pragma once

#include "engine/list.h"
#include "engine/ref.h"

namespace Protocol {
enum MillId : int32_t;
struct MillHole;
struct MillItem;
}  // namespace Protocol

struct GardenEventData;

inline constexpr uint32_t kGardenPoints = 225;

// What stands in the garden besides the buildings of Protocol::MillId.
inline constexpr auto kSmithy = Protocol::MillId(0), kTraining = Protocol::MillId(8),
                      kIdentifyRoom = Protocol::MillId(10);

Ref<Protocol::MillItem> MillOf(Protocol::MillId building);
Ref<Protocol::MillHole> HoleOf(const Protocol::MillItem& mill, size_t position);
const GardenEventData& GardenRow(uint32_t id);
uint32_t GardenPoints();
std::string WorkTime(const GardenEventData& row, uint32_t level);  // "04:00:00"

// The entry at that position, or an empty one beyond the end.
template <class T>
T EntryAt(const List<T>& list, size_t position) {
  return position < list.size() ? list[position] : T();
}

enum class WorkState { Lock, Open, Working, Complete };
// Of whatever takes time once it has begun: work in a hole, an upgrade, the forge.
WorkState StateOfWork(bool has_begun, uint64_t end_time);
int64_t SecondsUntil(uint64_t end_time);  // below 0 once it has passed
