/*
 * Switches a button's parts between locked and open. Awake finds the gate's row, which Refresh and
 * clicks then read; Refresh runs when the level changes and whenever the button is enabled.
 */
#include "features/gates/ui_btn_lock_set.h"

#include "account/changes.h"
#include "features/gates/unlock_set_helper.h"

void UI_BtnLockSet::Awake() {
  usd = UnlockSetStaticDataSingleton::Instance()->GetStaticData(int32_t(type));
  AccountChanged().level.Add(this, [this] { Refresh(); });
}
void UI_BtnLockSet::OnEnable() { Refresh(); }
bool UI_BtnLockSet::GetIsOpen() const { return isOpen; }
void UI_BtnLockSet::OnPointerClick(const PointerEvent&) { UnlockSetHelper::CheckIsOpenWithTip(usd); }

void UI_BtnLockSet::Refresh() {
  // isOpen starts false, so the first Refresh always gets past this and sets the parts. Once open,
  // only the first recharge is checked again.
  if (isOpen && type != BtnUnlockType::FirstRecharge) return;
  isOpen = UnlockSetHelper::CheckIsOpen(usd);
  for (Component* part : {static_cast<Component*>(btn.get()), static_cast<Component*>(iconImage.get()),
                          static_cast<Component*>(redTipImage.get())})
    if (part) part->SetEnabled(isOpen);
  for (Object* part : {fxObj.get(), btnObj.get(), objTask.get()})
    if (part) part->SetActive(isOpen);
  if (MaskObj) MaskObj->SetActive(!isOpen);
  if (lElement) lElement->SetIgnored(!isOpen);
}

MEMBERS(UI_BtnLockSet, Component, type, btn, iconImage, redTipImage, MaskObj, fxObj, btnObj, objTask, lElement, tipText,
        isOpen, usd, Refresh, GetIsOpen)
