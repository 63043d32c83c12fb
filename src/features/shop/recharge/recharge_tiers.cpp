/*
 * Turns the rows of three reward ladders into claimable list rows. WelfareTiers and TimedTiers
 * pick and order the tiers, and an Init overload for each table works out title, progress, claimed
 * flag and rewards. Each Init also stores in m_claim the request that suits its ladder, so
 * GetAwardClick needs no knowledge of which ladder the row belongs to.
 */
#include "features/shop/recharge/recharge_tiers.h"

#include "account/account_data.h"
#include "dispatch/requests/recharge_requests.h"
#include "engine/graphic.h"
#include "features/activities/activity_rules.h"
#include "features/shared/price.h"
#include "foundation/language_text.h"
#include "net/protocol/statistics.h"
#include "tables/items.h"
#include "tables/recharge.h"
#include "tables/recharge_event.h"
#include "ui/fill.h"

namespace {

constexpr uint32_t kOfAllRecharges = 1, kOfActivity = 2;  // as the claim numbers the ladders

uint32_t Recharged() { return uint32_t(Player().GetDBStaticValue(Protocol::TotalRecharge)); }
// Taking the smaller value first keeps the unsigned subtraction from wrapping: with a target of
// 100 and 130 recharged, 0 is left.
uint32_t LeftUntil(uint32_t target) { return target - std::min(target, Recharged()); }

// Levels count from 1 and flags from 0, so level 3 asks for flag 2. The cast comes before the
// subtraction to keep it signed.
bool IsClaimed(const WelfareStaticDate& tier) {
  return HasStatisticFlag(Protocol::TotalRechargeAward, int64_t(tier.ReWardLevel) - 1);
}
bool IsClaimed(const RechargeRewardInfoStaticData& tier) {
  return HasStatisticFlag(Protocol::TimeRechargeAward, int64_t(tier.m_uiAwardIndex) - 1);
}

// Finds the row by its address, so the tier must be the table's own row. A copy would not match
// and would get the ladder's size plus 1.
uint32_t PlaceInLadder(const RechargeRewardInfoStaticData& tier) {
  const auto& ladder = RechargeRewardInfoStaticDataSingleton::Instance()->GetDataList(tier.m_uiGroup);
  return uint32_t(std::ranges::find(ladder, &tier, &RowRef<RechargeRewardInfoStaticData>::get) - ladder.begin()) + 1;
}

// Takes the list by value, so the caller's list keeps its order. The partition is stable: tiers 1,
// 2, 3, 4 with 1 and 3 claimed become 2, 4, 1, 3.
template <class Row>
List<RowRef<Row>> ClaimedLast(List<RowRef<Row>> tiers) {
  std::ranges::stable_partition(tiers, [](RowRef<Row> tier) { return !IsClaimed(*tier); });
  return tiers;
}

RewardList Amounts(uint32_t diamonds, uint32_t gold, uint32_t dust) {
  return Gains().Preview(kDiamondItem, diamonds).Preview(kGoldItem, gold).Preview(kDustItem, dust).Rewards();
}

}  // namespace

List<RowRef<WelfareStaticDate>> WelfareTiers() {
  return ClaimedLast(
      SortedBy(RechargeWelfareDataSingleton::Instance()->m_mapStaticData, &WelfareStaticDate::ReWardLevel));
}

List<RowRef<RechargeRewardInfoStaticData>> TimedTiers() {
  // Group 0 stands for no present span and gives an empty list.
  const uint32_t span = RechargeRewardTimeInfoStaticDataSingleton::Instance()->GetCurGroup();
  return span == 0 ? List<RowRef<RechargeRewardInfoStaticData>>()
                   : ClaimedLast(RechargeRewardInfoStaticDataSingleton::Instance()->GetDataList(span));
}

// The texts are set after ShowClaim so that the amount left takes the place of the count it wrote.
// At count equal to target the bar is already hidden.
void RechargeRewardData::ShowTier(const Claim& claim, uint32_t number, uint32_t left) {
  ShowClaim(claim);
  SetText(descText, LanguageText("RechargeTier", number));
  SetShown(descText, true);
  SetText(progressText, LanguageText("RechargeTierLeft", left));
  SetShown(progressSliderObj, claim.count < claim.target);
}

void RechargeRewardData::Init(const WelfareStaticDate& tier) {
  // NeedDiamond is in points and is shown in tickets: with 300 needed and 120 recharged, the title
  // says 30 and 18 are left. The comparison of count and target stays in points.
  ShowTier({.title = std::to_string(tier.NeedDiamond / kPointsPerTicket) + LanguageText("ScriptText062"),
            .count = Recharged(),
            .target = tier.NeedDiamond,
            .is_claimed = IsClaimed(tier),
            .rewards = RewardsOf(tier.items)},
           tier.ReWardLevel, LeftUntil(tier.NeedDiamond) / kPointsPerTicket);
  // The level is copied into the closure, so a later click does not depend on the row reference.
  m_claim = [level = tier.ReWardLevel] { RechargeRequests::RechangeWelfare(level, kOfAllRecharges); };
}

void RechargeRewardData::Init(const RechargeRewardInfoStaticData& tier) {
  RewardList rewards = Amounts(tier.m_uiDiamond, tier.m_uiGold, tier.m_uiDust);
  // Listed items replace the currency amounts; diamonds, gold and dust are shown only when the
  // item list is empty.
  if (!tier.m_ListItemInfo.empty()) rewards.clear();
  for (const RechargeRewardItemInfo& item : tier.m_ListItemInfo) rewards.emplace_back(item.m_uId, item.m_uNum);
  ShowTier({.title = LanguageText("RechargeSeasonTarget", tier.m_uiNeedDiamond),
            .count = Recharged(),
            .target = tier.m_uiNeedDiamond,
            .is_claimed = IsClaimed(tier),
            .rewards = rewards},
           PlaceInLadder(tier), LeftUntil(tier.m_uiNeedDiamond));
  // This ladder is claimed by the row's ID, neither by its award index nor by the place that the
  // player sees.
  m_claim = [id = tier.m_uiID] { RechargeRequests::TimeRechargeWelfare(id); };
}

// Here currencies, skin and bonus items add up instead of replacing each other. Progress comes
// from the activity's own counter, and ShowClaim is called directly, so the row gets no tier
// number or amount left.
void RechargeRewardData::Init(const Event01RMB_StaticData& tier) {
  RewardList rewards = Amounts(tier.m_uiDiamond, tier.m_uiGold, tier.m_uiDust);
  if (tier.m_uiSkinItemID != 0) rewards.emplace_back(tier.m_uiSkinItemID, 1);
  for (const ItemData& bonus : tier.m_DicBonus) rewards.emplace_back(bonus.item_id, bonus.item_count);
  ShowClaim({.title = std::to_string(tier.m_uiRMB) + LanguageText("ScriptText062"),
             .count = uint32_t(Player().GetDBStaticValue(Protocol::Activity_Ticket_Rechage)),
             .target = tier.m_uiRMB,
             .is_claimed = HasStatisticFlag(Protocol::Activity_Ticket_Award, int64_t(tier.m_uiIndex) - 1),
             .rewards = rewards});
  // The welfare ladder sends the same request, so the second argument is what tells index 2 here
  // from level 2 there.
  m_claim = [index = tier.m_uiIndex] { RechargeRequests::RechangeWelfare(index, kOfActivity); };
}

// One of the Init overloads must have run before, since calling an empty std::function throws.
void RechargeRewardData::GetAwardClick() { m_claim(); }

MEMBERS(RechargeRewardData, ClaimRow, GetAwardClick, (Init, void(const WelfareStaticDate&)))
