/*
 * Fills the small panels over the shop. ShopTipPanel holds one pending action, set by the Show
 * method called last and run by OnGoClick.
 */
#include "features/shop/shop_popup_canvas.h"

#include "dispatch/requests/shop_requests.h"
#include "features/shop/buying/buy_prop_panel.h"
#include "features/shop/buying/buy_skin_panel.h"
#include "features/shop/gacha_pool.h"
#include "features/shop/shop_mgr.h"
#include "features/shop/tabs/exchange_page.h"
#include "foundation/language_text.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"

void ShopTipPanel::ShowPropRefreshPanel(const GoodsRefresh& refresh) {
  // Cost() must hold a price when this is called. With 2 of 5 refreshes done, the text below is
  // given 3 left and 5 in all.
  const Price cost = *refresh.Cost();
  auto item = ItemRow(cost.item);
  SetText(tipDescText, LanguageText("RefreshConfirmTips", LanguageText(refresh.name), item ? item->m_strName : "",
                                    cost.amount, refresh.Most() - refresh.Done(), refresh.Most()));
  SetShown(itemArea, false);
  // The type is copied, so the click doesn't need `refresh` to be still there.
  tipGoEvent = [type = refresh.type] { ShopRequests::ShopResfreshGoodsInfoReq(type); };
  object()->SetActive(true);
}

void ShopTipPanel::ShowCurrencyTipPanel(uint32_t itemId, std::string_view text, std::function<void()> goEvent) {
  SetText(tipDescText, text);
  SetShown(itemArea, true);
  tipItemShow->Init(itemId, "", "");
  tipGoEvent = std::move(goEvent);
  object()->SetActive(true);
}

void ShopTipPanel::OnGoClick() {
  // The action is moved out first, because HideBuyPanel closes the screen that holds this panel.
  // It runs last, since it may open a purchase panel that HideBuyPanel would take away again.
  const auto go = std::move(tipGoEvent);
  ShopMgr::Instance()->HideBuyPanel();
  go();
}

void ShopPopupCanvas::ShowItemTip(std::string_view strKey, float posX) {
  SetText(itemTipText, LanguageText(strKey));
  SetShown(itemTipPanel, true);
  // The nearer the place is to an edge, the more of the tip lies towards the middle.
  RectPlace rect = itemTipContentRect->rect();
  // Measured from the panel's middle, a place 400 to the right in a width of 1000 gives a pivot of
  // 0.9, so nine tenths of the tip lie to its left.
  rect.pivot.x = itemTipPanel->ToLocal({posX, 0, 0}).x / itemTipPanel->Size().x + 0.5f;
  itemTipContentRect->SetRect(rect);
  const Vector3 place = itemTipContentRect->Position();
  itemTipContentRect->SetPosition({posX, place.y, place.z});
}

void ShopPopupCanvas::Hide() { ShopMgr::Instance()->HideBuyPanel(); }

MEMBERS(ShopTipPanel, Component, tipDescText, itemArea, tipItemShow, OnGoClick, ShowPropRefreshPanel,
        ShowCurrencyTipPanel)
MEMBERS(ShopPopupCanvas, Component, buySkinPanel, shopTipPanel, buyPropPanel, scrollRulePanel, gachaPool, itemTipPanel,
        itemTipContentRect, itemTipText, Hide, ShowItemTip)
