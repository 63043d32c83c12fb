// What all messages share. The structs themselves are made from the *.proto files of this folder while building:
// include the file of a family (net/protocol/login.h for login.proto), or net/protocol/forward.h where a name is
// enough.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/list.h"
#include "engine/ref.h"

namespace Protocol {

struct MessageInfo;

// A text or byte string that can be missing: an empty one is sent, a missing one isn't. A missing one reads as empty.
class Text : public std::string {
 public:
  Text() = default;
  template <class T>
  requires(!std::is_same_v<std::remove_cvref_t<T>, Text> && std::is_constructible_v<std::string, T>) Text(T&& text)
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
