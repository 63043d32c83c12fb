/*
 * Shows a grid of pages with one chosen, for two panels that differ in which pages they list and
 * what they show beside the grid. The base class gets the ids from ListPages, settles the choice
 * and ends each redraw with ShowDetail, both supplied by the derived panel. The update panel puts
 * the chosen page into a slot of the current book or takes it out, and can hand the page over to
 * the strength panel. The strength panel shows the price of the next level and asks for it after
 * an effect has played. Pages are kept as ids and looked up at each use, so a lookup may give
 * null.
 */
#include "features/growth/magicbook/page_panel.h"

#include "account/account_data.h"
#include "dispatch/requests/magic_book_requests.h"
#include "engine/button.h"
#include "features/growth/magicbook/magic_widgets.h"
#include "features/shared/cost_row.h"
#include "ui/fill.h"
#include "ui/items/magic_pictures.h"
#include "ui/lists/scroll_list.h"
#include "ui/text/rich_text_tools.h"

namespace {

// The time between the press on the strengthen button and the request.
constexpr float kStrengthenSeconds = 2;

}  // namespace

void MagicPageShowCell::Refresh(const MagicPageInfo* page, bool isOn) {
  pageID = page ? page->m_GlobalID : 0;
  SetShown(haveItem, page != nullptr);
  SetShown(m_ChooseImage, isOn);
  if (!page) return;
  // The level is passed beside the table row because it belongs to the player's page, not to the
  // row.
  item->SetCfg(page->cfg().get(), page->pageLevel);
  SetShown(isEquipObj, page->m_BelongBook != 0);
  SetShown(isLockImage, page->m_IsLock);
}

void MagicPageShowCell::OnClick() { object()->FindAbove<MagicPageGridPanel>()->HandleToggleChoose(pageID); }

void MagicPageGridPanel::Awake() { filterPanel->Init(MagicBookMgr::pageFilterNames()); }

Ref<MagicPageInfo> MagicPageGridPanel::ChosenPage() const {
  return MagicBookMgr::Instance()->GetPageInfoByGlobalID(m_ChooseID);
}

void MagicPageGridPanel::Refresh() {
  pages.clear();
  // Only ids are kept; the order comes from the filter panel, and the set of pages from the
  // derived class.
  for (const auto& page : ListPages(filterPanel->order())) pages.push_back(page->m_GlobalID);
  const bool is_listed = std::ranges::count(pages, m_ChooseID) > 0;
  // Runs even when the choice stays the same, since this call is what redraws the grid and the
  // details. With pages 3 and 8 listed, a choice of 8 stays, a choice of 5 becomes 3, and an empty
  // list gives 0.
  HandleToggleChoose(is_listed ? m_ChooseID : pages.empty() ? 0 : pages[0]);
}

void MagicPageGridPanel::RefreshSort() {
  Refresh();
  m_BookScroll->MoveToIndex(0);
}

// Sets the choice rather than flipping it: pressing the chosen page again leaves it chosen and
// redraws.
void MagicPageGridPanel::HandleToggleChoose(int32_t globalID) {
  m_ChooseID = globalID;
  m_BookScroll->Refill(MagicGridSize(pages.size()), [this](Object* cell, int32_t index) {
    // The grid may have more cells than there are pages, and those past the end are drawn empty.
    auto page = index < std::ssize(pages) ? MagicBookMgr::Instance()->GetPageInfoByGlobalID(pages[index]) : nullptr;
    cell->Get<MagicPageShowCell>()->Refresh(page.get(), page && page->m_GlobalID == m_ChooseID);
  });

  auto page = ChosenPage();
  auto row = page ? page->cfg() : nullptr;
  SetShown(showInfo, bool(page));
  SetShown(noneMsg, !page);
  SetShown(m_LockBtn, page && page->m_IsLock);
  SetShown(m_UnLockBtn, page && !page->m_IsLock);
  showItem->SetCfg(row.get(), page ? page->pageLevel : 0);
  SetText(pageName, row ? FullPageName(*row) : "");
  SetText(pageRarity, row ? QualityBrief(row->m_Quality) : "");
  // Called without a page too, so each derived panel must cope with null.
  ShowDetail(page.get());
}

void MagicPageGridPanel::ChoosePage(int32_t globalID) {
  // Looks only among the ids that the last Refresh listed, and an id that isn't there leaves the
  // choice alone. The iterator is still good after HandleToggleChoose, which doesn't change the
  // list.
  auto place = std::ranges::find(pages, globalID);
  if (place == pages.end()) return;
  HandleToggleChoose(globalID);
  m_BookScroll->MoveToIndex(int32_t(place - pages.begin()));
}

// The false in the middle marks the id as a page's; the book panel sends true there.
void MagicPageGridPanel::HandleLockPage() { MagicBookRequests::LockMagicBook(m_ChooseID, false, true); }
void MagicPageGridPanel::HandleUnLockPage() { MagicBookRequests::LockMagicBook(m_ChooseID, false, false); }

void MagicBookUpdatePagePanel::Enter() {
  // Cleared before the base class enters, so nothing it does can see the page or slot of an
  // earlier visit.
  m_ChooseID = chooseSlot = 0;
  MagicBookBasePanel::Enter();
}

MagicPages MagicBookUpdatePagePanel::ListPages(MagicOrder order) const {
  return MagicBookMgr::Instance()->GetPageInfo(order);
}

void MagicBookUpdatePagePanel::ShowDetail(const MagicPageInfo* page) {
  // The book half is filled again with each page choice, so it also follows a change of the
  // current book. Without a book the texts are empty and the detail panel gets id 0.
  auto book = MagicBookMgr::Instance()->curBook();
  auto row = book ? book->cfg() : nullptr;
  SetText(bookName, row ? row->m_BookName : "");
  SetText(bookQuality, row ? QualityBrief(row->m_Quality) : "");
  m_ShowBookPanel->RefreshByBook(book ? book->m_GlobalID : 0);
  m_ShowBookPanel->RefreshSlot(chooseSlot);
  page ? m_ShowBookPanel->RefreshPageAttr(page->m_GlobalID) : m_ShowBookPanel->Lock();

  // A page counts as inserted whichever book holds it, not just the current one.
  const bool is_inserted = page && page->m_BelongBook != 0;
  for (const auto& button : {equipBtn, unEquipBtn, strengthBtn}) SetUsable(button, page != nullptr);
  SetShown(equipBtn, !is_inserted);
  SetShown(unEquipBtn, is_inserted);
}

void MagicBookUpdatePagePanel::ChooseSlot(int32_t index) {
  // Only the slot mark is redrawn, as the grid and the chosen page don't depend on the slot.
  chooseSlot = index;
  m_ShowBookPanel->RefreshSlot(index);
}

void MagicBookUpdatePagePanel::HandleEquipIndex() {
  if (auto book = MagicBookMgr::Instance()->curBook())
    MagicBookRequests::InsertBookPage(book->m_GlobalID, m_ChooseID, chooseSlot);
}

void MagicBookUpdatePagePanel::HanleUnEquip() {
  auto book = MagicBookMgr::Instance()->curBook();
  // Id 0 is stopped before the search, where it could match a slot that holds 0.
  if (!book || m_ChooseID == 0) return;
  // The slot comes from where the page sits, not from chooseSlot. If the slots hold 11, 12 and 14
  // and page 14 is chosen, index 2 is sent with page 0, which empties that slot. A page that isn't
  // in the current book sends nothing.
  auto slot = std::ranges::find(book->m_Slots, m_ChooseID);
  if (slot != book->m_Slots.end())
    MagicBookRequests::InsertBookPage(book->m_GlobalID, 0, int32_t(slot - book->m_Slots.begin()));
}

void MagicBookUpdatePagePanel::HandleStrength() {
  // The id and the screen are copied to locals because the members are gone after ChoosePanel;
  // nothing below it may touch this object.
  const int32_t page = m_ChooseID;
  auto screen = object()->FindAbove<MagicBookCanvas>();
  screen->ChoosePanel(MagicBookPanelEnum::StrengthPanel);  // destroys this panel
  if (auto panel = screen->GetPanel(MagicBookPanelEnum::StrengthPanel))
    panel->Get<MagicBookStrengthPanel>()->ChoosePage(page);
}

MagicPages MagicBookStrengthPanel::ListPages(MagicOrder order) const {
  return MagicBookMgr::Instance()->GetAllPage(order);
}

void MagicBookStrengthPanel::ShowDetail(const MagicPageInfo* page) {
  // The row of the next level holds the price: a page at level 3 reads row 4. No row means that
  // the page is at its highest level, and maxObj is shown in place of the cost.
  auto cost = page ? page->LevelCfg(page->pageLevel + 1) : nullptr;
  SetUsable(strengthBtn, page && MagicBookMgr::ShowPageRedPoint(*page));
  SetShown(costObj, bool(cost));
  SetShown(maxObj, page && !cost);
  if (page) sumPanels->ShowWithNextLevel(page->Sums(), !cost);
  // The labels keep their former text here, which doesn't show because costObj is hidden.
  if (!cost) return;
  ShowGoldCost(m_CostCoinLabel, uint32_t(cost->m_CostCoin));
  const std::string knowledge = std::to_string(cost->m_CostKnowledgeNum);
  // Having exactly the price is enough: 50 owned against 50 needed stays in the normal colour. The
  // colour only informs; ShowPageRedPoint decides whether the button can be pressed.
  const bool is_short = MagicBookMgr::GetCurKnowledge() < cost->m_CostKnowledgeNum;
  SetText(m_CostKnowledgeLabel, is_short ? RichTextStatic::StringConvertToRed(knowledge) : knowledge);
}

void MagicBookStrengthPanel::HandleStrength() {
  // The player may choose another page while the effect plays, so the pressed one is remembered
  // apart from m_ChooseID.
  m_pressedPage = m_ChooseID;
  // Hiding the button prevents a second press while the request is pending.
  SetShown(strengthBtn, false);
  SetShown(playEffect, true);
  Invoke(&MagicBookStrengthPanel::DoStrength, kStrengthenSeconds);
}

void MagicBookStrengthPanel::DoStrength() {
  // The button and the effect are restored first, so the panel recovers even when no request
  // follows.
  SetShown(strengthBtn, true);
  SetShown(playEffect, false);
  auto page = MagicBookMgr::Instance()->GetPageInfoByGlobalID(m_pressedPage);
  // The page is looked up again after the wait. If it is gone or has no next level by now, nothing
  // is sent.
  if (auto cost = page ? page->LevelCfg(page->pageLevel + 1) : nullptr)
    MagicBookRequests::LevelUpPage(m_pressedPage, int32_t(cost->id));
}

MEMBERS(MagicPageShowCell, Component, OnClick, pageID, item, haveItem, isEquipObj, isLockImage, m_ChooseImage, Refresh)
MEMBERS(MagicPageGridPanel, MagicBookBasePanel, Refresh, RefreshSort, HandleToggleChoose, ChoosePage, HandleLockPage,
        HandleUnLockPage, Awake, m_BookScroll, filterPanel, showItem, pageName, pageRarity, m_LockBtn, m_UnLockBtn,
        showInfo, noneMsg, pages, m_ChooseID)
MEMBERS(MagicBookUpdatePagePanel, MagicPageGridPanel, Enter, ChooseSlot, HandleEquipIndex, HanleUnEquip, HandleStrength,
        m_ShowBookPanel, bookName, bookQuality, equipBtn, unEquipBtn, strengthBtn, chooseSlot, ShowDetail)
MEMBERS(MagicBookStrengthPanel, MagicPageGridPanel, HandleStrength, DoStrength, sumPanels, m_CostCoinLabel,
        m_CostKnowledgeLabel, costObj, maxObj, playEffect, strengthBtn)
