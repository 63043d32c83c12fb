// The platform's log: four levels, one handler at a time that can be replaced.
#pragma once

#include <functional>
#include <string>
#include <string_view>

class Object;

enum class LogLevel { Log, Warning, Error, Exception };

// Receives every entry; `context` is the scene object that the entry is about, or null.
using LogHandler = std::function<void(LogLevel, std::string_view text, Object* context)>;

void WriteLog(LogLevel level, std::string_view text, Object* context = nullptr);

// For an entry that must be on record although the log is switched off: the handler does not get it.
void WriteToLogFile(LogLevel level, std::string_view text);

// Installs a handler and returns the previous one. The default handler writes to standard error.
LogHandler ReplaceLogHandler(LogHandler handler);

// Starts to copy every entry to a file, whatever the handler does. Returns the file's path, or "" when it can't be
// written. At `limit` bytes the file is rotated; one old file is kept.
std::string StartLogFile(size_t limit = 1 << 20);
