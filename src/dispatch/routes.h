// A route names the queue in which a packet waits, whether it ends the waiting indicator, and its handler. Each family
// under answers/ lists its routes below its handlers:
//
//   const RouteTable<"ShopAnswers"> kRoutes = {
//       ROUTE(PID_BUY_RANK_GOODS_RES, Lobby, EndsWait, BuyRankGoodsRes),
//   };
//
// A handler takes `const Protocol::X&`, or `Ref<Protocol::X>` to keep the message, or the PacketId, or nothing. Scripts
// can replace it under the table's name (ShopAnswers.BuyRankGoodsRes), so it must be neither static nor inline.
#pragma once

#include "dispatch/refusal.h"
#include "engine/members.h"
#include "net/protocol/message.h"
#include "net/protocol/packet_id.h"

enum class Queue { Global, Lobby, Social, Battle };
enum class Wait { EndsWait, KeepsWait };

struct Route {
  // Ends the wait, then runs the handler. An awaited answer that lacks its message reaches the handler as a refusal, so
  // that the screen which asked is freed; where the message has no error code, this throws.
  void Deliver(Ref<Protocol::Message> message) const;

  Protocol::PacketId id;
  Queue queue;
  Wait wait;
  const std::type_info* message_type;  // null for a handler that takes no message
  void (*handle)(Protocol::PacketId id, Protocol::Message* message);
  MemberInfo handler;
};

const Route* FindRoute(Protocol::PacketId id, Queue queue);  // null if that queue doesn't take the id
std::span<const Route> AllRoutes();

// The handler of a packet that is accepted and has no effect.
void Ignore();

namespace routes {

template <auto kHandler>
Route Make(Protocol::PacketId id, Queue queue, Wait wait, const char* name, void (*)()) {
  return {id,
          queue,
          wait,
          nullptr,
          [](Protocol::PacketId, Protocol::Message*) { kHandler(); },
          members::Describe(name, kHandler)};
}

template <auto kHandler, class Parameter>
Route Make(Protocol::PacketId id, Queue queue, Wait wait, const char* name, void (*)(Parameter)) {
  using Plain = std::remove_cvref_t<Parameter>;
  Route route{id, queue, wait, nullptr, nullptr, members::Describe(name, kHandler)};
  if constexpr (std::is_same_v<Plain, Protocol::PacketId>) {
    route.handle = [](Protocol::PacketId id, Protocol::Message*) { kHandler(id); };
  } else if constexpr (std::is_base_of_v<Protocol::Message, Plain>) {
    route.message_type = &typeid(Plain);
    route.handle = [](Protocol::PacketId, Protocol::Message* message) { kHandler(*static_cast<Plain*>(message)); };
  } else {
    using Message = typename Plain::Type;
    route.message_type = &typeid(Message);
    route.handle = [](Protocol::PacketId, Protocol::Message* message) {
      kHandler(Plain(static_cast<Message*>(message)));
    };
  }
  return route;
}

template <size_t kSize>
struct FamilyName {
  constexpr FamilyName(const char (&name)[kSize]) { std::copy_n(name, kSize, text); }
  char text[kSize];
};

// Registers the routes, and their handlers as the operations of a class for scripts.
class Family {
 protected:
  Family(const char* name, const std::type_info& type, std::initializer_list<Route> rows);

 private:
  std::vector<MemberInfo> m_handlers;
  ClassInfo m_class;
};

}  // namespace routes

template <routes::FamilyName kName>
struct RouteTable : routes::Family {
  RouteTable(std::initializer_list<Route> rows) : Family(kName.text, typeid(RouteTable), rows) {}
};

#define ROUTE(id, queue, wait, handler) routes::Make<handler>(Protocol::id, Queue::queue, Wait::wait, #handler, handler)
