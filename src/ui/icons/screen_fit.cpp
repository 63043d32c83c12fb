/*
 * Shifts, narrows or enlarges an object once, when it wakes or starts, from the screen's aspect
 * and the device model. The two adapters act only on a device with a notch; the scaler looks at
 * the aspect alone.
 */
#include "ui/icons/screen_fit.h"

#include "engine/screen.h"
#include "foundation/device_info.h"
#include "tables/devices.h"

namespace {

constexpr float kInset = 88, kNotchedAspect = 2.1f;

float Aspect() { return float(Screen::Width()) / float(Screen::Height()); }

bool HasNotch() {
  if (DeviceInfoGetter::IsNull() || AdaptorPhoneStaticDataSingleton::IsNull()) return false;
  const std::string& model = DeviceInfoGetter::Instance()->GetInfoObj().deviceModel;
  // A screen of 2400 x 1080 has an aspect of 2.22 and counts as notched; one of 2160 x 1080 has
  // 2.0 and needs an entry for its model.
  return Aspect() > kNotchedAspect || AdaptorPhoneStaticDataSingleton::Instance()->GetPhoneCfg(model);
}

}  // namespace

void UI_ElementAdapter::Awake() {
  m_RT = object();
  if (!m_RT->HasRect() || !HasNotch()) return;
  const RectPlace& place = m_RT->rect();
  // Anchors that span the width or sit between the edges give 0, so such an object stays where it
  // is.
  float inwards = place.anchor_min.x >= 1 && place.anchor_max.x >= 1   ? -kInset
                  : place.anchor_min.x <= 0 && place.anchor_max.x <= 0 ? kInset
                                                                       : 0;
  m_RT->SetAnchoredPosition(place.position + Vector2{inwards, 0});
}

void UI_ElementAdapterMiddle::Start() {
  m_RT = object();
  if (!m_RT->HasRect() || !HasNotch()) return;
  RectPlace place = m_RT->rect();
  place.size_delta.x -= 2 * kInset;
  // Both edges must move in by 88 whatever the pivot. The width shrinks by 176, so pivot 0 moves
  // the position by +88, pivot 0.5 by 0 and pivot 1 by -88.
  place.position.x += kInset * (1 - 2 * place.pivot.x);
  m_RT->SetRect(place);
}

void AutoWidthScaleByScreen::Awake() {
  if (!object()->HasRect()) return;
  // At 2400 x 1080 this gives 2.22 * 1080 / 1920 = 1.25. Screens narrower than the standard would
  // give less than 1 and keep their size instead.
  endScale = std::max(Aspect() * standard_height / standard_width, 1.0f);
  Vector3 scale = object()->LocalScale();
  object()->SetLocalScale({scale.x * endScale, scale.y * endScale, 1});
}

MEMBERS(UI_ElementAdapter, Component, m_RT)
MEMBERS(UI_ElementAdapterMiddle, Component, m_RT)
MEMBERS(AutoWidthScaleByScreen, Component, standard_width, standard_height, endScale)
