// One tier of a ladder that rewards recharging. There are three ladders: for all that the player ever recharged, for
// what was recharged in a span of time, and for an activity.
#pragma once

#include "features/shared/claim_row.h"
#include "tables/table.h"

struct Event01RMB_StaticData;
struct RechargeRewardInfoStaticData;
struct WelfareStaticDate;

inline constexpr uint32_t kPointsPerTicket = 10;  // recharges are counted in points

class RechargeRewardData : public ClaimRow {
 public:
  void Init(const WelfareStaticDate& tier);
  void Init(const RechargeRewardInfoStaticData& tier);
  void Init(const Event01RMB_StaticData& tier);
  void GetAwardClick();

 private:
  // Shows what is left to recharge in the place of the count, and hides the bar once nothing is.
  void ShowTier(const Claim& claim, uint32_t number, uint32_t left);

  std::function<void()> m_claim;
};

// The tiers in their order, those that were claimed last.
List<RowRef<WelfareStaticDate>> WelfareTiers();
List<RowRef<RechargeRewardInfoStaticData>> TimedTiers();  // of the present span; none between spans
