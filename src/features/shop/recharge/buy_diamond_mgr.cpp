/*
 * Opens the recharge screen and switches its tabs. The canvas passes its clicks on to the manager,
 * which remembers the chosen tab, sets the toggles to match and shows the page that belongs to it.
 * The gift tab has no page here: it opens the shop's gift tab and closes this screen. Closing
 * forgets the chosen tab, so the next opening draws its page afresh.
 */
#include "features/shop/recharge/buy_diamond_mgr.h"

#include "engine/toggle.h"
#include "features/shop/shop_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "ui/fill.h"

void BuyDiamondCanvas::ToggleIsOn(eRechargeToggleType type) { BuyDiamondMgr::Instance()->ToggleIsOn(type); }
void BuyDiamondCanvas::Hide() { BuyDiamondMgr::Instance()->DestroyCanvas(); }

void BuyDiamondMgr::Awake() { SetInstance(this, false); }

void BuyDiamondMgr::ShowPanel(eRechargeToggleType type) {
  if (!rootCanvas) CurRechargeToggleType = eRechargeToggleType::None;  // also after all screens were closed at once
  if (!rootCanvas.Open(object())) return;
  ToggleIsOn(type);
  // ToggleIsOn shows the page when the tab changes, so just the currencies and the red dot are
  // left to fill.
  Refresh(false);
}

void BuyDiamondMgr::ToggleIsOn(eRechargeToggleType type) {
  if (!rootCanvas || type == CurRechargeToggleType) return;
  CurRechargeToggleType = type;
  const auto& tabs = rootCanvas->ToggleList;
  // Tabs count from 0 and types from 1, because None is 0: Diamond is 2 and lights tabs[1].
  for (size_t i = 0; i < tabs.size(); ++i) tabs[i]->SetOn(i + 1 == size_t(type));
  UpdateRechargePage();
}

void BuyDiamondMgr::UpdateRechargePage() {
  switch (CurRechargeToggleType) {
    using enum eRechargeToggleType;
    case None:
      return;
    case ReplaceCoin:
      return rootCanvas->pages->Show(RechargePage::ReplaceCoin);
    case Diamond:
      return rootCanvas->pages->Show(RechargePage::Diamond);
    case Gift:
      return ShowGift();
    case Reward:
      return rootCanvas->pages->Show(RechargePage::Reward);
    case Welfare:
      return rootCanvas->pages->Show(RechargePage::Welfare);
  }
}

void BuyDiamondMgr::ShowGift() {
  // The shop's tab is chosen before closing, because DestroyCanvas ends with an update of the
  // shop's current panel.
  ShopMgr::Instance()->ShowTab(eShopToggleType::Gift);
  DestroyCanvas();
}

void BuyDiamondMgr::Refresh(bool RefreshCurPanel) {
  if (!rootCanvas) return;
  rootCanvas->gameCommonUnit->UpdateData();
  SetShown(rootCanvas->WelfareRedPoint, ShopMgr::CheckHaveRechargeWelfare());
  if (RefreshCurPanel) UpdateRechargePage();
}

void BuyDiamondMgr::DestroyCanvas() {
  if (!rootCanvas) return;
  rootCanvas.Close();
  CurRechargeToggleType = eRechargeToggleType::None;
  ShopMgr::Instance()->UpdateCurrentPanel();
}

MEMBERS(BuyDiamondCanvas, Component, gameCommonUnit, ToggleList, RechargeRewardToggle, RechargeRewardRedPoint,
        WelfareRedPoint, pages, ToggleIsOn, Hide)
MEMBERS(BuyDiamondMgr, Component, rootCanvas, CurRechargeToggleType, ShowPanel, ToggleIsOn, Refresh, DestroyCanvas,
        UpdateRechargePage, ShowGift)
