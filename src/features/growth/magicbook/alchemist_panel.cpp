/*
 * Lets the player pick books, pages or items and sends them to be decomposed into knowledge. The
 * panel keeps only ids: RefreshInfo lists the candidates of the current tab, and an
 * AlchemistCandidate is looked up anew whenever one is shown or counted. Clicks on cells change
 * the picks through HandleChoose, and RefreshResult then redraws the grid and the sums.
 * HandleAlchemist keeps a copy of the picks while the effect plays, and DoAlchemist sends that
 * copy. Ids mean different things on different tabs, so picks are valid only together with their
 * tab.
 */
#include "features/growth/magicbook/alchemist_panel.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "dispatch/requests/magic_book_requests.h"
#include "engine/button.h"
#include "engine/sprite.h"
#include "features/growth/magicbook/magic_widgets.h"
#include "features/shared/count_chooser.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/magic_pictures.h"
#include "ui/lists/scroll_list.h"

namespace {

constexpr float kAlchemySeconds = 1.8f;

void DescribeBook(AlchemistCandidate& candidate, const MagicBookInfo& book) {
  candidate.owned = 1;
  candidate.is_locked = book.m_IsLock;
  candidate.is_used = book.m_BelongHero != 0;
  // What the player's own copy tells is set before this, so a book without a row still counts as
  // owned and still shows its lock.
  if (!(candidate.book = book.cfg())) return;
  candidate.name = candidate.book->m_BookName;
  candidate.brief = LanguageText(candidate.book->briefText);
  candidate.quality = candidate.book->m_Quality;
  candidate.knowledge = candidate.book->m_KnowledgeNum;
}

void DescribePage(AlchemistCandidate& candidate, const MagicPageInfo& page) {
  candidate.owned = 1;
  candidate.is_locked = page.m_IsLock;
  candidate.is_used = page.m_BelongBook != 0;
  candidate.level = page.pageLevel;
  if (!(candidate.page = page.cfg())) return;
  candidate.name = FullPageName(*candidate.page);
  candidate.brief = LanguageText(candidate.page->briefText);
  candidate.quality = candidate.page->m_Quality;
  // A page's knowledge depends on its level. Without a row for that level it stays 0.
  if (auto value = page.LevelCfg(page.pageLevel)) candidate.knowledge = value->m_GainKnowledgeNum;
}

void DescribeItem(AlchemistCandidate& candidate, const ItemStaticData& item) {
  candidate.owned = Player().GetItemCount(item.m_uiID);
  candidate.name = item.m_strName;
  candidate.brief = item.m_strDes;
  candidate.quality = item.m_iRarity;
  candidate.icon = item.m_strIcon;
  // Looked up by the item's id, not by its rarity.
  candidate.knowledge = MagicBookStaticDataSingleton::Instance()->GetCostItemByQuality(candidate.id);
}

}  // namespace

// An id that isn't found leaves the defaults: nothing owned, no name and no knowledge. Callers get
// no other sign of it.
AlchemistCandidate::AlchemistCandidate(AlchemistTab tab, int32_t id) : tab(tab), id(id) {
  if (tab == AlchemistTab::Books) {
    if (auto found = MagicBookMgr::Instance()->GetBookInfoByGlobalID(id)) DescribeBook(*this, *found);
  } else if (tab == AlchemistTab::Pages) {
    if (auto found = MagicBookMgr::Instance()->GetPageInfoByGlobalID(id)) DescribePage(*this, *found);
  } else if (auto found = ItemRow(uint32_t(id))) {
    DescribeItem(*this, *found);
  }
}

void MagicBookAlchemistItem::SetCfg(const AlchemistCandidate& candidate, uint32_t num) {
  const bool is_item = candidate.tab == AlchemistTab::Items;
  // All the parts are set for each kind, with null for those of the other kinds, so that a cell
  // used again doesn't keep the picture of its last candidate.
  bookItem->SetCfg(candidate.book.get());
  pageItem->SetCfg(candidate.page.get(), candidate.level);
  SetPicture(icon, is_item ? ItemIcon(candidate.icon) : nullptr);
  SetPicture(quality, is_item ? MagicQualityPicture("quality_magicbooks_item_", candidate.quality) : nullptr);
  SetText(number, is_item && num != 0 ? std::to_string(num) : "");
}

void MagicAlchemistCell::Refresh(const AlchemistCandidate& candidate, uint32_t picked) {
  id = candidate.id;
  SetShown(haveItem, true);
  alchemistItem->SetCfg(candidate, candidate.owned);
  SetPicture(qualityImage, candidate.book ? SpriteMgr::Instance()->GetQualitySprite(candidate.quality) : nullptr);
  SetShown(chooseImage, picked != 0);
  SetText(pickedText, std::to_string(picked));
  SetShown(lockImage, candidate.is_locked);
  SetShown(useObj, candidate.is_used);
  // The same rule is tested in HandleCellClick of the panel, so the two have to be changed
  // together.
  SetPressable(pick, !candidate.is_locked && !candidate.is_used);
}

// For the places that fill up the grid behind the last candidate.
void MagicAlchemistCell::RefreshNil() {
  id = 0;
  SetShown(haveItem, false);
}

// The cell knows only its id. What a click means depends on the tab and the picks, so the panel
// above decides.
void MagicAlchemistCell::HandleCellClick() { object()->FindAbove<MagicBookAlchemistPanel>()->HandleCellClick(id); }

void MagicAlchemistCell::HandleDetailInfo() {
  auto panel = object()->FindAbove<MagicBookAlchemistPanel>();
  panel->detailPanel->ShowDetail({panel->m_CurPage, id});
}

void MagicItemInfoDetail::ShowDetail(const AlchemistCandidate& candidate) {
  object()->SetActive(true);
  // The 0 keeps the number off the picture, as the count owned has its own text here.
  alchemistItem->SetCfg(candidate, 0);
  SetText(ownText, std::to_string(candidate.owned));
  SetText(nameText, candidate.name);
  SetText(briefText, candidate.brief);
  SetText(qualityText, QualityBrief(candidate.quality));
}

void MagicItemInfoDetail::CloseInfo() { object()->SetActive(false); }

void MagicAlchemistItemPanel::ChooseItem(int32_t item) {
  curItem = item;
  const AlchemistCandidate candidate(AlchemistTab::Items, item);
  ShowDetail(candidate);
  // Proposes 1. The range starts at 0, and confirming 0 leaves the item without a pick.
  numSlider->SetRange(0, candidate.owned, 1);
}

void MagicAlchemistItemPanel::HandleOKBtn() {
  CloseInfo();
  // The count replaces any earlier pick of this item instead of adding to it.
  object()->FindAbove<MagicBookAlchemistPanel>()->HandleChoose(curItem, numSlider->count());
}

void MagicBookAlchemistPanel::Awake() {
  // The list of filters is indexed by AlchemistTab, so its order has to be that of the enum.
  filters[size_t(AlchemistTab::Books)]->Init(MagicBookMgr::bookFilterNames());
  filters[size_t(AlchemistTab::Pages)]->Init(MagicBookMgr::pageFilterNames());
  filters[size_t(AlchemistTab::Items)]->Init(MagicBookMgr::itemFilterNames());
}

void MagicBookAlchemistPanel::Refresh() { HandleToggleChoose(m_CurPage); }

void MagicBookAlchemistPanel::Redraw() {
  // Comes first, as the picks are checked against the new candidates. Unlike Refresh, this keeps
  // the picks that still hold.
  RefreshInfo();
  std::erase_if(picks, [this](const auto& pick) { return std::ranges::count(candidates, pick.first) == 0; });
  // Some may have been spent since: a pick of 8 with 5 left becomes 5.
  for (auto& [id, count] : picks) count = std::min(count, AlchemistCandidate(m_CurPage, id).owned);
  RefreshResult();
}

void MagicBookAlchemistPanel::HandleToggleChoose(AlchemistTab page) {
  DebugOutput::Log("选择：" + std::to_string(int(page)));
  m_CurPage = page;
  // An id picked on one tab could name something else on the next, so the picks don't outlive a
  // change of tab.
  picks.clear();
  ShowOne(filters, size_t(page));
  RefreshInfo();
  RefreshResult();
  scrollList->MoveToIndex(0);
}

void MagicBookAlchemistPanel::RefreshInfo() {
  const MagicBookMgr& store = *MagicBookMgr::Instance();
  // Each tab has its own filter, which keeps its order while another tab is shown.
  const MagicOrder order = filters[size_t(m_CurPage)]->order();
  candidates.clear();
  if (m_CurPage == AlchemistTab::Books)
    for (const auto& book : store.GetCanAlchemistBook(order)) candidates.push_back(book->m_GlobalID);
  else if (m_CurPage == AlchemistTab::Pages)
    for (const auto& page : store.GetCanAlchemistPage(order)) candidates.push_back(page->m_GlobalID);
  else
    for (uint32_t item : store.GetCanAlchemistItems(order)) candidates.push_back(int32_t(item));
}

uint32_t MagicBookAlchemistPanel::Picked(int32_t id) const {
  auto pick = std::ranges::find(picks, id, &Picks::value_type::first);
  return pick == picks.end() ? 0 : pick->second;
}

void MagicBookAlchemistPanel::RefreshResult() {
  // The grid may have more places than there are candidates, and those beyond the last are drawn
  // empty.
  scrollList->Refill(MagicGridSize(candidates.size()), [this](Object* object, int32_t index) {
    auto cell = object->Get<MagicAlchemistCell>();
    index < std::ssize(candidates) ? cell->Refresh({m_CurPage, candidates[index]}, Picked(candidates[index]))
                                   : cell->RefreshNil();
  });
  // Summed in 64 bits, and the product below is widened before it is multiplied, so large stacks
  // don't overflow. With 3 picked of 8 worth 20 each and 2 picked of 4 worth 50 each, the texts
  // show 5/12 and 160.
  int64_t owned = 0, picked = 0, knowledge = 0;
  for (int32_t id : candidates) {
    const AlchemistCandidate candidate(m_CurPage, id);
    owned += candidate.owned;
    picked += Picked(id);
    knowledge += int64_t(Picked(id)) * candidate.knowledge;
  }
  SetText(m_ChooseItemNumText, Format("{0}/{1}", picked, owned));
  SetText(m_GainAlchemistText, std::to_string(knowledge));
  SetUsable(alchemistBtn, !picks.empty());
}

void MagicBookAlchemistPanel::HandleCellClick(int32_t id) {
  const AlchemistCandidate candidate(m_CurPage, id);
  if (candidate.is_locked || candidate.is_used) return;
  // A second click takes the whole pick back, even for an item picked with a count of 7. It has to
  // be tested before the item's popup is opened.
  if (Picked(id) != 0) return HandleChoose(id, 0);
  m_CurPage == AlchemistTab::Items ? alchemistItemPanel->ChooseItem(id) : HandleChoose(id, 1);
}

void MagicBookAlchemistPanel::HandleChoose(int32_t id, uint32_t num) {
  // The old pick is removed first, so an id has at most one entry and the sums don't count it
  // twice. A pick with a new count moves to the end.
  std::erase_if(picks, [id](const auto& pick) { return pick.first == id; });
  if (num != 0) picks.emplace_back(id, num);
  RefreshResult();
}

void MagicBookAlchemistPanel::HandleAlchemist() {
  // The tab and the picks are copied because the player can still change both while the effect
  // plays.
  m_pressedTab = m_CurPage;
  m_pressedPicks = picks;
  // Hidden until DoAlchemist, so that a second press can't start while the first is waiting.
  SetShown(alchemistBtn, false);
  SetShown(playEffect, true);
  Invoke(&MagicBookAlchemistPanel::DoAlchemist, kAlchemySeconds);
}

void MagicBookAlchemistPanel::DoAlchemist() {
  SetShown(alchemistBtn, true);
  SetShown(playEffect, false);
  List<AlchemistItemNum> items;
  List<MagicBookRequests::Decomposed> records;
  // Books and pages are looked up again, as they may have gone during the effect. One that isn't
  // found is left out of the request.
  for (const auto& [id, count] : m_pressedPicks) {
    if (m_pressedTab == AlchemistTab::Items) {
      items.push_back({id, int32_t(count)});
    } else if (m_pressedTab == AlchemistTab::Books) {
      // A record pairs the unique id with the id of a row: the book's own for a book, the one of
      // its level for a page.
      if (auto book = MagicBookMgr::Instance()->GetBookInfoByGlobalID(id)) records.push_back({id, book->m_BookID});
    } else if (auto page = MagicBookMgr::Instance()->GetPageInfoByGlobalID(id)) {
      if (auto value = page->LevelCfg(page->pageLevel)) records.push_back({id, value->id});
    }
  }
  // The picks come from one tab, so at most one of the two requests is sent, and none if nothing
  // is left to decompose.
  if (!items.empty()) MagicBookRequests::DecomposeItemReq(items);
  // Books and pages share this request, and the flag tells which of them the ids belong to.
  if (!records.empty()) MagicBookRequests::DecomposeMagicBookReq(records, m_pressedTab == AlchemistTab::Books);
}

MEMBERS(MagicBookAlchemistItem, Component, bookItem, pageItem, icon, quality, number, SetCfg)
MEMBERS(MagicAlchemistCell, Component, RefreshNil, HandleCellClick, HandleDetailInfo, id, alchemistItem, qualityImage,
        haveItem, pick, chooseImage, lockImage, useObj, pickedText)
MEMBERS(MagicItemInfoDetail, Component, CloseInfo, alchemistItem, ownText, nameText, briefText, qualityText, ShowDetail)
MEMBERS(MagicAlchemistItemPanel, MagicItemInfoDetail, ChooseItem, HandleOKBtn, numSlider, curItem)
MEMBERS(MagicBookAlchemistPanel, MagicBookBasePanel, Refresh, HandleToggleChoose, HandleCellClick, HandleChoose,
        HandleAlchemist, DoAlchemist, Awake, m_CurPage, candidates, scrollList, filters, m_ChooseItemNumText,
        m_GainAlchemistText, alchemistItemPanel, detailPanel, alchemistBtn, playEffect, RefreshInfo, RefreshResult)
