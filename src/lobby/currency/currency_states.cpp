/*
 * Holds one constant table that ties each currency state to its name, its item, its count and what
 * a tap opens, and looks rows up by state or by name. The rows store functions instead of values,
 * so the managers and event tables are asked only when a caller uses a row. Convert lets a state
 * be given as a name or a number.
 */
#include "lobby/currency/currency_states.h"

#include "account/account_data.h"
#include "features/pve/multiple_team/multiple_team_ctrl.h"
#include "features/shop/shop_mgr.h"
#include "lobby/currency/game_common_mgr.h"
#include "lobby/currency/power_panel.h"
#include "lobby/currency/recover_panels.h"
#include "lobby/currency/running_events.h"
#include "tables/game_config.h"
#include "tables/items.h"
#include "tables/mid_autumn.h"

namespace {

using enum CommmonCurrencyState;

// Wraps a constant as a function without parameters, since the item field takes a function
// pointer. Rows whose item depends on an event have a lambda there instead.
template <uint32_t kId>
uint32_t Item() {
  return kId;
}
// The amount is read from GameCommonMgr at each call, so a row gives the current count though the
// table is constant. The instance must exist by then.
template <int64_t GameCommonMgr::*kCount>
int64_t Kept() {
  return (*GameCommonMgr::Instance()).*kCount;
}

template <RechargePage kPage>
void OpenRecharge() {
  // Without a shop the call does nothing.
  if (auto shop = ShopMgr::Instance()) shop->ShowRechargePanel(kPage);
}

// The short rows are filled by position, so they depend on the order of the fields in
// CurrencyStateInfo. The lambdas capture nothing, which lets them become function pointers; those
// for count and cap name int64_t or cast to it, because the return type must match exactly. A
// state must have only one row, as the search stops at the first match.
const CurrencyStateInfo kStates[] = {
    {.state = Diamond,
     .name = "Diamond",
     .item = Item<kDiamondItem>,
     .count = Kept<&GameCommonMgr::diamondCount>,
     .shows_add = true,
     .add = OpenRecharge<RechargePage::Diamond>},
    {.state = Gold,
     .name = "Gold",
     .item = Item<kGoldItem>,
     .count = Kept<&GameCommonMgr::goldCount>,
     .shows_add = true,
     .add = [] { PowerPanel::Instance()->ShowGoldPanel(); }},
    {.state = Ticket,
     .name = "Ticket",
     .item = Item<515>,
     .count = Kept<&GameCommonMgr::ticketCount>,
     .shows_add = true,
     .add = OpenRecharge<RechargePage::ReplaceCoin>},
    {.state = Stamina,
     .name = "Stamina",
     .item = Item<kStaminaItem>,
     .count = Kept<&GameCommonMgr::staminaCount>,
     .cap = []() -> int64_t { return AccountData::Instance()->maxStamina; },
     .shows_add = true,
     .add = [] { PowerPanel::Instance()->ShowStaminaPanel(); },
     .tap = [] { StaminaRecoverPanel::Instance()->Show(true); }},
    {.state = TowerTicket,
     .name = "TowerTicket",
     .item = Item<72>,
     .count = Kept<&GameCommonMgr::towerTicketCount>,
     .cap = [] { return int64_t(ConfigValue("MaxKeyNum")); },
     .tap = [] { TowerRecoverPanel::Instance()->Show(true); }},
    {.state = MultipleTeamStamina,
     .name = "MultipleTeamStamina",
     .item = [] { return RunningTeamEvent().StaminaID; },
     .count = []() -> int64_t { return AccountData::Instance()->curMultipleTeamStamina; },
     .cap = []() -> int64_t { return RunningTeamEvent().MaxNum; },
     .shows_add = true,
     .add = [] { PowerPanel::Instance()->ShowMultipleTeamPanel(); },
     .tap = [] { MultipleTeamCtrl::Instance()->ShowStaminaPanel(true); }},
    {.state = ChallengeTicket,
     .name = "ChallengeTicket",
     .item = Item<529>,
     .count = Kept<&GameCommonMgr::challengeTicketCount>,
     .cap = []() -> int64_t { return RunningChallenge().m_uMaxChallengeItemNum; },
     .shows_add = true,
     .add = [] { PowerPanel::Instance()->ShowChallengeTicketPanel(); }},
    {.state = ActivityCoin,
     .name = "ActivityCoin",
     .item = [] { return MidAutumnActivityStaticDataSingleton::Instance()->costID; },
     .count = []() -> int64_t { return AccountData::Instance()->curActivityCoin; },
     .cap = []() -> int64_t { return MidAutumnActivityStaticDataSingleton::Instance()->maxNum; },
     .shows_add = true,
     .add = [] { PowerPanel::Instance()->ShowActivityPanel(); },
     .tap = [] { ActivityCoinRecoverPanel::Instance()->Show(true); }},
    // Its "+" does only what a screen adds with SetAddEvent.
    {.state = AbyssTicket, .name = "AbyssTicket", .item = Item<600>, .shows_add = true},
    {Dust, "Dust", Item<kDustItem>, Kept<&GameCommonMgr::dustCount>},
    {InfiniteTicket, "InfiniteTicket", Item<71>, Kept<&GameCommonMgr::infiniteTicketCount>},
    {ScrollTicket, "ScrollTicket", Item<73>, Kept<&GameCommonMgr::scrollTicketCount>},
    {SkinTicket, "SkinTicket", Item<74>, Kept<&GameCommonMgr::skinTicketCount>},
    {ArenaTicket, "ArenaTicket", Item<77>, Kept<&GameCommonMgr::arenaTicketCount>},
    {RongYuDian, "RongYuDian", Item<97>, Kept<&GameCommonMgr::rongYuDianCount>},
    {SweepTicket, "SweepTicket", Item<227>, Kept<&GameCommonMgr::sweepTicketCount>},
    {BalanceTool, "BalanceTool", Item<637>},
    {RongYuXunZhang, "RongYuXunZhang", Item<1154>, Kept<&GameCommonMgr::rongYuXunZhangCount>},
};

}  // namespace

const CurrencyStateInfo* FindCurrencyState(CommmonCurrencyState state) {
  // The result points into the static table, so it stays valid and nobody has to free it.
  auto found = std::ranges::find(kStates, state, &CurrencyStateInfo::state);
  return found == std::end(kStates) ? nullptr : found;
}

// Gives the number, not the name; From reads it back through its last line.
Value Convert<CommmonCurrencyState>::To(CommmonCurrencyState state) { return uint32_t(state); }

CommmonCurrencyState Convert<CommmonCurrencyState>::From(const Value& value) {
  if (auto* name = value.Get<std::string>()) {
    // None has no row, so the loop below wouldn't find its name.
    if (*name == "None") return None;
    for (const CurrencyStateInfo& info : kStates)
      if (info.name == *name) return info.state;
  }
  // Reached by numbers and by names that match no row. The number isn't checked: one without a row
  // becomes a state for which FindCurrencyState returns null.
  return CommmonCurrencyState(value.ToInteger());
}
