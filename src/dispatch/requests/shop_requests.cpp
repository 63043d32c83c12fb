/*
 * Sends the shop's requests through MessageSend::SendAndWait. Buying goods is the special case: it
 * refuses a second purchase while one is awaited, reports whether the request went out, and notes
 * the goods id in the player's data.
 */
#include "dispatch/requests/shop_requests.h"

#include "account/account_data.h"
#include "dispatch/message_send.h"
#include "net/protocol/shop.h"

void ShopRequests::EnterShopReq() { MessageSend::SendAndWait(Protocol::PID_ENTER_SHOP_REQ); }

bool ShopRequests::BuyGoodsReq(uint32_t goodsId, uint32_t method, uint32_t buyCount) {
  // Its answer doesn't tell which of two it means.
  if (MessageSend::Instance()->m_open.IsAwaited(Protocol::PID_BUG_GOODS_REQ)) return false;
  auto request = New<Protocol::BuyGoodsReq>();
  request->goodsId = goodsId;
  request->method = method;
  request->buyCount = buyCount;
  if (!MessageSend::SendAndWait(Protocol::PID_BUG_GOODS_REQ, request)) return false;
  // Noted after the request has gone out, so a refused attempt leaves the id of the earlier
  // purchase in place.
  Player().buyGoodsIndex = goodsId;
  return true;
}

void ShopRequests::ShopResfreshGoodsInfoReq(Protocol::ShopType shopType) {
  auto request = New<Protocol::RefreshGoodsInfoReq>();
  request->shopType = shopType;
  MessageSend::SendAndWait(Protocol::PID_REFRESH_GOODS_REQ, request);
}

void ShopRequests::BuyRankGoodsReq(uint32_t GoodsID) {
  auto request = New<Protocol::BuyRankGoodsReq>();
  request->goodsId = GoodsID;
  MessageSend::SendAndWait(Protocol::PID_BUY_RANK_GOODS_REQ, request);
}

MEMBERS(ShopRequests, void, EnterShopReq, BuyGoodsReq, ShopResfreshGoodsInfoReq, BuyRankGoodsReq)
