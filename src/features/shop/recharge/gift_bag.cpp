/*
 * Turns rows of the gift bag table into what a seller shows: limit, time on sale, price, name,
 * picture and contents. The functions keep nothing between calls and read the account, the clock
 * and the recharge table when asked. A BuyLimit copies the number of purchases when it is made, so
 * it has to be made again after a purchase.
 */
#include "features/shop/recharge/gift_bag.h"

#include "account/account_data.h"
#include "engine/sprite.h"
#include "features/shop/shop_picture.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "tables/currencies.h"
#include "tables/items.h"
#include "tables/recharge.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"

namespace {

constexpr uint32_t kCurrencyGoods = 1;

int64_t Bought(uint32_t purchases) { return Player().GetDBStaticValue(purchases); }

uint32_t ItemOf(const RechargeGiftbagGoodsStaticData& goods) {
  // Currency goods carry the ID of a currency, which Price turns into the item that stands for it.
  // The amount of 0 doesn't matter, as just the item is read.
  return goods.m_uiGoodsType == kCurrencyGoods ? Price::InCurrency(goods.m_uiGoodsID, 0).item : goods.m_uiGoodsID;
}

}  // namespace

BuyLimit BuyLimit::Daily(uint32_t most, uint32_t purchases) { return {"ShopBuyLimitDaily", most, Bought(purchases)}; }
BuyLimit BuyLimit::Weekly(uint32_t most, uint32_t purchases) { return {"ShopBuyLimitWeakly", most, Bought(purchases)}; }
BuyLimit BuyLimit::Total(uint32_t most, uint32_t purchases) { return {"ShopBuyLimitTotal", most, Bought(purchases)}; }

// The order decides which limit counts: a bag with 0 for the day and 3 for the week gets the
// weekly one, and its total isn't looked at.
BuyLimit BuyLimit::Of(const RechargeGiftbagInfoStaticData& bag) {
  if (bag.m_uiDailyLimit != 0) return Daily(bag.m_uiDailyLimit, bag.m_uiDailyStaticID);
  if (bag.m_uiWeeklyLimit != 0) return Weekly(bag.m_uiWeeklyLimit, bag.m_uiWeeklyStaticID);
  if (bag.m_uiRechargeLimit != 0) return Total(bag.m_uiRechargeLimit, bag.m_uiStatisID);
  return {};
}

bool BuyLimit::IsReached() const { return most != 0 && bought >= most; }
// With most 3 and bought 1 the text receives 2 and 3.
std::string BuyLimit::Text() const { return most == 0 ? "" : LanguageText(text, most - bought, most); }

bool IsOnSale(const RechargeGiftbagInfoStaticData& bag) {
  return Player().RoleInfo->level >= bag.m_uiLevelLimit &&
         TimeMgr::Instance()->CheckInTime(bag.DtStartTime(), bag.DtEndTime());
}

std::string TimeLeftOf(const RechargeGiftbagInfoStaticData& bag) {
  // Minutes are dropped: 100000 seconds make 27 hours, shown as 1 day and 3 hours. From 8760 hours
  // on the text is empty.
  const int64_t hours = std::abs(bag.DtEndTime() - TimeMgr::Instance()->GetCurDateTime()) / 3600;
  return hours < 365 * 24 ? LanguageText("GiftBagTimeOut", hours / 24, hours % 24) : "";
}

Price PriceOf(const RechargeGiftbagInfoStaticData& bag) {
  auto row = RechargeStaticDataSingleton::Instance()->GetStaticData(bag.m_uiRechargeID);
  return row ? Price::InTickets(row->m_uiPrice) : Price();
}

std::string NameOf(const RechargeGiftbagInfoStaticData& bag) {
  return RechargeStaticDataSingleton::Instance()->GetRechargeName(bag.m_uiRechargeID);
}

Ref<Sprite> PictureOf(const RechargeGiftbagInfoStaticData& bag) { return ShopPicture(bag.m_uiResourceID); }

void UI_ItemGiftShow::UpdateData(uint32_t itemId, uint32_t itemNum, bool isSend) {
  auto item = ItemRow(itemId);
  itemShow->Init(itemId, std::to_string(itemNum), item ? item->m_strName : "");
  SetShown(sendTipObj, isSend);
}

void ShowGoods(const List<Live<UI_ItemGiftShow>>& cells, const RechargeGiftbagInfoStaticData& bag, bool marks_extras) {
  // The template sets the number of cells. Spare cells are hidden, and goods beyond the last cell
  // are left out.
  for (size_t i = 0; i < cells.size(); ++i) {
    const bool is_filled = i < bag.goodsDataList.size();
    SetShown(cells[i].get(), is_filled);
    if (!is_filled) continue;
    const RechargeGiftbagGoodsStaticData& goods = bag.goodsDataList[i];
    cells[i]->UpdateData(ItemOf(goods), goods.m_uiGoodsNum, marks_extras && i > 0);
  }
}

MEMBERS(UI_ItemGiftShow, Component, itemShow, sendTipObj, UpdateData)
