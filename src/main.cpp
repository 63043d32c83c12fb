/*
 * Turns the command line into one run of the game: in a window, without one, or to a picture. main
 * reads the options; Run builds a World, adds the practice servers and the helper systems that are
 * wanted, and only then loads the first scene, so that they are there from its first frame. The
 * systems defined here act in the End phase and tell from the objects that exist how far the game
 * is. Failures travel as exceptions to main, which prints them and returns 1.
 */
#include <sys/resource.h>
#include <unistd.h>

#include <cstdio>
#include <cstring>

#include "boot/expansion/load_obb_canvas.h"
#include "boot/load_resource_mgr.h"
#include "engine/draw.h"
#include "engine/files.h"
#include "engine/log.h"
#include "engine/scene.h"
#include "engine/screen.h"
#include "engine/sound_device.h"
#include "engine/text.h"
#include "engine/version.h"
#include "engine/window.h"
#include "engine/world.h"
#include "foundation/game_define.h"
#include "lobby/ui_lobby_event.h"
#include "login/login_root.h"
#include "login/server_select.h"
#include "practice/scripted_player.h"
#include "practice/server.h"
#include "practice/terminal.h"
#include "ui/message_box_mgr.h"
#include "wiring.h"

namespace {

const char kHelp[] =
    "Usage: ./play [options]\n"
    "  --size WIDTHxHEIGHT   of the window or the picture. Without it a window is as the settings say or suits\n"
    "                        the screen, and a picture has 1280x720\n"
    "  --headless            runs without a window, agrees and confirms where a player would, and ends at the login\n"
    "  --shot FILE.png       writes a picture and ends; needs no display\n"
    "  --after SECONDS       how long after the start the picture is taken; 2 when left out\n"
    "  --confirm             agrees and confirms on the way to the picture, like --headless\n"
    "  --enter               confirms too, and goes on into the lobby of the practice servers; --after counts from "
    "there\n"
    "  --times               tells when it got how far, in milliseconds since the process began, and its memory\n"
    "  --fresh               lets the accounts of the practice servers begin anew\n"
    "  --no-practice         calls the servers that content/ossPath.txt leads to, not those of its own\n"
    "  --version, --help\n";

// is_sized tells a typed size from the default one: 1280x720 given by hand fixes the window, the
// same numbers by default don't.
struct Options {
  int width = 1280, height = 720;
  bool is_sized = false;
  std::string shot;
  float after = 2;
  bool headless = false, confirms = false, enters = false, practises = true, tells_times = false, tells_version = false,
       tells_help = false, is_fresh = false;
};

Options ReadOptions(std::span<char* const> arguments) {
  Options options;
  for (size_t i = 0; i < arguments.size(); ++i) {
    std::string_view name = arguments[i];
    auto value = [&] {
      if (i + 1 == arguments.size()) throw Error(std::string(name) + " needs a value");
      return arguments[++i];
    };
    if (name == "--size") {
      char end = 0;
      const char* size = value();
      // The extra %c catches trailing characters: 1280x720 fills two fields, 1280x720p three and
      // 1280 one, and only two will do.
      if (std::sscanf(size, "%dx%d%c", &options.width, &options.height, &end) != 2 || options.width < 64 ||
          options.height < 64 || options.width > 16384 || options.height > 16384)
        throw Error(std::string(size) + " is no size; write it like 1280x720");
      options.is_sized = true;
    } else if (name == "--shot") {
      options.shot = value();
    } else if (name == "--after") {
      const char* seconds = value();
      std::optional<float> number = ReadNumber<float>(seconds);
      // Not-a-number passes the test for negative values, so isfinite has to refuse it, along with
      // infinity.
      if (!number || *number < 0 || !std::isfinite(*number))
        throw Error(std::string(seconds) + " is no time in seconds");
      options.after = *number;
    } else if (name == "--headless") {
      options.headless = options.confirms = true;
    } else if (name == "--confirm") {
      options.confirms = true;
    } else if (name == "--enter") {
      options.confirms = options.enters = true;
    } else if (name == "--times") {
      options.tells_times = true;
    } else if (name == "--fresh") {
      options.is_fresh = true;
    } else if (name == "--no-practice") {
      options.practises = false;
    } else if (name == "--version") {
      options.tells_version = true;
    } else if (name == "--help") {
      options.tells_help = true;
    } else {
      throw Error(std::string(name) + " is no option; --help lists them");
    }
  }
  // Checked after the loop, so the order of the two options doesn't matter.
  if (options.enters && !options.practises) throw Error("--enter only knows how to sign in at the practice servers");
  return options;
}

bool HasReachedLogin() { return !LoadResourceMgr::IsNull() && LoadResourceMgr::Instance()->hasInitData; }

bool HasReachedLobby() { return !UI_LobbyEvent::IsNull(); }

// Does what a player would do on the way to the login screen or, where it `enters`, to the lobby.
class Confirmer : public System {
 public:
  bool HasArrived() const { return enters ? HasReachedLobby() : HasReachedLogin(); }
  // Servers that stay closed would keep it waiting for ever.
  bool IsOver() const { return m_arrived || World::Current().clock.unscaled_time > kPatience; }

  void Run(Phase phase) override {
    if (phase != Phase::End) return;
    // Arrival is remembered, so the confirmer stays finished when the screen it waited for goes
    // away again.
    m_arrived = m_arrived || HasArrived();
    if (IsOver()) return quits ? QuitProgram() : void();
    ScriptedPlayer::AgreeToTerms();
    const auto* box = FirstVisible<MessageBoxUnit>();
    if (box && !box->m_Confirm) return;  // it asks nothing and is there to be read
    ScriptedPlayer::ConfirmBox();
    if (!enters) return;
    ScriptedPlayer::CloseNews();
    ScriptedPlayer::SignInThroughService();
    // EnterServer is tried unless the server choice was already on screen at the last look, so it
    // isn't repeated while that stays open. With the choice visible in frames 5 and 6, it is tried
    // in 5, skipped in 6 and 7 and tried again from 8 on.
    const bool was_choosing = std::exchange(m_chooses, FirstVisible<Login_ServerSelectMain>() != nullptr);
    if (!was_choosing) ScriptedPlayer::EnterServer();
  }

  bool enters = false, quits = false;

 private:
  static constexpr double kPatience = 600;
  bool m_arrived = false, m_chooses = false;
};

// How long the process runs; the system knows its start to a hundredth of a second.
double Milliseconds() {
  // The second field is the program's name in parentheses and may itself hold spaces or
  // parentheses, so the split starts behind the last one. Where the file can't be read, start
  // becomes 0 and the result counts from the system's boot.
  std::string facts = ReadFile("/proc/self/stat").value_or("");
  const List<std::string> fields = Split(facts.substr(facts.rfind(')') + 1), " ");  // from the third on
  // The start time is field 22 of the file. The empty piece before the leading space has index 0
  // and field 3 index 1, which puts field 22 at 20.
  constexpr size_t start_field = 20;
  const double start = fields.size() > start_field ? std::stod(fields[start_field]) / double(sysconf(_SC_CLK_TCK)) : 0;
  // The start is given in ticks since boot with suspended time included, so the clock must include
  // it too. At 100 ticks a second, a start of 500000 is 5000 s; a clock at 5001.25 s then gives
  // 1250 ms.
  timespec now{};
  clock_gettime(CLOCK_BOOTTIME, &now);
  return (double(now.tv_sec) + double(now.tv_nsec) / 1e9 - start) * 1000;
}

void TellTime(const char* step) { std::printf("%6.0f ms  %s\n", Milliseconds(), step); }

// Linux gives ru_maxrss in kilobytes, and as the highest value so far, not the present one.
void TellMemory() {
  rusage usage{};
  getrusage(RUSAGE_SELF, &usage);
  std::printf("%6ld MB  memory at most\n", usage.ru_maxrss / 1024);
}

// Tells in the window what went wrong with the accounts, once somebody is there to read it.
class TroubleTeller : public System {
 public:
  // The wait for the lobby ends with the first arrival there; from then on having reached the
  // login is enough for a message to show.
  void Run(Phase phase) override {
    if (phase != Phase::End || !(waits_for_lobby ? HasReachedLobby() : HasReachedLogin())) return;
    waits_for_lobby = false;
    const std::string trouble = World::Current().Get<PracticeServer>().TakeTrouble();
    if (!trouble.empty()) MessageBoxMgr::Instance()->ShowError("The practice accounts", trouble);
  }

  bool waits_for_lobby = false;
};

// Prints each step once, in the order of the table. A step reached early is held back until those
// before it are reached too, so the time printed for it is then theirs.
class StepTimes : public System {
 public:
  void Run(Phase phase) override {
    struct Step {
      const char* name;
      bool (*reached)();
    };
    // The order matters: entries after the launcher ask LoadResourceMgr::Instance() without a test
    // for null.
    static constexpr Step steps[] = {
        {"first scene", [] { return !LoadOBBCanvas::IsNull(); }},
        {"launcher", [] { return !LoadResourceMgr::IsNull(); }},
        {"login scene", [] { return !LoginRoot::IsNull(); }},
        {"remote switches", [] { return !LoadResourceMgr::Instance()->remote_info_content.empty(); }},
        {"files up to date", [] { return LoadResourceMgr::Instance()->isUpdateFinish; }},
        {"tables and login screen", HasReachedLogin},
        {"signed in", [] { return FirstVisible<Login_ServerSelectMain>() != nullptr; }},
        {"lobby", HasReachedLobby},
    };
    if (phase != Phase::End) return;
    for (; m_next < std::size(steps) && steps[m_next].reached(); ++m_next) TellTime(steps[m_next].name);
  }

 private:
  size_t m_next = 0;
};

std::unique_ptr<Window> OpenWindow(const Options& options) {
  try {
    auto window = options.is_sized ? std::make_unique<Window>(ProgramTitle(), options.width, options.height)
                                   : std::make_unique<Window>(ProgramTitle());
    // A size typed by hand wins over the chosen quality.
    if (const auto quality = ChosenQuality(); quality && !options.is_sized) ResizeWindowFor(*quality);
    return window;
  } catch (const Error& error) {
    throw Error(std::string("there is no display to open a window on (") + error.what() +
                ").\nStart with --headless to run without one, or with --shot FILE.png for a picture.");
  }
}

void Run(const Options& options) {
  bool plays = options.shot.empty();
  World world;
  Screen::SetSize(options.width, options.height);
  if (plays) {
    std::string log = StartLogFile();
    std::printf("The log is kept in %s\n", log.empty() ? "no file: none can be written" : log.c_str());
    // Standard output into a pipe or file is buffered in blocks, so without the flush the path
    // would show up late.
    std::fflush(stdout);
  }
  if (options.tells_times) TellTime("program loaded");
  if (options.practises) {
    UsePracticeServers(world);
    world.Get<PracticeServer>().Remember(PracticeServer::AccountsFile(), options.is_fresh);
    if (plays) world.Get<Terminal>();
    if (options.tells_times) TellTime("practice servers");
  }
  // Declared after world, so the window goes first when Run ends, also by an exception.
  std::unique_ptr<Window> window;
  if (plays && !options.headless) {
    window = OpenWindow(options);
    OpenSoundDevice();
    if (options.practises) {
      std::puts("Lines typed here go to the practice server; `help` lists its commands.");
      world.Get<TroubleTeller>().waits_for_lobby = options.enters;
    }
  }
  if (options.tells_times) world.Get<StepTimes>();
  if (options.confirms) {
    world.Get<Confirmer>().enters = options.enters;
    // Only a headless run is told to quit once the confirmer is done; in a window the game simply
    // goes on.
    world.Get<Confirmer>().quits = options.headless;
  }
  world.Get<Scenes>().Load("First");
  if (!plays) {
    while (options.enters && !world.Get<Confirmer>().IsOver()) world.Step(1.0f / 60);
    // With --enter the seconds count from the lobby, or from the moment the confirmer's patience
    // ran out; without it, from the start.
    world.Run(options.after);
    return SavePicture(options.shot);
  }
  // Nobody is kept waiting where nobody watches; but the servers of others have their own time.
  RunFrames(window.get(), options.headless && options.practises ? 1.0f / 60 : 0);
  if (options.tells_times) TellMemory();
  // The confirmer also quits when its patience runs out, so a headless run has to check how it
  // ended.
  if (options.headless && !world.Get<Confirmer>().HasArrived())
    throw Error(options.enters ? "ended before the lobby" : "ended before the login screen");
}

// Whoever starts the program by a double-click sees no terminal.
void TellInWindow(std::string failure) {
  // Needs a World of its own: that of Run is gone by the time main catches the exception.
  try {
    World world;
    Window window(ProgramTitle());
    failure[0] = char(std::toupper(failure[0]));
    auto* box = Template::Load("_Prefabs/UI/Canvas/CanvasMessageBoxUnit")->Make();
    box->Get<MessageBoxUnit>()->Fill("The game can't start", failure, false, QuitProgram);
    RunFrames(&window);
  } catch (const std::exception&) {
    // There's no display or no content, and no other way to tell.
  }
}

}  // namespace

int main(int count, char** arguments) {
  InstallRoles();
  bool plays_in_window = false;
  try {
    const Options options = ReadOptions({arguments + 1, size_t(count - 1)});
    // Set before Run can throw. When ReadOptions fails it stays false, so mistakes in the options
    // are told on stderr only.
    plays_in_window = options.shot.empty() && !options.headless;
    if (options.tells_help)
      std::fputs(kHelp, stdout);
    else if (options.tells_version)
      std::printf("%s %s\n", ProgramName(), ProgramVersion());
    else
      Run(options);
    // By now Run has returned, and its window and world are gone. Removing --fresh shifts the
    // later arguments down: play --fresh --times becomes play --times, and the null behind it ends
    // the list for execv.
    if (WantsRestart()) {
      *std::remove(arguments, arguments + count, std::string_view("--fresh")) = nullptr;  // once is enough
      execv("/proc/self/exe", arguments);
    }
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s: %s\n", ProgramName(), error.what());
    if (plays_in_window && !isatty(STDERR_FILENO)) TellInWindow(error.what());
    return 1;
  }
}
