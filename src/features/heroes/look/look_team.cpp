/*
 * Shows another player's heroes and cards, marks what the player owns, and can turn the cards into
 * a new deck. Show stores the two id lists and Refill compares them with the player's possessions
 * through a SuggestedGroup, which can be repeated while the popup is open. ApplyScroll closes the
 * popup first and then creates the deck once the deck being edited has been left.
 */
#include "features/heroes/look/look_team.h"

#include "account/account_data.h"
#include "engine/rich_text.h"
#include "engine/toggle.h"
#include "features/cards/scroll_mgr.h"
#include "features/cards/suggested_group.h"
#include "features/guild/guild_data.h"
#include "features/heroes/hero_lookups.h"
#include "features/heroes/look/hero_panel.h"
#include "foundation/language_text.h"
#include "net/protocol/guild.h"
#include "net/protocol/mode.h"
#include "net/protocol/social.h"
#include "tables/game_config.h"
#include "tables/ranked_battles.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/icons/hero_icon_show.h"

namespace {

// Empty for a player who is neither in the ranking nor in the guild.
std::string DescribeTeamOwner(uint64_t roleId) {
  auto describe = [](std::string_view name, uint32_t score) {
    auto rank = RankStaticDataSingleton::Instance()->GetStaticDataByScore(score);
    return LanguageText("SuggestTeam002", Literal(name), score, rank ? rank->m_strName : "");
  };
  // The ranking is asked first, so a guild member who is also ranked is described by his ranking
  // score. The guild needs two records: one has the name, the other the score.
  if (auto ranked = Player().GetRankPlayerInfo(roleId)) return describe(ranked->name, ranked->score);
  auto role = OwnGuild().GetRoleInfo(roleId);
  auto member = OwnGuild().GetMemberInfo(roleId);
  return role && member ? describe(role->roleName, member->score) : "";
}

}  // namespace

// Refill comes last because it reads the lists stored here. The toggle is reset so that a choice
// made for an earlier team doesn't carry over.
void CanvasLookTeam::Show(uint64_t roleId, List<uint32_t> heroIds, List<uint32_t> scrollIds) {
  heroIdList = std::move(heroIds);
  scrollIdList = std::move(scrollIds);
  SetText(titleText, LanguageText("SuggestTeam001"));
  SetText(descText, DescribeTeamOwner(roleId));
  useHeroTog->SetOn(false);
  Refill();
}

// UpdateScroll must run before UpdateTeam, which reads the isToScrollLimit it sets.
void CanvasLookTeam::Refill() {
  const SuggestedGroup group(scrollIdList, heroIdList);
  UpdateScroll(group);
  UpdateTeam(group);
}

void CanvasLookTeam::UpdateScroll(const SuggestedGroup& group) {
  group.ShowCards(*scrollShowObj, colorCountTextList, colorProImageList);
  group.ShowUsableCopies(*scrollCountText);
  // One unusable copy is enough to hide the button, since the count must equal the full deck size.
  isToScrollLimit = group.usableCopies == kDeckSize;
  SetShown(useScrollBtnObj, isToScrollLimit);
}

void CanvasLookTeam::UpdateTeam(const SuggestedGroup& group) {
  ShowEach(heroIconList, group.heroes, [](auto& icon, uint32_t hero, size_t) {
    icon.Init(hero, nullptr, OwnedHero(hero) ? HeroIconLook::Plain : HeroIconLook::Catalogue);
  });
  SetText(heroCountText, group.HeroesText());
  // The heroes can be taken along only with the deck, so the toggle needs both: every hero owned
  // and every card usable.
  SetShown(useHeroTog, group.OwnsAllHeroes() && isToScrollLimit);
}

void CanvasLookTeam::LookHero(int32_t position) { OpenHero(heroIconList[size_t(position)]->m_uiHeroID); }

void CanvasLookTeam::ApplyScroll() {
  // Read before the popup closes, as the toggle belongs to it.
  const bool takes_heroes = useHeroTog->IsOn();
  OnCloseClick();
  // With a limit of 10, a player with 10 decks gets the hint and one with 9 goes on.
  if (std::ssize(PlayerDecks()) >= int32_t(ConfigValue("ScrollMax"))) return ShowHint("ScriptText068");
  // The callback holds its own copies of the lists and the toggle's state, so it doesn't depend on
  // the closed popup.
  UI_ScrollMgr::Instance()->LeaveDeck([takes_heroes, heroes = heroIdList, cards = scrollIdList] {
    UI_ScrollMgr& decks = *UI_ScrollMgr::Instance();
    decks.CreateScrollSetByGroup(LanguageText("SuggestTeam001"), true, GroupCards(cards), {});
    decks.canUseHeros = takes_heroes;
    decks.heroUseIds = heroes;
    decks.savedHint = LanguageText("EnVersionText085");
  });
}

void CanvasLookTeam::OnCloseClick() { HeroPanel::Instance()->DestroyLookTeamCanvas(); }

MEMBERS(CanvasLookTeam, Component, titleText, descText, heroCountText, scrollCountText, heroIconList, scrollShowObj,
        colorProImageList, colorCountTextList, useScrollBtnObj, useHeroTog, isToScrollLimit, heroIdList, scrollIdList,
        Show, LookHero, ApplyScroll, OnCloseClick, UpdateScroll, UpdateTeam)
