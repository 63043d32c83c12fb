/*
 * Expresses every price as an item and an amount, then compares it with what the account holds.
 * Tickets take a path of their own both when made and when counted.
 */
#include "features/shared/price.h"

#include "account/account_data.h"
#include "engine/format.h"
#include "lobby/currency/item_label.h"
#include "tables/currencies.h"

Price Price::InCurrency(uint32_t currency, uint32_t amount) {
  constexpr uint32_t tickets = 4;
  if (currency == tickets) return InTickets(amount);
  auto row = CurrencyStaticDataSingleton::Instance()->GetStaticData(currency);
  // An unknown currency gives item 0, so the price tests as false.
  return {row ? row->m_uiItemID : 0, amount};
}

Price Price::InTickets(uint32_t amount) { return {kTicketItem, amount}; }

int64_t Price::Held() const {
  return item == kTicketItem ? Player().RoleInfo->ticket : Player().GetItemIncludeMoneyCount(item);
}

bool Price::CanPay() const { return Held() >= amount; }
Price Price::Times(uint32_t count) const { return {item, amount * count}; }

void Price::Show(Text* text, Image* icon) const {
  constexpr Color enough{224 / 255.0f, 179 / 255.0f, 42 / 255.0f, 1}, too_little{1, 62 / 255.0f, 62 / 255.0f, 1};
  // Comes before the null check, so a caller without a text still gets its icon.
  ShowItemLabel(item, icon, nullptr);
  if (!text) return;
  text->SetText(Format("x{0}", amount));
  text->SetColor(CanPay() ? enough : too_little);
}
