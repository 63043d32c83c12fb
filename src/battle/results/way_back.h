// Leaves the battle scene for the lobby, and tells the lobby which panel to open.
#pragma once

namespace Protocol {
struct BattleEndNotify;
}

enum class LobbyOpenPanel;

struct WayBack {
  static void AfterBattle(const Protocol::BattleEndNotify& end);  // to the panel where such battles are entered
  static void ToPanel(LobbyOpenPanel panel);
  static void ChoosePanel(const Protocol::BattleEndNotify& end);  // writes the lobby's state, without a change of scene
};
