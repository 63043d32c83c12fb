/*
 * Draws the reroll panel with the present values, the rolled ones and the price, and the screen
 * for a new title. SetResetResult comes first, as the other methods work on the title id it
 * stores. HandleReset sends the request; the answer reaches TitleConfigMgr, which stores it and
 * calls RefreshPanel. HandleSave asks for the result to be kept and closes the panel.
 */
#include "features/growth/title/title_reset_canvas.h"

#include "account/account_data.h"
#include "dispatch/requests/title_requests.h"
#include "engine/button.h"
#include "engine/format.h"
#include "engine/sprite.h"
#include "tables/items.h"
#include "tables/titles.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/reward_row.h"
#include "ui/pointer/double_press.h"

void TitleAttrCell::SetValue(const TitleAttrValue& value) {
  SetText(m_ProgressText, Format("{0}/{1}", value.m_CurrentValue, value.m_LimitValue));
  SetText(m_HpText, Format("+{0}", value.m_CurrentValue));
  // 30 of 120 fills a quarter of the bar. Without a limit the bar is full, which also avoids
  // dividing by zero.
  m_ProgressImage->SetFill(value.m_LimitValue > 0 ? float(value.m_CurrentValue) / float(value.m_LimitValue) : 1);
}

void TitleAttrPanel::SetAttr(const List<TitleAttrValue>& attrs) {
  // Hides all cells first: the list names just the attributes the title has, and cells of an
  // earlier drawing would otherwise stay visible.
  ShowFirst(m_Cells, 0);
  for (const TitleAttrValue& value : attrs) {
    SetShown(m_Cells[size_t(value.attrEnum)], true);
    m_Cells[size_t(value.attrEnum)]->SetValue(value);
  }
}

void TitleCostCell::SetCostItem(uint32_t item, uint32_t needed) {
  auto row = ItemRow(item);
  SetPicture(m_IconImage, row ? ItemIcon(row->m_strIcon) : nullptr);
  // What the player has, then what the reroll needs, as in 5/20.
  SetText(m_CostText, Format("{0}/{1}", Player().GetItemIncludeMoneyCount(item), needed));
}

void TitleResetCanvas::SetResetResult(uint32_t titleId) {
  m_TitleId = titleId;
  RefreshPanel();
  // Nothing has been rolled yet, so there is nothing to save.
  SetSaveButton(false);
}

// Despite its name, isShow decides whether the button can be used; it isn't hidden.
void TitleResetCanvas::SetSaveButton(bool isShow) { SetUsable(SaveBtn, isShow); }

// Called for a new title and again when a reroll arrives. It leaves the save button as it is.
void TitleResetCanvas::RefreshPanel() {
  RefreshAttr();
  RefreshCost();
}

void TitleResetCanvas::RefreshAttr() {
  m_Original->SetAttr(TitleConfigMgr::Instance()->GetCurAttr(m_TitleId));
  // Until a reroll arrives this gives the present values, so both sides look the same.
  m_Result->SetAttr(TitleConfigMgr::Instance()->GetNextAttr(m_TitleId));
}

void TitleResetCanvas::RefreshCost() {
  auto title = TitleNameSystemStaticDataSingleton::Instance()->GetDetailCfg(m_TitleId);
  // A missing title or item set leaves the price empty, and no cost cells are filled.
  auto set = title ? ItemSetRow(title->m_ResetItemSet) : nullptr;
  const RewardList price = set ? RewardsOf(*set) : RewardList();
  FillCells(costCells, price.size(),
            [&](TitleCostCell& cell, size_t i) { cell.SetCostItem(price[i].m_uId, price[i].m_uCount); });
}

void TitleResetCanvas::HandleReturn() { TitleConfigMgr::Instance()->CloseResetPanel(); }

void TitleResetCanvas::HandleReset() {
  if (IsDoublePress()) return;
  if (!TitleConfigMgr::MeetResetCondition(m_TitleId)) HintMgr::Instance()->ShowClientLangDebug(128);
  TitleRequests::PuritfTitleReq(m_TitleId);
  SetSaveButton(true);
}

void TitleResetCanvas::HandleSave() {
  // Passes the title's id and none of the rolled values, so closing the panel can drop the local
  // copy straight afterwards.
  TitleRequests::SaveTitleRes(m_TitleId);
  TitleConfigMgr::Instance()->CloseResetPanel();
}

void TitleResultCanvas::SetTitle(const TitleDetailCfg& title) {
  SetPicture(m_Image, TitleConfigMgr::GetTitleImage(title.m_TitleName));
  // Follows the picture, since the natural size depends on it.
  m_Image->SetNaturalSize();
}

void TitleResultCanvas::HandleClose() { TitleConfigMgr::Instance()->CloseResultCanvas(); }

MEMBERS(TitleAttrCell, Component, m_ProgressText, m_HpText, m_ProgressImage, SetValue)
MEMBERS(TitleAttrPanel, Component, m_Cells, SetAttr)
MEMBERS(TitleCostCell, Component, SetCostItem, m_IconImage, m_CostText)
MEMBERS(TitleResetCanvas, Component, SetResetResult, SetSaveButton, RefreshPanel, RefreshAttr, RefreshCost,
        HandleReturn, HandleReset, HandleSave, m_TitleId, m_Original, m_Result, costCells, SaveBtn)
MEMBERS(TitleResultCanvas, Component, HandleClose, m_Image, SetTitle)
