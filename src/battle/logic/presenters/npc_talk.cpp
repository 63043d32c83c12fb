/*
 * Decides whether a fighter may talk in this battle, and lets him say a line if limit and chance
 * allow.
 */
#include "battle/logic/presenters/npc_talk.h"

#include "battle/logic/battle_logic_singleton.h"
#include "battle/scene/fighters/hero.h"
#include "engine/random.h"
#include "foundation/language_text.h"
#include "net/protocol/match.h"
#include "ui/ui_lobby_singleton.h"

RowRef<NpcStaticData> TalkingNpc(const Hero& hero) {
  const bool allowed =
      BattleLogicSingleton::Instance()->m_bNpcTalk && UILobbySingleton::Instance()->CurMatchType == Protocol::PveMatch;
  return allowed ? NpcRow(hero) : nullptr;
}

bool TalkByChance(Hero& hero, const std::string& line, int32_t limit, float chance, int32_t& said) {
  constexpr uint32_t kSteps = 1 << 20;
  if (line == "0" || line.empty() || (limit != -1 && said >= limit)) return false;
  // The draw runs from 0 to 1 inclusive, so a chance of 1 always speaks, and 0.25 speaks for draws
  // up to 262144 of 1048576.
  if (float(RandomBelow(kSteps + 1)) / kSteps > chance) return false;
  hero.Talk(LanguageText(line));
  ++said;
  return true;
}
