/*
 * Turns the pointer and selection hooks of a component into calls of replaceable callbacks, all of
 * them through Tell, which skips an empty one. A press is remembered from down to up, so that
 * hiding the object in between still leads to onUp.
 */
#include "ui/pointer/event_trigger_listener.h"

#include "boot/audio/audio_helper.h"
#include "engine/pointer.h"

EventTriggerListener* EventTriggerListener::Get(Object* go) {
  if (!go) throw Error("there is no object to listen to");
  return go->GetOrAdd<EventTriggerListener>();
}

void EventTriggerListener::Tell(VoidDelegate callback) {
  if (callback) callback(object());
}

void EventTriggerListener::OnPointerClick(const PointerEvent&) {
  // Without a click callback there is no sound; without an AudioHelper the callback still runs.
  if (onClick && !AudioHelper::IsNull()) AudioHelper::Instance()->BtnConfirm();
  Tell(onClick);
}

void EventTriggerListener::OnPointerDown(const PointerEvent&) {
  m_isPressed = true;
  Tell(onDown);
}
void EventTriggerListener::OnPointerEnter(const PointerEvent&) { Tell(onEnter); }
void EventTriggerListener::OnPointerExit(const PointerEvent&) { Tell(onExit); }
void EventTriggerListener::OnPointerUp(const PointerEvent&) {
  // Cleared before the callback: if that hides the object, OnDisable must not tell onUp a second
  // time.
  m_isPressed = false;
  Tell(onUp);
}
// What is hidden while it is pressed wouldn't hear the release.
void EventTriggerListener::OnDisable() {
  if (std::exchange(m_isPressed, false)) Tell(onUp);
}
void EventTriggerListener::OnSelect() { Tell(onSelect); }
void EventTriggerListener::OnUpdateSelected() { Tell(onUpdateSelect); }

MEMBERS(EventTriggerListener, Component, onClick, onDown, onEnter, onExit, onUp, onSelect, onUpdateSelect, param1, Get,
        OnPointerClick, OnPointerDown, OnPointerEnter, OnPointerExit, OnPointerUp, OnSelect, OnUpdateSelected)
