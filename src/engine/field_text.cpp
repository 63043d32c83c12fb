/*
 * Finds fields by name, turns text into their values and picks the part of an object that fits a
 * reference. Lists are split and their entries read by the same function again.
 */
#include "engine/field_text.h"

#include "engine/component.h"
#include "engine/text.h"

const MemberInfo* FindField(const ClassInfo& info, const std::string& name) {
  // The name as written goes first, then the one with m_. Members that aren't fields don't count.
  for (const std::string& spelling : {name, "m_" + name})
    if (const MemberInfo* member = info.Find(spelling); member && member->field) return member;
  return nullptr;
}

Value ReadFieldText(const FieldType& field, const std::string& text) {
  // A backslash followed by n in the text becomes a line break.
  if (!field.element || *field.type == typeid(std::string)) return Replace(text, "\\n", "\n");
  const std::type_info& entry = *field.element->type;
  bool entries_have_blanks = entry == typeid(std::string) || entry == typeid(Vector2) || entry == typeid(Vector3);
  // For numbers "1 2 3" gives three entries; for points "1 2|3 4" gives two.
  bool by_blanks = text.find('|') == text.npos && !entries_have_blanks;
  Values values;
  for (const std::string& piece : Split(text, by_blanks ? " " : "|"))
    if (std::string trimmed = Trim(piece); !trimmed.empty()) values.push_back(ReadFieldText(*field.element, trimmed));
  return values;
}

Entity* FittingPart(const FieldType& field, Object& object) {
  auto accepts = field.element ? field.element->accepts : field.accepts;
  if (accepts(object)) return &object;
  for (Component* component : object.components())
    if (accepts(*component)) return component;
  return nullptr;
}
