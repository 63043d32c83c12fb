// Requests of the shop: goods, and the lists of its exchange shops.
#pragma once

namespace Protocol {
enum ShopType : int32_t;
}

struct ShopRequests {
  static void EnterShopReq();
  // `method` is 0 for goods that are paid in a currency, and 1 for those that are paid with an item.
  static bool BuyGoodsReq(uint32_t goodsId, uint32_t method, uint32_t buyCount);
  static void ShopResfreshGoodsInfoReq(Protocol::ShopType shopType);
  static void BuyRankGoodsReq(uint32_t GoodsID);
};
