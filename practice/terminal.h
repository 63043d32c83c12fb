// The practice server as a person meets it on the terminal: typed lines.
#pragma once

#include "engine/world.h"

class PracticeServer;

// Hands the lines of the standard input to the server and prints its replies. As a System it serves the World's server.
class Terminal : public System {
 public:
  void Run(Phase phase) override;
  // Never waits for input.
  void RunTypedLines(PracticeServer& server);

 private:
  std::string m_typed;
  bool m_has_ended = false;
};
