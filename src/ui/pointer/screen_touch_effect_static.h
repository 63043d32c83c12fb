// Marks for a moment where the pointer was pressed.
#pragma once

#include "engine/camera.h"
#include "engine/tween.h"
#include "foundation/singleton_smart.h"

class ScreenTouchEffectStatic : public SingletonSmart<ScreenTouchEffectStatic> {
 public:
  void Awake() override;
  void Start() override;
  void Update() override;

  Live<Camera> m_UICamera;       // null: the flat view of the interface
  Live<Object> m_TouchPanelRT;   // covers the screen
  Live<Object> m_TouchEffectRT;  // a child of the panel

 private:
  Tween m_showing;
};
