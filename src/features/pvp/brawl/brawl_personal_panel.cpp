/*
 * Holds the player's working copies of team and deck, and sends them once they have changed. Show
 * copies the saved lists from UILobbySingleton and opens one of the two parts; the edits then
 * touch only the copies and raise a flag for the team or the deck. SendDataToServer looks at the
 * flag of the part it is asked for. Show has to come first, since the rules are read through
 * m_brawl.
 */
#include "features/pvp/brawl/brawl_personal_panel.h"

#include "engine/world.h"
#include "features/pvp/brawl/brawl_cells.h"
#include "features/pvp/brawl/brawl_mgr.h"
#include "features/teams/hero_dragging.h"
#include "features/teams/package_team_list.h"
#include "ui/fill.h"
#include "ui/items/scroll_card_base.h"
#include "ui/ui_lobby_singleton.h"

void BrawlEditorPersonalPanel::Awake() { SetInstance(this, false); }

void BrawlEditorPersonalPanel::Show(eEditorState state) {
  const UILobbySingleton& saved = *UILobbySingleton::Instance();
  m_brawl = BrawlMgr::Instance()->CurBrawlData();
  listSeclectScrollData = saved.ListBrawlScrollInfo;
  listSelectHeroData = saved.ListBrawlHeroInfo;
  // The slots are reached by index, so a shorter saved team is filled up with 0, the empty slot.
  listSelectHeroData.resize(kTeamSize);
  const bool is_team = state == eEditorState::PerosonalTeam;
  SetShown(objHeroPart, is_team);
  SetShown(objScrollPart, !is_team);
  is_team ? ShowHeroPart() : ShowScrollPart();
}

void BrawlEditorPersonalPanel::Update() { timer = std::max(0.0f, timer - World::Current().clock.delta); }

void BrawlEditorPersonalPanel::SendDataToServer(bool isScroll) {
  UILobbySingleton& saved = *UILobbySingleton::Instance();
  if (!isScroll) {
    // Lowered on sending, so a second call without a new move sends nothing. The deck's flag stays
    // up until OnDeckSaved.
    if (!std::exchange(m_team_changed, false)) return;
    saved.BBrawlIsHeroToLimit = IsTeamFull();
    return BrawlMgr::Instance()->SaveTeam(listSelectHeroData);
  }
  if (!m_deck_changed) return;
  List<uint32_t> ids;
  // The server gets one id for each copy: picks of {7, 2} and {9, 1} become 7, 7, 9.
  for (const BrawlScrollInfo& pick : listSeclectScrollData) ids.insert(ids.end(), pick.m_uNum, pick.m_uId);
  saved.BBrawlIsScrollToLimit = ids.size() == m_brawl->m_uiSelectScrollNum;
  BrawlMgr::Instance()->SaveDeck(ids);
}

MEMBERS(BrawlEditorPersonalPanel, Component, objHeroPart, objScrollPart, listHeroItem, listHeroSlot, heroDragIcon,
        textPageCount, objHeroLastBtn, objHeroNextBtn, curHeroPage, listAllHeroData, listCurHeroData,
        listSelectHeroData, listScrollShow, listScrollBtn, scrollDragCard, textScrollNum, textScrollPageCount,
        objScrollLastBtn, objScrollNextBtn, emptyDeckText, saveButton, imageScrollTitleContainer, curScrollPage,
        listAllScrollData, listCurScrollData, listSeclectScrollData, onDragScroll, timer, OnHeroLastPageClick,
        OnHeroNextPageClick, OnScrollLastPageClick, OnScrollNextPageClick, OnOkClick, AddScroll, RemoveScroll, Show,
        SendDataToServer, ShowHeroPart, ShowScrollPart, GetUsedNum)
