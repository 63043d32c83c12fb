// How often a level may still be fought or swept today, what a sweep needs, and buying a used-up count back.
#pragma once

#include "tables/levels.h"

uint32_t FightsToday(uint32_t level);
uint32_t ResetsToday(uint32_t level);
uint32_t FightsLeft(const LevelStaticData& level);  // 0 for a level without a limit, too
uint32_t SweepsLeft(const LevelStaticData& level);  // the size of a batch for a level without a limit
bool IsDailyCountUsedUp(const LevelStaticData& level);
std::string DailyCountText(const LevelStaticData& level);  // its cost and its count, in a sentence

// These tell the player why when they return false.
bool CheckFightsLeft(const LevelStaticData& level);
// The hint's text names the item as {0}.
bool CheckSweepItem(const LevelStaticData& level, std::string_view hint_id);

// Asks twice, then buys the count back at the price of the reset table; tells so if no reset is left today.
void OfferCountReset(const LevelStaticData& level);
// True while fights are left; else makes that offer.
bool CheckCountOrOfferReset(const LevelStaticData& level);
// Offers it at the prices of the running points event, with one question. Returns whether it asked.
bool OfferEventCountReset(const LevelStaticData& level);
// The price of the level's next reset in that event; nothing, after a hint, if it allows none.
std::optional<uint32_t> NextEventResetPrice(uint32_t level);
bool CheckDiamonds(uint32_t price);
