/*
 * Holds the single TablesAbove, created on first use so that hand-ins during program start find it
 * whatever their order; only pet_talents has a default, an empty list.
 */
#include "tables/above.h"

#include "engine/log.h"
#include "net/protocol/match.h"

TablesAbove& AboveTables() {
  static TablesAbove above = {
      .pet_talents = [](bool) -> List<Ref<Protocol::ActorTalentInfo>> {
        PENDING("BattleLogicStatic");
        return {};
      },
  };
  return above;
}
