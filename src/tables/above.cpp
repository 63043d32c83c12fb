#include "tables/above.h"

#include "engine/log.h"
#include "net/protocol/match.h"

TablesAbove& AboveTables() {
  static TablesAbove above = {
      .level = []() -> uint32_t {
        PENDING("the player's state");
        return 1;
      },
      .has_cleared = [](uint32_t) -> bool {
        PENDING("the player's state");
        return false;
      },
      .has_cleared_activity = [](uint32_t) -> bool {
        PENDING("the player's state");
        return false;
      },
      .has_awakened = [](uint32_t) -> bool {
        PENDING("the player's state");
        return false;
      },
      .item_count = [](uint32_t) -> uint32_t {
        PENDING("the player's state");
        return 0;
      },
      .item_or_money_count = [](uint32_t) -> uint32_t {
        PENDING("the player's state");
        return 0;
      },
      .statistic = [](uint32_t) -> uint32_t {
        PENDING("the player's state");
        return 0;
      },
      .can_answer_today = []() -> bool {
        PENDING("the player's state");
        return false;
      },
      .has_taken_event_reward = [](uint32_t) -> bool {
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
      .announcements = []() -> std::string {
        PENDING("LoadResourceMgr");
        return "[]";
      },
      .storage_url = []() -> std::string {
        PENDING("OssPathTool");
        return {};
      },
  };
  return above;
}
