/*
 * Shows the official rows of one editor state and lets one of them be chosen. Show takes the rows
 * and the stored choice from BrawlMgr, then ends in OnToggleClick, which fills everything that
 * depends on the row in view. Viewing and choosing are kept apart: a toggle moves curToggleIndex,
 * and only OnSelectClick copies it to curSelectedIndex. The choice stays in the panel here, as
 * nothing in these methods writes it back to BrawlMgr::ChosenRow.
 */
#include "features/pvp/brawl/brawl_official_panel.h"

#include "features/pvp/brawl/brawl_cells.h"
#include "foundation/language_text.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/lists/pager.h"

using enum eEditorState;

void BrawlEditorOfficialPanel::Show(eEditorState state, bool canEditor) {
  listCurTeamData = BrawlMgr::Instance()->OfficialRows();
  curEditorState = state;
  canEditorSelf = canEditor;
  curSelectedIndex = BrawlMgr::ChosenRow(state);
  SetShown(objGroupPart, state == OfficialGroup);
  SetShown(objTeamPart, state == OfficialTeam);
  SetShown(objScrollPart, state == OfficialScroll);
  SetShown(objSelectBtn, canEditor);
  for (size_t i = 0; i < listToggle.size(); ++i) {
    const auto row = i < listCurTeamData.size() ? listCurTeamData[i] : nullptr;
    SetShown(listToggle[i], bool(row));
    SetText(listToggleName[i], row ? row->m_strName : "");
    // curToggleIndex isn't reset by Show, so the panel comes back on the row that was last in
    // view.
    listToggle[i]->SetOn(int32_t(i) == curToggleIndex);
  }
  ShowChosen();
  OnToggleClick(curToggleIndex);
}

// A row that is missing from its table shows as an empty one.
const TeamHeroStaticData& BrawlEditorOfficialPanel::CurTeamData() const {
  // Static because a reference to it is returned and has to outlive the call.
  static const TeamHeroStaticData none;
  // A negative index turns into a huge size_t and fails the bound check below.
  const auto index = size_t(curToggleIndex);
  return index < listCurTeamData.size() && listCurTeamData[index] ? *listCurTeamData[index] : none;
}

List<BrawlScrollInfo> BrawlEditorOfficialPanel::SortedCards() const {
  // Sorts a copy, so the table's row keeps its own order.
  List<BrawlScrollInfo> cards = CurTeamData().m_ListScroll;
  std::ranges::stable_sort(cards, {},
                           [](const BrawlScrollInfo& card) { return CardSortKey(card.m_uId, CardOrder::Cost); });
  return cards;
}

void BrawlEditorOfficialPanel::ShowChosen() {
  // An index that no mark has leaves them all off: the list's size for those who can't choose, and
  // -1, which becomes the largest size_t, while nothing is chosen.
  ShowOne(listToggleSelected, canEditorSelf ? size_t(curSelectedIndex) : listToggleSelected.size());
  SetUsable(objSelectBtn, curToggleIndex != curSelectedIndex);
}

void BrawlEditorOfficialPanel::OnToggleClick(int32_t index) {
  curToggleIndex = index;
  if (curEditorState == OfficialGroup) {
    ShowHeroes(listGroupHeadIcon, false);
    const List<BrawlScrollInfo> cards = SortedCards();
    FillCells(listGroupScroll, cards.size(),
              [&](BrawlScrollBtn& row, size_t i) { row.UpdateScroll(cards[i].m_uId, cards[i].m_uNum); });
  } else if (curEditorState == OfficialTeam) {
    ShowHeroes(listTeamHeadIcon, true);
  } else {
    // Another deck may have fewer pages, so each newly viewed row starts at its first.
    scrollCurrentPage = 0;
    UpdateScrollShow();
  }
  SetIntroduceInfo();
  ShowChosen();
}

void BrawlEditorOfficialPanel::ShowHeroes(const List<Live<BrawlHeadIcon>>& cells, bool with_details) {
  ShowEach(cells, CurTeamData().m_ListHero,
           [&](BrawlHeadIcon& cell, const BrawlHeroInfo& hero, size_t) { cell.Init(hero, with_details, true, false); });
}

void BrawlEditorOfficialPanel::UpdateScrollShow() {
  const List<BrawlScrollInfo> cards = SortedCards();
  const auto page = PageOf(cards, scrollCurrentPage, listScrollShow.size());
  // Walks the cells and not the cards, so that a short last page clears what the page before left:
  // with 8 cells and 3 cards, cells 3 to 7 are emptied.
  for (size_t i = 0; i < listScrollShow.size(); ++i) {
    if (i < page.size())
      listScrollShow[i]->Init(page[i].m_uId, page[i].m_uNum, 0);
    else
      listScrollShow[i]->RestEmpty();
  }
  ShowPager(scrollCurrentPage, PageCount(cards.size(), listScrollShow.size()), objLastBtn, objNextBtn, textPageNum);
}

void BrawlEditorOfficialPanel::SetIntroduceInfo() {
  const TeamHeroStaticData& row = CurTeamData();
  SetText(textTitleName, row.m_strName);
  // The last usable text wins, so a group's goes before a team's, and a team's before a deck's.
  // "0" counts as no text: with "a", "0" and "" the deck's "a" is shown.
  const std::string* description = nullptr;
  for (const std::string* id : {&row.m_strScrollDes, &row.m_strTeamDes, &row.m_strGroupDes})
    if (!id->empty() && *id != "0") description = id;
  SetShown(textDesc, description != nullptr);
  if (description) SetText(textDesc, LanguageText(*description));
  SetShown(objAttributePanel, !row.m_ListAttributeValue.empty());
  for (size_t i = 0; i < std::min(listPrgAttribute.size(), row.m_ListAttributeValue.size()); ++i)
    listPrgAttribute[i]->SetFill(row.m_ListAttributeValue[i]);
}

void BrawlEditorOfficialPanel::OnSelectClick() {
  curSelectedIndex = curToggleIndex;
  ShowChosen();
}

void BrawlEditorOfficialPanel::OnLastClick() {
  --scrollCurrentPage;
  UpdateScrollShow();
}

void BrawlEditorOfficialPanel::OnNextClick() {
  ++scrollCurrentPage;
  UpdateScrollShow();
}

MEMBERS(BrawlEditorOfficialPanel, Component, textTitleName, textDesc, textPageNum, objAttributePanel, listPrgAttribute,
        objSelectBtn, listToggle, listToggleName, listToggleSelected, objGroupPart, objTeamPart, objScrollPart,
        listGroupHeadIcon, listTeamHeadIcon, listGroupScroll, listScrollShow, objLastBtn, objNextBtn, scrollCurrentPage,
        curToggleIndex, curSelectedIndex, canEditorSelf, OnToggleClick, OnSelectClick, OnLastClick, OnNextClick, Show,
        CurTeamData, UpdateScrollShow, SetIntroduceInfo)
