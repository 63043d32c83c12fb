/*
 * Filters the item table by name, shows the matches in pages of cells, and sends the command that
 * grants one. SetFilter rebuilds the list and shows its first page; ShowPageIndex fills the cells
 * from it. A cell's click goes up to OpenItemUsePanel, which remembers the item that OnGrantClick
 * later names in the command.
 */
#include "devtools/gm_item_panel.h"

#include "devtools/gm_code_mgr.h"
#include "engine/format.h"
#include "engine/text_field.h"
#include "foundation/language_text.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_cell.h"
#include "ui/lists/pager.h"

namespace {

constexpr int kNoAmountHint = 86;

}  // namespace

void GMItemUnit::Init(RowRef<ItemStaticData> item) {
  CurItemData = item;
  ui_ItemLobbyShowNew->Init(item->m_uiID, "", item->m_strName);
}

void GMItemUnit::OnPointerClick(const PointerEvent&) {
  object()->FindAbove<GMItemPanel>()->OpenItemUsePanel(CurItemData);
}

void GMItemPanel::OnEnable() {
  m_FilterInput->SetText("");
  m_ItemUsePanel->SetActive(false);
  SetFilter("");
}

void GMItemPanel::FilterClick() { SetFilter(m_FilterInput->text()); }

void GMItemPanel::SetFilter(std::string filter) {
  // CurFilterName holds no value at first, which differs from an empty string, so the first empty
  // filter still builds the list.
  if (filter == CurFilterName) return;
  // Starts from the full table each time, or a shorter filter couldn't bring items back.
  CurItemDataList = ItemStaticDataSingleton::Instance()->GetItemList();
  std::erase_if(CurItemDataList, [&](const auto& item) { return item->m_strName.find(filter) == std::string::npos; });
  CurFilterName = std::move(filter);
  // At least 1, even without a match: with 0, ShowPageIndex(0) would return early and leave the
  // old cells.
  PageCount = std::max(::PageCount(CurItemDataList.size(), CurPageCount), 1);
  ShowPageIndex(0);
}

void GMItemPanel::ShowPageIndex(int32_t index) {
  // NextPage and LastPage rely on this test: with three pages, going back from page 0 or on from
  // page 2 changes nothing.
  if (index < 0 || index >= PageCount) return;
  CurPageIndex = index;
  ShowPager(index, PageCount, m_LastButton, m_NextButton, m_PageLabel);
  const auto items = PageOf(CurItemDataList, index, CurPageCount);
  FillRows<GMItemUnit>(*m_tGMItemParent->Child(0), items.size(),
                       [&](GMItemUnit& cell, size_t i) { cell.Init(items[i]); });
}

void GMItemPanel::NextPage() { ShowPageIndex(CurPageIndex + 1); }
void GMItemPanel::LastPage() { ShowPageIndex(CurPageIndex - 1); }

void GMItemPanel::OpenItemUsePanel(RowRef<ItemStaticData> item) {
  if (!item) return;
  m_GrantedItem = item;
  m_ItemUsePanel->SetActive(true);
  SetText(m_UseItemNote, FixedText("增加道具<color=#2d2827>{0}</color>", item->m_strName));
  m_UseItemLobbyShowNew->Init(item->m_uiID, "", item->m_strName);
}

void GMItemPanel::OnGrantClick() {
  const std::string amount = m_UseItemCount->text();
  if (amount.empty()) return HintMgr::Instance()->ShowClientLangDebug(kNoAmountHint);
  // Item 1001 with 5 typed sends additem 1001 5; the amount goes out as typed.
  GMCodeMgr::SendGMCode(Format("additem {0} {1}", m_GrantedItem->m_uiID, amount));
  m_UseItemCount->SetText("");
  m_ItemUsePanel->SetActive(false);
}

MEMBERS(GMItemUnit, Component, ui_ItemLobbyShowNew, CurItemData, Init)
MEMBERS(GMItemPanel, Component, m_tGMItemParent, m_PageLabel, m_LastButton, m_NextButton, m_FilterInput, m_ItemUsePanel,
        m_UseItemLobbyShowNew, m_UseItemNote, m_UseItemCount, m_GrantedItem, CurFilterName, CurItemDataList, PageCount,
        CurPageIndex, SetFilter, FilterClick, ShowPageIndex, NextPage, LastPage, OpenItemUsePanel, OnGrantClick)
