// What purchases, claims and gifts of stamina, gold and their like bring. Stamina itself arrives in a notification of
// its own, the event's too.
#pragma once

#include "net/protocol/forward.h"

struct ResourceAnswers {
  static void BuyResourcesRes(const Protocol::BuyResourceRes& answer);
  static void GetFreeStaminaRes(const Protocol::GetStaminaRes& answer);
  static void OpenGiftPackageRes(const Protocol::OpenGiftPackageRes& answer);
  static void ActivityBuyNotify(const Protocol::BuyActivityStaminaRes& answer);
  static void ActivityStaminaUpNotify(const Protocol::ActivityStaminaUpNotify& notice);
};
