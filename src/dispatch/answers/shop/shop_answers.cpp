// Purchases of goods, and the lists of the exchange shops.
#include "account/account_data.h"
#include "account/gains.h"
#include "account/hero_unlock_helper.h"
#include "dispatch/routes.h"
#include "features/heroes/skins/skin_panel.h"
#include "features/shop/shop_mgr.h"
#include "net/protocol/shop.h"
#include "services/data_analysis_helper.h"
#include "tables/hero_skins.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_receive_mgr.h"
#include "ui/message_box_mgr.h"

namespace ShopAnswers {

// The box that BuyGoodsRes opens when gold arrives without a pending shop entry.
constexpr int kGoldBox = 630;

void EnterShopRes(const Protocol::EnterShopRes& answer) {
  // Without an update the account keeps the lists it has. The shop is told below in either case,
  // so it then opens with those.
  if (answer.bUpdate && answer.newGoodsInfo) {
    const Protocol::PlayerGoodsInfo& goods = *answer.newGoodsInfo;
    // Lists and refresh counts are replaced as a set, so that a count never belongs to an older
    // list. MarkAsBought later changes entries of these lists in place.
    Player().materialGoods = goods.materialGoods;
    Player().honourGoods = goods.honourGoods;
    Player().guildGoods = goods.guildGoods;
    Player().materialRefreshtimes = goods.materialRefreshtimes;
    Player().honourRefreshtimes = goods.honourRefreshtimes;
    Player().guildRefreshtimes = goods.guildRefreshtimes;
  }
  if (auto shop = ShopMgr::Instance()) shop->EnterShopRes();
}

// Marks what is sold once, wherever it is listed.
void MarkAsBought(const ShopStaticData& goods) {
  AccountData& player = Player();
  // One purchase uses up one index, the first that is still unlocked. With indexes 3, 4 and 5, of
  // which 3 is locked already, 4 gets locked and 5 stays open for the next purchase. Without the
  // break a single purchase would lock them all.
  for (uint32_t index : goods.m_ListUniqueIndex)
    if (HeroUnlockHelper::IsGoodsUnLock(player.UniqueGoodsUnlockInfo, index)) {
      player.UniqueGoodsLock(index);
      break;
    }
  // The goods may stand in several of the three lists or in none. In each list the first entry
  // with the same id is marked, and a list without one is left alone.
  for (auto* list : {&player.materialGoods, &player.honourGoods, &player.guildGoods}) {
    auto offer = std::ranges::find_if(*list, [&](const auto& entry) { return entry->goods == goods.m_uiID; });
    if (offer != list->end()) (*offer)->isBuyed = true;
  }
  // What follows records that a hero owns the skin, so other goods end here.
  if (goods.m_eShopType != eShopType::Skin) return;
  auto skin = HeroSkinStaticDataSingleton::Instance()->GetSkinDataByShopId(goods.m_uiID);
  // Nothing happens if no skin belongs to these goods or the player lacks the hero. Otherwise one
  // bit of skinInfo is set, and the bits of other skins stay. The remainder is taken before the
  // shift and keeps it below 32: index 3 sets the bit worth 8, as would index 35.
  if (auto hero = skin ? player.GetHeroInfoByUID(skin->m_uiHeroID) : nullptr)
    hero->skinInfo |= 1u << skin->m_uiSkinIndex % 32;
}

void ReportSpending(const Protocol::BuyGoodsRes& answer, const std::string& goods) {
  // A purchase that cost nothing isn't reported. Of the currencies, only diamonds and gold have an
  // event; spending in another one passes silently.
  if (answer.subResource == 0) return;
  if (answer.currencyType == Protocol::Type_Diamond)
    DataAnalysisHelper::DiamondPurchaseEvent(answer.subResource, goods);
  if (answer.currencyType == Protocol::Type_Gold) DataAnalysisHelper::GoldPurchaseEvent(answer.subResource, goods);
}

void BuyGoodsRes(const Protocol::BuyGoodsRes& answer) {
  auto shop = ShopMgr::Instance();
  if (Refusal refusal{answer}) {
    // The shop is told of each refusal, before the reason decides which message the player sees.
    if (shop) shop->BuyGoodsRefused();
    if (refusal.code != Protocol::BuyGoods_Not_Enough_Resource) return refusal.Box<Protocol::GoodsError>();
    // The answer isn't asked what was short. The type and item come from what the account holds
    // about the purchase under way.
    return HintMgr::Instance()->ShowResNotEnough(Player().buyType, Player().buyItemId);
  }
  // Price and goods are booked together, before any screen below is updated.
  Gains()
      .Pay(answer.currencyType, answer.subResource)
      .Add(answer.subItems)
      .Gold(answer.addGold)
      .Diamond(answer.addDiamond)
      .Dust(answer.addDust)
      .Add(answer.addItems)
      .Add(answer.addScrolls)
      .Add(answer.addHeros)
      .Icon(answer.unlockIcon)
      .Apply();

  // Reads the pending index and clears it in one step, so a later answer can't be taken for the
  // same purchase. 0 stands for no pending goods, which the gold box below depends on.
  const uint32_t pending = std::exchange(Player().buyGoodsIndex, 0);
  auto goods = ShopStaticDataSingleton::Instance()->GetStaticData(pending);
  // An index without a row in the shop table marks and reports nothing, though the gains above are
  // booked all the same.
  if (goods) {
    MarkAsBought(*goods);
    ReportSpending(answer, goods->m_strNote);
  }
  // Has to follow MarkAsBought, which sets the hero's skin bit; before that the panel would still
  // find the skin missing.
  if (auto skins = UI_SkinPanel::Instance()) {
    skins->UpdateSkinData();
    skins->UpdateDrawingData();
  }
  // Gold that came without a pending shop entry gets a box of its own, with the amount as its
  // text: an addGold of 500 shows "500".
  if (pending == 0 && answer.addGold != 0)
    MessageBoxMgr::Instance()->Show(kGoldBox, nullptr, nullptr, std::to_string(answer.addGold));
  // Goods is null here if the index had no row, so the shop must be able to take a null.
  if (shop) shop->BuyGoodsRes(goods, answer);
}

void RefreshGoodsInfoRes(const Protocol::RefreshGoodsInfoRes& answer) {
  if (Refusal refusal{answer}) return refusal.Box<Protocol::GoodsError>();
  AccountData& player = Player();
  // Replaces the list and count of the one shop that was refreshed, leaving the other two as they
  // are. The guild shop is the only one without an analysis event.
  switch (answer.shopType) {
    case Protocol::Goods_Guild:
      player.guildGoods = answer.newGoodsInfo;
      player.guildRefreshtimes = answer.refreshTimes;
      break;
    case Protocol::Goods_Honour:
      player.honourGoods = answer.newGoodsInfo;
      player.honourRefreshtimes = answer.refreshTimes;
      DataAnalysisHelper::HonourRefrensh(answer.refreshTimes);
      break;
    case Protocol::Goods_Material:
      player.materialGoods = answer.newGoodsInfo;
      player.materialRefreshtimes = answer.refreshTimes;
      DataAnalysisHelper::MaterialRefrensh(answer.refreshTimes);
      break;
  }
  // Stands after the switch because the price is paid in the same way for each shop type.
  Gains().PayDiamond(answer.subDiamond).Apply();
  DataAnalysisHelper::DiamondPurchaseEvent(answer.subDiamond, "storerefresh");
  if (auto shop = ShopMgr::Instance()) shop->UpdateCurrentPanel();
}

void BuyRankGoodsRes(const Protocol::BuyRankGoodsRes& answer) {
  if (Refusal refusal{answer}) {
    refusal.HintWithCode("BuyRankGoodsRas Error ");
  } else {
    // Price and award are booked in two steps, so that ShowReceived is given the award alone.
    Gains().Pay(answer.subCurrency).Add(answer.subItems).Apply();
    ShowReceived(Gains().Add(answer.awardItem).Apply());
  }
}

const RouteTable<"ShopAnswers"> kRoutes = {
    ROUTE(PID_BUG_GOODS_RES, Lobby, EndsWait, BuyGoodsRes),
    ROUTE(PID_ENTER_SHOP_RES, Lobby, EndsWait, EnterShopRes),
    ROUTE(PID_REFRESH_GOODS_RES, Lobby, EndsWait, RefreshGoodsInfoRes),
    ROUTE(PID_BUY_RANK_GOODS_RES, Lobby, EndsWait, BuyRankGoodsRes),
};

}  // namespace ShopAnswers
