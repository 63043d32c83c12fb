// The logged-in player's state, as the server gave it.
#pragma once

#include "foundation/flag_set.h"
#include "foundation/singleton_smart.h"

class AccountData : public SingletonSmart<AccountData> {
 public:
  uint32_t GetItemCount(uint32_t item_id) const;
  void Awake() override;

  Ref<FlagSet> levelUnlockInfo;
};
