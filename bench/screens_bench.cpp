// What it costs to open each screen: a visitor by chance opens them, and the frame in which a screen appears is timed,
// with the server's part of it. No screen has to take more than 30 ms.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <cstdlib>
#include <ctime>
#include <map>
#include <string>
#include <vector>

#include "engine/object.h"
#include "soak/visitor.h"

namespace {

// Of this thread: the machine may be busy.
double Milliseconds() {
  timespec now;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
  return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}

using Screens = std::map<const Object*, std::string>;

void AddScreens(const Object& object, Screens& screens) {
  const std::string_view name = object.name(), mark = "(Clone)";
  if (name.starts_with("Canvas") && name.ends_with(mark)) {
    screens[&object] = name.substr(0, name.size() - mark.size());
  } else {
    for (const Object* child : object.children()) AddScreens(*child, screens);
  }
}

struct Stopwatch : System {
  struct Begin : System {
    void Run(Phase phase) override {
      if (phase == Phase::Input) start = Milliseconds();
    }
    int Order() const override { return -1000; }
    double start = 0;
  };

  void Run(Phase phase) override {
    if (phase != Phase::End) return;
    const double time = Milliseconds() - World::Current().Get<Begin>().start;
    Screens now;
    for (const Object* root : World::Current().roots()) AddScreens(*root, now);
    for (const auto& [object, name] : now)
      if (!screens.contains(object)) openings[name].push_back(time);
    screens = std::move(now);
  }
  int Order() const override { return 1000; }

  Screens screens;
  std::map<std::string, std::vector<double>> openings;
};

// The median of each screen's openings counts.
void OpenScreens(benchmark::State& state) {
  for (auto _ : state) {
    Visitor visitor({.seed = 1});
    World::Current().Get<Stopwatch::Begin>();
    Stopwatch& watch = World::Current().Get<Stopwatch>();
    visitor.Wander(int(state.range(0)));
    std::vector<std::pair<double, std::string>> slowest;
    for (auto& [name, times] : watch.openings) {
      std::ranges::sort(times);
      slowest.emplace_back(times[times.size() / 2], name);
    }
    std::ranges::sort(slowest, std::greater());
    state.counters["screens"] = double(slowest.size());
    for (size_t i = 0; i < std::min<size_t>(slowest.size(), 8); ++i)
      state.counters[slowest[i].second + " (ms)"] = slowest[i].first;
  }
}
BENCHMARK(OpenScreens)->Arg(10'000)->Unit(benchmark::kSecond)->Iterations(1);

}  // namespace
