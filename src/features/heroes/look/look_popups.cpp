/*
 * Fills three popups from plain ids and an arena set instead of the player's own records.
 * CanvasArenaPackage reuses the other two: it holds one hero view and a list of card views, and
 * calls their Init. The hero view normally shows what it is given, but while the multiple-team
 * event is being edited it also consults the player's hero to hide skills. Closing goes through
 * HeroPanel, which owns the screens.
 */
#include "features/heroes/look/look_popups.h"

#include "engine/format.h"
#include "features/heroes/hero_figures.h"
#include "features/heroes/hero_lookups.h"
#include "features/heroes/look/hero_panel.h"
#include "features/heroes/skills/skill_info_lobby.h"
#include "features/pvp/arena/arena_mgr.h"
#include "features/teams/mode_rules.h"
#include "features/teams/package_canvas.h"
#include "features/teams/package_mgr.h"
#include "net/protocol/deck.h"
#include "net/protocol/role.h"
#include "tables/coop_event.h"
#include "tables/hero_growth.h"
#include "tables/skills.h"
#include "ui/fill.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/items/scroll_card_base.h"

namespace {

// Both null tests matter: the manager may not exist, and its editType counts only while its canvas
// is open.
bool EditsEventTeams() {
  auto editor = PackageMgr::Instance();
  return editor && editor->packageCanvas && editor->editType == PackageMgr::eEditType::MultipleTeam;
}

}  // namespace

void CanvasLookHero::Init(uint32_t Id, uint32_t rankLv, uint32_t starLv, uint32_t skinId) {
  mHeroId = Id;
  // The icon reads a hero record, so a temporary one carries the given rank, stars and skin,
  // whatever the player's own hero has.
  auto shown = New<Protocol::DBHeroInfo>();
  shown->heroId = Id;
  shown->rankLv = rankLv;
  shown->starLevel = starLv;
  shown->currentSkin = skinId;
  heroIcon->Init(Id, shown, HeroIconLook::Member);
  SetText(careerName, HeroJobName(Id));

  constexpr std::string_view of_most = "<size=50>{0}</size>/<size=25>{1}</size>";
  const HeroFigures now = FiguresOf(Id, rankLv), most = HighestFiguresOf(Id);
  SetText(curHPText, Format(of_most, now.life, most.life));
  SetText(curSpeedText, Format(of_most, now.speed, most.speed));

  // The index is raised in Init's arguments, so CheckLimit below tests the same skill that the row
  // shows.
  uint32_t index = 0;
  for (auto& row : SkillDetailList) {
    row->Init(Id, ++index, 1, 1);
    if (!CheckLimit(index)) SetShown(row, false);
  }
  auto awakening = CheckHeroSuper() ? HeroAwakening(Id) : nullptr;
  wakeUpSkillData->Init(awakening ? SkillRow(awakening->SkillId) : nullptr, 1, 1);
}

// Outside the event editor the answer is yes, as it is for a hero who isn't owned or has no skill
// data. Otherwise the skill must have been learned.
bool CanvasLookHero::CheckLimit(uint32_t index) const {
  auto hero = OwnedHero(mHeroId);
  return !EditsEventTeams() || !hero || !hero->skillData || LearnedSkill(mHeroId, index);
}

// An owned hero is judged by his own awakening, even if the event lends him too. One who isn't
// owned loses the skill only if he is lent and the chapter's row says he isn't awakened.
bool CanvasLookHero::CheckHeroSuper() const {
  if (!EditsEventTeams()) return true;
  if (OwnedHero(mHeroId)) return IsHeroAwakened(mHeroId);
  auto lent = Event02Level_StaticDataSingleton::Instance()->GetMultipleTeamFreeHero(EventTeams::Chapter());
  return !(EventTeams::LendsHero(mHeroId) && lent && lent->IfAwaken == 0);
}

void CanvasLookHero::OnCloseClick() { HeroPanel::Instance()->DestroyLookHeroCanvas(); }

void CanvasLookScroll::Init(uint32_t scrollID) {
  curScrollID = scrollID;
  ScrollCard->InitPlain(scrollID);
  if (ScrollTips) ScrollTips->Show(scrollID);
  SetShown(FlashObject, true);
}

void CanvasLookScroll::OnCloseClick() { HeroPanel::Instance()->DestroyLookScrollCanvas(); }

// A set is shown at the highest rank with five stars and skin index 0. mLookScrollList needs at
// least three views, one for each card of the set.
void CanvasArenaPackage::Init(const Protocol::ArenaHeroSet& set) {
  constexpr uint32_t stars = 5;
  index = set.index;
  mLookHero->Init(set.heroId, HeroStaticDataSingleton::Instance()->GetMaxRankLevel(), stars, 0);
  mLookScrollList[0]->Init(set.scroll1);
  mLookScrollList[1]->Init(set.scroll2);
  mLookScrollList[2]->Init(set.scroll3);
  ShowOne(mOrderList, index);
}

void CanvasArenaPackage::SelectClick() {
  ArenaMgr::Instance()->Pick(index, ArenaMgr::kHeroSet);
  CloseClick();
}

void CanvasArenaPackage::CloseClick() { HeroPanel::Instance()->DestroyArenaPackageCanvas(); }

MEMBERS(CanvasLookHero, Component, heroIcon, careerName, curHPText, curSpeedText, SkillDetailList, wakeUpSkillData,
        mHeroId, Init, OnCloseClick, CheckLimit, CheckHeroSuper)
MEMBERS(CanvasLookScroll, Component, ScrollCard, ScrollTips, FlashObject, curScrollID, Init, OnCloseClick)
MEMBERS(CanvasArenaPackage, Component, mLookHero, mLookScrollList, mOrderList, index, Init, SelectClick, CloseClick)
