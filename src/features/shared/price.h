// An amount of one currency or item. Currencies stand as their items, so that one price serves every table and message.
#pragma once

#include <cstdint>

class Image;
class Text;

inline constexpr uint32_t kTicketItem = 515;  // the bought currency

struct Price {
  // By the number of the shop's tables: 1 diamonds, 2 gold, 3 dust, 4 tickets. In the protocol 4 is an item.
  static Price InCurrency(uint32_t currency, uint32_t amount);
  static Price InTickets(uint32_t amount);

  int64_t Held() const;
  bool CanPay() const;
  Price Times(uint32_t count) const;
  // Writes "x12", red while the player holds too little, and the icon. Each part may be null.
  void Show(Text* text, Image* icon) const;

  explicit operator bool() const { return item != 0; }
  bool operator==(const Price&) const = default;

  uint32_t item = 0;
  uint32_t amount = 0;
};
