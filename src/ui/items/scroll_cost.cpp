/*
 * Works out a card's cost from its surcharge and colour discount.
 */
#include "ui/items/scroll_cost.h"

uint32_t ScrollCost(uint32_t cost, eColor cardColor, const ScrollCostTerms& terms, uint32_t starLevel,
                    const List<eColor>& heroColors) {
  // Signed 64 bits keep a negative total from wrapping before the clamp.
  int64_t total = int64_t(cost) + terms.surcharge;
  if (starLevel >= terms.starsNeeded && cardColor != eColor::None) total -= std::ranges::count(heroColors, cardColor);
  return uint32_t(std::clamp<int64_t>(total, 0, UINT32_MAX));
}
