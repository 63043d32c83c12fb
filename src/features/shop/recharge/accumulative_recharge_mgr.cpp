/*
 * Shows the reward tiers of the recharge activity, one row for each. Show() opens the screen and
 * ItemInit() fills it; the canvas passes its closing on to the manager, which owns the screen.
 */
#include "features/shop/recharge/accumulative_recharge_mgr.h"

#include "features/shop/recharge/recharge_tiers.h"
#include "tables/recharge_event.h"
#include "ui/fill_rows.h"

void AccumulativeRechargeCanvas::Hide() { AccumulativeRechargeMgr::Instance()->Hide(); }

void AccumulativeRechargeMgr::Awake() { SetInstance(this, false); }
void AccumulativeRechargeMgr::Hide() { rootCanvas.Close(); }

void AccumulativeRechargeMgr::Show() {
  rootCanvas.Open(object());
  ItemInit();
}

void AccumulativeRechargeMgr::ItemInit() {
  if (!rootCanvas) return;
  const auto& tiers = *Event01RMB_StaticDataSingleton::Instance();
  FillCells(rootCanvas->AccumulativeRechargeItemList, size_t(tiers.GetStaticDataCount()),
            [&](RechargeRewardData& row, size_t i) {
              // Tiers count from 1 and rows from 0. A tier that isn't found hides its row.
              auto tier = tiers.GetStaticDataByIndex(uint32_t(i) + 1);
              row.object()->SetActive(bool(tier));
              if (tier) row.Init(*tier);
            });
}

MEMBERS(AccumulativeRechargeCanvas, Component, AccumulativeRechargeItemList, Hide)
MEMBERS(AccumulativeRechargeMgr, Component, rootCanvas, Show, Hide, ItemInit)
