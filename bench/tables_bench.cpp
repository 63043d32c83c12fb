// Loading 200 generated tables of 60 MB in all. The tables' own loader may take 1.5 times what the bare parser needs to
// fill the same structs.
#include <benchmark/benchmark.h>
#include <malloc.h>
#include <simdjson.h>

#include "tables/columns.h"
#include "tables/text_source.h"

// Both benchmarks fill this struct, LoadTables through the columns below and ParseIntoPlainStructs
// by hand. A field that is added has to appear in both and in the generated text, or the two sides
// no longer do the same work.
struct BenchRow {
  uint32_t id = 0;
  std::string name, note, icon;
  uint32_t kind = 0, level = 0, cost = 0, item = 0;
  int32_t order = 0, next = 0;
  float rate = 0;
  bool open = false;
  List<uint32_t> levels;
};

ROW(BenchRow) {
  COLUMN(id, "ID");
  COLUMN(name, "Name", Strict);
  COLUMN(note, "Note", Strict);
  COLUMN(icon, "Icon", Strict);
  COLUMN(kind, "Kind");
  COLUMN(level, "Level");
  COLUMN(cost, "Cost");
  COLUMN(item, "ItemID");
  COLUMN(order, "Order");
  COLUMN(next, "Next");
  COLUMN(rate, "Rate");
  COLUMN(open, "IsOpen");
  COLUMN(levels, "LevelID", Elements);
}

namespace {

constexpr size_t kTables = 200, kBytes = 60'000'000 / kTables;

// Built on the first call and then shared, so both sides read the same bytes. The row that crosses
// 300,000 bytes is still finished, which makes the text slightly longer than kBytes.
const std::string& TableText() {
  static const std::string text = [] {
    std::string rows;
    for (int i = 1; rows.size() < kBytes; ++i) {
      std::string id = std::to_string(i);
      rows += (i == 1 ? "[\n" : ",\n") + ("{\"ID\": " + id) + ", \"Name\": \"GoodsName" + id +
              "\", \"Note\": \"What the goods with the number " + id + " are good for\", \"Icon\": \"icon_" + id +
              "\", \"Kind\": 3, \"Level\": 25, \"Cost\": 1200, \"ItemID\": " + id + ", \"Order\": " + id +
              ", \"Next\": -1, \"Rate\": 0.25, \"IsOpen\": 1, \"LevelID\": [101, 102, 103]}";
    }
    return rows + "\n]";
  }();
  return text;
}

std::string PaddedText() {
  std::string text;
  text.reserve(TableText().size() + simdjson::SIMDJSON_PADDING);
  // The assignment fits into the reserved room and keeps it, so the bytes that simdjson may read
  // past the end belong to this string.
  text = TableText();
  return text;
}

// Whether freed memory goes back to the system between two rounds is chance, and to get it again takes longer than all
// the parsing. So it stays, for both sides.
void KeepFreedMemory() {
  mallopt(M_TRIM_THRESHOLD, 1 << 30);
  // Without this a block of 300,000 bytes could get a mapping of its own, which goes back to the
  // system as soon as it is freed.
  mallopt(M_MMAP_THRESHOLD, 32 << 20);
}

void LoadTables(benchmark::State& state) {
  KeepFreedMemory();
  auto before = ReplaceTextSource([](const std::string&) { return PaddedText(); });
  for (auto _ : state) {
    std::vector<std::unique_ptr<Rows<&BenchRow::id>>> tables;
    {
      // The load ends with this block, before the clock is paused, so what its destructor does is
      // measured too.
      ManyTablesLoad load;  // as at the start of the program
      for (size_t i = 0; i < kTables; ++i)
        ReadTable("Bench", *tables.emplace_back(std::make_unique<Rows<&BenchRow::id>>()));
    }
    state.PauseTiming();
    tables.clear();
    state.ResumeTiming();
  }
  ReplaceTextSource(before);
}
BENCHMARK(LoadTables)->Unit(benchmark::kMillisecond);

void ParseIntoPlainStructs(benchmark::State& state) {
  using namespace simdjson;
  KeepFreedMemory();
  for (auto _ : state) {
    std::vector<std::vector<BenchRow>> tables;
    ondemand::parser parser;
    for (size_t i = 0; i < kTables; ++i) {
      std::vector<BenchRow>& rows = tables.emplace_back();
      // A generated row takes more than 200 bytes, so 1,500 places suffice and the rows are never
      // moved while they are filled.
      rows.reserve(kBytes / 200);
      std::string text = PaddedText();
      ondemand::document document = parser.iterate(text);
      for (ondemand::object object : document.get_array()) {
        BenchRow& row = rows.emplace_back();
        // The keys are asked for in the order of the text, which lets the on-demand parser go
        // forward without searching from the start. The strings are copied, because their views
        // don't outlast the parser's next document.
        row.id = uint32_t(uint64_t(object["ID"]));
        row.name = std::string_view(object["Name"]);
        row.note = std::string_view(object["Note"]);
        row.icon = std::string_view(object["Icon"]);
        row.kind = uint32_t(uint64_t(object["Kind"]));
        row.level = uint32_t(uint64_t(object["Level"]));
        row.cost = uint32_t(uint64_t(object["Cost"]));
        row.item = uint32_t(uint64_t(object["ItemID"]));
        row.order = int32_t(int64_t(object["Order"]));
        row.next = int32_t(int64_t(object["Next"]));
        row.rate = float(double(object["Rate"]));
        row.open = int64_t(object["IsOpen"]) == 1;
        for (uint64_t level : object["LevelID"].get_array()) row.levels.push_back(uint32_t(level));
      }
    }
    state.PauseTiming();
    tables.clear();
    state.ResumeTiming();
  }
}
BENCHMARK(ParseIntoPlainStructs)->Unit(benchmark::kMillisecond);

}  // namespace
