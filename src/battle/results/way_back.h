// Leaves the battle scene for the lobby, and tells the lobby which panel to open.
#pragma once

#include "net/protocol/forward.h"

enum class LobbyOpenPanel;

struct WayBack {
  static void AfterBattle(const Protocol::BattleEndNotify& end);  // to where that kind of battle is entered
  static void ToPanel(LobbyOpenPanel panel);
  static void ChoosePanel(const Protocol::BattleEndNotify& end);  // only writes the lobby's state
};
