/*
 * Keeps the id of the hero shown and the ids that the arrows page through, and drives the screen
 * from them. Opening and paging both change heroId first and then refill the screen, since the
 * filling methods look the hero up by that id. Records are fetched anew at each use, so a refresh
 * picks up the player's latest data. Closing also shuts the open tab and the title and magic book
 * screens, and then brings back the team selection.
 */
#include "features/heroes/detail/detail_panel.h"

#include "account/account_data.h"
#include "engine/toggle.h"
#include "features/growth/magicbook/magic_book_mgr.h"
#include "features/growth/title/title_config_mgr.h"
#include "features/heroes/detail/detail_canvas.h"
#include "features/heroes/raising/star_level_up.h"
#include "features/item_sources/get_item_panel.h"
#include "features/team_select/team_select_canvas.h"
#include "features/team_select/team_select_mgr.h"
#include "features/teams/hero_dragging.h"
#include "features/teams/package_canvas.h"
#include "features/teams/package_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "net/protocol/common.h"
#include "tables/heroes.h"
#include "ui/fill.h"

void UI_DetailPanel::Awake() { SetInstance(this, false); }

void UI_DetailPanel::Show(HeroRecord dbh, List<HeroRecord> ownedList) {
  if (!dbh || !OwnedHero(dbh->heroId) || !HeroRow(dbh->heroId)) return;
  heroId = dbh->heroId;
  // Only the ids are kept, so paging checks each hero against the player's present records.
  ownedHerosList.clear();
  for (const auto& hero : ownedList) ownedHerosList.push_back(hero->heroId);
  if (!rootCanvas.Open(object())) return;
  if (auto& editor = PackageMgr::Instance()->packageCanvas) editor->heroDragIcon->End();
  rootCanvas->gameCommonUnit->UpdateData();
  UpdatePanelData();
  rootCanvas->OnToggleClick(UI_DetailCanvas::kInfo);
}

HeroRecord UI_DetailPanel::currentDbh() const { return OwnedHero(heroId); }

void UI_DetailPanel::UpdateCurrentPanelData() {
  if (!rootCanvas) return;
  UpdatePanelData();
  // Passing false keeps the count that the player has already chosen in the popup.
  if (rootCanvas->disEnchantPopup->IsActiveSelf()) UpdateDisEnchantPopup(false);
}

// Walks from the hero shown in one direction and stops at the end of the list without wrapping. In
// the list 11, 12, 13 with 12 shown, next gives 13, and from 13 it gives 0. Heroes no longer owned
// are skipped, as are those who cannot awaken when the panel is in WakeUp mode.
uint32_t UI_DetailPanel::Neighbour(bool isNext) const {
  const auto& heroes = ownedHerosList;
  const auto shown = std::ranges::find(heroes, heroId);
  // A hero missing from the list gets position -1: next then starts at index 0, while previous
  // starts at -2 and finds nobody.
  const ptrdiff_t position = shown == heroes.end() ? -1 : shown - heroes.begin(), step = isNext ? 1 : -1;
  for (ptrdiff_t i = position + step; i >= 0 && i < std::ssize(heroes); i += step) {
    const uint32_t hero = heroes[size_t(i)];
    if (OwnedHero(hero) && (m_CurPanelType == PanelType::Normal || HeroAwakening(hero))) return hero;
  }
  return 0;
}

void UI_DetailPanel::UpdateArrows() {
  SetShown(rootCanvas->prevHeroButton, Neighbour(false) != 0);
  SetShown(rootCanvas->nextHeroButton, Neighbour(true) != 0);
}

void UI_DetailPanel::OnCutHeroClick(bool isNext) {
  const uint32_t neighbour = Neighbour(isNext);
  if (neighbour == 0) return;
  heroId = neighbour;
  // Refilling does not clear this mark, so it would otherwise carry over from the previous hero.
  SetShown(rootCanvas->redPointWakeUp, false);
  UpdatePanelData();
}

bool UI_DetailPanel::UpdateWakeUpTog() {
  const bool can_awaken = bool(HeroAwakening(heroId));
  SetShown(rootCanvas->tgList[UI_DetailCanvas::kAwakening], can_awaken);
  return can_awaken;
}

void UI_DetailPanel::OnLevelUpClick() { LevelUpPanel::Instance()->Show(currentDbh()); }

void UI_DetailPanel::OnAddFragmentClick() {
  // The item panel is given the full need, not the lack: 30 held and 50 lacking make 80. When
  // nothing is lacking it gets 0.
  const uint32_t held = TargetNeedCount > 0 ? Player().GetHeroFragmentCount(heroId) : 0;
  GetItemPanel::Instance()->ShowPanel(HeroRow(heroId)->m_uiFragmentID, held + TargetNeedCount);
}

void UI_DetailPanel::DestroyCanvas() {
  if (!rootCanvas) return;
  // CloseAll goes through the canvas, so it has to run before the canvas is closed.
  rootCanvas->CloseAll();
  TitleConfigMgr::Instance()->HidePanel();
  MagicBookMgr::Instance()->CloseCanvas();
  rootCanvas.Close();
  tempDisabledPanel = nullptr;
}

void UI_DetailPanel::OnCloseClick() {
  DestroyCanvas();
  currentSkillIndex = 0;
  UI_TeamSelectMgr& selection = *UI_TeamSelectMgr::Instance();
  // The selection's panel is shown again only if that screen is open, but Init runs either way.
  if (selection.rootCanvas) SetShown(selection.rootCanvas->TeamSelectPanel, true);
  selection.Init();
}

MEMBERS(UI_DetailPanel, Component, rootCanvas, m_CurPanelType, heroId, ownedHerosList, currentSkillIndex,
        TargetNeedCount, currentModelSkinIndex, tempDisabledPanel, Show, OnCloseClick, DestroyCanvas, currentDbh,
        UpdateCurrentPanelData, UpdateRedPoints, CheckShowWakeUpPoint, RefreshMagicBook, UpdateDisEnchantPopup,
        UpdateModel, OnCutHeroClick, UpdateArrows, UpdateWakeUpTog, ShowModel, OnLevelUpClick, OnAddFragmentClick,
        ShowIntimacyTip, ShowDisEnchantPopup, DisEnchantFragment, PlayVideo, UpdatePanelData)
