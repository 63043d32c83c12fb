// A pool of heroes: what it promises, what a draw costs, and the buttons that draw. Templates write one for each kind
// of pool, with the parts that it needs.
#pragma once

#include "engine/graphic.h"
#include "tables/summons.h"
#include "ui/items/reward_row.h"

class UI_StockSummonShow : public Component {
 public:
  void UpdateData(RowRef<LotteryStaticData> pool);
  void OnSummonClick(bool isSingleDraw);
  void OnRuleClick();
  void OnHeroInfoClick();
  void Update() override;

  RowRef<LotteryStaticData> data;
  bool m_bCanFree = false;  // the next single draw is free

  Live<Image> iconImage;
  Live<Text> titleText, descText, timeText;
  Live<Object> heroObj;  // the hero who comes more often, or for certain
  Live<Text> heroNameText, cvNameText;
  List<Live<Image>> costIconImage;
  Live<Text> costText;
  Live<Object> freeTipObj, costTipObj, leftTimeTipObj;
  Live<Text> leftTimeText;        // until the next free draw
  Live<Text> leftCountText;       // draws until the pool's special hero
  Live<Text> dailyLeftCountText;  // draws left of the day or in all
  RewardCells itemList;           // what a draw gives today besides the hero

 private:
  void ShowLimits();
  void ShowHero();
  uint32_t HeroOfPool() const;
  void ShowGuest(const LotteryExStaticData& pool);
};
