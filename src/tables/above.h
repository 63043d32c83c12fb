// What tables ask of the floors above them: the player's state, the running battle and the launcher's texts. Each floor
// hands its part in as the program starts:
//
//   static const bool handed_in = HandIn(AboveTables().level, [] { return AccountData::Instance()->...; });
#pragma once

#include <functional>
#include <string>

#include "engine/list.h"
#include "foundation/above.h"
#include "net/protocol/forward.h"

struct MonthMultiSheetCfg;
struct OperationActivityCfg;

struct TablesAbove {
  // The player.
  std::function<uint32_t()> level;
  std::function<bool(uint32_t battle_level)> has_cleared;
  std::function<bool(uint32_t activity_level)> has_cleared_activity;
  std::function<bool(uint32_t hero)> has_awakened;
  std::function<uint32_t(uint32_t item)> item_count;           // gold, diamonds and dust don't count
  std::function<uint32_t(uint32_t item)> item_or_money_count;  // items 30, 31 and 32 are gold, diamonds and dust
  std::function<uint32_t(uint32_t type)> statistic;
  std::function<bool()> can_answer_today;                            // the daily quiz
  std::function<bool(uint32_t achievement)> has_taken_event_reward;  // by its index, from 1

  // The activities.
  std::function<bool(const MonthMultiSheetCfg& sheet)> is_sheet_complete;
  std::function<bool(const OperationActivityCfg& activity)> is_activity_closed;

  // The battle: the talents of the pet on the own or the other side; none while there is no battle.
  std::function<List<Ref<Protocol::ActorTalentInfo>>(bool friendly)> pet_talents;

  // The launcher.
  std::function<std::string()> announcements;  // the text of the remote announcement file
  std::function<std::string()> storage_url;    // the root of the remote storage
};
TablesAbove& AboveTables();
