/*
 * Fills placeholders by writing each argument out as text. FormatAll cuts the pattern up and
 * passes each argument with its form to WriteArgument, which handles word choices, texts and dates
 * at once. Numbers go through ReadForm, WriteOut and Write. They are rounded on their decimal
 * digits, not in binary, so 1.005 with F2 gives 1.01. A form that doesn't suit comes back as an
 * empty optional: FormatAll then keeps the placeholder, and ToText falls back to the default form.
 */
#include "engine/format.h"

#include "engine/text.h"

namespace {

// A number written out: digits before and behind the point.
struct Decimal {
  bool negative = false;
  std::string whole, fraction;

  // Multiplies by a power of ten: 0.256 shifted by 2 has the whole part 025 and the fraction 6.
  // Write removes the leading zero.
  void ShiftRight(size_t places) {
    fraction.resize(std::max(fraction.size(), places), '0');
    whole += fraction.substr(0, places);
    fraction.erase(0, places);
  }

  // Half a step goes away from zero, as people round.
  void Round(size_t decimals) {
    if (fraction.size() <= decimals) return;
    bool up = fraction[decimals] >= '5';
    std::string digits = whole + fraction.substr(0, decimals);
    // Carries from the right while it meets nines. 9.96 to one decimal: the digits 99 become 00,
    // and the 1 put in front makes 10.0.
    for (size_t i = digits.size(); up && i-- > 0;) {
      up = digits[i] == '9';
      digits[i] = up ? '0' : char(digits[i] + 1);
    }
    if (up) digits.insert(0, 1, '1');
    whole = digits.substr(0, digits.size() - decimals);
    fraction = digits.substr(digits.size() - decimals);
  }
};

// `digits` and `decimals` are minimums, filled up with zeros; `most_decimals` is where rounding
// happens.
struct NumberForm {
  size_t digits = 1, decimals = 0, most_decimals = 99;
  bool parted = false, percent = false;
};

std::optional<NumberForm> ReadForm(std::string_view text) {
  NumberForm form;
  if (text.empty()) return form;
  if (std::isalpha(uint8_t(text[0]))) {
    std::optional<size_t> count = ReadNumber<size_t>(text.substr(1));
    // A letter alone is valid, since an empty count isn't greater than 99.
    if ((!count && text.size() > 1) || count > 99) return {};
    char kind = char(std::toupper(text[0]));
    // D rounds as well when the argument has decimals.
    if (kind == 'D') return NumberForm{.digits = count.value_or(1), .most_decimals = 0};
    if (kind != 'F' && kind != 'N' && kind != 'P') return {};
    return NumberForm{.decimals = count.value_or(2),
                      .most_decimals = count.value_or(2),
                      .parted = kind != 'F',
                      .percent = kind == 'P'};
  }
  if (text.find_first_not_of("0#,.") != std::string_view::npos) return {};
  // Without a point all of the text is the whole part; the limits keep substr within the text.
  size_t point = std::min(text.find('.'), text.size());
  std::string_view whole = text.substr(0, point), fraction = text.substr(std::min(point + 1, text.size()));
  // #,##0.# gives at least one digit, no required decimals, at most one, and separators.
  form.digits = size_t(std::count(whole.begin(), whole.end(), '0'));
  form.decimals = size_t(std::count(fraction.begin(), fraction.end(), '0'));
  form.most_decimals = fraction.size();
  form.parted = whole.find(',') != std::string_view::npos;
  return form;
}

// A floating-point number must be finite, which WriteArgument checks first: the logarithm has no
// usable value otherwise.
template <class T>
Decimal WriteOut(T number) {
  Decimal result;
  if constexpr (std::integral<T>) {
    // The sign is cut from the text below, so even the lowest int64_t needs no negation.
    result.whole = std::to_string(number);
  } else {
    // The digits that the type surely holds: 0.1 + 0.2 reads 0.3. Large numbers are whole and keep all of theirs.
    constexpr int kSure = std::is_same_v<T, float> ? 7 : 15;
    // The sure digits less those before the point: for a float of 1234.5 that is 7 - 1 - 3 = 3,
    // written 1234.500. The upper limit of 100 decimals keeps tiny numbers within the buffer.
    int decimals = kSure - 1 - (number == 0 ? 0 : int(std::floor(std::log10(std::abs(number)))));
    char buffer[512];
    std::snprintf(buffer, sizeof buffer, "%.*f", std::clamp(decimals, 0, 100), double(number));
    result.whole = buffer;
    if (size_t point = result.whole.find('.'); point != std::string::npos) {
      result.fraction = result.whole.substr(point + 1);
      // When all are zeros, npos + 1 is 0 and the whole fraction goes.
      result.fraction.erase(result.fraction.find_last_not_of('0') + 1);
      result.whole.erase(point);
    }
  }
  result.negative = result.whole[0] == '-';
  if (result.negative) result.whole.erase(0, 1);
  return result;
}

std::string Write(Decimal number, const NumberForm& form) {
  // Before rounding, so that 0.256 with P0 gives 26%.
  if (form.percent) number.ShiftRight(2);
  number.Round(form.most_decimals);
  std::string& whole = number.whole;
  // Also empties a plain 0; the next step restores as many zeros as the form asks for.
  whole.erase(0, whole.find_first_not_of('0'));
  if (whole.size() < form.digits) whole.insert(0, form.digits - whole.size(), '0');
  std::string& fraction = number.fraction;
  // Zeros left by the rounding go first, then the required ones come back: 2.5 with 0.0# stays
  // 2.5, and with F2 it is 2.50.
  fraction.erase(fraction.find_last_not_of('0') + 1);
  if (fraction.size() < form.decimals) fraction.append(form.decimals - fraction.size(), '0');
  // Taken from the rounded digits, so -0.004 with F2 reads 0.00 without a sign.
  bool zero = (whole + fraction).find_first_not_of('0') == std::string::npos;
  if (form.parted)
    for (size_t place = whole.size(); place > 3;) whole.insert(place -= 3, 1, ',');
  return (number.negative && !zero ? "-" : "") + whole + (fraction.empty() ? "" : "." + fraction) +
         (form.percent ? "%" : "");
}

// Empty when the format doesn't suit this type of argument.
std::optional<std::string> WriteArgument(const FormatArgument& argument, std::string_view form) {
  // Comes first and so works for each type. The argument is compared as written by default, so 1.0
  // counts as 1 too.
  if (size_t bar = form.find('|'); bar != std::string_view::npos)
    return std::string(WriteArgument(argument, {}) == "1" ? form.substr(0, bar) : form.substr(bar + 1));
  if (auto* text = std::get_if<std::string_view>(&argument.store)) return std::string(*text);
  if (auto* date = std::get_if<DateTime>(&argument.store)) return form.empty() ? date->Format() : date->Format(form);
  std::optional<NumberForm> read = ReadForm(form);
  if (!read) return {};
  return std::visit(
      [&](auto number) -> std::string {
        if constexpr (std::is_arithmetic_v<decltype(number)>) {
          if (std::is_floating_point_v<decltype(number)> && !std::isfinite(double(number)))
            return number != number ? "NaN" : number > 0 ? "Infinity" : "-Infinity";
          return Write(WriteOut(number), *read);
        }
        // Texts and dates have returned above; this branch is there because visit needs one for
        // each type.
        return {};
      },
      argument.store);
}

}  // namespace

std::string ToText(const FormatArgument& value, std::string_view form) {
  std::optional<std::string> text = WriteArgument(value, form);
  // The empty form suits each type, so the second call has a value.
  return text ? *text : *WriteArgument(value, {});
}

std::string FormatAll(std::string_view pattern, std::span<const FormatArgument> arguments) {
  std::string result;
  while (!pattern.empty()) {
    size_t plain = std::min(pattern.find_first_of("{}"), pattern.size());
    result += pattern.substr(0, plain);
    pattern.remove_prefix(plain);
    // Nothing is left, or a single brace, which can't open a placeholder.
    if (pattern.size() < 2) return result += pattern;
    size_t end = pattern.find('}');
    if (pattern[0] == pattern[1]) {  // a doubled brace stands for one brace
      result += pattern[0];
      pattern.remove_prefix(2);
      continue;
    }
    std::optional<std::string> text;
    if (pattern[0] == '{' && end != std::string_view::npos) {
      std::string_view place = pattern.substr(1, end - 1);
      size_t colon = std::min(place.find(':'), place.size());
      std::optional<size_t> number = ReadNumber<size_t>(place.substr(0, colon));
      if (number && *number < arguments.size())
        text = WriteArgument(arguments[*number], place.substr(std::min(colon + 1, place.size())));
    }
    // An unfilled placeholder loses nothing: its brace is copied, and the search goes on right
    // behind it. In "{a {0}" the second brace is thus still found and filled.
    result += text ? *text : std::string(1, pattern[0]);
    pattern.remove_prefix(text ? end + 1 : 1);
  }
  return result;
}
