// The shop: a screen with tabs, and the steps of a purchase from the goods' row to the request. It lives with the
// lobby. What the player has bought is credited by the answers (dispatch/answers/shop/), which then redraw the open
// tab.
#pragma once

#include "features/shop/recharge/recharge_pages.h"
#include "tables/shop.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct BuyGoodsRes;
}

class ShopCanvas;
class ShopPopupCanvas;
class ShopPropCanvas;
struct ShopOffer;

class ShopMgr : public SingletonSmart<ShopMgr> {
 public:
  ShopMgr();
  ~ShopMgr() override;

  void Show(bool isShow);  // it opens with the server's answer
  void EnterShopRes();

  // Where the shop opens, from the next Show(true) until the player leaves it. A sub-tab that isn't there is the first.
  void SetShopShow(eShopToggleType shopType, int32_t subTogIndex = 0, int32_t shopPage = 0, uint32_t goodsId = 0);
  void SetShopShow(eShopToggleType toggleType, eShopType shopType, int32_t shopPage = 0, uint32_t goodsId = 0);
  // These open the shop there.
  void ShowTab(eShopToggleType tab, int32_t subTab = 0);
  void ShowRechargePanel(RechargePage page);
  void ShowExchangeShop(eShopType shopType);
  void TurnTo(eShopToggleType tab, int32_t subTab);  // in the open shop, or in a new one
  // Says that the diamonds don't suffice, and leads to those for sale. `leave` runs before that.
  void OfferDiamonds(std::function<void()> leave = nullptr);

  // For answers and for whoever stands in the open shop. They do nothing while it is closed.
  void UpdateShopShow(eShopToggleType shopType, int32_t subTogIndex);
  void UpdateCurrentPanel();

  // The answer to a purchase, once it has been credited. `goods` is null when nobody had asked for them.
  void BuyGoodsRes(RowRef<ShopStaticData> goods, const Protocol::BuyGoodsRes& answer);
  void BuyGoodsRefused();

  // The purchase panels work without the shop's screen.
  void ShowBuyPanel(const ShopOffer& offer);  // asks before it buys
  void OnBuyClick();                          // buys what that panel offers
  bool Buy(const ShopOffer& offer, uint32_t count);
  void HideBuyPanel();  // all of them
  void ShowSkinModelPanel(uint32_t SkinID, bool isForSale = false);
  void ShowPropCanvas(bool show, bool isHonor);
  void ShowItemTip(std::string_view strKey, float posX);
  ShopPopupCanvas& Popups();  // opens their screen

  // Red dots.
  static bool CheckHaveShopEvent();  // any of those below
  static bool CheckHaveMonthCardCanGet();
  static bool CheckHaveRechargeWelfare();
  static bool CheckHaveActivityRechargeWelfare();
  static bool CheckHaveDailyGiftAward();

  static bool CheckSingleExchangeShopIsOpen(const ShopExchangeStaticData& shop);

  void Awake() override;

  OwnedScreen<ShopCanvas> rootCanvas{"Shop", [this] { UpdateCurrentPanel(); }};
  OwnedScreen<ShopPopupCanvas> popupCanvas{"ShopPopup"};
  OwnedScreen<ShopPropCanvas> propCanvas{"ShopProp"};
  eShopToggleType curShopType{};
  int32_t curSubTogIndex = 0;

  bool isDrawScroll = false;  // cards are being drawn: from the request to its answer

  eShopToggleType preShopType{};
  int32_t preSubTogIndex = 0, prePageNum = 0;
  uint32_t preGoodsId = 0;

 private:
  void DrawCards(const ShopOffer& offer);
  void ShowBought(const ShopStaticData& goods, uint32_t buyCount) const;

  std::unique_ptr<ShopOffer> m_offer;  // that was chosen last
};
