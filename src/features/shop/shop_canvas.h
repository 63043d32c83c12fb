// The shop's screen: the tabs of the table, and the page of the open one.
#pragma once

#include "engine/component.h"
#include "tables/shop.h"

class GameCommonCurrencyItem;
class GameCommonUnit;
class ScrollView;
class ShopToggleShow;
class Toggle;
class UI_StockShow;
struct ShopOffer;

class ShopPage : public Component {
 public:
  // The shop calls it when the page has been shown, and again whenever an answer has changed something.
  virtual void UpdateCanvas(int32_t subTab) = 0;
  void OnToggleClick(int32_t subTab);

  List<Live<Toggle>> toggleList;  // the sub-tabs
};

// A list of goods. Its first row is the original of the others.
class ShopStockList : public Component {
 public:
  void Show(const List<ShopOffer>& offers);
  void ShowInOrder(List<ShopOffer> offers);  // by their positions in the table
  void OnRectValueChange();

  List<Live<UI_StockShow>> stockShowList;
  Live<ScrollView> rect;
  Live<Object> emptyTip, arrowTipObj;  // the arrow tells of goods further down
};

class ShopCanvas : public Component {
 public:
  void InitToggles();
  void ShowPage(eShopToggleType tab, int32_t subTab);
  void UpdateRedTips();
  void ClickGoods(uint32_t goodsId);  // if the open page lists them
  void OnExitClick();
  void RestExit();  // hides the exit for a moment

  Live<Object> btnBack;
  Live<GameCommonUnit> gameCommonUnit;
  List<Live<GameCommonCurrencyItem>> currencyItemList;  // the items that an exchange shop takes
  List<Live<ShopToggleShow>> mainToggleList;
  List<Live<ShopPage>> pages;  // one for each value of eShopToggleType, from Scroll on
};
