// The brawl's editor: a panel for the official rows, and one for what the player puts together himself.
#pragma once

#include "engine/component.h"

class BrawlEditorOfficialPanel;
class BrawlEditorPersonalPanel;
class UI_ScrollRightPopup;

enum class eEditorState { None, OfficialGroup, OfficialTeam, OfficialScroll, PerosonalTeam, PerosonalScroll };

class BrawlEditorCanvas : public Component {
 public:
  void ShowEditorPanel(eEditorState state, bool canEditor);
  void OnBackClick();  // keeps the chosen row, or saves the team; a deck has its own button for that
  void OnDeckSaved();
  void ShowScrollPopup(uint32_t scrollId);

  Live<UI_ScrollRightPopup> scrollPopup;
  Live<BrawlEditorOfficialPanel> officialPanel;
  Live<BrawlEditorPersonalPanel> personalPanel;
  eEditorState curEditorState = eEditorState::None;

 private:
  bool IsOfficial() const;
};
