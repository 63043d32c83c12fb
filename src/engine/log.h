// The platform's log: four levels, one handler at a time that can be replaced.
#pragma once

#include <functional>
#include <string>
#include <string_view>

class Object;

enum class LogLevel { Log, Warning, Error, Exception };

// Receives every entry; `context` is the scene object that the entry is about, or nothing.
using LogHandler = std::function<void(LogLevel, std::string_view text, Object* context)>;

void WriteLog(LogLevel level, std::string_view text, Object* context = nullptr);

// For an entry that must be on record although the log is switched off: the handler does not get it.
void WriteToLogFile(LogLevel level, std::string_view text);

// Installs a handler and returns the one that was there. The first one writes to standard error.
LogHandler ReplaceLogHandler(LogHandler handler);

// From here on every entry also goes into a file, whatever the handler does with it; answers the file's path, or
// nothing when it can't be written. A file that reaches the limit, in bytes, becomes the old one, and the old one
// before it goes.
std::string StartLogFile(size_t limit = 1 << 20);

void LogFeaturePending(std::string_view what, const char* function);

// Stands in an operation that belongs to a neighbour not built yet; says once what is missing.
#define PENDING(what)                             \
  do {                                            \
    static bool told = false;                     \
    if (!told) LogFeaturePending(what, __func__); \
    told = true;                                  \
  } while (false)
