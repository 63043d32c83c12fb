// The base class of behaviours. Each hook runs in a guard: an exception ends only that call.
#pragma once

#include <string_view>

#include "engine/members.h"
#include "engine/object.h"
#include "engine/routine.h"

struct PointerEvent;

class Component : public Entity {
 public:
  Object* object() const { return m_object; }
  const std::string& name() const { return m_object->name(); }

  bool IsEnabled() const { return m_enabled; }
  void SetEnabled(bool enabled);
  bool IsActiveAndEnabled() const { return m_enabled && m_object && m_object->IsActive(); }

  template <class T>
  Found<T> Get() const {
    return m_object->Get<T>();
  }

  // Schedules an operation, in seconds of game time; 0 means the next frame. It also runs while the object is inactive,
  // and is cancelled when the component is destroyed. Scheduling it twice runs it twice.
  template <class T>
  void Invoke(void (T::*operation)(), float seconds, float repeat_every = 0) {
    AddTimedCall(members::Bits(operation), *members::SignatureOf<false, void>::Info(), seconds, repeat_every);
  }
  void Invoke(std::string_view operation, float seconds, float repeat_every = 0);
  template <class T>
  void CancelInvoke(void (T::*operation)()) {
    CancelTimedCalls(members::Bits(operation));
  }
  void CancelInvoke(std::string_view operation);
  void CancelInvoke();  // all of this component
  template <class T>
  bool IsInvoking(void (T::*operation)()) const {
    return HasTimedCall(members::Bits(operation));
  }
  bool IsInvoking(std::string_view operation) const;
  bool IsInvoking() const;

  // Starts a routine that belongs to this component: it ends when the object becomes inactive or is destroyed.
  RoutineHandle StartRoutine(Routine routine);
  void StopRoutines();

  // Life-cycle hooks, in the order in which they are called.
  virtual void Awake();       // once, when the object first becomes active
  virtual void OnEnable();    // each time the component becomes active and enabled
  virtual void Start();       // once, before the first Update
  virtual void Update();      // each frame
  virtual void LateUpdate();  // each frame, after motion and layout
  virtual void OnDisable();
  virtual void OnDestroy();  // only after Awake; other objects may be gone already
  // Lower numbers run first; equal ones in order of creation. Fixed for a class.
  virtual int Order() const;

  // Hooks for pointer and keyboard focus; pointer.h describes when they are called and on which object.
  virtual void OnPointerEnter(const PointerEvent& event);
  virtual void OnPointerExit(const PointerEvent& event);
  virtual void OnPointerDown(const PointerEvent& event);
  virtual void OnPointerUp(const PointerEvent& event);
  virtual void OnPointerClick(const PointerEvent& event);
  virtual void OnPotentialDrag(const PointerEvent& event);  // pressed, and not yet moved
  virtual void OnBeginDrag(const PointerEvent& event);
  virtual void OnDrag(const PointerEvent& event);
  virtual void OnEndDrag(const PointerEvent& event);
  virtual void OnDrop(const PointerEvent& event);
  virtual void OnWheel(const PointerEvent& event);
  virtual void OnSelect();
  virtual void OnUpdateSelected();  // each frame while it is selected
  virtual void OnDeselect();

  // Whether the class overrides that hook.
  template <class... Arguments>
  bool HasHook(void (Component::*hook)(Arguments...)) const {
    return HasHook(members::Bits(hook));
  }

  // Catches an exception and logs it with the class, the operation and the object.
  template <class Callback>
  void RunGuarded(const char* name, Callback&& callback) {
    try {
      callback();
    } catch (...) {
      ReportFailureOf(name);
    }
  }

 private:
  friend class Object;
  friend class World;
  friend class Prototype;
  friend void Destroy(Object*);
  friend void Destroy(Component*);

  void AddTimedCall(OperationBits operation, const Signature& signature, float seconds, float repeat_every);
  void CancelTimedCalls(OperationBits operation);
  bool HasTimedCall(OperationBits operation) const;
  void Refresh();  // calls Awake, OnEnable or OnDisable as the flags require
  bool HasHook(OperationBits hook) const;
  void ReportFailureOf(const char* operation) const;
  void RunHook(const char* name, void (Component::*hook)());

  Object* m_object = nullptr;
  uint64_t m_number = 0;  // order of creation
  int m_order = 0;
  bool m_enabled = true;
  bool m_awake = false;
  bool m_asleep = false;  // permanently: no hook ever runs
  bool m_started = false;
  bool m_live = false;                                // OnEnable has run and OnDisable not yet
  int m_update_place = -1, m_late_update_place = -1;  // indices in the World's lists
};
