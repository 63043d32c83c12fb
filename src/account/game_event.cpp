/*
 * Passes changes of items and statistics on to listeners through a single shared instance, which
 * is made on first use.
 */
#include "account/game_event.h"

#include "account/account_data.h"
#include "net/protocol/common.h"

GameEvent* GameEvent::Instance() {
  static GameEvent instance;
  return &instance;
}

void GameEvent::ItemNotify(const Protocol::OperateItem& operation) const {
  if (!itemListener.HasListeners()) return;
  List<GameItemUpdate> updates;
  // The count is read from the player's state, not from the operation, so the state must have
  // taken the operation in first.
  for (const auto& item : operation.items)
    updates.push_back({item->itemId, AccountData::Instance()->GetItemCount(item->itemId)});
  itemListener(updates);
}

void GameEvent::DBStatisticsInfoNotify(const Protocol::DBStatistics& statistics) const {
  statisticsListener(Protocol::StatisticsType(statistics.type), statistics.value);
}

MEMBERS(GameItemUpdate, void, itemID, nowNum)
MEMBERS(GameEvent, void, Instance, itemListener, statisticsListener, ItemNotify, DBStatisticsInfoNotify)
