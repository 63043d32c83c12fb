// The claims of the activities' rewards. No screen sends the web award, the share or the commissions.
#pragma once

#include "engine/list.h"
#include "engine/ref.h"

namespace Protocol {
struct DBHeroInfo;
}

struct ActivityRequests {
  static void GetStaminaReq(uint32_t id, bool isSign);  // `isSign` pays diamonds for a missed gift
  static void GetOnlineBonus(uint32_t id);
  static void LevelFundAwardReq(uint32_t index);  // counts from 1, as the growth fund does
  static void GrowFundAwardReq(uint32_t index);

  static void JigsawInfoReq();
  static void JigswaTaskAwardReq(uint32_t taskId);
  static void JigswaAwardReq(uint32_t type);  // 1: the card, 2: the next piece

  static void SendWebAwardReq(int32_t index);
  static void WxShareReq();  // its answer is dropped, so it shows no wait

  static void CommissionGetInfoReq();
  static void CommissionStartReq(uint32_t commissionId, List<Ref<Protocol::DBHeroInfo>> heros);
  static void CommissionCancelReq(uint32_t commissionId, List<Ref<Protocol::DBHeroInfo>> heros);
  static void CommissionAwardReq(uint32_t commissionId);
};
