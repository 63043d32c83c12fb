/*
 * Runs the invitation to a first recharge and the choice of a hero as its award. The canvas
 * forwards its clicks to the shop's diamond page, to RechargeMgr or to FirstChargeMgr. The manager
 * offers either the recharge button or the award button, by a statistic of the player, and opens
 * the panel of heroes on request. A toggle there just stores its index, and OnOKClick sends the
 * stored one.
 */
#include "features/shop/recharge/first_charge_mgr.h"

#include "account/account_data.h"
#include "dispatch/requests/recharge_requests.h"
#include "engine/toggle.h"
#include "features/shop/recharge/recharge_mgr.h"
#include "features/shop/shop_mgr.h"
#include "foundation/debug_output.h"
#include "net/protocol/statistics.h"
#include "tables/items.h"
#include "tables/paid_offers.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"

namespace {

constexpr const char* kFragments = "20";

}  // namespace

void FirstChargeCanvas::OnChargeClick() { ShopMgr::Instance()->ShowRechargePanel(RechargePage::Diamond); }
void FirstChargeCanvas::OnAwardClick() { RechargeMgr::Instance()->Show(); }
void FirstChargeCanvas::ShowGetHeroPanel() { FirstChargeMgr::Instance()->ShowGetHeroPanel(); }
void FirstChargeCanvas::OnToggleClick(int32_t index) { FirstChargeMgr::Instance()->OnToggleClick(index); }
void FirstChargeCanvas::OnOKClick() { FirstChargeMgr::Instance()->OnOKClick(); }
void FirstChargeCanvas::DestroyCanvas() { FirstChargeMgr::Instance()->DestroyCanvas(); }

void FirstChargeMgr::Awake() { SetInstance(this, false); }
void FirstChargeMgr::DestroyCanvas() { rootCanvas.Close(); }
bool FirstChargeMgr::IsGotAward() { return RechargeMgr::IsGotAward(); }

bool FirstChargeMgr::IsRecharged() {
  const int32_t purchases = Player().GetDBStaticValue(Protocol::RechargeFlag);
  DebugOutput::Log("IsRecharged " + std::to_string(purchases));
  return purchases != 0;
}

void FirstChargeMgr::ShowPanel() {
  if (!rootCanvas.Open(object())) return;
  // The panel of heroes starts hidden and waits for ShowGetHeroPanel.
  SetShown(rootCanvas->heroPanel, false);
  UpdateButtons();
}

void FirstChargeMgr::UpdateButtons() {
  const bool is_recharged = IsRecharged();
  DebugOutput::Log(is_recharged ? "IsRecharged 1" : "IsRecharged 0");
  SetShown(rootCanvas->chargeBtn, !is_recharged);
  SetShown(rootCanvas->getAwardBtn, is_recharged);
}

void FirstChargeMgr::ShowGetHeroPanel() {
  SetShown(rootCanvas->heroPanel, true);
  const auto& heroes = FirstBuyHeroInfoStaticDataSingleton::Instance()->GetStaticData()->m_List;
  // Cells and toggles run in parallel, so there must be a toggle for each cell. With 3 heroes and
  // 4 cells the fourth toggle is hidden; heroes beyond the last cell aren't shown.
  for (size_t i = 0; i < rootCanvas->lobbyShowList.size(); ++i) {
    const bool is_offered = i < heroes.size();
    SetShown(rootCanvas->heroToggleList[i].get(), is_offered);
    if (!is_offered) continue;
    auto item = ItemRow(heroes[i]);
    rootCanvas->lobbyShowList[i]->Init(heroes[i], kFragments, item ? item->m_strName : "");
    // The index lives in the manager and outlasts the screen, so the panel comes up with the hero
    // chosen last, or the first one at the start.
    rootCanvas->heroToggleList[i]->SetOn(int32_t(i) == curSelectHeroIndex);
  }
}

void FirstChargeMgr::OnToggleClick(int32_t index) { curSelectHeroIndex = index; }
// The request counts heroes from 1: the first toggle stores 0 and sends 1.
void FirstChargeMgr::OnOKClick() { RechargeRequests::FirstChargeAwardReq(uint32_t(curSelectHeroIndex) + 1); }

MEMBERS(FirstChargeCanvas, Component, heroPanel, getAwardBtn, chargeBtn, heroToggleList, lobbyShowList, OnChargeClick,
        OnAwardClick, ShowGetHeroPanel, OnToggleClick, OnOKClick, DestroyCanvas)
MEMBERS(FirstChargeMgr, Component, rootCanvas, curSelectHeroIndex, IsRecharged, IsGotAward, ShowPanel, ShowGetHeroPanel,
        OnToggleClick, OnOKClick, DestroyCanvas)
