// One thing on sale in the shop, with the terms that hold now. Table rows never change: what the server or the player
// has chosen for them stands beside them, here.
#pragma once

#include "features/shared/price.h"
#include "tables/gift_bags.h"
#include "tables/shop.h"

namespace Protocol {
struct GoodsInfo;
}

struct ShopOffer {
  // What the table sells for a currency, an item or both; what the server has set; a bag's price in tickets.
  List<Price> Prices() const;
  Price PriceOfOne() const;  // the first of them, which is paid; nothing for free goods
  bool IsPaidWithItem() const;
  // What the player gets: an item with its count, or the id of a profile icon.
  uint32_t ResultId() const;
  uint32_t ResultNum() const;
  bool IsProfileIcon() const;
  std::string ResultName() const;

  RowRef<ShopStaticData> shopData;
  Ref<Protocol::GoodsInfo> goodsInfo;  // in the shops whose goods the server chooses
  RowRef<RechargeGiftbagInfoStaticData> giftInfo;
  uint32_t drawCount = 1;  // of cards, each for one of the item that pays
};
