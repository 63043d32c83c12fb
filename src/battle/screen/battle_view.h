// What most widgets of the battle screen ask of the battle. For their .cpp files only: it brings the whole logic along.
#pragma once

#include "battle/logic/battle_logic_static.h"
#include "battle/scene/fighters/hero.h"
#include "battle/screen/screen_types.h"
#include "engine/sprite.h"
#include "net/protocol/match.h"
#include "tables/scrolls.h"
#include "tables/skills.h"
#include "ui/fill.h"

class ScrollCardBase;
class UI_HeroIconShow;
struct LevelStaticData;
struct NpcStaticData;

namespace view {

constexpr uint32_t kFirstReserve = 4, kSecondReserve = 5;

BattleLogicStatic& Logic();
Ref<Hero> CurHero();     // null between phases
Ref<Hero> OwnCurHero();  // also null while an enemy acts
bool IsIdle();           // no message is being shown or waits to be
bool IsOver();           // the server takes no more moves: the end has been shown, or a login leads into another scene

bool IsHuman(const NpcStaticData& npc);

Ref<Sprite> SmallIcon(const Hero& hero);
void ShowPortrait(UI_HeroIconShow& icon, const Hero& hero);
// A card of the own hand, at the cost that the acting hero would pay.
void ShowHandCard(ScrollCardBase& face, uint32_t scroll_id, uint32_t drawn_cost);

// Hides and shows the part, so that its animations start anew.
void Restart(Object* part);

}  // namespace view
