// The sorted lists of MagicBookMgr, and its red dots.
#include "account/account_data.h"
#include "features/growth/magicbook/magic_book_mgr.h"
#include "foundation/language_text.h"
#include "tables/items.h"

namespace {

// What books and pages are compared by. One without a row has 0 for the row's values.
struct MagicSortValues {
  // holder is the hero of a book or the book of a page, 0 if it is free; key is the value under
  // the chosen sort key, and id settles ties.
  int32_t holder, key, order, id;
  bool is_locked;
};

MagicSortValues SortValuesOf(const MagicBookInfo& book, int32_t key) {
  const MagicBookCfg none, &row = book.cfg() ? *book.cfg() : none;
  // The numbers are places in bookFilterNames. Place 0 gives every book the same value, so the
  // row's order decides.
  const int32_t value = key == 1 ? row.m_GroupID : key == 2 ? row.m_Quality : 0;
  return {book.m_BelongHero, value, row.order, book.m_GlobalID, book.m_IsLock};
}

MagicSortValues SortValuesOf(const MagicPageInfo& page, int32_t key) {
  const MagicPageCfg none, &row = page.cfg() ? *page.cfg() : none;
  // Pages have their level at place 1, which moves group and quality one place on from where books
  // have them. The level is the page's own, so it counts even without a row.
  const int32_t value = key == 1 ? page.pageLevel : key == 2 ? row.m_GroupID : key == 3 ? row.m_Quality : 0;
  return {page.m_BelongBook, value, row.order, page.m_GlobalID, page.m_IsLock};
}

template <class Owned>
List<Ref<Owned>> SortedMagic(List<Ref<Owned>> list, MagicOrder order, bool isAlchem) {
  const int64_t direction = order.isDown ? 1 : -1;
  std::ranges::sort(list, {}, [&](const Ref<Owned>& record) {
    const MagicSortValues values = SortValuesOf(*record, order.key);
    // Parts are compared from left to right. Normally the holder is negated, so holder 7 gives -7
    // and comes before a free record's 0; for the alchemist 0 comes first, and unlocked before
    // locked among equal holders. isDown turns only key and order round. Ids rise either way,
    // which gives records with unique ids a fixed order although the sort isn't stable.
    return std::tuple(int64_t(values.holder) * (isAlchem ? 1 : -1), isAlchem && values.is_locked,
                      direction * values.key, direction * values.order, values.id);
  });
  return list;
}

List<std::string> SortKeyNames(std::initializer_list<int> numbers) {
  List<std::string> names;
  for (int number : numbers) names.push_back(LanguageText(Format("ClientLang_{0}", number)));
  return names;
}

// With -1, a missing book or one without a row ranks below quality 0.
int32_t QualityOfBook(const Ref<MagicBookInfo>& book) { return book && book->cfg() ? book->cfg()->m_Quality : -1; }

}  // namespace

// The order of the names must match the keys in SortValuesOf: text 89 is key 1 here but key 2 for
// pages, and means the group in both.
List<std::string> MagicBookMgr::bookFilterNames() { return SortKeyNames({87, 89, 90}); }
List<std::string> MagicBookMgr::pageFilterNames() { return SortKeyNames({87, 88, 89, 90}); }
List<std::string> MagicBookMgr::itemFilterNames() { return SortKeyNames({87, 89, 90}); }

MagicBooks MagicBookMgr::GetBookInfoByHeroID(uint32_t heroId, MagicOrder order) const {
  MagicBooks books = ownBook;
  std::erase_if(books,
                [=](const auto& book) { return book->m_BelongHero != 0 && book->m_BelongHero != int32_t(heroId); });
  return SortedMagic(std::move(books), order, false);
}

MagicPages MagicBookMgr::GetPageInfoByBookByID(int32_t bookId, bool includeSelf, MagicOrder order) const {
  auto book = GetBookInfoByGlobalID(bookId);
  if (!book || !book->cfg()) return {};
  MagicPages pages;
  for (const auto& page : ownPage) {
    const bool is_at_hand = page->m_BelongBook == 0 || (includeSelf && page->m_BelongBook == bookId);
    if (is_at_hand && page->cfg() && page->cfg()->m_GroupID == book->cfg()->m_GroupID) pages.push_back(page);
  }
  return SortedMagic(std::move(pages), order, false);
}

MagicPages MagicBookMgr::GetPageInfo(MagicOrder order) const {
  return curBook() ? GetPageInfoByBookByID(curBook()->m_GlobalID, true, order) : MagicPages();
}

MagicPages MagicBookMgr::GetAllPage(MagicOrder order) const { return SortedMagic(ownPage, order, false); }
MagicBooks MagicBookMgr::GetCanAlchemistBook(MagicOrder order) const { return SortedMagic(ownBook, order, true); }
MagicPages MagicBookMgr::GetCanAlchemistPage(MagicOrder order) const { return SortedMagic(ownPage, order, true); }

List<uint32_t> MagicBookMgr::GetCanAlchemistItems(MagicOrder order) {
  const auto& rows = *ItemStaticDataSingleton::Instance();
  List<uint32_t> items;
  for (const auto& item : Player().Items)
    if (item->itemNum > 0 && rows.GetStaticData(item->itemId) &&
        MagicBookStaticDataSingleton::Instance()->GetCostItemByQuality(int32_t(item->itemId)) != 0)
      items.push_back(item->itemId);
  // The rows can be dereferenced because the loop dropped items without one. Ids are widened to 64
  // bits before the sign is turned, and equal values keep the order of the player's items.
  std::ranges::stable_sort(items, {}, [&](uint32_t id) {
    const ItemStaticData& row = *rows.GetStaticData(id);
    const int64_t value = order.key == 1 ? int64_t(row.m_eItemType) : order.key == 2 ? int64_t(row.m_iRarity) : id;
    return order.isDown ? value : -value;
  });
  return items;
}

bool MagicBookMgr::ShowPageRedPoint(const MagicPageInfo& page) {
  // At the highest level there is no next row, so the dot stays off. Having exactly the cost is
  // enough.
  auto cost = page.LevelCfg(page.pageLevel + 1);
  return cost && Player().GetItemIncludeMoneyCount(kGoldItem) >= cost->m_CostCoin &&
         GetCurKnowledge() >= cost->m_CostKnowledgeNum;
}

bool MagicBookMgr::ShowMainRedPoint(MagicBookPanelEnum panel, uint32_t heroId, int32_t bookId) const {
  switch (panel) {
    case MagicBookPanelEnum::MainPanel: {
      const auto worn = GetCurBook(heroId);
      // A better book counts even if another hero wears it, and without a worn book any owned one
      // does.
      return std::ranges::any_of(ownBook,
                                 [&](const auto& book) { return !worn || QualityOfBook(book) > QualityOfBook(worn); });
    }
    case MagicBookPanelEnum::StrengthPanel:
      return std::ranges::any_of(GetPageInfoByBookByID(bookId, true, {}),
                                 [](const auto& page) { return ShowPageRedPoint(*page); });
    case MagicBookPanelEnum::UpdatePagePanel:
      // A non-empty list proves that the book exists, so the right side may dereference it; with
      // the two swapped, an unknown id would give a null book.
      return !GetPageInfoByBookByID(bookId, false, {}).empty() &&
             std::ranges::count(GetBookInfoByGlobalID(bookId)->m_Slots, 0) > 0;
    default:
      return false;
  }
}
