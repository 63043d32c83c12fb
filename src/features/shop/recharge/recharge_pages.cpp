/*
 * Fills the four recharge pages, one at a time. Show makes the chosen page visible and rebuilds
 * only its contents: packs from the two price tables, or reward tiers together with the tickets
 * recharged so far. Nothing is cached, so calling Show again picks up new totals and claims.
 */
#include "features/shop/recharge/recharge_pages.h"

#include "account/account_data.h"
#include "engine/graphic.h"
#include "features/shop/recharge/buy_diamond_data.h"
#include "features/shop/recharge/recharge_tiers.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "net/protocol/statistics.h"
#include "tables/recharge.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

namespace {

// The total is in points and the division rounds down, so 57 points count as 5 tickets.
uint32_t TicketsRecharged() { return uint32_t(Player().GetDBStaticValue(Protocol::TotalRecharge)) / kPointsPerTicket; }

void ShowPacks(List<Live<BuyDiamondData>>& rows, const List<RowRef<RechargeStaticData>>& packs) {
  FillCells(rows, packs.size(), [&](BuyDiamondData& row, size_t i) { row.Init(packs[i]); });
}

// The row type of the list selects the matching RechargeRewardData::Init overload.
template <class Tiers>
void ShowTiers(List<Live<RechargeRewardData>>& rows, const Tiers& tiers) {
  FillCells(rows, tiers.size(), [&](RechargeRewardData& row, size_t i) { row.Init(*tiers[i]); });
}

}  // namespace

void RechargePages::Show(RechargePage page) {
  // The enum value is the index into pages, so the template must list them in enum order, from
  // ReplaceCoin at 0 to Welfare at 3.
  ShowOne(pages, size_t(page));
  switch (page) {
    case RechargePage::ReplaceCoin:
      return ShowPacks(coinItemList, CreditStaticDataSingleton::Instance()->GetRechargeList());
    case RechargePage::Diamond:
      return ShowPacks(dimondItemList, RechargeStaticDataSingleton::Instance()->GetRechargeList());
    case RechargePage::Reward:
      return ShowReward();
    case RechargePage::Welfare:
      return ShowWelfare();
  }
}

void RechargePages::ShowReward() {
  SetText(PayDiamond, LanguageText("RechargeSeasonTotal", TicketsRecharged(), kPointsPerTicket));
  auto span = RechargeRewardTimeInfoStaticDataSingleton::Instance()->GetCurData();
  SetShown(RechargeCountDown, bool(span));
  if (span) {
    // The difference is in seconds: 360000 gives 100 hours, shown as 4 days and 4 hours. Minutes
    // are dropped.
    const int64_t hours = (span->m_dtEndTime - TimeMgr::Instance()->GetCurDateTime()) / 3600;
    SetText(RechargeCountDown, LanguageText("ClientLang_59", hours / 24, hours % 24));
  }
  ShowTiers(DataList, TimedTiers());
}

void RechargePages::ShowWelfare() {
  SetText(totalDiamond, LanguageText("RMBNowHavebought") + std::to_string(TicketsRecharged()));
  ShowTiers(RebateLists, WelfareTiers());
}

MEMBERS(RechargePages, Component, pages, coinItemList, dimondItemList, PayDiamond, RechargeCountDown, DataList,
        totalDiamond, RebateLists, Show)
