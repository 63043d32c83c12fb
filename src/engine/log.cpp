/*
 * Sends each log entry to two places: the log file, once StartLogFile has opened one, and then the
 * current handler. Both are kept in state shared by the whole program. The file limits itself by
 * thinning out repeated exceptions and by rotating when it reaches its size limit.
 */
#include "engine/log.h"

#include <cstdio>
#include <filesystem>
#include <fstream>

#include "engine/date_time.h"
#include "engine/error.h"
#include "engine/files.h"

namespace {

const char* const kLevelNames[] = {"log", "warning", "error", "exception"};

void WriteToStandardError(LogLevel level, std::string_view text, Object*) {
  // The length is passed along because a string_view need not end in a zero byte.
  std::fprintf(stderr, "%s: %.*s\n", kLevelNames[int(level)], int(text.size()), text.data());
}

LogHandler& CurrentHandler() {
  static LogHandler& handler = *new LogHandler(WriteToStandardError);  // still there for what ends last
  return handler;
}

class LogFile {
 public:
  explicit LogFile(size_t limit) : m_path(LogFolder() + "/log.txt"), m_limit(limit) {
    // A folder that can't be made is no error here; the file then fails to open and path() returns
    // "".
    std::error_code ignored;
    std::filesystem::create_directories(LogFolder(), ignored);
    Open();
  }
  std::string path() const { return m_file ? m_path : ""; }

  void Write(LogLevel level, std::string_view text) {
    if (level != LogLevel::Exception) return Append(level, text);
    // One that comes in each frame would soon fill the file, so it is written once and then counted.
    const std::string failure(text.substr(0, text.find('\n')));
    const size_t times = ++m_failures[failure];
    if (times == 1) return Append(level, text);
    // Strips the zeros to find powers of ten: 100 ends at 1 and is written, 200 ends at 2 and is
    // not.
    size_t rest = times;
    while (rest % 10 == 0) rest /= 10;
    if (rest == 1) Append(level, std::to_string(times) + " times: " + failure);
  }

 private:
  void Append(LogLevel level, std::string_view text) {
    m_file.clear();  // a disk that was full may have room again
    m_file << DateTime::Now().Format() << ' ' << kLevelNames[int(level)] << ": " << text << std::endl;
    const std::streamoff size = m_file.tellp();  // negative after a failed write
    if (size < std::streamoff(m_limit)) return;
    std::rename(m_path.c_str(), (m_path + ".old").c_str());
    // The counts belong to one file, so the next one gets each failure in full again.
    m_failures.clear();
    Open();
  }

  void Open() { m_file = std::ofstream(m_path, std::ios::app); }

  std::string m_path;
  std::ofstream m_file;
  size_t m_limit;
  std::unordered_map<std::string, size_t> m_failures;  // in this file, by their first line
};

LogFile* log_file = nullptr;

}  // namespace

void WriteToLogFile(LogLevel level, std::string_view text) {
  if (log_file) log_file->Write(level, text);
}

void WriteLog(LogLevel level, std::string_view text, Object* context) {
  WriteToLogFile(level, text);
  // An empty handler can be installed, and calling it would throw.
  if (CurrentHandler()) CurrentHandler()(level, text, context);
}

LogHandler ReplaceLogHandler(LogHandler handler) { return std::exchange(CurrentHandler(), std::move(handler)); }

std::string StartLogFile(size_t limit) {
  delete log_file;
  log_file = new LogFile(limit);
  return log_file->path();
}

// Must be called while an exception is being handled: the bare throw raises it again to reach its
// message, and without one it ends the program.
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
