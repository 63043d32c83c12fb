/*
 * Fills the shop's tabs of card packs, gift bags and skins. Each UpdateCanvas goes through table
 * rows, keeps those that a rule of sale lets pass, and gives them as offers to a stock list. The
 * card and skin tabs also show two kinds of tickets, the second kind only if goods are paid with
 * it.
 */
#include "features/shop/tabs/goods_pages.h"

#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "engine/button.h"
#include "features/heroes/look/hero_panel.h"
#include "features/shop/recharge/gift_bag.h"
#include "features/shop/shop_mgr.h"
#include "features/shop/shop_offer.h"
#include "features/shop/shop_popup_canvas.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "ui/fill.h"

namespace {

// These are positions both in the ticket arrays below and in the widgets of a page, so the two
// must keep the same order.
enum { kCommon, kSpecial };
constexpr uint32_t kScrollTickets[] = {73, 852};
constexpr uint32_t kSkinTickets[] = {74, 512};

using Goods = const ShopStaticData&;

// What a sheet lists, without the goods that aren't on sale to the player now.
List<ShopOffer> OffersOf(eShopType sheet, bool (*is_on_sale)(Goods)) {
  List<ShopOffer> offers;
  for (auto& goods : ShopStaticDataSingleton::Instance()->GetDataListByType(sheet))
    if (is_on_sale(*goods)) offers.push_back({.shopData = goods});
  return offers;
}

bool IsPaidWith(const List<ShopOffer>& offers, uint32_t item) {
  return std::ranges::any_of(offers,
                             [item](const ShopOffer& offer) { return offer.shopData->m_uiCurrencyItem == item; });
}

// Goods without a limit name the statistic 0 alone.
bool HasDrawsLeft(Goods pack) {
  const auto& limit = pack.m_ListScrollCount;
  // A full entry names a statistic and a number: {12, 3} keeps the pack on sale while statistic 12
  // differs from 3. The list {0} is always on sale; an empty list or a single other number is not.
  if (limit.size() < 2) return limit.size() == 1 && limit[0] == 0;
  return Player().GetDBStaticValue(limit[0]) != int32_t(limit[1]);
}

bool IsPackLeft(Goods pack) {
  // A pack without unique indexes is not listed, since any_of is false for an empty list.
  return std::ranges::any_of(pack.m_ListUniqueIndex, [](uint32_t index) {
    return HeroUnlockHelper::IsGoodsUnLock(Player().UniqueGoodsUnlockInfo, index);
  });
}

bool IsSkinOnSale(Goods skin) {
  const TimeMgr& clock = *TimeMgr::Instance();
  // A start of "0" means no period, and then neither date is converted.
  return skin.m_strStartTime == "0" ||
         clock.CheckInTime(clock.ConvertStringTime(skin.m_strStartTime), clock.ConvertStringTime(skin.m_strEndTime));
}

void ShowTickets(const List<Live<GameCommonCurrencyItem>>& widgets, const uint32_t (&items)[2], bool shows_special) {
  // Both widgets are set up even if the second is hidden afterwards, so a page needs at least two
  // of them.
  for (size_t i = 0; i < 2; ++i) {
    widgets[i]->Init(items[i], std::function<void(int32_t)>());
    SetShown(widgets[i]->addBtnObj, false);
  }
  SetShown(widgets[kSpecial], shows_special);
}

bool IsBagOnSale(const RechargeGiftbagInfoStaticData& bag) {
  // A limit of 0 never runs out. With a limit of 1 the bag disappears once its statistic reaches
  // 1.
  const bool is_used_up =
      bag.m_uiRechargeLimit != 0 && Player().GetDBStaticValue(bag.m_uiStatisID) >= int64_t(bag.m_uiRechargeLimit);
  return bag.m_bIsShow && IsOnSale(bag) && !is_used_up;
}

}  // namespace

void ShopScrollCanvas::UpdateCanvas(int32_t subTab) {
  const bool shows_draws = subTab == 0;
  SetShown(draws, shows_draws);
  SetShown(packs, !shows_draws);
  const List<ShopOffer> offers =
      shows_draws ? OffersOf(eShopType::Scroll, HasDrawsLeft) : OffersOf(eShopType::ScrollPack, IsPackLeft);
  // The special tickets depend on the offers that passed the filter, so they go when the last pack
  // paid with them does.
  ShowTickets(tickets, kScrollTickets, IsPaidWith(offers, kScrollTickets[kSpecial]));
  (shows_draws ? draws : packs)->ShowInOrder(offers);
}

void ShopScrollCanvas::OnRuleClick() { SetShown(ShopMgr::Instance()->Popups().scrollRulePanel, true); }

void ShopGiftCanvas::UpdateCanvas(int32_t) {
  dailyGiftData = RechargeGiftbagInfoStaticDataSingleton::Instance()->GetDailyGiftData();
  SetShown(dailyAwardBtn, bool(dailyGiftData));
  if (dailyGiftData) {
    SetPicture(dailyGiftIconImage, PictureOf(*dailyGiftData));
    SetText(dailyGiftNameText, LanguageText(dailyGiftData->m_strRechargeName));
  }
  const bool is_open = ShopMgr::CheckHaveDailyGiftAward();
  SetShown(dailyStockRedTip, is_open);
  SetShown(dailyStockMaskObj, !is_open);
  dailyAwardBtn->SetInteractable(is_open);

  List<ShopOffer> offers;
  // The offer points to the table's row and doesn't copy it.
  for (const auto& bag : RechargeGiftbagInfoStaticDataSingleton::Instance()->m_mapStaticData)
    if (IsBagOnSale(bag)) offers.push_back({.giftInfo = &bag});
  stock->Show(offers);
}

// Relies on the row that UpdateCanvas stored.
void ShopGiftCanvas::OnDailyAwardClick() { HeroPanel::Instance()->LoadBuyRechargeGiftPanel(dailyGiftData, true); }

void ShopSkinCanvas::UpdateCanvas(int32_t) {
  // The tickets are judged by the whole sheet, so the special ones stay visible while no skin that
  // costs them is in its period.
  const List<ShopOffer> all_year = OffersOf(eShopType::Skin, [](Goods) { return true; });
  ShowTickets(tickets, kSkinTickets, IsPaidWith(all_year, kSkinTickets[kSpecial]));
  stock->ShowInOrder(OffersOf(eShopType::Skin, IsSkinOnSale));
}

MEMBERS(ShopScrollCanvas, ShopPage, tickets, draws, packs, OnRuleClick, UpdateCanvas)
MEMBERS(ShopGiftCanvas, ShopPage, dailyAwardBtn, dailyStockMaskObj, dailyStockRedTip, dailyGiftIconImage,
        dailyGiftNameText, stock, dailyGiftData, OnDailyAwardClick, UpdateCanvas)
MEMBERS(ShopSkinCanvas, ShopPage, tickets, stock, UpdateCanvas)
