// Follows the differences between the player's state and what a fresh login would bring, to tell when each began. Away
// from the lobby a difference may be an edit that isn't saved yet, so only one that is still there counts as a fault.
#pragma once

#include "soak/report.h"

class PracticeServer;

class StateWatch {
 public:
  StateWatch(PracticeServer& server, Report& report) : m_server(server), m_report(report) {}

  void Compare();
  // For how many steps the oldest unreported difference has lasted; empty when there is none.
  std::optional<int> Age() const;
  void ReportDifferences();

 private:
  struct Difference {
    int step;
    std::string line, steps;
    bool is_reported = false;
  };

  PracticeServer& m_server;
  Report& m_report;
  std::map<std::string, Difference> m_differences;  // by the field's path
};
