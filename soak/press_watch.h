// Finds presses that are answered where nobody sees it: a screen that lies hidden is filled, while the picture stays as
// it was and no request goes out.
#pragma once

#include <map>

#include "soak/choices.h"
#include "soak/report.h"
#include "soak/write_watch.h"

class PressWatch {
 public:
  explicit PressWatch(Report& report) : m_report(report) {}

  void Begin();                             // before a press
  void NoteAnswer() { m_answered = true; }  // a request went out, or a web page opened

  // After a press that left the same things to choose from. Where it has filled other screens, it is repeated and
  // watched closely. Returns whether it was.
  bool Examine(const Choice& choice);

 private:
  std::set<std::string> FilledUnseen(const Choice& choice);

  Report& m_report;
  WriteWatch m_writes;
  bool m_answered = false;
  std::map<std::string, int> m_examined;  // by the kind of control and what it fills
};
