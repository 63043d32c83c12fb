// The deck editor and the team editor with 600 cards and 200 heroes, all owned: opening each and changing its filter,
// with the frame that lays the result out; and opening a bag of 2,000 entries. Each has to stay under 30 ms.
#include <benchmark/benchmark.h>

#include <regex>

#include "account/account_data.h"
#include "engine/preferences.h"
#include "features/cards/scroll_canvas.h"
#include "features/growth/bag/bag_mgr.h"
#include "features/heroes/hero_filter.h"
#include "features/teams/package_canvas.h"
#include "features/teams/package_mgr.h"
#include "in_lobby.h"
#include "tables/text_source.h"

namespace {

// Repeats the table's rows under new ids until it has so many.
std::string WithRows(const std::string& table, size_t count) {
  // The dot doesn't match a line break and the star is greedy, so each row has to stand on a line
  // of its own, and braces nested in it stay part of it. The quotation mark before ID keeps longer
  // names that end in ID from matching.
  static const std::regex row_line(R"(\{.*\})"), id(R"("ID": \d+)"), order(R"("Order": \d+)");
  // The table needs at least one row, since the first is taken without a check.
  const std::vector<std::string> rows(std::sregex_token_iterator(table.begin(), table.end(), row_line), {});
  std::string grown = "[" + rows[0];
  for (size_t i = 1; i < count; ++i) {
    std::string row = rows[i % rows.size()];
    // The first pass keeps the rows as they are. In a table of 150 rows, the row for i = 150 is a
    // copy of the first with the ID 100150 and the Order 151. The table's own IDs have to stay
    // clear of this range.
    if (i >= rows.size()) {
      row = std::regex_replace(row, id, "\"ID\": " + std::to_string(100000 + i));
      row = std::regex_replace(row, order, "\"Order\": " + std::to_string(i + 1));
    }
    grown += "," + row;
  }
  return grown + "]";
}

// The base signs in first, so the account is there when this constructor runs. The tables have to
// grow before the account is filled, because the filling goes through their rows.
struct LargeCollection : InLobby {
  LargeCollection() {
    for (const char* flag : {"ScrollTutorialVedioFlag", "PackageTutorialVedioFlag"})
      Preferences().SetInt(std::to_string(Player().RoleInfo->roleId) + flag, 1);
    GrowTables();
    OwnEverything();
  }

 private:
  static void GrowTables() {
    // Both texts are read before the source is replaced, as afterwards any path would give one of
    // the two grown tables.
    const std::string cards = WithRows(*ReadTableText("StaticData/ScrollInfo.json"), 600),
                      heroes = WithRows(*ReadTableText("StaticData/HeroInfo.json"), 200);
    // The function refers to the local strings, so the former source has to be back before they go
    // out of scope.
    const TextSource before = ReplaceTextSource(
        [&](const std::string& path) { return path.find("Scroll") != std::string::npos ? cards : heroes; });
    ScrollStaticDataSingleton::CreateInstance()->Load();
    HeroStaticDataSingleton::CreateInstance()->Load();
    ReplaceTextSource(before);
  }

  static void OwnEverything() {
    Player().Scrolls.clear();
    for (const ScrollStaticData& card : ScrollStaticDataSingleton::Instance()->m_mapStaticData)
      Player().AddScroll(CardEntry(card.m_uiID, 2));
    // A copy by value, so that it doesn't depend on the list that grows below. The account must
    // own a hero already; the new ones differ from it only in `heroId`.
    const Protocol::DBHeroInfo model = *Player().Heros[0];
    for (const HeroStaticData& row : HeroStaticDataSingleton::Instance()->m_mapStaticData) {
      // Heroes that the account has are kept as they are, and none is added twice.
      if (Player().GetHeroInfoByUID(row.m_uiID)) continue;
      Player().Heros.push_back(New<Protocol::DBHeroInfo>(model));
      Player().Heros.back()->heroId = row.m_uiID;
    }
  }
};

// `prepare` isn't timed.
void Editors(benchmark::State& state, void (*prepare)(), void (*act)()) {
  LargeCollection game;
  for (auto _ : state) {
    state.PauseTiming();
    prepare();
    // A third of a second of frames, so that work left over from the preparation doesn't fall into
    // the timed frame.
    for (int frame = 0; frame < 20; ++frame) game.Frame();
    state.ResumeTiming();
    act();
    game.Frame();
  }
  state.counters["cards"] = double(Player().Scrolls.size());
  state.counters["heroes"] = double(Player().Heros.size());
}

// The canvas is destroyed, so that the opening timed next has to make it again.
void CloseCards() { UI_ScrollMgr::Instance()->DestroyCanvas(); }
void OpenCards() { UI_ScrollMgr::Instance()->Show(false); }
void FilterCards() { UI_ScrollMgr::Instance()->MixFilteScrollByCategory({2, 3, 4, 5, 6, 7}, {-1}); }
void CloseHeroes() { PackageMgr::Instance()->DestroyCanvas(); }
void OpenHeroes() { PackageMgr::Instance()->Show(); }
void FilterHeroes() {
  HeroFilter& filter = *HeroFilter::Instance();
  // Asks for the opposite of the present state, so that a round changes the filter whichever way
  // the last one left it.
  filter.UpdateSubFilterFlag(eHeroFilterType::Color, 1, !filter.CheckTypeFilter(eHeroFilterType::Color, 1));
}

// The entries are on the tab that the bag opens with.
void FillAndCloseBag() {
  constexpr uint32_t kBookItem = 7011, kEntries = 2000;
  // The bag is hidden before its items are replaced, so the next `Show` is what has to bring up
  // the new ones.
  BagMgr::Instance()->Hide();
  Player().Items.clear();
  for (uint32_t entry = 0; entry < kEntries; ++entry) {
    Player().Items.push_back(New<Protocol::DBItemInfo>());
    Player().Items.back()->itemId = kBookItem;
    Player().Items.back()->itemNum = 1;
  }
}
void OpenBag() { BagMgr::Instance()->Show(); }

BENCHMARK_CAPTURE(Editors, OpenBag, FillAndCloseBag, OpenBag)->Unit(benchmark::kMillisecond)->Iterations(10);
BENCHMARK_CAPTURE(Editors, OpenCards, CloseCards, OpenCards)->Unit(benchmark::kMillisecond)->Iterations(10);
// Here the opening is the preparation, and only the filter's change with its frame is timed.
BENCHMARK_CAPTURE(Editors, FilterCards, OpenCards, FilterCards)->Unit(benchmark::kMillisecond)->Iterations(10);
BENCHMARK_CAPTURE(Editors, OpenHeroes, CloseHeroes, OpenHeroes)->Unit(benchmark::kMillisecond)->Iterations(10);
BENCHMARK_CAPTURE(Editors, FilterHeroes, OpenHeroes, FilterHeroes)->Unit(benchmark::kMillisecond)->Iterations(10);

}  // namespace
