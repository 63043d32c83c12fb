// What the result screen asks about the level of a PvE battle, and about the cost of entering it again.
#pragma once

#include "tables/levels.h"

namespace Protocol {
enum PveType : int32_t;
struct BattleEndNotify;
}  // namespace Protocol

class PowerPanel;

using BattleType = LevelStaticData::eBattleType;

struct FoughtLevel {
  explicit FoughtLevel(const Protocol::BattleEndNotify& end);
  // Each is false when the level has no table row.
  bool Is(BattleType battleType) const;
  bool IsTraining() const;
  bool IsActivityStage() const;

  Protocol::PveType type;           // Normal_Pve without an award
  uint32_t awardedId;               // the lobby's current level without an award
  RowRef<LevelStaticData> current;  // of the lobby's current level; decides the kind of battle
  RowRef<LevelStaticData> awarded;
};

// A currency in which entries are paid.
struct EntryCurrency {
  static EntryCurrency Of(const LevelStaticData& level);
  static EntryCurrency Stamina();
  static EntryCurrency InfiniteTicket();

  uint32_t item = 0;
  int64_t (*held)() = nullptr;
  void (PowerPanel::*showPurchase)() = nullptr;  // null where it can't be bought
};
