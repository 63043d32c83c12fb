/*
 * Opens a screen with the cards, picture and price of one pack, and buys it. The panel keeps the
 * good in currentSSD and fills the canvas; the canvas sends its clicks back through the panel's
 * singleton, which Awake must have set. ShowPrice is also handed to rootCanvas as a callback, so
 * it works from currentSSD alone.
 */
#include "features/shop/buying/buy_scroll_pack_panel.h"

#include "engine/graphic.h"
#include "features/heroes/look/hero_panel.h"
#include "features/shop/shop_mgr.h"
#include "features/shop/shop_offer.h"
#include "features/shop/shop_picture.h"
#include "foundation/language_text.h"
#include "tables/scrolls.h"
#include "ui/fill.h"
#include "ui/items/scroll_card_base.h"

void BuyScrollPackPanel::Awake() { SetInstance(this, false); }

void BuyScrollPackPanel::ShowPanel(RowRef<ShopStaticData> ssd) {
  auto set = ssd ? ScrollSetStaticDataSingleton::Instance()->GetStaticData(ssd->m_uiGetScroll) : nullptr;
  // The set is looked up before Open, so a good without a card set opens nothing and leaves
  // currentSSD as it was.
  if (!set || !rootCanvas.Open(object())) return;
  currentSSD = ssd;
  BuyScrollPackCanvas& view = *rootCanvas.get();
  SetText(view.nameText, LanguageText(ssd->m_strProductName));
  SetPicture(view.packImage, ShopPicture(ssd->m_strResourceID));
  ShowPrice();
  ShowEach(view.scrollCardList, set->m_scrollList, [](auto& cell, uint32_t card, size_t) { cell.InitPlain(card); });
}

void BuyScrollPackPanel::ShowPrice() {
  ShopOffer{.shopData = currentSSD}.PriceOfOne().Show(rootCanvas->costText, nullptr);
}

void BuyScrollPackPanel::Hide() { rootCanvas.Close(); }

void BuyScrollPackCanvas::BuyClick() {
  ShopMgr::Instance()->Buy({.shopData = BuyScrollPackPanel::Instance()->currentSSD}, 1);
}

void BuyScrollPackCanvas::OnScrollClick(int32_t index) {
  // index must be a place in scrollCardList.
  HeroPanel::Instance()->LoadLookScrollCanvas(scrollCardList[size_t(index)]->GetScrollId(), true);
}

void BuyScrollPackCanvas::Hide() { BuyScrollPackPanel::Instance()->Hide(); }

MEMBERS(BuyScrollPackCanvas, Component, nameText, costText, packImage, scrollCardList, BuyClick, OnScrollClick, Hide)
MEMBERS(BuyScrollPackPanel, Component, rootCanvas, currentSSD, ShowPanel, Hide)
