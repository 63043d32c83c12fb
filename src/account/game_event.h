// Tells screens that show counts when the player's items or statistics change.
#pragma once

#include "engine/event.h"

namespace Protocol {
enum StatisticsType : int32_t;
struct DBStatistics;
struct OperateItem;
}  // namespace Protocol

struct GameItemUpdate {
  uint32_t itemID = 0;
  uint32_t nowNum = 0;  // after the change
};

enum class GameEventEnum { ItemNotify, StatisticsNotify };

class GameEvent {
 public:
  static GameEvent* Instance();

  // An operation of the server that the player's state has taken in.
  void ItemNotify(const Protocol::OperateItem& operation) const;
  void DBStatisticsInfoNotify(const Protocol::DBStatistics& statistics) const;

  Event<List<GameItemUpdate>> itemListener;
  Event<Protocol::StatisticsType, int32_t> statisticsListener;
};
