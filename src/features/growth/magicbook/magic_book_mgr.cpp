/*
 * Keeps the player's books and pages in step with the server, and opens and closes their screen.
 * The Init methods replace the lists; later answers and notices add, change or remove single
 * records, then redraw the current panel if the screen is open. Which page sits in which book is
 * recorded on both sides, in the book's m_Slots and the page's m_BelongBook, and InsertBookPage
 * writes both.
 */
#include "features/growth/magicbook/magic_book_mgr.h"

#include "account/account_data.h"
#include "account/gains.h"
#include "features/growth/magicbook/magic_book_canvas.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "net/protocol/item.h"
#include "net/protocol/statistics.h"
#include "ui/items/item_receive_mgr.h"

namespace {

template <class Owned, class Sent>
void AppendOwned(List<Ref<Owned>>& owned, const List<Ref<Sent>>& sent) {
  // The sent ids must be new to the list: nothing here looks for duplicates, and FindOwned returns
  // the first match.
  for (const auto& record : sent) {
    owned.push_back(New<Owned>());
    owned.back()->InitWithServer(*record);
  }
}

template <class Owned>
Ref<Owned> FindOwned(const List<Ref<Owned>>& owned, int32_t Owned::*field, int32_t value) {
  auto found = std::ranges::find_if(owned, [&](const Ref<Owned>& record) { return (*record).*field == value; });
  return found == owned.end() ? nullptr : *found;
}

}  // namespace

void MagicBookMgr::Awake() {
  SetInstance(this, false);
  CloseOnReset(this, [this] { CloseCanvas(); });
}

void MagicBookMgr::InitBookInfo(const List<Ref<Protocol::MagicBookInfo>>& books) {
  // The records are made anew, so a Ref taken earlier still points at the old one.
  ownBook.clear();
  AppendOwned(ownBook, books);
}

void MagicBookMgr::InitPageInfo(const List<Ref<Protocol::MagicBookPageInfo>>& pages) {
  ownPage.clear();
  AppendOwned(ownPage, pages);
}

Ref<MagicBookInfo> MagicBookMgr::GetBookInfoByGlobalID(int32_t id) const {
  return FindOwned(ownBook, &MagicBookInfo::m_GlobalID, id);
}

Ref<MagicPageInfo> MagicBookMgr::GetPageInfoByGlobalID(int32_t id) const {
  return FindOwned(ownPage, &MagicPageInfo::m_GlobalID, id);
}

Ref<MagicBookInfo> MagicBookMgr::GetCurBook(uint32_t heroId) const {
  // Hero 0 would match the first book that nobody wears, so a caller that may have 0 must rule it
  // out first, as EquipMagicBook does.
  return FindOwned(ownBook, &MagicBookInfo::m_BelongHero, int32_t(heroId));
}

// Without a screen this looks for id 0, just as it does while the canvas has no book set.
Ref<MagicBookInfo> MagicBookMgr::curBook() const { return GetBookInfoByGlobalID(rootCanvas ? rootCanvas->curBook : 0); }
int32_t MagicBookMgr::GetCurKnowledge() { return Player().GetDBStaticValue(Protocol::Magic_Book_Knowledge); }

void MagicBookMgr::Show(uint32_t heroId) {
  // If the screen could be raised, Refresh is skipped and the canvas keeps its hero and panel.
  if (rootCanvas.Raise() || !rootCanvas.Open(object())) return;
  rootCanvas->Refresh(heroId);
}

void MagicBookMgr::CloseCanvas() { rootCanvas.Close(); }

void MagicBookMgr::Redraw() {
  if (rootCanvas) rootCanvas->RefreshCurPanel();
}

void MagicBookMgr::RedrawScreen() {
  // This is rootCanvas's own callback and takes the canvas to be there, while Redraw checks for
  // it. It calls the panel's Redraw, which keeps the player's choice, where the other path calls
  // Refresh.
  rootCanvas->RefreshKnowledge();
  if (auto panel = rootCanvas->GetPanel(rootCanvas->m_CurrentPanel)) panel->Redraw();
}

void MagicBookMgr::LockMagicBook(const Protocol::LockUnlockMagicBookRes& answer) {
  if (answer.is_book) {
    if (auto book = GetBookInfoByGlobalID(answer.unique_id)) book->m_IsLock = answer.is_lock;
  } else if (auto page = GetPageInfoByGlobalID(answer.unique_id)) {
    page->m_IsLock = answer.is_lock;
  }
  Redraw();
}

void MagicBookMgr::EquipMagicBook(const Protocol::EquipMagicBookRes& answer) {
  // The old book must be freed before the new one is set. With hero 5 going from book 11 to 12,
  // setting 12 first would leave two matches for GetCurBook, and 12 itself could be the one
  // cleared. For hero 0 nothing is looked up, and the book is just taken off.
  if (auto worn = answer.heroId != 0 ? GetCurBook(answer.heroId) : nullptr) worn->m_BelongHero = 0;
  if (auto book = GetBookInfoByGlobalID(answer.unique_id)) book->m_BelongHero = int32_t(answer.heroId);
  Redraw();
}

void MagicBookMgr::InsertBookPage(const Protocol::InsertBookPageRes& answer) {
  auto book = GetBookInfoByGlobalID(answer.unique_id);
  // A negative slot turns into a huge size_t, so the range check below rejects it too.
  const auto slot = size_t(answer.slot);
  if (!book || slot >= book->m_Slots.size()) return;
  // page_id is the page that leaves the slot. It is freed before cur_page is claimed, so a page
  // named in both fields still ends up in the book.
  if (auto page = GetPageInfoByGlobalID(answer.page_id)) page->m_BelongBook = 0;
  book->m_Slots[slot] = answer.cur_page;
  if (auto page = GetPageInfoByGlobalID(answer.cur_page)) page->m_BelongBook = book->m_GlobalID;
  if (rootCanvas) rootCanvas->curBook = book->m_GlobalID;
  Redraw();
}

void MagicBookMgr::LevelPageRes(const Protocol::MagicBookPageUpLvRes& answer) {
  Gains().PayGold(answer.sub_gold).Apply();
  if (auto page = GetPageInfoByGlobalID(answer.unique_id)) page->pageLevel = answer.level;
  Redraw();
}

void MagicBookMgr::RemoveBook(int32_t id) {
  std::erase_if(ownBook, [id](const auto& book) { return book->m_GlobalID == id; });
  // The pages of a removed book stay owned and become free for other books.
  for (const auto& page : ownPage)
    if (page->m_BelongBook == id) page->m_BelongBook = 0;
}

void MagicBookMgr::RemovePage(int32_t id) {
  std::erase_if(ownPage, [id](const auto& page) { return page->m_GlobalID == id; });
}

void MagicBookMgr::HandleDecomposeMagicBookRes(const Protocol::DecomposeMagicBookRes& answer) {
  for (int32_t id : answer.unique_id) answer.is_book ? RemoveBook(id) : RemovePage(id);
  Redraw();
}

void MagicBookMgr::HandleDecomposeItem(const Ref<Protocol::OperateItem>& items) {
  Gains().Add(items).Apply();
  Redraw();
}

void MagicBookMgr::HandleBookNtf(const Protocol::OperateMagicBook& change) {
  Gains received;
  // New books are in the list before the loop runs, so for Create the loop only collects the
  // previews to show. An operation other than Create and Update removes the book.
  if (change.opType == Protocol::Create) AppendOwned(ownBook, change.magic_info);
  for (const auto& sent : change.magic_info) {
    const auto id = int32_t(sent->unique_id);
    if (change.opType == Protocol::Create)
      received.Preview(MagicItem::ParseMagicBook(sent->book_id), 1);
    else if (change.opType != Protocol::Update)
      RemoveBook(id);
    else if (auto book = GetBookInfoByGlobalID(id))
      book->InitWithServer(*sent);
    else
      DebugOutput::LogError(LanguageText("ClientLang_91") + std::to_string(id));
  }
  ShowReceived(received);
  Redraw();
}

void MagicBookMgr::HandlePageNtf(const Protocol::OperateMagicBookPage& change) {
  Gains received;
  // This works as for books, but an update of a page that isn't owned is passed over without a log
  // entry.
  if (change.opType == Protocol::Create) AppendOwned(ownPage, change.magic_info);
  for (const auto& sent : change.magic_info) {
    const auto id = int32_t(sent->unique_id);
    if (change.opType == Protocol::Create)
      received.Preview(MagicItem::ParseMagicPage(sent->page_id), 1);
    else if (change.opType != Protocol::Update)
      RemovePage(id);
    else if (auto page = GetPageInfoByGlobalID(id))
      page->InitWithServer(*sent);
  }
  ShowReceived(received);
  Redraw();
}

MEMBERS(MagicBookMgr, Component, InitBookInfo, InitPageInfo, GetCurKnowledge, ShowMainRedPoint, Show, CloseCanvas,
        LockMagicBook, EquipMagicBook, InsertBookPage, LevelPageRes, HandleDecomposeMagicBookRes, HandleDecomposeItem,
        HandleBookNtf, HandlePageNtf, Awake, rootCanvas, GetBookInfoByGlobalID, GetPageInfoByGlobalID, GetCurBook,
        curBook, bookFilterNames, pageFilterNames, itemFilterNames, GetBookInfoByHeroID, GetPageInfoByBookByID,
        GetPageInfo, GetAllPage, GetCanAlchemistBook, GetCanAlchemistPage, GetCanAlchemistItems, ShowPageRedPoint)
