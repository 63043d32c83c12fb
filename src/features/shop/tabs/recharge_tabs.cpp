/*
 * Fills the tabs of month cards and of recharging. The first builds its toggles from sorted table
 * rows and matches each row to a card by type; the second updates its red points and leaves the
 * choice of page to RechargePages.
 */
#include "features/shop/tabs/recharge_tabs.h"

#include "engine/toggle.h"
#include "features/shop/recharge/month_cards.h"
#include "features/shop/recharge/recharge_pages.h"
#include "features/shop/shop_mgr.h"
#include "features/shop/toggle_show.h"
#include "tables/recharge.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

void ShopMonthCardCanvas::UpdateCanvas(int32_t subTab) {
  const auto rows = SortShopCardStaticDataSingleton::Instance()->GetSortData();
  const std::map<uint32_t, Live<UI_MonthCardBase>> cards = {{Protocol::MonthCard_Month, rechargeStockShow},
                                                            {Protocol::MonthCard_HalfMonth, halfMonthCard},
                                                            {Protocol::MonthCard_Grow, cultivateCard}};
  // A negative sub-tab becomes a huge number in the cast and so falls back to 0, like one past the
  // end.
  const size_t chosen = size_t(subTab) < rows.size() ? size_t(subTab) : 0;
  FillCells(cardToggleList, rows.size(), [&](ShopToggleShow& toggle, size_t i) {
    toggle.Init(rows[i]->m_uiName, [this, i] { OnToggleClick(int32_t(i)); });
    toggle.toggle->SetOn(i == chosen);
    auto card = cards.find(rows[i]->m_uiType);
    // A row of a type without a card still gets its toggle.
    if (card == cards.end()) return;
    // Cards that aren't chosen are set up too, as each is given the red point of its own toggle,
    // which Init has just hidden.
    card->second->InitCardInfo(Protocol::MonthCardType(card->first), toggle.redTipObj);
    SetShown(card->second, i == chosen);
  });
}

void ShopRechargeCanvas::UpdateCanvas(int32_t subTab) {
  // Group 0 means that no timed rewards are running.
  const bool has_timed_rewards = RechargeRewardTimeInfoStaticDataSingleton::Instance()->GetCurGroup() != 0;
  SetShown(toggleList[size_t(RechargePage::Reward)], has_timed_rewards);
  SetShown(rechargeRewardRedPoint, ShopMgr::CheckHaveActivityRechargeWelfare());
  SetShown(welfareRedPoint, ShopMgr::CheckHaveRechargeWelfare());
  recharge->Show(RechargePage(subTab));
}

MEMBERS(ShopMonthCardCanvas, ShopPage, cardToggleList, rechargeStockShow, halfMonthCard, cultivateCard, UpdateCanvas)
MEMBERS(ShopRechargeCanvas, ShopPage, recharge, rechargeRewardRedPoint, welfareRedPoint, UpdateCanvas)
