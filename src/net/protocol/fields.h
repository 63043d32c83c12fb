// Any message's fields as the values that scripts know: numbers, flags, texts, messages and lists of them. Nothing
// stands for a message, text or byte string that is missing.
#pragma once

#include "engine/value.h"
#include "net/protocol/schema.h"

namespace Protocol {

Value ReadField(const Message& message, const FieldInfo& field);
// Throws when the field can't take the value.
void WriteField(Message& message, const FieldInfo& field, const Value& value);

}  // namespace Protocol
