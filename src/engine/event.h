// What a control tells when it is used, as a field of a component:
//
//   Event<> m_click;  Event<float> m_change;
//   m_click.Add([this] { OnClose(); });
//   m_click();                            // tells it: first the calls bound in a template, then the listeners
//
// Each listener runs in its own guard. One that is added while the event is told is called from the next time on.
#pragma once

#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "engine/live.h"
#include "engine/value.h"

struct MemberInfo;

// A call that a template binds to an event.
struct BoundCall {
  Live<Entity> target;
  const MemberInfo* operation = nullptr;
  Values arguments{};            // fixed ones
  bool takes_new_value = false;  // hands on what the event brings instead
};

class EventBase {
 public:
  EventBase();
  ~EventBase();
  EventBase(const EventBase&) = delete;

  void Bind(BoundCall call);
  std::span<const BoundCall> bound() const;
  void Remove(int listener);
  void RemoveAll();  // the listeners; calls bound in the template stay

 protected:
  using Listener = std::shared_ptr<const void>;
  int AddListener(Listener listener);
  void Tell(const Values& values, const std::function<void(const void*)>& call) const;
  bool IsEmpty() const { return !m_store; }

 private:
  struct Store;
  std::unique_ptr<Store> m_store;
};

template <class... Arguments>
class Event : public EventBase {
 public:
  using Callback = std::function<void(Arguments...)>;

  // Gives the number by which the listener can be removed.
  int Add(Callback callback) { return AddListener(std::make_shared<const Callback>(std::move(callback))); }
  void operator()(Arguments... arguments) const {
    if (IsEmpty()) return;
    Tell({Value(arguments)...}, [&](const void* listener) { (*static_cast<const Callback*>(listener))(arguments...); });
  }
};
