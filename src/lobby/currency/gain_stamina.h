// The stamina page of PowerPanel: more stamina from a gift item, or for diamonds a few times a day.
#pragma once

#include "engine/graphic.h"
#include "lobby/currency/power_offer.h"

class GainStamina : public Component {
 public:
  void Show();
  void ShowGiftArea();
  void ShowDiamondArea();
  void GiftConversion();
  void DiamondConversion();
  void Hide();

  Live<Text> m_tGiftName, m_tGiftBuyStamina, m_tGiftCount;
  Live<Image> m_imgGiftIcon;
  Live<Text> m_tDiamondName, m_tDiamondDailyLimit, m_tDiamondBuyStamina, m_tDiamondCount;
  Live<Image> m_imgDiamondIcon;
  Live<Object> m_goDiamindMainPanel, m_goExceedLimitPanel;  // shown while a purchase is left today, and otherwise
  uint32_t currentGiftID = 0, currentGiftCount = 0;
  uint32_t currentCount = 0;  // the number of the next purchase today, from 1
  uint32_t costDiamond = 0;
};
