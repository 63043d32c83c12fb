// The practice server as a person meets it on the terminal: typed lines, and accounts that last.
#pragma once

#include "engine/world.h"

class PracticeServer;

// Has the server keep its accounts in the player's own file, which `afresh` removes first. Reports a damaged file.
void RememberAccounts(PracticeServer& server, bool afresh);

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
