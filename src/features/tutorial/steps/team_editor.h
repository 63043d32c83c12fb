// The team editor, for the steps that begin there.
#pragma once

#include "features/teams/hero_dragging.h"
#include "features/teams/package_canvas.h"
#include "features/teams/package_mgr.h"
#include "features/tutorial/steps/targets.h"

// Looked up anew at each call, so it has to be called while the editor is open; the tips do so
// from within their lambdas.
inline PackageCanvas& TeamEditorScreen() { return *PackageMgr::Instance()->packageCanvas; }

const TutorialTip kToTeamEditor{.at = InLobby("Btn_Package"), .click = PressInLobby(&UI_LobbyEvent::OnPackageClick)};

// For TutorialTip::at. The list has no heroes until it is filled.
inline auto TeamSlot(size_t slot) {
  return [slot]() -> Object* { return TeamEditorScreen().heroIconSlotList[slot]->object(); };
}
inline auto HeroInList(size_t position) {
  // While the mask is up the answer is null, which TutorialSpot::Follow takes as a target that
  // isn't to be seen yet.
  return [position]() -> Object* {
    const PackageCanvas& editor = TeamEditorScreen();
    return editor.PanelMask->IsActiveSelf() ? nullptr : editor.heroIconList[position]->object();
  };
}
// Takes the first icon in list order that has a hero and isn't in use; null under the mask or when
// no hero is free.
inline Object* FirstFreeHero() {
  const PackageCanvas& editor = TeamEditorScreen();
  if (!editor.PanelMask->IsActiveSelf())
    for (const auto& icon : editor.heroIconList)
      if (icon->heroInfo && !icon->isUsed) return icon->object();
  return nullptr;
}
