/*
 * Fills widgets that show a card or a card pack as a good. UpdateData keeps the good in
 * currentShopData, then sets the price and the rest from the tables. The buy click orders one of
 * the kept good, so UpdateData has to come first, and its row must not be null.
 */
#include "features/shop/buying/scroll_goods.h"

#include "account/account_data.h"
#include "engine/graphic.h"
#include "features/cards/card_lists.h"
#include "features/shop/recharge/hero_price.h"
#include "features/shop/shop_mgr.h"
#include "features/shop/shop_offer.h"
#include "features/shop/shop_picture.h"
#include "foundation/language_text.h"
#include "tables/items.h"
#include "tables/scrolls.h"
#include "ui/fill.h"
#include "ui/items/scroll_card_base.h"

void UI_StockScrollShow::UpdateData(RowRef<ShopStaticData> ssd) {
  currentShopData = ssd;
  price->Init(*ssd);
  auto item = ItemRow(ssd->m_uResultId);
  if (!item) return;
  // The item's m_uiSkinID serves as the card's id, both for the picture and for the player's
  // count.
  scrollCardBase->InitPlain(item->m_uiSkinID);
  SetText(hasNumText, std::to_string(Player().GetScrollCount(item->m_uiSkinID)));
}

void BuyScrollPanel::OnBuyClick() { ShopMgr::Instance()->Buy({.shopData = currentShopData}, 1); }

void UI_StockScrollSetShow::UpdateData(RowRef<ShopStaticData> ssd) {
  currentShopData = ssd;
  price->Init(*ssd);
  SetPicture(iconImage, ShopPicture(ssd->m_strResourceID));
  SetText(stockNameText, LanguageText(ssd->m_strProductName));
  SetText(DesText, LanguageText(ssd->m_strProductNote));
  auto set = ssd->m_eShopType == eShopType::ScrollPack
                 ? ScrollSetStaticDataSingleton::Instance()->GetStaticData(ssd->m_uiGetScroll)
                 : nullptr;
  for (size_t i = 0; i < scrollTexts.size(); ++i) {
    // With 3 cards and 5 texts, places 0 to 2 get names and 3 and 4 are cleared, so nothing
    // remains from an earlier good. A null set clears them all.
    auto card = set && i < set->m_scrollList.size() ? CardRow(set->m_scrollList[i]) : nullptr;
    SetText(scrollTexts[i], card ? card->m_strDisplayName + "  x2" : "");
  }
}

MEMBERS(UI_StockScrollShow, Component, scrollCardBase, price, hasNumText, currentShopData, UpdateData)
MEMBERS(BuyScrollPanel, UI_StockScrollShow, OnBuyClick)
MEMBERS(UI_StockScrollSetShow, Component, iconImage, stockNameText, DesText, price, scrollTexts, currentShopData,
        UpdateData)
