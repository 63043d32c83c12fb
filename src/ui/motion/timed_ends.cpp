/*
 * Hands the end of an object's time on screen to a timer, which destroys it, hides it or puts it
 * back under its first parent.
 */
#include "ui/motion/timed_ends.h"

void AutoDestroySelf::Start() { Invoke(&AutoDestroySelf::DestroySelf, m_fDuration); }
void AutoDestroySelf::DestroySelf() { Destroy(object()); }

void AutoHideSelf::OnEnable() {
  // A timer left from an earlier showing would otherwise hide the object too soon.
  CancelInvoke();
  Invoke(&AutoHideSelf::Hide, m_fDuration);
}
// Start reads the duration, since the creator may set it after OnEnable.
void AutoHideSelf::Start() { OnEnable(); }
void AutoHideSelf::Hide() { object()->SetActive(false); }

void AutoRecycleSelf::Awake() {
  object()->SetActive(false);
  m_RecycleParentTF = object()->parent();
  Invoke(&AutoRecycleSelf::RecycleSelf, m_fDuration);
}
void AutoRecycleSelf::RecycleSelf() {
  object()->SetActive(false);
  object()->SetParent(m_RecycleParentTF.get());
  // Follows the change of parent, because a local position is measured from the parent.
  object()->SetLocalPosition({});
}

MEMBERS(AutoDestroySelf, Component, m_fDuration, DestroySelf, Start)
MEMBERS(AutoHideSelf, Component, m_fDuration, Hide, OnEnable, Start)
MEMBERS(AutoRecycleSelf, Component, m_fDuration, m_RecycleParentTF, RecycleSelf, Awake)
