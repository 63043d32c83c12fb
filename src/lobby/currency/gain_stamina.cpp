/*
 * Fills a page with two ways to get stamina and sends the request for the chosen one. Show reads
 * the gift count and the diamond offer and keeps them in fields; the two conversion methods check
 * against these before they send anything. The page itself belongs to PowerPanel, which closes it.
 */
#include "lobby/currency/gain_stamina.h"

#include "account/account_data.h"
#include "dispatch/requests/resource_requests.h"
#include "lobby/currency/item_label.h"
#include "lobby/currency/power_panel.h"
#include "tables/game_config.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/pointer/double_press.h"

void GainStamina::Show() {
  ShowGiftArea();
  ShowDiamondArea();
}

void GainStamina::ShowGiftArea() {
  currentGiftID = uint32_t(ConfigValue("StaminaItem"));
  currentGiftCount = AccountData::Instance()->GetItemCount(currentGiftID);
  ShowItemLabel(currentGiftID, m_imgGiftIcon, m_tGiftName);
  SetText(m_tGiftBuyStamina, ToText(ConfigValue("StaminaNum")));
  // With 5 held this reads 1/5; with none, the 0 is red.
  SetText(m_tGiftCount, "1/" + (currentGiftCount > 0 ? std::to_string(currentGiftCount) : InRed(0)));
}

void GainStamina::ShowDiamondArea() {
  const PowerOffer offer = PowerOffer::Of(PowerType::STAMINA);
  currentCount = offer.number;
  costDiamond = offer.price.value_or(0);
  ShowItemLabel(kDiamondItem, m_imgDiamondIcon, m_tDiamondName);
  SetShown(m_goExceedLimitPanel, offer.IsSoldOut());
  SetShown(m_goDiamindMainPanel, !offer.IsSoldOut());
  if (offer.IsSoldOut()) return;
  SetText(m_tDiamondDailyLimit, offer.PurchasesLeft());
  SetText(m_tDiamondBuyStamina, std::to_string(offer.amount));
  SetText(m_tDiamondCount, offer.MarkedPrice());
}

void GainStamina::GiftConversion() {
  // Uses the count from the last ShowGiftArea, not a fresh one.
  if (currentGiftCount == 0) return ShowHint("StaNotEnough");
  ResourceRequests::OpenGiftPackageReq(currentGiftID, 1);
}

void GainStamina::DiamondConversion() {
  if (IsDoublePress()) return;
  const PowerOffer offer = PowerOffer::Of(PowerType::STAMINA);
  // The offer is worked out again, since the page may be old: if 50 was shown and the price is now
  // 100, the page is redrawn and nothing is bought. A missing price equals no number, so it ends
  // here too.
  if (offer.IsSoldOut() || offer.price != costDiamond) return ShowDiamondArea();
  if (!offer.IsAffordable()) return ShowHint("shoptitle02");
  // Reaching the maximum exactly already counts as full.
  if (float(AccountData::Instance()->RoleInfo->stamina) >= ConfigValue("MaxStamina")) return ShowHint("StaminaFull");
  PowerOffer::Buy(PowerType::STAMINA);
}

void GainStamina::Hide() { PowerPanel::Instance()->DestroyCanvas(); }

MEMBERS(GainStamina, Component, m_tGiftName, m_tGiftBuyStamina, m_tGiftCount, m_imgGiftIcon, m_tDiamondName,
        m_tDiamondDailyLimit, m_tDiamondBuyStamina, m_tDiamondCount, m_imgDiamondIcon, m_goDiamindMainPanel,
        m_goExceedLimitPanel, currentGiftID, currentGiftCount, currentCount, costDiamond, Show, ShowGiftArea,
        ShowDiamondArea, GiftConversion, DiamondConversion, Hide)
