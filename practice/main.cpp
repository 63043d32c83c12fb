// practice_server: the practice servers as a program of their own. Each line that is typed is a command or Lua.
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <cstdio>
#include <thread>

#include "engine/text.h"
#include "foundation/settings.h"
#include "net/protocol/schema.h"
#include "practice/file_server.h"
#include "practice/server.h"
#include "practice/terminal.h"

namespace {

const char kHelp[] =
    "Usage: practice_server [PORT]\n"
    "PORT is the account server's, by default the one that the client calls. The game server takes the next one and\n"
    "the files of practice/files/ are served at the one after that. With 0, each takes any free one.\n"
    "Then type commands or Lua; `help` lists the commands.\n";

// Set by the signal handler and read by the loop in Run; the handler does no more than this and
// the alarm.
std::atomic<bool> ends = false;

// Returns once `ends` is set, so that the servers and the world are destroyed in the regular way,
// in the reverse order of their declaration.
void Run(int port) {
  using Clock = std::chrono::steady_clock;
  World world;
  // With 5000 the game server gets 5001 and the files 5002; 0 stays 0 for all three.
  const auto next = [port](int count) { return port > 0 ? port + count : 0; };
  PracticeServer server(port, next(1));
  server.Remember(PracticeServer::AccountsFile());
  Terminal terminal;
  FileServer files("", next(2));
  // Asks the server for its port instead of using `port`, which may be 0.
  files.SetAccountServer("127.0.0.1:" + std::to_string(server.account_port()));
  server.on_request = [](const std::string& name, const Protocol::Message* request) {
    std::printf("%s\n", request ? Protocol::Print(*request).c_str() : name.c_str());
    std::fflush(stdout);
  };
  std::printf("account server: port %d, game server: port %d, files: %s\n", server.account_port(), server.game_port(),
              files.address().c_str());
  std::fflush(stdout);
  // Only a regular end saves the last second's changes. What `nohup` ignores stays ignored.
  const auto end = [](int) {
    ends = true;
    // SIGALRM has no handler here, so its default action ends the process if it is still running
    // after five seconds.
    alarm(5);  // also ends a server that hangs in a typed line
  };
  for (int signal : {SIGINT, SIGTERM, SIGHUP})
    if (std::signal(signal, end) == SIG_IGN) std::signal(signal, SIG_IGN);
  for (Clock::time_point last = Clock::now(); !ends;) {
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
    terminal.RunTypedLines(server);
    const Clock::time_point time = Clock::now();
    // The exchange yields the previous time while storing the new one, so a step covers everything
    // since the last: the sleep, the typed lines and the servers' work.
    world.Step(std::chrono::duration<float>(time - std::exchange(last, time)).count());
    server.Run(Phase::Input);
    files.Run(Phase::Input);
  }
}

}  // namespace

int main(int count, char** arguments) {
  // Leaves room for the two ports that follow: 65533 leads to 65534 and 65535.
  constexpr int last_port = 65535 - 2;
  const std::string port = count == 2 ? arguments[1] : "";
  // Text that is no port number counts as last_port + 1 and so fails the same comparison as a port
  // that is too high. `--help` gets to the usage text this way too.
  if (count > 2 || (count == 2 && ReadNumber<uint16_t>(port).value_or(last_port + 1) > last_port)) {
    std::fputs(kHelp, port == "--help" ? stdout : stderr);
    return port == "--help" ? 0 : 1;
  }
  const bool worked = Guard("practice_server", [&] {
    Run(count == 2 ? *ReadNumber<uint16_t>(port) : int(SettingNumber("AccountServerPort")));
  });
  return worked ? 0 : 1;
}
