// The base of managers and screens: a component that registers itself when it wakes and is found through its class.
// It never creates an object. A manager calls SetInstance(this, false) in Awake; a second one is refused with a log
// line. Twins that share their code name it as the Base.
#pragma once

#include "engine/component.h"
#include "foundation/singleton.h"

template <class T, class Base = Component>
class SingletonSmart : public Base {
 public:
  // The registered object, or null; dereferencing null throws.
  static const Live<T>& Instance() { return Slot(); }
  static bool IsNull() { return !Slot(); }
  static void SetInstance(T* object, bool force_change) {
    if (!force_change && !IsNull())
      LogSecondInstance(typeid(T));
    else
      Slot() = object;
  }

 private:
  static Live<T>& Slot() {
    static Live<T> slot;  // reads as null once the object is destroyed
    return slot;
  }
};
