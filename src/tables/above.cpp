#include "tables/above.h"

#include "engine/log.h"
#include "net/protocol/match.h"

TablesAbove& AboveTables() {
  static TablesAbove above = {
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
