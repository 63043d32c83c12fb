// The shop's tab of exchange shops. The goods of two of them are chosen by the server, and can be exchanged for others
// a few times a day at rising prices.
#pragma once

#include "account/account_data.h"
#include "features/shared/price.h"
#include "features/shop/shop_canvas.h"
#include "tables/reset_costs.h"

class Image;
class Text;

// The next exchange of a shop's goods.
struct GoodsRefresh {
  using Goods = List<Ref<Protocol::GoodsInfo>>;

  // Null for a shop whose goods never change.
  static const GoodsRefresh* Of(eShopType sheet);

  uint32_t Done() const { return Player().*times; }
  uint32_t Most() const;
  std::optional<Price> Cost() const;  // nothing once all are used up

  eShopType sheet;
  Protocol::ShopType type;
  const char* name;  // a language id
  uint32_t cost_item;
  CostType limit;
  uint32_t ResetCostStaicData::*cost;
  Goods AccountData::*goods;
  uint32_t AccountData::*times;
};

// What the next exchange of goods costs, with the honour points that the player has. Nothing opens it yet.
class ShopPropCanvas : public Component {
 public:
  void UpdateCanvas(bool isHonor);
  void OnItemCurrencyClick();
  void Hide();

  Live<Object> honourCountObj;
  Live<Text> honourCountText, propFreshCostText;
};

class ShopExchangeCanvas : public ShopPage {
 public:
  void UpdateCanvas(int32_t subTab) override;
  void OnPropRefreshClick();

  List<Live<ShopToggleShow>> exchangeToggleShowList;  // one for each open shop
  Live<ShopStockList> stock;
  Live<Text> timeLimitText;
  Live<Object> refreshInfo;
  Live<Image> freshCostImage;
  Live<Text> freshCostText;
  RowRef<ShopExchangeStaticData> curShop;

 private:
  void ShowToggles(const List<RowRef<ShopExchangeStaticData>>& shops);
  void ShowCurrencies();
  void ShowTerms();
  List<ShopOffer> Offers() const;
};
