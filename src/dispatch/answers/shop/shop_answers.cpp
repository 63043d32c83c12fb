// Purchases of goods, and the lists of the exchange shops.
#include "account/account_data.h"
#include "account/gains.h"
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"
#include "features/pvp/ranked/pvp_special_shop.h"
#include "features/shop/shop_mgr.h"
#include "net/protocol/shop.h"
#include "ui/items/item_receive_mgr.h"

namespace ShopAnswers {

void EnterShopRes(const Protocol::EnterShopRes& answer) {
  if (answer.bUpdate && answer.newGoodsInfo) {
    const Protocol::PlayerGoodsInfo& goods = *answer.newGoodsInfo;
    Player().materialGoods = goods.materialGoods;
    Player().honourGoods = goods.honourGoods;
    Player().guildGoods = goods.guildGoods;
    Player().materialRefreshtimes = goods.materialRefreshtimes;
    Player().honourRefreshtimes = goods.honourRefreshtimes;
    Player().guildRefreshtimes = goods.guildRefreshtimes;
  }
  if (auto shop = ShopMgr::Instance()) shop->EnterShopRes();
}

void BuyRankGoodsRes(const Protocol::BuyRankGoodsRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("BuyRankGoodsRas Error ");
  Gains().Pay(answer.subCurrency).Add(answer.subItems).Apply();
  ShowReceived(Gains().Add(answer.awardItem).Apply());
  if (auto shop = PVPSpecialShopPanel::Instance()) shop->Init();
}

const RouteTable<"ShopAnswers"> kRoutes = {
    ROUTE(PID_BUG_GOODS_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_ENTER_SHOP_RES, Lobby, EndsWait, EnterShopRes),
    ROUTE(PID_REFRESH_GOODS_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_BUY_RANK_GOODS_RES, Lobby, EndsWait, BuyRankGoodsRes),
};

}  // namespace ShopAnswers
