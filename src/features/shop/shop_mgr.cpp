#include "features/shop/shop_mgr.h"

#include "account/account_data.h"
#include "dispatch/requests/shop_requests.h"
#include "engine/log.h"
#include "features/shop/shop_canvas.h"
#include "foundation/time_mgr.h"
#include "tables/gift_bags.h"

void ShopMgr::Awake() { SetInstance(this, false); }

// Opening.

void ShopMgr::Show(bool isShow) {
  if (isShow) return ShopRequests::EnterShopReq();
  SetShopShow(eShopToggleType::None);
  rootCanvas.Close();
}

void ShopMgr::EnterShopRes() { rootCanvas.Open(object()); }

void ShopMgr::SetShopShow(eShopToggleType shopType, int32_t subTogIndex, int32_t shopPage, uint32_t goodsId) {
  preShopType = shopType;
  preSubTogIndex = subTogIndex;
  prePageNum = shopPage;
  preGoodsId = goodsId;
}

void ShopMgr::SetShopShow(eShopToggleType toggleType, eShopType shopType, int32_t shopPage, uint32_t goodsId) {
  int32_t sub_tab = preSubTogIndex;
  if (toggleType == eShopToggleType::Exchange) {
    sub_tab = 0;
    for (auto& shop : ShopExchangeStaticDataSingleton::Instance()->GetStaticDataList()) {
      if (shop->m_iSheetId == int32_t(shopType)) break;
      sub_tab += CheckSingleExchangeShopIsOpen(*shop);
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

bool ShopMgr::CheckSingleExchangeShopIsOpen(const ShopExchangeStaticData& shop) {
  if (Player().RoleInfo->level < shop.m_uOpenLv) return false;
  const TimeMgr& clock = *TimeMgr::Instance();
  return !shop.m_bIsLimitTime ||
         clock.CheckInTime(clock.ConvertLimitTime(shop.m_strStartTime), clock.ConvertLimitTime(shop.m_strEndTime));
}

void ShopMgr::UpdateShopShow(eShopToggleType, int32_t, bool) { PENDING("the shop's tabs"); }
void ShopMgr::UpdateCurrentPanel() { PENDING("the shop's tabs"); }
void ShopMgr::HideBuyPanel() { PENDING("the shop's purchase panels"); }
void ShopMgr::ShowResMask(bool) { PENDING("the shop's mask"); }
void ShopMgr::ShowBuyPanel(const ShopOffer&) { PENDING("the shop's purchase panels"); }
void ShopMgr::OnBuyClick() { PENDING("the shop's purchase panels"); }
void ShopMgr::ShowSkinModelPanel(uint32_t) { PENDING("the shop's purchase panels"); }
void ShopMgr::BuyScrollTickets() { PENDING("the shop's purchase panels"); }

MEMBERS(ShopMgr, Component, rootCanvas, curShopType, curSubTogIndex, isDrawScroll, isBuyMonthCard, isBuyGift,
        preShopType, preSubTogIndex, prePageNum, preGoodsId, Show, ShowTab, ShowRechargePanel, ShowExchangeShop,
        EnterShopRes, (SetShopShow, void(eShopToggleType, int32_t, int32_t, uint32_t)), UpdateShopShow,
        UpdateCurrentPanel, HideBuyPanel, ShowResMask, OnBuyClick, ShowSkinModelPanel, BuyScrollTickets)
