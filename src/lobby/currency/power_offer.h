// What diamonds buy a few times a day at rising prices, and the terms of the next purchase of each.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

enum class PowerType { STAMINA, GOLD, PetPoint, ActivityCoin, ChallengeTicket, MultipleTeamaStamina };

struct PowerOffer {
  static PowerOffer Of(PowerType type);
  static void Buy(PowerType type);  // sends the request and blocks input until its answer

  bool IsSoldOut() const;  // for today; also without a price
  bool IsAffordable() const;
  std::string PurchasesLeft() const;  // the next one included
  std::string MarkedPrice() const;    // red when the player lacks the diamonds

  uint32_t item = 0;    // the item that stands for what is bought
  uint32_t number = 1;  // the next purchase's, counted from 1 each day
  uint32_t limit = 0;
  std::optional<uint32_t> price;
  uint32_t amount = 0;
};

// A number that the player falls short of.
std::string InRed(uint32_t number);
