// Requests for more stamina, gold and their like: bought with diamonds, claimed for free, or taken from a gift.
#pragma once

#include "net/protocol/recharge.h"

struct ResourceRequests {
  // For these two, whoever asks shows the waiting indicator.
  static void BuyResourcesReq(Protocol::ResourceType rType);
  static void GetFreeStaminaReq();

  static void BuyActivityCoin();
  static void OpenGiftPackageReq(uint32_t packageId, uint32_t packageNum);
};
