#include "dispatch/open_requests.h"

#include "dispatch/message_handler.h"
#include "dispatch/refusal.h"
#include "net/protocol/packets.h"
#include "net/protocol/schema.h"

namespace {

using Protocol::PacketId;

// Refused, these do more than free a screen: they lead back to the sign-in, out of a battle that still runs, or end an
// order that has been paid.
constexpr PacketId kOnlyFromTheServer[] = {
    Protocol::PID_LOGINRES,        Protocol::PID_LOGIN_ACCOUNT_RES,    Protocol::PID_SELECT_AREA_RES,
    Protocol::PID_CREATE_ROLE_RES, Protocol::PID_RECONNECT_BATTLE_RES, Protocol::PID_APPLE_RECEIPT_VERIFY_RES};

// A battle is rebuilt as a whole after the login, or is over.
bool IsOfABattle(PacketId id) {
  const Protocol::FieldInfo* envelope = Protocol::FindPacket(id).in_packet;
  return envelope && envelope->packet_id == Protocol::PID_BATTLE_MESSAGE;
}

// PID_X_RES or PID_X_RET for PID_X_REQ. Zero where a refusal can't tell anything.
std::map<PacketId, PacketId> FindAnswers() {
  std::map<std::string, PacketId, std::less<>> by_stem;
  const Protocol::EnumerationInfo& ids = Describe(PacketId());
  const auto each = [&ids](auto visit) {
    for (uint32_t i = 0; i < ids.count; ++i) visit(std::string(ids.values[i].name), PacketId(ids.values[i].number));
  };
  each([&](const std::string& name, PacketId id) {
    const bool can_refuse =
        RefusalInPlaceOf(id, Refusal::kLineLost) && !IsOfABattle(id) && !std::ranges::count(kOnlyFromTheServer, id);
    if (can_refuse && (name.ends_with("RES") || name.ends_with("RET"))) by_stem[name.substr(0, name.size() - 3)] = id;
  });
  std::map<PacketId, PacketId> answers;
  each([&](const std::string& name, PacketId id) {
    if (!name.ends_with("REQ")) return;
    if (auto answer = by_stem.find(name.substr(0, name.size() - 3)); answer != by_stem.end())
      answers[id] = answer->second;
  });
  return answers;
}

}  // namespace

void OpenRequests::Add(PacketId request) {
  static const std::map<PacketId, PacketId> answers = FindAnswers();
  if (const PacketId* answer = Find(answers, request)) m_open.push_back(*answer);
}

void OpenRequests::Remove(PacketId answer) {
  if (const auto open = std::ranges::find(m_open, answer); open != m_open.end()) m_open.erase(open);
}

void OpenRequests::LoseAll() {
  m_lost.insert(m_lost.end(), m_open.begin(), m_open.end());
  m_open.clear();
}

void OpenRequests::RefuseLost() {
  for (PacketId id : std::exchange(m_lost, {})) {
    m_open.push_back(id);  // until it is handled: the next line may be lost before that
    MessageHandler::Instance()->OnMsg(Protocol::Wrap(id, RefusalInPlaceOf(id, Refusal::kLineLost)));
  }
}
