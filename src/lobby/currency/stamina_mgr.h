// Applies what the server tells about the player's stamina, and shows a larger gain as an item received.
#pragma once

#include "foundation/singleton_smart.h"

class StaminaMgr : public SingletonSmart<StaminaMgr> {
 public:
  void StaminaUpdateNtf(uint32_t uiStamina, uint32_t uiMaxStamina, uint64_t ulNextStaminaTime);
  uint64_t NextStaminaTime() const;  // on the server's clock
  // For those who show the reward themselves: the next gain isn't shown.
  void SetNoShowReceiveItem();
  void Awake() override;

  uint64_t m_ulNextStaminaTime = 0;
  bool m_bShowReceiveItem = true;
};
