/*
 * Works out the terms of the next purchase from the number already made, a limit and a price
 * table, and sends the request for it. Of and Buy use the PowerType as an index into kPages, where
 * each page pairs its terms with its request. An offer is a snapshot: it isn't updated when a
 * purchase goes through, so callers take a new one before they act on it.
 */
#include "lobby/currency/power_offer.h"

#include "account/account_data.h"
#include "dispatch/message_send.h"
#include "dispatch/requests/resource_requests.h"
#include "features/pve/multiple_team/multiple_team_ctrl.h"
#include "features/pve/multiple_team/multiple_team_model.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "lobby/currency/currency_states.h"
#include "lobby/currency/running_events.h"
#include "net/protocol/deck.h"
#include "net/protocol/statistics.h"
#include "tables/game_config.h"
#include "tables/items.h"
#include "tables/mid_autumn.h"
#include "tables/reset_costs.h"

namespace {

constexpr uint32_t kTalentItem = 76;

// The stored statistic counts purchases already made: after 2 of them the next is number 3.
uint32_t NextNumber(Protocol::StatisticsType purchases) {
  return uint32_t(AccountData::Instance()->GetDBStaticValue(purchases)) + 1;
}

// The limits are those of VIP level 0 for everybody.
PowerOffer ByResetCosts(uint32_t item, Protocol::StatisticsType purchases, CostType cost,
                        uint32_t ResetCostStaicData::*price, std::string_view amount) {
  PowerOffer offer{.item = item,
                   .number = NextNumber(purchases),
                   .limit = ResetCostSetStaticDataSingleton::Instance()->GetMaxResetCount(cost, 0),
                   .amount = uint32_t(ConfigValue(amount))};
  // The member pointer picks the price column of this resource. Without a row for the number the
  // price stays empty, which IsSoldOut takes as the end of the sale.
  if (auto row = ResetCostStaticDataSingleton::Instance()->GetStaticData(offer.number)) offer.price = (*row).*price;
  return offer;
}

template <class Prices>
PowerOffer ByEventPrices(uint32_t item, uint32_t bought, uint32_t limit, const Prices& prices) {
  PowerOffer offer{item, bought + 1, limit};
  // Looked up by the purchases already made, not by the offer's number: after 2 purchases it asks
  // for 2, while the number is 3.
  if (auto row = prices.GetLimit(int32_t(bought))) {
    offer.price = row->diamon;
    offer.amount = row->num;
  }
  return offer;
}

PowerOffer StaminaOffer() {
  return ByResetCosts(kStaminaItem, Protocol::Daily_BuyStamina_Count, CostType::Stamina,
                      &ResetCostStaicData::m_uStamina, "EachStamina");
}

PowerOffer GoldOffer() {
  return ByResetCosts(kGoldItem, Protocol::Daily_BuyGold_Count, CostType::Gold, &ResetCostStaicData::m_uGold,
                      "EachGold");
}

PowerOffer TalentOffer() {
  return ByResetCosts(kTalentItem, Protocol::DailyBuyTalentTimes, CostType::TalentP, &ResetCostStaicData::m_uTalentP,
                      "EachTalentP");
}

PowerOffer EventCoinOffer() {
  const auto& event = *MidAutumnActivityStaticDataSingleton::Instance();
  return ByEventPrices(event.costID, AccountData::Instance()->activityBuyCount, event.maxBuy, event);
}

PowerOffer ChallengeOffer() {
  // The state's numeric value serves as the item's id here.
  PowerOffer offer{uint32_t(CommmonCurrencyState::ChallengeTicket), NextNumber(Protocol::Daily_BuyChallengeItemTimes),
                   RunningChallenge().m_uMaxChallengeItemBuyNum};
  if (auto row = ChallengeBattleStaticDataSingleton::Instance()->GetItemData(offer.number)) {
    offer.price = row->m_uCostDiamond;
    offer.amount = row->m_uBuyNum;
  }
  return offer;
}

PowerOffer TeamEventOffer() {
  // Without a running event this is the row of zeros: the limit is 0, so purchase number 1 is
  // already beyond it and the page shows as sold out.
  const MultipleTeamInfo& event = RunningTeamEvent();
  auto own = TeamEvent().GetMultipleTeamPVEInfo();
  return ByEventPrices(event.StaminaID, own ? uint32_t(own->buy_stamina_count) : 0, uint32_t(event.MaxBuy),
                       *Event02Level_StaticDataSingleton::Instance());
}

// Plain function pointers, so the lambdas in the list can't capture anything; they reach their
// managers through statics.
struct Page {
  PowerOffer (*offer)();
  void (*buy)();
};
// In the order of PowerType.
const List<Page> kPages{
    {StaminaOffer, [] { ResourceRequests::BuyResourcesReq(Protocol::Stamina_Type); }},
    {GoldOffer, [] { ResourceRequests::BuyResourcesReq(Protocol::Gold_Type); }},
    {TalentOffer,
     [] {
       DebugOutput::Log("click rigth");
       ResourceRequests::BuyResourcesReq(Protocol::Talent_Type);
     }},
    {EventCoinOffer, [] { ResourceRequests::BuyActivityCoin(); }},
    {ChallengeOffer, [] { ResourceRequests::BuyResourcesReq(Protocol::Challenge_Type); }},
    {TeamEventOffer, [] { MultipleTeamCtrl::Instance()->BuyMultipleTeamStamina(); }},
};

}  // namespace

PowerOffer PowerOffer::Of(PowerType type) { return kPages[size_t(type)].offer(); }

void PowerOffer::Buy(PowerType type) {
  kPages[size_t(type)].buy();
  MessageSend::WaitForAnswer(Protocol::PID_BUY_RESOURCE_REQ);  // a second click would buy at the next price, unseen
}

// The limit itself can still be bought: with a limit of 3, number 3 is on sale and number 4 is
// not.
bool PowerOffer::IsSoldOut() const { return number > limit || !price; }
// Ask this only after IsSoldOut has said no, since value() throws on an empty price.
bool PowerOffer::IsAffordable() const { return AccountData::Instance()->RoleInfo->diamond >= price.value(); }
// With a limit of 5 and number 3 this gives 5 - 3 + 1 = 3 purchases. The numbers are unsigned, so
// it is meant for an offer that isn't sold out.
std::string PowerOffer::PurchasesLeft() const { return LanguageText("shoptips06", limit - number + 1, limit); }
std::string PowerOffer::MarkedPrice() const { return IsAffordable() ? std::to_string(*price) : InRed(*price); }

std::string InRed(uint32_t number) { return Format("<color=#FF0000FF>{0}</color>", number); }
