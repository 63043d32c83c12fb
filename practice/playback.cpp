/*
 * Plays a recorded battle and describes its end as text that can be compared with the original's.
 * PlayBack steps the world itself and asks BattleOutcome after each step until one is there. It
 * goes on until the replay and the loading after it are over.
 */
#include "practice/playback.h"

#include "battle/logic/battle_logic_static.h"
#include "battle/logic/presenters/battle_end.h"
#include "battle/replay/battle_record_mgr.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "engine/text.h"
#include "engine/world.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"
#include "practice/battle_player.h"

std::string BattleOutcome() {
  const auto& end = MsgProcess_BattleEndNtf::Instance();
  if (!end || !end->IsBattleEnd()) return "";
  std::string outcome;
  // The end clears buffs and traps, so only the first half of a fighter's line is kept.
  for (const std::string& line : Split(BattleAsShown(), "\n"))
    if (const size_t barrier = line.find(" barrier"); barrier != line.npos) outcome += line.substr(0, barrier) + "\n";
  return outcome + std::string(Protocol::NameOf(end->m_Ntf->result));
}

std::string PlayBack(const std::string& record, float most_seconds) {
  World& world = World::Current();
  if (!BattleRecordMgr::Instance()->Play(record)) return "the record isn't played";
  // Counts the world's unscaled seconds, not the real time that the stepping takes.
  const double until = world.clock.unscaled_time + most_seconds;
  std::string outcome;
  while (BattleRecordMgr::IsReplay() || UILoadingSceneSingleton::Instance()->IsLoading()) {
    if (world.clock.unscaled_time > until) return "the playback doesn't end";
    SkipBattleStory();
    world.Step(1.0f / 30);
    // Keeps the first outcome, because the battle's end may no longer be there when the loop
    // finishes.
    if (outcome.empty()) outcome = BattleOutcome();
  }
  return outcome.empty() ? "the playback broke off" : outcome;
}
