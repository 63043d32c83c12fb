/*
 * Converts between a field's place in a message and a Value, with Visit supplying the place in its
 * real type. Envelope fields take a path of their own, and messages are checked against the schema
 * before they are stored.
 */
#include "net/protocol/fields.h"

namespace Protocol {

Value ReadField(const Message& message, const FieldInfo& field) {
  if (field.label == Label::Carried) return Ref<Record>(ReadCarried(message, field));
  return Visit(message, field, []<class T>(const T& place) -> Value {
    if constexpr (std::is_same_v<T, OptionalText>)
      return place.HasValue() ? Value(std::string(place)) : Value();
    else
      return Convert<T>::To(place);
  });
}

static void CheckType(const FieldInfo& field, const Value& value) {
  const auto message = Convert<Ref<Message>>::From(value);
  // Types are compared by the address of their Info. Null is allowed for a single message but not
  // as a list entry.
  if (message ? &message->Info() != field.message : field.label == Label::Repeated)
    throw CannotConvert(value, field.message->name);
}

void WriteField(Message& message, const FieldInfo& field, const Value& value) {
  if (field.label == Label::Carried) return WriteCarried(message, field, Convert<Ref<Message>>::From(value));
  // The whole list is checked before anything is assigned, so a wrong entry leaves the field as it
  // was.
  if (field.kind == Kind::Message && field.label == Label::Repeated)
    for (const Value& entry : value.ToList()) CheckType(field, entry);
  else if (field.kind == Kind::Message)
    CheckType(field, value);
  Visit(message, field, [&]<class T>(T& place) {
    if constexpr (std::is_same_v<T, OptionalText>)
      place = value.IsNothing() ? OptionalText() : OptionalText(value.ToText());
    else
      place = Convert<T>::From(value);
  });
}

}  // namespace Protocol
