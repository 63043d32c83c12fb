/*
 * Parses a JSON object once and copies its members into a map, so that later questions need
 * neither the parser nor the source text. Each value is kept as text, and also as a number where
 * it is a whole one that fits 32 bits.
 */
#include "boot/json_object.h"

#include <simdjson.h>

#include "engine/list.h"

JsonObject::JsonObject(std::string_view json) {
  simdjson::dom::parser parser;
  for (auto [key, value] : simdjson::dom::object(parser.parse(std::string(json)))) {
    Member member;
    member.text = value.is_string() ? std::string(std::string_view(value)) : simdjson::to_string(value);
    int64_t number = 0;
    // 3000000000, 1.5 and the string "5" have text but no number.
    if (value.get(number) == simdjson::SUCCESS && number == int32_t(number)) member.number = int32_t(number);
    m_members[std::string(key)] = std::move(member);  // of duplicate names the last one wins
  }
}

const std::string& JsonObject::Text(std::string_view key) const { return At(m_members, key).text; }

bool JsonObject::IsNumber(std::string_view key) const {
  const Member* member = Find(m_members, key);
  return member && member->number;
}

int32_t JsonObject::Number(std::string_view key) const {
  const Member& member = At(m_members, key);
  if (!member.number) throw Error("\"" + std::string(key) + "\" is no whole number: " + member.text);
  return *member.number;
}
