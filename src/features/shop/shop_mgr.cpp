/*
 * Opens the shop at a remembered place and moves between its tabs. The pre fields say where the
 * next opening lands, the cur fields what was drawn last. Show(true) just sends a request;
 * EnterShopRes then opens the screen, fills the tabs and draws the remembered page, so the place
 * must be set before the answer arrives.
 */
#include "features/shop/shop_mgr.h"

#include "account/account_data.h"
#include "dispatch/requests/shop_requests.h"
#include "features/shop/shop_canvas.h"
#include "features/shop/shop_offer.h"
#include "features/shop/shop_popup_canvas.h"
#include "features/shop/tabs/exchange_page.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "net/protocol/shop.h"
#include "ui/fill.h"
#include "ui/message_box_mgr.h"

// The header merely declares ShopOffer, and a unique_ptr needs the full type to destroy it, so
// constructor and destructor stand here, where shop_offer.h is included.
ShopMgr::ShopMgr() = default;
ShopMgr::~ShopMgr() = default;
void ShopMgr::Awake() { SetInstance(this, false); }

// Opening.

void ShopMgr::Show(bool isShow) {
  if (isShow) return ShopRequests::EnterShopReq();
  // The defaults also reset the sub-tab, the page and the goods.
  SetShopShow(eShopToggleType::None);
  rootCanvas.Close();
}

void ShopMgr::EnterShopRes() {
  if (!rootCanvas.Open(object())) return;
  HideBuyPanel();
  rootCanvas->InitToggles();
  const auto& tabs = ShopStaticDataSingleton::Instance()->m_toggleList;
  // Without a remembered tab the first one of the table opens; with an empty table None is passed
  // on.
  UpdateShopShow(preShopType != eShopToggleType::None || tabs.empty() ? preShopType : tabs[0]->m_eToggleType,
                 preSubTogIndex);
  // The rows must have been filled by now, since ClickGoods searches them. An id of 0 asks for no
  // goods.
  if (preGoodsId != 0) rootCanvas->ClickGoods(preGoodsId);
}

void ShopMgr::SetShopShow(eShopToggleType shopType, int32_t subTogIndex, int32_t shopPage, uint32_t goodsId) {
  preShopType = shopType;
  preSubTogIndex = subTogIndex;
  prePageNum = shopPage;
  preGoodsId = goodsId;
}

void ShopMgr::SetShopShow(eShopToggleType toggleType, eShopType shopType, int32_t shopPage, uint32_t goodsId) {
  int32_t sub_tab = preSubTogIndex;
  if (toggleType == eShopToggleType::Exchange) {
    // Sub-tabs count open shops alone. With sheets 1, 2 and 3, of which 2 is closed, sheet 3 gets
    // sub-tab 1. A sheet that is closed or absent ends up with the number of open shops.
    sub_tab = 0;
    for (auto& shop : ShopExchangeStaticDataSingleton::Instance()->GetStaticDataList()) {
      if (!CheckSingleExchangeShopIsOpen(*shop)) continue;
      if (shop->m_iSheetId == int32_t(shopType)) break;
      ++sub_tab;
    }
  }
  SetShopShow(toggleType, sub_tab, shopPage, goodsId);
}

void ShopMgr::ShowTab(eShopToggleType tab, int32_t subTab) {
  SetShopShow(tab, subTab);
  Show(true);
}

void ShopMgr::ShowRechargePanel(RechargePage page) { ShowTab(eShopToggleType::Recharge, int32_t(page)); }

void ShopMgr::ShowExchangeShop(eShopType shopType) {
  SetShopShow(eShopToggleType::Exchange, shopType);
  Show(true);
}

void ShopMgr::TurnTo(eShopToggleType tab, int32_t subTab) {
  if (!rootCanvas.Raise()) return ShowTab(tab, subTab);
  UpdateShopShow(tab, subTab);
  // A purchase panel left open would still offer goods of the page before.
  HideBuyPanel();
}

void ShopMgr::OfferDiamonds(std::function<void()> leave) {
  constexpr int box = 635;
  MessageBoxMgr::Instance()->Show(box, [leave = std::move(leave)] {
    if (leave) leave();
    Instance()->TurnTo(eShopToggleType::Recharge, int32_t(RechargePage::Diamond));
  });
}

bool ShopMgr::CheckSingleExchangeShopIsOpen(const ShopExchangeStaticData& shop) {
  if (Player().RoleInfo->level < shop.m_uOpenLv) return false;
  const TimeMgr& clock = *TimeMgr::Instance();
  return !shop.m_bIsLimitTime ||
         clock.CheckInTime(clock.ConvertLimitTime(shop.m_strStartTime), clock.ConvertLimitTime(shop.m_strEndTime));
}

void ShopMgr::UpdateShopShow(eShopToggleType shopType, int32_t subTogIndex) {
  if (!rootCanvas) return;
  // Both are stored before ShowPage, because the tabs' click handlers compare with them to tell
  // whether anything changes.
  curShopType = shopType;
  curSubTogIndex = subTogIndex;
  rootCanvas->gameCommonUnit->UpdateData();
  rootCanvas->ShowPage(shopType, subTogIndex);
  rootCanvas->UpdateRedTips();
}

void ShopMgr::UpdateCurrentPanel() { UpdateShopShow(curShopType, curSubTogIndex); }

MEMBERS(ShopMgr, Component, rootCanvas, popupCanvas, propCanvas, curShopType, curSubTogIndex, isDrawScroll, preShopType,
        preSubTogIndex, prePageNum, preGoodsId, Show, EnterShopRes, ShowTab, ShowRechargePanel, ShowExchangeShop,
        (SetShopShow, void(eShopToggleType, int32_t, int32_t, uint32_t)), UpdateShopShow, UpdateCurrentPanel,
        HideBuyPanel, OnBuyClick, ShowSkinModelPanel, ShowPropCanvas, ShowItemTip, BuyGoodsRes, ShowBuyPanel,
        CheckHaveShopEvent, CheckHaveMonthCardCanGet, CheckHaveRechargeWelfare, CheckHaveActivityRechargeWelfare,
        CheckHaveDailyGiftAward, CheckSingleExchangeShopIsOpen)
