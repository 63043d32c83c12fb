/*
 * Answers what the battle widgets ask again and again: who acts, whether the screen is idle or the
 * battle over, and how a fighter or a hand card is drawn. The functions keep no state of their own
 * but read the logic, the presenters and the tables at each call. CurHero checks that the logic
 * exists and OwnCurHero relies on that check; the others that go through Logic need it to be there
 * already.
 */
#include "battle/screen/battle_view.h"

#include "battle/logic/presenters/battle_end.h"
#include "dispatch/message_handler.h"
#include "tables/jobs.h"
#include "tables/levels.h"
#include "tables/npcs.h"
#include "tables/scrolls.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/scroll_card_base.h"

namespace view {

BattleLogicStatic& Logic() { return *BattleLogicStatic::Instance(); }

Ref<Hero> CurHero() { return BattleLogicStatic::IsNull() ? nullptr : Logic().GetCurHero(); }

Ref<Hero> OwnCurHero() {
  Ref<Hero> hero = CurHero();
  return hero && hero->IsFriend() ? hero : nullptr;
}

bool IsIdle() { return Logic().IsMsgEmpty() && Logic().IsShowEnd(); }

bool IsOver() {
  return MsgProcess_BattleEndNtf::Instance()->IsBattleEnd() || !MessageHandler::Instance()->IsInBattleState();
}

bool IsHuman(const NpcStaticData& npc) {
  auto job = JobRow(npc.m_uiJob);
  return job && job->IsHuman();
}

Ref<Sprite> SmallIcon(const Hero& hero) {
  const Protocol::GameHeroInfo& info = *hero.m_HeroAttr;
  return info.isNpc ? NpcIconMgr::GetSprite_Small_Default(info.heroId)
                    : HeroIconMgr::GetSprite_Small_Skin(info.heroId, info.currentSkin);
}

void ShowPortrait(UI_HeroIconShow& icon, const Hero& hero) {
  const Protocol::GameHeroInfo& info = *hero.m_HeroAttr;
  if (info.isNpc) return icon.InitNpc(info.heroId, info.job);
  // A hero's portrait wants a database record, so a fresh one is made with just the four fields
  // that the battle knows.
  auto record = New<Protocol::DBHeroInfo>();
  record->heroId = info.heroId;
  record->currentSkin = info.currentSkin;
  record->starLevel = info.starLevel;
  record->rankLv = info.rankLevel;
  icon.Init(info.heroId, info.job, record, HeroIconLook::Fighter);
}

void ShowHandCard(ScrollCardBase& face, uint32_t scroll_id, uint32_t drawn_cost) {
  auto row = CardRow(scroll_id);
  List<eColor> colors;
  // Cleared first, because a face may be filled again: outside an own hero's phase, the terms of
  // the earlier card would otherwise stay.
  face.m_CostTerms = {};
  if (row && OwnCurHero()) {
    colors = {Logic().GetCurHeroColor(), Logic().GetSecondHeroColor()};
    face.m_CostTerms = Logic().GetScrollCostTerms(row->m_eColor);
  }
  face.Init(scroll_id, true, Logic().GetCurHeroStarLevel(), colors, drawn_cost, false, false);
}

void Restart(Object* part) {
  SetShown(part, false);
  SetShown(part, true);
}

}  // namespace view
