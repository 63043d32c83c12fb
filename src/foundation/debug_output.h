// The game's log: writes only while the remote switch is on, except that errors always reach the log file. Each line
// names the file and the operation that it comes from.
#pragma once

#include <source_location>

#include "engine/format.h"
#include "engine/value.h"

class Object;

// A text, a number or a date, and the place in the code that logs it. It refers to the text: pass it on, don't keep it.
class LogMessage {
 public:
  template <class T>
  requires std::constructible_from<FormatArgument, const T&> LogMessage(
      const T& what, std::source_location where = std::source_location::current())
      : m_what(what), m_where(where) {}
  LogMessage(std::nullptr_t) {}

  bool IsNothing() const { return !m_what; }
  std::string Text() const { return m_what ? ToText(*m_what) : ""; }
  const std::source_location& where() const { return m_where; }

 private:
  std::optional<FormatArgument> m_what;
  std::source_location m_where;
};

class DebugOutput {
 public:
  static inline bool m_isShowLog = false;

  // A null message is ignored.
  static void Log(LogMessage message, Object* context = nullptr);
  static void LogWarning(LogMessage message, Object* context = nullptr);
  static void LogError(LogMessage message, Object* context = nullptr);
  // These write a tag in place of the caller's name.
  static void Log(std::string_view tag, std::string_view msg);
  static void LogError(std::string_view tag, std::string_view msg);
  static void LogException(const std::exception& exception, Object* context = nullptr);

  // The line as the first three write it: "[file][operation()] : message".
  static std::string LogFormat(LogMessage message);

  // Stops in the debugger that is attached, if there is one.
  static void DebugBreak();

  // These are empty; scripts call them, and may replace them.
  static void Break();
  static void WriteToFile(std::string_view msg, std::string_view log_type);
};

// Scripts log as well; where they stand in the code isn't known.
template <>
struct Convert<LogMessage> {
  static Value To(const LogMessage& message) { return message.IsNothing() ? Value() : message.Text(); }
  static LogMessage From(const Value& value);
};
