/*
 * Takes in the stamina values that the server reports and announces a gain of more than one point
 * as a received item.
 */
#include "lobby/currency/stamina_mgr.h"

#include "account/account_data.h"
#include "features/situation.h"
#include "lobby/currency/power_panel.h"
#include "lobby/ui_lobby_event.h"
#include "tables/items.h"
#include "ui/items/item_receive_mgr.h"

void StaminaMgr::Awake() { SetInstance(this, false); }

void StaminaMgr::StaminaUpdateNtf(uint32_t uiStamina, uint32_t uiMaxStamina, uint64_t ulNextStaminaTime) {
  AccountData& player = *AccountData::Instance();
  if (!player.RoleInfo) return;
  // Worked out before SetStamina overwrites the old value. It is signed, since spending lowers the
  // stamina: from 40 to 25 gives -15, which announces nothing.
  const int64_t gain = int64_t(uiStamina) - player.RoleInfo->stamina;
  m_ulNextStaminaTime = ulNextStaminaTime;
  player.SetStamina(uiStamina, uiMaxStamina);
  const bool buys_in_battle = InBattle() && PowerPanel::Instance()->IsOpen();
  if (UI_LobbyEvent::IsNull() && !buys_in_battle) return;
  // SetNoShowReceiveItem silences one notice, and the exchange switches the announcements on
  // again. Notices that return above don't use the silence up.
  if (!std::exchange(m_bShowReceiveItem, true)) return;
  // A single point is the regular recovery.
  if (gain > 1 && !UI_ItemReceiveMgr::IsNull())
    UI_ItemReceiveMgr::Instance()->SetReceiveItem(kStaminaItem, uint32_t(gain));
}

uint64_t StaminaMgr::NextStaminaTime() const { return m_ulNextStaminaTime; }
void StaminaMgr::SetNoShowReceiveItem() { m_bShowReceiveItem = false; }

MEMBERS(StaminaMgr, Component, m_ulNextStaminaTime, m_bShowReceiveItem, StaminaUpdateNtf, NextStaminaTime,
        SetNoShowReceiveItem)
