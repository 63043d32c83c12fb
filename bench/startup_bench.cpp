// From the start of the process to the login screen and to the lobby, without a window: the whole, and each step on the
// way.
#include <benchmark/benchmark.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <string>

namespace {

namespace fs = std::filesystem;

// The client as it was built beside this program, with a home of its own where a first run accepts the terms
// and signs in.
std::string Command(const char* options) {
  const fs::path folder = fs::read_symlink("/proc/self/exe").parent_path(),
                 home = fs::temp_directory_path() / "bench-home";
  fs::create_directories(home);
  std::string variables;
  for (const char* name : {"XDG_DATA_HOME", "XDG_CONFIG_HOME", "XDG_STATE_HOME"})
    variables += std::string(name) + "='" + (home / name).string() + "' ";
  return variables + "'" + (folder / "client").string() + "' --headless --times " + options + " 2>/dev/null";
}

void Start(benchmark::State& state, const char* options) {
  using Clock = std::chrono::steady_clock;
  const std::string command = Command(options);
  if (std::system((command + " >/dev/null").c_str()) != 0) return state.SkipWithError("the client didn't get there");
  for (auto _ : state) {
    const Clock::time_point start = Clock::now();
    std::FILE* output = popen(command.c_str(), "r");
    char line[256], unit[3], name[200];
    double value;
    while (std::fgets(line, sizeof line, output))
      if (std::sscanf(line, "%lf %2s %199[^\n]", &value, unit, name) == 3) state.counters[name] = value;
    pclose(output);
    state.SetIterationTime(std::chrono::duration<double>(Clock::now() - start).count());
  }
}
BENCHMARK_CAPTURE(Start, ToLogin, "")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);
// With the remembered sign-in; has to stay under a second.
BENCHMARK_CAPTURE(Start, ToLobby, "--enter")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);

}  // namespace
