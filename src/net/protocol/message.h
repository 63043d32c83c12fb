// What all messages share. The structs themselves are made from the *.proto files of this folder while building:
// include the file of a family (net/protocol/login.h for login.proto), or declare the message where its name is enough.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/list.h"
#include "engine/ref.h"

namespace Protocol {

struct MessageInfo;

// A text or byte string that can be missing: an empty one is sent, a missing one isn't. A missing one reads as empty.
class OptionalText : public std::string {
 public:
  OptionalText() = default;
  template <class T>
  requires(!std::is_same_v<std::remove_cvref_t<T>, OptionalText> && std::is_constructible_v<std::string, T>)
      OptionalText(T&& text)
      : std::string(std::forward<T>(text)), m_given(true) {}
  bool HasValue() const { return m_given || !empty(); }

 private:
  bool m_given = false;
};

struct Message : Record {
  Message() = default;
  Message(const Message& other);
  Message& operator=(const Message& other);

  // Name and fields, for code that handles any message: see schema.h.
  virtual const MessageInfo& Info() const = 0;

  // The bytes of fields that arrived and that the schema doesn't know; they are sent on behind the known ones.
  std::string* GetExtensionObject(bool create_if_missing);
  const std::string* GetExtensionObject() const { return m_unknown.get(); }

 private:
  std::unique_ptr<std::string> m_unknown;
};

// The one message that an envelope holds, and the tag of its field.
struct CarriedMessage {
  Ref<Message> message;
  uint32_t tag = 0;
};

// A field of an envelope. All of them share one place (they are the members of a union, alike in memory), and each
// reads as null unless it is the one that was set.
template <class T, uint32_t kTag>
class Carried : private CarriedMessage {
 public:
  Carried() = default;
  Carried(const Carried&) = default;
  Carried& operator=(const Carried& other) { return *this = Ref<T>(other); }
  Carried& operator=(Ref<T> carried) {
    if (!carried && tag != kTag) return *this;  // what another field holds stays
    tag = kTag;
    message = carried;
    return *this;
  }
  T* get() const { return tag == kTag ? static_cast<T*>(message.get()) : nullptr; }
  T& operator*() const {
    if (!get()) ThrowNull(typeid(T*));
    return *get();
  }
  T* operator->() const { return &**this; }
  operator Ref<T>() const { return Ref<T>(get()); }
  explicit operator bool() const { return get() != nullptr; }
};

struct EnumerationInfo {
  struct Value {
    int32_t number;
    const char* name;
  };
  const char* name;     // with the namespace, as language ids have it: "Protocol.LoginError"
  const Value* values;  // by rising number
  uint32_t count;

  // The name of a number, or an empty text when the enumeration doesn't declare it.
  std::string_view NameOf(int32_t number) const;
  bool Declares(int32_t number) const;
};

// Every enumeration of the schema has its table: Describe(LoginError()).
template <class Enumeration>
std::string_view NameOf(Enumeration value) {
  return Describe(value).NameOf(value);
}

}  // namespace Protocol
