#include <benchmark/benchmark.h>
#include <malloc.h>

#include "engine/graphic.h"
#include "engine/screen.h"
#include "engine/template.h"
#include "engine/world.h"

namespace {

// A scrolling list as screens have them: each row a panel with a picture, two texts and a mark.
const char* const kList = R"(
<screen>
  <column name="list" at="top" width="800" spacing="8">
    <row name="row" class="Image" color="raised" padding="12">
      <image name="icon" width="64" height="64"/>
      <column width="fill" spacing="4">
        <text name="title" text="A hero of some renown"/>
        <small name="note" text="Level 12"/>
      </column>
      <image name="mark" width="24" height="24" color="good"/>
    </row>
  </column>
</screen>)";

struct Scene {
  explicit Scene(int rows) {
    Screen::SetSize(1920, 1080);
    screen = Template::Parse(kList, "List.xml")->Make();
    Object* original = screen->FindBelow("row");
    list = original->parent();
    for (int i = 1; i < rows; ++i) Copy(*original, list);
    world.Step(1.0f / 60);
  }
  World world;
  Object* screen = nullptr;
  Object* list = nullptr;
};

size_t Count(const Object& object) {
  size_t count = 1;
  for (Object* child : object.children()) count += Count(*child);
  return count;
}

// A frame in which none of 10,000 objects changes.
void StillTree(benchmark::State& state) {
  Scene scene(1670);
  for (auto _ : state) scene.world.Step(1.0f / 60);
  state.counters["objects"] = double(Count(*scene.screen));
}
BENCHMARK(StillTree)->Unit(benchmark::kMicrosecond);

// A frame in which 200 texts of a list of 2,000 rows change.
void ChangedTexts(benchmark::State& state) {
  Scene scene(2000);
  int number = 0;
  for (auto _ : state) {
    ++number;
    for (size_t i = 0; i < 2000; i += 10)
      scene.list->Child(i)->FindBelow("note")->Get<Text>()->SetText("Level " + std::to_string(number % 100));
    scene.world.Step(1.0f / 60);
  }
}
BENCHMARK(ChangedTexts)->Unit(benchmark::kMicrosecond);

// Making such a list, its first layout included.
void MakeRows(benchmark::State& state) {
  for (auto _ : state) Scene scene(2000);
}
BENCHMARK(MakeRows)->Unit(benchmark::kMillisecond);

// Not a time: the bytes that an object of the list takes with its components.
void Memory(benchmark::State& state) {
  for (auto _ : state) {
    size_t before = mallinfo2().uordblks;
    Scene scene(2000);
    state.counters["bytes an object"] = double(mallinfo2().uordblks - before) / double(Count(*scene.screen));
  }
}
BENCHMARK(Memory)->Iterations(1);

}  // namespace
