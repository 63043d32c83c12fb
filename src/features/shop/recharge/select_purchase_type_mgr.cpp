/*
 * Lets the player choose between two payment services for one recharge row, then shows on the same
 * screen what was paid for. ShowPanel keeps the row in currentRSD, either payment button requests
 * a bill for its ID, and ShowPaid later compares that ID with the purchase that went through. The
 * canvas holds the widgets and passes the payment clicks on to the manager.
 */
#include "features/shop/recharge/select_purchase_type_mgr.h"

#include "account/changes.h"
#include "dispatch/requests/recharge_requests.h"
#include "engine/graphic.h"
#include "features/growth/profile/common_panel.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/recharge.h"
#include "services/data_analysis_helper.h"
#include "tables/items.h"
#include "tables/recharge.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"
#include "ui/pointer/double_press.h"

void SelectPurchaseTypeCanvas::OnAClick() { SelectPurchaseTypeMgr::Instance()->OnAClick(); }
void SelectPurchaseTypeCanvas::OnWClick() { SelectPurchaseTypeMgr::Instance()->OnWClick(); }
void SelectPurchaseTypeCanvas::Hide() { SelectPurchaseTypeMgr::Instance()->DestroyCanvas(); }

void SelectPurchaseTypeCanvas::HideAll() {
  CommonPanel::Instance()->LoadFirstBuyCanvas(false);
  UI_LobbyEvent::Instance()->CheckFirst();
  Hide();
}

void SelectPurchaseTypeMgr::Awake() {
  SetInstance(this, false);
  // What is offered may have been paid for before the line broke.
  AccountChanged().renewed.Add(this, [this] {
    // Only an open choice is closed. A result panel stays up, because the player may still be
    // reading it.
    if (rootCanvas && rootCanvas->paySelectPanel->IsActiveSelf()) rootCanvas->HideAll();
  });
}

void SelectPurchaseTypeMgr::ShowPanel(RowRef<RechargeStaticData> rsd) {
  DebugOutput::Log(Format("SelectPurchaseTypeMgr ShowPanel : ID: {0} Price: {1} Label: {2} Note: {3}", rsd->m_uiID,
                          rsd->m_uiPrice, rsd->m_uiLabel, rsd->m_strNote));
  // Stored before the screen opens, because both payment buttons and ShowPaid read it. Closing the
  // screen does not clear it.
  currentRSD = rsd;
  DebugOutput::Log(LanguageText("ClientLang_42") + std::to_string(rsd->m_uiID));
  auto screen = rootCanvas.Open(object());
  if (!screen) return;
  SetText(screen->nameText, LanguageText(rsd->m_strNote));
  // All three panels are set, so a screen that still shows an earlier result goes back to the
  // choice.
  SetShown(screen->paySelectPanel, true);
  SetShown(screen->okPanel, false);
  SetShown(screen->itemPanel, false);
}

void SelectPurchaseTypeMgr::OnAClick() {
  // A second quick tap would otherwise request a second bill for the same goods.
  if (IsDoublePress()) return;
  RechargeRequests::RechargeBillReq(currentRSD->m_uiID, Protocol::PayType_Ali);
  DataAnalysisHelper::RechargeAndroid_AliPay(std::to_string(currentRSD->m_uiID), currentRSD->m_uiPrice);
}

void SelectPurchaseTypeMgr::OnWClick() {
  if (IsDoublePress()) return;
  RechargeRequests::RechargeBillReq(currentRSD->m_uiID, Protocol::PayType_Wx);
  DataAnalysisHelper::RechargeAndroid_WeChatPay(std::to_string(currentRSD->m_uiID), currentRSD->m_uiPrice);
}

void SelectPurchaseTypeMgr::ShowPaid(uint32_t rechargeId, const RewardList& rewards) {
  // The canvas is tested first, since currentRSD is unset until ShowPanel has run. A purchase with
  // another ID leaves the screen as it is.
  if (!rootCanvas || currentRSD->m_uiID != rechargeId) return;
  if (rewards.empty()) return DestroyCanvas();  // stamina has a notification of its own
  // A single diamond entry gets the panel with just the amount. Diamonds together with an item
  // make two entries and go to the item list.
  const bool is_diamonds = rewards.size() == 1 && rewards[0].m_uId == kDiamondItem;
  is_diamonds ? ShowResult(rewards[0].m_uCount) : ShowItemResult(rewards);
}

// The item panel needs no hiding here, because ShowPanel hid it when the choice came up.
void SelectPurchaseTypeMgr::ShowResult(uint32_t addDiamond) {
  SetShown(rootCanvas->paySelectPanel, false);
  SetShown(rootCanvas->okPanel, true);
  SetText(rootCanvas->okDiamondText, std::to_string(addDiamond));
}

void SelectPurchaseTypeMgr::ShowItemResult(const RewardList& items) {
  SetShown(rootCanvas->paySelectPanel, false);
  SetShown(rootCanvas->itemPanel, true);
  ShowRewards(rootCanvas->itemList, items);
}

void SelectPurchaseTypeMgr::DestroyCanvas() { rootCanvas.Close(); }

MEMBERS(SelectPurchaseTypeCanvas, Component, m_goAliPayBtn, m_goWeChatPayBtn, paySelectPanel, okPanel, itemPanel,
        nameText, okDiamondText, itemList, OnAClick, OnWClick, Hide, HideAll)
MEMBERS(SelectPurchaseTypeMgr, Component, rootCanvas, currentRSD, ShowPanel, OnAClick, OnWClick, ShowResult,
        DestroyCanvas, ShowItemResult)
