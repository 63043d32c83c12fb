/*
 * Holds the look-ups in the message tables, the copying of a message's unknown data, and the
 * access to carried messages. The binary searches depend on sorted tables: enumeration values by
 * number, messages by name.
 */
#include "net/protocol/schema.h"

namespace Protocol {

Message::Message(const Message& other) : Record(other) { *this = other; }

Message& Message::operator=(const Message& other) {
  // Each message owns its unknown data, so the text is copied and not shared. The copy is made
  // before the old text is released, which keeps self-assignment working.
  m_unknown = other.m_unknown ? std::make_unique<std::string>(*other.m_unknown) : nullptr;
  return *this;
}

std::string* Message::GetExtensionObject(bool create_if_missing) {
  if (!m_unknown && create_if_missing) m_unknown = std::make_unique<std::string>();
  return m_unknown.get();
}

// Tries the place the number would have without gaps, then searches. With values 1, 2, 5, the
// number 2 is found at place 1, but 5 points to place 4, beyond the count of 3, and takes the
// search. A number below the first wraps round to a huge place and fails the same test. The table
// must have at least one value.
static const EnumerationInfo::Value* FindValue(const EnumerationInfo& info, int32_t number) {
  // Most enumerations have no gaps.
  if (const uint32_t place = uint32_t(number) - uint32_t(info.values[0].number); place < info.count)
    if (info.values[place].number == number) return &info.values[place];
  auto* end = info.values + info.count;
  auto* place = std::lower_bound(info.values, end, number, [](auto& value, int32_t n) { return value.number < n; });
  return place != end && place->number == number ? place : nullptr;
}

std::string_view EnumerationInfo::NameOf(int32_t number) const {
  const Value* value = FindValue(*this, number);
  return value ? value->name : "";
}

bool EnumerationInfo::Declares(int32_t number) const { return FindValue(*this, number); }

const FieldInfo* MessageInfo::Find(std::string_view wanted) const {
  for (const FieldInfo& field : fields)
    if (wanted == field.name) return &field;
  return nullptr;
}

const MessageInfo* FindMessage(std::string_view name) {
  auto all = AllMessages();
  auto place = std::lower_bound(all.begin(), all.end(), name, [](auto* info, auto& n) { return info->name < n; });
  return place != all.end() && (*place)->name == name ? *place : nullptr;
}

Ref<Message> ReadCarried(const Message& envelope, const FieldInfo& field) {
  const auto& carried = Place<CarriedMessage>(envelope, field);
  // The tag tells which of the envelope's carried fields is in use; the others read as null.
  return carried.tag == field.tag ? carried.message : nullptr;
}

void WriteCarried(Message& envelope, const FieldInfo& field, Ref<Message> message) {
  auto& carried = Place<CarriedMessage>(envelope, field);
  // Place casts without checking, so a message of the wrong type has to be stopped here. Types are
  // compared by the address of their table.
  if (message && &message->Info() != field.message)
    throw Error(std::string(field.name) + " takes no " + message->Info().name);
  if (message)
    carried = {message, field.tag};
  else if (carried.tag == field.tag)
    carried = {};
}

}  // namespace Protocol
