/*
 * Fills one panel for two kinds of goods: a shop entry, bought in a chosen count, or a recharge
 * gift bag. Each of the two show methods stores its own record and clears the other. Both then
 * price the button and give it the matching buy action, which sends the purchase and closes the
 * panel.
 */
#include "features/shop/buying/buy_gift_panel.h"

#include "dispatch/requests/recharge_requests.h"
#include "features/heroes/look/hero_panel.h"
#include "features/shared/count_chooser.h"
#include "features/shop/buy_button.h"
#include "features/shop/recharge/gift_bag.h"
#include "features/shop/shop_mgr.h"
#include "foundation/language_text.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/items/reward_row.h"

namespace {

constexpr uint32_t kMostAtOnce = 50;

// Currencies first.
List<ItemData> ContentOf(const ItemSetStaticData& set) {
  // A set with 100 gold, no diamonds or dust and two items gives gold, item, item.
  List<ItemData> goods = {{kDiamondItem, set.m_uiDiamond}, {kGoldItem, set.m_uiGold}, {kDustItem, set.m_uiDust}};
  std::erase_if(goods, [](const ItemData& entry) { return entry.item_count == 0; });
  goods.insert(goods.end(), set.m_lItemDataList.begin(), set.m_lItemDataList.end());
  return goods;
}

}  // namespace

void BuyGiftPanel::ShowShopPanel(RowRef<ShopStaticData> ssd, bool isSingle) {
  auto set = ssd ? ItemSetRow(ssd->m_uiItemSetId) : nullptr;
  // Without a shop row or its item set there is nothing to sell, so the panel closes.
  if (!set) return HeroPanel::Instance()->DestroyBuyGiftPanel();
  curShopData = ssd;
  curRechargeData = nullptr;
  isSingleBuy = isSingle;
  SetText(nameText, LanguageText(ssd->m_strProductName));

  List<ItemData> goods = ContentOf(*set);
  const bool has_main = !isSingle && goods.size() > 1;
  SetShown(multiGiftShowMain, has_main);
  if (has_main) {
    // The second entry takes the main place and leaves the list, so that it isn't shown twice: A,
    // B, C gives B as main and A, C as cells.
    multiGiftShowMain->UpdateData(goods[1].item_id, goods[1].item_count, true);
    goods.erase(goods.begin() + 1);
  }
  FillCells(itemShowList, goods.size(), [&](UI_ItemGiftShow& cell, size_t i) {
    cell.UpdateData(goods[i].item_id, goods[i].item_count, !isSingle && i > 0);
  });
  SetShown(multiObj, !isSingle);
  // SetRange raises the chooser's change event, so the shop data and isSingleBuy are set before it
  // and the button is set up after it.
  multiCount->SetRange(1, kMostAtOnce, 1);
  SetShown(dailyAwardGetBtn, false);
  SetShown(buyBtn, true);
  buyBtn->UpdataData(PriceOfOne(), true);
  buyBtn->SetClickEvent([this] { OnMultiBuyClick(); });
}

Price BuyGiftPanel::PriceOfOne() const { return ShopOffer{.shopData = curShopData}.PriceOfOne(); }
uint32_t BuyGiftPanel::GetBuyCount() const { return isSingleBuy ? 1 : multiCount->count(); }
void BuyGiftPanel::OnMultiSetCountClick(int32_t num) { multiCount->Step(num); }

void BuyGiftPanel::OnMultiMaxCountClick() {
  const Price price = PriceOfOne();
  // With 250 held at 100 each this asks for 2. SetCount clamps the result to 1 through 50, and a
  // free entry avoids the division by zero.
  multiCount->SetCount(price.amount == 0 ? kMostAtOnce : price.Held() / price.amount);
}

void BuyGiftPanel::OnMultiCountChange() {
  // No jump here: a count that costs too much disables the button.
  buyBtn->UpdataData(PriceOfOne().Times(GetBuyCount()), false);
  // UpdataData has just put back the shop's own buy action.
  buyBtn->SetClickEvent([this] { OnMultiBuyClick(); });
}

void BuyGiftPanel::OnMultiBuyClick() {
  const uint32_t count = GetBuyCount();
  // Buying comes before closing, since closing destroys the panel that holds the row.
  ShopMgr::Instance()->Buy({.shopData = curShopData}, count);
  OnCloseClick();
}

void BuyGiftPanel::ShowRechargePanel(RowRef<RechargeGiftbagInfoStaticData> rgs, bool isDaily) {
  // The row must exist, as it is dereferenced without a test.
  curRechargeData = rgs;
  curShopData = nullptr;
  SetText(nameText, NameOf(*rgs));
  SetShown(multiGiftShowMain, false);
  SetShown(multiObj, false);
  ShowGoods(itemShowList, *rgs, !isDaily && !rgs->m_bIsShow);
  SetShown(buyBtn, !isDaily);
  SetShown(dailyAwardGetBtn, isDaily);
  buyBtn->UpdataData(PriceOf(*rgs), true);
  buyBtn->SetClickEvent([this] { OnRechargeBuyClick(); });
}

void BuyGiftPanel::OnRechargeBuyClick() {
  RechargeRequests::BuyRechargeGoodsReq(curRechargeData->m_uiRechargeID);
  OnCloseClick();
}

void BuyGiftPanel::OnCloseClick() { HeroPanel::Instance()->DestroyBuyGiftPanel(); }

MEMBERS(BuyGiftPanel, Component, nameText, multiGiftShowMain, itemShowList, multiCount, multiObj, buyBtn,
        dailyAwardGetBtn, curShopData, curRechargeData, isSingleBuy, GetBuyCount, OnMultiSetCountClick,
        OnMultiMaxCountClick, OnMultiCountChange, OnMultiBuyClick, OnRechargeBuyClick, OnCloseClick, ShowShopPanel,
        ShowRechargePanel)
