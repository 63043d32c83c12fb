// An event with any number of listeners, usually a field of a component:
//
//   Event<> m_click;  Event<float> m_change;
//   m_click.Add(this, [this] { OnClose(); });  // removed with its owner; without one it stays until Remove
//   m_click();                                 // raises it: first the calls bound in a template, then the listeners
//
// Each listener runs in its own guard. A listener may add or remove listeners, or destroy the event: a removed one is
// no longer called, and an added one is first called the next time.
#pragma once

#include <functional>
#include <span>
#include <vector>

#include "engine/live.h"
#include "engine/value.h"

class Counterparts;
struct MemberInfo;

// A call that a template binds to an event.
struct BoundCall {
  Live<Entity> target;
  const MemberInfo* operation = nullptr;
  Values arguments{};            // fixed ones
  bool takes_new_value = false;  // passes the event's value instead
};

class EventBase {
 public:
  EventBase() = default;
  EventBase(const EventBase&) = delete;
  virtual ~EventBase() = default;

  void Bind(BoundCall call);  // throws when the operation needs more arguments than it would get
  std::span<const BoundCall> bound() const;
  bool HasListeners() const;  // calls bound in the template included
  virtual size_t ValueCount() const = 0;
  // For scripts: the listener gets the event's values untyped.
  virtual int AddUntyped(const Entity* owner, Function listener) = 0;

  void CopyBound(const EventBase& original, const Counterparts& counterparts);
  void Remove(int listener);
  void RemoveOf(const Entity* owner);
  void RemoveAll();  // the listeners; calls bound in the template stay

 protected:
  struct Listener : Record {
    int number = 0;
    bool has_owner = false;
    bool removed = false;
    Live<const Entity> owner;
    bool Counts() const { return !removed && (!has_owner || owner); }
  };
  int AddListener(const Entity* owner, Ref<Listener> listener);
  void Tell(const std::function<Values()>& values, const std::function<void(const Listener&)>& call) const;

 private:
  struct Store : Record {
    std::vector<BoundCall> bound;
    std::vector<Ref<Listener>> listeners;
    int last = 0;
  };
  Store& Made();
  void RemoveWhere(const std::function<bool(const Listener&)>& condition);
  Ref<Store> m_store;  // made for the first listener
};

template <class... Arguments>
class Event : public EventBase {
 public:
  using Callback = std::function<void(Arguments...)>;

  // Returns the id for Remove.
  int Add(const Entity* owner, Callback callback) {
    auto listener = New<Typed>();
    listener->callback = std::move(callback);
    return AddListener(owner, listener);
  }
  int Add(Callback callback) { return Add(nullptr, std::move(callback)); }
  int AddUntyped(const Entity* owner, Function listener) override {
    return Add(owner, [listener = std::move(listener)](Arguments... arguments) {
      listener(Values{Convert<std::remove_cvref_t<Arguments>>::To(arguments)...});
    });
  }
  size_t ValueCount() const override { return sizeof...(Arguments); }

  void operator()(Arguments... arguments) const {
    Tell([&] { return Values{Convert<std::remove_cvref_t<Arguments>>::To(arguments)...}; },
         [&](const Listener& listener) { static_cast<const Typed&>(listener).callback(arguments...); });
  }

 private:
  struct Typed : Listener {
    Callback callback;
  };
};
