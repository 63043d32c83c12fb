/*
 * Pins down the text helpers on plain values, without a world or a fixture. Strings are counted,
 * cut, split and unescaped, numbers and dates are read, and values are written out by format
 * patterns. Much of the input is malformed on purpose. Readers answer it with an empty result,
 * while Format and Unescape leave what they can't use as it was written.
 */
#include "engine/text.h"

#include <gtest/gtest.h>

#include "engine/format.h"

TEST(Text, CountsAndCutsByUnitsAndByCharacters) {
  const std::string text = "aé한😀b";
  // The emoji takes two UTF-16 units and the other four characters one each, so six units make
  // five characters.
  EXPECT_EQ(CountUnits(text), 6u);
  EXPECT_EQ(CountCharacters(text), 5u);
  EXPECT_EQ(CutCharacters(text, 1, 3), "é한😀");
  EXPECT_EQ(CutUnits(text, 1, 2), "é한");
  // Four units end between the two halves of the emoji, so this cut leaves it out and the one from
  // unit 4 takes it whole.
  EXPECT_EQ(CutUnits(text, 0, 4), "aé한") << "half a character isn't shown";
  EXPECT_EQ(CutUnits(text, 4), "😀b") << "and both pieces together are the text";
  EXPECT_EQ(CutUnits(text, 9), "");
  // ED A0 80 would be half a surrogate pair, C0 80 an overlong zero and F0 9F a sequence broken
  // off. With FF that makes eight stray bytes, beside the two letters.
  EXPECT_EQ(CountCharacters("a\xFF\xED\xA0\x80\xC0\x80z\xF0\x9F"), 10u) << "a byte that is no UTF-8 counts as one";
}

TEST(Text, SplitsTrimsAndUnescapes) {
  EXPECT_EQ(Split("1,,2,", ","), (List<std::string>{"1", "", "2", ""}));
  EXPECT_EQ(Split("", ","), List<std::string>{""});
  EXPECT_EQ(Trim("[[1,2]]", "[]"), "1,2");
  EXPECT_EQ(Unescape(R"(a\nb\\n\u4e2d\ud83d\ude00\q\u12)"), "a\nb\\n中😀\\q\\u12");
  EXPECT_EQ(ReadNumber<int>(" +12 "), 12);
  // The last one is digits throughout but too large for an int, and is refused rather than
  // wrapped.
  for (const char* text : {"", " ", "12a", "1 2", "+-1", "99999999999"}) EXPECT_FALSE(ReadNumber<int>(text)) << text;
}

TEST(Text, AWordFollowsItsCount) {
  constexpr const char* pattern = "{0} {0:day|days}";
  // 21 shows that the whole number picks the word, not its last digit.
  for (int count : {0, 1, 21}) {
    const std::string number = std::to_string(count), text = number + (count == 1 ? " day" : " days");
    EXPECT_EQ(Format(pattern, count), text);
    EXPECT_EQ(Format(pattern, number), text);
  }
}

TEST(Text, FormatsNeverFail) {
  EXPECT_EQ(Format("{1} of {0}, {{0}}", 3, "two"), "two of 3, {0}");
  // An index without an argument, an unknown form and a lone brace are copied through.
  EXPECT_EQ(Format("{0} {2} {x} {0:Q} } {", 1), "1 {2} {x} {0:Q} } {");
  EXPECT_EQ(Format("{0}/{1}", ~uint64_t(0), true), "18446744073709551615/True");

  struct Case {
    FormatArgument value;
    const char *form, *text;
  };
  // Halves round away from zero by the decimal digits, not the binary value: 1.005 is stored
  // slightly below itself and still gives 1.01. A result that rounds to zero loses its minus.
  for (const Case& c : {Case{7, "D2", "07"},
                        Case{-7, "d3", "-007"},
                        Case{123, "00", "123"},
                        Case{2.5, "D", "3"},
                        Case{0.125, "F2", "0.13"},
                        Case{1.005, "F2", "1.01"},
                        Case{999.999, "F", "1000.00"},
                        Case{-0.001, "F1", "0.0"},
                        Case{1234567, "N0", "1,234,567"},
                        Case{-123, "N0", "-123"},
                        Case{0.456f, "P0", "46%"},
                        Case{1.5, "0.##", "1.5"},
                        Case{0, "#", ""},
                        Case{12345.6, "#,##0.00", "12,345.60"},
                        Case{0.1 + 0.2, "", "0.3"},
                        Case{0.1f, "", "0.1"},
                        Case{12.0, "", "12"},
                        Case{16777216.f, "", "16777216"},
                        Case{0.00001, "", "0.00001"},
                        Case{0.0 / 0.0, "F2", "NaN"},
                        Case{DateTime(2024, 3, 5, 9, 7), "MM-dd HH:mm", "03-05 09:07"}})
    EXPECT_EQ(ToText(c.value, c.form), c.text) << c.form;
}

TEST(Text, ReadsDatesWithoutAZone) {
  for (auto [text, read] : {std::pair{"2024-3-5", "2024-03-05 00:00:00"},
                            {" 2024/03/05 9:07 ", "2024-03-05 09:07:00"},
                            {"2024-02-29T23:59:59.5", "2024-02-29 23:59:59"},
                            {"05:30", "0001-01-01 05:30:00"}}) {
    auto date = DateTime::Read(text);
    EXPECT_EQ(date ? date->Format() : "nothing", read) << text;
  }
  // A lone number is no date, and an hour needs its minutes.
  for (const char* text :
       {"", "0", "30", "3.5", "2023-02-29", "2024-13-01", "2024-01-01 24:00", "2024-01-01 5", "2024-1"})
    EXPECT_FALSE(DateTime::Read(text)) << text;
}

TEST(Text, DatesAreReckoned) {
  DateTime start(2023, 12, 31, 23, 59, 59);
  EXPECT_EQ((start + 1).Format(), "2024-01-01 00:00:00");
  EXPECT_EQ(start.DayOfYear(), 365);
  EXPECT_EQ(start.DayOfWeek(), 0);
  // AddDays takes fractions and a difference is in seconds: 60 days of 86400 and half a day of
  // 43200.
  EXPECT_EQ(start.AddDays(60.5) - start, 60 * 86400 + 43200);
  // Sums are held within the years 1 to 9999, at both ends.
  EXPECT_EQ(DateTime(1970, 1, 1, 8) + 1e300, DateTime(9999, 12, 31) + 86399.999) << "a wild time from outside";
  EXPECT_EQ(DateTime() - 5, DateTime());
}
