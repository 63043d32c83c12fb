// What the lobby's shop button and the shop's tabs tell by their red dots.
#include "account/account_data.h"
#include "features/activities/activity_rules.h"
#include "features/shop/recharge/month_cards.h"
#include "features/shop/shop_mgr.h"
#include "net/protocol/statistics.h"
#include "tables/gift_bags.h"
#include "tables/recharge.h"

bool ShopMgr::CheckHaveShopEvent() {
  return CheckHaveMonthCardCanGet() || CheckHaveRechargeWelfare() || CheckHaveActivityRechargeWelfare() ||
         CheckHaveDailyGiftAward();
}

bool ShopMgr::CheckHaveMonthCardCanGet() {
  // The three cards are asked one by one, and a single uncollected award is enough.
  return UI_MonthCardBase::IsNotGetAwardToday(Protocol::MonthCard_Month) ||
         UI_MonthCardBase::IsNotGetAwardToday(Protocol::MonthCard_HalfMonth) ||
         UI_MonthCardBase::IsNotGetAwardToday(Protocol::MonthCard_Grow);
}

bool ShopMgr::CheckHaveRechargeWelfare() {
  const int64_t recharged = Player().GetDBStaticValue(Protocol::TotalRecharge);
  return std::ranges::any_of(RechargeWelfareDataSingleton::Instance()->m_mapStaticData, [&](const auto& tier) {
    // Levels count from 1 and flags from 0, so level 3 is looked up as flag 2. A tier needing 300
    // lights the dot at a total of 500 until its flag is set. The cast comes before the
    // subtraction to keep it signed.
    return tier.NeedDiamond <= recharged &&
           !HasStatisticFlag(Protocol::TotalRechargeAward, int64_t(tier.ReWardLevel) - 1);
  });
}

bool ShopMgr::CheckHaveActivityRechargeWelfare() {
  const int64_t recharged = Player().GetDBStaticValue(Protocol::TimeRecharge);
  // These tiers have their own total and their own flags, apart from the lasting ones above, and
  // just the current group is searched.
  const uint32_t group = RechargeRewardTimeInfoStaticDataSingleton::Instance()->GetCurGroup();
  return std::ranges::any_of(RechargeRewardInfoStaticDataSingleton::Instance()->GetDataList(group), [&](auto tier) {
    return tier->m_uiNeedDiamond <= recharged &&
           !HasStatisticFlag(Protocol::TimeRechargeAward, int64_t(tier->m_uiAwardIndex) - 1);
  });
}

bool ShopMgr::CheckHaveDailyGiftAward() {
  auto gift = RechargeGiftbagInfoStaticDataSingleton::Instance()->GetDailyGiftData();
  // Without a daily gift there is no dot. With a limit of 1 the dot shows at a count of 0 and is
  // gone at 1.
  return gift && Player().GetDBStaticValue(gift->m_uiDailyStaticID) < int64_t(gift->m_uiDailyLimit);
}
