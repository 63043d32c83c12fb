#include "account/account_data.h"

#include "engine/log.h"

// Each login makes a new one, which takes the place of the old.
void AccountData::Awake() { SetInstance(this, true); }

uint32_t AccountData::GetItemCount(uint32_t) const {
  PENDING("the player's items");
  return 0;
}

MEMBERS(AccountData, Component, levelUnlockInfo, GetItemCount)
