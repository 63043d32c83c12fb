// Sweeps, the claw machine and the multiple-team event.
#pragma once

struct PveRequests {
  static void SweepLevelReq(uint32_t levelId, uint32_t sweepCount);
  static void ResetLevelDailyCountReq(uint32_t levelId);  // shows no waiting indicator
  // Step 1 pays for a game; step 2 names the prize that was caught, or 0.
  static void SendClipDollReq(uint32_t uiStep, uint32_t uiItemId);
  static void BuyMultipleTeamStamina();
  static void ResetMultipleTeamLevel(int32_t chapter_id);
};
