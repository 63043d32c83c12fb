/*
 * Keeps a list of books for the canvas's hero, with one of them chosen, and shows the chosen one
 * in detail. Refresh rebuilds the list of ids and settles the choice, RefreshBookDetail stores the
 * choice and refills the cells, and ShowChosen draws the rest. A clicked cell climbs to the panel
 * and enters the same path at RefreshBookDetail. The equip and lock handlers only send requests,
 * so what is on screen changes when a later refresh reads the books again.
 */
#include "features/growth/magicbook/main_panel.h"

#include "dispatch/requests/magic_book_requests.h"
#include "engine/button.h"
#include "features/growth/magicbook/magic_widgets.h"
#include "features/growth/magicbook/page_panel.h"
#include "ui/fill.h"
#include "ui/items/magic_pictures.h"
#include "ui/lists/scroll_list.h"

namespace {

// A hero with two books gets two filled cells and three empty ones.
constexpr uint32_t kFewestBookCells = 5;
constexpr int32_t kBooksATurn = 4;

MagicBookCanvas& BookScreen() { return *MagicBookMgr::Instance()->rootCanvas.get(); }

}  // namespace

void MagicBookShowCell::Refresh(const MagicBookInfo* book, bool isOn) {
  // An empty cell takes id 0, the value that the request handlers below treat as no choice.
  bookId = book ? book->m_GlobalID : 0;
  SetShown(haveCell, book != nullptr);
  SetShown(m_ChooseImage, isOn);
  // An empty cell keeps its former picture and marks, and haveCell is hidden instead.
  if (!book) return;
  bookItem->SetCfg(book->cfg().get());
  SetShown(m_IsEquipState, book->m_BelongHero != 0);
  SetShown(lockImage, book->m_IsLock);
}

void MagicBookShowCell::OnClick() { object()->FindAbove<MagicBookMainPanel>()->RefreshBookDetail(bookId); }

void MagicBookMainPanel::Awake() { filterPanel->Init(MagicBookMgr::bookFilterNames()); }
void MagicBookMainPanel::Start() {
  // ShowArrows is called from nowhere else, so the arrows change only when the list reports a
  // scroll.
  m_BookScroll->SetScrollChanged([this](Vector2 position) { ShowArrows(position.x); });
}
void MagicBookMainPanel::Enter() { SetShown(objRoot, true); }
void MagicBookMainPanel::Leave() { SetShown(objRoot, false); }

void MagicBookMainPanel::RefreshSort() {
  Refresh();
  // The choice survives a new order if its book is still listed, so after this jump the chosen
  // book may be out of view.
  m_BookScroll->MoveToIndex(0);
}

void MagicBookMainPanel::Refresh() {
  infos.clear();
  for (const auto& book : MagicBookMgr::Instance()->GetBookInfoByHeroID(BookScreen().m_HeroID, filterPanel->order()))
    infos.push_back(book->m_GlobalID);
  // The choice stays while its book is listed, or else falls to the first book, or to 0 with none.
  // With ids 7 and 9 listed, a choice of 9 stays and a choice of 4 becomes 7.
  const bool is_listed = std::ranges::count(infos, m_ChooseID) > 0;
  RefreshBookDetail(is_listed ? m_ChooseID : infos.empty() ? 0 : infos[0]);
}

void MagicBookMainPanel::RefreshBookDetail(int32_t bookId) {
  // The panel and the shared canvas hold the same id, so a new choice has to go through here to
  // keep them equal.
  BookScreen().curBook = m_ChooseID = bookId;
  m_BookScroll->Refill(std::max(uint32_t(infos.size()), kFewestBookCells), [this](Object* cell, int32_t index) {
    // The list holds ids, not books, so each fill looks the book up afresh. Indexes past the end,
    // which the minimum of five cells brings about, give null and an empty cell.
    auto book = index < std::ssize(infos) ? MagicBookMgr::Instance()->GetBookInfoByGlobalID(infos[index]) : nullptr;
    cell->Get<MagicBookShowCell>()->Refresh(book.get(), book && book->m_GlobalID == m_ChooseID);
  });
  ShowChosen();
}

void MagicBookMainPanel::ShowChosen() {
  auto book = MagicBookMgr::Instance()->GetBookInfoByGlobalID(m_ChooseID);
  auto row = book ? book->cfg() : nullptr;
  const bool is_worn = book && book->m_BelongHero != 0;
  SetShown(mainBookRoot, bool(book));
  SetShown(noneTip, !book);
  // Without a book the wear button stays visible, as is_worn is false, but can't be pressed.
  for (const auto& button : {m_UploadBtn, m_UnUploadBtn, zhuangBeiBtn}) SetUsable(button, bool(book));
  SetShown(m_UploadBtn, !is_worn);
  SetShown(m_UnUploadBtn, is_worn);
  SetShown(lockBtn, book && book->m_IsLock);
  SetShown(unLockBtn, book && !book->m_IsLock);
  SetText(curBookName, row ? row->m_BookName : "");
  SetText(qualityText, row ? QualityBrief(row->m_Quality) : "");
  mainBookItem->SetCfg(row.get());
  m_ShowBookPanel->RefreshByBook(m_ChooseID);
}

void MagicBookMainPanel::ShowArrows(float position) {
  const ScrollView& view = *m_BookScroll->m_ScrollRect;
  // The width of the content that doesn't fit the view. With content 1000 wide and a view of 600
  // it is 400: position 0 enables only the right arrow, and 0.5 enables both. When everything fits
  // it is zero or less, so both arrows are off. Comparing with 1 keeps a tiny rounding remainder
  // from enabling an arrow.
  const float hidden = view.m_content->Size().x - view.Viewport()->Size().x;
  SetUsable(moveLeftBtn, hidden * position > 1);
  SetUsable(moveRightBtn, hidden * (1 - position) > 1);
}

void MagicBookMainPanel::HandleUpdate() { BookScreen().EnterPanel(MagicBookPanelEnum::UpdatePagePanel); }

void MagicBookMainPanel::HandleEquip() {
  if (m_ChooseID) MagicBookRequests::EquipMagicBook(BookScreen().m_HeroID, m_ChooseID);
}

void MagicBookMainPanel::HandleUnEquip() {
  // Hero 0 means worn by nobody, as in the test of m_BelongHero, so the equip request also takes a
  // book off.
  if (m_ChooseID) MagicBookRequests::EquipMagicBook(0, m_ChooseID);
}

void MagicBookMainPanel::HandleLockBook() {
  // The second argument is true for a book and false for a page; the third is the wanted lock
  // state.
  if (m_ChooseID) MagicBookRequests::LockMagicBook(m_ChooseID, true, true);
}

void MagicBookMainPanel::HandleUnLockBook() {
  if (m_ChooseID) MagicBookRequests::LockMagicBook(m_ChooseID, true, false);
}

void MagicBookMainPanel::HandleMoveLeft() {
  // From first index 6 this goes to 2, and from 2 it stops at 0.
  m_BookScroll->MoveToIndex(std::max(m_BookScroll->GetFirstIndex() - kBooksATurn, 0));
}

void MagicBookMainPanel::HandleMoveRight() {
  const auto count = int32_t(infos.size());
  // With four books or fewer nothing moves, which also keeps an empty list from asking for index
  // -1. With ten books, first index 7 would lead to 11 and is held at 9.
  if (count > kBooksATurn) m_BookScroll->MoveToIndex(std::min(m_BookScroll->GetFirstIndex() + kBooksATurn, count - 1));
}

MEMBERS(MagicBookShowCell, Component, OnClick, bookId, bookItem, haveCell, m_ChooseImage, m_IsEquipState, lockImage,
        Refresh)
MEMBERS(MagicBookMainPanel, MagicBookBasePanel, Enter, Leave, Refresh, RefreshSort, RefreshBookDetail, HandleUpdate,
        HandleEquip, HandleUnEquip, HandleLockBook, HandleUnLockBook, HandleMoveLeft, HandleMoveRight, Awake,
        m_BookScroll, filterPanel, m_UploadBtn, m_UnUploadBtn, zhuangBeiBtn, moveLeftBtn, moveRightBtn, lockBtn,
        unLockBtn, curBookName, qualityText, mainBookItem, m_ShowBookPanel, pagePanel, objRoot, mainBookRoot, noneTip,
        infos, m_ChooseID)
