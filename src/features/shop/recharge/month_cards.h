// The cards of the shop's month-card tab. A card is bought once with tickets, and pays an award each day while it runs.
#pragma once

#include "engine/component.h"
#include "net/protocol/challenge.h"
#include "tables/table.h"
#include "ui/items/reward_row.h"

namespace Protocol {
enum StatisticsType : int32_t;
}

class Button;
class Image;
class Text;
struct RechargeStaticData;

class UI_MonthCardBase : public Component {
 public:
  using MonthCardType = Protocol::MonthCardType;
  using StatisticsType = Protocol::StatisticsType;

  // `redTip` is the dot on the card's tab. From then on the card follows its purchase and its awards by itself.
  void InitCardInfo(MonthCardType cardType, Object* redTip);
  int64_t RestSecond() const;  // negative once the card has run out
  virtual void SwitchState(bool hasCard);
  virtual void UpdateGetAwardState();  // of a running card

  void Buy_Onclick();
  void Award_Onclick();
  void Buy();

  // The statistic that holds the server time at which the card ends.
  static StatisticsType EndTimeOf(MonthCardType type);
  // Whether the card runs and today's award waits.
  static bool IsNotGetAwardToday(MonthCardType type);

  Live<Object> btn_Buy;
  Live<Button> btn_Get;
  Live<Object> restDayGroup;
  Live<Text> restDay, priceText;
  Live<Image> priceIcon;
  MonthCardType m_CardType{};
  int64_t m_RestDay = 0;
  bool IsGetAward = false;  // today's award was taken
  bool IsBuyed = false;     // the card runs
  Live<Object> m_RedTip;

 private:
  void Redraw();
  RowRef<RechargeStaticData> Goods() const;  // nothing for a card that isn't sold
};

class Ui_StockRechargeShow : public UI_MonthCardBase {
 public:
  void SwitchState(bool hasCard) override;

  Live<Object> titleObj1, titleObj2;  // without the card, and with it
};

class UI_ShopHalfMonthCard : public UI_MonthCardBase {
 public:
  void OnRuleBtnClick();
};

class UI_ShopCultivateCard : public UI_MonthCardBase {
 public:
  void Awake() override;

  RewardCells items;
};
