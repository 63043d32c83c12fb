#include "tables/above.h"

#include "engine/log.h"
#include "net/protocol/match.h"

TablesAbove& AboveTables() {
  static TablesAbove above = {
      .has_awakened = [](uint32_t) -> bool {
        PENDING("the player's state");
        return false;
      },
      .is_sheet_complete = [](const MonthMultiSheetCfg&) -> bool {
        PENDING("MonthMultiMgr");
        return false;
      },
      .is_activity_closed = [](const OperationActivityCfg&) -> bool {
        PENDING("OperationActivityMgr");
        return false;
      },
      .pet_talents = [](bool) -> List<Ref<Protocol::ActorTalentInfo>> {
        PENDING("BattleLogicStatic");
        return {};
      },
  };
  return above;
}
