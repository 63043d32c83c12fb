// What the lobby's shop button and the shop's tabs tell by their red dots.
#include "account/account_data.h"
#include "features/shop/shop_mgr.h"
#include "foundation/time_mgr.h"
#include "net/protocol/challenge.h"
#include "tables/gift_bags.h"
#include "tables/recharge.h"

namespace {

bool HasFlag(uint32_t statistic, size_t flag) {
  const auto flags = Player().GetDBStaticValueToBitArray(statistic);
  return flag < flags->Length() && flags->Get(flag);
}

// Whether the card runs and today's award hasn't been claimed.
bool IsAwardOpen(Protocol::MonthCardType card, Protocol::StatisticsType end_time) {
  return uint64_t(Player().GetDBStaticValue(end_time)) >= TimeMgr::Instance()->GetCurrentServerTime() &&
         !HasFlag(Protocol::DailyMonthCardTake, size_t(card) - 1);
}

}  // namespace

bool ShopMgr::CheckHaveShopEvent() {
  return CheckHaveMonthCardCanGet() || CheckHaveRechargeWelfare() || CheckHaveActivityRechargeWelfare() ||
         CheckHaveDailyGiftAward();
}

bool ShopMgr::CheckHaveMonthCardCanGet() {
  return IsAwardOpen(Protocol::MonthCard_Month, Protocol::MonthCardEndTime) ||
         IsAwardOpen(Protocol::MonthCard_HalfMonth, Protocol::HalfMonthCardEndTime) ||
         IsAwardOpen(Protocol::MonthCard_Grow, Protocol::GrowCardEndTime);
}

bool ShopMgr::CheckHaveRechargeWelfare() {
  const int64_t recharged = Player().GetDBStaticValue(Protocol::TotalRecharge);
  return std::ranges::any_of(RechargeWelfareDataSingleton::Instance()->m_mapStaticData, [&](const auto& tier) {
    return tier.NeedDiamond <= recharged && !HasFlag(Protocol::TotalRechargeAward, tier.ReWardLevel - 1);
  });
}

bool ShopMgr::CheckHaveActivityRechargeWelfare() {
  const int64_t recharged = Player().GetDBStaticValue(Protocol::TimeRecharge);
  const uint32_t group = RechargeRewardTimeInfoStaticDataSingleton::Instance()->GetCurGroup();
  return std::ranges::any_of(RechargeRewardInfoStaticDataSingleton::Instance()->GetDataList(group), [&](auto tier) {
    return tier->m_uiNeedDiamond <= recharged && !HasFlag(Protocol::TimeRechargeAward, tier->m_uiAwardIndex - 1);
  });
}

bool ShopMgr::CheckHaveDailyGiftAward() {
  auto gift = RechargeGiftbagInfoStaticDataSingleton::Instance()->GetDailyGiftData();
  return gift && Player().GetDBStaticValue(gift->m_uiDailyStaticID) < int64_t(gift->m_uiDailyLimit);
}
