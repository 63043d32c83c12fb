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
  std::string Take() { return m_text.substr(std::exchange(m_taken, m_text.size())); }
  const std::string& All() const { return m_text; }  // taken or not

 private:
  std::string m_text;
  size_t m_taken = 0;
  LogHandler m_old;
};
