// The summon shop, where heroes and costumes are drawn from pools. Its tabs group the pools by kind, and one pool at a
// time is presented. The server decides each draw; its answer is credited first, then shown on the draws' result
// screen.
#pragma once

#include "tables/summons.h"
#include "ui/owned_screen.h"

class ShopSummonCanvas;

class ShopSummonMgr : public SingletonSmart<ShopSummonMgr> {
 public:
  using Pool = RowRef<LotteryStaticData>;

  // None, or a tab that isn't offered now, opens the first one. A sub-tab below 0 counts from the end.
  void Show(eLotteryToggleType eTogType = eLotteryToggleType::None, int32_t iSubTogIndex = 0);
  void DestoryCanvas();
  void OnToggleClick(eLotteryToggleType eMTogType, int32_t sIndex);

  // These do nothing while the screen is closed.
  void SummonGetAwardRes(bool isFree);  // after the answer to a draw
  void UpdateStockShow();

  // Free draws of the two standing pools: the server's time from which the next single one is free.
  static uint64_t NextFreeTime(eLotteryType lType);
  static bool CheckHaveFreeSummon(eLotteryType lType);  // None: of either pool
  static bool CheckHaveSummon();                        // the lobby's red dot

  // Draws from the pool that is shown, for so many of its cost items. Where they are lacking, the tip sells more: with
  // bSetNeed just as many as are missing. Returns whether the request has gone out.
  bool OnSummonClick(uint32_t uCostCount, bool bSetNeed, bool isFree);
  bool OnReplayClick();      // the same draw again
  void AddNormalCurrency();  // sells more of what the pool costs

  void ShowRulePanel(uint32_t id);  // by the id of the rules
  void Awake() override;

  OwnedScreen<ShopSummonCanvas> rootCanvas{"ShopSummon", [this] { UpdateStockShow(); }};
  eLotteryToggleType curMainTogType = eLotteryToggleType::None;  // None while it is closed
  int32_t curSubTogIndex = 0;
  Pool curLotteryData;      // the results of its draws are shown also after the screen was closed
  uint32_t curCostNum = 1;  // what the last draw cost

 private:
  void ChoosePool(eLotteryToggleType type = eLotteryToggleType::None, int32_t pool = 0);  // None is the first tab
  bool SendDraw(uint32_t cost) const;
  void OfferCurrency(uint32_t missing);
};
