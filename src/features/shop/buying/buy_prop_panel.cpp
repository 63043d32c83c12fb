/*
 * Fills the panels that ask before one thing of the shop is bought. For an offer, the item part is
 * filled first, then the button gets the price of one, and the panel is shown last. What the offer
 * gives decides which picture appears: a profile icon, a card or a plain item. The second panel
 * spreads the prices of a good over two buttons.
 */
#include "features/shop/buying/buy_prop_panel.h"

#include "account/account_data.h"
#include "engine/format.h"
#include "features/shop/buy_button.h"
#include "features/shop/shop_mgr.h"
#include "foundation/language_text.h"
#include "tables/items.h"
#include "tables/names.h"
#include "ui/fill.h"
#include "ui/icons/head_icon.h"
#include "ui/items/item_cell.h"
#include "ui/items/scroll_card_base.h"

void BuyPropPanel::ShowPanel(const ShopOffer& offer) {
  InitItemShow(offer);
  const Price price = offer.PriceOfOne();
  leftBtn->UpdataData(price, price.item == kDiamondItem);
  object()->SetActive(true);
}

void BuyPropPanel::InitItemShow(const ShopOffer& offer) {
  const uint32_t id = offer.ResultId();
  // The id is looked up in one of two tables, so icon and item are never both set. If the row is
  // missing, all three pictures stay hidden and the count reads "(0)".
  auto icon = offer.IsProfileIcon() ? ProfileIconRow(id) : nullptr;
  auto item = offer.IsProfileIcon() ? nullptr : ItemRow(id);
  const bool is_card = item && item->m_eItemType == eItemType::Scroll;
  SetShown(profileIconImage, bool(icon));
  SetShown(cardArea, is_card);
  SetShown(itemShow, item && !is_card);
  SetShown(haveCountText, !is_card);
  SetText(itemNameText, offer.ResultName());
  SetText(descText, icon ? icon->m_strName : item && !is_card ? item->m_strDes : "");
  SetText(haveCountText, Format("({0})", item ? Player().GetItemIncludeMoneyCount(id) : 0));
  if (icon) SetPicture(profileIconImage, ProfilePicture(*icon));
  if (is_card) scrollShow->InitPlain(item->m_uiSkinID);
  if (item && !is_card) itemShow->Init(id, std::to_string(offer.ResultNum()), "");
}

void BuyNormalPanel::ShowPanel(const ShopStaticData& ssd) {
  const List<Price> prices = ShopOffer{.shopData = &ssd}.Prices();
  for (size_t i = 0; const auto& button : {leftBtn, rightBtn}) {
    SetShown(button, i < prices.size());
    // With one price, the left button gets it and the right one is hidden.
    if (i < prices.size()) button->UpdataData(prices[i], false);
    ++i;
  }
  SetText(descText, LanguageText(ssd.m_strProductName) + "？");
  object()->SetActive(true);
}

MEMBERS(BuyPropPanel, Component, itemNameText, haveCountText, descText, profileIconImage, itemShow, cardArea,
        scrollShow, leftBtn, ShowPanel, InitItemShow)
MEMBERS(BuyNormalPanel, Component, titleText, descText, leftBtn, rightBtn, ShowPanel)
MEMBERS(BuyTreasurePanel, Component)
