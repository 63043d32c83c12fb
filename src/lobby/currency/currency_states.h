// The amounts that a currency bar can show, and what belongs to each: one row of a table.
#pragma once

#include "engine/value.h"

// Each value is the id under which the server reports that amount: a currency's type, a statistic's, or an item's id.
enum class CommmonCurrencyState : uint32_t {
  None = 0,
  Diamond = 1,
  Gold = 2,
  Dust = 3,
  Ticket = 5,
  Stamina = 6,
  TowerTicket = 66,
  InfiniteTicket = 71,
  ScrollTicket = 73,
  SkinTicket = 74,
  ArenaTicket = 77,
  RongYuDian = 97,
  MultipleTeamStamina = 98,
  SweepTicket = 227,
  ChallengeTicket = 529,
  AbyssTicket = 600,
  BalanceTool = 634,
  ActivityCoin = 999,
  RongYuXunZhang = 1154
};

struct CurrencyStateInfo {
  CommmonCurrencyState state;
  std::string_view name;
  uint32_t (*item)();            // whose picture and name it bears; 0 while its event doesn't run
  int64_t (*count)() = nullptr;  // without one: as many of the item as the player holds
  int64_t (*cap)() = nullptr;    // stands behind the count
  bool shows_add = false;
  void (*add)() = nullptr;  // what the "+" opens
  void (*tap)() = nullptr;  // and a tap on the widget
};

// Nothing for None and for a number that is no state.
const CurrencyStateInfo* FindCurrencyState(CommmonCurrencyState state);

// Templates and scripts name every state, also those with large numbers.
template <>
struct Convert<CommmonCurrencyState> {
  static Value To(CommmonCurrencyState state);
  static CommmonCurrencyState From(const Value& value);
};
