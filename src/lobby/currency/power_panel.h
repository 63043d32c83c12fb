// Sells gold, talent points, challenge tickets and the events' stamina for diamonds, a page each, and opens the stamina
// page. Both stay open over purchases.
#pragma once

#include "engine/graphic.h"
#include "foundation/singleton_smart.h"
#include "lobby/currency/gain_stamina.h"
#include "ui/owned_screen.h"

class PowerCanvas : public Component {
 public:
  void Show(const PowerOffer& offer);
  void OnOKClick();
  void Hide();

  Live<Image> icon;  // of what is bought, like the name
  Live<Text> nameText;
  Live<Object> buyPanel, maxPanel;  // shown while a purchase is left today, and otherwise
  Live<Text> buyValue, counterValueText;
  Live<Text> costValue, costValue1;  // the price: red when it is too high, and plain
};

class PowerPanel : public SingletonSmart<PowerPanel> {
 public:
  void ShowPanel(PowerType type);
  void ShowStaminaPanel();
  void ShowGoldPanel();
  void ShowPetPointPanel();
  void ShowActivityPanel();
  void ShowChallengeTicketPanel();
  void ShowMultipleTeamPanel();
  void UpdateCurrentPanel();  // opens nothing that the player has closed meanwhile
  bool IsOpen() const;        // either screen
  void DestroyCanvas();       // both

  void OnOKClick();
  void DataStaminaBuy();
  void DataGoldBuy();
  void Awake() override;

  OwnedScreen<PowerCanvas> rootCanvas{"Stamina", [this] { UpdateCurrentPanel(); }};
  OwnedScreen<GainStamina> StaminaCanvas{"GainStamina", [this] { UpdateCurrentPanel(); }};
  // Of the page that is shown.
  PowerType currencyPowerType = PowerType::STAMINA;
  uint32_t costDiamond = 0;
  uint32_t currentCount = 0;  // the number of the next purchase today, from 1
};
