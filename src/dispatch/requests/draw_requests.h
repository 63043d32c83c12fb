// Requests for draws: heroes and skins from the pools of the summon shop, by their ids, and the egg machine.
#pragma once

#include <cstdint>

struct DrawRequests {
  // These return whether the request was sent.
  static bool GetHeroGachaRarityReq(uint32_t id, uint32_t uiCount);
  static bool GetSpecialLotteryAwardReq(uint32_t id, bool isFree);
  static bool GetExLotteryAwardReq(uint32_t id);
  static bool SendLotterySpReq(uint32_t id);
  static bool SendLotterySkinReq(uint32_t id);

  static void GetLotteryAwardReq(uint32_t id, bool isFree);  // no screen sends it, and its answer has no handler

  static void GashaponExReq();      // one egg
  static void SendGachaAwardReq();  // the award behind the last egg
};
