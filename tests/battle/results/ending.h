// Battles brought to their result screen.
#pragma once

#include "account/account_data.h"
#include "battle/fighting.h"
#include "battle/results/battle_result_item.h"
#include "battle/results/canvas_battle_result.h"
#include "ui/ui_lobby_singleton.h"

struct Ending : Fighting {
  // The referee ends the running battle: "win", "lose" or "draw". Both wait until the player may leave.
  testing::AssertionResult End(const std::string& outcome);
  // An end that the server's books know nothing of; `fields` is the inside of a Lua table.
  testing::AssertionResult EndWith(const std::string& fields);
  testing::AssertionResult AwaitResult();
  testing::AssertionResult Leave();  // by a click, until the lobby is there
  bool ReachLobby();

  static CanvasBattleResult& Screen() { return *CanvasBattleResult::Instance(); }
  static BattleResultItem& Page() { return *Screen().curItem; }
  static int PageNumber();
  static std::string Cells();  // "30x120 101x2+": those that show, with a plus for the mark of an extra drop
};
