#include "foundation/debug_output.h"

#include <csignal>
#include <fstream>

#include "engine/log.h"
#include "engine/members.h"
#include "engine/object.h"
#include "engine/text.h"

namespace {

// "void StartUp::Init(int)" is the operation Init.
std::string_view OperationName(std::string_view function) {
  function = function.substr(0, function.find('('));
  return function.substr(function.find_last_of(": ") + 1);
}

// Errors bypass the switch, which arrives with the remote file: otherwise a failed start would leave no trace.
bool IsWanted(LogLevel level) { return DebugOutput::m_isShowLog || level >= LogLevel::Error; }

void WriteLine(LogLevel level, std::string_view line, Object* context = nullptr) {
  if (DebugOutput::m_isShowLog)
    WriteLog(level, line, context);
  else
    WriteToLogFile(level, line);
}

void Write(LogLevel level, const LogMessage& message, Object* context) {
  if (IsWanted(level) && !message.IsNothing()) WriteLine(level, DebugOutput::LogFormat(message), context);
}

void WriteTagged(LogLevel level, std::string_view tag, std::string_view msg) {
  if (IsWanted(level)) WriteLine(level, Format("[{0}] : {1}", tag, msg));
}

bool IsDebuggerAttached() {
  std::ifstream status("/proc/self/status");
  for (std::string line; std::getline(status, line);)
    if (line.starts_with("TracerPid:")) return ReadNumber<int>(line.substr(10)).value_or(0) != 0;
  return false;
}

}  // namespace

void DebugOutput::Log(LogMessage message, Object* context) { Write(LogLevel::Log, message, context); }
void DebugOutput::LogWarning(LogMessage message, Object* context) { Write(LogLevel::Warning, message, context); }
void DebugOutput::LogError(LogMessage message, Object* context) { Write(LogLevel::Error, message, context); }

void DebugOutput::Log(std::string_view tag, std::string_view msg) { WriteTagged(LogLevel::Log, tag, msg); }
void DebugOutput::LogError(std::string_view tag, std::string_view msg) { WriteTagged(LogLevel::Error, tag, msg); }

void DebugOutput::LogException(const std::exception& exception, Object* context) {
  WriteLine(LogLevel::Exception, TypeName(typeid(exception)) + ": " + exception.what(), context);
}

std::string DebugOutput::LogFormat(LogMessage message) {
  std::string_view file = message.where().file_name(), function = message.where().function_name();
  file = file.substr(file.rfind('/') + 1);
  const char* unknown = "null";
  return Format("[{0}][{1}()] : {2}", function.empty() ? unknown : file,
                function.empty() ? unknown : OperationName(function), message.Text());
}

void DebugOutput::DebugBreak() {
  if (IsDebuggerAttached()) std::raise(SIGTRAP);
}

void DebugOutput::Break() {}
void DebugOutput::WriteToFile(std::string_view, std::string_view) {}

LogMessage Convert<LogMessage>::From(const Value& value) {
  const std::source_location nowhere;
  if (auto* text = value.Get<std::string>()) return {*text, nowhere};
  if (auto* number = value.Get<int64_t>()) return {*number, nowhere};
  if (auto* number = value.Get<double>()) return {*number, nowhere};
  if (auto* flag = value.Get<bool>()) return {*flag, nowhere};
  if (value.IsNothing()) return nullptr;
  throw CannotConvert(value, "text");
}

MEMBERS(DebugOutput, void, (Log, void(LogMessage, Object*)), LogWarning, (LogError, void(LogMessage, Object*)),
        LogFormat, DebugBreak, Break, WriteToFile, LogException)
