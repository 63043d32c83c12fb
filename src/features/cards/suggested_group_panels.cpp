/*
 * Pages through the suggested groups, shows the cards of one and starts a deck from it. The base
 * class holds the list, the page and the group whose cards show, which is null while the pages
 * show. The subclasses see that the list is filled before the base draws it, and decide how the
 * panel is left once a deck begins. On the scroll screen, the heroes of the chosen group also go
 * to the manager, where they wait for the deck to be saved.
 */
#include "features/cards/suggested_group_panels.h"

#include "account/account_data.h"
#include "features/cards/scroll_canvas.h"
#include "features/cards/suggested_group.h"
#include "features/teams/package_canvas.h"
#include "features/teams/package_mgr.h"
#include "features/teams/package_team_list.h"
#include "foundation/language_text.h"
#include "lobby/ui_lobby_event.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/lists/pager.h"

void SuggestedGroupPanel::ShowGroupPart() {
  curDetailSuggestData = nullptr;
  SetShown(objGroupPart, true);
  SetShown(objDetailPart, false);
  UpdateGroupShow();
}

void SuggestedGroupPanel::UpdateGroupShow() {
  const size_t page_size = listScrollGroup.size();
  totalGroupPage = PageCount(listCurGroupData.size(), page_size);
  // The arrow handlers change the page without a check and rely on this clamp, as does a list that
  // has become shorter.
  curGroupPage = ClampPage(curGroupPage, totalGroupPage);
  const auto page = PageOf(listCurGroupData, curGroupPage, page_size);
  ShowEach(listScrollGroup, page, [](auto& cell, const auto& group, size_t) { cell.UpdateData(group); });
  // With 3 entries to a page and 1 group on the last, 2 placeholders fill the gap.
  ShowFirst(EmptyImageList, page_size - page.size());
  ShowPager(curGroupPage, totalGroupPage, objGroupLeftBtn, objGroupRightBtn, textGroupCurPage);
}

void SuggestedGroupPanel::OnLastClick() {
  --curGroupPage;
  UpdateGroupShow();
}

void SuggestedGroupPanel::OnNextClick() {
  ++curGroupPage;
  UpdateGroupShow();
}

void SuggestedGroupPanel::ShowDetailPart(RowRef<SuggestScrollStaticData> data) {
  curDetailSuggestData = data;
  SetShown(objGroupPart, false);
  SetShown(objDetailPart, true);
  scrollGroupTitle->UpdateData(data);
  SuggestedGroup(*data).ShowCards(*uiScrollShow, listDetailColorSort, listDetailColorProgress);
}

// The virtual call rebuilds the group's counts from the player's present cards; the entries are
// redrawn even while hidden behind them.
void SuggestedGroupPanel::UpdatePartShow() {
  if (curDetailSuggestData) ShowDetailPart(curDetailSuggestData);
  UpdateGroupShow();
}

void SuggestedGroupPanel::OnApplyGroupClick() {
  if (!curDetailSuggestData) return;
  // Checked first, so that the player isn't asked to give up unsaved cards for a deck that can't
  // be added.
  if (PlayerDecks().size() >= kMostDecks) return ShowHint("ScriptText068");
  // The callback may run later, once the player has agreed, and the panel may be gone by then;
  // hence the handle instead of a bare pointer.
  UI_ScrollMgr::Instance()->LeaveDeck([self = Live<SuggestedGroupPanel>(this)] {
    if (!self) return;
    const RowRef<SuggestScrollStaticData> row = self->curDetailSuggestData;
    const SuggestedGroup group(*row);
    self->LeaveForDeck();
    // ownedCopies includes cards above the player's level, which are in neither list, so the flag
    // can be true while the usable copies fall short of a deck.
    UI_ScrollMgr::Instance()->CreateScrollSetByGroup(LanguageText(row->m_strName), group.ownedCopies == kDeckSize,
                                                     group.usable, group.missing);
  });
}

void SuggestedGroupPanel::LeaveForDeck() {}

void UI_ScrollCardGroupPanel::ShowGroupPart() {
  UI_ScrollMgr::Instance()->ForgetGroupHeroes();
  // 0 means that no category was chosen yet; later visits keep the player's category.
  if (curCategory == 0) OnGroupToggleClick(1);
  SuggestedGroupPanel::ShowGroupPart();
}

void UI_ScrollCardGroupPanel::OnGroupToggleClick(int32_t index) {
  curCategory = index;
  for (size_t i = 0; i < listGroupToggle.size(); ++i) listGroupToggle[i]->SetOn(int32_t(i) + 1 == index);
  // Starts from the whole table each time, because the previous choice has erased the other
  // categories from this list.
  listCurGroupData = SuggestScrollStaticDataSingleton::Instance()->m_ListStaticData;
  std::erase_if(listCurGroupData, [index](const auto& group) { return int32_t(group->m_uCategory) != index; });
  // The old page number belonged to another category.
  curGroupPage = 0;
  UpdateGroupShow();
}

void UI_ScrollCardGroupPanel::ShowDetailPart(RowRef<SuggestScrollStaticData> data) {
  SuggestedGroupPanel::ShowDetailPart(data);
  const SuggestedGroup group(*data);
  UI_ScrollMgr& editor = *UI_ScrollMgr::Instance();
  editor.heroUseIds = group.heroes;
  SetShown(objUseHeros, group.OwnsAllHeroes());
  // Taken from the manager and not reset, since UpdatePartShow comes through here again and must
  // not undo the player's choice.
  objUseHeros->SetOn(editor.canUseHeros);
}

void UI_ScrollCardGroupPanel::OnClickUseHeros() { UI_ScrollMgr::Instance()->canUseHeros = objUseHeros->IsOn(); }

void UI_ScrollCardGroupPanel::OnCloseClick() {
  UI_ScrollMgr& editor = *UI_ScrollMgr::Instance();
  editor.ForgetGroupHeroes();
  // The exchange clears the flag, so it closes the whole screen once; otherwise the panel gives
  // way to the cards.
  if (std::exchange(UI_LobbyEvent::Instance()->m_AutoRem, false))
    editor.DestroyCanvas();
  else
    editor.rootCanvas->scrollEvent->SwitchCradShow(true);
}

// Unlike closing, this doesn't forget the group's heroes: the new deck still needs them when it is
// saved.
void UI_ScrollCardGroupPanel::LeaveForDeck() {
  UI_ScrollMgr::Instance()->rootCanvas->scrollEvent->SwitchCradShow(true);
}

void UI_ScrollTeamCardGroupPanel::ShowGroupPart() {
  listCurGroupData = SuggestScrollStaticDataSingleton::Instance()->m_ListStaticData;
  SuggestedGroupPanel::ShowGroupPart();
}

void UI_ScrollTeamCardGroupPanel::SetScrollHero(List<uint32_t> HeroList) {
  // A list that is too short changes nothing and leaves the panel open; heroes beyond the team's
  // size are ignored.
  if (HeroList.size() < kTeamSize) return;
  PackageTeamList& teams = *PackageMgr::Instance()->packageCanvas->teamList;
  // All slots are filled before the upload, so the team goes out whole.
  for (size_t slot = 0; slot < kTeamSize; ++slot) teams.SetHero(int32_t(slot), HeroList[slot]);
  teams.SetItemSelected(teams.curTeamIndex);  // uploads the team, then shows it
  ClosePanel();
}

void UI_ScrollTeamCardGroupPanel::ClosePanel() {
  PackageMgr::Instance()->packageCanvas->packageEvent->SwitchCradShow(true);
}

void UI_ScrollTeamCardGroupPanel::LeaveForDeck() { ClosePanel(); }

MEMBERS(SuggestedGroupPanel, Component, objGroupPart, objDetailPart, objGroupLeftBtn, objGroupRightBtn,
        textGroupCurPage, listScrollGroup, EmptyImageList, scrollGroupTitle, listDetailColorSort,
        listDetailColorProgress, uiScrollShow, totalGroupPage, curGroupPage, curDetailSuggestData, ShowGroupPart,
        ShowDetailPart, UpdateGroupShow, UpdatePartShow, OnLastClick, OnNextClick, OnApplyGroupClick)
MEMBERS(UI_ScrollCardGroupPanel, SuggestedGroupPanel, listGroupToggle, objUseHeros, curCategory, OnGroupToggleClick,
        OnClickUseHeros, OnCloseClick)
MEMBERS(UI_ScrollTeamCardGroupPanel, SuggestedGroupPanel, SetScrollHero, ClosePanel)
