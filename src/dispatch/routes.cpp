/*
 * Collects the routes of the packets and delivers messages to their handlers. A Family appends its
 * rows to one shared list when it is constructed; FindRoute looks a packet up in an index of that
 * list, and Deliver ends the wait, checks the message and calls the handler.
 */
#include "dispatch/routes.h"

#include "dispatch/message_send.h"
#include "engine/log.h"
#include "net/protocol/packets.h"
#include "net/protocol/schema.h"
#include "ui/waiting_res_mgr.h"

namespace {

// A local static exists from the first call on, so families constructed during static
// initialization can register in whatever order their files come.
std::vector<Route>& Registered() {
  static std::vector<Route> all;
  return all;
}

// Several routes may share a handler.
std::vector<MemberInfo> HandlersOf(std::initializer_list<Route> rows) {
  std::vector<MemberInfo> handlers;
  for (const Route& row : rows)
    if (!std::ranges::count(handlers, row.handler.operation, &MemberInfo::operation)) handlers.push_back(row.handler);
  return handlers;
}

// The cover stays while another answer is awaited, but not for ever: that one may never come.
void EndWait() {
  if (WaitingResMgr::IsNull()) return;
  WaitingResMgr& waiting = *WaitingResMgr::Instance();
  const float seconds = MessageSend::IsNull() ? 0 : MessageSend::Instance()->m_open.SecondsToBlock();
  if (seconds > 0)
    waiting.Invoke(&WaitingResMgr::Hide, seconds);
  else
    waiting.Hide();
}

}  // namespace

// m_class is built from m_handlers, so the class must keep declaring m_handlers first.
routes::Family::Family(const char* name, const std::type_info& type, std::initializer_list<Route> rows)
    : m_handlers(HandlersOf(rows)), m_class(name, type, nullptr, nullptr, m_handlers) {
  Registered().insert(Registered().end(), rows);
}

void Route::Deliver(Ref<Protocol::Message> message) const {
  const int32_t* code = FindErrorCode(message);
  const bool is_lost = code && *code == Refusal::kLineLost;  // nobody waits for it any more
  if (wait == Wait::EndsWait && !is_lost) EndWait();
  if (message_type && !message) {
    if (wait == Wait::EndsWait) message = RefusalInPlaceOf(id, Refusal::kNoMessage);
    if (!message) throw Error("the packet brings no message");
    WriteLog(LogLevel::Error, std::string(Protocol::NameOf(id)) + ": the packet brings no message");
  }
  // The handler casts without a check of its own, so the exact type is compared here; a derived
  // message is refused too.
  if (message_type && *message_type != typeid(*message)) throw Error("the handler takes another message");
  handle(id, message.get());
}

const Route* FindRoute(Protocol::PacketId id, Queue queue) {
  // Built once, with pointers into the shared list: families have to be registered before the
  // first call.
  static const auto index = [] {
    std::map<std::pair<Protocol::PacketId, Queue>, const Route*> index;
    for (const Route& route : AllRoutes()) index[{route.id, route.queue}] = &route;
    return index;
  }();
  const Route* const* found = Find(index, std::pair(id, queue));
  return found ? *found : nullptr;
}

std::span<const Route> AllRoutes() { return Registered(); }

void Ignore() {}
