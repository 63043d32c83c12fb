// The shop: a screen with tabs, and the road of a purchase from the goods' row to the request. It lives with the lobby.
// What the player has bought is credited by the answers (dispatch/answers/shop/), which then redraw the open tab.
#pragma once

#include "features/shop/recharge/recharge_pages.h"
#include "net/protocol/forward.h"
#include "tables/shop.h"
#include "ui/owned_screen.h"

class ShopCanvas;
struct ShopOffer;

class ShopMgr : public SingletonSmart<ShopMgr> {
 public:
  void Show(bool isShow);  // it opens with the server's answer
  void EnterShopRes();

  // Where the shop opens, from the next Show(true) until the player leaves it. A sub-tab below 0 counts from the end.
  void SetShopShow(eShopToggleType shopType, int32_t subTogIndex = 0, int32_t shopPage = 0, uint32_t goodsId = 0);
  void SetShopShow(eShopToggleType toggleType, eShopType shopType, int32_t shopPage = 0, uint32_t goodsId = 0);
  // These open the shop there.
  void ShowTab(eShopToggleType tab, int32_t subTab = 0);
  void ShowRechargePanel(RechargePage page);
  void ShowExchangeShop(eShopType shopType);

  // For answers and for whoever stands in the open shop. All of them do nothing while it is closed.
  void UpdateShopShow(eShopToggleType shopType, int32_t subTogIndex, bool switchToggleShow);
  void UpdateCurrentPanel();
  void HideBuyPanel();          // every purchase panel
  void ShowResMask(bool show);  // keeps the player from the shop's controls until an answer has come

  // A purchase.
  void ShowBuyPanel(const ShopOffer& offer);
  void OnBuyClick();  // of what the last panel offered
  void ShowSkinModelPanel(uint32_t SkinID);
  void BuyScrollTickets();

  // Red dots.
  static bool CheckHaveShopEvent();  // any of those below
  static bool CheckHaveMonthCardCanGet();
  static bool CheckHaveRechargeWelfare();
  static bool CheckHaveActivityRechargeWelfare();
  static bool CheckHaveDailyGiftAward();

  static bool CheckSingleExchangeShopIsOpen(const ShopExchangeStaticData& shop);

  void Awake() override;

  OwnedScreen<ShopCanvas> rootCanvas{"Shop"};
  eShopToggleType curShopType{};
  int32_t curSubTogIndex = 0;

  // What the purchase in flight is, from the request to its answer.
  bool isDrawScroll = false, isBuyMonthCard = false, isBuyGift = false;

  eShopToggleType preShopType{};
  int32_t preSubTogIndex = 0, prePageNum = 0;
  uint32_t preGoodsId = 0;
};
