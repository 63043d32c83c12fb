/*
 * Connects sounds to controls and panels. The button classes try the Hook functions in turn in
 * Start until one finds its control, while the panel classes call Play directly when they are
 * enabled or disabled. Both ways lead to PlayEffect, which plays at once or, for a component that
 * gives way, leaves the decision to a routine at the end of the frame.
 */
#include "ui/ui_sound.h"

#include "boot/audio/audio_helper.h"
#include "boot/audio/audio_manager.h"
#include "engine/button.h"
#include "engine/event_trigger.h"
#include "engine/toggle.h"

namespace {

using Effect = void (AudioHelper::*)();

bool CanBeHeard() { return !AudioHelper::IsNull() && !AudioManager::IsNull(); }

// The frame is noted before the wait, so an effect that began earlier or later in it counts. The
// services are checked again because they may have gone in the meantime.
Routine PlayIfAlone(Effect effect) {
  uint64_t frame = World::Current().clock.frame;
  co_await EndOfFrame{};
  if (CanBeHeard() && !AudioManager::Instance()->BeganEffectSince(frame)) (AudioHelper::Instance().get()->*effect)();
}

void PlayEffect(Effect effect, bool gives_way) {
  if (!CanBeHeard()) return;
  if (gives_way)
    World::Current().StartRoutine(PlayIfAlone(effect));
  else
    (AudioHelper::Instance().get()->*effect)();
}

}  // namespace

void UISound::Play(Effect effect) const { PlayEffect(effect, m_givesWay); }

// Remembers the control, its event and the listener for OnDestroy. The listener copies m_givesWay,
// so a change after hooking has no effect on it.
template <class Kind, class Told>
bool UISound::Hook(Told Kind::*event, Effect effect) {
  Kind* control = Get<Kind>();
  if (!control) return false;
  m_control = control;
  m_event = &(control->*event);
  // The listener has no owner: a click that closes its own screen is heard too.
  m_listener = (control->*event).Add([effect, gives_way = m_givesWay](auto&&...) { PlayEffect(effect, gives_way); });
  return true;
}

bool UISound::HookButton(Effect effect) { return Hook(&Button::m_click, effect); }
bool UISound::HookToggle(Effect effect) {
  return m_givesWay ? Hook(&Toggle::m_click, effect) : Hook(&Toggle::m_change, effect);
}
bool UISound::HookTrigger(Effect effect) { return Hook(&EventTrigger::m_click, effect); }

void UISound::OnDestroy() {
  // m_event points into the control, so it may be followed only while the control lives.
  if (m_control) m_event->Remove(m_listener);
}

void UISound_BtnConfirm::Start() {
  Effect confirm = &AudioHelper::BtnConfirm;
  if (!HookButton(confirm) && !HookTrigger(confirm)) HookToggle(confirm);
}

void UISound_BtnCancel::Start() {
  Effect cancel = &AudioHelper::BtnCancel;
  if (!HookButton(cancel) && !HookToggle(&AudioHelper::Tab)) HookTrigger(cancel);
}

void UISound_PanelOpen::OnEnable() { Play(&AudioHelper::PanelOpen); }
void UISound_PanelOutIn::OnEnable() { Play(&AudioHelper::PanelOutIn); }
void UISound_PanelClose::OnDisable() { Play(&AudioHelper::PanelClose); }

MEMBERS(UISound, Component, m_givesWay, OnDestroy)
MEMBERS(UISound_BtnConfirm, UISound, Start)
MEMBERS(UISound_BtnCancel, UISound, Start)
MEMBERS(UISound_PanelOpen, UISound, OnEnable)
MEMBERS(UISound_PanelOutIn, UISound, OnEnable)
MEMBERS(UISound_PanelClose, UISound, OnDisable)
MEMBERS(UISound_PanelDestroy, UISound_PanelClose)
