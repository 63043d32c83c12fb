// The error code of an answer, and the ways to report it. A handler begins with
//
//   if (Refusal refusal{answer}) return refusal.Box<Protocol::GoodsError>();
//
// A refusal changes nothing of the player's state. Before returning, undo whatever the request locked: a mask, a hidden
// button, a "pending" flag.
#pragma once

#include <functional>
#include <source_location>

#include "net/protocol/message.h"
#include "net/protocol/packet_id.h"

namespace Protocol {
struct FieldInfo;
}

// The field "errorCode" or one of its other spellings; null if the message has none.
const Protocol::FieldInfo* ErrorCodeField(const Protocol::MessageInfo& message);

// Where an answer's error code stands; null without a message or a code.
int32_t* FindErrorCode(const Ref<Protocol::Message>& answer);

// An answer of that id that refuses with this code; null where its message has no error code.
Ref<Protocol::Message> RefusalInPlaceOf(Protocol::PacketId id, int32_t code);

class Refusal {
 public:
  using Confirm = std::function<void()>;
  static constexpr int32_t kNoMessage = -1;  // the code of an answer that arrived without its message
  // Of one that was lost with its line. The player is told nothing, and what he would confirm happens at once. It comes
  // from the client alone: a server's own -2 arrives as kNoMessage.
  static constexpr int32_t kLineLost = -2;

  explicit Refusal(const Protocol::Message& answer);  // throws if the message has no error code
  explicit operator bool() const { return code != 0; }
  bool IsLost() const { return code == kLineLost; }

  // Closes the popup that the granted answer closes: what it offers may have been done before the line broke. A real
  // refusal leaves it open for another try.
  //
  //   return refusal.IfLost(&SkillLevelUpMgr::Hide).Box<Protocol::HeroUpgradeError>();
  const Refusal& IfLost(void (*close)()) const {
    if (IsLost()) close();
    return *this;
  }
  template <class Manager, class... Parameters, class... Arguments>
  const Refusal& IfLost(void (Manager::*close)(Parameters...), Arguments... arguments) const {
    if (IsLost())
      if (const auto manager = Manager::Instance()) ((*manager).*close)(arguments...);
    return *this;
  }

  // The error box with the text of "Protocol.<Enumeration>.<name of the code>".
  template <class Enumeration>
  void Box(Confirm confirm = nullptr) const {
    Box(IdIn<Enumeration>(), std::move(confirm));
  }
  // The error box and the hint with the text of a language id, or with the id itself if it has no text. "{0}" in the id
  // stands for the code: Hint("FriendError{0}").
  void Box(std::string_view id, Confirm confirm = nullptr) const;
  void Hint(std::string_view id) const;
  // A hint, and a log line, of the text followed by the code.
  void HintWithCode(std::string_view text) const;
  void Log(std::string_view text, std::source_location where = std::source_location::current()) const;

  // The language id of the code in an error enumeration.
  template <class Enumeration>
  std::string IdIn() const {
    const Protocol::EnumerationInfo& errors = Describe(Enumeration());
    return std::string(errors.name) + "." + std::string(errors.NameOf(code));
  }

  const int32_t code;
};
