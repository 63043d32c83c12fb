/*
 * Keeps the player's amounts in one place and tells the listed currency bars when one changes.
 * Changes of the account arrive through the handlers set in Awake, pass through an overload of
 * UpdateCurrencyData, which stores the amount with Keep, and end in Refresh. When the account is
 * renewed, InitCurrencyData reads the amounts in kKept afresh. Bars enter and leave the list
 * through CheckInMgrList and RemoveFromMgrList.
 */
#include "lobby/currency/game_common_mgr.h"

#include "account/account_data.h"
#include "features/tasks/task_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "net/protocol/statistics.h"

namespace {

using Type = CommonCurrencyType;
using State = CommmonCurrencyState;

// The number of the state doubles as the id that a change carries, and for items as the item's id.
struct KeptAmount {
  Type type;
  State state;
  int64_t GameCommonMgr::*count;
};
constexpr KeptAmount kKept[] = {
    {Type::Currency, State::Diamond, &GameCommonMgr::diamondCount},
    {Type::Currency, State::Gold, &GameCommonMgr::goldCount},
    {Type::Currency, State::Dust, &GameCommonMgr::dustCount},
    {Type::Currency, State::Ticket, &GameCommonMgr::ticketCount},
    {Type::Statistics, State::TowerTicket, &GameCommonMgr::towerTicketCount},
    {Type::Item, State::InfiniteTicket, &GameCommonMgr::infiniteTicketCount},
    {Type::Item, State::ScrollTicket, &GameCommonMgr::scrollTicketCount},
    {Type::Item, State::SkinTicket, &GameCommonMgr::skinTicketCount},
    {Type::Item, State::ArenaTicket, &GameCommonMgr::arenaTicketCount},
    {Type::Item, State::RongYuDian, &GameCommonMgr::rongYuDianCount},
    {Type::Item, State::SweepTicket, &GameCommonMgr::sweepTicketCount},
    {Type::Item, State::ChallengeTicket, &GameCommonMgr::challengeTicketCount},
    {Type::Item, State::AbyssTicket, &GameCommonMgr::abyssTicketCount},
    {Type::Item, State::RongYuXunZhang, &GameCommonMgr::rongYuXunZhangCount},
};

}  // namespace

void GameCommonMgr::Awake() {
  SetInstance(this, false);
  AccountChanged().amount.Add(this, [this](Type type, uint32_t id, int64_t count) {
    // The type of the third argument picks the overload: currencies keep all 64 bits, other
    // amounts are cut to 32.
    type == Type::Currency ? UpdateCurrencyData(type, id, count) : UpdateCurrencyData(type, id, uint32_t(count));
  });
  AccountChanged().statistic.Add(this, [this](uint32_t type) {
    UpdateCurrencyData(Type::Statistics, type, uint32_t(AccountData::Instance()->GetDBStaticValue(type)));
  });
  AccountChanged().mails.Add(this, [this] { UpdateMailTip(); });
  AccountChanged().renewed.Add(this, [this] {
    // The counts are renewed first, so that a bar reading them gets the new ones.
    InitCurrencyData();
    for (const auto& unit : LivingUnits()) unit->UpdateCurrencyData(true, State::None);
  });
}

void GameCommonMgr::InitCurrencyData() {
  const AccountData& player = *AccountData::Instance();
  if (const auto& role = player.RoleInfo) {
    ticketCount = role->ticket;
    diamondCount = role->diamond;
    goldCount = role->gold;
    dustCount = role->dust;
  }
  towerTicketCount = player.GetDBStaticValue(Protocol::TowerKey);
  // Currencies and the tower's tickets were set above, so only the items are left.
  for (const KeptAmount& kept : kKept)
    if (kept.type == Type::Item) this->*kept.count = player.GetItemCount(uint32_t(kept.state));
}

bool GameCommonMgr::Keep(Type type, uint32_t id, int64_t count) {
  for (const KeptAmount& kept : kKept) {
    // The type must match too, as the same number may come with another type of change.
    if (kept.type != type || kept.state != State(id)) continue;
    this->*kept.count = count;
    return true;
  }
  return false;
}

void GameCommonMgr::UpdateCurrencyData(Type type, uint32_t id, uint32_t count) {
  // Here id and count go unused: the amount is taken from the role, and the bars are told the
  // state's own number.
  if (type == Type::Stamina) {
    staminaCount = AccountData::Instance()->RoleInfo->stamina;
    return Refresh(uint32_t(State::Stamina));
  }
  // The event's coin has no row in kKept, since its count lives in AccountData, but the bars must
  // still hear of it.
  bool is_event_coin = type == Type::Item && State(id) == State::ActivityCoin;
  if (Keep(type, id, count) || type == Type::Currency || is_event_coin) Refresh(id);
}

// Unlike the other overload, this one refreshes the bars even when nothing was kept.
void GameCommonMgr::UpdateCurrencyData(Type type, uint32_t id, int64_t count) {
  if (type == Type::Currency) Keep(type, id, count);
  Refresh(id);
}

void GameCommonMgr::Refresh(uint32_t state) {
  // Each bar is tested again, since the update of one may have closed another that is still in
  // this copy.
  for (const auto& unit : LivingUnits())
    if (unit) unit->UpdateCurrencyData(false, State(state));
  if (auto tasks = TaskMgr::Instance(); tasks && !tasks->isGetAwardRes) tasks->UpdateCurTaskPanel();
}

void GameCommonMgr::UpdateMailTip() {
  for (const auto& unit : LivingUnits()) unit->UpdateMailTip();
}

// A copy, since what a bar's screen does on a change may open and close others.
List<Live<GameCommonUnit>> GameCommonMgr::LivingUnits() {
  // Drops bars that are gone without a call of RemoveFromMgrList.
  std::erase_if(unitList, [](const Live<GameCommonUnit>& unit) { return !unit; });
  return unitList;
}

void GameCommonMgr::CheckInMgrList(GameCommonUnit* unit) {
  // A bar listed twice would be updated twice for each change.
  if (std::ranges::find(unitList, unit, &Live<GameCommonUnit>::get) == unitList.end()) unitList.push_back(unit);
}

void GameCommonMgr::RemoveFromMgrList(GameCommonUnit* unit) {
  std::erase_if(unitList, [&](const Live<GameCommonUnit>& held) { return held.get() == unit; });
}

// UpdateCurrencyData has two overloads, so its signature says which one is meant.
MEMBERS(GameCommonMgr, Component, unitList, ticketCount, diamondCount, goldCount, dustCount, staminaCount,
        towerTicketCount, scrollTicketCount, rongYuDianCount, rongYuXunZhangCount, skinTicketCount, infiniteTicketCount,
        arenaTicketCount, challengeTicketCount, abyssTicketCount, sweepTicketCount, InitCurrencyData,
        (UpdateCurrencyData, void(CommonCurrencyType, uint32_t, int64_t)), UpdateMailTip, CheckInMgrList,
        RemoveFromMgrList)
