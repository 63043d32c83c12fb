/*
 * Opens one of two screens for the chosen type and carries out the purchase. Each refresh takes a
 * new PowerOffer, hands it to the general page and keeps its price and number in costDiamond and
 * currentCount. The page's OK button leads back to the panel, which compares the current price
 * with the kept one before it buys.
 */
#include "lobby/currency/power_panel.h"

#include "features/shop/shop_mgr.h"
#include "lobby/currency/item_label.h"
#include "services/data_analysis_helper.h"
#include "ui/fill.h"
#include "ui/pointer/double_press.h"

void PowerCanvas::Show(const PowerOffer& offer) {
  ShowItemLabel(offer.item, icon, nameText);
  SetShown(maxPanel, offer.IsSoldOut());
  SetShown(buyPanel, !offer.IsSoldOut());
  // A sold out offer may have no price, and the lines below read it. The old texts stay, but on
  // the hidden buyPanel.
  if (offer.IsSoldOut()) return;
  SetText(counterValueText, offer.PurchasesLeft());
  SetText(buyValue, std::to_string(offer.amount));
  SetText(costValue1, std::to_string(*offer.price));
  SetText(costValue, offer.MarkedPrice());
}

void PowerCanvas::OnOKClick() { PowerPanel::Instance()->OnOKClick(); }
void PowerCanvas::Hide() { PowerPanel::Instance()->DestroyCanvas(); }

void PowerPanel::Awake() {
  SetInstance(this, false);
  CloseOnReset(this, [this] { DestroyCanvas(); });
}

void PowerPanel::ShowPanel(PowerType type) {
  currencyPowerType = type;
  if (type == PowerType::STAMINA) {
    // Closing one screen before opening the other keeps at most one of them open, and a refresh
    // then fills just that one.
    rootCanvas.Close();
    StaminaCanvas.Open(object());
  } else {
    StaminaCanvas.Close();
    rootCanvas.Open(object());
  }
  UpdateCurrentPanel();
}

void PowerPanel::ShowStaminaPanel() { ShowPanel(PowerType::STAMINA); }
void PowerPanel::ShowGoldPanel() { ShowPanel(PowerType::GOLD); }
void PowerPanel::ShowPetPointPanel() { ShowPanel(PowerType::PetPoint); }
void PowerPanel::ShowActivityPanel() { ShowPanel(PowerType::ActivityCoin); }
void PowerPanel::ShowChallengeTicketPanel() { ShowPanel(PowerType::ChallengeTicket); }
void PowerPanel::ShowMultipleTeamPanel() { ShowPanel(PowerType::MultipleTeamaStamina); }

void PowerPanel::UpdateCurrentPanel() {
  const PowerOffer offer = PowerOffer::Of(currencyPowerType);
  currentCount = offer.number;
  costDiamond = offer.price.value_or(0);
  if (StaminaCanvas) StaminaCanvas->Show();
  if (rootCanvas) rootCanvas->Show(offer);
}

bool PowerPanel::IsOpen() const { return rootCanvas || StaminaCanvas; }

void PowerPanel::DestroyCanvas() {
  rootCanvas.Close();
  StaminaCanvas.Close();
}

void PowerPanel::OnOKClick() {
  if (IsDoublePress()) return;
  // Taken anew instead of trusting the page. If it shows 50 and the price has since gone back to
  // 20, the two differ, so the page is refreshed and the player has to press again.
  const PowerOffer offer = PowerOffer::Of(currencyPowerType);
  // Nothing is bought at a price that the player hasn't seen: the day may have ended meanwhile.
  if (offer.IsSoldOut() || offer.price != costDiamond) return UpdateCurrentPanel();
  if (!offer.IsAffordable()) return ShopMgr::Instance()->OfferDiamonds([] { Instance()->DestroyCanvas(); });
  PowerOffer::Buy(currencyPowerType);
}

// The number is the one from the last refresh, so a refresh after the purchase already moves it on
// to the next.
void PowerPanel::DataStaminaBuy() { DataAnalysisHelper::StaminaBuy(currentCount); }
void PowerPanel::DataGoldBuy() { DataAnalysisHelper::GoldBuy(currentCount); }

MEMBERS(PowerCanvas, Component, icon, nameText, buyPanel, maxPanel, buyValue, counterValueText, costValue, costValue1,
        OnOKClick, Hide)
MEMBERS(PowerPanel, Component, rootCanvas, StaminaCanvas, currencyPowerType, costDiamond, currentCount, ShowPanel,
        ShowStaminaPanel, ShowGoldPanel, ShowPetPointPanel, ShowActivityPanel, ShowChallengeTicketPanel,
        ShowMultipleTeamPanel, UpdateCurrentPanel, IsOpen, DestroyCanvas, OnOKClick, DataStaminaBuy, DataGoldBuy)
