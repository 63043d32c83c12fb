/*
 * Fills a dialog with speed-up tickets and hands the chosen one to the callback given to show. A
 * click goes from SpeedTicket up to SpeedMessageUI, which calls m_use, so show has to come before
 * any use.
 */
#include "features/garden/speed_message_ui.h"

#include "account/account_data.h"
#include "engine/graphic.h"
#include "foundation/language_text.h"
#include "tables/garden.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_cell.h"

void SpeedTicket::Show(int32_t row) {
  auto ticket = GardenTicketInfoStaticDataSingleton::Instance()->GetStaticData(uint32_t(row));
  // A row missing from the table leaves item 0 and an empty name.
  item = ticket ? ticket->m_itemID : 0;
  isUsed = false;
  auto data = ItemRow(item);
  cell->Init(item, "", "");
  SetText(ItemName, data ? data->m_strName : "");
  ShowHeld();
}

void SpeedTicket::ShowHeld() { SetText(have, LanguageText("gardentext01", Player().GetItemCount(item))); }

void SpeedTicket::OnUseClick() {
  // exchange returns the old value while setting the mark, so a second click does nothing until
  // Show clears it.
  if (!std::exchange(isUsed, true)) object()->FindAbove<SpeedMessageUI>()->UseTicket(item);
}

void SpeedMessageUI::show(Use use) {
  m_use = std::move(use);
  // Rows of the table count from 1, so items[0] shows row 1.
  for (size_t i = 0; i < items.size(); ++i) items[i]->Show(int32_t(i) + 1);
  object()->SetActive(true);
}

void SpeedMessageUI::ShowHeld() {
  for (const auto& ticket : items) ticket->ShowHeld();
}

// Without a ticket the server refuses, and the hint tells why.
void SpeedMessageUI::UseTicket(uint32_t ticket) {
  if (Player().GetItemCount(ticket) == 0) ShowHint("GardenNoSpeedUpTicket");
  m_use(ticket);
}

void SpeedMessageUI::Hide() { object()->SetActive(false); }

MEMBERS(SpeedTicket, Component, item, isUsed, cell, ItemName, have, OnUseClick)
MEMBERS(SpeedMessageUI, Component, items, UseTicket, Hide, show)
