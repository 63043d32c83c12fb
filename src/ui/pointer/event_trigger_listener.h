// Pointer and keyboard callbacks for any object; each callback receives that object:
//
//   EventTriggerListener::Get(picture)->onClick = [this](Object*) { Open(); };
#pragma once

#include <functional>

#include "engine/component.h"

class EventTriggerListener : public Component {
 public:
  using VoidDelegate = std::function<void(Object*)>;

  static EventTriggerListener* Get(Object* go);  // added when the object has none

  void OnPointerClick(const PointerEvent& event) override;  // to press it for the player: OnPointerClick({})
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerEnter(const PointerEvent& event) override;
  void OnPointerExit(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnSelect() override;
  void OnUpdateSelected() override;
  void OnDisable() override;

  VoidDelegate onClick;  // comes with the confirm sound
  VoidDelegate onDown, onEnter, onExit, onUp, onSelect, onUpdateSelect;
  int param1 = 0;  // free for whoever attaches the callbacks

 private:
  void Tell(VoidDelegate callback);  // a copy: a callback may replace itself

  bool m_isPressed = false;
};
