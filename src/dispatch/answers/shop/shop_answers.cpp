// Purchases of goods, and the lists of the exchange shops.
#include "account/account_data.h"
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"
#include "features/shop/shop_mgr.h"
#include "net/protocol/shop.h"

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

const RouteTable<"ShopAnswers"> kRoutes = {
    ROUTE(PID_BUG_GOODS_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_ENTER_SHOP_RES, Lobby, EndsWait, EnterShopRes),
    ROUTE(PID_REFRESH_GOODS_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_BUY_RANK_GOODS_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace ShopAnswers
