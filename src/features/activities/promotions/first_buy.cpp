/*
 * Shows the goods of a player's next first-purchase offer and passes the chosen one to the
 * payment. CanvasFirstBuy counts the offers already bought, looks up the following one and fills a
 * cell for each of its goods. Each cell remembers a recharge id, from which it takes both its
 * price and what OnClick hands on.
 */
#include "features/activities/promotions/first_buy.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/sprite.h"
#include "features/growth/profile/common_panel.h"
#include "features/shop/recharge/select_purchase_type_mgr.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/statistics.h"
#include "tables/items.h"
#include "tables/paid_offers.h"
#include "tables/recharge.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

namespace {

constexpr uint32_t kCurrencyGoods = 1;

RowRef<RechargeStaticData> Sale(uint32_t id) { return RechargeStaticDataSingleton::Instance()->GetStaticData(id); }

// For currency goods m_uiGoodsID is a kind of currency, which has to be turned into its item
// before a name can be found.
uint32_t ItemOf(const FirstBuyListInfoStaticData& goods) {
  if (goods.m_uiGoodsType != kCurrencyGoods) return goods.m_uiGoodsID;
  return ReceiveItemData(Protocol::CurrencyType(goods.m_uiGoodsID), 1).m_uId;
}

}  // namespace

void FirstBuyItem::Init(const FirstBuyListInfoStaticData& data) {
  mId = data.m_uiRechargeId;
  auto item = ItemRow(ItemOf(data));
  // Goods without an item row show their note instead of a name and a number.
  SetText(goodName, item ? Format("{0} x{1}", item->m_strName, data.m_uiGoodsNum) : LanguageText(data.m_strNote));
  SetPicture(goodIcon, SpriteMgr::Instance()->LoadSpriteBundleOrLocalAnyType(ProjectFolderDefine::m_strShopIcon +
                                                                             data.m_strResourceID));
  // Without a recharge row the price text stays untouched, and OnClick does nothing.
  if (auto sale = Sale(mId)) SetText(priceText, LanguageText("Diamondtips01", sale->m_uiPrice));
}

void FirstBuyItem::OnClick() {
  if (auto sale = Sale(mId)) SelectPurchaseTypeMgr::Instance()->ShowPanel(sale);
}

void CanvasFirstBuy::Awake() {
  SetInstance(this, false);
  // Offers are numbered from 1: none bought opens offer 1, two bought open offer 3.
  Init(uint32_t(Player().GetDBStaticValue(Protocol::OneRmbBuyTimes)) + 1);
}

void CanvasFirstBuy::Init(uint32_t Id) {
  List<RowRef<FirstBuyListInfoStaticData>> goods;
  // A missing offer or missing rows are passed over; if no goods are left, soldOutText appears.
  if (auto offer = FirstBuyInfoStaticDataSingleton::Instance()->GetStaticData(Id))
    for (uint32_t id : offer->m_List)
      if (auto row = FirstBuyListInfoStaticDataSingleton::Instance()->GetStaticData(id)) goods.push_back(row);
  FillCells(firstBuyItemList, goods.size(), [&](FirstBuyItem& cell, size_t i) { cell.Init(*goods[i]); });
  SetShown(soldOutText, goods.empty());
}

void CanvasFirstBuy::Close() {
  CommonPanel::Instance()->LoadFirstBuyCanvas(false);
  UI_LobbyEvent::Instance()->CheckFirst();
}

MEMBERS(FirstBuyItem, Component, goodName, priceText, goodIcon, mId, OnClick, Init)
MEMBERS(CanvasFirstBuy, Component, firstBuyItemList, soldOutText, Init, Close)
MEMBERS(CanvasFirstRecharge, Component)
