#include <cstdio>
#include <cstring>

#include "engine/draw.h"
#include "engine/log.h"
#include "engine/scene.h"
#include "engine/screen.h"
#include "engine/sound_device.h"
#include "engine/version.h"
#include "engine/window.h"
#include "engine/world.h"

namespace {

const char kHelp[] =
    "Usage: ./play [options]\n"
    "  --size WIDTHxHEIGHT   of the window or the picture; 1280x720 when left out\n"
    "  --shot FILE.png       writes a picture of the first screen and ends; needs no display\n"
    "  --headless            runs without a window until it is interrupted\n"
    "  --version, --help\n";

struct Options {
  int width = 1280, height = 720;
  std::string shot;
  bool headless = false, tells_version = false, tells_help = false;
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
      if (std::sscanf(size, "%dx%d%c", &options.width, &options.height, &end) != 2 || options.width < 64 ||
          options.height < 64 || options.width > 16384 || options.height > 16384)
        throw Error(std::string(size) + " is no size; write it like 1280x720");
    } else if (name == "--shot") {
      options.shot = value();
    } else if (name == "--headless") {
      options.headless = true;
    } else if (name == "--version") {
      options.tells_version = true;
    } else if (name == "--help") {
      options.tells_help = true;
    } else {
      throw Error(std::string(name) + " is no option; --help lists them");
    }
  }
  return options;
}

std::unique_ptr<Window> OpenWindow(const Options& options) {
  try {
    return std::make_unique<Window>(ProgramTitle(), options.width, options.height);
  } catch (const Error& error) {
    throw Error(std::string("there is no display to open a window on (") + error.what() +
                ").\nStart with --headless to run without one, or with --shot FILE.png for a picture.");
  }
}

void Run(const Options& options) {
  bool plays = options.shot.empty();
  World world;
  Screen::SetSize(options.width, options.height);
  std::unique_ptr<Window> window;
  if (plays) {
    if (!options.headless) {
      window = OpenWindow(options);
      OpenSoundDevice();
    }
    std::string log = StartLogFile();
    std::printf("The log is kept in %s\n", log.empty() ? "no file: none can be written" : log.c_str());
    std::fflush(stdout);
  }
  world.Get<Scenes>().Load("Start");
  if (plays) return RunFrames(window.get());
  // Long enough for what moves in to have arrived.
  world.Run(2);
  SavePicture(options.shot);
}

}  // namespace

int main(int count, char** arguments) {
  try {
    Options options = ReadOptions({arguments + 1, size_t(count - 1)});
    if (options.tells_help)
      std::fputs(kHelp, stdout);
    else if (options.tells_version)
      std::printf("%s %s\n", ProgramName(), ProgramVersion());
    else
      Run(options);
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s: %s\n", ProgramName(), error.what());
    return 1;
  }
}
