// practice_server: the practice servers as a program of their own. Each line that is typed runs as Lua.
#include <poll.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>

#include "engine/text.h"
#include "foundation/settings.h"
#include "net/protocol/schema.h"
#include "practice/file_server.h"
#include "practice/server.h"

namespace {

const char kHelp[] =
    "Usage: practice_server [PORT]\n"
    "PORT is the account server's, by default the one that the client calls. The game server takes the next one and\n"
    "the files of practice/files/ are served at the one after that.\n"
    "Then type Lua, for example: kick(4), silence(true), refuse.LoginRes = 11, account.role.gold = 5\n";

// Runs the lines that have come; waits a moment for them, which is the pause between two steps.
void RunTypedLines(PracticeServer& server) {
  static std::string typed;
  static pollfd keyboard{STDIN_FILENO, POLLIN, 0};
  if (poll(&keyboard, 1, 5) <= 0) return;
  char buffer[4096];
  const ssize_t count = read(STDIN_FILENO, buffer, sizeof buffer);
  if (count <= 0) keyboard.fd = -1;
  typed.append(buffer, size_t(std::max<ssize_t>(count, 0)));
  for (size_t end; (end = typed.find('\n')) != std::string::npos; typed.erase(0, end + 1))
    Guard("typed", [&] { server.Do(typed.substr(0, end)); });
}

void Run(int port) {
  using Clock = std::chrono::steady_clock;
  World world;
  PracticeServer server(port, port + 1);
  FileServer files("", port + 2);
  files.SetAccountServer("127.0.0.1:" + std::to_string(port));
  server.on_request = [](const std::string& name, const Protocol::Message* request) {
    std::printf("%s\n", request ? Protocol::Print(*request).c_str() : name.c_str());
    std::fflush(stdout);
  };
  std::printf("account server: port %d, game server: port %d, files: %s\n", port, port + 1, files.address().c_str());
  std::fflush(stdout);
  for (Clock::time_point last = Clock::now();;) {
    RunTypedLines(server);
    const Clock::time_point time = Clock::now();
    world.Step(std::chrono::duration<float>(time - std::exchange(last, time)).count());
    server.Run(Phase::Input);
    files.Run(Phase::Input);
  }
}

}  // namespace

int main(int count, char** arguments) {
  const std::string port = count == 2 ? arguments[1] : "";
  if (count > 2 || (count == 2 && !ReadNumber<uint16_t>(port))) {
    std::fputs(kHelp, port == "--help" ? stdout : stderr);
    return port == "--help" ? 0 : 1;
  }
  const bool worked = Guard("practice_server", [&] {
    Run(count == 2 ? *ReadNumber<uint16_t>(port) : int(SettingNumber("AccountServerPort")));
  });
  return worked ? 0 : 1;
}
