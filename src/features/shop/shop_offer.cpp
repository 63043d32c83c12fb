/*
 * Works out what an offer costs and what it yields. Prices asks the bag first, then the goods set
 * by the server, then the table row. The questions about payment and result don't look at
 * giftInfo, so they need goodsInfo or shopData.
 */
#include "features/shop/shop_offer.h"

#include "features/shop/recharge/gift_bag.h"
#include "net/protocol/shop.h"
#include "tables/items.h"
#include "tables/names.h"

static Price PriceOf(const Protocol::GoodsInfo& goods) {
  if (goods.type == Protocol::Type_Item) return {goods.itemId, goods.price};
  if (goods.type == Protocol::Type_Ticket) return Price::InTickets(goods.price);
  return Price::InCurrency(uint32_t(goods.type), goods.price);
}

List<Price> ShopOffer::Prices() const {
  if (giftInfo) return {PriceOf(*giftInfo)};
  if (goodsInfo) return {PriceOf(*goodsInfo)};
  List<Price> prices;
  // The currency goes in first, which makes it the price that PriceOfOne returns when goods name
  // an item as well. Cards cost one item for each draw: a drawCount of 5 makes 5, whatever
  // m_uiPrice2 says.
  if (shopData->m_uiCurrencyCommon)
    prices.push_back(Price::InCurrency(shopData->m_uiCurrencyCommon, shopData->m_uiPrice1));
  if (shopData->m_uiCurrencyItem)
    prices.push_back(
        {shopData->m_uiCurrencyItem, shopData->m_eShopType == eShopType::Scroll ? drawCount : shopData->m_uiPrice2});
  return prices;
}

Price ShopOffer::PriceOfOne() const {
  const List<Price> prices = Prices();
  return prices.empty() ? Price() : prices[0];
}

bool ShopOffer::IsPaidWithItem() const {
  // This agrees with the order in Prices: a row that names a currency is paid with it, even if it
  // names an item too.
  return goodsInfo ? goodsInfo->type == Protocol::Type_Item : shopData->m_uiCurrencyCommon == 0;
}

uint32_t ShopOffer::ResultId() const { return goodsInfo ? goodsInfo->id : shopData->m_uResultId; }
uint32_t ShopOffer::ResultNum() const {
  return goodsInfo ? goodsInfo->num : IsProfileIcon() ? 1 : shopData->m_uResultNum;
}

bool ShopOffer::IsProfileIcon() const {
  constexpr uint32_t profile_icon = 13;
  return shopData && shopData->m_uiPurchaseType == profile_icon;
}

std::string ShopOffer::ResultName() const {
  if (IsProfileIcon()) {
    auto icon = ProfileIconRow(ResultId());
    return icon ? icon->m_strName : "";
  }
  auto item = ItemRow(ResultId());
  return item ? item->m_strName : "";
}
