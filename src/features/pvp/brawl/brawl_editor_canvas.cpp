/*
 * Switches the brawl's editor between the official panel and the player's own, and hands the
 * result to BrawlMgr on the way out.
 */
#include "features/pvp/brawl/brawl_editor_canvas.h"

#include "features/cards/deck_rows.h"
#include "features/pvp/brawl/brawl_mgr.h"
#include "features/pvp/brawl/brawl_official_panel.h"
#include "features/pvp/brawl/brawl_personal_panel.h"
#include "ui/fill.h"

// Relies on the order of eEditorState: the official states, and None, come before PerosonalTeam.
bool BrawlEditorCanvas::IsOfficial() const { return curEditorState < eEditorState::PerosonalTeam; }

void BrawlEditorCanvas::ShowEditorPanel(eEditorState state, bool canEditor) {
  curEditorState = state;
  SetShown(officialPanel, IsOfficial());
  SetShown(personalPanel, !IsOfficial());
  if (IsOfficial())
    officialPanel->Show(state, canEditor);
  else
    personalPanel->Show(state);
}

void BrawlEditorCanvas::OnBackClick() {
  if (IsOfficial()) {
    BrawlMgr::ChosenRow(curEditorState) = officialPanel->curSelectedIndex;
  } else {
    // KeepTeam must run before CloseEditor, which redraws the main screen's portraits from the
    // kept team.
    BrawlMgr::Instance()->KeepTeam(personalPanel->listSelectHeroData);
    if (curEditorState == eEditorState::PerosonalTeam) personalPanel->SendDataToServer(false);
  }
  BrawlMgr::Instance()->CloseEditor();
}

void BrawlEditorCanvas::OnDeckSaved() {
  // An answer can arrive when another part of the editor is open, and is then ignored here.
  if (curEditorState == eEditorState::PerosonalScroll) personalPanel->OnDeckSaved();
}

void BrawlEditorCanvas::ShowScrollPopup(uint32_t scrollId) { scrollPopup->UpdateScroll(scrollId); }

MEMBERS(BrawlEditorCanvas, Component, scrollPopup, officialPanel, personalPanel, curEditorState, OnBackClick,
        OnDeckSaved, ShowScrollPopup, ShowEditorPanel)
