// Fills placeholders: Format("{0} of {1:F2}", won, rate). It never fails on data: a placeholder without a matching
// argument or format stays in the text unchanged.
// {0:day|days} writes the first word where the argument is 1, else the second.
// Number formats: D2 (at least two digits), F1 (one decimal), N0 (thousands separators), P0 (percent), 00, 0.00,
// #,##0.#. Date formats: yyyy-MM-dd HH:mm:ss and its parts. By default a number has as many decimals as it needs.
#pragma once

#include <concepts>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <variant>

#include "engine/date_time.h"

class FormatArgument {
 public:
  template <std::signed_integral T>
  FormatArgument(T value) : store(int64_t(value)) {}
  template <std::unsigned_integral T>
  FormatArgument(T value) : store(uint64_t(value)) {}
  FormatArgument(bool value) : store(std::string_view(value ? "True" : "False")) {}
  FormatArgument(char) = delete;  // a number or a letter? say which
  FormatArgument(float value) : store(value) {}
  FormatArgument(double value) : store(value) {}
  FormatArgument(std::string_view value) : store(value) {}
  FormatArgument(const std::string& value) : store(std::string_view(value)) {}
  FormatArgument(const char* value) : store(std::string_view(value ? value : "")) {}
  FormatArgument(DateTime value) : store(value) {}

  std::variant<int64_t, uint64_t, float, double, std::string_view, DateTime> store;
};

// Formats one number, text or date.
std::string ToText(const FormatArgument& value, std::string_view form = {});

std::string FormatAll(std::string_view pattern, std::span<const FormatArgument> arguments);

template <class... Arguments>
std::string Format(std::string_view pattern, const Arguments&... arguments) {
  if constexpr (sizeof...(Arguments) == 0) {
    return FormatAll(pattern, {});
  } else {
    const FormatArgument all[] = {arguments...};
    return FormatAll(pattern, all);
  }
}
