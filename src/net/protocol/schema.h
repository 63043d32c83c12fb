// The tables behind the messages: what the codec, the scripts, the packet log and the tests walk.
#pragma once

#include <span>

#include "net/protocol/message.h"

namespace Protocol {

enum class Kind : uint8_t { Int32, Uint32, Int64, Uint64, Bool, Enumeration, Text, Bytes, Message };
// The messages that an envelope can hold are Carried: it holds one of them.
enum class Label : uint8_t { Optional, Required, Repeated, Carried };

struct FieldInfo {
  const char* name;
  const MessageInfo* message;          // of Kind::Message
  const EnumerationInfo* enumeration;  // of Kind::Enumeration
  int32_t initial;                     // the value of an enumeration that wasn't set
  uint16_t tag;
  uint16_t key;  // what stands before the value: tag and wire type
  uint16_t offset;
  uint16_t packet_id;  // the id under which this field of an envelope carries its message, or 0
  Kind kind;
  Label label;
  uint8_t numbers;  // how many plain numbers stand in a row up to this field
  bool secret;      // a password, token or key: never printed

  // Optional texts are plain; these are the ones that can be missing.
  bool MayBeMissing() const { return kind == Kind::Bytes || (kind == Kind::Text && label == Label::Required); }
};

struct MessageInfo {
  const char* name;
  std::span<const FieldInfo> fields;  // by rising tag, the carried ones last
  std::span<const uint16_t> places;   // place in `fields` + 1 by tag; 0 for tags that are not declared
  uint32_t own_fields;                // how many are not carried
  uint32_t size;                      // of the struct
  Message* (*make)();

  const FieldInfo* Find(uint64_t tag) const {
    return tag < places.size() && places[tag] ? &fields[places[tag] - 1] : nullptr;
  }
  const FieldInfo* Find(std::string_view name) const;
};

std::span<const MessageInfo* const> AllMessages();
std::span<const EnumerationInfo* const> AllEnumerations();
const MessageInfo* FindMessage(std::string_view name);

// Where a field's value stands: a number, std::string, OptionalText, Ref<Message>, a List of one of them, or a
// CarriedMessage. All Refs are alike, whatever message they refer to, and so are all lists of them.
template <class T>
T& Place(Message& message, const FieldInfo& field) {
  return *reinterpret_cast<T*>(reinterpret_cast<char*>(&message) + field.offset);
}
template <class T>
const T& Place(const Message& message, const FieldInfo& field) {
  return Place<T>(const_cast<Message&>(message), field);
}

// Calls `use` with a reference to the field as what it is.
template <class AnyMessage, class Use>
decltype(auto) Visit(AnyMessage& message, const FieldInfo& field, Use&& use) {
  auto as = [&]<class T>(T) -> decltype(auto) {
    return field.label == Label::Repeated ? use(Place<List<T>>(message, field)) : use(Place<T>(message, field));
  };
  switch (field.kind) {
    case Kind::Bool:
      return use(Place<bool>(message, field));
    case Kind::Enumeration:
    case Kind::Int32:
      return as(int32_t());
    case Kind::Uint32:
      return as(uint32_t());
    case Kind::Int64:
      return as(int64_t());
    case Kind::Uint64:
      return as(uint64_t());
    case Kind::Text:
    case Kind::Bytes:
      return field.MayBeMissing() ? use(Place<OptionalText>(message, field)) : as(std::string());
    case Kind::Message:
      return as(Ref<Message>());
  }
  throw Error("a message table names a kind of field that doesn't exist");
}

// The message that an envelope holds in this field, or null.
Ref<Message> ReadCarried(const Message& envelope, const FieldInfo& field);
// Throws when the field takes messages of another type.
void WriteCarried(Message& envelope, const FieldInfo& field, Ref<Message> message);

// The message in one line for logs: fields that differ from a new message's, secrets left out.
std::string Print(const Message& message);

}  // namespace Protocol
