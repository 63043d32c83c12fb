/*
 * Fills the tabs of the shop's screen from the shop table and shows the page of the chosen one. A
 * click on a tab or sub-tab goes to ShopMgr::UpdateShopShow, which stores the choice and comes
 * back through ShowPage and UpdateRedTips. InitToggles has to run before those two, because they
 * index mainToggleList by the rows of m_toggleList.
 */
#include "features/shop/shop_canvas.h"

#include "engine/routine.h"
#include "engine/scroll_view.h"
#include "engine/toggle.h"
#include "engine/world.h"
#include "features/shop/shop_mgr.h"
#include "features/shop/shop_offer.h"
#include "features/shop/stock_show.h"
#include "features/shop/toggle_show.h"
#include "foundation/language_text.h"
#include "lobby/currency/game_common_unit.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

namespace {

bool HasOpenExchangeShop() {
  return std::ranges::any_of(ShopExchangeStaticDataSingleton::Instance()->m_mapStaticData,
                             ShopMgr::CheckSingleExchangeShopIsOpen);
}

List<CommmonCurrencyState> CurrenciesOf(eShopToggleType tab) {
  using enum CommmonCurrencyState;
  if (tab == eShopToggleType::MonthCard) return {Ticket, Diamond};
  if (tab == eShopToggleType::Gift || tab == eShopToggleType::Recharge) return {Ticket, Diamond, Gold};
  return {Diamond, Gold};
}

bool HasNews(eShopToggleType tab) {
  switch (tab) {
    case eShopToggleType::MonthCard:
      return ShopMgr::CheckHaveMonthCardCanGet();
    case eShopToggleType::Gift:
      return ShopMgr::CheckHaveDailyGiftAward();
    case eShopToggleType::Recharge:
      return ShopMgr::CheckHaveRechargeWelfare() || ShopMgr::CheckHaveActivityRechargeWelfare();
    default:
      return false;
  }
}

}  // namespace

void ShopPage::OnToggleClick(int32_t subTab) {
  ShopMgr& shop = *ShopMgr::Instance();
  // UpdateShopShow stores the index before it draws the page, so a click reported for the sub-tab
  // that is already open ends here instead of drawing it again.
  if (subTab != shop.curSubTogIndex) shop.UpdateShopShow(shop.curShopType, subTab);
}

void ShopStockList::Show(const List<ShopOffer>& offers) {
  FillCells(stockShowList, offers.size(), [&](UI_StockShow& row, size_t i) { row.UpdateData(offers[i]); });
  SetShown(emptyTip, offers.empty());
}

void ShopStockList::ShowInOrder(List<ShopOffer> offers) {
  // Goods with equal positions keep the order they came in. The list is taken by value, so the
  // caller's own order doesn't change.
  std::ranges::stable_sort(offers, {}, [](const ShopOffer& offer) { return offer.shopData->m_uiPositionID; });
  Show(offers);
}

void ShopStockList::OnRectValueChange() {
  constexpr float bottom = 0.01f;
  // Content that fits into the viewport has nothing further down, so its scroll position doesn't
  // count.
  const bool is_longer = rect->m_content->Size().y > rect->Viewport()->Size().y;
  SetShown(arrowTipObj, is_longer && rect->NormalizedPosition().y > bottom);
}

void ShopCanvas::InitToggles() {
  const auto& tabs = ShopStaticDataSingleton::Instance()->m_toggleList;
  FillCells(mainToggleList, tabs.size(), [&](ShopToggleShow& toggle, size_t i) {
    const eShopToggleType type = tabs[i]->m_eToggleType;
    toggle.Init(LanguageText(tabs[i]->m_strName), [type] {
      if (type != ShopMgr::Instance()->curShopType) ShopMgr::Instance()->UpdateShopShow(type, 0);
    });
    SetShown(toggle.tagTipObj, tabs[i]->m_bShowTag);
    // This is decided when the tabs are filled, so an exchange shop that opens later doesn't bring
    // the tab back by itself.
    if (type == eShopToggleType::Exchange) SetShown(&toggle, HasOpenExchangeShop());
  });
}

void ShopCanvas::ShowPage(eShopToggleType tab, int32_t subTab) {
  const auto& tabs = ShopStaticDataSingleton::Instance()->m_toggleList;
  for (size_t i = 0; i < tabs.size(); ++i)
    if (tabs[i]->m_eToggleType == tab) mainToggleList[i]->toggle->SetOn(true);
  gameCommonUnit->FliterCurrencyDisplay(CurrenciesOf(tab));
  // This comes before page.UpdateCanvas, so that a page which needs these items has the last word
  // on them.
  ShowFirst(currencyItemList, 0);
  // Scroll has the value 1 and gets pages[0]. A value of 0 wraps round to the largest size_t,
  // which the check below turns away.
  const size_t index = size_t(tab) - 1;
  ShowOne(pages, index);
  if (index >= pages.size()) return;
  ShopPage& page = *pages[index];
  if (!page.toggleList.empty())
    page.toggleList[std::min(size_t(std::max(subTab, 0)), page.toggleList.size() - 1)]->SetOn(true);
  page.UpdateCanvas(subTab);
}

void ShopCanvas::UpdateRedTips() {
  const auto& tabs = ShopStaticDataSingleton::Instance()->m_toggleList;
  for (size_t i = 0; i < tabs.size(); ++i) SetShown(mainToggleList[i]->redTipObj, HasNews(tabs[i]->m_eToggleType));
}

void ShopCanvas::ClickGoods(uint32_t goodsId) {
  // Rows without shopData are passed over. The first match is clicked as if by the player, so a
  // locked row opens nothing.
  for (UI_StockShow* row : object()->AllBelow<UI_StockShow>(false))
    if (row->offer.shopData && row->offer.shopData->m_uiID == goodsId) return row->OnClick();
}

void ShopCanvas::OnExitClick() { ShopMgr::Instance()->Show(false); }

void ShopCanvas::RestExit() {
  SetShown(btnBack, false);
  // The routine has no owner: another screen may hide this one, which would end it.
  World::Current().StartRoutine([](Live<Object> exit) -> Routine {
    // The routine keeps its own copy of the handle as a parameter, so it needs neither this canvas
    // nor the lambda once the two seconds are over.
    co_await Seconds{2};
    SetShown(exit, true);
  }(btnBack));
}

MEMBERS(ShopPage, Component, toggleList, OnToggleClick)
MEMBERS(ShopStockList, Component, stockShowList, rect, emptyTip, arrowTipObj, OnRectValueChange)
MEMBERS(ShopCanvas, Component, btnBack, gameCommonUnit, currencyItemList, mainToggleList, pages, OnExitClick)
