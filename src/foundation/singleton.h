// The base of plain single objects, above all the configuration tables: made on first use, and made afresh to load a
// table again. A replaced object lives on, since others may still hold what it gave out.
#pragma once

#include <atomic>
#include <memory>
#include <mutex>
#include <typeinfo>

void LogSecondInstance(const std::type_info& type);
void KeepForGood(const void* object);

template <class T>
class Singleton {
 public:
  // Never null.
  static T* Instance() {
    if (T* object = _instance.load(std::memory_order_acquire)) return object;
    std::lock_guard guard(_lock);
    return _instance ? _instance.load() : Store(std::make_unique<T>());
  }
  static T* CreateInstance() {
    std::lock_guard guard(_lock);
    return Store(std::make_unique<T>());
  }
  static void SetInstance(std::unique_ptr<T> object, bool force_change) {
    std::lock_guard guard(_lock);
    if (!force_change && !IsNull())
      LogSecondInstance(typeid(T));
    else
      Store(std::move(object));
  }
  static bool IsNull() { return !_instance; }

 private:
  static T* Store(std::unique_ptr<T> object) {
    T* stored = object.release();
    KeepForGood(stored);
    _instance.store(stored, std::memory_order_release);
    return stored;
  }

  static inline std::atomic<T*> _instance = nullptr;
  static inline std::mutex _lock;
};
