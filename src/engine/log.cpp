#include "engine/log.h"

#include <cstdio>

#include "engine/error.h"

namespace {

const char* const kLevelNames[] = {"log", "warning", "error", "exception"};

void WriteToStandardError(LogLevel level, std::string_view text, Object*) {
  std::fprintf(stderr, "%s: %.*s\n", kLevelNames[int(level)], int(text.size()), text.data());
}

LogHandler& CurrentHandler() {
  static LogHandler handler = WriteToStandardError;
  return handler;
}

}  // namespace

void WriteLog(LogLevel level, std::string_view text, Object* context) {
  if (CurrentHandler()) CurrentHandler()(level, text, context);
}

LogHandler ReplaceLogHandler(LogHandler handler) { return std::exchange(CurrentHandler(), std::move(handler)); }

void LogFeaturePending(std::string_view what, const char* function) {
  WriteLog(LogLevel::Log, std::string("not built yet: ") + std::string(what) + " (" + function + ")");
}

OutOfRange::OutOfRange(size_t index, size_t size)
    : Error("index " + std::to_string(index) + " in a list of " + std::to_string(size)) {}

KeyMissing::KeyMissing(std::string_view key) : Error("no entry for the key " + std::string(key)) {}

void ReportFailure(std::string_view where) {
  std::string text(where);
  try {
    throw;
  } catch (const std::exception& error) {
    text += ": ";
    text += error.what();
  } catch (...) {
    text += ": an unknown failure";
  }
  WriteLog(LogLevel::Exception, text);
}
