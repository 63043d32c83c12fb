/*
 * Lets a running practice server be commanded from standard input: each Input phase collects what
 * has been typed, without waiting, and prints the server's reply to every complete line.
 */
#include "practice/terminal.h"

#include <poll.h>
#include <unistd.h>

#include <cstdio>

#include "practice/server.h"

namespace {

// A program in the background would be stopped for reading from its terminal.
bool HasInput() {
  pollfd input{STDIN_FILENO, POLLIN, 0};
  // The timeout of 0 keeps the frame from waiting. Pipes and files pass without the foreground
  // test.
  return poll(&input, 1, 0) > 0 && (!isatty(STDIN_FILENO) || tcgetpgrp(STDIN_FILENO) == getpgrp());
}

std::string ReplyTo(const std::string& line, PracticeServer& server) {
  try {
    return server.Type(line);
  } catch (const Error& error) {
    // The traceback that CallLua's handler adds is cut off; without one, find gives npos and the
    // whole text stays.
    const std::string reason = error.what();
    return reason.substr(0, reason.find("\nstack traceback"));
  }
}

}  // namespace

void Terminal::Run(Phase phase) {
  if (phase == Phase::Input) RunTypedLines(World::Current().Get<PracticeServer>());
}

void Terminal::RunTypedLines(PracticeServer& server) {
  if (m_has_ended || !HasInput()) return;
  char buffer[4096];
  const ssize_t count = read(STDIN_FILENO, buffer, sizeof buffer);
  // End of input or a failed read stops all further reading.
  m_has_ended = count <= 0;
  if (count > 0) m_typed.append(buffer, size_t(count));
  for (size_t end; (end = m_typed.find('\n')) != std::string::npos; m_typed.erase(0, end + 1)) {
    const std::string reply = ReplyTo(m_typed.substr(0, end), server);
    if (!reply.empty()) std::puts(reply.c_str());
    std::fflush(stdout);
  }
}
