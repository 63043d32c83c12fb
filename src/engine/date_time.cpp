/*
 * Stores a date and time as milliseconds since the start of 1 January of year 1, without a time
 * zone, and converts it from and to calendar fields and text. The constructor and Read build their
 * results through operator+, which keeps them between that day and the end of year 9999. The
 * getters rely on this: they use plain division and remainder, which need a count that isn't
 * negative. Format in turn works on the getters.
 */
#include "engine/date_time.h"

#include <chrono>
#include <ctime>

#include "engine/text.h"

namespace {

using namespace std::chrono;

constexpr int64_t kDay = 86'400'000;
constexpr sys_days kFirstDay = sys_days(year_month_day(year(1), January, day(1)));
constexpr int64_t kLast =
    (sys_days(year_month_day(year(9999), December, day(31))) - kFirstDay).count() * kDay + kDay - 1;

year_month_day Calendar(int years, int months, int days) {
  return year_month_day(year(years), month(unsigned(months)), day(unsigned(days)));
}

year_month_day DayOf(int64_t milliseconds) { return year_month_day(kFirstDay + days(milliseconds / kDay)); }

// Takes up to `most` digits off the text.
std::optional<int> TakeNumber(std::string_view& rest, size_t most) {
  size_t digits = 0;
  while (digits < rest.size() && digits < most && rest[digits] >= '0' && rest[digits] <= '9') ++digits;
  std::optional<int> number = ReadNumber<int>(rest.substr(0, digits));
  rest.remove_prefix(digits);
  return number;
}

bool TakeMark(std::string_view& rest, char mark) {
  if (!rest.starts_with(mark)) return false;
  rest.remove_prefix(1);
  return true;
}

// Seconds since midnight.
std::optional<double> ReadTimeOfDay(std::string_view text) {
  std::optional<int> hour = TakeNumber(text, 2), minute, second = 0;
  if (!hour || *hour > 23 || !TakeMark(text, ':')) return {};
  minute = TakeNumber(text, 2);
  if (TakeMark(text, ':')) second = TakeNumber(text, 2);
  if (!minute || *minute > 59 || !second || *second > 59) return {};
  double fraction = 0;
  if (text.starts_with('.')) {
    std::optional<double> read = ReadNumber<double>("0" + std::string(text));
    // Only digits may follow the point, which keeps out forms such as ".5e1" that a number reader
    // may accept.
    if (!read || text.find_first_not_of("0123456789", 1) != std::string_view::npos) return {};
    fraction = *read;
    text = {};
  }
  if (!text.empty()) return {};
  return *hour * 3600 + *minute * 60 + *second + fraction;
}

}  // namespace

// Months and days beyond their range carry over: month 13 is January of the next year, and 30
// February 2023 becomes 2 March. Read has to check the date itself for that reason.
DateTime::DateTime(int years, int months, int day_of_month, int hour, int minute, int second) {
  auto first_of_month = Calendar(years, 1, 1) + std::chrono::months(months - 1);
  int64_t days_passed = (sys_days(first_of_month) - kFirstDay).count() + day_of_month - 1;
  *this = DateTime() + (double(days_passed) * 86400 + hour * 3600.0 + minute * 60.0 + second);
}

DateTime DateTime::Now() {
  auto now = system_clock::now();
  std::time_t seconds = system_clock::to_time_t(now);
  std::tm parts{};
  localtime_r(&seconds, &parts);
  DateTime result(parts.tm_year + 1900, parts.tm_mon + 1, parts.tm_mday, parts.tm_hour, parts.tm_min, parts.tm_sec);
  // time_t holds whole seconds, so the milliseconds are added from the clock.
  result.m_milliseconds += duration_cast<milliseconds>(now.time_since_epoch()).count() % 1000;
  return result;
}

DateTime DateTime::NowUtc() {
  return DateTime(duration_cast<milliseconds>(system_clock::now() - sys_time<milliseconds>(kFirstDay)).count());
}

std::optional<DateTime> DateTime::Read(std::string_view text) {
  std::string trimmed = Trim(text);
  std::string_view rest = trimmed;
  // A time alone lands on the first day of year 1. The view is passed by value, so a failed
  // attempt leaves rest untouched for the date.
  if (auto time = ReadTimeOfDay(rest)) return DateTime() + *time;

  std::optional<int> years = TakeNumber(rest, 4), months, days;
  char mark = rest.empty() ? 0 : rest[0];
  if (!years || *years < 1 || (mark != '-' && mark != '/')) return {};
  rest.remove_prefix(1);
  months = TakeNumber(rest, 2);
  // Both separators must be the same: "2024-01/02" is refused.
  if (!TakeMark(rest, mark)) return {};
  days = TakeNumber(rest, 2);
  if (!months || !days || !Calendar(*years, *months, *days).ok()) return {};
  DateTime date(*years, *months, *days);
  if (rest.empty()) return date;
  if (rest[0] != ' ' && rest[0] != 'T') return {};
  std::optional<double> time = ReadTimeOfDay(Trim(rest.substr(1)));
  if (!time) return {};
  return date + *time;
}

int DateTime::year() const { return int(DayOf(m_milliseconds).year()); }
int DateTime::month() const { return int(unsigned(DayOf(m_milliseconds).month())); }
int DateTime::day() const { return int(unsigned(DayOf(m_milliseconds).day())); }
int DateTime::hour() const { return int(m_milliseconds % kDay / 3'600'000); }
int DateTime::minute() const { return int(m_milliseconds / 60'000 % 60); }
int DateTime::second() const { return int(m_milliseconds / 1000 % 60); }
// Day 0 was a Monday, so adding 1 makes Sunday 0 and Saturday 6.
int DateTime::DayOfWeek() const { return int((m_milliseconds / kDay + 1) % 7); }
int DateTime::DayOfYear() const { return int((m_milliseconds - DateTime(year(), 1, 1).m_milliseconds) / kDay + 1); }
DateTime DateTime::Date() const { return DateTime(m_milliseconds - m_milliseconds % kDay); }

DateTime DateTime::operator+(double seconds) const {
  double sum = double(m_milliseconds) + std::round(seconds * 1000);
  // Limits the sum while it is still a double, because converting one that is out of range to an
  // integer is undefined. NaN fails the comparison and gives 0.
  return DateTime(sum >= 0 ? int64_t(std::min(sum, double(kLast))) : 0);
}

// Takes runs of one letter. The run's length is the minimum number of digits, filled up with
// zeros: 7 is "7" for d and "07" for dd. One or two y give the year within its century, so 2005 is
// "05" for yy. Other characters are copied, but the seven letters are replaced wherever they
// stand, even inside words.
std::string DateTime::Format(std::string_view form) const {
  std::string result;
  while (!form.empty()) {
    char letter = form[0];
    size_t length = std::min(form.find_first_not_of(letter), form.size());
    // Hours 0 and 12 both show as 12, and 13 as 1.
    int hour_of_half = hour() % 12 ? hour() % 12 : 12;
    int number = letter == 'y'   ? year()
                 : letter == 'M' ? month()
                 : letter == 'd' ? day()
                 : letter == 'H' ? hour()
                 : letter == 'h' ? hour_of_half
                 : letter == 'm' ? minute()
                 : letter == 's' ? second()
                                 : -1;
    if (number < 0) {
      result += form.substr(0, length);
    } else {
      std::string digits = std::to_string(letter == 'y' && length <= 2 ? number % 100 : number);
      result += std::string(length > digits.size() ? length - digits.size() : 0, '0') + digits;
    }
    form.remove_prefix(length);
  }
  return result;
}
