// The tables behind the messages: what the codec, the scripts, the packet log and the tests walk.
#pragma once

#include <span>

#include "engine/value.h"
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
  bool IsText() const { return kind == Kind::Bytes || (kind == Kind::Text && label == Label::Required); }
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
const MessageInfo* FindMessage(std::string_view name);

// Where a field's value stands: a number, std::string, Text, Ref<Message>, a List of one of them, or a CarriedMessage.
// All Refs are alike, whatever message they refer to, and so are all lists of them.
template <class T>
T& Place(Message& message, const FieldInfo& field) {
  return *reinterpret_cast<T*>(reinterpret_cast<char*>(&message) + field.offset);
}
template <class T>
const T& Place(const Message& message, const FieldInfo& field) {
  return Place<T>(const_cast<Message&>(message), field);
}

// A field as a value of the kind that scripts know: numbers, flags, texts, messages and lists of them. Nothing stands
// for a message, text or byte string that is missing.
Value Read(const Message& message, const FieldInfo& field);
void Write(Message& message, const FieldInfo& field, const Value& value);

// The message in one line for logs: fields that differ from a new message's, secrets left out.
std::string Print(const Message& message);

}  // namespace Protocol
