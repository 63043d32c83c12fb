/*
 * Keeps the requests whose answers are still outstanding in m_open, oldest first, each paired with
 * the answer id worked out from the packet names. Add appends to that list and Remove takes out
 * the oldest entry that a given answer fits. BlockInput sets a deadline on the newest entry, and
 * SecondsToBlock and IsAwaited read the deadlines. When the line breaks, LoseAll moves everything
 * to m_lost. AnswerLost later empties that list, either by asking again or by queueing a refusal
 * made on the client.
 */
#include "dispatch/open_requests.h"

#include "dispatch/message_handler.h"
#include "dispatch/message_send.h"
#include "dispatch/refusal.h"
#include "engine/world.h"
#include "net/protocol/codec.h"
#include "net/protocol/packets.h"
#include "net/protocol/schema.h"

namespace {

using Protocol::PacketId;

// Refused, these do more than free a screen: they lead back to the sign-in, out of a battle that still runs, or end an
// order that has been paid.
constexpr PacketId kOnlyFromTheServer[] = {
    Protocol::PID_LOGINRES,        Protocol::PID_LOGIN_ACCOUNT_RES,    Protocol::PID_SELECT_AREA_RES,
    Protocol::PID_CREATE_ROLE_RES, Protocol::PID_RECONNECT_BATTLE_RES, Protocol::PID_APPLE_RECEIPT_VERIFY_RES};

// These only ask, for what a page shows. Refused, they would leave it empty.
constexpr PacketId kQuestions[] = {Protocol::PID_ACTIVITY_RANK_INFO_REQ,
                                   Protocol::PID_CHALLENGE_BATTLE_OPEN_TIME_REQ,
                                   Protocol::PID_CHALLENGE_BATTLE_RANK_REQ,
                                   Protocol::PID_CHALLENGE_BATTLE_RECORD_REQ,
                                   Protocol::PID_DAILY_TASK_INFO_REQ,
                                   Protocol::PID_ENTER_SHOP_REQ,
                                   Protocol::PID_EQUIP_COMPOSE_INFO_REQ,
                                   Protocol::PID_GET_GUILD_BATTLE_RANK_REQ,
                                   Protocol::PID_GET_GUILD_BOSS_INFO_REQ,
                                   Protocol::PID_GET_GUILD_USE_HERO_REQ,
                                   Protocol::PID_GUILD_APPLY_LIST_REQ,
                                   Protocol::PID_GUILD_CHECK_SUPPLICATION_RECORD_REQ,
                                   Protocol::PID_GUILD_CHECK_SUPPLICATION_REQ,
                                   Protocol::PID_GUILD_INFO_REQ,
                                   Protocol::PID_GUILD_INVITE_LIST_REQ,
                                   Protocol::PID_GUILD_LIST_REQ,
                                   Protocol::PID_GUILD_MEMBER_LIST_REQ,
                                   Protocol::PID_GUILD_RECOMMEND_ROLE_REQ,
                                   Protocol::PID_GUILD_SEARCH_REQ,
                                   Protocol::PID_JIGSAW_INFO_REQ,
                                   Protocol::PID_LEADERBOARD_REQ,
                                   Protocol::PID_MILL_INFO_REQ,
                                   Protocol::PID_REBACK_CODE_REQ,
                                   Protocol::PID_RECOMMEND_FRIEND_REQ,
                                   Protocol::PID_SCORE_ACT_LEADERBOARD_REQ,
                                   Protocol::PID_SEARCH_PLAYER_REQ,
                                   Protocol::PID_TEAM_DETAILINFO_REQ};

// A battle is rebuilt as a whole after the login, or is over.
bool IsOfABattle(PacketId id) {
  // An id that isn't carried inside another packet has no envelope and counts as outside a battle.
  const Protocol::FieldInfo* envelope = Protocol::FindPacket(id).in_packet;
  return envelope && envelope->packet_id == Protocol::PID_BATTLE_MESSAGE;
}

// PID_X_RES or PID_X_RET for PID_X_REQ.
std::map<PacketId, PacketId> FindAnswers() {
  // The key is the name without its last three letters, underscore included: PID_MILL_INFO_REQ is
  // looked up as "PID_MILL_INFO_".
  std::map<std::string, PacketId, std::less<>> by_stem;
  const Protocol::EnumerationInfo& ids = Describe(PacketId());
  const auto each = [&ids](auto visit) {
    for (uint32_t i = 0; i < ids.count; ++i) visit(std::string(ids.values[i].name), PacketId(ids.values[i].number));
  };
  each([&](const std::string& name, PacketId id) {
    // An answer left out here gives its request no entry in the result, so Add never records that
    // request and it is never refused.
    if (IsOfABattle(id) || std::ranges::count(kOnlyFromTheServer, id)) return;
    // If a stem has both endings, the one listed later wins.
    if (name.ends_with("RES") || name.ends_with("RET")) by_stem[name.substr(0, name.size() - 3)] = id;
  });
  std::map<PacketId, PacketId> answers;
  // This needs a second pass, since a request may be listed before its answer.
  each([&](const std::string& name, PacketId id) {
    if (!name.ends_with("REQ")) return;
    if (auto answer = by_stem.find(name.substr(0, name.size() - 3)); answer != by_stem.end())
      answers[id] = answer->second;
  });
  return answers;
}

// A missing message gives an empty string, so two requests of one id that both carry none compare
// as equal.
std::string BytesOf(const Ref<Protocol::Message>& message) {
  std::string bytes, reason;
  if (message) Protocol::Encode(*message, bytes, reason);
  return bytes;
}

}  // namespace

void OpenRequests::Add(PacketId id, Ref<Protocol::Message> message) {
  // Built once, at the first call, because it walks all packet ids twice. A request without a
  // known answer isn't recorded, so BlockInput gives false for it.
  static const std::map<PacketId, PacketId> answers = FindAnswers();
  if (const PacketId* answer = Find(answers, id)) m_open.push_back({id, std::move(message), *answer});
}

// Takes out one entry only. If two requests of a kind are open, the first answer settles the older
// one and the second still waits. An answer that nothing here expects changes nothing.
void OpenRequests::Remove(PacketId answer) {
  if (const auto open = std::ranges::find(m_open, answer, &Request::answer); open != m_open.end()) m_open.erase(open);
}

// Looks only at the last entry, so it has to follow the Add of the same request before another one
// is added.
bool OpenRequests::BlockInput(PacketId id) {
  if (m_open.empty() || m_open.back().id != id) return false;
  const double now = World::Current().clock.unscaled_time;
  // An older request of this kind that the player no longer waits for would count as answered in place of this one, and
  // the input would stay blocked.
  std::erase_if(
      m_open, [&](const Request& open) { return open.id == id && open.blocks_until != 0 && open.blocks_until <= now; });
  // Blocked at 100 s, the input is held until 115 s at the latest. Until this line a new request
  // has 0 here, which is why the clean-up above spares entries with 0.
  m_open.back().blocks_until = now + kLongestBlock;
  return true;
}

// The entries stay in the list: their answers are still to come, and if the line breaks they still
// have to be refused.
void OpenRequests::FreeInput() {
  for (Request& request : m_open) request.blocks_until = 0;
}

// Gives the time to the latest deadline: at 100 s, deadlines of 103 and 112 give 12. The search
// starts from the present, so expired deadlines and zeros give 0, never less. A request whose
// answer has no handler doesn't count.
float OpenRequests::SecondsToBlock() const {
  double until = World::Current().clock.unscaled_time;
  const double now = until;
  for (const Request& request : m_open)
    if (request.blocks_until > until && MessageHandler::Instance()->Handles(request.answer))
      until = request.blocks_until;
  return float(until - now);
}

// After its deadline a request is still open but no longer awaited.
bool OpenRequests::IsAwaited(PacketId id) const {
  return std::ranges::any_of(m_open, [id](const Request& open) {
    return open.id == id && open.blocks_until > World::Current().clock.unscaled_time;
  });
}

// Compares the encoded content, since the same question may have been built anew in another
// message object.
bool OpenRequests::IsOpen(const Request& question) const {
  return std::ranges::any_of(m_open, [&](const Request& open) {
    return open.id == question.id && BytesOf(open.message) == BytesOf(question.message);
  });
}

void OpenRequests::LoseAll() {
  // Comes before the move, so that requests which AnswerLost puts back into m_open don't block the
  // input by an old deadline.
  FreeInput();
  // Appends, so that requests from an earlier break that haven't been dealt with yet are kept.
  std::ranges::move(m_open, std::back_inserter(m_lost));
  m_open.clear();
}

void OpenRequests::AnswerLost() {
  const bool pages_are_open = MessageHandler::Instance()->IsInState(MessageHandler::eState::Lobby);
  // The list is emptied before the loop, so that a line lost during it fills a fresh m_lost and
  // not the one being walked.
  for (Request& lost : std::exchange(m_lost, {})) {
    if (pages_are_open && std::ranges::count(kQuestions, lost.id)) {
      // Outside the lobby state a question isn't repeated but falls to the branch below, like any
      // other request.
      if (!IsOpen(lost)) MessageSend::Send(lost.id, std::move(lost.message));
    } else if (auto refusal = RefusalInPlaceOf(lost.answer, Refusal::kLineLost)) {
      const PacketId answer = lost.answer;
      m_open.push_back(std::move(lost));  // until it is handled: the next line may be lost before that
      // Queued as if it had arrived, so that the ordinary handler of this answer does the
      // releasing.
      MessageHandler::Instance()->Enqueue(Protocol::Wrap(answer, refusal));
    }
  }
}
