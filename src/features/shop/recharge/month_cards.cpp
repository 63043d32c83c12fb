/*
 * Shows a month card as for sale or as running, sells it for tickets and claims its daily award.
 * InitCardInfo has to come first: it sets the card's type, on which the rest depends, and listens
 * to the player's statistics, so that a purchase or a claim redraws the card. Redraw picks the
 * state by comparing the card's end time with the server's time. Buying asks in a message box
 * first, then either sends the request or offers tickets if there are too few. The derived cards
 * add titles, rules or a list of rewards.
 */
#include "features/shop/recharge/month_cards.h"

#include "account/account_data.h"
#include "account/changes.h"
#include "dispatch/requests/recharge_requests.h"
#include "engine/button.h"
#include "features/activities/activity_rules.h"
#include "features/rules/common_rule_panel.h"
#include "features/shared/price.h"
#include "features/shop/recharge/tickets.h"
#include "features/shop/shop_mgr.h"
#include "foundation/time_mgr.h"
#include "net/protocol/statistics.h"
#include "tables/recharge.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"
#include "ui/message_box_mgr.h"

namespace {

// IDs of rows in the month-card table, not values of MonthCardType.
constexpr uint32_t kHalfMonthCard = 3003, kGrowCard = 3004;
constexpr int64_t kDay = 86400;

int BoxOf(Protocol::MonthCardType card) {
  switch (card) {
    case Protocol::MonthCard_Month:
      return 728;
    case Protocol::MonthCard_HalfMonth:
      return 729;
    case Protocol::MonthCard_Grow:
      return 730;
    default:
      return 0;
  }
}

int64_t SecondsLeft(Protocol::MonthCardType card) {
  // The end time is read as unsigned 32 bits and the difference taken in signed 64 bits, so a past
  // end gives a negative number instead of wrapping round: an end of 1000 at time 1600 gives -600.
  return int64_t(uint32_t(Player().GetDBStaticValue(UI_MonthCardBase::EndTimeOf(card)))) -
         int64_t(TimeMgr::Instance()->GetCurrentServerTime());
}

// Flags count from 0 and cards from 1, so the card of value 2 has flag 1.
bool IsClaimedToday(Protocol::MonthCardType card) { return HasStatisticFlag(Protocol::DailyMonthCardTake, card - 1); }

}  // namespace

Protocol::StatisticsType UI_MonthCardBase::EndTimeOf(MonthCardType type) {
  switch (type) {
    case Protocol::MonthCard_HalfMonth:
      return Protocol::HalfMonthCardEndTime;
    case Protocol::MonthCard_Grow:
      return Protocol::GrowCardEndTime;
    default:
      return Protocol::MonthCardEndTime;
  }
}

bool UI_MonthCardBase::IsNotGetAwardToday(MonthCardType type) {
  // A card with exactly 0 seconds left still counts as running, as it does in Redraw.
  return SecondsLeft(type) >= 0 && !IsClaimedToday(type);
}
int64_t UI_MonthCardBase::RestSecond() const { return SecondsLeft(m_CardType); }

RowRef<RechargeStaticData> UI_MonthCardBase::Goods() const {
  // Two steps lead to the price: the shop's entry for this type of card names a recharge ID, and
  // the recharge table has the row for it.
  auto card = SortShopCardStaticDataSingleton::Instance()->GetSpeData(m_CardType);
  return card ? RechargeStaticDataSingleton::Instance()->GetStaticData(card->m_uiItem) : nullptr;
}

void UI_MonthCardBase::InitCardInfo(MonthCardType cardType, Object* redTip) {
  m_CardType = cardType;
  m_RedTip = redTip;
  // Drops the listener of an earlier call, or a second InitCardInfo would make the card redraw
  // twice for one change.
  AccountChanged().statistic.RemoveOf(this);
  AccountChanged().statistic.Add(this, [this](uint32_t type) {
    // DailyMonthCardTake holds the flags of several cards, so claiming one card's award redraws
    // the others too.
    if (type == uint32_t(EndTimeOf(m_CardType)) || type == Protocol::DailyMonthCardTake) Redraw();
  });
  Redraw();
}

void UI_MonthCardBase::Redraw() {
  if (auto goods = Goods()) Price::InTickets(goods->m_uiPrice).Show(priceText, priceIcon);
  const bool runs = RestSecond() >= 0;
  SwitchState(runs);
  if (runs) return UpdateGetAwardState();
  IsGetAward = false;
  SetShown(m_RedTip, false);
}

void UI_MonthCardBase::SwitchState(bool hasCard) {
  SetShown(btn_Buy, !hasCard);
  SetShown(btn_Get, hasCard);
  SetShown(restDayGroup, hasCard);
  IsBuyed = hasCard;
}

void UI_MonthCardBase::UpdateGetAwardState() {
  IsBuyed = true;
  IsGetAward = IsClaimedToday(m_CardType);
  SetUsable(btn_Get, !IsGetAward);
  SetShown(m_RedTip, !IsGetAward);
  // Rounds up to whole days: 1 second and 86400 seconds both show 1, 86401 show 2 and 0 shows 0.
  // The max keeps the number from going negative if the card runs out just before this.
  m_RestDay = (std::max<int64_t>(RestSecond(), 0) + kDay - 1) / kDay;
  SetText(restDay, std::to_string(m_RestDay));
}

void UI_MonthCardBase::Buy_Onclick() {
  // A type without a box gets 0, and the click does nothing.
  if (const int box = BoxOf(m_CardType))
    MessageBoxMgr::Instance()->Show(box, [card = Live<UI_MonthCardBase>(this)] {
      // The card may be gone by the time the box is answered.
      if (card) card->Buy();
    });
}

void UI_MonthCardBase::Buy() {
  auto goods = Goods();
  if (!goods) return;
  // Checked before sending: without enough tickets no purchase is requested.
  if (!Price::InTickets(goods->m_uiPrice).CanPay()) return OfferTickets();
  RechargeRequests::BuyRechargeGoodsReq(goods->m_uiID);
}

void UI_MonthCardBase::Award_Onclick() {
  if (!IsGetAward) RechargeRequests::MonthCardAwardReq(m_CardType);
}

void Ui_StockRechargeShow::SwitchState(bool hasCard) {
  UI_MonthCardBase::SwitchState(hasCard);
  SetShown(titleObj1, !hasCard);
  SetShown(titleObj2, hasCard);
}

void UI_ShopHalfMonthCard::OnRuleBtnClick() {
  auto card = MonthCardStaticDataSingleton::Instance()->GetMonthCardDataByID(kHalfMonthCard);
  UI_CommonRulePanel::Instance()->Show(card->m_eRuleNoteModule);
}

void UI_ShopCultivateCard::Awake() {
  // The rewards come from the table and don't depend on the player, so filling them once is
  // enough.
  ShowRewards(items, RewardsOf(MonthCardStaticDataSingleton::Instance()->GetMonthCardDataByID(kGrowCard)->m_listItems));
}

MEMBERS(UI_MonthCardBase, Component, btn_Buy, btn_Get, restDayGroup, restDay, priceText, priceIcon, m_CardType,
        m_RestDay, IsGetAward, IsBuyed, m_RedTip, RestSecond, SwitchState, UpdateGetAwardState, Buy_Onclick,
        Award_Onclick, Buy, InitCardInfo, IsNotGetAwardToday)
MEMBERS(Ui_StockRechargeShow, UI_MonthCardBase, titleObj1, titleObj2)
MEMBERS(UI_ShopHalfMonthCard, UI_MonthCardBase, OnRuleBtnClick)
MEMBERS(UI_ShopCultivateCard, UI_MonthCardBase, items)
