// What the shared widgets need from the features. A widget that serves one feature belongs in that feature's folder
// instead of here.
#pragma once

#include <cstdint>

#include "foundation/installable.h"

class UiFeatures : public Installable<UiFeatures> {
 public:
  // The screen stack.
  virtual bool IsTutorialForced() = 0;
  virtual void OnScreenOpened() = 0;
  virtual bool HoldsScreenOrder() = 0;  // a screen is open that stays when the lobby would come back
  virtual bool IsBattleStarting() = 0;

  // Dialogues and page views.
  virtual bool ShowBattleUI(bool show) = 0;  // false outside a battle
  virtual void CloseAdvertisement() = 0;

  // Item cells and their tips.
  virtual bool CanShowItemSources() = 0;
  virtual void ShowItemSources(uint32_t item, uint32_t needed) = 0;
  virtual void HideItemSources() = 0;
  virtual bool CanUseItems(const Object& cell) = 0;  // whether a click on it opens the bag's use panel
  virtual void ShowUsePanel(uint32_t item, uint32_t count) = 0;
  virtual void OnEquipmentToggled(int32_t index) = 0;

  // Scroll cards.
  virtual void ShowScrollDetails(uint32_t scroll) = 0;
  virtual void LookAtScroll(uint32_t scroll) = 0;
};
