/*
 * Translates what happens to a hero into calls of the battle's event log, adding the team, the id
 * and the NPC flag that tell who he is. The sign of a change, or a flag, chooses between the line
 * for a beginning and the one for an end. The log is looked up at each call and not kept.
 */
#include "battle/scene/fighters/fighter_history.h"

#include "battle/history/battle_history_mgr.h"
#include "battle/scene/fighters/hero.h"
#include "battle/screen/screen_types.h"
#include "net/protocol/match.h"
#include "tables/buffs.h"

namespace {

using History = BattleHistoryMgr;

// Most lines take team and hero id first and the NPC flag last.
template <class Operation, class... Arguments>
void WriteLine(Operation operation, const Hero& hero, const Arguments&... arguments) {
  // The log's method is passed as a member pointer and the extra arguments go in the middle:
  // ValueEffect receives team, id, type, value and NPC flag, in this order.
  if (History* log = History::Instance())
    (log->*operation)(hero.m_TeamType, hero.m_HeroAttr->heroId, arguments..., hero.IsNpc());
}

}  // namespace

void FighterHistory::BeginUseSkill(uint32_t skillId, eActionTargetType targetType, Hero* target) {
  if (auto log = History::Instance()) log->BeginUseSkill(skillId, targetType, target);
}

void FighterHistory::ValueEffect(const Hero& hero, BattleTextType type, int32_t value) {
  WriteLine(&History::ValueEffect, hero, type, value);
}

void FighterHistory::ShieldEffect(const Hero& hero, int32_t change) {
  // A change of 5 writes a start, one of -5 an end; 0 counts as an end. The amount keeps its sign.
  WriteLine(change > 0 ? &History::CommonEffectStart : &History::CommonEffectEnd, hero, BattleTextType::Protect,
            change);
}

void FighterHistory::BuffAttributeEffect(const Hero& hero, BattleTextType type, int32_t change) {
  // The same split as for shields: only a change above 0 is written as added.
  WriteLine(change > 0 ? &History::BuffAttributeAddEffect : &History::BuffAttributeRemoveEffect, hero, type, change);
}

void FighterHistory::BuffStateEffect(const Hero& hero, BattleTextType type, bool added) {
  WriteLine(added ? &History::BuffStateAddEffect : &History::BuffStateRemoveEffect, hero, type);
}

void FighterHistory::BuffShowEffect(const Hero& hero, RowRef<BuffShowBase> row) {
  // The row comes first in this call, so WriteLine doesn't fit. The row must not be null, since it
  // is dereferenced whenever there is a log.
  if (auto log = History::Instance()) log->AddHistroy(*row, hero.m_TeamType, hero.m_HeroAttr->heroId, hero.IsNpc());
}

void FighterHistory::HeroDie(const Hero& hero) { WriteLine(&History::HeroDie, hero); }

// One who escapes has had his hit points set to 0, but counts as alive: the log omits the line for the dead.
void FighterHistory::HeroEscape(const Hero& hero) {
  if (auto log = History::Instance()) log->HeroEscape(hero.m_TeamType, hero.m_HeroAttr->heroId, hero.IsNpc(), false);
}
