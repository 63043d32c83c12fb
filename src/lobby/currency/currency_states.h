// The amounts that a currency bar can show, and what belongs to each: one row of a table.
#pragma once

#include "engine/value.h"
#include "foundation/lobby_types.h"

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

// Null for None and for a number that is no state.
const CurrencyStateInfo* FindCurrencyState(CommmonCurrencyState state);

// Templates and scripts name every state, also those with large numbers.
template <>
struct Convert<CommmonCurrencyState> {
  static Value To(CommmonCurrencyState state);
  static CommmonCurrencyState From(const Value& value);
};
