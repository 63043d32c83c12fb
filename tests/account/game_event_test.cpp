/*
 * Checks how account events reach their listeners. An item operation arrives as one list of
 * updates, a statistic as its type and value, and listeners are called in the order in which they
 * were added. Each Add returns a handle, by which that one registration can be removed.
 */
#include "account/game_event.h"

#include "account/account_data.h"
#include "engine/world.h"
#include "net/protocol/common.h"

namespace {

TEST(GameEvent, TellsEveryListenerInOrder) {
  World world;
  GameEvent& event = *GameEvent::Instance();
  Protocol::OperateItem operation;
  operation.items = {New<Protocol::DBItemInfo>(), New<Protocol::DBItemInfo>()};
  operation.items[1]->itemId = 7;
  event.ItemNotify(operation);  // without a listener, or it would read the player's state, which this test lacks

  // From here on there are listeners, so notifying reads the player's state and needs an account.
  Object::Make("account")->Add<AccountData>();
  std::string heard;
  auto listener = [&](const List<GameItemUpdate>& updates) {
    heard += std::to_string(updates.size()) + (updates.empty() ? "" : ":" + std::to_string(updates[1].itemID)) + " ";
  };
  int first = event.itemListener.Add(listener);
  event.itemListener.Add(listener);
  event.ItemNotify(operation);
  // The same function is registered twice, and the handle removes one registration. So the first
  // notice is heard twice as "2:7", the next once, and the empty operation once as "0".
  event.itemListener.Remove(first);
  event.ItemNotify(operation);
  event.ItemNotify({});
  EXPECT_EQ(heard, "2:7 2:7 2:7 0 ");

  Protocol::DBStatistics statistics;
  statistics.type = 256;
  statistics.value = -3;
  // Without a listener this notice has no effect; `heard` is set by the second one.
  event.DBStatisticsInfoNotify(statistics);
  event.statisticsListener.Add([&](Protocol::StatisticsType type, int32_t value) {
    heard = std::to_string(type) + "=" + std::to_string(value);
  });
  event.DBStatisticsInfoNotify(statistics);
  EXPECT_EQ(heard, "256=-3");
}

}  // namespace
