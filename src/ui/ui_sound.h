// Components that play the sounds of controls and panels. Without the sound service they are silent.
#pragma once

#include "engine/component.h"

class AudioHelper;
class EventBase;

class UISound : public Component {
 public:
  void OnDestroy() override;

  // Stays silent when another effect starts in the same frame, and when code sets the toggle. The shared pieces switch
  // this on.
  bool m_givesWay = false;

 protected:
  using Effect = void (AudioHelper::*)();
  void Play(Effect effect) const;
  // Each returns false when the object has no such control.
  bool HookButton(Effect effect);
  bool HookToggle(Effect effect);
  bool HookTrigger(Effect effect);

 private:
  template <class Kind, class Told>
  bool Hook(Told Kind::*event, Effect effect);

  Live<Component> m_control;
  EventBase* m_event = nullptr;  // of the control
  int m_listener = 0;
};

// Confirms the use of its object's button, else of its pointer trigger, else of its toggle.
class UISound_BtnConfirm : public UISound {
 public:
  void Start() override;
};

// The cancel sound for a button, else the tab sound for a toggle, else the cancel sound for a pointer trigger.
class UISound_BtnCancel : public UISound {
 public:
  void Start() override;
};

class UISound_PanelOpen : public UISound {
 public:
  void OnEnable() override;
};

class UISound_PanelOutIn : public UISound {
 public:
  void OnEnable() override;
};

// Both play their sound when the object is hidden or destroyed.
class UISound_PanelClose : public UISound {
 public:
  void OnDisable() override;
};
class UISound_PanelDestroy : public UISound_PanelClose {};
