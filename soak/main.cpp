/*
 * Reads the command line, plays the battles and then the wandering with one and the same visitor,
 * and prints the faults found. ReadArguments throws on bad input, which main turns into exit
 * status 2; otherwise the status is 0 without faults and 1 with them or after a fatal signal.
 * While Run is at work, an alarm watches over the length of each step: the end of a step, told by
 * the report, winds it up again. The signal handlers reach the report through a global pointer.
 */
#include <execinfo.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "engine/text.h"
#include "soak/battles.h"
#include "soak/visitor.h"
#include "wiring.h"

namespace {

const char kHelp[] =
    "Usage: tools/soak.sh --presses N [options], or tools/soak.sh --battles N [options]\n"
    "  --presses N       how many times to press, drag or type\n"
    "  --battles N       how many battles to play against the referee\n"
    "  --seed S          the same seed gives the same run; a new one when left out\n"
    "  --refusing        the server refuses, delays and cuts by chance\n"
    "  --slow            every second answer comes 1 to 8 seconds late\n"
    "  --from A,B        leaves the lobby only by the controls whose label or operation contains A or B\n"
    "  --focus A,B       prefers the screens and controls whose name contains A or B\n"
    "  --account NAME    player (the default), new or developer\n"
    "  --do LINE         a command or Lua for the server after the login; may be repeated\n"
    "  --ignore TEXT     drops the faults that contain the text; may be repeated\n"
    "  --pictures DIR    writes a picture of each screen and each fault\n"
    "  --steps           prints every step; --log prints the program's log as well\n";

constexpr unsigned kLongestStep = 120;  // real seconds, on a busy machine

struct Arguments {
  // Only the default; --seed overwrites it. Run prints the seed in either case, so that a run can
  // be repeated.
  VisitOptions visit{.seed = std::random_device()() % 100'000};
  int presses = 0, battles = 0;
  bool prints_steps = false;
};

Arguments ReadArguments(std::span<char* const> words) {
  Arguments read;
  for (size_t i = 0; i < words.size(); ++i) {
    const std::string name = words[i];
    // Moves i on to the value, so the loop doesn't take it for an option afterwards.
    const auto value = [&]() -> std::string {
      if (i + 1 == words.size()) throw Error(name + " needs a value");
      return words[++i];
    };
    const auto number = [&] {
      // An empty optional compares less than 0, so this one test refuses negative numbers as well
      // as words that are no number.
      if (auto number = ReadNumber<int>(value()); number >= 0) return *number;
      throw Error(name + " needs a number");
    };
    if (name == "--presses") {
      read.presses = number();
    } else if (name == "--battles") {
      read.battles = number();
    } else if (name == "--seed") {
      read.visit.seed = uint32_t(number());
    } else if (name == "--refusing") {
      read.visit.refusing = true;
    } else if (name == "--slow") {
      read.visit.slow = true;
    } else if (name == "--from") {
      read.visit.from = Split(value(), ",");
    } else if (name == "--focus") {
      read.visit.focus = Split(value(), ",");
    } else if (name == "--ignore") {
      read.visit.ignored.push_back(value());
    } else if (name == "--account") {
      read.visit.account = value();
    } else if (name == "--do") {
      read.visit.scripts.push_back(value());
    } else if (name == "--pictures") {
      // Made at once, so that a folder that can't be created ends the program before the run
      // starts.
      std::filesystem::create_directories(read.visit.pictures = value());
    } else if (name == "--steps" || name == "--log") {
      read.prints_steps = true;
      // With |= a later --steps doesn't switch the log off again.
      read.visit.prints_log |= name == "--log";
    } else {
      throw Error(name + " is no option\n" + kHelp);
    }
  }
  if (read.presses == 0 && read.battles == 0) throw Error(kHelp);
  return read;
}

// The memory of the whole run, practice servers included.
size_t Megabytes() {
  // The second field of statm counts resident pages: 25600 pages of 4096 bytes are 104857600
  // bytes, and shifted by 20 bits that is 100. If the file can't be read, the result is 0.
  size_t all = 0, resident = 0;
  std::ifstream("/proc/self/statm") >> all >> resident;
  return resident * size_t(sysconf(_SC_PAGESIZE)) >> 20;
}

Report* running_report = nullptr;

// Allocating isn't safe here, but the process is lost anyway; the alarm ends it if this hangs.
void OnFatalSignal(int signal) {
  // Without the default action the alarm would call OnAlarm again instead of ending the process.
  std::signal(SIGALRM, SIG_DFL);
  alarm(10);
  void* frames[16];
  // Comes before the report because it writes straight to the descriptor without allocating, so
  // the frames are out even if the rest hangs.
  backtrace_symbols_fd(frames, backtrace(frames, std::size(frames)), STDOUT_FILENO);
  if (running_report) {
    running_report->Add(signal == SIGALRM ? "a step never ends" : std::string("a crash: ") + strsignal(signal));
    std::fputs(running_report->FaultsAsText().c_str(), stdout);
  }
  // _exit flushes no streams, so this has to happen first.
  std::fflush(stdout);
  _exit(1);
}

volatile sig_atomic_t is_late = false;  // an alarm has gone off in this step

// The first alarm of a step may only tell that the machine was asleep.
void OnAlarm(int signal) {
  // A step that hangs sets is_late after 120 seconds and is ended after 240. A step that finishes
  // in between clears the flag.
  if (is_late) return OnFatalSignal(signal);
  is_late = true;
  alarm(kLongestStep);
}

bool Run(const Arguments& arguments) {
  std::printf("Seed %u.\n", arguments.visit.seed);
  // Installed before the visitor exists, so a crash while it is being built still prints its
  // frames.
  for (int signal : {SIGSEGV, SIGABRT, SIGFPE, SIGBUS, SIGILL}) std::signal(signal, OnFatalSignal);
  std::signal(SIGALRM, OnAlarm);
  alarm(kLongestStep);
  Visitor visitor(arguments.visit);
  Report& report = *(running_report = &visitor.report());
  // BeginStep calls this for the step before, so the time between two calls is what the alarm
  // measures.
  report.on_step_end = [&](const std::string& line) {
    is_late = false;
    alarm(kLongestStep);
    if (report.step() % 20'000 == 0) std::printf("%d steps, %zu MB\n", report.step(), Megabytes());
    if (arguments.prints_steps) std::puts(line.c_str());
  };
  BattleRun battles(visitor);
  if (arguments.battles > 0) battles.Play(arguments.visit.seed, arguments.battles);
  if (arguments.presses > 0) visitor.Wander(arguments.presses);
  // The report belongs to the visitor and dies with it, so the handlers must not find it after
  // this function.
  running_report = nullptr;

  std::printf("%s", report.FaultsAsText().c_str());
  if (arguments.battles > 0) std::printf("%s", battles.Summary().c_str());
  if (arguments.presses > 0) std::printf("%s", visitor.Summary().c_str());
  std::printf("%zu faults with --seed %u.\n", report.faults().size(), arguments.visit.seed);
  return report.faults().empty();
}

}  // namespace

int main(int count, char** words) {
  // Line buffering lets the output appear line by line even when it goes into a pipe or a file.
  std::setvbuf(stdout, nullptr, _IOLBF, 0);
  InstallRoles();
  try {
    return Run(ReadArguments({words + 1, size_t(count - 1)})) ? 0 : 1;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 2;
  }
}
