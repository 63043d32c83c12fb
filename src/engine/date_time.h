// A wall-clock date and time without a time zone, from year 1 to 9999. The caller keeps track of the zone; two values
// of one zone can be compared and subtracted.
#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

class DateTime {
 public:
  DateTime() = default;  // the first of January of year 1, 00:00
  // Parts out of range carry over: the 32nd of January is the 1st of February.
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
  static DateTime Now();  // in the zone of this device
  static DateTime NowUtc();
  // Parses the forms in tables and stored texts: "2024-3-5", "2024/03/05 9:07", "2024-03-05T09:07:30". A time of day
  // alone falls on the first day of year 1. Empty for anything else.
  static std::optional<DateTime> Read(std::string_view text);

  int year() const;
  int month() const;  // 1 to 12
  int day() const;    // 1 to 31
  int hour() const;
  int minute() const;
  int second() const;
  int DayOfWeek() const;  // 0 is Sunday
  int DayOfYear() const;  // from 1
  DateTime Date() const;  // the same day at 00:00

  DateTime operator+(double seconds) const;  // clamped to the representable range
  DateTime operator-(double seconds) const { return *this + -seconds; }
  DateTime AddDays(double days) const { return *this + days * 86400; }
  // Whole seconds, fractions dropped.
  int64_t operator-(DateTime other) const { return (m_milliseconds - other.m_milliseconds) / 1000; }
  auto operator<=>(const DateTime&) const = default;

  // "yyyy-MM-dd HH:mm:ss" or a part of it; every other character stands for itself.
  std::string Format(std::string_view form = "yyyy-MM-dd HH:mm:ss") const;

 private:
  explicit DateTime(int64_t milliseconds) : m_milliseconds(milliseconds) {}
  int64_t m_milliseconds = 0;
};
