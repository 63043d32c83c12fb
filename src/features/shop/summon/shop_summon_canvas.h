// The screen of the summon shop.
#pragma once

#include "engine/component.h"
#include "tables/summons.h"

class GameCommonCurrencyItem;
class GameCommonUnit;
class ShopSummonRulePanel;
class ShopToggleShow;
class UI_StockSkinShow;
class UI_StockSummonShow;

class ShopSummonCanvas : public Component {
 public:
  using Pool = RowRef<LotteryStaticData>;

  static bool IsOffered(eLotteryToggleType tab);                 // to this player, now
  eLotteryToggleType InitMainToggle(eLotteryToggleType wanted);  // returns the tab to open
  void InitSubToggle(const List<Pool>& pools, size_t chosen);
  void ShowPool(Pool pool);
  void OnCloseClick();
  void Awake() override;
  void Update() override;

  Live<GameCommonUnit> gameCommonUnit;
  Live<GameCommonCurrencyItem> currencyItem1;  // what the pool costs
  List<Live<ShopToggleShow>> mainToggleShowList, subToggleShowList;
  // The pools by their kind.
  Live<UI_StockSummonShow> normalSummonStockShow, baseSummonStockShow, activitySummonStockShow,
      specialActivitySummonStockShow, exSummonStockShow, newPlayerSummonShow;
  Live<UI_StockSkinShow> SkinStockShow;
  Live<ShopSummonRulePanel> rulePanel;

 private:
  List<eLotteryToggleType> m_tabs;  // that are offered
  List<Pool> m_pools;               // of the open tab
};
