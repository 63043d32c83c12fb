// Battles of the whole program against the referee, with the screen and without painting. The practice server's work
// counts too.
#include <SDL.h>
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "battle/logic/battle_logic_singleton.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/logic/reconnect_mgr.h"
#include "engine/draw.h"
#include "engine/painter.h"
#include "engine/world.h"
#include "practice/battle_player.h"
#include "practice/scripted_player.h"
#include "practice/server.h"
#include "soak/battles.h"

namespace {

constexpr float kFrame = 1.0f / 60;

struct Signed {
  Visitor visitor{{}};
  PracticeServer& server = visitor.server();
  BattlePlayer player{server, 1};
  World& world = World::Current();

  void Fight(const std::string& command) {
    server.Type(command);
    while (BattleLogicStatic::IsNull()) player.Step();
    player.Rest();
  }
  // The real seconds of all steps until it holds.
  double Work(const std::function<bool()>& until) {
    using Clock = std::chrono::steady_clock;
    std::chrono::duration<double> work{};
    while (!until()) {
      SkipBattleStory();
      ScriptedPlayer::ConfirmBox();
      const auto start = Clock::now();
      world.Step(kFrame);
      work += Clock::now() - start;
    }
    return work.count();
  }
};

const char kTwelve[] = R"(
  local setup = require("battle.trials").dealt(1, 0)
  local second = require("battle.trials").dealt(2, 0)
  for _, side in ipairs({ "own", "enemy" }) do
    local fighters = setup[side].fighters
    table.move(second[side].fighters, 1, 2, #fighters + 1, fighters)
    setup[side].front = 4
  end
  send("JoinMatchRes", { roleId = account.role.roleId, matchType = setup.match_type })
  require("battle.session").start(setup))";

// A frame of the player's phase with six fighters a side, the screen, and two effects that run on each fighter in
// front. What there is to draw is found, and not painted. Has to stay under a millisecond.
void BattleFrame(benchmark::State& state) {
  Signed game;
  game.server.Do(kTwelve);
  while (BattleLogicStatic::IsNull()) game.player.Step();
  game.player.Rest();
  game.server.Do(R"(
    for side = 100, 200, 100 do
      for place = 1, 4 do
        for _, id in ipairs({ 4004, 4005 }) do -- poison and taunt
          send("BuffCreateNotify", { uniqueId = side * 1000 + place * 100 + id - 4000, buffId = id, turn = 9,
                                     affectIds = { side + place } })
        end
      end
    end)");
  game.player.Rest();
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 1280, 720, 32, SDL_PIXELFORMAT_XRGB8888);
  SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
  {
    Painter painter(renderer);
    DrawWorld(painter);  // makes the textures
    for (auto _ : state) {
      state.PauseTiming();
      painter.Finish();
      state.ResumeTiming();
      game.world.Step(kFrame);
      DrawWorld(painter);
    }
  }
  SDL_DestroyRenderer(renderer);
  SDL_FreeSurface(surface);
  state.counters["fighters"] = double(BattleLogicStatic::Instance()->m_AllHeros.size());
}
BENCHMARK(BattleFrame)->Unit(benchmark::kMillisecond)->Iterations(1000);

// From the battle's information to the first turn. Has to stay under 0.3 seconds.
void ToFirstTurn(benchmark::State& state) {
  Signed game;
  for (auto _ : state) {
    game.server.Type("battle 513 7");
    const Live<BattleLogicStatic> last = BattleLogicStatic::Instance();
    state.SetIterationTime(game.Work([&] {
      return !last && !BattleLogicStatic::IsNull() &&
             BattleLogicStatic::Instance()->m_eMsgProcessState == eMsgProcessState::TurnStartNtf;
    }));
    game.server.Type("end_battle lose");
    while (!HasBattleEnded()) game.player.Step();
  }
}
BENCHMARK(ToFirstTurn)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);

// Back into a battle of 2,000 messages, from the cut line to the shown battle. Has to stay under 0.2 seconds.
void Reconnect(benchmark::State& state) {
  Signed game;
  game.Fight("battle 513 7");
  game.server.Do(R"(
    local referee, battle = require("battle.referee"), account.battle.battle
    battle.setup.last_turn = 1000000
    while #battle.log < 2000 do
      for _, side in ipairs({ battle.own, battle.enemy }) do
        side.fatigue = 0
        for _, fighter in ipairs(side.fighters) do fighter.hp = math.max(fighter.hp, 20) end
      end
      referee.go_on(battle)
    end)");
  for (auto _ : state) {
    const Live<BattleLogicStatic> cut = BattleLogicStatic::Instance();
    game.server.Do("cut()");
    state.SetIterationTime(game.Work([&cut] {
      return !cut && !BattleLogicStatic::IsNull() && !ReconnectMgr::IsRunning() &&
             BattleLogicSingleton::Instance()->IsPreloadFinish();
    }));
  }
  state.counters["messages"] = std::stod(game.server.Type("#account.battle.battle.log"));
}
BENCHMARK(Reconnect)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);

// What 200 short battles leave behind, ten times the same 20. The memory in use has to stay within 5 MB of that after
// the first 20.
void MemoryAfterBattles(benchmark::State& state) {
  constexpr int kFirst = 20, kBattles = 200, kMoves = 4;
  Signed game;
  BattleRun run(game.visitor);
  const auto megabytes = [&game] {
    game.server.Do("collectgarbage()");
    const struct mallinfo2 heap = mallinfo2();
    return double(heap.uordblks + heap.hblkhd) / (1 << 20);
  };
  for (auto _ : state) {
    run.Play(1, kFirst, kMoves);
    const double early = megabytes();
    for (int played = kFirst; played < kBattles; played += kFirst) run.Play(1, kFirst, kMoves);
    state.counters["MB after 20"] = early;
    state.counters["MB more after 200"] = megabytes() - early;
  }
}
BENCHMARK(MemoryAfterBattles)->Unit(benchmark::kSecond)->Iterations(1);

}  // namespace
