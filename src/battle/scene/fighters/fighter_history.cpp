#include "battle/scene/fighters/fighter_history.h"

#include "battle/scene/fighters/hero.h"
#include "battle/screen/screen_types.h"
#include "features/feature.h"
#include "foundation/skill_types.h"
#include "net/protocol/match.h"

namespace {

Feature History() { return Feature("BattleHistoryMgr"); }

// Most lines take team and hero id first and the NPC flag last.
template <class... Arguments>
void WriteLine(const char* operation, const Hero& hero, const Arguments&... arguments) {
  History().Call(operation, hero.m_TeamType, hero.m_HeroAttr->heroId, arguments..., hero.IsNpc());
}

}  // namespace

void FighterHistory::BeginUseSkill(const Hero& hero, uint32_t skillId, eActionTargetType targetType, Hero* target) {
  History().Call("BeginUseSkill", hero.m_TeamType, hero.m_HeroAttr->heroId, skillId, targetType, Ref<Hero>(target));
}

void FighterHistory::ValueEffect(const Hero& hero, BattleTextType type, int32_t value) {
  WriteLine("ValueEffect", hero, type, value);
}

void FighterHistory::DodgeEffect(const Hero& hero, bool magic) {
  WriteLine(magic ? "MagicDodgeEffect" : "DodgeEffect", hero);
}

void FighterHistory::ShieldEffect(const Hero& hero, int32_t change) {
  WriteLine(change > 0 ? "CommonEffectStart" : "CommonEffectEnd", hero, BattleTextType::Protect,
            std::abs(int64_t(change)));
}

void FighterHistory::BuffAttributeEffect(const Hero& hero, BattleTextType type, int32_t change) {
  WriteLine(change > 0 ? "BuffAttributeAddEffect" : "BuffAttributeRemoveEffect", hero, type, change);
}

void FighterHistory::BuffStateEffect(const Hero& hero, BattleTextType type, bool added) {
  WriteLine(added ? "BuffStateAddEffect" : "BuffStateRemoveEffect", hero, type);
}

void FighterHistory::BuffShowEffect(const Hero& hero, RowRef<BuffShowBase> row) {
  History().Call("AddHistroy", row, hero.m_TeamType, hero.m_HeroAttr->heroId, hero.IsNpc());
}

void FighterHistory::HeroDie(const Hero& hero) { WriteLine("HeroDie", hero); }

// One who escapes has had his hit points set to 0, but counts as alive: the log omits the line for the dead.
void FighterHistory::HeroEscape(const Hero& hero) {
  History().Call("HeroEscape", hero.m_TeamType, hero.m_HeroAttr->heroId, hero.IsNpc(), false);
}
