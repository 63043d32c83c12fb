// Locks a feature's button until the feature opens, and shows the reason when it is pressed. It never locks again,
// except for the first recharge, which closes when its award is claimed. Each part may be null.
#pragma once

#include "engine/button.h"
#include "engine/graphic.h"
#include "engine/layout.h"
#include "tables/feature_gates.h"

class UI_BtnLockSet : public Component {
 public:
  void Refresh();
  bool GetIsOpen() const;
  void Awake() override;
  void OnEnable() override;
  void OnPointerClick(const PointerEvent& event) override;

  BtnUnlockType type{};  // 0: always open
  Live<Button> btn;
  Live<Image> iconImage, redTipImage;
  Live<Object> MaskObj;                 // shown while locked
  Live<Object> fxObj, btnObj, objTask;  // shown while open
  Live<LayoutItem> lElement;            // takes no space while locked
  Live<Text> tipText;
  bool isOpen = false;
  RowRef<UnlockSetStaicData> usd;
};
