/*
 * Fills a hero's price tag with the amount, the icon of its currency and a colour that tells
 * whether the player can pay.
 */
#include "features/shop/recharge/hero_price.h"

#include "features/shared/price.h"
#include "tables/items.h"
#include "tables/shop.h"
#include "ui/fill.h"

void UI_HeroPrice::Init(const ShopStaticData& ssd) {
  constexpr Color enough{1, 238 / 255.0f, 77 / 255.0f, 1}, too_little{1, 0, 0, 1};
  SetText(costText, std::to_string(ssd.m_uiPrice1));
  const Price price = Price::InCurrency(ssd.m_uiCurrencyCommon, ssd.m_uiPrice1);
  // Other currencies have no icon here: the number is written, while icons and colour stay as they
  // were.
  if (price.item != kGoldItem && price.item != kDiamondItem && price.item != kDustItem) return;
  SetShown(goldObj, price.item == kGoldItem);
  SetShown(diamondObj, price.item == kDiamondItem);
  SetShown(dustObj, price.item == kDustItem);
  costText->SetColor(price.CanPay() ? enough : too_little);
}

MEMBERS(UI_HeroPrice, Component, goldObj, diamondObj, dustObj, costText, Init)
