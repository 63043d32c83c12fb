// Messages filled by chance.
#pragma once

#include <random>

#include "net/protocol/schema.h"

// The same seed and numbers give the same messages, so a failing run can be repeated.
class MessageDice {
 public:
  // Most numbers come from `telling`: those that name something get past the first look-up.
  MessageDice(uint32_t seed, std::vector<int64_t> telling) : m_chance(seed), m_telling(std::move(telling)) {}

  // Gives 0 to count - 1; count must not be zero. Compared with 0 it serves as a chance of one in
  // count.
  uint32_t operator()(size_t count) { return uint32_t(m_chance() % count); }

  Ref<Protocol::Message> Filled(const Protocol::MessageInfo& info, int depth = 0) {
    Ref<Protocol::Message> message(info.make());
    for (const Protocol::FieldInfo& field : info.fields.first(info.own_fields)) {
      const bool is_optional = field.label != Protocol::Label::Required;
      // Required fields are filled regardless; optional ones are left out one time in eight, and
      // always from depth 4 on, which ends the nesting of optional messages.
      if (is_optional && ((*this)(8) == 0 || depth > 3)) continue;
      Protocol::Visit(*message, field, [&]<class T>(T& value) {
        // A string has size() too, so it is named here to be filled as one value and not entry by
        // entry.
        if constexpr (std::is_base_of_v<std::string, T> || !requires { value.size(); }) {
          Fill(value, field, depth);
        } else {
          // Lists get 0 to 3 entries, so empty ones occur as well.
          value.resize((*this)(4));
          for (auto& entry : value) Fill(entry, field, depth);
        }
      });
    }
    return message;
  }

 private:
  template <class T>
  void Fill(T& value, const Protocol::FieldInfo& field, int depth) {
    // Must come before the arithmetic case, which bool would match too.
    if constexpr (std::is_same_v<T, bool>)
      value = (*this)(2);
    else if constexpr (std::is_arithmetic_v<T>)
      value = T(Number(field));
    else if constexpr (std::is_same_v<T, Ref<Protocol::Message>>)
      value = Filled(*field.message, depth + 1);
    else
      value = T("<color=red>{0}");
  }

  int64_t Number(const Protocol::FieldInfo& field) {
    // Seven times in eight an enumeration gets a declared value, otherwise a number it may not
    // know.
    if (field.enumeration && (*this)(8) != 0)
      return field.enumeration->values[(*this)(field.enumeration->count)].number;
    return m_telling[(*this)(m_telling.size())];
  }

  std::mt19937 m_chance;
  std::vector<int64_t> m_telling;
};
