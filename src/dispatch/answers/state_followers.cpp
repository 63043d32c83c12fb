// Features that follow the player's state whichever answer changes it, and that the state doesn't know.
#include "account/changes.h"
#include "features/pve/sweep/sweep_result_panel.h"
#include "features/pvp/ranked/pvp_special_shop.h"
#include "net/protocol/statistics.h"

namespace {

void OnStatistic(uint32_t) {
  if (auto shop = PVPSpecialShopPanel::Instance()) shop->Init();
}

void OnAmount(CommonCurrencyType type, uint32_t, int64_t) {
  if (type != CommonCurrencyType::Stamina) return;
  if (auto batch = SweepResultPanel::Instance()) batch->UpdateSweepStaminaShow();
}

const bool listens = AccountChanged().statistic.Add(OnStatistic) + AccountChanged().amount.Add(OnAmount);

}  // namespace
