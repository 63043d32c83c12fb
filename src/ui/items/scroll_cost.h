// What a scroll card costs the fighter who plays it. The card's face and the check before a play both go by this.
#pragma once

#include "engine/list.h"
#include "foundation/hero_types.h"

// What a running battle adds to the rule.
struct ScrollCostTerms {
  int32_t surcharge = 0;     // of the acting fighter's buffs on the card's colour; may be negative
  uint32_t starsNeeded = 4;  // from which a hero's colours lower the cost
};

// `cost` is that of the card as it was drawn. Each of the hero's colours that is the card's takes 1 off; never below 0.
uint32_t ScrollCost(uint32_t cost, eColor cardColor, const ScrollCostTerms& terms, uint32_t starLevel,
                    const List<eColor>& heroColors);
