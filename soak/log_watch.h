// Takes over the log while it lives, and turns what must not be in it into faults: exceptions always; errors, warnings,
// missing texts and missing pictures unless the server has just misbehaved.
#pragma once

#include "engine/log.h"
#include "soak/report.h"

class LogWatch {
 public:
  explicit LogWatch(Report& report, bool prints);
  ~LogWatch();

  // Judges what was logged since the last call.
  void Judge(bool server_misbehaved);

 private:
  void Take(LogLevel level, std::string_view text);

  Report& m_report;
  bool m_prints;
  List<Report::Fault> m_suspects;
  LogHandler m_previous;
};
