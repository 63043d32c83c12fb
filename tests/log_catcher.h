// Collects what is logged while it lives.
#pragma once

#include "engine/log.h"

class LogCatcher {
 public:
  LogCatcher()
      : m_old(ReplaceLogHandler([this](LogLevel level, std::string_view text, Object*) {
          static const char* const names[] = {"log ", "warning ", "error ", "exception "};
          m_text += names[int(level)] + std::string(text) + "\n";
        })) {}
  ~LogCatcher() { ReplaceLogHandler(std::move(m_old)); }

  // What came since the last call, a line an entry: "level text".
  std::string Take() { return std::exchange(m_text, {}); }

 private:
  std::string m_text;
  LogHandler m_old;
};
