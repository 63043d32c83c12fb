// BrawlEditorPersonalPanel: the deck.
#include "account/account_data.h"
#include "dispatch/message_send.h"
#include "features/pvp/brawl/brawl_cells.h"
#include "features/pvp/brawl/brawl_personal_panel.h"
#include "foundation/language_text.h"
#include "tables/scrolls.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/items/scroll_card_base.h"
#include "ui/lists/pager.h"
#include "ui/ui_lobby_singleton.h"

namespace {

using Brawl = BrawlStaticData;

// Only OnScrollDrop starts and checks this pause; Update counts it down. AddScroll itself doesn't
// wait.
constexpr float kPauseBetweenCards = 0.5f;
constexpr uint32_t kTitleCard = 144;  // its artwork decorates the deck
constexpr uint32_t kNotInCollection = 99;

// The first rule names the property of the card that counts, and the list holds the values it may
// have. With AssignCost and a list of 1 and 2, cards that cost 1 or 2 pass. A rule that isn't
// handled here allows no card.
bool Allows(const Brawl& brawl, const ScrollStaticData& card) {
  auto lists = [&](auto value) { return std::ranges::count(brawl.m_ListScrollExtraType2, int32_t(value)) > 0; };
  switch (brawl.m_eScrollExtraType1) {
    case Brawl::eScrollExtraType::AssignAll:
      return true;
    case Brawl::eScrollExtraType::AssignType:
      return lists(card.m_eScrollType);
    case Brawl::eScrollExtraType::AssignColor:
      return lists(card.m_eColor);
    case Brawl::eScrollExtraType::AssignRarity:
      return lists(card.m_uiRarity);
    case Brawl::eScrollExtraType::AssignCost:
      return lists(card.m_uiMPCost);
    default:
      return false;
  }
}

}  // namespace

uint32_t BrawlEditorPersonalPanel::CopyLimit() const {
  return m_brawl->m_eScrollSameType == Brawl::eSameType::Same ? kMostCopies : 1;
}

void BrawlEditorPersonalPanel::ShowScrollPart() {
  const bool has_all = m_brawl->m_eScrollType == Brawl::eScrollType::AllOptional;
  listAllScrollData.clear();
  listCurScrollData.clear();
  for (const auto& entry : has_all ? ScrollStaticDataSingleton::Instance()->GetAllScrollsList() : Player().Scrolls) {
    const auto card = CardRow(entry->scrollId);
    // Skipping ids without a row also lets the sort below use CardRow without a check.
    if (!card || card->m_uiGainType == kNotInCollection) continue;
    // Owned copies matter only if the cards are the player's own and a card may be picked more
    // than once. Otherwise the entry shows the copy limit itself.
    const bool counts_owned = !has_all && CopyLimit() > 1;
    listAllScrollData.push_back({card->m_uiID, counts_owned ? entry->scrollNum : CopyLimit()});
    // A card the brawl forbids stays in the collection and is merely left out of this list, by
    // which ShowCollection marks the allowed ones.
    if (Allows(*m_brawl, *card)) listCurScrollData.push_back(card->m_uiID);
  }
  std::ranges::stable_sort(listAllScrollData, {},
                           [](const BrawlScrollInfo& entry) { return CardRow(entry.m_uId)->m_uiOrder; });
  ShowDeckArt(imageScrollTitleContainer, CardRow(kTitleCard));
  curScrollPage = 0;
  ShowCollection();
  ShowDeck();
}

void BrawlEditorPersonalPanel::ShowCollection() {
  const auto page = PageOf(listAllScrollData, curScrollPage, listScrollShow.size());
  ShowEach(listScrollShow, page, [&](BrawlScrollShow& cell, const BrawlScrollInfo& card, size_t) {
    cell.Init(card.m_uId, card.m_uNum, GetUsedNum(card.m_uId));
    cell.SetAllowed(std::ranges::count(listCurScrollData, card.m_uId) > 0);
  });
  ShowPager(curScrollPage, PageCount(listAllScrollData.size(), listScrollShow.size()), objScrollLastBtn,
            objScrollNextBtn, textScrollPageCount);
}

uint32_t BrawlEditorPersonalPanel::GetUsedNum(uint32_t scrollId) const {
  auto pick = std::ranges::find(listSeclectScrollData, scrollId, &BrawlScrollInfo::m_uId);
  return pick == listSeclectScrollData.end() ? 0 : pick->m_uNum;
}

uint32_t BrawlEditorPersonalPanel::PickCount() const {
  uint32_t count = 0;
  for (const BrawlScrollInfo& pick : listSeclectScrollData) count += pick.m_uNum;
  return count;
}

// Where only different cards may be picked, few of them fill the deck, and each counts for several.
uint32_t BrawlEditorPersonalPanel::CardsOfPick() const {
  // If kDeckSize were 30 and the brawl asked for 10 different cards, each pick would count for 3.
  // The number of picks has to divide kDeckSize evenly: 7 picks would count for 4 each, and with
  // 28 cards IsDeckFull would stay false. Zero is caught before the division.
  if (m_brawl->m_eScrollSameType != Brawl::eSameType::Different) return 1;
  return m_brawl->m_uiSelectScrollNum == 0 ? 0 : uint32_t(kDeckSize) / m_brawl->m_uiSelectScrollNum;
}

bool BrawlEditorPersonalPanel::IsDeckFull() const { return int32_t(PickCount() * CardsOfPick()) == kDeckSize; }

void BrawlEditorPersonalPanel::ShowDeck() {
  List<BrawlScrollInfo>& picks = listSeclectScrollData;
  // Sorts the deck in place, so the order on show is also the order in which SendDataToServer
  // lists the cards.
  std::ranges::stable_sort(picks, {},
                           [](const BrawlScrollInfo& pick) { return CardSortKey(pick.m_uId, CardOrder::Cost); });
  // Rows and counter show cards, not picks: where a pick counts for 3, a single one reads as 3
  // copies.
  FillCells(listScrollBtn, picks.size(),
            [&](BrawlScrollBtn& row, size_t i) { row.UpdateScroll(picks[i].m_uId, picks[i].m_uNum * CardsOfPick()); });
  SetShown(emptyDeckText, picks.empty());
  SetText(textScrollNum, Format("{0}/{1}", PickCount() * CardsOfPick(), kDeckSize));
  SetUsable(saveButton, m_deck_changed && IsDeckFull());
}

void BrawlEditorPersonalPanel::OnScrollDrop() {
  // AddScroll stands last because it changes the deck; the earlier checks must pass first. A
  // refused card starts no pause.
  if (!onDragScroll || timer > 0 || !AddScroll(scrollDragCard->GetScrollId())) return;
  timer = kPauseBetweenCards;
}

bool BrawlEditorPersonalPanel::AddScroll(uint32_t scrollId) {
  // Both limits count picks, before CardsOfPick multiplies them. A refusal leaves the deck and its
  // flag untouched.
  if (GetUsedNum(scrollId) >= CopyLimit() || PickCount() >= m_brawl->m_uiSelectScrollNum) return false;
  auto pick = std::ranges::find(listSeclectScrollData, scrollId, &BrawlScrollInfo::m_uId);
  if (pick == listSeclectScrollData.end())
    listSeclectScrollData.push_back({scrollId, 1});
  else
    ++pick->m_uNum;
  m_deck_changed = true;
  ShowDeck();
  // The collection is drawn again too, since its cells show how many copies the deck uses.
  ShowCollection();
  return true;
}

void BrawlEditorPersonalPanel::RemoveScroll(uint32_t scrollId) {
  auto pick = std::ranges::find(listSeclectScrollData, scrollId, &BrawlScrollInfo::m_uId);
  if (pick == listSeclectScrollData.end()) return;
  // An entry goes with its last copy, so no pick of 0 stays behind to keep ShowDeck from seeing an
  // empty deck.
  if (--pick->m_uNum == 0) listSeclectScrollData.erase(pick);
  m_deck_changed = true;
  ShowDeck();
  ShowCollection();
}

void BrawlEditorPersonalPanel::OnOkClick() {
  if (!IsDeckFull()) return ShowHint("WarningBrawlScroll");
  SendDataToServer(true);
  MessageSend::WaitForAnswer(Protocol::PID_EDIT_TEAM_REQ);
}

void BrawlEditorPersonalPanel::OnDeckSaved() {
  ShowHint("brawltext01");
  // Only now does the working deck become the saved one, from which Show starts the next time.
  UILobbySingleton::Instance()->ListBrawlScrollInfo = listSeclectScrollData;
  // Lowered before ShowDeck, which then makes the save button unusable until the next change.
  m_deck_changed = false;
  ShowDeck();
}

void BrawlEditorPersonalPanel::OnScrollLastPageClick() {
  --curScrollPage;
  ShowCollection();
}

void BrawlEditorPersonalPanel::OnScrollNextPageClick() {
  ++curScrollPage;
  ShowCollection();
}
