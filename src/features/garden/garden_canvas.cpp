/*
 * Shows the garden's main screen and passes its clicks on to the managers that handle them. The
 * amounts are copies of the player's state and do not follow it by themselves, so UpdateCurreny
 * has to be called after a change; PreShow does so and redraws the building tiles as well.
 */
#include "features/garden/garden_canvas.h"

#include "account/account_data.h"
#include "boot/audio/audio_helper.h"
#include "engine/format.h"
#include "features/garden/garden_mgr.h"
#include "features/garden/garden_state.h"
#include "features/garden/mill_work_ui.h"
#include "features/garden/speed_message_ui.h"
#include "features/rules/common_rule_panel.h"
#include "features/shop/shop_mgr.h"
#include "lobby/currency/power_panel.h"
#include "ui/fill.h"
#include "ui/items/tips_mgr.h"

void GardenCanvas::Awake() { UpdateCurreny(); }

// What counts down has stood still while another screen covered this one.
void GardenCanvas::OnEnable() { Invoke(&GardenCanvas::Redraw, 0); }
// Goes through the manager and not straight to PreShow, because a building's screen may be the one
// that is open.
void GardenCanvas::Redraw() { GardenMgr::Instance()->Redraw(); }

void GardenCanvas::PreShow() {
  UpdateCurreny();
  for (const auto& tile : Millinfos) tile->Preshow();
}

void GardenCanvas::UpdateCurreny() {
  SetText(gardenCount, ToText(GardenPoints()));
  SetText(goldCount, ToText(Player().RoleInfo->gold));
  SetText(diamondCount, ToText(Player().RoleInfo->diamond));
}

void GardenCanvas::OnBackClick() { GardenMgr::Instance()->OnBackClick(); }
void GardenCanvas::ShowMoneyPanel() { PowerPanel::Instance()->ShowGoldPanel(); }
void GardenCanvas::ShowDiamond() { ShopMgr::Instance()->ShowRechargePanel(RechargePage::Diamond); }
void GardenCanvas::OnRuleClick() { UI_CommonRulePanel::Instance()->Show(eRuleNoteModule::Garden); }

// The points are shown by the ordinary item tip, with kGardenPoints as the item.
void GardenCanvas::ShowTipGardenCount() {
  AudioHelper::Instance()->PanelOpen();
  TipsMgr::Instance()->ShowItem(kGardenPoints);
}

MEMBERS(GardenCanvas, Component, m_RootContainer, m_MainContainer, Millinfos, gardenCount, goldCount, diamondCount,
        speedMessage, PreShow, UpdateCurreny, OnBackClick, ShowMoneyPanel, ShowDiamond, ShowTipGardenCount, OnRuleClick,
        Redraw)
