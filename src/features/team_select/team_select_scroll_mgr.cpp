/*
 * Shows the decks for the chosen team, the cards of one deck, or the cards a level prescribes.
 * UpdateScrollsByID brings in a team and opens the list, while Redraw refreshes the list without
 * switching panels. currentTeamInfo governs all of it: choosing a deck takes it out and sends an
 * edited copy to the server, and the list ignores further choices until UpdateScrollsByID supplies
 * a team again. The free deck is a flag in UI_TeamSelectMgr and sends no team change.
 */
#include "features/team_select/team_select_scroll_mgr.h"

#include "account/account_data.h"
#include "dispatch/requests/deck_requests.h"
#include "features/cards/card_lists.h"
#include "features/cards/deck_rows.h"
#include "features/tasks/task_mgr.h"
#include "features/team_select/team_select_mgr.h"
#include "features/teams/mode_rules.h"
#include "foundation/language_text.h"
#include "tables/decks.h"
#include "ui/fill.h"
#include "ui/ui_lobby_singleton.h"

void TeamSelectScrollMgr::Awake() { SetInstance(this, false); }

void TeamSelectScrollMgr::UpdateScrollsByID(Ref<Protocol::DBTeamInfo> teamInfo, int32_t teamIndex) {
  currentTeamInfo = std::move(teamInfo);
  currrentIndex = teamIndex;
  // Both panels are hidden first because OnTitleClick returns early without a team, and then
  // nothing of the previous team may remain visible.
  SetShown(scrollCardsPanel, false);
  SetShown(scrollSetsPanel, false);
  OnTitleClick();
}

void TeamSelectScrollMgr::OnTitleClick() {
  if (!currentTeamInfo) return;
  CheckFreeScroll();
  UpdateScrollSetButtons();
  SetShown(scrollSetsPanel, true);
  SetShown(scrollCardsPanel, false);
}

void TeamSelectScrollMgr::Redraw(Ref<Protocol::DBTeamInfo> teamInfo) {
  if (!currentTeamInfo || !teamInfo) return;  // a choice is under way, or the deck is prescribed
  // Takes the fresh team data so that the mark follows its deck id; the open panel isn't touched.
  currentTeamInfo = std::move(teamInfo);
  CheckFreeScroll();
  UpdateScrollSetButtons();
}

void TeamSelectScrollMgr::CheckFreeScroll() {
  const bool is_offered = !UI_TeamSelectMgr::Instance()->m_FreeScrolls.empty();
  SetShown(m_FreeScrollSetButton, is_offered);
  if (is_offered) m_FreeScrollSetButton->Show(LanguageText("ClientLang_49"), Player().GetTitleSSD(0));
}

// Needs currentTeamInfo, which is dereferenced for the mark, so callers test it first.
// _scrollLightEffectList must have an entry for each deck shown.
void TeamSelectScrollMgr::UpdateScrollSetButtons() {
  const UI_TeamSelectMgr& selection = *UI_TeamSelectMgr::Instance();
  const auto& decks = PlayerDecks();
  // The choice outlives the screen, but only a mode that offers the free deck plays it.
  const bool uses_free_deck = selection.m_bIsUseFreeScroll && !selection.m_FreeScrolls.empty();
  SetShown(m_goUseFreeScrollLight, uses_free_deck && !decks.empty());
  ShowEach(_scrollSetButtonList, decks, [&](UI_ScrollSetButton& button, const auto& deck, size_t i) {
    button.Show(deck->name, Player().GetTitleSSD(int32_t(i)));
    SetShown(button.RecommendImage, IsRecommend(deck->name));
    SetShown(button.m_goScrollSetLock, selection.HasBannedScroll(*deck));
    // Compared by deck id, not by position in the list. While the free deck is in use no own deck
    // is marked.
    SetShown(_scrollLightEffectList[i], !uses_free_deck && deck->id == currentTeamInfo->scrollSetIndex);
  });
  SetText(scrollSetCountText, Format("{0}/{1}", decks.size(), kMostDecks));
  if (!TaskMgr::IsNull())
    for (auto& button : {OpenScrollButton, OpenScrollButton2}) SetShown(button, TaskMgr::IsScrollPanelUnlocked());
}

bool TeamSelectScrollMgr::IsRecommend(std::string_view name) {
  constexpr int whole_team = 4;
  auto team = Player().GetTeamInfo(int32_t(UILobbySingleton::Instance()->CurTeamIndex));
  return team && std::ranges::any_of(SuggestScrollStaticDataSingleton::Instance()->m_ListStaticData, [&](auto& group) {
           // Names are compared in the current language, so a renamed deck no longer matches.
           if (LanguageText(group->m_strName) != name) return false;
           ptrdiff_t matches = 0;
           // Order doesn't matter: heroes 1, 2, 3, 4 against a group 4, 3, 2, 1 count to 4, while
           // three shared heroes count to 3 and fail.
           for (uint32_t hero : team->heros) matches += std::ranges::count(group->m_ListHeroIcon, hero);
           return matches == whole_team;
         });
}

void TeamSelectScrollMgr::OnScrollSetSelect(int32_t index) {
  // A negative index becomes a huge size_t and is rejected by the same test as one past the end.
  if (!currentTeamInfo || size_t(index) >= PlayerDecks().size()) return;
  UI_TeamSelectMgr& selection = *UI_TeamSelectMgr::Instance();
  selection.m_bIsUseFreeScroll = false;
  // The exchange leaves currentTeamInfo null, so a second click is ignored while the request is
  // out. The edit goes into a new object, so the team that was shown keeps its old deck id.
  auto team = New<Protocol::DBTeamInfo>(*std::exchange(currentTeamInfo, nullptr));
  team->scrollSetIndex = PlayerDecks()[size_t(index)]->id;
  if (selection.m_eEditorType == UI_TeamSelectMgr::eEditorType::MultipleTeam)
    DeckRequests::EditMultipleTeamTeam(EventTeams::Chapter(), Protocol::Update, currrentIndex, team);
  else
    DeckRequests::SendOpTeamInfoReq(Protocol::Update, uint32_t(currrentIndex), team);
}

void TeamSelectScrollMgr::UseFreeScroll() {
  UI_TeamSelectMgr::Instance()->m_bIsUseFreeScroll = true;
  // Init redraws everything, which moves the light from the team's deck to the free one.
  UI_TeamSelectMgr::Instance()->Init();
}

void TeamSelectScrollMgr::OnScrollSetShowDetail(int32_t index) {
  if (size_t(index) >= PlayerDecks().size()) return;
  const auto& deck = *PlayerDecks()[size_t(index)];
  // The index also selects the art, so the detail view has the same picture as the deck's button.
  UpdateScrollsInternal(deck.name, deck.scrolls, index);
}

void TeamSelectScrollMgr::OnFreeScrollShowDetail() {
  UpdateScrollsInternal(LanguageText("ClientLang_49"), GroupCards(UI_TeamSelectMgr::Instance()->m_FreeScrolls), 0);
}

void TeamSelectScrollMgr::UpdateScrollsInternal(std::string_view name, List<Ref<Protocol::DBScrollInfo>> cards,
                                                int32_t art_position) {
  ShowDeckArt(scrollCardPanelCardContent, Player().GetTitleSSD(art_position));
  SetText(scrollSetText, name);
  // cards is the method's own list, so sorting it doesn't reorder the deck it came from.
  SortCards(cards, CardOrder::Cost);
  SetShown(scrollCardsPanel, true);
  SetShown(scrollSetsPanel, false);
  ShowDeckRows(*scrollBtnBase, cards);
}

void TeamSelectScrollMgr::UpdateScrollInternal(List<uint32_t> cardIdList) {
  // The ids are a copy too, so the level row keeps its order. The rows grow from their own
  // original, apart from those of the player's decks.
  std::ranges::sort(cardIdList);
  ShowDeckRows(*staticScrollBtnBase, GroupCards(cardIdList));
}

MEMBERS(TeamSelectScrollMgr, Component, _scrollSetButtonList, m_FreeScrollSetButton, _scrollLightEffectList,
        m_goUseFreeScrollLight, scrollSetCountText, scrollSetText, scrollCardsPanel, scrollSetsPanel,
        scrollCardPanelCardContent, OpenScrollButton, OpenScrollButton2, scrollBtnBase, staticScrollBtnBase,
        currentTeamInfo, currrentIndex, UpdateScrollsByID, UpdateScrollInternal, OnTitleClick, OnScrollSetSelect,
        UseFreeScroll, OnScrollSetShowDetail, OnFreeScrollShowDetail, IsRecommend, CheckFreeScroll,
        UpdateScrollSetButtons, UpdateScrollsInternal)
