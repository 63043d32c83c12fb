// The members of one JSON object, asked for by name.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/ref.h"

class JsonObject : public Record {
 public:
  explicit JsonObject(std::string_view json);  // throws what is wrong with it

  bool Has(std::string_view key) const { return m_members.contains(key); }
  // The value as text, whatever it is; throws when there is none.
  const std::string& Text(std::string_view key) const;
  bool IsNumber(std::string_view key) const;
  int32_t Number(std::string_view key) const;  // throws when there is none or it is no whole number

 private:
  struct Member {
    std::string text;
    std::optional<int32_t> number;
  };
  std::map<std::string, Member, std::less<>> m_members;
};
